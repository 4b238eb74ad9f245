// Defects of the eye and the lenses that correct them: far-sighted, short-sighted, astigmatic.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "stage/controls/button.h"
#include "stage/controls/slider.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_vady {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Stav { cekani = 1, hyperopia, myopia, astigmatism };
constexpr double vyska = 120;             // px: half the correcting lens's height
constexpr double kk = -0.8375, qq = 800;  // the lens's radius by the slider; 800 is no lens
constexpr double osa = 200, xCocky = 350, oko = 455;
constexpr double xOka = oko + 35;  // where the beam enters the eye
constexpr stage::Colour oranzova = 0xFF9900, modra = 0x0000FF, zelena = 0x00CC00;

void kresliTabulku(Drawing& d) {
    kit::plate(d, {0, 0, 158, 232}, 5, 0xFDFDFB);
    constexpr std::pair<const char*, double> radky[] = {
        {"E", 62}, {"F P", 40}, {"T O Z", 27}, {"L P E D", 19}, {"P E C F D", 14}};
    double y = 8;
    for (const auto& [text, velikost] : radky) {
        const stage::TextFormat format{.size = velikost, .colour = palette::ink, .bold = true};
        d.add(stage::outlines(text, format),
              stage::at(79 - stage::measure(text, format).width / 2, y));
        y += velikost * 1.22;
    }
}

void kresliOko(Drawing& d) {  // its cornea at (25, 0), the retina at 144
    const stage::Gradient belmo{.kind = stage::Gradient::radial,
                                .stops = {{0, 0xFFFFFF}, {0.85, 0xF3EEE8}, {1, 0xD9C9BC}},
                                .box = {22, -62, 124, 124}};
    d.line(2, 0xB08D78)
        .fill(belmo)
        .circle(84, 0, 62)
        .endFill()
        .line(2, 0x7FB3D1)
        .fill(0xD8EEF9, 0.8)
        .path("M34-34C14-20 14 20 34 34")
        .endFill();
    d.line(3, 0xC96A5B)
        .arc(84, 0, 59, -68, 68)
        .noLine()
        .fill(0xB5564A)
        .path("M142-8L178-16V16L142 8Z")
        .endFill();
    d.line(1, 0x3E86B8)
        .fill(0xBFE0F5, 0.9)
        .ellipse(42, 0, 7, 22)
        .endFill()
        .line(5, 0x6B8E4E)
        .moveTo(33, -36)
        .lineTo(34, -24)
        .moveTo(33, 36)
        .lineTo(34, 24)
        .noLine();
}

class Vady : public stage::Module {
public:
    Vady();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void vstup(int stav);
    void zmena(double R);
    void kresliCocku(double R);
    void paprsky(double R);

    kit::LanguageRoute jazyk{
        *this, {"hyperopia", "myopia", "astigmatism", "next", "previous"}, "hyperopia"};
    Item &MCtabulka1 = add("MCtabulka1"), &MCoko = add("MCoko"), &MCpaprsky2 = add("MCpaprsky2"),
         &MCpaprsky = add("MCpaprsky");
    Item &MCtabulka22 = add("MCtabulka22"), &MCtabulka2 = add("MCtabulka2"),
         &MCcocka = add("MCcocka");
    stage::Film& MCastigmaticka = add<stage::Film>(
        "MCastigmaticka", 40,
        [](Drawing& d, int obrazek) {  // a lens that bulges sideways only
            const double t = 5 + 0.9 * obrazek, prohnuti = 4 + 0.3 * obrazek;
            const stage::Gradient sklo{
                .stops = {{0, 0x7FD6EE, 0.65}, {0.5, 0xE8FAFF, 0.55}, {1, 0x7FD6EE, 0.65}},
                .box = {-t, 0, 2 * t, 1}};
            d.line(1, 0x00AADD)
                .fill(sklo)
                .moveTo(-t, -vyska)
                .curveTo(0, -vyska + prohnuti * 2, t, -vyska)
                .lineTo(t, vyska)
                .curveTo(0, vyska + prohnuti * 2, -t, vyska)
                .lineTo(-t, -vyska)
                .endFill();
            d.fill(0xD5F4FC, 0.9)
                .moveTo(-t, -vyska)
                .curveTo(0, -vyska - prohnuti * 2, t, -vyska)
                .curveTo(0, -vyska + prohnuti * 2, -t, -vyska)
                .endFill()
                .noLine();
        },
        false);
    stage::Text& VadaText = add<stage::Text>(
        "VadaText", "", stage::TextFormat{.size = 22, .colour = 0x0000FF}, 620.0, 30.0);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 300.0);
    stage::Button &tlacitkoPred = add<stage::Button>("tlacitkoPred", "", 130.0, 38.0),
                  &tlacitkoNext = add<stage::Button>("tlacitkoNext", "", 130.0, 38.0);
};

Vady::Vady() : Module({640, 400}, 4) {
    kit::room(*this);
    backdrop.line(1, palette::softInk, 0.5).moveTo(210, osa).lineTo(kit::beyond, osa).noLine();
    kresliTabulku(MCtabulka1.art);
    MCtabulka1.moveTo(24, 84);
    MCoko.moveTo(oko, osa);
    kresliOko(MCoko.art);
    for (Item* obraz :
         {&MCtabulka2, &MCtabulka22}) {  // the chart's image from its edge, upside down
        obraz->y = osa;
        obraz->art.fill(0, 0)
            .rect(-5, -17, 10, 34)
            .endFill()
            .line(1, palette::ink)
            .fill(0xFFFFFF)
            .rect(-2, -15, 4, 30)
            .endFill()
            .noLine();
    }
    MCpaprsky.y = MCpaprsky2.y = osa;
    MCcocka.moveTo(xCocky, osa);
    MCastigmaticka.moveTo(xCocky, osa);
    for (Item* vrstva :
         std::initializer_list<Item*>{&MCpaprsky, &MCpaprsky2, &MCcocka, &MCastigmaticka})
        vrstva->finger = stage::Finger::through;
    VadaText.moveTo(14, 12);
    MCscroll1.moveTo(170, 366);
    tlacitkoPred.moveTo(12, 348);
    tlacitkoNext.moveTo(498, 348);
    MCscroll1.setThumb(29);
    MCscroll1.setRange(0, 800, 0);
    MCscroll1.onChange = [this](double s) { zmena(kk * s + qq); };
    tlacitkoNext.onTap = [this](auto&) {
        if (frame() > cekani) goTo(frame() == astigmatism ? hyperopia : frame() + 1);
    };
    tlacitkoPred.onTap = [this](auto&) {
        if (frame() > cekani) goTo(frame() == hyperopia ? astigmatism : frame() - 1);
    };
    label(hyperopia, "hyperopia");
    label(myopia, "myopia");
    label(astigmatism, "astigmatism");
    for (int stav = hyperopia; stav <= astigmatism; ++stav)
        rule(stav, [this, stav] { vstup(stav); });
}

void Vady::vstup(int stav) {
    tlacitkoNext.setLabel(jazyk["next"]);
    tlacitkoPred.setLabel(jazyk["previous"]);
    VadaText.setText(jazyk[std::string(label())]);
    MCtabulka22.visible = stav == astigmatism;
    MCastigmaticka.visible = false;
    zmena(kk * MCscroll1.value() + qq);
}

void Vady::zmena(double R) {
    const double rozmazani = std::abs(0.044776119 * R - 20.82089552);  // px
    MCtabulka1.filters.clear();
    if (rozmazani > 0.01)
        MCtabulka1.filters = {
            {.kind = stage::Filter::blur, .blurX = rozmazani, .blurY = rozmazani}};
    MCcocka.pen.clear();
    if (R < qq) kresliCocku(R);
    MCastigmaticka.visible = frame() == astigmatism && R < qq;
    if (MCastigmaticka.visible)
        MCastigmaticka.goTo(int(stage::rounded(-0.058208955 * R + 47.56716418)));
    paprsky(R);
}

void Vady::kresliCocku(double R) {
    if (frame() == astigmatism) return;
    const bool spojka = frame() == hyperopia;
    constexpr int dilku = 40;
    std::vector<Point> obrys;
    for (int i = 0; i <= 2 * dilku + 1; ++i) {
        const int k = i <= dilku ? i : 2 * dilku + 1 - i;
        const double y = vyska * (2.0 * k / dilku - 1), d = R - std::sqrt(R * R - vyska * vyska),
                     prohnuti = R - std::sqrt(R * R - y * y);
        const double x = spojka ? d - prohnuti : 5 + prohnuti;
        obrys.push_back({i <= dilku ? x : -x, y});
    }
    MCcocka.pen.line(1, 0x00CCFF).fill(0x00FFFF, 0.4).polygon(obrys).endFill();
}

// Parallel light comes from the left. c: half the beam's height at the eye, a: at the lens.
void Vady::paprsky(double R) {
    const double xH = 0.103857567 * R + 555.9139466, xM = -0.103857567 * R + 652.0860534;
    const double a = 0.019402985 * R + 7.47761194, c = 0.013432836 * R + 12.25373134, pul = 23;
    const bool bez = R >= qq;
    MCtabulka2.x = frame() == myopia ? xM : xH;
    MCtabulka22.x = xM;
    const double xI = MCtabulka2.x - MCtabulka2.width() / 2, xI2 = xM - MCtabulka22.width() / 2;
    MCpaprsky.pen.clear();
    MCpaprsky2.pen.clear();
    const auto svazek = [](Item& vrstva, const std::vector<Point>& body, stage::Colour barva,
                           double sytost = 0.5) {
        vrstva.pen.noLine()
            .fill(0xFFFF00, sytost)
            .polygon(body)
            .endFill()
            .line(1.25, barva)
            .polyline(body)
            .noLine();
    };
    if (frame() == astigmatism && bez) {
        svazek(MCpaprsky2, {{210, -pul}, {xOka, -pul}, {xI2, 0}, {xOka, pul}, {210, pul}}, modra);
        svazek(MCpaprsky2,
               {{230, -pul * 2 / 3},
                {xOka + 20, -pul * 2 / 3},
                {xI, 0},
                {xOka - 20, pul * 2 / 3},
                {190, pul * 2 / 3}},
               zelena);
    } else if (frame() == astigmatism) {
        svazek(MCpaprsky,
               {{xCocky, -pul * 2 / 3},
                {xOka, -2 * c / 3},
                {xI, 0},
                {xOka, 2 * c / 3},
                {xCocky, pul * 2 / 3}},
               zelena);
        svazek(MCpaprsky, {{xCocky, -a}, {xOka, -pul}, {xI2, 0}, {xOka, pul}, {xCocky, a}}, modra);
    } else {
        const double uCocky = bez || frame() == hyperopia ? pul : a,
                     uOka = bez || frame() == myopia ? pul : c;
        svazek(MCpaprsky,
               {{210, -uCocky},
                {xCocky, -uCocky},
                {xOka, -uOka},
                {xI, 0},
                {xOka, uOka},
                {xCocky, uCocky},
                {210, uCocky}},
               oranzova);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Vady>("opt_vady");

}  // namespace opt_vady
