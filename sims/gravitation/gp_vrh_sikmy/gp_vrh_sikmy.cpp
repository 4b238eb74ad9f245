#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/hills.h"
#include "stage/numbers.h"

namespace gp_vrh_sikmy {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double delta = 1.0 / 12;                    // s that a frame takes
constexpr int g = 10;                                 // m/s^2
constexpr double pruzinaW = 52.8;                     // px: the released spring
constexpr double pressedBy = 0.395;                   // px: shorter for each m/s
constexpr double podnos = 81.05, podnos2 = 58.6;      // px: the tray before and after the throw
constexpr double plateWidth = 4;                      // px: the end plate
constexpr double pruzinaX = 51;                       // px: the spring as the banana leaves it
constexpr double pathOffset = pruzinaX + plateWidth;  // px from the pivot: there the path begins
constexpr unsigned copyEvery = 10;                    // steps
constexpr double bananaWidth = 34;
constexpr double halfWidth = 19;  // px: of the launcher, across
constexpr double gorillaScale = 2.2;
constexpr double toGround = 36;  // px from the pivot, the wheel's axle, down to the ground
constexpr double bananaMiddle = pathOffset + bananaWidth / 2;  // px: pivot to the banana's middle

std::string oneDecimal(double x) { return kit::desetiny1(stage::rounded(x, 1)); }

// A cartwheel: an iron tyre around wooden felloes and spokes.
void drawWheel(stage::Drawing& art, Point axle, double radius) {
    const kit::Tone wood = kit::tone(palette::wood);
    constexpr double spoke = 3, felloes = 6;  // px: a spoke, the felloes
    const double inside = radius - 2 - felloes / 2;
    for (const bool isOutline : {true, false}) {
        const double edge = isOutline ? 2 * kit::thin : 0;
        art.line(spoke + edge, isOutline ? wood.edge : wood.lit);
        art.rays(axle, 0, inside, 12, 15);
        art.line(felloes + edge, isOutline ? wood.edge : wood.lit).circle(axle, inside);
    }
    art.line(2.5, palette::rubber).circle(axle, radius - 1.25).noLine();
}

// The part of the sky that the card covers, if it lies there. A banana of which only the lower end
// looks out counts as covered.
stage::Rect covered(const Layout& layout) {
    constexpr double bananaEnd = 11;  // px
    if (layout.readouts.y > layout.pivot.y) return {};
    return {layout.readouts.x, 0, layout.size.width - layout.readouts.x,
            layout.readouts.bottom() + bananaEnd};
}

}  // namespace

ObliqueThrow::ObliqueThrow(const Layout& given)
    : Module(given.size),
      layout(given),
      wayOut(add<kit::WayOut>("wayOut", stage::Rect{0, 0, size.width, layout.pivot.y + toGround},
                              covered(layout))) {
    drawLandscape();
    drawLauncher();
    addReadouts();
    MCgorila.moveTo(layout.pivot.x + pathOffset + layout.gorilla,
                    layout.pivot.y + toGround + 1 - 35 * gorillaScale);
    MCgorila.setScale(gorillaScale);
    kit::ringWhile(buttons.tlacitkoG, [this] { return akce; });
    kit::paleWhile({&buttons.tlacitkoG}, [this] { return !MCbanan.visible; });
    // Without speed there is nothing to hold on its way.
    kit::paleWhile({&buttons.tlacitkoY}, [this] { return !MCbanan.visible || v0 == 0; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { nastaveni(); };
    nastaveni();
    akceKresleni.start();
}

void ObliqueThrow::drawLandscape() {
    const double w = size.width, groundY = layout.pivot.y + toGround;
    kit::outdoors(*this, groundY);
    kit::hills(*this, groundY);
    kit::cloud(art, 120, 84, 90);
    kit::cloud(art, w * 0.48, 206, 70);
    kit::cloud(art, w * 0.78, 184, 84);
    const struct {
        double x, height;  // px, from where a level throw begins
    } palms[] = {{312, 62}, {385, 118}, {525, 84}, {612, 104}, {738, 140}};
    for (const auto& p : palms)
        if (layout.pivot.x + pathOffset + p.x < w - 0.6 * p.height)
            kit::palm(art, layout.pivot.x + pathOffset + p.x, groundY + 4, p.height);
}

// Along the ground, from below the banana's middle as far as a throw can go; a long screen shows
// more of them.
void ObliqueThrow::drawMetres() {
    constexpr int range = 1000;
    const stage::TextFormat numberFormat{.size = kit::Sizes(size).smallest, .colour = palette::ink};
    metres.moveTo(along(bananaMiddle).x, layout.pivot.y + toGround);
    metres.pen.clear();
    metres.pen.line(1.25, palette::ink, 0.6).moveTo(0, 5).lineTo(range, 5);
    for (int m = 0; m <= range; m += 50) {
        const std::string text = std::to_string(m);
        metres.pen.moveTo(m, 1).lineTo(m, 9);
        const double half = stage::measure(text, numberFormat).width / 2;
        if (m % 100 == 0 && metres.x + m + half < kit::rightEdge(*this))
            metres.pen.add(stage::outlines(text + (m ? "" : " m"), numberFormat),
                           stage::at(m - half, 7));
    }
    metres.pen.noLine();
}

void ObliqueThrow::drawLauncher() {
    MCnaklon.moveTo(layout.pivot);
    MCpodnos.moveTo(layout.pivot);
    MCpruzina.moveTo(layout.pivot);
    kit::shadow(art, layout.pivot + Point{0, toGround}, 60);
    drawWheel(art, layout.pivot, toGround);
    kit::plate(MCnaklon.art, {-14, -halfWidth, 14, 2 * halfWidth}, 3, palette::steel);
    MCpodnos.art.line(0.75, 0x7E6A55).fill(palette::wood).rect(0, halfWidth - 2, 100, 4);
    MCpodnos.art.endFill().noLine();
    kit::plate(MCcastPr.art, {0, -halfWidth, plateWidth, 2 * halfWidth}, 1.5, palette::steel);
    kit::banana(MCbanan.art, 0, -bananaWidth / 6, bananaWidth);
}

void ObliqueThrow::addReadouts() {
    const auto [x, y, width, height] = layout.readouts;
    const int rows = 12 / layout.columns;
    kit::card(add("card").art, layout.readouts);  // bananas fly behind it
    kit::card(art, layout.controls);
    const struct {
        stage::Text*& text;
        const char *name, *symbol, *unit;
        int column, row;
    } readouts[] = {{textV0, "textV0", "v_0", "[m/s]", 0, 0},
                    {textV0X, "textV0X", "v_{0x}", "[m/s]", 1, 0},
                    {textV0Y, "textV0Y", "v_{0y}", "[m/s]", 2, 0},
                    {textV, "textV", "v", "[m/s]", 0, 1},
                    {textVX, "textVX", "v_x", "[m/s]", 1, 1},
                    {textVY, "textVY", "v_y", "[m/s]", 2, 1},
                    {textALFA, "textALFA", "alpha", "°", 0, 2},
                    {textX, "textX", "x", "[m]", 1, 2},
                    {textY, "textY", "y", "[m]", 2, 2},
                    {textHmax, "textHmax", "h_[max]", "[m]", 3, 0},
                    {textT, "textT", "t", "[s]", 3, 1}};
    for (const auto& readout : readouts) {
        // Where there is no fourth column, it lies as a fourth row.
        const bool isBelow = readout.column >= layout.columns;
        const int column = isBelow ? readout.row : readout.column,
                  row = isBelow ? readout.column : readout.row;
        readout.text =
            &kit::addValue(*this, readout.name, readout.symbol, readout.unit,
                           x + 14 + (width - 14) / layout.columns * column,
                           y + 8 + (height - 12) / rows * row, {.size = layout.letterSize});
    }
}

Point ObliqueThrow::along(double length) const {
    const double a = stage::radians(uhel);
    return layout.pivot + stage::polar(length, a);
}

void ObliqueThrow::nastaveni() {
    cas = 0;
    pocitadlo = 0;
    akce = false;
    uhel = -tilt.value();
    v0 = speed.value();
    v0x = uhel == -90 ? 0 : v0 * std::cos(stage::radians(-uhel));
    v0y = v0 * std::sin(stage::radians(-uhel));
    const double length = pruzinaW - pressedBy * v0;
    MCpruzina.setHeight(length);
    MCpruzina.rotation = uhel - 90;
    setTray(podnos);
    MCcastPr.moveTo(along(length));
    MCbanan.moveTo(along(length + plateWidth));
    MCbanan.visible = true;
    wayOut.visible = false;
    pathStart = along(pathOffset);
    drawMetres();
    for (Item* part : {&MCnaklon, &MCcastPr, &MCbanan}) part->rotation = uhel;

    for (stage::Text* text : {textT, textX, textY, textV, textVX, textVY}) text->setText("0.0");
    textV0->setText(kit::desetiny1(v0));
    textV0X->setText(oneDecimal(v0x));
    textV0Y->setText(oneDecimal(v0y));
    textALFA->setText(stage::text(-uhel));
    textHmax->setText(oneDecimal(0.5 * (v0y * v0y) / g));
    for (Item* banana : poleObjektu) remove(*banana);
    poleObjektu.clear();
    nastaveno = true;
}

// A width is that of the box around an item: it is set while the tray is level.
void ObliqueThrow::setTray(double length) {
    MCpodnos.rotation = 0;
    MCpodnos.setWidth(length);
    MCpodnos.rotation = uhel;
}

void ObliqueThrow::fire() {
    nastaveni();
    setTray(podnos2);
    MCpruzina.setHeight(pruzinaW);
    MCcastPr.moveTo(along(pruzinaW));
    MCbanan.moveTo(along(pruzinaW + plateWidth));
    copy();
    nastaveno = false;
    akce = true;
}

void ObliqueThrow::copy() {
    Item& banana = add("");
    setIndex(banana, indexOf(MCbanan));
    kit::banana(banana.art, 0, -bananaWidth / 6, bananaWidth);
    banana.alpha = 0.6;
    banana.moveTo(MCbanan.place());
    banana.rotation = MCbanan.rotation;
    poleObjektu.push_back(&banana);
}

void ObliqueThrow::kresleni() {
    cas += delta;
    banany();
}

void ObliqueThrow::banany() {
    const double vy = v0y - g * cas, y = pathStart.y - v0y * cas + 0.5 * g * (cas * cas),
                 x = pathStart.x + v0x * cas;
    textV->setText(oneDecimal(std::sqrt(v0x * v0x + vy * vy)));
    textVX->setText(oneDecimal(v0x));
    textVY->setText(oneDecimal(vy));
    MCbanan.moveTo(x, y);
    textT->setText(kit::fixed(2, cas));
    textX->setText(oneDecimal(x - pathStart.x));
    textY->setText(oneDecimal(0.5 * (v0y * v0y - vy * vy) / g));  // at the top just as h_max
    if (++pocitadlo % copyEvery == 0) copy();
    if (y >= pathStart.y) {  // the last readings are exact
        MCbanan.y = pathStart.y;
        textT->setText(kit::fixed(2, 2 * v0y / g));
        textX->setText(oneDecimal(v0x * 2 * v0y / g));
        textY->setText("0.0");
        textV->setText(kit::desetiny1(v0));
        textVY->setText(oneDecimal(-v0y));
        akce = false;
        MCbanan.visible = false;
    }
    wayOut.pointTo(MCbanan.place());
    if (kit::isCaught(MCbanan, MCgorila)) MCgorila.play();
}

void ObliqueThrow::tlacitkoKlikG() {
    if (nastaveno && v0 > 0) fire();
    akce = true;
}

void ObliqueThrow::tlacitkoKlikY() {
    if (nastaveno)
        fire();
    else
        kresleni();
    akce = false;
}

const stage::Registration here = stage::simulation<ObliqueThrow>("gp_vrh_sikmy");

}  // namespace gp_vrh_sikmy
