// The dials beside the pot: what the pump takes away, what the cooker adds, and the weather's own.
#pragma once

#include "common/bourdon.h"

namespace mf_teplota_varu {

constexpr double TLAK0 = 101325;                 // Pa: normal pressure
constexpr double TLAK1 = 97500, TLAK2 = 104500;  // Pa: the ends of the barometer's dial

// A gauge that shows its works. Either kind has the units of both, and shows its own.
class PressureGauge : public kit::Bourdon {
public:
    enum Kind { vacuum, overpressure };
    explicit PressureGauge(Kind);
    void showPressure(double p);  // Pa

private:
    void drawVacuumScale();
    void drawOverpressureScale();
    stage::Item& addNumber(const std::string& name, const std::string& text, stage::Colour,
                           stage::Point offset = {});

    const Kind kind;
    stage::Item& MCstupnice = add("MCstupnice");  // the scale
};

// An aneroid barometer.
class Barometer : public stage::Item {
public:
    Barometer();
    void vypocitejTlakBarometr(double p);  // shows a pressure in Pa

private:
    stage::Item &MCstupnice = add("MCstupnice"),  // the scale
        &MCrucicka = add("MCrucicka");            // the needle
};

}  // namespace mf_teplota_varu
