// A Graetz bridge: its four diodes turn both halves of an alternating current the same way.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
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
// The bridge's corners that the input leads to.
constexpr Point horni{200, 62}, dolni{200, 62 + 112};
constexpr Point vystup{264, 118};    // where the output's trace begins
constexpr double delkaVystupu = 86;  // px
// px: of the input's wires, so long that each half of the wave leaves plus in the colour in which
// it came.
constexpr double sirka = 154.4, vyska = 40;

class Graetz : public stage::Module {
public:
    Graetz();

private:
    void kresliObvod();
    Item& vrstva(const char* name, Point kde, double natoceni);
    void kresleni();
    double w(double s) const { return amplituda * std::sin(posun - 2 * stage::pi * s / perioda); }
    Point naVstupu(double s, double smer) const;
    // One input with its two arms; up is -1 on the upper one. The lower one swings against it.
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
    Item &MCpuls1 = vrstva("MCpuls1", vystup, 0), &MCpuls2 = vrstva("MCpuls2", vystup, 0);
    stage::Film& tlacitko = kit::addPauseToggle(*this, "tlacitko", 8, 214, 28);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Graetz::Graetz() : Module(scena) {
    kresliObvod();
    // Light over the pure red and blue, which the dark would swallow.
    for (Item* pulvlna :
         {&MCstridavy5, &MCstridavy55, &MCstridavy6, &MCstridavy66, &MCpuls1, &MCpuls2}) {
        pulvlna->colour = stage::ColourChange::brightness(0.42);
    }
    tlacitko.onTap = [this](auto&) {
        kreslit = !kreslit;
        tlacitko.goTo(kreslit ? 1 : 2);
    };
    akceKresleni.start();
}

// A diode seen along its arm: current passes from -x to x.
void kresliDiodu(Drawing& art) {
    art.line(1, palette::card).fill(palette::step).polygon({{-6, -6}, {5, 0}, {-6, 6}}).endFill();
    art.line({.width = 2, .colour = palette::card, .cap = stage::Cap::flat});
    art.moveTo(5, -6).lineTo(5, 6).noLine();
}

// The source: a sine wave in a ring.
void kresliZdroj(Drawing& art, Point p) {
    art.line(2, palette::card).fill(0x1E2833).circle(p, 18).endFill();
    art.moveTo(p.x - 10, p.y).cubicTo(p.x - 4, p.y - 14, p.x + 4, p.y + 14, p.x + 10, p.y).noLine();
}

// A terminal of the bridge, on which its waves meet: 0 for the input, 1 for plus, -1 for minus.
void kresliSvorku(Drawing& art, Point p, int pol) {
    constexpr double r = 9.5, d = 4.5;  // px
    art.line(1.5, palette::card).fill(0x1E2833).circle(p, r).endFill();
    if (pol == 0) {
        art.moveTo(p.x - d, p.y).cubicTo(p.x - 2, p.y - 6, p.x + 2, p.y + 6, p.x + d, p.y);
    } else {
        art.moveTo(p.x - d, p.y).lineTo(p.x + d, p.y);
        if (pol > 0) art.moveTo(p.x, p.y - d).lineTo(p.x, p.y + d);
    }
    art.noLine();
}

void kresliLampu(Drawing& art, Point p) {
    const stage::Gradient zare{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xFFD75A, 1}, {0.45, 0xFFD060, 0.6}, {1, 0xFFC040, 0}},
                               .box = {p.x - 34, p.y - 34, 68, 68}};
    art.fill(zare).circle(p, 34).endFill();
    art.line(2, palette::card).fill(0xFFE28A).circle(p, 16).endFill();
    constexpr double r = 10.6;
    art.line(2, 0x6B4E10).moveTo(p.x - r, p.y - r).lineTo(p.x + r, p.y + r);
    art.moveTo(p.x + r, p.y - r).lineTo(p.x - r, p.y + r).noLine();
}

void Graetz::kresliObvod() {
    kit::darkRoom(*this);
    constexpr stage::Colour drat = 0x5C6B7B;  // dim: the waves run on it
    constexpr double tloustka = 2.5;          // px
    const double x0 = horni.x - sirka, stred = (horni.y + dolni.y) / 2, pul = gratz2 / std::sqrt(2);
    const Point L{horni.x - pul, stred}, R{horni.x + pul, stred}, zdroj{x0, stred};
    const Point lampa{vystup.x + delkaVystupu + 14, stred};

    // From the source to the bridge.
    const Point nahoru{0, -1}, dolu{0, 1}, vlevo{-1, 0}, vpravo{1, 0};
    kit::Lead({zdroj, nahoru}, {horni, vlevo}).draw(MCvstup1.art, drat, tloustka);
    kit::Lead({zdroj, dolu}, {dolni, vlevo}).draw(MCvstup11.art, drat, tloustka);
    // To the lamp, and back over the input's lower wire.
    constexpr double most = 10, vyboceni = 9;  // px: half the bow over it, how far it bends aside
    MCvystup.moveTo(vystup);
    kit::Lead({R, vpravo}, {lampa, vlevo}).draw(art, drat, tloustka);
    kit::Lead({lampa, dolu}, {226}, {{L.x, dolni.y + most}, dolu}).draw(art, drat, tloustka);
    // The bridge and the bow, with the light that leads have.
    for (const bool svetlo : {false, true}) {
        if (svetlo)
            art.line(0.35 * tloustka, stage::mix(drat, 0xFFFFFF, 0.22));
        else
            art.line(tloustka, drat);
        art.polygon({horni, R, dolni, L}).moveTo(L.x, dolni.y + most);
        art.cubicTo({L.x, dolni.y + 4}, {L.x + vyboceni, dolni.y + 8}, {L.x + vyboceni, dolni.y});
        art.cubicTo({L.x + vyboceni, dolni.y - 8}, {L.x, dolni.y - 4}, {L.x, dolni.y - most});
        art.lineTo(L).noLine();
    }

    Item& soucastky = add("soucastky");
    kresliZdroj(soucastky.art, zdroj);
    kresliLampu(soucastky.art, lampa);
    for (const Point p : {horni, dolni}) kresliSvorku(soucastky.art, p, 0);
    kresliSvorku(soucastky.art, L, -1);
    kresliSvorku(soucastky.art, R, 1);
    // A diode stands where only half of the wave goes on. All let current pass to the right.
    Drawing dioda;
    kresliDiodu(dioda);
    for (const Point roh : {horni, dolni}) {
        for (const Point kam : {L, R}) {
            const Point ven = (kam - roh) * (1 / gratz2), misto = roh + ven * (gratz + 7);
            const Point podel = kam == R ? ven : ven * -1;
            soucastky.art.add(dioda, {podel.x, podel.y, -podel.y, podel.x, misto.x, misto.y});
        }
    }
}

Item& Graetz::vrstva(const char* name, Point kde, double natoceni) {
    Item& item = add(name);
    item.moveTo(kde);
    item.rotation = natoceni;
    return item;
}

// Where the wave is after s px of the input's wire, seen from its corner. It turns with the wire.
Point Graetz::naVstupu(double s, double smer) const {
    constexpr double ohyb = 8;                       // px: the bend's radius
    const double za = s - vyska;                     // px: past the corner
    const double vohybu = std::exp(-za * za / 150);  // there it is flat, or it would fold
    const double ven = -w(s) * (1 - vohybu);         // px: to the outer side
    if (za < -ohyb) return {-ven, smer * za};
    if (za > ohyb) return {za, smer * ven};
    const double uhel = stage::pi / 4 * (1 + za / ohyb);
    return {ohyb - (ohyb + ven) * std::cos(uhel), smer * ((ohyb + ven) * std::sin(uhel) - ohyb)};
}

double Graetz::vstup(double smer, Item& hrana, Item& strana, Item& vlevo, Item& vpravo,
                     Item& zaVlevo, Item& zaVpravo) {
    const auto u = [this, smer](double s) { return -smer * w(s); };
    double s = 0, i = 0;
    const Point roh{0, smer * vyska};
    Point p = roh + naVstupu(0, smer);
    hrana.pen.moveTo(p);
    for (i = 0; i < vyska; i += krok) {
        p = roh + naVstupu(i, smer);
        hrana.pen.lineTo(p);
    }
    p = naVstupu(vyska, smer);
    strana.pen.moveTo(p);
    for (i = 0; i < sirka; i += krok) {
        p = naVstupu(vyska + i, smer);
        strana.pen.lineTo(p);
    }
    s = i - krok;  // the wire's own length alone
    vlevo.pen.moveTo(0, u(s));
    vpravo.pen.moveTo(0, -u(s));
    for (i = 0; i < gratz; i += krok) {
        s += krok;
        vlevo.pen.lineTo(-i, u(s));
        vpravo.pen.lineTo(-i, -u(s));
    }
    // Behind the diodes only half of the wave is left.
    zaVlevo.pen.moveTo(-i, u(s));
    zaVpravo.pen.moveTo(-i, -u(s));
    for (i = gratz; i < gratz2; i += krok) {
        s += krok;
        const double v = u(s);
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
    // Opposite diodes let pass together.
    vycisti({&MCstridavy5, &MCstridavy66, &MCpuls2}, cervena);
    vycisti({&MCstridavy6, &MCstridavy55, &MCpuls1}, modra);
    vstup(-1, MCstridavy1, MCstridavy2, MCstridavy3, MCstridavy4, MCstridavy5, MCstridavy6);
    double s = vstup(1, MCstridavy11, MCstridavy22, MCstridavy33, MCstridavy44, MCstridavy55,
                     MCstridavy66) +
               perioda / 8;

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
