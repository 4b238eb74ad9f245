#include "stage/text.h"

#include <algorithm>

#include "stage/font.h"

namespace stage {

namespace {

constexpr double lineGap = 0.033;  // of the letters' size, between two lines

struct Sign {
    char32_t character;
    const Font* font;
    const Font::Letter* letter;
    const TextRun* run;
    double size;
};

bool isBlank(char32_t c) { return c == ' ' || c == '\t'; }

double advanceOf(const std::vector<Sign>& signs, std::size_t i) {
    const Sign& s = signs[i];
    const bool kerned = i + 1 < signs.size() && signs[i + 1].font == s.font && signs[i + 1].size == s.size;
    return s.size * (s.letter->advance + (kerned ? s.font->kerning(*s.letter, *signs[i + 1].letter) : 0));
}

void drawOutline(Drawing& art, const Path& path, double x, double y, double size) {
    const Point* p = path.points.data();
    const auto at = [&](const Point& q) { return Point{x + size * q.x, y + size * q.y}; };
    for (const Path::Verb verb : path.verbs) {
        const Point a = at(p[0]);
        if (verb == Path::move) art.moveTo(a.x, a.y), p += 1;
        else if (verb == Path::line) art.lineTo(a.x, a.y), p += 1;
        else {
            const Point b = at(p[1]);
            art.curveTo(a.x, a.y, b.x, b.y), p += 2;
        }
    }
}

}  // namespace

TextLayout layout(const std::vector<TextRun>& runs, double width, TextFormat::Align align, double leading) {
    std::vector<Sign> signs;
    for (const TextRun& run : runs) {
        const Font& font = Font::of(run.format.face, run.format.bold, run.format.italic);
        for (const char32_t c : characters(run.text)) signs.push_back({c, &font, &font.letter(c == '\t' || c == '\n' ? ' ' : c), &run, run.format.size});
    }

    TextLayout out;
    double top = 0;
    for (std::size_t first = 0; first <= signs.size();) {
        // As many characters as fit, back to the last blank.
        double x = 0, inked = 0;
        std::size_t end = first, lastBreak = first;
        for (; end < signs.size() && signs[end].character != '\n'; ++end) {
            const double next = x + advanceOf(signs, end);
            const bool blank = isBlank(signs[end].character);
            if (width > 0 && next > width + 1e-6 && !blank && end > first) {
                if (lastBreak > first) end = lastBreak;
                break;
            }
            x = next;
            if (!blank) inked = x;
            else lastBreak = end + 1;
        }
        const bool broken = end < signs.size() && signs[end].character != '\n';
        if (broken) {
            inked = x = 0;
            for (std::size_t i = first; i < end; ++i) {
                x += advanceOf(signs, i);
                if (!isBlank(signs[i].character)) inked = x;
            }
        } else {
            inked = x;  // blanks at the end of a line count where it was not broken
        }

        double ascent = 0, descent = 0;
        const auto reach = [&](const Font& font, double size, double rise) {
            ascent = std::max(ascent, font.ascent * size + rise), descent = std::max(descent, font.descent * size - rise);
        };
        for (std::size_t i = first; i < end; ++i) reach(*signs[i].font, signs[i].size, 0);
        if (first == end && !runs.empty()) {
            const TextFormat& f = first < signs.size() ? signs[first].run->format : runs.back().format;
            reach(Font::of(f.face, f.bold, f.italic), f.size, 0);
        }

        const double room = std::max(width, 0.0);
        double at = width <= 0 || align == TextFormat::left ? 0 : align == TextFormat::centre ? (room - inked) / 2 : room - inked;
        if (width <= 0 && align != TextFormat::left) at = align == TextFormat::centre ? -inked / 2 : -inked;
        for (std::size_t i = first; i < end; ++i) {
            const Sign& s = signs[i];
            out.places.push_back({at, top, ascent + descent});
            out.letters.push_back({s.letter->font, s.letter->glyph, at, top + ascent - s.run->rise, s.size, s.run->format.colour});
            at += advanceOf(signs, i);
        }
        out.size.width = std::max(out.size.width, inked);
        out.size.height = top + ascent + descent;
        const double lineSize = ascent + descent;
        if (end >= signs.size() || !broken) out.places.push_back({at, top, lineSize});
        top += lineSize * (1 + lineGap) + leading;
        if (end >= signs.size()) break;
        first = broken ? end : end + 1;
        while (broken && first < signs.size() && isBlank(signs[first].character) && first > end) ++first;
    }
    if (width <= 0 && align != TextFormat::left) {
        // Lines of different widths share their middle or their right end.
        const double shift = align == TextFormat::centre ? out.size.width / 2 : out.size.width;
        for (auto& letter : out.letters) letter.x += shift;
        for (auto& place : out.places) place.x += shift;
    }
    return out;
}

void TextLayout::draw(Drawing& art) const {
    bool open = false;
    Colour colour = 0;
    art.noLine();
    for (const Letter& letter : letters) {
        if (!open || letter.colour != colour) art.fill(letter.colour);
        open = true, colour = letter.colour;
        drawOutline(art, letter.font->outline(letter.glyph), letter.x, letter.baseLine, letter.size);
    }
    art.endFill();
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

Text::Text(std::string text, TextFormat format) : standard(std::move(format)) { setText(std::move(text)); }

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
            if (cut.empty() || cut.back().format != own || cut.back().rise != run.rise) cut.push_back({"", own, run.rise});
            append(cut.back().text, c);
            ++at;
        }
    }
    runs = std::move(cut);
    redraw();
}

double Text::left() const {
    if (fieldWidth > 0) return standard.leftMargin;
    return standard.align == TextFormat::left ? 0 : standard.align == TextFormat::centre ? -set.size.width / 2 : -set.size.width;
}

void Text::redraw() {
    const double room = fieldWidth > 0 ? std::max(fieldWidth - standard.leftMargin - standard.rightMargin, 1.0) : 0;
    set = layout(runs, room, standard.align, standard.leading);
    Drawing letters;
    set.draw(letters);
    art.clear();
    if (left() == 0) art = letters;
    else art.add(letters, {1, 0, 0, 1, left(), 0});
}

std::optional<Rect> Text::box() const {
    if (fieldWidth > 0) return Rect{0, 0, fieldWidth, fieldHeight > 0 ? fieldHeight : set.size.height};
    return Rect{left(), 0, set.size.width, set.size.height};
}

void Text::setWidth(double width) {
    fieldWidth = std::max(width / std::abs(scaleX), 0.0);
    redraw();
}

void Text::setHeight(double height) { fieldHeight = std::max(height / std::abs(scaleY), 0.0); }

}  // namespace stage
