#include "sims/nuclear/jadro_reakce/nucleon_film.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "sims/nuclear/common/nucleus.h"

namespace jadro_reakce {

using stage::Item;
using stage::Point;

Point placeAt(const Path& path, double frame) {
    const auto next =
        std::find_if(path.begin(), path.end(), [&](auto& stop) { return stop.frame > frame; });
    if (next == path.begin()) return path.front().place;
    if (next == path.end()) return path.back().place;
    const Stop& previous = *std::prev(next);
    const double part = next->motion == Motion::gentle
                            ? stage::smooth(frame, previous.frame, next->frame)
                            : stage::share(frame, previous.frame, next->frame);
    return previous.place + (next->place - previous.place) * part;
}

NucleonFilm::NucleonFilm(int frames, double radius) : Film(frames, {}, false), radius(radius) {
    pose([this](int frame) { show(frame); });
    rule(frames, [this] { stop(); });
}

void NucleonFilm::addNucleon(bool proton, Path path, bool vanishes) {
    Item& item = add("");
    proton ? kit::proton(item.art, {}, radius) : kit::neutron(item.art, {}, radius);
    const int from = path.front().frame;
    const int to = vanishes ? path.back().frame : frames();
    actors.push_back({&item, std::move(path), from, to, 0});
    show(frame());
}

void NucleonFilm::addPicture(stage::Drawing picture, Path path, int from, int to, int fade) {
    Item& item = add("");
    item.art = std::move(picture);
    actors.push_back({&item, std::move(path), from, to, fade});
    show(frame());
}

void NucleonFilm::show(int frame) {
    for (const Actor& a : actors) {
        a.item->moveTo(placeAt(a.path, frame));
        a.item->visible = frame >= a.from && frame <= a.to;
        if (a.fade == 0) continue;
        const double fadeIn = a.from == 1 ? 1 : double(frame - a.from + 1) / a.fade;
        const double fadeOut = a.to == frames() ? 1 : double(a.to - frame + 1) / a.fade;
        a.item->alpha = std::clamp(std::min(fadeIn, fadeOut), 0.0, 1.0);
    }
}

stage::Drawing flash(double r) {
    stage::Drawing art;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFF3C4, 0.9}, {0.4, 0xFFC24D, 0.45}, {1, 0xFF9F2E, 0}},
                             .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r).endFill();
    return art;
}

}  // namespace jadro_reakce
