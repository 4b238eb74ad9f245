// The skier stays where he is; snow, snowmen and clouds move up the slope past him, 5 px a frame
// for each m/s. A snowball may push him, and a mogul ends a run that gets too fast.
#pragma once

#include <array>

#include "sims/mechanics/mech_rovina/model.h"
#include "stage/item.h"
#include "stage/text.h"

namespace mech_rovina {

constexpr double SIRKA = 550, VYSKA = 550;          // px: the largest slope
constexpr double CELASIRKA = 900, CELAVYSKA = 900;  // px: where the scenery moves and wraps
constexpr double MAXV = 40;                         // m/s: above it he may crash
constexpr double pxNaSnimek = CELASIRKA / 3 / 60;   // for each m/s

class Krajina {
public:
    Krajina(stage::Item& pozadi, stage::Item& naSvahu, stage::Item& popredi, const Model&);

    // `kdo`: where clouds come back from, 1 from below the scene, 2 from its left.
    void umisti(stage::Point stred, int kdo);
    void ukaz(bool);  // clouds and snowmen
    void posun(double u, stage::Point MC_X);
    void posunMraky(double u);
    stage::Point poSvahu(double px) const;  // a step up the slope

    bool prijelaKoule(double u, double lyzarX);  // one frame of its approach
    void rozprskniKouli();
    void zmenMuldu(double oVysku, double oSirku);  // hidden once it is flat

    bool MRAKY = true;
    unsigned SNEHULAK = 1;  // the number of the current snowman
    stage::Item &MCkoule, &MCmulda;
    stage::Item& MCsnih1;

private:
    void umistiMrak(int i, bool nahodne);
    void novySnehulak(stage::Point kde, double nejvic);
    void natocRozmer(stage::Item&, double oVysku, double oSirku) const;

    const Model& model;
    stage::Item &MCsnih2, &jamky;
    std::array<stage::Item*, 3> MCmrak;
    stage::Item& MCsnehulak;
    stage::Text& poradi;
    stage::Point START_SNIH;
    double posunJamek = 0;  // px: the snow's hollows go on while its strips come back
    int KDO = 2;
    unsigned KOLIK_SNEHULAK = 0;  // times that the snow came back since the last snowman
};

}  // namespace mech_rovina
