// What changes as one climbs: a chart over the altitude, the altitude and the air's pressure as
// numbers, a mercury barometer, and the slider that climbs.
#pragma once

#include "common/pair.h"
#include "sims/thermodynamics/common/axis_chart.h"
#include "sims/thermodynamics/common/cut_readout.h"
#include "sims/thermodynamics/common/mercury_barometer.h"
#include "sims/thermodynamics/common/mountain.h"
#include "stage/module.h"

namespace kit {

// Pa at an altitude in m
double airPressure(double h);

struct AltitudePlaces {
    stage::SceneSize sceneSize{1440, 900};
    double benchY;
    stage::Rect chartCard, readoutCard, panel{650, 764, 766, 122};
    stage::Point chart, barometer;
    double barometerScale;
    CutReadout::Place altitude, pressure;
    PairPlace pair;
    stage::Rect view;  // the mountain, as high as the chart's altitudes
    stage::Point logo{1330, 184};
    bool isUpright = false;  // for a device held upright
};

struct AltitudeAxes {
    ChartScale altitude, quantity;
    stage::Colour background;      // of the chart
    stage::Colour pressureColour;  // of its number
    PairRange range;               // of the altitude
    MercuryBarometer::Letters letters;
};

class AltitudeChart : public stage::Module {
protected:
    AltitudeChart(const AltitudePlaces&, const AltitudeAxes&);

    virtual void zmena() = 0;  // after every change of the altitude

    double altitude() const { return pair.slider.value(); }  // m
    // Puts the cursor at these values of the axes. It lies beside the curve at sea level, and turns
    // until it stands on it at the top.
    void showCursor(double x, double y);
    void showReadouts(double h, double p);  // m, Pa
    void moveReadouts(double h, double p);  // to where numbers of this length stand

    const double highestAltitude;  // m: where the chart ends
    Mountain mountain;
    stage::Item& cards = add("cards");
    AxisChart chart;

private:
    CutReadout altitudeReadout, pressureReadout;
    MercuryBarometer& MCbarometr;
    Pair pair;
};

}  // namespace kit
