// The date and the time in five steppers, with the weekday, and the button that sets them to now.
// Instants are seconds since 1970, universal time; what is shown is the device's local time.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "common/language_route.h"
#include "stage/controls/button.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/text.h"

namespace kit {

class DateSteppers {
public:
    // In one row: the steppers from the left, the button at the right end.
    DateSteppers(stage::Item& scene, const stage::Rect& row, std::function<void()> stepperChanged);

    void setLanguage(const LanguageRoute&);  // which knows the `weekdayKeys`
    void napisCas(double casRazitko);        // shows this instant
    // The instant that the steppers show. Values out of their range carry into the next larger
    // unit: month 13 is the next year's January, day 0 the last one of the month before.
    double cas() const;

    static constexpr int firstYear = 1902;
    const int lastYear;       // 2037, or next year where that is later
    double earliest() const;  // the first year's first moment

    stage::Button& buttonDnes;  // sets the steppers to now

private:
    void holdDay();  // to the last one of the month

    // Year, month, day, hour, minute.
    stage::Stepper *MCciselnikY, *MCciselnikM, *MCciselnikD, *MCciselnikh, *MCciselnikm;
    stage::Text& denTydnuText;            // the weekday
    std::array<std::string, 7> weekdays;  // Sunday first
};

extern const std::vector<std::string> weekdayKeys;
std::vector<std::string> withWeekdays(std::vector<std::string> keys);  // `keys`, then `weekdayKeys`

double presentTime();
int yearOf(double instant);

// A slider for how fast time runs, on a card.
stage::Slider& addSpeedSlider(stage::Item& scene, const stage::Rect& place, double value);

}  // namespace kit
