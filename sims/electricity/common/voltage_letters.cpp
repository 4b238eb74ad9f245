#include "sims/electricity/common/voltage_letters.h"

#include <algorithm>

#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

stage::Film& VoltageLetters::add(stage::Item& parent, const std::string& name,
                                 const std::string& formula, double size, stage::Colour colour) {
    std::string withV = formula;
    std::replace(withV.begin(), withV.end(), 'U', 'V');
    const auto draw = [=](stage::Drawing& art, int frame) {
        art.add(stage::formula(frame == 1 ? formula : withV, size, colour));
    };
    formulas.push_back(&parent.add<stage::Film>(name, 2, draw, false));
    return *formulas.back();
}

stage::Button& VoltageLetters::addButton(stage::Item& scene, const std::string& name, double x,
                                         double y, double size) {
    const auto sign = [](stage::Drawing& art) {
        art.add(
            stage::outlines("U/V", {.size = 0.75, .colour = stage::palette::card, .bold = true}),
            stage::at(-0.6, -0.45));
    };
    stage::Button& button = addRoundButton(scene, name, stage::palette::accent, sign, x, y, size);
    button.onTap = [this](auto&) {
        for (stage::Film* formula : formulas) formula->goTo(3 - formula->frame());
    };
    return button;
}

}  // namespace kit
