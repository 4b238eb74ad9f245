// A torsion wave machine in space: rods on two wires pass a wave on, and it turns round at the
// ends.
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/waves/common/wave_machine.h"
#include "sims/waves/kv_velmor/editor.h"
#include "sims/waves/kv_velmor/rods.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace kv_velmor {
namespace {

using kit::Point3;
using stage::Item;
using stage::Point;

// px of the model: x runs along the machine, y across it to the front, z down from the board's top
constexpr double delkaDeska = 650, sirkaDeska = 135;    // the board
constexpr double delkaKyvadel = 550;                    // from the first rod to the last
constexpr double presahStojan = 20;                     // of the stands above the wires
constexpr double posunStenaX = 750, posunStenaY = 240;  // from the board to the room's corner
constexpr stage::Colour barvaProvaz = 0x999999;         // the wires
// The bars' opacity while the camera flies: all of them sweep past, and would flicker.
constexpr double paleInFlight = 0.2;

const kit::CameraFlight::Presets views{
    {0, {320, 280, -66, -30}},  // from the front left and above
    {1, {320, 160, 0, 0}},      // straight down
    {2, {80, 270, -60, -90}},   // along the machine, from above
    {22, {80, 260, -90, -90}},  // and level
    {3, {320, 240, -70, 0}},    // from the front, from above
    {33, {320, 240, -90, 0}},   // and level
};

class TorsionMachine : public stage::Module {
public:
    TorsionMachine();

private:
    void nastaveni();  // builds the rods
    void addControls();
    // While waves are chosen there is none to run, only a flight of the camera.
    bool rests() const { return MCtabulka.visible && camera.PRELET < 0; }

    void kresleni();   // a tick
    void kresleni2();  // the camera, then the rods
    void prelet();     // a step of the camera's flight
    void kmitani();    // turns the rods as the waves say, and moves the drives
    void drawWires();
    void zasouvani();  // the rings of the drives go on while the model rests

    void zmenaPohledu();  // draws all that stands still
    void drawStands();
    void drawDrivePosts();
    kit::View& view() { return state.view; }

    void tlacitkoKlikG() { state.kreslit = true; }
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikPrelet(int button);  // the camera flies to that view
    void tlacitkoKlikViditelnost();       // less is seen of it, or all again

    globalniVelmor state;
    std::vector<CvlnaVelmor> VLNY;  // the half-waves that were sent
    RodTurns turns{};
    std::vector<CkyvadloVelmor*> kyvadla;  // the rods
    kit::CameraFlight camera{state.view, views};

    Item& MCsteny = add("MCsteny");        // the walls
    Item& MCdesky = add("MCdesky");        // the board
    Item& MCtolmire = add("MCtolmire");    // what is painted on it
    Item& MCkonzoleR = add("MCkonzoleR");  // the right stand
    Item& MCrozjezd = add("MCrozjezd");    // the drives' posts
    Item& MCsilon = add("MCsilon");        // the wires
    Item& MCkyvadla = add("MCkyvadla");    // the rods
    Item& MCkonzoleL = add("MCkonzoleL");  // the left stand
    // Where the wires leave the left and the right stand: 1 the back wire, 2 the front one.
    Point silonL1, silonL2, silonR1, silonR2;

    // Clear of the machine in every view.
    kit::RunButtons runButtons{*this, {224, 352}, 40};
    Table& MCtabulka = add<Table>("MCtabulka", state, VLNY);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

// A wave that runs to the right, painted on the front of the board.
void paintBoard(stage::Drawing& art) {
    const stage::Colour colour = 0xA8703A;
    art.line(1.5, colour).moveTo(130, -6.5);
    for (int x = 1; x <= 48; ++x) {
        art.lineTo(130 + x, -6.5 - 4 * std::sin(x * stage::pi / 12));
    }
    art.lineTo(190, -6.5).noLine();
    art.fill(colour).polygon({{198, -6.5}, {189, -10.5}, {189, -2.5}}).endFill();
}

TorsionMachine::TorsionMachine() : Module(sceneSize) {
    kit::layFloor(*this, 0);
    paintBoard(MCtolmire.art);
    addControls();
    nastaveni();
    zmenaPohledu();
    kmitani();
    akceKresleni.start();
}

void TorsionMachine::nastaveni() {
    for (int k = 0; k < pocetKyvadel; ++k) {
        const double x = k * delkaKyvadel / (pocetKyvadel - 1) - delkaKyvadel / 2;
        auto rod = [&]() -> std::unique_ptr<CkyvadloVelmor> {
            if (k == 0) return std::make_unique<CkyvadloVelmorZasun>(state, state.leftDrive, k, x);
            if (k == pocetKyvadel - 1)
                return std::make_unique<CkyvadloVelmorZasun>(state, state.rightDrive, k, x);
            return std::make_unique<CkyvadloVelmorExterni>(state, k, x);
        }();
        kyvadla.push_back(rod.get());
        // The camera never stands at their right: the first one lies over all others.
        MCkyvadla.putAt(0, std::move(rod), "rod" + std::to_string(k));
    }
}

void TorsionMachine::addControls() {
    kit::ringWhile(runButtons.tlacitkoG, [this] { return state.kreslit && !rests(); });
    // At rest one green button asks for a finger, the table's.
    kit::paleWhile({&runButtons.tlacitkoG, &runButtons.tlacitkoY}, [this] { return rests(); });
    // A step during a flight has moved the drives.
    kit::paleWhile({&runButtons.tlacitkoR}, [this] { return rests() && state.cas == 0; });
    runButtons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    runButtons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    runButtons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    kit::addCameraButtons(
        *this, {434, 354}, 36, 40, camera, [this](int i) { tlacitkoKlikPrelet(i); },
        [this] { tlacitkoKlikViditelnost(); });
    kit::addLogoButton(*this, 592, 312, 36, true);
    MCtabulka.moveTo(6, 4);
    raise(MCtabulka);
}

// --- The run

void TorsionMachine::kresleni() {
    if (!state.kreslit) return zasouvani();
    if (!VLNY.empty()) state.cas += prirustek;  // without waves time stands still
    kresleni2();
}

void TorsionMachine::kresleni2() {
    prelet();
    kmitani();
}

void TorsionMachine::kmitani() {
    addUp(VLNY, turns);
    state.barStrength = state.kreslit && camera.PRELET >= 0 ? paleInFlight : 1;
    for (CkyvadloVelmor* rod : kyvadla) {
        rod->moveTo(view().image({rod->poloha, 0, -vyska}));
        rod->uhel = turns[rod->poradi];
        rod->moveDrive();
        rod->nakresliKyvadlo();
    }
    drawWires();
}

void TorsionMachine::drawWires() {
    MCsilon.pen.clear();
    if (state.shown.viditelnost2() == 0) return;
    for (const int side : {1, -1}) {
        std::vector<Point> wire{side > 0 ? silonL1 : silonL2};
        for (const CkyvadloVelmor* rod : kyvadla) wire.push_back(rod->place() + rod->silon * side);
        wire.push_back(side > 0 ? silonR1 : silonR2);
        // On the floor so thin a line is seen by its dark rim only.
        MCsilon.pen.line(1.75, stage::palette::ink, 0.8).polyline(wire);
        MCsilon.pen.line(0.5, barvaProvaz).polyline(wire);
    }
    MCsilon.pen.noLine();
}

void TorsionMachine::zasouvani() {
    for (CkyvadloVelmor* rod : {kyvadla.front(), kyvadla.back()}) {
        if ((rod->poradi == 0 ? state.leftDrive : state.rightDrive).ringDepth <= 0) continue;
        rod->moveDrive();
        rod->nakresliKyvadlo();
    }
}

void TorsionMachine::tlacitkoKlikY() {
    state.kreslit = false;
    state.cas += prirustek;
    kresleni2();
}

void TorsionMachine::tlacitkoKlikR() {
    state.kreslit = false;
    state.cas = 0;
    VLNY.clear();
    turns.fill(0);
    kmitani();
    MCtabulka.visible = true;
}

// --- The view

// The camera flies only while the model runs, so a new view lets a halted model run on.
void TorsionMachine::tlacitkoKlikPrelet(int button) {
    camera.choose(button);
    state.kreslit = true;
}

void TorsionMachine::prelet() {
    if (camera.prelet()) zmenaPohledu();
}

void TorsionMachine::tlacitkoKlikViditelnost() {
    state.shown.VIDITELNOST = (state.shown.VIDITELNOST + 1) % 4;
    zmenaPohledu();
    kresleni2();  // which also takes a flight and the drives one step on
}

void TorsionMachine::zmenaPohledu() {
    for (Item* layer :
         {&MCsteny, &MCdesky, &MCkonzoleR, &MCrozjezd, &MCsilon, &MCkyvadla, &MCkonzoleL}) {
        layer->moveTo(view().origin);
    }
    MCsteny.pen.clear();
    kit::drawMachineRoom(
        MCsteny.pen, view(),
        {delkaDeska / 2 + posunStenaX, -sirkaDeska / 2 - posunStenaY, tloustkaDeska});

    if (state.shown.viditelnost1() > 0) {
        kit::shadeFloor(MCsteny.pen, view(), delkaDeska, sirkaDeska, tloustkaDeska);
    }
    MCdesky.pen.clear();
    kit::drawBox(
        MCdesky.pen, view(),
        {{-delkaDeska / 2, -sirkaDeska / 2, 0}, {delkaDeska / 2, sirkaDeska / 2, tloustkaDeska}},
        {0xF0B578, 0xE0A76F, 0xE0A76F, 0xD5856A}, state.shown);
    if (state.shown.viditelnost1() > 0) {
        kit::lightBoard(MCdesky.pen, view(), delkaDeska, sirkaDeska, 0);
    }
    MCtolmire.setMatrix(view().plane({-delkaDeska / 2, sirkaDeska / 2, 0}, {2, 0, 0}, {0, 2, 0}));
    drawStands();
    drawDrivePosts();
}

// The wires are wound around the stands and leave them at their inner edges.
void TorsionMachine::drawStands() {
    constexpr double half = tloustkaDeska / 2;
    constexpr double innerX = delkaDeska / 2 - 2 * tloustkaDeska, outerX = innerX + tloustkaDeska;
    const stage::Colour grey = 0x888888;
    const kit::BoxTones tones{grey, grey, grey,
                              state.shown.viditelnost1() == 0 ? 0x000000u : 0x555555u};
    const auto drawLoop = [&](Item& stand, const std::vector<Point3>& points) {
        if (state.shown.viditelnost1() == 0) return;
        std::vector<Point> picture;
        for (const Point3& point : points) picture.push_back(view().image(point));
        stand.pen.line(1, barvaProvaz).polyline(picture).noLine();
    };
    const auto drawPost = [&](Item& stand, double x) {
        const kit::Box box{{x, -half, -vyska - presahStojan}, {x + tloustkaDeska, half, 0}};
        stand.pen.clear();
        kit::drawBox(stand.pen, view(), box, tones, state.shown);
        if (state.shown.viditelnost1() > 0) kit::lightPost(stand.pen, view(), box);
    };
    drawPost(MCkonzoleL, -outerX);
    drawLoop(MCkonzoleL,
             {{-outerX, -half, -vyska}, {-outerX, half, -vyska}, {-innerX, half, -vyska}});
    drawPost(MCkonzoleR, innerX);
    drawLoop(MCkonzoleR, {{innerX, half, -vyska}, {outerX, half, -vyska}});

    silonL1 = view().image({-innerX, -half, -vyska});
    silonL2 = view().image({-innerX, half, -vyska});
    silonR1 = view().image({innerX, -half, -vyska});
    silonR2 = view().image({innerX, half, -vyska});
}

// The posts that guide the drives, below the end rods' front halves.
void TorsionMachine::drawDrivePosts() {
    constexpr double half = tloustkaDeska / 2, y = rozpeti / 2;
    MCrozjezd.pen.clear();
    for (const int side : {1, -1}) {
        const stage::Colour colour = side > 0 ? 0xFF66FF : 0x00CCFF;
        const double x = side * delkaKyvadel / 2;
        const kit::Box post{{x - half, y - half, -vyskaRozjezd}, {x + half, y + half, 0}};
        kit::drawBox(MCrozjezd.pen, view(), post, {colour, colour, colour, 0x000000}, state.shown);
        if (state.shown.viditelnost1() > 0) kit::lightPost(MCrozjezd.pen, view(), post);
    }
}

const stage::Registration here = stage::simulation<TorsionMachine>("kv_velmor");

}  // namespace
}  // namespace kv_velmor
