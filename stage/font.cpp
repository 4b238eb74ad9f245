#include "stage/font.h"

#include <algorithm>
#include <cstdio>
#include <memory>

#include "stage/files.h"

namespace stage {

namespace {

std::string readFont(const std::string& name) {
    if (auto installed = readInstalled("fonts/" + name)) return *std::move(installed);
    std::fprintf(stderr, "the font file %s is missing\n", name.c_str());
    return {};
}

// --- Signs that are made of others

// Characters like ² and ₂ are all made of the plain ones: a face has only some of them, and those
// would not match the others.
constexpr std::u32string_view plainSigns = U"0123456789+−=()ni", raisedSigns = U"⁰¹²³⁴⁵⁶⁷⁸⁹⁺⁻⁼⁽⁾ⁿⁱ",
                              loweredSigns = U"₀₁₂₃₄₅₆₇₈₉₊₋₌₍₎ₙᵢ";

char32_t nearest(char32_t c) {
    switch (c) {
        case U'\u02BC':
            return U'’';  // the apostrophe of Ukrainian
        case U'\u22C5':
            return U'∙';
        case U'\u2010':
        case U'\u2011':
            return U'-';  // hyphens
        case U'\u202F':
            return U'\u00A0';  // narrow blank
        default:
            return c;
    }
}

bool isUnseen(char32_t c) {
    return c < ' ' || c == 0xAD || (c >= 0x200B && c <= 0x200F) || c == 0xFEFF;
}

// --- Strength

// Moves all outlines outward.
void strengthen(Path& path, double by) {
    const auto along = [](Point from, Point to) {
        const double length = distance(from, to);
        return length > 0 ? (to - from) * (1 / length) : Point{};
    };
    std::size_t first = 0, end = 0;
    for (std::size_t verb = 0; verb < path.verbs.size();) {
        do end += pointsOf(path.verbs[verb++]);
        while (verb < path.verbs.size() && path.verbs[verb] != Path::move);
        const std::vector<Point> old(path.points.begin() + long(first),
                                     path.points.begin() + long(end));
        const std::size_t n = old.size() - 1;  // the last point is the first one
        for (std::size_t i = 0; i < n; ++i) {
            const Point in = along(old[(i + n - 1) % n], old[i]), out = along(old[i], old[i + 1]);
            // 2 where the outline goes straight on, 1 at a right angle.
            const double straightness = std::max(1 + in.x * out.x + in.y * out.y, 0.5);
            const Point way = (in + out) * (by / straightness);
            path.points[first + i] = old[i] + Point{way.y, -way.x};
        }
        path.points[end - 1] = path.points[first];
        first = end;
    }
}

constexpr int smallest = 10, small = 20;  // px; from `small` on letters are as the font has them
constexpr double mostStrength = 0.012;    // the most that stems gain, in parts of the letters' size

}  // namespace

// --- Faces

const Font& Font::of(const std::string& face, bool bold, bool italic) {
    const int family = face.starts_with("Courier") ? 2 : face.starts_with("Times") ? 1 : 0;
    static std::unique_ptr<Font> all[3][4];
    const int style = 2 * bold + italic;
    std::unique_ptr<Font>& font = all[family][style];
    if (!font) {
        constexpr const char* families[] = {"Sans-", "Serif-", "Mono-"};
        constexpr const char* styles[] = {"Regular", "Italic", "Bold", "BoldItalic"};
        font.reset(new Font(std::string("Liberation") + families[family] + styles[style]));
    }
    return *font;
}

Font::Font(const std::string& name) : file(readFont(name + ".ttf")) {}

// --- Letters

const Font::Letter& Font::letter(char32_t c) const {
    const auto known = letters.find(c);
    return known != letters.end() ? known->second : letters[c] = find(c);
}

Font::Letter Font::find(char32_t c) const {
    if (isUnseen(c)) return {this, file.glyph(' '), 0};
    for (const bool raised : {true, false}) {
        const std::size_t i = (raised ? raisedSigns : loweredSigns).find(c);
        if (i == plainSigns.npos) continue;
        Letter script = letter(plainSigns[i]);
        script.advance *= scriptSize;
        script.size = scriptSize;
        script.rise = raised ? superRise : -subDrop;
        return script;
    }
    const Font* font = this;
    // Newer fonts have a wider middle dot; the bullet operator looks the same and keeps its width.
    int glyph = file.glyph(c == U'·' ? U'∙' : c);
    if (glyph == 0) glyph = file.glyph(nearest(c));
    if (glyph == 0) {
        static const Font more("DejaVuSans");
        if (const int other = more.file.glyph(c)) {
            font = &more;
            glyph = other;
        }
    }
    return {font, glyph, font->file.advance(glyph)};
}

double Font::kerning(const Letter& before, const Letter& after) const {
    if (before.font != this || after.font != this || before.rise != after.rise) return 0;
    return before.size * file.kerning(before.glyph, after.glyph);
}

const Drawing& Font::drawing(int glyph, Colour colour, double shownSize) const {
    const int px = int(std::clamp(shownSize + 0.5, double(smallest), double(small)));
    const std::uint64_t key =
        std::uint64_t(glyph) << 32 | std::uint64_t(px) << 24 | (colour & 0xFFFFFF);
    const auto known = drawings.find(key);
    if (known != drawings.end()) return known->second;
    constexpr std::size_t most = 2000;  // colours that change all the time must not pile up
    if (drawings.size() >= most) drawings.clear();

    Path path = file.outline(glyph);
    // Both sides of a stem gain half: the most at the smallest size, nothing from `small` on.
    strengthen(path, mostStrength / 2 * smallest * (small - px) / (px * (small - smallest)));
    Drawing& art = drawings[key];
    art.fill(colour);
    const Point* p = path.points.data();
    for (const Path::Verb verb : path.verbs) {
        if (verb == Path::move)
            art.moveTo(p[0]);
        else if (verb == Path::line)
            art.lineTo(p[0]);
        else
            art.curveTo(p[0], p[1]);
        p += pointsOf(verb);
    }
    art.endFill();
    return art;
}

// --- UTF-8

std::u32string characters(std::string_view utf8) {
    std::u32string all;
    all.reserve(utf8.size());
    for (std::size_t i = 0; i < utf8.size();) {
        const auto lead = std::uint8_t(utf8[i]);
        const int more = lead < 0x80    ? 0
                         : lead >= 0xF0 ? 3
                         : lead >= 0xE0 ? 2
                         : lead >= 0xC0 ? 1
                                        : -1;
        char32_t c = more == 0 ? lead : lead & (0x3F >> more);
        std::size_t next = i + 1;
        for (int k = 0; k < more && next < utf8.size() && (utf8[next] & 0xC0) == 0x80; ++k)
            c = c << 6 | (utf8[next++] & 0x3F);
        const bool whole = more >= 0 && next == i + 1 + std::size_t(more) && c < 0x110000;
        all.push_back(whole ? c : 0xFFFD);
        i = next;
    }
    return all;
}

void append(std::string& utf8, char32_t c) {
    const auto more = [&](int shift) { utf8 += char(0x80 | (c >> shift & 63)); };
    if (c < 0x80) {
        utf8 += char(c);
    } else if (c < 0x800) {
        utf8 += char(0xC0 | c >> 6);
        more(0);
    } else if (c < 0x10000) {
        utf8 += char(0xE0 | c >> 12);
        more(6);
        more(0);
    } else {
        utf8 += char(0xF0 | c >> 18);
        more(12);
        more(6);
        more(0);
    }
}

}  // namespace stage
