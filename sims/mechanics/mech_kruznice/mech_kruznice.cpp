// Uniform circular motion. The user sets the period and the radius, chooses the quantity shown,
// runs, steps and resets the motion; the picture and the readouts follow.
#include <map>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/info_panel.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/store.h"
#include "sims/mechanics/mech_kruznice/model.h"
#include "sims/mechanics/mech_kruznice/picture.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_kruznice {
namespace {

using kit::dveDesetiny;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{960, 600, fps};
constexpr kit::Sizes sizes{sceneSize};
constexpr double smallestR = 10;  // px: the smallest circle
// Where the radius handle may go: its height above the time axis is the circle's radius.
constexpr stage::Rect rectV{440, origin.y - R, 0, R - smallestR};
constexpr double sliderLength = 124;  // px
constexpr double choiceWidth = 152;   // px: a choice's label shrinks to stay on its card
constexpr double faint = 0.2;         // opacity of the radius handle while the motion runs

struct Readout {                           // with its place in the table
    const char *name, *symbol, *exponent;  // the exponent is that of its unit
    int column, row;
    stage::Colour colour = palette::ink;
};
// As in the picture, but a little darker.
constexpr stage::Colour xColour = 0x0000FF, yColour = 0xE00000, vectorColour = 0xC000C0;
constexpr Readout readouts[] = {{"casText", "t", "", 0, 0},
                                {"periodaText", "T", "", 0, 1},
                                {"frekvenceText", "f", "", 0, 2},
                                {"omegaText", "omega", "-1", 0, 3},
                                {"fiText", "phi", "", 1, 0},
                                {"sText", "s", "", 1, 1},
                                {"rText", "r", "", 1, 2},
                                {"xText", "x", "", 2, 0, xColour},
                                {"vxText", "v_x", "-1", 2, 1, xColour},
                                {"axText", "a_x", "-2", 2, 2, xColour},
                                {"vText", "v", "-1", 2, 3, vectorColour},
                                {"yText", "y", "", 3, 0, yColour},
                                {"vyText", "v_y", "-1", 3, 1, yColour},
                                {"ayText", "a_y", "-2", 3, 2, yColour},
                                {"aText", "a", "-2", 3, 3, vectorColour}};

constexpr double columnX[] = {418, 518, 654, 800};  // px: of the readouts

// The choices' labels, in the order of `Quantity`.
const std::vector<std::string> choiceKeys{"position", "velocity2", "acceleration"};

class CircularMotion : public stage::Module {
public:
    CircularMotion();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addChoices();  // of what is drawn
    void addReadouts();
    void drawHandle();
    void drawScale();
    void writeFormulas();
    void setUp();  // once the labels are there
    void setUpButtons();
    void setUpChoices();
    void setUpSlider();
    void setUpHandle();
    void kresleni();               // a step if the motion runs, then the picture
    void nastaveni();              // the reset
    void znovuNastav(bool reset);  // draws all anew, the motion at its start or where it is
    void showValue(const std::string& readout, double value, const char* unit);
    void showMotion(double cas2);        // the readouts that change with the time,
    void vynulovat() { showMotion(0); }  // as they are at the start
    void nastavVeliciny();               // the readouts that change with a setting only
    void recompute();                    // after a change of the period or the radius
    void rbChange();                     // another quantity is chosen
    void grab();                         // a control is held: the model waits at its start
    void letGo();
    void mouseMOVEukazovatkoV();  // the radius handle is moved
    void tlacitkoKlikY();         // a tap on yellow: one step
    void tlacitkoKlikR();         // on red: back to the start
    void zoom(int levels);
    void showZoom();

    Model model;
    bool kreslit = false;     // the motion runs
    bool kreslilose = false;  // it ran before a control was held

    Picture picture{*this, model};
    Item& handleOutline = add("handleOutline");  // it is seen while the handle is faint
    Item& MCukazovatkoV = add("MCukazovatkoV");  // the radius handle
    // The magnifier's buttons.
    stage::Button& BlupaPlus = add<stage::Button>("BlupaPlus", "", 40, 40);
    stage::Button& BlupaMinus = add<stage::Button>("BlupaMinus", "", 40, 40);
    // The period, with a scale.
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", sliderLength);
    Item& MCstupnice = add("MCstupnice");
    kit::RunButtons buttons{*this, {18, 524}, 58};
    stage::RadioGroup choice;
    std::array<stage::Film*, 3> MCram;  // the choices' frames: 1 chosen, 2 not
    std::array<stage::RadioButton*, 3> RB;
    std::map<std::string, stage::Text*> texts;                           // the readouts
    kit::InfoPanel& MCpanel = add<kit::InfoPanel>("MCpanel", 320, 190);  // the formulas
    kit::LanguageRoute language{*this, choiceKeys, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// A magnifying glass with a plus or a minus in it.
void drawMagnifier(stage::Drawing& art, stage::ButtonState state, bool plus) {
    const stage::Colour colour =
        state == stage::ButtonState::pressed ? palette::ink : palette::accent;
    art.line(5, colour).moveTo(26, 26).lineTo(36, 36);
    art.line(2.5, colour).fill(palette::card).circle(17, 17, 13).endFill();
    art.moveTo(10, 17).lineTo(24, 17);
    if (plus) art.moveTo(17, 10).lineTo(17, 24);
}

void drawCard(stage::Drawing& art, double x, double width) {
    kit::card(art, {x, 426, width, 166}, sizes.corner);
}

CircularMotion::CircularMotion() : Module(sceneSize, 2) {
    kit::paper(*this);
    drawCard(art, 8, 224);
    drawCard(art, 240, 164);
    drawCard(art, 412, 540);
    addChoices();
    addReadouts();
    drawHandle();
    drawScale();
    writeFormulas();
    kit::addLogoButton(*this, columnX[1], 538, sizes.button);
    raise(MCpanel);  // over the readouts, wherever it is dragged
    BlupaPlus.setLook(
        [](stage::Drawing& art, stage::ButtonState state) { drawMagnifier(art, state, true); });
    BlupaMinus.setLook(
        [](stage::Drawing& art, stage::ButtonState state) { drawMagnifier(art, state, false); });

    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void CircularMotion::addChoices() {
    for (int i = 0; i < 3; ++i) {
        const double y = 472 + 40 * i;  // above them the scale bar, below the longest vectors
        MCram[i] = &add<stage::Film>(
            "MCram" + std::to_string(i + 1), 2,
            [](stage::Drawing& look, int frame) {
                if (frame == 1)
                    look.fill(palette::accentSoft).roundRect(0, 0, 156, 38, 8).endFill();
            },
            false);
        MCram[i]->moveTo(244, y - 6);
        RB[i] = &add<stage::RadioButton>("RB" + std::to_string(i), choice);
        RB[i]->moveTo(248, y);
    }
}

void CircularMotion::addReadouts() {
    for (const Readout& readout : readouts) {
        texts[readout.name] =
            &kit::addReadout(*this, readout.name, readout.symbol, readout.exponent,
                             columnX[readout.column], 440 + 36 * readout.row,
                             {.size = sizes.smallest,
                              .colour = readout.colour,
                              .symbolWidth = readout.column < 2 ? 32.0 : 38.0});
    }
}

// A tag that points at the value axis, clear of the three digits there.
void CircularMotion::drawHandle() {
    const auto drawTag = [](stage::Drawing& art, stage::Colour filling, stage::Colour letter) {
        art.line(kit::strong, kit::tone(palette::position).edge).fill(filling);
        art.path("M-9 0 L-20 -18 L-41 -18 Q-48 -18 -48 -11 L-48 11 Q-48 18 -41 18 L-20 18 Z");
        art.endFill().add(stage::formula("r", 28, letter), stage::at(-37, -18));
    };
    drawTag(handleOutline.art, palette::paper, palette::position);
    drawTag(MCukazovatkoV.art, palette::position, palette::card);
}

// The slider's scale.
void CircularMotion::drawScale() {
    for (int s = 1; s <= 5; ++s) {
        const double x = sliderLength * (s - 1) / 4;
        MCstupnice.art.line(1, palette::softInk).moveTo(x, 0).lineTo(x, 5).noLine();
        MCstupnice.art.add(stage::outlines(std::to_string(s),
                                           {.size = sizes.smallest, .colour = palette::softInk}),
                           stage::at(x - 4.6, 6));
    }
    MCstupnice.art.add(stage::formula("T [(s)]", sizes.label, palette::ink),
                       stage::at(sliderLength + 27, -32));
    kit::softGround(MCstupnice, palette::card);  // long vectors reach down to here
}

void CircularMotion::writeFormulas() {
    stage::Drawing& formulas = MCpanel.contents().art;
    const char* rows[][2] = {{"omega = {2 pi}/{T} = 2 pi f", "phi = omega t"},
                             {"v = omega r = {2 pi r}/{T}", "s = phi r"},
                             {"a = {v^2}/{r} = omega^2 r", ""}};
    for (int i = 0; i < 3; ++i) {
        formulas.add(stage::formula(rows[i][0], 18, palette::ink), stage::at(20, 22.0 + 54 * i));
        formulas.add(stage::formula(rows[i][1], 18, palette::ink), stage::at(196, 22.0 + 54 * i));
    }
    MCpanel.moveTo(600, 0);
}

void CircularMotion::setUp() {
    setUpButtons();
    setUpChoices();
    setUpSlider();
    setUpHandle();
    MCpanel.settle(sceneSize.width, sceneSize.height);

    kreslit = kreslilose = true;
    model.setRadius(int(R));
    model.setPeriod(MCscroll1.value());
    picture.nakresliSouradnice();
    rbChange();
    nastaveni();
    akceKresleni.start();
}

void CircularMotion::setUpButtons() {
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        MCukazovatkoV.alpha = faint;
        kreslit = true;
    };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    BlupaPlus.onTap = [this](auto&) { zoom(1); };
    BlupaMinus.onTap = [this](auto&) { zoom(-1); };
    BlupaPlus.moveTo(382, 292);
    BlupaMinus.moveTo(382, 340);
}

void CircularMotion::setUpChoices() {
    for (int i = 0; i < 3; ++i) {
        RB[i]->setFormat({.size = 16, .colour = palette::ink, .bold = true});
        RB[i]->setLabel(language[choiceKeys[i]] + "  ");
        RB[i]->setWidth(choiceWidth);
    }
    RB[0]->setOn(true);
    choice.onChange = [this](auto&) { rbChange(); };
}

void CircularMotion::setUpSlider() {
    // Snapped to tenths of a second, so that the drawing turns with the period shown.
    MCscroll1.setRange(100, 500, 400, 10);
    MCscroll1.setThumb(sizes.thumb);
    MCscroll1.moveTo(35, 453);
    MCstupnice.moveTo(35, 480);
    MCscroll1.onThumbPress = [this] { grab(); };
    MCscroll1.onChange = [this](double) { recompute(); };
    MCscroll1.onThumbRelease = [this] {
        recompute();
        letGo();
    };
}

void CircularMotion::setUpHandle() {
    MCukazovatkoV.handCursor = true;
    MCukazovatkoV.alpha = faint;
    MCukazovatkoV.moveTo(rectV.x, rectV.y);
    handleOutline.moveTo(MCukazovatkoV.place());
    handleOutline.finger = stage::Finger::through;
    MCukazovatkoV.onPress = [this](auto&) {
        MCukazovatkoV.startDrag(rectV);
        grab();
    };
    MCukazovatkoV.onMove = [this](auto&) {
        if (MCukazovatkoV.isDragged()) mouseMOVEukazovatkoV();
    };
    MCukazovatkoV.onRelease = [this](auto&) {
        if (MCukazovatkoV.isDragged()) {
            MCukazovatkoV.stopDrag();
            letGo();
        }
    };
}

void CircularMotion::kresleni() {
    if (kreslit && model.isAtEnd()) {
        kreslit = buttons.tlacitkoG.visible = buttons.tlacitkoY.visible = false;
        model.stopAtEnd();
    } else if (kreslit) {
        model.step();
    }
    showMotion(model.cas2());
    picture.draw();
}

void CircularMotion::showMotion(double cas2) {
    const double fi = model.fi(cas2), c = std::cos(fi), s = std::sin(fi);
    showValue("casText", cas2, " s");
    showValue("fiText", fi, " rad");
    showValue("sText", fi * model.polomer(), " m");
    showValue("xText", model.polomer() * c, " m");
    showValue("yText", model.polomer() * s, " m");
    showValue("vxText", -model.rychlost() * s, " m·s");
    showValue("vyText", model.rychlost() * c, " m·s");
    showValue("axText", -model.zrychleni() * c, " m·s");
    showValue("ayText", -model.zrychleni() * s, " m·s");
}

void CircularMotion::showValue(const std::string& readout, double value, const char* unit) {
    texts.at(readout)->setText(dveDesetiny(value) + unit);
}

void CircularMotion::nastaveni() {
    model.reset();
    vynulovat();
}

void CircularMotion::znovuNastav(bool reset) {
    if (reset) nastaveni();
    picture.nastaveniNakresli();
    kresleni();
    if (reset) vynulovat();
}

void CircularMotion::nastavVeliciny() {
    texts["periodaText"]->setText(kit::jednaDesetina(model.T) + " s");
    showValue("frekvenceText", 1 / model.T, " Hz");
    showValue("omegaText", model.omega(), " s");
    showValue("rText", model.polomer(), " m");
    showValue("vText", model.rychlost(), " m·s");
    showValue("aText", model.zrychleni(), " m·s");
}

void CircularMotion::recompute() {
    handleOutline.moveTo(MCukazovatkoV.place());
    model.setPeriod(MCscroll1.value());
    model.setRadius(stage::cut(origin.y - MCukazovatkoV.y));
    nastavVeliciny();
    showZoom();
    znovuNastav(true);
}

// --- Controls

void CircularMotion::tlacitkoKlikY() {
    MCukazovatkoV.alpha = faint;
    kreslit = false;
    model.step();
    kresleni();
}

void CircularMotion::tlacitkoKlikR() {
    buttons.tlacitkoG.visible = buttons.tlacitkoY.visible = true;
    MCukazovatkoV.alpha = 1;
    kreslit = false;
    znovuNastav(true);
}

void CircularMotion::grab() {
    kreslilose = kreslit;
    MCukazovatkoV.alpha = 1;
    kreslit = false;
    znovuNastav(true);
}

void CircularMotion::letGo() {
    kreslit = kreslilose;
    MCukazovatkoV.alpha = faint;
    znovuNastav(true);
}

void CircularMotion::mouseMOVEukazovatkoV() { recompute(); }

void CircularMotion::rbChange() {
    picture.quantity = Quantity(choice.index());
    for (int i = 0; i < 3; ++i) MCram[i]->goTo(RB[i]->isOn() ? 1 : 2);
    nastavVeliciny();
    showZoom();
    znovuNastav(false);
}

void CircularMotion::zoom(int levels) {
    picture.zoom(levels);
    showZoom();
    znovuNastav(false);
}

void CircularMotion::showZoom() {
    picture.ukazatLupu();
    BlupaPlus.visible = picture.canZoomIn();
    BlupaMinus.visible = picture.canZoomOut();
    picture.nastavOsuY();
    picture.nastavVelikostRychlostZrychleni(RB[0]->place());
}

}  // namespace

const stage::Registration here = stage::simulation<CircularMotion>("mech_kruznice");

}  // namespace mech_kruznice
