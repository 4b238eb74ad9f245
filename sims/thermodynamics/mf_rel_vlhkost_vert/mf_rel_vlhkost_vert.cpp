// Relative humidity for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_rel_vlhkost/mf_rel_vlhkost.h"

namespace mf_rel_vlhkost {

class VERTmf_rel_vlhkost_1 : public RelativeHumidity {
public:
    VERTmf_rel_vlhkost_1() : RelativeHumidity(kit::humidityUpright) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_rel_vlhkost_1>>("mf_rel_vlhkost_vert");

}  // namespace mf_rel_vlhkost
