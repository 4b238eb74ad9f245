#include "sims/gravitation/common/date_steppers.h"

#include <algorithm>

#include "common/art.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::TextFormat;
namespace palette = stage::palette;

const std::vector<std::string> weekdayKeys{"sunday",   "monday", "tuesday", "wednesday",
                                           "thursday", "friday", "saturday"};

namespace {

const TextFormat tfW{.size = 16, .colour = palette::rule};  // of the weekday

constexpr double leafSize = 51;  // px, as it is drawn here

// A leaf of a calendar, on which one day is marked.
void drawToday(Drawing& art, stage::ButtonState state) {
    const bool isPressed = state == stage::ButtonState::pressed;
    art.fill(isPressed ? palette::ink : palette::accent)
        .roundRect(0, 0, leafSize, leafSize, 10)
        .endFill();
    art.fill(palette::card).roundRect(11, 13, 29, 27, 4).endFill();
    art.fill(palette::halt).roundRect(11, 13, 29, 8, 3).endFill();
    art.line(3, palette::card);
    for (const double x : {18.0, 33.0}) {
        art.moveTo(x, 10);
        art.lineTo(x, 15);
    }
    art.noLine().fill(palette::rule);
    for (int i = 0; i < 8; ++i) {
        if (i != 5) art.rect(15 + 6 * (i % 4), 25 + 7 * (i / 4), 4, 4);
    }
    art.endFill().fill(palette::halt).circle(23, 34, 4).endFill();
}

}  // namespace

std::vector<std::string> withWeekdays(std::vector<std::string> keys) {
    keys.insert(keys.end(), weekdayKeys.begin(), weekdayKeys.end());
    return keys;
}

double presentTime() { return stage::Stage::now().device().now().sinceEpoch / 1000; }

int yearOf(double instant) { return stage::Stage::now().device().moment(instant * 1000).year; }

DateSteppers::DateSteppers(stage::Item& scene, const stage::Rect& row,
                           std::function<void()> stepperChanged)
    : lastYear(std::max(2037, yearOf(presentTime()) + 1)),
      buttonDnes(scene.add<stage::Button>("buttonDnes", "", row.height, row.height)),
      denTydnuText(scene.add<stage::Text>("denTydnuText", "", tfW)) {
    const struct {
        stage::Stepper*& stepper;
        const char* name;
        int lowest, highest, value;
        double width, gap;  // in heights of the row; the gap is the one after the stepper
    } steppers[] = {{MCciselnikY, "MCciselnikY", firstYear, lastYear, 2014, 2.8, 0.16},
                    {MCciselnikM, "MCciselnikM", 0, 13, 12, 2.6, 0.16},
                    {MCciselnikD, "MCciselnikD", 0, 32, 30, 2.6, 0.4},
                    {MCciselnikh, "MCciselnikh", -1, 60, 13, 2.6, 0.3},
                    {MCciselnikm, "MCciselnikm", -1, 60, 18, 2.6, 0.3}};
    const double height = row.height;
    double x = row.x;
    for (const auto& s : steppers) {
        s.stepper = &scene.add<stage::Stepper>(s.name, s.width * height, height);
        s.stepper->setFormat({.size = 16});
        s.stepper->setRange(s.lowest, s.highest, 1, s.value);
        s.stepper->onChange = [stepperChanged](double) { stepperChanged(); };
        s.stepper->moveTo(x, row.y);
        x += (s.width + s.gap) * height;
    }
    for (stage::Stepper* stepper : {MCciselnikY, MCciselnikM}) {
        stepper->onChange = [this, stepperChanged](double) {
            holdDay();
            stepperChanged();
        };
    }
    // A colon tells that the two steppers around it are the hour and the minute.
    Drawing& colon = scene.add("colon").art;
    colon.fill(palette::card);
    for (const double y : {0.36, 0.64}) {
        colon.circle(MCciselnikm->x - 0.15 * height, row.y + y * height, 0.06 * height);
    }
    colon.endFill();
    denTydnuText.moveTo(x, row.y + height / 2 - 9);
    buttonDnes.moveTo(row.right() - height, row.y);
    buttonDnes.setLook([height](Drawing& art, stage::ButtonState state) {
        Drawing leaf;
        drawToday(leaf, state);
        art.add(leaf, {height / leafSize, 0, 0, height / leafSize, 0, 0});
    });
}

void DateSteppers::setLanguage(const LanguageRoute& language) {
    for (std::size_t i = 0; i < weekdays.size(); ++i) weekdays[i] = language[weekdayKeys[i]];
}

void DateSteppers::napisCas(double casRazitko) {
    constexpr double halfMinute = 30;  // s: it is shown to the nearest minute
    const stage::Moment m = stage::Stage::now().device().moment((casRazitko + halfMinute) * 1000);
    const auto show = [](stage::Stepper& stepper, double value) {
        if (stepper.value() != value) stepper.setValue(value);
    };
    show(*MCciselnikY, m.year);
    show(*MCciselnikM, m.month);
    show(*MCciselnikD, m.day);
    show(*MCciselnikh, m.hour);
    show(*MCciselnikm, m.minute);
    denTydnuText.setText(weekdays[m.weekday]);
}

// From 31 January the next month is February, not March.
void DateSteppers::holdDay() {
    stage::Device& device = stage::Stage::now().device();
    const double lastDay =
        device.moment(device.instant(int(MCciselnikY->value()), int(MCciselnikM->value()) + 1, 0))
            .day;
    if (MCciselnikD->value() > lastDay) MCciselnikD->setValue(lastDay);
}

double DateSteppers::cas() const {
    const auto number = [](const stage::Stepper* stepper) { return int(stepper->value()); };
    return stage::Stage::now().device().instant(number(MCciselnikY), number(MCciselnikM),
                                                number(MCciselnikD), number(MCciselnikh),
                                                number(MCciselnikm)) /
           1000;
}

double DateSteppers::earliest() const {
    return stage::Stage::now().device().instant(firstYear, 1, 1) / 1000;
}

stage::Slider& addSpeedSlider(stage::Item& scene, const stage::Rect& place, double value) {
    constexpr double margin = 72;  // px: room for a sign at each end
    const double middleY = place.height / 2;
    stage::Item& panel = scene.add("speed");
    panel.moveTo(place.x, place.y);
    card(panel.art, {0, 0, place.width, place.height});
    // Slow and fast, as a player shows them.
    const auto arrows = [&](double x, int count) {
        panel.art.fill(palette::softInk);
        for (int i = 0; i < count; ++i) {
            const double left = x + 11 * i;
            panel.art.polygon({{left, middleY - 8}, {left + 11, middleY}, {left, middleY + 8}});
        }
        panel.art.endFill();
    };
    arrows(16, 1);
    arrows(place.width - 49, 3);

    auto& slider = scene.add<stage::Slider>("MCscroll", place.width - 2 * margin);
    slider.moveTo(place.x + margin, place.y + middleY - 3);  // its track is 6 px high
    slider.setRange(0, 100, value);
    slider.live = false;
    return slider;
}

}  // namespace kit
