// A race of four rolling bodies: the one whose mass lies nearest to its axle wins.
#include <algorithm>

#include "common/art.h"
#include "common/info_panel.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_moment/board.h"
#include "sims/mechanics/mech_moment/bodies.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mech_moment {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double panelWidth = 122, panelHeight = 142;  // px

class RollingBodies : public stage::Module {
public:
    RollingBodies();

private:
    void buildPanel();
    void addControls();

    void kresleni();                // one step
    void znovu();                   // back to the start
    void zmenaVysky();              // another tilt
    void zmenaPolomeru(double by);  // px: smaller bodies, or larger ones
    bool isOver() const { return bodies[3]->pad > race.konec; }  // the slowest one is out of sight
    void drawBodies();
    void showTime();
    void movePanelAside();

    globalniMoment race;
    bool kreslit = false;  // it runs

    Board board{*this, race};
    // In the order of the lanes, the fastest first.
    std::array<Body*, 4> bodies{&board.places[0]->add<CkoulePlna>("teleso3", race, 0),
                                &board.places[1]->add<CvalecPlny>("teleso2", race, 1),
                                &board.places[2]->add<CkouleDuta>("teleso1", race, 2),
                                &board.places[3]->add<CvalecDuty>("teleso0", race, 3)};

    stage::Button& bLOGO = kit::addLogoButton(*this);
    Item& MCukazovatkoG = add("MCukazovatkoG");  // turns the view
    kit::ViewHandle viewHandle{MCukazovatkoG,
                               race.otoceniX,
                               race.otoceniZ,
                               {.home = {322, 373},
                                .z = {race.otoceniZmin, race.otoceniZmax},
                                .x = {race.otoceniXmin, race.otoceniXmax}},
                               [this] {
                                   movePanelAside();
                                   board.zmenaPohledu();
                                   drawBodies();
                               }};

    Item& controls = add("controls");  // what stands behind the slider
    kit::RunButtons buttons{*this, {8, 348}, 42};
    stage::Slider& MCscrollH = add<stage::Slider>("MCscrollH", 76);  // the tilt
    kit::InfoPanel& MCpanel = add<kit::InfoPanel>("MCpanel", panelWidth, panelHeight);
    Point panelPlace;                   // where it stands unless the user has moved it
    stage::Text *uhelText, *casText;    // the tilt, the time
    std::array<stage::Text*, 4> times;  // of each body for 1 m
    std::array<Item*, 4> pictures;      // of the bodies, on the panel
    stage::Button *Bmensi, *Bvetsi;     // smaller bodies, larger ones
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// A ball that grows, or that two arrowheads press together.
void drawResizing(Drawing& sign, bool grows) {
    constexpr double inner = 0.42, outer = 0.74, half = 0.24;
    sign.fill(palette::card).circle(0, 0, grows ? 0.32 : 0.2);
    for (const double side : {-1.0, 1.0}) {
        const double tip = side * (grows ? outer : inner), back = side * (grows ? inner : outer);
        sign.polygon({{back, -half}, {tip, 0}, {back, half}});
    }
    sign.endFill();
}

RollingBodies::RollingBodies() : Module(sceneSize) {
    addControls();
    buildPanel();
    zmenaVysky();
    akceKresleni.start();
}

void RollingBodies::addControls() {
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    kit::paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return isOver(); });
    buttons.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this](auto&) { znovu(); };

    // One card under the buttons and the slider, for all lies on the floor.
    kit::sliderCard(controls.art, {3, 344, 293, 50}, MCscrollH, 179);
    controls.art.add(stage::formula("alpha", 17, palette::ink), stage::at(168, 359));
    MCscrollH.setRange(1, 45, 20, 1);
    MCscrollH.onChange = [this](double) { zmenaVysky(); };

    kit::drawViewSign(MCukazovatkoG.art, 21);
}

void RollingBodies::buildPanel() {
    Item& contents = MCpanel.contents();
    const auto text = [&](const char* name, double x, double y, stage::TextFormat format) {
        stage::Text& field = contents.add<stage::Text>(name, "", format);
        field.moveTo(x, y);
        return &field;
    };
    casText = text("casText", 10, 8, {.size = 20, .bold = true});
    constexpr double lastRowY = 120;  // px
    contents.art.add(stage::formula("alpha=", 14, palette::ink), stage::at(10, lastRowY));
    contents.art.add(stage::formula("s = 1 [m]", 14, palette::softInk), stage::at(68, lastRowY));
    uhelText = text("uhelText", 33, lastRowY, {.size = 14});

    const char* names[] = {"MCplna", "MCplny", "MCduta", "MCduty"};
    for (int i = 0; i < 4; ++i) {
        constexpr double scale = 0.27;
        const double y = 46 + 21.5 * i;
        Drawing body;
        bodies[i]->drawBody(body);
        const Point3 middle = bodies[i]->middle();
        pictures[i] = &contents.add(names[i]);
        pictures[i]->moveTo(18, y);
        pictures[i]->art.add(body, {scale, 0, 0, scale, -middle.x * scale, -middle.y * scale});
        times[i] = text(("cas" + std::to_string(i) + "Text").c_str(), 33, y - 8, {.size = 14});
    }

    const auto addButton = [&](const char* name, double y, double by) {
        stage::Button& b = kit::addRoundButton(
            contents, name, palette::accent, [by](Drawing& sign) { drawResizing(sign, by > 0); },
            82, y, 37);
        b.onTap = [this, by](auto&) { zmenaPolomeru(by); };
        return &b;
    };
    Bmensi = addButton("Bmensi", 44, -5);
    Bvetsi = addButton("Bvetsi", 84, 5);

    MCpanel.tlacitkoBstop();  // it is open from the start
    MCpanel.settle(sceneSize.width, sceneSize.height);
}

// --- The race

void RollingBodies::kresleni() {
    race.cas += race.prirustek;
    for (Body* body : bodies) body->step();
    showTime();
    drawBodies();
    if (isOver()) kreslit = false;
}

void RollingBodies::znovu() {
    kreslit = false;
    race.cas = 0;
    for (Body* body : bodies) body->reset();
    showTime();
    drawBodies();
}

void RollingBodies::drawBodies() {
    for (Body* body : bodies) body->nakresliTeleso();
    board.drawPaths({bodies[0]->draha, bodies[1]->draha, bodies[2]->draha, bodies[3]->draha});
}

// The clock stops at the slowest body's time for 1 m.
void RollingBodies::showTime() {
    casText->setText(kit::fixed(3, std::min(race.cas, race.metreTime(kinds[3].k))) + " s");
}

// --- The settings

void RollingBodies::zmenaVysky() {
    race.setTilt(MCscrollH.value());
    uhelText->setText(stage::text(MCscrollH.value()) + "°");
    for (int i = 0; i < 4; ++i) {
        times[i]->setText(kit::fixed(3, race.metreTime(kinds[i].k)) + " s");
    }
    movePanelAside();
    board.zmenaPohledu();
    znovu();
}

// The panel stands beside the app's own strip. A board that is steep, or turned so far, fills that
// corner and leaves the left one free. Put anywhere else, the panel stays there.
void RollingBodies::movePanelAside() {
    constexpr double tremble = 8;  // px that a finger on its buttons may move it
    const bool isMoved = distance(MCpanel.place(), panelPlace) > tremble;
    constexpr Point right{478, 4}, left{8, 4};
    // Degrees: it comes back later than it went, or a finger that trembles would throw it about.
    // Later still it would cover the slowest body.
    const double late = panelPlace.x < right.x ? 1.9 : 0;
    // Seen from the side, the board reaches farther to the left; seen from higher up, farther up.
    const double steep =
        25 + 0.4 * std::max(-30 - race.otoceniZ, 0.0) - 1.5 * (race.otoceniX + 80);  // degrees
    panelPlace = MCscrollH.value() >= steep - late || race.otoceniZ > -6 - late ? left : right;
    if (!isMoved) MCpanel.moveTo(panelPlace);
}

void RollingBodies::zmenaPolomeru(double by) {
    movePanelAside();  // so that trembles don't add up
    race.polomer += by;
    Bmensi->visible = race.polomer > race.smallest;
    Bvetsi->visible = race.polomer < race.largest;
    for (Item* picture : pictures)
        picture->setScale(std::min(race.polomer / race.firstRadius, 1.1));  // clear of the others
    drawBodies();
}

}  // namespace

const stage::Registration here = stage::simulation<RollingBodies>("mech_moment");

}  // namespace mech_moment
