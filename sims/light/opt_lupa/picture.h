// A mosquito on a hand, and the glass that it is seen through. The mosquito stands on (0, 0), and
// so does the hand below it; the item's scale makes them larger.
#pragma once

#include <array>

#include "stage/film.h"

namespace opt_lupa {

constexpr double vyskaKomara = 40;  // px: from its feet up to the tip of its wing, right above them

// It sucks: blood fills its abdomen, and the abdomen swells. Three films, one in the other, in
// step.
class Komar : public stage::Film {
public:
    Komar();
    void hraj(bool);
    void odZacatku();

private:
    stage::Film &MCzadecek, &MCkrev;
    const std::array<stage::Film*, 3> vse{this, &MCzadecek, &MCkrev};
};

// The same at rest, for signs.
void kresliKomara(stage::Drawing&);

// A hand that lies on the bench `vyskaDlane` below. Its arm comes from the left of any screen.
constexpr double vyskaDlane = 110;  // px
void kresliLeziciRuku(stage::Drawing&);

// The magnifying glass, its middle at (0, 0): as one looks through it, from its side, put away.
void kresliLupu(stage::Drawing&, double polomer);
void kresliLupuZboku(stage::Drawing&, double polomer);
void kresliVisiciLupu(stage::Drawing&, double polomer);  // on a nail, by its handle

}  // namespace opt_lupa
