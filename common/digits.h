// Digits of seven lit segments: drawn, and as films. Half as wide as high. For a whole display see
// meter.h.
#pragma once

#include <string>
#include <vector>

#include "stage/film.h"

namespace kit {

constexpr stage::Colour litRed = 0xFF5A4D, displayBlack = 0x1A2129;

// What is neither a digit nor one of "E", "r" and "-" stays dark. Unlit segments can just be seen.
void drawDigit(stage::Drawing&, char, double height, stage::Colour lit = litRed);

// For a film of one digit: frame n shows the nth character of `looks`.
stage::Film::Draw digitLooks(std::string looks, double height, stage::Colour lit = litRed);

// A position whose segments are the films `MCs1` to `MCs7`: above, upper left, upper right, middle,
// lower left, lower right, below.
class SegmentDigit : public stage::Item {
public:
    // The colours of a segment's frames, from the first one on, and the frame of an unlit one.
    struct Frames {
        std::vector<stage::Colour> colours;
        int dark;
    };
    explicit SegmentDigit(double height, Frames = {{litRed, 0x352A2F}, 2});
    void show(char, int litFrame = 1);

private:
    const int dark;
    std::vector<stage::Film*> segments;
};

}  // namespace kit
