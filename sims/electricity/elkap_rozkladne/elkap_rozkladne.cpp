// Water is split by a current: of two parts of hydrogen there is always one of oxygen, and the more
// current flows, the faster they gather.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/electricity/elkap_rozkladne/picture.h"
#include "sims/electricity/elkap_rozkladne/voltameter.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elkap_rozkladne {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 24};
constexpr kit::Sizes sizes{sceneSize};
constexpr double benchY = 311;  // px: the bench's far edge
constexpr double footY = 334;   // px: the voltameter stands nearer
constexpr stage::Rect source{226, 272, 74, 44};

// --- The current: it begins to flow at the voltage that splits water, and grows by 1 with each px
// that the contact goes on from there. A charge of 1 makes 1 px of hydrogen.

constexpr double Ur = 41;                            // px: the contact's place at that voltage
constexpr double maxPROUD = 79;                      // at the end of its way
constexpr Point poziceJezdec{20, -13.1};             // px of the rheostat: where the contact starts
constexpr stage::Rect rectReostat{20, -14, 100, 7};  // and where its handle may go
constexpr double RYCHLOST = 430;    // steps in which a current of 1 carries a charge of 1
constexpr double fullCharge = 70;   // the charge that ends a run
constexpr double doneCharge = 100;  // and what it is set to then

// --- Bubbles: those of hydrogen are larger the more current flows.

constexpr int bubbleCount = 30;  // on each side
constexpr double sirka = 10;     // px: the width of the tube that they rise in

// A bubble in its tube, of oxygen or of hydrogen.
class CplynRozkladne : public Item {
public:
    explicit CplynRozkladne(bool isOxygen) : isOxygen(isOxygen) {
        art.line(0.15, 0x3B6EA5).fill(0xFFFFFF, 0.9).circle(0, 0, 0.5).endFill().noLine();
        visible = false;
        nastav(0);
        y = -stage::random() * 150;
    }
    // Gives it another size, and another place across the tube.
    void nastav(double current) {
        const double size =
            isOxygen ? 1 + stage::random()
                     : stage::random() * stage::onLine(current, {0, 1.2}, {maxPROUD, 2}) +
                           stage::onLine(current, {0, 1.5}, {maxPROUD, 3});
        setSize(size, size);
        x = size / 2 + (sirka - size) * stage::random() - sirka / 2;
    }
    void rise() { y -= 1 + stage::random(); }

private:
    const bool isOxygen;
};

using Bubbles = std::array<CplynRozkladne*, bubbleCount>;
int wantedBubbles(double current) {  // that should be seen on each side
    return current > 0 ? std::max(1, int(bubbleCount * current / maxPROUD)) : 0;
}

// --- Scene

class Electrolysis : public stage::Module {
public:
    Electrolysis();

private:
    void buildCircuit();
    void buildView();
    void addButtons();
    void nastaveniPlynu();  // adds the bubbles

    void nastaveni();  // as at the start
    void kresleni();   // a step
    void updateBubbles(const Bubbles&, double height, double chance, bool isOxygen);
    void endRun();

    void resetContact();
    void posunJezdce();  // the contact has moved
    void mouseDOWNreostat();
    void mouseUPreostat();

    void nastavitLupu();  // shows the reactions or covers them; the water trembles there
    void kresleniLupa();  // a step of the reactions

    double PROUD = 0;               // the current: px of the contact's way beyond Ur
    double NABOJ = 0;               // the charge that has flowed: px of hydrogen
    bool gathers = false;           // gas gathers: a bubble of hydrogen has come to the top
    bool kreslit = true;            // it runs
    bool kreslitLupa = false;       // so do the magnified reactions
    bool stisknutoReostat = false;  // a finger holds the contact
    bool magnetModry = true;        // the ammeter's magnet shows its poles, not its field
    Bubbles left{}, right{};

    Item& wires = add("wires");
    Voltameter& MChoffman = add<Voltameter>("MChoffman");

    // The ammeter with its inside.
    Item& MCampermetr = add("MCampermetr");
    Film& MCmagnet = MCampermetr.add<Film>("MCmagnet", 2, drawMagnet, false);
    Film& MCspirala = MCampermetr.add<Film>("MCspirala", frameCount, drawSpring, false);
    Film& MCcivkaPred = MCampermetr.add<Film>("MCcivkaPred", frameCount, drawCoil, false);
    Film& MCrucicka = MCampermetr.add<Film>("MCrucicka", frameCount, drawNeedle, false);

    Item& axes = add("axes");
    Film& MCgraf = add<Film>("MCgraf", frameCount, drawGraph, false);

    Item& MCreostat = add("MCreostat");
    Item& MCjezdec = MCreostat.add("MCjezdec");    // the contact
    Item& MCjezdec2 = MCreostat.add("MCjezdec2");  // its cap
    Film& MCukazovatko = MCreostat.add<Film>("MCukazovatko", 2, drawHandle, false);

    std::array<Film*, 12> water{};  // molecules that only tremble
    struct Reaction {
        Film* film;
        int frame;
    };
    std::array<Reaction, 6> reactions{};
    Item* MCpozadiSkryt = nullptr;  // hides the magnified reactions
    Item* MCrovnice = nullptr;      // the equations
    // The buttons.
    Item* MClupa = nullptr;         // magnifies the reactions
    Item* bRovnice = nullptr;       // shows the equations
    Film* bMagnet = nullptr;        // gives the magnet its other look
    Item* tlacitkoY = nullptr;      // pauses, goes on
    Item* tlacitkoZnovu = nullptr;  // begins again
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       kresleni();
                                       if (kreslitLupa && PROUD > 0) kresleniLupa();
                                   }};
};

Electrolysis::Electrolysis() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {102, footY}, 150);
    kit::shadow(*this, {source.x + source.width / 2, source.bottom()}, source.width);
    buildCircuit();
    axes.moveTo(212, 10);
    drawAxes(axes.art);
    MCgraf.moveTo(axes.place());
    buildView();
    addButtons();
    nastaveni();
    nastaveniPlynu();
    akceKresleni.start();
}

// From the source through the rheostat and the ammeter to the left electrode, and from the right
// one back.
void Electrolysis::buildCircuit() {
    MChoffman.moveTo(104, footY);
    MChoffman.setScale(1.32);
    // The rheostat's rail falls to the right in its own px; here it lies level.
    MCreostat.setMatrix({1, -std::tan(stage::radians(uhelJezdec)), 0, 1, 326, 288});
    MCampermetr.moveTo(564, 266);
    kit::shadow(*this, {MCreostat.x + 70, MCreostat.y + 33}, 136);
    kit::shadow(*this, {MCampermetr.x, MCampermetr.y + ammeter.bottom()}, ammeter.width);

    const kit::Ends terminals = kit::source(wires.art, source);
    const auto electrode = [this](double x) {
        return kit::outside(MChoffman, {{x, terminalY}, {0, 1}});
    };
    // The current comes in by the rail and leaves at the winding's far end: the farther right the
    // contact, the less of the winding lies between.
    const kit::Terminal rheostatLeft = kit::outside(MCreostat, {railTerminal, {-1, 0}});
    const kit::Terminal rheostatRight = kit::outside(MCreostat, {windingTerminal, {1, 0}});
    const kit::Terminal meterLeft = kit::outside(MCampermetr, {{ammeter.x, 20}, {-1, 0}});
    const kit::Terminal meterRight = kit::outside(MCampermetr, {{ammeter.right(), 20}, {1, 0}});
    kit::Lead(electrode(pitch), {316, 200}, terminals.left).draw(wires.pen, kit::toMinus);
    kit::Lead(terminals.right, rheostatLeft).draw(wires.pen, kit::toPlus);
    kit::Lead(rheostatRight, meterLeft).draw(wires.pen, kit::toPlus);
    kit::Lead(meterRight, {631, 326}, electrode(-pitch)).draw(wires.pen, kit::toPlus);

    drawAmmeter(MCampermetr.art);
    drawRheostat(MCreostat.art);
    drawContact(MCjezdec.art);
    kit::plate(MCjezdec2.art, {-8.5, -7, 17, 5}, 2, palette::brass);
}

void Electrolysis::buildView() {
    Item& view = add("view");
    view.moveTo(370, 10);
    drawWater(view.art);
    for (int i = 0; i < 12; ++i) {
        const bool atAnode = i < 6;
        const Point place{(atAnode ? 46.0 : 142.0) + 30 * (i % 3), i % 6 < 3 ? 19.0 : 169.0};
        const auto draw = [place, i](stage::Drawing& art, int frame) {
            const double t = 2 * stage::pi * (frame + 7 * i) / 48;
            stage::Drawing molecule;
            drawWaterMolecule(molecule, {2 * std::sin(t), 2 * std::cos(2 * t)},
                              70 * i + 8 * std::sin(t));
            art.add(molecule, {0.65, 0, 0, 0.65, place.x, place.y});
        };
        water[i] = &add<Film>(std::string(atAnode ? "MCvodaA" : "MCvodaK") + std::to_string(i % 6),
                              48, draw, false);
        water[i]->moveTo(view.place());
        water[i]->alpha = 0.45;
    }

    // Only the first film of each electrode, which lies above the others, draws the electrode.
    const struct {
        const char* name;
        bool isAnode;
        int frame;
        double y;
    } films[] = {{"MCanodaLupa1", true, 0, 94},      {"MCanodaLupa2", true, 90, 94},
                 {"MCkatodaLupa1", false, 0, 78},    {"MCkatodaLupa2", false, 45, 110},
                 {"MCkatodaLupa3", false, 135, 110}, {"MCkatodaLupa4", false, 90, 78}};
    for (int i = 5; i >= 0; --i) {
        const auto& f = films[i];
        const auto draw = [f](stage::Drawing& art, int frame) {
            f.isAnode ? drawAnodeReaction(art, frame, f.y) : drawCathodeReaction(art, frame, f.y);
        };
        Film& film = add<Film>(f.name, celkemLupa, draw, false);
        film.moveTo(view.place());
        film.clip = stage::Rect{1, 1, viewRoom.width - 2, viewRoom.height - 2};
        Item& MCelektrodaLupa = film.add("MCelektrodaLupa");
        drawElectrode(MCelektrodaLupa.art, f.isAnode);
        MCelektrodaLupa.visible = i == 0 || i == 2;
        reactions[i] = {&film, f.frame};
    }
    MCpozadiSkryt = &add("MCpozadiSkryt");
    MCpozadiSkryt->moveTo(view.place());
    drawSplitting(MCpozadiSkryt->art);
}

void Electrolysis::addButtons() {
    const Point place = kit::lowerLeft(*this);
    const double step = sizes.runButton * kit::runButtonPitch;
    const auto setUp = [](Item*& member, Item& button, std::function<void()> work) {
        member = &button;
        button.onTap = [work = std::move(work)](auto&) { work(); };
    };
    setUp(tlacitkoY,
          kit::addPauseButton(
              *this, "tlacitkoY", [this] { return kreslit; }, place.x, place.y),
          [this] {
              kreslit = !kreslit;
              nastavitLupu();
          });
    setUp(tlacitkoZnovu,
          kit::addRunButton(*this, "tlacitkoZnovu", kit::Run::again, place.x, place.y), [this] {
              NABOJ = 0;
              nastaveni();
              tlacitkoZnovu->visible = false;
          });
    tlacitkoZnovu->visible = false;
    const auto glass = [](stage::Drawing& art) {
        art.line(0.14, 0xFFFFFF).circle(-0.12, -0.12, 0.34);
        art.line(0.2, 0xFFFFFF).moveTo(0.16, 0.16).lineTo(0.46, 0.46).noLine();
    };
    setUp(MClupa,
          kit::addRoundButton(*this, "MClupa", palette::accent, glass, place.x + step, place.y),
          [this] {
              kreslitLupa = !kreslitLupa;
              nastavitLupu();
          });
    const auto equation = [](stage::Drawing& art) {
        art.add(stage::formula("[H^+]", 0.8, 0xFFFFFF), stage::at(-0.5, -0.5));
    };
    setUp(bRovnice,
          kit::addRoundButton(*this, "bRovnice", palette::accent, equation, place.x + 2 * step,
                              place.y),
          [this] { MCrovnice->visible = !MCrovnice->visible; });

    MCrovnice = &add("MCrovnice");
    MCrovnice->visible = false;
    drawEquations(MCrovnice->art, {188, 345, 440, 44});

    // The magnet's switch looks as the magnet does.
    const auto magnet = [](stage::Drawing& art, int look) {
        stage::Drawing small;
        drawMagnet(small, look);
        stage::drawPlainButton(art, 34, 34);
        art.add(small, {0.42, 0, 0, 0.42, 17, 12});
    };
    bMagnet = &add<Film>("bMagnet", 2, magnet, false);
    bMagnet->moveTo(468, 206);
    bMagnet->handCursor = true;
    bMagnet->onTap = [this](auto&) {
        magnetModry = !magnetModry;
        MCmagnet.goTo(magnetModry ? 1 : 2);
        bMagnet->goTo(magnetModry ? 1 : 2);
    };
}

void Electrolysis::nastaveniPlynu() {
    for (int i = 0; i < bubbleCount; ++i) {
        const std::string number = std::to_string(i);
        left[i] = &MChoffman.MCbublinyL.add<CplynRozkladne>("polePlynuL" + number, true);
        right[i] = &MChoffman.MCbublinyR.add<CplynRozkladne>("polePlynuR" + number, false);
    }
}

void Electrolysis::nastaveni() {
    stisknutoReostat = false;
    MCukazovatko.goTo(1);
    MCukazovatko.alpha = 1;
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { mouseDOWNreostat(); };
    MCukazovatko.onMove = [this](auto&) {
        if (stisknutoReostat) posunJezdce();
    };
    MCukazovatko.onRelease = [this](auto&) { mouseUPreostat(); };
    MChoffman.show(levelsAt(0));
    resetContact();
}

// --- Rheostat

void Electrolysis::resetContact() {
    MCukazovatko.moveTo(poziceJezdec);
    posunJezdce();
}

void Electrolysis::mouseDOWNreostat() {
    if (stisknutoReostat) return;
    stisknutoReostat = true;
    MCukazovatko.goTo(2);
    MCukazovatko.startDrag(rectReostat, true);
}

void Electrolysis::mouseUPreostat() {
    stisknutoReostat = false;
    MCukazovatko.stopDrag();
}

// Everything that follows from the contact's place.
void Electrolysis::posunJezdce() {
    const double way = MCukazovatko.x - poziceJezdec.x;
    for (Item* contact : {&MCjezdec, &MCjezdec2})
        contact->moveTo(MCukazovatko.x,
                        poziceJezdec.y + way * std::tan(stage::radians(uhelJezdec)));

    PROUD = std::max(MCukazovatko.x - Ur, 0.0);
    for (Item* item : {tlacitkoY, MClupa, bRovnice}) item->visible = PROUD > 0;
    if (PROUD == 0) kreslitLupa = false;
    nastavitLupu();

    const double wholeWay = stage::rounded(MCukazovatko.x) - poziceJezdec.x;
    const int frame = int(stage::rounded(frameCount * wholeWay / rectReostat.width));
    for (Film* film : {&MCrucicka, &MCcivkaPred, &MCspirala, &MCgraf}) film->goTo(frame);
}

// --- Electrolysis

void Electrolysis::kresleni() {
    for (const Bubbles* side : {&left, &right})
        for (CplynRozkladne* bubble : *side)
            if (bubble->visible) bubble->rise();

    // The chance that a side keeps its number of bubbles for now.
    double leftChance = PROUD > 0 ? 0.8 : 0.25;
    double rightChance = PROUD > 0 ? 0.95 : 0.25;
    const double leftRise = MChoffman.leftRise(), rightRise = MChoffman.rightRise();
    if (NABOJ < fullCharge) {
        MChoffman.show(levelsAt(NABOJ));
    } else if (NABOJ < doneCharge) {
        endRun();
        leftChance = rightChance = -1;
    }
    updateBubbles(left, leftRise, leftChance, true);
    updateBubbles(right, rightRise, rightChance, false);
    if (PROUD == 0) gathers = false;
    if (gathers) NABOJ += PROUD / RYCHLOST;
}

// Whoever still holds the handle lets go of it now.
void Electrolysis::endRun() {
    NABOJ = doneCharge;
    mouseUPreostat();
    resetContact();
    MCukazovatko.alpha = 0.35;  // as buttons that do nothing
    MCukazovatko.handCursor = false;
    MCukazovatko.onPress = nullptr;
    MCukazovatko.onMove = nullptr;
    MCukazovatko.onRelease = nullptr;
    MCrovnice->visible = false;
    tlacitkoZnovu->visible = true;
}

// A bubble that has come to the top starts anew.
void Electrolysis::updateBubbles(const Bubbles& bubbles, double height, double chance,
                                 bool isOxygen) {
    int seen = 0;
    for (CplynRozkladne* bubble : bubbles) {
        if (-bubble->y > height) {
            bubble->y = 0;
            if (!isOxygen) bubble->nastav(PROUD);
            if (!isOxygen && bubble->visible) gathers = true;
        }
        seen += bubble->visible;
    }
    if (stage::random() <= chance) return;
    const int wanted = wantedBubbles(PROUD);
    if (seen == wanted) return;
    const bool isAdding = seen < wanted;
    CplynRozkladne& bubble = **std::find_if(bubbles.begin(), bubbles.end(),
                                            [isAdding](auto* b) { return b->visible != isAdding; });
    bubble.visible = isAdding;
    if (!isAdding) return;
    bubble.nastav(PROUD);
    bubble.y = 0;
}

// --- The magnified electrodes

void Electrolysis::nastavitLupu() {
    MCpozadiSkryt->visible = !kreslitLupa;
    const bool trembles = kreslitLupa && PROUD > 0 && kreslit;
    for (Film* film : water) trembles ? film->play() : film->stop();
}

void Electrolysis::kresleniLupa() {
    for (Reaction& reaction : reactions) {
        reaction.frame = reaction.frame % celkemLupa + 1;
        reaction.film->goTo(reaction.frame);
    }
}

const stage::Registration here = stage::simulation<Electrolysis>("elkap_rozkladne");

}  // namespace
}  // namespace elkap_rozkladne
