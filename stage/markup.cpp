// The small markup of texts.
#include <cctype>
#include <charconv>

#include "stage/font.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace stage {

namespace {

std::string lower(std::string_view text) {
    std::string small(text);
    for (char& c : small) c = char(std::tolower(static_cast<unsigned char>(c)));
    return small;
}

// The value of an attribute in a tag; none: "".
std::string attribute(std::string_view tag, std::string_view name) {
    const std::string small = lower(tag);
    for (std::size_t at = small.find(name); at != small.npos; at = small.find(name, at + 1)) {
        std::size_t i = at + name.size();
        while (i < tag.size() && tag[i] == ' ') ++i;
        if (i >= tag.size() || tag[i] != '=' || (at > 0 && small[at - 1] != ' ')) continue;
        do ++i;
        while (i < tag.size() && tag[i] == ' ');
        const char quote = i < tag.size() && (tag[i] == '"' || tag[i] == '\'') ? tag[i++] : ' ';
        return std::string(tag.substr(i, std::min(tag.find(quote, i), tag.size()) - i));
    }
    return {};
}

// "#cc" is 0x0000CC: a plain hexadecimal number.
Colour colourOf(std::string_view text, Colour otherwise) {
    if (!text.empty() && text.front() == '#') text.remove_prefix(1);
    Colour colour = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), colour, 16);
    return error == std::errc{} ? colour & 0xFFFFFF : otherwise;
}

// The character that "&...;" stands for; 0 where it is none.
char32_t entity(std::string_view name) {
    constexpr std::pair<std::string_view, char32_t> known[] = {
        {"lt", '<'}, {"gt", '>'}, {"amp", '&'}, {"quot", '"'}, {"apos", '\''}, {"nbsp", 0xA0}};
    for (const auto& [word, character] : known) {
        if (name == word) return character;
    }
    if (name.size() < 2 || name[0] != '#') return 0;
    const bool hex = name[1] == 'x' || name[1] == 'X';
    std::uint32_t value = 0;
    std::from_chars(name.data() + (hex ? 2 : 1), name.data() + name.size(), value, hex ? 16 : 10);
    return value < 0x110000 ? value : 0;
}

// Whether a "<" with this text after it begins a tag; in "a < b" it doesn't.
bool beginsTag(std::string_view after) {
    return !after.empty() && (std::isalpha(static_cast<unsigned char>(after[0])) ||
                              after[0] == '/' || after[0] == '!');
}

struct Style {
    std::string tag;  // the tag that brought the style
    TextFormat format;
    double rise;
};

// What stands in a tag of that name, where the text around it has the style `outer`.
Style styleInside(std::string_view tag, const std::string& name, const Style& outer) {
    Style style = outer;
    style.tag = name;
    if (name == "b") style.format.bold = true;
    if (name == "i") style.format.italic = true;
    if (name == "sup" || name == "sub") {
        style.rise += (name == "sup" ? superRise : -subDrop) * style.format.size;
        style.format.size *= scriptSize;
    }
    if (name == "font") {
        const std::string face = attribute(tag, "face");
        if (!face.empty()) style.format.face = face;
        const double size = number(attribute(tag, "size"));
        if (size > 0 && std::isfinite(size)) style.format.size = size;
        style.format.colour = colourOf(attribute(tag, "color"), style.format.colour);
    }
    return style;
}

}  // namespace

std::vector<TextRun> readMarkup(std::string_view markup, const TextFormat& standard) {
    std::vector<TextRun> runs;
    std::vector<Style> open{{"", standard, 0}};
    const auto write = [&](char32_t c) {
        const Style& now = open.back();
        if (runs.empty() || runs.back().format != now.format || runs.back().rise != now.rise)
            runs.push_back({"", now.format, now.rise});
        append(runs.back().text, c);
    };
    for (std::size_t i = 0; i < markup.size();) {
        if (markup[i] == '&') {
            const std::size_t end = markup.find(';', i);
            const char32_t c =
                end == markup.npos || end - i > 10 ? 0 : entity(markup.substr(i + 1, end - i - 1));
            write(c ? c : '&');
            i = c ? end + 1 : i + 1;
        } else if (markup[i] == '<' && beginsTag(markup.substr(i + 1))) {
            const std::size_t end = std::min(markup.find('>', i), markup.size());
            const std::string_view tag = markup.substr(i + 1, end - i - 1);
            const std::string name = lower(tag.substr(0, tag.find_first_of(" /", 1)));
            i = end + 1;
            if (name == "br") {
                write('\n');
            } else if (!name.empty() && name[0] == '/') {
                std::size_t k = open.size() - 1;
                while (k > 0 && "/" + open[k].tag != name) --k;
                if (k > 0) open.resize(k);
            } else if (!tag.ends_with('/')) {
                open.push_back(styleInside(tag, name, open.back()));
            }
        } else {
            const std::size_t end = std::min(markup.find_first_of("<&", i + 1), markup.size());
            for (const char32_t c : characters(markup.substr(i, end - i))) write(c);
            i = end;
        }
    }
    if (runs.empty()) runs.push_back({"", standard, 0});
    return runs;
}

}  // namespace stage
