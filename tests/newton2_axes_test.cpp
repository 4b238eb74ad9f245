#include "sims/mechanics/mech_newton2/axes.h"

#include <gtest/gtest.h>

#include "stage/simulated_device.h"
#include "stage/stage.h"

using namespace mech_newton2;

namespace {

// The first, the second and the last number of an axis, and their count.
std::string numbers(const stage::Item& scene, const std::string& axis) {
    const auto text = [&](int i) {
        const auto* item = scene.find(axis + std::to_string(i) + ".cislo");
        return item ? dynamic_cast<const stage::Text&>(*item).text() : std::string();
    };
    int count = 0;
    while (!text(count + 1).empty()) ++count;
    if (count == 0) return "none";
    return text(1) + " " + text(2) + " .. " + text(count) + " (" + std::to_string(count) + ")";
}

}  // namespace

TEST(Newton2Axes, AreNumberedByTheLeadingDigitOfTheirRange) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    auto& scene = stage.root().add("scene");
    Axes axes(scene, {0, 0}, 300, 400);
    const struct {
        double range;
        const char *time, *value;
    } cases[] = {{0.05, "0.02 0.04 .. 0.04 (2)", "0.02 0.04 .. 0.04 (2)"},
                 {0.5, "0.1 0.2 .. 0.5 (5)", "0.1 0.2 .. 0.5 (5)"},
                 {0.91, "0.1 0.2 .. 0.9 (9)", "0.1 0.2 .. 0.9 (9)"},
                 {1, "0.2 0.4 .. 1.0 (5)", "0.2 0.4 .. 1.0 (5)"},
                 {1.2, "0.2 0.4 .. 1.2 (6)", "0.2 0.4 .. 1.2 (6)"},
                 {2.94, "0.2 0.4 .. 2.8 (14)", "0.2 0.4 .. 2.8 (14)"},
                 {3.33, "0.2 0.4 .. 3.2 (16)", "1.0 2.0 .. 3.0 (3)"},
                 {5, "1.0 2.0 .. 5.0 (5)", "1.0 2.0 .. 5.0 (5)"},
                 {10, "2.0 4.0 .. 10.0 (5)", "2 4 .. 10 (5)"},
                 {11.3, "2.0 4.0 .. 10.0 (5)", "2 4 .. 10 (5)"},
                 {-1, "none", "none"},
                 {NAN, "none", "none"}};
    for (const auto& [range, time, value] : cases) {
        axes.zrusCas();
        axes.zrusY();
        axes.nakresliCas(range, 0);
        axes.nakresliY(range, 0, 0);
        EXPECT_EQ(numbers(scene, "cisloX"), time) << range;
        EXPECT_EQ(numbers(scene, "cisloY"), value) << range;
    }
}
