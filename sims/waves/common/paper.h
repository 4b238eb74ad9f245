// Paper that moves past a pen, and the line that the pen leaves on it.
#pragma once

#include <deque>
#include <functional>

#include "stage/item.h"

namespace kit {

// A strip that lies along x, perforated at its edges, ruled around the line y = axis. Its ruling
// repeats every `repeat` px: moved back by that much, it looks as before.
void ruledPaper(stage::Drawing&, const stage::Rect&, double axis, double amplitude,
                double repeat = 32);

// A written line. It keeps what lies within `length` px of its newest point, and forgets the rest.
class Trace : public stage::Item {
public:
    Trace(const stage::LineStyle&, double length);
    void start(stage::Point from = {});  // a new line
    void lineTo(double x, double y);
    // Draws, pale, what an earlier run left on the paper, to the right of where this line starts:
    // `written` px of it, with `blank` px of paper between the two. `y` is its height so many px
    // from its left end. So the paper shows what is to come, and takes it along as it moves on.
    void continueFrom(const std::function<double(double px)>& y, double written, double blank = 0);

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
    // `second`: px; `y`: in the scene, at a time.
    TimeCurve(stage::Item& scene, const std::string& name, const stage::LineStyle&,
              const stage::Rect& window, double second, std::function<double(double t)> y);
    void begin();            // at t = 0; what went before it is pale
    void writeTo(double t);  // s

private:
    stage::Rect window;
    double second;
    std::function<double(double t)> y;
    Trace* trace;
};

}  // namespace kit
