// The dew point for a device held upright.
#include "common/turned.h"
#include "sims/thermodynamics/mf_rosny_bod/mf_rosny_bod.h"

namespace mf_rosny_bod {

class VERTmf_rosny_bod_1 : public DewPoint {
public:
    VERTmf_rosny_bod_1() : DewPoint(kit::humidityUpright) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTmf_rosny_bod_1>>("mf_rosny_bod_vert");

}  // namespace mf_rosny_bod
