#include "stage/xml.h"

#include <QXmlStreamReader>
#include <QXmlStreamWriter>

#include <algorithm>

namespace stage {

namespace {

constexpr int deepest = 200;  // elements within elements; no document of ours comes near it

bool isBlank(const std::string& text) { return text.find_first_not_of(" \t\r\n") == text.npos; }

QString qt(const std::string& text) { return QString::fromStdString(text); }

// Reads what stands in an element, up to its end.
void fill(Xml& outer, QXmlStreamReader& from, int depth) {
    if (depth > deepest) from.raiseError("elements are nested too deeply");
    for (const QXmlStreamAttribute& given : from.attributes()) {
        outer.attributes.emplace_back(given.qualifiedName().toString().toStdString(),
                                      given.value().toString().toStdString());
    }
    while (!from.hasError() && from.readNext() != QXmlStreamReader::EndElement) {
        const std::string text = from.text().toString().toStdString();
        std::vector<Xml>& inside = outer.inside;
        if (from.isStartElement()) {
            Xml& inner = inside.emplace_back();
            inner.name = from.qualifiedName().toString().toStdString();
            fill(inner, from, depth + 1);
        } else if (from.isComment()) {
            inside.push_back({Xml::Kind::comment, {}, text, {}, {}});
        } else if (from.isCharacters()) {
            if (inside.empty() || inside.back().kind != Xml::Kind::text)
                inside.push_back({Xml::Kind::text, {}, {}, {}, {}});
            inside.back().value += text;
        }
    }
    // Blanks between elements are layout; blanks alone in an element are its text.
    if (outer.inside.size() > 1) {
        std::erase_if(outer.inside, [](const Xml& part) {
            return part.kind == Xml::Kind::text && isBlank(part.value);
        });
    }
}

// Elements stand on lines of their own, but for those within a text.
void write(const Xml& part, QXmlStreamWriter& to) {
    if (part.kind == Xml::Kind::text) return to.writeCharacters(qt(part.value));
    if (part.kind == Xml::Kind::comment) return to.writeComment(qt(part.value));
    to.writeStartElement(qt(part.name));
    for (const auto& [name, value] : part.attributes) to.writeAttribute(qt(name), qt(value));
    const bool layout = to.autoFormatting();
    const auto isText = [](const Xml& inner) { return inner.kind == Xml::Kind::text; };
    if (std::any_of(part.inside.begin(), part.inside.end(), isText)) to.setAutoFormatting(false);
    for (const Xml& inner : part.inside) write(inner, to);
    to.writeEndElement();
    to.setAutoFormatting(layout);
}

}  // namespace

XmlDocument parseXml(std::string_view source) {
    QXmlStreamReader reader(QByteArray(source.data(), qsizetype(source.size())));
    reader.setNamespaceProcessing(false);
    XmlDocument document;
    if (reader.readNextStartElement()) {
        document.root.name = reader.qualifiedName().toString().toStdString();
        fill(document.root, reader, 1);
    }
    while (!reader.atEnd()) reader.readNext();
    if (!reader.hasError()) return document;
    return {
        {},
        "line " + std::to_string(reader.lineNumber()) + ": " + reader.errorString().toStdString()};
}

std::string writeXml(const Xml& root) {
    QString document;
    QXmlStreamWriter writer(&document);
    writer.setAutoFormatting(true);
    writer.setAutoFormattingIndent(2);
    write(root, writer);
    return document.trimmed().toStdString() + "\n";
}

}  // namespace stage
