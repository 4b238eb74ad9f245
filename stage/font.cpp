#include "stage/font.h"

#include <cstdio>
#include <map>
#include <memory>

#include "stage/files.h"

namespace stage {

namespace {

constexpr const char* systemFolders[] = {"/usr/share/fonts/truetype/liberation/", "/usr/share/fonts/truetype/dejavu/"};

std::string readFont(const std::string& name) {
    if (const auto installed = readInstalled("fonts/" + name)) return *installed;
    for (const std::string folder : systemFolders) {
        if (FILE* file = std::fopen((folder + name).c_str(), "rb")) {
            std::string data;
            char part[65536];
            for (std::size_t n; (n = std::fread(part, 1, sizeof part, file)) > 0;) data.append(part, n);
            std::fclose(file);
            return data;
        }
    }
    std::fprintf(stderr, "the font file %s is missing\n", name.c_str());
    return {};
}

bool holds(const std::string& face, std::string_view part) { return face.find(part) != face.npos; }

}  // namespace

const Font& Font::of(const std::string& face, bool bold, bool italic) {
    const bool mono = holds(face, "Courier") || holds(face, "Mono") || holds(face, "typewriter");
    const bool serif = holds(face, "Times") || holds(face, "Serif") || holds(face, "Georgia") || face == "_serif";
    const char* styles[] = {"Regular", "Italic", "Bold", "BoldItalic"};
    const std::string name = std::string("Liberation") + (mono ? "Mono-" : serif ? "Serif-" : "Sans-") + styles[2 * bold + italic] + ".ttf";
    static std::map<std::string, std::unique_ptr<Font>> all;
    auto& font = all[name];
    if (!font) font.reset(new Font(name));
    return *font;
}

// --- The file: big-endian tables

std::uint32_t Font::number(std::size_t at, int bytes) const {
    std::uint32_t value = 0;
    for (int i = 0; i < bytes; ++i) value = value << 8 | (at + i < data.size() ? std::uint8_t(data[at + i]) : 0);
    return value;
}

std::size_t Font::table(std::string_view name) const {
    for (std::size_t i = 0; i < number(4, 2); ++i) {
        if (data.compare(12 + 16 * i, 4, name) == 0) return number(12 + 16 * i + 8, 4);
    }
    return 0;
}

Font::Font(const std::string& file) : data(readFont(file)) {
    if (data.size() < 12) return;
    const std::size_t head = table("head"), hhea = table("hhea"), cmap = table("cmap");
    unitsPerSize = std::max(1.0, double(number(head + 18, 2)));
    longPlaces = number(head + 50, 2) != 0;
    ascent = signedAt(hhea + 4) / unitsPerSize;
    descent = -signedAt(hhea + 6) / unitsPerSize;
    metrics = int(number(hhea + 34, 2));
    glyphs = int(number(table("maxp") + 4, 2));
    glyf = table("glyf"), loca = table("loca"), hmtx = table("hmtx");
    for (std::size_t i = 0; i < number(cmap + 2, 2); ++i) {
        const std::size_t entry = cmap + 4 + 8 * i, place = cmap + number(entry + 4, 4);
        if (number(entry, 2) == 3 && number(entry + 2, 2) == 1 && number(place, 2) == 4) characters = place;
    }
    if (const std::size_t pairs = table("kern"); pairs && number(pairs + 2, 2) > 0) kern = pairs + 4;
}

// Ranges of characters, sorted by their ends.
int Font::glyphOf(char32_t c) const {
    if (!characters || c > 0xFFFF) return 0;
    const std::size_t twice = number(characters + 6, 2), ends = characters + 14, starts = ends + twice + 2;
    std::size_t low = 0, high = twice / 2;
    while (low < high) {
        const std::size_t middle = (low + high) / 2;
        if (number(ends + 2 * middle, 2) < c) low = middle + 1;
        else high = middle;
    }
    const std::uint32_t start = number(starts + 2 * low, 2);
    if (low == twice / 2 || start > c) return 0;
    const std::size_t offsetAt = starts + 2 * twice + 2 * low;
    const std::uint32_t delta = number(starts + twice + 2 * low, 2), offset = number(offsetAt, 2);
    if (offset == 0) return int((c + delta) & 0xFFFF);
    const std::uint32_t glyph = number(offsetAt + offset + 2 * (c - start), 2);
    return glyph ? int((glyph + delta) & 0xFFFF) : 0;
}

const Font::Letter& Font::letter(char32_t c) const {
    const auto known = letters.find(c);
    if (known != letters.end()) return known->second;
    const Font* font = this;
    int glyph = glyphOf(c);
    if (glyph == 0) {
        static const Font more("DejaVuSans.ttf");
        if (const int other = more.glyphOf(c)) font = &more, glyph = other;
    }
    const int metric = std::min(glyph, font->metrics - 1);
    const double advance = font->number(font->hmtx + 4 * std::size_t(metric), 2) / font->unitsPerSize;
    return letters[c] = {font, glyph, advance};
}

double Font::kerning(const Letter& before, const Letter& after) const {
    if (!kern || before.font != this || after.font != this) return 0;
    const std::uint32_t wanted = std::uint32_t(before.glyph) << 16 | std::uint32_t(after.glyph);
    std::size_t low = 0, high = number(kern + 6, 2);
    while (low < high) {
        const std::size_t middle = (low + high) / 2, entry = kern + 14 + 6 * middle;
        const std::uint32_t pair = number(entry, 4);
        if (pair == wanted) return signedAt(entry + 4) / unitsPerSize;
        if (pair < wanted) low = middle + 1;
        else high = middle;
    }
    return 0;
}

const Path& Font::outline(int glyph) const {
    const auto known = outlines.find(glyph);
    if (known != outlines.end()) return known->second;
    Path& path = outlines[glyph];
    addGlyph(path, glyph, {1 / unitsPerSize, 0, 0, -1 / unitsPerSize, 0, 0}, 0);
    return path;
}

void Font::addGlyph(Path& path, int glyph, const Matrix& m, int depth) const {
    constexpr int deepest = 5;  // accents on letters on letters
    if (glyph < 0 || glyph >= glyphs || depth > deepest) return;
    const auto placeOf = [&](int index) {
        return longPlaces ? std::size_t(number(loca + 4 * std::size_t(index), 4)) : std::size_t(number(loca + 2 * std::size_t(index), 2)) * 2;
    };
    if (placeOf(glyph) == placeOf(glyph + 1)) return;  // a blank
    std::size_t at = glyf + placeOf(glyph);
    const int contours = signedAt(at);
    at += 10;

    if (contours < 0) {  // made of other glyphs
        enum { wide = 1, offsets = 2, scaled = 8, more = 32, scaledBoth = 64, matrix = 128 };
        std::uint32_t flags;
        do {
            flags = number(at, 2);
            const int part = int(number(at + 2, 2));
            at += 4;
            double x = 0, y = 0;
            if (flags & offsets) {
                x = flags & wide ? signedAt(at) : std::int8_t(number(at, 1));
                y = flags & wide ? signedAt(at + 2) : std::int8_t(number(at + 1, 1));
            }
            at += flags & wide ? 4 : 2;
            Matrix own;
            const auto factor = [&] { return at += 2, signedAt(at - 2) / 16384.0; };
            if (flags & scaled) own.a = own.d = factor();
            else if (flags & scaledBoth) own.a = factor(), own.d = factor();
            else if (flags & matrix) own.a = factor(), own.b = factor(), own.c = factor(), own.d = factor();
            addGlyph(path, part,
                     {m.a * own.a + m.c * own.b, m.b * own.a + m.d * own.b, m.a * own.c + m.c * own.d, m.b * own.c + m.d * own.d,
                      m.a * x + m.c * y + m.tx, m.b * x + m.d * y + m.ty},
                     depth + 1);
        } while (flags & more && at < data.size());
        return;
    }

    std::vector<int> ends;
    for (int i = 0; i < contours; ++i, at += 2) ends.push_back(int(number(at, 2)));
    const int count = ends.empty() ? 0 : ends.back() + 1;
    at += 2 + number(at, 2);  // past the hints

    enum { onCurve = 1, shortX = 2, shortY = 4, repeats = 8, sameX = 16, sameY = 32 };
    std::vector<std::uint32_t> flags;
    while (int(flags.size()) < count && at < data.size()) {
        const std::uint32_t flag = number(at++, 1);
        const std::uint32_t times = flag & repeats ? number(at++, 1) + 1 : 1;
        flags.insert(flags.end(), times, flag);
    }
    flags.resize(std::size_t(count));
    std::vector<Point> points(flags.size());
    const auto read = [&](double Point::*axis, std::uint32_t isShort, std::uint32_t same) {
        int value = 0;
        for (std::size_t i = 0; i < points.size(); ++i) {
            if (flags[i] & isShort) value += flags[i] & same ? int(number(at, 1)) : -int(number(at, 1)), ++at;
            else if (!(flags[i] & same)) value += signedAt(at), at += 2;
            points[i].*axis = value;
        }
    };
    read(&Point::x, shortX, sameX);
    read(&Point::y, shortY, sameY);
    for (Point& p : points) p = {m.a * p.x + m.c * p.y + m.tx, m.b * p.x + m.d * p.y + m.ty};

    // Between two control points lies a point of the curve.
    int first = 0;
    for (const int end : ends) {
        const int n = end - first + 1;
        const auto point = [&](int i) { return points[std::size_t(first + i % n)]; };
        const auto on = [&](int i) { return (flags[std::size_t(first + i % n)] & onCurve) != 0; };
        if (n > 1) {
            int start = 0;
            while (start < n && !on(start)) ++start;
            const Point begin = start < n ? point(start) : (point(0) + point(n - 1)) * 0.5;
            if (start == n) start = n - 1;
            path.add(Path::move, {begin});
            for (int i = start + 1; i <= start + n; ++i) {
                if (on(i)) {
                    path.add(Path::line, {point(i)});
                } else {
                    const bool last = i == start + n;
                    const Point next = last ? begin : on(i + 1) ? point(i + 1) : (point(i) + point(i + 1)) * 0.5;
                    path.add(Path::quadratic, {point(i), next});
                    if (!last && on(i + 1)) ++i;
                }
            }
        }
        first = end + 1;
    }
}

// --- UTF-8

std::u32string characters(std::string_view utf8) {
    std::u32string all;
    for (std::size_t i = 0; i < utf8.size();) {
        const auto lead = std::uint8_t(utf8[i]);
        const int more = lead < 0x80 ? 0 : lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : -1;
        char32_t c = more == 0 ? lead : lead & (0x3F >> more);
        std::size_t next = i + 1;
        for (int k = 0; k < more && next < utf8.size() && (utf8[next] & 0xC0) == 0x80; ++k) c = c << 6 | (utf8[next++] & 0x3F);
        const bool whole = more >= 0 && next == i + 1 + std::size_t(more);
        all.push_back(whole ? c : 0xFFFD);
        i = next;
    }
    return all;
}

void append(std::string& utf8, char32_t c) {
    if (c < 0x80) utf8 += char(c);
    else if (c < 0x800) utf8 += {char(0xC0 | c >> 6), char(0x80 | (c & 63))};
    else if (c < 0x10000) utf8 += {char(0xE0 | c >> 12), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
    else utf8 += {char(0xF0 | c >> 18), char(0x80 | (c >> 12 & 63)), char(0x80 | (c >> 6 & 63)), char(0x80 | (c & 63))};
}

}  // namespace stage
