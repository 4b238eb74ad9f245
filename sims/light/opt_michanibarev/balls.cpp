#include "sims/light/opt_michanibarev/balls.h"

namespace opt_michanibarev {

namespace {

constexpr stage::Colour barvy[] = {0x0000FF, 0xFF0000, 0x00FF00, 0xFFFF00,
                                   0xFF00FF, 0x00FFFF, 0x000000, 0xFFFFFF};
constexpr double speed = 4;                  // px a frame
constexpr double roztec = 2 * polomer + 20;  // px between balls at the start

}  // namespace

Krabice::Krabice() {
    stage::Item& container = add("container");
    container.moveTo(vnitrek.x, vnitrek.y);
    container.art.fill(0xFFFFFF).rect(0, 0, vnitrek.width, vnitrek.height).endFill();
    container.clip = stage::Rect{0, 0, vnitrek.width, vnitrek.height};
    constexpr int sloupcu = int(vnitrek.width / roztec);
    for (int i = 0; i < int(std::size(barvy)); ++i) {
        stage::Item& ball = container.add("ball" + std::to_string(i));
        ball.art.line(0.1).fill(barvy[i]).circle(0, 0, polomer).endFill();
        koule.push_back({&ball, polomer});
        koule.back().vypust(
            {polomer + 20 + roztec * (i % sloupcu), polomer + 20 + roztec * (i / sloupcu)}, speed);
    }
    enable();
}

}  // namespace opt_michanibarev
