#include "sims/electricity/elkap_disociace/bath.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/common/ion.h"
#include "sims/electricity/elkap_disociace/crystal.h"
#include "stage/device.h"
#include "stage/palette.h"

namespace elkap_disociace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr int pocetKrystalu = 64, pocetPlynu = 60, pocetIontuNaCl = 40;  // grains, bubbles, ions
constexpr double thickness = 6;                                          // px: of a plate
const Point throughPlate = toSecondPlate * (thickness / toSecondPlate.x);
constexpr double rimHeight = 118;  // px: the trough's rim
constexpr stage::Colour waterColour = 0x8CCBEE;

// Where the bubbles rise: those before `firstEdge` along the first plate's face, the next ones
// along its edge, and from `secondFace` on the same at the second plate.
constexpr int firstEdge = 32, secondFace = 40, secondEdge = 52;
bool isAtEdge(int bubble) {
    return (bubble >= firstEdge && bubble < secondFace) || bubble >= secondEdge;
}

// A place on the trough's floor: in plates' distances along it, in plates' widths across it.
Point onFloor(double along, double across) { return toSecondPlate * along + acrossPlate * across; }

constexpr double left = -0.2, right = 1.22, near = -0.8, far = 1.8;  // the trough's sides
Point raised(Point p, double height) { return {p.x, p.y - height}; }

// The trough's outline at some height: near left, near right, far right, far left.
std::vector<Point> outline(double height) {
    return {raised(onFloor(left, near), height), raised(onFloor(right, near), height),
            raised(onFloor(right, far), height), raised(onFloor(left, far), height)};
}

void drawPlate(Drawing& art, Point p) {
    const Point q = p + acrossPlate;
    const kit::Tone t = kit::tone(0x75818C);
    art.line(kit::edge, t.edge);
    art.fill(t.lit).polygon({raised(p, plateHeight), raised(p + throughPlate, plateHeight),
                             raised(q + throughPlate, plateHeight), raised(q, plateHeight)});
    art.endFill();
    art.fill(stage::Gradient{.stops = {{0, t.lit}, {0.3, t.shine}, {1, t.shaded}},
                             .box = {p.x, p.y - plateHeight, 44, plateHeight}});
    art.polygon({p + throughPlate, q + throughPlate, raised(q + throughPlate, plateHeight),
                 raised(p + throughPlate, plateHeight)})
        .endFill();
    art.fill(t.shaded)
        .polygon(
            {p, p + throughPlate, raised(p + throughPlate, plateHeight), raised(p, plateHeight)})
        .endFill();
    art.noLine();
}

// The water before a plate, as far as the plate stands in it.
void drawWaterBefore(Drawing& art, Point p) {
    const Point q = p + acrossPlate;
    art.fill(waterColour, 0.5);
    art.polygon({p, p + throughPlate, q + throughPlate, raised(q + throughPlate, waterDepth),
                 raised(p + throughPlate, waterDepth), raised(p, waterDepth)});
    art.endFill();
    art.line(1, 0xFFFFFF, 0.9)
        .polyline({raised(p, waterDepth), raised(p + throughPlate, waterDepth),
                   raised(q + throughPlate, waterDepth)});
    art.noLine();
}

// A bubble that rises along a plate.
struct CplynDisociace : stage::Film {
    static constexpr int frameCount = 30;
    CplynDisociace()
        : Film(
              frameCount,
              [](Drawing& art, int frame) {
                  const double r = 1.2 + 0.06 * frame;
                  art.line(0.6, 0x4A86B5).fill(0xFFFFFF, 0.85);
                  art.circle(1.5 * std::sin(frame * 0.7), -waterDepth * frame / frameCount, r)
                      .endFill()
                      .noLine();
              },
              false) {
        rule(frameCount, [this] { goPlay(kit::randomBetween(4, 25)); });
    }
};

// An ion on its way from plate to plate: sodium to the first one, chlorine to the second.
struct CNaClDisociace : stage::Film {
    static constexpr int frameCount = 60;
    explicit CNaClDisociace(bool isSodium)
        : Film(
              frameCount,
              [isSodium](Drawing& art, int frame) {
                  const double share = double(frame - 1) / (frameCount - 1);
                  const Point p = toSecondPlate * (isSodium ? 1 - share : share);
                  Drawing ion;
                  drawIon(ion, isSodium, isSodium ? 5 : 7);
                  art.add(ion, stage::at(p));
              },
              false) {
        rule(frameCount, [this] { goPlay(kit::randomBetween(1, 50)); });
    }
};

void drawGrain(Drawing& art) {
    art.line(0.5, 0x7D8FA0).fill(0xFFFFFF).rect(-2, -2, 4, 4).endFill().noLine();
}

}  // namespace

Bath::Bath() {
    const std::vector<Point> bottom = outline(0), top = outline(rimHeight),
                             surface = outline(waterDepth);
    art.fill(0x1E2B3A, 0.16)
        .polygon({bottom[0] + Point{-4, 4}, bottom[1] + Point{0, 8}, bottom[2] + Point{14, 4},
                  bottom[3]})
        .endFill();
    art.line(1.25, 0x8FB3C7)
        .fill(palette::glass, 0.4)
        .polygon({bottom[0], bottom[1], bottom[2], top[2], top[3], top[0]});
    art.endFill().moveTo(bottom[3]).lineTo(top[3]);
    art.polyline({bottom[0], bottom[3], bottom[2]}).noLine();

    MCvoda11.art.fill(waterColour, 0.75)
        .polygon({bottom[0], bottom[1], bottom[2], surface[2], surface[3], surface[0]})
        .endFill();
    const Point middle = raised(onFloor(0.5, 0.5), waterDepth);
    MChladina.moveTo(middle);
    std::vector<Point> around;
    for (const Point p : surface) around.push_back(p - middle);
    MChladina.art.line(1, 0xFFFFFF).fill(0xC4E6F8, 0.85).polygon(around).endFill().noLine();

    drawPlate(firstPlate.art, {});
    drawPlate(secondPlate.art, toSecondPlate);
    drawWaterBefore(MCvoda12.art, {});
    drawWaterBefore(MCvoda21.art, toSecondPlate);
    MCplyny11.moveTo(acrossPlate);
    MCvoda22.art.fill(waterColour, 0.22)
        .polygon({bottom[0], bottom[1], bottom[2], surface[2], surface[1], surface[0]})
        .endFill();

    glass.art.line(2, 0x7FA6BD).polygon(top);
    glass.art.line(1.5, 0x7FA6BD).polyline({top[0], bottom[0], bottom[1], bottom[2], top[2]});
    glass.art.moveTo(bottom[1]).lineTo(top[1]);
    glass.art.line(3, 0xFFFFFF, 0.7)
        .moveTo(bottom[0].x + 10, bottom[0].y - 12)
        .lineTo(top[0].x + 10, top[0].y + 16)
        .noLine();

    // The poles: sodium comes to the first plate, chlorine to the second.
    for (const bool plus : {false, true}) {
        const Point p = raised(plus ? toSecondPlate : Point{}, plateHeight - 14) +
                        Point{plus ? 58.0 : -16.0, 0};
        const stage::Colour colour = plus ? palette::halt : palette::ink;
        glass.art.fill(colour).circle(p, 10).endFill();
        kit::sign(glass.art, p, 5, plus, {.width = 2.5, .colour = 0xFFFFFF});
    }

    for (int i = 0; i < pocetKrystalu; ++i) {
        poleKrystalu.push_back(&MChladina.add("poleKrystalu" + std::to_string(i)));
        drawGrain(poleKrystalu.back()->art);
    }
    for (int i = 0; i < pocetPlynu; ++i) {
        stage::Item& layer = isAtEdge(i) ? MCplyny2 : i < firstEdge ? MCplyny3 : MCplyny1;
        polePlynu.push_back(&layer.add<CplynDisociace>("polePlynu" + std::to_string(i)));
    }
    for (int i = 0; i < pocetIontuNaCl; ++i)
        poleNaCl.push_back(
            &MCionty1.add<CNaClDisociace>("poleNaCl" + std::to_string(i), i % 2 == 0));
    sypatSul(true);
    elektrolyza(false, false);
}

void Bath::showWater(bool isShown) {
    for (stage::Item* item : {&MChladina, &MCvoda11, &MCvoda12, &MCvoda21, &MCvoda22})
        item->visible = isShown;
}

void Bath::sypatSul(bool isHidden) {
    for (stage::Item* grain : poleKrystalu) {
        grain->visible = !isHidden;
        if (isHidden) continue;
        const double angle = stage::random() * 2 * stage::pi;
        grain->x = 40 * stage::random() * std::cos(angle);
        grain->y = 20 * stage::random() * std::sin(angle);
    }
}

// Gas rises along the faces and the edges of both plates, and ions drift between them. Without a
// current those of the salt are there all the same, but stand still. More salt scatters them anew.
void Bath::elektrolyza(bool on, bool ions) {
    const bool wasOn = polePlynu[0]->visible;
    const Point slant = MCplyny11.place() - MCplyny1.place();
    for (int i = 0; i < pocetPlynu; ++i) {
        stage::Film& bubble = *polePlynu[i];
        bubble.visible = on;
        const double x = stage::random() * (isAtEdge(i) ? thickness : acrossPlate.x);
        bubble.moveTo(x, x * slant.y / slant.x);
        if (i >= secondFace)
            bubble.moveTo(bubble.place() + toSecondPlate + Point{isAtEdge(i) ? thickness : 0, 0});
        on ? bubble.goPlay(kit::randomBetween(4, 25)) : bubble.goTo(1);
    }
    for (int i = 0; i < pocetIontuNaCl; ++i) {
        stage::Film& ion = *poleNaCl[i];
        if (!ion.visible || (on && wasOn)) {
            ion.moveTo(polePlynu[i]->place() - Point{0, stage::random() * 90});
            ion.goTo(kit::randomBetween(1, 50));
        }
        on ? ion.play() : ion.stop();
        ion.visible = ions;
    }
}

}  // namespace elkap_disociace
