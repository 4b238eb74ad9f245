// A wave as a front that grows, and as the small circles that its points send out: the next front
// is what touches them all. In a cycle, eleven frames long, the front moves on by 10 px.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "stage/film.h"

namespace kv_huygens {

constexpr double GPrumer = 20;     // px: across a wavelet at the end of a cycle
constexpr int GMaxPocetVln = 400;  // wavelets
constexpr int cycleFrames = 13;    // a cycle runs from the second to the last one

enum class Shape { circle, right, left };  // the whole circle, its right half, its left half

// What tells the three waves apart.
struct WaveKind {
    Shape shape;
    std::string cycle, base, growing, wavelet;  // the items' names
    stage::Colour colour;
    double density;  // wavelets on `GPrumer` px of the circle, where GNasobek is 1
};

class Wave {
public:
    // `nextCycle` gets the count of wavelets for the next cycle.
    Wave(stage::Item& carrier, const WaveKind&, std::function<void(int n)> nextCycle);

    void startCycle(int n);  // from the present radius, with so many wavelets on a whole circle
    void finish();
    void halt();  // where it stands
    int count() const { return int(wavelets.size()); }

    bool Start = false;  // it runs
    double radius = 0;   // px
    stage::Point centre;
    double alpha = 1;
    double GNasobek = 0;  // how many times as dense as `density` its wavelets are

private:
    void showFrame(int f);
    void addWavelet(double angle, bool isVisible);
    void removeWavelets();
    void drawFront(stage::Item&, double r) const;
    int nextCount() const;

    stage::Item& carrier;
    const WaveKind kind;
    stage::Film& cycle;
    stage::Item &base, &growing;  // the front as the cycle began, and as it is now
    std::vector<stage::Item*> wavelets;
    std::array<stage::Drawing, cycleFrames + 1> looks;  // of a wavelet, by its frame
    const std::function<void(int)> nextCycle;
};

}  // namespace kv_huygens
