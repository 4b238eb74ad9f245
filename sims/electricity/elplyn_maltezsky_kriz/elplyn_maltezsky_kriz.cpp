// A cathode-ray tube with a Maltese cross: standing in the beam it throws a sharp shadow, for the
// rays go straight.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace elplyn_maltezsky_kriz {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int pul = 9;               // frames that the cross folds, and as many that it rises
constexpr Point katoda{25.5, 8.15};  // px in the tube
constexpr double zvetseni = 4;       // of the tube's drawing
constexpr Point kloub{74, 38};       // where the cross is hinged, below the beam
constexpr double stopka = 9;         // px from there to its foot
constexpr double osa = 19;           // px: the beam's height
constexpr Point obrazovka{125, osa};

// Seen at a slant: the cross faces the cathode. Its foot is at (0, 0), its height 1.
void maltezskyKriz(Drawing& d, double sirka, double vyska) {
    constexpr Point rameno[] = {{0.07, 0.07}, {0.28, 0.5}, {0, 0.4}, {-0.28, 0.5}, {-0.07, 0.07}};
    std::vector<Point> body;
    for (int i = 0; i < 4; ++i) {
        const double c = std::cos(stage::pi / 2 * i), s = std::sin(stage::pi / 2 * i);
        for (const Point& p : rameno)
            body.push_back({(p.x * c - p.y * s) * sirka, -(0.5 + p.x * s + p.y * c) * vyska});
    }
    d.polygon(body);
}

// Folds in its first half, rises in the second.
void kresliKriz(Drawing& d, int obrazek) {
    const double lezi = obrazek <= pul ? double(obrazek - 1) / (pul - 1)
                                       : 1 - double(obrazek - pul - 1) / (pul - 1);
    const double u = stage::radians(86 * lezi);
    Drawing kriz;
    kriz.line(0.3, kit::tone(palette::steel).edge);
    kriz.fill(stage::Gradient{
        .stops = {{0, 0xE9F0F5}, {1, 0x8796A4}}, .box = {-4, -19, 8, 19}, .turn = 90});
    maltezskyKriz(kriz, 9 - 6 * lezi, 19);  // lying it is seen from its edge
    kriz.endFill().noLine();
    Drawing sklopny;
    sklopny.line(0.9, palette::steel).moveTo(0, 0).lineTo(0, -stopka - 1).noLine();
    sklopny.add(kriz, stage::at(0, -stopka));
    d.add(sklopny, stage::turnedAt({}, u));
    kit::ball(d, 0, 0, 1.2, palette::brass);
}

// The beam, with the cross in it or free.
void kresliSvazek(Drawing& d, int obrazek) {
    constexpr double x = katoda.x, pul = 3.3, pulNaKonci = 22;  // px: it opens
    d.fill(stage::Gradient{.stops = {{0, 0x7FF0A8, 0.34}, {1, 0x7FF0A8, 0.1}},
                           .box = {x, 0, obrazovka.x - x, 1}})
        .polygon({{x, osa - pul},
                  {x, osa + pul},
                  {obrazovka.x, osa + pulNaKonci},
                  {obrazovka.x, osa - pulNaKonci}})
        .endFill();
    if (obrazek != 1) return;
    d.fill(0x0F1A1C, 0.5);  // the shadow begins behind the cross
    d.polygon({{74, 12}, {76.5, 10}, {125, 4}, {125, 35}, {76.5, 29}, {74, 27}}).endFill();
}

void kresliObrazovku(Drawing& d, int obrazek) {
    d.line(0.4, 0xBFD9EA)
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xC9FFD9}, {1, 0x3FBF6E}},
                              .box = {115, -5, 20, 48}})
        .ellipse(125, 19, 9, 23)
        .endFill()
        .noLine();
    if (obrazek > 4) return;  // no shadow
    Drawing stin;
    stin.fill(0x10301C, 0.22 * obrazek);
    maltezskyKriz(stin, 13, 34);
    stin.endFill();
    d.add(stin, stage::at(125, 36));
}

class MaltezskyKriz : public stage::Module {
public:
    MaltezskyKriz();

private:
    void kresliTrubku();
    void kresliPrivody();
    void tlacitkoKlik();
    void akceKresleni();

    bool dole = false;  // the cross is folded
    Item& MCtrubka = add("MCtrubka");
    Film& kriz = MCtrubka.add<Film>("kriz", 2, kresliSvazek, false);
    Item& MCkatoda = MCtrubka.add("MCkatoda");
    Film& MCkriz = MCtrubka.add<Film>("MCkriz", 2 * pul, kresliKriz, false);
    Film& MCobrazovka = MCtrubka.add<Film>("MCobrazovka", 5, kresliObrazovku, false);
    stage::Button& tlacitko = add<stage::Button>("tlacitko", "", 64, 56);
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

MaltezskyKriz::MaltezskyKriz() : Module({640, 400}) {
    kit::darkRoom(*this, 304);
    kit::shadow(*this, {323, 304}, 414);
    kresliTrubku();
    MCkriz.moveTo(kloub);
    MCkriz.label(1, "a1");
    MCkriz.label(pul + 1, "a2");
    for (const int konec : {pul, 2 * pul}) MCkriz.rule(konec, [this] { MCkriz.stop(); });
    MCkriz.goTo(2 * pul);
    kriz.label(1, "b1");
    kriz.label(2, "b2");
    MCobrazovka.label(1, "c1");
    MCobrazovka.label(5, "c3");
    MCobrazovka.rule(4, [this] { MCobrazovka.stop(); });
    MCobrazovka.goTo(4);

    // The arrow says where the cross will go.
    tlacitko.moveTo(13, 326);
    tlacitko.setLook([this](Drawing& d, stage::ButtonState) {
        kit::card(d, {0, 0, 64, 56});
        Drawing znak;
        znak.fill(palette::accent);
        maltezskyKriz(znak, 26, 30);
        znak.endFill();
        d.add(znak, stage::at(22, 44));
        d.line(2.5, palette::accent).arc(24, 44, 28, -66, dole ? -2 : -16).noLine();
        Drawing hrot;
        kit::arrowHead(hrot, palette::accent, dole ? 207 : 93, 12);
        d.add(hrot, dole ? stage::at(31, 16) : stage::at(51, 46));
    });
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    kazdySnimek.start();
}

void MaltezskyKriz::kresliTrubku() {
    MCtrubka.moveTo(28, 76);
    MCtrubka.setScale(zvetseni);
    kit::plate(art, {116, 284, 416, 20}, 5, palette::wood);
    kresliPrivody();
    kit::plate(art, {172, 183, 12, 103}, 3, palette::wood);
    kit::plate(art, {452, 252, 12, 34}, 3, palette::wood);
    Drawing& d = MCtrubka.art;
    d.line(0.6, 0xBFD9EA, 0.85)
        .fill(0xDDF1FF, 0.08)
        .path(
            "M14 11H38C48 10 50 4 62-2C78-10 105-8 125-4V42C105 46 78 48 62 40C50 34 48 28 38 "
            "27H14C9 27 9 11 "
            "14 11Z")
        .endFill()
        .line(1, 0xFFFFFF, 0.25)
        .moveTo(60, 3)
        .curveTo(80, -4, 112, -3)
        .noLine();
    // The cathode's middle lies where the beam starts.
    MCkatoda.art.line(3, palette::steel).moveTo(-1.5, 5.5).lineTo(-1.5, 16.5).noLine();
    MCkatoda.moveTo(katoda);
}

// From the cathode around the tube's neck, and from the cross straight down, each into its socket
// on the base; from there on to the source.
void MaltezskyKriz::kresliPrivody() {
    constexpr double y = 294;                 // px
    constexpr stage::Colour seda = 0x8A97A5;  // to minus, in the dark
    const auto privod = [&](Point odkud, Point smer, std::vector<double> zatacky, double x,
                            const char* pol, stage::Colour barva) {
        const kit::Terminal zdirka{{x, y}, smer};
        kit::socket(art, zdirka.at, barva);
        kit::Lead(kit::outside(MCtrubka, {odkud, smer}), std::move(zatacky), zdirka)
            .draw(art, barva);
        const stage::TextFormat pismo{.size = 20, .colour = palette::ink, .bold = true};
        const stage::TextSize velikost = stage::measure(pol, pismo);
        art.add(stage::outlines(pol, pismo), stage::at(x + 11, y - velikost.height / 2));
    };
    const double minus = 136, plus = MCtrubka.x + zvetseni * kloub.x;  // px: the sockets' x
    privod({katoda.x - 2, osa}, {-1, 0}, {50}, minus, "−", seda);
    privod(kloub, {0, 1}, {}, plus, "+", kit::toPlus);
    constexpr stage::Rect zdroj{188, 332, 84, 46};
    kit::shadow(art, {zdroj.x + zdroj.width / 2, zdroj.bottom()}, zdroj.width);
    const kit::Ends konce = kit::source(art, zdroj);
    kit::Lead({{minus, y + 6}, {0, 1}}, konce.left).draw(art, seda);
    kit::Lead({{plus, y + 6}, {0, 1}}, konce.right).draw(art, kit::toPlus);
}

void MaltezskyKriz::tlacitkoKlik() {
    dole = !dole;
    tlacitko.redraw();
    MCkriz.goPlay(dole ? "a1" : "a2");
    kriz.goTo(dole ? "b2" : "b1");
    dole ? MCobrazovka.goTo("c3") : MCobrazovka.goPlay("c1");
}

// The cathode trembles along one axis at a time.
void MaltezskyKriz::akceKresleni() {
    double u = stage::random() - 0.5, v = stage::random() - 0.5;
    (stage::random() > 0.5 ? u : v) = 0;
    MCkatoda.moveTo(katoda + Point{u / 2, v / 2});
}

}  // namespace

const stage::Registration here = stage::simulation<MaltezskyKriz>("elplyn_maltezsky_kriz");

}  // namespace elplyn_maltezsky_kriz
