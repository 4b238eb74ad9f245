// A device for tests and the driver: its clock moves only when it is told to, chance follows a
// seed, sensors exist where a test says so, and files go to a folder of its own.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "stage/device.h"
#include "stage/sound.h"

namespace stage {

// Where the stage's own library stands, which is the app's folder. Ends in "/".
std::string libraryFolder();

class SimulatedDevice : public Device {
public:
    struct Settings {
        std::uint64_t seed = 1;
        std::string time = "2026-03-14T15:09:00";  // by the clock of the zone
        std::string zone = "UTC";                  // a name of the time zone database
        std::string system = "Linux";
        // The first reading of each sensor; without one the device has no such sensor.
        std::optional<std::array<double, 3>> acceleration;  // x, y, z in g
        std::optional<std::array<double, 2>> position;      // latitude, longitude in degrees
        bool microphone = false;
        std::string installFolder;  // "": the folder that the stage's own library stands in
        std::string storageFolder;  // "": a new one, which goes with the device
    };

    // Throws std::invalid_argument for an invalid time or zone.
    explicit SimulatedDevice(Settings);
    SimulatedDevice() : SimulatedDevice(Settings{}) {}
    ~SimulatedDevice() override;

    // A frame's time passes, and what sounds goes on. A sensor that was turned on since the last
    // frame gives its first reading.
    void advance(double milliseconds);
    const std::vector<SoundFrame>& heard() const { return lastHeard; }  // during the last advance()
    void seed(std::uint64_t value) { chance.seed(value); }
    // One reading; the sensor exists from here on.
    void accelerate(double x, double y, double z);
    void locate(double latitude, double longitude);
    void speak(const Samples& samples) { tell(samples); }  // into the microphone

    double hum = 0;  // loudness, 0..1, of the tone that the microphone hears in every frame

    std::vector<std::string> opened;  // addresses, in order
    Facts given{"Linux", "x86", "en", "1.0", "Kabinet", 96, 1280, 800};

    double milliseconds() override { return passed; }
    Moment now() override { return moment(start + passed); }
    double random() override;
    bool hasAccelerometer() override { return settings.acceleration.has_value(); }
    bool hasPosition() override { return settings.position.has_value(); }
    bool hasMicrophone() override { return settings.microphone; }
    Facts facts() override { return given; }
    void openAddress(const std::string& url) override;
    std::string installFolder() override { return settings.installFolder; }
    std::string storageFolder() override { return settings.storageFolder; }

protected:
    void turn(Sensor, bool on) override;

private:
    void tellAcceleration();
    void tellPosition();
    void listen();
    void tellHum(int samples);

    Settings settings;
    double start = 0;   // ms since 1970
    double passed = 0;  // ms
    std::mt19937_64 chance;
    std::vector<SoundFrame> lastHeard;
    double soundUntil = 0;  // frames heard since the start
    bool ownsStorage = false;
    bool newAccelerometer = false, newPosition = false;  // turned on, not read yet
    bool microphoneOn = false;
};

}  // namespace stage
