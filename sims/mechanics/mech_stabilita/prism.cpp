#include "sims/mechanics/mech_stabilita/prism.h"

#include <algorithm>
#include <cmath>

#include "common/dashes.h"
#include "stage/palette.h"

namespace mech_stabilita {

using stage::pi;
using stage::Point;

namespace {

constexpr double T = globalniStabilita::tloustkaDeska;  // px: the board's thickness
constexpr double outOfSight = 1000;                     // px past the board's end

Point flat(Point3 p) { return {p.x, p.y}; }

}  // namespace

ChranolStabilita::ChranolStabilita(const globalniStabilita& world, int poradi, const Kind& kind)
    : world(world), poradi(poradi), kind(kind), wantedWidth(kind.width), wantedHeight(kind.height) {
    reset();
}

void ChranolStabilita::reset() {
    sirkaHranolu = wantedWidth;
    vyskaHranolu = wantedHeight;
    posun = kind.posunyHranolu - sirkaHranolu;
    uhelPadu = 0;
    hasLanded = false;
}

void ChranolStabilita::resize(int width, int height) {
    wantedWidth = sirkaHranolu = width;
    wantedHeight = vyskaHranolu = height;
    posun = kind.posunyHranolu - width;
    nakresliHranol();
}

void ChranolStabilita::switchLook() {
    pruhledost = 1 - pruhledost;
    nakresliHranol();
}

std::array<Point3, 2> ChranolStabilita::highestCorners() const {
    const double y = -kind.posunyHranolu, z = -T - wantedHeight;
    return {{{nearX(), y, z}, {farX(), y, z}}};
}

// --- Tipping

// Its downhill face becomes its base.
void ChranolStabilita::layDown() {
    hasLanded = false;
    uhelPadu = 0;
    posun -= vyskaHranolu;
    std::swap(vyskaHranolu, sirkaHranolu);
}

void ChranolStabilita::padani() {
    if (hasLanded) {
        layDown();
    } else if (uhelPadu == 0) {
        startPadani = world.cas;
        motion = stands;
    }

    // It leans to where its lower edge is the lowest point: the plumb line through that edge parts
    // its side in two. The larger part pulls it over, and the faster the longer it falls.
    const double w = sirkaHranolu, h = vyskaHranolu;
    const double lean = -uhelPadu - world.uhelVyska, limit = std::atan(w / h);
    const auto startMotion = [&](Motion next) {
        if (motion != next) startPadani = world.cas;
        motion = next;
    };
    double largerPart = 0;  // that part, of the whole
    if (lean < limit) {
        startMotion(comesBack);
        largerPart = 1 - h * std::tan(lean) / w / 2;
    } else if (lean > limit) {
        startMotion(pada);
        largerPart = 1 - w / std::tan(lean) / h / 2;
    } else {
        startPadani = world.cas;
        motion = stands;
    }
    const double t = world.cas - startPadani + world.prirustek;
    uhelPadu -= int(motion) * std::min(largerPart, 1.0) * t * t;
    if (motion == pada && uhelPadu < -pi / 2) {
        uhelPadu = -pi / 2;
        hasLanded = true;
    }
    if (motion == comesBack) uhelPadu = std::min(uhelPadu, 0.0);
    nakresliHranol();
}

// --- The picture

Point3 ChranolStabilita::fallen(Point3 p) const {
    return kit::dejOtoceni(uhelPadu, p, {farX(), -double(posun), -T});
}

void ChranolStabilita::drawShadow(stage::Drawing& art) const {
    if (uhelPadu != 0) return;
    const double downhillY = -posun, uphillY = downhillY - sirkaHranolu;
    for (double d = 16; d > 0; d -= 2) {  // px: most below and beside it
        const double x1 = farX() + d / 2, x2 = nearX() - d / 2;
        std::vector<stage::Point> outline;
        for (const Point q : {Point{x1, downhillY + d},
                              {x1, uphillY - d / 3},
                              {x2, uphillY - d / 3},
                              {x2, downhillY + d}})
            outline.push_back(flat(world.onBoard({q.x, q.y, -T})));
        art.fill(stage::palette::ink, 0.035).polygon(outline).endFill();
    }
}

void ChranolStabilita::nakresliHranol() {
    const double w = sirkaHranolu, h = vyskaHranolu;
    teziste = kit::dejOtoceni(world.uhelVyska, fallen({nearX(), -w / 2 - posun, -T - h / 2}), {});
    const double aboveBoard = std::hypot(w, h) / 2 * std::cos(uhelPadu + std::atan(w / h));
    konecKoty = teziste + Point3{0, 0, aboveBoard / std::cos(world.uhelVyska)};

    const auto seen = [this](Point3 p) { return world.onBoard(fallen(p)); };
    const double topZ = -T - vyskaHranolu, downhillY = -posun, uphillY = downhillY - sirkaHranolu;
    Point3 base[4], top[4];  // from the far downhill corner round to the near one
    const Point plan[] = {
        {farX(), downhillY}, {farX(), uphillY}, {nearX(), uphillY}, {nearX(), downhillY}};
    for (int i = 0; i < 4; ++i) {
        base[i] = seen({plan[i].x, plan[i].y, -T});
        top[i] = seen({plan[i].x, plan[i].y, topZ});
    }
    rozek = flat(top[3]);

    pen.clear();
    light.pen.clear();
    if (teziste.y >= outOfSight) return;
    struct Light {
        stage::Colour colour;
        double strength;
    };
    constexpr Light fromAbove{0xFFFFFF, 0.25}, fromFront{0xFFFFFF, 0},
        shade{stage::palette::ink, 0.2};
    const auto drawFace = [&](Point3 a, Point3 b, Point3 c, Point3 d, Light falling) {
        const std::vector<Point> corners{flat(a), flat(b), flat(c), flat(d)};
        pen.fill(kind.barvaSten, pruhledost).polygon(corners).endFill();
        if (pruhledost) light.pen.fill(falling.colour, falling.strength).polygon(corners).endFill();
    };
    pen.line(1);
    const bool seesDownhillEnd = base[3].z <= base[2].z;
    drawFace(base[0], base[1], base[2], base[3], fromFront);
    drawFace(top[0], top[1], top[2], top[3], fromAbove);
    drawFace(base[2], base[3], top[3], top[2], fromFront);
    if (!pruhledost) {  // the edge that no face has drawn
        const int i = seesDownhillEnd ? 1 : 0;
        pen.polyline({flat(base[i]), flat(top[i])});
    }
    if (seesDownhillEnd) {
        drawFace(base[0], base[3], top[3], top[0], shade);
    } else {
        drawFace(base[2], base[1], top[1], top[2], shade);
    }

    // The diagonals cross in its middle; from there the plumb line hangs down to the board.
    const stage::LineStyle edge{.width = 1, .colour = kind.barvaHran}, plumbLine{.width = 1};
    const kit::Dashes diagonal{.dash = 4, .gap = 4, .gapFirst = true, .fits = true};
    kit::dashed(pen, flat(top[2]), flat(base[3]), edge, diagonal);
    kit::dashed(pen, flat(top[3]), flat(base[2]), edge, diagonal);
    const Point middle = flat(world.inRoom(teziste)), foot = flat(world.inRoom(konecKoty));
    kit::dashed(pen, middle, foot, plumbLine, {.dash = 4, .gap = 2, .fits = true});
    light.pen.fill(0).circle(middle, 2.2).ellipse(foot.x, foot.y, 3.2, 1.8).endFill();
}

}  // namespace mech_stabilita
