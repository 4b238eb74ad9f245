// Newton's second law: a load draws a cart along a table over one metre. The user loads both with
// blocks, chooses how the table resists, and starts the run; where nothing accelerates the cart, a
// hand pushes it.
#include <array>

#include "common/art.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_newton2/art.h"
#include "sims/mechanics/mech_newton2/clock.h"
#include "sims/mechanics/mech_newton2/forces.h"
#include "sims/mechanics/mech_newton2/graphs.h"
#include "sims/mechanics/mech_newton2/hand.h"
#include "sims/mechanics/mech_newton2/panel.h"
#include "stage/module.h"

namespace mech_newton2 {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr std::size_t maxPocetZ1 = 35, maxPocetZ2 = 25;  // blocks on the cart and on the carrier
constexpr int pocetNaNosici = 9;     // blocks that fit on the carrier before its bottom moves down
constexpr double delkaNosice = 100;  // px from the carrier's hook to its bottom
// px: a block's width and height, the gap to the next one.
constexpr double sirkaZavazi = 20, vyskaZavazi = 10, mezeraZavazi = 3;
constexpr int columns = 5;            // of blocks on the cart
constexpr double delkaProvazu2 = 30;  // px from the pulley's axle to the carrier, at the start
constexpr double handHeight = 41;     // px of the hand above the table
constexpr double blurSpeed = 0.35;    // m/s: from here on the wheels' spokes blur

enum State { idle, running, paused, ended };  // ended: at the end stop

class Newton2 : public stage::Module {
public:
    Newton2();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void setUp();
    void nastaveni();  // the reset

    // --- The run
    void tlacitkoKlikG();                                      // green: go
    void tlacitkoKlikY();                                      // yellow: one step
    void tlacitkoKlikR();                                      // red: back to the start
    void nakresli();                                           // one step
    void naraz(double v);                                      // the impact on the end stop
    double draha() const { return art::pomer * model.draha; }  // px from the cart's start
    void placeCart();
    void turnWheels(double v);
    void stopWheels();
    void drawString();

    // --- Blocks
    using Pile = std::vector<CzavaziNewton*>;
    CzavaziNewton& addBlock(Pile&, const std::string& prefix);
    void tlacitkoKlikZavazi1();  // one more on the cart,
    void tlacitkoKlikZavazi2();  // on the carrier,
    void tlacitkoKlikZrusit1();  // one less
    void tlacitkoKlikZrusit2();
    void arrangeCarrier();
    void activateBlocks(bool);  // blocks answer to the finger

    // --- What the user sets
    void RBchange();             // the kind of resistance
    void poklesNakladu();        // the cart sinks into the sand, pulley, string and blocks with it
    void zmenSmyk();             // shows how rough the table is,
    void zmenRameno();           // and how deep the sand
    void napisZrychleni();       // the acceleration and all that follows, after any change
    void tlacitkoKlikTeorieB();  // shows or hides the second formulas

    Model model;
    State STAV = idle;        // the run's
    bool byloVidetB = false;  // the second formulas were shown when the run started

    // From bottom to top.
    Hand& MCruka = add<Hand>("MCruka", Hand::arm);
    Item& MCnosnik = add("MCnosnik");             // the table
    Item& MCvnitrek = MCnosnik.add("MCvnitrek");  // its roughness
    Item& MCnosnik2 = add("MCnosnik2");           // the table with sand on it
    Item& sand = MCnosnik2.add("sand");
    Item& MCbarvaPisku = MCnosnik2.add("MCbarvaPisku");       // darker: it is deep
    Item &MCcep = add("MCcep"), &MCkladka = add("MCkladka");  // the pulley's bracket, the pulley
    Item& MCprovaz = add("MCprovaz");                         // the string
    Item &MCnosic = add("MCnosic"), &MCspodek = MCnosic.add("MCspodek");  // the carrier, its bottom
    stage::Film& MCvozik = add<stage::Film>("MCvozik", 2, stage::Film::Draw{}, false);  // the cart
    std::array<stage::Film*, art::wheelCount> wheels;
    Item& MCbod = MCvozik.add("MCbod");  // where its blocks stand
    Item& MCzavazi = add("MCzavazi");    // all blocks
    // The stops at both ends of the cart's way.
    stage::Film& MCzarazka1 = add<stage::Film>("MCzarazka1", 2, art::drawStop, false);
    stage::Film& MCzarazka2 = add<stage::Film>("MCzarazka2", 2, art::drawStop, false);
    Hand& MCruka2 = add<Hand>("MCruka2", Hand::fingers);
    Item& holeRim = add("holeRim");
    Forces forces{*this};
    Item& MCstop = add("MCstop");
    stage::Film& MCvzorecB;  // the second formulas
    Item& cards = add("cards");
    Clock& MChodiny = add<Clock>("MChodiny");
    kit::RunButtons run{*this, {26, 604}, 64};
    Panel& panel = add<Panel>("MCgraf1");
    Graphs graphs{*this, panel, model};

    Pile poleZavazi1, poleZavazi2;  // on the cart, on the carrier
    kit::LanguageRoute language{
        *this, {"frictionless", "dry_friction", "rolling_resistance"}, "s0"};
    stage::EveryFrame akceKresleni{*this,
                                   [this] { STAV == running ? nakresli() : graphs.moveCursor(); }};
};

constexpr const char* formulasB[3][3] = {
    {"m_1 a = F", "m_2 a = F_G - F", "F = {m_1 m_2}/{m_1 + m_2} g"},
    {"m_1 a = F - F_t", "m_2 a = F_G - F", "F = {m_1 m_2}/{m_1 + m_2} g (1 + f)"},
    {"m_1 a = F - F_t", "m_2 a = F_G - F", "F = {m_1 m_2}/{m_1 + m_2} g (1 + {xi}/{R})"}};

Newton2::Newton2()
    : Module({art::width, art::height, fps}, 2),
      MCvzorecB(addFormulas(*this, "MCvzorecB", {art::board.x, art::board.y}, art::board.width,
                            art::board.height, formulasB)) {
    art::drawRoom(backdrop);
    art::drawBench(art);
    art::drawTable(MCnosnik.art);
    art::drawRoughness(MCvnitrek.art);
    art::drawTable(MCnosnik2.art);
    art::drawSand(sand.art, false);
    art::drawSand(MCbarvaPisku.art, true);
    for (Item* table : {&MCnosnik, &MCnosnik2}) table->y = art::tableY;
    art::drawBracket(MCcep.art);
    kit::pulley(MCkladka.art, 0, 0, art::pulleyRadius);
    art::drawPlate(MCspodek.art);
    art::drawCart(MCvozik.art);
    for (int i = 0; i < art::wheelCount; ++i) {
        wheels[i] =
            &MCvozik.add<stage::Film>("MCkolo" + std::to_string(i + 1), 2, art::drawWheel, false);
        wheels[i]->x = art::wheelX(i);
    }
    Item& wheelSand = MCvozik.add("wheelSand");
    art::drawWheelSand(wheelSand.art);
    MCvozik.hold(wheelSand, 2, 2);
    MCbod.y = art::platformY;
    MCzarazka1.moveTo(art::startX, art::tableY);
    MCzarazka2.moveTo(art::finishX, art::tableY);
    art::drawHoleRim(holeRim.art);
    art::drawStopSign(MCstop.art);
    MCstop.moveTo(370, 52);
    MCruka.x = MCruka2.x = art::startX - 122;  // on the end wall

    kit::card(cards.art, {14, 596, 546, 78});
    kit::card(cards.art, {648, 66, 406, 604});
    panel.moveTo(648, 66);
    MChodiny.setScale(0.75);
    MChodiny.moveTo(172, 498);  // on the shelf
    kit::addTheoryButton(*this, "bTeorieB", 494, 609, 54).onTap = [this](auto&) {
        tlacitkoKlikTeorieB();
    };

    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Newton2::setUp() {
    akceKresleni.start();
    kit::ringWhile(run.tlacitkoG, [this] { return STAV == running; });
    kit::paleWhile({&run.tlacitkoG, &run.tlacitkoY},
                   [this] { return STAV == ended || !model.canMove(); });
    run.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    run.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    run.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    const char* keys[] = {"frictionless", "dry_friction", "rolling_resistance"};
    for (int i = 0; i < 3; ++i) panel.kindButtons[i]->setLabel(language[keys[i]] + "  ");
    panel.kindButtons[0]->setOn(true);
    panel.kinds.onChange = [this](auto&) { RBchange(); };
    panel.MCciselnikG.onChange = [this](double) { napisZrychleni(); };
    panel.onFriction = [this] {
        napisZrychleni();
        zmenSmyk();
    };
    panel.onArm = [this] {
        napisZrychleni();
        zmenRameno();
    };
    panel.MCzavazi1.onTap = [this](auto&) { tlacitkoKlikZavazi1(); };
    panel.MCzavazi2.onTap = [this](auto&) { tlacitkoKlikZavazi2(); };

    MCvzorecB.visible = false;
    RBchange();
    nastaveni();
}

void Newton2::nastaveni() {
    model.cas = model.draha = 0;
    MChodiny.napisCas(model.cas);
    placeCart();
    stopWheels();
    turnWheels(0);
    MCnosic.moveTo(art::pulley.x + art::pulleyRadius, MCkladka.y + delkaProvazu2);
    drawString();
    arrangeCarrier();
    MCzarazka1.visible = true;
    activateBlocks(true);
    panel.lock(false);
    zmenSmyk();
    forces.show(true, model.resistance != Resistance::none);
    napisZrychleni();
    graphs.clearCurves();
}

// --- The run

void Newton2::tlacitkoKlikG() {
    if (STAV == idle) {
        byloVidetB = MCvzorecB.visible;
        MCvzorecB.visible = false;
    }
    STAV = running;
    MCzarazka1.visible = false;
    activateBlocks(false);
    panel.lock(true);
    forces.show(false, false);
}

void Newton2::tlacitkoKlikY() {
    if (STAV == idle) tlacitkoKlikG();
    STAV = paused;
    nakresli();
    stopWheels();
}

void Newton2::tlacitkoKlikR() {
    if (STAV != idle) MCvzorecB.visible = byloVidetB;
    STAV = idle;
    if (model.canMove()) nastaveni();
}

void Newton2::nakresli() {
    if (model.cas == 0) graphs.kresliGraf();
    model.step();
    const double v = model.valueOf(Quantity::speed, model.cas);
    const bool hasArrived = draha() >= art::pomer - 1;  // to within a px
    if (hasArrived) model.draha = 1;
    placeCart();
    for (Hand* hand : {&MCruka, &MCruka2}) hand->goTo(hand->frame() + 1);
    if (hasArrived)
        naraz(v);
    else
        turnWheels(v);
    MChodiny.napisCas(model.cas);
    MCnosic.y = MCkladka.y + delkaProvazu2 + draha();
    drawString();
    arrangeCarrier();
    graphs.kresliGraf();
}

// The blocks slide on against the cart's front wall; those that lie above it slide farther.
void Newton2::naraz(double v) {
    constexpr int rowsBehindWall = 3;
    for (std::size_t i = 0; i < poleZavazi1.size(); ++i) {
        CzavaziNewton& block = *poleZavazi1[i];
        block.x += mezeraZavazi * (i % columns + 1);
        if (block.y0 >= rowsBehindWall)
            block.x += std::min(1.6 * v, 7.0) * (2 - std::cos(stage::pi * block.y0 / 12));
    }
    stopWheels();
    model.cas = model.casCelkem;
    STAV = ended;
}

void Newton2::placeCart() {
    MCvozik.x = art::startX + draha();
    for (CzavaziNewton* block : poleZavazi1) block->x = block->x0 + draha();
}

void Newton2::turnWheels(double v) {
    MCkladka.rotation = stage::degrees(draha() / art::pulleyRadius);
    if (model.resistance == Resistance::sliding) return;  // the cart slides
    for (stage::Film* wheel : wheels) {
        if (v < blurSpeed)
            wheel->rotation = stage::degrees(draha() / art::wheelRadius);
        else
            wheel->goTo(2);
    }
}

void Newton2::stopWheels() {
    for (stage::Film* wheel : wheels) wheel->goTo(1);
}

void Newton2::drawString() {
    const Point axle = MCkladka.place();
    const double r = art::pulleyRadius;
    MCprovaz.pen.clear();
    MCprovaz.pen.line(1)
        .moveTo(MCvozik.x, axle.y - r)
        .lineTo(axle.x, axle.y - r)
        .arc(axle.x, axle.y, r, -90, 0)
        .lineTo(axle.x + r, MCnosic.y + 2);
}

// --- Blocks

CzavaziNewton& Newton2::addBlock(Pile& pile, const std::string& prefix) {
    CzavaziNewton& block = MCzavazi.add<CzavaziNewton>(prefix + std::to_string(pile.size() + 1));
    pile.push_back(&block);
    return block;
}

void Newton2::tlacitkoKlikZavazi1() {
    const int n = int(poleZavazi1.size());
    CzavaziNewton& block = addBlock(poleZavazi1, "vozik");
    block.x0 = MCvozik.x + MCbod.x - n % columns * (sirkaZavazi + mezeraZavazi) - sirkaZavazi / 2 -
               mezeraZavazi;
    block.y0 = n / columns;
    block.moveTo(block.x0, MCvozik.y + MCbod.y - block.y0 * vyskaZavazi);
    activateBlocks(true);
    napisZrychleni();
}

void Newton2::tlacitkoKlikZavazi2() {
    addBlock(poleZavazi2, "nosic");
    arrangeCarrier();
    activateBlocks(true);
    napisZrychleni();
}

void Newton2::tlacitkoKlikZrusit1() {
    poleZavazi1.back()->leave();
    poleZavazi1.pop_back();
    activateBlocks(true);
    napisZrychleni();
}

void Newton2::tlacitkoKlikZrusit2() {
    poleZavazi2.back()->leave();
    poleZavazi2.pop_back();
    arrangeCarrier();
    activateBlocks(true);
    napisZrychleni();
}

// The carrier's rod is as long as its load is high; blocks are stacked up from its bottom.
void Newton2::arrangeCarrier() {
    const int count = int(poleZavazi2.size());
    MCspodek.y = delkaNosice + vyskaZavazi * std::max(count - pocetNaNosici, 0);
    MCnosic.pen.clear();
    MCnosic.pen.line(3, kit::tone(palette::steel).edge).moveTo(0, 4).lineTo(0, MCspodek.y).noLine();
    for (int i = 0; i < count; ++i)
        poleZavazi2[i]->moveTo(MCnosic.x, MCnosic.y + MCspodek.y - vyskaZavazi * i);
}

void Newton2::activateBlocks(bool on) {
    const struct {
        CzavaziNewton& button;
        Pile& pile;
        std::size_t most;
        void (Newton2::*removeLast)();
    } piles[] = {{panel.MCzavazi1, poleZavazi1, maxPocetZ1, &Newton2::tlacitkoKlikZrusit1},
                 {panel.MCzavazi2, poleZavazi2, maxPocetZ2, &Newton2::tlacitkoKlikZrusit2}};
    for (const auto& [button, pile, most, removeLast] : piles) {
        button.enabled = button.handCursor = on && pile.size() < most;
        button.goTo(button.enabled ? 1 : 2);
        for (CzavaziNewton* block : pile) {
            block->handCursor = on;
            if (on)
                block->onTap = [this, removeLast = removeLast](auto&) { (this->*removeLast)(); };
            else
                block->onTap = nullptr;
        }
    }
}

// --- What the user sets

void Newton2::RBchange() {
    model.resistance = Resistance(panel.kinds.index());
    const bool sliding = model.resistance == Resistance::sliding,
               rolling = model.resistance == Resistance::rolling;
    panel.showFor(model.resistance);
    MCvzorecB.goTo(int(model.resistance) + 1);
    MCnosnik.visible = !rolling;
    MCnosnik2.visible = rolling;
    MCzarazka1.goTo(sliding ? 2 : 1);
    MCzarazka2.goTo(sliding ? 2 : 1);
    MCvozik.goTo(rolling ? 2 : 1);
    // A sliding cart lies on its body: the wheels are pulled up into it.
    for (stage::Film* wheel : wheels) wheel->y = art::axleY - (sliding ? 8 : 0);
    forces.show(true, model.resistance != Resistance::none);
    zmenRameno();
    napisZrychleni();
}

void Newton2::poklesNakladu() {
    const bool sliding = model.resistance == Resistance::sliding,
               rolling = model.resistance == Resistance::rolling;
    const double pokles = sliding ? 4 : rolling ? std::floor(260 * panel.arm.value()) : 0;
    MCvozik.y = art::tableY + pokles;
    MCcep.moveTo(art::pulley.x, art::pulley.y + pokles);
    MCkladka.moveTo(MCcep.place());
    drawString();
    for (CzavaziNewton* block : poleZavazi1)
        block->y = MCvozik.y + MCbod.y - block->y0 * vyskaZavazi;
}

void Newton2::zmenSmyk() { MCvnitrek.alpha = 0.4 * panel.friction.value() + 0.1; }

void Newton2::zmenRameno() {
    MCbarvaPisku.alpha = 50 * panel.arm.value();
    poklesNakladu();
}

void Newton2::napisZrychleni() {
    model.pocetZ1 = int(poleZavazi1.size());
    model.pocetZ2 = int(poleZavazi2.size());
    model.g = panel.MCciselnikG.value();
    model.f = panel.friction.value();
    model.arm = panel.arm.value();
    model.napisZrychleni();
    panel.showValues(model);

    for (Hand* hand : {&MCruka, &MCruka2}) {
        hand->visible = model.ZRYCHLENI == 0;
        hand->y = MCvozik.y - handHeight;
        if (hand->visible) hand->goTo(1);
    }
    MCstop.visible = !model.canMove();
    forces.zmenSily(model, {MCvozik.x, MCnosic.y, MCnosic.y + MCspodek.y, MCkladka.y, MCnosnik.y});
    graphs.refresh();
}

void Newton2::tlacitkoKlikTeorieB() {
    MCvzorecB.visible = !MCvzorecB.visible;
    if (MCvzorecB.visible) panel.showFormulas();
}

}  // namespace

const stage::Registration here = stage::simulation<Newton2>("mech_newton2");

}  // namespace mech_newton2
