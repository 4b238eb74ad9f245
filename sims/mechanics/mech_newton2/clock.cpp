#include "sims/mechanics/mech_newton2/clock.h"

#include <string>

#include "common/digits.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mech_newton2 {

constexpr double displayWidth = 300, displayHeight = 112, digitHeight = 74;  // px

Clock::Clock() {
    art.line(1.5, 0x0C1116)
        .fill(kit::displayBlack)
        .roundRect(0, 0, displayWidth, displayHeight, 12)
        .endFill();
    art.noLine().fill(kit::litRed).circle(138, 88, 4.5).endFill();
    art.add(stage::outlines("s", {.size = 28, .colour = kit::litRed}), stage::at(264, 64));
    constexpr double places[] = {210, 154, 84, 28};  // px
    for (int i = 0; i < 4; ++i) {
        cislo[i] = &add<stage::Film>("cislo" + std::to_string(i), 10,
                                     kit::digitLooks("0123456789", digitHeight), false);
        cislo[i]->moveTo(places[i], (displayHeight - digitHeight) / 2);
    }
}

void Clock::napisCas(double s) {
    int hundredths = int(stage::rounded(100 * s));
    for (stage::Film* digit : cislo) {
        digit->goTo(hundredths % 10 + 1);
        hundredths /= 10;
    }
}

}  // namespace mech_newton2
