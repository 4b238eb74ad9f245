// Lenz's law on two screens: a ring jumps from a coil when its current is switched on, and a ring
// that hangs as a pendulum flees from a moving magnet.
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/magnetism/mag_lenz/pendulum.h"
#include "sims/magnetism/mag_lenz/ring.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace mag_lenz {
namespace {

namespace palette = stage::palette;

enum State { loading = 1, ringScreen, pendulumScreen };

constexpr double benchY = 322;  // px: the bench's far edge

// The coil's foot is round, and so is its shadow.
void drawCoilShadow(stage::Drawing& art) {
    constexpr double radius = 104;  // px
    stage::Drawing disc;
    disc.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, palette::ink, 0.5}, {0.76, palette::ink, 0.4}, {1, palette::ink, 0}},
        .box = {-radius, -radius, 2 * radius, 2 * radius}});
    disc.circle(0, 0, radius).endFill();
    art.add(disc, {1, 0, 0, 0.24, coilX + 6, 346});
}

class Lenz : public stage::Module {
public:
    Lenz();

private:
    stage::Item& shadows = add("shadows");
    Ring ring{*this};
    const int firstOfPendulum = count();  // from here on the items belong to the pendulum
    Pendulum pendulum{*this};
    stage::EveryFrame everyFrame{
        *this,
        [this] { frame() == pendulumScreen ? pendulum.akceKresleni() : ring.akceKresleni(); }};
};

Lenz::Lenz() : Module({640, 400}, 3) {
    kit::room(*this, benchY);
    drawCoilShadow(shadows.art);
    kit::shadow(shadows.art, {341, benchY}, 74);   // of the switch
    kit::shadow(shadows.art, {470, benchY}, 120);  // of the source
    for (int i = 0; i < count(); ++i) {
        const State state = i < firstOfPendulum ? ringScreen : pendulumScreen;
        hold(child(i), state, state);
    }
    kit::addArrowButton(*this, "MCnext", true, 584, 350).onTap = [this](auto&) {
        goTo(frame() == ringScreen ? pendulumScreen : ringScreen);
        stage::Stage::now().skipSecondClick();  // it would lead back
    };
    kit::addLogoButton(*this, {.higher = 52});

    rule(loading, [this] { goTo(ringScreen); });
    rule(ringScreen, [this] { ring.nastaveni(); });
    rule(pendulumScreen, [this] { pendulum.nastaveni(); });
    everyFrame.start();
}

}  // namespace

const stage::Registration here = stage::simulation<Lenz>("mag_lenz");

}  // namespace mag_lenz
