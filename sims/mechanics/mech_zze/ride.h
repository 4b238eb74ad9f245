// The skier on the track: speed from the balance of energy, flights over crests, turns where the
// energy is spent, friction, falls.
#pragma once

#include "sims/mechanics/mech_zze/track.h"

namespace mech_zze {

// The sections of the track, in the order in which they are ridden there and back.
enum Usek {
    svah,  // the platform and the three slopes, both ways
    rovinaTam,
    vjezdTam,
    vrchTam,
    sjezdTam,
    rovinaZa,  // flat, loop (entry arc, upper arc, exit arc), flat: to the right
    naRampe,   // both ways
    rovinaZpet,
    sjezdZpet,
    vrchZpet,
    vjezdZpet,
    rovinaPred  // the same to the left
};

enum class Pad { zadny, padaniZoblouku, padaniZEsvahu0, padaniZEsvahu1, padaniZEsvahu2 };

class Jizda {
public:
    explicit Jizda(const Trasa& trasa) : trasa(trasa) { znovuNastav(); }

    void znovuNastav();  // back to the start; what runs runs on
    bool snimek();       // what happens in one frame; false: nothing
    void nakresli();     // one step of the ride
    bool muzeJet() const { return pad == Pad::zadny && !DOJET && !KONEC && !SPADL; }
    double dejVysku(double x) const;  // the track under the skier

    bool kreslit = false;  // it runs
    bool treni = false;    // there is friction

    Point misto;       // px: where the skis touch
    double uhelS;      // degrees: its tilt
    bool vlevo;        // it looks to the left
    double v, vx, vy;  // px/s along the track, and its parts as if moving to the right
    int znamenko;      // 1 to the right, -1 to the left
    double h;          // px above the lowest point
    double EnergieT;   // heat
    Usek POZICE;
    bool skok;   // it flies
    Pad pad;     // it falls
    bool DOJET;  // it creeps to its end
    bool KONEC;  // it has stopped
    bool SPADL;  // it lies

    bool naSmycce() const {
        return (POZICE >= vjezdTam && POZICE <= sjezdTam) ||
               (POZICE >= sjezdZpet && POZICE <= vjezdZpet);
    }
    double nepolohova() const { return trasa.EnergieMax - m * g * h; }  // kinetic energy and heat

private:
    const Kruh& kruh() const;
    double dejUhelR() const;
    double hladina() const { return hMax - vratit; }
    void rozlozRychlost();
    void rychlostZEnergie();
    void jedPoSmycce();
    bool odrazilSe();
    void jedPoTrati();
    void let();
    void dopad();
    void zmenUsek();
    void obrat();
    void zahrej(double d);
    void nastavTreni(double d);
    void zastav(double y);
    void dojetZesvahu();
    void padej();
    void padejVeSmycce();
    void lez(Point kde, double natoceni);

    const Trasa& trasa;
    double uhelR;          // rad: slope of the track under the skier, in the air its tilt
    double vratit;         // px above the scene's lower edge: the highest level that it can reach
    int testovatPoDopadu;  // steps since a landing, 0 for none: no new take-off yet
    bool netocit;          // it has flown past the loop
    int poziceVraceni;     // the zone in which it turned back last
};

}  // namespace mech_zze
