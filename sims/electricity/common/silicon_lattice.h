// A square piece of a silicon crystal, seen from a side: each atom is bound to its four neighbours
// by two strands, and each strand carries an electron that one of the two gave. The atoms tremble,
// neighbours against each other.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "common/room.h"
#include "stage/item.h"

namespace kit {

// How the atoms of a flat lattice tremble, from -1 to 1 along each of its axes: neighbours against
// each other, by a clock that gains a little from one atom to the next.
stage::Point trembling(double cas, int ordinal, double frequency = 1);
constexpr double trembleStep = 1.0 / 240;  // rad of the clock
constexpr double trembleAmplitude = 2;     // px, as a rule

// An electron at its place on a strand. Its two pictures may be moved; `MCdira`, a hole, is hidden
// at first.
class BondElectron : public stage::Item {
public:
    explicit BondElectron(int ordinal);
    const int ordinal;  // 4 * its atom + 0 to 3: towards the next row, column, the previous ones
    stage::Item &MCdira, &MCelektron;
};

class LatticeAtom : public stage::Item {
public:
    using MakeElectron = std::function<std::unique_ptr<BondElectron>(int ordinal)>;
    LatticeAtom(int ordinal, const MakeElectron&);

    const int ordinal;                       // 5 * column + row
    double amplitude = 1;                    // how far it swings, in parts of the usual
    double frequency = 1;                    // how fast; odd, so that neighbours stay opposed
    stage::Item &MCpod, &MCatom, &MCnad;     // strands below the atom, its picture, strands above
    std::array<BondElectron*, 4> electrons;  // `MCelektron0` to `MCelektron3`
};

class SiliconLattice {
public:
    static constexpr int rows = 5, columns = 5;
    static constexpr int pocetAtomu = rows * columns;
    static constexpr double polomerAtom = 16;      // px
    static constexpr double mrizkaKonstanta = 90;  // px: half the way to a neighbour

    // On an item whose origin is the lattice's middle.
    explicit SiliconLattice(stage::Item& MCatomy, LatticeAtom::MakeElectron = {});
    LatticeAtom& addAtom();  // the next one, above all that is there; 25 in all

    void vypocitejodstupy();                        // shows it as the view has turned
    void otoc();                                    // the atoms move on, and the strands with them
    stage::Point place(const BondElectron&) const;  // from the lattice's middle
    ViewHandle::Settings handle() const;            // how its view is turned, at the lower left

    double otoceniX = -65, otoceniZ = 20;  // degrees: the view
    double cas = 0;                        // rad: the clock of the swings
    std::vector<LatticeAtom*> atoms;

private:
    // Where an atom rests, from the lattice's middle.
    stage::Point home(int column, int row) const {
        return vzdalenistiX * (column - columns / 2) + vzdalenistiY * (row - rows / 2);
    }
    void placeAtoms();            // where they are now, and their strands
    void nakresli(LatticeAtom&);  // its strands

    stage::Item& MCatomy;
    LatticeAtom::MakeElectron makeElectron;
    stage::Point vzdalenistiX, vzdalenistiY;  // px: to the next column, to the next row
    std::array<stage::Point, 4> bondOffset;   // px: where strands begin on an atom's rim
};

}  // namespace kit
