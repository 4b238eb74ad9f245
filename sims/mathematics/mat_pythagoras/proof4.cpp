// Fourth proof. The squares on a and b are sheared, which keeps their areas, into two strips that
// fill the square on c.
#include <algorithm>
#include <cmath>

#include "common/run_buttons.h"
#include "common/steps.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/time.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr double c = 200;       // px: the hypotenuse
constexpr double rychlost = 2;  // px that a shear grows by in a frame, at first
// A of the figure that moves; the still one stands half a scene left.
constexpr Point figura{620, 300};

class Cpytagoras4 : public Item {
public:
    Cpytagoras4();

private:
    void nastaveni();
    void nastaveni2();
    void zmena();
    void popisVysledek();
    void tvar(Item& kam, const std::vector<Point>&, stage::Colour);
    void pohyb(double cil, double krok, std::function<void(double)> kresli);
    void presun(Item& nad, int m);
    void pripravDukaz();

    Vrchol v{c, {128, -96}};  // the triangle 3-4-5, 40 px a unit
    kit::Steps dukaz;
    bool kreslit = false;
    bool tahnout = false;

    // The still figure below; of the other one, what has come to rest lies below what moves.
    Item &MCctverecC2 = add("MCctverecC2"), &MCctverecA2 = add("MCctverecA2");
    Item &MCctverecB2 = add("MCctverecB2"), &MCtrojuhelnik2 = add("MCtrojuhelnik2");
    Item &MCctverecC = add("MCctverecC"), &MCtrojuhelnik = add("MCtrojuhelnik");
    Item& popisy = add("popisy");
    Item &MCctverecApod = add("MCctverecApod"), &MCctverecBpod = add("MCctverecBpod");
    Item &MCctverecAnad = add("MCctverecAnad"), &MCctverecBnad = add("MCctverecBnad");
    Item& vysledek = add("vysledek");  // the letters on the strips, once they lie in c^2

    kit::RunButtons tlacitka{*this, vlevoDole, behoveTlacitko};
    Rychlost ovladac{*this, vedleTlacitek};
    Item& MCukazovatkoT = pridejUchyt(*this, "MCukazovatkoT", kit::Ways::upright);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) dukaz.frame();
                                   }};
};

Cpytagoras4::Cpytagoras4() {
    MCtrojuhelnik.moveTo(figura);
    MCtrojuhelnik2.moveTo(figura - Point{scena.width / 2, 0});
    MCukazovatkoT.moveTo(figura + v.C);
    MCukazovatkoT.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatkoT.startDrag(stage::Rect{figura.x - 50, figura.y - 10, c + 100, -(c + 50)});
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (tahnout) zmena();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        if (!tahnout) return;
        tahnout = false;
        MCukazovatkoT.stopDrag();
        zmena();
    };
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        kreslit = !dukaz.over();
        MCukazovatkoT.visible = false;
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        MCukazovatkoT.visible = false;
        dukaz.frame();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastaveni();
        MCukazovatkoT.visible = true;
    };
    zmena();
    akceKresleni.start();
}

void Cpytagoras4::zmena() {
    nastaveni();
    nastaveni2();
}

void Cpytagoras4::tvar(Item& kam, const std::vector<Point>& rohy, stage::Colour barva) {
    mnohouhelnik(kam.pen, rohy, barva);
}

void Cpytagoras4::nastaveni() {
    v = Vrchol(c, MCukazovatkoT.place() - figura);
    MCukazovatkoT.rotation = v.fi;
    const double alfaS = stage::degrees(v.alfa);
    for (Item* item : {&MCtrojuhelnik, &MCctverecApod, &MCctverecAnad, &MCctverecBpod,
                       &MCctverecBnad, &MCctverecC})
        item->pen.clear();
    mnohouhelnik(MCtrojuhelnik.pen, {{0, 0}, {c, 0}, v.C}, zelena, zelenaT);
    for (Item* item : {&MCctverecApod, &MCctverecAnad}) {
        item->moveTo(figura + Point{c, 0});
        item->rotation = -alfaS;
    }
    for (Item* item : {&MCctverecBpod, &MCctverecBnad}) {
        item->moveTo(figura);
        item->rotation = 90 - alfaS;
    }
    MCctverecC.moveTo(figura);
    vysledek.moveTo(figura);
    vysledek.pen.clear();
    tvar(MCctverecAnad, ctverec(v.a, 1, -1), modra);
    tvar(MCctverecBnad, ctverec(v.b, -1, -1), cervena);
    tvar(MCctverecC, ctverec(c), fialova);
    pripravDukaz();
}

// The still figure, with its letters; those along the sides stand in both.
void Cpytagoras4::nastaveni2() {
    const Point A = MCtrojuhelnik2.place();
    const double alfaS = stage::degrees(v.alfa);
    for (Item* item : {&MCtrojuhelnik2, &MCctverecA2, &MCctverecB2, &MCctverecC2})
        item->pen.clear();
    mnohouhelnik(MCtrojuhelnik2.pen, {{0, 0}, {c, 0}, v.C}, zelena, zelenaT);
    MCctverecA2.moveTo(A + Point{c, 0});
    MCctverecA2.rotation = -alfaS;
    MCctverecB2.moveTo(A);
    MCctverecB2.rotation = 90 - alfaS;
    MCctverecC2.moveTo(A);
    tvar(MCctverecA2, ctverec(v.a, 1, -1), modra);
    tvar(MCctverecB2, ctverec(v.b, -1, -1), cervena);
    tvar(MCctverecC2, ctverec(c), fialova);
    MCctverecA2.pen.add(vzorec("a^2", v.a / 4, bila), stage::at(v.a / 2, -v.a / 2));
    MCctverecB2.pen.add(vzorec("b^2", v.b / 4, bila), stage::at(-v.b / 2, -v.b / 2));
    MCctverecC2.pen.add(vzorec("c^2", c / 4, bila), stage::at(c / 2, c / 2));

    popisy.pen.clear();
    for (Point p : {A, figura}) popisStrany(popisy.pen, p, p + Point{c, 0}, p + v.C);
}

void Cpytagoras4::popisVysledek() {
    const double hranice = v.b * v.b / c;  // px: the strip of b^2 is so wide
    const auto napis = [this](const char* zapis, double od, double po) {
        const double pismo = std::min(c / 6, 0.6 * (po - od));
        vysledek.pen.add(vzorec(zapis, pismo, bila), stage::at((od + po) / 2, c / 2));
    };
    vysledek.pen.clear();
    napis("b^2", 0, hranice);
    napis("a^2", hranice, c);
}

// A shear or a turn: frame by frame it is drawn as far as it is. It ends one frame after it got
// there.
void Cpytagoras4::pohyb(double cil, double krok, std::function<void(double)> kresli) {
    dukaz.until([=, this, ted = 0.0]() mutable {
        const bool tam = ted >= cil;
        ted = std::min(ted + krok * ovladac.pomerRychlost, cil);
        kresli(ted);
        return tam;
    });
}

// The square on a leg slides with one side along the other leg's line, then along AB, until it
// stands on AB; then it turns down into c^2. `m`: 1 for that on a, -1 for that on b, its mirror
// image.
void Cpytagoras4::presun(Item& nad, int m) {
    const double strana = m > 0 ? v.a : v.b, druha = m > 0 ? v.b : v.a;
    const double uhel = m > 0 ? v.alfa : v.beta, natoceni = nad.rotation;
    const double vyska = v.a * std::cos(v.alfa);  // px: of C above AB
    const auto kresli = [&nad, m](Point p, Point q) {
        nad.pen.clear();
        mnohouhelnik(nad.pen, {{0, 0}, p, p + q, q}, m > 0 ? modra : cervena);
    };
    pohyb(druha, rychlost, [=](double s) { kresli({m * strana, 0}, {-m * s, -strana}); });
    dukaz.wait(1);
    pohyb(vyska, rychlost, [=](double s) {
        kresli({m * (strana - s * std::cos(uhel)), -s * std::sin(uhel)}, {-m * druha, -strana});
    });
    dukaz.wait(1);
    pohyb(90, 1, [=, &nad](double stupne) { nad.rotation = natoceni - m * stupne; });
}

void Cpytagoras4::pripravDukaz() {
    const auto poloz = [](Item& pod, Item& nad) {  // it has come to rest
        pod.rotation = nad.rotation;
        pod.pen = nad.pen;
        nad.pen.clear();
    };
    dukaz = {};
    presun(MCctverecAnad, 1);
    dukaz.once([=, this] { poloz(MCctverecApod, MCctverecAnad); });
    presun(MCctverecBnad, -1);
    dukaz.once([=, this] {
        poloz(MCctverecBpod, MCctverecBnad);
        popisVysledek();
        kreslit = false;
    });
}

}  // namespace

stage::Owned dukaz4() { return std::make_unique<Cpytagoras4>(); }

}  // namespace mat_pythagoras
