// The four-stroke engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

namespace mf_ctyrtakt {

class VERTmf_ctyrtakt_1 : public FourStroke {
public:
    VERTmf_ctyrtakt_1()
        : FourStroke(
              {{400, 640}, {200, 424}, {{16, 526, 196, 84}, {222, 526, 162, 84}, {332, 250}}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_ctyrtakt_1>>("mf_ctyrtakt_vert");

}  // namespace mf_ctyrtakt
