// Fourth proof. The squares on a and b are sheared, which keeps their areas, into two strips that
// fill the square on c.
#include <algorithm>
#include <cmath>

#include "common/run_buttons.h"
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
constexpr int konecDukazu = 11;
// A of the figure that moves; the still one stands half a scene left.
constexpr Point figura{620, 300};

class Cpytagoras4 : public Item {
public:
    Cpytagoras4();

private:
    void nastaveni();
    void nastaveni2();
    void zmena();
    void kresleni();
    void krok(double cil, double oKolik);
    void popisVysledek();
    void tvar(Item& kam, const std::vector<Point>&, stage::Colour);
    void obdelnikA(Item& kam, double posunuti);
    void obdelnikB(Item& kam, double posunuti);

    Vrchol v{c, {128, -96}};  // the triangle 3-4-5, 40 px a unit
    int POZICE = 0;
    double posun = 0;  // of the present phase: px of a shear, degrees of a turn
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
                                       if (kreslit) kresleni();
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
        kreslit = true;
        MCukazovatkoT.visible = false;
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        MCukazovatkoT.visible = false;
        kresleni();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        POZICE = 0;
        posun = 0;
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

// The square on a as a rectangle that stands on AB, once it has been sheared as far as the
// altitude.
void Cpytagoras4::obdelnikA(Item& kam, double s) {
    const double dx = s * std::cos(v.alfa), dy = s * std::sin(v.alfa);
    tvar(kam, {{0, 0}, {v.a - dx, -dy}, {v.a - v.b - dx, -v.a - dy}, {-v.b, -v.a}}, modra);
}

void Cpytagoras4::obdelnikB(Item& kam, double s) {
    const double dx = s * std::cos(v.beta), dy = s * std::sin(v.beta);
    tvar(kam, {{0, 0}, {-v.b + dx, -dy}, {-v.b + v.a + dx, -v.b - dy}, {v.a, -v.b}}, cervena);
}

// A frame of a shear or a turn. It ends one frame after it got there.
void Cpytagoras4::krok(double cil, double oKolik) {
    if (posun >= cil) ++POZICE;
    posun = std::min(posun + oKolik, cil);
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

void Cpytagoras4::kresleni() {
    const double smyk = rychlost * ovladac.pomerRychlost, otocka = ovladac.pomerRychlost;
    const double a = v.a, b = v.b, vyska = a * std::cos(v.alfa);  // px: of C above AB
    const double alfaS = stage::degrees(v.alfa);
    const auto smaz = [](Item& pod, Item& nad) {
        pod.pen.clear();
        nad.pen.clear();
    };
    const auto natoc = [](Item& pod, Item& nad, double stupne) {
        pod.rotation = nad.rotation = stupne;
    };
    switch (POZICE) {
        case 0:  // the side of a^2 at C slides along the line CA
            krok(b, smyk);
            smaz(MCctverecApod, MCctverecAnad);
            tvar(MCctverecAnad, {{0, 0}, {a, 0}, {a - posun, -a}, {-posun, -a}}, modra);
            break;
        case 2:  // and then along AB
            krok(vyska, smyk);
            smaz(MCctverecApod, MCctverecAnad);
            obdelnikA(MCctverecAnad, posun);
            break;
        case 3:
            obdelnikA(MCctverecAnad, vyska);
            posun = 0;
            ++POZICE;
            break;
        case 4:  // down into c^2
            krok(90, otocka);
            natoc(MCctverecApod, MCctverecAnad, -alfaS - posun);
            break;
        case 5:
            smaz(MCctverecApod, MCctverecAnad);
            obdelnikA(MCctverecApod, vyska);
            posun = 0;
            ++POZICE;
            break;
        case 6:  // b^2 the same way
            krok(a, smyk);
            smaz(MCctverecBpod, MCctverecBnad);
            tvar(MCctverecBnad, {{0, 0}, {-b, 0}, {-b + posun, -b}, {posun, -b}}, cervena);
            break;
        case 8:
            krok(vyska, smyk);
            smaz(MCctverecBpod, MCctverecBnad);
            obdelnikB(MCctverecBnad, posun);
            break;
        case 9:
            obdelnikB(MCctverecBnad, vyska);
            posun = 0;
            ++POZICE;
            break;
        case 10:
            krok(90, otocka);
            natoc(MCctverecBpod, MCctverecBnad, 90 - alfaS + posun);
            break;
        case konecDukazu:
            smaz(MCctverecBpod, MCctverecBnad);
            obdelnikB(MCctverecBpod, vyska);
            popisVysledek();
            kreslit = false;
            break;
        default:  // between two shears
            posun = 0;
            ++POZICE;
    }
}

}  // namespace

stage::Owned dukaz4() { return std::make_unique<Cpytagoras4>(); }

}  // namespace mat_pythagoras
