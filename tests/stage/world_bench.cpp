// What a tick, a move of the finger and a new order of its films cost on a full scene: 2,000 items,
// 500 of them playing films.
#include <benchmark/benchmark.h>

#include "stage/module.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace {

using namespace stage;

class FullScene {
public:
    FullScene() {
        scene.art.fill(0xFFFFFF).rect(0, 0, 960, 600).endFill();
        for (int i = 0; i < 500; ++i) {
            Film& film = scene.add<Film>("film" + std::to_string(i), 12);
            film.moveTo(37 * i % 960, 53 * i % 600);
            Item& marker = film.add("marker");
            film.pose([&marker](int frame) { marker.rotation = 30 * frame; });
            film.rule(6, [this] { ++halves; });
            for (Item* part : {&marker, &film.add("ring"), &film.add("shade")})
                part->art.fill(0x808080).circle(0, 0, 8).endFill();
        }
        every.start();
    }

    Stage world{std::make_unique<SimulatedDevice>()};
    Module& scene = world.root().add<Module>("scene", SceneSize{960, 600});
    int halves = 0;
    // Finds each film by its name, as a simulation does that composes names.
    EveryFrame every{scene, [this] {
                         for (int i = 0; i < 500; ++i)
                             scene.child("film" + std::to_string(i))->alpha = 0.5;
                     }};
};

void tick(benchmark::State& state) {
    FullScene full;
    for (auto _ : state) full.world.tick();
}

void moveFinger(benchmark::State& state) {
    FullScene full;
    if (state.range(0) != 0) {  // every film is a handle of its own
        full.scene.onMove = [](const Touch&) {};
        for (int i = 0; i < 500; ++i) full.scene.child(i).onPress = [](const Touch&) {};
    }
    double x = 0;
    for (auto _ : state) full.world.move({x = std::fmod(x + 7, 960), 300});
}

void setOrder(benchmark::State& state) {
    FullScene full;
    std::vector<Item*> films;
    for (int i = 0; i < 500; ++i) films.push_back(&full.scene.child(i));
    for (auto _ : state) {
        std::rotate(films.begin(), films.begin() + 77, films.end());
        full.scene.setOrder(films);
    }
}

BENCHMARK(tick)->Unit(benchmark::kMillisecond);
BENCHMARK(moveFinger)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);
BENCHMARK(setOrder)->Unit(benchmark::kMillisecond);

}  // namespace
