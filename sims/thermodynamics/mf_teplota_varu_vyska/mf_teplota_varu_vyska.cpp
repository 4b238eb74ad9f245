#include "sims/thermodynamics/mf_teplota_varu_vyska/mf_teplota_varu_vyska.h"

#include "stage/numbers.h"

namespace mf_teplota_varu_vyska {

namespace {

constexpr double highest = 10000;  // m

// Degrees at an altitude in m
double boilingAt(double h) { return kit::boilingPoint(kit::airPressure(h)); }

const kit::ChartScale metres{.to = highest,
                             .px = 0.05,
                             .gridStep = 1000,
                             .beyondAxis = 20,
                             .longTickStep = 500,
                             .shortTickStep = 100,
                             .numberStep = 1000,
                             .quantity = "h [(m)]"};
const kit::ChartScale degrees{.from = 60,
                              .to = 100,
                              .px = 20,
                              .gridStep = 5,
                              .longTickStep = 1,
                              .numberStep = 5,
                              .firstAside = 8,
                              .quantity = "t [(°C)]"};

}  // namespace

BoilingAltitude::BoilingAltitude(const Layout& layout)
    : AltitudeChart(layout.altitude,
                    {.altitude = metres,
                     .quantity = degrees,
                     .background = 0xCCCCCC,
                     .pressureColour = 0x000000,
                     .range = {.minimum = 0, .maximum = highest, .value = 240, .snap = 1},
                     .letters = {.drawn = layout.altitude.isUpright, .x = -76}}),
      isUpright(layout.altitude.isUpright),
      temperature(*this, "teplota", "t", "[°C]", 0xFF0000, layout.temperature, isUpright),
      MCvariciVoda(add<kit::BoilingPot>("MCvariciVoda", layout.thermometer)) {
    MCvariciVoda.standOnBench(*this, layout.potX, layout.altitude.benchY, layout.potScale);
    chart.drawCurve({0, 100}, 0, 1000, 10, boilingAt);
    zmena();
}

void BoilingAltitude::zmena() {
    const double h = altitude(), p = stage::rounded(kit::airPressure(h), 1);
    const double t = stage::rounded(boilingAt(h), 1);
    showReadouts(h, p);
    temperature.zaokrouhlit_velicinu(t, 1);
    if (!isUpright) {
        moveReadouts(h, p);
        temperature.closeGap(t);
    }
    showCursor(h, t);
    MCvariciVoda.showDegrees(t);
}

const stage::Registration here = stage::simulation<BoilingAltitude>("mf_teplota_varu_vyska");

}  // namespace mf_teplota_varu_vyska
