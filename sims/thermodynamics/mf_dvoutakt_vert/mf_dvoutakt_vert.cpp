// The two-stroke engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_dvoutakt/mf_dvoutakt.h"

namespace mf_dvoutakt {

class VERTmf_dvoutakt_1 : public TwoStroke {
public:
    VERTmf_dvoutakt_1()
        : TwoStroke(
              {{450, 720}, {259, 430}, {{16, 598, 212, 92}, {242, 598, 192, 92}, {380, 542}, 1.1}},
              {.left = 214, .right = 146}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_dvoutakt_1>>("mf_dvoutakt_vert");

}  // namespace mf_dvoutakt
