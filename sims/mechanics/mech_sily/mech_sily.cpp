// Forces on an inclined plane, constructed in eight steps with pencil, set square and ruler.
#include <algorithm>
#include <array>
#include <utility>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "sims/mechanics/mech_sily/construction.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mech_sily {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double zakladna = 430;  // px: the slope's foot from its corner
constexpr Point vedle{538, 112};  // px: the pencil lies beside the slope between two strokes

constexpr double presah = 300;  // px that long and high screens show beside the scene

// Squared paper from one height to another.
void ctverecky(Drawing& art, double odY, double poY) {
    constexpr double ctverecek = 20;  // px
    art.line(0.5, 0xD5E3EE);
    for (double x = ctverecek - presah; x < scena.width + presah; x += ctverecek)
        art.moveTo(x, odY).lineTo(x, poY);
    for (double y = ctverecek * std::ceil(odY / ctverecek); y <= poY; y += ctverecek)
        art.moveTo(-presah, y).lineTo(scena.width + presah, y);
    art.noLine();
}

class Sily : public stage::Module {
public:
    Sily();

private:
    void poza(int snimek);
    void rysuj(int snimek);
    void tlacitkoKlik(int krok);
    void nakresliSvah();
    void nakresliPomucky();  // the triangle, the ruler and the pencil
    void postavTlacitka();   // a step each

    bool hotovo = true;  // until the first tap the finished construction says what this is about
    Item& svah = add("svah");
    Item& bedna = add("bedna");
    Item& vykres = add("vykres");  // what the pencil has drawn
    Item& MCf1 = add("MCf1");      // the force along the slope, carried to the tip of the other one
    Item& MCpravitko = add("MCpravitko");
    Item& MCtrojuhelnik = add("MCtrojuhelnik");
    Item& podTlacitky = add("podTlacitky");  // the paper, over tools that reach down to it
    Item& MCtuzka = add("MCtuzka");
    stage::Text& cislovani = add<stage::Text>(
        "cislovani", " ", stage::TextFormat{.size = 54, .colour = palette::accent, .bold = true});
    std::array<stage::Button*, pocetKroku + 1> tlacitka;
};

Sily::Sily() : Module(scena, konce[pocetKroku]) {
    constexpr stage::Colour papir = 0xF7F8F5;
    kit::paper(*this, papir);
    podTlacitky.art.fill(papir);
    podTlacitky.art.rect(-kit::beyond, 342, scena.width + 2 * kit::beyond, kit::beyond).endFill();
    ctverecky(backdrop, -presah, 342);
    ctverecky(podTlacitky.art, 342, scena.height + presah);
    nakresliSvah();
    nakresliPomucky();
    postavTlacitka();
    for (int krok = 1; krok <= pocetKroku; ++krok) {
        rule(konce[krok], [this] { stop(); });
        if (krok > 1)
            rule(zacatky[krok], [this, krok] { cislovani.setText(std::to_string(krok)); });
    }
    pose([this](int snimek) { poza(snimek); });
}

void Sily::nakresliPomucky() {
    // The triangle: its right angle at (0, 0), its sides along x and up.
    Drawing& t = MCtrojuhelnik.art;
    t.line(1, 0x2F7F9E)
        .fill(0x9FD8EC, 0.5)
        .polygon({{0, 0}, {205, 0}, {0, -133}})
        .polygon({{28, -18}, {118, -18}, {28, -77}})
        .endFill();
    t.line(0.6, 0x2F7F9E);
    for (int i = 1; i < 40; ++i) t.moveTo(5 * i, 0).lineTo(5 * i, i % 2 ? -4 : -7);
    t.noLine();
    kit::ruler(MCpravitko.art, 270, 24, 40, 8);

    Drawing tuzka;  // lying along x, its tip at (0, 0)
    tuzka.line(0.75, 0x7A5A2A).fill(0xF3D9AE).polygon({{0, 0}, {17, -5}, {17, 5}}).endFill();
    tuzka.noLine().fill(palette::ink).polygon({{0, 0}, {6, -1.8}, {6, 1.8}}).endFill();
    tuzka.line(0.75, 0x9A7411)
        .fill(stage::Gradient{.stops = {{0, 0xFFE08A}, {0.4, 0xF4B82E}, {1, 0xC98F12}},
                              .box = {17, -5, 80, 10},
                              .turn = 90})
        .rect(17, -5, 78, 10)
        .endFill();
    tuzka.line(0.75, 0x9A4A4A).fill(0xE58C8C).roundRect(95, -5, 11, 10, 3).endFill();
    const double sklon = stage::radians(-52);
    MCtuzka.art.add(tuzka, stage::turnedAt({}, sklon));
}

void Sily::postavTlacitka() {
    cislovani.moveTo(24, 12);
    for (int krok = 0; krok <= pocetKroku; ++krok) {
        stage::Button& tlacitko =
            *(tlacitka[krok] = &add<stage::Button>("tlacitko" + std::to_string(krok), "", 44, 40));
        tlacitko.moveTo(95 + 50 * krok, 353);
        tlacitko.setLook([this, krok](Drawing& look, stage::ButtonState stav) {
            const bool tento = krok > 0 && cislovani.text() == std::to_string(krok),
                       stisk = stav == stage::ButtonState::pressed;
            look.line(1, palette::rule)
                .fill(tento || stisk ? palette::accent : palette::card)
                .roundRect(0.5, 0.5, 43, 39, 10)
                .endFill()
                .noLine();
            const stage::Colour barva = tento || stisk ? palette::card : palette::ink;
            if (krok == 0)
                look.line(2.5, barva).path("M15 14 L29 26 M29 14 L15 26").noLine();
            else
                look.add(stage::outlines(std::to_string(krok),
                                         {.size = 20, .colour = barva, .bold = true}),
                         stage::at(16.5, 8));
        });
        tlacitko.onTap = [this, krok](auto&) { tlacitkoKlik(krok); };
        label(krok == 0 ? 1 : zacatky[krok], "poz" + std::to_string(krok));
    }
}

void Sily::nakresliSvah() {
    const double vyska = zakladna * std::tan(stage::radians(uhel));
    const Point pata = pataSvahu, vrchol{pata.x + zakladna, pata.y - vyska};
    const kit::Tone drevo = kit::tone(palette::wood);
    svah.art.line(1.5, drevo.edge)
        .fill(stage::Gradient{.stops = {{0, drevo.lit, 0.55}, {1, drevo.shine, 0.35}},
                              .box = {pata.x, vrchol.y, zakladna, vyska},
                              .turn = 90});
    svah.art.polygon({pata, {vrchol.x, pata.y}, vrchol}).endFill();
    svah.art.line(1.2, palette::ink).arc(pata.x, pata.y, 58, -uhel, 0).noLine();
    svah.art.add(stage::formula("alpha", 18, palette::ink), stage::at(pata.x + 36, pata.y - 23));

    // The crate stands on the slope, its middle at (0, 0).
    Drawing stojici;
    kit::plate(stojici, {-44, -30, 88, 60}, 3, 0xC89258);
    stojici.line(1, kit::tone(palette::wood).edge, 0.6)
        .moveTo(-44, -10)
        .lineTo(44, -10)
        .moveTo(-44, 10)
        .lineTo(44, 10)
        .noLine();
    stojici.line(1, kit::tone(palette::wood).edge)
        .fill(0xB57F47)
        .rect(-40, -30, 9, 60)
        .rect(31, -30, 9, 60)
        .endFill()
        .noLine();
    const double a = stage::radians(-uhel);
    bedna.art.add(stojici, stage::turnedAt({}, a));
    bedna.moveTo(teziste);
}

void Sily::tlacitkoKlik(int krok) {
    cislovani.setText(krok == 0 ? " " : std::to_string(krok));
    const std::string misto = "poz" + std::to_string(krok);
    if (std::exchange(hotovo, false)) poza(1);
    krok == 0 ? goTo(misto) : goPlay(misto);
    for (stage::Button* tlacitko : tlacitka) tlacitko->redraw();
}

// --- The animation

void Sily::poza(int snimek) {
    if (hotovo) snimek = cary().back().posledni;
    const auto poloz = [](Item& nastroj, const Klic& k) {
        nastroj.moveTo(k.misto);
        nastroj.rotation = k.natoceni;
    };
    poloz(MCtrojuhelnik, vSnimku(trojuhelnik(), snimek));
    poloz(MCpravitko, vSnimku(pravitko(), snimek));
    rysuj(snimek);

    // In the last step the force along the slope joins the tip of the other one: together they are
    // the weight. Then the crate slides.
    const double posun = stage::smooth(snimek, 130, 144),
                 jizda = snimek <= 148 ? 0 : std::pow(snimek - 148, 2) * 0.3;
    MCf1.art.clear();
    if (snimek >= zacatky[pocetKroku]) {
        const Point zacatek = teziste + kolmo * (slozka2 * posun);
        kit::arrow(MCf1.art, zacatek, zacatek + dolu * slozka1, palette::halt, 3.5);
    }
    bedna.moveTo(teziste + dolu * jizda);
}

void Sily::rysuj(int snimek) {
    Drawing& pen = vykres.pen;
    pen.clear();
    Point hrot = vedle;
    for (const Cara& c : cary()) {
        const double t = stage::smooth(snimek, c.prvni, c.posledni);
        const Point konec = c.od + (c.po - c.od) * t;
        // The pencil comes for the stroke, and goes back in the next step.
        hrot = hrot + (konec - vedle) * (stage::smooth(snimek, std::max(c.prvni - 3, 1), c.prvni) -
                                         stage::smooth(snimek, c.posledni + 2, c.posledni + 5));
        if (snimek < c.prvni) continue;
        if (c.sirka > 0) {
            kit::arrow(pen, c.od, konec, c.barva, c.sirka);
            const Point bokem = c.popis[2] == '2'   ? Point{16, -4}    // where no pencil lies on it
                                : c.popis[2] == '1' ? Point{-36, -48}  // clear of the sliding crate
                                                    : Point{-34, -22};
            if (t == 1)
                pen.add(stage::formula(c.popis, 19, c.barva),
                        stage::at(c.po.x + bokem.x, c.po.y + bokem.y));
        } else {
            constexpr double carka = 7, mezera = 4;  // px
            const double delka = distance(c.od, konec);
            const Point smer = (c.po - c.od) * (1 / distance(c.od, c.po));
            pen.line(1.2, c.barva);
            for (double s = 0; s < delka; s += carka + mezera) {
                const Point a = c.od + smer * s, b = c.od + smer * std::min(s + carka, delka);
                pen.moveTo(a).lineTo(b);
            }
        }
    }
    if (snimek >= cary().front().prvni)
        pen.noLine().fill(palette::ink).circle(teziste, 3.5).endFill();
    MCtuzka.moveTo(hrot);
}

}  // namespace

const stage::Registration here = stage::simulation<Sily>("mech_sily");

}  // namespace mech_sily
