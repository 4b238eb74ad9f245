// Everything a simulation learns of the world outside: clock, chance, sensors, system.
// A test puts its own in place.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace stage {

struct Moment {
    int year, month, day;  // month and day from 1
    int hour, minute, second, millisecond;
    int weekday;        // 0 Sunday
    double sinceEpoch;  // ms since 1970-01-01 00:00 universal time
};

struct Facts {
    std::string system;  // begins with "Win", "Mac", "Linux", "Android", "iOS"
    std::string processor, language, runtime, manufacturer;
    double density = 96;           // px per inch
    double width = 0, height = 0;  // of the screen, in its own pixels
};

// What an accelerometer measures: at rest 1 g, pointing up.
struct Acceleration {
    double x, y, z;  // g, along the screen as one sees it: to the right, up, toward the viewer
    double time;     // ms since the app's start
};
// From the device's own axes to those of the screen as one sees it. The device is held turned by so
// many quarters against the clock: 1 with its top to the left, 3 with its top to the right.
Acceleration asSeen(Acceleration sensed, int quarters);

struct Whereabouts {
    double latitude, longitude;                 // degrees
    double altitude = 0;                        // m
    double accuracy = 0, verticalAccuracy = 0;  // m
    double speed = 0;                           // m/s
    double time = 0;                            // ms since the app's start
};

using Samples = std::vector<float>;  // what the microphone heard, -1..1, 44,100 a second

enum class Sensor { accelerometer, position, microphone };
class Mixer;
class Readings;

class Device {
public:
    Device();
    virtual ~Device();

    virtual double milliseconds() = 0;  // since the app's start
    virtual Moment now() = 0;
    // From ms since 1970 to the local date and time, and back. Numbers out of their range carry
    // into the next larger one.
    virtual Moment moment(double sinceEpoch);
    double instant(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    virtual double random() = 0;  // in [0, 1)
    virtual bool hasAccelerometer() = 0;
    virtual bool hasPosition() = 0;
    virtual bool hasMicrophone() { return false; }
    virtual int quarters() { return 0; }  // by how many it is held turned: see asSeen()
    Mixer& mixer() { return *sounds; }
    virtual void startSound() {}  // something begins to sound
    virtual Facts facts() = 0;
    virtual void openAddress(const std::string& url) = 0;  // http and https only
    virtual std::string installFolder() = 0;               // ends in "/"
    virtual std::string storageFolder() = 0;               // ends in "/"

protected:
    // Hands a reading to all who listen, each as a handler of the stage.
    template <class Reading>
    void tell(const Reading&);
    // A sensor runs while somebody listens to it.
    virtual void turn(Sensor, bool /*on*/) {}
    bool isHeard(Sensor) const;

private:
    friend class Readings;
    std::vector<Readings*> listening;
    std::unique_ptr<Mixer> sounds;
};

// Listens to a sensor as long as this object exists: to the one whose readings the work takes. On a
// device without that sensor the work never runs.
class Readings {
public:
    // In the order of `Sensor`: the index says which one it is.
    using Work =
        std::variant<std::function<void(const Acceleration&)>,
                     std::function<void(const Whereabouts&)>, std::function<void(const Samples&)>>;
    explicit Readings(Work);
    ~Readings();
    Readings(const Readings&) = delete;

private:
    friend class Device;
    Sensor sensor() const { return Sensor(work.index()); }
    Work work;
};

// Both ask the running stage's device.
double random();
double milliseconds();

bool isWebAddress(const std::string& url);  // no other address is ever opened

std::unique_ptr<Device> realDevice();

}  // namespace stage
