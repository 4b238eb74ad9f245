#include "stage/formula.h"

#include <algorithm>
#include <cctype>
#include <string>

#include "stage/font.h"
#include "stage/text.h"

namespace stage {

namespace {

// Parts of the letters' size
constexpr double scriptSize = 0.68, superRise = 0.42, subDrop = 0.2, operatorGap = 0.24, thinGap = 0.1;
constexpr double axis = 0.27;       // height of a fraction's bar over the base line
constexpr double barWidth = 0.055;

// A set piece: its pen starts at (0, 0) on the base line.
struct Piece {
    Drawing art;
    double width = 0, ascent = 0, descent = 0;

    void add(const Piece& other, double x, double y) {
        art.add(other.art, {1, 0, 0, 1, x, y});
        width = std::max(width, x + other.width);
        ascent = std::max(ascent, other.ascent - y);
        descent = std::max(descent, other.descent + y);
    }
};

constexpr std::pair<std::string_view, const char*> greek[] = {
    {"alpha", "α"}, {"beta", "β"},   {"gamma", "γ"}, {"delta", "δ"},   {"epsilon", "ε"}, {"eta", "η"},   {"theta", "θ"},
    {"kappa", "κ"}, {"lambda", "λ"}, {"mu", "μ"},    {"nu", "ν"},      {"xi", "ξ"},      {"pi", "π"},    {"rho", "ρ"},
    {"sigma", "σ"}, {"tau", "τ"},    {"phi", "φ"},   {"chi", "χ"},     {"psi", "ψ"},     {"omega", "ω"}, {"Gamma", "Γ"},
    {"Delta", "Δ"}, {"Theta", "Θ"},  {"Lambda", "Λ"}, {"Sigma", "Σ"},  {"Phi", "Φ"},     {"Psi", "Ψ"},   {"Omega", "Ω"}};
constexpr std::string_view functions[] = {"sin", "cos", "tan", "cotg", "arcsin", "arccos", "arctan", "log", "ln", "exp"};
constexpr std::pair<std::string_view, const char*> signs[] = {{"+-", "±"}, {"<=", "≤"}, {">=", "≥"}, {"!=", "≠"}, {"~=", "≈"}, {"->", "→"},
                                                              {"=", "="},  {"+", "+"},  {"-", "−"},  {"*", "·"},  {"<", "<"},  {">", ">"}};

class Setter {
public:
    Setter(std::string_view text, Colour colour) : text(text), colour(colour) {}

    Piece line(double size, char closing = 0, bool upright = false) {
        Piece out;
        bool afterOperand = false;  // a minus at the start is a sign, not an operation
        while (at < text.size() && text[at] != closing) {
            if (text[at] == ' ') {
                ++at;
                if (upright) out.width += 0.25 * size;
                continue;
            }
            if (const char* sign = operation(upright)) {
                const Piece set = letters(sign, size, false);
                const bool product = sign == std::string_view("·");
                const double gap = !afterOperand || upright ? 0 : product ? thinGap : operatorGap;
                out.add(set, out.width + gap * size, 0);
                out.width += gap * size;
                afterOperand = false;
                continue;
            }
            const bool unit = text[at] == '[';  // stands a little off what it belongs to
            const bool function = startsFunction();
            if (afterOperand && !upright) out.width += (unit ? operatorGap : function ? 1.5 * thinGap : 0) * size;
            const Piece next = withScripts(size, upright);
            out.add(next, out.width, 0);
            afterOperand = true;
        }
        if (closing && at < text.size()) ++at;
        return out;
    }

private:
    bool take(std::string_view word) {
        if (text.substr(at, word.size()) != word) return false;
        at += word.size();
        return true;
    }

    bool startsFunction() const {
        return std::any_of(std::begin(functions), std::end(functions), [&](std::string_view name) { return text.substr(at, name.size()) == name; });
    }

    const char* operation(bool upright) {
        if (upright && text[at] == '.' && !isDigit(at + 1)) return ++at, "·";
        for (const auto& [word, sign] : signs) {
            if (take(word)) return sign;
        }
        return nullptr;
    }

    bool isDigit(std::size_t i) const { return i < text.size() && std::isdigit(static_cast<unsigned char>(text[i])); }

    Piece letters(const std::string& what, double size, bool italic) const {
        const TextFormat format{.size = size, .colour = colour, .italic = italic};
        const Font& font = Font::of(format.face, false, italic);
        const TextLayout set = layout({{what, format}});
        Drawing art;
        set.draw(art);
        Piece piece;
        piece.art.add(art, {1, 0, 0, 1, 0, -font.ascent * size});
        // Slanted letters need a little room behind them.
        piece.width = set.size.width + (italic ? 0.03 * size : 0), piece.ascent = 0.72 * size, piece.descent = 0.2 * size;
        return piece;
    }

    Piece withScripts(double size, bool upright) {
        Piece base = atom(size, upright);
        const double x = base.width;
        for (int i = 0; i < 2 && at < text.size() && (text[at] == '^' || text[at] == '_'); ++i) {
            const bool super = text[at++] == '^';
            const Piece script = scriptAtom(size * scriptSize, super || upright);
            const double y = super ? -std::max(superRise * size, base.ascent - 0.3 * size) : subDrop * size;
            base.add(script, x + 0.03 * size, y);
        }
        return base;
    }

    // What a script holds: a group, a number with its sign, or one atom.
    Piece scriptAtom(double size, bool upright) {
        if (take("{")) return line(size, '}', false);
        std::string number;
        if (at < text.size() && text[at] == '-') number = "−", ++at;
        while (isDigit(at)) number += text[at++];
        return number.empty() ? atom(size, upright && false) : letters(number, size, false);
    }

    Piece atom(double size, bool upright) {
        if (at >= text.size()) return {};
        if (take("{")) {
            Piece group = line(size, '}');
            if (text.substr(at, 2) == "/{") {
                at += 2;
                return fraction(group, line(size, '}'), size);
            }
            return group;
        }
        if (take("[")) return line(size, ']', true);
        if (take("sqrt{")) return root(line(size, '}'), size);
        if (take("vec{")) return vector(line(size, '}'), size);
        if (take("inf")) return letters("∞", size, false);
        if (isDigit(at)) {
            std::string number;
            while (isDigit(at) || (at < text.size() && text[at] == '.' && isDigit(at + 1))) number += text[at++];
            return letters(number, size, false);
        }
        if (!upright) {
            for (const std::string_view name : functions) {
                if (take(name)) {
                    Piece set = letters(std::string(name), size, false);
                    set.width += thinGap * size;
                    return set;
                }
            }
            for (const auto& [name, letter] : greek) {
                if (take(name)) return letters(letter, size, std::islower(static_cast<unsigned char>(name[0])));
            }
        }
        std::string sign(1, text[at++]);
        while (at < text.size() && (text[at] & 0xC0) == 0x80) sign += text[at++];
        const bool letter = std::isalpha(static_cast<unsigned char>(sign[0])) || sign.size() > 1;
        return letters(sign, size, letter && !upright);
    }

    Piece fraction(const Piece& above, const Piece& below, double size) const {
        const double gap = 0.12 * size, width = std::max(above.width, below.width) + 2 * gap, y = -axis * size;
        Piece set;
        set.add(above, (width - above.width) / 2, y - gap - above.descent);
        set.add(below, (width - below.width) / 2, y + gap + below.ascent);
        set.art.noLine().fill(colour).rect(0, y - barWidth * size / 2, width, barWidth * size).endFill();
        set.width = width + 0.06 * size;
        return set;
    }

    Piece root(const Piece& inside, double size) const {
        const double left = 0.55 * size, top = -inside.ascent - 0.14 * size, bottom = inside.descent * 0.6;
        Piece set;
        set.add(inside, left, 0);
        set.width += 0.08 * size;
        const LineStyle bar{.width = barWidth * size, .colour = colour, .cap = Cap::flat, .join = Join::mitre};
        set.art.line(bar).moveTo(0.06 * size, (top + bottom) * 0.32).lineTo(0.17 * size, (top + bottom) * 0.4);
        set.art.lineTo(0.32 * size, bottom).lineTo(0.47 * size, top).lineTo(set.width, top).noLine();
        set.ascent = -top + barWidth * size;
        return set;
    }

    Piece vector(Piece inside, double size) const {
        const double y = -inside.ascent - 0.1 * size, head = 0.13 * size;
        inside.art.line(barWidth * size, colour).moveTo(0.06 * size, y).lineTo(inside.width, y);
        inside.art.moveTo(inside.width - head, y - head * 0.7).lineTo(inside.width, y).lineTo(inside.width - head, y + head * 0.7).noLine();
        inside.ascent += 0.2 * size;
        return inside;
    }

    std::string_view text;
    Colour colour;
    std::size_t at = 0;
};

}  // namespace

Drawing formula(std::string_view notation, double size, Colour colour) {
    Drawing placed;
    placed.add(Setter(notation, colour).line(size).art, {1, 0, 0, 1, 0, Font::of("Arial", false, false).ascent * size});
    return placed;
}

double formulaWidth(std::string_view notation, double size) { return Setter(notation, 0).line(size).width; }

}  // namespace stage
