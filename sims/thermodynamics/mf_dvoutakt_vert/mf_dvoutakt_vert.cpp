// The two-stroke engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_dvoutakt/mf_dvoutakt.h"

namespace mf_dvoutakt {

class VERTmf_dvoutakt_1 : public TwoStroke {
public:
    VERTmf_dvoutakt_1()
        : TwoStroke(
              {{440, 704}, {164, 380}, {{16, 586, 206, 84}, {238, 586, 186, 84}, {370, 530}}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_dvoutakt_1>>("mf_dvoutakt_vert");

}  // namespace mf_dvoutakt
