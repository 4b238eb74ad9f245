// The sum of two oscillations whose frequencies are chosen freely:
// y = sin(2 pi f1 t) + sin(2 pi f2 t + fi).
#include <cmath>

#include "common/number_text.h"
#include "common/store.h"
#include "sims/waves/common/superposition.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_skladani_kmitani_3 {
namespace {

struct Model {
    double f1 = 0.6, f2 = 0.4;  // Hz
    double fi = 0;              // rad: where the second one begins

    double y1(double t) const { return std::sin(2 * stage::pi * f1 * t); }
    double y2(double t) const { return std::sin(fi + 2 * stage::pi * f2 * t); }
};

constexpr int ovladani = 3;

class Skladani : public stage::Module {
public:
    Skladani() : Module(kit::superpositionScene) {
        kit::lineUp({&prvni, &druha, &faze});
        kit::addLogoButton(*this, 742, 286, 40);
        kresli();
    }

private:
    void kresli() {
        model.f1 = stage::rounded(prvni.value(), 2);
        model.f2 = stage::rounded(druha.value(), 2);
        model.fi = stage::radians(faze.value());
        textF1.setText(kit::desetiny2(model.f1));
        textF2.setText(kit::desetiny2(model.f2));
        textFI.setText(stage::text(faze.value()));
        graf.kresli();
    }

    Model model;
    kit::Superposition graf{
        *this,
        ovladani,
        {[this](double t) { return model.y1(t); }, "y_1 = y_m sin 2 pi f_1 t"},
        {[this](double t) { return model.y2(t); }, "y_2 = y_m sin(2 pi f_2 t + phi)"}};
    stage::Text& textF1 = kit::addColumnValue(*this, {0, 3, ovladani}, "textF1", "f_1", "[Hz]");
    stage::Text& textF2 = kit::addColumnValue(*this, {1, 3, ovladani}, "textF2", "f_2", "[Hz]");
    stage::Text& textFI = kit::addColumnValue(*this, {2, 3, ovladani}, "textFI", "phi", "°");
    kit::Pair prvni{*this,
                    "1",
                    {.minimum = 100, .maximum = 1000, .value = 600, .scale = 1000, .step = 0.01},
                    kit::superpositionRow({0, ovladani}, "f_1", "[Hz]"),
                    [this] { kresli(); }};
    kit::Pair druha{*this,
                    "2",
                    {.minimum = 100, .maximum = 1000, .value = 400, .scale = 1000, .step = 0.01},
                    kit::superpositionRow({1, ovladani}, "f_2", "[Hz]"),
                    [this] { kresli(); }};
    kit::Pair faze{*this,
                   "3",
                   {.minimum = 0, .maximum = 360, .value = 0},
                   kit::superpositionRow({2, ovladani}, "phi", "°"),
                   [this] { kresli(); }};
};

const stage::Registration here = stage::simulation<Skladani>("kv_skladani_kmitani_3");

}  // namespace
}  // namespace kv_skladani_kmitani_3
