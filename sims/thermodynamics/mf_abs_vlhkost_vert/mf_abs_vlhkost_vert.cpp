// Absolute humidity for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_abs_vlhkost/mf_abs_vlhkost.h"

namespace mf_abs_vlhkost {

class VERTmf_abs_vlhkost_1 : public AbsoluteHumidity {
public:
    VERTmf_abs_vlhkost_1() : AbsoluteHumidity(kit::humidityUpright) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_abs_vlhkost_1>>("mf_abs_vlhkost_vert");

}  // namespace mf_abs_vlhkost
