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

Particles addParticles(stage::Item& holder, double scale, stage::Colour colour) {
    Particles particles;
    for (int k = 0; k < pocetPar; ++k)
        particles.push_back(&holder.add<CparaMotor>("para" + std::to_string(k), scale, colour));
    return particles;
}

void showParticles(const Particles& particles, bool isShown) {
    for (CparaMotor* particle : particles) particle->visible = isShown;
}

void tint(const Particles& particles, stage::Colour colour) {
    for (CparaMotor* particle : particles) particle->tint(colour);
}

Flow::Flow(int frames, Motion motion, Point centre) : Film(frames, {}, false) {
    for (int k = 0; k < pocetPar; ++k) add("MCznacka" + std::to_string(k));
    pose([this, motion = std::move(motion), centre](int frame) {
        for (int k = 0; k < pocetPar; ++k) child(k).moveTo(centre + motion(k, frame));
    });
}

void carry(const Particles& particles, Flow& flow, int frame, double jitter) {
    flow.goTo(frame);
    for (int k = 0; k < pocetPar; ++k)
        particles[k]->moveTo(flow.marker(k) + Point{scatter(jitter), scatter(jitter)});
}

Supply::Supply(const Flow& flow, const stage::Rect& pipe, stage::Colour colour)
    : flow(flow), start(flow.marker(pocetPar - 1).x) {
    for (int k = 0; k < pocetPar; ++k) drawParticle(queue.art, flow.marker(k), colour);
    clip = pipe;
}

void Supply::advance() {
    const double length = queue.bounds().width;
    const double gone = flow.marker(pocetPar - 1).x - start;  // px that the flow has left free
    queue.x = std::min(0.0, gone - length);
    queue.visible = gone > 0;  // before the flow starts, nothing waits behind it
}

double scatter(double from, double to) { return from + (to - from) * stage::random(); }

}  // namespace kit::engine
