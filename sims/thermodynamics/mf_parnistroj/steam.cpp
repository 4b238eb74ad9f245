#include "sims/thermodynamics/mf_parnistroj/steam.h"

#include <cmath>

namespace mf_parnistroj {

using stage::Point;

Point alongPath(const Path& path, double share) {
    double length = 0;
    for (std::size_t i = 1; i < path.size(); ++i) length += stage::distance(path[i - 1], path[i]);
    double remaining = share * length;
    for (std::size_t i = 1; i < path.size(); ++i) {
        const double segment = stage::distance(path[i - 1], path[i]);
        if (remaining <= segment)
            return path[i - 1] + (path[i] - path[i - 1]) * (remaining / segment);
        remaining -= segment;
    }
    return path.back();
}

stage::Film& Flow::addPuff(stage::Item& scene, const std::string& name, const Path& path,
                           const PuffLook& look, double ahead) {
    double length = 0;
    for (std::size_t i = 1; i < path.size(); ++i) length += stage::distance(path[i - 1], path[i]);
    const double spacing = 1.5 * look.radius / length;  // of the three balls of a puff
    const auto draw = [=, n = frameCount](stage::Drawing& art, int frame) {
        const double front = (frame - 1.0) / n;
        for (int i = 2; i >= 0; --i) {
            if (front < i * spacing) continue;
            const Point p = alongPath(path, front - i * spacing);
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
