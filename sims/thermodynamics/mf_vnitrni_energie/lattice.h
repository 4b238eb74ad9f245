// A body as its molecules: 27 of them in a cube, each swinging about its place, joined by bonds.
// The warmer the body, the further apart they stand, and the faster and wider they swing.
#pragma once

#include <array>
#include <vector>

#include "common/view3d.h"
#include "stage/item.h"

namespace mf_vnitrni_energie {

constexpr double prirustek = 1.0 / 24;               // s in a frame
constexpr double rychlostMin = 3, rychlostMax = 10;  // rad/s
constexpr double mezeraMin = 80, mezeraMax = 110;    // px
constexpr double lis = 80, lisMin = 30;  // px: from layer to layer, not squeezed, and most squeezed
constexpr double amplitudeMin = 1, amplitudeMax = 10;  // px
constexpr double vzdalenostMax = 400;                  // px: of a flame that isn't there
constexpr double polomer = 10;                         // px: of a molecule
constexpr int radek = 3;                               // molecules along an edge
constexpr int pocetMolekul = radek * radek * radek;    // in all

// What all molecules share.
struct globalniVnitrni {
    double cas = 0;                 // rad: the phase of the swing
    double rychlost = rychlostMin;  // rad/s: how fast it grows
    double mezera = mezeraMin;      // px between molecules along x and z
    double mezeraY = mezeraMin;     // px between the layers, of which 0 is the uppermost one
    bool isSqueezed = false;        // the body lies in the press
    kit::Point3 turn{10, 10, 0};    // degrees: about x, y and z

    kit::Point3 dejSouradnice(kit::Point3 p) const { return kit::dejSouradniceZYX(turn, p); }
};

// A molecule.
struct CmolekulaVnitrniExterni {
    stage::Item* ball;
    int ii, jj, kk;  // its column along x, its layer, its row along z
    double faze;     // rad: how far ahead it is in its swing
    kit::Point3 amplitude{amplitudeMin, amplitudeMin, amplitudeMin};  // px
    double vzdalenost = vzdalenostMax;                                // px from the flame
    double viditelnost = 0;                                           // depth

    kit::Point3 home(const globalniVnitrni&) const;  // px: where it swings about
    void nastav(const globalniVnitrni&);             // places it
};

// A bond.
struct CvazbaVnitrniExterni {
    stage::Item* line;
    int ii, jj;              // its molecules, by their numbers
    double viditelnost = 0;  // depth
};

class Lattice {
public:
    explicit Lattice(stage::Item& MCmolekuly);  // which holds all

    void zmena(const globalniVnitrni&);  // places all and draws the bonds
    void heat(double svicka);            // px that the candle stands beside the body's middle
    void squeeze(double slider);         // the press's slider
    void measureDistance(stage::Point flame, const globalniVnitrni& cold);  // px of the scene
    void cool();  // one frame without the flame
    void calm();  // as it was at first

private:
    void placeBond(CvazbaVnitrniExterni&);
    void sortArrays();
    void drawBond(const CvazbaVnitrniExterni&, const globalniVnitrni&);
    void bendBond(const CvazbaVnitrniExterni&, const globalniVnitrni&, stage::Point from,
                  stage::Point to);

    stage::Item& MCmolekuly;
    std::vector<CmolekulaVnitrniExterni> molecules;
    std::vector<CvazbaVnitrniExterni> bonds;
    std::array<kit::Point3, 3> stredy;  // a molecule's radius along x, y and z, as it is seen
};

}  // namespace mf_vnitrni_energie
