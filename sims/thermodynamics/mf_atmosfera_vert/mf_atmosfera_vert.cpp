// The layers of the atmosphere for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_atmosfera/mf_atmosfera.h"

namespace mf_atmosfera {

class MCatmosfera_1 : public Atmosfera {
public:
    MCatmosfera_1()
        : Atmosfera({.velikost = {600, 960},
                     .posuvnik = 24,
                     .palec = 40,
                     .nazvy = 210,
                     .letOd = 130,
                     .letDo = 580,
                     .balon = 366,
                     .polarniZare = 450,
                     .karta = {4, 898, 592, 58},
                     .ciselnik = {28, 906, 126, 42},
                     .teplota = {316, 912},
                     .tlak = {520, 912},
                     .pismo = 24,
                     .logo = {530, 380},
                     .svisle = true}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<MCatmosfera_1>>("mf_atmosfera_vert");

}  // namespace mf_atmosfera
