// Doped silicon: a few foreign atoms with an electron more, or one less, make it a semiconductor of
// type N or P. It is seen as cells in space, and as the flat drawing that stands for the crystal.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/common/diamond_cell.h"
#include "sims/electricity/common/silicon_lattice.h"
#include "sims/electricity/pol_polovodice/cell.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace pol_polovodice {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr Point stred{320, 200};  // px: of both pictures

// --- Foreign atoms in the flat lattice

constexpr double polomerAtomM = kit::SiliconLattice::polomerAtom;
constexpr std::array donory{"[As]", "[P]", "[Sb]"};             // five outer electrons
constexpr std::array akceptory{"[B]", "[Al]", "[Ga]", "[In]"};  // three

void kresliPrvek(stage::Drawing& art, const char* znacka, stage::Colour barva) {
    kit::ball(art, 0, 0, polomerAtomM, barva);
    const double sirka = stage::formulaWidth(znacka, 15);
    art.add(stage::formula(znacka, 15, 0xFFFFFF), stage::at(-sirka / 2, -9));
}
void kresliDonor(stage::Drawing& art, int snimek) {
    kresliPrvek(art, donory[snimek - 1], 0xC2189B);
}
void kresliAkceptor(stage::Drawing& art, int snimek) {
    kresliPrvek(art, akceptory[snimek - 1], 0xD12B2B);
}

// The electron for which there is no bond.
void kresliPatyElektron(stage::Drawing& art) {
    kit::ball(art, 0, 0, 7.5, 0xF04CC8);
    art.line(1.8, 0xFFFFFF).moveTo(-3.5, 0).lineTo(3.5, 0).noLine();
}

struct Dopant {
    int atom;
    int elektron;  // the one that an acceptor lacks
    bool nahore;   // its fifth electron stands above the atom, not below it

    stage::Film *MCpolovodicN = nullptr, *MCpolovodicP = nullptr;
    Item* MCelektron4 = nullptr;
};

// --- Scene

enum Obrazovka { s0 = 2, bunka, mrizka };

class Polovodice : public stage::Module {
public:
    Polovodice();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void spolecneNastaveni();
    void vytvorAtomy();
    void postavTlacitka();
    void postavOtaceni();

    void tlacitkoKlikDalsi();
    void tlacitkoKlikPolovodice();
    void napisDruh();

    void nastaveniBunka();
    void nastavPNBunka();
    void zmenaPohledu();
    void sortZnacky();
    void otocBunky(double oX, double oZ);
    void tlacitkoKlikReload();

    void nastaveniMrizka();
    void nastavPNMrizka();
    void otoc();

    kit::LanguageRoute jazyk{*this, {"semiconductorN", "semiconductorP", "silicon"}, "s0"};
    Nastaveni globalniNevlastni;
    Item& MCatomy = add("MCatomy");
    Item& dopanty = add("dopanty");  // the foreign atoms, over the dimmed cells
    std::vector<CnevlastniBunka*> bunky;

    kit::SiliconLattice atomy{MCatomy};
    std::array<Dopant, 4> atomyPN{{{1, 1, false}, {8, 1, false}, {11, 3, true}, {17, 1, false}}};
    int druhAtomN = 0, druhAtomP = 0;  // the elements that are shown next

    Item& MCukazovatko = add("MCukazovatko");
    kit::ViewHandle otaceni{MCukazovatko, atomy.otoceniX, atomy.otoceniZ, atomy.handle(), [this] {
                                atomy.vypocitejodstupy();
                                otoc();
                            }};
    stage::Button* buttonPolovodice = nullptr;
    stage::EveryFrame akceKresleni{*this, [this] { otoc(); }};
};

Polovodice::Polovodice() : Module(scena, mrizka) {
    kit::darkRoom(*this);
    MCatomy.moveTo(stred);
    MCatomy.finger = stage::Finger::through;
    hold(MCatomy, bunka, mrizka);
    dopanty.moveTo(stred);
    dopanty.finger = stage::Finger::through;
    hold(dopanty, bunka, bunka);
    vytvorAtomy();
    kit::drawViewSign(MCukazovatko.art, 21);
    hold(MCukazovatko, mrizka, mrizka);
    postavTlacitka();
    postavOtaceni();

    label(s0, "s0");
    label(bunka, "bunka");
    label(mrizka, "mrizka");
    rule(s0, [this] {
        spolecneNastaveni();
        goTo(bunka);
    });
    rule(bunka, [this] { nastaveniBunka(); });
    rule(mrizka, [this] { nastaveniMrizka(); });
}

void Polovodice::postavTlacitka() {
    constexpr double sirka = 200, vyska = 40;
    buttonPolovodice = &add<stage::Button>("buttonPolovodice", "", sirka, vyska);
    buttonPolovodice->moveTo(scena.width - velikosti.gap - sirka,
                             scena.height - velikosti.gap - vyska);
    buttonPolovodice->onTap = [this](auto&) { tlacitkoKlikPolovodice(); };
    hold(*buttonPolovodice, bunka, mrizka);

    const double krok = velikosti.runButton + velikosti.gap;
    for (const bool vpred : {false, true}) {
        auto& sipka = kit::addArrowButton(*this, vpred ? "MCnext" : "MCprevious", vpred,
                                          velikosti.gap + (vpred ? krok : 0), velikosti.gap);
        sipka.onTap = [this](auto&) { tlacitkoKlikDalsi(); };
        hold(sipka, bunka, mrizka);
    }
}

// An arrow to each side, and the way back in their middle.
void Polovodice::postavOtaceni() {
    constexpr double velikost = 38, krok = 5;  // px, degrees
    constexpr double roztec = 41;              // px from one button's middle to the next
    const double odKraje = velikosti.gap + velikost / 2 + roztec;
    const Point prostredek{odKraje, scena.height - odKraje};
    const struct {
        const char* jmeno;
        Point smer;
        double oX, oZ;  // degrees
    } sipky[] = {{"MCtop", {0, -1}, -krok, 0},
                 {"MCdown", {0, 1}, krok, 0},
                 {"MCleft", {-1, 0}, 0, krok},
                 {"MCright", {1, 0}, 0, -krok}};
    for (const auto& s : sipky) {
        const Point roh = prostredek + s.smer * roztec - Point{velikost / 2, velikost / 2};
        const auto znak = [smer = s.smer](stage::Drawing& art) {
            const Point stranou{-smer.y, smer.x};
            art.fill(0xFFFFFF);
            art.polygon({smer * 0.55, smer * -0.35 + stranou * 0.5, smer * -0.35 - stranou * 0.5});
            art.endFill();
        };
        auto& sipka =
            kit::addRoundButton(*this, s.jmeno, palette::accent, znak, roh.x, roh.y, velikost);
        sipka.onTap = [this, oX = s.oX, oZ = s.oZ](auto&) { otocBunky(oX, oZ); };
        hold(sipka, bunka, bunka);
    }
    auto& tlacitkoReload =
        kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, prostredek.x - velikost / 2,
                          prostredek.y - velikost / 2, velikost);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };
    hold(tlacitkoReload, bunka, bunka);
}

void Polovodice::spolecneNastaveni() {
    const std::vector<std::string> nazvy{jazyk["semiconductorN"], jazyk["semiconductorP"],
                                         jazyk["silicon"]};
    buttonPolovodice->setFormat(
        stage::fitting(nazvy, {.size = velikosti.readout, .colour = palette::ink}, 184));
    napisDruh();
}

void Polovodice::vytvorAtomy() {
    for (int k = 0; k < 8; ++k) {
        bunky.push_back(
            &MCatomy.add<CnevlastniBunka>("bunky" + std::to_string(k), k, globalniNevlastni));
    }
    for (int i = 0; i < kit::SiliconLattice::pocetAtomu; ++i) atomy.addAtom();
    for (Dopant& d : atomyPN) {
        auto& atom = *atomy.atomy[d.atom];
        d.MCpolovodicN =
            &atom.MCatom.add<stage::Film>("MCpolovodicN", int(donory.size()), kresliDonor, false);
        d.MCpolovodicP = &atom.MCatom.add<stage::Film>("MCpolovodicP", int(akceptory.size()),
                                                       kresliAkceptor, false);
        d.MCelektron4 = &(d.nahore ? atom.MCnad : atom.MCpod).add("MCelektron4");
        kresliPatyElektron(d.MCelektron4->art);
    }
}

void Polovodice::tlacitkoKlikDalsi() {
    akceKresleni.stop();
    goTo(frame() == bunka ? mrizka : bunka);
}

void Polovodice::tlacitkoKlikPolovodice() {
    Druh& druh = globalniNevlastni.POLOVODIC;
    druh = druh == typN ? typP : druh == typP ? kremik : typN;
    napisDruh();
    if (frame() == bunka) nastavPNBunka();
    if (frame() == mrizka) nastavPNMrizka();
}

void Polovodice::napisDruh() {
    const Druh druh = globalniNevlastni.POLOVODIC;
    const char* klic = druh == typN   ? "semiconductorN"
                       : druh == typP ? "semiconductorP"
                                      : "silicon";
    buttonPolovodice->setLabel(jazyk[klic] + " ");
}

// --- Cells

void Polovodice::nastaveniBunka() {
    for (auto* atom : atomy.atomy) atom->visible = false;
    MCatomy.pen.clear();  // nor the crystal around them
    for (auto* b : bunky) b->visible = true;
    nastavPNBunka();
}

void Polovodice::nastavPNBunka() {
    for (auto* b : bunky) b->obarvi();
    zmenaPohledu();
}

void Polovodice::zmenaPohledu() {
    for (auto* b : bunky) b->zmenaPohledu();
    sortZnacky();
}

// The nearest cell lies on top, and what is farther back pales.
void Polovodice::sortZnacky() {
    constexpr double dohled = 260;    // px of depth that leave a third of the light
    constexpr double stlumeni = 0.5;  // so that foreign atoms stand out
    const kit::View pohled{.otoceniX = globalniNevlastni.otoceniX,
                           .otoceniZ = globalniNevlastni.otoceniZ};
    std::vector<Item*> odNejvzdalenejsi(bunky.begin(), bunky.end());
    const auto hloubka = [&pohled](Item* item) {
        return pohled.turned(static_cast<CnevlastniBunka*>(item)->stred).z;
    };
    std::stable_sort(odNejvzdalenejsi.begin(), odNejvzdalenejsi.end(),
                     [&hloubka](Item* a, Item* b) { return hloubka(a) > hloubka(b); });
    MCatomy.setOrder(odNejvzdalenejsi);
    const double nejblizsi = hloubka(odNejvzdalenejsi.back());
    const bool cisty = globalniNevlastni.POLOVODIC == kremik;
    dopanty.pen.clear();
    for (Item* b : odNejvzdalenejsi) {
        const double svetlo = std::exp((nejblizsi - hloubka(b)) / dohled);
        b->colour = kit::diamond::farBack(cisty ? svetlo : stlumeni * svetlo);
        if (!cisty) static_cast<CnevlastniBunka*>(b)->zvyrazniDopant(dopanty.pen);
    }
}

void Polovodice::otocBunky(double oX, double oZ) {
    globalniNevlastni.otoceniX = std::fmod(globalniNevlastni.otoceniX + oX, 360);
    globalniNevlastni.otoceniZ = std::fmod(globalniNevlastni.otoceniZ + oZ, 360);
    zmenaPohledu();
}

void Polovodice::tlacitkoKlikReload() {
    globalniNevlastni.otoceniX = Nastaveni::otoceniX0;
    globalniNevlastni.otoceniZ = Nastaveni::otoceniZ0;
    zmenaPohledu();
}

// --- Flat lattice

void Polovodice::nastaveniMrizka() {
    for (auto* b : bunky) b->visible = false;
    for (auto* atom : atomy.atomy) atom->visible = true;
    nastavPNMrizka();
    atomy.vypocitejodstupy();
    otoc();
    akceKresleni.start();
}

// Each time another element takes its turn.
void Polovodice::nastavPNMrizka() {
    const bool N = globalniNevlastni.POLOVODIC == typN, P = globalniNevlastni.POLOVODIC == typP;
    for (Dopant& d : atomyPN) {
        d.MCpolovodicN->visible = N;
        d.MCpolovodicP->visible = P;
        if (N) d.MCpolovodicN->goTo(druhAtomN + 1);
        if (P) d.MCpolovodicP->goTo(druhAtomP + 1);
        d.MCelektron4->visible = N;
        auto& vazebni = *atomy.atomy[d.atom]->elektrony[d.elektron];
        vazebni.MCelektron.visible = !P;
        vazebni.MCdira.visible = P;
    }
    if (N) druhAtomN = (druhAtomN + 1) % int(donory.size());
    if (P) druhAtomP = (druhAtomP + 1) % int(akceptory.size());
}

// The atoms tremble; a donor's fifth electron stands out between two bonds.
void Polovodice::otoc() {
    atomy.otoc();
    if (globalniNevlastni.POLOVODIC != typN) return;
    const kit::View pohled{.otoceniX = atomy.otoceniX, .otoceniZ = atomy.otoceniZ};
    const double q = polomerAtomM / std::sqrt(2.0);
    for (const Dopant& d : atomyPN) {
        const Point okraj = pohled.image(d.nahore ? kit::Point3{-q, q, 0} : kit::Point3{q, -q, 0});
        const Point konec = okraj * 4;
        auto& atom = *atomy.atomy[d.atom];
        (d.nahore ? atom.MCnad : atom.MCpod).pen.moveTo(okraj).lineTo(konec);
        d.MCelektron4->moveTo(konec);
    }
}

const stage::Registration here = stage::simulation<Polovodice>("pol_polovodice");

}  // namespace
}  // namespace pol_polovodice
