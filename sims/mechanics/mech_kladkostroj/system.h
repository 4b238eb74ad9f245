// One pulley system with its load and the spring balance that the user pulls.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "sims/mechanics/mech_kladkostroj/members.h"
#include "stage/item.h"

namespace mech_kladkostroj {

constexpr double kolej = 21, vyskaKoleje = 8;  // px: the rail that all systems hang from

class System : public stage::Item {
public:
    explicit System(const Kladkostroj&);

    double sirka() const { return clen.sirka; }
    // Where a ruler stands beside the load, and one at the balance's pointer as the load begins to
    // rise.
    stage::Point uZavazi() const;
    stage::Point uSilomeru() const;
    // Px from there to the ruler's edge, which leaves the arrow of the pull free.
    double vedleTahu() const { return clen.cervena > 30 ? 10 : 17; }

    std::function<void()> onStisk;  // the user takes the balance

private:
    struct Vektor {
        stage::Item* item;
        stage::Item* cara;  // its shaft, whose length is the force
    };

    void postavRam();
    void postavZavazi();
    void postavSilomer();
    Vektor sipka(const std::string& name, stage::Colour, bool nahoru);
    void prodluz(Vektor&, double delka, stage::Colour, bool nahoru);

    stage::Point bod(const std::string& nazev) const;  // of the rope, in own px
    void mouseMOVEsilomer();
    void mouseUPsilomer();
    void nakresliKladkostroj();
    double zaTahem() const;  // px that the balance is past the lift point

    const Kladkostroj& clen;
    bool kliknuto1 = false;                    // the handle is held
    std::map<std::string, stage::Item*> body;  // pulleys and hooks by their short names
    std::map<std::string, double> sirky;       // px: of the pulleys
    std::map<std::string, double> zacatkyY;    // px: where what rises hangs at the start

    stage::Item& ram;
    stage::Item& MCpaprsek1;  // the ropes
    stage::Item& MCzavazi;
    stage::Item& MCsilomer;
    stage::Item& MCstupnice;    // the scale, which hangs on the rope
    stage::Item& MCukazovatko;  // the pointer on the casing: the handle
    Vektor MCvektorRed;
    stage::Item& MCvektorBlue;
    std::vector<Vektor> MCvektorPurple;
};

}  // namespace mech_kladkostroj
