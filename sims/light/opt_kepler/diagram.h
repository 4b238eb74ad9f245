// The Keplerian telescope: the eyepiece gathers the light and stands behind the objective's focus,
// so that what one sees is upside down.
#pragma once

#include "sims/light/common/telescope_diagram.h"

namespace opt_kepler {

class MCvysvetleni_1 : public kit::TelescopeDiagram {
public:
    explicit MCvysvetleni_1(const kit::RayColours&);

private:
    void prepareConstruction() override;
    void nakreslit() override;
    bool growToFirstImage();  // from the objective
    bool growToEyepiece();
};

}  // namespace opt_kepler
