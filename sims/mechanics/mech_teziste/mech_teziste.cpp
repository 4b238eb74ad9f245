// A double cone that seems to roll uphill, while its middle sinks.
#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/mechanics/common/signs.h"
#include "sims/mechanics/mech_teziste/picture.h"
#include "stage/module.h"

namespace mech_teziste {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr kit::Sizes sizes{sceneSize};
constexpr stage::Point firstButton = {13, 348};  // of the run buttons
constexpr double pitch = 56;                     // px from one button to the next
constexpr stage::Colour red = 0x8E1B17;          // dark: some take red and green for one colour
constexpr double lengthH = 176, lengthV = 150;   // px: of the tracks

// The signs on the buttons, in a circle of radius 1.
void drawConeSign(Drawing& art) {
    art.fill(palette::card).polygon({{-0.72, 0}, {0, -0.3}, {0, 0.3}}).endFill();
    art.line(0.09, palette::card).polygon({{0.72, 0}, {0.06, -0.28}, {0.06, 0.28}}).noLine();
}
void drawCylinderSign(Drawing& art) {
    art.fill(palette::card).rect(-0.6, -0.28, 0.6, 0.56).endFill();
    art.line(0.09, palette::card).rect(0.06, -0.24, 0.52, 0.48).noLine();
}

// What the sliders set: how far apart the rails end, and how high.
constexpr stage::Colour railColour = 0xED7C44;

void drawDoubleArrow(Drawing& art, stage::Point middle, double half) {
    const stage::Point up{0, -half};
    kit::doubleArrow(art, middle + up, middle - up, palette::ink, 1);
}

void drawSpreadSign(Drawing& art) {
    art.line(3, railColour).polyline({{28, -10}, {0, 0}, {28, 10}}).noLine();
    drawDoubleArrow(art, {37, 0}, 12);
}

void drawHeightSign(Drawing& art) {
    art.fill(railColour).polygon({{-14, 12}, {-14, 6}, {8, -8}, {8, 12}}).endFill();
    drawDoubleArrow(art, {14, 2}, 11);
}

class CentreOfGravity : public stage::Module {
public:
    CentreOfGravity();

private:
    void addSliders();
    void addButtons();

    void zmenaParametru();  // runs again from the start, on rails as they are set now
    void kresleni();        // one step
    void showBars();
    void swapBody(bool isCone);

    Model model;
    bool kreslit = true;  // it runs
    Picture picture{*this, model};

    // Bars along the sliders: green (MCzelene...) where the cone climbs, red (MCcervene...) where
    // it rolls back.
    Item &cards = add("cards"), &MCzeleneH = add("MCzeleneH"), &MCcerveneH = add("MCcerveneH"),
         &MCzeleneV = add("MCzeleneV"), &MCcerveneV = add("MCcerveneV");
    // How far apart the rails end, and how high.
    stage::Slider& MCscrollH = add<stage::Slider>("MCscrollH", lengthH);
    stage::Slider& MCscrollV = add<stage::Slider>("MCscrollV", lengthV, true);

    stage::Button& bLOGO = kit::addLogoButton(*this, 8, 8);
    kit::RunButtons run{*this, firstButton};
    stage::Button& tlacitkoReload = kit::addRunButton(*this, "tlacitkoReload", kit::Run::again,
                                                      firstButton.x + 3 * pitch, firstButton.y);
    // To the cone, to the cylinder, solid or of wire.
    stage::Button *bTlacitkoKuzel, *bTlacitkoValec, *bViditelnost;

    Item& MCukazovatkoG = add("MCukazovatkoG");  // turns the view
    kit::ViewHandle viewHandle{
        MCukazovatkoG, picture.view.otoceniX, picture.view.otoceniZ, {.home = {594, 306}}, [this] {
            picture.zmenaPohledu();
        }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

CentreOfGravity::CentreOfGravity() : Module(sceneSize) {
    addSliders();
    addButtons();
    kit::drawViewSign(MCukazovatkoG.art, 21);
    zmenaParametru();
    akceKresleni.start();
}

void CentreOfGravity::addSliders() {
    kit::card(cards.art, {245, 350, 268, 40}, sizes.corner);
    kit::card(cards.art, {13, 66, 48, 232}, sizes.corner);

    Drawing signs[2];
    drawSpreadSign(signs[0]);
    drawHeightSign(signs[1]);
    cards.art.add(signs[0], stage::at(254, 370));
    cards.art.add(signs[1], stage::at(36, 84));

    MCscrollH.moveTo(316, 367);
    MCscrollH.setRange(10, vyska + 34, model.rozpeti);
    MCscrollH.onChange = [this](double v) {
        model.rozpeti = v;
        zmenaParametru();
    };
    MCscrollV.moveTo(34, 124);
    MCscrollV.setRange(vyskaDeska1, vyskaDeska1 + maxVyska, model.vyskaDeska2);
    MCscrollV.onChange = [this](double v) {
        model.vyskaDeska2 = int(v);
        zmenaParametru();
    };
    for (stage::Slider* s : {&MCscrollH, &MCscrollV})
        s->setTrack([](Drawing&, double) {});  // the bars are its track

    constexpr double offset = -3, thickness = 12;  // px: across the track
    for (const auto& [bar, colour] : {std::pair{&MCzeleneH, palette::go}, {&MCcerveneH, red}}) {
        bar->moveTo(MCscrollH.place());
        bar->art.fill(colour).rect(0, offset, lengthH, thickness).endFill();
    }
    for (const auto& [bar, colour] : {std::pair{&MCzeleneV, palette::go}, {&MCcerveneV, red}}) {
        bar->moveTo(MCscrollV.place());
        bar->art.fill(colour).rect(offset, 0, thickness, lengthV).endFill();
    }
}

void CentreOfGravity::addButtons() {
    kit::ringWhile(run.tlacitkoG, [this] { return kreslit; });
    kit::paleWhile({&run.tlacitkoG, &run.tlacitkoY}, [this] { return model.hasEnded; });
    run.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    run.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    run.tlacitkoR.onTap = [this](auto&) {
        zmenaParametru();
        kreslit = false;
    };
    kit::paleWhile({&tlacitkoReload}, [this] { return !model.canMove(); });
    tlacitkoReload.onTap = [this](auto&) { zmenaParametru(); };

    const auto addButton = [this](const char* name, void (*sign)(Drawing&), double x) {
        return &kit::addRoundButton(*this, name, palette::accent, sign, x, firstButton.y);
    };
    bTlacitkoKuzel = addButton("bTlacitkoKuzel", drawConeSign, 524);
    bTlacitkoValec = addButton("bTlacitkoValec", drawCylinderSign, 524);
    bViditelnost = addButton(
        "bViditelnost", [](Drawing& art) { kit::seeThroughSign(art); }, 580);
    bTlacitkoKuzel->onTap = [this](auto&) { swapBody(true); };
    bTlacitkoValec->onTap = [this](auto&) { swapBody(false); };
    bViditelnost->onTap = [this](auto&) { picture.switchLook(); };
    bTlacitkoKuzel->visible = false;
}

// Only the button that leads to the other body is there.
void CentreOfGravity::swapBody(bool isCone) {
    model.KUZEL = isCone;
    bTlacitkoKuzel->visible = !isCone;
    bTlacitkoValec->visible = isCone;
    zmenaParametru();
}

// Red covers the settings at which the cone rolls back: great heights, small distances.
void CentreOfGravity::showBars() {
    MCcerveneV.visible = model.KUZEL;
    MCcerveneH.visible = true;
    if (!model.KUZEL) return MCcerveneH.setWidth(2);

    const auto length = [](Item& bar, double track, double share) {
        const double px = track * share;
        bar.visible = px >= 0.1;
        return std::clamp(px, 1.0, track);
    };
    const auto share = [](const stage::Slider& s, double value) {
        return stage::share(value, s.minimum(), s.maximum());
    };
    MCcerveneV.setHeight(length(MCcerveneV, lengthV, 1 - share(MCscrollV, model.criticalHeight())));
    MCcerveneH.setWidth(length(MCcerveneH, lengthH, share(MCscrollH, model.criticalSpread())));
}

void CentreOfGravity::zmenaParametru() {
    model.zmenaParametru();
    picture.vymazatStopy();
    picture.zmenaPohledu();
    showBars();
    kreslit = !model.hasEnded;
}

void CentreOfGravity::kresleni() {
    model.step();
    picture.drawBody();
    if (model.hasEnded) kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<CentreOfGravity>("mech_teziste");

}  // namespace mech_teziste
