// Fifth proof. The squares on a and b are cut across the hypotenuse; the pieces, moved without
// being turned, fill the square on c.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr double c = 270;  // px: the hypotenuse
// The square on it ends with the scene.
constexpr Point A{scena.width / 2 - c / 2, scena.height - c};
constexpr std::array<stage::Colour, 6> barvy1{0xFC7EFC, 0xFCFC7E, 0x7EFCFC,
                                              0x7EFC7E, 0xFC7E7E, 0x7E7EFC};  // of a^2
constexpr std::array<stage::Colour, 6> barvy2{0xFF00FF, 0xFFFF00, 0x00FFFF,
                                              0x00FF00, 0xFF0000, 0x0000FF};  // of b^2

// One of the squares on the legs, as it is cut. The one on b mirrors the one on a.
struct Rezany {
    double strana, druha;  // px: its leg, the other leg
    double uhel;           // rad: opposite its leg
    double roh;            // px: x of the end of AB where it stands
    int ven;               // 1: it lies to the right of that end, -1: to the left
    const std::array<stage::Colour, 6>& barvy;
};

class Cpytagoras5 : public Item {
public:
    Cpytagoras5();

private:
    void nastaveni();
    void nakreslit();
    void rozrez(const Rezany&);
    void dil(const std::vector<Point>&, Point posun, stage::Colour, double obrys);

    Vrchol v{c, {97.2, -129.6}};  // the triangle 4-3-5, 54 px a unit
    bool tahnout = false;
    Item &MCctverecA = add("MCctverecA"), &MCctverecB = add("MCctverecB");
    Item &MCctverecC = add("MCctverecC"), &MCtrojuhelnik = add("MCtrojuhelnik");
    Item &MCvybarvit = add("MCvybarvit"), &MCrez = add("MCrez"), &popisy = add("popisy");
    Item& MCukazovatkoT = pridejUchyt(*this, "MCukazovatkoT", kit::Ways::upright);
};

Cpytagoras5::Cpytagoras5() {
    for (Item* item : {&MCtrojuhelnik, &MCctverecB, &MCctverecC, &MCvybarvit, &MCrez, &popisy})
        item->moveTo(A);
    MCctverecA.moveTo(A + Point{c, 0});
    MCukazovatkoT.moveTo(A + v.C);
    MCukazovatkoT.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatkoT.startDrag(stage::Rect{A.x - 50, A.y - 10, c + 100, -(c + 50)});
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (!tahnout) return;
        nastaveni();
        nakreslit();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        if (!tahnout) return;
        tahnout = false;
        MCukazovatkoT.stopDrag();
    };
    nastaveni();
    nakreslit();

    constexpr double zmenseni = 0.94;  // so the square on c has room below it
    setScale(zmenseni);
    moveTo({scena.width / 2 * (1 - zmenseni), scena.height / 2 * (1 - zmenseni)});
}

void Cpytagoras5::nastaveni() {
    v = Vrchol(c, MCukazovatkoT.place() - A);
    MCukazovatkoT.rotation = v.fi;
    const double alfaS = stage::degrees(v.alfa);
    MCctverecA.rotation = -alfaS;
    MCctverecB.rotation = 90 - alfaS;
    const auto obrys = [](Item& item, const std::vector<Point>& rohy) {
        item.pen.clear();
        mnohouhelnik(item.pen, rohy, bila);
    };
    obrys(MCctverecA, ctverec(v.a, 1, -1));
    obrys(MCctverecB, ctverec(v.b, -1, -1));
    obrys(MCctverecC, ctverec(c));
    MCtrojuhelnik.pen.clear();
    mnohouhelnik(MCtrojuhelnik.pen, {{0, 0}, {c, 0}, v.C}, zelena, zelenaT);
    popisy.pen.clear();
    popisStrany(popisy.pen, {0, 0}, {c, 0}, v.C);
}

void Cpytagoras5::nakreslit() {
    Drawing& Grez = MCrez.pen;
    Grez.clear();
    MCvybarvit.pen.clear();
    Grez.line(1, cerna);
    Grez.moveTo(v.C.x, 0).lineTo(v.C.x, c);  // from the altitude's foot through c^2
    Grez.moveTo(0, v.C.y).lineTo(c, v.C.y);
    rozrez({v.a, v.b, v.alfa, c, 1, barvy1});
    rozrez({v.b, v.a, v.beta, 0, -1, barvy2});
}

// A piece where it was cut, and where it goes. `obrys`: how strong its outline is.
void Cpytagoras5::dil(const std::vector<Point>& rohy, Point posun, stage::Colour barva,
                      double obrys) {
    const stage::Colour cara = stage::mix(plocha(barva), hrana(barva), obrys);
    std::vector<Point> presunute;
    for (Point p : rohy) presunute.push_back(p + posun);
    mnohouhelnik(MCvybarvit.pen, rohy, barva, cara);
    mnohouhelnik(MCvybarvit.pen, presunute, barva, cara);
}

void Cpytagoras5::rozrez(const Rezany& r) {
    const double h = -v.C.y;                           // px: the altitude
    const double pas = r.ven > 0 ? c - v.C.x : v.C.x;  // px: the strip of c^2 that it is to fill
    const double obrys = std::min(pas / 12, 1.0);      // narrow strips would be all outline
    const double sikmo = r.strana / std::cos(r.uhel);  // px: a cut from side to side
    const Point rohC{v.C.x + r.ven * h, v.C.y - pas};  // its outer corner next to C
    const Point rohVen{r.roh + r.ven * h, -pas};       // and the one next to AB

    struct Cara {
        Point dole, nahore;
        bool zaRohem;  // it ends beyond the corner next to C
    };
    std::vector<Cara> cary;
    MCrez.pen.line(1, cerna, obrys);
    for (int j = 0; j * pas < h; ++j) {
        const double t = j * pas, x = r.roh + r.ven * t;
        const double dole = -t * std::tan(r.uhel);
        const bool zaRohem = t >= h - pas;
        const double nahore = zaRohem ? -pas - (h - t) * r.druha / r.strana : dole - sikmo;
        cary.push_back({{x, dole}, {x, nahore}, zaRohem});
        MCrez.pen.moveTo(x, dole).lineTo(x, nahore);
    }

    const auto sRohem = [&](std::vector<Point> rohy, const Cara& posledni) {
        if (posledni.zaRohem) rohy.push_back(rohC);
        return rohy;
    };
    const Point naRovni{r.roh, v.C.y};
    dil(sRohem({v.C, naRovni, cary[0].nahore}, cary[0]), {0, c + h}, r.barvy[4], obrys);
    dil({v.C, naRovni, {r.roh, 0}}, {0, h}, r.barvy[5], obrys);
    const int K = int(cary.size()) - 1;
    for (int j = 1; j <= K; ++j) {
        const Cara &vlevo = cary[j - 1], &vpravo = cary[j];
        dil(sRohem({vlevo.nahore, vlevo.dole, vpravo.dole, vpravo.nahore}, vpravo),
            {-r.ven * j * pas, c - (j - 1) * sikmo - vlevo.dole.y}, r.barvy[(j - 1) % 6], obrys);
    }
    const Cara& posledni = cary.back();
    dil({posledni.nahore, posledni.dole, rohVen}, {-r.ven * (K + 1) * pas, -posledni.nahore.y},
        r.barvy[K % 6], obrys);
}

}  // namespace

stage::Owned dukaz5() { return std::make_unique<Cpytagoras5>(); }

}  // namespace mat_pythagoras
