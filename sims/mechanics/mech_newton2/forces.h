// The force diagram: five arrows, drawn while the cart stands at its start.
#pragma once

#include "sims/mechanics/mech_newton2/model.h"
#include "stage/item.h"

namespace mech_newton2 {

class Sily {
public:
    explicit Sily(stage::Item& scene);

    // Where the arrows start: the cart's front, the load's hook and its bottom, in px of the scene.
    struct Mista {
        double vozik, nosic, spodek, kladka, nosnik;
    };
    void zmenSily(const Model&, const Mista&);
    void ukaz(bool nakladu, bool odporu);  // the load's and the string's; the table's

private:
    struct Sila {
        Sila(stage::Item& scene, const char* cara, const char* kota, const char* napis,
             const char* znacka, stage::Colour, stage::Point smer, bool odHrotu,
             stage::Point odsazeni = {}, double vpred = 0);
        void nakresli(stage::Point misto, double delka);
        void ukaz(bool) const;

        stage::Item &cara, &kota, &napis;  // shaft, head, label
        const stage::Colour barva;
        const stage::Point smer;  // a unit vector
        const bool odHrotu;       // the shaft's place is its tip, else its tail
        const double vpred;       // px: drawn so far ahead, clear of what stands at its tail
    };
    Sila tiha, vlakno, vlakno2, treni, tlak;
};

}  // namespace mech_newton2
