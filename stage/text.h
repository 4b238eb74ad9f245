// Texts: formats, measuring, and fields that show them. Sizes in px.
#pragma once

#include <string>
#include <vector>

#include "stage/item.h"

namespace stage {

struct TextFormat {
    double size = 12;
    Colour colour = 0;
    bool bold = false, italic = false;
    enum Align { left, centre, right } align = left;
    std::string face = "Arial";  // also "Times New Roman" and "Courier New"
    double leftMargin = 0, rightMargin = 0;
    double leading = 0;  // more room between lines
    friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

struct TextSize {
    double width = 0, height = 0;
};

// A piece of text in one format; `rise` lifts it by a part of its line's size (sub- and
// superscripts).
struct TextRun {
    std::string text;
    TextFormat format;
    double rise = 0;
    friend bool operator==(const TextRun&, const TextRun&) = default;
};

// Runs set in lines: with a width the text is broken between words. (0, 0) is the left top corner.
struct TextLayout {
    TextSize size;
    struct Place {
        double x, top, height;
    };
    std::vector<Place> places;  // of each character, and of the end
    void draw(Drawing&, Point at = {}) const;

private:
    friend TextLayout layout(const std::vector<TextRun>&, double, TextFormat::Align, double);
    struct Letter {
        const class Font* font;
        int glyph;
        double x, baseLine, size;
        Colour colour;
    };
    std::vector<Letter> letters;
};
TextLayout layout(const std::vector<TextRun>&, double width = 0,
                  TextFormat::Align = TextFormat::left, double leading = 0);

TextSize measure(const std::string& text, const TextFormat&, double width = 0);
Drawing outlines(const std::string& text, const TextFormat&, double width = 0);
// b, i, sup, sub, br, and font with face, size and color; "#cc" is the colour 0x0000CC.
std::vector<TextRun> readMarkup(std::string_view markup, const TextFormat&);

// A field that shows a text. With a size it sets the text into it; without one it is as large as
// its text, and (0, 0) is the left end, the middle or the right end of the first line, as it is
// aligned. A child named "behind" moves along with the end of the letters.
class Text : public Item {
public:
    explicit Text(std::string text = {}, TextFormat = {});
    Text(std::string text, TextFormat, double width, double height);

    const std::string& text() const { return plain; }
    void setText(std::string);
    void setMarkup(std::string_view);
    const TextFormat& format() const { return standard; }
    void setFormat(const TextFormat&);  // of the whole text
    // Of some characters, until the text changes.
    void setFormat(const TextFormat&, int from, int to);

    void setWidth(double) override;  // of the field; the letters keep their size
    void setHeight(double) override;
    TextSize textSize() const { return set.size; }
    const TextLayout& lines() const { return set; }

protected:
    std::optional<Rect> box() const override;

private:
    void redraw();
    double left() const;  // of the set text

    std::string plain;
    std::vector<TextRun> runs;
    TextFormat standard;
    double fieldWidth = 0, fieldHeight = 0;  // 0: as the text needs
    TextLayout set;
};

}  // namespace stage
