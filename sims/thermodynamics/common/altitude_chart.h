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
double tlakVeVysce(double h);

struct AltitudePlaces {
    stage::SceneSize velikost{1440, 900};
    double lavice;  // y of the bench
    stage::Rect papir, kartaUdaju, panel{650, 764, 766, 122};
    stage::Point graf, barometr;
    double zvetseni;  // of the barometer
    CutReadout::Place vyska, tlak;
    PairPlace dvojice;
    stage::Rect vyhled;  // the mountain, as high as the chart's altitudes
    stage::Point logo{1330, 184};
    bool svisle = false;  // for a device held upright
};

struct AltitudeAxes {
    ChartScale vyska, velicina;
    stage::Colour pozadi;
    stage::Colour tlak;  // of the pressure's number
    PairRange rozsah;
    MercuryBarometer::Letters cisla;  // of the barometer
};

class AltitudeChart : public stage::Module {
protected:
    AltitudeChart(const AltitudePlaces&, const AltitudeAxes&);

    virtual void zmena() = 0;  // after every change of the altitude

    double vyskaNadMorem() const { return dvojice.slider.value(); }  // m
    // Turned on from upright at sea level to lying at the top.
    void ukazKurzor(double x, double y);
    void ukazVyskuATlak(double h, double p);   // m, Pa
    void posunVyskuATlak(double h, double p);  // to where numbers of this length stand

    const double vrchol;  // m: where the chart ends
    Mountain hora;
    stage::Item& karty = add("karty");
    AxisChart graf;

private:
    CutReadout vyska, tlak;
    MercuryBarometer& MCbarometr;
    Pair dvojice;
};

}  // namespace kit
