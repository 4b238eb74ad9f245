// The Galilean telescope: the eyepiece spreads the light and stands before the objective's focus,
// so that what one sees stands upright.
#pragma once

#include "sims/light/common/telescope_diagram.h"

namespace opt_galileo {

class MCvysvetleni_11 : public kit::TelescopeDiagram {
public:
    explicit MCvysvetleni_11(const kit::RayColours&);

private:
    void prepareConstruction() override;
    void nakreslit() override;
    bool growToEyepiece();    // from the objective
    bool growToFirstImage();  // on behind the eyepiece, where no light comes any more
    void colourRays();
    void greyRays();
};

}  // namespace opt_galileo
