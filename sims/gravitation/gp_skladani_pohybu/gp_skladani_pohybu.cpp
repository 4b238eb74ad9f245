// A horizontal throw as two motions at once: uniform across, free fall down.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/spring.h"
#include "sims/gravitation/common/gorilla.h"
#include "sims/gravitation/common/hills.h"
#include "sims/gravitation/common/launch.h"
#include "sims/gravitation/common/way_out.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_skladani_pohybu {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr unsigned g = 10;                                 // m/s^2
constexpr unsigned vyska = 245;                            // m: of the cliff; a metre is a px
constexpr double delta = 1.0 / 12;                         // s that a frame takes
constexpr double flightEnd = 7;                            // s: sqrt(2 h / g)
constexpr unsigned copyEvery = 18;                         // frames
constexpr double springLength = 56;                        // px: released
constexpr double pressedBy = 0.41;                         // px: shorter for each m/s
constexpr double groundY = 336, startY = groundY - vyska;  // y of the ground and of the start
constexpr double bananaWidth = 24, plateWidth = 5;         // px: a banana, the spring's end plate
constexpr double gorillaScale = 1.5;

class CombinedMotion : public stage::Module {
public:
    CombinedMotion();

private:
    void drawLandscape();
    Item& addBanana(const char* name, double opacity, Point at);
    void setSpring(double length);                  // with the bananas before its end plate
    void copy();                                    // leaves the three bananas where they are
    void connect(Item& lines, Point banana) const;  // with its two projections
    void nastaveni();                               // back to the start
    void fire();
    void kresleni();  // a step
    void banany();    // where they are at `cas`, and the readouts

    // x = v0 t, y = h - g t^2 / 2
    double cas = 0;                  // s: t
    double v0 = 60;                  // m/s
    unsigned pocitadlo = 0;          // steps of the flight
    std::vector<Item*> poleObjektu;  // the bananas that stay
    const Point start{springLength - 2 + plateWidth, startY};

    // What joins the three bananas of one moment: those that stay, and those that fly.
    Item &connections = add("connections"), &flightConnections = add("flightConnections");
    Item& MCpodnos = add("MCpodnos");  // what the spring lies on
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 20, .turns = 8, .wire = 2});
    Item &support = add("support"), &MCcastPr = add("MCcastPr");  // the plates at its ends
    kit::Gorilla& MCgorila = add<kit::Gorilla>("MCgorila");
    // MCbananD only falls, MCbananR only flies across, MCbanan does both.
    Item &MCbananD = addBanana("MCbananD", 0.75, start),
         &MCbananR = addBanana("MCbananR", 0.75, start), &MCbanan = addBanana("MCbanan", 1, start);
    kit::WayOut& wayOut = add<kit::WayOut>("wayOut", stage::Rect{0, 0, sceneSize.width, groundY});
    stage::Text *textV0, *textT, *textX, *textY;
    kit::Pair speed{*this,
                    "1",
                    {.minimum = 0, .maximum = 100, .value = 60, .snap = 1},
                    {.x = 190, .y = 374, .width = 372, .symbol = "v_0", .unit = "[m/s]"},
                    [this] { nastaveni(); }};
    kit::Launch launch{*this,
                       {12, 354},
                       40,
                       [this] { return v0 > 0; },
                       [this] { fire(); },
                       [this] { kresleni(); }};
};

CombinedMotion::CombinedMotion() : Module(sceneSize) {
    drawLandscape();
    MCpruzina.moveTo(0, startY - 4);
    MCpruzina.rotation = -90;
    MCcastPr.y = startY - 4;
    kit::plate(MCcastPr.art, {0, -12, plateWidth, 24}, 1.5, palette::steel);
    MCgorila.moveTo(start.x + 410, groundY - 35 * gorillaScale);
    MCgorila.setScale(gorillaScale);

    kit::card(art, {100, 10, 512, 40});
    kit::card(art, {180, 354, 390, 40});
    const auto addReadout = [this](const char* name, const char* symbol, const char* unit,
                                   double x) {
        return &kit::addValue(*this, name, symbol, unit, x, 19, {.size = 17});
    };
    textV0 = addReadout("textV0", "v_0", "[m/s]", 114);
    textT = addReadout("textT", "t", "[s]", 268);
    textX = addReadout("textX", "x", "[m]", 376);
    textY = addReadout("textY", "y", "[m]", 494);

    launch.buttons.tlacitkoR.onTap = [this](auto&) { nastaveni(); };
    nastaveni();
}

void CombinedMotion::drawLandscape() {
    kit::outdoors(*this, groundY);
    kit::hills(*this, groundY);
    backdrop.fill(0xC9B08F).rect(-kit::beyond, 106, kit::beyond, groundY - 106).endFill();
    backdrop.fill(0x8CBF6A).rect(-kit::beyond, 104, kit::beyond, 9).endFill();
    kit::cloud(art, 452, 160, 76);
    kit::cloud(art, 572, 122, 54);
    // The cliff that the spring stands on, as high as the throw.
    art.line(1, 0x7E6A55)
        .fill(stage::Gradient{.stops = {{0, 0xC9B08F}, {1, 0x94795B}}, .box = {0, 100, 62, 240}})
        .path("M-3000 106H56L60 118L54 160L62 214L55 268L66 336H-3000Z")
        .endFill()
        .noLine();
    art.fill(0x8CBF6A)
        .path("M0 104H58C60 108 56 112 50 111C36 114 20 110 0 113H-3000V104Z")
        .endFill();
    // Metres up the cliff and along the ground, as far as a throw can go. They hold for the
    // banana's middle, from where the dashed lines lead to them.
    const stage::TextFormat numberFormat{.size = 11, .colour = palette::ink, .bold = true};
    for (int m = 0; m <= 700; m += 50) {
        const double x = start.x + bananaWidth / 2 + m, y = groundY - bananaWidth / 6 - m;
        const std::string text = std::to_string(m) + (m == 200 ? " m" : "");
        const double width = stage::measure(text, numberFormat).width;
        art.line(1.25, palette::ink).moveTo(x, groundY).lineTo(x, groundY + (m % 100 ? 3 : 5));
        if (m > 0 && m <= 200) art.moveTo(42, y).lineTo(50, y);
        art.noLine();
        if (m % 100 == 0 && x + width / 2 < kit::rightEdge(*this))
            art.add(stage::outlines(text, numberFormat), stage::at(x - width / 2, groundY + 3));
        if (m > 0 && m <= 200)
            art.add(stage::outlines(text, numberFormat), stage::at(39 - width, y - 7));
    }
    for (const Point palm : {Point{196, 62}, {250, 44}, {566, 84}})  // px: where, how high
        kit::palm(art, palm.x, groundY + 3, palm.y);
    MCpodnos.moveTo(0, startY + 7);
    kit::plate(MCpodnos.art, {1, 0, 57, 9}, 2, palette::wood);
    support.y = MCpodnos.y;
    kit::plate(support.art, {0.5, -23, 8, 24}, 1.5, palette::steel);
}

Item& CombinedMotion::addBanana(const char* name, double opacity, Point at) {
    Item& banana = add(name);
    kit::banana(banana.art, 0, -bananaWidth / 3, bananaWidth);  // it lies on its origin
    if (opacity < 1)
        banana.colour = {.factor = {0.75, 0.85, 1},
                         .offset = {10, 20, 60}};  // the projections are pale
    banana.alpha = opacity;
    banana.moveTo(at);
    return banana;
}

void CombinedMotion::setSpring(double length) {
    MCpruzina.setHeight(length);
    MCcastPr.x = length - 2;
    for (Item* banana : {&MCbanan, &MCbananD, &MCbananR})
        banana->moveTo(MCcastPr.x + plateWidth, start.y);
}

void CombinedMotion::copy() {
    for (const Item* banana : {&MCbananD, &MCbananR, &MCbanan})
        poleObjektu.push_back(&addBanana("", banana == &MCbanan ? 1 : 0.6, banana->place()));
    connect(connections, MCbanan.place());
}

// Lines from a banana: up to its place without gravity, and across to its place without speed.
void CombinedMotion::connect(Item& lines, Point banana) const {
    const Point half{bananaWidth / 2, -bananaWidth / 6}, to = banana + half, from = start + half;
    const stage::LineStyle style{.width = 1, .colour = palette::softInk, .alpha = 0.6};
    constexpr double gapY = 7, gapX = 14;  // px that the bananas take
    if (to.y - from.y > 2 * gapY)
        kit::dashed(lines.pen, {to.x, from.y + gapY}, {to.x, to.y - gapY}, style, {4, 3});
    if (to.x - from.x > 2 * gapX)
        kit::dashed(lines.pen, {from.x + gapX, to.y}, {to.x - gapX, to.y}, style, {4, 3});
}

void CombinedMotion::nastaveni() {
    launch.state = kit::Launch::ready;
    cas = 0;
    pocitadlo = 0;
    v0 = speed.value();
    textV0->setText(stage::text(v0));
    textT->setText("0.0");
    textX->setText("0.0");
    textY->setText(kit::desetiny1(vyska));
    setSpring(springLength - pressedBy * v0);
    for (Item* banana : poleObjektu) remove(*banana);
    poleObjektu.clear();
    connections.pen.clear();
    flightConnections.pen.clear();
    wayOut.visible = false;
}

void CombinedMotion::fire() {
    nastaveni();
    setSpring(springLength);
    if (v0 > 0) copy();  // without speed MCbananR itself stays there
}

void CombinedMotion::kresleni() {
    cas += delta;
    banany();
    if (cas >= flightEnd)
        launch.state = kit::Launch::over;
    else if (++pocitadlo % copyEvery == 0)
        copy();
    // He catches what falls beside him, not what flies past his head.
    const bool fallsBesideHim = v0 > 50 && v0 < 66;
    if (fallsBesideHim && kit::isCaught(MCbanan, MCgorila)) MCgorila.play();
}

void CombinedMotion::banany() {
    const double t = std::min(cas, flightEnd);
    MCbanan.moveTo(start.x + v0 * t, start.y + 0.5 * g * (t * t));
    MCbananD.y = MCbanan.y;
    MCbananR.x = MCbanan.x;
    wayOut.pointTo(MCbanan.place());
    flightConnections.pen.clear();
    connect(flightConnections, MCbanan.place());
    textT->setText(kit::fixed(2, t));
    textX->setText(kit::desetiny1(stage::rounded(v0 * t, 1)));
    textY->setText(kit::desetiny1(stage::rounded(vyska - 0.5 * g * (t * t), 1)));
}

}  // namespace

const stage::Registration here = stage::simulation<CombinedMotion>("gp_skladani_pohybu");

}  // namespace gp_skladani_pohybu
