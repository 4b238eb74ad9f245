// The torsion wave machine: 61 rods on two wires. Half-waves run along it at one speed, turn round
// at its ends and add up where they meet. Each is a rigid half sine; nothing is integrated.
#pragma once

#include <array>
#include <vector>

#include "sims/waves/common/wave_machine.h"

namespace kv_velmor {

constexpr stage::SceneSize sceneSize{640, 400, 20};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr int pocetKyvadel = 61;                             // the rods, 0 at the left end
constexpr double utlum = 0.8;  // of a sum of two angles that turn one way

// Of a half-wave that keeps its size (x1).
constexpr double perioda = 1;                     // s: T
constexpr double lambda = 20;                     // rods
constexpr double rychlost = lambda / perioda;     // rods a second, of every half-wave
constexpr double maxUhel = 25 * stage::pi / 180;  // rad: its crest

// px of the model, whose axes are told in kv_velmor.cpp
constexpr double vyska = 100;        // of the rods' axis above the board
constexpr double vyskaRozjezd = 60;  // of the posts that guide the end drives
constexpr double rozpeti = 60;       // from the axis to the middle of a rod's ball
constexpr double presahRozjezd = 6;  // a ring that has let go falls until it is so near its post
constexpr double tloustkaDeska = 7;  // the board, the stands' sides, between the two wires

// What drives an end rod while its half-waves are sent: a handle with a ring around the rod.
struct Drive {
    double holdTime = 0;    // s: so long it holds the rod
    double ringDepth = 36;  // px of the ring below its rod
};

// What all parts of the machine share.
struct globalniVelmor {
    double cas = 0;                                 // s
    bool kreslit = false;                           // it runs
    bool PEVNYzacatek = false, PEVNYkonec = false;  // the left, the right end is fixed
    Drive leftDrive, rightDrive;

    kit::View view{-66, -30, {320, 280}};
    kit::Visibility shown;   // after its balls come the front ones alone
    double barStrength = 1;  // the bars' opacity
};

using RodTurns = std::array<double, pocetKyvadel>;  // rad

// One half-wave. It runs to the far end, comes back, and so on without end.
class CvlnaVelmor {
public:
    // It starts `posun` seconds after the run; phase 0 turns the rods to angles below 0, pi to
    // angles above.
    CvlnaVelmor(const globalniVelmor&, double posun, double faze, double multiple, bool dopredu);
    const RodTurns& dejVychylky();  // now

    const double posun;  // s
    double faze;         // rad
    bool dopredu;        // from the left end to the right one

private:
    void dejDopredu();  // a pass to the right
    void dejDozadu();   // and one to the left
    void pass(bool isFixed);
    double turnAt(int i, double elapsed) const;
    double& turnOf(int i) { return vychylky[dopredu ? i : pocetKyvadel - 1 - i]; }

    const globalniVelmor& state;
    const double perioda, lambda;  // s, rods
    // A long one crosses the machine in one and a half periods, which turns it over: turn it back.
    const int oprava;
    double zacatek;  // s: when it set out from the end where it was last
    int pocet = 0;   // how often it has turned round
    RodTurns vychylky{};
};

// Adds them up, in their order. Without any the rods stay as they are.
void addUp(std::vector<CvlnaVelmor>& VLNY, RodTurns& turns);

}  // namespace kv_velmor
