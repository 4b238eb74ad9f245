// The rotary engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_wankel/mf_wankel.h"

namespace mf_wankel {

class VERTmf_wankel_1 : public Wankel {
public:
    VERTmf_wankel_1()
        : Wankel({{720, 1152},
                  {440, 470},
                  {{21, 939, 365, 149}, {407, 939, 292, 149}, {639, 772}, 1.77}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_wankel_1>>("mf_wankel_vert");

}  // namespace mf_wankel
