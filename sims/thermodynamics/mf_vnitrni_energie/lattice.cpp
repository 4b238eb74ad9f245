#include "sims/thermodynamics/mf_vnitrni_energie/lattice.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "common/art.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mf_vnitrni_energie {

using kit::Point3;
using stage::Point;

Lattice::Lattice(stage::Item& MCmolekuly) : MCmolekuly(MCmolekuly) {
    for (int jj = 0; jj < radek; ++jj) {
        for (int ii = 0; ii < radek; ++ii) {
            for (int kk = 0; kk < radek; ++kk) {
                stage::Item& ball = MCmolekuly.add("MCmolekula" + std::to_string(molecules.size()));
                kit::ball(ball.art, 0, 0, polomer, 0xE88B3A);
                molecules.push_back({&ball, ii, jj, kk, 2 * stage::pi * stage::random()});
            }
        }
    }
    for (int p = 0; p < pocetMolekul; ++p) {
        for (int q = p + 1; q < pocetMolekul; ++q) {
            const auto &a = molecules[p], &b = molecules[q];
            if (std::abs(a.ii - b.ii) + std::abs(a.jj - b.jj) + std::abs(a.kk - b.kk) != 1)
                continue;
            const std::size_t poradi = pocetMolekul + bonds.size();
            bonds.push_back({&MCmolekuly.add("bond" + std::to_string(poradi)), p, q});
        }
    }
}

// --- What heat and pressure do to the swings

// Less than 200 px from the flame a swing grows, further off it dies down.
void Lattice::heat(double svicka) {
    for (CmolekulaVnitrniExterni& m : molecules) {
        const double y = (m.amplitude.y + 1 - 0.003 * svicka) * (10 - 0.045 * m.vzdalenost);
        m.amplitude.y = std::clamp(y, amplitudeMin, amplitudeMax);
        m.amplitude.x = m.amplitude.z = std::max(m.amplitude.y / 2, amplitudeMin);
    }
}

void Lattice::squeeze(double slider) {
    const double x = stage::onLine(slider, {lis, amplitudeMin}, {lisMin, 4});
    for (CmolekulaVnitrniExterni& m : molecules)
        m.amplitude = {x, std::max(x / 2, amplitudeMin), x};
}

// Measures from the flame to the molecules' places in the cold body: as it swells, those at its top
// stay as warm as they are.
void Lattice::measureDistance(Point flame, const globalniVnitrni& cold) {
    for (CmolekulaVnitrniExterni& m : molecules) {
        const Point3 seen = cold.dejSouradnice(m.home(cold));
        const Point middle = MCmolekuly.place() + Point{seen.x, seen.y};
        m.vzdalenost = stage::rounded(stage::distance(flame, middle));
    }
}

void Lattice::cool() {
    for (CmolekulaVnitrniExterni& m : molecules) {
        m.amplitude.y = std::max(m.amplitude.y - 1, 0.0);
        m.vzdalenost += (vzdalenostMax - m.vzdalenost) / 10;
    }
}

void Lattice::calm() {
    for (CmolekulaVnitrniExterni& m : molecules) {
        m.amplitude = {amplitudeMin, amplitudeMin, amplitudeMin};
        m.vzdalenost = vzdalenostMax;
    }
}

// --- Where all stands

Point3 CmolekulaVnitrniExterni::home(const globalniVnitrni& s) const {
    return {(ii - 1) * s.mezera, (jj - 2) * s.mezeraY, (kk - 1) * s.mezera};
}

void CmolekulaVnitrniExterni::nastav(const globalniVnitrni& s) {
    const double displacement = std::sin(s.cas + faze);
    Point3 place = home(s) + Point3{amplitude.x, 0, amplitude.z} * displacement;
    // The outer layers can't swing into the plates of the press.
    const double offPlate = 1.5 * std::abs(amplitude.y * displacement);
    place.y += s.isSqueezed && jj == 0   ? offPlate
               : s.isSqueezed && jj == 2 ? -offPlate
                                         : amplitude.y * displacement;
    const Point3 seen = s.dejSouradnice(place);
    ball->moveTo(seen.x, seen.y);
    viditelnost = seen.z;
}

// Puts a bond halfway between its molecules, in depth too.
void Lattice::placeBond(CvazbaVnitrniExterni& bond) {
    const auto &a = molecules[bond.ii], &b = molecules[bond.jj];
    bond.line->moveTo((a.ball->place() + b.ball->place()) * 0.5);
    bond.viditelnost = (a.viditelnost + b.viditelnost) / 2;
}

void Lattice::zmena(const globalniVnitrni& s) {
    stredy = {s.dejSouradnice({polomer, 0, 0}), s.dejSouradnice({0, polomer, 0}),
              s.dejSouradnice({0, 0, polomer})};
    for (CmolekulaVnitrniExterni& m : molecules) m.nastav(s);
    for (CvazbaVnitrniExterni& bond : bonds) placeBond(bond);
    sortArrays();
    for (const CvazbaVnitrniExterni& bond : bonds) drawBond(bond, s);
}

namespace {

struct Entry {
    stage::Item* item;
    double viditelnost;  // depth
};
bool compareFunction(const Entry& a, const Entry& b) { return a.viditelnost > b.viditelnost; }

}  // namespace

// The deepest one lies at the bottom.
void Lattice::sortArrays() {
    std::vector<Entry> poleMolekul;
    for (const CmolekulaVnitrniExterni& m : molecules)
        poleMolekul.push_back({m.ball, m.viditelnost});
    for (const CvazbaVnitrniExterni& bond : bonds)
        poleMolekul.push_back({bond.line, bond.viditelnost});
    std::stable_sort(poleMolekul.begin(), poleMolekul.end(), compareFunction);
    std::vector<stage::Item*> fromBehind;
    for (const Entry& entry : poleMolekul) fromBehind.push_back(entry.item);
    MCmolekuly.setOrder(fromBehind);
}

// --- The bonds, from the surface of one molecule to that of the other

void Lattice::drawBond(const CvazbaVnitrniExterni& bond, const globalniVnitrni& s) {
    const auto &a = molecules[bond.ii], &b = molecules[bond.jj];
    const Point placeA = a.ball->place(), placeB = b.ball->place();
    const int axis = a.ii != b.ii ? 0 : a.jj != b.jj ? 1 : 2;
    const bool firstFurther = axis == 0   ? placeA.x > placeB.x
                              : axis == 1 ? placeA.y > placeB.y
                                          : a.viditelnost > b.viditelnost;
    const Point3 r = stredy[axis];
    const Point surface = Point{r.x, r.y} * (firstFurther ? -1 : 1);
    const Point from = placeA + surface - bond.line->place(),
                to = placeB - surface - bond.line->place();
    bond.line->pen.clear();
    bond.line->pen.line(1, 0x0099FF);
    if (axis == 1 && s.isSqueezed)
        bendBond(bond, s, firstFurther ? to : from, firstFurther ? from : to);
    else
        bond.line->pen.moveTo(from).lineTo(to);
}

// An upright bond that is squeezed gives way: outward at the faces, the middle ones to a corner.
void Lattice::bendBond(const CvazbaVnitrniExterni& bond, const globalniVnitrni& s, Point from,
                       Point to) {
    const auto& m = molecules[bond.ii];
    const bool isUpper = m.jj == 0;
    const double bulge = 0.7 * (lis - s.mezeraY), inner = isUpper ? bulge : -bulge;
    const auto bow = [&](int column, int other) {
        if (column != 1) return (column - 1) * (s.mezera + bulge);
        return other == 1 ? inner : 0.0;
    };
    const Point3 c =
        s.dejSouradnice({bow(m.ii, m.kk), (isUpper ? -1.5 : -0.5) * s.mezeraY, bow(m.kk, m.ii)});
    const Point middle = Point{c.x, c.y} - bond.line->place();
    bond.line->pen.moveTo(from)
        .curveTo(middle.x, middle.y - 10, middle.x, middle.y)
        .curveTo(middle.x, middle.y + 10, to.x, to.y);
}

}  // namespace mf_vnitrni_energie
