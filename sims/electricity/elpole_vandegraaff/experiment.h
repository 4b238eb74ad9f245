// What stands beside the generator and is fed by it: the part that all experiments have in common.
#pragma once

#include <memory>
#include <string>

#include "common/view3d.h"
#include "sims/electricity/elpole_vandegraaff/machine.h"
#include "stage/film.h"
#include "stage/time.h"

namespace elpole_vandegraaff {

// What an experiment sees and uses of the scene around it.
class Generator {
public:
    virtual ~Generator() = default;
    bool kreslit = false;                   // the machine runs
    virtual bool showsCharges() const = 0;  // this experiment's charges are shown
    virtual bool pingPong() const = 0;      // the light ball is one, else it conducts
    virtual void tlacitkoBananek(const stage::Touch&) = 0;  // swaps the poles
    virtual void tlacitkoKlikR() = 0;                       // halts the machine
    virtual stage::Sound& bell() = 0;                       // rings on when its experiment has gone
};

// Where an experiment stands on the scene, and how far the machine gives way to it, px.
struct Site {
    stage::Point experiment;
    stage::Point machineOffset = {};
};

// The colours of the cables at an experiment's sockets; one that has a single socket uses the left.
struct Wiring {
    bool leftIsRed, rightIsRed;  // from the upper, positive terminal; else blue, from the lower one
};

// The hair's variants, in the order of their buttons.
struct Hairdo {
    bool hasTwoTufts;
    Wiring wiring;
};
constexpr Hairdo hairdos[] = {{false, {false, false}}, {false, {true, true}},
                              {true, {true, false}},   {true, {false, true}},
                              {true, {true, true}},    {true, {false, false}}};

class Experiment : public stage::Item {
public:
    Experiment(Generator&, std::string itemName, Site);
    const std::string itemName;  // its name on the scene
    const Site site;

    virtual void connect(Wiring) = 0;
    // What the run buttons do to it, besides what they do to the machine.
    virtual void onGreen() {}
    virtual void onYellow() {}
    virtual void onRed() {}
    virtual void onCharges() {}                    // the charges are shown, or no longer
    virtual void onLightBall() {}                  // there is another light ball
    virtual void konec() { akceKresleni.stop(); }  // the experiment is taken away

protected:
    virtual void onFrame() = 0;
    Generator& generator;

private:
    stage::EveryFrame akceKresleni{*this, [this] { onFrame(); }};
};

// --- Sockets and cables

// A banana plug, blue on its first frame and red on its second one; its cable leaves it this way.
// `isSwitch`: a tap on it changes something.
stage::Film& addPlug(stage::Item& parent, const std::string& name, stage::Point socket,
                     stage::Point outward, bool isSwitch = false);
void setPlug(stage::Film&, stage::Point outward, bool isSwitch);
constexpr double plugLength = 45;  // px from the socket to the cable
constexpr stage::Point upperOutward{0.966, 0.259}, lowerOutward{1, 0}, experimentOutward{-1, 0};

// A cable runs from the machine's upper or lower plug to the plug in this socket. Px of the
// experiment.
struct CableEnds {
    stage::Point from, to;
};
CableEnds cableEnds(const Site&, bool isUpper, stage::Point socket);
stage::LineStyle cableLine(bool isUpper, bool isOutline);
void drawCable(stage::Drawing&, const Site&, bool isUpper, stage::Point socket);  // on the table

// A socket of an experiment, with a cable from either terminal; one of the two is seen.
class Supply {
public:
    // `side`: "", "L" or "R", as their names end. The cables lie below what is added after them.
    Supply(stage::Item& experiment, const Site&, const std::string& side, stage::Point socket);
    // The plug, above all that is there already; with the generator, taps on it swap the poles.
    void addPlug(stage::Item& experiment, Generator* = nullptr);
    void connect(bool isRed);

private:
    const std::string side;
    const stage::Point socket;
    stage::Item &MCmodry, &MCcerveny;  // the blue cable, the red one
    stage::Film* MCbananek = nullptr;
};

// --- What they are made of

// A wooden base on the table, around x; its socket lies at its left end.
struct Base {
    double x, width;  // px
    double y = 0;     // px: what it stands on
    stage::Point socket() const { return {x - width / 2 + 20, y - 22}; }
};
void drawBase(stage::Drawing&, Base);
void drawRod(stage::Drawing&, stage::Point bottom, double top, double width, stage::Colour);

// Where a point of hair, paper or wire is seen: x to the right, y down, z towards the viewer.
stage::Point project(kit::Point3);

// Strips of paper that stand out sink slowly, low ones fast: their angle is divided by this in a
// step; `low` from 40 degrees down, `lowest` from 30.
double stripSinking(double angle, double low, double lowest);

// --- The experiments

std::unique_ptr<Experiment> makeTuft(Generator&);
std::unique_ptr<Experiment> makeTwoTufts(Generator&);
std::unique_ptr<Experiment> makeGrids(Generator&);
std::unique_ptr<Experiment> makeFence(Generator&);
std::unique_ptr<Experiment> makeWindWheel(Generator&);
std::unique_ptr<Experiment> makeChargedBall(Generator&);
std::unique_ptr<Experiment> makeBells(Generator&);

}  // namespace elpole_vandegraaff
