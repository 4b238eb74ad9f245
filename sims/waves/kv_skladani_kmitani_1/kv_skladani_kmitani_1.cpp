// The sum of two oscillations of one period that differ in phase:
// y = sin(2 pi t / T) + sin(2 pi t / T + fi2).
#include <cmath>

#include "common/number_text.h"
#include "sims/waves/common/superposition.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_skladani_kmitani_1 {
namespace {

struct Model {
    double perioda = 5;  // s: T
    double fi2 = 0;      // rad: how far the second one is ahead

    double f() const { return 1 / perioda; }  // Hz
    double y1(double t) const { return std::sin(2 * stage::pi * t / perioda); }
    double y2(double t) const { return std::sin(fi2 + 2 * stage::pi * t / perioda); }
};

class OscillationSum : public stage::Module {
public:
    OscillationSum() : Module(kit::superpositionScene) {
        kit::lineUp({&periodPair, &phasePair});
        kresli();
    }

private:
    void kresli() {  // after each change
        model.perioda = periodPair.value();
        model.fi2 = stage::radians(phasePair.value());
        textT.setText(stage::text(model.perioda));
        textF.setText(kit::fixed(2, model.f()));
        textFI.setText(stage::text(phasePair.value()));
        graph.draw();
    }

    Model model;
    kit::Superposition graph{
        *this,
        2,  // controls
        {[this](double t) { return model.y1(t); }, [this] { return model.f(); },
         "y_1 = y_m sin {2 pi t}/{T}"},
        {[this](double t) { return model.y2(t); }, [this] { return model.f(); },
         "y_2 = y_m sin({2 pi t}/{T} + Delta phi)"}};
    stage::Text& textT = graph.addValue(0, 3, "textT", "T", "[s]");
    stage::Text& textF = graph.addValue(1, 3, "textF", "f", "[Hz]");
    stage::Text& textFI = graph.addValue(2, 3, "textFI", "Delta phi", "°");
    kit::Pair periodPair{*this,
                         "1",
                         {.minimum = 10, .maximum = 100, .value = 50, .scale = 10, .step = 0.1},
                         graph.row(0, "T", "[s]"),
                         [this] { kresli(); }};
    kit::Pair phasePair{*this,
                        "2",
                        {.minimum = 0, .maximum = 360, .value = 90},
                        graph.row(1, "Delta phi", "°"),
                        [this] { kresli(); }};
};

const stage::Registration here = stage::simulation<OscillationSum>("kv_skladani_kmitani_1");

}  // namespace
}  // namespace kv_skladani_kmitani_1
