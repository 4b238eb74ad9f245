// The force on a conductor with current: it hangs as a swing between the poles of a horseshoe
// magnet and is thrown out of it, or into it.
#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "sims/magnetism/mag_fleming/apparatus.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mag_fleming {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum State { loading = 1, leftPlus, rightPlus };  // the current's direction

constexpr double prirustek = 1.0 / 24;                             // s
constexpr double rychlostZapinani = 30, rychlostVychylovani = 60;  // pictures a second
constexpr int leftmost = 2;                                        // the last picture on the left
constexpr int ringsUpTo = KONEC - 8;  // further right the rings turn no more

class Fleming : public stage::Module {
public:
    Fleming();

private:
    void addControls();
    void addArrows();
    void addRule(Item& help, const char* words);

    void zapinani();             // the lever closes
    void vypinani();             // it opens
    void vychylovani(int SMER);  // the swing moves: 1 out, -1 back
    void showSwing(int picture);

    // The force I x B points to the right; whoever turns one of the two turns it over.
    bool DOPRAVA() const { return (frame() == leftPlus) != MAGNET; }
    void turnMagnet();
    void paintMagnet();
    void turnCurrent();
    void hideSourceHand();
    void nastavMagnet();  // the field's arrow
    void nastavProud();   // the current's
    void nastavSilu();    // the force's
    void showHelp(int level);

    bool magnetModry = true;                         // the magnet's south is blue, not green
    bool MAGNET = false;                             // the magnet is turned over
    bool UKAZAT = false;                             // the arrows are shown
    bool ZAPNUTO = false;                            // the lever closes, or is closed
    double casZapinani = 0, casVychylovani = STRED;  // the lever's picture and the swing's

    // From back to front.
    Film& stand = add<Film>("stand", 2, drawStand, false);
    Film& MCkrouzekZa = add<Film>("MCkrouzekZa", KONEC, drawRing, false);
    Film& MCcivkaZa = add<Film>("MCcivkaZa", KONEC, drawHanger, false);
    Film& MCpodkovaBarva = add<Film>("MCpodkovaBarva", 2, drawHorseshoe, false);
    Film& MCmagnet = add<Film>("MCmagnet", 4, drawMagnetPoles, false);
    Film& MCspirala = add<Film>("MCspirala", KONEC, drawConductor, false);
    Film& MCcivkaPred = add<Film>("MCcivkaPred", KONEC, drawHanger, false);
    Film& MCkrouzekPred = add<Film>("MCkrouzekPred", KONEC, drawRing, false);
    Film& MCrucicka = add<Film>("MCrucicka", KONEC, drawNeedle, false);
    Film& MCpacka = add<Film>("MCpacka", packaCELKEM, drawLever, false);
    // The source's poles, blue and red, either way round.
    Item &MCmodry1 = add("MCmodry1"), &MCcerveny1 = add("MCcerveny1"), &MCmodry2 = add("MCmodry2"),
         &MCcerveny2 = add("MCcerveny2");
    // The arrows of the field (up, down), the current (away, towards us), the force (right, left).
    Item &MCindukceD = add("MCindukceD"), &MCindukceT = add("MCindukceT");
    Item &MCproudB = add("MCproudB"), &MCproudF = add("MCproudF");
    Item &MCsilaR = add("MCsilaR"), &MCsilaL = add("MCsilaL");
    Item &MChelp_en = add("MChelp_en"), &MChelp_cz = add("MChelp_cz");  // the rule in words
    Item &MCprst1 = add("MCprst1"), &MCprst2 = add("MCprst2");  // hands that show what to turn
    Film& bMagnet = add<Film>("bMagnet", 2, drawMagnetColours, false);
    stage::Button* Bhelp[3] = {};  // they lead to the rule in English, in Czech, away from it

    stage::EveryFrame akceKresleni{*this, [this] { ZAPNUTO ? zapinani() : vypinani(); }};
};

Fleming::Fleming() : Module({640, 400}, rightPlus) {
    kit::room(*this, 296);
    kit::shadow(*this, {90, 314}, 96);    // of the stand
    kit::shadow(*this, {203, 349}, 194);  // of the magnet
    kit::shadow(*this, {523, 331}, 146);  // of the source
    akceKresleni.start();
    for (Film* back : {&MCkrouzekZa, &MCcivkaZa}) back->moveTo(atDepth(backEnd));
    for (Film* front : {&MCkrouzekPred, &MCcivkaPred}) front->moveTo(atDepth(frontEnd));
    showSwing(STRED);
    for (Item* part : {&MCspirala, &MCcivkaPred, &MCkrouzekPred, &MCrucicka})
        part->finger = stage::Finger::through;

    for (Film* part : {&MCpodkovaBarva, &MCmagnet}) {  // the first hand points at its yoke
        part->handCursor = true;
        part->onTap = [this](auto&) { turnMagnet(); };
    }
    addArrows();
    addControls();

    const auto showPoles = [this](bool first) {
        MCmodry1.visible = MCcerveny1.visible = first;
        MCmodry2.visible = MCcerveny2.visible = !first;
        stand.goTo(first ? 1 : 2);
    };
    rule(leftPlus, [showPoles] { showPoles(true); });
    rule(rightPlus, [showPoles] { showPoles(false); });
    goTo(leftPlus);
    showHelp(0);
}

// --- One frame

void Fleming::zapinani() {
    casZapinani = std::min<double>(casZapinani + rychlostZapinani * prirustek, packaCELKEM);
    const int picture = int(stage::rounded(casZapinani)) + 1;
    MCpacka.goTo(picture);
    if (picture >= KONTAKT) vychylovani(1);
}

void Fleming::vypinani() {
    casZapinani = std::max(casZapinani - rychlostZapinani * prirustek, 0.0);
    const int picture = int(stage::rounded(casZapinani)) - 1;
    MCpacka.goTo(picture);
    if (picture < KONTAKT) vychylovani(-1);
}

// The swing stays on the side where the force throws it, and stops exactly at that end or in the
// middle.
void Fleming::vychylovani(int SMER) {
    const double step = rychlostVychylovani * prirustek * SMER;
    casVychylovani += DOPRAVA() ? step : -step;
    const int from = DOPRAVA() ? STRED : leftmost, to = DOPRAVA() ? KONEC : STRED;
    int picture = int(stage::rounded(casVychylovani));
    if (picture < from || picture > to || picture == STRED)
        casVychylovani = picture = std::clamp(picture, from, to);
    showSwing(picture);
}

void Fleming::showSwing(int picture) {
    for (Film* part : {&MCrucicka, &MCcivkaPred, &MCcivkaZa, &MCspirala}) part->goTo(picture);
    if (picture > ringsUpTo) return;
    MCkrouzekPred.goTo(picture);
    MCkrouzekZa.goTo(picture);
}

// --- What the user turns

void Fleming::turnMagnet() {
    MCprst1.visible = false;
    MAGNET = !MAGNET;
    paintMagnet();
    nastavMagnet();
    nastavSilu();
}

void Fleming::paintMagnet() {
    MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
    bMagnet.goTo(magnetModry ? 1 : 2);
    MCmagnet.goTo(1 + MAGNET + 2 * !magnetModry);
}

void Fleming::turnCurrent() {
    hideSourceHand();
    goTo(frame() == leftPlus ? rightPlus : leftPlus);
    nastavProud();
    nastavSilu();
}

// In its place frames say from now on that the poles can be tapped.
void Fleming::hideSourceHand() {
    MCprst2.visible = false;
    for (Item* pole : {&MCmodry1, &MCcerveny1, &MCmodry2, &MCcerveny2})
        pole->child("frame")->alpha = 1;
}

void Fleming::nastavMagnet() {
    MCindukceT.visible = UKAZAT && MAGNET;
    MCindukceD.visible = UKAZAT && !MAGNET;
}

void Fleming::nastavProud() {
    MCproudB.visible = UKAZAT && frame() == leftPlus;
    MCproudF.visible = UKAZAT && frame() == rightPlus;
}

void Fleming::nastavSilu() {
    MCsilaR.visible = UKAZAT && DOPRAVA();
    MCsilaL.visible = UKAZAT && !DOPRAVA();
    // The field's arrow stands where the conductor does not swing to.
    for (Item* arrow : {&MCindukceD, &MCindukceT}) arrow->x = DOPRAVA() ? -114 : 0;
}

// 0: none, 1: the arrows and the rule in English, 2: the rule in Czech. The button that is seen
// leads on.
void Fleming::showHelp(int level) {
    UKAZAT = level != 0;
    MChelp_en.visible = level == 1;
    MChelp_cz.visible = level == 2;
    for (int i = 0; i < 3; ++i) Bhelp[i]->visible = i == level;
    nastavMagnet();
    nastavProud();
    nastavSilu();
}

// --- Arrows and controls

// The force is I x B: a current away from us in a field that points up pushes to the right.
void Fleming::addArrows() {
    const struct {
        Item& arrow;
        Point from, to;
        stage::Colour colour;
        const char* symbol;
        Point place;
    } arrows[] = {{MCindukceD, {318, 296}, {318, 228}, palette::field, "vec{B}", {342, 262}},
                  {MCindukceT, {318, 228}, {318, 296}, palette::field, "vec{B}", {342, 262}},
                  {MCproudB, {232, 302}, {302, 254}, palette::current, "I", {218, 312}},
                  {MCproudF, {302, 254}, {232, 302}, palette::current, "I", {218, 312}},
                  {MCsilaR, {267, 278}, {362, 278}, palette::force, "vec{F}", {378, 278}},
                  {MCsilaL, {267, 278}, {172, 278}, palette::force, "vec{F}", {146, 298}}};
    for (const auto& a : arrows) {
        // A white rim and a white ground part them from the magnet.
        for (const Point& rim : {Point{-1.5, 0}, {1.5, 0}, {0, -1.5}, {0, 1.5}})
            kit::arrow(a.arrow.art, a.from + rim, a.to + rim, 0xFFFFFF, 5);
        kit::arrow(a.arrow.art, a.from, a.to, a.colour, 4.5);
        a.arrow.art.fill(0xFFFFFF).circle(a.place, 15).endFill();
        a.arrow.art.addCentred(stage::formula(a.symbol, 20, a.colour), a.place);
        a.arrow.finger = stage::Finger::through;
    }
}

void Fleming::addControls() {
    const struct {
        Item& pole;
        Point place;
        bool plus;
    } poles[] = {{MCmodry1, rightPole, false},
                 {MCcerveny1, leftPole, true},
                 {MCcerveny2, rightPole, true},
                 {MCmodry2, leftPole, false}};
    for (const auto& p : poles) {
        drawSourcePole(p.pole.art, p.plus);
        Item& frame = p.pole.add("frame");
        kit::tapSign(frame.art, p.pole.art.bounds());
        frame.alpha = 0;  // not seen yet, but a finger finds it
        p.pole.moveTo(p.place);
        p.pole.handCursor = true;
        p.pole.onTap = [this](auto&) { turnCurrent(); };
    }

    MCprst1.moveTo(142, 318);
    MCprst1.onTap = [this](auto&) { turnMagnet(); };
    MCprst2.moveTo(leftPole - Point{2, 0});
    MCprst2.rotation = 90;
    MCprst2.onTap = [this](auto&) { turnCurrent(); };
    for (Item* hand : {&MCprst1, &MCprst2}) {
        kit::pointingHand(hand->art, 60);
        hand->handCursor = true;
    }

    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 428, 346);
    kit::ringWhile(tlacitkoG, [this] { return ZAPNUTO; });
    tlacitkoG.onTap = [this](auto&) {
        ZAPNUTO = true;
        MCprst1.visible = false;
        hideSourceHand();
    };
    kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 480, 346).onTap = [this](auto&) {
        ZAPNUTO = false;
    };
    bMagnet.moveTo(532, 346);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        paintMagnet();
    };

    addRule(MChelp_en,
            "<b>Left-hand rule</b><br>Fingers along the <font color='#B07E00'>current</font>, the "
            "<font color='#3C6E9F'>field</font> runs into the palm: the thumb shows the "
            "<font color='#D64541'>force</font>.");
    addRule(MChelp_cz,
            "<b>Pravidlo levé ruky</b><br>Prsty míří po <font color='#B07E00'>proudu</font>, "
            "<font color='#3C6E9F'>pole</font> vstupuje do dlaně: palec ukáže "
            "<font color='#D64541'>sílu</font>.");
    constexpr const char* names[] = {"Bhelp_en", "Bhelp_cz", "Bhelp_0"};
    for (int i = 0; i < 3; ++i) {
        Bhelp[i] = &kit::addRoundButton(*this, names[i], palette::accent,
                                        i < 2 ? kit::theorySign : kit::closeSign, 584, 346);
        Bhelp[i]->onTap = [this, i](auto&) { showHelp((i + 1) % 3); };
    }
}

void Fleming::addRule(Item& help, const char* words) {
    kit::card(help.art, {418, 10, 190, 84});  // between the leads and the strip
    stage::layout(stage::readMarkup(words, {.size = 14, .colour = palette::ink}), 172)
        .draw(help.art, {427, 16});
    help.finger = stage::Finger::through;
}

}  // namespace

const stage::Registration here = stage::simulation<Fleming>("mag_fleming");

}  // namespace mag_fleming
