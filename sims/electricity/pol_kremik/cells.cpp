#include "sims/electricity/pol_kremik/cells.h"

#include <cmath>

#include "sims/electricity/common/diamond_cell.h"

namespace pol_kremik {

using kit::Point3;
using stage::Drawing;
using stage::Point;

namespace {

const kit::View pohled{.otoceniX = otoceniX0, .otoceniZ = otoceniZ0};

// The corners of an eighth, below and above, and its middle.
enum Roh { B0, B1, B2, B3, T0, T1, T2, T3, C };
constexpr Point3 rohy[] = {{0, 0, 0},  {0, L, 0},  {L, L, 0},
                           {L, 0, 0},  {0, 0, -L}, {0, L, -L},
                           {L, L, -L}, {L, 0, -L}, {L / 2, L / 2, -L / 2}};

constexpr double krok = 0.6;  // of L: how far from its place an eighth begins, along each axis

Point naScene(Roh roh) { return pohled.image(rohy[roh]); }

// A place in steps along the model's axes.
Point misto(Point3 kroky) {
    const Odstupy& o = odstupy();
    return o.x * kroky.x + o.y * kroky.y + Point{0, o.z * kroky.z};
}

// From a corner to the rim of its atom, along the edge that leads to another one.
Point okraj(Roh od, Roh po) {
    const Point3 smer = (rohy[po] - rohy[od]) * (1 / L);
    if (smer.z != 0) return {0, smer.z * polomerAtom};
    return pohled.image(smer * polomerAtom);
}

void cara(Drawing& art, Point od, Point po) {
    art.line(vlasova, hranaBunky).moveTo(od).lineTo(po).noLine();
}

void obrysAtomu(Drawing& art, Point p) {
    art.line(vlasova, hranaBunky).circle(p, polomerAtom).noLine();
}

void atom(Drawing& art, Point p) {
    kit::diamond::ball(art, p, polomerAtom);
    obrysAtomu(art, p);
}

// An eighth with its atoms, from its far parts to its near ones.
struct Osmina {
    Drawing& art;
    Point pozice = {};
    bool horniAtomy = true;  // those at the ends of its upper face's diagonal

    void hrana(Roh od, Roh po) const {
        const auto konec = [this](Roh roh, Roh druhy) {
            const bool maAtom = roh == T0 || roh == T2 || roh == B1 || roh == B3;
            return pozice + naScene(roh) + (maAtom ? okraj(roh, druhy) : Point{});
        };
        cara(art, konec(od, po), konec(po, od));
    }
    void atom(Roh roh) const {
        if ((roh == T0 || roh == T2) && !horniAtomy) return;
        pol_kremik::atom(art, pozice + naScene(roh));
    }
    void vazbaOdStredu(Roh roh) const {
        const Point3 smer = (rohy[roh] - rohy[C]) * (2 / L / std::sqrt(3.0));  // 1 long
        const Point od = pozice + pohled.image(rohy[C] + smer * polomerAtom);
        const Point po = pozice + pohled.image(rohy[roh] - smer * polomerAtom);
        art.line(4, vazba).moveTo(od).lineTo(po).noLine();
    }
    void nakresli() const {
        for (const auto [od, po] : {std::pair{B0, B1},
                                    {B3, B0},
                                    {T1, T2},
                                    {T2, T3},
                                    {B0, T0},
                                    {B1, T1},
                                    {B2, T2},
                                    {B3, T3}})
            hrana(od, po);
        atom(T0);
        atom(B1);
        vazbaOdStredu(B1);
        vazbaOdStredu(T0);
        atom(C);
        vazbaOdStredu(T2);
        vazbaOdStredu(B3);
        hrana(B1, B2);
        hrana(T3, T0);
        atom(T2);
        atom(B3);
        hrana(T0, T1);
        hrana(B2, B3);
    }
};

// A whole cell: four eighths with atoms, and at the corners between them the outline of an atom
// that the next cell brings, with the halves of the edges that meet there.
Drawing celaBunka() {
    const struct {
        Point3 misto;  // of the eighth, in steps
        Point3 roh;    // of the outline
        struct {
            int osmina;  // whose corner the half edge leads to
            Roh roh;
        } hrany[3];
    } casti[] = {{{-1, 0, 0}, {-1, -1, 0}, {{0, B0}, {1, B0}, {2, B0}}},
                 {{-1, -1, -1}, {-1, 1, -2}, {{0, T1}, {1, T1}, {3, T1}}},
                 {{0, -1, 0}, {1, 1, 0}, {{0, B2}, {2, B2}, {3, B2}}},
                 {{0, 0, -1}, {1, -1, -2}, {{1, T3}, {2, T3}, {3, T3}}}};
    Drawing art;
    for (int k = 0; k < 4; ++k) {
        obrysAtomu(art, misto(casti[k].roh));
        for (const auto& cast : casti)
            for (const auto& hrana : cast.hrany)
                if (hrana.osmina == k)
                    cara(art, misto(cast.roh), misto(casti[k].misto) + naScene(hrana.roh));
        Osmina{art, misto(casti[k].misto), k == 1 || k == 3}.nakresli();
    }
    return art;
}

struct Cesta {
    Point3 misto;  // where it belongs, in steps
    Point3 odkud;  // away from the cell's middle: 1 or -1 along each axis
};

void postav(Bunka& bunka, const Cesta& cesta) {
    bunka.konec = misto(cesta.misto);
    bunka.zacatek = bunka.konec + misto(cesta.odkud) * krok;
}

}  // namespace

const Odstupy& odstupy() {
    static const Odstupy o{pohled.image({L, 0, 0}), pohled.image({0, L, 0}),
                           pohled.image({0, 0, L}).y};
    return o;
}

CbunkaKremikExterni::CbunkaKremikExterni(int poradi) {
    constexpr Cesta cesty[] = {{{0, -1, 0}, {1, -1, 1}},
                               {{-1, 0, 0}, {-1, 1, 1}},
                               {{0, 0, -1}, {1, 1, -1}},
                               {{-1, -1, -1}, {-1, -1, -1}}};
    Osmina{art}.nakresli();
    postav(*this, cesty[poradi]);
}

CbunkaPrazdnaKremikExterni::CbunkaPrazdnaKremikExterni(int poradi) {
    constexpr Cesta cesty[] = {{{0, 0, 0}, {1, 1, 1}},
                               {{-1, -1, 0}, {-1, -1, 1}},
                               {{0, -1, -1}, {1, -1, -1}},
                               {{-1, 0, -1}, {-1, 1, -1}}};
    constexpr Roh obrysy[] = {B2, B0, T3, T1};
    for (const Roh roh : {B1, B3, T0}) {
        cara(MCkonecCar.art, {}, okraj(B0, roh));
        cara(art, okraj(B0, roh), naScene(roh));
    }
    for (const auto [od, po] : {std::pair{T1, T2},
                                {T2, T3},
                                {B1, T1},
                                {B2, T2},
                                {B3, T3},
                                {B1, B2},
                                {T3, T0},
                                {T0, T1},
                                {B2, B3}})
        cara(art, naScene(od), naScene(po));
    obrysAtomu(art, naScene(obrysy[poradi]));
    postav(*this, cesty[poradi]);
}

// Three layers of three rows of three, from the far ones to the near ones.
CbunkaCelaKremikExterni::CbunkaCelaKremikExterni(int poradi) {
    static const Drawing obraz = celaBunka();
    art = obraz;
    const int a = 2 - poradi % 3, b = 2 - poradi / 9, c = poradi % 9 / 3;
    konec = misto({double(-b), double(-a), double(-c)});
    zacatek = konec * 4;
}

}  // namespace pol_kremik
