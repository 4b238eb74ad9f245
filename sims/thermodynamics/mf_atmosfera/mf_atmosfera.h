// The air from the ground to 1,000 km: how thin the layer is in which weather and life are.
#pragma once

#include <string>

#include "common/glyph_row.h"
#include "common/language_route.h"
#include "sims/thermodynamics/mf_atmosfera/sky.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/text.h"

namespace mf_atmosfera {

struct Layout {
    stage::SceneSize sceneSize{1440, 900};
    double sliderX = 34;
    double thumb = 50;  // px
    double namesX = 640;
    double flightFrom = 610, flightTo = 1410;
    double balloonX = 613, auroraX = 1080;  // x
    stage::Rect card{1070, 690, 346, 196};
    stage::Rect stepper{1124, 700, 216, 66};
    stage::Point temperature{1290, 778}, pressure{1290, 832};  // the ends of the numbers
    double symbolsX = 1094, letterSize = 36;
    stage::Point logo{1325, 540};
    bool isUpright = false;
};

class Atmosphere : public stage::Module {
public:
    explicit Atmosphere(const Layout& = {});
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void drawSky();
    void addNames();
    void addFlights();
    void nakresliGraf();  // draws both curves and the scale of the altitude
    void drawAxes();      // of temperature and pressure
    void addReadouts();
    void showLabels();
    stage::Item& addNumber(const std::string& name, int number, stage::Colour, stage::Point,
                           bool isBelow);
    void sliderChanged();
    void stepperChanged();
    void showNumber();     // the stepper's as drawn letters
    int altitude() const;  // m
    void zmena();          // after every change
    void startFlights(int h);

    const Layout layout;
    kit::LanguageRoute language;
    // Under the charts: a veil, and the ticks of the altitude.
    stage::Item &veil = add("veil"), &MCpozadi = add("MCpozadi");
    std::array<Meteor*, 7> meteors;
    Aurora *MCzare, *MCzareH;                                   // low, high
    Crossing *MCletadloLeti, *MCvysokeLetadloLeti, *MCstanice;  // airliner, high plane, station
    Balloon* MCbalon;
    Satellite* MCdruzice;
    stage::Item &MCgrafT = add("MCgrafT"), &MCgrafP = add("MCgrafP");  // the curves
    // Marks: MCteplotaPlus where the temperature's curve ends; MCteplota and MCtlak on the scales,
    // MCteplota2 and MCtlak2 on the curves.
    stage::Item &MCteplotaPlus = add("MCteplotaPlus"), &MCteplota = add("MCteplota"),
                &MCteplota2 = add("MCteplota2"), &MCtlak = add("MCtlak"), &MCtlak2 = add("MCtlak2");
    stage::Item& card = add("card");
    stage::Item& temperatureCaption = card.add("temperatureCaption");  // its symbol and unit
    stage::Item *teplotaText, *tlakText;               // the numbers of temperature and pressure
    kit::CvertikalniText* MCvertikalniText = nullptr;  // held upright: the altitude's
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 809.4, true);
    stage::Stepper& MCciselnik1;  // sets the altitude, as MCscroll1 does
};

}  // namespace mf_atmosfera
