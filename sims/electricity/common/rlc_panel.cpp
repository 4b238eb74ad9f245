#include "sims/electricity/common/rlc_panel.h"

#include "common/arrow.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/common/rlc_look.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

using namespace rlc;
using stage::Drawing;
using stage::Text;
namespace palette = stage::palette;

constexpr double panelWidth = 303;  // px: it covers the circuit

// The formula lies on its value's own layer, so that both come and go together.
Text& RlcPanel::addLine(const char* name, const char* formula, double x, double y,
                        stage::Colour colour) {
    auto& text = contents().add<Text>(
        name, "", stage::TextFormat{.size = 15, .colour = colour, .bold = true});
    const double width = stage::formulaWidth(formula, 16);
    text.moveTo(x + width, y);
    text.pen.add(stage::formula(formula, 16, colour), stage::at(-width, -1));
    return text;
}

RlcPanel::RlcPanel(const Extra& extra, const std::vector<std::string>& relations)
    : InfoPanel(panelWidth, 216),
      Rtext(addLine("Rtext", "R", 14, 10, blue)),
      Ltext(addLine("Ltext", "L", 140, 10, red)),
      Ctext(addLine("Ctext", "C", 14, 34, darkGreen)),
      Ftext(addLine("Ftext", "f", 140, 34, palette::ink)),
      extra(extra),
      XLtext(addLine("XLtext", "X_L = omega L", 14, 62, red)),
      XCtext(addLine("XCtext", "X_C = 1 / omega C", 14, 86, darkGreen)),
      extraText(addLine(extra.name, extra.symbol, 14, 110, palette::ink)),
      Ztext(addLine("Ztext", "Z", 14, 134, palette::ink)),
      FItext(addLine("FItext", "phi", 14, 158, 0xC000C0)),
      F0text(addLine("F0text", "", 130, 184, palette::ink)),
      MCvzorecf0(contents().add("MCvzorecf0")),
      MCvzorecSpodek(contents().add("MCvzorecSpodek")),
      vztahy(add("vztahy")),
      Bukazat(add<stage::Button>("Bukazat", "", 44.0, 34.0)) {
    MCvzorecf0.art.add(stage::formula("f_0 = 1 /", 16, palette::ink), stage::at(14, 183));
    const double behind = 14 + stage::formulaWidth("f_0 = 1 /", 16) + 4;
    MCvzorecSpodek.art.add(stage::formula("2 pi sqrt{L C}", 16, palette::ink),
                           stage::at(behind, 183));
    F0text.x = behind + stage::formulaWidth("2 pi sqrt{L C}", 16);

    double y = 12;
    for (const std::string& relation : relations) {
        const Drawing formula = stage::formula(relation, 16, palette::ink);
        const stage::Rect box = formula.bounds();
        vztahy.art.add(formula, stage::at(14, y - box.y));
        y += box.height + 8;
    }
    vztahy.visible = Bukazat.visible = false;
    Bukazat.moveTo(panelWidth - 50, 176);
    Bukazat.setLook([](Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 44, 34, state);
        arrow(d, {10, 17}, {34, 17}, palette::accent, 3);
    });
    Bukazat.onTap = [this](auto&) {
        coUkazat = !coUkazat;
        showPage();
    };
    moveTo(4, 1);
    // Unlike other panels it may be pushed beyond the scene's left and lower edges.
    const stage::Rect rectPanel{-140, 0, 780 - width(), 600 - height()};
    onPress = [this, rectPanel](auto&) { startDrag(rectPanel); };
}

void RlcPanel::showPage() {
    contents().visible = isOpen() && coUkazat;
    vztahy.visible = isOpen() && !coUkazat;
    Bukazat.visible = isOpen();
}

void RlcPanel::write(const RlcModel& model) {
    const auto show = [](Text& text, bool isShown, const std::string& value) {
        text.visible = isShown;
        if (isShown) text.setText(value);
    };
    const auto ohms = [](double x) { return " = " + formatujVysledek(x) + "Ω"; };
    const Reading reading = model.ohms();
    Ltext.visible = model.L > 0;
    Ctext.visible = model.C > 0;
    show(XLtext, model.L > 0, ohms(reading.L));
    show(XCtext, model.C > 0, ohms(reading.C));
    show(Ztext, model.hasAny(), ohms(model.Z()));
    const std::string more = extra.text(model);
    show(extraText, !more.empty(), more);
    show(FItext, model.hasAny(),
         " = " + hundredths(reading.phase) + " rad = " + tenths(stage::degrees(reading.phase)) +
             "˚");
    show(F0text, model.resonates(), " = " + formatujVysledek(model.F0()) + "Hz");
    MCvzorecf0.visible = MCvzorecSpodek.visible = model.resonates();
}

}  // namespace kit
