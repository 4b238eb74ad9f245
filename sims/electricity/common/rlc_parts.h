// The three parts of an RLC circuit as one buys them, with their values on them, or as their
// circuit symbols. Each lies along x around its middle, its ends `reach` px from there.
#pragma once

#include <array>

#include "sims/electricity/common/digit_entry.h"
#include "stage/film.h"

namespace kit {

class RlcParts {
public:
    static constexpr double reach = 38;       // px
    static constexpr double coilFoot = 30.5;  // px from the coil's axis down to its second pin

    struct Places {
        stage::Point resistor, coil, capacitor;
        bool foot;  // the coil's right pin is at its foot, not on its axis
    };
    RlcParts(stage::Module& scene, const Places&);

    // The parts show their values: by coloured bands, a code, the number of turns.
    void barevneHodnotyR(double ohms);
    void barevneHodnotyC(const DigitEntry&);
    void barevneHodnotyL(double henry);
    // A tap switches between the part and its symbol.
    void tlacitkoKlikRezistor();
    void tlacitkoKlikKondenzator(const DigitEntry&);
    void tlacitkoKlikCivka();

    stage::Film &MCrezistor, &MCcivka, &MCkondenzator;  // the resistor, the coil, the capacitor

private:
    static constexpr int pocetZavitu = 50, layerCount = 6;  // turns in a layer, layers
    struct Turn {
        stage::Item* item;
        double yy;  // its place in a full layer
    };
    void buildResistor();
    void buildCoil(bool foot);
    void vytvorZavity(const std::array<stage::Item*, layerCount>& layers);
    void udelejZavity(int n);  // so many turns are seen

    bool kondenzatorReal = true;     // not its symbol
    stage::Item& MCkondenzatorText;  // holds the code on the capacitor
    stage::Text& cText;              // that code
    std::array<std::array<Turn, pocetZavitu>, layerCount> turns{};
};

}  // namespace kit
