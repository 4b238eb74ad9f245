#include <stdexcept>
#include <string_view>

#include "stage/module.h"
#include "stage/palette.h"
#include "tests/drive/driver.h"

namespace drive {

namespace {

constexpr int longestPassing = 240;  // ticks that the states before the first lasting one may take

std::unique_ptr<stage::SimulatedDevice> deviceFor(const Opening& opening) {
    return std::make_unique<stage::SimulatedDevice>(opening.device);
}

// A portrait copy holds the scene that scripts mean, turned.
stage::Module& sceneIn(stage::Module& module) {
    auto* turned = module.count() == 1 ? dynamic_cast<stage::Module*>(&module.child(0)) : nullptr;
    return turned ? *turned : module;
}

}  // namespace

World::World(const Opening& opening) : World(deviceFor(opening), opening) {}

World::World(std::unique_ptr<stage::SimulatedDevice> simulated, const Opening& opening)
    : device(*simulated), stage(std::move(simulated)), painter(opening.threads) {
    stage.width = opening.width;
    stage.height = opening.height;
    stage.background = stage::palette::paper;  // as in the app
    if (opening.key == "host") {
        host = std::make_unique<shell::Host>();
        return;
    }
    simulation = std::make_unique<stage::Simulation>(opening.key, stage.root());
    if (!simulation->scene()) throw std::runtime_error(simulation->problem());
    simulation->start(opening.language);
    simulation->fit(stage.width, stage.height);
    if (opening.film) return;
    for (int i = 0; i < longestPassing && sceneIn(*simulation->scene()).isPlaying(); ++i) frame();
}

World::~World() = default;

stage::Item& World::scene() {
    return simulation ? static_cast<stage::Item&>(sceneIn(*simulation->scene())) : stage.root();
}

stage::Item* World::find(const std::string& path) {
    if (stage::Item* found = scene().find(path)) return found;
    return host && host->module() ? sceneIn(*host->module()).find(path) : nullptr;
}

void World::frame() {
    device.advance(1000 / stage.framesPerSecond);
    stage.tick();
}

const stage::Pixels& World::picture() {
    if (screen.width() == 0) screen = stage::Pixels(int(stage.width), int(stage.height));
    painter.paint(stage.picture(), screen, 0xFF000000 | stage.background);
    return screen;
}

std::vector<std::string> installedKeys() {
    World empty({.key = "host"});
    return stage::installedSimulations();
}

std::size_t hashOf(const stage::Pixels& picture) {
    const std::string_view bytes(reinterpret_cast<const char*>(picture.row(0)),
                                 sizeof(std::uint32_t) * picture.width() * picture.height());
    return std::hash<std::string_view>()(bytes);
}

}  // namespace drive
