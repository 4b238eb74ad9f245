#include "common/photon.h"

#include <algorithm>
#include <string>
#include <utility>

namespace kit {

namespace {

constexpr double timeStep = 1.0 / 24;  // s: a frame

// A drawn wave is so many wavelengths long, within these px: neither a blot nor a snake. Only a
// longer row of dots makes it longer.
constexpr double waves = 2.5, shortest = 24, longest = 60;  // px

constexpr int pieces = 16;          // of the wave; where it fades, each is paler than the next
constexpr double fading = 0.3;      // the part of its length that fades at either end
constexpr double pointsAWave = 19;  // that the line is drawn through

}  // namespace

Photon::Photon(const Wave& wave) : wave(wave) {
    finger = stage::Finger::through;
    for (int i = 0; i < wave.dots; ++i) {
        stage::Item& dot = add("MCfoton" + std::to_string(i));
        dot.add("MCbarvaFoton").art.fill(0xFFFFFF).circle(0, 0, 0.3).endFill();
        dots.push_back(&dot);
    }
}

void Photon::zmenaVlny(stage::Colour colour, double spacing) {
    shade = colour;
    gap = spacing;
    for (std::size_t i = 0; i < dots.size(); ++i) {
        (wave.upright ? dots[i]->y : dots[i]->x) = double(i) * spacing;
        dots[i]->child(0).colour = stage::ColourChange::tint(colour);
    }
    pen.clear();
}

void Photon::vlnit(double time) {
    for (std::size_t i = 0; i < dots.size(); ++i) {
        (wave.upright ? dots[i]->x : dots[i]->y) =
            wave.amplitude * std::sin(wave.speed * (time - double(i) * timeStep));
        dots[i]->visible = i == 0 || double(i) * std::abs(gap) < unrolled;
    }
    drawWave(time);
}

// Through the dots' places and on, as the same sine.
void Photon::drawWave(double time) {
    pen.clear();
    const double phase = wave.speed * timeStep;  // rad from a dot to the next one
    const double lambda = 2 * stage::pi / phase * std::abs(gap);
    const double row = double(dots.size() - 1) * std::abs(gap);
    const double length =
        std::min(std::max(std::clamp(waves * lambda, shortest, longest), row), unrolled);
    if (!(length > 0 && lambda > 0)) return;

    const auto place = [&](double way) {  // px behind the first dot
        const double across =
            wave.amplitude * std::sin(wave.speed * time - 2 * stage::pi * way / lambda);
        const double along = std::copysign(way, gap);
        return wave.upright ? stage::Point{across, along} : stage::Point{along, across};
    };
    const double piece = length / pieces;
    const int steps = int(std::ceil(piece / lambda * pointsAWave));
    const auto draw = [&](double width, stage::Colour colour, double opacity) {
        double before = 0;
        for (int i = 0; i < pieces; ++i) {
            const double middle = (i + 0.5) / pieces;
            const double seen = std::min({middle / fading, (1 - middle) / fading, 1.0});
            if (std::exchange(before, seen) != seen) {  // paler or darker: a line of its own
                pen.line({.width = width,
                          .colour = colour,
                          .alpha = opacity * seen,
                          .cap = stage::Cap::flat});
                pen.moveTo(place(i * piece));
            }
            for (int k = 1; k <= steps; ++k) {
                pen.lineTo(place((i + double(k) / steps) * piece));
            }
        }
    };
    // A pale rim, by which dark colours are seen on dark grounds; between short waves it must end.
    draw(std::min(3.0, 0.3 * lambda), 0xFFFFFF, 0.6);
    draw(1.2, shade, 1);
}

}  // namespace kit
