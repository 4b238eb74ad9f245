// The refrigerant's closed way. It is pumped round as a gas, turns liquid in the condenser and gas
// again in the evaporator. The same mass passes every place in the same time: the dense liquid
// creeps, the thin gas hurries.
#pragma once

#include <vector>

#include "stage/geometry.h"

namespace mf_lednicka {

constexpr int frameCount = 19;  // of the picture's loop: one stroke of the piston

// A place on the way.
struct Place {
    stage::Point point;    // px
    double liquid = 0;     // how much of the refrigerant is liquid, 0 to 1
    double warmth = 0;     // 0 cold, 1 hot
    double narrowing = 0;  // how much narrower the pipe is there, 0 to 1
};

constexpr double lukewarm = 0.55;  // the warmth of the liquid that leaves the condenser

// The pump, so many strokes after its piston stood highest.
struct Compressor {
    double stroke;               // 0 to 1
    double piston() const;       // px below its highest place
    double compression() const;  // 0 as it was drawn in, 1 as it is pressed out
    bool drawsIn() const;        // the inlet valve is open
    bool pressesOut() const;     // the outlet valve is open
};

class Circuit {
public:
    Circuit();

    const std::vector<Place>& pipe() const { return places; }  // from outlet to inlet valve
    int portionCount() const { return count; }  // portions on the way; one stroke pumps one of them

    // Where a portion is at this moment of the stroke. The next stroke takes it to the place that
    // the next portion has now.
    Place portion(int index, const Compressor&) const;

private:
    std::vector<Place> places;
    std::vector<double> times;  // strokes until a portion comes to each of them
    int count = 0;
};

// What the pipe joins, px.
constexpr stage::Point inletValve{350, 272}, outletValve{386, 272};
constexpr double crank = 17, rod = 31;  // px

// A pipe that crosses a plate to and fro.
struct Coil {
    double left, right, top, pitch;  // px
    int passes;
    double bottom() const { return top + (passes - 1) * pitch; }
};
constexpr Coil condenserCoil{386, 528, 48, 24.5, 7}, evaporatorCoil{110, 282, 52, 22, 4};

constexpr double liquidX = 358;                           // the liquid's pipe up to the throttle
constexpr double throttleTop = 92, throttleBottom = 140;  // the throttle in it

}  // namespace mf_lednicka
