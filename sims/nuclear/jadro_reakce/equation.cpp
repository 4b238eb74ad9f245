#include "sims/nuclear/jadro_reakce/equation.h"

#include "sims/nuclear/common/nucleus.h"
#include "stage/text.h"

namespace jadro_reakce {
namespace {

constexpr double letters = 24;           // px
constexpr stage::Point middle{430, 24};  // px on the scene
constexpr double gap = 8;                // px

// Its left end at (x, 0); returns where the next one may begin.
double write(stage::Drawing& art, const Term& term, double x) {
    if (term.A == 0) {
        const stage::TextFormat format{.size = letters, .colour = 0xFFFFFF};
        const stage::TextSize s = stage::measure(term.symbol, format);
        art.add(stage::outlines(term.symbol, format), stage::at(x, -s.height / 2));
        return x + s.width + gap;
    }
    const stage::Drawing nuclide = kit::nuclide(term.symbol, term.A, term.Z, letters, 0xFFFFFF);
    const stage::Rect r = nuclide.bounds();
    art.add(nuclide, stage::at(x - r.x, 0));
    return x + r.width + gap;
}

}  // namespace

Equation equation(std::initializer_list<Term> leftTerms, std::initializer_list<Term> rightTerms) {
    stage::Drawing left, right;
    double x = 0;
    for (const Term& term : leftTerms) x = write(left, term, x);
    for (const Term& term : rightTerms) x = write(right, term, x);
    const stage::Matrix offset = stage::at(middle.x - (x - gap) / 2, middle.y);
    Equation r;
    r.left.add(left, offset);
    r.right.add(right, offset);
    return r;
}

}  // namespace jadro_reakce
