// A fixed pulley, a free one, and both together: the user pulls the rope, or lets it be pulled, and
// measures how far the hand and the load go.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/toggles.h"
#include "sims/mechanics/common/rail.h"
#include "sims/mechanics/mech_kladky/setup.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/module.h"

namespace mech_kladky {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr stage::Rect mezePravitek{0, -300, 650, 1000};

class Kladky : public stage::Module {
public:
    Kladky();

private:
    Item& pravitko(const char* name, stage::Point misto);

    std::array<Kladka*, 3> MCkladka;
};

// It turns about its middle: half a turn while it is held, and half a turn with each tap.
Item& Kladky::pravitko(const char* name, stage::Point misto) {
    constexpr double delka = 210, sirka = 24, centimetr = 10;  // px
    Item& item = add(name);
    stage::Drawing art;
    kit::standingRuler(art, delka, sirka, centimetr, false);
    item.art.add(art, stage::at(-sirka / 2, -delka / 2));
    item.moveTo(misto);
    item.handCursor = true;
    const auto otocit = [&item] { item.rotation += 180; };
    item.onPress = [&item, otocit](auto&) {
        item.startDrag(mezePravitek);
        otocit();
    };
    item.onRelease = [&item, otocit](auto&) {
        item.stopDrag();
        otocit();
    };
    item.onTap = [otocit](auto&) { otocit(); };
    return item;
}

Kladky::Kladky() : Module(scena) {
    kit::room(*this);
    kit::ceilingRail(*this, 0, nosnik);
    for (int i = 0; i < 3; ++i) {
        const double x = 208.0 * i;
        if (i > 0) art.line(1, palette::rule).moveTo(x - 3, 30).lineTo(x - 3, 385).noLine();
        auto& kladka = *(MCkladka[i] = &add<Kladka>(sestavy()[i].jmeno, sestavy()[i]));
        kladka.x = x;
    }
    for (int i = 0; i < 3; ++i) {
        Kladka& kladka = *MCkladka[i];
        const auto bezi = [&kladka] { return kladka.automat; };
        kit::addPauseButton(*this, "stop" + std::to_string(i + 1), bezi, 208 * i + 158, 354, 40)
            .onTap = [&kladka](auto&) { kladka.automat = !kladka.automat; };
    }
    pravitko("MCpravitko1", {24, 135});
    pravitko("MCpravitko2", {222, 170});

    const int prvni = int(3 * stage::random());
    MCkladka[prvni]->automat = true;
}

}  // namespace

const stage::Registration here = stage::simulation<Kladky>("mech_kladky");

}  // namespace mech_kladky
