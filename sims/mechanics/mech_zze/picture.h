// The skier, the hills and the snow.
#pragma once

#include "sims/mechanics/mech_zze/track.h"
#include "stage/film.h"

namespace mech_zze {

// Its skis touch the snow at (0, 0). Frame 1 looks to the right, frame 2 to the left; so do its
// skis `MClyze`, which lie flat on frame 1 and bend with the loop on frame 2.
class MClyzar_5 : public stage::Film {
public:
    MClyzar_5();
    void poloz(bool lezi);  // after a fall

private:
    stage::Item& postava = add("postava");
    stage::Film& MClyze;
};

void nakresliHory(stage::Drawing&, const Trasa&);  // behind all
// The ground with the loop's way up, and the way down, which lies before the skier.
void nakresliTrajektorii(const Trasa&, stage::Drawing& trajektorie, stage::Drawing& oblouk);
void nakresliTreni(stage::Drawing&, stage::Colour);  // a ski that rubs warm, 30 px wide

}  // namespace mech_zze
