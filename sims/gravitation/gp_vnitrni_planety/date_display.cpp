#include "sims/gravitation/gp_vnitrni_planety/date_display.h"

#include <cmath>

#include "common/art.h"
#include "sims/gravitation/common/date_steppers.h"
#include "stage/device.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/upper_case.h"

namespace gp_vnitrni_planety {

using stage::Point;
using stage::Text;
using stage::TextFormat;

namespace {

constexpr stage::Rect deviceBox{424, 8, 186, 140};
constexpr stage::Colour litColour = kit::litRed;

struct Group {  // digits side by side
    int digits;
    double x, y;           // px in the device
    double height, pitch;  // px: a digit's height, and from one to the next
};
constexpr Group groups[] = {{4, 12, 12, 28, 18},    // year
                            {2, 95, 12, 28, 18},    // month
                            {2, 142, 12, 28, 18},   // day
                            {2, 38, 54, 42, 28},    // hour
                            {2, 104, 54, 42, 28}};  // minute

// The characters of a text, each as UTF-8 writes it.
std::vector<std::string> charactersOf(const std::string& text) {
    std::vector<std::string> characters;
    for (const char byte : text) {
        if ((byte & 0xC0) != 0x80) characters.emplace_back();
        characters.back() += byte;
    }
    return characters;
}

}  // namespace

DateDisplay::DateDisplay(stage::Film& scene, int frame) {
    stage::Item& device = scene.add("date");
    scene.hold(device, frame, frame);
    device.moveTo(deviceBox.x, deviceBox.y);
    kit::plate(device.art, {0, 0, deviceBox.width, deviceBox.height}, 10, 0x4A5A6B);
    device.art.fill(kit::displayBlack);
    device.art.roundRect(5, 5, deviceBox.width - 10, deviceBox.height - 10, 6).endFill();

    std::size_t n = 0;
    for (const Group& group : groups) {
        for (int i = 0; i < group.digits; ++i) {
            const std::string name = "MCsegment_" + std::to_string(n + 1);
            auto& digit = scene.add<kit::SegmentDigit>(name, group.height);
            digit.moveTo(deviceBox.x + group.x + i * group.pitch, deviceBox.y + group.y);
            scene.hold(digit, frame, frame);
            segments[n++] = &digit;
        }
    }
    // Marks between the groups: a dash in the date, a colon in the time.
    device.art.line(3, litColour);
    for (const double x : {84.0, 131.0}) {
        device.art.moveTo(x, 26);
        device.art.lineTo(x + 5, 26);
    }
    device.art.noLine().fill(litColour);
    for (const double y : {66.0, 84.0}) device.art.circle(95, y, 2.5);
    device.art.endFill();

    for (std::size_t i = 0; i < cells; ++i) {
        const TextFormat format{
            .size = 15, .colour = litColour, .bold = true, .align = TextFormat::centre};
        DenTydne[i] = &scene.add<Text>("DenTydne" + std::to_string(i), " ", format);
        DenTydne[i]->moveTo(deviceBox.x + 14 + 12.7 * double(i), deviceBox.y + 108);
        scene.hold(*DenTydne[i], frame, frame);
    }
}

void DateDisplay::setLanguage(const kit::LanguageRoute& language) {
    for (std::size_t i = 0; i < dnyTydne.size(); ++i)
        dnyTydne[i] =
            charactersOf(stage::upperCase(language[kit::weekdayKeys[i]], language.code()));
}

void DateDisplay::napisCas(double casRazitko) {
    const double minute = std::floor((std::floor(casRazitko) + 30) / 60) * 60;  // the nearest one
    const stage::Moment m = stage::Stage::now().device().moment(minute * 1000);
    char digits[16];
    std::snprintf(digits, sizeof digits, "%04d%02d%02d%02d%02d", m.year % 10000, m.month, m.day,
                  m.hour, m.minute);
    for (std::size_t i = 0; i < segments.size(); ++i) segments[i]->show(digits[i]);

    const std::vector<std::string>& day = dnyTydne[m.weekday];
    const std::size_t empty = cells - std::min(day.size(), cells);
    for (std::size_t i = 0; i < cells; ++i) DenTydne[i]->setText(i < empty ? " " : day[i - empty]);
}

}  // namespace gp_vnitrni_planety
