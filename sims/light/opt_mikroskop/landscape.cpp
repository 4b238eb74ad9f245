// The microscope for a screen on its long side.
#include "sims/light/opt_mikroskop/opt_mikroskop.h"

namespace opt_mikroskop {
namespace {

class Naleh : public Mikroskop {
public:
    Naleh()
        : Mikroskop({.velikost = {960, 600},
                     .stul = 510,
                     .mikroskop = 370,
                     .cil = {470, 400},
                     .kSlunci = 300,
                     .vysvetleni = {556, 284},
                     .sirkaVysvetleni = 388}) {}
};

}  // namespace

const stage::Registration here = stage::simulation<Naleh>("opt_mikroskop");

}  // namespace opt_mikroskop
