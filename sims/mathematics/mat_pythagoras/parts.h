// What several of the proofs are made of.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "common/handle.h"
#include "stage/controls.h"
#include "stage/item.h"

namespace mat_pythagoras {

constexpr stage::Colour zelena = 0x91ECAC;   // triangles
constexpr stage::Colour zelenaT = 0x006600;  // and their outlines
constexpr stage::Colour modra = 0x0000FF;    // a^2
constexpr stage::Colour cervena = 0xFF0000;  // b^2
constexpr stage::Colour fialova = 0xFF00FF;  // c^2
constexpr stage::Colour cerna = 0x000000;    // black
constexpr stage::Colour bila = 0xFFFFFF;     // white

constexpr stage::Point runPlace{19, 522};     // px: where the run buttons begin
constexpr double runButtonSize = 66;          // px
constexpr stage::Point speedPlace{276, 522};  // px: where the speed control stands

stage::Colour edgeColour(stage::Colour);  // of an area in one of these colours

// A closed polygon in one colour, its outline 1 px wide.
void drawPolygon(stage::Drawing&, const std::vector<stage::Point>&, stage::Colour fill,
                 stage::Colour outline);
void drawPolygon(stage::Drawing&, const std::vector<stage::Point>&, stage::Colour fill);
// From (0, 0) to the right and down; with -1 to the left, or up.
std::vector<stage::Point> square(double side, double right = 1, double down = 1);

// A formula whose middle lies at (0, 0).
stage::Drawing formula(const std::string& text, double size, stage::Colour);
stage::Item& addLabel(stage::Item& parent, const std::string& name, const std::string& text,
                      double size = 24, stage::Colour = cerna);
// Where the letters a, b and c stand along the sides of a triangle, inside it; a lies opposite A. c
// stands `fromC` px from its side, the others `fromLegs`.
std::array<stage::Point, 3> letterPlaces(stage::Point A, stage::Point B, stage::Point C,
                                         double fromC = 16, double fromLegs = 16);
constexpr double flat = 45;  // px: an altitude below which the letters have no room
// The letters themselves, unless the triangle is too flat for them.
void labelSides(stage::Drawing&, stage::Point A, stage::Point B, stage::Point C, double size = 22,
                double fromSides = 16);

stage::Item& addHandle(stage::Item& parent, const std::string& name, kit::Ways);

// The apex over a hypotenuse of the length c that runs from A = (0, 0) to B = (c, 0): it lies on
// the circle over AB, in the direction in which a handle lies from the circle's middle.
struct Apex {
    Apex(double c, stage::Point handle);

    double fi;                        // degrees: which way the middle lies from the handle
    stage::Point C;                   // always above AB
    double a, b;                      // px: the legs opposite A and B
    double alfa, beta;                // rad: the angles at A and B
    stage::Point outwardA, outwardB;  // across the squares on a and b, out of the triangle
};

// How fast a proof runs: two buttons, and a figure that walks or runs.
class SpeedControl {
public:
    SpeedControl(stage::Item& proof, stage::Point leftTop);

    static constexpr double atFirst = 20;
    double pomer = atFirst;                                   // the larger, the slower
    double pomerRychlost() const { return atFirst / pomer; }  // how many times as fast as at first

private:
    void nastaveniRychlost();                     // shows how fast it is
    void tlacitkoKlikRychlost(double timesSlow);  // a button is tapped

    stage::Item& card;
    stage::Button &bInterval1, &bInterval2;  // slower, faster
    stage::Item &MCchodec, &MCbezec;         // the figure, walking and running
    double slowestX, fastestX;               // px: between these the figure stands
};

}  // namespace mat_pythagoras
