// Second proof. A square of the side a + b holds a^2, b^2 and four triangles; when two of these
// turn by a quarter, the square on c is left free.
#include <cmath>

#include "common/run_buttons.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr int ab = 406;     // px: the side of the large square
constexpr int posun = 444;  // px from the first figure to the second
constexpr Point prvni{55, 55};
constexpr stage::Colour seda = 0xCCCCCC;

class Cpytagoras2 : public Item {
public:
    Cpytagoras2();

private:
    // Two squares that hold the same; the first one's triangles turn from 0 to 90 degrees and leave
    // c^2 free, the second one's turn back.
    struct Obrazec {
        Obrazec(Item& dukaz, const char* ctverec, const char* konec, Point misto);
        Item &MC, &popisy, &MCctverecC, &MCtrojuhelnik1, &MCtrojuhelnik2;
        bool kreslit = false;
    };
    struct Tlacitka {
        stage::Button &G, &Y, &R;
    };
    Tlacitka pridejTlacitka(const char* konec, double x);
    void nakresliSvorku();
    void pripojTlacitka();
    void pripojUchyt(Item& tento, Item& druhy, double kDruhemu);

    void ukazUchyty(bool ano);
    void vychoziVzor();
    void vychoziObraz();
    void kresleni1();
    void kresleni2();
    void presun();
    void nakresli(Obrazec&);

    double a = 3 * ab / 7.0, b = 4 * ab / 7.0, c = 5 * ab / 7.0;  // px
    bool tahnout = false;
    Obrazec vzor{*this, "MCvzor", "", prvni};
    Obrazec obraz{*this, "MCobraz", "2", prvni + Point{posun, 0}};
    Item& MCukazovatko = pridejUchyt(*this, "MCukazovatko", kit::Ways::aside);
    Item& MCukazovatko2 = pridejUchyt(*this, "MCukazovatko2", kit::Ways::aside);
    Tlacitka tlacitka1 = pridejTlacitka("1", 55), tlacitka = pridejTlacitka("", 388);
    Tlacitka tlacitka2 = pridejTlacitka("2", 721);
    Rychlost rychlost{*this, {348, 531}};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (vzor.kreslit) kresleni1();
                                       if (obraz.kreslit) kresleni2();
                                   }};
};

Cpytagoras2::Obrazec::Obrazec(Item& dukaz, const char* ctverec, const char* konec, Point misto)
    : MC(dukaz.add(ctverec)),
      popisy(dukaz.add("popisy")),
      MCctverecC(dukaz.add(std::string("MCctverecC") + konec)),
      MCtrojuhelnik1(dukaz.add(std::string("MCtrojuhelnik1") + konec)),
      MCtrojuhelnik2(dukaz.add(std::string("MCtrojuhelnik2") + konec)) {
    MC.moveTo(misto);
    popisy.moveTo(misto);
}

Cpytagoras2::Tlacitka Cpytagoras2::pridejTlacitka(const char* konec, double x) {
    constexpr double y = 470, velikost = 56, krok = 64;  // px
    const auto pridej = [&](const char* jmeno, kit::Run druh, int kolikate) -> stage::Button& {
        return kit::addRunButton(*this, std::string(jmeno) + konec, druh, x + kolikate * krok, y,
                                 velikost);
    };
    return {pridej("tlacitkoG", kit::Run::go, 0), pridej("tlacitkoY", kit::Run::step, 1),
            pridej("tlacitkoR", kit::Run::reset, 2)};
}

// From the buttons in the middle to the two figures that they move together.
void Cpytagoras2::nakresliSvorku() {
    constexpr double y = 498, kraj = 380, dopredu = 84, pod = 464, zaobleni = 10;  // px
    constexpr double stred = 480;
    Drawing& cary = add("svorka").art;
    cary.line(2, stage::palette::softInk, 0.7);
    for (const double s : {-1.0, 1.0}) {
        const double x = stred + s * (stred - kraj + dopredu);
        cary.moveTo(stred + s * (stred - kraj), y).lineTo(x - s * zaobleni, y);
        cary.lineTo(x, y - zaobleni).lineTo(x, pod);
    }
    cary.noLine();
}

Cpytagoras2::Cpytagoras2() {
    nakresliSvorku();
    pripojTlacitka();
    pripojUchyt(MCukazovatko, MCukazovatko2, posun);
    pripojUchyt(MCukazovatko2, MCukazovatko, -posun);
    const auto zvyrazni = [](Obrazec& obrazec, Item& jeho, Item& druhy) {
        const auto klik = [&jeho, &druhy](auto&) {
            jeho.alpha = 1;
            druhy.alpha = 0.1;
        };
        for (Item* kus :
             {&obrazec.MC, &obrazec.MCctverecC, &obrazec.MCtrojuhelnik1, &obrazec.MCtrojuhelnik2})
            kus->onPress = klik;
    };
    zvyrazni(vzor, MCukazovatko, MCukazovatko2);
    zvyrazni(obraz, MCukazovatko2, MCukazovatko);
    MCukazovatko.moveTo(prvni + Point{a, 0});
    MCukazovatko2.moveTo(prvni + Point{a + posun, 0});
    presun();
    akceKresleni.start();
}

void Cpytagoras2::pripojTlacitka() {
    const auto pripoj = [this](const Tlacitka& t, bool prvniObrazec, bool druhyObrazec) {
        const auto zapni = [=, this](bool ano) {
            if (prvniObrazec) vzor.kreslit = ano;
            if (druhyObrazec) obraz.kreslit = ano;
        };
        kit::ringWhile(t.G, [=, this] {
            return (vzor.kreslit || !prvniObrazec) && (obraz.kreslit || !druhyObrazec);
        });
        t.G.onTap = [this, zapni](auto&) {
            ukazUchyty(false);
            zapni(true);
        };
        t.Y.onTap = [=, this](auto&) {
            ukazUchyty(false);
            zapni(false);
            if (prvniObrazec) kresleni1();
            if (druhyObrazec) kresleni2();
        };
        t.R.onTap = [=, this](auto&) {
            zapni(false);
            if (prvniObrazec) vychoziVzor();
            if (druhyObrazec) vychoziObraz();
            if (prvniObrazec && druhyObrazec) ukazUchyty(true);
        };
    };
    pripoj(tlacitka1, true, false);
    pripoj(tlacitka, true, true);
    pripoj(tlacitka2, false, true);
}

void Cpytagoras2::pripojUchyt(Item& tento, Item& druhy, double kDruhemu) {
    const double odkud = kDruhemu > 0 ? prvni.x : prvni.x + posun;
    tento.onPress = [=, this, &tento, &druhy](auto&) {
        tahnout = true;
        tento.startDrag(stage::Rect{odkud, prvni.y, ab, 0});
        tento.alpha = 1;
        druhy.alpha = 0.1;
    };
    tento.onMove = [=, this, &tento, &druhy](auto&) {
        if (!tahnout || !tento.isDragged()) return;
        druhy.x = tento.x + kDruhemu;
        presun();
    };
    tento.onRelease = [this, &tento](auto&) {
        if (!tahnout) return;
        tahnout = false;
        presun();
        tento.stopDrag();
    };
}

void Cpytagoras2::ukazUchyty(bool ano) { MCukazovatko.visible = MCukazovatko2.visible = ano; }

void Cpytagoras2::vychoziVzor() {
    vzor.MCtrojuhelnik1.rotation = vzor.MCtrojuhelnik2.rotation = 0;
    vzor.MCctverecC.visible = false;
}

void Cpytagoras2::vychoziObraz() {
    obraz.MCtrojuhelnik1.rotation = 90;
    obraz.MCtrojuhelnik2.rotation = -90;
    obraz.MCctverecC.visible = true;
}

// From a^2 + b^2 to c^2.
void Cpytagoras2::kresleni1() {
    vzor.MCtrojuhelnik1.rotation += rychlost.pomerRychlost;
    vzor.MCtrojuhelnik2.rotation -= rychlost.pomerRychlost;
    if (vzor.MCtrojuhelnik1.rotation < 90) return;
    vzor.MCtrojuhelnik1.rotation = 90;
    vzor.MCtrojuhelnik2.rotation = -90;
    vzor.MCctverecC.visible = true;
    vzor.kreslit = false;
}

// And back.
void Cpytagoras2::kresleni2() {
    obraz.MCtrojuhelnik1.rotation -= rychlost.pomerRychlost;
    obraz.MCtrojuhelnik2.rotation += rychlost.pomerRychlost;
    if (obraz.MCtrojuhelnik1.rotation > 0) return;
    obraz.MCtrojuhelnik1.rotation = obraz.MCtrojuhelnik2.rotation = 0;
    obraz.MCctverecC.visible = false;
    obraz.kreslit = false;
}

void Cpytagoras2::presun() {
    a = MCukazovatko.x - prvni.x;
    b = ab - a;
    c = std::hypot(a, b);
    nakresli(vzor);
    vychoziVzor();
    nakresli(obraz);
    vychoziObraz();
}

void Cpytagoras2::nakresli(Obrazec& o) {
    const double s = ab;
    Drawing& G = o.MC.pen;
    G.clear();
    mnohouhelnik(G, ctverec(s), fialova);
    mnohouhelnik(G, ctverec(a), modra);
    mnohouhelnik(G, {{0, a}, {b, a}, {b, s}, {0, s}}, cervena);
    mnohouhelnik(G, {{a, 0}, {s, 0}, {s, a}}, seda);
    mnohouhelnik(G, {{s, a}, {s, s}, {b, s}}, seda);
    G.add(vzorec("a^2", a / 4, bila), stage::at(a / 2, a / 2));
    G.add(vzorec("b^2", b / 4, bila), stage::at(b / 2, a + b / 2));

    const Point rohA = o.MC.place() + Point{a, 0};
    const Point rohB = o.MC.place() + Point{b, s};
    const auto kus = [](Item& item, Point kam, const std::vector<Point>& tvar,
                        stage::Colour barva) {
        item.pen.clear();
        item.moveTo(kam);
        mnohouhelnik(item.pen, tvar, barva);
    };
    kus(o.MCtrojuhelnik1, rohA, {{0, 0}, {0, a}, {b, a}}, seda);
    kus(o.MCtrojuhelnik2, rohB, {{0, -b}, {a, -b}, {0, 0}}, seda);
    kus(o.MCctverecC, rohA, ctverec(c), fialova);
    o.MCctverecC.rotation = stage::degrees(std::atan2(a, b));
    o.MCctverecC.pen.add(vzorec("c^2", c / 4, bila), stage::at(c / 2, c / 2));

    // The letters around the square.
    constexpr double vedle = 18;  // px
    Drawing& pismena = o.popisy.pen;
    pismena.clear();
    const auto pismeno = [&](const char* strana, double delka, Point kde) {
        if (delka > 12) pismena.add(vzorec(strana, 24, cerna), stage::at(kde));
    };
    pismeno("a", a, {a / 2, -vedle});
    pismeno("b", b, {a + b / 2, -vedle});
    pismeno("a", a, {-vedle, a / 2});
    pismeno("b", b, {-vedle, a + b / 2});
}

}  // namespace

stage::Owned dukaz2() { return std::make_unique<Cpytagoras2>(); }

}  // namespace mat_pythagoras
