// The voltameter: three tubes joined below. Gas gathers at the tops of the outer ones and pushes
// their water out into the middle one, whose bulb takes it up.
//
// Px of its own, from the bench up.
#pragma once

#include "stage/item.h"

namespace elkap_rozkladne {

// What a charge has done to the water: one part of oxygen on the left, two of hydrogen on the
// right.
struct Levels {
    double left;  // px: the heights of the columns
    double right;
    double middle;
    bool isInBulb;  // the middle one has reached the bulb
    double angle;   // degrees below the bulb's middle: there the water's surface meets its glass
};
Levels levelsAt(double NABOJ);  // the charge: px of hydrogen

constexpr double pitch = 36;           // from the middle tube to each outer one
constexpr double columnY = -34;        // where the outer columns begin
constexpr double middleColumnY = -81;  // the middle one, over a piece of tube that is always full
constexpr double electrodeY = -62;     // the electrodes' upper ends: bubbles start here
constexpr double terminalY = -20;      // where their leads come out below
constexpr double bulbRadius = 42.2 / 2;

class Voltameter : public stage::Item {
public:
    Voltameter();
    void show(const Levels&);
    // How far a bubble rises to the surface.
    double leftRise() const { return L.aboveElectrode(); }
    double rightRise() const { return R.aboveElectrode(); }

private:
    struct Column {
        stage::Item &water, &surface;
        void show(double height) const;
        double aboveElectrode() const;
    };
    Column addColumn(const char* water, const char* surface, double x, double bottomY);
    void nalevame(double angle);  // fills the bulb

    stage::Item& gas = add("gas");  // what gathers above the outer columns
    const Column L = addColumn("MCvodaDoleL", "MCvodaNahoreL", -pitch, columnY);
    const Column R = addColumn("MCvodaDoleR", "MCvodaNahoreR", pitch, columnY);
    const Column C = addColumn("MCvodaDoleC", "MCvodaNahoreC", 0, middleColumnY);
    stage::Item& MCnalevka = add("MCnalevka");            // the water in the bulb
    stage::Item& MCpaprsek = MCnalevka.add("MCpaprsek");  // its pen draws that water
    stage::Item& electrodes = add("electrodes");

public:
    stage::Item& MCbublinyL = add("MCbublinyL");  // bubbles
    stage::Item& MCbublinyR = add("MCbublinyR");

private:
    stage::Item& glass = add("glass");
};

}  // namespace elkap_rozkladne
