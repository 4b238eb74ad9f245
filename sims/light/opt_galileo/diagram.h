// The Galilean telescope: the eyepiece spreads the light and stands before the objective's focus,
// so that what one sees stands upright.
#pragma once

#include "sims/light/common/telescope.h"

namespace opt_galileo {

class MCvysvetleni_11 : public kit::Vysvetleni {
public:
    explicit MCvysvetleni_11(kit::Dalekohled&);
    void nakreslit() override;

private:
    void kresleni() override;
    bool kOkularu();        // from the objective
    bool kPrvnimuObrazu();  // on behind the eyepiece, where no light comes any more
    void barvy();
    void sede();
};

}  // namespace opt_galileo
