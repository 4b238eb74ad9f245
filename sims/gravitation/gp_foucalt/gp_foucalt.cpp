// Foucault's pendulum on a turnable globe, small at its place and large beside it.
#include <algorithm>
#include <cmath>

#include "common/backdrop.h"
#include "common/night.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "common/store.h"
#include "sims/gravitation/common/globe.h"
#include "sims/gravitation/gp_foucalt/clock.h"
#include "sims/gravitation/gp_foucalt/dial.h"
#include "sims/gravitation/gp_foucalt/side_view.h"
#include "sims/gravitation/gp_foucalt/stars.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace gp_foucalt {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr Point earthMiddle{180, 200};
constexpr double earthScale = 0.7;  // the globe is the smaller picture
// Paris, the first place, where the opening's finger taps.
constexpr Point fingerTarget{earthMiddle.x + 34 * earthScale, earthMiddle.y - 36 * earthScale};
constexpr double pendulumX = 490, viewX = 343;  // px: the large pendulum, the slider of its view
constexpr double tiltX = 23;                    // px: the middle of the slider that tilts the Earth
constexpr Point firstButton{13, 348};

// A small Earth on its axis, which an arrow tilts.
Drawing tiltedEarth() {
    Drawing art;
    art.line(1.5, 0xFFFFFF);
    art.moveTo(-5, 13);
    art.lineTo(5, -13).noLine();
    art.fill(0xBFE0F2).circle(0, 0, 8).endFill();
    art.fill(0x7FB25E).path("M-6-4C-3-8 1-7 2-5C0-3 1-1-1 0C-2 3-3 5-5 4C-7 1-8-1-6-4Z").endFill();
    art.fill(0x7FB25E).path("M3 1C5 0 7 0 7 2C6 5 4 6 3 5Z").endFill();
    art.line(1.5, 0xFFFFFF).arc(0, 0, 15, -60, -5).noLine();
    art.fill(0xFFFFFF).polygon({{14.6, 3.5}, {11.5, -2}, {18, -1.4}}).endFill();
    return art;
}

// The sphere that the stars are fixed to, of glass.
void drawCelestialSphere(Drawing& art) {
    constexpr double r = earthScale * (skyRadius + 5);
    const stage::Gradient glass{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0x9CC4F0, 0.02}, {0.8, 0x9CC4F0, 0.06}, {1, 0x9CC4F0, 0.24}},
        .box = {earthMiddle.x - r, earthMiddle.y - r, 2 * r, 2 * r}};
    art.line(0.75, 0x9CC4F0, 0.6).fill(glass).circle(earthMiddle, r).endFill().noLine();
}

class Foucault : public stage::Module {
public:
    Foucault();

private:
    void addControls();
    void addButtons();
    void addFinger();
    void showControls(bool);  // with the pendulum on the globe; hidden until a place is chosen

    // The opening: a finger shows how the place is chosen.
    void nastaveni();
    void fadeButtons(double alpha);  // the buttons wait for the finger too
    void akceParis();                // a frame of the finger's way to Paris
    void paris();                    // the finger has tapped there

    void kresleni();                        // a frame
    void novyStart();                       // lets the pendulum go anew
    void cekat() { kreslit = kreslilose; }  // the wait at the start is over
    kit::Globe earth() const {
        return {.radius = polomerZeme, .otocenoX = state.otocenoX, .otocenoZ = state.otocenoZ};
    }
    void nakresliZemi();               // the globe, as it is turned
    void nastavViditelnost(double z);  // z > 0: the pendulum stands before the globe, else behind
    void run(bool on) { kreslit = kreslilose = on; }

    void setPlace(kit::Place);
    void dejPeriodu();  // how the plane turns at the place
    void zmenaZeme();   // the Earth is tilted
    void zmenaDial();   // the large pendulum is seen from another height
    void setWhatTurns(bool skyTurns);

    globalniFoucalt state;
    bool kreslit = false;     // it runs
    bool kreslilose = false;  // what the buttons chose last
    int casZeme = 0;          // frames since the last start
    double staceni = 0;       // rad that the plane turns in a frame

    // The globe; the layers of the small pendulum and of the stars.
    Item &MCglobe = kit::addGlobe(*this, "MCglobe", polomerZeme),
         &MCplochaKyvadlo = add("MCplochaKyvadlo"), &MCplochaHvezdy = add("MCplochaHvezdy");
    CdialFoucalt& MCdial = MCplochaKyvadlo.add<CdialFoucalt>("MCdial");
    Stars hvezdy{MCplochaHvezdy};
    SideView MCkyvadlo{*this, pendulumX, earthMiddle.y};
    Clock MChodinky{*this, {44, 38}};

    // They set the Earth's tilt, and the view of the large pendulum.
    stage::Slider &MCscrollZeme = add<stage::Slider>("MCscrollZeme", 90, true),
                  &MCscrollDial = add<stage::Slider>("MCscrollDial", 170, true);
    // The tilt in degrees.
    stage::Text& sklonZeme = add<stage::Text>(
        "sklonZeme", "",
        stage::TextFormat{.size = 18, .colour = 0xFFFFFF, .align = stage::TextFormat::right});
    stage::Stepper& MCciselnikSirka = add<stage::Stepper>("MCciselnikSirka", 100, 34);  // latitude
    kit::RunButtons buttons{*this, firstButton};
    stage::Button *tlacitkoHvezda, *tlacitkoKytka,  // it draws a star, or a rosette
        *tlacitkoZeme, *tlacitkoHvezdy;             // the Earth turns, or the sky
    Item& firstPlace = add("firstPlace");  // a dot on the globe, until the pendulum stands there
    Item& captions = add("captions");      // of the controls that the opening hides
    // The opening's finger.
    stage::Film& MCprst = add<stage::Film>("MCprst", 20, stage::Film::Draw{}, false);

    stage::Timer timer{*this, 600, [this] { cekat(); }, 1};  // ms: the wait at the start
    stage::EveryFrame fingerMoves{*this, [this] { akceParis(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Foucault::Foucault() : Module(sceneSize) {
    kit::space(*this);
    drawCelestialSphere(art);
    kit::airGlow(art, earthMiddle, earthScale * polomerZeme);
    for (Item* layer : {&MCglobe, &MCplochaKyvadlo, &MCplochaHvezdy}) {
        layer->moveTo(earthMiddle);
        layer->setScale(earthScale);
    }
    for (Item* layer : {&MCplochaKyvadlo, &MCplochaHvezdy}) layer->finger = stage::Finger::through;
    MCglobe.handCursor = true;
    addControls();
    addButtons();
    addFinger();
    kit::addLogoButton(*this, {.inTheDark = true});
    nastaveni();
}

// --- What the scene is made of

void Foucault::addFinger() {
    kit::pointingHand(MCprst.art, 60);
    MCprst.moveTo(318, 268);
    firstPlace.art.line(1, 0xFFFFFF).fill(0xE02020).circle(fingerTarget, 4).endFill().noLine();
    firstPlace.finger = stage::Finger::through;
    MCprst.finger = stage::Finger::through;
    MCprst.pose([this](int frame) {  // it taps
        MCprst.setScale(1 - 0.18 * std::sin(stage::pi * std::clamp(frame - 4, 0, 12) / 12));
    });
    MCprst.rule(20, [this] { paris(); });
}

void Foucault::addControls() {
    MCscrollZeme.moveTo(tiltX - 3, 206);
    MCscrollZeme.setRange(-90, 90, state.otocenoX - 90);
    MCscrollDial.moveTo(viewX - 3, 124);
    MCscrollDial.setRange(0, 90, 60);
    sklonZeme.moveTo(tiltX + 13, 315);
    sklonZeme.setText("30");
    for (Item* overStars : {static_cast<Item*>(&sklonZeme), &captions})
        kit::softGround(*overStars, 0x20385C);
    MCciselnikSirka.setFormat({.size = 18});
    MCciselnikSirka.setRange(-90, 90, 0.1, 48.9);
    MCciselnikSirka.moveTo(252, 10);

    Drawing& art = captions.art;
    art.add(stage::formula("phi", 19, 0xFFFFFF), stage::at(236, 16));
    art.add(stage::formula("[°]", 18, 0xFFFFFF), stage::at(356, 17));
    art.add(stage::formula("[°]", 18, 0xFFFFFF), stage::at(tiltX + 14, 315));
    art.add(tiltedEarth(), stage::at(tiltX, 168));
    // The pendulum from the side and from above.
    art.line(1.5, 0xFFFFFF).moveTo(viewX, 90);
    art.lineTo(viewX, 100).moveTo(viewX - 9, 107);
    art.lineTo(viewX + 9, 107).circle(viewX, 324, 8).noLine();
    art.fill(0xFFFFFF).circle(viewX, 102, 3).circle(viewX, 324, 2.5).endFill();

    showControls(false);
}

void Foucault::showControls(bool shown) {
    for (Item* control : std::initializer_list<Item*>{&MCscrollZeme, &MCscrollDial, &sklonZeme,
                                                      &MCciselnikSirka, &captions, &MCdial})
        control->visible = shown;
}

void Foucault::addButtons() {
    constexpr double step = kit::runButtonSize + 12;
    const auto addButton = [this](const char* name, int column, stage::Colour colour, auto sign) {
        return &kit::addRoundButton(*this, name, colour, sign, firstButton.x + step * column,
                                    firstButton.y);
    };
    tlacitkoHvezda = addButton("tlacitkoHvezda", 3, palette::accent, [](Drawing& art) {
        art.line(0.11, 0xFFFFFF);
        for (int i = 0; i < 5; ++i) {  // swings between the ends of a star
            const double u = stage::pi * i / 5;
            art.moveTo(stage::polar(0.5, u));
            art.lineTo(stage::polar(-0.5, u));
        }
        art.noLine();
    });
    tlacitkoKytka = addButton("tlacitkoKytka", 4, palette::accent, [](Drawing& art) {
        art.line(0.1, 0xFFFFFF);
        for (int i = 0; i < 5; ++i) {  // petals that begin in the middle
            const double u = 2 * stage::pi * i / 5 - stage::pi / 2;
            const auto point = [u](double r, double aside) { return stage::polar(r, u + aside); };
            const Point a = point(0.75, -0.55), b = point(0.75, 0.55);
            art.moveTo(0, 0).cubicTo(a.x, a.y, b.x, b.y, 0, 0);
        }
        art.noLine();
    });
    const auto arrow = [](Drawing& art) {  // around what turns
        art.line(0.1, 0xFFFFFF).arc(0, 0, 0.68, 150, 30 + 360).noLine();
        art.fill(0xFFFFFF).polygon({{0.78, 0.06}, {0.36, 0.22}, {0.74, 0.56}}).endFill();
    };
    tlacitkoZeme = addButton("tlacitkoZeme", 5, 0x1F8A70, [arrow](Drawing& art) {
        art.fill(0xFFFFFF).circle(0, 0, 0.36).endFill();
        arrow(art);
    });
    tlacitkoHvezdy = addButton("tlacitkoHvezdy", 5, 0x3B4F7A, [arrow](Drawing& art) {
        art.fill(0xFFFFFF).star(0, 0, 5, 0.42, 0.17, -90).endFill();
        arrow(art);
    });
    tlacitkoHvezdy->visible = false;
    kit::ringWhile(*tlacitkoHvezda, [this] { return MCkyvadlo.KYVANI; });  // the chosen start
    kit::ringWhile(*tlacitkoKytka, [this] { return !MCkyvadlo.KYVANI; });
}

// --- The opening

// The first picture; the finger sets out.
void Foucault::nastaveni() {
    MChodinky.nastavHodinky(0);
    nakresliZemi();
    hvezdy.otocitHvezdy(0, state.otocenoX);
    dejPeriodu();
    zmenaDial();
    fadeButtons(0.4);
    fingerMoves.start();
}

void Foucault::fadeButtons(double alpha) {
    for (Item* button :
         std::initializer_list<Item*>{&buttons.tlacitkoG, &buttons.tlacitkoY, &buttons.tlacitkoR,
                                      tlacitkoHvezda, tlacitkoKytka, tlacitkoZeme})
        button->alpha = alpha;
}

void Foucault::akceParis() {
    MCprst.moveTo(MCprst.place() + (fingerTarget - MCprst.place()) * 0.1);
    if (std::abs(MCprst.x - fingerTarget.x) > 5) return;
    MCprst.moveTo(fingerTarget);
    MCprst.goPlay(2);
    fingerMoves.stop();
}

void Foucault::paris() {
    MCprst.stop();
    MCprst.moveTo(-100, -100);
    MCprst.visible = firstPlace.visible = false;
    showControls(true);
    fadeButtons(1);
    akceKresleni.start();

    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { run(true); };
    buttons.tlacitkoY.onTap = [this](auto&) {
        run(false);
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this](auto&) { run(false); };
    for (const bool star : {true, false}) {
        (star ? tlacitkoHvezda : tlacitkoKytka)->onTap = [this, star](auto&) {
            MCkyvadlo.KYVANI = star;
            novyStart();
        };
    }
    tlacitkoZeme->onTap = [this](auto&) { setWhatTurns(false); };
    tlacitkoHvezdy->onTap = [this](auto&) { setWhatTurns(true); };
    MCglobe.onTap = [this](const stage::Touch& touch) {
        if (std::hypot(touch.at.x, touch.at.y) > polomerZeme) return;  // beside the globe
        setPlace(earth().dejTransformaceGeo(touch.at));
        MCciselnikSirka.setValue(MCdial.where.latitude);
    };
    MCciselnikSirka.onChange = [this](double latitude) {
        setPlace({latitude, MCdial.where.longitude});
    };
    MCscrollZeme.onChange = [this](double) { zmenaZeme(); };
    MCscrollDial.onChange = [this](double) { zmenaDial(); };
    MCscrollDial.onThumbPress = [this] { kreslit = false; };
    MCscrollDial.onThumbRelease = [this] { kreslit = kreslilose; };

    run(true);
    nastavViditelnost(MCdial.tocime(state));
    novyStart();
}

// --- The run

void Foucault::kresleni() {
    ++casZeme;
    state.cas += rychlost * prirustek;
    state.turnPlane(staceni);
    if (state.ZMENA) {
        hvezdy.otocitHvezdy(pohyb, state.otocenoX);
        MCdial.tocime(state);
    } else {
        state.otocenoZ = std::fmod(state.otocenoZ - pohyb, 360);
        nakresliZemi();
        nastavViditelnost(MCdial.tocime(state));
    }
    MCkyvadlo.kyvame(state);
    MChodinky.nastavHodinky(casZeme);
}

// The pendulum is held at its start for a moment before it swings.
void Foucault::novyStart() {
    kreslit = false;
    casZeme = 0;
    state.cas = state.STOCENI = 0;
    state.faze = MCkyvadlo.KYVANI ? -stage::pi / 2 : 0;
    MCkyvadlo.startTrail();
    MChodinky.nastavHodinky(casZeme);
    MCdial.tocime(state);
    MCkyvadlo.kyvame(state);
    if (!kreslilose || timer.isRunning()) return;
    timer.reset();
    timer.start();
}

void Foucault::nakresliZemi() {
    const kit::Globe globe = earth();
    Drawing& pen = MCglobe.get<Item>("MCkresleni").pen;
    pen.clear();
    globe.drawLand(pen);
    constexpr stage::Colour gridColour = 0xCCCCCC, red = 0xFF0000;
    globe.drawParallels({-60, -30, 30, 60}, pen, gridColour);
    globe.drawMeridians(30, pen, gridColour);
    globe.vytvorRovnobezku(0, pen, red);
    globe.vytvorPolednik(0, pen, red);
    globe.drawCoast(pen);
}

// On the far half the pendulum stands behind the globe.
void Foucault::nastavViditelnost(double z) {
    const bool isNear = z > 0;
    if (isNear == (indexOf(MCplochaKyvadlo) > indexOf(MCglobe))) return;
    swap(MCglobe, MCplochaKyvadlo);
    MCdial.arrange(isNear);
}

// --- The controls

void Foucault::setPlace(kit::Place place) {
    // Rounded to tenths of a degree, halves to the south.
    MCdial.where = {0 - stage::rounded(-place.latitude, 1), place.longitude};
    state.nakresleno = false;
    nastavViditelnost(MCdial.tocime(state));
    dejPeriodu();
    novyStart();
}

void Foucault::dejPeriodu() {
    const PlaneTurn turn(MCdial.where.latitude);
    MChodinky.dejPeriodu(turn);
    staceni = turn.perFrame();
}

void Foucault::zmenaZeme() {
    const double tilt = MCscrollZeme.value();
    state.otocenoX = 90 + stage::rounded(tilt);
    sklonZeme.setText(stage::text(0 - stage::rounded(tilt)));
    nakresliZemi();
    state.nakresleno = false;
    hvezdy.otocitHvezdy(0, state.otocenoX);
    nastavViditelnost(MCdial.tocime(state));
}

void Foucault::zmenaDial() {
    const double D = stage::rounded(MCscrollDial.value());
    MCscrollDial.setValue(D);
    MCkyvadlo.zmenaDial(state, D);
}

void Foucault::setWhatTurns(bool skyTurns) {
    state.ZMENA = skyTurns;
    tlacitkoZeme->visible = skyTurns;
    tlacitkoHvezdy->visible = !skyTurns;
}

}  // namespace

const stage::Registration here = stage::simulation<Foucault>("gp_foucalt");

}  // namespace gp_foucalt
