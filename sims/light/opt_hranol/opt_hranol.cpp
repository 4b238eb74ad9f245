// A prism takes white light apart: violet is refracted more than red.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/handle.h"
#include "common/pair.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_hranol {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// Corners of the prism, all its angles 60 degrees: left and right below, and the apex.
constexpr double strana = 270, vyska = strana * 0.8660254037844386, deska = 318;
constexpr Point A{196, deska}, B{A.x + strana, deska}, C{A.x + strana / 2, deska - vyska};
constexpr double nekonecno = 900;              // px: as far as a ray is drawn
constexpr stage::Rect rect{30, 20, 310, 276};  // where the torch may go
constexpr double odstupBaterky = 20;           // px: at least, from the prism
constexpr stage::Colour cervena = 0xFF0000, fialova = 0xFF00FF;
constexpr double odstin = 302;  // hue of the violet end

struct Paprsek {
    Point P2, P3;   // where it meets the second face, and its far end
    bool odrazen;   // totally
    bool zakladna;  // it met the base
};

class Hranol : public stage::Module {
public:
    Hranol();

private:
    struct Uhly {
        stage::Text *uhelB1, *uhelB2, *uhelA2;
    };
    void kresliScenu();
    stage::Text& uhel(const char* name, double x, double y, stage::Colour);
    void zmena();
    void pohyb();
    void lomHranolem();
    Paprsek lom(Point P1, double alfa1, double n) const;
    void vypisUhly(const Uhly&, double alfa1, double n);
    void zvyrazni(const Uhly&, bool prvniStena, bool druhaStena);
    void vejir(Point od, const Paprsek& c, const Paprsek& f, bool bila);
    void rozpadlyVejir(const Paprsek& c, const Paprsek& f, double alfa1);

    double nC = 1.5, nF = 1.6;
    Item &MCpaprsek = add("MCpaprsek"), &MChranol = add("MChranol"), &MCosa1 = add("MCosa1"),
         &MCosa2 = add("MCosa2");
    Item &MCbaterka = add("MCbaterka"), &MCuchop = MCbaterka.add("MCuchop"),
         &MCovladac = add("MCovladac");
    kit::Pair dopad{*this,
                    "1",
                    {-90, 90, -60, -1, 0.5},
                    {.x = 18, .y = 363, .width = 256, .symbol = "alpha", .unit = "°"},
                    [this] { zmena(); }};
    stage::Stepper &MCciselnikC = add<stage::Stepper>("MCciselnikC", 96.0, 34.0),
                   &MCciselnikF = add<stage::Stepper>("MCciselnikF", 96.0, 34.0);
    stage::Text* uhelA1 = nullptr;
    Uhly C_{}, F_{};
};

Point smerPod(double stupne) { return stage::polar(1, stage::radians(stupne)); }

// Where the line from a point in a direction meets the line through two others.
Point prusecik(Point od, Point smer, Point a, Point b) {
    const Point s = b - a;
    const double t = ((a.x - od.x) * s.y - (a.y - od.y) * s.x) / (smer.x * s.y - smer.y * s.x);
    return od + smer * t;
}

// Light ends at the desk: what lies above it, for an item that stands here.
stage::Rect nadDeskou(Point misto) {
    constexpr double daleko = 3000;  // px: beyond every screen
    return {-daleko, -daleko, 2 * daleko, daleko + deska - misto.y};
}

Hranol::Hranol() : Module({.width = 640, .height = 400}) {
    kresliScenu();
    MCpaprsek.clip = nadDeskou({});
    // From here the slider alone shows the spectrum, the reflection of one end and of all.
    MCbaterka.moveTo(208, 224);
    MCovladac.moveTo(MCbaterka.place());
    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) { MCovladac.startDrag(rect); };
    MCovladac.onMove = [this](auto&) { pohyb(); };
    MCovladac.onRelease = [this](auto&) {
        MCovladac.stopDrag();
        MCovladac.moveTo(MCbaterka.place());
    };

    MCciselnikC.moveTo(352, 345);
    MCciselnikF.moveTo(520, 345);
    MCciselnikC.setRange(1.45, 1.52, 0.01, nC);
    MCciselnikF.setRange(1.53, 1.6, 0.01, nF);
    MCciselnikC.setFormat({.size = 16, .colour = cervena});
    MCciselnikF.setFormat({.size = 16, .colour = fialova});
    MCciselnikC.onChange = MCciselnikF.onChange = [this](double) {
        nC = MCciselnikC.value();
        nF = MCciselnikF.value();
        zmena();
    };
    zmena();
    pohyb();
}

void Hranol::kresliScenu() {
    kit::darkRoom(*this, deska);
    kit::shadow(*this, {330, deska}, 270);
    const stage::Gradient sklo{.stops = {{0, 0xCFE9FA, 0.34}, {1, 0x6FA6CC, 0.16}},
                               .box = {A.x, C.y, strana, vyska},
                               .turn = 60};
    MChranol.art.line(1.5, 0xBFE2F7, 0.9).fill(sklo).polygon({A, C, B}).endFill().noLine();
    for (const auto& [osa, uhel] :
         {std::pair{&MCosa1, 30.0}, std::pair{&MCosa2, -30.0}}) {  // the faces' normals, dashed
        osa->art.line(1, 0xFFFFFF, 0.65);
        for (int i = -6; i < 6; ++i)
            osa->art.moveTo(smerPod(uhel).x * 10 * i, smerPod(uhel).y * 10 * i)
                .lineTo(smerPod(uhel).x * (10 * i + 6), smerPod(uhel).y * (10 * i + 6));
        osa->art.noLine();
        osa->finger = stage::Finger::through;
    }
    MChranol.finger = MCpaprsek.finger = stage::Finger::through;
    // The torch shines from (0, 0) to the right.
    const stage::Gradient kov{.stops = {{0, 0xE9EEF3}, {0.5, 0x9AA7B4}, {1, 0x4F5B67}},
                              .box = {-70, -10, 70, 20},
                              .turn = 90};
    MCbaterka.art.line(1, 0x2A333D)
        .fill(kov)
        .path("M0-13V13L-18 9H-66C-70 9-70-9-66-9H-18Z")
        .endFill()
        .noLine()
        .fill(0xFFF7C9)
        .rect(-2, -11, 3, 22)
        .endFill()
        .fill(palette::halt)
        .roundRect(-44, -5, 12, 6, 3)
        .endFill();
    kit::handle(MCuchop.art, kit::Ways::everywhere, {.size = 26});
    MCuchop.x = -66;
    MCovladac.art.fill(0, 0).rect(-80, -16, 84, 32).endFill();

    // The angles: at the first face, inside at both, and beyond.
    art.line(1, 0x46525F).fill(0x161E27, 0.9).roundRect(440, 8, 180, 112, 8).endFill().noLine();
    Item& popis = add("popis");
    const std::array<const char*, 4> radky{"alpha_1", "beta_1", "beta_2", "alpha_2"};
    for (std::size_t i = 0; i < radky.size(); ++i)
        popis.art.add(stage::formula(radky[i], 15, 0xFFFFFF), stage::at(450, 13 + 26 * double(i)));
    uhelA1 = &uhel("uhelA1", 480, 13, 0xFFFFFF);
    C_ = {&uhel("uhelB1C", 480, 39, 0xFF6A6A), &uhel("uhelB2C", 480, 65, 0xFF6A6A),
          &uhel("uhelA2C", 480, 91, 0xFF6A6A)};
    F_ = {&uhel("uhelB1F", 550, 39, 0xFF8CFF), &uhel("uhelB2F", 550, 65, 0xFF8CFF),
          &uhel("uhelA2F", 550, 91, 0xFF8CFF)};
    kit::card(popis.art, {8, 336, 274, 54});
    kit::card(popis.art, {294, 336, 338, 54});
    popis.art.add(stage::formula("n_1", 18, cervena), stage::at(322, 350))
        .add(stage::formula("n_2", 18, fialova), stage::at(490, 350));
    for (Item* ovladac : std::initializer_list<Item*>{&dopad.label, &dopad.slider, &dopad.stepper,
                                                      &MCciselnikC, &MCciselnikF})
        raise(*ovladac);
}

stage::Text& Hranol::uhel(const char* name, double x, double y, stage::Colour barva) {
    auto& text = add<stage::Text>(
        name, "", stage::TextFormat{.size = 15, .colour = barva, .bold = true}, 70.0, 20.0);
    text.moveTo(x, y);
    return text;
}

void Hranol::zmena() {
    MCbaterka.rotation = MCovladac.rotation = 30 - dopad.value();
    MCuchop.rotation = -MCbaterka.rotation;  // its arrows stay upright
    lomHranolem();
}

void Hranol::pohyb() {
    const double stena = A.x + (MCovladac.y - A.y) * (C.x - A.x) / (C.y - A.y);
    MCbaterka.moveTo(std::min(MCovladac.x, stena - odstupBaterky), MCovladac.y);
    lomHranolem();
}

// sin alpha = n sin beta at both faces; beyond the critical angle all light is reflected.
Paprsek Hranol::lom(Point P1, double alfa1, double n) const {
    const double beta1 = stage::degrees(std::asin(std::sin(stage::radians(alfa1)) / n)),
                 beta2 = 60 + beta1, s = n * std::sin(stage::radians(beta2));
    const Point uvnitr = smerPod(beta1 + 30);
    const bool zakladna = stage::degrees(std::atan2(B.y - P1.y, B.x - P1.x)) <= beta1 + 30;
    const Point P2 = zakladna ? prusecik(P1, uvnitr, A, B) : prusecik(P1, uvnitr, B, C);
    return {P2, P2 + smerPod(s > 1 ? 150 - beta2 : stage::degrees(std::asin(s)) - 30) * nekonecno,
            s > 1, zakladna};
}

void Hranol::vypisUhly(const Uhly& kam, double alfa1, double n) {
    const auto pis = [](stage::Text* text, double uhel) {
        text->setText("= " + stage::text(std::abs(stage::rounded(uhel, 1))) + "°");
    };
    const double beta1 = stage::degrees(std::asin(std::sin(stage::radians(alfa1)) / n)),
                 beta2 = 60 + beta1, s = n * std::sin(stage::radians(beta2));
    pis(kam.uhelB1, beta1);
    pis(kam.uhelB2, beta2);
    pis(kam.uhelA2, s <= 1 ? stage::degrees(std::asin(s)) : beta2 > 90 ? 180 - beta2 : beta2);
}

// Angles at a face that the ray doesn't meet are pale.
void Hranol::zvyrazni(const Uhly& u, bool prvniStena, bool druhaStena) {
    constexpr double bledy = 0.3;
    u.uhelB1->alpha = prvniStena ? 1 : bledy;
    u.uhelB2->alpha = u.uhelA2->alpha = druhaStena ? 1 : bledy;
}

void Hranol::lomHranolem() {
    const double v = dopad.value(), alfa1 = -v;
    const Point T = MCbaterka.place(), smer = smerPod(30 - v);
    uhelA1->setText("= " + stage::text(std::abs(v)) + "°");
    stage::Drawing& d = MCpaprsek.pen;
    d.clear();
    MCosa1.visible = MCosa2.visible = false;
    d.line(1.5, 0xFFFFFF);
    // Along the face it never meets the face.
    const Point P1 = prusecik(T, smer, A, C);
    if (std::abs(v) == 90 || !(P1.y > C.y && P1.y < A.y)) {
        d.polyline({T, T + smer * nekonecno});
        zvyrazni(C_, false, false);
        zvyrazni(F_, false, false);
        return;
    }
    d.polyline({T, P1});
    MCosa1.moveTo(P1);
    MCosa1.visible = true;
    MCosa1.clip = nadDeskou(P1);
    const Paprsek c = lom(P1, alfa1, nC), f = lom(P1, alfa1, nF);
    vypisUhly(C_, alfa1, nC);
    vypisUhly(F_, alfa1, nF);
    zvyrazni(C_, true, !c.zakladna);
    zvyrazni(F_, true, !f.zakladna);
    const bool bila = std::abs(v) <= 0.5;
    vejir(P1, c, f, bila);
    if (!c.zakladna || !f.zakladna)
        c.odrazen == f.odrazen ? vejir({}, c, f, bila && c.odrazen) : rozpadlyVejir(c, f, alfa1);
    if (!bila)  // at a right angle nothing is taken apart
        d.line(1, cervena).polyline({P1, c.P2, c.P3}).line(1, fialova).polyline({P1, f.P2, f.P3});
    MCosa2.moveTo(c.P2);
    MCosa2.visible = !c.zakladna;
    MCosa2.clip = nadDeskou(c.P2);
}

// The colours between red and violet: inside the prism from one point, and beyond it.
void Hranol::vejir(Point od, const Paprsek& c, const Paprsek& f, bool bila) {
    const bool uvnitr = od != Point{};
    const int N = 2 + int(stage::rounded(uvnitr ? distance(c.P2, f.P2) : distance(c.P3, f.P3)));
    for (int i = 0; i <= N; ++i) {
        const double t = double(i) / N;
        const Point P2 = c.P2 + (f.P2 - c.P2) * t;
        MCpaprsek.pen.line(1.2, bila ? 0xFFFFFF : kit::HSB2RGB(std::floor(t * odstin), 100, 100))
            .polyline(uvnitr ? std::vector{od, P2} : std::vector{P2, c.P3 + (f.P3 - c.P3) * t});
    }
}

// Red leaves the prism, violet is reflected: each colour goes its own way.
void Hranol::rozpadlyVejir(const Paprsek& c, const Paprsek& f, double alfa1) {
    for (double n = nC; n < nF; n += 0.0001) {
        const double t = (n - nC) / (nF - nC),
                     beta2 = 60 + stage::degrees(std::asin(std::sin(stage::radians(alfa1)) / n)),
                     s = n * std::sin(stage::radians(beta2));
        const Point P2 = c.P2 + (f.P2 - c.P2) * t;
        MCpaprsek.pen.line(1, kit::HSB2RGB(stage::rounded(t * odstin), 100, 100))
            .polyline({P2, P2 + smerPod(s < 1 ? stage::degrees(std::asin(s)) - 30 : 150 - beta2) *
                                    nekonecno});
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Hranol>("opt_hranol");

}  // namespace opt_hranol
