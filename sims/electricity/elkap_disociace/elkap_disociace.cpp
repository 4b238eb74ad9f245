// Water alone does not conduct. With salt in it, it does: it pulls the crystals apart into ions,
// and these carry the current.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/language_route.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/elkap_disociace/bath.h"
#include "sims/electricity/elkap_disociace/crystal.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace elkap_disociace {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr double viewX = 240;             // px: the magnified view lies to the right of it
constexpr Point crystalMiddle{440, 208};  // px

// Where the bath stands, and how much smaller beside the magnified view.
constexpr Point bathPlace{252, 262}, smallBathPlace{120, 280};
constexpr double smallScale = 0.36;

// --- The switch: its lever closes up to frame 8 and opens up to frame 15.

constexpr int closedFrame = 8, openingFrame = 9, openFrame = 15;

void drawLever(Drawing& art, int frame) {
    const double opening = std::abs(frame - closedFrame) / double(openFrame - closedFrame);
    const double a = stage::radians(38 * opening);
    const Point direction = stage::polar(1, -a), end = direction * 44, grip = direction * 58;
    art.line(7, 0x7A5A1E).moveTo(0, 0).lineTo(end);
    art.line(5, palette::brass).moveTo(0, 0).lineTo(end);
    art.line(10, palette::halt).moveTo(end).lineTo(grip).noLine();
    kit::ball(art, 0, 0, 5, palette::steel);
}

constexpr stage::Rect switchBase{0, 0, 74, 12};     // in the switch's px
constexpr Point axle{13, -6};                       // of the lever
constexpr stage::Rect bulbPlace{-30, -80, 60, 80};  // in the bulb's px

// --- The shaker: frames 2 to 17 are a pass.

constexpr int passStart = 2, passEnd = 17, lastFrame = 18;

// It is held by a hand, upright, and turned over while it is shaken.
void drawShaker(Drawing& art, int frame) {
    const bool isPouring = frame >= passStart && frame <= passEnd;
    const double a = stage::radians(isPouring ? 205 + 14 * std::sin(frame * 1.6) : 5);
    Drawing shaker;
    shaker.line(1.25, 0x5F8BA6).fill(0xCFE6F2);
    shaker.polygon({{-9, -14}, {9, -14}, {12, 18}, {-12, 18}}).endFill().noLine();
    shaker.fill(0xFFFFFF);  // the salt: at the holes while it is turned over
    if (isPouring)
        shaker.polygon({{-8.4, -14}, {8.4, -14}, {10.1, 5}, {-10.1, 5}});
    else
        shaker.polygon({{-10, 0}, {10, 0}, {11.3, 17}, {-11.3, 17}});
    shaker.endFill();
    kit::plate(shaker, {-10, -23, 20, 10}, 4, palette::steel);
    shaker.fill(palette::ink).circle(-4, -20, 1).circle(0, -21, 1).circle(4, -20, 1).endFill();
    const double lift = isPouring ? 3 * std::cos(frame * 1.6) : 0, k = 1.5;
    const double middle = isPouring ? lift : -27;  // px: the hand holds its lower half either way
    art.add(shaker,
            {k * std::cos(a), k * std::sin(a), -k * std::sin(a), k * std::cos(a), 0, middle});
    Drawing hand;
    kit::hand(hand, 46);
    art.add(hand, {-1, 0, 0, 1, 0, lift - 17});
}

// The hands that point at the magnifier, the shaker, the water and the switch.
constexpr struct {
    Point tip;    // px: the fingertip
    double turn;  // degrees from upright
} fingerPlaces[] = {{{90, 66}, -50}, {{376, 120}, -50}, {{90, 206}, -50}, {{506, 104}, -20}};

constexpr double captionWidth = 226;  // px: it says what is in the bath
const stage::TextFormat captionFormat{
    .size = sizes.readout, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre};
const char* const salt = " + NaCl";

class Dissociation : public stage::Module {
public:
    Dissociation();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void buildCircuit();
    void setUpShaker();
    void setUpView();
    void showView(bool);
    void addButtons();
    void addFingers();
    void setUp();

    void nameWater(const std::string&);
    void rozsvit();           // the bulb, if a current flows
    void tlacitkoSpinac();    // the switch closes or opens
    void tlacitkoSolnicka();  // the shaker pours, or ends it
    void tlacitkoKlikH2O();   // the water goes, or new water comes
    void tlacitkoLupa();      // the magnified view opens or closes
    void hideFingers();
    void endPouring();

    bool SUL = false;        // salt is in the present water
    bool ZAPNUTO = true;     // the switch is closed
    bool DISOCIACE = false;  // the magnified view is open
    bool kreslit = false;    // and runs

    Item& MCnastenka2 = add("MCnastenka2");  // the board
    Item& wires = add("wires");
    Item& MCspinac = add("MCspinac");  // the switch
    Film& MCpaka = MCspinac.add<Film>("MCpaka", openFrame, drawLever);
    Film& MCzarovka = add<Film>(
        "MCzarovka", 2, [](Drawing& art, int frame) { kit::bulb(art, bulbPlace, frame == 2); },
        false);
    Bath& MCvana = add<Bath>("MCvana");
    Item& leads = add("leads");  // hang into the bath
    Item& cone = add("cone");    // from the place in it that is magnified
    Film& MCsolnicka = add<Film>("MCsolnicka", lastFrame, drawShaker, false);
    int pocet = 0;  // passes of the shaker
    // What is in the bath.
    stage::Text& vodaText = add<stage::Text>("vodaText", "", captionFormat, captionWidth, 26.0);
    stage::Button* tlacitkoH2O = nullptr;

    // The ground of the magnified view.
    Item& MCpozadi = kit::addCover(
        *this, "MCpozadi",
        {viewX, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond + sceneSize.height}, 0xA5D2EC);
    Item& MCmolekuly = add("MCmolekuly");  // the magnified view
    Crystal crystal{MCmolekuly};
    stage::Text& disociaceText = MCmolekuly.add<stage::Text>(
        "disociaceText", "", stage::TextFormat{.size = 20, .colour = palette::ink, .bold = true});
    kit::RunButtons buttons{*this, {13, 346}};
    Item* MClupa = nullptr;  // the magnifier's button
    Item* fingers[4] = {};

    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       crystal.pohybVody();
                                       crystal.kresleni();
                                   }};
    kit::LanguageRoute language{*this, {"distilled_water", "dissociation"}, "s0"};
};

Dissociation::Dissociation() : Module(sceneSize, 2) {
    kit::room(*this, 222);
    MCvana.moveTo(bathPlace);
    buildCircuit();
    setUpShaker();
    setUpView();
    addButtons();
    addFingers();
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Dissociation::setUp() {
    nameWater(language["distilled_water"]);
    disociaceText.setText(language["dissociation"]);
    const stage::TextSize heading = disociaceText.textSize();
    kit::card(disociaceText.pen, {-8, -4, heading.width + 16, heading.height + 8}, sizes.corner);
    akceKresleni.start();
}

// A cell, the switch and the bulb on a board, and from there to both plates.
void Dissociation::buildCircuit() {
    const stage::Rect board{384, 62, 226, 50};
    constexpr double standX = 577, standY = 246;  // px: its stand behind the bath
    kit::shadow(MCnastenka2.art, {standX, standY + 1}, 52, 6);
    kit::plate(MCnastenka2.art, {standX - 4, board.bottom() - 6, 8, standY - board.bottom()}, 2,
               palette::steel);
    kit::plate(MCnastenka2.art, {standX - 24, standY - 8, 48, 9}, 3, palette::rubber);
    kit::plate(MCnastenka2.art, board, 8, 0xE9DCC4);
    MCspinac.moveTo(460, 84);
    MCspinac.art.fill(0xFFFFFF, 0.01).rect(-2, -52, 84, 66).endFill();
    kit::tapSign(MCspinac.art, switchBase);
    kit::plate(MCspinac.art, switchBase, 3, palette::wood);
    for (const double x : {axle.x, axle.x + 42})
        kit::plate(MCspinac.art, {x - 5, -5, 10, 9}, 2, palette::brass);
    MCpaka.moveTo(axle);
    MCpaka.label(1, "close");
    MCpaka.label(closedFrame, "closed");
    MCpaka.label(openingFrame, "open");
    MCpaka.label(openFrame, "opened");
    MCpaka.rule(closedFrame, [this] {
        ZAPNUTO = true;
        rozsvit();
        MCpaka.stop();
    });
    MCpaka.rule(openingFrame, [this] {
        ZAPNUTO = false;
        rozsvit();
    });
    MCpaka.rule(openFrame, [this] { MCpaka.stop(); });
    MCzarovka.moveTo(572, 98);

    const kit::Ends cell = kit::battery(wires.art, {394, 76, 48, 22});
    const auto terminal = [this](Point p) {
        const Point edgeMiddle = p + acrossPlate * 0.5 + Point{3, 1 - plateHeight};
        return kit::Terminal{MCvana.place() + edgeMiddle, {0, -1}};
    };
    const double y = MCspinac.y + 6;
    const kit::Terminal switchLeft{{MCspinac.x, y}, {-1, 0}},
        switchRight{{MCspinac.x + switchBase.width, y}, {1, 0}};
    Drawing bulb;
    const kit::Ends bulbEnds = kit::bulb(bulb, bulbPlace, false);
    const kit::Terminal bulbLeft = kit::outside(MCzarovka, bulbEnds.left),
                        bulbRight = kit::outside(MCzarovka, bulbEnds.right);
    kit::Lead(cell.left, {380, 30}, terminal({})).draw(leads.pen, kit::toMinus);
    kit::Lead(cell.right, switchLeft).draw(wires.pen, kit::toPlus);
    kit::Lead(switchRight, bulbLeft).draw(wires.pen, kit::toPlus);
    kit::Lead(bulbRight, {618, 124}, terminal(toSecondPlate)).draw(leads.pen, kit::toPlus);
}

// The bulb may light up with each pass.
void Dissociation::setUpShaker() {
    MCsolnicka.moveTo(350, 112);
    MCsolnicka.label(passStart, "start");
    MCsolnicka.label(lastFrame, "end");
    MCsolnicka.rule(1, [this] { MCsolnicka.stop(); });
    MCsolnicka.rule(3, [this] { MCvana.sypatSul(false); });
    MCsolnicka.rule(6, [this] { MCvana.sypatSul(true); });
    MCsolnicka.rule(9, [this] {
        MCvana.sypatSul(false);
        rozsvit();
    });
    MCsolnicka.rule(13, [this] { MCvana.sypatSul(true); });
    MCsolnicka.rule(passEnd, [this] {
        constexpr int passes = 4;
        const bool isDone = ++pocet == passes;
        if (isDone)
            endPouring();
        else
            MCsolnicka.goPlay("start");
        MCvana.sypatSul(isDone);
    });
}

void Dissociation::setUpView() {
    MCpozadi.art.line(2, 0x5F9CC0).moveTo(viewX, -kit::beyond).lineTo(viewX, kit::beyond).noLine();
    MCmolekuly.moveTo(crystalMiddle);
    MCmolekuly.clip =
        stage::Rect{viewX - crystalMiddle.x, -kit::beyond, kit::beyond, 2 * kit::beyond};
    disociaceText.moveTo(viewX + 20 - crystalMiddle.x, 16 - crystalMiddle.y);
    constexpr double r = 6;  // px: the place between the plates
    const Point place = smallBathPlace + Point{112, -28} * smallScale;
    cone.art.fill(0xA5D2EC, 0.45);
    cone.art.polygon(
        {{place.x, place.y - r}, {viewX, 0}, {viewX, sceneSize.height}, {place.x, place.y + r}});
    cone.art.endFill().line(2, palette::accent).fill(palette::card, 0.6);
    cone.art.circle(place, r).endFill().noLine();
    showView(false);
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        crystal.pohybVody();
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        crystal.pohybVody();
        crystal.kresleni();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        crystal.pohybVody();
    };
}

void Dissociation::addButtons() {
    vodaText.moveTo(402, 366);
    constexpr double size = 60;
    const auto glass = [](Drawing& art) {
        Drawing ion;
        drawIon(ion, true, 0.17);
        art.fill(0xE3F3FC).circle(-0.14, -0.14, 0.44).endFill();
        art.add(ion, stage::at(-0.3, -0.14));
        Drawing second;
        drawIon(second, false, 0.22);
        art.add(second, stage::at(0.06, -0.14));
        art.line(0.1, 0xFFFFFF).circle(-0.14, -0.14, 0.44);
        art.line(0.17, 0xFFFFFF).moveTo(0.2, 0.2).lineTo(0.52, 0.52).noLine();
    };
    MClupa = &kit::addRoundButton(*this, "MClupa", palette::accent, glass, 24, 20, size);
    const auto drop = [](Drawing& art) {
        art.fill(0xFFFFFF)
            .path(
                "M0-0.66C0.2-0.3 0.44-0.06 0.44 0.2A0.44 0.44 0 0 1-0.44 0.2C-0.44-0.06-0.2-0.3 "
                "0-0.66Z")
            .endFill();
        const double width = stage::formulaWidth("[H_2O]", 0.34);
        art.add(stage::formula("[H_2O]", 0.34, 0x1D6FB5), stage::at(-width / 2, 0));
    };
    tlacitkoH2O =
        &kit::addRoundButton(*this, "tlacitkoH2O", palette::blueButton, drop, 24, 160, size);
}

// Hands that point at what can be touched, until anything has been.
void Dissociation::addFingers() {
    for (int i = 0; i < 4; ++i) {
        Item& finger = add("MCprst" + std::to_string(i));
        kit::pointingHand(finger.art, 40);
        finger.moveTo(fingerPlaces[i].tip);
        finger.rotation = fingerPlaces[i].turn;
        fingers[i] = &finger;
    }
    const std::pair<Item*, void (Dissociation::*)()> controls[] = {
        {MClupa, &Dissociation::tlacitkoLupa},
        {&MCsolnicka, &Dissociation::tlacitkoSolnicka},
        {tlacitkoH2O, &Dissociation::tlacitkoKlikH2O},
        {&MCspinac, &Dissociation::tlacitkoSpinac}};
    for (int i = 0; i < 4; ++i) {
        for (Item* item : {controls[i].first, fingers[i]}) {
            item->handCursor = true;
            item->onTap = [this, action = controls[i].second](auto&) {
                hideFingers();
                (this->*action)();
            };
        }
    }
}

void Dissociation::hideFingers() {
    for (Item* finger : fingers) finger->visible = false;
}

// The names of pure and of salt water have one size.
void Dissociation::nameWater(const std::string& text) {
    const std::string longest = language["distilled_water"] + salt;
    stage::cutText(vodaText, text, stage::fitting({longest}, captionFormat, captionWidth),
                   captionWidth);
}

// --- What happens

// A current flows through salt water when the switch is closed and nobody looks at the ions.
void Dissociation::rozsvit() {
    const bool isSalty = MCvana.hasWater() && SUL;
    cone.visible = isSalty && DISOCIACE;  // else the view shows what isn't in the bath
    const bool ions = isSalty && !DISOCIACE, isLit = ions && ZAPNUTO;
    MCzarovka.goTo(isLit ? 2 : 1);
    MCvana.elektrolyza(isLit, ions);
}

void Dissociation::tlacitkoSpinac() {
    if (MCpaka.frame() == closedFrame)
        MCpaka.goPlay("open");
    else if (MCpaka.frame() == openFrame)
        MCpaka.goPlay("close");
}

void Dissociation::endPouring() {
    pocet = 0;
    MCsolnicka.goTo("end");
}

void Dissociation::tlacitkoSolnicka() {
    if (pocet > 0) return endPouring();
    MCsolnicka.goPlay("start");
    nameWater(language["distilled_water"] + salt);
    SUL = true;
}

void Dissociation::tlacitkoKlikH2O() {
    const bool hasWater = !MCvana.hasWater();
    MCvana.showWater(hasWater);
    endPouring();
    MCsolnicka.visible = hasWater;
    nameWater(hasWater ? language["distilled_water"] : "");
    if (!hasWater) {
        SUL = false;
        MCvana.sypatSul(true);
    }
    rozsvit();
}

void Dissociation::showView(bool on) {
    for (Item* item :
         std::initializer_list<Item*>{&cone, &MCpozadi, &MCmolekuly, &buttons.tlacitkoG,
                                      &buttons.tlacitkoY, &buttons.tlacitkoR})
        item->visible = on;
}

void Dissociation::tlacitkoLupa() {
    DISOCIACE = !DISOCIACE;
    showView(DISOCIACE);
    MCvana.moveTo(DISOCIACE ? smallBathPlace : bathPlace);
    MCvana.setScale(DISOCIACE ? smallScale : 1);
    crystal.pohybVody();
    kreslit = DISOCIACE;
    rozsvit();
    stage::Stage::now().skipSecondClick();  // it would lead back
}

const stage::Registration here = stage::simulation<Dissociation>("elkap_disociace");

}  // namespace
}  // namespace elkap_disociace
