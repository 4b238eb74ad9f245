#include "sims/waves/kv_vlneni/fan.h"

#include <cmath>

#include "stage/palette.h"

namespace kv_vlneni {

namespace palette = stage::palette;

namespace {

constexpr int frameCount = 35;
constexpr int acrossFrames = 20;  // the others wave lengthwise
constexpr int posesFrom = 11;

// How far the spectator is from the middle, -1 to 1.
double displacement(int frame) {
    const int f = (frame - 1) % acrossFrames + 1;
    if (f <= cheerFrames) return std::sin(2 * stage::pi * (f - 1) / cheerFrames);
    constexpr double standing[] = {-1, -0.7, 0, 0.7, 1};
    return f >= posesFrom && f < posesFrom + 5 ? standing[f - posesFrom] : 0;
}

}  // namespace

CFan::CFan(int start, const kit::Looks& looks) : Film(frameCount, {}, false), start(start) {
    constexpr const char* acrossLabels[] = {"pr2", "pr3", "pr4"};
    constexpr const char* lengthwiseLabels[] = {"po4", "po5", "po6"};
    label(1, "pr1");
    label(acrossFrames + 1, "po1");
    for (int i = 0; i < 3; ++i) {
        label(posesFrom + 1 + i, acrossLabels[i]);
        label(acrossFrames + posesFrom + 1 + i, lengthwiseLabels[i]);
    }

    addParts(looks);
    pose([this](int frame) { takePose(frame); });
}

void CFan::addParts(const kit::Looks& looks) {
    // Each part lies on a dark one of the same shape, and lets some of it through.
    const auto addPart = [](Item& below, Item& cloth, const char* shape, double opacity) {
        below.art.fill(palette::ink).path(shape).endFill();
        cloth.art.fill(0xFFFFFF, opacity).path(shape).endFill();
    };
    Fan_nohy.moveTo(25, 70);
    addPart(Fan_nohy, Fan_nohy_barva, "M-8-24H8L7 0H1.5L0-14L-1.5 0H-7Z", 0.72);
    Fan_boty.moveTo(25, 70);
    addPart(Fan_boty, Fan_boty_barva, "M-1 3V-1C-5-3-11-1-11 3ZM1 3V-1C5-3 11-1 11 3Z", 0.5);

    // The head looks out behind the shirt; the hands lie under their sleeves.
    kit::head(Fan_telo.art, {0, -18}, 23, kit::Faces::viewer, looks);
    constexpr auto shirt =
        "M-7-21C-11-21-12-18-12-15L-9 5H9L12-15C12-18 11-21 7-21C4-18-4-18-7-21Z";
    constexpr double softening = 0.3;  // of the pure colours of cloth
    addPart(Fan_telo_barva, Fan_telo_barva, shirt, 1);
    for (Item* arm : {&leftArm, &rightArm}) {
        arm->moveTo(arm == &leftArm ? -9.5 : 9.5, -17);
        arm->art.line(0.75, looks.skinEdge).fill(looks.skin).circle(0, 20, 3.4).endFill().noLine();
        arm->add("sleeve").art.line(7, 0xFFFFFF).moveTo(0, 0).lineTo(0, 15).noLine();
        arm->add("").art.line(7, 0xFFFFFF, softening).moveTo(0, 0).lineTo(0, 15).noLine();
    }
    Fan_telo.add("").art.fill(0xFFFFFF, softening).path(shirt).endFill();
}

void CFan::takePose(int frame) {
    constexpr double jump = 9, sidestep = 10, legLength = 24;  // px
    const double d = displacement(frame);
    const bool isSideways = frame > acrossFrames;
    const double up = isSideways ? 0 : jump * d, aside = isSideways ? sidestep * d : 0;
    Fan_telo.moveTo(25 + aside, 48 - up);
    Fan_nohy.scaleY = 1 + up / legLength;
    Fan_nohy.skew = stage::degrees(std::atan(aside / legLength));
    // The arms go up with the body: degrees from hanging down.
    const double armTurn = 28 + (isSideways ? 0 : d > 0 ? 125 * d : 12 * d);
    leftArm.rotation = armTurn;
    rightArm.rotation = -armTurn;
}

void CFan::paint(stage::Colour colour) {
    for (Item* part : {&Fan_nohy_barva, &Fan_boty_barva, &Fan_telo_barva, leftArm.child("sleeve"),
                       rightArm.child("sleeve")})
        part->colour = stage::ColourChange::tint(colour);
}

}  // namespace kv_vlneni
