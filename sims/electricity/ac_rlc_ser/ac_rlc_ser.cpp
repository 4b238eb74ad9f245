// A resistor, a coil and a capacitor in series: one current flows through all three, and their
// voltages are drawn against it. U^2 = U_R^2 + (U_L - U_C)^2
#include "common/arrow.h"
#include "common/circuit.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/common/rlc.h"
#include "sims/electricity/common/rlc_look.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace ac_rlc_ser {
namespace {

constexpr double wireY = 98;  // px: the parts' axis
const kit::Rlc::Kind seriesKind{
    .R = {200, 2, 0},
    .L = {500, 2, 1},
    .C = {390, 0, 0},
    .F = {100, 2, 0},
    .places = {.resistor = {70, wireY}, .coil = {154, wireY}, .capacitor = {238, wireY}},
    .codeR = {70, 58},
    .codeC = {238, 58},
    .toggle = "MC_UR",
    .first = "U",
    .second = "Z",
    .isParallel = false,
    .lettersR = {"U_R", "R"},
    .lettersL = {"U_L", "X_L"},
    .lettersC = {"U_C", "X_C"},
    .lettersZ = {"U", "Z"},
    .lettersLC = {"U_L - U_C", "X_L - X_C"},
    .relations = {"X_L = omega L = 2 pi f L", "X_C = {1}/{omega C}",
                  "Z = sqrt{R^2 + (X_L - X_C)^2}", "tan phi = {X_L - X_C}/{R}",
                  "f_0 = {1}/{2 pi sqrt{L C}}"},
    .extra = {"XLCtext", "X_L - X_C", [](const kit::RlcModel& model) {
                  if (model.L == 0 && model.C == 0) return std::string();
                  const kit::Reading X = model.ohms();
                  return " = " + kit::formatujVysledek(X.L - X.C) + "Ω";
              }}};

class Series : public kit::Rlc {
public:
    Series() : Rlc(seriesKind) {
        setUp();
        drawCircuit();
    }

private:
    void drawCircuit();

    double topOfScale() const override {
        if (model.R > 0) return 4 * model.R;
        if (model.L > 0) return 4 * 2 * stage::pi * docasnaF0() * model.L;
        return model.C > 0 ? 4 / (2 * stage::pi * model.F * model.C) : 1;
    }
    bool toggleIn(int view) const override { return view != 3; }
    int labelLook(int view) const override { return view == 1 && isFirstForm ? 1 : 2; }
};

// One loop; it runs on beneath the parts, so that it stays closed without them.
void Series::drawCircuit() {
    constexpr stage::Rect loop{20, wireY, 268, 92};
    kit::Lead::ring(loop).draw(art, kit::toMinus);
    drawSource(art, {154, loop.bottom()}, 21);
    struct Voltage {
        stage::Item& item;
        double x;
        const char* symbol;
        stage::Colour colour;
    };
    for (const Voltage& u : {Voltage{MCuR, kind.places.resistor.x, "U_R", kit::rlc::blue},
                             Voltage{MCuL, kind.places.coil.x, "U_L", kit::rlc::red},
                             Voltage{MCuC, kind.places.capacitor.x, "U_C", kit::rlc::green}}) {
        constexpr double half = 34, y = wireY + 33;
        kit::arrow(u.item.art, {u.x - half, y}, {u.x + half, y}, u.colour);
        u.item.art.add(stage::formula(u.symbol, 15, u.colour), stage::at(u.x - 9, y + 3));
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Series>("ac_rlc_ser");

}  // namespace ac_rlc_ser
