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

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
// px: where a ruler's middle may go. So much of it stays in sight that a finger can take it again.
constexpr stage::Rect rulerLimits{12, -75, 616, 550};

class Pulleys : public stage::Module {
public:
    Pulleys();

private:
    Item& addRuler(const char* name, stage::Point place);
};

// A ruler turns about its middle: half a turn while it is held, and half a turn with each tap.
Item& Pulleys::addRuler(const char* name, stage::Point place) {
    constexpr double length = 310, width = 24, centimetre = 10;  // px
    Item& item = add(name);
    stage::Drawing art;
    kit::standingRuler(art, length, width, centimetre, true);  // its scale where the lines end
    item.art.add(art, stage::at(width / 2, length / 2));
    item.moveTo(place);
    item.handCursor = true;
    const auto turn = [&item] { item.rotation += 180; };
    item.onPress = [&item, turn](auto&) {
        item.startDrag(rulerLimits);
        turn();
    };
    item.onRelease = [&item, turn](auto&) {
        if (!item.isDragged()) return;  // the finger held something else
        item.stopDrag();
        turn();
    };
    item.onTap = [turn](auto&) { turn(); };
    return item;
}

Pulleys::Pulleys() : Module(sceneSize) {
    kit::room(*this);
    kit::ceilingRail(*this, 0, railBottom);
    constexpr double pitch = 208;  // px: from one set to the next
    std::array<PulleySet*, 3> sets;
    for (int i = 0; i < 3; ++i) {
        const double x = pitch * i;
        if (i > 0) art.line(1, palette::rule).moveTo(x - 3, 30).lineTo(x - 3, 385).noLine();
        sets[i] = &add<PulleySet>(setups()[i].name, setups()[i]);
        sets[i]->x = x;
    }
    for (int i = 0; i < 3; ++i) {
        PulleySet& set = *sets[i];
        const auto runs = [&set] { return set.automat; };
        kit::addPauseButton(*this, "stop" + std::to_string(i + 1), runs, pitch * i + 158, 354, 40)
            .onTap = [&set](auto&) { set.automat = !set.automat; };
    }
    addRuler("MCpravitko1", {24, 187});
    addRuler("MCpravitko2", {222, 197});

    const int first = int(3 * stage::random());  // one hand moves from the start
    sets[first]->automat = true;
}

}  // namespace

const stage::Registration here = stage::simulation<Pulleys>("mech_kladky");

}  // namespace mech_kladky
