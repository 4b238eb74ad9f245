#include "sims/thermodynamics/mf_rosny_bod/mf_rosny_bod.h"

#include <cmath>

#include "sims/thermodynamics/common/humid_air.h"
#include "stage/numbers.h"

namespace mf_rosny_bod {

namespace {

constexpr double scale = 14;    // px of a degree of the dew point
constexpr double highest = 50;  // degrees: where the chart ends
constexpr double maxJump = 40;  // px that the cursor may jump without a gap in its trace

// Each with its label's item and text, the readout's name, unit and colour.
const std::array<kit::HumidQuantity, 4> readings{
    {{"temperature", "temperature", "teplota", "[°C]", 0x000000},
     {"relative", "relative_humidity", "vlhkost", "%", 0x0000FF},
     {"dew_point", "dew_point", "rosny_bod", "[°C]", 0xFF0000},
     {"absolute", "absolute_humidity", "avlhkost", "[g/m^3]", 0x000000}}};

}  // namespace

DewPoint::DewPoint(const kit::HumidityPlaces& places)
    : HumidityChart(
          places,
          {.mezeraY = 70, .step = 5, .lineCount = 10, .height = scale * highest, .unit = "[°C]"},
          readings, {.minimum = 0, .maximum = 100, .value = 50, .step = 0.5, .snap = 1}, true) {
    drawCurves();
    zmena();
}

void DewPoint::drawCurves() {
    drawDrops([](double t) { return scale * t; }, scale * highest);
    stage::Drawing& art = MCgraf.art;
    art.line(curveLine);
    for (int rh = 10; rh <= 100; rh += 10) {
        double t = 0;
        for (int i = 0; i <= 1200; ++i, t += 0.05) {
            const double dewPoint = kit::dewPoint(t, rh);
            if (0 < dewPoint && dewPoint <= highest)
                art.lineTo(place(t, scale * dewPoint));
            else
                art.moveTo(place(t, scale * dewPoint));
        }
    }
    art.noLine();
    for (const int rh : {10, 30, 50})
        labelCurve(std::to_string(rh) + " [%]", place(60, scale * kit::dewPoint(60, rh)));
    constexpr stage::Point clear{6, 0};  // px from the slanting curve
    labelCurve("100 [%]", place(highest, scale * highest) - clear, true);
}

void DewPoint::zmena() { posun(temperature.value(), second.value()); }

void DewPoint::posun(double t, double rh) {
    const double dewPoint = stage::withoutDust(kit::dewPoint(t, rh));
    const bool onChart = 0 <= dewPoint && dewPoint <= highest;
    dim(!onChart);
    mistWindow(t, dewPoint);
    if (onChart) {
        MCcara.pen.line(2, red);
        zaokrouhlit_velicinu(t, 1, "teplota");
        zaokrouhlit_velicinu(dewPoint, 1, "rosny_bod");
        zaokrouhlit_velicinu(rh, 1, "vlhkost");
        zaokrouhlit_velicinu(kit::waterOfDewPoint(t, dewPoint), 2, "avlhkost");
    } else {
        MCcara.pen.noLine();
    }

    MCkurzor.visible = std::isfinite(dewPoint);  // dry air has no dew point
    if (std::isfinite(dewPoint)) MCkurzor.moveTo(place(t, scale * dewPoint));
    MCkurzor.rotation = 1.5 * t;
    if (onChart) {
        MCx.x = MCkurzor.x;
        MCy.y = MCkurzor.y;
    }

    if (onChart && std::abs(MCkurzor.x - predchoziX) < maxJump) extendTrace();
    MCcara.pen.moveTo(MCkurzor.x, MCkurzor.y);
    predchoziX = MCkurzor.x;
    if (rh != VLHKOST) {
        VLHKOST = rh;
        startTrace(2);
    }
}

const stage::Registration here = stage::simulation<DewPoint>("mf_rosny_bod");

}  // namespace mf_rosny_bod
