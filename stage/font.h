// The letters of the faces that texts are set in, and the characters of a UTF-8 text. Lengths are
// in parts of the letters' size.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

#include "stage/drawing.h"
#include "stage/font_file.h"

namespace stage {

constexpr double scriptSize = 0.68, superRise = 0.4, subDrop = 0.18;  // of sub- and superscripts

class Font {
public:
    // One of the three families, by the name that a format gives; others fall to the nearest.
    static const Font& of(const std::string& face, bool bold, bool italic);

    struct Letter {
        const Font* font;  // another one where this one lacks the sign
        int glyph;
        double advance;
        double size = 1, rise = 0;  // differ for characters like ² and ₂
    };
    const Letter& letter(char32_t) const;
    double kerning(const Letter& before, const Letter& after) const;
    // A letter 1 px high that begins at (0, 0) on the base line. `shownSize` in px: small letters
    // are drawn a little stronger, or they would look pale.
    const Drawing& drawing(int glyph, Colour, double shownSize) const;

    double ascent() const { return file.ascent; }
    double descent() const { return file.descent; }

private:
    explicit Font(const std::string& name);
    Letter find(char32_t) const;

    const FontFile file;
    mutable std::unordered_map<char32_t, Letter> letters;
    mutable std::unordered_map<std::uint64_t, Drawing> drawings;
};

// One character after the other; what is no UTF-8 counts as U+FFFD.
std::u32string characters(std::string_view utf8);
void append(std::string& utf8, char32_t);

}  // namespace stage
