#include "sims/electricity/common/silicon_lattice.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "sims/electricity/common/ion.h"
#include "stage/formula.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double posunVazbyX0 = 9;  // px from a bond's middle line to each strand
constexpr stage::Colour bond = 0xFF9900, siliconAtom = 0xA9B7C4;

// Where the line that begins within an atom leaves its ball. The view turns the bonds, not the
// ball.
Point outOfBall(Point begin, Point end, Point atom) {
    const Point d = end - begin, m = begin - atom;
    const double length = std::hypot(d.x, d.y);
    if (length == 0) return begin;
    constexpr double r = SiliconLattice::polomerAtom;
    const double along = (m.x * d.x + m.y * d.y) / length;
    const double root = along * along - m.x * m.x - m.y * m.y + r * r;
    const double way = root > 0 ? std::sqrt(root) - along : 0;
    return begin + d * (std::clamp(way, 0.0, length) / length);
}

bool isWithin(int column, int row) {
    return column >= 0 && column < SiliconLattice::columns && row >= 0 &&
           row < SiliconLattice::rows;
}

void drawAtom(stage::Drawing& art) {
    ball(art, 0, 0, SiliconLattice::polomerAtom, siliconAtom);
    const double width = stage::formulaWidth("[Si]", 14);
    art.add(stage::formula("[Si]", 14, palette::ink), stage::at(-width / 2, -8.5));
}

void drawHole(stage::Drawing& art) {  // where an electron is missing
    constexpr stage::LineStyle rim{.width = 1.8, .colour = 0xFF8A7A};
    art.line(rim).fill(0x10161D, 0.85).circle(0, 0, 6.75).endFill().noLine();
    sign(art, {}, 3, true, rim);
}

}  // namespace

Point trembling(double cas, int ordinal, double frequency) {
    const double phase = ordinal % 2 ? 0 : stage::pi;
    return {std::sin((3 * cas / 4 + phase) * frequency), std::sin((cas + phase) * frequency)};
}

BondElectron::BondElectron(int ordinal)
    : ordinal(ordinal), MCdira(add("MCdira")), MCelektron(add("MCelektron")) {
    drawHole(MCdira.art);
    MCdira.visible = false;
    stage::Drawing electron;
    freeElectron(electron, 0, 0);
    MCelektron.art.add(electron, {1.5, 0, 0, 1.5, 0, 0});
}

LatticeAtom::LatticeAtom(int ordinal, const MakeElectron& makeElectron)
    : ordinal(ordinal), MCpod(add("MCpod")), MCatom(add("MCatom")), MCnad(add("MCnad")) {
    drawAtom(MCatom.art);
    for (int e = 0; e < 4; ++e) {
        auto made = makeElectron ? makeElectron(4 * ordinal + e)
                                 : std::make_unique<BondElectron>(4 * ordinal + e);
        electrons[e] = made.get();
        (e < 2 ? MCnad : MCpod).put(std::move(made), "MCelektron" + std::to_string(e));
    }
}

SiliconLattice::SiliconLattice(stage::Item& MCatomy, LatticeAtom::MakeElectron makeElectron)
    : MCatomy(MCatomy), makeElectron(std::move(makeElectron)) {
    vypocitejodstupy();
}

LatticeAtom& SiliconLattice::addAtom() {
    const int k = int(atoms.size());
    atoms.push_back(&MCatomy.add<LatticeAtom>("atomy" + std::to_string(k), k, makeElectron));
    return *atoms.back();
}

ViewHandle::Settings SiliconLattice::handle() const {
    return {.home = {45, 355},
            .reach = {40, 25},
            .degrees = {-9.0 / 8, 9.0 / 5},
            .z = {0, 90},
            .x = {-90, 0}};
}

void SiliconLattice::vypocitejodstupy() {
    const View view{.otoceniX = otoceniX, .otoceniZ = otoceniZ};
    vzdalenistiX = view.image({2 * mrizkaKonstanta, 0, 0});
    vzdalenistiY = view.image({0, 2 * mrizkaKonstanta, 0});
    const double s = std::sqrt(polomerAtom * polomerAtom - posunVazbyX0 * posunVazbyX0);
    bondOffset = {view.image({-posunVazbyX0, s, 0}), view.image({posunVazbyX0, s, 0}),
                  view.image({s, -posunVazbyX0, 0}), view.image({s, posunVazbyX0, 0})};
    if (atoms.size() < pocetAtomu) return;
    placeAtoms();
}

void SiliconLattice::otoc() {
    cas += pocetAtomu * trembleStep;
    placeAtoms();
}

void SiliconLattice::placeAtoms() {
    const Point amplitudyX = vzdalenistiX * (trembleAmplitude / (2 * mrizkaKonstanta));
    const Point amplitudyY = vzdalenistiY * (trembleAmplitude / (2 * mrizkaKonstanta));
    for (LatticeAtom* atom : atoms) {
        const int k = atom->ordinal;
        const double clock = cas - (pocetAtomu - 1 - k) * trembleStep;
        const Point swing = trembling(clock, k, atom->frequency);
        atom->moveTo(home(k / rows, k % rows) +
                     (amplitudyX * swing.x + amplitudyY * swing.y) * atom->amplitude);
    }
    for (LatticeAtom* atom : atoms) nakresli(*atom);
}

// An atom draws one strand of each bond, with its electron a third of the way along it. At the
// lattice's edge it draws both, to where an atom would be that mirrors the one on its other side.
void SiliconLattice::nakresli(LatticeAtom& atom) {
    const struct {
        int electron;
        int column, row;   // of the neighbour, from this atom's
        Point own, other;  // where the strand leaves the atom, and comes to the neighbour
    } sides[] = {
        {0, 0, 1, bondOffset[1], bondOffset[0] * -1},
        {1, 1, 0, bondOffset[2], bondOffset[3] * -1},
        {2, 0, -1, bondOffset[1] * -1, bondOffset[0]},
        {3, -1, 0, bondOffset[2] * -1, bondOffset[3]},
    };
    for (stage::Item* layer : {&atom.MCpod, &atom.MCnad}) {
        layer->pen.clear();
        layer->pen.line(1, bond);
    }
    for (const auto& side : sides) {
        stage::Drawing& pen = (side.electron < 2 ? atom.MCnad : atom.MCpod).pen;
        const int column = atom.ordinal / rows + side.column, row = atom.ordinal % rows + side.row;
        const bool isOuter = !isWithin(column, row);
        const int towards = rows * side.column + side.row;
        const Point way = isOuter ? atom.place() - atoms[atom.ordinal - towards]->place()
                                  : atoms[atom.ordinal + towards]->place() - atom.place();
        const Point end = way + side.other;
        const auto strand = [&pen, way, isOuter](Point from, Point to) {
            const Point begin = outOfBall(from, to, {});
            pen.moveTo(begin).lineTo(isOuter ? to : outOfBall(to, from, way));
        };
        strand(side.own, end);
        atom.electrons[side.electron]->moveTo(side.own + (end - side.own) * (1.0 / 3));
        if (!isOuter) continue;
        const Point second = side.other * -1, secondEnd = way - side.own;
        strand(second, secondEnd);
    }
}

Point SiliconLattice::place(const BondElectron& electron) const {
    return atoms[electron.ordinal / 4]->place() + electron.place();
}

}  // namespace kit
