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

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr Point startUkazovatkoSklon{vrsek.x, 50};
constexpr double doleva = 90, doprava = 140;  // px that it can be moved

// Once it has been used, it is paler.
void kresliUkazovatko(Drawing& art, int snimek) {
    kit::handle(art, kit::Ways::aside, {.finger = 44, .alpha = snimek == 1 ? 1 : 0.75});
}

// The groove that it runs in, and where the frame tips.
void kresliDrazku(Drawing& art) {
    const auto [x, y] = startUkazovatkoSklon;
    art.line(1, palette::rule).fill(palette::card, 0.8);
    art.roundRect(x - doleva - 5, y - 4, doleva + doprava + 10, 8, 4).endFill();
    art.line(3, palette::halt).moveTo(x + delkaDeska, y - 13).lineTo(x + delkaDeska, y + 13);
    art.noLine();
}

class Hranol : public stage::Module {
public:
    Hranol();

private:
    void mouseDOWNukazovatkoSklon();
    void mouseMOVEukazovatkoSklon();
    void mouseUPukazovatkoSklon();
    void tlacitkoKlikReload();

    Model model;
    bool tahnoutSklon = false;

    Obraz obraz{*this, model};
    Item& drazka = add("drazka");
    stage::Film& MCukazovatkoSklon =
        add<stage::Film>("MCukazovatkoSklon", 2, kresliUkazovatko, false);
    Item& MCukazovatko = add("MCukazovatko");  // turns the view
    kit::ViewHandle otaceni{
        MCukazovatko,
        obraz.pohled.otoceniX,
        obraz.pohled.otoceniZ,
        {.home = {590, 230}, .reach = {30, 30}, .z = {-89, -70}, .x = {-89, -70}},
        [this] { obraz.zmenaPohledu(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!model.PADAME || model.SPADL) return;
                                       model.padani();
                                       obraz.kreslitPadani();
                                   }};
};

Hranol::Hranol() : Module(scena) {
    kit::layFloor(*this, 300);
    kresliDrazku(drazka.art);
    kit::drawViewSign(MCukazovatko.art, 21);

    MCukazovatkoSklon.moveTo(startUkazovatkoSklon);
    MCukazovatkoSklon.handCursor = true;
    MCukazovatkoSklon.onPress = [this](auto&) { mouseDOWNukazovatkoSklon(); };
    MCukazovatkoSklon.onMove = [this](auto&) { mouseMOVEukazovatkoSklon(); };
    MCukazovatkoSklon.onRelease = [this](auto&) { mouseUPukazovatkoSklon(); };

    constexpr double x = 13;
    kit::addLogoButton(*this, {.higher = 26});
    kit::addRoundButton(
        *this, "bViditelnost", palette::accent, [](Drawing& bily) { kit::seeThroughSign(bily); }, x,
        288)
        .onTap = [this](auto&) { obraz.prepniViditelnost(); };
    kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, x, 344).onTap = [this](auto&) {
        tlacitkoKlikReload();
    };

    obraz.zmenaPohledu();
    akceKresleni.start();
}

void Hranol::mouseDOWNukazovatkoSklon() {
    if (model.PADAME) return;
    tahnoutSklon = true;
    MCukazovatkoSklon.goTo(2);
    const auto [x, y] = startUkazovatkoSklon;
    MCukazovatkoSklon.startDrag(stage::Rect{x - doleva, y, doleva + doprava, 0});
}

void Hranol::mouseMOVEukazovatkoSklon() {
    if (!tahnoutSklon) return;
    model.naklon(MCukazovatkoSklon.x - startUkazovatkoSklon.x);
    if (model.PADAME) {  // the finger loses it
        MCukazovatkoSklon.stopDrag();
        MCukazovatkoSklon.handCursor = false;
        tahnoutSklon = false;
    }
    obraz.zmenaPohledu();
}

void Hranol::mouseUPukazovatkoSklon() {
    if (!tahnoutSklon) return;
    tahnoutSklon = false;
    MCukazovatkoSklon.stopDrag();
}

void Hranol::tlacitkoKlikReload() {
    model = {};
    MCukazovatkoSklon.x = startUkazovatkoSklon.x;
    MCukazovatkoSklon.handCursor = true;
    obraz.zmenaPohledu();
}

}  // namespace

const stage::Registration here = stage::simulation<Hranol>("mech_hranol");

}  // namespace mech_hranol
