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

constexpr stage::SceneSize scena{.width = 1280, .height = 800};
constexpr Point pozadi{-734, 1006};               // where MCpozadi is at home
constexpr double stul = 655;                      // px: the table's far edge
constexpr double zeleny = 285;                    // px: the green button's x
constexpr double vyskaTlacitek = 78, dole = 717;  // px: below the table
constexpr int podPokusu = 6;

// In the order of their buttons.
enum class Pokusy { samotny, chocholy, mrizky, ohrada, vetrnik, koule, zvonky };
struct Druh {
    std::unique_ptr<Pokus> (*postav)(Generator&) = nullptr;  // what stands beside the machine
    bool krokuje = false;                                    // the yellow button steps it
    bool dvaKabely = false;                                  // it is fed from both terminals
    // How it is wired: of two cables the red one lies left, a single one is blue.
    bool POLARITA = false;
};
constexpr std::array<Druh, 7> pocatek{{
    {.krokuje = true},
    {.postav = &chochol},  // or two tufts: `podEXPERIMENT`
    {.postav = &mrizky, .dvaKabely = true, .POLARITA = true},
    {.postav = &ohrada},
    {.postav = &vetrnik, .krokuje = true},
    {.postav = &koule, .krokuje = true},
    {.postav = &zvonky, .krokuje = true, .dvaKabely = true},
}};

// Beside the machine, two in a row.
stage::Rect podVolba(int i) { return {24.0 + 108 * (i % 2), 24.0 + 100 * int(i / 2), 100, 92}; }

class VanDeGraaff : public stage::Module, public Generator {
public:
    VanDeGraaff();

    bool barvy() const override;
    bool pingPong() const override { return MCtl1.frame() == 2; }
    void tlacitkoBananek(const stage::Touch&) override;
    void tlacitkoKlikR() override;
    stage::Sound& zvonek() override { return zvuk_zvonek; }

private:
    void kresleni(bool chveni) { MCvanDeGraaff.krok(chveni, EXPERIMENT == Pokusy::samotny); }
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void zastavitKolo();
    void postavVolby();

    void tlacitkoKlikExperiment(Pokusy);
    void klikPodExperiment(int pod);
    void tlacKlikBarva(stage::Film&);
    void tlacKlikKoule(bool pingPong);
    void posunStroj(Point);
    void ukazOvladani();
    void postavPokus();
    void zapoj();
    // A tap on a plug swaps the poles. The hair has buttons for it.
    bool prepinaSe() const { return EXPERIMENT > Pokusy::chocholy; }

    Pokusy EXPERIMENT = Pokusy::samotny;
    int podEXPERIMENT = 1;  // of the hair: 1 and 2 one tuft, 3 to 6 two of them
    std::array<Druh, pocatek.size()> druhy = pocatek;
    Druh& druh() { return druhy[int(EXPERIMENT)]; }
    Pokus* MCexperiment = nullptr;  // the machine alone has none
    stage::Sound zvuk_zvonek{"zvuk_zvonek", zvukZvonku()};

    stage::Item& MCpozadi = add("MCpozadi");
    Stroj& MCvanDeGraaff = add<Stroj>("MCvanDeGraaff");
    stage::Film& MCbananekNahore =
        pridejBananek(*this, "MCbananekNahore", bananekNahore, venNahore);
    stage::Film& MCbananekDole = pridejBananek(*this, "MCbananekDole", bananekDole, venDole);
    stage::Item& MCexperimenty = add("MCexperimenty");
    kit::RunButtons beh{*this, {zeleny, dole}, vyskaTlacitek};
    const double zluty = beh.tlacitkoY.x, cerveny = beh.tlacitkoR.x;

    std::array<stage::Film*, pocatek.size()> MCtlacitko{};
    std::array<stage::Film*, podPokusu> MCtlac{};
    stage::Film& MCtl1 = pridejVolbu(*this, "MCtl1", podVolba(0),
                                     [](stage::Drawing& art) { obrazekMicku(art, true); });
    stage::Film& MCtl2 = pridejVolbu(*this, "MCtl2", podVolba(1),
                                     [](stage::Drawing& art) { obrazekMicku(art, false); });
    stage::Film& MCtlacBarva6 = pridejBarvy(*this, "MCtlacBarva6", podVolba(2));
    stage::Film& MCtlacBarva7 = pridejBarvy(*this, "MCtlacBarva7", podVolba(0));
    stage::Film* tlacBarva() const;  // the one of these that the present experiment has
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni(true);
                                   }};
};

VanDeGraaff::VanDeGraaff() : Module(scena) {
    kresliPozadi(MCpozadi.art, pozadi);
    kit::addLogoButton(*this, 30, dole, vyskaTlacitek, true);
    MCexperimenty.moveTo(-20, -20);
    MCbananekNahore.goTo(2);
    for (stage::Film* b : {&MCbananekNahore, &MCbananekDole}) {
        b->onTap = [this](const stage::Touch& t) { tlacitkoBananek(t); };
    }
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    postavVolby();
    posunStroj({});
    ukazOvladani();
    akceKresleni.start();
}

void VanDeGraaff::postavVolby() {
    constexpr double od = 580, sirka = 88, roztec = 99;  // px
    for (int i = 0; i < int(MCtlacitko.size()); ++i) {
        stage::Film*& volba = MCtlacitko[i];
        volba = &pridejVolbu(*this, "MCtlacitko" + std::to_string(i + 1),
                             {od + roztec * i, dole, sirka, vyskaTlacitek - 2},
                             [i](stage::Drawing& art) { obrazekPokusu(art, i + 1); });
        volba->onTap = [this, i](auto&) { tlacitkoKlikExperiment(Pokusy(i)); };
        zvol(*volba, i == 0);
    }
    for (int i = 0; i < podPokusu; ++i) {
        stage::Film*& volba = MCtlac[i];
        volba = &pridejVolbu(*this, "MCtlac" + std::to_string(i + 1), podVolba(i),
                             [i](stage::Drawing& art) { obrazekChocholu(art, i + 1); });
        volba->onTap = [this, i](auto&) { klikPodExperiment(i + 1); };
        zvol(*volba, i == 0);
    }
    zvol(MCtl1, true);
    MCtl1.onTap = [this](auto&) { tlacKlikKoule(true); };
    MCtl2.onTap = [this](auto&) { tlacKlikKoule(false); };
    for (stage::Film* b : {&MCtlacBarva6, &MCtlacBarva7}) {
        b->onTap = [this, b](auto&) { tlacKlikBarva(*b); };
    }
}

// --- The run buttons

void VanDeGraaff::tlacitkoKlikG() {
    const bool samotny = EXPERIMENT == Pokusy::samotny;
    if (samotny && !kreslit) MCvanDeGraaff.filmOdZacatku();
    MCvanDeGraaff.roztocKolo();
    kreslit = true;
    if (samotny) MCvanDeGraaff.otevri(true);
    if (MCexperiment) MCexperiment->zelena();
}

void VanDeGraaff::tlacitkoKlikY() {
    kreslit = false;
    kresleni(false);
    MCvanDeGraaff.posunKolo();
    if (EXPERIMENT == Pokusy::samotny) MCvanDeGraaff.otevri(true);
    if (MCexperiment) MCexperiment->zluta();
}

void VanDeGraaff::tlacitkoKlikR() {
    zastavitKolo();
    MCvanDeGraaff.otevri(false);
    if (MCexperiment) MCexperiment->cervena();
}

void VanDeGraaff::zastavitKolo() {
    MCvanDeGraaff.zastavitKolo();
    kreslit = false;
}

// --- The choice of an experiment. It halts the machine, but resets nothing else.

void VanDeGraaff::tlacitkoKlikExperiment(Pokusy experiment) {
    if (experiment == EXPERIMENT) return;
    zvol(*MCtlacitko[int(EXPERIMENT)], false);
    zvol(*MCtlacitko[int(experiment)], true);
    EXPERIMENT = experiment;
    zastavitKolo();
    MCvanDeGraaff.ukazSamotny(experiment == Pokusy::samotny);
    MCvanDeGraaff.otevri(false);
    postavPokus();
    ukazOvladani();
}

void VanDeGraaff::postavPokus() {
    if (MCexperiment) MCexperiment->konec();
    MCexperiment = nullptr;
    MCexperimenty.removeAll();
    if (druh().postav) {
        const bool dvaChocholy = EXPERIMENT == Pokusy::chocholy && podEXPERIMENT > 2;
        std::unique_ptr<Pokus> novy = dvaChocholy ? chocholy(*this) : druh().postav(*this);
        MCexperiment = novy.get();
        MCexperimenty.put(std::move(novy), MCexperiment->trida);
        MCexperimenty.moveTo(MCexperiment->misto.pokus);
    }
    posunStroj(MCexperiment ? MCexperiment->misto.posun : Point{});
    zapoj();
}

void VanDeGraaff::posunStroj(Point o) {
    kit::darkRoom(*this, stul + o.y);
    MCpozadi.moveTo(pozadi + o);
    MCvanDeGraaff.moveTo(vanDeGraaff + o);
    MCbananekNahore.moveTo(bananekNahore + o);
    MCbananekDole.moveTo(bananekDole + o);
}

void VanDeGraaff::ukazOvladani() {
    const bool krokuje = druh().krokuje;
    beh.tlacitkoY.visible = krokuje;
    const bool vlevo = EXPERIMENT == Pokusy::ohrada;
    beh.tlacitkoG.x = vlevo ? zeleny + 10 : krokuje ? zeleny : zluty;
    beh.tlacitkoR.x = vlevo ? zluty + 10 : cerveny;
    for (stage::Film* t : MCtlac) t->visible = EXPERIMENT == Pokusy::chocholy;
    MCtl1.visible = MCtl2.visible = EXPERIMENT == Pokusy::koule;
    for (stage::Film* b : {&MCtlacBarva6, &MCtlacBarva7}) b->visible = b == tlacBarva();
    nastavBananek(MCbananekNahore, venNahore, prepinaSe());
    nastavBananek(MCbananekDole, venDole, prepinaSe());
    if (!MCexperiment) MCbananekNahore.visible = MCbananekDole.visible = false;
}

void VanDeGraaff::klikPodExperiment(int pod) {
    if (pod == podEXPERIMENT) return;
    const bool novy = (pod > 2) != (podEXPERIMENT > 2);  // one tuft, or two
    zvol(*MCtlac[podEXPERIMENT - 1], false);
    zvol(*MCtlac[pod - 1], true);
    podEXPERIMENT = pod;
    zastavitKolo();
    novy ? postavPokus() : zapoj();
}

// --- Poles, charges, the light ball

// The cables that the present experiment has, and the machine's plugs that they come from.
void VanDeGraaff::zapoj() {
    if (!MCexperiment) return;
    const bool p = druh().POLARITA;
    Zapojeni z = druh().dvaKabely ? Zapojeni{p, !p} : Zapojeni{!p, !p};
    if (EXPERIMENT == Pokusy::chocholy) {
        const int pod = podEXPERIMENT;
        z = {pod == 2 || pod == 3 || pod == 5, pod == 2 || pod == 4 || pod == 5};
    }
    MCbananekNahore.visible = z.cervenaL || z.cervenaR;
    MCbananekDole.visible = !z.cervenaL || !z.cervenaR;
    MCexperiment->zapoj(z);
}

void VanDeGraaff::tlacitkoBananek(const stage::Touch&) {
    if (!prepinaSe()) return;
    druh().POLARITA = !druh().POLARITA;
    zapoj();
    if (barvy()) tlacBarva()->goTo(druh().POLARITA ? 2 : 3);
    tlacitkoKlikR();
}

stage::Film* VanDeGraaff::tlacBarva() const {
    return EXPERIMENT == Pokusy::koule    ? &MCtlacBarva6
           : EXPERIMENT == Pokusy::zvonky ? &MCtlacBarva7
                                          : nullptr;
}

bool VanDeGraaff::barvy() const { return tlacBarva() && tlacBarva()->frame() > 1; }

void VanDeGraaff::tlacKlikBarva(stage::Film& tlacitko) {
    tlacitko.goTo(tlacitko.frame() > 1 ? 1 : druh().POLARITA ? 2 : 3);
    MCexperiment->prepniBarvy();
    tlacitkoKlikR();
}

void VanDeGraaff::tlacKlikKoule(bool pingPong) {
    zvol(MCtl1, pingPong);
    zvol(MCtl2, !pingPong);
    MCexperiment->vyberKouli();
}

const stage::Registration here = stage::simulation<VanDeGraaff>("elpole_vandegraaff");

}  // namespace
}  // namespace elpole_vandegraaff
