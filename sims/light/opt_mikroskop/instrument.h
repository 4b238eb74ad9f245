// The parts of an old brass microscope, in its millimetres. (0, 0) is the place on its stage where
// the thing lies that one looks at; parts that turn are drawn around their own hinge.
#pragma once

#include "stage/drawing.h"

namespace opt_mikroskop {

constexpr stage::Point hinge{47, 20};  // the body leans back about it
constexpr stage::Point mirror{0, 72};  // the mirror's hinge
constexpr stage::Point coarseScrew{24, -106};
constexpr double coarseRadius = 12;
constexpr stage::Point fineScrew{75, -60};
constexpr double fineRadius = 8;
constexpr double nosepieceY = -50;
constexpr double tubeEnd = -182;  // the y at which light leaves the eyepiece
constexpr double base = 134;      // the y on which it stands

struct ObjectivePlace {
    double x, y;      // on the nosepiece
    double rotation;  // degrees
};
constexpr ObjectivePlace objectivePlaces[3] = {{0, 5, 0}, {-12, 2, 52}, {12, 2, -52}};

void drawStand(stage::Drawing&);  // what stands still
void drawArm(stage::Drawing&);    // the arm with the stage and all that is below it
void drawClips(stage::Drawing&);  // on the stage
void drawTube(stage::Drawing&);
void drawNosepiece(stage::Drawing&);
void drawObjective(stage::Drawing&, int number);  // 1 to 3, the strongest first
void drawMirror(stage::Drawing&);                 // level, its bright side up
void drawScrew(stage::Drawing&, double radius);
// From the cloud, `length` away, over the mirror, the slide and the tube into the eye above it.
void drawLightPath(stage::Drawing&, double length);
void drawBrightCloud(stage::Drawing&, double width);

}  // namespace opt_mikroskop
