// The sum of two oscillations whose frequencies are chosen freely.
#include <cmath>

#include "common/number_text.h"
#include "common/store.h"
#include "sims/waves/common/superposition.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_skladani_kmitani_3 {
namespace {

class Skladani : public stage::Module {
public:
    Skladani() : Module({640, 400}) {
        art.fill(stage::palette::paper).rect(0, 0, 640, 400).endFill();
        kit::addLogoButton(*this, 594, 257).setScale(0.8);
        raise(*child("MCukazatel"));
        kresli();
    }

private:
    void kresli() {
        f1 = stage::rounded(100 * prvni.value()) / 100;
        f2 = stage::rounded(100 * druha.value()) / 100;
        fi = stage::radians(faze.value());
        textF1.setText(kit::desetiny2(f1));
        textF2.setText(kit::desetiny2(f2));
        textFI.setText(stage::text(faze.value()));
        graf.kresli();
    }

    double f1 = 0.6, f2 = 0.4;  // Hz
    double fi = 0;              // rad

    kit::Superposition graf{*this, 54, 174,
                            [this](double t) { return std::sin(2 * stage::pi * f1 * t); },
                            [this](double t) { return std::sin(fi + 2 * stage::pi * f2 * t); }};
    stage::Text &textF1 = kit::addRowValue(*this, 0, 3, "textF1", "f_1", "[Hz]"),
                &textF2 = kit::addRowValue(*this, 1, 3, "textF2", "f_2", "[Hz]"),
                &textFI = kit::addRowValue(*this, 2, 3, "textFI", "phi", "°");
    kit::Pair prvni{*this,
                    "1",
                    {100, 1000, 600, 1000, 0.01},
                    kit::superpositionRow(0, 3, "f_1", "[Hz]"),
                    [this] { kresli(); }};
    kit::Pair druha{*this,
                    "2",
                    {100, 1000, 400, 1000, 0.01},
                    kit::superpositionRow(1, 3, "f_2", "[Hz]"),
                    [this] { kresli(); }};
    kit::Pair faze{
        *this, "3", {0, 360, 0}, kit::superpositionRow(2, 3, "phi", "°"), [this] { kresli(); }};
};

}  // namespace

const stage::Registration here = stage::simulation<Skladani>("kv_skladani_kmitani_3");

}  // namespace kv_skladani_kmitani_3
