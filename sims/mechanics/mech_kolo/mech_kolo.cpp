// Frames of reference on a bicycle. On the first screen a cyclist pedals on the spot; on the second
// one ride is seen twice, from the bike and from the roadside, with the path of a point of the bike
// in both.
#include <algorithm>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_kolo/controls.h"
#include "sims/mechanics/mech_kolo/cyclist.h"
#include "sims/mechanics/mech_kolo/landscape.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace mech_kolo {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 1280, .height = 800, .framesPerSecond = fps};
constexpr double buttonSize = 56;  // px: of the round buttons

// The first screen: where the bike stands alone, and where with its rider.
constexpr struct {
    Point place;
    double scale;
} alone{{1270, 775}, 1.1}, withRider{{970, 780}, 0.65};

// The second one: two views, one above the other. Lengths in px.
constexpr double scale = 0.3;          // of both bikes
constexpr double R = polomer * scale;  // their wheels
constexpr double viewHeight = 362;
constexpr double cesta1 = 346, cesta2 = 346;  // the road below the top of each view
constexpr double bikeX = 790;                 // where the bike stands in its own frame
constexpr double startKrajina = 0;            // where the landscape lies before it scrolls
constexpr double margin = 10;                 // between the bike and the screen's edge
constexpr double linkReturnX = 2955;          // px rolled when a chain link has been once around

class Bicycle : public stage::Module {
public:
    Bicycle();

private:
    void openFirstScreen();
    void openSecondScreen();
    void kresleni0();  // a frame of the first screen,
    void kresleni();   // and of the second
    void endRide();
    void drawPaths();
    void clearPaths();
    void forgetPoint();
    void leaveStart();
    double rolled() const;                                 // px that the bike has rolled
    void drawCard(double y, double width, double height);  // under the controls
    void tlacitkoKlikB0();                 // taps: the next rider on the first screen,
    void tlacitkoKlikOrange(TracedPoint);  // a ride with this point's path,
    void tlacitkoKlikG();                  // green: on or halt,
    void tlacitkoKlikY();                  // yellow: one step,
    void tlacitkoKlikR();                  // red: back to the start,
    void tlacitkoKlikB();                  // the next rider on the second screen
    void changeSpeed(double change);

    Model model;
    bool kreslit = false;          // the model runs
    bool STOP = false;             // the ride has ended
    TracedPoint coKreslit = none;  // the traced point

    // From bottom to top: the bike's frame, then the landscape's.
    Item& studio = add("studio");
    Item& horizon1 = add("horizon1");
    Item& MCkrajina1 = add("MCkrajina1");  // the landscape
    Cyclist cyclist1{*this, "1"};
    Item& MCpaprsek1 = add("MCpaprsek1");  // the path
    Item& MCstopa1 = add("MCstopa1");      // the traced point
    Item& horizon2 = add("horizon2");
    Item& MCkoloKrajina = add("MCkoloKrajina");  // the second view
    Item& MCkrajina2 = MCkoloKrajina.add("MCkrajina2");
    Cyclist cyclist2{MCkoloKrajina, "2"};
    Item& MCpaprsek2 = MCkoloKrajina.add("MCpaprsek2");
    Item& MCstopa2 = MCkoloKrajina.add("MCstopa2");
    PointChooser& MCsipky = add<PointChooser>("MCsipky", scale);  // at the start of a ride

    Item& panel = add("panel");
    kit::RunButtons buttons{*this, {28, 732}, buttonSize};
    stage::Button& tlacitkoB = addRiderButton(*this, "tlacitkoB", 246, 732, buttonSize);
    stage::Button& tlacitkoB0 = addRiderButton(*this, "tlacitkoB0", 28, 22, buttonSize);
    SpeedControl& MCsetRychlost = add<SpeedControl>("MCsetRychlost");
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 1160, 22, 64);
    stage::Button& bLOGO = kit::addLogoButton(*this, 1160, 102);

    stage::EveryFrame akceKresleni0{*this, [this] {
                                        if (kreslit) kresleni0();
                                    }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Bicycle::Bicycle() : Module(sceneSize, 2) {
    landscape::drawStudio(studio.art, sceneSize.width, sceneSize.height, alone.place.y);
    landscape::drawHorizon(horizon1.art, sceneSize.width, viewHeight, kit::beyond);
    landscape::drawHorizon(horizon2.art, sceneSize.width, viewHeight, 0);
    horizon2.y = MCkoloKrajina.y = viewHeight;
    const stage::Drawing scenery = landscape::treesAndHouses();
    landscape::drawCountry(MCkrajina1, scenery, -bikeX - landscape::overhang,
                           linkReturnX + sceneSize.width - bikeX + margin + landscape::overhang,
                           viewHeight - cesta1);
    landscape::drawCountry(MCkrajina2, scenery, -landscape::overhang,
                           linkReturnX + 5 * margin + landscape::overhang, kit::beyond);
    MCkrajina1.y = cesta1;
    MCkrajina2.y = cesta2;
    for (Item* dot : {&MCstopa1, &MCstopa2}) {
        dot->art.line(2, palette::card).fill(traceColour).circle(0, 0, 7).endFill().noLine();
    }
    MCsipky.moveTo(bikeX, cesta1);
    bLOGO.setScale(MCnext.width() / bLOGO.width());

    using Items = std::initializer_list<Item*>;
    for (Item* item : Items{&studio, &tlacitkoB0, &MCnext, &bLOGO}) hold(*item, 1, 1);
    for (Item* item :
         Items{&horizon1, &MCkrajina1, &MCpaprsek1, &MCstopa1, &horizon2, &MCkoloKrajina, &MCsipky,
               &buttons.tlacitkoG, &buttons.tlacitkoY, &buttons.tlacitkoR, &tlacitkoB}) {
        hold(*item, 2, 2);
    }

    MCsetRychlost.setScale(2);
    MCsetRychlost.bInterval1.onTap = [this](auto&) { changeSpeed(-10); };
    MCsetRychlost.bInterval2.onTap = [this](auto&) { changeSpeed(10); };
    kit::paleWhile({&MCsetRychlost.bInterval1},
                   [this] { return model.rychlost == Model::slowest; });
    kit::paleWhile({&MCsetRychlost.bInterval2},
                   [this] { return model.rychlost == Model::fastest; });
    rule(1, [this] { openFirstScreen(); });
    rule(2, [this] { openSecondScreen(); });
}

void Bicycle::drawCard(double y, double width, double height) {
    panel.art.line(1, palette::rule).fill(palette::card, 0.95);
    panel.art.roundRect(16, y, width, height, 12).endFill().noLine();
}

// --- The first screen: pedalling on the spot

void Bicycle::openFirstScreen() {
    drawCard(12, 376, 76);
    MCsetRychlost.moveTo(160, 24);
    MCsetRychlost.show(model.rychlost);
    cyclist1.hideRider();
    cyclist1.place(alone.place, alone.scale);
    akceKresleni0.start();
    MCnext.onTap = [this](auto&) { goTo(2); };
    tlacitkoB0.onTap = [this](auto&) { tlacitkoKlikB0(); };
    kreslit = true;
    model.rewind();
    kresleni0();
}

void Bicycle::kresleni0() {
    model.step();
    cyclist1.turn(model);
}

void Bicycle::tlacitkoKlikB0() {
    cyclist1.nextLook();
    const auto& [place, scale] = cyclist1.hasRider() ? withRider : alone;
    cyclist1.place(place, scale);
}

void Bicycle::changeSpeed(double change) {
    model.rychlost = std::clamp(model.rychlost + change, Model::slowest, Model::fastest);
    MCsetRychlost.show(model.rychlost);
}

// --- The second screen: one ride in two frames of reference

void Bicycle::openSecondScreen() {
    akceKresleni0.stop();
    panel.art.clear();
    panel.art.line(4, palette::card).moveTo(-landscape::overhang, viewHeight);
    panel.art.lineTo(sceneSize.width + landscape::overhang, viewHeight);
    drawCard(724, 600, 72);
    MCsetRychlost.moveTo(380, 734);
    model = {};
    MCsetRychlost.show(model.rychlost);
    for (Cyclist* cyclist : {&cyclist1, &cyclist2}) cyclist->hideRider();
    cyclist1.place({bikeX, cesta1}, scale);
    cyclist2.place({0, cesta2}, scale);

    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoB.onTap = [this](auto&) { tlacitkoKlikB(); };
    for (const TracedPoint point : {knee, valve, pedal, link}) {
        MCsipky.pointButtons[point]->onTap = [this, point](auto&) { tlacitkoKlikOrange(point); };
    }
    akceKresleni.start();
    tlacitkoKlikR();
}

double Bicycle::rolled() const { return model.cas2R() * R; }

void Bicycle::kresleni() {
    model.step();
    cyclist1.turn(model);
    cyclist2.turn(model);
    const double x = rolled();
    const double poskok = 0.5 * std::sin(8 * model.cas2R());  // px: the road's bumps
    cyclist1.moveTo({bikeX, cesta1 + poskok});
    cyclist2.moveTo({x, cesta2 + poskok});
    MCkrajina1.x = bikeX - x;

    if (x > sceneSize.width - margin && coKreslit == link) {
        // The landscape moves on under the bike.
        MCkoloKrajina.x -= R * stage::radians(pomer * model.rychlost * prirustek);
        if (x > linkReturnX) endRide();
    } else if (x > fromScreen({stage::Stage::now().width, 0}).x + delka * scale + margin) {
        endRide();
    }
    if (coKreslit != none) drawPaths();
}

void Bicycle::endRide() {
    STOP = true;
    kreslit = false;
    forgetPoint();
}

void Bicycle::forgetPoint() {
    coKreslit = none;
    MCstopa1.visible = MCstopa2.visible = false;
}

// Both paths grow by one line; at the start the pens only move to the point.
void Bicycle::drawPaths() {
    const double x = rolled();
    const Point point = model.place(coKreslit) * scale;
    const struct {
        Item &path, &dot;
        Point p;
    } traces[] = {{MCpaprsek1, MCstopa1, point + Point{bikeX, cesta1}},
                  {MCpaprsek2, MCstopa2, point + Point{x, cesta2}}};
    for (const auto& [path, dot, p] : traces) {
        dot.moveTo(p);
        for (stage::Drawing* line : {&path.pen, &path.art}) {
            x > 0 ? line->lineTo(p) : line->moveTo(p);
        }
    }
}

void Bicycle::clearPaths() {
    for (Item* path : {&MCpaprsek1, &MCpaprsek2}) {
        path->pen.clear();
        path->art.clear();
    }
}

void Bicycle::tlacitkoKlikOrange(TracedPoint point) {
    coKreslit = point;
    if (point == knee && !cyclist1.hasRider()) {
        cyclist1.showRider(2);
        cyclist2.showRider(2);
    }
    clearPaths();
    for (Item* path : {&MCpaprsek1, &MCpaprsek2}) {
        path->pen.line(5, palette::card, 0.7);  // a rim that sets it off from the picture
        path->art.line(2, traceColour);
    }
    MCstopa1.visible = MCstopa2.visible = true;
    drawPaths();
    MCsipky.visible = false;
    kreslit = true;
}

// A ride that green or yellow starts has no traced point.
void Bicycle::leaveStart() {
    if (model.cas > 0) return;
    forgetPoint();
    MCsipky.visible = false;
}

void Bicycle::tlacitkoKlikG() {
    if (STOP) return tlacitkoKlikR();
    leaveStart();
    kreslit = !kreslit;
}

void Bicycle::tlacitkoKlikY() {
    if (STOP) return tlacitkoKlikR();
    leaveStart();
    kreslit = false;
    kresleni();
}

void Bicycle::tlacitkoKlikR() {
    STOP = kreslit = false;
    MCsipky.visible = true;
    MCsipky.leg.visible = !cyclist1.hasRider();
    clearPaths();
    MCstopa1.visible = MCstopa2.visible = false;
    MCkoloKrajina.x = startKrajina;
    model.rewind();
    kresleni();
}

void Bicycle::tlacitkoKlikB() {
    cyclist1.nextLook();
    cyclist2.nextLook();
    MCsipky.leg.visible = !cyclist1.hasRider();
}

}  // namespace

const stage::Registration here = stage::simulation<Bicycle>("mech_kolo");

}  // namespace mech_kolo
