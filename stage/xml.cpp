#include "stage/xml.h"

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

}  // namespace stage
