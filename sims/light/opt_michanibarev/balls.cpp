#include "sims/light/opt_michanibarev/balls.h"

namespace opt_michanibarev {

namespace {

constexpr stage::Colour colours[] = {0x0000FF, 0xFF0000, 0x00FF00, 0xFFFF00,
                                     0xFF00FF, 0x00FFFF, 0x000000, 0xFFFFFF};
constexpr double polomer = 60;  // px: the radius of every ball
constexpr double speed = 4;     // px a frame
// At the start: px between the balls, and from one's middle to the next one's.
constexpr double gap = 20, pitch = 2 * polomer + gap;

}  // namespace

BallBox::BallBox() {
    stage::Item& container = add("container");
    container.moveTo(panel.x, panel.y);
    container.art.fill(0xFFFFFF).rect(0, 0, panel.width, panel.height).endFill();
    container.clip = stage::Rect{0, 0, panel.width, panel.height};
    constexpr int columns = int(panel.width / pitch);
    for (int i = 0; i < int(std::size(colours)); ++i) {
        stage::Item& ball = container.add("ball" + std::to_string(i));
        ball.art.line(0.1).fill(colours[i]).circle(0, 0, polomer).endFill();
        balls.push_back({&ball, polomer});
        balls.back().release(
            {gap + polomer + pitch * (i % columns), gap + polomer + pitch * (i / columns)}, speed);
    }
    enable();
}

}  // namespace opt_michanibarev
