// A diverging lens: its image is always upright, smaller, and on the object's side.
#include "sims/light/common/lens.h"

namespace opt_rozptylka {
namespace {

class DivergingLens : public stage::Module {
public:
    DivergingLens() : Module(kit::RayDiagram::sceneSize) { lens.diagram.enter(); }

private:
    kit::Lens lens{*this, {.converges = false, .margin = 15}};
};

}  // namespace

const stage::Registration here = stage::simulation<DivergingLens>("opt_rozptylka");

}  // namespace opt_rozptylka
