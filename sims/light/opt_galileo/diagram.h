// The Galilean telescope: the eyepiece spreads the light and stands before the objective's focus,
// so that what one sees stands upright.
#pragma once

#include "sims/light/common/telescope.h"

namespace opt_galileo {

class MCvysvetleni_11 : public kit::TelescopeDiagram {
public:
    explicit MCvysvetleni_11(kit::Telescope&);
    void nakreslit() override;

private:
    void kresleni() override;
    bool growToEyepiece();    // from the objective
    bool growToFirstImage();  // on behind the eyepiece, where no light comes any more
    void colourRays();
    void greyRays();
};

}  // namespace opt_galileo
