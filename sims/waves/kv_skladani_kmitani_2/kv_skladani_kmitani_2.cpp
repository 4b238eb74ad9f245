// Beats: the sum of two oscillations whose frequencies lie close together swells |f2 - f1| times a
// second.
#include <cmath>

#include "common/number_text.h"
#include "sims/waves/common/superposition.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_skladani_kmitani_2 {
namespace {

struct Model {
    double frekvence = 0.6;  // Hz: f1
    double rozdil = 0.06;    // Hz: f2 - f1
    double fi2 = 0;          // rad: where the second one begins; the first one begins at 0

    double f2() const { return frekvence + rozdil; }  // Hz
    double y1(double t) const { return std::sin(2 * stage::pi * frekvence * t); }
    double y2(double t) const { return std::sin(fi2 + 2 * stage::pi * f2() * t); }
};

class Beats : public stage::Module {
public:
    Beats() : Module(kit::superpositionScene) {
        kit::lineUp({&frequencyPair, &differencePair, &phasePair});
        kresli();
    }

private:
    void kresli() {  // after each change
        model.frekvence = stage::rounded(frequencyPair.value(), 1);
        model.rozdil = stage::rounded(differencePair.value(), 2);
        model.fi2 = stage::radians(phasePair.value());
        textF1.setText(kit::desetiny1(model.frekvence));
        textF2.setText(kit::fixed(2, model.f2()));
        textD.setText(kit::desetiny2(model.rozdil));
        textFI.setText(stage::text(phasePair.value()));
        graph.draw();
    }

    Model model;
    kit::Superposition graph{*this,
                             3,  // controls
                             {[this](double t) { return model.y1(t); },
                              [this] { return model.frekvence; }, "y_1 = y_m sin 2 pi f_1 t"},
                             {[this](double t) { return model.y2(t); },
                              [this] { return model.f2(); }, "y_2 = y_m sin(2 pi f_2 t + phi)"}};
    stage::Text& textF1 = graph.addValue(0, 4, "textF1", "f_1", "[Hz]");
    stage::Text& textD = graph.addValue(1, 4, "textD", "Delta f", "[Hz]");
    stage::Text& textF2 = graph.addValue(2, 4, "textF2", "f_2", "[Hz]");
    stage::Text& textFI = graph.addValue(3, 4, "textFI", "phi", "°");
    kit::Pair frequencyPair{
        *this,
        "1",
        {.minimum = 100, .maximum = 1000, .value = 600, .scale = 1000, .step = 0.1},
        graph.row(0, "f_1", "[Hz]"),
        [this] { kresli(); }};
    kit::Pair phasePair{
        *this, "2", {.minimum = 0, .maximum = 360, .value = 0}, graph.row(2, "phi", "°"), [this] {
            kresli();
        }};
    kit::Pair differencePair{
        *this,
        "3",
        {.minimum = -1000, .maximum = 1000, .value = 600, .scale = 10000, .step = 0.01},
        graph.row(1, "Delta f", "[Hz]"),
        [this] { kresli(); }};
};

const stage::Registration here = stage::simulation<Beats>("kv_skladani_kmitani_2");

}  // namespace
}  // namespace kv_skladani_kmitani_2
