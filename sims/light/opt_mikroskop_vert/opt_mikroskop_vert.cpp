// The microscope for a device held upright.
#include "common/turned.h"
#include "sims/light/opt_mikroskop/opt_mikroskop.h"

namespace opt_mikroskop {

class VERTopt_mikroskop_1 : public Microscope {
public:
    VERTopt_mikroskop_1()
        : Microscope({.size = {600, 960},
                      .tableY = 520,
                      .microscopeX = 250,
                      .target = {300, 440},
                      .toCloud = 184,
                      .diagramCorner = {18, 544},
                      .diagramWidth = 564,
                      .raysFirst = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTopt_mikroskop_1>>("opt_mikroskop_vert");

}  // namespace opt_mikroskop
