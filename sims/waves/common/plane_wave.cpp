#include "sims/waves/common/plane_wave.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/soft_ground.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

constexpr double largestArc = 25;  // px: then the arcs begin anew

WaveBand::WaveBand(stage::Item& scene, const std::string& name, bool mirrored, stage::Colour colour)
    : item(scene.add(name)),
      MCcelo(item.add("MCcelo")),
      direction(mirrored ? 1 : -1),
      colour(colour) {
    item.finger = stage::Finger::through;
    const stage::Gradient band{.stops = {{0, colour, 0}, {1, colour, 0.35}},
                               .box = {-90, 0, 90, 1}};
    item.art.fill(band)
        .rect(-90, direction < 0 ? -frontLength : 0, 90, frontLength)
        .endFill()
        .line(2.5, colour)
        .moveTo(0, 0)
        .lineTo(0, direction * frontLength)
        .noLine();
    MCcelo.art.line(1.25, colour, 0.5).moveTo(0, 0).lineTo(0, direction * frontLength).noLine();
}

// The arcs only hint at the wavelets, and grow more slowly than the wave goes on.
double WaveBand::nextArc(double arc, stage::Point step) {
    const double next = arc + std::sqrt(step.x * step.x + step.y * step.y / 4) / 2;
    return next >= largestArc ? 0 : next;
}

void WaveBand::start(stage::Point from) {
    item.moveTo(from);
    item.alpha = travelled = 0;
}

void WaveBand::grow(stage::Point step) {
    constexpr double fadeIn = 60;  // px: long screens show where the wave starts, so it fades in
    travelled += distance({}, step);
    item.alpha = stage::share(travelled, 0, fadeIn);
    arc = nextArc(arc, step);
    MCcelo.x = -arc;
    item.pen.clear();
    item.pen.line(1.25, colour, 0.8);
    for (double part : {0.25, 0.5, 0.75})  // they touch the front, as the large ones do
        item.pen.arc(-arc, direction * part * frontLength, arc, -90, 90);
    item.pen.noLine();
}

Wavelets::Wavelets(stage::Item& scene, stage::Colour colour) {
    for (std::size_t i = 0; i < circles.size(); ++i) {
        const std::string n = std::to_string(i + 1);
        circles[i] = &scene.add("MCvlnaTvorba" + n);
        middles[i] = &scene.add("MCstred" + n);
        circles[i]
            ->art.line({.width = 1.25, .colour = colour, .alpha = 0.75, .scales = false})
            .circle(0, 0, 50)
            .noLine();
        middles[i]->art.fill(palette::ink).circle(0, 0, 2.5).endFill();
        circles[i]->finger = middles[i]->finger = stage::Finger::through;
    }
}

void Wavelets::hide() {
    for (std::size_t i = 0; i < circles.size(); ++i)
        circles[i]->visible = middles[i]->visible = false;
}

void Wavelets::show(std::size_t i, stage::Point middle, double radius) {
    circles[i]->visible = middles[i]->visible = true;
    circles[i]->moveTo(middle);
    middles[i]->moveTo(middle);
    circles[i]->setSize(2 * radius, 2 * radius);
}

void Wavelets::fade(double alpha) {
    for (std::size_t i = 0; i < circles.size(); ++i) circles[i]->alpha = middles[i]->alpha = alpha;
}

// A steep wave comes from above the picture, a flat one from its left.
double ticksToBoundary(stage::Point P, stage::Point step, double theta) {
    return theta >= 45
               ? std::floor(P.y / step.y) + 1
               : std::floor((P.x + frontLength * std::sin(stage::radians(theta))) / step.x) + 1;
}

stage::Item& addRay(stage::Item& scene, const std::string& name, stage::Point P, bool arrives,
                    double distance) {
    stage::Item& ray = scene.add(name);
    ray.moveTo(P);
    ray.art.line(1.5, palette::softInk).moveTo(0, 0).lineTo(0, -beyond).noLine();
    stage::Drawing arrow;
    arrowHead(arrow, palette::softInk, arrives ? 90 : -90, 13);
    ray.art.add(arrow, stage::at(0, arrives ? -distance : -distance - 13));
    ray.finger = stage::Finger::through;
    return ray;
}

stage::Item& addAngleMark(stage::Item& scene, const std::string& name, stage::Point P,
                          stage::Colour ground) {
    stage::Item& mark = scene.add(name);
    mark.moveTo(P);
    mark.finger = stage::Finger::through;
    softGround(mark.add("symbol"), ground);
    return mark;
}

// The middle of an angle's letter: inside the arc, or beyond it as far out as the lines leave room
// for it, or beside the ray where they never do. Degrees, px.
static stage::Point letterPlace(double normal, double ray, double radius) {
    constexpr double room = 26;       // px between the lines, for the widest letter
    constexpr double farthest = 112;  // px: there the ray's arrow begins
    const auto towards = [](double angle) { return stage::polar(1, stage::radians(angle)); };
    const double angle = std::abs(ray - normal), needed = room / stage::radians(angle);
    if (needed > farthest) {
        const double outward = ray > normal ? 90 : -90;  // from the ray away from the normal
        return towards(ray) * (0.75 * radius) + towards(ray + outward) * (room / 2);
    }
    return towards((normal + ray) / 2) *
           (angle >= 40 ? 0.66 * radius : std::max(needed, radius + 14));
}

void drawAngle(stage::Item& item, double normal, double ray, const std::string& symbol,
               stage::Colour colour) {
    constexpr double radius = 52, size = 20;
    stage::Drawing& letter = item.get<stage::Item>("symbol").pen;
    letter.clear();
    item.pen.clear();
    if (normal == ray) return;
    item.pen.line(2, colour);
    item.pen.arc(0, 0, radius, std::min(normal, ray), std::max(normal, ray)).noLine();
    const double width = stage::formulaWidth(symbol, size);
    const stage::Point middle = letterPlace(normal, ray, radius);
    letter.add(stage::formula(symbol, size, colour),
               stage::at(middle.x - width / 2, middle.y - 0.6 * size));
}

void drawBoundary(stage::Module& scene, stage::Point P, stage::Colour above, stage::Colour below) {
    stage::Drawing& art = scene.backdrop;
    art.fill(above).rect(-beyond, -beyond, 2 * beyond, beyond + P.y).endFill();
    art.fill(below).rect(-beyond, P.y, 2 * beyond, beyond).endFill();
    art.line(2, palette::ink).moveTo(-beyond, P.y).lineTo(beyond, P.y).noLine();
    dashed(art, {P.x, 14}, {P.x, scene.size.height - 14},
           {.width = 1.25, .colour = palette::softInk}, {.dash = 8, .gap = 5});
}

}  // namespace kit
