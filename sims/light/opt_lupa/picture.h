// A mosquito on a hand, and the glass that it is seen through. The mosquito stands on (0, 0), and
// so does the hand below it; the item's scale makes them larger.
#pragma once

#include <array>

#include "stage/film.h"

namespace opt_lupa {

// Px from its feet up to the tip of its wing, right above them.
constexpr double mosquitoHeight = 40;

// It sucks: blood fills its abdomen, and the abdomen swells. Three films, one in the other, in
// step.
class Mosquito : public stage::Film {
public:
    Mosquito();
    void move(bool);
    void restart();

private:
    stage::Film &MCzadecek, &MCkrev;  // the abdomen, and the blood in it
    const std::array<stage::Film*, 3> films{this, &MCzadecek, &MCkrev};
};

// The same at rest, for signs.
void drawMosquito(stage::Drawing&);

// A hand that lies on the bench `handHeight` below. Its arm comes from the left of any screen.
constexpr double handHeight = 110;  // px
void drawLyingHand(stage::Drawing&);

// The magnifying glass, its middle at (0, 0): as one looks through it, from its side, put away.
void drawMagnifier(stage::Drawing&, double radius);
void drawMagnifierFromSide(stage::Drawing&, double radius);
void drawHangingMagnifier(stage::Drawing&, double radius);  // on a nail, by its handle

}  // namespace opt_lupa
