// The rotary engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_wankel/mf_wankel.h"

namespace mf_wankel {

class VERTmf_wankel_1 : public Wankel {
public:
    VERTmf_wankel_1()
        : Wankel({{690, 1104},
                  {436, 450},
                  {{20, 900, 350, 143}, {390, 900, 280, 143}, {612, 740}, 1.7}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_wankel_1>>("mf_wankel_vert");

}  // namespace mf_wankel
