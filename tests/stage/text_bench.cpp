// What texts cost that change at every tick.
#include <benchmark/benchmark.h>

#include "stage/simulated_device.h"
#include "stage/stage.h"
#include "stage/text.h"

using namespace stage;

static void twentyReadouts(benchmark::State& state) {
    Stage world(std::make_unique<SimulatedDevice>());
    std::vector<Text*> readouts;
    for (int i = 0; i < 20; ++i)
        readouts.push_back(&world.root().add<Text>("", "", TextFormat{.size = 14}));
    int value = 0;
    for (auto _ : state) {
        value = (value + 1) % 90;
        for (Text* readout : readouts) readout->setText("12." + std::to_string(10 + value) + " s");
    }
}
BENCHMARK(twentyReadouts)->Unit(benchmark::kMicrosecond);
