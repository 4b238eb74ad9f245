// Bulbs of different weight in a liquid that thins as it warms: which of them float tells the
// temperature.
#pragma once

#include <array>

#include "common/glyph_row.h"
#include "sims/thermodynamics/common/thermometer.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace mf_galileo_teplomer {

constexpr int lowest = 18, highest = 26;  // degrees on the bulbs' tags

struct Layout {
    stage::SceneSize sceneSize{548, 416, 12};
    double thermometerX = 292, sliderX = 436;
    stage::Rect card{350, 12, 172, 372};
    stage::Rect stepper{368, 332, 112, 36};
    stage::Rect vessel{56, 26, 152, 378};  // its inside
    double bulbScale = 1.7;
    bool isUpright = false;
};

class GalileoThermometer : public stage::Module {
public:
    explicit GalileoThermometer(const Layout& = {});

private:
    void buildVessel();
    void addBulbs();
    void sliderChanged();
    void stepperChanged();
    void readInput();
    void teplota(int n);  // places all bulbs
    void zrusitOdklad();  // halts all bulbs
    void kresleni();      // one frame
    void stepTemperature();
    stage::Point bulbOffset(int degrees) const;  // px from its place to its picture
    void showNumber();                           // the stepper's as drawn letters

    struct Bulb {
        stage::Item* item;
        enum { rests, sinks, rises } motion = rests;
    };
    Bulb& bulb(int degrees) { return bulbs[degrees - lowest]; }

    const Layout layout;
    double cas = 0;      // s since the last touch
    bool nahoru = true;  // by itself the temperature now rises; else it falls
    stage::Item& vessel = add("vessel");
    std::array<Bulb, highest - lowest + 1> bulbs;
    stage::Item& glass = add("glass");
    stage::Item &board = add("board"), &card = add("card");
    kit::Thermometer thermometer;
    // As long as its ten degrees on the thermometer.
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 265.125, true);
    stage::Stepper& MCciselnik1;                       // sets the temperature, as MCscroll1 does
    kit::CvertikalniText* MCvertikalniText = nullptr;  // held upright: the stepper's number
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace mf_galileo_teplomer
