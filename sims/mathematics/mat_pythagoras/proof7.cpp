// The Pythagoras tree: on each square on a leg stands a smaller copy of the triangle, with its own
// squares.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mat_pythagoras {
namespace {

using stage::Item;
using stage::Point;

constexpr Point koren{475, 449};  // A of the first triangle
constexpr int nejvicGeneraci = 10;

class CtrojuhelnikPytagorasExterni : public Item {
public:
    struct Postaveni {
        double xx, yy;   // px: its vertex A
        double uhel;     // rad: where its hypotenuse points
        double meritko;  // its size, of the first one's
    };
    CtrojuhelnikPytagorasExterni(const globalniPythagoras& tvar, const Postaveni& p,
                                 stage::Colour barva)
        : tvar(tvar), postaveni(p), barva(barva) {
        rotation = stage::degrees(p.uhel);
        nakresli();
    }
    void nakresli();

    Postaveni naB{}, naA{};  // of the triangles on its two squares

private:
    const globalniPythagoras& tvar;
    const Postaveni postaveni;
    const stage::Colour barva;  // of its squares
};

void CtrojuhelnikPytagorasExterni::nakresli() {
    const auto& [xx, yy, uhel, meritko] = postaveni;
    const double a = meritko * tvar.a, b = meritko * tvar.b, c = meritko * tvar.c;
    const double alfa = tvar.alfa, beta = tvar.beta;
    const Point A{0, 0}, B{c, 0}, C = stage::polar(b, -alfa);
    // Out of the triangle, along the sides of its squares.
    const Point venB = stage::polar(-b, beta), venA = stage::polar(a, -alfa);

    // Each stands on the far side of a square.
    const Point rohB = Point{xx, yy} + stage::turned(A + venB, uhel);
    const Point rohA = Point{xx, yy} + stage::turned(C + venA, uhel);
    naB = {rohB.x, rohB.y, uhel - alfa, b / tvar.c};
    naA = {rohA.x, rohA.y, uhel + beta, a / tvar.c};

    moveTo(xx, yy);
    pen.clear();
    mnohouhelnik(pen, {A, B, C}, zelena);
    mnohouhelnik(pen, {A, C, C + venB, A + venB}, barva);
    mnohouhelnik(pen, {B, C, C + venA, B + venA}, barva);
}

class Cpytagoras7 : public Item {
public:
    explicit Cpytagoras7(globalniPythagoras&);

private:
    using Trojuhelnik = CtrojuhelnikPytagorasExterni;
    void vejdiSe();
    void tlacitkoKlikG();
    void tlacitkoKlikR();
    void ukazPocet();
    void popis();
    double smerUchytu() const;
    void mouseMOVEukazovatkoT();
    void mouseUPukazovatkoT();

    globalniPythagoras& tvar;
    // Index of the newest generation's first triangle; the square comes before all.
    int POCETpred = 1;
    int RADA = 0;  // of the colours
    int generace = 0;
    double uhel = 0;  // rad: where the apex stands on the circle over the hypotenuse
    bool tahnout = false;
    Item& MCctverec = add("MCctverec");
    Item& popisy = add("popisy");
    Item& karta = add("karta");
    stage::Text &pocetText1, &pocetText2;  // below 100, and from there on
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, vlevoDole.x,
                                                 vlevoDole.y, behoveTlacitko);
    stage::Button& tlacitkoR = kit::addRunButton(*this, "tlacitkoR", kit::Run::reset,
                                                 vlevoDole.x + 84, vlevoDole.y, behoveTlacitko);
    Item& MCukazovatkoT = pridejUchyt(*this, "MCukazovatkoT", kit::Ways::upright);
    Trojuhelnik& dalsi;
};

stage::Text& pocet(Item& kam, const char* jmeno) {
    auto& text = kam.add<stage::Text>(jmeno, "1", stage::TextFormat{.size = 30, .bold = true});
    text.moveTo(79, 30);
    return text;
}

Cpytagoras7::Cpytagoras7(globalniPythagoras& tvar)
    : tvar(tvar),
      pocetText1(pocet(*this, "pocetText1")),
      pocetText2(pocet(*this, "pocetText2")),
      dalsi([&]() -> Trojuhelnik& {
          const double c = tvar.c;
          mnohouhelnik(MCctverec.add("ctverecC").art, ctverec(c), fialova);
          return MCctverec.add<Trojuhelnik>("", tvar, Trojuhelnik::Postaveni{0, 0, 0, 1}, cervena);
      }()) {
    MCctverec.moveTo(koren);
    kit::card(karta.art, {19, 20, 142, 56});  // up there hardly a branch comes
    mnohouhelnik(karta.art, {{33, 62}, {67, 62}, {45, 36}}, zelena, zelenaT);
    popisy.moveTo(koren);
    popis();
    pocetText2.visible = tlacitkoR.visible = false;
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    MCukazovatkoT.moveTo(koren + stage::polar(tvar.b, -tvar.alfa));
    uhel = smerUchytu();
    MCukazovatkoT.rotation = stage::degrees(uhel);
    MCukazovatkoT.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatkoT.startDrag(
            stage::Rect{koren.x - 50, koren.y - 5, this->tvar.c + 100, -this->tvar.c / 2});
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (tahnout) mouseMOVEukazovatkoT();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        if (tahnout) mouseUPukazovatkoT();
    };
}

// A crown that outgrows the scene shrinks with its trunk and comes to its middle, the trunk never
// behind the buttons.
void Cpytagoras7::vejdiSe() {
    MCctverec.setScale(1);
    MCctverec.moveTo(koren);
    const stage::Rect strom = MCctverec.bounds();
    const double pul = tvar.c / 2;  // px: of the trunk's width
    const Point pata = koren + Point{pul, tvar.c};
    const double vlevo = pata.x - strom.x, vpravo = strom.right() - pata.x;
    constexpr double okraj = 8;                   // px
    constexpr double kmenOd = 200, kmenDo = 850;  // px: between the buttons
    constexpr double konec = scena.width - okraj;
    const double m =
        std::min({1.0, (pata.y - okraj) / (pata.y - strom.y), (konec - okraj) / (vlevo + vpravo),
                  (konec - kmenOd) / (pul + vpravo), (kmenDo - okraj) / (vlevo + pul)});
    const double nejvicVpravo = std::min(konec - m * vpravo, kmenDo - m * pul);
    const double nejvicVlevo = std::max(okraj + m * vlevo, kmenOd + m * pul);
    const double uprostred = (scena.width + m * (vlevo - vpravo)) / 2;  // the crown, not the trunk
    const double x = m < 1 ? uprostred : pata.x;
    const Point misto{std::max(nejvicVlevo, std::min(x, nejvicVpravo)), pata.y};
    for (Item* item : {&MCctverec, &popisy}) {
        item->setScale(m);
        item->moveTo(misto + (koren - pata) * m);
    }
}

// Each triangle of the newest generation gets two more.
void Cpytagoras7::tlacitkoKlikG() {
    MCukazovatkoT.visible = false;
    const int POCET = MCctverec.count();
    ++RADA;
    if (RADA == 5) RADA = 7;
    const stage::Colour barva = kit::HSB2RGB(25 * RADA % 320, 100, 100);
    for (int i = POCETpred; i < POCET; ++i) {
        const auto& rodic = static_cast<const Trojuhelnik&>(MCctverec.child(i));
        for (const auto& kde : {rodic.naB, rodic.naA})
            MCctverec.add<Trojuhelnik>("", tvar, kde, barva);
    }
    vejdiSe();
    POCETpred = POCET;
    tlacitkoG.setEnabled(++generace < nejvicGeneraci);
    tlacitkoR.visible = true;
    ukazPocet();
}

void Cpytagoras7::tlacitkoKlikR() {
    while (MCctverec.count() > 2) MCctverec.remove(MCctverec.child(MCctverec.count() - 1));
    vejdiSe();
    MCukazovatkoT.visible = true;
    POCETpred = 1;
    RADA = 0;
    generace = 0;
    tlacitkoG.setEnabled(true);
    tlacitkoR.visible = false;
    ukazPocet();
}

void Cpytagoras7::ukazPocet() {
    const int trojuhelniku = MCctverec.count() - 1;
    pocetText1.visible = trojuhelniku < 100;
    pocetText2.visible = !pocetText1.visible;
    (pocetText1.visible ? pocetText1 : pocetText2).setText(std::to_string(trojuhelniku));
}

void Cpytagoras7::popis() {
    popisy.pen.clear();
    const Point C = stage::polar(tvar.b, -tvar.alfa);
    popisStrany(popisy.pen, {0, 0}, {tvar.c, 0}, C, 19, 11);  // so small, they stand close
}

// --- The apex

double Cpytagoras7::smerUchytu() const {
    const Point p = MCukazovatkoT.place() - koren - Point{tvar.c / 2, 0};
    return stage::pi + std::atan2(p.y, p.x);
}

// In steps of 5 degrees, never flat.
void Cpytagoras7::mouseMOVEukazovatkoT() {
    const double stupne = 5 * stage::rounded(stage::degrees(smerUchytu()) / 5);
    uhel = stage::radians(std::clamp(stupne, 5.0, 175.0));
    MCukazovatkoT.rotation = stage::degrees(uhel);
    const double c = tvar.c;
    tvar.b = std::hypot(c / 2 - c / 2 * std::cos(uhel), c / 2 * std::sin(uhel));
    tvar.a = std::sqrt(c * c - tvar.b * tvar.b);
    tvar.alfa = std::asin(tvar.a / c);
    tvar.beta = std::asin(tvar.b / c);
    dalsi.nakresli();
    popis();
}

void Cpytagoras7::mouseUPukazovatkoT() {
    tahnout = false;
    MCukazovatkoT.stopDrag();
    const double r = tvar.c / 2;
    MCukazovatkoT.moveTo(koren + Point{r - r * std::cos(uhel), -r * std::sin(uhel)});
}

}  // namespace

stage::Owned dukaz7(globalniPythagoras& tvar) { return std::make_unique<Cpytagoras7>(tvar); }

}  // namespace mat_pythagoras
