// How long a picture of 1280x800 takes, listing it included.
#include <benchmark/benchmark.h>

#include "stage/paint/picture.h"

using namespace stage;

namespace {

constexpr int width = 1280, height = 800;

// Paints picture after picture; `draw` adds what the frame of this number shows.
template <typename Draw>
void paintFrames(benchmark::State& state, const Draw& draw) {
    Painter painter;
    Pixels screen(width, height);
    int frame = 0;
    const auto next = [&] {
        Picture picture;
        draw(picture, frame++);
        painter.paint(picture, screen);
    };
    next();
    for (auto _ : state) next();
}

Drawing sky() {
    Drawing sky;
    sky.fill(Gradient{
                 .stops = {{0, 0x4080C0}, {1, 0xF0F8FF}}, .box = {0, 0, width, height}, .turn = 90})
        .rect(0, 0, width, height);
    return sky;
}

Drawing ball(double radius) {
    const Rect box{-radius, -radius, 2 * radius, 2 * radius};
    Drawing ball;
    ball.fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, 0xFFFFFF}, {1, 0xC03020}},
                       .box = box,
                       .focus = -0.4})
        .circle(0, 0, radius);
    return ball;
}

Drawing wave(int points, double length) {
    Drawing wave;
    wave.line(0.5, 0x102080).moveTo(0, 0);
    for (int i = 1; i < points; ++i)
        wave.lineTo(i * length / points, 80 * std::sin(i * 0.05) * std::cos(i * 0.011));
    return wave;
}

Transform moved(double x, double y) { return Transform::translation(x, y); }

// Two long curves that move sideways over a hundred small items at rest.
void movingCurves(benchmark::State& state) {
    const Drawing ground = sky(), small = ball(10), curve = wave(980, 1100);
    paintFrames(state, [&](Picture& picture, int frame) {
        picture.draw(ground, {}, {});
        for (int i = 0; i < 100; ++i)
            picture.draw(small, moved(40 + i % 20 * 63, 60 + i / 20 * 170), {});
        picture.draw(curve, moved(60 + frame % 100 * 0.7, 250), {});
        picture.draw(curve, moved(160 - frame % 100 * 0.7, 550), {});
    });
}

void movingDiscs(benchmark::State& state) {
    const Drawing ground = sky(), disc = ball(10);
    paintFrames(state, [&](Picture& picture, int frame) {
        picture.draw(ground, {}, {});
        for (int i = 0; i < 400; ++i) {
            picture.draw(disc,
                         moved(30 + i % 25 * 50 + 9 * std::sin(frame * 0.1 + i),
                               30 + i / 25 * 48 + 9 * std::cos(frame * 0.1 + i)),
                         {});
        }
    });
}

void atRest(benchmark::State& state) {
    const Drawing ground = sky(), small = ball(10), curve = wave(980, 1100);
    paintFrames(state, [&](Picture& picture, int) {
        picture.draw(ground, {}, {});
        for (int i = 0; i < 100; ++i)
            picture.draw(small, moved(40 + i % 20 * 63, 60 + i / 20 * 170), {});
        picture.draw(curve, moved(60, 250), {});
    });
}

// A drawing of 3,000 points that is drawn anew each time.
void points(benchmark::State& state) {
    Drawing points;
    paintFrames(state, [&](Picture& picture, int frame) {
        points.clear();
        for (int i = 0; i < 3000; ++i) {
            points.fill(0x204060)
                .rect(std::fmod(i * 37.31 + frame, width), std::fmod(i * 17.77, height), 1.5, 1.5)
                .endFill();
        }
        picture.draw(points, {}, {});
    });
}

// An orbit that has run for hours and grows by a segment a tick.
void grownTrace(benchmark::State& state) {
    Drawing trace;
    trace.line(1, 0xA02020, 0.6).moveTo(640, 100);
    int n = 0;
    const auto grow = [&] {
        const double angle = ++n * 0.02, r = 300 + 20 * std::sin(angle * 0.0137);
        trace.lineTo(640 + r * std::sin(angle), 400 - r * std::cos(angle));
    };
    while (n < state.range(0)) grow();
    paintFrames(state, [&](Picture& picture, int) {
        grow();
        picture.draw(trace, {}, {});
    });
}

// A soft shadow under a card that is dragged.
void movingShadow(benchmark::State& state) {
    Drawing card;
    card.fill(0x607080).roundRect(0, 0, 300, 200, 12);
    const std::vector<Filter> shadow{
        {.kind = Filter::glowOutside, .blurX = 24, .blurY = 24, .alpha = 0.5}};
    paintFrames(state, [&](Picture& picture, int frame) {
        const Transform place = moved(100 + frame % 200 * 1.3, 100);
        picture.open(1, Blend::normal, shadow, place);
        picture.draw(card, place, {});
        picture.close();
    });
}

}  // namespace

BENCHMARK(movingCurves)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(movingDiscs)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(atRest)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(points)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(grownTrace)->Arg(100)->Arg(100'000)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(movingShadow)->Unit(benchmark::kMillisecond)->UseRealTime();
