// Fourteen pulley systems on a long strip: the user pulls their spring balances and compares how
// far the balance goes and how far the load rises.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "sims/mechanics/common/rail.h"
#include "sims/mechanics/mech_kladkostroj/system.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace mech_kladkostroj {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr stage::Rect rect1{50, 40, 590, 360}, rect2{0, 0, 590, 360};  // where the rulers may go
constexpr double stripStart = 50, groupGap = 50;                       // px
constexpr int groupSize = 5;                                           // systems in a group
constexpr double rulerLength = 160, rulerWidth = 22;                   // px

class PulleySystems : public stage::Module {
public:
    PulleySystems();

private:
    void nastavitPozici();  // the strip, from the slider's value
    Item& addRuler(const char* name, const stage::Rect& area);

    Item& MCpravitko1 = addRuler("MCpravitko1", rect1);  // how high the load rises
    Item& MCpravitko2 = addRuler("MCpravitko2", rect2);  // how far the balance goes
    Item& MCpravitko3 = addRuler("MCpravitko3", rect2);  // for whatever else one measures
    std::vector<System*> systems;
    stage::Slider* MCscroll1;  // moves the strip
};

// A ruler of 15 cm that counts from this place on: down, or up and to the left of it.
void drawRuler(Item& item, bool fromBelow, stage::Point place) {
    constexpr double centimetre = 10;  // px
    stage::Drawing art;
    kit::standingRuler(art, rulerLength, rulerWidth, centimetre, fromBelow);
    item.art.clear();
    item.art.add(art, stage::at(place));
}

Item& PulleySystems::addRuler(const char* name, const stage::Rect& area) {
    Item& item = add(name);
    item.handCursor = true;
    item.onPress = [&item, area](auto&) { item.startDrag(area); };
    item.onRelease = [&item](auto&) { item.stopDrag(); };
    return item;
}

PulleySystems::PulleySystems() : Module(sceneSize) {
    kit::room(*this);
    kit::ceilingRail(*this, railTop, railThickness);
    constexpr double besideWeight = -17;  // px: room for the arrow of the weight
    // It counts from the load's foot on, and stands on a post.
    constexpr double post = sceneSize.height - loadFootY;  // px
    drawRuler(MCpravitko1, true, {besideWeight, -post});
    kit::plate(MCpravitko1.art, {besideWeight - rulerWidth / 2 - 4, -post, 8, kit::beyond}, 0,
               palette::wood);
    // Pushed right up, it is taken by the post alone.
    MCpravitko1.art.fill(0, 0).rect(besideWeight - rulerWidth, -post, rulerWidth, post).endFill();
    drawRuler(MCpravitko3, true, {rulerWidth, rulerLength});  // both count as the load rises
    for (const Plan& plan : plans()) {
        auto& system = add<System>(plan.name, plan);
        system.onGrab = [this, &system] {
            MCpravitko1.moveTo(system.atLoad());
            MCpravitko2.moveTo(system.atBalance());
            drawRuler(MCpravitko2, false, {system.besidePull(), 0});
        };
        systems.push_back(&system);
    }
    MCscroll1 = &add<stage::Slider>("MCscroll1", 470);
    MCscroll1->moveTo(70, 8);
    MCscroll1->setRange(0, 2360, 5);
    MCscroll1->setThumb(40, [](stage::Drawing& thumb, bool) {
        thumb.line(1.5, palette::card)
            .fill(palette::accent)
            .roundRect(-20, -9, 40, 18, 9)
            .endFill();
        thumb.line(2, palette::card)
            .moveTo(-8, -4)
            .lineTo(-12, 0)
            .lineTo(-8, 4)
            .moveTo(8, -4)
            .lineTo(12, 0)
            .lineTo(8, 4)
            .noLine();
    });
    MCscroll1->setTrack([](stage::Drawing& track, double length) {
        track.fill(palette::rule).roundRect(0, 1, length, 4, 2).endFill();
    });
    MCscroll1->onChange = [this](double) { nastavitPozici(); };
    nastavitPozici();
    systems[0]->onGrab();
    // The spare ruler waits beside the first one.
    MCpravitko3.moveTo(MCpravitko1.x + besideWeight - 2 * rulerWidth - 4, 70);
    kit::addPointingHand(*this, {179, 162}, -90);  // at the first balance
}

void PulleySystems::nastavitPozici() {
    double x = stripStart - MCscroll1->value();
    for (int i = 0; i < int(systems.size()); ++i) {
        if (i > 0 && i % groupSize == 0) x += groupGap;
        systems[i]->x = x;
        x += systems[i]->span();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<PulleySystems>("mech_kladkostroj");

}  // namespace mech_kladkostroj
