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

class OscillationSum : public stage::Module {
public:
    OscillationSum() : Module(kit::superpositionScene) {
        kit::lineUp({&firstPair, &secondPair, &phasePair});
        kit::addLogoButton(*this, 742, 286, 40);
        kresli();
    }

private:
    void kresli() {  // after each change
        model.f1 = stage::rounded(firstPair.value(), 2);
        model.f2 = stage::rounded(secondPair.value(), 2);
        model.fi = stage::radians(phasePair.value());
        textF1.setText(kit::desetiny2(model.f1));
        textF2.setText(kit::desetiny2(model.f2));
        textFI.setText(stage::text(phasePair.value()));
        graph.draw();
    }

    Model model;
    kit::Superposition graph{*this,
                             3,  // controls
                             {[this](double t) { return model.y1(t); }, [this] { return model.f1; },
                              "y_1 = y_m sin 2 pi f_1 t"},
                             {[this](double t) { return model.y2(t); }, [this] { return model.f2; },
                              "y_2 = y_m sin(2 pi f_2 t + phi)"}};
    stage::Text& textF1 = graph.addValue(0, 3, "textF1", "f_1", "[Hz]");
    stage::Text& textF2 = graph.addValue(1, 3, "textF2", "f_2", "[Hz]");
    stage::Text& textFI = graph.addValue(2, 3, "textFI", "phi", "°");
    kit::Pair firstPair{
        *this,
        "1",
        {.minimum = 100, .maximum = 1000, .value = 600, .scale = 1000, .step = 0.01},
        graph.row(0, "f_1", "[Hz]"),
        [this] { kresli(); }};
    kit::Pair secondPair{
        *this,
        "2",
        {.minimum = 100, .maximum = 1000, .value = 400, .scale = 1000, .step = 0.01},
        graph.row(1, "f_2", "[Hz]"),
        [this] { kresli(); }};
    kit::Pair phasePair{
        *this, "3", {.minimum = 0, .maximum = 360, .value = 0}, graph.row(2, "phi", "°"), [this] {
            kresli();
        }};
};

const stage::Registration here = stage::simulation<OscillationSum>("kv_skladani_kmitani_3");

}  // namespace
}  // namespace kv_skladani_kmitani_3
