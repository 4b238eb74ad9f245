// A Van de Graaff generator: a belt carries charge up into a sphere, which sparks, or feeds one of
// six experiments.
#include <array>
#include <string>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/elpole_vandegraaff/bell_sound.h"
#include "sims/electricity/elpole_vandegraaff/buttons.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/module.h"

namespace elpole_vandegraaff {
namespace {

using stage::Point;

constexpr stage::SceneSize sceneSize{.width = 1280, .height = 800};
constexpr Point pozadi{-734, 1006};                 // the backdrop's home
constexpr double tableY = 655;                      // px: the table's far edge
constexpr double zeleny = 285;                      // px: the green button's x
constexpr double buttonHeight = 78, buttonY = 717;  // px: below the table

// In the order of their buttons.
enum class Choice { alone, tufts, grids, fence, windWheel, chargedBall, bells };
struct Setup {
    std::unique_ptr<Experiment> (*make)(Generator&) = nullptr;  // what stands beside the machine
    bool isStepped = false;                                     // the yellow button steps it
    bool hasTwoCables = false;                                  // it is fed from both terminals
    // How it is wired; true: of two cables the red one lies left, a single one is blue.
    bool polarity = false;
    bool showsCharges = false;  // the experiment's charges are seen
};
constexpr std::array<Setup, 7> atStart{{
    {.isStepped = true},
    {.make = &makeTuft},  // or two tufts: `podEXPERIMENT`
    {.make = &makeGrids, .hasTwoCables = true, .polarity = true},
    {.make = &makeFence},
    {.make = &makeWindWheel, .isStepped = true},
    {.make = &makeChargedBall, .isStepped = true},
    {.make = &makeBells, .isStepped = true, .hasTwoCables = true},
}};

// Beside the machine, two in a row.
stage::Rect variantPlace(int i) { return {24.0 + 108 * (i % 2), 24.0 + 100 * int(i / 2), 100, 92}; }

class VanDeGraaff : public stage::Module, public Generator {
public:
    VanDeGraaff();

    bool showsCharges() const override { return setups[int(EXPERIMENT)].showsCharges; }
    bool pingPong() const override { return isPingPong; }
    void tlacitkoBananek(const stage::Touch&) override;
    void tlacitkoKlikR() override;
    stage::Sound& bell() override { return zvuk_zvonek; }

private:
    void kresleni(bool trembles) { MCvanDeGraaff.step(trembles, EXPERIMENT == Choice::alone); }
    void tlacitkoKlikG();  // the green button, and the yellow one
    void tlacitkoKlikY();
    void zastavitKolo();  // and all that it drives
    void addChoices();

    void tlacitkoKlikExperiment(Choice);
    void klikPodExperiment(int variant);  // of the hair
    void switchCharges();
    void showChargesButton();           // on or off, in the colours of the poles
    void tlacKlikKoule(bool pingPong);  // another light ball
    void moveMachine(Point);
    void showControls();
    void buildExperiment();
    void connect();
    // A tap on a plug swaps the poles. The hair has buttons for it.
    bool swapsPoles() const { return EXPERIMENT > Choice::tufts; }

    Choice EXPERIMENT = Choice::alone;
    int podEXPERIMENT = 1;  // the hairdo, from 1
    const Hairdo& hairdo() const { return hairdos[podEXPERIMENT - 1]; }
    std::array<Setup, atStart.size()> setups = atStart;
    Setup& setup() { return setups[int(EXPERIMENT)]; }
    bool isPingPong = true;              // the light ball
    Experiment* MCexperiment = nullptr;  // the machine alone has none
    stage::Sound zvuk_zvonek{"zvuk_zvonek", bellSound()};

    stage::Item& MCpozadi = add("MCpozadi");
    Machine& MCvanDeGraaff = add<Machine>("MCvanDeGraaff");
    stage::Film& MCbananekNahore = addPlug(*this, "MCbananekNahore", bananekNahore, upperOutward);
    stage::Film& MCbananekDole = addPlug(*this, "MCbananekDole", bananekDole, lowerOutward);
    stage::Item& MCexperimenty = add("MCexperimenty");  // holds the present experiment
    kit::RunButtons run{*this, {zeleny, buttonY}, buttonHeight};
    const double yellowX = run.tlacitkoY.x, redX = run.tlacitkoR.x;

    std::array<stage::Film*, atStart.size()> experimentButtons{};
    std::array<stage::Film*, std::size(hairdos)> tuftButtons{};
    // The two light balls, and whether charges are shown.
    stage::Film& MCtl1 = addChoice(*this, "MCtl1", variantPlace(0),
                                   [](stage::Drawing& art) { drawLightBall(art, true); });
    stage::Film& MCtl2 = addChoice(*this, "MCtl2", variantPlace(1),
                                   [](stage::Drawing& art) { drawLightBall(art, false); });
    stage::Film& MCtlacBarva6 = addChargesButton(*this, "MCtlacBarva6", variantPlace(2));
    stage::Film& MCtlacBarva7 = addChargesButton(*this, "MCtlacBarva7", variantPlace(0));
    stage::Film* chargesButton() const;  // the one of these that the present experiment has
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni(true);
                                   }};
};

VanDeGraaff::VanDeGraaff() : Module(sceneSize) {
    drawBackdrop(MCpozadi.art, pozadi);
    kit::addLogoButton(*this, 30, buttonY, buttonHeight, true);
    MCexperimenty.moveTo(-20, -20);
    MCbananekNahore.goTo(2);
    for (stage::Film* b : {&MCbananekNahore, &MCbananekDole}) {
        b->onTap = [this](const stage::Touch& t) { tlacitkoBananek(t); };
    }
    kit::ringWhile(run.tlacitkoG, [this] { return kreslit; });
    run.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    run.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    run.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    addChoices();
    moveMachine({});
    showControls();
    akceKresleni.start();
}

void VanDeGraaff::addChoices() {
    constexpr double firstX = 580, width = 88, pitch = 99;  // px
    for (int i = 0; i < int(experimentButtons.size()); ++i) {
        stage::Film*& choice = experimentButtons[i];
        choice = &addChoice(*this, "MCtlacitko" + std::to_string(i + 1),
                            {firstX + pitch * i, buttonY, width, buttonHeight - 2},
                            [i](stage::Drawing& art) { drawExperiment(art, i); });
        choice->onTap = [this, i](auto&) { tlacitkoKlikExperiment(Choice(i)); };
        setChosen(*choice, i == 0);
    }
    for (int i = 0; i < int(tuftButtons.size()); ++i) {
        stage::Film*& choice = tuftButtons[i];
        choice = &addChoice(*this, "MCtlac" + std::to_string(i + 1), variantPlace(i),
                            [i](stage::Drawing& art) { drawTufts(art, hairdos[i]); });
        choice->onTap = [this, i](auto&) { klikPodExperiment(i + 1); };
        setChosen(*choice, i == 0);
    }
    setChosen(MCtl1, true);
    MCtl1.onTap = [this](auto&) { tlacKlikKoule(true); };
    MCtl2.onTap = [this](auto&) { tlacKlikKoule(false); };
    for (stage::Film* b : {&MCtlacBarva6, &MCtlacBarva7}) {
        b->onTap = [this](auto&) { switchCharges(); };
    }
}

// --- The run buttons

void VanDeGraaff::tlacitkoKlikG() {
    MCvanDeGraaff.spinWheel();
    kreslit = true;
    if (EXPERIMENT == Choice::alone) MCvanDeGraaff.setOpen(true);
    if (MCexperiment) MCexperiment->onGreen();
}

void VanDeGraaff::tlacitkoKlikY() {
    kreslit = false;
    kresleni(false);
    MCvanDeGraaff.stepWheel();
    if (EXPERIMENT == Choice::alone) MCvanDeGraaff.setOpen(true);
    if (MCexperiment) MCexperiment->onYellow();
}

void VanDeGraaff::tlacitkoKlikR() {
    zastavitKolo();
    MCvanDeGraaff.setOpen(false);
    if (MCexperiment) MCexperiment->onRed();
}

void VanDeGraaff::zastavitKolo() {
    MCvanDeGraaff.zastavitKolo();
    kreslit = false;
}

// --- The choice of an experiment. It halts the machine, but resets nothing else.

void VanDeGraaff::tlacitkoKlikExperiment(Choice experiment) {
    if (experiment == EXPERIMENT) return;
    setChosen(*experimentButtons[int(EXPERIMENT)], false);
    setChosen(*experimentButtons[int(experiment)], true);
    EXPERIMENT = experiment;
    zastavitKolo();
    MCvanDeGraaff.showAlone(experiment == Choice::alone);
    MCvanDeGraaff.setOpen(false);
    buildExperiment();
    showControls();
}

void VanDeGraaff::buildExperiment() {
    if (MCexperiment) MCexperiment->konec();
    MCexperiment = nullptr;
    MCexperimenty.removeAll();
    if (setup().make) {
        const bool hasTwoTufts = EXPERIMENT == Choice::tufts && hairdo().hasTwoTufts;
        std::unique_ptr<Experiment> built = hasTwoTufts ? makeTwoTufts(*this) : setup().make(*this);
        MCexperiment = built.get();
        MCexperimenty.put(std::move(built), MCexperiment->itemName);
        MCexperimenty.moveTo(MCexperiment->site.experiment);
    }
    moveMachine(MCexperiment ? MCexperiment->site.machineOffset : Point{});
    connect();
}

void VanDeGraaff::moveMachine(Point offset) {
    kit::darkRoom(*this, tableY + offset.y);
    MCpozadi.moveTo(pozadi + offset);
    MCvanDeGraaff.moveTo(vanDeGraaff + offset);
    MCbananekNahore.moveTo(bananekNahore + offset);
    MCbananekDole.moveTo(bananekDole + offset);
}

void VanDeGraaff::showControls() {
    // Without the yellow button the green one takes its place; below the cage the two stand further
    // left.
    const bool isStepped = setup().isStepped, isCage = EXPERIMENT == Choice::fence;
    run.tlacitkoY.visible = isStepped;
    run.tlacitkoG.x = isCage ? zeleny + 10 : isStepped ? zeleny : yellowX;
    run.tlacitkoR.x = isCage ? yellowX + 10 : redX;
    for (stage::Film* b : tuftButtons) b->visible = EXPERIMENT == Choice::tufts;
    MCtl1.visible = MCtl2.visible = EXPERIMENT == Choice::chargedBall;
    for (stage::Film* b : {&MCtlacBarva6, &MCtlacBarva7}) b->visible = b == chargesButton();
    setPlug(MCbananekNahore, upperOutward, swapsPoles());
    setPlug(MCbananekDole, lowerOutward, swapsPoles());
    if (!MCexperiment) MCbananekNahore.visible = MCbananekDole.visible = false;
}

void VanDeGraaff::klikPodExperiment(int variant) {
    if (variant == podEXPERIMENT) return;
    const bool hadTwoTufts = hairdo().hasTwoTufts;
    setChosen(*tuftButtons[podEXPERIMENT - 1], false);
    setChosen(*tuftButtons[variant - 1], true);
    podEXPERIMENT = variant;
    zastavitKolo();
    hairdo().hasTwoTufts == hadTwoTufts ? connect() : buildExperiment();
}

// --- Poles, charges, the light ball

// The cables that the present experiment has, and the machine's plugs that they come from.
void VanDeGraaff::connect() {
    if (!MCexperiment) return;
    const bool p = setup().polarity;
    const Wiring wiring = EXPERIMENT == Choice::tufts ? hairdo().wiring
                          : setup().hasTwoCables      ? Wiring{p, !p}
                                                      : Wiring{!p, !p};
    MCbananekNahore.visible = wiring.leftIsRed || wiring.rightIsRed;
    MCbananekDole.visible = !wiring.leftIsRed || !wiring.rightIsRed;
    MCexperiment->connect(wiring);
}

void VanDeGraaff::tlacitkoBananek(const stage::Touch&) {
    if (!swapsPoles()) return;
    setup().polarity = !setup().polarity;
    connect();
    showChargesButton();
    tlacitkoKlikR();
}

stage::Film* VanDeGraaff::chargesButton() const {
    return EXPERIMENT == Choice::chargedBall ? &MCtlacBarva6
           : EXPERIMENT == Choice::bells     ? &MCtlacBarva7
                                             : nullptr;
}

void VanDeGraaff::showChargesButton() {
    if (!chargesButton()) return;
    chargesButton()->goTo(!showsCharges() ? 1 : setup().polarity ? 2 : 3);
}

void VanDeGraaff::switchCharges() {
    setup().showsCharges = !setup().showsCharges;
    showChargesButton();
    MCexperiment->onCharges();
    tlacitkoKlikR();
}

void VanDeGraaff::tlacKlikKoule(bool pingPong) {
    isPingPong = pingPong;
    setChosen(MCtl1, pingPong);
    setChosen(MCtl2, !pingPong);
    MCexperiment->onLightBall();
}

const stage::Registration here = stage::simulation<VanDeGraaff>("elpole_vandegraaff");

}  // namespace
}  // namespace elpole_vandegraaff
