// The speed of what drives: an arrow with its numbers, above the slider that sets it.
#pragma once

#include "stage/controls/slider.h"
#include "stage/text.h"

namespace kv_doppler {

class SpeedArrow {
    // From bottom to top.
    stage::Item& MCrychlost;
    stage::Item& fixedThumb = MCrychlost.add("fixedThumb");
    stage::Item& MCcara = MCrychlost.add("MCcara");    // the arrow's shaft
    stage::Item& MCsipka = MCrychlost.add("MCsipka");  // its head
    stage::Item& MCu = MCrychlost.add("MCu");          // its numbers
    stage::Item& indexR = MCu.add("indexR");           // u_r: the part of u along the line of sight
    stage::Text &MCrychlostUW,                         // what the speed is called
        &velikostRychlostiText1,                       // m/s
        &velikostRychlostiText2;                       // km/h

public:
    explicit SpeedArrow(stage::Item& scene);
    void setSymbol(const char* symbol) { MCrychlostUW.setText(symbol); }
    void show(double v);      // m/s: the whole speed
    void showPart(double v);  // m/s: what counts of it along the line of sight

    stage::Slider& MCscroll1;
};

}  // namespace kv_doppler
