// Two rails run apart and upwards. A double cone that lies on them rolls towards their high end
// wherever its middle sinks on the way there: the wider apart the rails, the thinner is the cone
// where they carry it. A cylinder always rolls down.
//
// Lengths in px, time in s, angles in radians. The rails meet at the origin and run along -y; x
// runs along the axis of the body, z points down to the floor z = 0.
#pragma once

#include <cmath>

namespace mech_teziste {

constexpr double prirustek = 1.0 / 24;  // s: the step

constexpr double delkaDeska = 415;    // of a rail, seen from above
constexpr double vyskaDeska1 = 46;    // of its top at the near end
constexpr double maxVyska = 70;       // that the far end rises at most above the near one
constexpr double tloustkaDeska = 11;  // of a rail
constexpr double tloustkaTyce = 2;    // a post is so many rails wide

constexpr double polomer = 46;  // of the cones' common base, and of the cylinder
constexpr double vyska = 270;   // of both bodies, from end to end
inline const double spicatost = std::atan(polomer / (vyska / 2));  // half the angle at a cone's tip

// Where the cone, thin as it is beside its tip, meets the near posts.
inline const double zaverKuzel =
    -polomer - tloustkaDeska + (vyska / 2 - tloustkaTyce * tloustkaDeska) * std::tan(spicatost);
constexpr double cylinderStop = -polomer - tloustkaDeska;

struct Model {
    // What is set.
    double rozpeti = 220;  // between the rails' far ends
    int vyskaDeska2 = 80;  // of the rails' top at the far end
    bool KUZEL = true;     // the double cone, not the cylinder

    // The rails.
    double uhelOdklon;  // of each one from the middle line
    double uhelSklon;   // their slope along the middle line
    double DRAHAx;      // the length of that line, seen from above

    // The run. A position is the y of the body's middle.
    double cas = 0;
    bool hasEnded = false;  // it has arrived, or can't move at all
    // The cone's position now and at the start, and half its acceleration towards the far end: in a
    // time t it comes zrychleniKuzel t^2 far.
    double polohaKUZEL = 0, startKUZEL = 0, zrychleniKuzel = 0;
    // The same of the cylinder, towards the near end.
    double polohaVALEC = 0, startVALEC = 0, zrychleniValec = 0;
    bool canMove() const { return (KUZEL ? zrychleniKuzel : zrychleniValec) != 0; }

    Model() { zmenaParametru(); }
    void zmenaParametru();  // back to the start, on rails as they are set now
    void step();

    // The settings at which the middle of the cone neither sinks nor rises.
    double criticalHeight() const;
    double criticalSpread() const;

    // The body that is shown: where its middle is, and how far it has turned.
    double position() const { return KUZEL ? polohaKUZEL : polohaVALEC; }
    double middleZ() const;
    double uhelKUZEL() const;
    double uhelVALEC() const;

private:
    double dejVyskuTeziste(double position) const;  // z of the cone's middle, from that at y = 0
    double sesupKUZEL(double position) const;       // how much lower it lies for being thin there
    double maxPoloha() const;                       // from the near end to the far stop
    void placeCone();
    void placeCylinder();

    double sklonKuzel = 0;  // of the way of the cone's middle, down towards the far end
};

}  // namespace mech_teziste
