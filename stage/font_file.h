// Reads a TrueType file: its signs, their measures and outlines. Lengths are in parts of the
// letters' size, y grows downward, 0 is the base line.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "stage/paint/path.h"

namespace stage {

class FontFile {
public:
    explicit FontFile(std::string data);

    int glyph(char32_t) const;  // none: 0
    double advance(int glyph) const;
    double kerning(int before, int after) const;
    Path outline(int glyph) const;
    double ascent = 0.905, descent = 0.212;  // of a line

private:
    std::uint32_t number(std::size_t at, int bytes) const;  // 0 beyond the file's end
    int signedAt(std::size_t at) const { return std::int16_t(number(at, 2)); }
    std::size_t table(std::string_view name) const;  // its place; none: 0
    std::size_t placeOf(int glyph) const;
    void addGlyph(Path&, int glyph, const Matrix&, int depth) const;
    void addParts(Path&, std::size_t at, const Matrix&, int depth) const;
    void addOutlines(Path&, std::size_t at, int outlines, const Matrix&) const;

    const std::string data;
    double unitsPerSize = 2048;
    bool longPlaces = false;
    // Where tables begin: outlines, their places, measures, pairs, the glyphs of characters.
    std::size_t glyf = 0, loca = 0, hmtx = 0, kern = 0, characters = 0;
    int metrics = 1, glyphs = 0;  // how many
};

}  // namespace stage
