// Sixth proof. The water that fills the tank on the hypotenuse fills the two on the legs when the
// whole is turned over.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/run_buttons.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "sims/mathematics/mat_pythagoras/water.h"
#include "stage/controls.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double c = 230, r = c / 2;  // px: the hypotenuse, and half of it
constexpr int OBSAH = int(c * c);     // px^2: as much water as the tank on it holds
constexpr int tloustka = 4;           // px: of the walls
constexpr Point stred{480, 290};      // the hypotenuse's middle, about which all turns
constexpr stage::Colour barva1 = 0x99D6FF, barva2 = 0x7CCAFF;  // rows at even and at odd heights

class Cpytagoras6 : public Item {
public:
    Cpytagoras6();

private:
    void postavOvladani();
    void nastaveni();
    void zmenaRotace();
    void udelejVodu();
    std::array<Nadrz, 3> nadrze() const;

    Vrchol v{c, {0.8 * 184, -0.6 * 184}};  // the triangle 3-4-5, 46 px a unit
    double DELKA = 0;                      // px^2: the water that is drawn
    bool tahnout = false;
    Item &MCvodaA = add("MCvodaA"), &MCvodaB = add("MCvodaB"), &MCvodaC = add("MCvodaC");
    Item& MCvzor = add("MCvzor");  // the figure; its origin is the middle
    Item &MCctverecA = MCvzor.add("MCctverecA"), &MCctverecB = MCvzor.add("MCctverecB");
    Item &MCctverecC = MCvzor.add("MCctverecC"), &MCtrojuhelnik = MCvzor.add("MCtrojuhelnik");
    // They stay upright when the figure turns.
    std::array<Item*, 3> pismena{&pridejPopis(MCvzor, "a", "a", 22, bila),
                                 &pridejPopis(MCvzor, "b", "b", 22, bila),
                                 &pridejPopis(MCvzor, "c", "c", 22, bila)};
    std::array<Item*, 3> obsahy{&pridejPopis(MCvzor, "a2", "a^2", 40, modra),
                                &pridejPopis(MCvzor, "b2", "b^2", 40, cervena),
                                &pridejPopis(MCvzor, "c2", "c^2", 40, 0xB000B0)};
    Item& MCukazovatkoT = pridejUchyt(MCvzor, "MCukazovatkoT", kit::Ways::upright);
    Item& MCcep = add("MCcep");
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 240);
    stage::Button* tlacitkoReLoad = nullptr;
};

Cpytagoras6::Cpytagoras6() {
    MCvzor.moveTo(stred);
    MCtrojuhelnik.moveTo(-r, 0);
    MCcep.moveTo(stred);
    kit::ball(MCcep.art, 0, 0, 7, palette::steel);
    postavOvladani();
    MCukazovatkoT.moveTo(MCtrojuhelnik.place() + v.C);
    MCukazovatkoT.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatkoT.startDrag(stage::Rect{-r - 50, -10, c + 100, -(c + 50)});
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (tahnout) nastaveni();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        if (!tahnout) return;
        tahnout = false;
        MCukazovatkoT.stopDrag();
        nastaveni();
    };
    nastaveni();
    udelejVodu();
}

void Cpytagoras6::postavOvladani() {
    const auto dokola = [](Drawing& d, stage::Colour barva) {  // an arrow that has gone round
        d.line({.width = 0.16, .colour = barva}).arc(0, 0, 0.42, -50, 230).noLine();
        d.fill(barva).polygon({{0.02, -0.52}, {0.5, -0.5}, {0.27, -0.06}}).endFill();
    };
    Drawing& karta = add("karta").art;
    kit::card(karta, {18, 532, 336, 56});
    Drawing otaci;
    dokola(otaci, palette::softInk);
    karta.add(otaci, {26, 0, 0, 26, 44, 561});
    raise(MCscroll1);
    MCscroll1.moveTo(92, 560);
    MCscroll1.setRange(-360, 360, 0);
    MCscroll1.setThumb(43.5);
    MCscroll1.onChange = [this](double) {
        MCukazovatkoT.visible = false;
        tlacitkoReLoad->visible = true;
        zmenaRotace();
    };
    tlacitkoReLoad = &kit::addRoundButton(
        *this, "tlacitkoReLoad", palette::accent, [=](Drawing& d) { dokola(d, bila); }, 18, 460,
        60);
    tlacitkoReLoad->visible = false;
    tlacitkoReLoad->onTap = [this](auto&) {
        MCukazovatkoT.visible = true;
        tlacitkoReLoad->visible = false;
        MCscroll1.setValue(0);
        zmenaRotace();
    };
}

void Cpytagoras6::zmenaRotace() {
    MCvzor.rotation = stage::rounded(MCscroll1.value());
    for (const auto& napisy : {pismena, obsahy}) {
        for (Item* napis : napisy) napis->rotation = -MCvzor.rotation;
    }
    udelejVodu();
}

void Cpytagoras6::nastaveni() {
    v = Vrchol(c, MCukazovatkoT.place() - MCtrojuhelnik.place());
    MCukazovatkoT.rotation = v.fi;
    const double alfaS = stage::degrees(v.alfa);
    Drawing& Gtrojuhelnik = MCtrojuhelnik.pen;
    Gtrojuhelnik.clear();
    Gtrojuhelnik.line(tloustka, palette::ink)
        .fill(0x666666)
        .polygon({{0, 0}, {c, 0}, v.C})
        .endFill();
    Gtrojuhelnik.noLine();

    const auto nadrz = [](Item& item, Point misto, double natoceni,
                          const std::vector<Point>& rohy) {
        item.moveTo(misto);
        item.rotation = natoceni;
        item.pen.clear();
        item.pen.line(tloustka, palette::ink).polygon(rohy).noLine();
    };
    nadrz(MCctverecA, {r, 0}, -alfaS, ctverec(v.a, 1, -1));
    nadrz(MCctverecB, {-r, 0}, 90 - alfaS, ctverec(v.b, -1, -1));
    nadrz(MCctverecC, {-r, 0}, 0, ctverec(c));

    const Point A{-r, 0}, B{r, 0}, C = A + v.C;
    const std::array<Point, 3> strany = mistaPismen(A, B, C, 24);
    for (std::size_t i = 0; i < strany.size(); ++i) pismena[i]->moveTo(strany[i]);
    const Point stredy[] = {(B + C + v.venA) * 0.5, (A + C + v.venB) * 0.5, {0, r}};
    const double delky[] = {v.a, v.b, c};
    for (std::size_t i = 0; i < obsahy.size(); ++i) {
        obsahy[i]->moveTo(stredy[i]);
        obsahy[i]->setScale(std::min(delky[i] / 100, 1.0));
    }
}

// The three tanks as they stand now; each begins with the side that it shares with the triangle.
std::array<Nadrz, 3> Cpytagoras6::nadrze() const {
    double uhelS = MCvzor.rotation;  // degrees: above 0, up to 360
    if (uhelS <= 0) uhelS += 360;
    const double rho = stage::radians(uhelS);
    const auto naScene = [&](Point p) { return stred + stage::turned(p, rho); };
    const auto rohy = [&](Point prvni, Point druhy, Point ven) {
        return std::array{naScene(prvni), naScene(druhy), naScene(druhy + ven),
                          naScene(prvni + ven)};
    };
    const auto sklon = [](double stupne) { return stupne < 0 ? stupne + 360 : stupne; };
    const Point A{-r, 0}, B{r, 0}, C = v.C + A;
    return {Nadrz(rohy(B, C, v.venA), v.a, sklon(uhelS - stage::degrees(v.alfa) - 90)),
            Nadrz(rohy(C, A, v.venB), v.b, sklon(uhelS + stage::degrees(v.beta) - 270)),
            Nadrz(rohy(A, B, {0, c}), c, uhelS)};
}

// Row by row from the lowest point on, at one level in all tanks, until all the water is in.
void Cpytagoras6::udelejVodu() {
    const std::array<Nadrz, 3> tri = nadrze();
    const std::array<Item*, 3> vody{&MCvodaA, &MCvodaB, &MCvodaC};
    int nejnizsiBod = 0, nejvyssiBod = int(scena.height);
    for (const Nadrz& n : tri) {
        nejnizsiBod = std::max(nejnizsiBod, int(std::floor(n.nejnizsi.y)));
        nejvyssiBod = std::min(nejvyssiBod, int(std::floor(n.nejvyssi.y)));
    }

    struct Pruh {
        double od, po, y;  // px from the tank's lowest corner
    };
    std::array<std::array<std::vector<Pruh>, 2>, 3> pruhy;  // at even and at odd heights
    DELKA = 0;
    for (int y = nejnizsiBod; y >= nejvyssiBod && DELKA < OBSAH; --y) {
        for (std::size_t i = 0; i < tri.size(); ++i) {
            const int d = int(tri[i].nejnizsi.y - y);
            const auto radek = tri[i].radek(d);
            if (!radek || tri[i].nejnizsi.y < y) continue;
            DELKA += std::abs(radek->po - radek->od);
            pruhy[i][y % 2].push_back({radek->od, radek->po, -double(d)});
        }
    }
    // Those at odd heights are drawn 2 px high and half covered, so that no gaps show.
    for (std::size_t i = 0; i < tri.size(); ++i) {
        vody[i]->moveTo(tri[i].nejnizsi);
        Drawing& G = vody[i]->pen;
        G.clear();
        for (const int lichy : {1, 0}) {
            const double vyska = lichy ? 2 : 1;
            G.fill(lichy ? barva2 : barva1);
            for (const Pruh& p : pruhy[i][lichy])
                G.rect(std::min(p.od, p.po), p.y - vyska / 2, std::abs(p.po - p.od), vyska);
            G.endFill();
        }
    }
}

}  // namespace

stage::Owned dukaz6() { return std::make_unique<Cpytagoras6>(); }

}  // namespace mat_pythagoras
