#include "stage/loader.h"

#ifndef _WIN32
#include <dlfcn.h>
#endif

#include <algorithm>
#include <filesystem>

#include "stage/stage.h"

namespace stage {

namespace fs = std::filesystem;

namespace {

#ifdef _WIN32  // there one program carries everything, and no module file is ever opened
constexpr int RTLD_NOW = 0, RTLD_LOCAL = 0;
void* dlopen(const char*, int) { return nullptr; }
const char* dlerror() { return ""; }
void dlclose(void*) {}
#endif

constexpr const char* extension = ".so";  // of a module file, on a Mac too

std::string folder() { return Stage::now().device().installFolder() + "lang/"; }

bool isKey(const std::string& text) {
    return !text.empty() && std::all_of(text.begin(), text.end(), [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
               c == '_';
    });
}

std::string path(const std::string& key) { return folder() + key + extension; }

bool hasFile(const std::string& key) {
    std::error_code none;
    return fs::is_regular_file(path(key), none);
}

// Holds a scene and the file with its code, which goes last.
class ModuleFile : public Item {
public:
    ~ModuleFile() override {
        while (count() > 0) take(child(count() - 1));
        if (opened) dlclose(opened);
    }

    // Finds the function that makes the simulation. None: nullptr, and the reason in `why`.
    Registration::Make open(const std::string& key, std::string& why) {
        if (!isInstalled(key)) {
            why = "The simulation " + key + " is not installed.";
            return nullptr;
        }
        // Opened even if the key is known: an old scene that made it known may be on its way out.
        if (hasFile(key)) {
            opened = dlopen(path(key).c_str(), RTLD_NOW | RTLD_LOCAL);
            if (!opened) {
                why = "The simulation " + key + " can't be opened: " + dlerror();
                return nullptr;
            }
        }
        const auto make = Registration::find(key);
        if (!make) why = "The file of " + key + " holds no simulation of that name.";
        return make;
    }

private:
    void* opened = nullptr;
};

}  // namespace

std::vector<std::string> installedSimulations() {
    std::vector<std::string> keys;
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(folder(), none)) {
        if (entry.path().extension() == extension) keys.push_back(entry.path().stem().string());
    }
    std::sort(keys.begin(), keys.end());
    return keys;
}

bool isInstalled(const std::string& key) {
    return isKey(key) && (hasFile(key) || Registration::find(key));
}

Simulation::Simulation(std::string given, Item& parent)
    : key(std::move(given)), parent(parent), before(Stage::now()) {
    Stage::now().run([&] {
        auto& holder = parent.add<ModuleFile>("");
        file = &holder;
        const auto make = holder.open(key, why);
        if (!make) return;
        try {
            module = static_cast<Module*>(&holder.put(make(), key));
        } catch (const std::exception& error) {
            why = "The simulation " + key + " can't start: " + error.what();
        }
    });
    if (!module) parent.remove(*std::exchange(file, nullptr));
}

Simulation::~Simulation() {
    if (file) parent.remove(*file);
    static_cast<StageSettings&>(Stage::now()) = before;
}

void Simulation::start(const std::string& language, Point centre) {
    Stage& stage = Stage::now();
    const auto asks = [this](const char* sensor) { return key.find(sensor) != key.npos; };
    stage.run([&] { module->vyberJazyk(language); });
    if (stage.device().hasAccelerometer() && asks("_accel")) {
        tilt.emplace([this](const Acceleration& a) { module->akcelerator(a.x, a.y, a.z, a.time); });
        if (asks("mech_vodovaha_accel"))
            stage.run([&] { module->nastavStred(centre.x, centre.y); });
    }
    if (stage.device().hasPosition() && asks("_geol")) {
        place.emplace([this](const Whereabouts& w) {
            module->geolokace(w.latitude, w.longitude, w.altitude, w.accuracy, w.verticalAccuracy,
                              w.speed, w.time);
        });
    }
    stage.framesPerSecond = std::max(std::floor(module->size.framesPerSecond), 1.0);
}

void Simulation::fit(double width, double height) {
    const double scale = std::min(width / module->size.width, height / module->size.height);
    module->setScale(scale);
    module->moveTo((width - scale * module->size.width) / 2,
                   (height - scale * module->size.height) / 2);
}

}  // namespace stage
