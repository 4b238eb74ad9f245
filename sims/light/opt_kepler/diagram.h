// The Keplerian telescope: the eyepiece gathers the light and stands behind the objective's focus,
// so that what one sees is upside down.
#pragma once

#include "sims/light/common/telescope.h"

namespace opt_kepler {

class MCvysvetleni_1 : public kit::Vysvetleni {
public:
    explicit MCvysvetleni_1(kit::Dalekohled&);
    void nakreslit() override;

private:
    void kresleni() override;
    bool kPrvnimuObrazu();  // from the objective
    bool kOkularu();
};

}  // namespace opt_kepler
