// Holes wander through silicon between two charged plates: an electron jumps into the hole towards
// plus, and leaves one behind on the side of minus.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/common/silicon_lattice.h"
#include "stage/device.h"
#include "stage/module.h"

namespace pol_pohyb_der {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point middle{320, 200};  // px: the lattice's middle

constexpr int rows = kit::SiliconLattice::rows, columns = kit::SiliconLattice::columns;
constexpr int pocetElektronu = 4 * kit::SiliconLattice::pocetAtomu;
constexpr int pocetDer = 5;     // holes
constexpr int POCET = 3;        // jumps at once, at most
constexpr double jumpStep = 5;  // px that a jumping electron flies in a frame

// --- Where a hole can go. Electrons have one number through the whole lattice: 4 * atom + 0 to 3.

struct Site {
    int column, row;  // of its atom
    int electron;     // 0 to 3: towards the next row, the next column, the previous ones

    int ordinal() const { return 4 * (rows * column + row) + electron; }
    bool isInLattice() const { return column >= 0 && column < columns && row >= 0 && row < rows; }
};

Site siteOf(int ordinal) { return {ordinal / 4 / rows, ordinal / 4 % rows, ordinal % 4}; }

// The electrons that can jump into this hole, all on the side of minus. With minus at the right the
// lattice looks as it does with minus at the left, turned by half a turn.
std::vector<int> neighbours(int hole, bool minusAtLeft) {
    static const std::vector<Site> steps[4] = {
        // from the hole's atom, with minus at the left
        {{0, 0, 3}, {0, 1, 2}, {-1, 0, 0}},
        {{0, 0, 0}, {0, 0, 2}},
        {{0, 0, 3}, {-1, 0, 1}, {-1, 0, 2}, {-1, -1, 0}, {0, -1, 3}},
        {{-1, 0, 0}, {-1, 0, 1}}};
    const Site from = siteOf(hole);
    const int direction = minusAtLeft ? 1 : -1, turn = minusAtLeft ? 0 : 2;
    std::vector<int> found;
    for (const Site& step : steps[(from.electron + turn) % 4]) {
        const Site to{from.column + direction * step.column, from.row + direction * step.row,
                      (step.electron + turn) % 4};
        if (to.isInLattice()) found.push_back(to.ordinal());
    }
    return found;
}

// Holes leave the lattice on the bonds that stick out at minus, and come in on those at plus.
Site edgeSite(bool isLeft, int row) { return isLeft ? Site{0, row, 3} : Site{columns - 1, row, 1}; }

int randomBelow(int count) { return int(count * stage::random()); }

// --- The lattice with its holes

class CelektronPohybDerExterni;

struct Crystal {
    explicit Crystal(Item& MCatomy);
    CelektronPohybDerExterni& electron(int ordinal) const;
    int PROBIHAJICI() const;  // how many jumps are under way

    kit::SiliconLattice lattice;
    std::array<int, pocetDer> diry;  // the electrons that are missing; -1: none yet
};

// A place for an electron. As a hole it carries out the jump of the electron that comes into it.
class CelektronPohybDerExterni : public kit::BondElectron {
public:
    CelektronPohybDerExterni(int ordinal, Crystal& crystal);

    void nastavDiru();  // the electron is missing
    // Electron `novaDira` jumps in, and the hole in this slot of `diry` moves there.
    void spustKresleni(int novaDira, int slot);
    void novaCesta(int novaDira, int slot);  // the hole moves there at once
    void kresleni();                         // a step of the jump

    bool blokovat = false;  // it is a hole, or its electron has been chosen to jump
    bool vAkci = false;     // an electron is on its way in
    bool kreslit = false;   // and moves on by itself

private:
    void chooseElectron(int novaDira, int slot);
    void finish();  // the electron is here, the hole is where it came from

    Crystal& crystal;
    int volna = 0;                                   // the hole's slot
    CelektronPohybDerExterni* MCnovaDira = nullptr;  // where the electron comes from
    double vzdalenost = 0;                           // px from here to where the electron came from
    double uhel = 0;                                 // rad: towards there, clockwise from the right
    double urazil = 0;                               // px: so far it has come
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Crystal::Crystal(Item& MCatomy)
    : lattice(MCatomy,
              [this](int n) { return std::make_unique<CelektronPohybDerExterni>(n, *this); }) {
    diry.fill(-1);
}

CelektronPohybDerExterni& Crystal::electron(int ordinal) const {
    const auto& atom = *lattice.atoms[ordinal / 4];
    return static_cast<CelektronPohybDerExterni&>(*atom.electrons[ordinal % 4]);
}

int Crystal::PROBIHAJICI() const {
    return int(
        std::count_if(diry.begin(), diry.end(), [this](int n) { return electron(n).vAkci; }));
}

// --- Jump

// A hole is seen before the electrons that stay in their places.
CelektronPohybDerExterni::CelektronPohybDerExterni(int ordinal, Crystal& crystal)
    : BondElectron(ordinal), crystal(crystal) {
    constexpr double glow = 17;  // px
    MCdira.pen.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFF8A78, 0.75}, {0.4, 0xFF8A78, 0.4}, {1, 0xFF8A78, 0}},
                        .box = {-glow, -glow, 2 * glow, 2 * glow}});
    MCdira.pen.circle(0, 0, glow).endFill();
    MCdira.setScale(1.3);
}

void CelektronPohybDerExterni::nastavDiru() {
    MCelektron.visible = false;
    MCdira.visible = true;
    blokovat = true;
}

void CelektronPohybDerExterni::chooseElectron(int novaDira, int slot) {
    volna = slot;
    MCnovaDira = &crystal.electron(novaDira);
    MCnovaDira->MCdira.visible = true;
    MCnovaDira->blokovat = true;
}

// What jumps is the brightest thing in the lattice.
void setGlow(Item& electron, bool on) {
    electron.colour = {};
    if (on) electron.colour.offset = {20, 130, 70};
    electron.setScale(on ? 1.35 : 1);
}

void CelektronPohybDerExterni::spustKresleni(int novaDira, int slot) {
    chooseElectron(novaDira, slot);
    const Point way = crystal.lattice.place(*MCnovaDira) - crystal.lattice.place(*this);
    vzdalenost = std::hypot(way.x, way.y);
    uhel = std::atan2(way.y, way.x);
    urazil = 0;
    setGlow(MCnovaDira->MCelektron, true);
    setGlow(MCelektron, true);
    kreslit = true;
    vAkci = true;
    akceKresleni.start();
}

// For the first half of the way one sees the picture of the place that the electron leaves, then
// that of this one.
void CelektronPohybDerExterni::kresleni() {
    urazil += jumpStep;
    MCnovaDira->MCelektron.moveTo(stage::polar(-urazil, uhel));
    MCelektron.moveTo(stage::polar(vzdalenost - urazil, uhel));
    MCelektron.visible = urazil > vzdalenost / 2;
    MCnovaDira->MCelektron.visible = !MCelektron.visible;
    if (urazil <= vzdalenost - jumpStep - 1) return;
    finish();
    akceKresleni.stop();
}

void CelektronPohybDerExterni::novaCesta(int novaDira, int slot) {
    chooseElectron(novaDira, slot);
    finish();
}

void CelektronPohybDerExterni::finish() {
    MCelektron.moveTo(0, 0);
    MCelektron.visible = true;
    MCdira.visible = false;
    MCnovaDira->MCelektron.moveTo(0, 0);
    MCnovaDira->nastavDiru();
    setGlow(MCelektron, false);
    setGlow(MCnovaDira->MCelektron, false);
    crystal.diry[volna] = MCnovaDira->ordinal;
    blokovat = false;
    kreslit = false;
    vAkci = false;
}

// --- Plates: they lie in the lattice's plane, one to each side.

constexpr double plateStart = 430, plateEnd = 630;  // px from the lattice's middle
constexpr double plateHalf = 525;                   // px: half its length

struct PlateColours {
    stage::Colour filling, outline;
};
constexpr PlateColours positive{0xFF0000, 0xFF9900}, negative{0x0000FF, 0x0099FF};

void drawPlate(stage::Drawing& pen, const kit::View& view, int side, bool plus) {
    const PlateColours& colours = plus ? positive : negative;
    const auto point = [&](double x, double y) { return view.image({side * x, y, 0}); };
    pen.line(1, colours.outline, 0.9).fill(colours.filling, 0.9);
    pen.polygon({point(plateStart, -plateHalf), point(plateEnd, -plateHalf),
                 point(plateEnd, plateHalf), point(plateStart, plateHalf)});
    pen.endFill();
    if (std::cos(stage::radians(view.otoceniX)) < 0.1) return;  // edge-on it has no face

    // Signs along the inner edge, so that those in the plate's corner are seen from the start.
    constexpr double half = 6.5;      // px: half a sign
    constexpr double spacing = 62.8;  // px from one to the next
    constexpr double fromEdge = 9;    // px, as it is seen
    const Point outward = view.image({1, 0, 0}), along = view.image({0, 1, 0});
    const double foreshortening =
        std::abs(outward.x * along.y - outward.y * along.x) / std::hypot(along.x, along.y);
    const double x = plateStart + std::min(fromEdge / foreshortening, (plateEnd - plateStart) / 2);
    // Upright, however the plate lies: a slanting plus is an x.
    for (int i = -8; i <= 8; ++i)
        kit::sign(pen, point(x, i * spacing), half, plus, {.width = 3.5, .colour = 0xFFFFFF});
}

// The plates themselves are hardly in the picture: their light falls far into the lattice, so that
// one sees where minus and plus are. Below the plate it fades out, or it would have an edge beyond
// the plate's ends.
void drawGlow(stage::Drawing& pen, const kit::View& view, int side, bool plus) {
    constexpr double reach = 340, half = 1500;  // px: from the plate inward, half its length
    const stage::Colour colour = plus ? 0xFF3A3A : 0x3A6CFF;
    const stage::Rect room{plateStart - reach, -half, reach + plateEnd - plateStart, 2 * half};
    stage::Drawing glow;
    glow.fill(stage::Gradient{
        .stops = {{0, colour, 0}, {reach / room.width, colour, 0.5}, {1, colour, 0}}, .box = room});
    glow.rect(room.x, room.y, room.width, room.height).endFill();
    const Point x = view.image({double(side), 0, 0}), y = view.image({0, 1, 0});
    pen.add(glow, {x.x, x.y, y.x, y.y, 0, 0});
}

// The polarity button shows what it has set: plate, lattice, plate.
void drawPolarity(stage::Drawing& art, bool plusAtRight, double width, double height,
                  stage::ButtonState state) {
    const double plateWidth = 0.28 * width, half = height / 2, arm = 0.18 * height;
    stage::drawPlainButton(art, width, height, state);
    for (const bool isRight : {false, true}) {
        const bool plus = isRight == plusAtRight;
        const double x = isRight ? width - plateWidth - 4 : 4;
        art.fill(plus ? 0xE02020 : 0x2040E0).roundRect(x, 4, plateWidth, height - 8, 6).endFill();
        kit::sign(art, {x + plateWidth / 2, half}, arm, plus, {.width = 3, .colour = 0xFFFFFF});
    }
    art.fill(0x8A99A8);
    for (const double dx : {-6, 6})
        for (const double dy : {-8, 0, 8}) art.circle(width / 2 + dx, half + dy, 2.5);
    art.endFill();
}

// --- Scene

class HoleMotion : public stage::Module {
public:
    HoleMotion();

private:
    void addButtons();
    void nastaveni();  // the lattice and its five holes

    void kresleni();                // a frame
    void tryHole();                 // a hole at random
    void najdiElektrony(int slot);  // this hole moves on if it can

    void zmenaPohledu();       // the lattice has been turned
    void nakresliPlusMinus();  // the plates

    void tlacitkoKlikG();         // goes on
    void tlacitkoKlikY();         // a step
    void tlacitkoKlikPolarita();  // swaps the poles

    CelektronPohybDerExterni& hole(int slot) { return crystal.electron(crystal.diry[slot]); }

    Item& glow = add("glow");
    Item& MCatomy = add("MCatomy");
    Item& MCznamenka = add("MCznamenka");  // the plates: they end the lattice's bonds
    Crystal crystal{MCatomy};
    bool SMER = true;     // plus is at the right
    bool kreslit = true;  // it runs

    Item& MCukazovatko = add("MCukazovatko");  // the handle that turns the lattice
    kit::ViewHandle viewHandle{MCukazovatko, crystal.lattice.otoceniX, crystal.lattice.otoceniZ,
                               crystal.lattice.handle(), [this] { zmenaPohledu(); }};
    // The polarity's button: one of the two is seen.
    Item *tlacitkoBR = nullptr, *tlacitkoRB = nullptr;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

HoleMotion::HoleMotion() : Module(sceneSize) {
    kit::darkRoom(*this);
    MCatomy.moveTo(middle);
    MCznamenka.moveTo(middle);
    glow.moveTo(middle);
    kit::drawViewSign(MCukazovatko.art, 21);
    addButtons();
    nastaveni();
    akceKresleni.start();
}

void HoleMotion::addButtons() {
    const double size = sizes.runButton, gap = sizes.gap;
    const double y = sceneSize.height - gap - size;
    constexpr double corner = 40;  // px: there the right plate and its sign are seen
    double x = sceneSize.width - corner - gap - size;
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, x, y).onTap = [this](auto&) {
        tlacitkoKlikY();
    };
    x -= gap + size;
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, y);
    kit::ringWhile(tlacitkoG, [this] { return kreslit; });
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    const double width = 92;
    x -= gap + width;
    const auto addPolarityButton = [&](const char* name, bool plusAtRight) {
        auto& button = add<stage::Button>(name, "", width, size);
        button.moveTo(x, y);
        button.setLook([=](stage::Drawing& art, stage::ButtonState state) {
            drawPolarity(art, plusAtRight, width, size, state);
        });
        button.onTap = [this](auto&) { tlacitkoKlikPolarita(); };
        button.visible = plusAtRight == SMER;
        return &button;
    };
    tlacitkoBR = addPolarityButton("tlacitkoBR", true);
    tlacitkoRB = addPolarityButton("tlacitkoRB", false);
}

// The first hole is at the atom in the middle; the others are anywhere, each at a place of its own.
void HoleMotion::nastaveni() {
    for (int k = 0; k < kit::SiliconLattice::pocetAtomu; ++k) crystal.lattice.addAtom();
    nakresliPlusMinus();
    crystal.lattice.otoc();

    constexpr int middleAtom = kit::SiliconLattice::pocetAtomu / 2;
    for (int slot = 0; slot < pocetDer; ++slot) {
        int n = slot == 0 ? 4 * middleAtom + randomBelow(4) : randomBelow(pocetElektronu);
        while (crystal.electron(n).blokovat) n = (n + 1) % pocetElektronu;
        crystal.diry[slot] = n;
        crystal.electron(n).nastavDiru();
    }
}

void HoleMotion::kresleni() {
    crystal.lattice.otoc();
    if (crystal.PROBIHAJICI() < POCET) tryHole();
}

void HoleMotion::tryHole() {
    const int slot = randomBelow(pocetDer);
    if (!hole(slot).kreslit) najdiElektrony(slot);
}

void HoleMotion::najdiElektrony(int slot) {
    const int from = crystal.diry[slot];
    const Site site = siteOf(from);
    if (from == edgeSite(SMER, site.row).ordinal()) {
        const int target = edgeSite(!SMER, randomBelow(rows)).ordinal();
        if (!crystal.electron(target).blokovat) hole(slot).novaCesta(target, slot);
        return;
    }
    std::vector<int> free = neighbours(from, SMER);
    std::erase_if(free, [this](int n) { return crystal.electron(n).blokovat; });
    if (!free.empty()) hole(slot).spustKresleni(free[randomBelow(int(free.size()))], slot);
}

void HoleMotion::zmenaPohledu() {
    crystal.lattice.vypocitejodstupy();
    nakresliPlusMinus();
}

void HoleMotion::nakresliPlusMinus() {
    const kit::View view{.otoceniX = crystal.lattice.otoceniX,
                         .otoceniZ = crystal.lattice.otoceniZ};
    MCznamenka.pen.clear();
    glow.pen.clear();
    for (const int side : {-1, 1}) {
        const bool plus = (side > 0) == SMER;
        drawGlow(glow.pen, view, side, plus);
        drawPlate(MCznamenka.pen, view, side, plus);
    }
}

// --- Controls

void HoleMotion::tlacitkoKlikG() {
    for (int slot = 0; slot < pocetDer; ++slot)
        if (hole(slot).vAkci) hole(slot).kreslit = true;
    kreslit = true;
}

// The yellow button holds the jumps and moves each a step on; when there is none, it starts one,
// which then runs to its end.
void HoleMotion::tlacitkoKlikY() {
    for (int slot = 0; slot < pocetDer; ++slot) {
        auto& filled = hole(slot);
        if (!filled.vAkci) continue;
        filled.kreslit = false;
        filled.kresleni();
    }
    if (crystal.PROBIHAJICI() == 0) tryHole();
    kreslit = false;
}

void HoleMotion::tlacitkoKlikPolarita() {
    SMER = !SMER;
    tlacitkoBR->visible = SMER;
    tlacitkoRB->visible = !SMER;
    nakresliPlusMinus();
}

const stage::Registration here = stage::simulation<HoleMotion>("pol_pohyb_der");

}  // namespace
}  // namespace pol_pohyb_der
