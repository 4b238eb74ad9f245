// The magnetic field of two straight conductors, with a compass that the user leads around them.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "sims/magnetism/mag_vodic/board.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mag_vodic {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double leftBoardX = 155, rightBoardX = sceneSize.width - leftBoardX;  // the boards
constexpr double stredUkazovatkoX = 320,
                 stredUkazovatkoY = 310;                  // px: the conductor seen from above
constexpr double startKompasuX = 30, startKompasuY = 30;  // px: from there to the pointer at first
constexpr stage::Rect rect{250, 240, 140, 140};           // where the pointer goes
constexpr double knobX = 38;                              // px from the switch's middle to its knob
constexpr double tapX = 22;                               // px: from there on a tap counts
constexpr double rychlostElektronu = 5;                   // px a frame
// What is shown of the field.
enum Mode { fieldLines, handRule, fieldVector, marks, modeCount };

// A right hand around a conductor, its thumb along the current: here upward.
void drawHand(stage::Drawing& art) {
    stage::Drawing hand;
    const auto addPart = [&hand](const char* shape, stage::Colour colour) {
        hand.line(1.25, 0xA8724A).fill(colour).path(shape).endFill().noLine();
    };
    hand.fill(stage::Gradient{.stops = {{0, 0xE9B083}, {0.35, 0xFBE3CF}, {1, 0xB0673A}},
                              .box = {-8, -kit::beyond, 16, 2 * kit::beyond}})
        .rect(-8, -kit::beyond, 16, 2 * kit::beyond)
        .endFill();
    addPart("M28-44C60-52 78-44 92-36L122-34V44L96 46C74 60 40 58 22 50Z", 0xE8BA92);
    hand.fill(0x3C6EB4)
        .path("M112-40H142V50H112Z")
        .endFill()
        .line(1, 0x27497A)
        .moveTo(118, -40)
        .lineTo(118, 50)
        .noLine();
    addPart("M20-38C14-64 10-88 14-112C16-124 34-124 36-110C38-88 46-66 66-46C60-24 32-22 20-38Z",
            palette::skin);
    hand.line(1, 0xC08D66)
        .moveTo(17, -104)
        .curveTo(24, -108, 32, -103)
        .noLine()
        .fill(0xFBE6D6)
        .path("M18-108C19-120 31-120 32-108C28-104 22-104 18-108Z")
        .endFill();
    for (int i = 0; i < 4; ++i) {
        constexpr double lengths[] = {40, 46, 43, 32};  // px to the fingertips
        const double y = -36 + 23 * i, tip = lengths[i];
        hand.line(1.25, 0xA8724A)
            .fill(stage::Gradient{.stops = {{0, 0xF7D6B8}, {0.6, 0xF0C6A0}, {1, 0xD9A67C}},
                                  .box = {-40, y, 90, 23},
                                  .turn = 90})
            .roundRect(-36, y, tip + 36, 23, 11)
            .endFill()
            .noLine();
        hand.line(1, 0xC08D66).moveTo(-12, y + 4).curveTo(-8, y + 11, -12, y + 19).noLine();
        hand.fill(0xFBE6D6).roundRect(tip - 13, y + 6, 11, 11, 5).endFill();
    }
    art.add(hand);
    kit::arrow(art, {-26, 138}, {-26, 90}, palette::current, 5);
    drawCurrentSign(art, {-50, 114});
}

class Conductors : public stage::Module {
public:
    Conductors();

private:
    void addSwitch();
    void addFieldButton();  // and the field's formula
    void addTilt();
    void addTopView();
    Current currentIn(const Board&) const;
    void sliderChanged1(double value);
    void prepinacKlik(double x);  // px from the switch's middle
    void prepinacKlikIndukce();   // the next mode
    Compass compass() const;
    void update();    // all as switch, mode and pointer say
    void kresleni();  // a frame of the electrons

    Mode ukazatIndukce = fieldLines;
    int direction = -1;  // the switch: to the left, 0 off, 1 to the right

    // The left board and the right one.
    Board &MCdeska2 = add<Board>("MCdeska2", 1), &MCdeska1 = add<Board>("MCdeska1", -1);
    Item& topView = add("topView");        // where the compass is led, before the boards
    Item& MCruka = add("MCruka");          // the hand, for the left board's current
    Item& MCvzorec = add("MCvzorec");      // the field's formula
    Item& MCprepinac = add("MCprepinac");  // the switch, with its two arrows and its knob
    Item &MCtlacitkoSipkaL = MCprepinac.add("MCtlacitkoSipkaL"),
         &MCtlacitkoSipkaR = MCprepinac.add("MCtlacitkoSipkaR");
    Item& MCprepinacKolecko = MCprepinac.add("MCprepinacKolecko");
    // To the next mode; the boards' tilt.
    stage::Button& tlacitkoIndukce = add<stage::Button>("tlacitkoIndukce", "", 76, 44);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 120, true);
    Item& MCukazovatko = add("MCukazovatko");  // leads the compass
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (direction != 0) kresleni();
                                   }};
};

Conductors::Conductors() : Module(sceneSize) {
    kit::room(*this);
    akceKresleni.start();
    MCdeska1.moveTo(rightBoardX, boardsY);
    MCdeska2.moveTo(leftBoardX, boardsY);
    for (Board* board : {&MCdeska1, &MCdeska2}) {
        board->projection = stage::Projection{.fieldOfView = fieldOfView, .centre = {320, eyeY}};
        for (int i = 0; i < pocetElektronu; ++i) {
            const double fromBoard = -maxVzdElektronu / pocetElektronu * i,
                         toBoard = -maxVzdElektronu - fromBoard;
            const bool isRight = board == &MCdeska1;
            board->upper[i]->y = isRight ? fromBoard : toBoard;
            board->lower[i]->y = isRight ? toBoard : fromBoard;
        }
    }
    MCruka.moveTo(rightBoardX, boardsY);
    drawHand(MCruka.art);
    addSwitch();
    addFieldButton();
    addTilt();
    addTopView();

    MCdeska1.holdNeedle("N1");
    MCdeska2.holdNeedle("S1");
    update();
}

// Current one way, off, the other way.
void Conductors::addSwitch() {
    MCprepinac.moveTo(63, 371);
    MCprepinac.setScale(0.83);  // clear of the lowest field line
    kit::plate(MCprepinac.art, {-66, -25, 132, 50}, 25, palette::card);
    MCprepinac.art.fill(palette::shade)
        .roundRect(-58, -17, 116, 34, 17)
        .endFill()
        .fill(palette::softInk);
    for (const double x : {-knobX, 0.0, knobX}) MCprepinac.art.circle(x, 0, 3);
    MCprepinac.art.endFill();
    for (Item* arrow : {&MCtlacitkoSipkaL, &MCtlacitkoSipkaR}) {
        const double side = arrow == &MCtlacitkoSipkaL ? -1 : 1;
        arrow->art.fill(palette::shade).circle(side * knobX, 0, 4).endFill();  // over the dot
        arrow->art.line(3, palette::softInk)
            .moveTo(side * (knobX - 4), -7)
            .lineTo(side * (knobX + 4), 0)
            .lineTo(side * (knobX - 4), 7)
            .noLine();
    }
    kit::ball(MCprepinacKolecko.art, 0, 0, 16, palette::current);
    MCprepinac.handCursor = true;
    MCprepinac.onTap = [this](auto& touch) { prepinacKlik(touch.at.x); };
}

void Conductors::addFieldButton() {
    tlacitkoIndukce.moveTo(544, 346);
    tlacitkoIndukce.setLook([](stage::Drawing& look, stage::ButtonState state) {
        look.fill(state == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, 76, 44, 10)
            .endFill();
        look.line(2, 0xFFFFFF, 0.6)
            .ellipse(28, 24, 18, 10)
            .noLine()
            .fill(0xFFFFFF)
            .circle(28, 24, 3)
            .endFill();
        look.add(stage::formula("vec{B}", 22, 0xFFFFFF), stage::at(52, 9));
    });
    tlacitkoIndukce.onTap = [this](auto&) { prepinacKlikIndukce(); };

    MCvzorec.moveTo(536, 296);  // below the letters on the boards, however these are tilted
    kit::card(MCvzorec.art, {0, 0, 84, 46});
    MCvzorec.art.add(stage::formula("B = {mu_0 I}/{2 pi d}", 18, palette::ink), stage::at(8, 13.5));
}

// The boards' tilt: a board seen from the side, and from above.
void Conductors::addTilt() {
    MCscroll1.moveTo(317, 52);  // its track is 6 px wide
    MCscroll1.setRange(20, 70, 56);
    MCscroll1.onChange = [this](double v) { sliderChanged1(v); };
    sliderChanged1(MCscroll1.value());
    art.line(1, 0x7FA6BD)
        .fill(palette::glass)
        .polygon({{302, 29}, {338, 29}, {332, 24}, {308, 24}})
        .polygon({{304, 214}, {336, 214}, {332, 192}, {308, 192}})
        .endFill()
        .noLine();
}

// The conductor and the compass, which is led around it.
void Conductors::addTopView() {
    const double reach = farthestCompass / pomer;
    topView.art.line(1, palette::rule)
        .fill(palette::card)
        .circle(stredUkazovatkoX, stredUkazovatkoY, reach + 1)  // it just clears the boards
        .endFill();
    topView.art.line(0.75, palette::rule)
        .circle(stredUkazovatkoX, stredUkazovatkoY, reach * 2 / 3)
        .noLine();
    topView.art.fill(palette::shade)
        .circle(stredUkazovatkoX, stredUkazovatkoY, odstupKompasu / pomer)
        .endFill();
    kit::ball(topView.art, stredUkazovatkoX, stredUkazovatkoY, 6, palette::copper);
    kit::handle(MCukazovatko.art, kit::Ways::everywhere);
    MCukazovatko.moveTo(stredUkazovatkoX - startKompasuX, stredUkazovatkoY + startKompasuY);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { MCukazovatko.startDrag(rect, true); };
    MCukazovatko.onMove = [this](auto&) {
        if (MCukazovatko.isDragged()) update();
    };
    MCukazovatko.onRelease = [this](auto&) { MCukazovatko.stopDrag(); };
}

Current Conductors::currentIn(const Board& board) const {
    if (direction == 0) return Current::none;
    return (direction < 0) == (&board == &MCdeska1) ? Current::down : Current::up;
}

void Conductors::sliderChanged1(double value) {
    for (Board* board : {&MCdeska1, &MCdeska2}) board->tilt(180 - stage::cut(value));
}

void Conductors::prepinacKlik(double x) {
    direction = x < -tapX ? -1 : x > tapX ? 1 : 0;
    const double from1 = MCdeska1.needleDirection(), from2 = MCdeska2.needleDirection();
    update();
    const auto pick = [](const char* first, const char* second) {
        return stage::random() < 0.5 ? first : second;
    };
    if (direction == 0) {
        const bool first = stage::random() < 0.5;
        MCdeska1.swingNeedle(first ? "S1" : "S2", from1);
        MCdeska2.swingNeedle(first ? "S2" : "S1", from2);
    } else {
        const bool down = currentIn(MCdeska1) == Current::down;
        MCdeska1.swingNeedle(down ? pick("S1", "S2") : pick("N1", "N2"), from1);
        MCdeska2.swingNeedle(down ? pick("N1", "N2") : pick("S1", "S2"), from2);
    }
}

void Conductors::prepinacKlikIndukce() {
    ukazatIndukce = Mode((ukazatIndukce + 1) % modeCount);
    update();
}

// The compass stands on the boards as the pointer does beside its centre, but never too near or too
// far.
Compass Conductors::compass() const {
    const stage::Point pointer =
        stage::Point{MCukazovatko.x - stredUkazovatkoX, stredUkazovatkoY - MCukazovatko.y} * pomer;
    const double distance = std::hypot(pointer.x, pointer.y),
                 r = std::clamp(distance, odstupKompasu, farthestCompass);
    return {distance > 0 ? pointer * (r / distance) : stage::Point{r, 0}, r,
            std::atan2(pointer.y, pointer.x)};
}

void Conductors::update() {
    const bool flows = direction != 0;
    MCprepinacKolecko.x = direction * knobX;
    MCtlacitkoSipkaL.visible = direction > 0;
    MCtlacitkoSipkaR.visible = direction < 0;
    tlacitkoIndukce.visible = flows;
    MCruka.visible = flows && ukazatIndukce == handRule;
    MCruka.rotation = direction < 0 ? 0 : 180;
    MCdeska1.visible = !MCruka.visible;
    MCvzorec.visible = flows && (ukazatIndukce == handRule || ukazatIndukce == fieldVector);

    const Compass at = compass();
    if (at.r >= farthestCompass)
        MCukazovatko.moveTo(stredUkazovatkoX + at.place.x / pomer,
                            stredUkazovatkoY - at.place.y / pomer);
    for (Board* board : {&MCdeska1, &MCdeska2}) {
        const Current current = currentIn(*board);
        board->nastavProud(current);
        board->pohybKompasu(at, current);
        board->smerSipek(current, at.r);
        if (MCvzorec.visible)
            board->smerAktualniIndukce(at, current);
        else
            board->neViditelnostAktualniCary();
        board->smerIndukce(at, ukazatIndukce == marks ? current : Current::none);
        board->viditelnostSilocar(flows && (ukazatIndukce == fieldLines || ukazatIndukce == marks));
        board->viditelnostAktualniSilocary(flows);
    }
}

// Electrons move against the current. One that reaches the board goes on in the other part of the
// conductor.
void Conductors::kresleni() {
    const double step = direction < 0 ? -rychlostElektronu : rychlostElektronu;
    for (std::size_t i = 0; i < pocetElektronu; ++i) {
        Item &upper1 = *MCdeska1.upper[i], &lower1 = *MCdeska1.lower[i],
             &upper2 = *MCdeska2.upper[i], &lower2 = *MCdeska2.lower[i];
        upper1.y += step;
        lower1.y -= step;
        upper2.y -= step;
        lower2.y += step;
        const bool down = step < 0;
        if ((down ? lower1 : upper1).y < 0) continue;
        (down ? lower1 : upper1).y = (down ? upper2 : lower2).y = -maxVzdElektronu;
        (down ? upper1 : lower1).y = (down ? lower2 : upper2).y = 0;
        const double chance = stage::random(), aside = chance < 0.33 ? -1 : chance < 0.66 ? 0 : 1;
        const std::size_t mirrored = pocetElektronu - 1 - i;
        upper1.x = MCdeska1.lower[mirrored]->x = upper2.x = MCdeska2.lower[mirrored]->x = aside;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Conductors>("mag_vodic");

}  // namespace mag_vodic
