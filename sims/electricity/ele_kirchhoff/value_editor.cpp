#include "sims/electricity/ele_kirchhoff/value_editor.h"

#include "common/art.h"
#include "common/sizes.h"
#include "sims/electricity/ele_kirchhoff/parts_box.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

namespace {

// px, within the card
constexpr double cardWidth = PartsBox::width, cardHeight = 117, margin = 10;
constexpr double buttonSize = 40, pitch = 44;  // a digit, from digit to digit
constexpr double signX = 152, unitX = 202;     // the sign, the unit
constexpr double sliderY = 79;

const kit::DigitEntry::Names names{"MChodnota",
                                   "MCteckaHodnota",
                                   "MCscrollHodnota",
                                   {"CBhodnota", "CBhodnotaLabel", "CBhodnotaList"}};
const kit::DigitEntry::Look look{
    .digitColour = palette::ink,
    .unitColour = palette::ink,
    .width = buttonSize,
    .height = buttonSize,
    .pitch = pitch,
    .letters = 24,
    .sliderY = sliderY - margin,
    .unitBox = {unitX - margin, 0, cardWidth - unitX - margin, buttonSize},
    .unitLetters = 20};

const std::vector<stage::Choice> itemsNapeti{{"V", "1"}, {"kV", "1E3"}};
const std::vector<stage::Choice> itemsOdpor{{"Ω", "1"}, {"kΩ", "1E3"}, {"MΩ", "1E6"}};

void drawSign(stage::Drawing& art, int frame) {
    const double m = buttonSize / 2;
    art.line(1, palette::rule).fill(palette::accentSoft).roundRect(0, 0, buttonSize, buttonSize, 8);
    art.endFill().line(4, palette::accent).moveTo(m - 9, m).lineTo(m + 9, m);
    if (frame == 1) art.moveTo(m, m - 9).lineTo(m, m + 9);
    art.noLine();
}

}  // namespace

ValueEditor::ValueEditor(stage::Item& scene, stage::Point at,
                         std::function<void(const Value&)> zapisHodnotu)
    : MChodnoty(scene.add("MChodnoty")),
      zapisHodnotu(std::move(zapisHodnotu)),
      MCznamenko(MChodnoty.add<stage::Film>("MCznamenko", 2, drawSign, false)),
      entry(MChodnoty, names, at + stage::Point{margin, margin}, look) {
    kit::card(MChodnoty.art, {at.x, at.y, cardWidth, cardHeight}, kit::Sizes::of(scene).corner);
    for (int place = 0; place < 3; ++place) {
        entry.digits[place]->onTap = [this, place](auto&) { tlacitkoKlikU(place); };
    }
    MCznamenko.moveTo(at.x + signX, at.y + margin);
    MCznamenko.handCursor = true;
    MCznamenko.onTap = [this](auto&) { MCznamenko.goTo(3 - MCznamenko.frame()); };

    int place = 0;
    for (const char* pattern : {"0.00", "00.0", "000"}) {
        const stage::TextFormat format{.size = 13, .colour = palette::softInk};
        MChodnoty.art.add(
            stage::outlines(pattern, format),
            stage::at(entry.slider.x + place++ * pitch - stage::measure(pattern, format).width / 2,
                      at.y + sliderY + 18));
    }
    entry.slider.onChange = [this](double) { nastavTeckuU(); };

    entry.units.onChosen = [this](int) { write(); };
    hide();
}

void ValueEditor::hide() { MChodnoty.visible = entry.units.list.visible = false; }

void ValueEditor::open(Value value, bool isVoltage) {
    entry.write(std::stoi(value.cifry));
    entry.slider.setValue(value.dot == 0 ? 2 : value.dot - 1);
    entry.units.setRows(isVoltage ? itemsNapeti : itemsOdpor, value.nasobek);
    entry.units.list.visible = false;
    MChodnoty.visible = true;
    nastavTeckuU();
}

// Where the counting turns round, the switch between up and down turns too.
void ValueEditor::tlacitkoKlikU(int place) {
    const bool isUp = entry.step(place, MCznamenko.frame() == 1);
    MCznamenko.goTo(isUp ? 1 : 2);
    write();
}

void ValueEditor::nastavTeckuU() {
    entry.placePoint();
    entry.writeShort(entry.number());
    write();
}

// The slider's places 0, 1 and 2 have the point behind the first digit, the second one, nowhere.
void ValueEditor::write() {
    zapisHodnotu({entry.digitsShown(), (entry.point() + 1) % 3, entry.row()});
}

}  // namespace ele_kirchhoff
