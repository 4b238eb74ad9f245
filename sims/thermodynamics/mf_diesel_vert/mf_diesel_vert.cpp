// The diesel engine for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_diesel/mf_diesel.h"

namespace mf_diesel {

class VERTmf_diesel_1 : public Diesel {
public:
    VERTmf_diesel_1()
        : Diesel({{520, 832},
                  {227, 524},
                  {{14, 694, 240, 98}, {266, 694, 240, 98}, {444, 636}, 1.15}}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_diesel_1>>("mf_diesel_vert");

}  // namespace mf_diesel
