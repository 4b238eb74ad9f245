// Elastic collision: two coins bounce off each other.
#include "sims/mechanics/mech_pruzna/scene.h"

namespace srazka {

class Pruzna : public Srazka {
public:
    Pruzna() : Srazka(Druh::pruzna) {}
};
const stage::Registration pruzna = stage::simulation<Pruzna>("mech_pruzna");

}  // namespace srazka
