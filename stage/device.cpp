#include "stage/device.h"

#include <algorithm>
#include <cmath>
#include <ctime>

#include "stage/mixer.h"
#include "stage/stage.h"

namespace stage {

bool isWebAddress(const std::string& url) {
    return url.starts_with("http://") || url.starts_with("https://");
}

// --- The calendar

// Windows knows no time before 1970. After 400 years, which are 146,097 days, the calendar is the
// same again, weekdays too.
#ifdef _WIN32
constexpr int yearsAhead = 400;
#else
constexpr int yearsAhead = 0;
#endif
constexpr double secondsAhead = yearsAhead / 400 * 146097.0 * 86400;

Moment Device::moment(double sinceEpoch) {
    if (!std::isfinite(sinceEpoch)) sinceEpoch = 0;
    const double seconds = std::floor(sinceEpoch / 1000);
    const auto whole = std::time_t(seconds + secondsAhead);
    std::tm local{};
    if (const std::tm* known = std::localtime(&whole)) local = *known;
    return {local.tm_year + 1900 - yearsAhead,
            local.tm_mon + 1,
            local.tm_mday,
            local.tm_hour,
            local.tm_min,
            local.tm_sec,
            int(sinceEpoch - seconds * 1000),
            local.tm_wday,
            sinceEpoch};
}

double Device::instant(int year, int month, int day, int hour, int minute, int second) {
    std::tm local{};
    local.tm_year = year - 1900 + yearsAhead;
    local.tm_mon = month - 1;
    local.tm_mday = day;
    local.tm_hour = hour;
    local.tm_min = minute;
    local.tm_sec = second;
    local.tm_isdst = -1;  // the calendar knows whether it is summer time
    return (double(std::mktime(&local)) - secondsAhead) * 1000;
}

// --- Sensors

Acceleration asSeen(Acceleration a, int quarters) {
    for (; quarters > 0; --quarters) a = {-a.y, a.x, a.z, a.time};  // up becomes left
    return a;
}

Device::Device() : sounds(std::make_unique<Mixer>()) {}
Device::~Device() = default;

bool Device::isHeard(Sensor sensor) const {
    return std::any_of(listening.begin(), listening.end(),
                       [sensor](const Readings* one) { return one->sensor() == sensor; });
}

template <class Reading>
void Device::tell(const Reading& reading) {
    for (Readings* one : std::vector(listening)) {
        // One listener's work may have ended another.
        if (std::find(listening.begin(), listening.end(), one) == listening.end()) continue;
        const auto* work = std::get_if<std::function<void(const Reading&)>>(&one->work);
        if (!work) continue;
        Stage::now().run([&] {
            const auto kept = *work;  // a copy: the work may end its own listener
            kept(reading);
        });
    }
}

template void Device::tell(const Acceleration&);
template void Device::tell(const Whereabouts&);
template void Device::tell(const Samples&);

Readings::Readings(Work given) : work(std::move(given)) {
    Device& device = Stage::now().device();
    const bool first = !device.isHeard(sensor());
    device.listening.push_back(this);
    if (first) device.turn(sensor(), true);
}

Readings::~Readings() {
    Device& device = Stage::now().device();
    std::erase(device.listening, this);
    if (!device.isHeard(sensor())) device.turn(sensor(), false);
}

}  // namespace stage
