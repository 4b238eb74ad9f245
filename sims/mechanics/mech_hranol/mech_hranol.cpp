// How far can a frame lean? Until the plumb line from its middle leaves its base.
#include "common/art.h"
#include "common/handle.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_hranol/picture.h"
#include "stage/module.h"

namespace mech_hranol {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr Point startUkazovatkoSklon{frameTop.x, 50};  // px: the handle that leans the frame
constexpr double leftReach = 90, rightReach = 140;     // px that it can be moved

// Once it has been used, it is paler. The frame's top, which goes along, can be taken too.
void drawHandle(Drawing& art, int frame) {
    art.fill(0, 0).rect(-50, -20, 112, 40).endFill();
    kit::handle(art, kit::Ways::aside, {.finger = 44, .alpha = frame == 1 ? 1 : 0.75});
}

// The groove that the handle runs in.
void drawGroove(Drawing& art) {
    const auto [x, y] = startUkazovatkoSklon;
    art.line(1, palette::rule).fill(palette::card, 0.8);
    art.roundRect(x - leftReach - 5, y - 4, leftReach + rightReach + 10, 8, 4).endFill().noLine();
}

class LeaningFrame : public stage::Module {
public:
    LeaningFrame();

private:
    void mouseDOWNukazovatkoSklon();  // the frame's handle is taken,
    void mouseMOVEukazovatkoSklon();  // moved,
    void mouseUPukazovatkoSklon();    // and let go
    void tlacitkoKlikReload();        // upright again

    Model model;
    bool tahnoutSklon = false;  // the frame's handle is held

    Picture picture{*this, model};
    // The handle that leans the frame, in its groove.
    Item& groove = add("groove");
    stage::Film& MCukazovatkoSklon = add<stage::Film>("MCukazovatkoSklon", 2, drawHandle, false);
    Item& MCukazovatko = add("MCukazovatko");  // the handle that turns the view
    kit::ViewHandle viewHandle{
        MCukazovatko,
        picture.view.otoceniX,
        picture.view.otoceniZ,
        {.home = {590, 230}, .reach = {30, 30}, .z = {-89, -70}, .x = {-89, -70}},
        [this] { picture.zmenaPohledu(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!model.falls()) return;
                                       model.padani();
                                       picture.kreslitPadani();
                                   }};
};

LeaningFrame::LeaningFrame() : Module(sceneSize) {
    kit::layFloor(*this, 300);
    drawGroove(groove.art);
    kit::drawViewSign(MCukazovatko.art, 21);

    MCukazovatkoSklon.moveTo(startUkazovatkoSklon);
    MCukazovatkoSklon.handCursor = true;
    MCukazovatkoSklon.onPress = [this](auto&) { mouseDOWNukazovatkoSklon(); };
    MCukazovatkoSklon.onMove = [this](auto&) { mouseMOVEukazovatkoSklon(); };
    MCukazovatkoSklon.onRelease = [this](auto&) { mouseUPukazovatkoSklon(); };

    constexpr double x = 13;
    kit::addLogoButton(*this, {.higher = 26});
    kit::addRoundButton(
        *this, "bViditelnost", palette::accent, [](Drawing& sign) { kit::seeThroughSign(sign); }, x,
        288)
        .onTap = [this](auto&) { picture.toggleStrips(); };
    kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, x, 344).onTap = [this](auto&) {
        tlacitkoKlikReload();
    };

    picture.zmenaPohledu();
    akceKresleni.start();
}

void LeaningFrame::mouseDOWNukazovatkoSklon() {
    if (model.PADAME) return;
    tahnoutSklon = true;
    MCukazovatkoSklon.goTo(2);
    const auto [x, y] = startUkazovatkoSklon;
    MCukazovatkoSklon.startDrag(stage::Rect{x - leftReach, y, leftReach + rightReach, 0});
}

void LeaningFrame::mouseMOVEukazovatkoSklon() {
    if (!tahnoutSklon) return;
    model.lean(MCukazovatkoSklon.x - startUkazovatkoSklon.x);
    if (model.PADAME) {  // the finger loses it
        MCukazovatkoSklon.stopDrag();
        MCukazovatkoSklon.handCursor = false;
        tahnoutSklon = false;
    }
    picture.zmenaPohledu();
}

void LeaningFrame::mouseUPukazovatkoSklon() {
    if (!tahnoutSklon) return;
    tahnoutSklon = false;
    MCukazovatkoSklon.stopDrag();
}

void LeaningFrame::tlacitkoKlikReload() {
    model = {};
    MCukazovatkoSklon.x = startUkazovatkoSklon.x;
    MCukazovatkoSklon.handCursor = true;
    picture.zmenaPohledu();
}

}  // namespace

const stage::Registration here = stage::simulation<LeaningFrame>("mech_hranol");

}  // namespace mech_hranol
