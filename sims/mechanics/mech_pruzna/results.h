// The results window: a drawer with the numbers of the last collision, its momenta as arrows laid
// head to tail, and the shares of its kinetic energy.
#pragma once

#include "sims/mechanics/mech_pruzna/model.h"
#include "stage/controls/button.h"
#include "stage/film.h"

namespace srazka {

class Vysledky : public stage::Item {  // MCtabulka
public:
    explicit Vysledky(Druh);

    void pis(const std::string& pole, const std::string& text);
    void pisHmotnost(int i, double hmotnost);
    void pisRychlost(const std::string& pole, double rychlost);
    void vynuluj();  // the speeds

    // After a collision: the coins as they are now, and their speeds before.
    void vytvorTabulku(const std::array<Mince, 2>&, double v1, double v2);

private:
    void postavKartu();
    void postavUdaje();
    void postavGrafy();
    void postavUcho();
    void pisVzorec(const char* vzorec, stage::Point, double velikost, stage::Colour);

    using Dvojice = std::array<double, 2>;  // a quantity of coin 1 and of coin 2

    // Heights of a pair of momentum arrows, px from the top of the results.
    struct Rady {
        double spolecna;      // for arrows of one direction
        double horni, dolni;  // for arrows against each other
    };

    void pisHybnosti(const std::string& p1, const std::string& znamenko, const std::string& p2,
                     Dvojice);
    double nakresliHybnosti(const char* const (&jmena)[2], Dvojice, double naPx, const Rady&);
    void nakresliKotu(const std::string& jmeno, stage::Colour, stage::Point hrot, double delka,
                      bool vlevo);
    void nakresliEnergie(const std::string& jmeno, double podil, stage::Colour prvni,
                         stage::Colour druha);
    double delkaKot() const { return druh == Druh::pruzna ? 385 : 306; }      // px
    double delkaSloupcu() const { return druh == Druh::pruzna ? 385 : 463; }  // px

    const Druh druh;
    stage::Item &MCtabulka2, &MCvysledek;  // the open drawer and its contents
    stage::Button& Bvysledek;
};

}  // namespace srazka
