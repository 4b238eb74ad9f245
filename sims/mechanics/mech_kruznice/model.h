// A point in uniform circular motion: its period and radius are given, all else follows.
#pragma once

#include "stage/geometry.h"

namespace mech_kruznice {

constexpr double fps = 24;            // frames per second of simulated time
constexpr double R = 180;             // px: the largest circle, which stands for 10 m
constexpr double perioda = 245;       // px: length of one period in the graph
constexpr double maxDraha = 9999.99;  // m: the distance at which a run ends

class Model {
public:
    // What the user sets: the period in hundredths of a second, the radius in px.
    void setPeriod(double slider);
    void setRadius(int px) { r_kruznice = px; }

    double T = 4;        // s: period, in whole tenths
    int r_kruznice = 0;  // px: radius of the drawn path
    double CAS = 0;      // s since the last reset
    double cas = 0;      // rad: angle of the drawn point, within one turn
    double cas1 = 0;     // px that the graph has advanced

    double omega() const { return 2 * stage::pi / T; }                  // 1/s
    double polomer() const;                                             // m: radius
    double rychlost() const { return polomer() * omega(); }             // m/s
    double zrychleni() const { return omega() * omega() * polomer(); }  // m/s^2, to the centre

    // What the readouts show: they count whole hundredths of a second.
    double cas2() const;                                               // s: the time
    double fi(double cas2) const { return 2 * stage::pi * cas2 / T; }  // rad: the angle
    double draha() const { return fi(cas2()) * polomer(); }            // m: the distance covered

    void reset() { CAS = cas = cas1 = 0; }  // back to the start of the motion
    void step();                            // one step of 1/fps s
    bool isAtEnd() const { return draha() > maxDraha; }
    void stopAtEnd();  // back to the last hundredth of a second within that distance
};

}  // namespace mech_kruznice
