// The gas in an engine: particles, and the flows that bring them and take them away.
#pragma once

#include <functional>
#include <vector>

#include "stage/film.h"

namespace kit::engine {

void drawParticle(stage::Drawing&, stage::Point, stage::Colour);

// A particle of gas, coloured as a whole.
class CparaMotor : public stage::Item {
public:
    CparaMotor(double scale, stage::Colour);
    void tint(stage::Colour shade) { colour = stage::ColourChange::tint(shade); }
};
using Particles = std::vector<CparaMotor*>;
constexpr int pocetPar = 20;    // particles of a charge and of a flow
constexpr double rozptyl = 10;  // px that they dance about their places

Particles addParticles(stage::Item& holder, double scale, stage::Colour);  // `para0` to `para19`
void showParticles(const Particles&, bool);
void tint(const Particles&, stage::Colour);

// A flow through a channel: markers `MCznacka0` to `MCznacka19` that move with the frames.
class Flow : public stage::Film {
public:
    // A marker's place in a frame, from `centre`.
    using Motion = std::function<stage::Point(int marker, int frame)>;
    Flow(int frames, Motion, stage::Point centre);

    stage::Point marker(int k) const { return child(k).place(); }
};

// Shows a frame of a flow, with particles at its markers or up to `jitter` px beside them.
void carry(const Particles&, Flow&, int frame, double jitter = 0);

// The next gas: it waits in a level pipe and moves up behind the flow that comes out of it.
class Supply : public stage::Item {
public:
    Supply(const Flow&, const stage::Rect& pipe, stage::Colour);
    void advance();  // to where the flow now is

private:
    const Flow& flow;
    const double start;  // px: where the flow's last particle came from
    stage::Item& queue = add("queue");
};

// At random between two numbers; and so many px at most to each side.
double scatter(double from, double to);
inline double scatter(double sideways) { return scatter(-sideways, sideways); }

}  // namespace kit::engine
