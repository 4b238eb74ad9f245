// Beats: the sum of two oscillations whose frequencies lie close together.
#include <cmath>

#include "common/number_text.h"
#include "sims/waves/common/superposition.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_skladani_kmitani_2 {
namespace {

class Razy : public stage::Module {
public:
    Razy() : Module({640, 400}) {
        art.fill(stage::palette::paper).rect(0, 0, 640, 400).endFill();
        raise(*child("MCukazatel"));
        kresli();
    }

private:
    void kresli() {
        const auto setiny = [](double x) { return stage::rounded(100 * x) / 100; };
        frekvence = stage::rounded(10 * frekvencePar.value()) / 10;
        fi2 = stage::radians(fazePar.value());
        rozdil = setiny(rozdilPar.value());
        textF1.setText(kit::desetiny1(frekvence));
        textF2.setText(kit::desetiny2(setiny(frekvence + rozdil)));
        textD.setText(kit::desetiny2(rozdil));
        textFI.setText(stage::text(fazePar.value()));
        graf.kresli();
    }

    double frekvence = 0.6,
           rozdil = 0.06;  // Hz: of the first one; how much faster the second one is
    double fi2 = 0;        // rad

    kit::Superposition graf{
        *this, 54, 174, [this](double t) { return std::sin(2 * stage::pi * frekvence * t); },
        [this](double t) { return std::sin(fi2 + 2 * stage::pi * (frekvence + rozdil) * t); }};
    stage::Text &textF1 = kit::addRowValue(*this, 0, 4, "textF1", "f_1", "[Hz]"),
                &textF2 = kit::addRowValue(*this, 1, 4, "textF2", "f_2", "[Hz]");
    stage::Text &textD = kit::addRowValue(*this, 2, 4, "textD", "Delta f", "[Hz]"),
                &textFI = kit::addRowValue(*this, 3, 4, "textFI", "phi", "°");
    kit::Pair frekvencePar{*this,
                           "1",
                           {100, 1000, 600, 1000, 0.1},
                           kit::superpositionRow(0, 3, "f_1", "[Hz]"),
                           [this] { kresli(); }};
    kit::Pair fazePar{
        *this, "2", {0, 360, 0}, kit::superpositionRow(1, 3, "phi", "°"), [this] { kresli(); }};
    kit::Pair rozdilPar{*this,
                        "3",
                        {-1000, 1000, 600, 10000, 0.01},
                        kit::superpositionRow(2, 3, "Delta f", "[Hz]"),
                        [this] { kresli(); }};
};

}  // namespace

const stage::Registration here = stage::simulation<Razy>("kv_skladani_kmitani_2");

}  // namespace kv_skladani_kmitani_2
