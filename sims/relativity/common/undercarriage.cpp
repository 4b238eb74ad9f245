#include "sims/relativity/common/undercarriage.h"

#include "common/art.h"

namespace kit {

namespace palette = stage::palette;

Undercarriage::Undercarriage(stage::Item& truck, stage::Item& springs, stage::Item& body,
                             const Settings& settings)
    : springs(springs), body(body) {
    springs.art.line(2.5, palette::ink);
    for (std::size_t i = 0; i < wheels.size(); ++i) {
        const double x = settings.axles[i], r = settings.wheelRadius;
        wheels[i] = &truck.add("MCkolo" + std::to_string(i + 1));
        wheels[i]->moveTo(x, settings.axleHeight);
        ball(wheels[i]->art, 0, 0, r, palette::rubber);
        ball(wheels[i]->art, 0, 0, 0.47 * r, palette::steel);

        springs.art.moveTo(x - settings.springsOffset - 6, 0);
        for (int j = 1; j <= 4; ++j)
            springs.art.lineTo(x - settings.springsOffset + (j % 2 ? 6 : -6), 3 * j);
    }
    springs.art.noLine();
}

void Undercarriage::bounce() {
    const double down = KDY == 0 ? 1 : KDY == 3 ? -1 : 0;  // px
    if (down != 0) {
        body.y += down;
        springs.setHeight(springs.height() + down);
        for (stage::Item* wheel : wheels) wheel->y -= down;
    }
    KDY = (KDY + 1) % 6;
}

}  // namespace kit
