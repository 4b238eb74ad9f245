// The voltameter: three tubes joined below. Gas gathers at the tops of the outer ones and pushes
// their water out into the middle one, whose bulb takes it up.
//
// Px of its own, from the bench up.
#pragma once

#include "stage/item.h"

namespace elkap_rozkladne {

// What a charge has done to the water: one part of oxygen on the left, two of hydrogen on the
// right.
struct Hladiny {
    double vlevo;  // px: the heights of the columns
    double vpravo;
    double uprostred;
    bool vNalevce;  // the middle one has reached the bulb
    double uhel;    // degrees below the bulb's middle at which the water's edge lies there
};
Hladiny hladiny(double NABOJ);

constexpr double roztec = 36;          // from the middle tube to each outer one
constexpr double pata = -34;           // where the outer columns begin
constexpr double pataUprostred = -81;  // the middle one, over a piece of tube that is always full
constexpr double elektroda = -62;      // the electrodes' upper ends: bubbles start here
constexpr double svorka = -20;         // where their leads come out below
constexpr double polomerNalevky = 42.2 / 2;

class Hoffman : public stage::Item {
public:
    Hoffman();
    void ukaz(const Hladiny&);
    // How far a bubble rises to the surface.
    double vyskaVlevo() const { return L.odElektrody(); }
    double vyskaVpravo() const { return R.odElektrody(); }

private:
    struct Sloupec {
        stage::Item &voda, &hladina;
        void ukaz(double vyska) const;
        double odElektrody() const;
    };
    Sloupec sloupec(const char* voda, const char* hladina, double x, double pata);
    void nalevame(double uhel);

    stage::Item& plyny = add("plyny");  // what gathers above the outer columns
    const Sloupec L = sloupec("MCvodaDoleL", "MCvodaNahoreL", -roztec, pata);
    const Sloupec R = sloupec("MCvodaDoleR", "MCvodaNahoreR", roztec, pata);
    const Sloupec C = sloupec("MCvodaDoleC", "MCvodaNahoreC", 0, pataUprostred);
    stage::Item& MCnalevka = add("MCnalevka");
    stage::Item& MCpaprsek = MCnalevka.add("MCpaprsek");
    stage::Item& elektrody = add("elektrody");

public:
    stage::Item& MCbublinyL = add("MCbublinyL");
    stage::Item& MCbublinyR = add("MCbublinyR");

private:
    stage::Item& sklo = add("sklo");
};

}  // namespace elkap_rozkladne
