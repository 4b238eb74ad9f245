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
#include "stage/stage.h"

namespace pol_polovodice {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point middle{320, 200};  // px: of both pictures

// --- Foreign atoms in the flat lattice

constexpr double polomerAtomM = kit::SiliconLattice::polomerAtom;
constexpr std::array donors{"[As]", "[P]", "[Sb]"};             // five outer electrons
constexpr std::array acceptors{"[B]", "[Al]", "[Ga]", "[In]"};  // three

void drawElement(stage::Drawing& art, const char* symbol, stage::Colour colour) {
    kit::ball(art, 0, 0, polomerAtomM, colour);
    const double width = stage::formulaWidth(symbol, 15);
    art.add(stage::formula(symbol, 15, 0xFFFFFF), stage::at(-width / 2, -9));
}
void drawDonor(stage::Drawing& art, int frame) { drawElement(art, donors[frame - 1], 0xC2189B); }
void drawAcceptor(stage::Drawing& art, int frame) {
    drawElement(art, acceptors[frame - 1], 0xD12B2B);
}

// The electron for which there is no bond.
void drawFifthElectron(stage::Drawing& art) {
    kit::ball(art, 0, 0, 7.5, 0xF04CC8);
    kit::sign(art, {}, 3.5, false, {.width = 1.8, .colour = 0xFFFFFF});
}

struct Dopant {
    int atom;
    int electron;  // the one that an acceptor lacks
    bool isAbove;  // its fifth electron stands above the atom, not below it

    // The atom as a donor, as an acceptor; the donor's fifth electron.
    stage::Film *MCpolovodicN = nullptr, *MCpolovodicP = nullptr;
    Item* MCelektron4 = nullptr;
};

// --- Scene

enum Screen { s0 = 2, cells, lattice };  // frames; at s0 the language is known

class Semiconductors : public stage::Module {
public:
    Semiconductors();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void spolecneNastaveni();  // once the language is known
    void vytvorAtomy();
    void addButtons();
    void addTurnButtons();

    void tlacitkoKlikDalsi();       // the other picture
    void tlacitkoKlikPolovodice();  // the next kind
    void showKind();

    void nastaveniBunka();  // shows the cells
    void nastavPNBunka();   // as the present kind
    void zmenaPohledu();    // the cells have been turned
    void sortZnacky();      // the nearest one on top
    void turnCells(double aboutX, double aboutZ);
    void tlacitkoKlikReload();  // back to the first view

    void nastaveniMrizka();  // shows the flat lattice
    void nastavPNMrizka();   // as the present kind
    void otoc();             // a frame
    void showFifthElectrons();

    kit::LanguageRoute language{*this, {"semiconductorN", "semiconductorP", "silicon"}, "s0"};
    Settings globalniNevlastni;  // both pictures follow it
    Item& MCatomy = add("MCatomy");
    Item& dopants = add("dopants");       // the foreign atoms, over the dimmed cells
    std::vector<CnevlastniBunka*> bunky;  // the cells

    kit::SiliconLattice flatLattice{MCatomy};
    // The foreign atoms.
    std::array<Dopant, 4> atomyPN{{{1, 1, false}, {8, 1, false}, {11, 3, true}, {17, 1, false}}};
    int druhAtomN = 0, druhAtomP = 0;  // the elements that are shown next

    Item& MCukazovatko = add("MCukazovatko");  // the handle that turns the flat lattice
    kit::ViewHandle viewHandle{MCukazovatko, flatLattice.otoceniX, flatLattice.otoceniZ,
                               flatLattice.handle(), [this] {
                                   flatLattice.vypocitejodstupy();
                                   showFifthElectrons();
                               }};
    stage::Button* buttonPolovodice = nullptr;  // says the kind, and chooses the next one
    stage::EveryFrame akceKresleni{*this, [this] { otoc(); }};
};

Semiconductors::Semiconductors() : Module(sceneSize, lattice) {
    kit::darkRoom(*this);
    MCatomy.moveTo(middle);
    MCatomy.finger = stage::Finger::through;
    hold(MCatomy, cells, lattice);
    dopants.moveTo(middle);
    dopants.finger = stage::Finger::through;
    hold(dopants, cells, cells);
    vytvorAtomy();
    kit::drawViewSign(MCukazovatko.art, 21);
    hold(MCukazovatko, lattice, lattice);
    addButtons();
    addTurnButtons();

    label(s0, "s0");
    label(cells, "bunka");
    label(lattice, "mrizka");
    rule(s0, [this] {
        spolecneNastaveni();
        goTo(cells);
    });
    rule(cells, [this] { nastaveniBunka(); });
    rule(lattice, [this] { nastaveniMrizka(); });
}

void Semiconductors::addButtons() {
    constexpr double width = 240, height = 40;
    buttonPolovodice = &add<stage::Button>("buttonPolovodice", "", width, height);
    buttonPolovodice->moveTo(sceneSize.width - sizes.gap - width,
                             sceneSize.height - sizes.gap - height);
    kit::likeArrow(*buttonPolovodice);
    buttonPolovodice->onTap = [this](auto&) { tlacitkoKlikPolovodice(); };
    hold(*buttonPolovodice, cells, lattice);

    const double step = sizes.runButton + sizes.gap;
    for (const bool forward : {false, true}) {
        auto& arrow = kit::addArrowButton(*this, forward ? "MCnext" : "MCprevious", forward,
                                          sizes.gap + (forward ? step : 0), sizes.gap);
        arrow.onTap = [this](auto&) { tlacitkoKlikDalsi(); };
        hold(arrow, cells, lattice);
    }
}

// An arrow to each side, and the way back in their middle.
void Semiconductors::addTurnButtons() {
    constexpr double size = 38, step = 5;  // px, degrees
    constexpr double pitch = 41;           // px from one button's middle to the next
    const double fromEdge = sizes.gap + size / 2 + pitch;
    const Point centre{fromEdge, sceneSize.height - fromEdge};
    const struct {
        const char* name;
        Point direction;
        double aboutX, aboutZ;  // degrees
    } arrows[] = {{"MCtop", {0, -1}, -step, 0},
                  {"MCdown", {0, 1}, step, 0},
                  {"MCleft", {-1, 0}, 0, step},
                  {"MCright", {1, 0}, 0, -step}};
    for (const auto& way : arrows) {
        const Point corner = centre + way.direction * pitch - Point{size / 2, size / 2};
        const auto drawSign = [direction = way.direction](stage::Drawing& art) {
            const Point aside{-direction.y, direction.x};
            art.fill(0xFFFFFF);
            art.polygon({direction * 0.55, direction * -0.35 + aside * 0.5,
                         direction * -0.35 - aside * 0.5});
            art.endFill();
        };
        auto& arrow = kit::addRoundButton(*this, way.name, palette::accent, drawSign, corner.x,
                                          corner.y, size);
        arrow.onTap = [this, aboutX = way.aboutX, aboutZ = way.aboutZ](auto&) {
            turnCells(aboutX, aboutZ);
        };
        hold(arrow, cells, cells);
    }
    auto& tlacitkoReload = kit::addRunButton(*this, "tlacitkoReload", kit::Run::again,
                                             centre.x - size / 2, centre.y - size / 2, size);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };
    hold(tlacitkoReload, cells, cells);
}

void Semiconductors::spolecneNastaveni() {
    const std::vector<std::string> names{language["semiconductorN"], language["semiconductorP"],
                                         language["silicon"]};
    buttonPolovodice->setFormat(
        stage::fitting(names, {.size = sizes.readout, .colour = palette::card, .bold = true},
                       buttonPolovodice->width() - 2 * sizes.gap));
    showKind();
}

void Semiconductors::vytvorAtomy() {
    for (int k = 0; k < 8; ++k) {
        bunky.push_back(
            &MCatomy.add<CnevlastniBunka>("bunky" + std::to_string(k), k, globalniNevlastni));
    }
    for (int i = 0; i < kit::SiliconLattice::pocetAtomu; ++i) flatLattice.addAtom();
    for (Dopant& d : atomyPN) {
        auto& atom = *flatLattice.atoms[d.atom];
        d.MCpolovodicN =
            &atom.MCatom.add<stage::Film>("MCpolovodicN", int(donors.size()), drawDonor, false);
        d.MCpolovodicP = &atom.MCatom.add<stage::Film>("MCpolovodicP", int(acceptors.size()),
                                                       drawAcceptor, false);
        d.MCelektron4 = &(d.isAbove ? atom.MCnad : atom.MCpod).add("MCelektron4");
        drawFifthElectron(d.MCelektron4->art);
    }
}

void Semiconductors::tlacitkoKlikDalsi() {
    akceKresleni.stop();
    goTo(frame() == cells ? lattice : cells);
    stage::Stage::now().skipSecondClick();  // it would lead back
}

void Semiconductors::tlacitkoKlikPolovodice() {
    Kind& kind = globalniNevlastni.POLOVODIC;
    kind = kind == typeN ? typeP : kind == typeP ? silicon : typeN;
    showKind();
    if (frame() == cells) nastavPNBunka();
    if (frame() == lattice) nastavPNMrizka();
}

void Semiconductors::showKind() {
    const Kind kind = globalniNevlastni.POLOVODIC;
    const char* key = kind == typeN   ? "semiconductorN"
                      : kind == typeP ? "semiconductorP"
                                      : "silicon";
    buttonPolovodice->setLabel(language[key] + " ");
}

// --- Cells

void Semiconductors::nastaveniBunka() {
    for (auto* atom : flatLattice.atoms) atom->visible = false;
    MCatomy.pen.clear();  // hides the crystal around them, too
    for (auto* cell : bunky) cell->visible = true;
    nastavPNBunka();
}

void Semiconductors::nastavPNBunka() {
    for (auto* cell : bunky) cell->obarvi();
    zmenaPohledu();
}

void Semiconductors::zmenaPohledu() {
    for (auto* cell : bunky) cell->zmenaPohledu();
    sortZnacky();
}

// The nearest cell lies on top, and what is farther back pales.
void Semiconductors::sortZnacky() {
    constexpr double fadeDepth = 260;  // px of depth that leave a third of the light
    constexpr double dimming = 0.5;    // so that foreign atoms stand out
    const kit::View view{.otoceniX = globalniNevlastni.otoceniX,
                         .otoceniZ = globalniNevlastni.otoceniZ};
    std::vector<Item*> fromFarthest(bunky.begin(), bunky.end());
    const auto depth = [&view](Item* item) {
        return view.turned(static_cast<CnevlastniBunka*>(item)->middle).z;
    };
    std::stable_sort(fromFarthest.begin(), fromFarthest.end(),
                     [&depth](Item* a, Item* b) { return depth(a) > depth(b); });
    MCatomy.setOrder(fromFarthest);
    const double nearest = depth(fromFarthest.back());
    const bool isPure = globalniNevlastni.POLOVODIC == silicon;
    dopants.pen.clear();
    for (Item* cell : fromFarthest) {
        const double light = std::exp((nearest - depth(cell)) / fadeDepth);
        cell->colour = kit::diamond::farBack(isPure ? light : dimming * light);
        if (!isPure) static_cast<CnevlastniBunka*>(cell)->highlightDopant(dopants.pen);
    }
}

void Semiconductors::turnCells(double aboutX, double aboutZ) {
    globalniNevlastni.otoceniX = std::fmod(globalniNevlastni.otoceniX + aboutX, 360);
    globalniNevlastni.otoceniZ = std::fmod(globalniNevlastni.otoceniZ + aboutZ, 360);
    zmenaPohledu();
}

void Semiconductors::tlacitkoKlikReload() {
    globalniNevlastni.otoceniX = Settings::otoceniX0;
    globalniNevlastni.otoceniZ = Settings::otoceniZ0;
    zmenaPohledu();
}

// --- Flat lattice

void Semiconductors::nastaveniMrizka() {
    for (auto* cell : bunky) cell->visible = false;
    for (auto* atom : flatLattice.atoms) atom->visible = true;
    nastavPNMrizka();
    flatLattice.vypocitejodstupy();
    otoc();
    akceKresleni.start();
}

// Each time another element takes its turn.
void Semiconductors::nastavPNMrizka() {
    const bool N = globalniNevlastni.POLOVODIC == typeN, P = globalniNevlastni.POLOVODIC == typeP;
    for (Dopant& d : atomyPN) {
        d.MCpolovodicN->visible = N;
        d.MCpolovodicP->visible = P;
        if (N) d.MCpolovodicN->goTo(druhAtomN + 1);
        if (P) d.MCpolovodicP->goTo(druhAtomP + 1);
        d.MCelektron4->visible = N;
        auto& bondElectron = *flatLattice.atoms[d.atom]->electrons[d.electron];
        bondElectron.MCelektron.visible = !P;
        bondElectron.MCdira.visible = P;
    }
    if (N) druhAtomN = (druhAtomN + 1) % int(donors.size());
    if (P) druhAtomP = (druhAtomP + 1) % int(acceptors.size());
}

void Semiconductors::otoc() {
    flatLattice.otoc();
    showFifthElectrons();
}

// A donor's fifth electron stands out between two bonds.
void Semiconductors::showFifthElectrons() {
    if (globalniNevlastni.POLOVODIC != typeN) return;
    const kit::View view{.otoceniX = flatLattice.otoceniX, .otoceniZ = flatLattice.otoceniZ};
    const double q = polomerAtomM / std::sqrt(2.0);
    for (const Dopant& d : atomyPN) {
        const Point rim = view.image(d.isAbove ? kit::Point3{-q, q, 0} : kit::Point3{q, -q, 0});
        const Point end = rim * 4;
        auto& atom = *flatLattice.atoms[d.atom];
        (d.isAbove ? atom.MCnad : atom.MCpod).pen.moveTo(rim).lineTo(end);
        d.MCelektron4->moveTo(end);
    }
}

const stage::Registration here = stage::simulation<Semiconductors>("pol_polovodice");

}  // namespace
}  // namespace pol_polovodice
