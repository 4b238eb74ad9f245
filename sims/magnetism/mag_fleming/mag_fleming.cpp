// The force on a conductor with current: it hangs as a swing between the poles of a horseshoe
// magnet and is thrown out of it, or into it.
#include <vector>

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

enum Stav { nacteni = 1, smer1, smer2 };  // the current's direction

constexpr double prirustek = 1.0 / 24;                             // s
constexpr double rychlostZapinani = 30, rychlostVychylovani = 60;  // pictures a second
constexpr int vlevo = 2;                                           // the swing's last picture there
constexpr int krouzkyDo = KONEC - 8;  // further right the rings turn no more

class Fleming : public stage::Module {
public:
    Fleming();
    void vyberJazyk(const std::string& code) override;

private:
    void postavOvladani();
    void postavSipky();

    void zapinani();
    void vypinani();
    void vychylovani();
    void ukazHoupacku(int obrazek);

    void otocMagnet();
    void zmenBarvu();
    void otocProud();
    void nastavMagnet();
    void nastavProud();
    void nastavSilu();
    void napoveda(int stupen);

    bool magnetModry = true;                         // its colours
    bool MAGNET = false;                             // it is turned over
    bool DOPRAVA = true;                             // the force points to the right
    bool UKAZAT = false;                             // the arrows are shown
    bool ZAPNUTO = false;                            // the lever closes
    bool VYPNUTO = true;                             // it does not open
    int SMER = 0;                                    // of the swing: 1 out, -1 back, 0 held
    double casZapinani = 0, casVychylovani = STRED;  // the lever's picture and the swing's

    // From back to front.
    Film& stojan = add<Film>("stojan", 2, kresliStojan, false);
    Film& MCkrouzekZa = add<Film>("MCkrouzekZa", KONEC, kresliKrouzek, false);
    Film& MCcivkaZa = add<Film>("MCcivkaZa", KONEC, kresliZaves, false);
    Film& MCpodkovaBarva = add<Film>("MCpodkovaBarva", 2, kresliPodkovu, false);
    Film& MCmagnet = add<Film>("MCmagnet", 4, kresliPoly, false);
    Film& MCspirala = add<Film>("MCspirala", KONEC, kresliVodic, false);
    Film& MCcivkaPred = add<Film>("MCcivkaPred", KONEC, kresliZaves, false);
    Film& MCkrouzekPred = add<Film>("MCkrouzekPred", KONEC, kresliKrouzek, false);
    Film& MCrucicka = add<Film>("MCrucicka", KONEC, kresliRucicku, false);
    Film& MCpacka = add<Film>("MCpacka", packaCELKEM, kresliPacku, false);
    Item &MCmodry1 = add("MCmodry1"), &MCcerveny1 = add("MCcerveny1"), &MCmodry2 = add("MCmodry2"),
         &MCcerveny2 = add("MCcerveny2");
    Item &MCindukceD = add("MCindukceD"), &MCindukceT = add("MCindukceT");
    Item &MCproudB = add("MCproudB"), &MCproudF = add("MCproudF");
    Item &MCsilaR = add("MCsilaR"), &MCsilaL = add("MCsilaL");
    std::vector<Item*> pismena;          // of the arrows: B, I, F
    Item& MChelp_en = add("MChelp_en");  // the rule in words, beside the arrows
    Item& MChelp_cz = add("MChelp_cz");  // the arrows alone
    Item &MCprst1 = add("MCprst1"), &MCprst2 = add("MCprst2");
    Film& bMagnet = add<Film>("bMagnet", 2, kresliBarvy, false);
    stage::Button* Bhelp[3] = {};  // they lead to the rule, the arrows alone, neither

    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (ZAPNUTO) zapinani();
                                       if (!VYPNUTO) vypinani();
                                       if (SMER != 0) vychylovani();
                                   }};
};

Fleming::Fleming() : Module({640, 400}, smer2) {
    kit::room(*this, 296);
    kit::shadow(*this, {90, 314}, 96);    // of the stand
    kit::shadow(*this, {203, 349}, 194);  // of the magnet
    kit::shadow(*this, {523, 331}, 146);  // of the source
    akceKresleni.start();
    for (Film* vzadu : {&MCkrouzekZa, &MCcivkaZa}) vzadu->moveTo(vHloubce(zadniKonec));
    for (Film* vpredu : {&MCkrouzekPred, &MCcivkaPred}) vpredu->moveTo(vHloubce(predniKonec));
    ukazHoupacku(STRED);
    for (Item* houpacka : {&MCspirala, &MCcivkaPred, &MCkrouzekPred, &MCrucicka})
        houpacka->finger = stage::Finger::through;

    MCmagnet.handCursor = true;
    MCmagnet.onTap = [this](auto&) { otocMagnet(); };
    postavSipky();
    postavOvladani();

    const auto poly = [this](bool prvni) {
        MCmodry1.visible = MCcerveny1.visible = prvni;
        MCmodry2.visible = MCcerveny2.visible = !prvni;
        stojan.goTo(prvni ? 1 : 2);
    };
    rule(smer1, [poly] { poly(true); });
    rule(smer2, [poly] { poly(false); });
    goTo(smer1);
    napoveda(0);
}

// --- One frame

void Fleming::zapinani() {
    casZapinani += rychlostZapinani * prirustek;
    const int obrazek = int(stage::rounded(casZapinani)) + 1;
    if (obrazek >= KONTAKT) SMER = 1;  // also when it was closed already
    ZAPNUTO = obrazek <= packaCELKEM;
    if (ZAPNUTO) MCpacka.goTo(obrazek);
}

void Fleming::vypinani() {
    casZapinani -= rychlostZapinani * prirustek;
    const int obrazek = int(stage::rounded(casZapinani)) - 1;
    VYPNUTO = obrazek < 0;
    if (VYPNUTO) return;
    if (obrazek < KONTAKT) SMER = -1;
    MCpacka.goTo(obrazek);
}

// The swing stays on the side where the force throws it.
void Fleming::vychylovani() {
    const double krok = rychlostVychylovani * prirustek * SMER;
    casVychylovani += DOPRAVA ? krok : -krok;
    const int od = DOPRAVA ? STRED : vlevo, po = DOPRAVA ? KONEC : STRED;
    int obrazek = int(stage::rounded(casVychylovani));
    if (obrazek < od || obrazek > po || obrazek == STRED)
        casVychylovani = obrazek = std::clamp(obrazek, od, po);
    ukazHoupacku(obrazek);
}

void Fleming::ukazHoupacku(int obrazek) {
    for (Film* dil : {&MCrucicka, &MCcivkaPred, &MCcivkaZa, &MCspirala}) dil->goTo(obrazek);
    if (obrazek > krouzkyDo) return;
    MCkrouzekPred.goTo(obrazek);
    MCkrouzekZa.goTo(obrazek);
}

// --- What the user turns

void Fleming::otocMagnet() {
    MCprst1.visible = false;
    DOPRAVA = !DOPRAVA;
    MAGNET = !MAGNET;
    MCmagnet.goTo(1 + MAGNET + 2 * !magnetModry);
    nastavMagnet();
    nastavSilu();
}

void Fleming::zmenBarvu() {
    magnetModry = !magnetModry;
    MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
    bMagnet.goTo(magnetModry ? 1 : 2);
    MCmagnet.goTo(1 + MAGNET + 2 * !magnetModry);
}

void Fleming::otocProud() {
    MCprst2.visible = false;
    goTo(frame() == smer1 ? smer2 : smer1);
    DOPRAVA = !DOPRAVA;
    nastavProud();
    nastavSilu();
}

void Fleming::nastavMagnet() {
    MCindukceT.visible = UKAZAT && MAGNET;
    MCindukceD.visible = UKAZAT && !MAGNET;
}

void Fleming::nastavProud() {
    MCproudB.visible = UKAZAT && frame() == smer1;
    MCproudF.visible = UKAZAT && frame() == smer2;
}

void Fleming::nastavSilu() {
    MCsilaR.visible = UKAZAT && DOPRAVA;
    MCsilaL.visible = UKAZAT && !DOPRAVA;
    // The field's arrow stands where the conductor does not swing to.
    for (Item* indukce : {&MCindukceD, &MCindukceT}) indukce->x = DOPRAVA ? -114 : 0;
}

// 0: none, 1: the arrows with their letters and the rule, 2: the arrows alone, for the class to
// name. The button that is seen leads on.
void Fleming::napoveda(int stupen) {
    UKAZAT = stupen != 0;
    MChelp_en.visible = stupen == 1;
    MChelp_cz.visible = stupen == 2;
    for (Item* pismeno : pismena) pismeno->visible = stupen == 1;
    for (int i = 0; i < 3; ++i) Bhelp[i]->visible = i == stupen;
    nastavMagnet();
    nastavProud();
    nastavSilu();
}

// --- Arrows and controls

// The force is I x B: a current away from us in a field that points up pushes to the right.
void Fleming::postavSipky() {
    const struct {
        Item& sipka;
        Point od, po;
        stage::Colour barva;
        const char* znacka;
        Point kde;
    } sipky[] = {{MCindukceD, {318, 296}, {318, 228}, palette::field, "vec{B}", {342, 262}},
                 {MCindukceT, {318, 228}, {318, 296}, palette::field, "vec{B}", {342, 262}},
                 {MCproudB, {232, 302}, {302, 254}, palette::current, "I", {218, 312}},
                 {MCproudF, {302, 254}, {232, 302}, palette::current, "I", {218, 312}},
                 {MCsilaR, {267, 278}, {392, 278}, palette::force, "vec{F}", {408, 278}},
                 {MCsilaL, {267, 278}, {172, 278}, palette::force, "vec{F}", {146, 298}}};
    for (const auto& s : sipky) {
        // A white rim and a white ground part them from the magnet.
        for (const Point& rim : {Point{-1.5, 0}, {1.5, 0}, {0, -1.5}, {0, 1.5}})
            kit::arrow(s.sipka.art, s.od + rim, s.po + rim, 0xFFFFFF, 5);
        kit::arrow(s.sipka.art, s.od, s.po, s.barva, 4.5);
        Item& pismeno = s.sipka.add("pismeno");
        pismena.push_back(&pismeno);
        pismeno.art.fill(0xFFFFFF).circle(s.kde, 15).endFill();
        pismeno.art.addCentred(stage::formula(s.znacka, 20, s.barva), s.kde);
        s.sipka.finger = stage::Finger::through;
    }
}

void Fleming::postavOvladani() {
    const struct {
        Item& pol;
        Point kde;
        bool plus;
    } poly[] = {{MCmodry1, pravyPol, false},
                {MCcerveny1, levyPol, true},
                {MCcerveny2, pravyPol, true},
                {MCmodry2, levyPol, false}};
    for (const auto& p : poly) {
        kresliPol(p.pol.art, p.plus);
        kit::tapSign(p.pol.art, p.pol.art.bounds());
        p.pol.moveTo(p.kde);
        p.pol.handCursor = true;
        p.pol.onTap = [this](auto&) { otocProud(); };
    }

    MCprst1.moveTo(142, 318);
    MCprst1.onTap = [this](auto&) { otocMagnet(); };
    MCprst2.moveTo(levyPol - Point{2, 0});
    MCprst2.rotation = 90;
    MCprst2.onTap = [this](auto&) { otocProud(); };
    for (Item* prst : {&MCprst1, &MCprst2}) {
        kit::pointingHand(prst->art, 60);
        prst->handCursor = true;
    }

    kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 428, 346).onTap = [this](auto&) {
        ZAPNUTO = VYPNUTO = true;
        SMER = 0;
        MCprst1.visible = MCprst2.visible = false;
    };
    kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 480, 346).onTap = [this](auto&) {
        ZAPNUTO = VYPNUTO = false;
        SMER = 0;
    };
    bMagnet.moveTo(532, 346);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) { zmenBarvu(); };

    // The rule: first in words, then in arrows, then away with it.
    constexpr const char* jmena[] = {"Bhelp_en", "Bhelp_cz", "Bhelp_0"};
    for (int i = 0; i < 3; ++i) {
        Bhelp[i] = &kit::addRoundButton(*this, jmena[i], palette::accent,
                                        i < 2 ? kit::theorySign : kit::closeSign, 584, 346);
        Bhelp[i]->onTap = [this, i](auto&) { napoveda((i + 1) % 3); };
    }
}

// The words to the arrows, where there are some; in other languages the arrows say it.
void Fleming::vyberJazyk(const std::string& code) {
    const struct {
        const char *jazyk, *slova;
    } pravidla[] = {
        {"en",
         "<b>Left-hand rule</b><br>Fingers along the <font color='#B07E00'>current</font>, the "
         "<font color='#3C6E9F'>field</font> runs into the palm: the thumb shows the "
         "<font color='#D64541'>force</font>."},
        {"cz",
         "<b>Pravidlo levé ruky</b><br>Prsty míří po <font color='#B07E00'>proudu</font>, "
         "<font color='#3C6E9F'>pole</font> vstupuje do dlaně: palec ukáže "
         "<font color='#D64541'>sílu</font>."}};
    for (const auto& p : pravidla) {
        if (p.jazyk != code) continue;
        kit::card(MChelp_en.art, {418, 10, 190, 84});  // between the leads and the strip
        stage::layout(stage::readMarkup(p.slova, {.size = 14, .colour = palette::ink}), 172)
            .draw(MChelp_en.art, {427, 16});
        MChelp_en.finger = stage::Finger::through;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Fleming>("mag_fleming");

}  // namespace mag_fleming
