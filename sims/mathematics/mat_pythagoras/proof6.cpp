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
constexpr Point middle{480, 290};     // the hypotenuse's middle, about which all turns
constexpr stage::Colour barva1 = 0x99D6FF, barva2 = 0x7CCAFF;  // rows at even and at odd heights

class Cpytagoras6 : public Item {
public:
    Cpytagoras6();

private:
    void addControls();
    void nastaveni();    // the figure
    void zmenaRotace();  // after it has turned
    void udelejVodu();   // fills the tanks
    std::array<Tank, 3> tanks() const;

    Apex apex{c, {0.8 * 184, -0.6 * 184}};  // the triangle 3-4-5, 46 px a unit
    // The water in the tanks.
    Item &MCvodaA = add("MCvodaA"), &MCvodaB = add("MCvodaB"), &MCvodaC = add("MCvodaC");
    Item& MCvzor = add("MCvzor");  // the figure; its origin is the middle
    Item &MCctverecA = MCvzor.add("MCctverecA"), &MCctverecB = MCvzor.add("MCctverecB");
    Item &MCctverecC = MCvzor.add("MCctverecC"), &MCtrojuhelnik = MCvzor.add("MCtrojuhelnik");
    // They stay upright when the figure turns.
    std::array<Item*, 3> letters{&addLabel(MCvzor, "a", "a", 22, bila),
                                 &addLabel(MCvzor, "b", "b", 22, bila),
                                 &addLabel(MCvzor, "c", "c", 22, bila)};
    std::array<Item*, 3> areaNames{&addLabel(MCvzor, "a2", "a^2", 40, modra),
                                   &addLabel(MCvzor, "b2", "b^2", 40, cervena),
                                   &addLabel(MCvzor, "c2", "c^2", 40, 0xB000B0)};
    Item& MCukazovatkoT = addHandle(MCvzor, "MCukazovatkoT", kit::Ways::upright);
    Item& MCcep = add("MCcep");  // the pivot
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 240);
    stage::Button* tlacitkoReLoad = nullptr;
};

Cpytagoras6::Cpytagoras6() {
    MCvzor.moveTo(middle);
    MCtrojuhelnik.moveTo(-r, 0);
    MCcep.moveTo(middle);
    kit::ball(MCcep.art, 0, 0, 7, palette::steel);
    addControls();
    MCukazovatkoT.moveTo(MCtrojuhelnik.place() + apex.C);
    kit::dragWithin(MCukazovatkoT, {-r - 50, -10, c + 100, -(c + 50)}, [this] { nastaveni(); });
    nastaveni();
    udelejVodu();
}

void Cpytagoras6::addControls() {
    const auto drawRoundArrow = [](Drawing& d, stage::Colour colour) {
        d.line({.width = 0.16, .colour = colour}).arc(0, 0, 0.42, -50, 230).noLine();
        d.fill(colour).polygon({{0.02, -0.52}, {0.5, -0.5}, {0.27, -0.06}}).endFill();
    };
    Drawing& card = add("card").art;
    kit::card(card, {18, 532, 336, 56});
    Drawing arrow;
    drawRoundArrow(arrow, palette::softInk);
    card.add(arrow, {26, 0, 0, 26, 44, 561});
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
        *this, "tlacitkoReLoad", palette::accent, [=](Drawing& d) { drawRoundArrow(d, bila); }, 18,
        460, 60);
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
    for (const auto& texts : {letters, areaNames}) {
        for (Item* text : texts) text->rotation = -MCvzor.rotation;
    }
    udelejVodu();
}

void Cpytagoras6::nastaveni() {
    apex = Apex(c, MCukazovatkoT.place() - MCtrojuhelnik.place());
    MCukazovatkoT.rotation = apex.fi;
    const double tilt = stage::degrees(apex.alfa);
    Drawing& pen = MCtrojuhelnik.pen;
    pen.clear();
    pen.line(tloustka, palette::ink).fill(0x666666).polygon({{0, 0}, {c, 0}, apex.C}).endFill();
    pen.noLine();

    const auto drawTank = [](Item& item, Point place, double turn,
                             const std::vector<Point>& corners) {
        item.moveTo(place);
        item.rotation = turn;
        item.pen.clear();
        item.pen.line(tloustka, palette::ink).polygon(corners).noLine();
    };
    drawTank(MCctverecA, {r, 0}, -tilt, square(apex.a, 1, -1));
    drawTank(MCctverecB, {-r, 0}, 90 - tilt, square(apex.b, -1, -1));
    drawTank(MCctverecC, {-r, 0}, 0, square(c));

    const Point A{-r, 0}, B{r, 0}, C = A + apex.C;
    const std::array<Point, 3> places = letterPlaces(A, B, C, 24);
    for (std::size_t i = 0; i < places.size(); ++i) {
        letters[i]->moveTo(places[i]);
        letters[i]->visible = std::abs(apex.C.y) >= flat;
    }
    const Point middles[] = {(B + C + apex.outwardA) * 0.5, (A + C + apex.outwardB) * 0.5, {0, r}};
    const double lengths[] = {apex.a, apex.b, c};
    for (std::size_t i = 0; i < areaNames.size(); ++i) {
        areaNames[i]->moveTo(middles[i]);
        areaNames[i]->setScale(std::min(lengths[i] / 100, 1.0));
    }
}

// The three tanks as they stand now; each begins with the side that it shares with the triangle.
std::array<Tank, 3> Cpytagoras6::tanks() const {
    double turn = MCvzor.rotation;  // degrees: above 0, up to 360
    if (turn <= 0) turn += 360;
    const double rho = stage::radians(turn);
    const auto onScene = [&](Point p) { return middle + stage::turned(p, rho); };
    const auto corners = [&](Point first, Point second, Point outward) {
        return std::array{onScene(first), onScene(second), onScene(second + outward),
                          onScene(first + outward)};
    };
    const auto tilt = [](double degrees) { return degrees < 0 ? degrees + 360 : degrees; };
    const Point A{-r, 0}, B{r, 0}, C = apex.C + A;
    return {
        Tank(corners(B, C, apex.outwardA), apex.a, tilt(turn - stage::degrees(apex.alfa) - 90)),
        Tank(corners(C, A, apex.outwardB), apex.b, tilt(turn + stage::degrees(apex.beta) - 270)),
        Tank(corners(A, B, {0, c}), c, turn)};
}

// Row by row from the lowest point on, at one level in all tanks, until all the water is in.
void Cpytagoras6::udelejVodu() {
    const std::array<Tank, 3> three = tanks();
    const std::array<Item*, 3> waters{&MCvodaA, &MCvodaB, &MCvodaC};
    int lowest = 0, highest = int(sceneSize.height);
    for (const Tank& tank : three) {
        lowest = std::max(lowest, int(std::floor(tank.lowest.y)));
        highest = std::min(highest, int(std::floor(tank.highest.y)));
    }

    struct Strip {
        double from, to, y;  // px from the tank's lowest corner
    };
    std::array<std::array<std::vector<Strip>, 2>, 3> strips;  // at even and at odd heights
    double DELKA = 0;                                         // px^2: the water in them
    for (int y = lowest; y >= highest && DELKA < OBSAH; --y) {
        for (std::size_t i = 0; i < three.size(); ++i) {
            const int height = int(three[i].lowest.y - y);
            const auto row = three[i].row(height);
            if (!row || three[i].lowest.y < y) continue;
            DELKA += std::abs(row->to - row->from);
            strips[i][y % 2].push_back({row->from, row->to, -double(height)});
        }
    }
    // Strips at odd heights are drawn 2 px high and half covered, so that no gaps show.
    for (std::size_t i = 0; i < three.size(); ++i) {
        waters[i]->moveTo(three[i].lowest);
        Drawing& pen = waters[i]->pen;
        pen.clear();
        for (const int odd : {1, 0}) {
            const double height = odd ? 2 : 1;
            pen.fill(odd ? barva2 : barva1);
            for (const Strip& strip : strips[i][odd])
                pen.rect(std::min(strip.from, strip.to), strip.y - height / 2,
                         std::abs(strip.to - strip.from), height);
            pen.endFill();
        }
    }
}

}  // namespace

stage::Owned proof6() { return std::make_unique<Cpytagoras6>(); }

}  // namespace mat_pythagoras
