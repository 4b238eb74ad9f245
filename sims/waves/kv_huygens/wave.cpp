#include "sims/waves/kv_huygens/wave.h"

#include <algorithm>

#include "stage/numbers.h"

namespace kv_huygens {

using stage::Item;
using stage::Point;

namespace {

// px that the front is beyond the cycle's start, and so the radius of each wavelet.
double growth(int f) { return GPrumer / 2 * (f - 1) / (cycleFrames - 1); }

}  // namespace

Wave::Wave(Item& carrier, const WaveKind& kind, std::function<void(int)> nextCycle)
    : carrier(carrier),
      kind(kind),
      cycle(carrier.add<stage::Film>(kind.cycle, cycleFrames, stage::Film::Draw{}, false)),
      base(carrier.add(kind.base)),
      growing(carrier.add(kind.growing)),
      nextCycle(std::move(nextCycle)) {
    for (int f = 2; f <= cycleFrames; ++f) {
        cycle.rule(f, [this, f] { showFrame(f); });
        looks[f]
            .line(1, stage::mix(kind.colour, 0xFFFFFF, 0.4), 0.9)
            .circle(0, 0, growth(f))
            .noLine();
    }
    cycle.visible = base.visible = growing.visible = false;
}

void Wave::startCycle(int n) {
    cycle.goPlay(2);
    removeWavelets();
    const bool isVisible = n >= 5;
    if (kind.shape == Shape::circle) {
        for (int i = 0; i < n; ++i) addWavelet(2 * stage::pi * i / n, isVisible);
        return;
    }
    const double side = kind.shape == Shape::right ? 1 : -1;
    for (int i = 1; i < n / 2.0; ++i)
        addWavelet(2 * stage::pi * stage::rounded(side * (i - n / 4.0)) / n, isVisible);
}

void Wave::showFrame(int f) {
    if (f == 2) {
        for (Item* front : {&base, &growing}) {
            front->moveTo(centre);
            front->visible = true;
            front->alpha = alpha;
            drawFront(*front, radius);
        }
        return;
    }
    drawFront(growing, radius + growth(f));
    for (Item* wavelet : wavelets) wavelet->art = looks[f];
    if (f < cycleFrames) return;
    radius += GPrumer / 2;
    nextCycle(nextCount());
}

int Wave::nextCount() const {
    const double n = stage::rounded(kind.density * GNasobek * 2 * stage::pi * radius / GPrumer);
    return n < 5 ? 4 : int(std::min(n, double(GMaxPocetVln)));
}

void Wave::drawFront(Item& front, double r) const {
    front.pen.clear();
    // A breath of light around it, for where it has grown pale.
    for (const auto& [width, alpha] : {std::pair{7.0, 0.35}, std::pair{3.0, 1.0}}) {
        front.pen.line(width, kind.colour, alpha);
        if (kind.shape == Shape::circle) {
            front.pen.circle(0, 0, r);
        } else {
            const double from = kind.shape == Shape::right ? -90 : 90;
            front.pen.arc(0, 0, r, from, from + 180);
        }
    }
    front.pen.noLine();
}

// The angle is counted from the front's middle.
void Wave::addWavelet(double angle, bool isVisible) {
    const Point way = stage::polar(radius, angle);
    // Below the balloon, as the fronts are.
    Item& wavelet =
        carrier.putAt(carrier.indexOf(growing) + 1, std::make_unique<Item>(), kind.wavelet);
    wavelet.moveTo(centre + Point{kind.shape == Shape::left ? -way.x : way.x, way.y});
    wavelet.art = looks[2];
    wavelet.alpha = alpha;
    wavelet.visible = isVisible;
    wavelets.push_back(&wavelet);
}

void Wave::removeWavelets() {
    for (Item* wavelet : wavelets) wavelet->leave();
    wavelets.clear();
}

void Wave::halt() {
    Start = false;
    cycle.stop();
}

void Wave::finish() {
    Start = false;
    removeWavelets();
    radius = 0;
    cycle.goTo(1);
    base.visible = growing.visible = false;
}

}  // namespace kv_huygens
