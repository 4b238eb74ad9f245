// The Doppler effect in three scenes: a source that drives between listeners, a listener who drives
// past a source, and a source that passes one who stands beside the road.
#include <array>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/computer.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/waves/common/tone.h"
#include "sims/waves/kv_doppler/listener.h"
#include "sims/waves/kv_doppler/model.h"
#include "sims/waves/kv_doppler/music.h"
#include "sims/waves/kv_doppler/picture.h"
#include "sims/waves/kv_doppler/rings.h"
#include "sims/waves/kv_doppler/speed_arrow.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_doppler {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr kit::Sizes sizes{sceneSize};

constexpr Point truck1Start{46.75, earY}, truck3Start{-115.2, earY};
constexpr double truckVolek2 = 37, truckVolek3 = 136;  // px from the truck's origin to its rider
constexpr Point behind{24, earY}, ahead{606, earY};    // the listeners at the road's ends
constexpr double standX = 320;                         // x of the source that stands
constexpr stage::Rect crossing{320, 180, 0, 210};      // where the listener beside the road may go
constexpr double soles = 86;                           // px below the ear

constexpr double sourceStartX = truck1Start.x + sourceOnTruck;
// s: when the listener ahead begins to hear, just before the first ring is there.
constexpr double doba2 = (ahead.x - sourceStartX) / rychlostZvuku - 0.1;

constexpr double f440 = 440;  // Hz

enum Scene { sourceDrives = 2, listenerDrives, sourcePasses };  // the first state only sets up
enum SoundChoice { silence, tone, music };

class Doppler : public stage::Module {
public:
    Doppler();

private:
    // What differs from scene to scene.
    struct Setting {
        Item& vehicle;                                // what drives
        Point start = truck1Start;                    // where it sets out
        std::vector<std::pair<Item*, double>> along;  // what goes along; px ahead of the vehicle
        double delay = 0;                             // s: when the sound has arrived
        const char* speedSymbol = "u";                // what its speed is called
        const TapePlayer& player;                     // the source
        int decimals = 0;                             // of what is heard
        double ringsBottom = horizonY;  // y: from the road's side the ground hides them
        void (*drawGround)(stage::Module&) = drawLandscape;
        double paleRings = 0.25;    // how strong they are; before a bright sky they flicker more
        std::vector<Item*> things;  // what is seen in this scene alone
    };
    const Setting& setting() const { return settings[currentScene() - sourceDrives]; }

    void addSettings();
    void addVehicles();
    void addListeners();
    void addFrequency();
    void addSoundButtons();

    Scene currentScene() const { return Scene(frame()); }
    void openScene();
    void nastaveni();  // back to the start
    void tlacitkoKlikNext();
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    void akceKresleni();
    // m/s: of what drives.
    double rychlost() const { return rounded(speedArrow.MCscroll1.value()); }
    Body source() const;
    Body listener() const;  // the one whose ears are the user's
    void placeVehicle(double x);
    bool isPassing() const;
    bool hasArrived() const;
    void endRun();

    void nastaveniRychlosti();  // as the slider says
    void showFrequencies();
    bool hasPassed() const;  // the listener on the car is beyond the source
    void placeBubbles();
    void showBubbles(bool both);
    double zakladniFrekvence() const { return MCciselnik1.value(); }  // Hz: of the source
    double heardAs(double f) const;
    bool isHeard() const;  // the sound has come to the listener

    void stepperChanged1();               // another frequency
    void tlacitkoKlikVolek(MCvolci_13&);  // another listener
    void tlacitkoKlikZvuk(SoundChoice);   // another sound
    void selectSound(SoundChoice);
    void retune();
    void tune();
    void playWhileDriving();
    void playAfterDelay();
    double loudness() const;
    void showPassing();
    void drawSightLine();
    void startTone();
    void mute();

    bool kreslit = false;   // it runs
    bool spusteno = false;  // a run has begun, and yellow may halt it
    double cas = 0;         // s
    SoundChoice chosenSound = silence;
    std::vector<Setting> settings;  // in the order of the scenes

    sound::Tone zvuk{f440};
    // Playing music faster is offered where the app runs on a computer.
    const bool pouzivatZvuk;
    MP3Pitch selvina;  // the music

    // From bottom to top.
    Rings rings{*this};
    Item& MCzdroj = add("MCzdroj");                                    // where the source stands
    TapePlayer MCreprosoustava{*this, "MCreprosoustava", standX};      // the source there
    Item& MCtruck1 = add("MCtruck1");                                  // the truck from its side
    MCvolci_13& MCvolek0 = add<MCvolci_13>("MCvolek0");                // the listener on it
    Film& MCvolek00 = add<Film>("MCvolek00", 2, Film::Draw{}, false);  // his figure
    Item& MCtruck2 = add("MCtruck2");                                  // its near side
    Item& MCvolek3 = add("MCvolek3");                                  // the listener who drives
    Item& MCtruck3 = add("MCtruck3");                                  // his car
    Item& MCtruck4 = add("MCtruck4");                                  // the truck from above
    TapePlayer player1{MCtruck1, "MCrepro", sourceOnTruck},
        player4{MCtruck4, "MCrepro", sourceOnTruck};
    // The listeners behind the truck and ahead of it.
    MCvolci_13& MCvolek1 = add<MCvolci_13>("MCvolek1", [](stage::Drawing& art, int frame) {
        drawListener(art, soles, frame == 1, 0x2E9E5B, kit::people[3]);
    });
    MCvolci_13& MCvolek2 = add<MCvolci_13>("MCvolek2", [](stage::Drawing& art, int frame) {
        drawListener(art, soles, frame == 1, 0x8E5BB0);
    });
    Item& footbridge = add("footbridge");
    Item& sightLine = add("sightLine");            // from the passing source to who hears it
    Item& MCvolekOvladac = add("MCvolekOvladac");  // the listener beside the road
    // What is heard at the road's ends and beside it.
    FrequencyBubble MCfrekvence1{*this, "MCfrekvence1", "frekvence1Text"},  // behind
        MCfrekvence2{*this, "MCfrekvence2", "frekvence2Text"},              // ahead
        MCfrekvence{*this, "MCfrekvence", "frekvenceText"};                 // beside

    SpeedArrow speedArrow{*this};
    Item& MCfrekvence0 = add("MCfrekvence0");  // what the source sends out
    stage::Stepper& MCciselnik1 =
        MCfrekvence0.add<stage::Stepper>("MCciselnik1", 150, sizes.button);
    std::array<Film*, 3> soundButtons{};
    kit::RunButtons runButtons{*this, kit::lowerLeft(*this), 0, kit::Run::pause};
    stage::Button& MCnext;
    stage::EveryFrame everyFrame{*this, [this] {
                                     if (kreslit) akceKresleni();
                                 }};
};

Doppler::Doppler()
    : Module(sceneSize, sourcePasses),
      pouzivatZvuk(kit::onComputer()),
      MCnext(
          kit::addArrowButton(*this, "MCnext", true,
                              runButtons.tlacitkoR.x + runButtons.tlacitkoR.width() + sizes.gap + 8,
                              runButtons.tlacitkoR.y + 3)) {
    addVehicles();
    addListeners();
    addFrequency();
    addSoundButtons();
    addSettings();
    speedArrow.MCscroll1.onChange = [this](double) { nastaveniRychlosti(); };

    kit::ringWhile(runButtons.tlacitkoG, [this] { return kreslit; });
    kit::paleWhile({&runButtons.tlacitkoY}, [this] { return !spusteno; });
    runButtons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    runButtons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    runButtons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    MCnext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    for (const int s : {sourceDrives, listenerDrives, sourcePasses})
        rule(s, [this] { openScene(); });
    rule(1, [this] { goTo(sourceDrives); });
    drawLandscape(*this);
    everyFrame.start();
}

// --- The things on the scene

void Doppler::addSettings() {
    settings = std::vector<Setting>{
        {.vehicle = MCtruck1,
         .along = {{&MCtruck2, 0}, {&MCvolek00, truckVolek2}, {&MCvolek0, truckVolek2}},
         .player = player1,
         .things = {&MCvolek0, &MCvolek00, &MCvolek1, &MCvolek2, &MCtruck1, &MCtruck2}},
        {.vehicle = MCtruck3,
         .start = truck3Start,
         .along = {{&MCvolek3, truckVolek3}},
         .delay = (standX - truck3Start.x - truckVolek3) / rychlostZvuku,
         .speedSymbol = "w",
         .player = MCreprosoustava,
         .things = {&MCzdroj, &MCreprosoustava.item, &MCvolek3, &MCtruck3}},
        {.vehicle = MCtruck4,
         .delay = stage::distance({sourceStartX, earY}, MCvolekOvladac.place()) / rychlostZvuku,
         .player = player4,
         .decimals = 1,
         .ringsBottom = sceneSize.height + overhang,
         .drawGround = drawMap,
         .paleRings = 0.5,
         .things = {&MCvolekOvladac, &MCtruck4, &footbridge}}};
}

void Doppler::addVehicles() {
    drawTruck(MCtruck1.art);
    drawTruckSide(MCtruck2.art);
    drawOpenCar(MCtruck3.art);
    drawTruckFromAbove(MCtruck4.art);
    for (Item* vehicle : {&MCtruck1, &MCtruck4}) vehicle->add("MCzdroj").x = sourceOnTruck;
    MCzdroj.moveTo(standX, earY);
    MCreprosoustava.item.y = earY;
    drawStand(MCreprosoustava.item.pen);
}

void Doppler::addListeners() {
    // The riders are seen down to where their car's side hides them.
    for (Item* rider : {static_cast<Item*>(&MCvolek00), &MCvolek3}) {
        rider->clip = stage::Rect{-30, -30, 60, 58};
        rider->finger = stage::Finger::through;
    }
    MCvolek00.draw([](stage::Drawing& art, int frame) {
        drawListener(art, 74, frame == 1, 0xE08A3C, kit::people[1]);
    });
    drawListener(MCvolek3.art, 74, true, 0x8E5BB0);
    MCvolek2.figure.scaleX = -1;  // they look at the truck
    MCvolek1.moveTo(behind);
    MCvolek2.moveTo(ahead);
    for (MCvolci_13* listener : {&MCvolek0, &MCvolek1, &MCvolek2}) {
        listener->choose(listener == &MCvolek2);
        // At once: before the finger lifts, the truck may have taken its rider away from under it.
        listener->Btlacitko.onPress = [this, listener](auto&) { tlacitkoKlikVolek(*listener); };
    }
    MCvolek00.goTo(2);

    drawFootbridge(footbridge.art);
    footbridge.x = crossing.x;
    MCvolekOvladac.moveTo(crossing.x, 286);
    MCvolekOvladac.art.noLine().fill(0, 0).circle(0, 0, 28).endFill();  // what a finger finds
    stage::Drawing figure;
    drawListenerFromAbove(figure);
    MCvolekOvladac.art.add(figure, {1.25, 0, 0, 1.25, 0, 0});
    kit::handle(MCvolekOvladac.art, kit::Ways::upright, {.middle = {38, 0}});
    MCvolekOvladac.handCursor = true;
    MCvolekOvladac.onPress = [this](auto&) { MCvolekOvladac.startDrag(crossing); };
    MCvolekOvladac.onMove = [this](auto&) {
        if (!MCvolekOvladac.isDragged()) return;
        placeBubbles();
        if (isPassing()) showPassing();
    };
    MCvolekOvladac.onRelease = [this](auto&) { MCvolekOvladac.stopDrag(); };
}

void Doppler::addFrequency() {
    constexpr stage::Rect card{402, 294, 226, 42};
    MCfrekvence0.moveTo(card.x, card.y);
    kit::card(MCfrekvence0.art, {0, 0, card.width, card.height}, sizes.corner);
    MCfrekvence0.art.add(stage::formula("f =", sizes.readout, palette::ink), stage::at(10, 11));
    MCfrekvence0.art.add(stage::formula("[Hz]", sizes.readout, palette::ink), stage::at(196, 11));
    MCciselnik1.moveTo(40, 4);
    MCciselnik1.setRange(20, 20000, 10, f440);
    MCciselnik1.setFormat({.size = 20});
    MCciselnik1.onChange = [this](double) { stepperChanged1(); };
}

void Doppler::addSoundButtons() {
    constexpr double width = 50, height = 44;  // px
    constexpr std::pair<SoundChoice, double> order[] = {{silence, 522}, {tone, 578}, {music, 466}};
    constexpr void (*drawings[])(stage::Drawing&, stage::Colour) = {drawSilence, drawTone,
                                                                    drawMusic};
    for (const auto& [kind, x] : order) {
        const auto look = [drawing = drawings[kind]](stage::Drawing& art, int frame) {
            const bool isChosen = frame == 3;
            art.line(1, isChosen ? palette::accent : palette::rule);
            art.fill(isChosen ? palette::accent : palette::card)
                .roundRect(0, 0, width, height, sizes.corner)
                .endFill()
                .noLine();
            stage::Drawing sign;
            drawing(sign, isChosen ? palette::card : palette::ink);
            art.add(sign, stage::at(width / 2, height / 2));
        };
        Film& b = add<Film>("Bzvuk" + std::to_string(kind), 3, look, false);
        b.moveTo(x, runButtons.tlacitkoG.y);
        b.handCursor = true;
        b.onTap = [this, kind = kind](auto&) { tlacitkoKlikZvuk(kind); };
        soundButtons[kind] = &b;
    }
    soundButtons[music]->visible = pouzivatZvuk;
    selectSound(silence);
}

// --- The scenes

void Doppler::openScene() {
    setting().drawGround(*this);
    speedArrow.setSymbol(setting().speedSymbol);
    nastaveni();
    for (const Setting& each : settings) {
        for (Item* thing : each.things) thing->visible = &each == &setting();
    }
    rings.showDownTo(setting().ringsBottom);
    rings.paleStrength = setting().paleRings;
    rings.zrusitVlny();
}

// Back to the start; rings that are under way stay.
void Doppler::nastaveni() {
    spusteno = false;
    placeVehicle(setting().start.x);
    nastaveniRychlosti();
    setting().player.show(0, 0);
    sightLine.pen.clear();
    showBubbles(false);
    mute();
    cas = 0;
}

void Doppler::tlacitkoKlikNext() {
    kreslit = false;
    speedArrow.MCscroll1.visible = true;
    goTo(currentScene() == sourcePasses ? sourceDrives : frame() + 1);
}

void Doppler::tlacitkoKlikG() {
    if (kreslit) return;
    nastaveni();
    kreslit = spusteno = true;
    speedArrow.MCscroll1.visible = false;
    retune();
}

void Doppler::tlacitkoKlikY() {
    kreslit = !kreslit;
    speedArrow.MCscroll1.visible = !kreslit;
    if (!kreslit) {
        rings.draw(1);
        // Music that is chosen while it is halted begins anew.
        selvina.pozice = chosenSound == music ? selvina.heard() : 0;
        mute();
    } else if (chosenSound == tone) {
        startTone();
    } else if (chosenSound == music) {
        selvina.spustit();
        selvina.position = selvina.pozice;
    }
}

void Doppler::tlacitkoKlikR() {
    rings.zrusitVlny();
    kreslit = false;
    nastaveni();
    speedArrow.MCscroll1.visible = true;
}

// --- One frame

void Doppler::akceKresleni() {
    rings.pohybVln(source().place, source().speed * prirustek);
    cas += prirustek;
    if (cas > setting().delay) placeVehicle(setting().vehicle.x + rychlost() * prirustek);
    const double start = setting().start.x;
    setting().player.show((setting().vehicle.x - start) / (sceneSize.width - start), cas);
    if (hasArrived()) return endRun();
    showBubbles(false);
    if (currentScene() == sourceDrives) return playWhileDriving();
    playAfterDelay();
    if (currentScene() == sourcePasses) showPassing();
}

void Doppler::placeVehicle(double x) {
    setting().vehicle.moveTo(x, earY);
    for (const auto& [thing, before] : setting().along) thing->moveTo(x + before, earY);
    placeBubbles();
}

// On its way past the one beside the road, also while halted there.
bool Doppler::isPassing() const { return currentScene() == sourcePasses && spusteno; }

bool Doppler::hasArrived() const {
    return (currentScene() == listenerDrives ? listener() : source()).place.x >= ahead.x;
}

void Doppler::endRun() {
    rings.zrusitVlny();
    sightLine.pen.clear();
    kreslit = spusteno = false;
    mute();
    nastaveniRychlosti();
}

// --- What is heard

Body Doppler::source() const {
    if (currentScene() == listenerDrives) return {MCzdroj.place()};
    return {setting().vehicle.place() + Point{sourceOnTruck, 0}, rychlost()};
}

Body Doppler::listener() const {
    if (currentScene() == listenerDrives) return {MCvolek3.place(), rychlost()};
    if (currentScene() == sourcePasses) return {MCvolekOvladac.place()};
    if (MCvolek0.zmacknuto()) return {MCvolek0.place(), rychlost()};
    return {MCvolek1.zmacknuto() ? behind : ahead};
}

double Doppler::heardAs(double f) const {
    return rounded(heard(f, source(), listener()), setting().decimals);
}

// Who rides with the source, or stands right behind it, needn't wait.
bool Doppler::isHeard() const {
    if (currentScene() != sourceDrives) return cas > setting().delay;
    return !MCvolek2.zmacknuto() || cas >= doba2;
}

void Doppler::nastaveniRychlosti() {
    speedArrow.show(speedArrow.MCscroll1.value());
    showFrequencies();
    retune();
}

void Doppler::showFrequencies() {
    const double f = zakladniFrekvence();
    // One of the two drives; the source is between the road's ends.
    const double sourceSpeed = source().speed, listenerSpeed = rychlost() - sourceSpeed;
    const Body between{{standX, earY}, sourceSpeed};
    MCfrekvence1.show(rounded(heard(f, between, {behind, listenerSpeed})));
    MCfrekvence2.show(rounded(heard(f, between, {ahead, listenerSpeed})));
    MCfrekvence.show(isPassing() ? rounded(heardAs(f)) : f);
}

bool Doppler::hasPassed() const { return MCvolek3.x >= MCzdroj.x; }

// Each number stands above the one who hears it. The one on the car hears two, one after the other:
// the first on this side of the source, the second beyond it.
void Doppler::placeBubbles() {
    constexpr Point aboveHead{0, -24};  // px from the ear
    const bool isRiding = currentScene() == listenerDrives;
    MCfrekvence1.standAbove((isRiding && !hasPassed() ? MCvolek3.place() : behind) + aboveHead);
    MCfrekvence2.standAbove((isRiding && hasPassed() ? MCvolek3.place() : ahead) + aboveHead);
    // The line from the source comes from above.
    constexpr double lowest = 345;  // px: farther down there is no room below him
    const Point listener = MCvolekOvladac.place();
    listener.y <= lowest ? MCfrekvence.standBelow(listener - aboveHead * 0.6)
                         : MCfrekvence.standAbove(listener + aboveHead * 0.6);
}

// With music no numbers are shown. `both`: both numbers of the listener on the car, not only the
// present one.
void Doppler::showBubbles(bool both) {
    const bool showsNumbers = chosenSound != music, isBeside = currentScene() == sourcePasses;
    if (currentScene() != listenerDrives) both = true;
    MCfrekvence0.visible = showsNumbers;
    MCfrekvence1.item.visible = showsNumbers && !isBeside && (both || !hasPassed());
    MCfrekvence2.item.visible = showsNumbers && !isBeside && (both || hasPassed());
    MCfrekvence.item.visible = showsNumbers && isBeside;
}

// --- The sound

void Doppler::stepperChanged1() {
    nastaveniRychlosti();
    if (chosenSound != tone) tlacitkoKlikZvuk(tone);
}

void Doppler::tlacitkoKlikVolek(MCvolci_13& chosen) {
    for (MCvolci_13* listener : {&MCvolek0, &MCvolek1, &MCvolek2})
        listener->choose(listener == &chosen);
    MCvolek00.goTo(MCvolek0.zmacknuto() ? 1 : 2);
    selvina.pozice = 0;  // halted, too, the music begins anew for him
    retune();
}

void Doppler::selectSound(SoundChoice kind) {
    chosenSound = kind;
    if (kind == music && selvina.duration() == 0) selvina.setRecording(selvina2());
    for (int i = 0; i < 3; ++i) {
        soundButtons[i]->goTo(i == kind ? 3 : 1);
        soundButtons[i]->enabled = i != kind;
    }
}

void Doppler::tlacitkoKlikZvuk(SoundChoice kind) {
    selectSound(kind);
    showBubbles(true);
    if (kind == silence) return mute();
    retune();
}

// The players take up what is heard now. While a run goes on, the chosen one begins anew.
void Doppler::retune() {
    if (chosenSound == silence) return;
    tune();
    if (!kreslit) return;
    if (chosenSound == tone) {
        selvina.zastavit();
        startTone();
    } else {
        zvuk.zastavit();
        selvina.nastavHlasitost(loudness());
        selvina.spustit();
    }
}

void Doppler::tune() {
    zvuk.setFrequency(heardAs(zakladniFrekvence()));
    selvina.setRate(heardAs(f440) / f440);
}

// The one ahead hears nothing before the first ring is there; then the music repeats itself.
void Doppler::playWhileDriving() {
    if (MCvolek2.zmacknuto()) {
        if (!isHeard()) return selvina.zastavit();
        if (chosenSound == tone && !zvuk.hraje()) startTone();
        if (chosenSound == music && selvina.position >= selvina.duration()) selvina.spustit();
    }
    if (chosenSound == music) selvina.nastavHlasitost(1);
}

void Doppler::playAfterDelay() {
    tune();
    if (chosenSound == tone) startTone();
    if (chosenSound != music) return;
    if (selvina.position >= selvina.duration()) selvina.spustit();  // a slow drive outlasts it
    selvina.nastavHlasitost(loudness());
}

// Of the music. It fades with the distance of the truck that passes, whose origin is its rear end.
double Doppler::loudness() const {
    constexpr double reach = 270;  // px from the listener's crossing to where it is silent
    if (!isHeard()) return 0;
    return currentScene() == sourcePasses ? 1 - std::abs(crossing.x - MCtruck4.x) / reach : 1;
}

// The arrow shows the part of the speed that counts, that along the dashed line.
void Doppler::showPassing() {
    drawSightLine();
    if (cas > setting().delay) speedArrow.showPart(std::abs(approach(source(), listener())));
    showFrequencies();
}

void Doppler::drawSightLine() {
    sightLine.pen.clear();
    const Point from = source().place, to = listener().place;
    sightLine.pen.line(5, 0xFFFFFF, 0.85).moveTo(from).lineTo(to).noLine();
    kit::dashed(sightLine.pen, from, to, {.width = 2.5, .colour = palette::velocity},
                {.dash = 9, .gap = 6});
}

void Doppler::startTone() {
    if (!isHeard()) return zvuk.zastavit();
    zvuk.spust();
    zvuk.play();
}

void Doppler::mute() {
    zvuk.zastavit();
    selvina.zastavit();
}

const stage::Registration here = stage::simulation<Doppler>("kv_doppler");

}  // namespace
}  // namespace kv_doppler
