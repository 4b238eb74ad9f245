// The fly's way around the scene: straight lines and arcs between fourteen points, with shortcuts
// at two of them. How far an arc bulges is drawn anew each time she is far away from it.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace mech_rovnovazna {

using stage::Point;

constexpr int pocetBodu = 14;
constexpr double puvRychlost = 8;  // px a frame

// The direction from one place to another, in degrees; 0 where they are the same.
double smerDo(Point odkud, Point kam);
// The point turned about another one, in degrees.
Point dejOtoceni(double stupne, Point, Point stred);

class Chuze {
public:
    Chuze();

    void nakresliTrajektorii();  // draws all bulges anew
    void krok(bool setkani);     // a step of her walk; `setkani`: she is on her way to a body
    void natocMuchu();           // in flight: half way towards where she flies
    void obrat();                // back the way she came, from where she is
    void pokracuj(int usek, bool vpred);  // from the end of this part on

    static const std::array<Point, pocetBodu> body;

    Point misto;                    // of the fly
    Point polohaPred;               // at her last step
    double uhel = 0;                // degrees that she is turned, held in -180 to 180
    double rychlost = puvRychlost;  // px a frame
    bool kreslit = false;           // she walks
    bool TOCENI = false;            // she turns on the spot

private:
    // From one point to the next one. On an arc the way is measured in degrees.
    struct Usek {
        double polomer = 0;  // px; 0: a straight line
        Point stred;         // of the arc; of a line its start
        double zacatek = 0;  // degrees: where the arc begins, the way the line runs
        double delka = 0;    // px or degrees
        int otacka = 1;      // of the arc: 1 clockwise, -1 anticlockwise
        Point naMiste(double urazeno) const;
    };
    Usek kruznice(int k) const;
    int udelejZkratku() const;  // the part that comes next
    void otocSe(bool setkani);

    std::array<Usek, pocetBodu> useky;
    int POZICE = 12;    // the part that she is on
    double POLOHA = 0;  // how far she has come on it
    bool SMER = true;   // forward, towards the greater number
};

}  // namespace mech_rovnovazna
