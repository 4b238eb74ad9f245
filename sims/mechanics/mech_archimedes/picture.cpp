#include "sims/mechanics/mech_archimedes/picture.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace mech_archimedes {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double halfVessel = 42, rimY = 248;  // px: half the overflow vessel's width; y of its rim
constexpr double glassThickness = 5;           // px
constexpr stage::Colour wire = 0x5F6B77;

}  // namespace

kit::Face overflowVessel(double x) {
    return kit::beaker({x - halfVessel, rimY, 2 * halfVessel, benchY - glassThickness - rimY}, 8);
}

void drawWater(Drawing& art, double x) { kit::liquid(art, overflowVessel(x), hladina); }

void drawGlass(Drawing& art, double x) {
    const double wall = x + halfVessel, mouth = x + spoutX;
    kit::veil(art, overflowVessel(x), hladina);
    // The wall opens into a spout whose floor begins at the water's surface.
    kit::Face lower = overflowVessel(x);
    lower.back() = {wall, hladina};
    lower.push_back({mouth, hladina + 9});
    kit::glassPart(art, lower, glassThickness);
    kit::glassPart(art, {{mouth, hladina - 3}, {wall, hladina - 12}, {wall, rimY}}, glassThickness);
}

void drawOverflow(Drawing& art, double x, double toY) {
    const double wall = x + halfVessel, mouth = x + spoutX;
    kit::stream(art, {mouth, hladina + 5}, {mouth + 24, toY}, 6, displacedWater);
    // Along the spout's floor, from the surface on.
    art.fill(stage::mix(displacedWater, 0xFFFFFF, 0.15))
        .polygon({{wall - 8, hladina - 1},
                  {wall, hladina},
                  {mouth + 1, hladina + 8},
                  {mouth + 1, hladina + 2}})
        .endFill();
}

// Of aluminium: 200 g of it push out 74 g of water.
void drawCylinder(Drawing& art) {
    const stage::Gradient aluminium{.stops = {{0, 0x98A4AF}, {0.35, 0xF6F8FA}, {1, 0x75818D}},
                                    .box = {-prumerValce / 2, 0, prumerValce, 1}};
    art.line(2.5, wire).arc(0, -vyskaValce - 5, 5, 0, 360);
    art.line(kit::edge, 0x46525E)
        .fill(aluminium)
        .roundRect(-prumerValce / 2, -vyskaValce, prumerValce, vyskaValce, 3)
        .endFill()
        .noLine();
}

void drawHangingScale(Drawing& art) {
    art.line(3, wire).moveTo(0, -kit::beyond).lineTo(0, -46);
    art.line(2.5, wire).moveTo(0, 16).lineTo(0, 114).arc(0, 118, 4, -90, 120).noLine();
    kit::plate(art, {-56, -48, 112, 64}, 10, 0x3C6E9F);
}

void drawCase(Drawing& art) {
    art.line(3, wire).moveTo(0, -kit::beyond).lineTo(0, -92);
    art.line(kit::edge, 0x5C7C94).fill(0xBFDDF0, 0.45).roundRect(-15, -92, 30, 68, 5).endFill();
    kit::plate(art, {-18, -96, 36, 9}, 3, palette::steel);
    kit::plate(art, {-18, -30, 36, 8}, 3, palette::steel);  // its lower edge reads the scale
}

void drawRod(Drawing& art) {
    constexpr double caseEdge = -21;         // px: just below it, so that the mark there is seen
    constexpr double pxPerGram = 15.2 / 74;  // the spring: 15.2 px for 74 g
    art.line(kit::edge, 0x8E2A25).fill(0xE0483E).rect(-8, -76, 16, 100).endFill();
    for (int g = 0; g <= 250; g += 25) {
        const double y = caseEdge + (200 - g) * pxPerGram;
        art.line(g % 100 ? 1 : 2, 0xFFFFFF).moveTo(-7, y).lineTo(g % 100 ? 0 : 7, y);
    }
    art.line(2.5, wire).moveTo(0, 24).lineTo(0, 27).noLine();
}

kit::Face bucket() {
    return kit::beaker({-prumerValce / 2, -24, prumerValce, vyskaValce + 2.5}, 3);
}

void drawBucket(Drawing& art) {
    constexpr double floorY = 24, ring = 44;  // px: its floor; the cylinder's ring
    art.line(2, wire)
        .moveTo(-prumerValce / 2 - 1, -22)
        .curveTo(0, -70, prumerValce / 2 + 1, -22)
        .moveTo(0, floorY + 3)
        .lineTo(0, ring)
        .noLine();
    kit::glassWall(art, bucket(), 3.5);
}

}  // namespace mech_archimedes
