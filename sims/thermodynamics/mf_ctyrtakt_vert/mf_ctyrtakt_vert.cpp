// The four-stroke engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_ctyrtakt/mf_ctyrtakt.h"

namespace mf_ctyrtakt {

class VERTmf_ctyrtakt_1 : public FourStroke {
public:
    VERTmf_ctyrtakt_1()
        : FourStroke(
              {{440, 704}, {251, 488}, {{16, 586, 212, 92}, {242, 586, 182, 92}, {372, 314}, 1.1}},
              {.left = 208}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_ctyrtakt_1>>("mf_ctyrtakt_vert");

}  // namespace mf_ctyrtakt
