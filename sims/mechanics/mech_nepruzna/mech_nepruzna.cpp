// Perfectly inelastic collision: two coins slide on as one, the smaller lying on the larger.
#include "sims/mechanics/mech_pruzna/scene.h"

namespace collision {

class Inelastic : public CollisionScene {
public:
    Inelastic() : CollisionScene(Kind::inelastic) {}
};
const stage::Registration inelastic = stage::simulation<Inelastic>("mech_nepruzna");

}  // namespace collision
