// The sum of two oscillations of one period that differ in phase.
#include <cmath>

#include "common/number_text.h"
#include "sims/waves/common/superposition.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_skladani_kmitani_1 {
namespace {

class Skladani : public stage::Module {
public:
    Skladani() : Module({640, 400}) {
        art.fill(stage::palette::paper).rect(0, 0, 640, 400).endFill();
        raise(*child("MCukazatel"));
        kresli();
    }

private:
    void kresli() {
        perioda = periodaPar.value();
        fi2 = stage::radians(fazePar.value());
        textT.setText(stage::text(perioda));
        textF.setText(kit::desetiny2(stage::rounded(100 / perioda) / 100));
        textFI.setText(stage::text(fazePar.value()));
        graf.kresli();
    }

    double perioda = 5;  // s
    double fi2 = 0;      // rad: by which the second one is ahead

    kit::Superposition graf{
        *this, 80, 200, [this](double t) { return std::sin(2 * stage::pi * t / perioda); },
        [this](double t) { return std::sin(fi2 + 2 * stage::pi * t / perioda); }};
    stage::Text &textT = kit::addRowValue(*this, 0, 3, "textT", "T", "[s]"),
                &textF = kit::addRowValue(*this, 1, 3, "textF", "f", "[Hz]"),
                &textFI = kit::addRowValue(*this, 2, 3, "textFI", "Delta phi", "°");
    kit::Pair periodaPar{
        *this, "1", {10, 100, 50, 10, 0.1}, kit::superpositionRow(0, 2, "T", "[s]"), [this] {
            kresli();
        }};
    kit::Pair fazePar{
        *this, "2", {0, 360, 90}, kit::superpositionRow(1, 2, "Delta phi", "°"), [this] {
            kresli();
        }};
};

}  // namespace

const stage::Registration here = stage::simulation<Skladani>("kv_skladani_kmitani_1");

}  // namespace kv_skladani_kmitani_1
