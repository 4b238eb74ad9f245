// Newton's tube for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_newtonova_trubice/gp_newtonova_trubice.h"

namespace gp_newtonova_trubice {

class VERTgp_newtonova_trubice_1 : public NewtonsTubes {
public:
    VERTgp_newtonova_trubice_1()
        : NewtonsTubes({.size = {420, 672}, .firstTube = 78, .benchY = 446, .pump = {250, 548}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_newtonova_trubice_1>>("gp_newtonova_trubice_vert");

}  // namespace gp_newtonova_trubice
