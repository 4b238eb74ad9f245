// The skier, the hills and the snow.
#pragma once

#include "sims/mechanics/mech_zze/track.h"
#include "stage/film.h"

namespace mech_zze {

// His skis touch the snow at (0, 0). He looks to the right on frame 1, to the left on frame 2. The
// skis have frames of their own: 1 flat, 2 bent as the loop is.
class Skier : public stage::Film {
public:
    Skier();
    void lay(bool isLying);  // after a fall

private:
    stage::Item& figure = add("figure");
    stage::Film& MClyze;  // the skis
};

void drawMountains(stage::Drawing&, const Track&);  // behind all
// The ground with the loop's way up, and the way down, which lies before the skier.
void nakresliTrajektorii(const Track&, stage::Drawing& trajektorie, stage::Drawing& wayDown);
void drawFriction(stage::Drawing&, stage::Colour);  // a ski that rubs warm, 30 px wide

}  // namespace mech_zze
