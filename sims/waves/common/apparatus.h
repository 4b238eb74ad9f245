// What the laboratory of the oscillators has in common: the stand that something hangs from, brass
// weights, and the recorder, whose weight writes on the paper that moves past it.
#pragma once

#include "stage/drawing.h"

namespace kit {

// Round and upright, with one shine from end to end.
void steelRod(stage::Drawing&, const stage::Rect&);
void brassBlock(stage::Drawing&, const stage::Rect&, double radius);

// A rod with an arm above and a foot below; both go to the same side.
struct Stand {  // px
    double rodX;
    double armY;  // of its middle line
    double armEndX;
    double footEndX;
    double benchY;
};
void stand(stage::Drawing&, const Stand&);

struct Recorder {
    double scale;        // 1 in a scene 300 px high
    double penX, penY;   // px: the pen's tip at rest
    double amplitude;    // px
    double top, bottom;  // of the paper
    double reelX;        // of what takes up the paper
    double benchY;

    // The paper's item moves on from there by `repeat`, and returns.
    static constexpr double paperStart = -90;                      // px
    static constexpr int repeat = 32;                              // px
    static constexpr double second = 12;                           // px of the paper
    constexpr double weightOffset() const { return -27 * scale; }  // its middle from the pen's tip
    constexpr double axisX() const { return penX + weightOffset(); }  // of weight and spring
    constexpr double hookY() const { return 9 * scale; }              // where the spring begins
};
void recorderPaper(stage::Drawing&, const Recorder&);
// Its lines, a second apart, every fifth one strong. `written`: px that have passed the pen.
void recorderSeconds(stage::Drawing&, const Recorder&, double written);
void recorderCase(stage::Drawing&, const Recorder&);  // with the reel and the time's scale
void recorderArm(stage::Drawing&, const Recorder&);   // over the case: the spring hangs from it
void recorderPen(stage::Drawing&, const Recorder&);   // and its weight; its tip lies at (0, 0)

}  // namespace kit
