#include "stage/font_file.h"

#include <algorithm>
#include <utility>

namespace stage {

// --- The file: big-endian tables

FontFile::FontFile(std::string read) : data(std::move(read)) {
    if (data.size() < 12) return;
    const std::size_t head = table("head"), hhea = table("hhea"), cmap = table("cmap");
    unitsPerSize = std::max(1.0, double(number(head + 18, 2)));
    longPlaces = number(head + 50, 2) != 0;
    ascent = signedAt(hhea + 4) / unitsPerSize;
    descent = -signedAt(hhea + 6) / unitsPerSize;
    metrics = std::max(int(number(hhea + 34, 2)), 1);
    glyphs = int(number(table("maxp") + 4, 2));
    glyf = table("glyf");
    loca = table("loca");
    hmtx = table("hmtx");
    for (std::size_t i = 0; i < number(cmap + 2, 2); ++i) {
        const std::size_t entry = cmap + 4 + 8 * i, place = cmap + number(entry + 4, 4);
        const bool isUnicode = number(entry, 2) == 3 && number(entry + 2, 2) == 1;
        const bool holdsRanges = number(place, 2) == 4;
        if (isUnicode && holdsRanges) characters = place;
    }
    if (const std::size_t pairs = table("kern"); pairs && number(pairs + 2, 2) > 0)
        kern = pairs + 4;
}

std::uint32_t FontFile::number(std::size_t at, int bytes) const {
    std::uint32_t value = 0;
    for (int i = 0; i < bytes; ++i)
        value = value << 8 | (at + i < data.size() ? std::uint8_t(data[at + i]) : 0);
    return value;
}

std::size_t FontFile::table(std::string_view name) const {
    constexpr std::size_t header = 12, entry = 16;
    for (std::size_t i = 0, at = header; i < number(4, 2) && at < data.size(); ++i, at += entry) {
        if (data.compare(at, 4, name) == 0) return number(at + 8, 4);
    }
    return 0;
}

// --- Signs and measures

// The table holds ranges of characters, sorted by their ends.
int FontFile::glyph(char32_t c) const {
    if (!characters || c > 0xFFFF) return 0;
    const std::size_t twice = number(characters + 6, 2), ends = characters + 14,
                      starts = ends + twice + 2;
    std::size_t low = 0, high = twice / 2;
    while (low < high) {
        const std::size_t middle = (low + high) / 2;
        if (number(ends + 2 * middle, 2) < c)
            low = middle + 1;
        else
            high = middle;
    }
    const std::uint32_t start = number(starts + 2 * low, 2);
    if (low == twice / 2 || start > c) return 0;
    const std::size_t offsetAt = starts + 2 * twice + 2 * low;
    const std::uint32_t delta = number(starts + twice + 2 * low, 2), offset = number(offsetAt, 2);
    if (offset == 0) return int((c + delta) & 0xFFFF);
    const std::uint32_t found = number(offsetAt + offset + 2 * (c - start), 2);
    return found ? int((found + delta) & 0xFFFF) : 0;
}

// The last glyphs may have no measure of their own: they share the last one that is given.
double FontFile::advance(int glyph) const {
    return number(hmtx + 4 * std::size_t(std::min(glyph, metrics - 1)), 2) / unitsPerSize;
}

double FontFile::kerning(int before, int after) const {
    if (!kern) return 0;
    const std::uint32_t wanted = std::uint32_t(before) << 16 | std::uint32_t(after);
    std::size_t low = 0, high = number(kern + 6, 2);
    while (low < high) {
        const std::size_t middle = (low + high) / 2, entry = kern + 14 + 6 * middle;
        const std::uint32_t pair = number(entry, 4);
        if (pair == wanted) return signedAt(entry + 4) / unitsPerSize;
        if (pair < wanted)
            low = middle + 1;
        else
            high = middle;
    }
    return 0;
}

// --- Outlines

Path FontFile::outline(int glyph) const {
    Path path;
    addGlyph(path, glyph, {1 / unitsPerSize, 0, 0, -1 / unitsPerSize, 0, 0}, 0);
    return path;
}

std::size_t FontFile::placeOf(int glyph) const {
    const auto i = std::size_t(glyph);
    return longPlaces ? number(loca + 4 * i, 4) : 2 * std::size_t(number(loca + 2 * i, 2));
}

void FontFile::addGlyph(Path& path, int glyph, const Matrix& m, int depth) const {
    constexpr int deepest = 5;  // levels of glyphs made of other glyphs
    if (glyph < 0 || glyph >= glyphs || depth > deepest) return;
    if (placeOf(glyph) == placeOf(glyph + 1)) return;  // a blank
    constexpr std::size_t header = 10;
    const std::size_t at = glyf + placeOf(glyph);
    const int outlines = signedAt(at);
    if (outlines < 0)
        addParts(path, at + header, m, depth);
    else
        addOutlines(path, at + header, outlines, m);
}

// A glyph made of other glyphs, each in its own place: a letter and its accent.
void FontFile::addParts(Path& path, std::size_t at, const Matrix& m, int depth) const {
    enum { wide = 1, offsets = 2, scaled = 8, more = 32, scaledBoth = 64, turned = 128 };
    std::uint32_t flags;
    do {
        flags = number(at, 2);
        const int part = int(number(at + 2, 2));
        at += 4;
        Matrix own;
        if (flags & offsets) {
            own.tx = flags & wide ? signedAt(at) : std::int8_t(number(at, 1));
            own.ty = flags & wide ? signedAt(at + 2) : std::int8_t(number(at + 1, 1));
        }
        at += flags & wide ? 4 : 2;
        const auto factor = [&] {
            constexpr double one = 1 << 14;
            at += 2;
            return signedAt(at - 2) / one;
        };
        if (flags & scaled)
            own.a = own.d = factor();
        else if (flags & scaledBoth) {
            own.a = factor();
            own.d = factor();
        } else if (flags & turned) {
            own.a = factor();
            own.b = factor();
            own.c = factor();
            own.d = factor();
        }
        addGlyph(path, part, m * own, depth + 1);
    } while (flags & more && at < data.size());
}

void FontFile::addOutlines(Path& path, std::size_t at, int outlines, const Matrix& m) const {
    std::vector<int> ends;
    for (int i = 0; i < outlines; ++i, at += 2) {
        const int end = int(number(at, 2));
        if (!ends.empty() && end < ends.back()) return;  // a damaged file
        ends.push_back(end);
    }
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
            if (flags[i] & isShort) {
                value += flags[i] & same ? int(number(at, 1)) : -int(number(at, 1));
                ++at;
            } else if (!(flags[i] & same)) {
                value += signedAt(at);
                at += 2;
            }
            points[i].*axis = value;
        }
    };
    read(&Point::x, shortX, sameX);
    read(&Point::y, shortY, sameY);
    for (Point& p : points) p = through(m, p);

    // Between two control points lies a point of the curve.
    int first = 0;
    for (const int end : ends) {
        const int n = end - first + 1;
        const auto index = [&](int i) { return std::size_t(first + i % n); };
        const auto point = [&](int i) { return points[index(i)]; };
        const auto on = [&](int i) { return (flags[index(i)] & onCurve) != 0; };
        if (n > 1) {
            int start = 0;
            while (start < n && !on(start)) ++start;
            const Point begin = start < n ? point(start) : (point(0) + point(n - 1)) * 0.5;
            if (start == n) start = n - 1;
            path.add(Path::move, {begin});
            for (int i = start + 1; i <= start + n; ++i) {
                if (on(i)) {
                    path.add(Path::line, {point(i)});
                    continue;
                }
                const bool last = i == start + n;
                const Point next = last        ? begin
                                   : on(i + 1) ? point(i + 1)
                                               : (point(i) + point(i + 1)) * 0.5;
                path.add(Path::quadratic, {point(i), next});
                if (!last && on(i + 1)) ++i;
            }
        }
        first = end + 1;
    }
}

}  // namespace stage
