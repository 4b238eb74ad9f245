#include "sims/electricity/elkap_rozkladne/voltameter.h"

#include <cmath>

#include "common/art.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace elkap_rozkladne {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double startVodaL = 118, startVodaR = 118, startVodaC = 71;  // px: the columns at first
constexpr double startNALEVKA = 107;  // px of the middle column: the water comes to the bulb
constexpr double fullColumn = 115;    // px: as far as the bulb's lowest place
constexpr double tubeWidth = 10;      // px: the tubes inside
constexpr double joinY = -46;         // the level tube that joins them
constexpr stage::Colour waterColour = 0x0099FF, surfaceColour = 0x4FB8FF, glassColour = 0x7FA6BD;
constexpr stage::Colour oxygen = 0xE2483F, hydrogen = 0x6E7C8A;
constexpr double whitening = 0.4;  // white over the water, so that what is in it can be seen

constexpr double tubeTopY = columnY - startVodaL - 3;
constexpr double bulbY = middleColumnY - fullColumn - bulbRadius;

// A wooden foot with a rod that holds the tubes.
void drawStand(Drawing& art) {
    kit::plate(art, {14, -172, 5, 168}, 2, palette::steel);
    kit::plate(art, {-56, -7, 112, 7}, 2.5, palette::wood);
    for (const double y : {-70.0, -140.0})
        kit::plate(art, {-pitch - 8, y, 2 * pitch + 16, 4}, 2, 0x6E7C8A);
}

// An electrode of platinum on its wire, which a stopper holds.
void drawElectrode(Drawing& art, double x, stage::Colour pole) {
    art.line(1.6, pole).moveTo(x, terminalY).lineTo(x, columnY).noLine();
    kit::plate(art, {x - 2, electrodeY, 4, columnY - electrodeY - 2}, 1, 0xC3CBD3);
}

void drawStopper(Drawing& art, double x) {
    art.line(0.75, 0x7A2F26)
        .fill(0xB5493C)
        .polygon({{x - 7, columnY + 1},
                  {x + 7, columnY + 1},
                  {x + 5, columnY + 10},
                  {x - 5, columnY + 10}});
    art.endFill().noLine();
}

// A tap closes an outer tube above.
void drawTap(Drawing& art, double x) {
    const double y = tubeTopY;
    art.line(1, glassColour).fill(palette::glass, 0.8);
    art.path("M-7 1C-7-4-2-4-2-7V-16H2V-7C2-4 7-4 7 1Z", x, y).endFill();
    art.fill(0xDDEBF3).circle(x, y - 10, 4).endFill().noLine();
    kit::plate(art, {x - 9, y - 11.5, 18, 3}, 1.5, 0x4E86B8);
}

// A scale whose long marks stand 20 px apart; below the same mark lies the same volume of gas.
void drawScale(Drawing& art, double x) {
    for (int i = 0; i <= 16; ++i) {
        const double y = columnY - startVodaL + 5 * i;
        const double length = i % 4 ? 3 : 6;
        art.line(i % 4 ? 0.6 : 0.9, palette::ink)
            .moveTo(x + 8, y)
            .lineTo(x + 8 + length, y)
            .noLine();
    }
}

void drawGlass(Drawing& art) {
    constexpr double r = tubeWidth / 2;
    art.line(1.2, glassColour);
    for (const double x : {-pitch, pitch}) {
        const double outer = x < 0 ? x - r : x + r, inner = x < 0 ? x + r : x - r;
        art.moveTo(outer, tubeTopY).lineTo(outer, columnY + 1);
        art.moveTo(inner, tubeTopY).lineTo(inner, joinY - 4);
        art.moveTo(inner, joinY + 4).lineTo(inner, columnY + 1);
        art.moveTo(inner, joinY + 4).lineTo(0, joinY + 4);
        art.moveTo(inner, joinY - 4).lineTo(x < 0 ? -r : r, joinY - 4);
        art.lineTo(x < 0 ? -r : r, bulbY + bulbRadius);
    }
    art.noLine();
    art.line(1.2, glassColour).circle(0, bulbY, bulbRadius + 0.6).noLine();
    const double neckY = bulbY - bulbRadius;
    art.line(1.2, glassColour)
        .fill(palette::glass, 0.6)
        .path("M-6 1V-7C-6-9-8-9-8-11H8C8-9 6-9 6-7V1Z", 0, neckY);
    art.endFill().noLine();
    art.line(2, 0xFFFFFF, 0.75).arc(0, bulbY, bulbRadius - 5, 190, 250);
    for (const double x : {-pitch, pitch}) art.moveTo(x - 3, tubeTopY + 6).lineTo(x - 3, joinY - 8);
    art.noLine();
}

}  // namespace

// The middle column rises by twice as much as both others fall together.
Levels levelsAt(double NABOJ) {
    const double NABOJnalevka = (startNALEVKA - startVodaC) / 3;  // there the bulb begins to fill
    Levels levels{startVodaL - NABOJ / 2, startVodaR - NABOJ, startVodaC + 3 * NABOJ, false, 90};
    if (levels.middle < startNALEVKA) return levels;
    levels.isInBulb = true;
    levels.middle = fullColumn;
    levels.angle = std::floor(80 - 8 * std::sqrt(NABOJ - NABOJnalevka));
    return levels;
}

// --- The tubes with what is in them

Voltameter::Voltameter() {
    constexpr double r = tubeWidth / 2;
    drawStand(art);
    for (const auto& [colour, opacity] :
         {std::pair{waterColour, 1.0}, {stage::Colour(0xFFFFFF), whitening}}) {
        art.fill(colour, opacity).rect(-pitch, joinY - 4, 2 * pitch, 8);  // what is always full
        art.rect(-r, middleColumnY - 1, tubeWidth, joinY - 4 - middleColumnY + 1).endFill();
    }
    // The gas above the water: oxygen reddish, hydrogen grey, like their atoms in the reactions.
    for (const auto& [x, colour] : {std::pair{-pitch, oxygen}, {pitch, hydrogen}})
        gas.art.fill(colour, 0.32).rect(x - r, tubeTopY, tubeWidth, startVodaL).endFill();

    drawElectrode(electrodes.art, -pitch, palette::halt);
    drawElectrode(electrodes.art, pitch, palette::ink);
    MCpaprsek.moveTo(0, middleColumnY - fullColumn);
    MCbublinyL.moveTo(-pitch, electrodeY);
    MCbublinyR.moveTo(pitch, electrodeY);

    // What gathers above, and the poles below.
    const auto writeFormula = [this](const char* formula, double x, double y,
                                     stage::Colour colour) {
        const double width = stage::formulaWidth(formula, 14);
        art.add(stage::formula(formula, 14, colour), stage::at(x - width / 2, y));
    };
    writeFormula("[O_2]", -pitch - 18, columnY - startVodaL - 4, palette::ink);
    writeFormula("[H_2]", pitch + 25, columnY - startVodaR - 4, palette::ink);
    writeFormula("[+]", -pitch - 14, columnY, palette::halt);
    writeFormula("[-]", pitch + 14, columnY, palette::ink);

    drawGlass(glass.art);
    for (const double x : {-pitch, pitch}) {
        drawStopper(glass.art, x);
        drawTap(glass.art, x);
        drawScale(glass.art, x);
    }
}

Voltameter::Column Voltameter::addColumn(const char* waterName, const char* surfaceName, double x,
                                         double bottomY) {
    Item& water = add(waterName);
    water.moveTo(x, bottomY);
    water.art.fill(waterColour).rect(-tubeWidth / 2, -100, tubeWidth, 100).endFill();
    water.art.fill(0xFFFFFF, whitening).rect(-tubeWidth / 2, -100, tubeWidth, 100).endFill();
    Item& surface = add(surfaceName);
    surface.x = x;
    surface.art.fill(surfaceColour).ellipse(0, 0, tubeWidth / 2, 1.2).endFill();
    return {water, surface};
}

void Voltameter::Column::show(double height) const {
    water.setHeight(height);
    surface.y = water.y - height;
}

double Voltameter::Column::aboveElectrode() const {
    constexpr double belowSurface = 3;  // px
    return electrodeY - (surface.y - surface.height() + belowSurface);
}

void Voltameter::show(const Levels& levels) {
    gas.visible = levels.right < startVodaR;
    L.show(levels.left);
    R.show(levels.right);
    C.show(levels.middle);
    C.surface.visible = !levels.isInBulb;
    MCnalevka.visible = levels.isInBulb;
    if (levels.isInBulb) nalevame(levels.angle);
}

// The part of the bulb below a level line, and its surface.
void Voltameter::nalevame(double angle) {
    const auto onCircle = [](double degrees) {
        const double a = stage::radians(degrees);
        return stage::Point{bulbRadius * std::cos(a), bulbRadius * std::sin(a) - bulbRadius};
    };
    std::vector<stage::Point> outline;
    for (double a = angle; a <= 180 - angle; ++a) outline.push_back(onCircle(a));
    Drawing& pen = MCpaprsek.pen;
    pen.clear();
    pen.fill(waterColour).polygon(outline).endFill();
    pen.fill(0xFFFFFF, whitening).polygon(outline).endFill();
    const stage::Point edge = onCircle(angle);
    pen.fill(surfaceColour).ellipse(0, edge.y, edge.x, edge.x / 5).endFill();
}

}  // namespace elkap_rozkladne
