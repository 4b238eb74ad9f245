// The resonance of an air column for a device held upright.
#include "common/turned.h"
#include "sims/waves/kv_rezonance/kv_rezonance.h"

namespace kv_rezonance {

class VERTkv_rezonance_1 : public Resonance {
public:
    VERTkv_rezonance_1()
        : Resonance({.size = {250, 400},
                     .tubeX = 72,
                     .reservoirX = 148,
                     .tubeWidth = 48,
                     .label = {6, 186}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTkv_rezonance_1>>("kv_rezonance_vert");

}  // namespace kv_rezonance
