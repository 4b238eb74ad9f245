#include "common/glyph_row.h"

#include <algorithm>
#include <iterator>

#include "common/computer.h"
#include "stage/controls.h"
#include "stage/font.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace kit {

namespace {

constexpr double gap = 3;          // px between two letters
constexpr double blank = 5;        // px: a blank
constexpr double fullHeight = 46;  // px of a stepper's height: there the letters have their size
constexpr double underButton = 7;  // px of a stepper's field that each of its buttons covers
constexpr const char* typefaces[] = {"Arial", "Times New Roman"};
constexpr const char* signs[] = {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", ".", "-",
                                 "+", ",", ":", "/", "%", "(", ")", "=", "'", "°", "×"};

// A film with a frame for each sign, drawn from x = 0 on; the first one is blank.
stage::Film& addLetter(stage::Item& row, int typeface, stage::Colour colour) {
    const auto draw = [typeface](stage::Drawing& art, int frame) {
        if (frame == 1) return;
        const std::string which = signs[frame - 2];
        const stage::Drawing sign =
            stage::outlines(which == "-" ? "−" : which, {.size = 24, .face = typefaces[typeface]});
        art.add(sign, stage::at(-sign.bounds().x, 0));
    };
    auto& letter = row.add<stage::Film>("", int(std::size(signs)) + 1, draw, false);
    letter.label(1, "s");
    for (int i = 0; i < int(std::size(signs)); ++i)
        letter.label(i + 2, std::string("s") + signs[i]);
    letter.colour = stage::ColourChange::tint(colour);
    return letter;
}

}  // namespace

CvertikalniText::CvertikalniText() : Film(2) {
    rule(2, [this] { stop(); });
}

void CvertikalniText::ukazCislo(double value) { ukazString(stage::text(value)); }

void CvertikalniText::coverNumber(stage::Stepper& stepper) {
    finger = stage::Finger::through;
    visible = !onComputer();
    if (!visible) return;
    auto& field = stepper.get<stage::TextInput>("field");
    field.alpha = 0;  // a finger finds it all the same
    cover.emplace(*this, [this, &field] {
        visible = !field.hasFocus();
        field.alpha = !visible;
    });
    cover->start();
}

void CvertikalniText::showOver(const stage::Stepper& stepper) {
    ukazCislo(stepper.value());
    const stage::Rect letters = seenBounds();
    const double room = stepper.child("field")->width() - 2 * underButton;
    const double k = std::min(stepper.height() / fullHeight, room / letters.width);
    setScale(k);
    moveTo(stepper.x + stepper.width() / 2 - k * (letters.x + letters.width / 2),
           stepper.y + stepper.height() / 2 - k * (letters.y + letters.height / 2));
}

void CvertikalniText::ukazString(const std::string& text) {
    if (zarovnani < Alignment::left || zarovnani > Alignment::centre) return;
    written = text;
    const std::u32string letters = stage::characters(text);
    const std::size_t n = letters.size();
    while (films.size() < n) films.push_back(&addLetter(*this, typPisma, barva));

    std::vector<double> widths(n);
    double width = n > 0 ? gap * double(n - 1) : 0;
    for (std::size_t i = 0; i < films.size(); ++i) {
        std::string label = "s";
        if (i < n) stage::append(label, letters[i]);
        films[i]->goTo(std::max(films[i]->frameOf(label), 1));
        if (i >= n) continue;
        widths[i] = letters[i] == ' ' ? blank : films[i]->width();
        width += widths[i];
    }
    if (n == 0) return;

    double x = odkud;
    if (zarovnani == Alignment::right) x -= width + gap;
    if (zarovnani == Alignment::centre) x -= width / 2 + widths[0] / 2;
    for (std::size_t i = 0; i < n; ++i) {
        films[i]->x = x;
        x += widths[i] + gap;
    }
}

}  // namespace kit
