// Elastic collision: two coins bounce off each other.
#include "sims/mechanics/mech_pruzna/scene.h"

namespace collision {

class Elastic : public CollisionScene {
public:
    Elastic() : CollisionScene(Kind::elastic) {}
};
const stage::Registration elastic = stage::simulation<Elastic>("mech_pruzna");

}  // namespace collision
