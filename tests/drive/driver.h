// Plays a simulation or the whole app from a script, in exact frames and without a display, and
// does what a finger does. The language stands in CONTRIBUTING.md.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "shell/host.h"
#include "stage/loader.h"
#include "stage/paint/picture.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

namespace drive {

struct Opening {
    std::string key;  // of a simulation, or "host"
    std::string language = "en";
    int width = 1280, height = 800;
    bool film = false;  // watched from its first frame; else from its first state that lasts
    int threads = 0;    // that paint; 0: as many as the machine has
    stage::SimulatedDevice::Settings device;
};

// A stage with a simulation, or the app, on it.
class World {
public:
    explicit World(const Opening&);  // throws std::runtime_error where nothing could be opened
    ~World();

    void frame();  // one tick
    const stage::Pixels& picture();

    stage::Item& scene();  // the simulation's, or the app's whole screen
    // By its path in the scene; in the app, also in the simulation that runs there. None: nullptr.
    stage::Item* find(const std::string& path);

    stage::SimulatedDevice& device;  // the stage's
    stage::Stage stage;

private:
    explicit World(std::unique_ptr<stage::SimulatedDevice>, const Opening&);

    std::unique_ptr<stage::Simulation> simulation;
    std::unique_ptr<shell::Host> host;
    stage::Painter painter;
    stage::Pixels screen;
};

std::vector<std::string> installedKeys();  // of all simulations
std::size_t hashOf(const stage::Pixels&);

// What the app stores while a script runs.
struct Storage {
    Storage();
    ~Storage();
    Storage(const Storage&) = delete;
    void empty() const;
    std::string preferences() const { return folder + "preference/preference.xml"; }
    std::string folder;
};

struct Part {
    int x, y, width, height;  // px of the whole picture
};

class Driver {
public:
    ~Driver();
    // Runs one line. Throws std::runtime_error where it can't be carried out, and where an `expect`
    // finds something else.
    void run(const std::string& line);
    World& opened();  // throws where nothing is open
    bool isOpen() const { return world != nullptr; }
    int threads = 0;           // that paint what is opened; 0: as many as the machine has
    std::optional<Part> part;  // that the icon is to show

private:
    using Words = std::vector<std::string>;
    void open(const Words&);
    void close();
    void shot(const std::string& file);
    void pressOn(const Words&);
    void drag(const Words&);
    void enter(const Words&);
    void expect(const Words&, const std::string& line);

    stage::Item& item(const std::string& path);
    std::string value(const std::string& path);  // of an item's property, as text
    stage::Point toScreen(stage::Point scene) { return opened().scene().toScreen(scene); }

    const Storage storage;
    std::string document;  // the file that stands for the app's preferences, where one was named
    std::unique_ptr<World> world;
};

// Runs a whole script, tells each line that fails, with its place, and throws in the end if there
// were any.
void runScript(const std::string& file);

}  // namespace drive
