#include "shell/preferences.h"

#include <cmath>
#include <cstdio>

#include "shell/languages.h"
#include "stage/files.h"
#include "stage/numbers.h"

namespace shell {

namespace {

constexpr auto file = "preference/preference.xml";

constexpr std::pair<const char*, const char*> defaults[] = {
    {"done", "0"},    {"position", "1"}, {"language", "en"}, {"phone", "0"},   {"width1", "0"},
    {"height1", "0"}, {"width2", "0"},   {"height2", "0"},   {"centerX", "0"}, {"centerY", "0"}};

stage::Xml newDocument() {
    stage::Xml root;
    root.name = "xml";
    for (const auto& [element, value] : defaults) root.setText(element, value);
    return root;
}

}  // namespace

Preferences::Preferences() {
    if (const auto text = stage::readStored(file)) {
        if (stage::XmlDocument read = stage::parseXml(*text)) {
            document = std::move(read.root);
            return;
        } else {
            std::fprintf(stderr, "%s: %s; starting with the defaults\n", file,
                         read.problem.c_str());
            stage::writeStored(std::string(file) + ".broken", *text);
        }
    }
    document = newDocument();
    save();
}

bool Preferences::done() const { return stage::number(document.text("done")) == 1; }

int Preferences::position() const {
    const double row = stage::number(document.text("position"));
    return row >= 1 && row < 1e6 ? int(row) : 1;
}

std::string Preferences::language() const {
    const std::string code = document.text("language");
    return indexOfLanguage(code) < 0 ? "en" : code;
}

static double finite(double x) { return std::isfinite(x) ? x : 0; }
double Preferences::centerX() const { return finite(stage::number(document.text("centerX"))); }
double Preferences::centerY() const { return finite(stage::number(document.text("centerY"))); }

void Preferences::set(const std::string& element, const std::string& value) {
    if (document.text(element) == value) return;
    document.setText(element, value);
    changed[element] = value;
}

void Preferences::set(const std::string& element, double value) {
    set(element, stage::text(value));
}

void Preferences::save() {
    const auto text = stage::readStored(file);
    stage::XmlDocument written =
        text ? stage::parseXml(*text) : stage::XmlDocument{.problem = "missing"};
    if (written && changed.empty()) return;  // a write waits for the disk
    if (!written) written.root = document;
    for (const auto& [element, value] : changed) written.root.setText(element, value);
    if (stage::writeStored(file, stage::writeXml(written.root))) changed.clear();
}

}  // namespace shell
