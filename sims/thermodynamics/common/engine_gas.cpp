#include "sims/thermodynamics/common/engine_gas.h"

#include "stage/device.h"

namespace kit::engine {

using stage::Point;

void drawParticle(stage::Drawing& art, Point p, stage::Colour colour) {
    constexpr double r = 4.2;  // px
    stage::Gradient cloud{.kind = stage::Gradient::radial, .box = {p.x - r, p.y - r, 2 * r, 2 * r}};
    cloud.stops = {{0, colour}, {0.42, colour, 0.95}, {0.55, colour, 0.4}, {1, colour, 0}};
    art.fill(cloud).circle(p, r).endFill();
}

CparaMotor::CparaMotor(double scale, stage::Colour colour) {
    drawParticle(art, {}, 0xFFFFFF);
    setScale(scale);
    tint(colour);
}

void showParticles(const Particles& particles, bool isShown) {
    for (CparaMotor* particle : particles) particle->visible = isShown;
}

void spread(const Particles& particles, const stage::Rect& charge, double jitter) {
    constexpr int columnCount = 4, rowCount = 5;
    for (int k = 0; k < pocetPar; ++k)
        particles[k]->moveTo(
            charge.x + k / rowCount * charge.width / (columnCount - 1) + scatter(jitter),
            charge.y + k % rowCount * charge.height / (rowCount - 1) + scatter(jitter));
}

Flow::Flow(int frames, Motion motion, Point centre) : Film(frames, {}, false) {
    for (int k = 0; k < pocetPar; ++k) add("MCznacka" + std::to_string(k));
    pose([this, motion = std::move(motion), centre](int frame) {
        for (int k = 0; k < pocetPar; ++k) child(k).moveTo(centre + motion(k, frame));
    });
}

void carry(const Particles& particles, const Flow& flow, double jitter) {
    for (int k = 0; k < pocetPar; ++k)
        particles[k]->moveTo(flow.marker(k) + Point{scatter(jitter), scatter(jitter)});
}

Supply::Supply(const Flow& flow, const stage::Rect& pipe, stage::Colour colour)
    : flow(flow), start(flow.marker(pocetPar - 1).x) {
    for (int k = 0; k < pocetPar; ++k) drawParticle(queue.art, flow.marker(k), colour);
    clip = pipe;
}

void Supply::advance() {
    const double length = queue.bounds().width, gone = flow.marker(pocetPar - 1).x - start;
    queue.x = std::min(0.0, gone - length);
}

Point alongPath(const std::vector<Point>& path, double px) {
    for (std::size_t i = 1; i < path.size(); ++i) {
        const double segment = distance(path[i - 1], path[i]);
        if (px < segment)
            return path[i - 1] + (path[i] - path[i - 1]) * (std::max(px, 0.0) / segment);
        px -= segment;
    }
    return path.back();
}

double pathLength(const std::vector<Point>& path) {
    double length = 0;
    for (std::size_t i = 1; i < path.size(); ++i) length += distance(path[i - 1], path[i]);
    return length;
}

double scatter(double from, double to) { return from + (to - from) * stage::random(); }

}  // namespace kit::engine
