#include "sims/electricity/ele_kirchhoff/block.h"

#include <algorithm>

#include "common/arrow.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/ele_kirchhoff/value_display.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_kirchhoff {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

// px, of a cell of 100 by 100. Across a level wire there are, from its upper edge down: the
// arrow of a loop, a value, the part itself, its name, the arrow of another loop.
constexpr double middle = blockSide / 2;
constexpr double wireWidth = 7, bandWidth = 19;  // the band: of a branch
constexpr double dotRadius = 10;                 // radius of a node's dot
constexpr double loopArrowOffset = 44;           // from the middle to a loop's arrow
constexpr double valueOffset = -37, labelOffset = 18.5;
constexpr double resistorLength = 87;  // from leg to leg
constexpr double currentOffset = 31;   // from a node's middle to the arrow of a current
constexpr double numberOffset = 26;    // from there to its number, clockwise around the node
const std::vector<stage::Point> currentTip{{15, 0}, {-11, -14}, {-11, 14}};
const TextFormat numberFormat{.size = 26, .bold = true, .align = TextFormat::centre};

// --- Wires, and the bands of branches below them.

// They reach a little beyond the cell, wires further than bands, so that no seam is seen.
double edge(double width) { return middle + (width == wireWidth ? 0.8 : 0.2); }

// A straight piece to a side, from `from` px off the middle.
void drawToSide(Drawing& art, int side, double from, double width) {
    const Place out = outward[side];
    const double to = edge(width);
    art.line({.width = width, .colour = palette::ink, .cap = stage::Cap::flat});
    art.moveTo(middle + out.x * from, middle + out.y * from);
    art.lineTo(middle + out.x * to, middle + out.y * to).noLine();
}

// From side to side, with a round bend.
void drawWire(Drawing& art, const Shape& shape, double width) {
    constexpr double bend = 22;
    int from = 0, to = 3;
    while (!shape.navazujici[from]) ++from;
    while (!shape.navazujici[to]) --to;
    const Place a = outward[from], b = outward[to];
    const double end = edge(width);
    art.line({.width = width, .colour = palette::ink, .cap = stage::Cap::flat});
    art.moveTo(middle + a.x * end, middle + a.y * end);
    if (to != opposite(from)) {
        art.lineTo(middle + a.x * bend, middle + a.y * bend);
        art.curveTo(middle, middle, middle + b.x * bend, middle + b.y * bend);
    }
    art.lineTo(middle + b.x * end, middle + b.y * end).noLine();
}

// --- Faces. Drawn for one that begins at the lower right quarter, around the cell's middle; all
// others are turned.

// The colour is fuller along the wire, and fades into the tint of the loop's inside.
void drawFace(Drawing& art, std::size_t quarters) {
    constexpr double atWire = 0.22;  // opacity
    const stage::Gradient fromWire{
        .stops = {{0, 0, atWire}, {1, 0, 0}}, .box = {0, 0, middle, middle}, .turn = 90};
    if (quarters == 1) {  // between two wires: away from both, towards the cell's corner
        art.fill({.kind = stage::Gradient::radial,
                  .stops = {{0, 0, 0}, {1, 0, atWire}},
                  .box = {0, 0, 2 * middle, 2 * middle}});
        art.rect(0, 0, middle, middle).endFill();
    }
    if (quarters == 2) art.fill(fromWire).rect(-middle, 0, 2 * middle, middle).endFill();
    if (quarters == 3) {  // around a bend
        art.fill(fromWire).rect(0, 0, middle, middle).endFill();
        art.fill({.kind = stage::Gradient::radial,
                  .stops = {{0, 0, atWire}, {1, 0, 0}},
                  .box = {-middle, -middle, 2 * middle, 2 * middle}});
        art.rect(-middle, 0, middle, middle).endFill();
        art.fill({.stops = {{0, 0, 0}, {1, 0, atWire}}, .box = {-middle, -middle, middle, middle}});
        art.rect(-middle, -middle, middle, middle).endFill();
    }
}

// Frame 1 runs with the clock around the face, which lies on its right.
void drawArrow(Drawing& art, std::size_t quarters, int frame) {
    constexpr double thickness = 3, d = loopArrowOffset, corner = 21, end = 30;
    std::vector<stage::Point> path{{-end, d}, {end, d}};
    if (quarters == 1) path = {{corner, d + 4}, {corner, corner}, {d + 4, corner}};
    if (quarters == 3) path = {{-d, 0}, {-d, d}, {0, d}};
    if (frame == 2) std::reverse(path.begin(), path.end());
    if (path.size() == 3) {
        art.line(thickness).moveTo(path[0]).lineTo(path[1]).noLine();
    }
    kit::arrow(art, path[path.size() - 2], path.back(), 0, thickness);
}

}  // namespace

void obarviKlip(Item& item, Colour colour) {
    item.colour = stage::ColourChange::tint(colour);
    item.visible = true;
}

CblokKirchhoff::CblokKirchhoff(Kind kind, int snimek)
    : kind(kind),
      snimek(snimek),
      MCpozadi(add("MCpozadi")),
      MCram(MCpozadi.add("MCram")),
      MCvnitrek(MCpozadi.add("MCvnitrek")),
      light(MCpozadi.add("light")) {
    MCram.art.fill(0).rect(0, 0, blockSide, blockSide).endFill();
    MCvnitrek.art.fill(0).rect(1, 1, blockSide - 2, blockSide - 2).endFill();
    light.art.fill(white).rect(1, 1, blockSide - 2, blockSide - 2).endFill();
    obarviKlip(MCram, ramBarva);
    colourGround(defaultBarva);
    if (kind == Kind::empty) return;
    buildLoops();
    if (kind == Kind::node) {
        buildNode();
    } else {
        MCzvyraznit = &add("MCzvyraznit");
        if (kind == Kind::source) {  // its plates stand free
            for (int side = 0; side < 4; ++side) {
                if (leadsTo(side)) drawToSide(MCzvyraznit->art, side, 15, bandWidth);
            }
        } else {
            drawWire(MCzvyraznit->art, shape(kind, snimek), bandWidth);
        }
        MCzvyraznit->visible = false;
    }
    if (kind == Kind::wire) drawWire(add("wire").art, shape(kind, snimek), wireWidth);
    if (kind == Kind::resistor) buildResistor();
    if (kind == Kind::source) buildSource();
    for (const Face& face : faces) {
        if (face.arrow) raise(*face.arrow);
    }
}

// On plain grey the dark signs of the parts could hardly be read.
void CblokKirchhoff::colourGround(Colour colour) {
    obarviKlip(MCvnitrek, colour);
    light.alpha = colour == sedaBarva ? 0.7 : 0;
}

void CblokKirchhoff::buildLoops() {
    for (std::size_t i = 0; i < faces.size(); ++i) {
        const std::string quarters(shape(kind, snimek).smery[i]);
        if (quarters.empty()) continue;
        Item& area = add("MCzvyraznitSmycka" + quarters);
        drawFace(area.art, quarters.size());
        Film& arrow = add<Film>(
            "MCsipka" + quarters, 2,
            [n = quarters.size()](Drawing& art, int frame) { drawArrow(art, n, frame); }, false);
        for (Item* item : std::initializer_list<Item*>{&area, &arrow}) {
            item->moveTo(middle, middle);
            item->rotation = 90 * firstQuarter(quarters);
            item->visible = false;
        }
        faces[i] = {&area, &arrow};
    }
}

void CblokKirchhoff::buildNode() {
    for (int side = 0; side < 4; ++side) {
        if (!leadsTo(side)) continue;
        Item& band = add("MCuzelSmer" + std::to_string(side));
        drawToSide(band.art, side, 0, bandWidth);
        band.visible = false;
        exits[side].band = &band;
    }
    Drawing& art = add("wire").art;
    for (int side = 0; side < 4; ++side) {
        if (leadsTo(side)) drawToSide(art, side, 0, wireWidth);
    }
    art.fill(palette::ink).circle(middle, middle, dotRadius).endFill();
    for (int side = 0; side < 4; ++side) {
        if (!leadsTo(side)) continue;
        const Place out = outward[side];
        Item& current = add("MCproud" + std::to_string(side));
        Item& arrow = current.add("MCsipka");
        arrow.art.line(4, white).polygon(currentTip).noLine();
        Item& filling = arrow.add("filling");
        filling.art.fill(0).polygon(currentTip).endFill();
        arrow.moveTo(middle + currentOffset * out.x, middle + currentOffset * out.y);
        auto& number = current.add<stage::Text>("poradi", "", numberFormat);
        number.moveTo(arrow.x - numberOffset * out.y,
                      arrow.y + numberOffset * out.x - 0.57 * numberFormat.size);
        current.visible = false;
        exits[side] = {exits[side].band, &current, &arrow, &filling, &number};
    }
}

void CblokKirchhoff::buildResistor() {
    MCrezistor = &add("MCrezistor");
    kit::addResistor(*MCrezistor, resistorLength);
    placeAlongWire(*MCrezistor, resistorLength, -0.15 * resistorLength);
    MChodnota = &addValue(*MCrezistor);
    Item& wires = add("wire");
    for (const int side : {standsUpright() ? 1 : 0, standsUpright() ? 3 : 2}) {
        drawToSide(wires.art, side, 0.36 * resistorLength, wireWidth);
    }
    buildLabel();
}

// The long thin plate is the plus. It stands on the side to which the source drives.
void CblokKirchhoff::buildSource() {
    constexpr double gap = 7;
    Item& battery = add("battery");
    const auto line = [&](double width, stage::Point from, stage::Point to) {
        battery.art.line({.width = width, .colour = palette::ink, .cap = stage::Cap::flat});
        battery.art.moveTo(from).lineTo(to).noLine();
    };
    line(wireWidth, {-edge(wireWidth), 0}, {-gap, 0});
    line(wireWidth, {gap, 0}, {edge(wireWidth), 0});
    line(5, {gap, -17}, {gap, 17});
    line(9, {-gap, -10.5}, {-gap, 10.5});
    // Its sign stands beside it, on the side of the value.
    const double y = snimek == 1 || snimek == 4 ? -14.5 : 14.5;
    line(2.6, {15, y}, {24, y});
    line(2.6, {19.5, y - 4.5}, {19.5, y + 4.5});
    battery.moveTo(middle, middle);
    battery.rotation = 90 * (snimek - 1);
    MChodnota = &addValue(*this);
    buildLabel();
}

void CblokKirchhoff::buildLabel() {
    const TextFormat index{.size = 20, .bold = true};
    MCnazev = &add("MCnazev");
    MCnazev->art.add(stage::outlines(kind == Kind::resistor ? "R" : "U",
                                     {.size = 24, .bold = true, .italic = true}),
                     stage::at(0, -5));
    for (const char* part : {"vetev", "MClomitko", "cislo"}) {
        MCnazev->add<stage::Text>(part, "", index);
    }
    MCnazev->visible = false;
}

// Places an item `fromAxis` px below the wire. In upright cells it stands right of the wire, and
// reads upwards.
void CblokKirchhoff::placeAlongWire(Item& item, double width, double fromAxis) const {
    item.rotation = standsUpright() ? -90 : 0;
    item.moveTo(middle + (standsUpright() ? fromAxis : -width / 2),
                middle + (standsUpright() ? width / 2 : fromAxis));
}

// --- What is shown

void CblokKirchhoff::showValue(const Value& value) {
    const double width = writeValue(*MChodnota, value, kind == Kind::source);
    if (kind == Kind::source) return placeAlongWire(*MChodnota, width, valueOffset);
    MChodnota->moveTo((resistorLength - width) / 2, 0.15 * resistorLength + valueOffset);
    kit::obarviRezistor(*MCrezistor, valueBands(value), kit::cislaBarva);
}

void CblokKirchhoff::showSample() {
    if (MChodnota) MChodnota->visible = false;
    if (!MCrezistor) return;
    kit::obarviRezistor(
        *MCrezistor, {2, 7, 6, snimek == 1 ? kit::goldBand : kit::silverBand, kit::toleranceBand},
        kit::cislaBarva);
}

void CblokKirchhoff::showLabel(const std::string& label, Colour colour) {
    MCnazev->visible = false;
    if (label.empty()) return;
    const std::size_t slash = label.find('/');
    const bool hasSlash = slash != label.npos;
    const std::pair<const char*, std::string> parts[] = {
        {"vetev", label.substr(0, slash)},
        {"MClomitko", hasSlash ? "/" : ""},
        {"cislo", hasSlash ? label.substr(slash + 1) : ""}};
    double x = 17;  // px, behind the letter
    for (const auto& [name, part] : parts) {
        auto& text = MCnazev->get<stage::Text>(name);
        text.setText(part);
        text.moveTo(x, 0.5);
        text.visible = !text.text().empty();
        if (text.visible) x += text.textSize().width;
    }
    placeAlongWire(*MCnazev, x, labelOffset);
    obarviKlip(*MCnazev, colour);
}

void CblokKirchhoff::highlight(Colour colour) { obarviKlip(*MCzvyraznit, colour); }

void CblokKirchhoff::highlight(int side, Colour colour, int direction, int number) {
    const Exit& exit = exits[side];
    for (Item* item : {exit.band, exit.filling, static_cast<Item*>(exit.number)})
        obarviKlip(*item, colour);
    exit.current->visible = true;
    exit.arrow->rotation = 90 * direction;
    exit.number->setText(std::to_string(number));
}

void CblokKirchhoff::ukazUzel(bool isChosen) {
    MCpozadi.visible = isChosen;
    obarviKlip(MCram, isChosen ? uzelBarva : ramBarva);
    colourGround(uzelBarva);
}

void CblokKirchhoff::hideBranches() {
    if (MCzvyraznit) MCzvyraznit->visible = false;
    for (const Exit& exit : exits) {
        if (exit.band) exit.band->visible = exit.current->visible = false;
    }
}

void CblokKirchhoff::showLoop(int face, Colour colour, bool withClock) {
    obarviKlip(*faces[face].area, colour);
    // In a quarter beside a node the currents have their numbers.
    const bool isQuarter = shape(kind, snimek).smery[face].size() == 1;
    if (kind != Kind::node || !isQuarter) showArrow(face, colour, withClock);
}

void CblokKirchhoff::showArrow(int face, Colour colour, bool withClock) {
    faces[face].arrow->goTo(withClock ? 1 : 2);
    obarviKlip(*faces[face].arrow, colour);
}

void CblokKirchhoff::hideLoops() {
    for (const Face& face : faces) {
        if (face.area) face.area->visible = face.arrow->visible = false;
    }
}

}  // namespace ele_kirchhoff
