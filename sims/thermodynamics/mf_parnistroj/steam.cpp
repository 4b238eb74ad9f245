#include "sims/thermodynamics/mf_parnistroj/steam.h"

#include <cmath>

namespace mf_parnistroj {

using stage::Point;

stage::Film& Flow::addPuff(stage::Item& scene, const std::string& name, const Path& path,
                           const PuffLook& look, double ahead) {
    const double pxInFrame = kit::pathLength(path) / frameCount;
    const auto draw = [=](stage::Drawing& art, int frame) {
        for (int i = 2; i >= 0; --i) {  // the three balls of a puff
            const double px = pxInFrame * (frame - 1) - 1.5 * look.radius * i;
            if (px < 0) continue;
            const Point p = kit::alongPath(path, px);
            art.fill(look.colour, 1 - 0.25 * i).circle(p, look.radius * (1 - 0.22 * i)).endFill();
        }
    };
    auto& film = scene.add<stage::Film>(name, frameCount, draw, false);
    puffs.push_back({&film, ahead});
    show();
    return film;
}

void Flow::advance(double rychlost) {
    snimek += rychlost / 100;
    if (snimek > frameCount) snimek = 1;
    show();
}

void Flow::show() {
    for (const Puff& puff : puffs) {
        const double f = snimek + puff.ahead;
        puff.film->goTo(int(f > frameCount ? std::fmod(f, frameCount) + 1 : f));
    }
}

}  // namespace mf_parnistroj
