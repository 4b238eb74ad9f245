// The parts of an old brass microscope, in its millimetres. (0, 0) is the place on its stage where
// the thing lies that one looks at; parts that turn are drawn around their own hinge.
#pragma once

#include "stage/drawing.h"

namespace opt_mikroskop {

constexpr stage::Point kloub{47, 20};         // the body leans back about it
constexpr stage::Point zrcatko{0, 72};        // the mirror's hinge
constexpr stage::Point hrubySroub{24, -106};  // the coarse screw
constexpr double polomerHrubeho = 12;
constexpr stage::Point jemnySroub{75, -60};  // the fine one
constexpr double polomerJemneho = 8;
constexpr double revolver = -50;      // the y of the nosepiece
constexpr double konecTubusu = -182;  // the y at which light leaves the eyepiece
constexpr double podstavec = 134;     // the y on which it stands

struct MistoObjektivu {
    double x, y;    // on the nosepiece
    double rotace;  // degrees
};
constexpr MistoObjektivu mistaObjektivu[3] = {{0, 5, 0}, {-12, 2, 52}, {12, 2, -52}};

void kresliStojan(stage::Drawing&);  // what stands still
void kresliRameno(stage::Drawing&);  // the arm with the stage and all that is below it
void kresliSvorky(stage::Drawing&);  // the clips on the stage
void kresliTubus(stage::Drawing&);
void kresliRevolver(stage::Drawing&);
void kresliObjektiv(stage::Drawing&, int kolikaty);  // 1 to 3, the strongest first
void kresliZrcatko(stage::Drawing&);                 // level, its bright side up
void kresliSroub(stage::Drawing&, double polomer);
// From the sun, `delka` away, to the mirror, through the slide and the tube into the eye above it.
void kresliChodPaprsku(stage::Drawing&, double delka);
void kresliSlunce(stage::Drawing&, double polomer);

}  // namespace opt_mikroskop
