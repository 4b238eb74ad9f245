// Perfectly inelastic collision: two coins slide on as one, the smaller lying on the larger.
#include "sims/mechanics/mech_pruzna/scene.h"

namespace srazka {

class Nepruzna : public Srazka {
public:
    Nepruzna() : Srazka(Druh::nepruzna) {}
};
const stage::Registration nepruzna = stage::simulation<Nepruzna>("mech_nepruzna");

}  // namespace srazka
