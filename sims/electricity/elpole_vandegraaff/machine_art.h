// What the generator looks like, part by part. Places are px of the part's own item.
#pragma once

#include "stage/film.h"

namespace elpole_vandegraaff {

// Charges, cables and plugs of the two signs.
constexpr stage::Colour positiveColour = 0xE8463A, negativeColour = 0x3E86F0;

constexpr int wheelFrames = 72;  // a turn of the drive wheel
// The film of what moves inside: its sphere fills until the last frame, sparks, and fills again
// from the earlier one on.
constexpr int fullFrame = 100, emptiedFrame = 30;
constexpr int betweenSparks = fullFrame - emptiedFrame;
constexpr stage::Point upperPulley{52, 54};  // the charge belt's upper pulley
stage::Point onMachine(stage::Point place);  // from the charge belt's px to the machine's
constexpr stage::Point smallBallMiddle{0, -300}, sparkStart{-21.9, -309.7};

// The light on the wall and the machine's shadow on the table.
void drawBackdrop(stage::Drawing&, stage::Point home);
void drawMachineBase(stage::Drawing&);  // board, base, and the sphere as it is inside
void drawColumnInside(stage::Drawing&);
void drawMotion(stage::Drawing&, int frame);
void drawChargeBelt(stage::Item& MCpas);
void drawArrow(stage::Drawing&, int look);
void drawCovers(stage::Drawing& column, stage::Drawing& collar);
void drawSphere(stage::Drawing&);
void buildWheel(stage::Film& MCkolo);
void drawDriveBelt(stage::Item& MCremen);
void drawMark(stage::Drawing&, double slope);  // rad
void drawBearing(stage::Drawing& housing, stage::Drawing& hub, double radius);
void drawSmallBall(stage::Drawing&);
// Negative charge on its side towards the sphere.
void drawOppositeCharge(stage::Drawing&, int frame);
void drawGlow(stage::Drawing&);

// --- Parts that come back

inline stage::Point direction(double degrees) {  // 1 px long
    return stage::polar(1, stage::radians(degrees));
}
// An upright rod or tube.
void drawTube(stage::Drawing&, const stage::Rect&, double corner, stage::Colour material);
// A pulley with three holes, so that one sees it turn.
void drawPulley(stage::Drawing&, stage::Point, double radius, double angle, stage::Colour);
void drawPolishedBall(stage::Drawing&, stage::Point, double radius);
void drawSocket(stage::Drawing&, stage::Point, stage::Colour);
// A charge with its sign.
void drawCharge(stage::Drawing&, stage::Point, double radius, bool isPositive);

}  // namespace elpole_vandegraaff
