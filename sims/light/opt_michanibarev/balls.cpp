#include "sims/light/opt_michanibarev/balls.h"

namespace opt_michanibarev {

namespace {

constexpr stage::Colour colours[] = {0x0000FF, 0xFF0000, 0x00FF00, 0xFFFF00,
                                     0xFF00FF, 0x00FFFF, 0x000000, 0xFFFFFF};
constexpr double speed = 4;                 // px a frame
constexpr double pitch = 2 * polomer + 20;  // px between balls at the start

}  // namespace

BallBox::BallBox() {
    stage::Item& container = add("container");
    container.moveTo(inner.x, inner.y);
    container.art.fill(0xFFFFFF).rect(0, 0, inner.width, inner.height).endFill();
    container.clip = stage::Rect{0, 0, inner.width, inner.height};
    constexpr int columns = int(inner.width / pitch);
    for (int i = 0; i < int(std::size(colours)); ++i) {
        stage::Item& ball = container.add("ball" + std::to_string(i));
        ball.art.line(0.1).fill(colours[i]).circle(0, 0, polomer).endFill();
        balls.push_back({&ball, polomer});
        balls.back().release(
            {polomer + 20 + pitch * (i % columns), polomer + 20 + pitch * (i / columns)}, speed);
    }
    enable();
}

}  // namespace opt_michanibarev
