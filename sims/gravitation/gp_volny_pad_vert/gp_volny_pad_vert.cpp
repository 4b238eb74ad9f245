// Free fall for a device held upright.
#include "common/turned.h"
#include "sims/gravitation/gp_volny_pad/gp_volny_pad.h"

namespace gp_volny_pad {

class VERTgp_volny_pad_1 : public FreeFall {
public:
    VERTgp_volny_pad_1() : FreeFall({.size = {400, 640}, .stopwatch = {114, 440}, .towerX = 0}) {}
};

const stage::Registration upright =
    stage::simulation<kit::Turned<VERTgp_volny_pad_1>>("gp_volny_pad_vert");

}  // namespace gp_volny_pad
