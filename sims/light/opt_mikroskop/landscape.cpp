// The microscope for a screen on its long side.
#include "sims/light/opt_mikroskop/opt_mikroskop.h"

namespace opt_mikroskop {
namespace {

class Landscape : public Microscope {
public:
    Landscape()
        : Microscope({.size = {960, 600},
                      .tableY = 510,
                      .microscopeX = 370,
                      .target = {470, 400},
                      .toCloud = 300,
                      .diagramCorner = {556, 284},
                      .diagramWidth = 388}) {}
};

}  // namespace

const stage::Registration here = stage::simulation<Landscape>("opt_mikroskop");

}  // namespace opt_mikroskop
