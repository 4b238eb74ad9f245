// The ski track: a start platform, three slopes whose corners the user moves, a flat with a loop,
// and a ramp. Lengths in px, y downward.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace mech_zze {

using stage::Point;

constexpr double sceneWidth = 640, sceneHeight = 400;
constexpr int pocet = 3;                                   // handles that set heights
constexpr std::array<double, pocet> pozice{80, 140, 200};  // x of the handles
constexpr double zacatek = 230, konec = 520;               // x where the flat begins and ends
constexpr double stredKruznic = (zacatek + konec) / 2;     // x of the loop's axis
constexpr double loopFrom = 240, loopTo = 510;             // x of the loop's handle at its ends
constexpr double hMax = 400;                               // y from which heights are counted up
constexpr double rampa = 350;                              // px: the height of the start
constexpr double lyzarW = 26;                              // width of the skier
constexpr Point start{lyzarW / 2, hMax - rampa};
constexpr double g = 130, m = 1;  // px/s^2, kg; energies are in kg px^2/s^2

struct Circle {
    Point centre;
    double r = 1;
};

// A rounded corner: an arc from one leg to the next.
struct Corner {
    Point T1, T2;  // where the arc meets the incoming and the outgoing leg
    Circle circle = {};
    bool skok = false;     // a crest, not a dip
    bool vPrimce = false;  // the legs lie in one line: no arc

    double heightAt(double x) const;  // y of the track at x
};

struct Track {
    std::array<double, pocet> handles{200, 200, 340};  // y of the handles
    int Rdole = 57, Rnahore = 39;  // radii of the loop's lower arcs and of its upper one

    double rovina = 0;              // y of the flat
    std::array<Corner, 4> corners;  // at the three handles and at the foot of the ramp
    std::array<double, 5> uhly{};   // rad: how the straight pieces slope, the flat fourth
    std::array<Circle, 3> loop;     // its entry arc, upper arc and exit arc
    double zeme = 0;                // y of the lowest point
    // The first valley's bottom, the top of the hump after it (none: the same).
    Point lokMinimum, lokMaximum;
    double EnergieMax = 0;  // the potential energy at the start

    void setLoop(double x);  // the radii: the farther right the loop's handle, the larger
    void nastavTrasu();      // all the rest, from the heights and the radii

    double zacatekKruhu1() const { return loop[0].centre.x; }  // x where the loop is entered
    double konecKruhu2() const { return loop[2].centre.x; }    // and left
    double dejVysku(double x) const;                           // y of the track, the loop left out
    // x where the track has the point's height, to the left of it.
    double dejPoziciNaSvahu(Point) const;
    int dejPozici(double x) const;  // the zone between valley, hump, loop and ramp, from the left

private:
    void findExtremes();
};

}  // namespace mech_zze
