// The microscope for a device held upright.
#include "common/turned.h"
#include "sims/light/opt_mikroskop/opt_mikroskop.h"

namespace opt_mikroskop {

class VERTopt_mikroskop_1 : public Mikroskop {
public:
    VERTopt_mikroskop_1()
        : Mikroskop({.velikost = {600, 960},
                     .stul = 520,
                     .mikroskop = 250,
                     .cil = {300, 500},
                     .kSlunci = 200,
                     .vysvetleni = {18, 544},
                     .sirkaVysvetleni = 564,
                     .paprskyNapred = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTopt_mikroskop_1>>("opt_mikroskop_vert");

}  // namespace opt_mikroskop
