// A Graetz bridge: its four diodes turn both halves of an alternating current the same way.
#include <cmath>

#include "common/art.h"
#include "common/toggles.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/time.h"

namespace pol_graetz {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{400, 250};
constexpr double amplituda = 8, perioda = 20;  // px
constexpr double gratz = 27, gratz2 = 79;      // px: an arm before its diode, and all of it
constexpr double krok = 0.1;                   // px, from point to point
constexpr stage::Colour stridavy = 0xBBBBBB, cervena = 0xFF0000, modra = 0x0000FF;
constexpr Point horni{226, 62},
    dolni{226, 62 + 112};                  // the bridge's corners that the input leads to
constexpr double sirka = 166, vyska = 40;  // px: of the input's wires

class Graetz : public stage::Module {
public:
    Graetz();

private:
    void kresliObvod();
    Item& vrstva(const char* name, Point kde, double natoceni);
    void kresleni();
    double w(double s) const { return amplituda * std::sin(posun - 2 * stage::pi * s / perioda); }
    // One input with its two arms; up is -1 on the upper one.
    double vstup(double smer, Item& hrana, Item& strana, Item& vlevo, Item& vpravo, Item& zaVlevo,
                 Item& zaVpravo);

    bool kreslit = true;
    double posun = 0;  // rad: the wave's phase

    Item &MCvstup1 = add("MCvstup1"), &MCvstup11 = add("MCvstup11"), &MCvystup = add("MCvystup");
    Item &MCstridavy1 = vrstva("MCstridavy1", horni + Point{-sirka, vyska}, 0),
         &MCstridavy2 = vrstva("MCstridavy2", horni + Point{-sirka, 0}, 0);
    Item &MCstridavy3 = vrstva("MCstridavy3", horni + Point{0, -1}, -45),
         &MCstridavy4 = vrstva("MCstridavy4", horni + Point{0, 1}, 225);
    Item &MCstridavy5 = vrstva("MCstridavy5", horni + Point{0, -1}, -45),
         &MCstridavy6 = vrstva("MCstridavy6", horni + Point{0, 1}, 225);
    Item &MCstridavy11 = vrstva("MCstridavy11", dolni + Point{-sirka, -vyska}, 0),
         &MCstridavy22 = vrstva("MCstridavy22", dolni + Point{-sirka, 0}, 0);
    Item &MCstridavy33 = vrstva("MCstridavy33", dolni + Point{0, -1}, 45),
         &MCstridavy44 = vrstva("MCstridavy44", dolni + Point{0, -1}, 135);
    Item &MCstridavy55 = vrstva("MCstridavy55", dolni + Point{0, -1}, 45),
         &MCstridavy66 = vrstva("MCstridavy66", dolni + Point{0, -1}, 135);
    Item &MCpuls1 = vrstva("MCpuls1", {290, 118}, 0), &MCpuls2 = vrstva("MCpuls2", {290, 118}, 0);
    stage::Film& tlacitko = kit::addPauseToggle(*this, "tlacitko", 8, 214, 28);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Graetz::Graetz() : Module(scena) {
    kresliObvod();
    tlacitko.onTap = [this](auto&) {
        kreslit = !kreslit;
        tlacitko.goTo(kreslit ? 1 : 2);
    };
    akceKresleni.start();
}

void Graetz::kresliObvod() {
    art.fill(stage::Gradient{
                 .stops = {{0, 0x27313C}, {1, 0x10161D}}, .box = {0, 0, 400, 250}, .turn = 90})
        .rect(0, 0, 400, 250)
        .endFill();
    constexpr stage::Colour drat = 0x53616F;
    const double x0 = horni.x - sirka, stred = (horni.y + dolni.y) / 2, pul = gratz2 / std::sqrt(2);
    const Point L{horni.x - pul, stred}, R{horni.x + pul, stred};
    MCvstup1.art.line(3, drat).polyline({{x0, horni.y + vyska}, {x0, horni.y}, horni}).noLine();
    MCvstup11.art.line(3, drat).polyline({{x0, dolni.y - vyska}, {x0, dolni.y}, dolni}).noLine();
    art.line(3, drat).polygon({horni, R, dolni, L});
    // The output: through the lamp and back, over the input's lower wire.
    MCvystup.art.line(3, drat)
        .polyline({R, {372, stred}, {372, 136}})
        .polyline({{372, 168}, {372, 226}, {L.x, 226}, {L.x, dolni.y + 6}})
        .arc(L.x, dolni.y, 6, 90, -90)
        .moveTo(L.x, dolni.y - 6)
        .lineTo(L.x, L.y)
        .noLine();
    for (const Point p : {horni, dolni, L, R}) art.fill(0x9FB0BF).circle(p.x, p.y, 3).endFill();

    // The source and the lamp.
    art.line(1.5, 0x9FB0BF)
        .fill(0x1B232C)
        .circle(x0, stred, 17)
        .endFill()
        .line(2, palette::step)
        .moveTo(x0 - 9, stred)
        .cubicTo(x0 - 4, stred - 12, x0 + 4, stred + 12, x0 + 9, stred)
        .noLine();
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFE9A8, 0.9}, {0.4, 0xFFD060, 0.4}, {1, 0xFFC040, 0}},
                             .box = {336, 116, 72, 72}})
        .circle(372, 152, 36)
        .endFill();
    art.line(1.5, 0xFFF3CC)
        .circle(372, 152, 15)
        .moveTo(361, 141)
        .lineTo(383, 163)
        .moveTo(383, 141)
        .lineTo(361, 163)
        .noLine();

    // The diodes let current pass towards the right corner and away from the left one.
    const auto dioda = [this](Point od, Point po) {
        const double a = std::atan2(po.y - od.y, po.x - od.x), c = std::cos(a), s = std::sin(a);
        Drawing znak;
        znak.line(1.25, 0xE8EEF3)
            .fill(0x53616F)
            .polygon({{-7, -7}, {6, 0}, {-7, 7}})
            .endFill()
            .line(2, 0xE8EEF3)
            .moveTo(6, -7)
            .lineTo(6, 7)
            .noLine();
        art.add(znak, {c, s, -s, c, od.x + (po.x - od.x) * 0.5, od.y + (po.y - od.y) * 0.5});
    };
    dioda(horni, R);
    dioda(dolni, R);
    dioda(L, horni);
    dioda(L, dolni);
}

Item& Graetz::vrstva(const char* name, Point kde, double natoceni) {
    Item& item = add(name);
    item.moveTo(kde);
    item.rotation = natoceni;
    return item;
}

double Graetz::vstup(double smer, Item& hrana, Item& strana, Item& vlevo, Item& vpravo,
                     Item& zaVlevo, Item& zaVpravo) {
    double s = 0, i = 0;
    hrana.pen.moveTo(-smer * w(0), 0);
    for (i = 0; i < vyska; i += krok) hrana.pen.lineTo(-smer * w(i), smer * i);
    s = i - krok;
    strana.pen.moveTo(0, w(s));
    for (i = 0; i < sirka; i += krok) {
        s += krok;
        strana.pen.lineTo(i, w(s));
    }
    s = i - krok;  // the wire's own length alone
    vlevo.pen.moveTo(0, w(s));
    vpravo.pen.moveTo(0, -w(s));
    for (i = 0; i < gratz; i += krok) {
        s += krok;
        vlevo.pen.lineTo(-i, w(s));
        vpravo.pen.lineTo(-i, -w(s));
    }
    // Behind the diodes only half of the wave is left.
    zaVlevo.pen.moveTo(-i, w(s));
    zaVpravo.pen.moveTo(-i, -w(s));
    for (i = gratz; i < gratz2; i += krok) {
        s += krok;
        const double v = w(s);
        v < 0 ? zaVlevo.pen.lineTo(-i, v) : zaVlevo.pen.moveTo(-i, v);
        v < 0 ? zaVpravo.pen.moveTo(-i, -v) : zaVpravo.pen.lineTo(-i, -v);
    }
    return i - krok;
}

void Graetz::kresleni() {
    posun += 0.1;
    const auto vycisti = [](std::initializer_list<Item*> vrstvy, stage::Colour barva) {
        for (Item* vrstva : vrstvy) {
            vrstva->pen.clear();
            vrstva->pen.line(1, barva);
        }
    };
    vycisti({&MCstridavy1, &MCstridavy2, &MCstridavy3, &MCstridavy4, &MCstridavy11, &MCstridavy22,
             &MCstridavy33, &MCstridavy44},
            stridavy);
    vycisti({&MCstridavy5, &MCstridavy55, &MCpuls2}, cervena);
    vycisti({&MCstridavy6, &MCstridavy66, &MCpuls1}, modra);
    vstup(-1, MCstridavy1, MCstridavy2, MCstridavy3, MCstridavy4, MCstridavy5, MCstridavy6);
    double s = vstup(1, MCstridavy11, MCstridavy22, MCstridavy33, MCstridavy44, MCstridavy55,
                     MCstridavy66) +
               perioda / 8;

    constexpr double delkaVystupu = 76;
    MCpuls1.pen.moveTo(0, -w(s));
    MCpuls2.pen.moveTo(0, w(s));
    for (double i = 0; i < delkaVystupu; i += krok) {
        s += krok;
        const double v = w(s);
        v > 0 ? MCpuls1.pen.lineTo(i, -v) : MCpuls1.pen.moveTo(i, v);
        v > 0 ? MCpuls2.pen.moveTo(i, -v) : MCpuls2.pen.lineTo(i, v);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Graetz>("pol_graetz");

}  // namespace pol_graetz
