// An electromagnetic wave: the electric field upright, the magnetic one across it, in phase.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_vlna {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr int odkud = -260, kam = 600;  // px: the axis
constexpr double amplituda = 100;       // px
constexpr double frekvence = 1;         // waves in 360 px, so that a degree of phase is a px
constexpr double rychlost = 4;          // degrees a frame
constexpr double posunVlny = 0;         // degrees: of the magnetic field behind the electric one
constexpr int pocetSipek = 18;          // of a field's arrows on one side of the axis
constexpr int arrowSpacing = 30;        // px
constexpr stage::Colour electricColour = 0xFF0000, magneticColour = 0x0000FF;
constexpr stage::Projection view{.fieldOfView = 20, .centre = {640, -400}};

class FieldPlane : public stage::Item {  // one side of a field's plane
public:
    explicit FieldPlane(stage::Colour colour) : colour(colour) {
        for (int i = 0; i < pocetSipek; ++i) arrows[i] = &add("MCsipka" + std::to_string(i));
    }
    void begin(double y) {
        MCpaprsek.pen.clear();
        MCpaprsek2.pen.clear();
        MCpaprsek.pen.line(2, colour).moveTo(odkud, y);
        MCpaprsek2.pen.line(1, colour);
        used = 0;
    }
    void addFieldLine(double x, double y) {
        constexpr double shortest = 10;  // px, that still carries a head
        Item& arrow = *arrows[used++ % pocetSipek];
        arrow.moveTo(x, y);
        arrow.visible = std::abs(y) > shortest;
        MCpaprsek2.pen.moveTo(x, 0).lineTo(x, y);
    }
    void finish() {
        for (int i = used; i < pocetSipek; ++i) arrows[i]->visible = false;
    }
    void drawHeads(double direction) {
        for (Item* arrow : arrows) kit::arrowHead(arrow->art, colour, direction, 10);
    }

    // The curve, the field's arrows.
    Item &MCpaprsek = add("MCpaprsek"), &MCpaprsek2 = add("MCpaprsek2");

private:
    const stage::Colour colour;
    std::array<Item*, pocetSipek> arrows;
    int used = 0;
};

// The "-" or "+" of a button, as on a stepper: pale where the slider has come to its end.
void drawStep(stage::Drawing& look, bool plus, stage::ButtonState state) {
    const bool isHeld = state == stage::ButtonState::pressed;
    look.fill(isHeld ? palette::accent : palette::accentSoft).roundRect(0, 0, 38, 38, 6).endFill();
    look.line(3, isHeld ? palette::card : palette::accent,
              state == stage::ButtonState::disabled ? 0.35 : 1);
    look.moveTo(11, 19).lineTo(27, 19);
    if (plus) look.moveTo(19, 11).lineTo(19, 27);
    look.noLine();
}

class ElectromagneticWave : public stage::Module {
public:
    ElectromagneticWave();

private:
    void addPlanes();
    void addControls();
    void sliderChangedPosun(double angle);  // turns the wave
    void nakresli();                        // a frame
    void drawWave();                        // both fields
    void nakresliSinus(double phase, bool isElectric);
    void showWavelength();

    double poziceVlny = 360;  // degrees: its phase
    bool kreslit = true;

    // The near halves lie above the far ones. `nad` shows what has y > 0, `pod` the rest.
    FieldPlane &MCplochaBnad = add<FieldPlane>("MCplochaBnad", magneticColour),
               &MCplochaEnad = add<FieldPlane>("MCplochaEnad", electricColour);
    FieldPlane &MCplochaEpod = add<FieldPlane>("MCplochaEpod", electricColour),
               &MCplochaBpod = add<FieldPlane>("MCplochaBpod", magneticColour);
    // The wavelength's arrows, and the magnetic field's letter.
    Item &MCpopisLambda = MCplochaEnad.add("MCpopisLambda"),
         &MCpopisB = MCplochaBnad.add("MCpopisB");
    Item& panel = add("panel");
    stage::Slider& MCscrollUhel = add<stage::Slider>("MCscrollUhel", 170);  // turns the wave
    stage::Button &bMinus = add<stage::Button>("bMinus", "", 38, 38),
                  &bPlus = add<stage::Button>("bPlus", "", 38, 38);
    kit::RunButtons runButtons{*this, {12, 348}};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) nakresli();
                                   }};
};

ElectromagneticWave::ElectromagneticWave() : Module(sceneSize) {
    kit::room(*this);
    addPlanes();
    addControls();
    drawWave();
    akceKresleni.start();
}

void ElectromagneticWave::addPlanes() {
    constexpr double reach = 112;
    const auto drawPlane = [](Item& plane, stage::Colour colour, double y) {
        plane.art.line(0.75, colour, 0.25)
            .fill(colour, 0.05)
            .rect(odkud, y, kam - odkud, reach)
            .endFill()
            .noLine();
    };
    drawPlane(MCplochaBnad, magneticColour, 0);
    drawPlane(MCplochaBpod, magneticColour, -reach);
    drawPlane(MCplochaEnad, electricColour, 0);
    drawPlane(MCplochaEpod, electricColour, -reach);
    kit::arrow(MCplochaEpod.art, {odkud - 20, 0}, {kam + 20, 0}, palette::ink, 1.5);
    MCplochaEpod.art.add(stage::formula("vec{E}", 30, electricColour),
                         stage::at(odkud + 6, -reach - 38));
    for (FieldPlane* plane : {&MCplochaBnad, &MCplochaEnad, &MCplochaEpod, &MCplochaBpod}) {
        plane->moveTo(320, 160);
        plane->turnX = plane == &MCplochaBnad || plane == &MCplochaBpod ? 90 : 0;
        plane->projection = view;
    }
    MCplochaEpod.drawHeads(-90);
    MCplochaBpod.drawHeads(-90);
    MCplochaEnad.drawHeads(90);
    MCplochaBnad.drawHeads(90);

    // Half a wave to either side of the place where the curve crosses the axis.
    constexpr double half = 180, y = 108;
    stage::Drawing& measure = MCpopisLambda.art;
    measure.line(1, palette::softInk);
    for (const double side : {-1.0, 1.0}) measure.moveTo(side * half, 0).lineTo(side * half, y + 4);
    measure.noLine();
    for (const double side : {-1.0, 1.0})
        kit::arrow(measure, {0, y}, {side * half, y}, palette::ink, 1.5);
    measure.add(stage::formula("lambda", 28, palette::ink), stage::at(-8, y + 2));
    MCpopisLambda.visible = false;
    MCpopisB.turnX = 210;
}

void ElectromagneticWave::addControls() {
    kit::card(panel.art, {192, 344, 384, 50});
    // The angle between the view and the wave.
    panel.art.line(1.5, palette::ink)
        .moveTo(232, 380)
        .lineTo(206, 380)
        .lineTo(226, 360)
        .noLine()
        .line(1.5, palette::accent)
        .arc(206, 380, 16, -45, 0)
        .noLine();
    for (stage::Button* b : {&bMinus, &bPlus}) {
        b->setLook([plus = b == &bPlus](stage::Drawing& look, stage::ButtonState state) {
            drawStep(look, plus, state);
        });
    }
    bMinus.moveTo(250, 350);
    MCscrollUhel.moveTo(322, 369);
    bPlus.moveTo(528, 350);
    MCscrollUhel.setRange(-45, 0, -30);
    MCscrollUhel.onChange = [this](double angle) { sliderChangedPosun(angle); };
    sliderChangedPosun(MCscrollUhel.value());
    const auto turnBy = [this](double step) {
        return [this, step](auto&) {
            MCscrollUhel.setValue(std::clamp(MCscrollUhel.value() + step, -45.0, 0.0));
            sliderChangedPosun(MCscrollUhel.value());
        };
    };
    bPlus.onTap = turnBy(5);
    bMinus.onTap = turnBy(-5);
    kit::paleWhile({&bPlus}, [this] { return MCscrollUhel.value() >= MCscrollUhel.maximum(); });
    kit::paleWhile({&bMinus}, [this] { return MCscrollUhel.value() <= MCscrollUhel.minimum(); });
    kit::addLogoButton(*this, 586, 350);

    kit::ringWhile(runButtons.tlacitkoG, [this] { return kreslit; });
    runButtons.tlacitkoG.onTap = [this](auto&) {
        MCpopisLambda.visible = false;
        kreslit = true;
    };
    runButtons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        nakresli();
        showWavelength();
    };
    runButtons.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        poziceVlny = -odkud;
        drawWave();
        showWavelength();
    };
}

// The curve crosses the axis every 180 px. The arrows stand where it does so from -80 px on.
void ElectromagneticWave::showWavelength() {
    MCpopisLambda.visible = true;
    constexpr double from = -80, half = 180;  // px
    MCpopisLambda.x = from + std::fmod(2 * half - poziceVlny - from, half);
}

void ElectromagneticWave::sliderChangedPosun(double angle) {
    for (FieldPlane* plane : {&MCplochaBnad, &MCplochaEnad, &MCplochaEpod, &MCplochaBpod})
        plane->turnY = angle;
    // Left of the planes, where no curve runs.
    MCpopisB.moveTo(odkud - 30, stage::onLine(angle, {0, 4}, {-45, 60}));
    // The farther they are turned, the nearer comes a corner of one: the letter stands above it.
    const double rise = std::clamp(stage::onLine(angle, {-30, 0}, {-34, 21}), 0.0, 21.0);  // px
    MCpopisB.pen.clear();
    MCpopisB.pen.add(stage::formula("vec{B}", 30, magneticColour),
                     stage::at(0.6 * rise, -34 - rise));
}

void ElectromagneticWave::nakresli() {
    poziceVlny -= rychlost;
    if (poziceVlny <= 0) poziceVlny = 360 / frekvence;
    drawWave();
}

void ElectromagneticWave::drawWave() {
    nakresliSinus(poziceVlny, true);
    nakresliSinus(poziceVlny - posunVlny, false);
}

// The curve and its arrows, each on the side of the axis where the field points.
void ElectromagneticWave::nakresliSinus(double phase, bool isElectric) {
    FieldPlane &positiveSide = isElectric ? MCplochaEnad : MCplochaBnad,
               &negativeSide = isElectric ? MCplochaEpod : MCplochaBpod;
    const auto y = [phase](int x) {
        return -amplituda * std::sin(stage::radians(frekvence * (x + phase)));
    };
    positiveSide.begin(y(odkud));
    negativeSide.begin(y(odkud));
    for (int x = odkud; x < kam; ++x) {
        FieldPlane &thisSide = y(x) < 0 ? negativeSide : positiveSide,
                   &otherSide = y(x) < 0 ? positiveSide : negativeSide;
        thisSide.MCpaprsek.pen.lineTo(x, y(x));
        otherSide.MCpaprsek.pen.moveTo(x, y(x));
        if (x % arrowSpacing == 0) thisSide.addFieldLine(x, y(x));
    }
    positiveSide.finish();
    negativeSide.finish();
}

}  // namespace

const stage::Registration here = stage::simulation<ElectromagneticWave>("opt_vlna");

}  // namespace opt_vlna
