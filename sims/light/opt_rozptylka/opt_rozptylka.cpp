// A diverging lens: its image is always upright, smaller, and on the object's side.
#include "sims/light/common/lens.h"

namespace opt_rozptylka {
namespace {

class Rozptylka : public stage::Module {
public:
    Rozptylka() : Module({kit::RayDiagram::maxX, kit::RayDiagram::maxY}) { cocka.diagram.vrat(); }

private:
    kit::Cocka cocka{*this, false, 15};
};

}  // namespace

const stage::Registration here = stage::simulation<Rozptylka>("opt_rozptylka");

}  // namespace opt_rozptylka
