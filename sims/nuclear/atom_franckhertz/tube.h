// The electrons in the tube: from the cathode they are accelerated towards the grid, lose what they
// have gained whenever it is 4.9 eV, and are braked on their way on to the anode.
#pragma once

#include <array>
#include <cstddef>
#include <vector>

#include "stage/film.h"

namespace atom_franckhertz {

// Where the discs of the tube stand.
constexpr stage::Point cathodeMiddle{70, 172}, gridMiddle{288, 114}, anodeMiddle{381, 89};
constexpr double polomer = 48;  // px: of the discs
// A disc's lead leaves its lowest point and comes through the glass below it.
constexpr stage::Point lowest{13, 48}, belowGlass{13, 61};  // px from its middle
constexpr stage::Colour leadColour = 0x8FA3B5;              // of leads that don't go to the plus

// A point of the discs' space, turned about x, then about z; degrees.
stage::Point dejTransformace(double x, double y, double z, double tilt, double turn);

class Tube {
public:
    explicit Tube(stage::Item& scene);  // draws the tube too

    void zmena(double U);  // V
    void nakresli();       // one frame

private:
    struct Electron {
        // Its looks before the grid and after it.
        stage::Film *before, *behind;
        double xx, yy;      // px: where it starts
        double uhel;        // rad: its way to the anode
        double vzdalenost;  // px to the anode
        double mrizka;      // px to the grid

        int zpozdeni = 0;        // frames that it still waits
        bool zaMrizkou = false;  // it is behind the grid
        int cas = 0;             // frames of the present stretch of its way
        double draha = 0;        // hundredths of the way to the anode
        double urazeno = 0;      // the same where the present stretch began
        double rychlost = 0;     // hundredths a frame, at the grid
        bool naraz = false;      // it has just hit an atom
        std::array<bool, 3> canCollide{true, true, true};  // in each zone, once

        double s() const { return draha * 0.01 * vzdalenost; }  // px from the start
    };
    void addDiscs(stage::Item& scene);
    void addElectron(int index, double a, double b);  // px on the discs
    void beforeGrid(Electron&);
    void behindGrid(Electron&);
    void collide(Electron&);
    void toStart(Electron&, int delay);
    void placeElectron(const Electron&);

    std::vector<Electron> electrons;
    // Their indices in the order in which they set out: nearest the middle of the cathode first.
    std::vector<std::size_t> zamichane;
    stage::Item *MCelektrony1, *MCelektrony2;  // those before the grid, those behind it

    double U = 0;                          // V
    int pocetPovolenych = 0;               // electrons that may set out
    int pocetPozic = 0;                    // zones of collisions
    std::array<double, 3> poziceNarazu{};  // as parts of the way to the grid
    double zrychleni = 1;                  // hundredths a frame squared
    double zpomaleni = 0;                  // the same behind the grid, where they are braked
};

}  // namespace atom_franckhertz
