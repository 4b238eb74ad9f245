// A point in uniform circular motion: its period and radius are given, all else follows.
#pragma once

namespace mech_kruznice {

constexpr double fps = 24;            // frames per second of simulated time
constexpr double R = 180;             // px: the largest circle, which stands for 10 m
constexpr double perioda = 245;       // px: length of one period in the graph
constexpr double maxDraha = 9999.99;  // m: the path at which a run ends

class Model {
public:
    // What the user sets: the period in hundredths of a second, the radius in px.
    void setPeriod(double slider);
    void setRadius(int px);

    double T = 4;          // s: period, in whole tenths, for the readouts
    double nasobek = 0;    // rad/s: angular speed of the drawing, unrounded
    double omega = 0;      // 1/s
    int r_kruznice = 0;    // px: radius of the drawn path
    double polomer = 0;    // m: radius
    double rychlost = 0;   // m/s
    double zrychleni = 0;  // m/s2, towards the centre

    double CAS = 0;    // s since the last reset
    double cas2 = 0;   // s, in hundredths: the time of the readouts
    double cas = 0;    // rad: angle of the drawn point, within one turn
    double cas1 = 0;   // px that the graph has advanced
    double draha = 0;  // m: path, as of the last picture

    double fi() const;  // rad turned since the reset, over all turns
    void reset();       // back to the start of the motion
    void step();        // one step of 1/fps s
    bool isAtEnd() const { return draha > maxDraha; }
    void stopAtEnd();  // back to the last hundredth of a second within the path's end
};

}  // namespace mech_kruznice
