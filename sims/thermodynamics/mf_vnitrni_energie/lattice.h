// A body as its molecules: 27 of them in a cube, each swinging about its place, joined by bonds.
// The warmer the body, the further apart they stand, and the faster and wider they swing.
#pragma once

#include <array>
#include <vector>

#include "common/view3d.h"
#include "stage/item.h"

namespace mf_vnitrni_energie {

constexpr double prirustek = 1.0 / 24;                 // s in a frame
constexpr double rychlostMin = 3, rychlostMax = 10;    // rad/s
constexpr double mezeraMin = 80, mezeraMax = 110;      // px
constexpr double lis = 80;                             // px: from layer to layer, not squeezed
constexpr double amplitudaMin = 1, amplitudaMax = 10;  // px
constexpr double vzdalenostMax = 400;                  // px: of a flame that isn't there
constexpr double polomer = 10;                         // px: of a molecule
constexpr int radek = 3;                               // molecules along an edge
constexpr int pocetMolekul = radek * radek * radek;

struct globalniVnitrni {
    double cas = 0;                  // rad: the phase of the swing
    double rychlost = rychlostMin;   // rad/s: how fast it grows
    double mezera = mezeraMin;       // px between molecules along x and z
    double mezeraY = mezeraMin;      // px between the layers, of which 0 is the uppermost one
    bool stlaceno = false;           // the body lies in the press
    kit::Point3 otoceni{10, 10, 0};  // degrees: otoceniX, otoceniY, otoceniZ

    kit::Point3 dejSouradnice(kit::Point3 p) const { return kit::dejSouradniceZYX(otoceni, p); }
};

struct CmolekulaVnitrniExterni {
    stage::Item* kulicka;
    int ii, jj, kk;  // its column along x, its layer, its row along z
    double faze;     // rad
    kit::Point3 amplituda{amplitudaMin, amplitudaMin, amplitudaMin};  // px
    double vzdalenost = vzdalenostMax;                                // px from the flame
    double viditelnost = 0;                                           // depth

    void nastav(const globalniVnitrni&);
};

struct CvazbaVnitrniExterni {
    stage::Item* cara;
    int ii, jj;              // its molecules
    double viditelnost = 0;  // depth
};

class Mrizka {
public:
    explicit Mrizka(stage::Item& MCmolekuly);

    void zmena(const globalniVnitrni&);        // places all and draws the bonds
    void zahrej(double svicka);                // px that the candle stands beside the body's middle
    void stlac(double posuvnik);               // the press's slider
    void zmerVzdalenost(stage::Point plamen);  // px of the scene
    void chladni();                            // one frame without the flame
    void uklidni();                            // as it was at first

private:
    void nastavVazbu(CvazbaVnitrniExterni&);
    void sortArrays();
    void nakresliVazbu(const CvazbaVnitrniExterni&, const globalniVnitrni&);
    void prohniVazbu(const CvazbaVnitrniExterni&, const globalniVnitrni&, stage::Point od,
                     stage::Point po);

    stage::Item& MCmolekuly;
    std::vector<CmolekulaVnitrniExterni> molekuly;
    std::vector<CvazbaVnitrniExterni> vazby;
    std::array<kit::Point3, 3> stredy;  // a molecule's radius along x, y and z, as it is seen
};

}  // namespace mf_vnitrni_energie
