#include "stage/simulated_device.h"

#include <dlfcn.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <stdexcept>
#include <utility>

#include "stage/geometry.h"
#include "stage/mixer.h"

namespace stage {

namespace fs = std::filesystem;

namespace {

std::string newFolder() {
    std::string path = (fs::temp_directory_path() / "kabinet-XXXXXX").string();
    if (!mkdtemp(path.data())) throw std::runtime_error("no folder can be made in " + path);
    return path + "/";
}

void setZone(const std::string& zone) {
    if (zone != "UTC" && !fs::is_regular_file("/usr/share/zoneinfo/" + zone)) {
        throw std::invalid_argument("no time zone: " + zone);
    }
    setenv("TZ", zone.c_str(), 1);
    tzset();
}

}  // namespace

std::string libraryFolder() {
    Dl_info library{};
    dladdr(reinterpret_cast<const void*>(&libraryFolder), &library);
    return fs::absolute(library.dli_fname).parent_path().string() + "/";
}

SimulatedDevice::SimulatedDevice(Settings wanted)
    : settings(std::move(wanted)), chance(settings.seed) {
    setZone(settings.zone);
    int year, month, day, hour, minute, second, end = 0;
    const std::string& time = settings.time;
    const int read = std::sscanf(time.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d%n", &year, &month, &day,
                                 &hour, &minute, &second, &end);
    if (read != 6 || end != int(time.size())) throw std::invalid_argument("no time: " + time);
    start = instant(year, month, day, hour, minute, second);
    given.system = settings.system;

    if (settings.installFolder.empty()) settings.installFolder = libraryFolder();
    if (settings.storageFolder.empty()) {
        settings.storageFolder = newFolder();
        ownsStorage = true;
    }
}

SimulatedDevice::~SimulatedDevice() {
    std::error_code ignored;
    if (ownsStorage) fs::remove_all(settings.storageFolder, ignored);
}

void SimulatedDevice::advance(double milliseconds) {
    passed += milliseconds;
    listen();
    if (std::exchange(newAccelerometer, false)) tellAcceleration();
    if (std::exchange(newPosition, false)) tellPosition();
    if (microphoneOn && hum > 0) tellHum(int(lastHeard.size()));
}

void SimulatedDevice::tellHum(int samples) {
    constexpr double halfWave = 50;  // samples
    Samples heard;
    for (int i = 0; i < samples; ++i) heard.push_back(float(hum * std::sin(i / halfWave * pi)));
    tell(heard);
}

void SimulatedDevice::listen() {
    constexpr int most = 1024;  // frames at once: fewer than computed sounds keep ready
    const double until = std::floor(passed / 1000 * soundRate);
    lastHeard.resize(std::size_t(until - soundUntil));
    soundUntil = until;
    for (std::size_t i = 0; i < lastHeard.size(); i += most) {
        mixer().compute();
        mixer().mix(&lastHeard[i], int(std::min<std::size_t>(most, lastHeard.size() - i)));
    }
}

void SimulatedDevice::accelerate(double x, double y, double z) {
    settings.acceleration = {x, y, z};
    newAccelerometer = false;
    tellAcceleration();
}

void SimulatedDevice::locate(double latitude, double longitude) {
    settings.position = {latitude, longitude};
    newPosition = false;
    tellPosition();
}

void SimulatedDevice::tellAcceleration() {
    const auto [x, y, z] = *settings.acceleration;
    tell(Acceleration{x, y, z, passed});
}

void SimulatedDevice::tellPosition() {
    const auto [latitude, longitude] = *settings.position;
    Whereabouts place{latitude, longitude};
    place.time = passed;
    tell(place);
}

void SimulatedDevice::turn(Sensor sensor, bool on) {
    if (sensor == Sensor::accelerometer) newAccelerometer = on && hasAccelerometer();
    if (sensor == Sensor::position) newPosition = on && hasPosition();
    if (sensor == Sensor::microphone) microphoneOn = on;
}

// The 53 bits that a double holds.
double SimulatedDevice::random() { return double(chance() >> 11) * 0x1p-53; }

void SimulatedDevice::openAddress(const std::string& url) {
    if (isWebAddress(url)) opened.push_back(url);
}

}  // namespace stage
