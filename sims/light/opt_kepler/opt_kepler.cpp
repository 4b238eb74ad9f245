// The Keplerian telescope: two lenses show a far thing larger and upside down.
#include <cmath>

#include "common/backdrop.h"
#include "sims/light/common/telescope.h"
#include "sims/light/opt_kepler/diagram.h"
#include "sims/light/opt_kepler/saucer.h"

namespace opt_kepler {
namespace {

using stage::Drawing;
using stage::Point;

constexpr Point target{492, 80};  // px: the middle of the objective
constexpr Point start{104, 38};   // px: where the saucer sets out
constexpr double flight = 100;    // px that it flies to the right
constexpr double gap = 16;        // px from the rays' ends to the marks
constexpr double amplituda = 20;  // px: of its way up and down
// The cone of light below it grows by this factor a tick, up to the largest scale, and shrinks
// again.
constexpr double pulse = 1.02;
constexpr double largestCone = 2.5;

void drawSign(Drawing& art) {
    art.fill(0xFFFFFF).ellipse(0, 0.14, 0.62, 0.2).path("M-0.28 0C-0.28 -0.5 0.28 -0.5 0.28 0Z");
    art.endFill();
}

const kit::TelescopeDetails keplerian{
    .rychlost = 20,
    .zastavit = 800,
    .target = target,
    .colours = {0xFFFF00, 0xFFCC00, 0xFFFFFF, 0x99CCFF, 0x99CCFF},
    .flatter = 0.02,
    .posunScroll = 0.2,
    .turnsAt = 1.0 / 3,
    .button = "tlacitkoUFO",
    .drawSign = drawSign,
};

class Kepler : public kit::Telescope {
public:
    Kepler();

private:
    void moveFigure(bool moves) override { moves ? MCufo.play() : MCufo.stop(); }
    void advance() override;
    void turnMarks() override;
    void pulseCone();
    void addSky();

    double zvetseni = pulse;  // of the cone, in the next tick

    stage::Film& MCufo = add<stage::Film>("MCufo", saucerFrames, drawSaucer);
    // The cone of light and its place below the saucer; the marks for the miles to the telescope.
    stage::Item &docasny = MCufo.add("docasny"), &MCkuzel = docasny.add("MCkuzel");
    stage::Item &MCskryt1 = add("MCskryt1"), &MCskryt2 = add("MCskryt2");
    MCvysvetleni_1& MCvysvetleni = add<MCvysvetleni_1>("MCvysvetleni", details.colours);
};

Kepler::Kepler() : Telescope(keplerian) {
    addSky();
    setIndex(MCufo, 0);
    MCufo.moveTo(start);
    docasny.y = saucerHeight - 3;
    drawCone(MCkuzel.art);
    for (stage::Item* mark : {&MCskryt1, &MCskryt2}) kit::drawBreakLines(mark->art);
    MCskryt1.moveTo(target.x - posun - gap, target.y - 22);
    begin(MCufo, MCvysvetleni);
}

void Kepler::addSky() {
    kit::space(*this);
    // Steps by parts of the golden ratio scatter the stars evenly and without a pattern.
    for (int i = 1; i <= 220; ++i) {
        const double x = std::fmod(i * 0.7548776662, 1) * 1400 - 380;
        const double y = std::fmod(i * 0.5698402910, 1) * 400 - 250;
        const double r = 0.4 + 0.8 * std::pow(std::fmod(i * 0.618034, 1), 4);
        backdrop.fill(0xFFFFFF, 0.3 + 0.4 * r).circle(x, y, r).endFill();
    }
    kit::drawLand(*this, 0x1B2C44, 0x1D3330);
}

// To and fro along one curve: the time runs backwards on the way back.
void Kepler::advance() {
    MCufo.x += details.rychlost * prirustek;
    if (MCufo.x > start.x + flight)
        prirustek = -1 / size.framesPerSecond;
    else if (MCufo.x < start.x)
        prirustek = 1 / size.framesPerSecond;
    MCufo.y = start.y + amplituda * std::sin(cas);
    pulseCone();
}

void Kepler::pulseCone() {
    MCkuzel.setScale(MCkuzel.scaleX * zvetseni);
    if (MCkuzel.scaleX > largestCone)
        zvetseni = 1 / pulse;
    else if (MCkuzel.scaleX <= 1)
        zvetseni = pulse;
}

void Kepler::turnMarks() {
    const double direction = std::atan(arrivingSlope());
    MCskryt1.rotation = MCskryt2.rotation = 180 + stage::degrees(direction);
    MCskryt2.visible = posun1 >= gap;
    MCskryt2.moveTo(MCufo.x + (posun1 + gap) * std::cos(direction),
                    MCufo.y + posun1 * std::sin(direction));
}

const stage::Registration here = stage::simulation<Kepler>("opt_kepler");

}  // namespace
}  // namespace opt_kepler
