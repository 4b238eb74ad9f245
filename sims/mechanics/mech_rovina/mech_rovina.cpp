// Friction and drag: a skier goes down a slope that the user tilts. Wax sets the friction, his
// posture the drag; arrows on him and a bar below the slope show how the forces add up along it.
#include <algorithm>
#include <cmath>

#include "common/app_strip.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/noise.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_rovina/arrows.h"
#include "sims/mechanics/mech_rovina/scenery.h"
#include "sims/mechanics/mech_rovina/skier.h"
#include "sims/mechanics/mech_rovina/windows.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"

namespace mech_rovina {
namespace {

using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{1200, 750};
constexpr Point vlevoDole{30, 580};            // px: the slope's lower end; its right angle lies
constexpr Point roh{30 + SIRKA, 580};          // at the same height
constexpr double OKRAJ = 22, celaSila = 1174;  // px: the bar's left end, its length
constexpr double odZad = 26;                   // px: the drag arrow is drawn behind his back
constexpr double mimo = -200;                  // px: x of what is not drawn yet

// px of an arrow on the skier: long enough to be seen, unless the force is 0 N.
double naLyzari(double delka) { return stage::withoutDust(delka) > 0 ? std::max(delka, 20.0) : 0; }

class Rovina : public stage::Module {
public:
    Rovina();

private:
    void postavCary();
    void postavOkna();
    void postavTlacitka();
    void tahni(Item& co, std::function<stage::Rect()> meze, std::function<void()> pusteno);

    void vynulovat();
    void zmena(int druh);
    void zastav(int druh);  // back to the start, with what has been set
    void tihove() { model.ZRYCH = tiha.text_g.value(); }
    void fcetiha();
    void soucinitel_odporu();
    void otoc(bool postoj);
    void ftvetsif1();
    void vypocet_v();
    void nastavSkupinu();
    void nakresliSipky();
    void nakresliPruh();
    void nakresliOdpor();
    void nakresliVyslednici(const std::string& predpona, double R);
    void ukazOdpor(bool);

    void akceKresleni();
    void jizda();
    void poskoc(double u);
    void pad();
    void navrat();
    double hlasitost() const;  // 0 to 1: the faster, the louder
    void hrajLyze(int krat);
    void ztichni();

    void prepniVosk();
    void prepniAero();
    void srovnejSvah();   // the slope to where friction just holds
    void srovnejTreni();  // friction to what the slope needs
    void napisTangentu(double fi);

    Model model;
    bool AKCE = true;         // it runs
    bool KOULE = false;       // the snowball is on its way
    bool SRAZKA = false;      // he has crashed,
    bool POSRAZCE = false;    // and comes back
    double ZNOVU_CAS = 0;     // ms: when it last began to run
    double ZASTAVIT_CAS = 0;  // ms that it had run before
    double PADANI = 0;        // ms: when he crashed
    Point START_LYZAR;
    unsigned KDY = 0;  // frames since he last hopped
    bool NAHORU = true;
    bool ZVUK = false;      // sound is wanted
    bool ZVUKPLAY = false;  // the skis have been heard in this run
    bool ZVUKSTOP = true;   // they are silent for a moment

    Item& pozadi = add("pozadi");
    Item& MCsvah = add("MCsvah");
    Item& naSvahu = add("naSvahu");
    Lyzar& MClyzar = add<Lyzar>("MClyzar");
    Item& popredi = add("popredi");
    Krajina krajina{pozadi, naSvahu, popredi, model};

    Item &MCvodorovne = add("MCvodorovne"), &MCsvisle = add("MCsvisle");
    Item &MC_X = add("MC_X"), &MC_Y = add("MC_Y");
    Item& MCpodkladrovny = add("MCpodkladrovny");
    Sipka &MCf1rovny = add<Sipka>("MCf1rovny", barvy::F1, 12.0),
          &MCfrovny = add<Sipka>("MCfrovny", barvy::F, 12.0),
          &MCfarovny = add<Sipka>("MCfarovny", barvy::FA, 12.0),
          &MCftrovny = add<Sipka>("MCftrovny", barvy::FT, 12.0);

    // On a gentle slope they reach down over the bar.
    Item& MCvektory = add("MCvektory");
    Sipka &MCfg = MCvektory.add<Sipka>("MCfg", barvy::G, 10.0),
          &MCf1 = MCvektory.add<Sipka>("MCf1", barvy::F1, 10.0),
          &MCf2 = MCvektory.add<Sipka>("MCf2", barvy::FN, 10.0),
          &MCft = MCvektory.add<Sipka>("MCft", barvy::FT, 10.0);
    Item &MCpopisG = MCvektory.add("MCpopisG"), &MCpopisF1 = MCvektory.add("MCpopisF1"),
         &MCpopisFN = MCvektory.add("MCpopisFN"), &MCpopisFT = MCvektory.add("MCpopisFT");
    Item& MCvektor = MCvektory.add("MCvektor");
    Sipka& MCfa = add<Sipka>("MCfa", barvy::FA, 8.0, odZad);
    Item& MCpopisFA = add("MCpopisFA");
    // What stands at the bar stays readable.
    Popis &MCpopisF1rovny = add<Popis>("MCpopisF1rovny", barvy::F1, "1"),
          &MCpopisFrovny = add<Popis>("MCpopisFrovny", barvy::F, ""),
          &MCpopisFArovny = add<Popis>("MCpopisFArovny", barvy::FA, "a"),
          &MCpopisFTrovny = add<Popis>("MCpopisFTrovny", barvy::FT, "t");

    OknoTiha& tiha = add<OknoTiha>("MCokno_tiha");
    OknoVosk& vosk = add<OknoVosk>("MCokno_vosk");
    OknoAero& aero = add<OknoAero>("MCokno_aero");
    OknoJednotky& jednotky = add<OknoJednotky>("MCokno_jednotky");

    stage::Sound zvuklyze{"zvuklyze", kit::noiseSound(kit::skis)};
    stage::Playback myChannel;
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

Rovina::Rovina() : Module(scena) {
    kit::outdoors(*this, kit::beyond);
    postavCary();
    postavOkna();
    postavTlacitka();

    ZNOVU_CAS = stage::milliseconds();
    MCfg.rotation = 90;
    MCfg.nastavDelku(200);
    vosk.MCcervene1.visible = vosk.MCcervene2.visible = vosk.MCtg.visible = false;
    vosk.vosk.posun.x = 143.75;
    aero.drep.posun.y = 141.5;
    vosk.barva(12);
    vynulovat();
    zmena(0);
    soucinitel_odporu();
    kazdySnimek.start();
}

// --- What stands in the scene

void Rovina::postavCary() {
    MCsvah.art.line(2, 0x8FA9C4).moveTo(-275, 275).lineTo(275, -275).noLine();
    for (Item* popis : {&MCpopisG, &MCpopisF1, &MCpopisFN, &MCpopisFT})
        kit::softGround(*popis, 0xF6F9FC);
    kit::softGround(MCpopisFA, 0xCFE6F7);
    MCvektor.art.fill(palette::card, 0.9).line(2, palette::accent).circle(0, 0, 11).endFill();
    MCvektor.art.moveTo(-6, 0).lineTo(6, 0).moveTo(0, -6).lineTo(0, 6).noLine();
    MCvektor.art.fill(0, 0).circle(0, 0, 26).endFill();  // as wide as a finger

    MCvodorovne.moveTo(vlevoDole);
    MCvodorovne.art.line(3, palette::ink, 0.65).moveTo(0, 0).lineTo(SIRKA, 0).noLine();
    MCsvisle.moveTo(roh.x, roh.y - VYSKA);
    MCsvisle.art.line(3, palette::ink, 0.65).moveTo(0, 0).lineTo(0, VYSKA).noLine();
    MC_X.moveTo(vlevoDole);
    MC_Y.moveTo(MCsvisle.place());
    const double uchop = kit::Sizes{scena}.thumb;
    kit::handle(MC_X.art, kit::Ways::aside, {.size = uchop});
    kit::handle(MC_Y.art, kit::Ways::upright, {.size = uchop});
    tahni(
        MC_X,
        [this] {
            return stage::Rect{MCvodorovne.x, MCvodorovne.y, SIRKA, 0};
        },
        [this] { zastav(1); });
    tahni(
        MC_Y,
        [this] {
            return stage::Rect{MCsvisle.x, MCsvisle.y, 0, VYSKA};
        },
        [this] { zastav(2); });
    tahni(MCvektor, {}, {});
    MCvektor.onPress = [this](auto&) {
        const double pul = MCvektor.width() / 2;
        MCvektory.startDrag(stage::Rect{pul, pul, CELASIRKA - 2 * pul, CELAVYSKA - 2 * pul});
    };
    MCvektor.onRelease = [this](auto&) { MCvektory.stopDrag(); };
}

// Applied when the finger lifts, not before.
void Rovina::tahni(Item& co, std::function<stage::Rect()> meze, std::function<void()> pusteno) {
    co.handCursor = true;
    if (!meze) return;
    co.onPress = [&co, meze](auto&) { co.startDrag(meze()); };
    co.onRelease = co.onLeave = [&co, pusteno](auto&) {
        if (!co.isDragged()) return;
        co.stopDrag();
        pusteno();
    };
}

void Rovina::postavOkna() {
    constexpr double horni = 6, mezera = 6;  // px
    constexpr double pasek = kit::AppStrip::across / 400 * scena.width;
    const double vpravo = scena.width - pasek - mezera - vosk.sirka,
                 vlevo = vpravo - mezera - tiha.sirka;
    tiha.moveTo(vlevo, horni);
    vosk.moveTo(vpravo, horni);
    aero.moveTo(vlevo, horni + tiha.vyska + mezera);
    jednotky.moveTo(vpravo, horni + vosk.vyska + mezera);
    for (Okno* okno : std::initializer_list<Okno*>{&tiha, &vosk, &aero, &jednotky}) {
        okno->MCpohyb.onPress = [okno](auto&) {
            okno->startDrag(
                stage::Rect{0, 0, scena.width - okno->sirka, scena.height - okno->vyska});
        };
        okno->MCpohyb.onRelease = [okno](auto&) { okno->stopDrag(); };
    }
    tahni(
        tiha.hmotnost.posun, [this] { return tiha.hmotnost.meze(); },
        [this] {
            MClyzar.nastavVelikost(tiha.hmotnost.podil());
            otoc(true);
            zastav(0);
        });
    tahni(
        vosk.vosk.posun, [this] { return vosk.vosk.meze(); },
        [this] {
            vosk.MCtg.visible = false;
            zastav(0);
        });
    tahni(
        aero.drep.posun, [this] { return aero.drep.meze(); },
        [this] {
            soucinitel_odporu();
            otoc(true);
            zastav(0);
        });
}

void Rovina::postavTlacitka() {
    vosk.BstopVosk.onTap = [this](auto&) { prepniVosk(); };
    aero.BstopAero.onTap = [this](auto&) { prepniAero(); };
    vosk.MCcervene1.onTap = [this](auto&) { srovnejSvah(); };
    vosk.MCcervene2.onTap = [this](auto&) { srovnejTreni(); };
    jednotky.Bmraky.onTap = [this](auto&) { krajina.ukaz(!krajina.MRAKY); };
    jednotky.Bzvuk.setLook(
        [this](stage::Drawing& art, stage::ButtonState) { kit::drawSound(art, ZVUK); });
    jednotky.Bzvuk.onTap = [this](auto&) {
        ZVUK = !ZVUK;
        jednotky.Bzvuk.redraw();
        ZVUKPLAY = false;
        ZVUKSTOP = true;
        if (ZVUK)
            myChannel = zvuklyze.play(1, 9);
        else
            stage::stopSounds();
    };
    kit::ringWhile(jednotky.Bplay, [this] { return AKCE; });
    jednotky.Bplay.onTap = [this](auto&) {
        vynulovat();
        AKCE = true;
        zmena(0);
    };
    jednotky.Bstop.onTap = [this](auto&) { zastav(0); };
    jednotky.Bpause.onTap = [this](auto&) {
        if (SRAZKA) return;  // he falls or comes back
        const double ted = stage::milliseconds();
        if (AKCE) {
            ZASTAVIT_CAS += ted - ZNOVU_CAS;
            if (ZVUK) stage::stopSounds();
        } else {
            ZNOVU_CAS = ted;
            if (ZVUK) myChannel = zvuklyze.play(1, 9);
        }
        AKCE = !AKCE;
    };
}

// --- Settings

void Rovina::zastav(int druh) {
    if (druh != 0) vosk.MCtg.visible = false;
    vynulovat();
    AKCE = false;
    zmena(druh);
}

void Rovina::fcetiha() {
    const double p = tiha.hmotnost.podil();
    model.HMOTNOST = int(rounded(50 + 100 * p));
    model.FG = model.HMOTNOST * model.ZRYCH;
    kit::setReadout(tiha.text_m, "= " + std::to_string(model.HMOTNOST) + " kg");
    kit::setReadout(tiha.text_FG, "= " + model.formatuj(model.FG) + " N");
    MCfg.nastavDelku(model.ZRYCH * (200 + 200 * p) / 10);
}

void Rovina::soucinitel_odporu() {
    model.nastavOdpor(aero.drep.podil());
    kit::setReadout(aero.text_s, model.formatuj(model.S));
    kit::setReadout(aero.text_k, model.formatuj(model.K));
    if (!model.AERO) model.K = 0;
}

void Rovina::otoc(bool postoj) {
    MClyzar.otoc(postoj ? aero.drep.podil() : 0);
    kit::setReadout(aero.text_c, postoj ? model.formatuj(model.C) : "1.00");
}

void Rovina::vynulovat() {
    SRAZKA = POSRAZCE = KOULE = false;
    PADANI = ZNOVU_CAS = stage::milliseconds();
    ZASTAVIT_CAS = 0;
    model.vynuluj();
    krajina.MCmulda.visible = krajina.MCkoule.visible = false;
    jednotky.pisCas(0, "0.00");
    kit::setReadout(jednotky.text_draha, "= 0.00 m");
    for (const auto* cislo : {&jednotky.v1, &jednotky.v2, &jednotky.a}) cislo->pis("0.00");
    aero.pisRychlost("0.00");
    kit::setReadout(aero.text_f, "0.00 N");
    MCfa.x = MCpopisFA.x = MCfarovny.x = mimo;
    MCfarovny.nastavDelku(0);
    MCfa.nastavDelku(0);
    MCpopisFA.alpha = 0;  // wide screens show what lies there
    MCpodkladrovny.pen.clear();
    kit::setReadout(MCpopisFArovny.text_rovny, " = 0.00 N");
    stage::stopSounds();
}

void Rovina::zmena(int druh) {
    model.VKONST = false;
    tihove();
    fcetiha();
    model.F =
        model.VOSK ? rounded(std::lerp(nejmensiTreni, nejvetsiTreni, vosk.vosk.podil()), 2) : 0;
    soucinitel_odporu();
    otoc(true);
    ZVUKPLAY = false;
    ZVUKSTOP = true;
    if (druh == 1) MC_Y.y = MCsvisle.y;
    if (druh == 2) MC_X.x = MCvodorovne.x;

    const double sirka = SIRKA - (MC_X.x - MCvodorovne.x), vyska = VYSKA - (MC_Y.y - MCsvisle.y);
    model.nastavUhel(sirka, vyska);
    kit::setReadout(tiha.text_uhel, "= " + model.formatuj(-model.UHELS) + "°");
    const Point stred{(MC_X.x + MC_Y.x) / 2, (MC_X.y + MC_Y.y) / 2};
    MCsvah.moveTo(stred);
    MCsvah.rotation = model.UHELS + 45;
    krajina.umisti(stred, druh == 1 ? 1 : 2);

    model.nastavSily();
    if (model.VKONST) {
        model.RYCHLOST = rounded(1 + 20 * stage::random());
        KOULE = true;
        Item& koule = krajina.MCkoule;
        koule.visible = true;
        koule.rotation = model.UHELS;
        koule.setScale(0.5 + 0.5 * model.RYCHLOST / 20);
        koule.moveTo(MC_X.x + sirka + 20, MC_Y.y - MCsvisle.y + 20);
    }
    kit::setReadout(tiha.text_FN, "= " + model.formatuj(model.FN) + " N");
    kit::setReadout(tiha.text_F1, "= " + model.formatuj(model.F1) + " N");
    START_LYZAR = stred;
    MClyzar.moveTo(stred);
    kit::setReadout(vosk.text_f, model.formatujF());
    // While it holds him, f F_N is only the most that it could be.
    kit::setReadout(vosk.text_Ft, (model.stoji() ? "≤ " : "= ") + model.formatuj(model.FT) + " N");

    nakresliSipky();
    MClyzar.rotation = model.UHELS;
    const double vmax = model.mezniRychlost();
    jednotky.vmax1.kde->visible = jednotky.vmax2.kde->visible = model.AERO;
    jednotky.vmax1.pis(model.formatuj(vmax));
    jednotky.vmax2.pis(model.formatuj(3.6 * vmax));
    ftvetsif1();
    nakresliVyslednici("", model.F1 - model.FT);
}

void Rovina::prepniVosk() {
    model.VOSK = !model.VOSK;
    vosk.otevri(model.VOSK);
    for (Item* co : std::initializer_list<Item*>{&MCft, &MCftrovny, &MCpopisFTrovny})
        co->visible = model.VOSK;
    zastav(0);
}

void Rovina::ukazOdpor(bool ano) {
    for (Item* co : std::initializer_list<Item*>{&MCfa, &MCpopisFA, &MCfarovny, &MCpodkladrovny,
                                                 &MCpopisFArovny})
        co->visible = ano;
}

void Rovina::prepniAero() {
    vosk.MCtg.visible = false;
    model.AERO = !model.AERO;
    aero.otevri(model.AERO);
    ukazOdpor(model.AERO);
    vosk.MCcervene1.visible = vosk.MCcervene2.visible = !model.AERO;
    zastav(0);
}

void Rovina::napisTangentu(double fi) {
    vosk.text_tg.setText("tg(" + model.formatuj(stage::degrees(fi)) + "°) = " + model.formatujF());
    vosk.MCtg.visible = true;
    AKCE = true;
}

void Rovina::srovnejSvah() {
    const double fi = std::atan(model.F);
    MC_Y.y = MCsvisle.y + VYSKA - VYSKA * std::tan(fi);
    vynulovat();
    zmena(2);
    napisTangentu(fi);
}

void Rovina::srovnejTreni() {
    const double f = std::clamp(std::tan(-model.UHEL), nejmensiTreni, nejvetsiTreni);
    vosk.vosk.nastav(stage::share(f, nejmensiTreni, nejvetsiTreni));
    vynulovat();
    zmena(0);
    srovnejSvah();
}

// --- Forces

void Rovina::nastavSkupinu() {
    MCvektory.moveTo(MClyzar.x - 3 * std::sin(model.UHEL), MClyzar.y + 3 * std::cos(model.UHEL));
}

void Rovina::nakresliSipky() {
    const double alfa = -model.UHEL, c = std::cos(alfa), s = std::sin(alfa);
    const double meritko = (100.0 + (model.HMOTNOST - 50)) / 100;
    const double G = MCfg.delka(), D = G * s, N = G * c, T = N * model.F;
    nastavSkupinu();
    MCf1.nastavDelku(D);
    MCf2.nastavDelku(N);
    MCft.nastavDelku(model.stoji() ? D : naLyzari(T));
    MCft.moveTo(-3 * std::sin(model.UHEL), 3 * std::cos(model.UHEL));
    MCf1.rotation = 180 + model.UHELS;
    MCf2.rotation = 90 + model.UHELS;
    MCft.rotation = model.UHELS;

    // On a steep slope there is no room between the arrows and the windows at their right.
    const bool strmy = alfa > stage::radians(75);
    // On a gentle one F_G stands between the arrows, F_N beyond its own.
    const bool mirny = alfa < stage::radians(30);
    const double t = MCft.delka() / 3;
    // A heavy skier's arrows run off the screen, their letters stay on it: px at scale 1.
    const double dno = scena.height - MCvektory.y;
    const double zpetG = std::max(0.0, (0.75 * G - dno) / meritko + 10),
                 zpetN = std::max(0.0, (N / 2 - dno / c) / meritko + 42);
    // On a slope still gentler F_G has no room between the arrows, a heavy skier's sooner.
    const double vedleG = mirny && alfa < stage::radians(zpetG > 0 ? 21 : 16) ? -46 : 12;
    const struct {
        Item& popis;
        const char* sila;
        stage::Colour barva;
        Point vedle, strme;  // px from its place, at scale 1
        Point kde;
        double uhel;  // degrees
    } popisy[] = {
        {MCpopisG, "F_G", barvy::G, {vedleG, -30 - zpetG}, {-62, -56 - zpetG}, {0, 0.75 * G}, 0},
        {MCpopisFN,
         "F_N",
         barvy::FN,
         {6 - zpetN, mirny ? -42.0 : 7.0},
         {6 - zpetN, 4},
         {N / 2 * s, N / 2 * c},
         90 + model.UHELS},
        {MCpopisF1,
         "F_1",
         barvy::F1,
         {mirny ? -26.0 : -16.0, 7},
         {6, -36},
         {-D / 2 * c, D / 2 * s},
         model.UHELS},
        {MCpopisFT, "F_t", barvy::FT, {6, 7}, {18, -16}, {t * c, -t * s}, model.UHELS},
        {MCpopisFA, "F_a", barvy::FA, {odZad, 6}, {odZad, 6}, MCpopisFA.place(), model.UHELS}};
    for (const auto& p : popisy) {
        const Point posun = strmy ? p.strme : p.vedle;
        p.popis.art.clear();
        p.popis.art.add(stage::formula(p.sila, 26, p.barva), stage::at(posun));
        p.popis.setScale(meritko);
        p.popis.moveTo(p.kde);
        p.popis.rotation = p.uhel;
    }
    MCpopisF1.visible = D > 1;
    MCpopisFN.visible = N > 1;
    MCpopisFT.visible = model.VOSK && MCft.delka() > 1;
    MCf1.doplnObdelnik(-N - 2);
    MCf2.doplnObdelnik(D + 2);
    nakresliPruh();
}

// The bar's scale lays the downhill force over its whole length.
void Rovina::nakresliPruh() {
    constexpr double vyska = 24;
    MCf1rovny.nastavDelku(model.F1 > 0 ? celaSila : 0);
    MCf1rovny.rotation = 180;
    MCf1rovny.moveTo(OKRAJ + celaSila, MC_X.y + MC_X.height() + vyska / 2);
    MCpopisF1rovny.moveTo(545, MCf1rovny.y - 6);
    kit::setReadout(MCpopisF1rovny.text_rovny, tiha.text_F1.text());

    MCftrovny.y = MCf1rovny.y + vyska + 4;
    if (!model.VOSK) return;
    // What holds him is as large as what pulls him.
    const double podil = model.F1 > 0 ? stage::withoutDust(model.FT / model.F1) : 0;
    const double delka = celaSila * std::min(1.0, podil);
    MCftrovny.nastavDelku(delka);
    MCftrovny.x = celaSila - delka + OKRAJ;
    kit::setReadout(MCpopisFTrovny.text_rovny,
                    (model.stoji() ? tiha.text_F1 : vosk.text_Ft).text());
    MCpopisFTrovny.moveTo(1210 - 18 - MCpopisFTrovny.width(), MCftrovny.y + vyskaPopisu + 16);
}

void Rovina::ftvetsif1() {
    if (model.stoji()) {
        ukazOdpor(false);
        model.RYCHLOST = 0;
    } else if (model.AERO) {
        ukazOdpor(true);
        if (model.FA == 0) MCfarovny.x = mimo / 2;
    }
    MCfrovny.visible = MCpopisFrovny.visible = !model.stoji();
}

// Beside his upper body, up the slope; and in the bar's second row, before the friction.
void Rovina::nakresliOdpor() {
    const double alfa = -model.UHEL, c = std::cos(alfa), s = std::sin(alfa);
    const double A = model.FA * MCfg.delka() / model.FG;
    const double pul = MClyzar.ownHeight() / 2;
    MCfa.moveTo(START_LYZAR.x - pul * s + 20, START_LYZAR.y - pul * c - 20);
    MCfa.nastavDelku(naLyzari(A));
    MCfa.rotation = model.UHELS;
    MCpopisFA.alpha = MCfa.delka() > 0;
    MCpopisFA.moveTo(MCfa.x + MCfa.delka() / 3 * c, MCfa.y - MCfa.delka() / 3 * s);

    const double delka = model.F1 > 0 ? celaSila * model.FA / model.F1 : 0;
    const double treni = MCftrovny.visible ? MCftrovny.delka() : 0;
    MCfarovny.nastavDelku(delka);
    MCfarovny.moveTo(celaSila - treni - delka + OKRAJ, MCftrovny.y);
    MCpodkladrovny.pen.clear();
    MCpodkladrovny.pen.fill(barvy::FA, 0.15);
    MCpodkladrovny.pen.rect(MCfarovny.x, MCfarovny.y - 14, delka, 28).endFill();
    kit::setReadout(MCpopisFArovny.text_rovny, "= " + aero.text_f.text());
    MCpopisFArovny.moveTo((MCpopisFrovny.x + MCpopisFTrovny.x) / 2, MCpopisFrovny.y);
}

// What is left of the bar's second row, pointing down the slope.
void Rovina::nakresliVyslednici(const std::string& predpona, double R) {
    const bool zadna = model.stoji() || model.VKONST;
    double delka = celaSila;
    if (model.VOSK) delka -= MCftrovny.delka();
    if (MCfarovny.visible && model.AERO) delka -= MCfarovny.delka();
    if (zadna || model.F1 <= 0) delka = 0;
    delka = std::max(0.0, delka);
    MCfrovny.rotation = 180;
    MCfrovny.nastavDelku(delka);
    MCfrovny.moveTo(delka + OKRAJ, MCftrovny.y);
    MCpopisFrovny.moveTo(OKRAJ, MCftrovny.y + vyskaPopisu + 16);
    MCpopisFrovny.pis(zadna ? "= 0.00 N" : predpona + model.formatuj(R) + " N");
}

void Rovina::vypocet_v() {
    model.vypocet_v();
    if (model.AERO) {
        ftvetsif1();
        aero.pisRychlost(model.formatuj(model.RYCHLOST));
        kit::setReadout(aero.text_f, model.formatuj(model.FA) + " N");
        if (!model.stoji()) nakresliOdpor();
    }
    const double R = model.vyslednice();
    nakresliVyslednici("= ", R);

    const std::string rychlost = model.formatuj(model.RYCHLOST);
    kit::setReadout(jednotky.text_draha, model.stoji() && !model.AERO
                                             ? "= 0.00 m"
                                             : "= " + model.formatuj(model.DRAHA) + " m");
    jednotky.v1.pis(rychlost);
    jednotky.v2.pis(model.formatuj(3.6 * stage::number(rychlost)));
    jednotky.a.pis(model.stoji() || model.VKONST ? "0.00" : model.formatuj(R / model.HMOTNOST));
}

// --- Frame by frame

void Rovina::akceKresleni() {
    if (KOULE) {
        if (!krajina.prijelaKoule(pxNaSnimek * model.RYCHLOST, MClyzar.x)) return;
        KOULE = false;
        START_LYZAR = START_LYZAR - krajina.poSvahu(krajina.MCkoule.ownWidth() / 2);
        MClyzar.moveTo(START_LYZAR);
        nastavSkupinu();
    } else if (AKCE) {
        const double ted = stage::milliseconds();
        model.CAS = rounded((ted - ZNOVU_CAS + ZASTAVIT_CAS) / 10) / 100;
        jednotky.pisCas(model.CAS, model.formatuj(model.CAS));
        vypocet_v();
        jizda();
    } else if (SRAZKA) {
        POSRAZCE ? navrat() : pad();
    }
}

void Rovina::jizda() {
    const double v = model.RYCHLOST, u = pxNaSnimek * v;
    myChannel.setVolume(hlasitost());
    if (krajina.MCkoule.visible) krajina.rozprskniKouli();
    poskoc(u);
    krajina.posun(u, MC_X.place());

    Item& mulda = krajina.MCmulda;
    const bool posledni = krajina.SNEHULAK > 98;
    if (v > MAXV || posledni) {
        mulda.visible = posledni || rounded(10 * stage::random()) == 2;
        if (mulda.visible) mulda.moveTo(START_LYZAR);
    }
    if (mulda.visible) {
        if (mulda.x > MClyzar.x - 90 * std::cos(model.UHEL) || mulda.y < MClyzar.y) {
            SRAZKA = true;
            AKCE = false;
            PADANI = stage::milliseconds();
            ztichni();
        }
        mulda.moveTo(mulda.place() + krajina.poSvahu(20));
    }
    krajina.posunMraky(u);
}

void Rovina::ztichni() {
    stage::stopSounds();
    ZVUKPLAY = false;
    ZVUKSTOP = true;
}

double Rovina::hlasitost() const {
    return std::min(1.0, rounded(model.RYCHLOST / (MAXV - 5), 2) + 0.05);
}

void Rovina::hrajLyze(int krat) {
    myChannel = zvuklyze.play(hlasitost(), krat);
    ZVUKPLAY = true;
}

// He judders, faster and higher with his speed; now and then the skis are silent for a moment.
void Rovina::poskoc(double u) {
    const double interval = rounded(3 * (300 - u) / 300) + 1;
    if (++KDY < std::max(1.0, interval)) return;
    KDY = 0;
    if (NAHORU) {
        MClyzar.y -= 0.5 + u * 6 / 300;
        if (ZVUK && !ZVUKPLAY) hrajLyze(9);
        if (ZVUK && ZVUKSTOP) hrajLyze(99);
    } else {
        MClyzar.y = START_LYZAR.y;
        if (ZVUK && ZVUKPLAY) {
            ZVUKSTOP = std::floor(5 * stage::random()) == 2;
            if (ZVUKSTOP) stage::stopSounds();
        }
    }
    NAHORU = !NAHORU;
}

// Thrown forward over the mogul, he falls ever faster.
void Rovina::pad() {
    const double doba = (stage::milliseconds() - PADANI) / 1000;
    MClyzar.moveTo(MClyzar.place() - stage::polar(20, -model.UHEL));
    MClyzar.y += model.ZRYCH * doba;
    MClyzar.rotation -= 10;
    MClyzar.vykloub();
    MClyzar.mavni();
    krajina.zmenMuldu(-5, 5);
    if (MClyzar.y > CELAVYSKA + MClyzar.height() || MClyzar.x < -MClyzar.width()) {
        POSRAZCE = true;
        MClyzar.rotation = model.UHELS;
        otoc(true);
        MClyzar.moveTo(START_LYZAR + krajina.poSvahu(CELASIRKA - START_LYZAR.x));
    }
}

void Rovina::navrat() {
    MClyzar.moveTo(MClyzar.place() - krajina.poSvahu(pxNaSnimek * model.RYCHLOST));
    if (MClyzar.x > START_LYZAR.x && MClyzar.y < START_LYZAR.y) return;
    vynulovat();
    zmena(0);
    krajina.MCmulda.visible = false;
}

const stage::Registration here = stage::simulation<Rovina>("mech_rovina");

}  // namespace
}  // namespace mech_rovina
