// The dials beside the pot: what the pump takes away, what the cooker adds, and the weather's own.
#pragma once

#include "common/bourdon.h"

namespace mf_teplota_varu {

// A gauge that shows its works. Either kind has the units of both, and shows its own.
class PressureGauge : public kit::Bourdon {
public:
    enum Kind { vacuum, overpressure };
    explicit PressureGauge(Kind);
    void showPressure(double p);  // Pa

private:
    void drawVacuumScale();
    void drawOverpressureScale();
    stage::Item& addNumber(const std::string& name, const std::string& text, stage::Colour);

    const Kind kind;
    stage::Item& MCstupnice = add("MCstupnice");  // the scale
};

// An aneroid barometer, 975 to 1045 hPa.
class Barometer : public stage::Item {
public:
    Barometer();
    void vypocitejTlakBarometr(double p);  // shows a pressure in Pa

private:
    // The scale, the needle.
    stage::Item &MCstupnice = add("MCstupnice"), &MCrucicka = add("MCrucicka");
};

}  // namespace mf_teplota_varu
