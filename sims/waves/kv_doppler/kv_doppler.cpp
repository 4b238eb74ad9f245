// The Doppler effect in three scenes: a source that drives between listeners, a listener who drives
// past a source, and a source that passes one who stands beside the road.
#include "sims/waves/kv_doppler/model.h"

#include <array>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/computer.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/waves/common/rings.h"
#include "sims/waves/common/tone.h"
#include "sims/waves/kv_doppler/listener.h"
#include "sims/waves/kv_doppler/music.h"
#include "sims/waves/kv_doppler/picture.h"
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

constexpr double fps = 24;
constexpr double prirustek = 1 / fps;  // s a frame
constexpr stage::SceneSize sceneSize{640, 400, fps};
constexpr kit::Sizes sizes{sceneSize};

// One px is one metre.
constexpr double prirustek_vlna = rychlostZvuku * prirustek;  // px: what a ring's radius grows by
constexpr int pocetVln = 100;                                 // rings
constexpr int mezera = 10;                                    // every tenth ring is black
constexpr double overhang = 60;  // px that a tablet shows above and below the scene

constexpr Point truck1Start{46.75, earY}, truck3Start{-115.2, earY};
constexpr double truckVolek2 = 37, truckVolek3 = 136;  // px from the truck's origin to its rider
constexpr Point behind{24, earY}, ahead{606, earY};    // the listeners at the road's ends
constexpr double standX = 320;                         // x of the source that stands
constexpr stage::Rect rect{320, 180, 0, 210};          // where the one beside the road may go
constexpr double soles = 86;                           // px below the ear

// px: the arrow of 340 m/s, and where its head stands.
constexpr double rychlostZvukuSirka = 370, rychlostZvukuSipka = 362.2;
constexpr double topSpeed = 250;  // m/s: below that of sound, or nobody ahead would hear it
constexpr double sliderLength = topSpeed / rychlostZvuku * rychlostZvukuSirka;  // px
constexpr double f440 = 440;                                                    // Hz

enum Scene { sourceDrives = 2, listenerDrives, sourcePasses };  // the first state only sets up
enum SoundChoice { silence, tone, music };

class Doppler : public stage::Module {
public:
    Doppler();

private:
    // What differs from scene to scene.
    struct Setting {
        Item& vehicle;                                          // what drives,
        Point start = truck1Start;                              // from here,
        double delay = 0;                                       // s: when the sound has arrived
        const char* speedSymbol = "u";                          // what its speed is called
        const TapePlayer& player;                               // the source,
        Item& source;                                           // what it stands on,
        double sourceX = sourceOnTruck;                         // px: so far from its origin
        double (*heardLaw)(double, double) = fromMovingSource;  // what is heard of it,
        int decimals = 0;                                       // to so many decimals
        void (*drawGround)(stage::Module&) = drawLandscape;
        std::vector<Item*> things;  // what is seen in this scene alone
    };
    const Setting& setting() const { return settings[currentScene() - sourceDrives]; }

    void addSettings();
    void addVehicles();
    void addListeners();
    void addSpeed();
    void addSounds();
    void vytvoritVlny();  // makes the rings
    void drawRings();
    void drawPreview();
    double ringsBottom() const;

    Scene currentScene() const { return Scene(frame()); }
    void openScene();
    void nastaveni();  // back to the start
    void tlacitkoKlikNext();
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    void akceKresleni();
    void pohybVln();    // a step of the rings
    void zrusitVlny();  // hides the rings
    Point sourcePlace() const { return setting().source.place() + Point{setting().sourceX, 0}; }
    void placeVehicle(double x);
    bool isPassing() const;
    bool hasArrived() const;
    void endRun();

    void nastaveniRychlosti();  // as the slider says
    void showSpeed(double v, bool isPart);
    void showFrequencies();
    void placeBubbles();
    void showBubbles(bool both);
    double approachSpeed() const;
    double heardAs(double f) const;

    void stepperChanged1();               // another frequency
    void tlacitkoKlikVolek(MCvolci_13&);  // another listener
    void tlacitkoKlikZvuk(SoundChoice);
    void selectSound(SoundChoice);
    void retune();
    void tune();
    void playWhileDriving();
    void playAfterDelay();
    void playWhilePassing();
    void showPassing();
    void drawSightLine();
    void startTone();
    void openMusic();
    void mute();

    bool kreslit = false;            // it runs
    bool spusteno = false;           // a run has begun, and yellow may halt it
    double cas = 0;                  // s
    double rychlost = 50;            // m/s: of what drives
    double zakladniFrekvence = 440;  // Hz: of the source
    int pocet = 0;                   // the next ring
    SoundChoice chosenSound = silence;
    double doba2 = 0;               // s: the sound's first way to the one ahead
    std::vector<Setting> settings;  // in the order of the scenes

    sound::Tone zvuk{f440};
    // Playing music faster is offered where the app runs on a computer.
    const bool pouzivatZvuk;
    MP3Pitch selvina;          // the music
    bool bylaSelvina = false;  // its output runs

    // From bottom to top.
    Item& preview = add("preview");       // the rings that are about to come, pale, until it runs
    Item& seenRings = add("seenRings");   // all of them, as they are drawn
    std::array<Item*, pocetVln> rings{};  // where each is, and how large
    Item& MCzdroj = (vytvoritVlny(), add("MCzdroj"));                  // what the source stands on
    TapePlayer MCreprosoustava{*this, "MCreprosoustava", standX};      // the source there
    MCvolci_13& MCvolek0 = add<MCvolci_13>("MCvolek0");                // the listener on the truck
    Item& MCtruck1 = add("MCtruck1");                                  // the truck from its side
    Film& MCvolek00 = add<Film>("MCvolek00", 2, Film::Draw{}, false);  // his figure
    Item& MCtruck2 = add("MCtruck2");                                  // its near side
    Item& MCvolek3 = add("MCvolek3");                                  // the listener who drives
    Item& MCtruck3 = add("MCtruck3");                                  // his car
    Item& MCtruck4 = add("MCtruck4");                                  // the truck from above
    TapePlayer player1{MCtruck1, "MCrepro", sourceOnTruck},
        player4{MCtruck4, "MCrepro", sourceOnTruck};
    // The listeners behind the truck and ahead of it.
    MCvolci_13& MCvolek1 = add<MCvolci_13>("MCvolek1", [](stage::Drawing& art, int frame) {
        drawListener(art, soles, frame == 1, 0x2E9E5B);
    });
    MCvolci_13& MCvolek2 = add<MCvolci_13>("MCvolek2", [](stage::Drawing& art, int frame) {
        drawListener(art, soles, frame == 1, 0x8E5BB0);
    });
    Item& footbridge = add("footbridge");
    Item& sightLine = add("sightLine");            // from the passing source to who hears it
    Item& MCvolekOvladac = add("MCvolekOvladac");  // the listener beside the road
    // What is heard behind, ahead, and beside the road.
    FrequencyBubble MCfrekvence1{*this, "MCfrekvence1", "frekvence1Text"},
        MCfrekvence2{*this, "MCfrekvence2", "frekvence2Text"},
        MCfrekvence{*this, "MCfrekvence", "frekvenceText"};

    Item& MCrychlost = add("MCrychlost");  // the speed: an arrow with its numbers
    Item& fixedThumb = MCrychlost.add("fixedThumb");
    // The arrow's shaft and head; its numbers: the symbol, m/s, km/h.
    Item &MCcara = MCrychlost.add("MCcara"), &MCsipka = MCrychlost.add("MCsipka"),
         &MCu = MCrychlost.add("MCu");
    stage::Text *MCrychlostUW, *velikostRychlostiText1, *velikostRychlostiText2;
    Item& indexR = MCu.add("indexR");  // u_r: the part of u along the line of sight
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", sliderLength);  // the speed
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
      selvina(pouzivatZvuk ? selvina2() : std::vector<stage::SoundFrame>{}),
      MCnext(
          kit::addArrowButton(*this, "MCnext", true,
                              runButtons.tlacitkoR.x + runButtons.tlacitkoR.width() + sizes.gap + 8,
                              runButtons.tlacitkoR.y + 3)) {
    addVehicles();
    addListeners();
    addSpeed();
    addSounds();

    addSettings();

    kit::ringWhile(runButtons.tlacitkoG, [this] { return kreslit; });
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

void Doppler::vytvoritVlny() {
    for (int i = 0; i < pocetVln; ++i) {
        Item& ring = *(rings[i] = &add("MCvlna" + std::to_string(i)));
        ring.art.line(1, 0, 0).circle(0, 0, 50);
        if (i % mezera == 0) ring.colour = stage::ColourChange::tint(0);
        ring.setSize(10, 10);
        ring.finger = stage::Finger::through;
    }
    zrusitVlny();
}

void Doppler::addSettings() {
    const Point sourceStart = truck1Start + Point{sourceOnTruck, 0};
    doba2 = (ahead.x - sourceStart.x) / rychlostZvuku - 0.1;
    settings = std::vector<Setting>{
        {.vehicle = MCtruck1,
         .player = player1,
         .source = MCtruck1,
         .things = {&MCvolek0, &MCvolek00, &MCvolek1, &MCvolek2, &MCtruck1, &MCtruck2}},
        {.vehicle = MCtruck3,
         .start = truck3Start,
         .delay = (MCzdroj.x - MCvolek3.x) / rychlostZvuku,
         .speedSymbol = "w",
         .player = MCreprosoustava,
         .source = MCzdroj,
         .sourceX = 0,
         .heardLaw = atMovingListener,
         .things = {&MCzdroj, &MCreprosoustava.item, &MCvolek3, &MCtruck3}},
        {.vehicle = MCtruck4,
         .delay = stage::distance(sourceStart, MCvolekOvladac.place()) / rychlostZvuku,
         .player = player4,
         .source = MCtruck4,
         .decimals = 1,
         .drawGround = drawMap,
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
    MCtruck3.moveTo(truck3Start);
    MCvolek3.moveTo(truck3Start.x + truckVolek3, earY);
}

void Doppler::addListeners() {
    // Those on the cars are seen down to where its side hides them.
    for (Item* rider : {static_cast<Item*>(&MCvolek00), &MCvolek3}) {
        rider->clip = stage::Rect{-30, -30, 60, 58};
        rider->finger = stage::Finger::through;
    }
    MCvolek00.draw(
        [](stage::Drawing& art, int frame) { drawListener(art, 74, frame == 1, 0xE08A3C); });
    drawListener(MCvolek3.art, 74, true, 0x8E5BB0);
    MCvolek2.figure.scaleX = -1;  // they look at the truck
    MCvolek1.moveTo(behind);
    MCvolek2.moveTo(ahead);
    for (MCvolci_13* listener : {&MCvolek0, &MCvolek1, &MCvolek2}) {
        listener->choose(listener == &MCvolek2);
        listener->Btlacitko.onTap = [this, listener](auto&) { tlacitkoKlikVolek(*listener); };
    }
    MCvolek00.goTo(2);

    drawFootbridge(footbridge.art);
    footbridge.x = rect.x;
    MCvolekOvladac.moveTo(rect.x, 286);
    MCvolekOvladac.art.noLine().fill(0, 0).circle(0, 0, 28).endFill();  // what a finger finds
    stage::Drawing figure;
    drawListenerFromAbove(figure);
    MCvolekOvladac.art.add(figure, {1.25, 0, 0, 1.25, 0, 0});
    kit::handle(MCvolekOvladac.art, kit::Ways::upright, {.middle = {38, 0}});
    MCvolekOvladac.handCursor = true;
    MCvolekOvladac.onPress = [this](auto&) { MCvolekOvladac.startDrag(rect); };
    MCvolekOvladac.onMove = [this](auto&) {
        if (!MCvolekOvladac.isDragged()) return;
        placeBubbles();
        if (isPassing()) showPassing();
    };
    MCvolekOvladac.onRelease = [this](auto&) { MCvolekOvladac.stopDrag(); };
}

// The slider's thumb stands below the arrow's tip.
void Doppler::addSpeed() {
    constexpr Point arrowStart{34, 29};
    constexpr double numbersX = 330;
    kit::card(MCrychlost.pen, {sizes.gap, 10, 468, 64}, sizes.corner);
    // While it runs the slider is gone: its track stays, with a grey thumb that can't be moved.
    MCrychlost.pen.fill(palette::rule)
        .roundRect(arrowStart.x, 55, MCscroll1.width(), 6, 3)
        .endFill();
    MCrychlost.pen.line(3, palette::shade);
    MCrychlost.pen.moveTo(arrowStart)
        .lineTo(arrowStart.x + MCscroll1.width(), arrowStart.y)
        .noLine();
    fixedThumb.moveTo(arrowStart.x, 58);
    fixedThumb.art.line(2, palette::softInk)
        .fill(palette::card)
        .circle(0, 0, 10)
        .endFill()
        .noLine();
    fixedThumb.art.fill(palette::softInk).circle(0, 0, 3).endFill();
    MCcara.moveTo(arrowStart);
    MCcara.art.fill(palette::velocity).rect(0, -1.5, 100, 3).endFill();
    MCsipka.moveTo(arrowStart);
    stage::Drawing tip;
    kit::arrowHead(tip, palette::velocity, 0, 18);
    MCsipka.art.add(tip, stage::at(rychlostZvukuSirka - rychlostZvukuSipka + 2, 0));

    const stage::TextFormat format{
        .size = sizes.readout, .colour = palette::velocity, .italic = true};
    MCu.moveTo(numbersX, 18);
    MCrychlostUW = &MCu.add<stage::Text>("MCrychlostUW", "u", format);
    indexR.art.add(stage::formula("r", 0.7 * format.size, format.colour));
    indexR.moveTo(MCrychlostUW->textSize().width, 0.45 * format.size);
    velikostRychlostiText1 = &kit::addValue(MCu, "velikostRychlostiText1", "", "[m/s]", 17, 0);
    velikostRychlostiText2 = &kit::addValue(MCu, "velikostRychlostiText2", "", "[km/h]", 17, 26);

    MCscroll1.moveTo(arrowStart.x, 55);
    MCscroll1.setRange(0, topSpeed, rychlost);
    MCscroll1.setThumb(29);
    MCscroll1.onChange = [this](double) {
        nastaveniRychlosti();
        if (preview.visible) drawPreview();
    };
}

void Doppler::addSounds() {
    constexpr stage::Rect card{402, 294, 226, 42};
    MCfrekvence0.moveTo(card.x, card.y);
    kit::card(MCfrekvence0.art, {0, 0, card.width, card.height}, sizes.corner);
    MCfrekvence0.art.add(stage::formula("f =", sizes.readout, palette::ink), stage::at(10, 11));
    MCfrekvence0.art.add(stage::formula("[Hz]", sizes.readout, palette::ink), stage::at(196, 11));
    MCciselnik1.moveTo(40, 4);
    MCciselnik1.setRange(20, 20000, 10, zakladniFrekvence);
    MCciselnik1.setFormat({.size = 20});
    MCciselnik1.onChange = [this](double) { stepperChanged1(); };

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
    MCrychlostUW->setText(setting().speedSymbol);
    nastaveni();
    for (const Setting& each : settings) {
        for (Item* thing : each.things) thing->visible = &each == &setting();
    }
    zrusitVlny();
    drawPreview();
}

// Back to the start; rings that are under way stay.
void Doppler::nastaveni() {
    spusteno = false;
    nastaveniRychlosti();
    placeVehicle(setting().start.x);
    setting().player.show(0, 0);
    sightLine.pen.clear();
    showBubbles(false);
    mute();
    cas = 0;
}

void Doppler::tlacitkoKlikNext() {
    kreslit = false;
    MCscroll1.visible = true;
    goTo(currentScene() == sourcePasses ? sourceDrives : frame() + 1);
}

void Doppler::tlacitkoKlikG() {
    if (kreslit) return;
    nastaveni();
    preview.visible = false;
    kreslit = spusteno = true;
    MCscroll1.visible = false;
    if (currentScene() == sourceDrives && MCvolek2.zmacknuto) return;  // nothing is heard there yet
    if (chosenSound == tone) currentScene() == sourceDrives ? startTone() : zvuk.spust();
    if (chosenSound == music) openMusic();
}

void Doppler::tlacitkoKlikY() {
    if (!spusteno) return;
    kreslit = !kreslit;
    MCscroll1.visible = !kreslit;
    if (!kreslit) {
        if (bylaSelvina) selvina.pozice = selvina.position;
        mute();
    } else if (chosenSound == tone) {
        startTone();
    } else if (chosenSound == music) {
        openMusic();
        selvina.position = selvina.pozice;
    }
}

void Doppler::tlacitkoKlikR() {
    zrusitVlny();
    kreslit = false;
    nastaveni();
    drawPreview();
    MCscroll1.visible = true;
}

// --- One frame

void Doppler::akceKresleni() {
    pohybVln();
    cas += prirustek;
    if (cas > setting().delay) placeVehicle(setting().vehicle.x + rychlost * prirustek);
    const double start = setting().start.x;
    setting().player.show((setting().vehicle.x - start) / (sceneSize.width - start), cas);
    if (hasArrived()) return endRun();
    switch (currentScene()) {
        case sourceDrives:
            return playWhileDriving();
        case listenerDrives:
            showBubbles(false);
            return playAfterDelay();
        case sourcePasses:
            playAfterDelay();
            return playWhilePassing();
    }
}

// One ring more, where the source is now; all of them grow, and are seen as far as screens reach.
void Doppler::pohybVln() {
    constexpr double largestRing = 1560;  // px: a ring's width
    Item& newest = *rings[pocet];
    newest.moveTo(sourcePlace());
    newest.setSize(0, 0);
    newest.visible = true;
    for (Item* ring : rings) {
        const double diameter = ring->width() + 2 * prirustek_vlna;
        ring->setSize(diameter, diameter);
        ring->visible = ring->visible && diameter < largestRing;
    }
    drawRings();
    pocet = (pocet + 1) % pocetVln;
}

// From the road's side they end at the ground.
double Doppler::ringsBottom() const {
    return currentScene() == sourcePasses ? sceneSize.height + overhang : horizonY;
}

void Doppler::drawRings() {
    const double bottom = ringsBottom();
    seenRings.clip = stage::Rect{-kit::beyond, -overhang, 2 * kit::beyond, bottom + overhang};
    seenRings.pen.clear();
    for (const bool isBlack : {false, true}) {
        seenRings.pen.line(1, isBlack ? 0 : 0x2F6FB5);
        for (int i = 0; i < pocetVln; ++i) {
            const Item& ring = *rings[i];
            if (!ring.visible || (i % mezera == 0) != isBlack) continue;
            kit::ringBetween(seenRings.pen, ring.place(), ring.width() / 2, -overhang, bottom);
        }
    }
}

// As the source would have sent them out on its way here.
void Doppler::drawPreview() {
    constexpr int count = 26;
    const double step = currentScene() == listenerDrives ? 0 : rychlost * prirustek;  // px
    const double bottom = ringsBottom();
    preview.visible = true;
    preview.clip = stage::Rect{-kit::beyond, -overhang, 2 * kit::beyond, bottom + overhang};
    preview.pen.clear();
    for (int k = 1; k <= count; ++k) {
        const bool isBlack = k % mezera == 0;
        preview.pen.line(1, isBlack ? 0 : 0x2F6FB5, 0.8 * (1 - double(k) / count));
        kit::ringBetween(preview.pen, sourcePlace() - Point{k * step, 0}, k * prirustek_vlna,
                         -overhang, bottom);
    }
    preview.pen.noLine();
}

void Doppler::zrusitVlny() {
    for (Item* ring : rings) ring->visible = false;
    seenRings.pen.clear();
}

void Doppler::placeVehicle(double x) {
    setting().vehicle.moveTo(x, earY);
    switch (currentScene()) {
        case sourceDrives:
            MCtruck2.moveTo(x, earY);
            MCvolek00.moveTo(x + truckVolek2, earY);
            MCvolek0.moveTo(MCvolek00.place());
            break;
        case listenerDrives:
            MCvolek3.x = x + truckVolek3;
            break;
        case sourcePasses:
            break;
    }
    placeBubbles();
}

// On its way past the one beside the road, also while halted there.
bool Doppler::isPassing() const {
    return currentScene() == sourcePasses && spusteno && !hasArrived();
}

bool Doppler::hasArrived() const {
    return (currentScene() == listenerDrives ? MCvolek3.x : sourcePlace().x) >= MCvolek2.x;
}

void Doppler::endRun() {
    zrusitVlny();
    sightLine.pen.clear();
    kreslit = false;
    mute();
    if (currentScene() == sourcePasses) nastaveniRychlosti();
}

// --- What is heard

// m/s: how fast source and listener come nearer now. Beside the road only a part of the speed
// counts, that along the line from the one to the other.
double Doppler::approachSpeed() const {
    switch (currentScene()) {
        case sourceDrives:
            return MCvolek0.zmacknuto ? 0 : MCvolek1.zmacknuto ? -rychlost : rychlost;
        case listenerDrives:
            return MCvolek3.x < MCzdroj.x ? rychlost : -rychlost;
        default: {
            const Point l = MCvolekOvladac.place() - sourcePlace();
            return rounded(rychlost * std::cos(std::atan2(l.y, l.x)));
        }
    }
}

double Doppler::heardAs(double f) const {
    const double v = approachSpeed();
    return rounded(setting().heardLaw(f, v), setting().decimals);
}

void Doppler::nastaveniRychlosti() {
    rychlost = rounded(MCscroll1.value());
    showSpeed(MCscroll1.value(), false);
    fixedThumb.x = MCcara.x + MCcara.width();
    showFrequencies();
    if (chosenSound == silence && currentScene() == sourceDrives) mute();
    retune();
}

// `isPart`: it is only the part of it along the line of sight.
void Doppler::showSpeed(double v, bool isPart) {
    const double length = rychlostZvukuSirka * v / rychlostZvuku;
    MCcara.setWidth(length);
    MCsipka.x = MCcara.x + length - (rychlostZvukuSirka - rychlostZvukuSipka);
    MCsipka.setScale(std::min(length / 18, 1.0));  // a short arrow is all head
    indexR.visible = isPart;
    velikostRychlostiText1->setText(stage::text(rounded(v)));
    velikostRychlostiText2->setText(stage::text(rounded(3.6 * rounded(v))));
}

void Doppler::showFrequencies() {
    const double f = zakladniFrekvence, u = rychlost;
    const double direction = currentScene() == listenerDrives ? 1 : -1;  // he comes nearer first
    MCfrekvence1.show(rounded(setting().heardLaw(f, direction * u)));
    MCfrekvence2.show(rounded(setting().heardLaw(f, -direction * u)));
    MCfrekvence.show(isPassing() ? rounded(heardAs(f)) : f);
}

// Each number stands above the one who hears it. The one on the car hears two, one after the other:
// the first on this side of the source, the second beyond it.
void Doppler::placeBubbles() {
    constexpr Point aboveHead{0, -24};  // px from the ear
    const bool isRiding = currentScene() == listenerDrives, hasPassed = MCvolek3.x >= MCzdroj.x;
    MCfrekvence1.standAbove((isRiding && !hasPassed ? MCvolek3.place() : behind) + aboveHead);
    MCfrekvence2.standAbove((isRiding && hasPassed ? MCvolek3.place() : ahead) + aboveHead);
    // The line from the source comes from above.
    constexpr double lowest = 345;  // px: farther down there is no room below him
    const Point listener = MCvolekOvladac.place();
    listener.y <= lowest ? MCfrekvence.standBelow(listener - aboveHead * 0.6)
                         : MCfrekvence.standAbove(listener + aboveHead * 0.6);
}

// With music no numbers are shown. `both`: of those that the listener on the car hears.
void Doppler::showBubbles(bool both) {
    const bool showsNumbers = chosenSound != music, isRiding = currentScene() == listenerDrives;
    const bool hasPassed = MCvolek3.x >= MCzdroj.x;
    MCfrekvence0.visible = showsNumbers;
    MCfrekvence1.item.visible =
        showsNumbers && (isRiding ? both || !hasPassed : currentScene() == sourceDrives);
    MCfrekvence2.item.visible =
        showsNumbers && (isRiding ? both || hasPassed : currentScene() == sourceDrives);
    MCfrekvence.item.visible = showsNumbers && currentScene() == sourcePasses;
}

// --- The sound

void Doppler::stepperChanged1() {
    zakladniFrekvence = MCciselnik1.value();
    nastaveniRychlosti();
    if (chosenSound != tone) tlacitkoKlikZvuk(tone);
}

void Doppler::tlacitkoKlikVolek(MCvolci_13& chosen) {
    for (MCvolci_13* listener : {&MCvolek0, &MCvolek1, &MCvolek2})
        listener->choose(listener == &chosen);
    MCvolek00.goTo(MCvolek0.zmacknuto ? 1 : 2);
    retune();
}

void Doppler::selectSound(SoundChoice kind) {
    chosenSound = kind;
    for (int i = 0; i < 3; ++i) {
        soundButtons[i]->goTo(i == kind ? 3 : 1);
        soundButtons[i]->enabled = i != kind;
    }
}

void Doppler::tlacitkoKlikZvuk(SoundChoice kind) {
    selectSound(kind);
    showBubbles(true);
    if (kind == silence) return mute();
    if (kind == music && kreslit) {
        openMusic();
        if (currentScene() != sourceDrives) selvina.nastavHlasitost(1);
    }
    retune();
}

// The players take up what is heard now. While a run goes on, the chosen one begins anew.
void Doppler::retune() {
    if (chosenSound == silence) return;
    tune();
    if (!kreslit) return;
    if (chosenSound == tone) {
        if (bylaSelvina) selvina.zastavit();
        startTone();
    } else {
        zvuk.zastavit();
        selvina.position = 0;
    }
}

void Doppler::tune() {
    zvuk.setFrequency(heardAs(zakladniFrekvence));
    selvina.setRate(heardAs(f440) / f440);
}

// The one ahead hears nothing before the first ring is there; then the music repeats itself.
void Doppler::playWhileDriving() {
    if (!MCvolek2.zmacknuto) {
        if (chosenSound != music || selvina.dejHlasitost() > 0) return;
        selvina.position = 0;
        return selvina.nastavHlasitost(1);
    }
    if (cas < doba2) return;
    if (chosenSound == tone && !zvuk.hraje()) startTone();
    if (chosenSound != music) return;
    if (!bylaSelvina) openMusic();
    if (selvina.position >= selvina.duration()) selvina.position = 0;
    selvina.nastavHlasitost(1);
}

void Doppler::playAfterDelay() {
    tune();
    if (cas <= setting().delay) return;
    if (chosenSound == tone) zvuk.play();
    if (chosenSound == music) selvina.nastavHlasitost(1);
}

// The music fades with the distance.
void Doppler::playWhilePassing() {
    constexpr double reach = 270;  // px from the listener's line to where it is silent
    showPassing();
    if (chosenSound == music) selvina.nastavHlasitost(1 - std::abs(rect.x - MCtruck4.x) / reach);
}

// The arrow shows the part of the speed that counts, that along the dashed line.
void Doppler::showPassing() {
    drawSightLine();
    if (cas > setting().delay) showSpeed(std::abs(approachSpeed()), true);
    showFrequencies();
}

void Doppler::drawSightLine() {
    sightLine.pen.clear();
    const Point from = sourcePlace(), to = MCvolekOvladac.place();
    sightLine.pen.line(5, 0xFFFFFF, 0.85).moveTo(from).lineTo(to).noLine();
    kit::dashed(sightLine.pen, from, to, {.width = 2.5, .colour = palette::velocity},
                {.dash = 9, .gap = 6});
}

void Doppler::startTone() {
    zvuk.spust();
    zvuk.play();
}

// From its beginning; the first time still silent.
void Doppler::openMusic() {
    selvina.position = 0;
    if (!std::exchange(bylaSelvina, true)) selvina.spustit();
}

void Doppler::mute() {
    zvuk.zastavit();
    if (bylaSelvina) selvina.zastavit();
}

const stage::Registration here = stage::simulation<Doppler>("kv_doppler");

}  // namespace
}  // namespace kv_doppler
