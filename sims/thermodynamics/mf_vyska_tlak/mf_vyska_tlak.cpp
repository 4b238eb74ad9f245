#include "sims/thermodynamics/mf_vyska_tlak/mf_vyska_tlak.h"

#include "stage/numbers.h"

namespace mf_vyska_tlak {

namespace {

constexpr double highest = 30000;  // m

const kit::ChartScale kilometres{.to = 30,
                                 .px = 500.0 / 30,
                                 .gridStep = 5,
                                 .beyondAxis = 20,
                                 .longTickStep = 5,
                                 .shortTickStep = 1,
                                 .numberStep = 5,
                                 .quantity = "h [(km)]"};
const kit::ChartScale kilopascals{.to = 101,
                                  .px = 8,
                                  .gridStep = 10,
                                  .longTickStep = 10,
                                  .shortTickStep = 2,
                                  .numberStep = 20,
                                  .firstAside = 8,
                                  .quantity = "p [(kPa)]"};

}  // namespace

AltitudePressure::AltitudePressure(const kit::AltitudePlaces& places)
    : AltitudeChart(
          places,
          {.altitude = kilometres,
           .quantity = kilopascals,
           .background = 0xEEEEEE,
           .pressureColour = 0xFF0000,
           .range = {.minimum = 0,
                     .maximum = highest,
                     .value = 240,
                     .scale = 1000,
                     .step = 0.001,
                     .snap = 1},
           .letters = {.drawn = places.isUpright, .alignment = kit::Alignment::right, .x = -50}}) {
    chart.drawCurve({0, 101.325}, 0, 300, 0.1,
                    [](double km) { return kit::airPressure(1000 * km) / 1000; });
    zmena();
}

void AltitudePressure::zmena() {
    const double h = altitude();
    const double p = stage::rounded(kit::airPressure(h), 1);
    showCursor(h / 1000, p / 1000);
    showReadouts(h, p);
    moveReadouts(h, p);
}

const stage::Registration here = stage::simulation<AltitudePressure>("mf_vyska_tlak");

}  // namespace mf_vyska_tlak
