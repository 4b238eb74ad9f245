#include "sims/thermodynamics/mf_diesel/pump.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/mf_diesel/model.h"

namespace mf_diesel {

using namespace kit::engine;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double plungerY = -128;  // px: its upper end at rest, from the cam's axis

// A thin steel pipe with fuel in it.
void drawPipe(Drawing& art, const char* path) {
    art.line(5.5, kit::tone(steel).edge).path(path);
    art.line(3.5, steel).path(path);
    art.line(1.8, fuel).path(path).noLine();
}

void drawTank(Drawing& art) {
    art.line(kit::edge, kit::tone(castIron).edge);
    fillArea(art, insideCase, {230, -232, 54, 50}, 8);
    art.noLine();
    fillArea(art, fuel, {231.5, -214, 51, 30.5}, 6);
    drawRound(art, castIron, {246, -239, 22, 8}, 2, lying);
}

void drawPump(Drawing& art) {
    art.line(kit::thin, kit::tone(castIron).edge);
    fillArea(art, insideCase, {-9, -80, 18, 13});  // where the rod comes out of the crankcase
    drawCasting(art, castIron,
                "M-26 -78 V-88 H-20 V-156 Q-20 -164 -12 -164 H12 Q20 -164 20 -156 V-88 H26"
                "V-78 H9 V-150 H-9 V-78 Z");
    fillArea(art, insideCase, {-9, -128, 18, 50});
    fillArea(art, fuel, {-9, -150, 18, 24});
    drawRound(art, steel, {-7, -174, 14, 12}, 2);
}

void drawNozzle(Drawing& art) {
    art.fill(kit::tone(steel).shaded).path("M-5 -14 H5 L2 0 H-2 Z").endFill();
    drawRound(art, steel, {-7, -54, 14, 42});
    drawRound(art, steel, {-12, -68, 24, 16}, 2);
    drawRound(art, castIron, {-7, -104, 14, 37}, 2);
    drawRound(art, steel, {-9, -112, 18, 10}, 2);
}

}  // namespace

void drawFuel(Drawing& art) {
    drawTank(art);
    drawPipe(art, "M257 -182 V-140 H221");
    drawPipe(art, "M203 -172 V-376 Q203 -390 189 -390 H14 Q0 -390 0 -376 V-346");
    drawAt(art, drawPump, {pumpX, 0});
    drawAt(art, drawNozzle, {0, roofY + 4});
}

void drawInjection(Drawing& art, int frame) {
    drawFlame(art, std::max(1, 2 * frame - 4));
    if (frame == 1 || frame > 4) return;
    const double strength = 1 - (frame - 2) / 4.0;
    art.line(2.5, fuel, strength);
    for (const double angle : {14, 40, 66, 90, 114, 140, 166}) {
        const double direction = stage::radians(angle);
        art.moveTo(stage::polar(3, direction));
        art.lineTo(stage::polar(46, direction));
    }
    art.noLine();
}

PumpRod::PumpRod() : Film(injectionFrames, {}, false) {
    Item& plunger = add("plunger");
    drawRound(plunger.art, steel, {-7, plungerY, 14, -plungerY - 30}, 1);
    drawRound(plunger.art, steel, {-9, -36, 18, 19}, 4);
    pose([&plunger](int frame) {
        const double turn = stage::onLine(frame, {60, 90}, {1, camFrom});
        plunger.y = -camLift(1 - std::abs(turn - injectionPeak) / injectionFlank);
    });
}

}  // namespace mf_diesel
