// First proof. A square of the side a + b is four triangles and the square on c; it is also the
// same four triangles and the squares on a and b.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/palette.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr int a = 232, b = 174;  // px: where the handles stand at first
constexpr double s = a + b;      // px: the squares' side
constexpr stage::Colour tmaveZelena = 0x177A34, purpurova = 0xA349A4;
constexpr double obsah = 25'000;  // px^2: a label names this at its own size
constexpr double vedle = 20;      // px from an edge to its letters

class Cpytagoras1 : public Item {
public:
    Cpytagoras1();

private:
    struct Ctverec {  // with what stands on it and around it
        Ctverec(Item& dukaz, const char* jmeno, Point misto);
        Item &MC, &MCkresleni;
        Item &MCaLeft, &MCbLeft, &MCaRight, &MCbRight, &MCaTop, &MCbTop, &MCaDown, &MCbDown;
        std::array<Item*, 4> trojuhelniky, prepony;  // MC1 to MC4, MCc1 to MCc4
        Item& MCukazovatkoTop;
    };
    void postavMalyObrazek();
    void pripojUchyt(Ctverec& tento, Ctverec& druhy, void (Cpytagoras1::*posun)());
    void nastaveni();
    void posunVlevoNahore();
    void posunVpravoNahore();
    void pythagoras_1();
    void nakresliCtverce();
    void rozmistiNazvy();
    void rozmistiStrany();
    void rozmistiPrepony();
    void malyObrazek();

    double u = b;     // px: the leg a; the leg b is s - u
    double uhel = 0;  // degrees: how the square on c is turned
    bool tahnout = false;
    // The right one's handle ends before the app's strip.
    Ctverec vlevo{*this, "MCvlevo", {34, 38}}, vpravo{*this, "MCvpravo", {480, 38}};
    Item& MCa2 = pridejPopis(*this, "MCa2", "a^2", 26, bila);
    Item& MCb2 = pridejPopis(*this, "MCb2", "b^2", 26, bila);
    Item &MCc2 = add("MCc2"), &pismenaC2 = pridejPopis(MCc2, "pismena", "c^2", 26, bila);
    Item& znamenka = add("znamenka");
    Item &MCa2Maly = add("MCa2Maly"), &MCb2Maly = add("MCb2Maly"), &MCc2Maly = add("MCc2Maly");
    std::array<Item*, 4> maleL, maleR;
};

Cpytagoras1::Ctverec::Ctverec(Item& dukaz, const char* jmeno, Point misto)
    : MC(dukaz.add(jmeno)),
      MCkresleni(MC.add("MCkresleni")),
      MCaLeft(pridejPopis(MC, "MCaLeft", "a")),
      MCbLeft(pridejPopis(MC, "MCbLeft", "b")),
      MCaRight(pridejPopis(MC, "MCaRight", "a")),
      MCbRight(pridejPopis(MC, "MCbRight", "b")),
      MCaTop(pridejPopis(MC, "MCaTop", "a")),
      MCbTop(pridejPopis(MC, "MCbTop", "b")),
      MCaDown(pridejPopis(MC, "MCaDown", "a")),
      MCbDown(pridejPopis(MC, "MCbDown", "b")),
      MCukazovatkoTop(pridejUchyt(MC, "MCukazovatkoTop", kit::Ways::aside)) {
    MC.moveTo(misto);
    for (std::size_t i = 0; i < trojuhelniky.size(); ++i) {
        const std::string cislo = std::to_string(i + 1);
        trojuhelniky[i] = &pridejPopis(MC, "MC" + cislo, cislo, 26, tmaveZelena);
        prepony[i] = &MC.add("MCc" + cislo);  // its letter stands beside the line, in the triangle
        prepony[i]->art.add(vzorec("c", 24, cerna), stage::at(0, i % 2 == 0 ? -14 : 14));
    }
    MC.raise(MCukazovatkoTop);
    for (Item* popis : {&MCaLeft, &MCbLeft}) popis->x = -vedle;
    for (Item* popis : {&MCaRight, &MCbRight}) popis->x = s + vedle;
    for (Item* popis : {&MCaTop, &MCbTop}) popis->y = -vedle;
    for (Item* popis : {&MCaDown, &MCbDown}) popis->y = s + vedle;
}

Cpytagoras1::Cpytagoras1() {
    postavMalyObrazek();
    vlevo.MC.onPress = [this](auto&) {
        vlevo.MCukazovatkoTop.alpha = 1;
        vpravo.MCukazovatkoTop.alpha = 0.1;
    };
    vpravo.MC.onPress = [this](auto&) {
        vlevo.MCukazovatkoTop.alpha = 0.1;
        vpravo.MCukazovatkoTop.alpha = 1;
    };
    pripojUchyt(vlevo, vpravo, &Cpytagoras1::posunVlevoNahore);
    pripojUchyt(vpravo, vlevo, &Cpytagoras1::posunVpravoNahore);
    nastaveni();
}

void Cpytagoras1::pripojUchyt(Ctverec& tento, Ctverec& druhy, void (Cpytagoras1::*posun)()) {
    Item& uchyt = tento.MCukazovatkoTop;
    uchyt.onPress = [this, &uchyt, &druhy](auto&) {
        tahnout = true;
        uchyt.startDrag(stage::Rect{0, 0, s, 0});
        druhy.MCukazovatkoTop.alpha = 0.1;
    };
    uchyt.onMove = [this, posun](auto&) {
        if (tahnout) (this->*posun)();
    };
    uchyt.onRelease = [this, &uchyt, posun](auto&) {
        if (!tahnout) return;
        tahnout = false;
        uchyt.stopDrag();
        (this->*posun)();
        uchyt.alpha = 0.1;
    };
}

void Cpytagoras1::nastaveni() {
    vlevo.MCukazovatkoTop.moveTo(a, 0);
    vpravo.MCukazovatkoTop.moveTo(b, 0);
    MCc2.moveTo(vlevo.MC.place() + Point{s / 2, s / 2});
    pythagoras_1();
}

void Cpytagoras1::posunVlevoNahore() {
    u = s - vlevo.MCukazovatkoTop.x;
    vpravo.MCukazovatkoTop.x = u;
    pythagoras_1();
}

void Cpytagoras1::posunVpravoNahore() {
    u = vpravo.MCukazovatkoTop.x;
    vlevo.MCukazovatkoTop.x = s - u;
    pythagoras_1();
}

void Cpytagoras1::pythagoras_1() {
    uhel = stage::degrees(std::atan2(s - u, u));
    nakresliCtverce();
    rozmistiNazvy();
    rozmistiStrany();
    rozmistiPrepony();
    malyObrazek();
}

void Cpytagoras1::nakresliCtverce() {
    Drawing& Gvlevo = vlevo.MCkresleni.pen;
    Gvlevo.clear();
    Gvlevo.line(1, tmaveZelena, 0);
    Gvlevo.fill(plocha(zelena)).rect(0, 0, s, s).endFill();
    Gvlevo.fill(plocha(purpurova)).polygon({{u, s}, {0, u}, {s - u, 0}, {s, s - u}}).endFill();

    Drawing& Gvpravo = vpravo.MCkresleni.pen;
    Gvpravo.clear();
    Gvpravo.line(1, tmaveZelena, 0);
    Gvpravo.fill(plocha(zelena)).rect(0, 0, s, s).endFill();
    Gvpravo.fill(plocha(modra)).rect(0, s - u, u, u).endFill();
    Gvpravo.fill(plocha(cervena)).rect(u, 0, s - u, s - u).endFill();
    Gvpravo.line(1, tmaveZelena);
    Gvpravo.moveTo(0, 0).lineTo(u, s - u).moveTo(u, s).lineTo(s, s - u).noLine();

    // Where the side is split, for after a drag the handle there is almost gone.
    Gvlevo.line(2, stage::palette::ink).fill(bila).circle(s - u, 0, 6).endFill().noLine();
    Gvpravo.line(2, stage::palette::ink).fill(bila).circle(u, 0, 6).endFill().noLine();
}

// The names of the squares and triangles are as large as what they name.
void Cpytagoras1::rozmistiNazvy() {
    const Point p = vpravo.MC.place();
    MCa2.moveTo(p.x + u / 2, p.y + (s - u) + u / 2);
    MCa2.setScale(u * u / obsah);
    MCb2.moveTo(p.x + u + (s - u) / 2, p.y + (s - u) / 2);
    MCb2.setScale((s - u) * (s - u) / obsah);
    MCc2.setScale((u * u + (s - u) * (s - u)) / obsah);
    MCc2.rotation = uhel;
    pismenaC2.rotation = uhel > 45 ? -90 : 0;  // along the side that is less steep

    constexpr double kraj = 30;  // px
    const Point mistaL[] = {{s - kraj, kraj}, {kraj, s - kraj}, {kraj, kraj}, {s - kraj, s - kraj}};
    const Point mistaR[] = {
        {u - kraj, kraj}, {kraj, s - u - kraj}, {u + kraj, s - u + kraj}, {s - kraj, s - kraj}};
    for (std::size_t i = 0; i < 4; ++i) {
        vlevo.trojuhelniky[i]->moveTo(mistaL[i]);
        vpravo.trojuhelniky[i]->moveTo(mistaR[i]);
        for (Ctverec* c : {&vlevo, &vpravo}) c->trojuhelniky[i]->setScale(u * (s - u) / 2 / obsah);
    }
}

// Every edge is a on its part of the length u and b on the other one.
void Cpytagoras1::rozmistiStrany() {
    const double aOdNuly = u / 2, bZaNim = u + (s - u) / 2;
    const double bOdNuly = (s - u) / 2, aZaNim = (s - u) + u / 2;
    vlevo.MCaLeft.y = vlevo.MCaDown.x = aOdNuly;
    vlevo.MCbLeft.y = vlevo.MCbDown.x = bZaNim;
    vlevo.MCaRight.y = vlevo.MCaTop.x = aZaNim;
    vlevo.MCbRight.y = vlevo.MCbTop.x = bOdNuly;

    constexpr double nejkratsi = 16;  // px: shorter parts bear no letter
    for (const Ctverec* c : {&vlevo, &vpravo}) {
        for (Item* popis : {&c->MCaLeft, &c->MCaRight, &c->MCaTop, &c->MCaDown})
            popis->visible = u > nejkratsi;
        for (Item* popis : {&c->MCbLeft, &c->MCbRight, &c->MCbTop, &c->MCbDown})
            popis->visible = s - u > nejkratsi;
    }
    vpravo.MCaLeft.visible = vpravo.MCbLeft.visible = false;
    vpravo.MCaRight.y = aZaNim;
    vpravo.MCbRight.y = bOdNuly;
    vpravo.MCaTop.x = vpravo.MCaDown.x = aOdNuly;
    vpravo.MCbTop.x = vpravo.MCbDown.x = bZaNim;
}

void Cpytagoras1::rozmistiPrepony() {
    const bool plochy = std::min(u, s - u) < 30;  // px: no room for a letter
    const auto poloz = [plochy](Item* popis, Point misto, double natoceni) {
        popis->visible = !plochy;
        popis->moveTo(misto);
        popis->rotation = natoceni;
    };
    poloz(vlevo.prepony[0], {(s - u) / 2, u / 2}, uhel - 90);
    poloz(vlevo.prepony[1], {u / 2, u + (s - u) / 2}, uhel);
    poloz(vlevo.prepony[2], {(s - u) + u / 2, (s - u) / 2}, uhel);
    poloz(vlevo.prepony[3], {u + (s - u) / 2, (s - u) + u / 2}, uhel - 90);
    poloz(vpravo.prepony[0], {u / 2, (s - u) / 2}, uhel);
    poloz(vpravo.prepony[2], {u + (s - u) / 2, (s - u) + u / 2}, uhel - 90);
    vpravo.prepony[1]->visible = vpravo.prepony[3]->visible = false;
}

// --- The small picture: c^2 and four triangles are a^2 and b^2 and four triangles

constexpr double strana = 104;  // px: of a small square at its full size

void Cpytagoras1::postavMalyObrazek() {
    const auto ctverecek = [](Item& item, stage::Colour barva) {
        item.art.fill(plocha(barva)).rect(-strana / 2, -strana / 2, strana, strana).endFill();
    };
    ctverecek(MCa2Maly, modra);
    ctverecek(MCb2Maly, cervena);
    ctverecek(MCc2Maly, purpurova);
    for (std::size_t i = 0; i < 4; ++i) {
        for (const char* rada : {"L", "R"}) {
            Item& t = add("MCtrojuhelnikMaly" + (rada + std::to_string(i + 1)));
            t.art.line({.width = 1, .colour = tmaveZelena, .scales = false});
            t.art.fill(plocha(zelena))
                .polygon({{-20, 20}, {20, 20}, {-20, -20}})
                .endFill()
                .noLine();
            (*rada == 'L' ? maleL : maleR)[i] = &t;
        }
    }
}

void Cpytagoras1::malyObrazek() {
    const double a2 = u * u / (s * s), b2 = (s - u) * (s - u) / (s * s);
    MCa2Maly.setScale(a2);
    MCb2Maly.setScale(b2);
    MCc2Maly.setScale(a2 + b2);
    MCc2Maly.rotation = uhel;
    const bool jsouTrojuhelniky = std::min(u, s - u) > 2;  // px; else one square is all
    for (std::size_t i = 0; i < 4; ++i) {
        for (Item* t : {maleL[i], maleR[i]}) {
            const Item& sirka = i < 2 ? MCa2Maly : MCb2Maly;
            const Item& vyska = i < 2 ? MCb2Maly : MCa2Maly;
            t->setSize(sirka.width(), vyska.height());
            t->visible = jsouTrojuhelniky;
        }
    }

    // One beside the other.
    constexpr double y = 532, mezera = 7;  // px
    Drawing& pen = znamenka.pen;
    pen.clear();
    double x = 0;
    const auto poloz = [&](Item& item) {
        const double w = item.width();
        item.moveTo(x + w / 2, y);
        x += w + mezera;
    };
    const auto polozCtverec = [&](Item& item, stage::Colour barva) {
        constexpr double nejmensi = 5;  // px: a smaller one is seen as a dot
        if (jsouTrojuhelniky && item.width() < nejmensi) {
            pen.fill(plocha(barva)).rect(x, y - nejmensi / 2, nejmensi, nejmensi).endFill();
            x += nejmensi - item.width();
        }
        poloz(item);
    };
    const auto napis = [&](const char* znak) {
        if (*znak == '+' && !jsouTrojuhelniky) return;
        pen.add(vzorec(znak, 26, cerna), stage::at(x + 9, y));
        x += 18 + mezera;
    };
    x = vlevo.MC.x;
    poloz(MCc2Maly);
    napis("+");
    for (Item* t : maleL) poloz(*t);
    x = std::max(x + mezera, vpravo.MC.x - 18 - 2 * mezera);
    napis("=");
    polozCtverec(MCa2Maly, modra);
    napis("+");
    polozCtverec(MCb2Maly, cervena);
    napis("+");
    for (Item* t : maleR) poloz(*t);
}

}  // namespace

stage::Owned dukaz1() { return std::make_unique<Cpytagoras1>(); }

}  // namespace mat_pythagoras
