// The fly's way around the scene: straight lines and arcs between fourteen points, with shortcuts
// at two of them. How far an arc bulges is left to chance each time she is far away from it.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace mech_rovnovazna {

using stage::Point;

constexpr int pocetBodu = 14;      // points
constexpr double puvRychlost = 8;  // px a frame: her usual speed

// The direction from one place to another, in degrees; 0 where they are the same.
double directionTo(Point from, Point to);
// The point turned about another one, in degrees.
Point dejOtoceni(double angle, Point, Point centre);

class Walk {
public:
    Walk();

    void startAnew();        // from where she left her way, back and with other bulges
    void step(bool toBody);  // a step of her walk; `toBody`: she is on her way to a body
    void natocMuchu();       // in flight: turns her half way towards where she flies
    void turnBack();         // back the way she came, from where she is
    void goOn(int part, bool isForward);  // from the end of this part on

    static const std::array<Point, pocetBodu> points;

    Point place;                    // of the fly
    Point polohaPred;               // at her last step
    double angle = 0;               // degrees that she is turned, held in -180 to 180
    double rychlost = puvRychlost;  // px a frame
    bool kreslit = false;           // she walks
    bool TOCENI = false;            // she turns on the spot

private:
    // From one point to the next one. On an arc the way is measured in degrees.
    struct Part {
        double radius = 0;  // px; 0: a straight line
        Point centre;       // of the arc; of a line its start
        double from = 0;    // degrees: where the arc begins, the way the line runs
        double length = 0;  // px or degrees
        int turn = 1;       // of the arc: 1 clockwise, -1 anticlockwise
        Point placeAfter(double covered) const;
    };
    void nakresliTrajektorii();  // all bulges anew, by chance
    Part kruznice(int k) const;  // this part, its bulge by chance
    int udelejZkratku() const;   // the part that comes next
    void turnRound(bool toBody);

    std::array<Part, pocetBodu> parts;
    int POZICE = 12;    // the part that she is on
    double POLOHA = 0;  // how far she has come on it
    bool SMER = true;   // forward, towards the greater number
};

}  // namespace mech_rovnovazna
