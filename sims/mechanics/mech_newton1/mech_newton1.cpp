// Inertia in a bus: when it stops, the chair slides on, the strap swings forward and the balloon
// leans back; when it starts, each does the opposite.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_newton1/art.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace mech_newton1 {
namespace {

using stage::Item;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 960, .height = 600};
constexpr double prirustek = 1 / 24.0;  // s
constexpr double g = 10;                // m/s^2
constexpr int pocetDomu = 8;            // houses
constexpr double maxZidle = 398;        // px: the chair's way
constexpr double cekatZidle = 0.5;      // s that the chair stands before the next button may come
constexpr double cekat = 0.5;           // s of yellow light
constexpr double pomerRychlost = 30;    // px for a metre
constexpr double delkaKyvadla = 90;     // px: of the strap
constexpr double delkaBalonu = 80;      // px: of the balloon's string
constexpr double tlumeniKyvadla = 3;    // s: by then the strap's swing has faded to 1/e
constexpr double minAmplituda = 10;     // px: below it the strap hangs still
const double perioda = 2 * stage::pi * std::sqrt(1.5 / g);  // s: of a pendulum 1.5 m long
constexpr double asideShare = 0.3;    // of the bus's way: how far a string's end goes aside,
constexpr double farthestAside = 60;  // px: but no farther than at full speed
constexpr double streetEnd = -100;    // px: houses that have passed it come again

// The strap hangs, the balloon floats, each on a string. When the bus stops or starts they lean
// over until they have risen by as many px as a body thrown up at its speed would rise metres; then
// the strap swings, and the balloon comes back.
enum Swing { still, swingsOut, swingsBack };

// Px that the end of such a string has gone aside after so many s.
double aside(double time, double rychlost) {
    return std::clamp(asideShare * time * rychlost, 0.0, farthestAside);
}
// Degrees that the string leans when its end is x px aside, and px that the end has risen.
double lean(double x, double length) { return stage::degrees(std::asin(x / length)); }
double risen(double x, double length) { return length - std::sqrt(length * length - x * x); }

struct Strap {
    Swing kyvadloPohyb = still;                 // how it moves
    double casKyvadla = 0;                      // s
    double amplitudaKyvadla = 0;                // px: where it turned back
    double tlumena_amplituda = 0;               // px, as it is now
    double step(double rychlost, double rise);  // degrees that it leans
};

struct Balloon {
    Swing balonPohyb = still;  // how it moves
    double casBalonu = 0;      // s
    double step(double rychlost, double rise);
};

double Strap::step(double rychlost, double rise) {
    casKyvadla += prirustek;
    if (kyvadloPohyb == swingsOut) {
        const double x = aside(casKyvadla, rychlost);
        if (risen(x, delkaKyvadla) > rise) {
            amplitudaKyvadla = tlumena_amplituda = x;
            casKyvadla = 0;
            kyvadloPohyb = swingsBack;
        }
        return lean(x, delkaKyvadla);
    }
    const double x = tlumena_amplituda * std::cos(2 * stage::pi * casKyvadla / perioda);
    if (tlumena_amplituda > 0)
        tlumena_amplituda = amplitudaKyvadla * std::exp(-casKyvadla / tlumeniKyvadla);
    return stage::degrees(std::atan(x / delkaKyvadla));
}

double Balloon::step(double rychlost, double rise) {
    casBalonu += balonPohyb == swingsOut ? prirustek : -prirustek / 2;
    const double x = aside(casBalonu, rychlost);
    if (balonPohyb == swingsOut) {
        if (risen(x, delkaBalonu) > rise) balonPohyb = swingsBack;
    } else if (x == 0) {
        *this = {};
    }
    return lean(x, delkaBalonu);
}

class Bus : public stage::Module {
public:
    Bus();

private:
    void addHouses();
    void addTrafficLight();
    void buildBus();
    void addControls();

    enum Phase {
        drivingFromStart,
        yellowBeforeStop,
        braking,
        standing,
        yellowBeforeGo,
        startingUp,
        driving
    };

    bool kreslit() const { return direction != 1; }  // the bus drives
    void step();
    void stepPhase();
    void drive();
    void changeMotion(int newDirection);  // 1 the bus stops, -1 it starts
    void moveChair(double toX);
    void offerNext(stage::Button& button);
    void showNearWall(bool isShown);
    void tlacitkoKlik(Phase phase);  // on to its yellow light
    void tlacitkoKlikZvuk();         // sound on or off
    void nastaveni();                // strap and balloon at rest
    void nastaveniDomu();            // the first houses
    void vytvoritDum(int i);         // a new house
    void setLights(bool red, bool yellow, bool green);

    double rychlost = 300;           // px/s
    Phase barva = drivingFromStart;  // of the lights, and of the bus with them
    double casSemafor = 0;           // s of yellow light
    double casZidle = 0;             // s that the chair has stood at its stop

    Strap strap;
    Balloon balloon;
    double rise = 0;    // px: where strap and balloon turn back
    int direction = 0;  // 1 after a stop, -1 after a start

    std::array<Item*, pocetDomu> houses;
    // On a long screen the last ones that have passed are still seen.
    std::array<Item*, 3> passedHouses;
    int lastPassed = 0;
    Item& street = add("street");
    Item& MCsemafor = add("MCsemafor");           // the traffic light
    stage::Film *MCcervena, *MCzluta, *MCzelena;  // its red, its yellow, its green light
    Item& MCautobus = add("MCautobus");
    Item& inside = MCautobus.add("inside");
    Item& MCbalon = MCautobus.add("MCbalon");
    Item& MCprovaz = MCautobus.add("MCprovaz");  // the strap
    Item& MCzidle = MCautobus.add("MCzidle");    // the chair
    Item& MCpredek = MCautobus.add("MCpredek");  // the near wall
    Item& MCkolo1 = MCautobus.add("MCkolo1");    // the rear wheel
    Item& MCkolo2 = MCautobus.add("MCkolo2");    // the front wheel

    Item& panel = add("panel");
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 32, 540, 44);
    stage::Button& tlacitkoR = kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 32, 540, 44);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 260);               // the speed
    stage::Button& tlacitkoZvuk = add<stage::Button>("tlacitkoZvuk", "", 52, 44);  // the sound
    stage::Button& bLOGO = kit::addLogoButton(*this, {.inTheDark = true});

    stage::Sound zvukAutobus{"zvukAutobus", art::engineSound()};
    stage::Playback playback;
    bool hraje = false;  // the sound is switched on
    stage::EveryFrame akceKresleni{*this, [this] { step(); }};
};

Bus::Bus() : Module(sceneSize) {
    kit::outdoors(*this, sceneSize.height);
    art::drawBackground(Module::art);
    addHouses();
    art::drawStreet(street.art, sceneSize.width, sceneSize.height);
    addTrafficLight();
    buildBus();
    addControls();
    nastaveniDomu();
    akceKresleni.start();
}

void Bus::addHouses() {
    for (int i = 0; i < pocetDomu; ++i) {
        houses[i] = &add("MCdum" + std::to_string(i));
        setIndex(*houses[i], i);  // behind the street
    }
    for (Item*& house : passedHouses) {
        house = &add("");
        setIndex(*house, 0);
        house->y = art::groundY;
    }
}

void Bus::addTrafficLight() {
    art::drawTrafficLight(MCsemafor.art);
    MCsemafor.moveTo(900, 236);
    const auto addLamp = [&](const char* name, double y, stage::Colour colour, bool isLit) {
        auto& film = MCsemafor.add<stage::Film>(
            name, 2,
            [colour](stage::Drawing& art, int frame) { art::drawLamp(art, colour, frame == 1); },
            false);
        film.moveTo(0, y);
        film.goTo(isLit ? 1 : 2);
        return &film;
    };
    MCcervena = addLamp("MCcervena", 21, 0xFF3B30, false);
    MCzluta = addLamp("MCzluta", 54, 0xFFC21A, false);
    MCzelena = addLamp("MCzelena", 87, 0x2FD158, true);
}

void Bus::buildBus() {
    MCautobus.moveTo(196, 182);
    art::drawInside(inside.art);
    art::drawBalloon(MCbalon.art, delkaBalonu);
    MCbalon.moveTo(art::balloonX, 162);
    art::drawStrap(MCprovaz.art, delkaKyvadla);
    MCprovaz.moveTo(306, 10);
    art::drawChair(MCzidle.art);
    MCzidle.moveTo(0, art::floorY);
    for (int i = 1; i <= 4; ++i) {
        Item& caster = MCzidle.add("MCkolecko" + std::to_string(i));
        art::drawCaster(caster.art);
        caster.x = 12 + 19.5 * (i - 1);
    }
    art::drawNearWall(MCpredek.art);
    for (Item* wheel : {&MCkolo1, &MCkolo2}) art::drawWheel(wheel->art);
    MCkolo1.moveTo(art::rearWheelX, art::axleY);
    MCkolo2.moveTo(art::frontWheelX, art::axleY);
}

void Bus::addControls() {
    kit::card(panel.art, {16, 532, 540, 60});
    for (const double x : {112.0, 452.0}) {  // a snail's pace and a fast one: one chevron and three
        for (int i = 0; i < (x < 200 ? 1 : 3); ++i) {
            panel.art.line(3, palette::softInk)
                .moveTo(x + 8 * i, 554)
                .lineTo(x + 8 + 8 * i, 562)
                .lineTo(x + 8 * i, 570)
                .noLine();
        }
    }

    tlacitkoG.visible = false;
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlik(yellowBeforeGo); };
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlik(yellowBeforeStop); };
    MCscroll1.moveTo(156, 559);
    MCscroll1.setRange(200, 600, 300);
    MCscroll1.setThumb(34);
    MCscroll1.onChange = [this](double v) { rychlost = v; };
    tlacitkoZvuk.moveTo(494, 540);
    tlacitkoZvuk.setLook(
        [this](stage::Drawing& art, stage::ButtonState) { kit::drawSound(art, hraje); });
    tlacitkoZvuk.onTap = [this](auto&) { tlacitkoKlikZvuk(); };
}

// --- The motion

void Bus::step() {
    stepPhase();
    tlacitkoZvuk.alpha = hraje || kreslit() ? 1 : 0.4;  // a bus that stands makes no sound
    if (strap.kyvadloPohyb != still) MCprovaz.rotation = -direction * strap.step(rychlost, rise);
    if (balloon.balonPohyb != still) MCbalon.rotation = -direction * balloon.step(rychlost, rise);
    if (kreslit()) drive();
}

void Bus::stepPhase() {
    switch (barva) {
        case yellowBeforeStop:
        case yellowBeforeGo: {
            const bool stops = barva == yellowBeforeStop;
            casSemafor += prirustek;
            if (hraje)
                playback.setVolume(stops ? 1 - casSemafor / (1.3 * cekat) : casSemafor / cekat);
            if (casSemafor > cekat) changeMotion(stops ? 1 : -1);
            break;
        }
        case braking:
            moveChair(MCzidle.x + rychlost * prirustek);
            break;
        case startingUp:
            moveChair(MCzidle.x - rychlost * prirustek);
            break;
        case standing:
            offerNext(tlacitkoG);
            break;
        case driving:
            offerNext(tlacitkoR);
            break;
        case drivingFromStart:
            break;
    }
}

void Bus::changeMotion(int newDirection) {
    const bool hasStopped = newDirection > 0;
    barva = hasStopped ? braking : startingUp;
    casSemafor = casZidle = 0;
    setLights(hasStopped, false, !hasStopped);
    showNearWall(false);
    tlacitkoG.visible = tlacitkoR.visible = false;
    for (int i = 1; i <= 4; ++i)
        MCzidle.find("MCkolecko" + std::to_string(i))->scaleX = hasStopped ? -1 : 1;

    direction = newDirection;
    rise = std::pow(rychlost / pomerRychlost, 2) / (2 * g);  // metres, taken as px
    strap = {.kyvadloPohyb = swingsOut};
    balloon = {.balonPohyb = swingsOut};
}

void Bus::moveChair(double toX) {
    const bool hasArrived = toX > maxZidle || toX < 0;
    MCzidle.x = std::clamp(toX, 0.0, maxZidle);
    if (!hasArrived) return;
    casZidle = 0;
    barva = barva == braking ? standing : driving;
}

// Once the chair has stood a while and the strap hangs still, the bus may be sent on.
void Bus::offerNext(stage::Button& button) {
    casZidle += prirustek;
    if (casZidle <= cekatZidle || strap.tlumena_amplituda >= minAmplituda) return;
    strap.tlumena_amplituda = 0;
    showNearWall(true);
    button.visible = true;
}

// Without the near wall one sees through the wheels, too: the chair may stand behind one.
void Bus::showNearWall(bool isShown) {
    MCpredek.visible = isShown;
    MCkolo1.alpha = MCkolo2.alpha = isShown ? 1 : 0.35;
}

void Bus::drive() {
    const double shift = rounded(rychlost * prirustek);  // px
    for (Item* wheel : {&MCkolo1, &MCkolo2})
        wheel->rotation += stage::degrees(shift / art::wheelRadius);
    for (Item* house : passedHouses) house->x -= shift;
    for (int i = 0; i < pocetDomu; ++i) {
        Item& house = *houses[i];
        house.x -= shift;
        if (house.x + house.width() >= streetEnd) continue;
        lastPassed = (lastPassed + 1) % int(passedHouses.size());
        passedHouses[lastPassed]->pen = house.pen;
        passedHouses[lastPassed]->x = house.x;
        vytvoritDum(i);
        const Item& before = *houses[(i + pocetDomu - 1) % pocetDomu];
        // A long screen may show more of the street than there are houses for.
        house.x = std::max(before.x + before.width() + 4 + 4 * stage::random(),
                           fromScreen({stage::Stage::now().width, 0}).x);
    }
}

// --- Houses

void Bus::nastaveniDomu() {
    for (int i = 0; i < pocetDomu; ++i) {
        vytvoritDum(i);
        houses[i]->moveTo(i == 0 ? streetEnd : houses[i - 1]->x + houses[i - 1]->width(),
                          art::groundY);
    }
}

void Bus::vytvoritDum(int i) {
    const auto randomUpTo = [](double range) { return rounded(range * stage::random()); };
    const double extra = randomUpTo(10), windowWidth = 20 + extra, windowHeight = 40 + 2 * extra;
    const double gap = 4 + randomUpTo(10), groundFloor = 3 * gap;
    const int windowCount = int(4 + randomUpTo(2)), storeys = int(2 + randomUpTo(7));
    const stage::Colour houseColour = kit::HSB2RGB(std::floor(360 * stage::random()) + 1, 30, 70);
    // As light as its wall: what rushes past doesn't flicker.
    const stage::Colour glass = stage::mix(houseColour, 0x5AA6D8, 0.7);

    const double width = windowCount * windowWidth + (windowCount + 1) * gap;
    const double houseHeight = storeys * windowHeight + (storeys + 1) * gap + groundFloor;
    stage::Drawing& pen = houses[i]->pen;
    pen.clear();
    pen.line(1, 0, 0.25).fill(houseColour).rect(0, -houseHeight, width, houseHeight).endFill();
    for (int k = 0; k < windowCount; ++k) {
        for (int l = 0; l < storeys; ++l) {
            const double x = gap + k * (gap + windowWidth),
                         y = -(gap + l * (gap + windowHeight) + groundFloor);
            pen.fill(glass).rect(x, y - windowHeight, windowWidth, windowHeight).endFill();
        }
    }
}

// --- Controls

void Bus::tlacitkoKlik(Phase phase) {
    nastaveni();
    tlacitkoG.visible = tlacitkoR.visible = false;
    barva = phase;
    setLights(false, true, false);
}

void Bus::nastaveni() {
    casSemafor = casZidle = 0;
    strap = {};
    balloon = {};
}

void Bus::setLights(bool red, bool yellow, bool green) {
    MCcervena->goTo(red ? 1 : 2);
    MCzluta->goTo(yellow ? 1 : 2);
    MCzelena->goTo(green ? 1 : 2);
}

void Bus::tlacitkoKlikZvuk() {
    if (hraje) {
        playback.stop();
        hraje = false;
    } else if (kreslit()) {
        // It grows, as it begins in the middle of a wave.
        playback = zvukAutobus.play(0, stage::endlessly);
        playback.setVolume(1);
        hraje = true;
    }
    tlacitkoZvuk.redraw();
}

}  // namespace

const stage::Registration here = stage::simulation<Bus>("mech_newton1");

}  // namespace mech_newton1
