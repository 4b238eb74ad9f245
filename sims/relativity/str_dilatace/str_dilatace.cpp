// Time dilation: a truck carries a light clock past one that stands. From there on both count how
// often their light goes up and down, and the moving one counts less.
#include <algorithm>
#include <cmath>
#include <deque>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/dashes.h"
#include "common/info_panel.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/relativity/common/speed_handle.h"
#include "sims/relativity/common/undercarriage.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace str_dilatace {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

// The law: of the time t beside the road a clock that drives past at v measures t0,
// t0 / t = sqrt(1 - v^2 / c^2).
double timeRatio(double v) { return std::sqrt(1 - std::pow(v / kit::speedOfLight, 2)); }

constexpr stage::SceneSize sceneSize{.width = 800, .height = 500};
constexpr double SVETLO = 50;            // px a frame: the speed of light
constexpr double fastest = 299'000'000;  // m/s: that the handle gives
constexpr double UP = 224, DOWN = 424;   // y of the clocks' mirrors
constexpr double truckLength = 316, stopX = sceneSize.width - truckLength;  // px
constexpr stage::Colour standingColour = palette::velocity, movingColour = palette::force;
enum State { waits, lit, counts, arrived };
constexpr stage::Rect windowBox{552, 10, 206, 204};
constexpr double bedY = 446;           // px: of the truck
constexpr double truckStart = -246.8;  // px
constexpr double firstX = 34;          // px: the truck's first x, at which it is seen whole
constexpr double standingX = 396;      // px: of the clock beside the road
constexpr double springsOffset = 18;   // px: from the truck's x
constexpr double outOfSight = 240;     // px beyond the scene's edges: no screen shows a cloud there

// The light between the mirrors of a clock. Past a mirror it is seen there for a frame, and in the
// next one it is on its way back.
struct Pulse {
    double y = DOWN;     // px
    bool NAHORU = true;  // it rises
    double NASKOK = 0;   // px that it is past the mirror
    unsigned POCET = 0;  // round trips

    int way() const { return NAHORU ? -1 : 1; }
    double mirrorY() const { return NAHORU ? UP : DOWN; }
    bool isPastMirror() const { return NASKOK > 0; }
    bool step(double px) {  // whether a round trip ended
        const bool isBack = isPastMirror() && !NAHORU;
        if (isPastMirror()) {
            y = mirrorY() - way() * NASKOK;
            NAHORU = !NAHORU;
        }
        if (isBack) ++POCET;
        y += way() * px;
        NASKOK = std::max(0.0, way() * (y - mirrorY()));
        return isBack;
    }
};

// Its tip is where the light is; the tail lies behind it.
void drawLight(Drawing& d, double direction) {
    d.fill(stage::Gradient{.stops = {{0, 0xFFD21F}, {1, 0xFFD21F, 0}},
                           .box = {-5, direction < 0 ? 0.0 : -46.0, 10, 46},
                           .turn = direction < 0 ? 90.0 : -90.0})
        .polygon({{-5, 0}, {5, 0}, {2, -46 * direction}, {-2, -46 * direction}})
        .endFill();
    kit::ball(d, 0, 0, 7, 0xFFB000);
}

// The way of the moving clock's light, as it is seen from the road: a zigzag.
class Trail {
public:
    explicit Trail(Item& item) : item(item) { item.finger = stage::Finger::through; }
    void clear();
    // The light has come here; on its way it may have turned at a mirror.
    void add(Point at, bool hasTurned, double mirrorY);
    void move(double x);  // what lies behind a truck that stands drifts on with the clouds
    void draw();

private:
    static constexpr std::size_t most = 40;  // places that it remembers
    Item& item;
    std::deque<Point> points;
};

void Trail::clear() {
    points.clear();
    item.pen.clear();
}

void Trail::add(Point at, bool hasTurned, double mirrorY) {
    if (hasTurned && !points.empty()) {
        const Point from = points.back();
        const double toMirror = std::abs(from.y - mirrorY), beyond = std::abs(at.y - mirrorY);
        if (toMirror + beyond > 0)
            points.push_back({from.x + (at.x - from.x) * toMirror / (toMirror + beyond), mirrorY});
    }
    points.push_back(at);
    while (points.size() > most) points.pop_front();
}

void Trail::move(double x) {
    for (Point& point : points) point.x += x;
}

// Dots along the way, the older the paler.
void Trail::draw() {
    constexpr double spacing = 10, radius = 2.4;  // px
    item.pen.clear();
    double toNext = spacing;  // px to the next dot
    for (std::size_t i = points.size(); i-- > 1;) {
        const Point a = points[i], b = points[i - 1];
        const double length = distance(a, b);
        for (; toNext <= length; toNext += spacing) {
            const Point at = a + (b - a) * (toNext / length);
            if (at.x < -sceneSize.width / 2) return;
            item.pen.fill(movingColour, 0.15 + 0.75 * double(i) / double(points.size()));
            item.pen.circle(at, radius).endFill();
        }
        toNext -= length;
    }
}

struct Clock {
    Clock(Item& scene, const std::string& number, stage::Colour colour);
    void reset(double x);  // light waits at the lower mirror
    void switchTorch(bool on);
    bool step(double px, double x, double tilt);  // of its light; whether a round trip ended
    void showLight(double x, double tilt);

    Pulse pulse;
    Item& apparatus;
    Text& pocitadlo;                  // the counter
    Item &MCbaterka, &MCon, &MCblik;  // the torch, its switch, its glass
    Item &rising, &falling;           // pictures of the pulse
};

Clock::Clock(Item& scene, const std::string& number, stage::Colour colour)
    : apparatus(scene.add("MCaparatura" + number)),
      pocitadlo(apparatus.add<Text>(
          "pocitadlo", "0",
          stage::TextFormat{
              .size = 26, .colour = colour, .bold = true, .align = stage::TextFormat::centre},
          64.0, 32.0)),
      MCbaterka(apparatus.add("MCbaterka")),
      MCon(MCbaterka.add("MCon")),
      MCblik(MCbaterka.add("MCblik")),
      rising(scene.add("MCsvetlo" + number)),
      falling(scene.add("MCsvetlo" + number + number)) {
    // The light runs at x = 0, a mirror at either end.
    constexpr double mirrorHeight = 8, width = 60;  // px
    Drawing& d = apparatus.art;
    kit::plate(d, {30, UP - mirrorHeight, 8, DOWN - UP + 2 * mirrorHeight + 22}, 3, 0x5C6B7B);
    for (const double y : {UP - mirrorHeight - 2, DOWN + 2})
        kit::plate(d, {-width / 2, y, width + 6, mirrorHeight}, 2, 0x7FA9C4);
    kit::dashed(d, {0, UP + 4}, {0, DOWN - 4}, {.width = 2, .colour = colour, .alpha = 0.45},
                {.dash = 3, .gap = 7});
    d.line(2.5, colour).fill(0xFFFFFF).roundRect(-32, UP - 54, 70, 38, 8).endFill().noLine();
    pocitadlo.moveTo(-29, UP - 51);

    MCbaterka.y = DOWN + 12;
    kit::plate(MCbaterka.art, {-7, 0, 14, 22}, 3, palette::rubber);
    kit::plate(MCon.art, {8, 10, 6, 10}, 2, palette::halt);
    MCblik.art.fill(0xFFFFFF).ellipse(0, 0, 8, 3.5).endFill();
    switchTorch(false);
    drawLight(rising.art, -1);
    drawLight(falling.art, 1);
    rising.finger = falling.finger = apparatus.finger = stage::Finger::through;
}

void Clock::reset(double x) {
    pulse = {};
    pocitadlo.setText("0");
    showLight(x, 0);
}

bool Clock::step(double px, double x, double tilt) {
    const bool isBack = pulse.step(px);
    if (isBack) pocitadlo.setText(std::to_string(pulse.POCET));
    showLight(x, tilt);
    return isBack;
}

void Clock::showLight(double x, double tilt) {
    Item& light = pulse.NAHORU ? rising : falling;
    light.moveTo(x, pulse.isPastMirror() ? pulse.mirrorY() + pulse.way() : pulse.y);
    light.rotation = pulse.NAHORU ? tilt : -tilt;
    rising.visible = pulse.NAHORU;
    falling.visible = !pulse.NAHORU;
}

void Clock::switchTorch(bool on) {
    MCon.y = on ? -10 : 0;
    MCblik.colour = stage::ColourChange::tint(on ? 0xFF00FF : 0xFFFFFF);
}

// Three decimals that never claim 1 for what is less.
double thousandths(double x) {
    const double r = stage::rounded(x, 3);
    return r == 1 && x < 1 ? 0.999 : r;
}

class TimeDilation : public stage::Module {
public:
    TimeDilation();

private:
    void buildTruck();
    void addWindow();
    void placeCloud(Item&, double y, double range);

    void step();
    void drive();
    void odrazy();   // a step of both clocks' light
    bool odrazy2();  // of the moving one's; whether a round trip ended
    void showRows();
    void showButton(kit::Run);
    void pocty();                                         // what the clocks read
    void placeTruck(double x, double clockOffset = 5.4);  // px: from the truck to its clock
    void vynulovat();                                     // all counts back to 0
    void showRoot();
    void restart();
    bool MRAKY() const { return MCtruck.x == stopX; }  // the clouds drive instead of the truck
    double root() const { return timeRatio(speedHandle.speed); }

    bool JED = false;       // the truck drives
    bool PAUZA = false;     // halted
    State ZAPNUTO = waits;  // what the clocks do

    // From back to front.
    Item* clouds[4] = {&add("cloud1"), &add("cloud2"), &add("cloud3"), &add("cloud4")};
    Clock standing{*this, "1", standingColour};
    Trail trail{add("trail")};
    Item &MCpruziny = add("MCpruziny"), &MCtruck = add("MCtruck");  // the springs, the truck
    // The truck's body, and the button on it.
    Item &MCbezkol = MCtruck.add("MCbezkol"), &start = MCtruck.add("start");
    kit::Undercarriage undercarriage{MCtruck,
                                     MCpruziny,
                                     MCbezkol,
                                     {.axles = {14, 52, 90, 196, 272},
                                      .axleHeight = 470,
                                      .wheelRadius = 17,
                                      .springsOffset = springsOffset}};
    Clock moving{*this, "2", movingColour};
    kit::SpeedHandle speedHandle{*this,
                                 {.length = 340,
                                  .fastest = fastest,
                                  .light = SVETLO,
                                  .c = {394, 15},
                                  .v = {394, 45},
                                  .card = {8, 8, 530, 90}}};
    // The window with its card (MCtelo2), its readouts (MCteorie) and its pause button (MCpohyb).
    Item &MCokno = add("MCokno"), &MCtelo2 = MCokno.add("MCtelo2"),
         &MCteorie = MCokno.add("MCteorie"), &MCpohyb = MCokno.add("MCpohyb");
    Text *podil,   // t0 / t as the clocks measured it
        *beta,     // what it should be, sqrt(1 - v^2 / c^2); not v / c
        *t0, *t1,  // t0 and t
        *rozdil;   // by how much theory and measurement differ
    struct Row {
        Text* text;
        Item* symbol;    // what stands before it
        double cardEnd;  // px: the card's end below it
    };
    std::vector<Row> rows;
    stage::Sound rana{"rana", kit::bangSound()};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!PAUZA) step();
                                   }};
};

TimeDilation::TimeDilation() : Module(sceneSize) {
    kit::outdoors(*this, 436);
    const double width = 2 * kit::beyond + sceneSize.width;
    backdrop.fill(0x77828D).rect(-kit::beyond, 462, width, 38 + kit::beyond).endFill();
    backdrop.fill(0xFFFFFF, 0.8);
    for (double x = 10 - 60 * 50; x < kit::beyond; x += 60) backdrop.rect(x, 486, 32, 3);
    backdrop.endFill();

    for (int i = 0; i < 4; ++i) {
        clouds[i]->finger = stage::Finger::through;
        kit::tiltedCloud(clouds[i]->art, 96);
        clouds[i]->x = 120 + 190 * i;
        i == 0 ? placeCloud(*clouds[i], 200, 150) : placeCloud(*clouds[i], 20, 230);
    }
    standing.apparatus.x = standingX;
    kit::shadow(standing.apparatus.art, {34, 458}, 30);
    kit::plate(standing.apparatus.art, {18, 451, 32, 8}, 2, 0x5C6B7B);  // it stands on the grass
    buildTruck();
    addWindow();
    speedHandle.onMove = [this] { showRoot(); };
    speedHandle.onLetGo = [this] { vynulovat(); };
    restart();
    placeTruck(firstX);
    showButton(kit::Run::go);
    akceKresleni.start();
}

void TimeDilation::buildTruck() {
    Drawing& d = MCbezkol.art;
    kit::plate(d, {-16, bedY, 246, 12}, 3, 0x5C6B7B);
    d.line(kit::edge, kit::tone(movingColour).edge)
        .fill(stage::Gradient{
            .stops = {{0, 0xEE6A62}, {1, 0xB93430}}, .box = {226, 352, 90, 106}, .turn = 90})
        .path(
            "M226 458V360C226 354 230 350 236 350H276C284 350 288 354 291 361L304 398L312 404C315 "
            "406 316 410 316 414V458Z")
        .endFill();
    d.fill(palette::glass)
        .path("M250 362H274C279 362 281 364 283 369L293 396H250Z")
        .endFill()
        .noLine();
    kit::plate(d, {306, 424, 10, 10}, 3, palette::step);
    kit::plate(d, {218, 340, 6, 112}, 2, palette::steel);
    MCpruziny.y = 456;
    // A tap starts it.
    MCtruck.handCursor = true;
    MCtruck.onTap = [this](auto&) {
        if (ZAPNUTO == waits) {
            JED = true;
            PAUZA = false;
        }
        if (ZAPNUTO == arrived) restart();
    };
}

// The button belongs to the truck, and says what a tap on the truck does now. It stands on the bed,
// or in front of the truck while only the cab is seen.
void TimeDilation::showButton(kit::Run kind) {
    const double size = kit::Sizes(sceneSize).runButton;
    start.visible = true;
    if (MCtruck.x > 0)
        start.moveTo(136 - size / 2, bedY - size);
    else
        start.moveTo(110 - MCtruck.x - size / 2, 464 - size / 2);
    start.art.clear();
    kit::drawRoundButton(
        start.art, size, kind == kit::Run::go ? palette::go : palette::blueButton,
        [kind](Drawing& symbol) { kit::runSign(symbol, kind); }, false);
}

// What the clocks measured beside what theory says.
void TimeDilation::addWindow() {
    MCokno.moveTo(windowBox.x, windowBox.y);
    MCokno.handCursor = true;
    MCokno.onPress = [this](auto&) {
        MCokno.startDrag(stage::Rect{0, 0, sceneSize.width - windowBox.width,
                                     sceneSize.height - windowBox.height});
    };
    auto& Bshow = MCokno.add<stage::Button>("Bshow", "", 40, 40);
    Bshow.moveTo(windowBox.width - 46, 6);
    MCokno.onRelease = [this, &Bshow](auto&) {
        MCokno.stopDrag();
        kit::freeFromStrip(MCokno, Bshow);
    };
    Bshow.setLook([](Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 40, 40, state);
        d.fill(palette::accent)
            .rect(10, 12, 20, 4)
            .rect(10, 19, 20, 4)
            .rect(10, 26, 20, 4)
            .endFill();
    });
    Bshow.onTap = [this](auto&) {
        const bool shown = !MCtelo2.visible;
        MCpohyb.visible = MCtelo2.visible = MCteorie.visible = shown;
    };
    kit::addPauseButton(
        MCpohyb, "Bstop", [this] { return !PAUZA; }, 6, 6, 42)
        .onTap = [this](auto&) { PAUZA = !PAUZA; };

    constexpr double withoutDifference =
        windowBox.height - 26;  // px: while both have counted alike
    const struct {
        const char* name;
        Text*& text;
        const char* formula;
        Point at;
        stage::Colour colour;
        double cardEnd;
    } entries[] = {{"beta", beta, "sqrt{1 - {v^2}/{c^2}} =", {14, 64}, palette::ink, 112},
                   {"podil", podil, "{t_0}/{t} =", {60, 112}, palette::ink, withoutDifference},
                   {"t0", t0, "t_0 =", {10, 150}, movingColour, withoutDifference},
                   {"t1", t1, "t =", {112, 150}, standingColour, withoutDifference},
                   {"rozdil", rozdil, "Delta =", {10, 176}, palette::softInk, windowBox.height}};
    for (const auto& entry : entries) {
        const Drawing formula = stage::formula(entry.formula, 17, entry.colour);
        const double valueX = entry.at.x + formula.bounds().right() + 5;
        Item& symbol = MCteorie.add("");
        symbol.art.add(formula, stage::at(entry.at));
        entry.text = &MCteorie.add<Text>(
            entry.name, "", stage::TextFormat{.size = 17, .colour = entry.colour, .bold = true},
            windowBox.width - valueX - 4, 24.0);
        entry.text->moveTo(valueX, entry.at.y);
        rows.push_back({entry.text, &symbol, entry.cardEnd});
    }
}

// A row comes with its value, and the card grows with it.
void TimeDilation::showRows() {
    double cardEnd = 0;
    for (const Row& r : rows) {
        r.symbol->visible = !r.text->text().empty();
        if (r.symbol->visible) cardEnd = std::max(cardEnd, r.cardEnd);
    }
    MCtelo2.art.clear();
    kit::solidCard(MCtelo2.art, {0, 0, windowBox.width, cardEnd});
}

void TimeDilation::placeCloud(Item& cloud, double y, double range) {
    cloud.rotation = 0;
    const double height = 50 + 50 * stage::random();
    cloud.setSize(80 + 80 * stage::random(), height);
    cloud.rotation = -15 + 30 * stage::random();
    cloud.y = y + range * stage::random();
    cloud.alpha = stage::smooth(cloud.y, 105, 140);  // none looks out from behind the cards
}

// --- One frame

void TimeDilation::step() {
    if (JED) drive();
    undercarriage.bounce();
}

void TimeDilation::drive() {
    const double POSUN = speedHandle.POSUN;
    if (ZAPNUTO == waits && POSUN > 0) start.visible = false;  // it is off
    if (MCtruck.x < stopX - POSUN) {
        placeTruck(MCtruck.x + POSUN);
        if (moving.apparatus.x < standing.apparatus.x) return;
        if (ZAPNUTO == waits) {  // side by side: both clocks start
            rana.play();
            standing.switchTorch(true);
            moving.switchTorch(true);
            standing.rising.visible = moving.rising.visible = true;
            moving.rising.moveTo(standing.rising.place());
            trail.add({moving.apparatus.x, DOWN}, false, DOWN);
            ZAPNUTO = lit;
            return;
        }
        odrazy();
        trail.draw();
        return;
    }
    // From here on the truck stands, and the clouds drive past it.
    trail.move(stopX - MCtruck.x - POSUN);
    placeTruck(stopX, 5.8);
    odrazy();
    trail.draw();
    for (int i = 1; i < 4; ++i) {
        clouds[i]->x -= POSUN;
        if (clouds[i]->x < -outOfSight) {
            clouds[i]->x = sceneSize.width + outOfSight;
            placeCloud(*clouds[i], 20, 230);
        }
    }
}

// Places the truck with its clock and its springs, which are items of their own.
void TimeDilation::placeTruck(double x, double clockOffset) {
    MCtruck.x = x;
    moving.apparatus.x = x + clockOffset;
    MCpruziny.x = x + springsOffset;
}

void TimeDilation::odrazy() {
    const bool roundTrip = standing.step(SVETLO, standing.apparatus.x, 0);
    if (odrazy2() || roundTrip) pocty();  // the card says what the clocks read
    if (standing.pulse.POCET == 0) return;
    if (ZAPNUTO == lit) {
        standing.switchTorch(false);
        moving.switchTorch(false);
        ZAPNUTO = counts;
    }
    if (MRAKY() && ZAPNUTO == counts) {
        standing.MCbaterka.visible = moving.MCbaterka.visible = false;
        ZAPNUTO = arrived;
        showButton(kit::Run::again);
    }
}

// The moving clock's light must also follow the truck: up and down only sqrt(c^2 - v^2) is left.
bool TimeDilation::odrazy2() {
    const double a = std::acos(speedHandle.POSUN / SVETLO);
    const Pulse& pulse = moving.pulse;
    const bool turns = pulse.isPastMirror();
    const double mirrorY = pulse.mirrorY();
    const bool roundTrip = moving.step(SVETLO * std::sin(a), moving.apparatus.x,
                                       90 - stage::rounded(stage::degrees(a)));
    // While the light is seen at a mirror its way doesn't run ahead of it.
    if (!pulse.isPastMirror()) trail.add({moving.apparatus.x, pulse.y}, turns, mirrorY);
    return roundTrip;
}

void TimeDilation::pocty() {
    if (!MCtelo2.visible) return;
    const unsigned t0Count = moving.pulse.POCET, tCount = standing.pulse.POCET;
    const double measured = double(t0Count) / tCount;
    podil->setText(kit::fixed(3, thousandths(measured)));
    t0->setText(std::to_string(t0Count));
    t1->setText(std::to_string(tCount));
    if (t0Count < tCount || !rozdil->text().empty())  // once there, its row stays
        rozdil->setText(stage::text(stage::rounded((root() - measured) * 1e12) / 1e12));
    beta->setText(kit::fixed(3, thousandths(root())));
    showRows();
}

// --- Back to the start

void TimeDilation::vynulovat() {
    standing.reset(standing.apparatus.x);
    moving.reset(moving.apparatus.x);
    standing.rising.visible = moving.rising.visible = ZAPNUTO != waits;
    for (Text* text : {podil, t0, t1, rozdil}) text->setText("");
    showRoot();
    showRows();
    trail.clear();
}

void TimeDilation::showRoot() { beta->setText(stage::text(thousandths(root()))); }

void TimeDilation::restart() {
    JED = false;
    ZAPNUTO = waits;
    placeTruck(truckStart);
    showButton(kit::Run::go);
    vynulovat();
    standing.MCbaterka.visible = moving.MCbaterka.visible = true;
}

}  // namespace

const stage::Registration here = stage::simulation<TimeDilation>("str_dilatace");

}  // namespace str_dilatace
