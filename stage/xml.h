// XML documents: read whole, changed in place, written back. What nobody asks for stays as it was.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace stage {

struct Xml {
    enum class Kind { element, text, comment };

    Kind kind = Kind::element;
    std::string name;   // of an element
    std::string value;  // of a text or a comment
    std::vector<std::pair<std::string, std::string>> attributes;
    std::vector<Xml> inside;  // of an element: elements, texts and comments in their order

    std::string attribute(std::string_view name) const;  // none: ""
    const Xml* child(std::string_view name) const;       // the first one; none: nullptr
    std::vector<const Xml*> children(std::string_view name) const;
    std::string text() const;                           // of all that is inside, in one
    std::string text(std::string_view child) const;     // none: ""
    void setText(std::string);                          // in place of all that is inside
    void setText(std::string_view child, std::string);  // a missing one is added at the end
};

struct XmlDocument {
    Xml root;
    std::string problem;  // where and why it could not be read, "line 12: ..."; else empty
    explicit operator bool() const { return problem.empty(); }
};

XmlDocument parseXml(std::string_view);
// One element a line, those inside indented by two blanks; no declaration.
std::string writeXml(const Xml& root);

}  // namespace stage
