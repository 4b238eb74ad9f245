#include "stage/xml.h"

#include <algorithm>
#include <charconv>

namespace stage {

std::string Xml::attribute(std::string_view name) const {
    for (const auto& [key, value] : attributes) {
        if (key == name) return value;
    }
    return {};
}

const Xml* Xml::child(std::string_view name) const {
    for (const Xml& part : inside) {
        if (part.kind == Kind::element && part.name == name) return &part;
    }
    return nullptr;
}

std::vector<const Xml*> Xml::children(std::string_view name) const {
    std::vector<const Xml*> found;
    for (const Xml& part : inside) {
        if (part.kind == Kind::element && part.name == name) found.push_back(&part);
    }
    return found;
}

std::string Xml::text() const {
    if (kind == Kind::text) return value;
    std::string all;
    for (const Xml& part : inside) all += part.text();
    return all;
}

std::string Xml::text(std::string_view child) const {
    const Xml* found = this->child(child);
    return found ? found->text() : std::string();
}

void Xml::setText(std::string text) {
    inside.clear();
    if (!text.empty()) inside.push_back({Kind::text, {}, std::move(text), {}, {}});
}

void Xml::setText(std::string_view child, std::string text) {
    Xml* found = const_cast<Xml*>(this->child(child));
    if (!found) found = &inside.emplace_back(Xml{Kind::element, std::string(child), {}, {}, {}});
    found->setText(std::move(text));
}

// --- Reading

namespace {

constexpr int deepest = 200;  // elements within elements; no document of ours comes near it

struct Problem {
    std::size_t at;
    std::string what;
};

bool isBlank(char c) { return c == ' ' || c == '\t' || c == '\n' || c == '\r'; }

bool isBlank(std::string_view text) {
    return std::all_of(text.begin(), text.end(), [](char c) { return isBlank(c); });
}

bool startsName(char c) {
    const auto byte = static_cast<unsigned char>(c);
    return (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z') || byte == '_' ||
           byte == ':' || byte >= 0x80;
}

bool isInName(char c) { return startsName(c) || (c >= '0' && c <= '9') || c == '-' || c == '.'; }

std::string utf8(std::uint32_t code) {
    if (code < 0x80) return {char(code)};
    const auto next = [code](int shift) { return char(0x80 | (code >> shift & 0x3F)); };
    if (code < 0x800) return {char(0xC0 | code >> 6), next(0)};
    if (code < 0x10000) return {char(0xE0 | code >> 12), next(6), next(0)};
    return {char(0xF0 | code >> 18), next(12), next(6), next(0)};
}

class Reader {
public:
    explicit Reader(std::string_view source) : source(source) { skip("\xEF\xBB\xBF"); }

    Xml document() {
        skipBetween();
        if (!skip("<")) fail("the root element is missing");
        Xml root = element(1);
        skipBetween();
        if (!atEnd()) fail("something follows the root element");
        return root;
    }

private:
    [[noreturn]] void fail(std::string what) const { throw Problem{at, std::move(what)}; }

    bool atEnd() const { return at >= source.size(); }
    char peek() const { return atEnd() ? '\0' : source[at]; }

    bool skip(std::string_view mark) {
        if (source.substr(at, mark.size()) != mark) return false;
        at += mark.size();
        return true;
    }

    void skipBlanks() {
        while (!atEnd() && isBlank(source[at])) ++at;
    }

    std::string_view upTo(std::string_view end, const char* what) {
        const std::size_t found = source.find(end, at);
        if (found == source.npos) fail(std::string(what) + " is not closed");
        const std::string_view passed = source.substr(at, found - at);
        at = found + end.size();
        return passed;
    }

    // Blanks, comments, the declaration and the like around the root element.
    void skipBetween() {
        for (;;) {
            skipBlanks();
            if (skip("<!--"))
                upTo("-->", "a comment");
            else if (skip("<?"))
                upTo("?>", "a declaration");
            else if (skip("<!DOCTYPE"))
                skipDocumentType();
            else
                return;
        }
    }

    void skipDocumentType() {
        for (int open = 1; open > 0; ++at) {
            if (atEnd()) fail("the document type is not closed");
            if (source[at] == '<') ++open;
            if (source[at] == '>') --open;
        }
    }

    std::string name() {
        const std::size_t start = at;
        if (startsName(peek())) {
            while (isInName(peek())) ++at;
        }
        if (at == start) fail("a name is missing");
        return std::string(source.substr(start, at - start));
    }

    // After the "<".
    Xml element(int depth) {
        if (depth > deepest) fail("elements are nested too deeply");
        Xml made;
        made.name = name();
        for (;;) {
            const bool apart = isBlank(peek());
            skipBlanks();
            if (skip("/>")) return made;
            if (skip(">")) break;
            if (atEnd()) fail("<" + made.name + "> is not closed");
            if (!apart) fail("a blank is missing in <" + made.name + ">");
            addAttribute(made);
        }
        fill(made, depth);
        return made;
    }

    void addAttribute(Xml& to) {
        std::string key = name();
        skipBlanks();
        if (!skip("=")) fail("'=' is missing after " + key);
        skipBlanks();
        const char quote = peek();
        if (quote != '"' && quote != '\'') fail("the value of " + key + " is not quoted");
        ++at;
        const std::size_t start = at;
        const std::string_view raw = upTo({&quote, 1}, "a value");
        if (raw.find('<') != raw.npos) fail("the value of " + key + " is not closed");
        for (const auto& known : to.attributes) {
            if (known.first == key) fail(key + " is given twice");
        }
        to.attributes.emplace_back(std::move(key), plain(raw, start));
    }

    void fill(Xml& outer, int depth) {
        std::string text;
        const auto endText = [&] {
            if (!text.empty())
                outer.inside.push_back({Xml::Kind::text, {}, std::move(text), {}, {}});
            text.clear();
        };
        for (;;) {
            const std::size_t start = at;
            at = std::min(source.find('<', at), source.size());
            text += plain(source.substr(start, at - start), start);
            if (atEnd()) fail("<" + outer.name + "> is not closed");
            if (skip("<![CDATA[")) {
                text += upTo("]]>", "a text");
            } else if (skip("<?")) {
                upTo("?>", "an instruction");
            } else if (skip("<!--")) {
                endText();
                const std::string_view comment = upTo("-->", "a comment");
                outer.inside.push_back({Xml::Kind::comment, {}, std::string(comment), {}, {}});
            } else if (skip("</")) {
                endText();
                if (name() != outer.name) fail("<" + outer.name + "> is closed by another name");
                skipBlanks();
                if (!skip(">")) fail("'>' is missing");
                break;
            } else {
                ++at;
                endText();
                outer.inside.push_back(element(depth + 1));
            }
        }
        // Blanks between elements are layout; blanks alone in an element are its text.
        if (outer.inside.size() > 1) {
            std::erase_if(outer.inside, [](const Xml& part) {
                return part.kind == Xml::Kind::text && isBlank(part.value);
            });
        }
    }

    // A text with its entities resolved and its line ends as "\n".
    std::string plain(std::string_view raw, std::size_t start) {
        std::string text;
        for (std::size_t i = 0; i < raw.size(); ++i) {
            if (raw[i] == '\r') {
                if (i + 1 == raw.size() || raw[i + 1] != '\n') text += '\n';
            } else if (raw[i] == '&') {
                const std::size_t end = raw.find(';', i);
                const std::string_view entity =
                    raw.substr(i + 1, end == raw.npos ? end : end - i - 1);
                const std::string meant = end == raw.npos ? std::string() : meaning(entity);
                if (meant.empty()) {
                    at = start + i;
                    fail("'&' begins no entity that is known");
                }
                text += meant;
                i = end;
            } else {
                text += raw[i];
            }
        }
        return text;
    }

    static std::string meaning(std::string_view entity) {
        constexpr std::pair<std::string_view, const char*> named[] = {
            {"lt", "<"}, {"gt", ">"}, {"amp", "&"}, {"quot", "\""}, {"apos", "'"}};
        for (const auto& [name, text] : named) {
            if (entity == name) return text;
        }
        if (!entity.starts_with('#')) return {};
        const bool hexadecimal = entity.starts_with("#x");
        const std::string_view digits = entity.substr(hexadecimal ? 2 : 1);
        std::uint32_t code = 0;
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(),
                                                  code, hexadecimal ? 16 : 10);
        const bool isCharacter = code > 0 && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
        if (error != std::errc() || end != digits.data() + digits.size() || !isCharacter) return {};
        return utf8(code);
    }

    std::string_view source;
    std::size_t at = 0;
};

// --- Writing

std::string escaped(std::string_view text, bool quoted) {
    std::string safe;
    for (const char c : text) {
        if (c == '&')
            safe += "&amp;";
        else if (c == '<')
            safe += "&lt;";
        else if (c == '>')
            safe += "&gt;";
        else if (c == '\r')
            safe += "&#13;";
        else if (c == '"' && quoted)
            safe += "&quot;";
        else
            safe += c;
    }
    return safe;
}

void write(const Xml& part, const std::string& indent, std::string& to) {
    if (part.kind == Xml::Kind::text) {
        to += escaped(part.value, false);
        return;
    }
    if (part.kind == Xml::Kind::comment) {
        to += "<!--" + part.value + "-->";
        return;
    }
    to += "<" + part.name;
    for (const auto& [key, value] : part.attributes)
        to += " " + key + "=\"" + escaped(value, true) + "\"";
    if (part.inside.empty()) {
        to += "/>";
        return;
    }
    to += ">";
    const bool hasText = std::any_of(part.inside.begin(), part.inside.end(), [](const Xml& inner) {
        return inner.kind == Xml::Kind::text;
    });
    for (const Xml& inner : part.inside) {
        if (!hasText) to += "\n" + indent + "  ";
        write(inner, indent + "  ", to);
    }
    if (!hasText) to += "\n" + indent;
    to += "</" + part.name + ">";
}

}  // namespace

XmlDocument parseXml(std::string_view source) {
    try {
        return {Reader(source).document(), {}};
    } catch (const Problem& problem) {
        const auto end = source.begin() + std::min(problem.at, source.size());
        const auto line = std::count(source.begin(), end, '\n') + 1;
        return {{}, "line " + std::to_string(line) + ": " + problem.what};
    }
}

std::string writeXml(const Xml& root) {
    std::string document;
    write(root, "", document);
    return document + "\n";
}

}  // namespace stage
