#include "stage/formula.h"

#include <algorithm>
#include <cctype>
#include <string>

#include "stage/font.h"
#include "stage/text.h"

namespace stage {

namespace {

// Parts of the letters' size.
constexpr double wideGap = 0.24;  // around operations, before units
constexpr double thinGap = 0.12;  // beside fractions, functions and points
constexpr double axis = 0.27;     // height of a fraction's bar over the base line
constexpr double barWidth = 0.055;
constexpr double ascent = 0.72, descent = 0.2;  // that letters and numbers take up

enum class Kind { operation, operand, function, fraction, unit };

// A set piece: its pen starts at (0, 0) on the base line.
struct Piece {
    Drawing art;
    double width = 0, ascent = 0, descent = 0;
    Kind kind = Kind::operand;
    double notch = 0;  // room at the right foot (of a T, a V) that a subscript moves into

    void add(const Piece& other, double x, double y) {
        art.add(other.art, at(x, y));
        width = std::max(width, x + other.width);
        ascent = std::max(ascent, other.ascent - y);
        descent = std::max(descent, other.descent + y);
    }
};

constexpr std::pair<std::string_view, const char*> greek[] = {
    {"alpha", "α"}, {"beta", "β"},  {"gamma", "γ"}, {"delta", "δ"}, {"epsilon", "ε"},
    {"zeta", "ζ"},  {"eta", "η"},   {"theta", "θ"}, {"kappa", "κ"}, {"lambda", "λ"},
    {"mu", "μ"},    {"nu", "ν"},    {"xi", "ξ"},    {"pi", "π"},    {"rho", "ρ"},
    {"sigma", "σ"}, {"tau", "τ"},   {"phi", "φ"},   {"chi", "χ"},   {"psi", "ψ"},
    {"omega", "ω"}, {"Gamma", "Γ"}, {"Delta", "Δ"}, {"Theta", "Θ"}, {"Lambda", "Λ"},
    {"Sigma", "Σ"}, {"Phi", "Φ"},   {"Psi", "Ψ"},   {"Omega", "Ω"}};
constexpr std::string_view functions[] = {"sin",    "cos",    "tan", "cotg", "arcsin",
                                          "arccos", "arctan", "log", "ln",   "exp"};
constexpr std::pair<std::string_view, const char*> operations[] = {
    {"+-", "±"}, {"<=", "≤"}, {">=", "≥"}, {"!=", "≠"}, {"~=", "≈"}, {"->", "→"},
    {"=", "="},  {"+", "+"},  {"-", "−"},  {"*", "·"},  {"<", "<"},  {">", ">"}};

double gapBetween(Kind left, Kind right) {
    const auto either = [&](Kind kind) { return left == kind || right == kind; };
    if (left == Kind::operation) return 0;
    if (either(Kind::unit)) return wideGap;
    return either(Kind::function) || either(Kind::fraction) ? thinGap : 0;
}

class Setter {
public:
    Setter(std::string_view text, Colour colour) : text(text), colour(colour) {}

    Piece line(double size, char closing = 0, bool upright = false) {
        Piece out;
        Kind before = Kind::operation;  // a minus at the start is a sign, not an operation
        while (at < text.size() && text[at] != closing) {
            if (take(" ")) {
                if (upright) out.width += wideGap * size;
            } else if (const char* sign = operation(upright)) {
                const bool isProduct = sign == std::string_view("·");
                const double gap = before == Kind::operation || upright ? 0
                                   : isProduct                          ? thinGap / 2
                                                                        : wideGap;
                out.add(letters(sign, size, false), out.width + gap * size, 0);
                out.width += gap * size;
                before = Kind::operation;
            } else {
                const char first = text[at];
                const Piece next = withScripts(size, upright);
                const bool calls = before == Kind::function && first == '(';  // sin(x)
                const double gap =
                    upright || calls || first == ',' ? 0 : gapBetween(before, next.kind);
                out.add(next, out.width + gap * size, 0);
                before = next.kind;
                if (first == ',' && !upright && holds(" ")) {
                    out.width += wideGap * size;
                    before = Kind::operation;
                }
            }
        }
        if (closing && at < text.size()) ++at;
        return out;
    }

private:
    // --- Reading

    bool holds(std::string_view word) const { return text.substr(at, word.size()) == word; }
    bool take(std::string_view word) {
        if (!holds(word)) return false;
        at += word.size();
        return true;
    }

    const char* operation(bool upright) {
        if (upright && text[at] == '.' && isLetter(at + 1)) {
            ++at;
            return "·";
        }
        for (const auto& [word, sign] : operations) {
            if (take(word)) return sign;
        }
        return nullptr;
    }

    bool isDigit(std::size_t i) const {
        return i < text.size() && std::isdigit(static_cast<unsigned char>(text[i]));
    }
    bool isLetter(std::size_t i) const {  // every sign beyond ASCII counts
        return i < text.size() &&
               (std::isalpha(static_cast<unsigned char>(text[i])) || (text[i] & 0x80) != 0);
    }

    // --- Letters

    Piece letters(const std::string& what, double size, bool italic) const {
        const Font& font = Font::of("Arial", false, italic);
        const TextLayout set = layout({{what, {.size = size, .colour = colour, .italic = italic}}});
        Piece piece{.width = set.size.width, .ascent = ascent * size, .descent = descent * size};
        set.draw(piece.art, {0, -font.ascent() * size});
        // Slanted letters lean over what follows them.
        if (italic) piece.width = std::max(piece.width, piece.art.bounds().right()) + 0.01 * size;
        // A subscript goes back by the lean, and under the letter by half a full stop's kerning.
        const Font::Letter& last = font.letter(characters(what).back());
        piece.notch =
            piece.width - set.size.width - font.kerning(last, font.letter('.')) * size / 2;
        return piece;
    }

    Piece withScripts(double size, bool upright) {
        Piece set = atom(size, upright);
        const Piece base = set;
        for (int i = 0; i < 2 && at < text.size() && (text[at] == '^' || text[at] == '_'); ++i) {
            const bool super = text[at++] == '^';
            const Piece script = scriptAtom(size * scriptSize, upright);
            if (super)
                set.add(script, base.width, -std::max(superRise * size, base.ascent - 0.3 * size));
            else
                set.add(script, base.width - base.notch,
                        std::max(subDrop * size, base.descent - 0.1 * size));
        }
        return set;
    }

    // What a script holds: a group, a number with its sign, or one atom.
    Piece scriptAtom(double size, bool upright) {
        if (take("{")) return line(size, '}', upright);
        std::string number;
        if (take("-")) number = "−";
        while (isDigit(at)) number += text[at++];
        return number.empty() ? atom(size, upright) : letters(number, size, false);
    }

    Piece atom(double size, bool upright) {
        if (at >= text.size()) return {};
        if (take("{")) {
            const Piece group = line(size, '}', upright);
            return take("/{") ? fraction(group, line(size, '}', upright), size) : group;
        }
        if (take("[")) {
            Piece unit = line(size, ']', true);
            unit.kind = Kind::unit;
            return unit;
        }
        if (take("(")) return bracketed(line(size, ')', upright), size);
        if (take("sqrt{")) return root(line(size, '}'), size);
        if (take("vec{")) return vector(line(size, '}'), size);
        if (take("'")) return letters("′", size, false);
        if (isDigit(at)) {
            std::string number;
            while (isDigit(at) || (at < text.size() && text[at] == '.' && isDigit(at + 1)))
                number += text[at++];
            return letters(number, size, false);
        }
        if (!upright) {
            if (take("inf")) return letters("∞", size, false);
            for (const std::string_view name : functions) {
                if (!take(name)) continue;
                Piece function = letters(std::string(name), size, false);
                function.kind = Kind::function;
                return function;
            }
            for (const auto& [name, letter] : greek) {
                const bool isCapital = std::isupper(static_cast<unsigned char>(name[0]));
                if (take(name)) return letters(letter, size, !isCapital);
            }
        }
        const bool italic = isLetter(at) && !upright;
        std::string sign(1, text[at++]);
        while (at < text.size() && (text[at] & 0xC0) == 0x80) sign += text[at++];
        return letters(sign, size, italic);
    }

    // --- What is drawn around others

    Piece fraction(const Piece& above, const Piece& below, double size) const {
        const double gap = 0.1 * size, y = -axis * size;
        const double width = std::max(above.width, below.width) + 2 * gap;
        Piece set{.kind = Kind::fraction};
        set.add(above, (width - above.width) / 2, y - gap - above.descent);
        set.add(below, (width - below.width) / 2, y + gap + below.ascent);
        set.art.fill(colour).rect(0, y - barWidth * size / 2, width, barWidth * size).endFill();
        set.width = width;
        return set;
    }

    Piece bracketed(const Piece& inside, double size) const {
        // Brackets grow with what they hold.
        const double height =
            std::max((inside.ascent + inside.descent) / ((ascent + descent) * size), 1.0);
        const double foot = height > 1 ? inside.descent - descent * size * height : 0;
        Piece set;
        for (const char* sign : {"(", ")"}) {
            const Piece bracket = letters(sign, size, false);
            if (*sign == ')') set.add(inside, set.width, 0);
            set.art.add(bracket.art, {1, 0, 0, height, set.width, foot});
            set.width += bracket.width;
        }
        set.ascent = std::max(inside.ascent, ascent * size);
        set.descent = std::max(inside.descent, descent * size);
        return set;
    }

    Piece root(const Piece& inside, double size) const {
        const double left = 0.58 * size, top = -inside.ascent - 0.1 * size;
        const double bottom = std::max(inside.descent - 0.12 * size, 0.04 * size);
        const double hook = std::max(bottom - 0.42 * size, (top + bottom) / 2);
        Piece set;
        set.add(inside, left, 0);
        set.width += 0.06 * size;
        const LineStyle thin{
            .width = barWidth * size, .colour = colour, .cap = Cap::flat, .join = Join::mitre};
        LineStyle thick = thin;
        thick.width *= 1.7;
        set.art.line(thin).moveTo(0.04 * size, hook + 0.07 * size).lineTo(0.16 * size, hook);
        set.art.line(thick).lineTo(0.3 * size, bottom);
        set.art.line(thin).lineTo(left - 0.06 * size, top).lineTo(set.width, top).noLine();
        set.ascent = -top + 0.09 * size;
        return set;
    }

    Piece vector(Piece inside, double size) const {
        const Rect ink = inside.art.bounds();
        const double shortest = 0.5 * size, head = 0.12 * size;
        const double length = std::max(ink.width, shortest), y = ink.y - 0.16 * size;
        const double right = ink.x + (ink.width + length) / 2 + 0.03 * size;
        inside.art.line(barWidth * size, colour).moveTo(right - length, y).lineTo(right, y);
        inside.art.moveTo(right - head, y - head * 0.7).lineTo(right, y);
        inside.art.lineTo(right - head, y + head * 0.7).noLine();
        inside.ascent = std::max(inside.ascent, -y + 0.1 * size);
        return inside;
    }

    std::string_view text;
    Colour colour;
    std::size_t at = 0;
};

}  // namespace

Drawing formula(std::string_view notation, double size, Colour colour) {
    const double baseLine = Font::of("Arial", false, false).ascent() * size;
    Drawing placed;
    placed.add(Setter(notation, colour).line(size).art, at(0, baseLine));
    return placed;
}

double formulaWidth(std::string_view notation, double size) {
    return Setter(notation, 0).line(size).width;
}

}  // namespace stage
