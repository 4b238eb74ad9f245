#include "stage/text.h"

#include <algorithm>

#include "stage/font.h"

namespace stage {

namespace {

constexpr double lineGap = 0.033;  // of a line's height, between two lines
constexpr double tabStop = 5;      // blanks
constexpr double smallest = 0.65;  // of its size, that a text shrinks to before a word is broken

struct Sign {
    char32_t character;
    const TextRun* run;
    const Font* font;
    const Font::Letter* letter;
    double x = 0;  // in its line
};

struct Line {
    std::size_t first, end;
    double width;
    bool broken;  // to fit the width, not by a line end in the text
};

bool isBlank(char32_t c) { return c == ' ' || c == '\t'; }

bool isDigit(char32_t c) { return c >= '0' && c <= '9'; }

bool isLetter(char32_t c) {
    return (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z') ||
           (c >= 0xC0 && c < 0x2000 && c != U'×') || c >= 0x2E80;
}

// As in "-5", "-∞", "10^-3" and "a - b", but not in a date, a range or "U-235".
bool isMinus(const std::u32string& text, std::size_t i) {
    if (text[i] != '-') return false;
    const char32_t before = i > 0 ? text[i - 1] : ' ';
    const char32_t after = i + 1 < text.size() ? text[i + 1] : ' ';
    if (after == ' ') return before == ' ';
    if (!isDigit(after) && after != U'∞') return false;
    return !isDigit(before) && !isLetter(before) && before != '.';
}

// The letter that a character is drawn as.
char32_t drawnAs(const std::u32string& text, std::size_t i) {
    const char32_t c = text[i];
    if (c == '\t' || c == '\n') return ' ';
    if (c == U'˚') return U'°';
    return isMinus(text, i) ? U'−' : c;
}

std::vector<Sign> signsOf(const std::vector<TextRun>& runs) {
    std::vector<Sign> signs;
    for (const TextRun& run : runs) {
        const Font& font = Font::of(run.format.face, run.format.bold, run.format.italic);
        const std::u32string text = characters(run.text);
        for (std::size_t i = 0; i < text.size(); ++i)
            signs.push_back({text[i], &run, &font, &font.letter(drawnAs(text, i))});
    }
    return signs;
}

// Where the next sign begins.
double endOf(const std::vector<Sign>& signs, std::size_t i) {
    const Sign& s = signs[i];
    const double size = s.run->format.size;
    double advance = s.letter->advance;
    if (s.character == '\t') {
        const double stop = tabStop * advance * size;
        return stop > 0 ? (std::floor(s.x / stop + 1e-6) + 1) * stop : s.x;
    }
    if (i + 1 < signs.size()) {
        const Sign& next = signs[i + 1];
        if (next.font == s.font && next.run->format.size == size)
            advance += s.font->kerning(*s.letter, *next.letter);
    }
    return s.x + advance * size;
}

// As many signs as fit, back to the last blank.
Line lineFrom(std::size_t first, std::vector<Sign>& signs, double room) {
    double x = 0, seen = 0, seenAtBreak = 0;  // blanks that a line is broken at don't count
    std::size_t end = first, lastBreak = first;
    for (; end < signs.size() && signs[end].character != '\n'; ++end) {
        signs[end].x = x;
        x = endOf(signs, end);
        if (isBlank(signs[end].character)) {
            lastBreak = end + 1;
            seenAtBreak = seen;
        } else if (x > room + 1e-6 && end > first) {
            if (lastBreak > first) return {first, lastBreak, seenAtBreak, true};
            return {first, end, seen, true};
        } else {
            seen = x;
        }
    }
    return {first, end, x, false};
}

double longestWord(const std::vector<TextRun>& runs) {
    std::vector<Sign> signs = signsOf(runs);
    double longest = 0, x = 0;
    for (std::size_t i = 0; i < signs.size(); ++i) {
        signs[i].x = x;
        const bool between = isBlank(signs[i].character) || signs[i].character == '\n';
        x = between ? 0 : endOf(signs, i);
        longest = std::max(longest, x);
    }
    return longest;
}

std::vector<TextRun> shrunk(std::vector<TextRun> runs, double size) {
    for (TextRun& run : runs) {
        run.format.size *= size;
        run.rise *= size;
    }
    return runs;
}

}  // namespace

TextLayout layout(const std::vector<TextRun>& runs, double width, TextFormat::Align align,
                  double leading) {
    std::vector<Sign> signs = signsOf(runs);
    const bool hasRoom = width > 0;
    TextLayout out;
    std::vector<Line> lines;
    for (std::size_t next = 0; next <= signs.size();) {  // an empty text has one line, too
        const Line line = lineFrom(next, signs, hasRoom ? width : INFINITY);
        lines.push_back(line);
        out.size.width = std::max(out.size.width, line.width);
        next = line.broken ? line.end : line.end + 1;  // past the sign that ends it
    }

    out.letters.reserve(signs.size());
    out.places.reserve(signs.size() + 1);
    const double part = align == TextFormat::left ? 0 : align == TextFormat::centre ? 0.5 : 1;
    double top = 0;
    for (const Line& line : lines) {
        double ascent = 0, descent = 0;
        const auto reach = [&](const Font& font, double size) {
            ascent = std::max(ascent, font.ascent() * size);
            descent = std::max(descent, font.descent() * size);
        };
        for (std::size_t i = line.first; i < line.end; ++i)
            reach(*signs[i].font, signs[i].run->format.size);
        if (line.first == line.end && !runs.empty()) {
            const bool last = line.end == signs.size();
            const TextFormat& f = last ? runs.back().format : signs[line.end].run->format;
            reach(Font::of(f.face, f.bold, f.italic), f.size);
        }

        const double height = ascent + descent;
        const double left = part * ((hasRoom ? width : out.size.width) - line.width);
        for (std::size_t i = line.first; i < line.end; ++i) {
            const auto& [character, run, font, letter, x] = signs[i];
            const double size = run->format.size;
            out.places.push_back({left + x, top, height});
            if (isBlank(character)) continue;
            out.letters.push_back({letter->font, letter->glyph, left + x,
                                   top + ascent - run->rise - letter->rise * size,
                                   letter->size * size, run->format.colour});
        }
        if (!line.broken) out.places.push_back({left + line.width, top, height});
        out.size.height = top + height;
        top += height * (1 + lineGap) + leading;
    }
    return out;
}

void TextLayout::draw(Drawing& art, Point at) const {
    for (const Letter& l : letters) {
        const Point place{at.x + l.x, at.y + l.baseLine};
        if (!isFinite(place) || !(l.size > 0) || !std::isfinite(l.size)) continue;
        art.add(l.font->drawing(l.glyph, l.colour, l.size),
                {l.size, 0, 0, l.size, place.x, place.y});
    }
}

TextSize measure(const std::string& text, const TextFormat& format, double width) {
    return layout({{text, format}}, width, format.align, format.leading).size;
}

Drawing outlines(const std::string& text, const TextFormat& format, double width) {
    Drawing art;
    layout({{text, format}}, width, format.align, format.leading).draw(art);
    return art;
}

// --- The field

Text::Text(std::string text, TextFormat format) : standard(std::move(format)) {
    setText(std::move(text));
}

Text::Text(std::string text, TextFormat format, double width, double height)
    : standard(std::move(format)), fieldWidth(width), fieldHeight(height) {
    setText(std::move(text));
}

void Text::setText(std::string text) {
    std::vector<TextRun> now{{text, standard}};
    plain = std::move(text);
    if (now == runs) return;
    runs = std::move(now);
    redraw();
}

void Text::setMarkup(std::string_view markup) {
    std::vector<TextRun> now = readMarkup(markup, standard);
    plain.clear();
    for (const TextRun& run : now) plain += run.text;
    if (now == runs) return;
    runs = std::move(now);
    redraw();
}

void Text::setFormat(const TextFormat& format) {
    if (format == standard && runs.size() == 1 && runs[0].format == format) return;
    standard = format;
    runs = {{plain, standard}};
    redraw();
}

void Text::setFormat(const TextFormat& format, int from, int to) {
    std::vector<TextRun> cut;
    int at = 0;
    for (const TextRun& run : runs) {
        for (const char32_t c : characters(run.text)) {
            const bool inside = at >= from && at < to;
            const TextFormat& own = inside ? format : run.format;
            if (cut.empty() || cut.back().format != own || cut.back().rise != run.rise)
                cut.push_back({"", own, run.rise});
            append(cut.back().text, c);
            ++at;
        }
    }
    runs = std::move(cut);
    redraw();
}

double Text::left() const {
    if (fieldWidth > 0) return standard.leftMargin;
    return standard.align == TextFormat::left     ? 0
           : standard.align == TextFormat::centre ? -set.size.width / 2
                                                  : -set.size.width;
}

void Text::redraw() {
    const double room =
        fieldWidth > 0 ? std::max(fieldWidth - standard.leftMargin - standard.rightMargin, 1.0) : 0;
    const double word = room > 0 ? longestWord(runs) : 0;
    const double size = word > room ? std::max(room / word, smallest) : 1;
    set = layout(size < 1 ? shrunk(runs, size) : runs, room, standard.align, standard.leading);
    art.clear();
    set.draw(art, {left(), 0});
    // What is written behind the letters keeps to their end.
    if (Item* behind = child("behind")) behind->x = left() + set.size.width;
}

std::optional<Rect> Text::box() const {
    if (fieldWidth > 0)
        return Rect{0, 0, fieldWidth, fieldHeight > 0 ? fieldHeight : set.size.height};
    return Rect{left(), 0, set.size.width, set.size.height};
}

void Text::setWidth(double width) {
    fieldWidth = scaleX != 0 ? std::max(width / std::abs(scaleX), 0.0) : 0;
    redraw();
}

void Text::setHeight(double height) {
    fieldHeight = scaleY != 0 ? std::max(height / std::abs(scaleY), 0.0) : 0;
}

}  // namespace stage
