// Opens simulations by their keys, and closes them again with all that is theirs.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "stage/device.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace stage {

// The keys of all module files in the app's `lang` folder, in alphabetical order.
std::vector<std::string> installedSimulations();
bool isInstalled(const std::string& key);

// One simulation on the stage, as long as this object exists. Afterwards nothing of it is left: its
// items, handlers, timers and sounds end, then its file is closed. It may end inside a handler of
// the host; the simulation then goes when that handler's event is over.
class Simulation {
public:
    // Makes the scene on top of what is in `parent`, its first state set up.
    Simulation(std::string key, Item& parent);
    ~Simulation();
    Simulation(const Simulation&) = delete;

    Module* scene() const { return module; }            // nullptr: it could not be opened
    const std::string& problem() const { return why; }  // why it could not be opened

    // What a host tells a new simulation: the language first, then the sensors that its key asks
    // for; `centre` is the spirit level's, in g. The stage takes over the simulation's frame rate.
    void start(const std::string& language, Point centre = {});
    // Puts the scene into the middle of a screen, as large as it goes.
    void fit(double width, double height);

private:
    const std::string key;
    Item& parent;
    Item* file = nullptr;  // holds the scene and its file
    Module* module = nullptr;
    std::string why;
    std::optional<Readings> tilt, place;
    const StageSettings before;
};

}  // namespace stage
