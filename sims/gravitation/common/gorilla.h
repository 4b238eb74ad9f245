// The banana that is thrown, the gorilla that waits for it, and the palms where he lives.
#pragma once

#include "stage/film.h"

namespace kit {

// Lying, `width` px wide, its box from (x, y); a third as high as wide.
void banana(stage::Drawing&, double x, double y, double width);

// Its foot at (x, groundY), `height` up to where its leaves begin.
void palm(stage::Drawing&, double x, double groundY, double height);

// Stands still until it is told to play; then it cheers and stands again. Its middle is at (0, 0),
// 56 px wide and 70 px high.
class Gorilla : public stage::Film {
public:
    Gorilla();

private:
    Item &leftArm = add("leftArm"), &rightArm = add("rightArm"), &body = add("body"),
         &head = add("head");
};

// Whether the banana, whose origin is its box's corner, meets the gorilla: a little of both boxes
// doesn't count.
bool isCaught(const stage::Item& banana, const stage::Item& gorilla);

}  // namespace kit
