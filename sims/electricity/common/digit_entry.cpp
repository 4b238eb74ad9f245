#include "sims/electricity/common/digit_entry.h"

#include <cmath>

#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

namespace {

constexpr double symbolWidth = 16;  // px before the digits
constexpr double above = 5;         // px: free above the digits
constexpr double dotAbove = 8;      // px: the dot's origin above the slider

}  // namespace

DigitEntry::DigitEntry(stage::Item& parent, const Names& names, stage::Point at, const Look& look)
    : dot(parent.add(names.dot)),
      slider(parent.add<stage::Slider>(names.slider, 2 * look.pitch)),
      units(parent, names.units,
            {at.x + look.unitBox.x, at.y + look.unitBox.y, look.unitBox.width, look.unitBox.height},
            {.size = look.unitLetters, .colour = look.unitColour, .bold = true}),
      pitch(look.pitch) {
    for (int place = 0; place < 3; ++place) {
        auto& digit = parent.add<stage::Button>(names.digit + std::to_string(place), "0",
                                                look.width, look.height);
        digit.moveTo(at.x + (2 - place) * pitch, at.y);
        digit.setFormat({.size = look.letters, .colour = look.digitColour, .bold = true});
        // A finger may touch it up to the sliders above and below.
        digit.art.fill(0, 0).rect(0, -above, look.width, look.height + above + 1).endFill();
        digits[place] = &digit;
    }
    // The point stands in the gap behind a digit, above its place on the slider.
    parent.raise(dot);
    dot.finger = stage::Finger::through;
    const double baseline = look.height / 2 + 0.36 * look.letters;
    const stage::Point foot{(look.width - pitch) / 2, baseline - 3 - (look.sliderY - dotAbove)};
    dot.art.fill(stage::palette::card).circle(foot, 5).endFill();  // not on the tiles' rims
    dot.art.fill(look.digitColour).circle(foot, 3).endFill();
    slider.moveTo(at.x + pitch, at.y + look.sliderY);
    slider.handCursor = false;
    slider.setRange(0, 2, 0, 1);
}

DigitEntry::DigitEntry(stage::Module& scene, const std::string& quantity, stage::Point at,
                       stage::Colour digitColour, stage::Colour unitColour,
                       std::array<Unit, 3> unitRows)
    : DigitEntry(scene,
                 {.digit = "MC" + quantity,
                  .dot = "MCtecka" + quantity,
                  .slider = "MCscroll" + quantity,
                  .units = {"CB" + quantity, "CB" + quantity + "label", "CB" + quantity + "list"}},
                 at + stage::Point{symbolWidth, 0},
                 {.digitColour = digitColour, .unitColour = unitColour}) {
    stage::Item& letter = scene.add("symbol" + quantity);
    letter.art.add(stage::formula(quantity == "F" ? "f" : quantity, 17, digitColour));
    letter.moveTo(at.x, at.y + 3);

    rows = std::move(unitRows);
    std::vector<stage::Choice> choices;
    for (const Unit& unit : rows) choices.push_back({unit.label, stage::text(unit.multiplier)});
    units.setRowHeight(30);
    units.setRows(choices);
}

void DigitEntry::write(int number) {
    written = number;
    for (stage::Button* digit : digits) {
        digit->setLabel(std::to_string(number % 10));
        number /= 10;
    }
}

void DigitEntry::writeShort(int number) {
    write(number);
    for (std::size_t place = digitsShown().size(); place < digits.size(); ++place)
        digits[place]->setLabel("");
}

std::string DigitEntry::digitsShown() const {
    const std::string all = std::to_string(written);
    const std::size_t needed = 3 - point();
    return all.size() < needed ? std::string(needed - all.size(), '0') + all : all;
}

void DigitEntry::set(int number, int point, int row) {
    write(number);
    slider.setValue(point);
    units.select(row);
}

bool DigitEntry::step(int place, bool up) {
    constexpr int worth[] = {1, 10, 100};
    int n = (number() + (up ? worth[place] : -worth[place]) + 1000) % 1000;
    const bool turns = n == 0;
    if (turns) n = up ? 999 : 1;
    writeShort(n);
    return up != turns;
}

double DigitEntry::shown() const { return number() / std::pow(10, 2 - point()); }

std::string DigitEntry::text() const {
    return " = " + stage::text(shown()) + " " + rows[row()].label;
}

std::string DigitEntry::letterCode(const std::array<const char*, 3>& letters,
                                   const std::array<const char*, 3>& larger) const {
    const double x = shown();
    const std::size_t unit = std::size_t(row());
    if (x > 100) return larger[unit] + stage::text(x / 1000).substr(2);
    std::string code = stage::text(x);
    const std::size_t point = code.find('.');
    return point == code.npos ? code + letters[unit] : code.replace(point, 1, letters[unit]);
}

void DigitEntry::placePoint() {
    dot.moveTo(slider.x + point() * pitch, slider.y - dotAbove);
    dot.visible = point() < 2;
}

void DigitEntry::limitPoint(bool twoPlaces) {
    slider.setRange(0, twoPlaces ? 1 : 2, twoPlaces ? 1 : point(), 1);
    slider.setLength(twoPlaces ? pitch : 2 * pitch);
}

}  // namespace kit
