// A Wimshurst machine: the crank turns two glass discs against each other, these charge each other
// by influence, and a spark jumps as soon as the jars hold enough charge for the gap.
#include "common/art.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace ele_wimshurst {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 1280, .height = 800};
constexpr kit::Sizes sizes{sceneSize};

// px: the handle that turns the view, and the controls in a column at the right, beside the machine
constexpr Point wimshurstStart{100, 700};
constexpr double reach = 50;  // that the handle goes, to every side
constexpr double columnX = 926, columnWidth = 330;
constexpr double runY = 696, gapY = 592, gapHeight = 82, explanationY = 532;
constexpr double nextX = 1220;  // the middle of the button for the next stage

// Degrees of the crank at which the explanation goes on: the button for the second stage appears,
// and trembles for a while; the second stage begins by itself; and the third one.
constexpr double nextAppears = 26, nextRests = 101, secondStageAt = 883, thirdStageAt = 930;

class Wimshurst : public stage::Module {
public:
    Wimshurst();

private:
    void addControls();

    // --- Running
    void kresleni();     // a step
    void zmenaRotace();  // after the crank has turned
    void charge();       // the sectors, and what shows their charge
    void tlacitkoKlikG() { kreslit = true; }
    void tlacitkoKlikY();       // one step
    void tlacitkoKlikR();       // back to the beginning
    void sliderChangedVyboj();  // the spark gap

    // --- The view
    void zmena();     // it has turned
    void nakresli();  // all that is seen

    // --- The explanation
    void zmenaVysvetleni();           // shows what belongs to its stage
    void znovuVYSVETLENI();           // back to its first charged sector
    void dalsiVYSVETLENI(int stage);  // on to a later stage
    void tlacitkoKlikHelp();          // begin
    void tlacitkoKlikAkce();          // end
    void tlacitkoKlikNext() { dalsiVYSVETLENI(2); }

    bool kreslit = false;  // it runs
    Model model;
    MachineView view;
    Machine machine{*this, model, view};

    Item& MCukazovatko = add("MCukazovatko");  // turns the view
    Item& gapCard = add("gapCard");
    stage::Slider& MCscrollVyboj = add<stage::Slider>("MCscrollVyboj", columnWidth - 162);
    stage::Button& tlacitkoHelp = kit::addTourButton(*this, "tlacitkoHelp", columnX,
                                                     explanationY - sizes.button / 2, sizes.button);
    stage::Button& tlacitkoAkce =
        kit::addRoundButton(*this, "tlacitkoAkce", palette::accent, kit::closeSign, columnX,
                            explanationY - sizes.button / 2, sizes.button);
    Item& tlacitkoNext = add("tlacitkoNext");
    stage::Button& bLOGO = kit::addLogoButton(*this, 1052, explanationY - 30, 60, true);
    kit::RunButtons run{*this, {columnX, runY}};
    kit::ViewHandle turning{MCukazovatko,
                            view.otoceniX,
                            view.otoceniZ,
                            {.home = wimshurstStart,
                             .reach = {reach, reach},
                             .z = {-89, -1},
                             .x = {-89, -1},
                             .toLimits = true},
                            [this] { zmena(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Wimshurst::Wimshurst() : Module(sceneSize) {
    Machine::lightFloor(backdrop);
    akceKresleni.start();
    addControls();
    machine.nastaveni();
    zmenaVysvetleni();
    zmenaRotace();
}

// --- Running

void Wimshurst::kresleni() {
    if (model.VYSVETLENI > 0) {
        model.turnCrank(prirustekVysvetleni);
    } else {
        model.accelerate();
        model.turnCrank(model.prirustekKreslit);
        if (model.waitForSpark()) machine.vyboj(true);
    }
    zmenaRotace();
}

void Wimshurst::zmenaRotace() {
    model.turnDiscs();
    // The stages follow one another by themselves.
    if (model.VYSVETLENI == 1 && model.ROTACE > secondStageAt) return dalsiVYSVETLENI(2);
    if (model.VYSVETLENI == 2 && model.ROTACE > thirdStageAt) return dalsiVYSVETLENI(3);
    if (model.VYSVETLENI == 1 && model.ROTACE > nextAppears && model.ROTACE < nextRests) {
        tlacitkoNext.visible = true;
        tlacitkoNext.x = tlacitkoNext.x == nextX ? nextX + 1 : nextX;
    }
    machine.turnArt();
    if (model.VYSVETLENI > 0) charge();
    machine.smearSectors(kreslit ? model.prirustekKreslit : 0);
    machine.posunRemene = !kreslit ? 5 : machine.posunRemene == 5.5 ? 4.5 : 5.5;
    machine.nakresliRumpal();
    machine.nakresliKliku();
    machine.nakreslimeDratky(true);
    machine.nakresliRemen();
    machine.tocNytky();
}

void Wimshurst::charge() {
    const Model::Change change = model.charge(kreslit);
    if (model.discharge()) machine.vyboj(true);
    if (change.jars) {
        machine.nakresliLeyden();
        machine.nakresliElektrody();
        machine.nakresliFixSterace();
        if (model.VYSVETLENI == 3) {
            machine.nakresliDrzaky();
            machine.nakresliJiskriste();
        }
    }
    if (change.rods) {
        for (const bool isFront : {true, false}) machine.neutralizujSterace(isFront);
    }
    machine.showSectors();
}

void Wimshurst::tlacitkoKlikY() {
    kreslit = false;
    kresleni();
}

void Wimshurst::tlacitkoKlikR() {
    model.VYBOJ = 0;
    if (model.VYSVETLENI == 0) {
        model.prirustekKreslit = Model::slowest;
        kreslit = false;
        machine.smearSectors(0);
        return;
    }
    znovuVYSVETLENI();
    if (model.VYSVETLENI > 1) return dalsiVYSVETLENI(2);  // the second stage again
    zmena();
    zmenaRotace();
}

void Wimshurst::sliderChangedVyboj() {
    model.gap = MCscrollVyboj.value();
    machine.nakresliJiskriste();
    machine.vyboj(false);
}

// --- The view

void Wimshurst::zmena() {
    view.update();
    nakresli();
}

void Wimshurst::nakresli() {
    machine.nakresliDesku();
    machine.nakresliKonzoliFront();
    machine.nakresliKonzoliBack();
    machine.nakresliKotouce();
    machine.nakresliSterace();
    machine.nakresliOsuNahore();
    machine.nakresliOsu();
    machine.nakresliKladku();
    machine.nakresliPozadi();
    if (model.VYSVETLENI == 0) machine.nakresliPricku();
    if (model.VYSVETLENI != 1) {
        machine.nakresliLeyden();
        machine.nakresliElektrody();
        machine.nakresliFixSterace();
    }
    if (model.VYSVETLENI == 0 || model.VYSVETLENI == 3) {
        machine.nakresliDrzaky();
        machine.nakresliJiskriste();
    }
    if (model.VYSVETLENI == 0) machine.vyboj(false);
    machine.nakresliRemen();
    machine.nakresliRumpal();
    machine.nakresliKliku();
    machine.tocNytky();
    machine.nakreslimeDratky(kreslit);
}

// --- The explanation

void Wimshurst::zmenaVysvetleni() {
    const int stage = model.VYSVETLENI;
    tlacitkoHelp.visible = stage == 0;
    tlacitkoAkce.visible = stage > 0;
    gapCard.visible = MCscrollVyboj.visible = stage == 0 || stage == 3;
    machine.zmenaVysvetleni();
    zmena();
}

void Wimshurst::znovuVYSVETLENI() {
    model.restart();
    kreslit = false;
    tlacitkoNext.visible = false;
    machine.numberSectors();
    machine.showSectors();
}

void Wimshurst::dalsiVYSVETLENI(int stage) {
    model.prepare(stage);
    if (model.discharge()) machine.vyboj(true);  // what the second stage has gathered
    tlacitkoNext.visible = false;
    zmenaVysvetleni();
    zmenaRotace();
}

void Wimshurst::tlacitkoKlikHelp() {
    model.VYSVETLENI = 1;
    zmenaVysvetleni();
    znovuVYSVETLENI();
    zmenaRotace();
    stage::Stage::now().skipSecondClick();  // the way back lies where this button was
}

void Wimshurst::tlacitkoKlikAkce() {
    model.NABOJ = 0;
    model.frontRod = model.backRod = {};
    model.SMER_VYBOJE = !model.SMER_VYBOJE;
    model.VYBOJ = 0;
    model.VYSVETLENI = 0;
    model.prirustekKreslit = Model::slowest;
    kreslit = false;
    tlacitkoNext.visible = false;
    zmenaVysvetleni();
    zmenaRotace();
    stage::Stage::now().skipSecondClick();  // it would lead in again
}

// --- Controls

void Wimshurst::addControls() {
    kit::drawViewSign(MCukazovatko.art, 46);

    kit::card(gapCard.art, {columnX - 8, gapY, columnWidth + 16, gapHeight}, sizes.corner);
    // The balls of the gap, near each other and far apart.
    const double y = gapY + gapHeight / 2;
    for (const auto& [x, gap] :
         {std::pair{columnX + 22, 3.0}, {columnX + columnWidth - 26, 16.0}}) {
        for (const double s : {-1.0, 1.0})
            kit::ball(gapCard.art, x + s * (9 + gap / 2), y, 9, palette::steel);
    }
    MCscrollVyboj.moveTo(columnX + 74, y - 3);
    MCscrollVyboj.setRange(Model::narrowestGap, Model::widestGap, model.gap);
    MCscrollVyboj.setThumb(58);
    MCscrollVyboj.onChange = [this](double) { sliderChangedVyboj(); };

    tlacitkoNext.moveTo(nextX, explanationY);
    tlacitkoNext.visible = false;
    tlacitkoNext.handCursor = true;
    kit::addArrowButton(tlacitkoNext, "tlacitko", true, -36, -34, 72, 68);

    kit::ringWhile(run.tlacitkoG, [this] { return kreslit; });
    run.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    run.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    run.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoHelp.onTap = [this](auto&) { tlacitkoKlikHelp(); };
    tlacitkoAkce.onTap = [this](auto&) { tlacitkoKlikAkce(); };
    tlacitkoNext.onTap = [this](auto&) { tlacitkoKlikNext(); };
}

const stage::Registration here = stage::simulation<Wimshurst>("ele_wimshurst");

}  // namespace
}  // namespace ele_wimshurst
