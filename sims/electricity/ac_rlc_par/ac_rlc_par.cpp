// A resistor, a coil and a capacitor in parallel: one voltage lies on all three, and their currents
// are drawn against it. I^2 = I_R^2 + (I_C - I_L)^2

#include "common/circuit.h"
#include "sims/electricity/common/resistor.h"
#include "sims/electricity/common/rlc.h"

namespace ac_rlc_par {
namespace {

constexpr double middleX = 154, leftX = 20, rightX = 288;  // px: the parts, the rails
constexpr double sourceY = 66, resistorY = 104, coilY = 147, capacitorY = 200;  // px
const kit::Rlc::Kind parallelKind{
    .R = {523, 2, 0},
    .L = {530, 2, 1},
    .C = {390, 1, 0},
    .F = {500, 1, 0},
    .places = {.resistor = {middleX, resistorY},
               .coil = {middleX, coilY},
               .capacitor = {middleX, capacitorY},
               .foot = true},
    .codeR = {68, resistorY - 20},
    .codeC = {68, capacitorY - 20},
    .toggle = "MC_ZY",
    .first = "Z",
    .second = "Y",
    .isParallel = true,
    .lettersR = {"I_R", "R", "G"},
    .lettersL = {"I_L", "X_L", "B_L"},
    .lettersC = {"I_C", "X_C", "B_C"},
    .lettersZ = {"I", "Z", "Y"},
    .lettersLC = {"I_C - I_L"},
    .relations = {"X_L = omega L = 2 pi f L", "X_C = {1}/{omega C}",
                  "Y = {1}/{Z} = sqrt{G^2 + (B_C - B_L)^2}",
                  "tan phi = (omega C - {1}/{omega L}) R", "f_0 = {1}/{2 pi sqrt{L C}}"},
    .extra = {"ZZtext", "Y", [](const kit::RlcModel& model) {
                  if (!model.hasAny()) return std::string();
                  return " = " + kit::formatujVysledek(model.reading().total) + "S";
              }}};

class Parallel : public kit::Rlc {
public:
    Parallel() : Rlc(parallelKind) {
        setUp();
        drawCircuit();
    }

private:
    void drawCircuit();

    bool showsImpedances() const { return isFirstForm; }
    double topOfScale() const override;
    bool toggleIn(int view) const override { return view == 2; }
    int labelLook(int view) const override { return view == 1 ? 1 : showsImpedances() ? 2 : 3; }
};

double Parallel::topOfScale() const {
    const double R = model.R, L = model.L, C = model.C;
    double X = 0;  // ohms: drawn at a quarter of the height; as the peak of Z, at three quarters
    const double w = 2 * stage::pi * docasnaF0();
    if (R > 0)
        X = R;
    else if (L > 0)  // without a resistor the peak of Z is infinite
        X = w * L;
    else if (C > 0)
        X = 1 / (w * C);
    if (X == 0) return 1;
    if (!showsImpedances()) return 4 / X;
    return R > 0 && L * C > 0 ? 4 * X / 3 : 4 * X;
}

// Three branches between two rails. A branch is seen only with its part, and so is its piece of the
// rails.
void Parallel::drawCircuit() {
    constexpr double reach = kit::RlcParts::reach;
    constexpr double corner = 8;  // px
    const auto straight = [](stage::Drawing& d, stage::Point from, stage::Point to) {
        const stage::Point way = from.y == to.y ? stage::Point{1, 0} : stage::Point{0, 1};
        kit::Lead({from, way}, {to, way * -1}).draw(d, kit::toMinus);
    };
    const auto wire = [&](stage::Drawing& d, double from, double to, double y, double joint) {
        straight(d, {from, y}, {to, y});
        d.fill(kit::toMinus).circle(joint, y, 4).endFill();
    };
    const auto rails = [&](stage::Drawing& d, double top, double foot) {
        for (const double x : {leftX, rightX}) straight(d, {x, top}, {x, foot});
    };
    kit::Lead({{leftX, sourceY + corner}, {0, -1}}, {sourceY},
              {{rightX, sourceY + corner}, {0, -1}})
        .draw(art, kit::toMinus);
    drawSource(art, {middleX, sourceY}, 18);
    for (const auto& [branch, y] : {std::pair{&MCuR, resistorY}, std::pair{&MCuC, capacitorY}}) {
        rails(branch->art, sourceY + corner, y);
        wire(branch->art, leftX, middleX - reach, y, leftX);
        wire(branch->art, middleX + reach, rightX, y, rightX);
    }
    MCuL.y = coilY - axisLead;
    rails(MCuL.art, sourceY + corner - MCuL.y, axisLead);
    wire(MCuL.art, leftX, middleX - reach, axisLead, leftX);
    straight(MCnozickaCivka.art, {rightX, axisLead - footLead}, {rightX, 0});
    wire(MCnozickaCivka.art, middleX + reach, rightX, 0, rightX);
    MCnozickaCivka.y = footLead;
}

}  // namespace

const stage::Registration here = stage::simulation<Parallel>("ac_rlc_par");

}  // namespace ac_rlc_par
