// Conservation of energy: a skier on a track that the user shapes. m g h turns into m v^2 / 2 and
// back, and with friction into heat.
#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_zze/graph.h"
#include "sims/mechanics/mech_zze/picture.h"
#include "sims/mechanics/mech_zze/ride.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_zze {
namespace {

using stage::Item;
using stage::Rect;
using stage::Touch;
namespace palette = stage::palette;

constexpr double pomerV = 4;        // px/s in 1 px of an arrow
constexpr double fingerReach = 35;  // px: a finger that is farther off lets a handle go
constexpr stage::Colour speedColour = 0xFF0000;
constexpr Rect handleRanges[pocet] = {
    {pozice[0], 80, 0, 300}, {pozice[1], 50, 0, 330}, {pozice[2], 50, 0, 290}};

class Conservation : public stage::Module {
public:
    Conservation();

private:
    void addControls();
    void nastaveni();  // a first track
    void buildTrack();
    void prepareHandle(Item&, std::function<Rect()> range, std::function<void()> whenReleased);
    void skrytBody(bool shown);  // shows or hides the handles
    void lock();
    void tlacitkoKlikG();  // green: go
    void tlacitkoKlikY();  // yellow: one step
    void tlacitkoKlikR();  // red: back to the start
    void showRide();
    void ukazatRychlosti();  // shows the speed as arrows
    Shares shares() const;

    Track track;
    Ride ride{track};

    Item& MCtrajektorie = add("MCtrajektorie");  // the track
    MCgraf_5& MCgraf = add<MCgraf_5>("MCgraf");  // the skier passes before it
    Skier& MClyzar = add<Skier>("MClyzar");
    Item &MCoblouk = add("MCoblouk"),   // the way down from the loop
        &MCvektory = add("MCvektory");  // the shafts of the speed's arrows
    // The heads of its parts along x and y, and its own.
    Item &MCsipkaX = add("MCsipkaX"), &MCsipkaY = add("MCsipkaY"), &MCsipka = add("MCsipka");
    Item& links = add("links");  // from each handle to the rounded corner that it pulls
    // The slopes' handles.
    std::array<Item*, pocet> MCukazovatko{&add("MCukazovatko0"), &add("MCukazovatko1"),
                                          &add("MCukazovatko2")};
    Item& MCukazovatkoK = add("MCukazovatkoK");  // the loop's handle
    stage::CheckBox &checkTreni = add<stage::CheckBox>("checkTreni", "f"),
                    &checkRychlost = add<stage::CheckBox>("checkRychlost", "v");
    stage::Button &tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 8, 264, 40),
                  &tlacitkoY = kit::addRunButton(*this, "tlacitkoY", kit::Run::step, 8, 308, 40),
                  &tlacitkoR = kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 8, 352, 40);
    bool kreslit = false;  // it runs
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (ride.runFrame(kreslit)) showRide();
                                   }};
};

Conservation::Conservation() : Module({.width = sceneWidth, .height = sceneHeight}) {
    for (Item* arrow : {&MCsipkaX, &MCsipkaY, &MCsipka})
        kit::arrowHead(arrow->art, speedColour, 0, 9);
    addControls();
    nastaveni();
    tlacitkoKlikG();  // the skier sets off at once
    akceKresleni.start();
}

void Conservation::addControls() {
    kit::addLogoButton(*this);
    const struct {
        stage::CheckBox& box;
        stage::Colour colour;
        double x;
    } choices[] = {{checkTreni, heatColour, 374}, {checkRychlost, speedColour, 484}};
    for (const auto& [box, colour, x] : choices) {
        box.setFormat({.size = 20, .colour = colour, .bold = true, .italic = true});
        box.moveTo(x, 358);
    }
    Item& pictures = add("");
    drawFriction(pictures.art, heatColour);
    kit::arrow(pictures.art, {108, 13}, {138, 13}, speedColour, 2);
    pictures.moveTo(430, 358);
    kit::ringWhile(tlacitkoG, [this] { return kreslit && ride.canMove(); });
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    checkRychlost.onChange = [this](bool) { ukazatRychlosti(); };

    for (int i = 0; i < pocet; ++i) {
        Item& handle = *MCukazovatko[i];
        kit::handle(handle.art, kit::Ways::upright);
        prepareHandle(
            handle, [i] { return handleRanges[i]; },
            [this, i, &handle] { track.handles[i] = handle.y = stage::rounded(handle.y); });
    }
    kit::handle(MCukazovatkoK.art, kit::Ways::aside);
    prepareHandle(
        MCukazovatkoK,
        [this] {
            return Rect{loopFrom, track.rovina, loopTo - loopFrom, 0};
        },
        [this] { track.setLoop(MCukazovatkoK.x); });

    MCgraf.moveTo(444, 2);
    MCgraf.handCursor = true;
    MCgraf.onPress = [this](auto&) {
        MCgraf.startDrag(Rect{0, 0, sceneWidth - MCgraf.width(), sceneHeight - MCgraf.height()});
    };
    MCgraf.onRelease = [this](auto&) { MCgraf.stopDrag(); };
    MCgraf.onTap = [this](auto&) { MCgraf.goTo(3 - MCgraf.frame()); };
}

// While one handle is held the others are out of the way; let go, it shapes the track anew.
void Conservation::prepareHandle(Item& handle, std::function<Rect()> range,
                                 std::function<void()> whenReleased) {
    handle.handCursor = true;
    const auto letGo = [this, &handle, whenReleased] {
        if (!handle.isDragged()) return;
        handle.stopDrag();
        whenReleased();
        buildTrack();
        skrytBody(true);
    };
    handle.onPress = [this, &handle, range](auto&) {
        skrytBody(false);
        handle.visible = true;
        handle.startDrag(range());
    };
    handle.onMove = [&handle, letGo](const Touch& t) {
        const Point finger = t.scene - handle.place();
        if (std::max(std::abs(finger.x), std::abs(finger.y)) > fingerReach) letGo();
    };
    handle.onRelease = [letGo](auto&) { letGo(); };
}

// A first track by chance.
void Conservation::nastaveni() {
    track.handles = {200, stage::rounded(250 - 100 * stage::random()), 340};
    for (int i = 0; i < pocet; ++i) MCukazovatko[i]->moveTo(pozice[i], track.handles[i]);
    MCukazovatkoK.x = 250 + 250 * stage::random();
    track.setLoop(MCukazovatkoK.x);
    buildTrack();
}

void Conservation::buildTrack() {
    track.nastavTrasu();
    MCukazovatkoK.y = track.rovina;
    nakresliTrajektorii(track, MCtrajektorie.pen, MCoblouk.pen);
    MCoblouk.clip =
        Rect{0, -sceneHeight, sceneWidth, sceneHeight + track.rovina};  // it ends in the ground
    links.pen.clear();
    links.pen.line(1.25, palette::accent, 0.6);
    for (int i = 0; i < pocet; ++i)
        links.pen.moveTo(pozice[i], track.handles[i]).lineTo(pozice[i], track.dejVysku(pozice[i]));
    drawMountains(backdrop, track);
    ride.znovuNastav();
    showRide();
}

void Conservation::skrytBody(bool shown) {
    links.visible = shown;
    for (Item* handle : MCukazovatko) handle->visible = shown;
    MCukazovatkoK.visible = shown;
}

// From the first step on, track and friction stay as they are.
void Conservation::lock() {
    skrytBody(false);
    checkTreni.setEnabled(false);
    ride.hasFriction = checkTreni.isOn();
}

void Conservation::tlacitkoKlikG() {
    lock();
    kreslit = true;
}

void Conservation::tlacitkoKlikY() {
    lock();
    kreslit = false;
    ride.nakresli();
    showRide();
}

void Conservation::tlacitkoKlikR() {
    kreslit = false;
    ride.znovuNastav();
    skrytBody(true);
    checkTreni.setEnabled(true);
    showRide();
}

void Conservation::showRide() {
    const bool moves = ride.canMove();
    tlacitkoG.visible = tlacitkoY.visible = moves;
    MClyzar.moveTo(ride.place);
    MClyzar.rotation = ride.uhelS;
    MClyzar.goTo(ride.looksLeft ? 2 : 1);
    MClyzar.get<stage::Film>("MClyze").goTo(moves && ride.onLoop() ? 2 : 1);
    // A falling skier sinks into the snow, and then lies on it.
    setIndex(MClyzar, ride.isFalling() ? 0 : 2);
    MClyzar.lay(ride.state == State::SPADL);
    MCgraf.nastavGraf(shares());
    ukazatRychlosti();
}

Shares Conservation::shares() const {
    const double Ep = std::clamp(100 * m * g * ride.h / track.EnergieMax, 0.0, 100.0);
    const bool lies = ride.state == State::SPADL;
    if (lies) {  // in the lowest place no potential energy is left, although he is some px above it
        const bool onFlat = ride.place.x > zacatek, isFlatLowest = track.rovina >= track.zeme;
        if (onFlat == isFlatLowest) return {0, 0, 100};
    }
    if (lies || ride.state == State::KONEC) return {Ep, 0, int(stage::rounded(100 - Ep))};
    const int Et = std::min(int(stage::rounded(ride.EnergieT * 100 / track.EnergieMax)), 100);
    return {Ep, std::clamp(int(stage::rounded(100 - Ep - Et)), 0, 100), Et};
}

void Conservation::ukazatRychlosti() {
    MCvektory.pen.clear();
    const bool isShown =
        checkRychlost.isOn() && ride.v > 0 && !ride.isFalling() && ride.state != State::SPADL;
    const Point from = ride.place, v = Point{ride.vx, ride.vy} * (ride.znamenko / pomerV);
    const struct {
        Item& tip;
        Point arrow;
        double thickness;
    } parts[] = {{MCsipkaX, {v.x, 0}, 1}, {MCsipkaY, {0, v.y}, 1}, {MCsipka, v, 2}};
    for (const auto& [tip, arrow, thickness] : parts) {
        const Point to = from + arrow;
        tip.visible = isShown && distance(from, to) * pomerV > 1;
        tip.moveTo(to);
        tip.rotation = stage::degrees(std::atan2(arrow.y, arrow.x));
        if (isShown) MCvektory.pen.line(thickness, speedColour).moveTo(from).lineTo(to);
    }
}

const stage::Registration here = stage::simulation<Conservation>("mech_zze");

}  // namespace
}  // namespace mech_zze
