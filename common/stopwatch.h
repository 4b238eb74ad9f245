// A stopwatch in any size. Its readings are the texts `Tminuty`, `Tsekundy` and `Tmilisekundy`
// (tenths), which scripts read; what one sees are lit digits.
#pragma once

#include "stage/text.h"

namespace kit {

struct ClockTime {
    int minutes, seconds, tenths;
};
// The seconds cut, the tenths rounded from cut hundredths; 9 tenths stay until the second is full.
ClockTime cutTime(double seconds);
// Of a time in whole tenths of a second. Hours are left out.
ClockTime wholeTenths(int tenths);

class Stopwatch {
public:
    enum Form { seconds, minutes };  // "7.3 s", "01:07.3"
    // `height`: of its case, px.
    Stopwatch(stage::Item& parent, const std::string& name, stage::Point leftTop, double height,
              Form = seconds);
    void show(const ClockTime&);
    static double width(double height, Form = seconds);  // of its case, px

    stage::Item& item;

private:
    const double height;
    const Form form;
    stage::Item& digits;
    stage::Text *Tminuty = nullptr, *Tsekundy, *Tmilisekundy;
};

}  // namespace kit
