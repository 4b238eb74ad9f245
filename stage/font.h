// The letters' outlines and measures, read from the font files that come with the app. Lengths are in
// parts of the letters' size.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "stage/paint/path.h"

namespace stage {

class Font {
public:
    // One of the three families, by the name that a format gives; others fall to the nearest.
    static const Font& of(const std::string& face, bool bold, bool italic);

    struct Letter {
        const Font* font;  // another one where this one lacks the sign
        int glyph;
        double advance;
    };
    const Letter& letter(char32_t) const;
    double kerning(const Letter& before, const Letter& after) const;
    const Path& outline(int glyph) const;  // y grows downward, 0 is the base line

    double ascent = 0.905, descent = 0.212;

private:
    explicit Font(const std::string& file);
    int glyphOf(char32_t) const;
    void addGlyph(Path&, int glyph, const Matrix&, int depth) const;
    std::uint32_t number(std::size_t at, int bytes) const;  // 0 beyond the file's end
    int signedAt(std::size_t at) const { return std::int16_t(number(at, 2)); }
    std::size_t table(std::string_view name) const;  // its place; none: 0

    std::string data;
    double unitsPerSize = 2048;
    bool longPlaces = false;
    std::size_t glyf = 0, loca = 0, hmtx = 0, kern = 0, characters = 0;
    int metrics = 1, glyphs = 0;
    mutable std::unordered_map<char32_t, Letter> letters;
    mutable std::unordered_map<int, Path> outlines;
};

// One character after the other; what is no UTF-8 counts as U+FFFD.
std::u32string characters(std::string_view utf8);
void append(std::string& utf8, char32_t);

}  // namespace stage
