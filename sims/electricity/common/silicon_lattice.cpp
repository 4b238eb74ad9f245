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

constexpr double amplituda = 2;         // px along each axis of the lattice
constexpr double krokCasu = 1.0 / 240;  // rad: what the clock gains with every atom
constexpr double posunVazbyX0 = 9;      // px from a bond's middle line to each strand
constexpr stage::Colour vazba = 0xFF9900, atomKremiku = 0xA9B7C4;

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

void writeSilicon(stage::Drawing& art) {
    const double width = stage::formulaWidth("[Si]", 14);
    art.add(stage::formula("[Si]", 14, palette::ink), stage::at(-width / 2, -8.5));
}

void drawAtom(stage::Drawing& art) {
    ball(art, 0, 0, SiliconLattice::polomerAtom, atomKremiku);
    writeSilicon(art);
}

}  // namespace

void drawHole(stage::Drawing& art) {
    constexpr double r = 6.75;
    art.line(1.8, 0xFF8A7A).fill(0x10161D, 0.85).circle(0, 0, r).endFill();
    art.moveTo(-3, 0).lineTo(3, 0).moveTo(0, -3).lineTo(0, 3).noLine();
}

BondElectron::BondElectron(int poradi)
    : poradi(poradi), MCdira(add("MCdira")), MCelektron(add("MCelektron")) {
    drawHole(MCdira.art);
    MCdira.visible = false;
    stage::Drawing electron;
    freeElectron(electron, 0, 0);
    MCelektron.art.add(electron, {1.5, 0, 0, 1.5, 0, 0});
}

LatticeAtom::LatticeAtom(int poradi, const MakeElectron& makeElectron)
    : poradi(poradi), MCpod(add("MCpod")), MCatom(add("MCatom")), MCnad(add("MCnad")) {
    drawAtom(MCatom.art);
    for (int e = 0; e < 4; ++e) {
        auto made = makeElectron ? makeElectron(4 * poradi + e)
                                 : std::make_unique<BondElectron>(4 * poradi + e);
        elektrony[e] = made.get();
        (e < 2 ? MCnad : MCpod).put(std::move(made), "MCelektron" + std::to_string(e));
    }
}

SiliconLattice::SiliconLattice(stage::Item& MCatomy, LatticeAtom::MakeElectron makeElectron)
    : MCatomy(MCatomy), makeElectron(std::move(makeElectron)) {
    vypocitejodstupy();
}

LatticeAtom& SiliconLattice::addAtom() {
    const int k = int(atomy.size());
    atomy.push_back(&MCatomy.add<LatticeAtom>("atomy" + std::to_string(k), k, makeElectron));
    if (k + 1 == pocetAtomu) nakresliOkoli();
    return *atomy.back();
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
    posunVazby = {view.image({-posunVazbyX0, s, 0}), view.image({posunVazbyX0, s, 0}),
                  view.image({s, -posunVazbyX0, 0}), view.image({s, posunVazbyX0, 0})};
    if (atomy.size() == pocetAtomu) nakresliOkoli();
}

void SiliconLattice::nakresliOkoli() {
    const auto uvnitr = [](int sloupec, int radek) {
        return sloupec >= 0 && sloupec < sloupce && radek >= 0 && radek < radky;
    };
    const auto misto = [this](int sloupec, int radek) {
        return vzdalenistiX * (sloupec - 2) + vzdalenistiY * (radek - 2);
    };
    stage::Drawing& pen = MCatomy.pen;
    pen.clear();
    nakresliPatra();
    pen.line(1, vazba, 0.3);
    const auto vazby = [&](Point od, Point cesta, Point prvni, Point druhy) {
        for (const auto& [ven, dovnitr] : {std::pair{prvni, druhy * -1}, {druhy, prvni * -1}}) {
            const Point a = od + outOfBall(ven, cesta + dovnitr, {});
            const Point b = od + outOfBall(cesta + dovnitr, ven, cesta);
            pen.moveTo(a).lineTo(b);
        }
    };
    // Each atom's to the next column and row, and those that come to the first ones.
    for (int i = -okoloX - 1; i < sloupce + okoloX; ++i) {
        for (int j = -okoloY - 1; j < radky + okoloY; ++j) {
            const bool tady = uvnitr(i, j);
            if (j >= -okoloY && !tady && !uvnitr(i + 1, j))
                vazby(misto(i, j), vzdalenistiX, posunVazby[2], posunVazby[3]);
            if (i >= -okoloX && !tady && !uvnitr(i, j + 1))
                vazby(misto(i, j), vzdalenistiY, posunVazby[0], posunVazby[1]);
        }
    }
    pen.noLine();
    constexpr Point dohled{480, 280};  // px: no screen shows more
    stage::Drawing atom;
    atom.fill(atomKremiku, 0.35).circle(0, 0, polomerAtom).endFill();
    writeSilicon(atom);
    for (int i = -okoloX; i < sloupce + okoloX; ++i) {
        for (int j = -okoloY; j < radky + okoloY; ++j) {
            const Point p = misto(i, j);
            if (!uvnitr(i, j) && std::abs(p.x) < dohled.x && std::abs(p.y) < dohled.y)
                pen.add(atom, stage::at(p));
        }
    }
}

// Seen from its edge the layer is a line. Then its neighbours come in sight: of each the row that
// runs most across the view.
void SiliconLattice::nakresliPatra() {
    const double zboku = stage::share(-otoceniX, 82, 89);
    if (zboku <= 0) return;
    constexpr int pater = 3, navic = 8;  // to each side of the middle
    const View view{.otoceniX = otoceniX, .otoceniZ = otoceniZ};
    const Point patro = view.image({0, 0, 2 * mrizkaKonstanta});
    const double podelX = std::pow(std::cos(stage::radians(otoceniZ)), 2);
    stage::Drawing& pen = MCatomy.pen;
    for (const auto& [krok, podil] :
         {std::pair{vzdalenistiX, podelX}, std::pair{vzdalenistiY, 1 - podelX}}) {
        const double alpha = 0.3 * zboku * stage::share(podil, 0.4, 0.6);
        if (alpha <= 0) continue;
        const Point okraj = krok * (polomerAtom / std::hypot(krok.x, krok.y));
        for (int p = -pater; p <= pater; ++p) {
            for (int i = -navic; p != 0 && i <= navic; ++i) {
                const Point atom = krok * i + patro * p;
                pen.line(1, vazba, alpha).moveTo(atom + okraj).lineTo(atom + krok - okraj).noLine();
                pen.fill(atomKremiku, alpha).circle(atom, polomerAtom).endFill();
            }
        }
    }
}

void SiliconLattice::otoc() {
    const Point amplitudyX = vzdalenistiX * (amplituda / (2 * mrizkaKonstanta));
    const Point amplitudyY = vzdalenistiY * (amplituda / (2 * mrizkaKonstanta));
    for (LatticeAtom* atom : atomy) {
        cas += krokCasu;
        const int k = atom->poradi;
        const double phase = k % 2 ? 0 : stage::pi;
        const double swingX = std::sin((3 * cas / 4 + phase) * atom->frekvence);
        const double swingY = std::sin((cas + phase) * atom->frekvence);
        const Point home = vzdalenistiX * (k / radky - 2) + vzdalenistiY * (k % radky - 2);
        atom->moveTo(home + (amplitudyX * swingX + amplitudyY * swingY) * atom->amplituda);
    }
    for (LatticeAtom* atom : atomy) nakresli(*atom);
}

// An atom draws one strand of each bond, with its electron a third of the way along it. A bond that
// leaves the lattice mirrors the one on the atom's other side, and the atom draws both its strands.
void SiliconLattice::nakresli(LatticeAtom& atom) {
    const struct {
        int electron;
        bool missing;      // no neighbour on this side
        int neighbour;     // its index, from this atom's
        Point own, other;  // where the strand leaves the atom, and comes to the neighbour
    } sides[] = {
        {0, atom.poradi % radky == radky - 1, 1, posunVazby[1], posunVazby[0] * -1},
        {1, atom.poradi / radky == sloupce - 1, radky, posunVazby[2], posunVazby[3] * -1},
        {2, atom.poradi % radky == 0, -1, posunVazby[1] * -1, posunVazby[0]},
        {3, atom.poradi / radky == 0, -radky, posunVazby[2] * -1, posunVazby[3]},
    };
    for (stage::Item* layer : {&atom.MCpod, &atom.MCnad}) {
        layer->pen.clear();
        layer->pen.line(1, vazba);
    }
    for (const auto& side : sides) {
        stage::Drawing& pen = (side.electron < 2 ? atom.MCnad : atom.MCpod).pen;
        const auto& nearby = *atomy[atom.poradi + (side.missing ? -1 : 1) * side.neighbour];
        const Point way =
            side.missing ? atom.place() - nearby.place() : nearby.place() - atom.place();

        const Point end = way + side.other;
        const auto strand = [&pen, way](Point from, Point to) {
            const Point begin = outOfBall(from, to, {}), finish = outOfBall(to, from, way);
            pen.moveTo(begin).lineTo(finish);
        };
        strand(side.own, end);
        atom.elektrony[side.electron]->moveTo(side.own + (end - side.own) * (1.0 / 3));
        if (!side.missing) continue;
        const Point second = side.other * -1, secondEnd = way - side.own;
        strand(second, secondEnd);
    }
}

Point SiliconLattice::place(const BondElectron& electron) const {
    return atomy[electron.poradi / 4]->place() + electron.place();
}

}  // namespace kit
