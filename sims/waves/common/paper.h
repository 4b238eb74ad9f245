// Paper that moves past a pen, and the line that the pen leaves on it.
#pragma once

#include <deque>

#include "stage/item.h"

namespace kit {

constexpr double paperEdge = 14;  // px: how wide each perforated edge is
// A strip that lies along x, perforated at its edges, ruled around the line y = axis. Its holes
// repeat every `repeat` px: moved back by that much, it looks as before.
void ruledPaper(stage::Drawing&, const stage::Rect&, double axis, double amplitude,
                double repeat = 32);

// A written line. It keeps what lies within `length` px of its newest point, and forgets the rest.
class Trace : public stage::Item {
public:
    Trace(const stage::LineStyle&, double length);
    void start(stage::Point from = {});  // a new line
    void lineTo(double x, double y);

private:
    void draw();

    const stage::LineStyle style;
    const double length;
    std::deque<stage::Point> points;
};

// A quantity over the time. Its newest point stands at the left edge of its window, and what is
// written travels to the right.
class TimeCurve {
public:
    // `second`: px.
    TimeCurve(stage::Item& scene, const std::string& name, const stage::LineStyle&,
              const stage::Rect& window, double second);
    void begin(double y);              // at t = 0; px in the scene
    void writeTo(double t, double y);  // s, px

private:
    double left;  // px: of the window
    double second;
    Trace* trace;
};

}  // namespace kit
