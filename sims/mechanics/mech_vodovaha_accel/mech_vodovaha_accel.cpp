// A spirit level: two tubes and a round one show the tilt that the accelerometer measures. The user
// can take the present tilt for level; the host keeps that centre between runs.
#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/store.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace mech_vodovaha_accel {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Gradient;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 680, .height = 425};
constexpr double maxVychylkaMala = 50;    // px: a bubble's way in a tube
constexpr double maxVychylkaVelka = 132;  // px: and in the round level
constexpr double pxPerHundredth = 2.5;    // of g
constexpr double tolerance = 0.5;         // hundredths of g that still count as level
constexpr int levelsState = 2;
constexpr int openingState = 3, calibrationState = 35;  // the calibration comes up, and is there

const kit::Tone liquid = kit::tone(0xB9DC3F);

void drawBubble(Drawing& art, bool isLevel, double rx, double ry) {
    const stage::Colour rim = isLevel ? 0x1E8A4C : 0x6F8A1B;
    const Gradient shine{.kind = Gradient::radial,
                         .stops = {{0, 0xFFFFFF, 0.95},
                                   {0.6, 0xF4FBD8, 0.75},
                                   {1, stage::Colour(isLevel ? 0x7FE0A2 : 0xDDF08E), 0.9}},
                         .box = {-rx, -ry, 2 * rx, 2 * ry},
                         .turn = -120,
                         .focus = 0.5};
    art.line(isLevel ? 2.5 : 1.5, rim).fill(shine).ellipse(0, 0, rx, ry).endFill();
}

class SpiritLevel : public stage::Module {
public:
    SpiritLevel();

    void akcelerator(double x, double y, double, double) override;
    void nastavStred(double x, double y) override { centerX = x, centerY = y; }
    double stredX() const override { return centerX; }
    double stredY() const override { return centerY; }

private:
    Film& addTube(const char* name, double x, double y, double turn);
    Film& addRoundLevel();
    void drawDevice();
    void addButtons();
    void drawCalibration();
    void setUp();

    // Along the device's own axes: what is calibrated away is its error, and goes round with it.
    double centerX = 0, centerY = 0;  // g: the reading that counts as level
    double UHELX = 0, UHELY = 0;      // g: the latest reading

    // The bubbles of the two tubes and of the round level.
    Film& MCvahaV = addTube("MCvahaV", 466, 224, -90);  // its x axis runs up
    Film& MCvahaH = addTube("MCvahaH", 246, 39, 0);
    Film& MCvaha = addRoundLevel();
    Item& MCkresba = add("MCkresba");  // the device as it is tilted
    // To a store, for phones of either kind.
    stage::Button& MCobchod1 = add<stage::Button>("MCobchod1", "", 64, 44);
    stage::Button& MCobchod2 = add<stage::Button>("MCobchod2", "", 64, 44);
    stage::Button& bOption = add<stage::Button>("bOption", "", 64, 52);  // to the calibration
    stage::Button& bLOGO = add<stage::Button>("bLOGO", "", 64, 44);      // to the app's own store
    Item& veil = add("veil");  // over everything that rests while the card is open
    Item& calibrationCard = add("kalibracniKarta");
    stage::Button& MCano = calibrationCard.add<stage::Button>("MCano", "", 96, 60);  // yes
};

// Gives back the bubble, which has two looks: 1 tilted, 2 level.
Film& SpiritLevel::addTube(const char* name, double x, double y, double turn) {
    constexpr double halfLength = 79, radius = 19;  // px: the bubble reaches its ends
    Item& level = add(name);
    level.moveTo(x, y);
    level.rotation = turn;
    kit::plate(level.art, {-halfLength - 14, -radius - 5, 2 * halfLength + 28, 2 * radius + 10}, 9,
               0x3F4B57);
    level.art.line(1.5, liquid.edge)
        .fill(Gradient{.stops = {{0, liquid.shaded},
                                 {0.35, liquid.shine},
                                 {0.7, liquid.lit},
                                 {1, liquid.shaded}},
                       .box = {0, -radius, 1, 2 * radius},
                       .turn = 90});
    level.art.roundRect(-halfLength, -radius, 2 * halfLength, 2 * radius, radius)
        .endFill()
        .noLine();
    Film& bubble = level.add<Film>(
        "MCbublina", 2, [](Drawing& art, int frame) { drawBubble(art, frame == 2, 27, 14); },
        false);
    Item& marks = level.add("marks");
    marks.art.line(1.6, palette::ink)
        .moveTo(-29, -radius)
        .lineTo(-29, radius)
        .moveTo(29, -radius)
        .lineTo(29, radius)
        .noLine();
    marks.art.fill(0xFFFFFF, 0.4)
        .roundRect(-halfLength + 16, -radius + 4, 2 * halfLength - 32, 4, 2)
        .endFill();
    return bubble;
}

Film& SpiritLevel::addRoundLevel() {
    constexpr double radius = 158, casingRadius = radius + 12;
    Item& level = add("MCvaha");
    level.moveTo(246, 239);
    const kit::Tone casing = kit::tone(0x3F4B57);
    level.art.line(1.5, casing.edge)
        .fill(Gradient{.stops = {{0, casing.shine}, {0.4, casing.lit}, {1, casing.shaded}},
                       .box = {-casingRadius, -casingRadius, 2 * casingRadius, 2 * casingRadius},
                       .turn = 60})
        .circle(0, 0, casingRadius)
        .endFill();
    level.art.line(2, liquid.edge)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, liquid.shine}, {0.6, liquid.lit}, {1, liquid.shaded}},
                       .box = {-radius, -radius, 2 * radius, 2 * radius},
                       .turn = -120,
                       .focus = 0.35});
    level.art.circle(0, 0, radius).endFill().noLine();
    Film& bubble = level.add<Film>(
        "MCbublina", 2, [](Drawing& art, int frame) { drawBubble(art, frame == 2, 24, 24); },
        false);
    Item& circles = level.add("circles");
    for (const double r : {27.0, 70.0, 114.0})
        circles.art.line(r < 30 ? 2 : 1.1, palette::ink, r < 30 ? 1 : 0.45).circle(0, 0, r);
    circles.art.line(0.8, palette::ink, 0.35)
        .moveTo(-radius, 0)
        .lineTo(radius, 0)
        .moveTo(0, -radius)
        .lineTo(0, radius)
        .noLine();
    circles.art.fill(0xFFFFFF, 0.22)
        .path("M-128 -62 Q-96 -128 -18 -143 Q-84 -112 -104 -50 Q-116 -46 -128 -62 Z")
        .endFill();
    return bubble;
}

SpiritLevel::SpiritLevel() : Module(sceneSize, calibrationState) {
    kit::room(*this);
    drawDevice();
    addButtons();
    drawCalibration();

    rule(1, [this] {
        setUp();
        play();
    });
    rule(levelsState, [this] {
        bOption.onTap = [this](auto&) {
            bOption.onTap = nullptr;
            MCobchod1.visible = MCobchod2.visible = false;
            goPlay(openingState);
        };
        stop();
    });
    rule(calibrationState, [this] {
        MCano.onTap = [this](auto&) {
            MCano.onTap = nullptr;
            centerX = UHELX, centerY = UHELY;
            goTo(levelsState);
        };
        stop();
    });
    // The card fades in: if it rose from below, its pictures would flicker as they rush past.
    pose([this](int frame) {
        const double left = double(calibrationState - std::max(frame, openingState)) /
                            (calibrationState - openingState);
        veil.visible = calibrationCard.visible = frame >= openingState;
        veil.alpha = calibrationCard.alpha = 1 - left * left;
        MCano.alpha = left > 0 ? 0.3 : 1;  // pale until it takes a tap
    });
}

// The device on a table: it is tilted to either side.
void SpiritLevel::drawDevice() {
    Drawing& picture = MCkresba.art;
    picture.line(2, palette::softInk).moveTo(-46, 26).lineTo(46, 26).noLine();
    picture.line(1.2, palette::ink)
        .fill(palette::accentSoft)
        .path("M-34 14 L32 -4 L35 6 L-31 24 Z")
        .endFill()
        .noLine();
    constexpr double radius = 42;  // px
    constexpr double arcEnd = 55;  // degrees from upright to either side
    picture.line(2.5, palette::accent).arc(0, 14, radius, -90 - arcEnd, -90 + arcEnd).noLine();
    for (const double side : {-1.0, 1.0}) {
        const double angle = stage::radians(-90 + side * (arcEnd + 8));
        Drawing tip;
        kit::arrowHead(tip, palette::accent, side < 0 ? 180 - arcEnd : arcEnd);
        picture.add(tip, stage::at(radius * std::cos(angle), 14 + radius * std::sin(angle)));
    }
    MCkresba.moveTo(574, 214);
}

void SpiritLevel::addButtons() {
    const auto setUpButton = [](stage::Button& button, double x, double y, auto drawSign) {
        button.moveTo(x, y);
        button.setLook([&button, drawSign](Drawing& look, stage::ButtonState state) {
            const double w = button.ownWidth(), h = button.ownHeight();
            stage::drawPlainButton(look, w, h, state);
            drawSign(look, w / 2, h / 2);
        });
    };
    const auto drawBag = [](Drawing& look, double x, double y) { kit::drawBag(look, x, y, 27); };
    // Two stores, each for its own kind of phone: with one round key, with three small ones.
    const auto storeSign = [](bool hasThreeKeys) {
        return [hasThreeKeys](Drawing& look, double x, double y) {
            kit::drawBag(look, x - 12, y, 25);
            look.line(1.8, palette::ink).roundRect(x + 9, y - 14, 16, 28, 3);
            if (!hasThreeKeys) look.circle(x + 17, y + 9, 2);
            look.noLine().fill(palette::ink);
            for (const double keyX : {-4.5, 0.0, 4.5}) {
                if (hasThreeKeys) look.circle(x + 17 + keyX, y + 9, 1.3);
            }
            look.endFill();
        };
    };
    setUpButton(MCobchod1, 504, 92, storeSign(false));
    setUpButton(MCobchod2, 576, 92, storeSign(true));
    setUpButton(bLOGO, 576, 350, drawBag);
    setUpButton(bOption, 542, 280, [](Drawing& look, double x, double y) {  // cross hairs to be set
        look.line(2.5, palette::accent)
            .circle(x, y, 12)
            .moveTo(x - 18, y)
            .lineTo(x - 6, y)
            .moveTo(x + 6, y)
            .lineTo(x + 18, y)
            .moveTo(x, y - 18)
            .lineTo(x, y - 6)
            .moveTo(x, y + 6)
            .lineTo(x, y + 18)
            .noLine();
    });
}

void SpiritLevel::drawCalibration() {
    calibrationCard.moveTo(20, 12);
    veil.finger = stage::Finger::blocked;
    veil.art.fill(palette::ink, 0.25)
        .rect(-kit::beyond, -kit::beyond, sceneSize.width + 2 * kit::beyond,
              sceneSize.height + 2 * kit::beyond)
        .endFill();
    Drawing& card = calibrationCard.art;
    card.line(1, palette::rule)
        .fill(palette::card)
        .roundRect(130, 60, 380, 280, 18)
        .endFill()
        .noLine();
    // The device lies flat on a table: this is level from now on.
    kit::plate(card, {190, 176, 260, 16}, 4, palette::wood);
    card.line(4, kit::tone(palette::wood).edge)
        .moveTo(214, 194)
        .lineTo(206, 236)
        .moveTo(426, 194)
        .lineTo(434, 236)
        .noLine();
    card.line(1.5, palette::ink).fill(0x3F4B57).roundRect(254, 160, 132, 15, 4).endFill().noLine();
    card.line(1.5, liquid.edge)
        .fill(liquid.lit)
        .roundRect(262, 104, 116, 34, 17)
        .endFill()
        .noLine();
    Drawing bubble;
    drawBubble(bubble, true, 22, 12);
    card.add(bubble, stage::at(320, 121));
    card.line(1.6, palette::ink)
        .moveTo(296, 104)
        .lineTo(296, 138)
        .moveTo(344, 104)
        .lineTo(344, 138)
        .noLine();
    MCano.moveTo(272, 258);
    MCano.setLook([](Drawing& look, stage::ButtonState state) {
        look.fill(state == stage::ButtonState::pressed ? palette::ink : palette::go)
            .roundRect(0, 0, 96, 60, 14)
            .endFill();
        look.line(6, palette::card).moveTo(32, 31).lineTo(44, 43).lineTo(66, 18).noLine();
    });
}

void SpiritLevel::setUp() {
    const bool hasStore = !kit::setting("store").empty();  // without one they would lead nowhere
    const bool lacksSensor = !stage::Stage::now().device().hasAccelerometer();
    bLOGO.visible = hasStore;
    MCobchod1.visible = MCobchod2.visible = hasStore && lacksSensor;
    for (stage::Button* button : {&bLOGO, &MCobchod1, &MCobchod2})
        button->onTap = kit::tlacitkoLOGO;
}

void SpiritLevel::akcelerator(double x, double y, double, double) {
    const int quarters = stage::Stage::now().device().quarters();
    const stage::Acceleration own = stage::asSeen({x, y, 0, 0}, 4 - quarters);
    UHELX = own.x, UHELY = own.y;
    if (frame() != levelsState) return;
    const stage::Acceleration tilt =
        stage::asSeen({UHELX - centerX, UHELY - centerY, 0, 0}, quarters);
    const double dx = tilt.x * 100, dy = tilt.y * 100, r = std::hypot(dx, dy);  // hundredths of g
    MCvahaH.goTo(std::abs(dx) < tolerance ? 2 : 1);
    MCvahaV.goTo(std::abs(dy) < tolerance ? 2 : 1);
    MCvaha.goTo(r < tolerance ? 2 : 1);

    MCvahaH.x = std::clamp(pxPerHundredth * dx, -maxVychylkaMala, maxVychylkaMala);
    MCvahaV.x = std::clamp(pxPerHundredth * dy, -maxVychylkaMala, maxVychylkaMala);
    const double way = std::min(pxPerHundredth * r, maxVychylkaVelka), angle = std::atan2(dy, dx);
    MCvaha.moveTo(stage::polar(way, -angle));
}

}  // namespace

const stage::Registration here = stage::simulation<SpiritLevel>("mech_vodovaha_accel");

}  // namespace mech_vodovaha_accel
