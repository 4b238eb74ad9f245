// Laws whose letters are as large as what they stand for, and stay close together as they grow.
#pragma once

#include <string>
#include <vector>

#include "stage/film.h"

namespace kit {

// A letter, its middle at its place. Its second frame is another sign for the same quantity.
struct LetterLook {
    const char *sign, *second;
    stage::Colour colour;
};
stage::Film& addLetter(stage::Item& law, const std::string& name, const LetterLook&, double size);

struct GrowingLetter {
    stage::Film& letter;    // as large as its quantity
    stage::Film& smallest;  // seen instead where `letter` would be too small to read

    void setScale(double) const;
    void goTo(int frame) const;
    const stage::Film& seen() const { return smallest.visible ? smallest : letter; }
};
// `size`: px of the letter at scale 1. `readable`: px of the smallest one.
GrowingLetter addGrowingLetter(stage::Item& law, const std::string& name, const LetterLook&,
                               double size, double readable);

// result = factors, or factors / divisor.
struct GrowingLaw {
    stage::Item& law;  // holds its letters
    GrowingLetter result;
    std::vector<GrowingLetter> factors;
    std::vector<GrowingLetter> divisor;  // one or none
    stage::Item& line;                   // carries the sign of equality and the fraction's bar

    void layOut(const stage::Rect& room) const;  // in its middle; what is too large shrinks
};

}  // namespace kit
