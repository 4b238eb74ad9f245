#include "sims/thermodynamics/mf_rel_vlhkost/mf_rel_vlhkost.h"

#include <cmath>

#include "sims/thermodynamics/common/humid_air.h"
#include "stage/numbers.h"

namespace mf_rel_vlhkost {

namespace {

constexpr double scale = 7;          // px of 1 %
constexpr double chartHeight = 700;  // px
constexpr double maxJump = 20;       // px that the cursor may jump without a gap in its trace

// To a tenth of a percent.
double roundedHumidity(double t, double td) {
    return stage::rounded(kit::relativeHumidity(t, td), 1);
}

// Each with its label's item and text, the readout's name, unit and colour. What follows from the
// two that are set has a card of its own, unless the device is held upright.
std::array<kit::HumidQuantity, 4> readings(bool isUpright) {
    const char* holder = isUpright ? "" : "MCskryt";
    return {{{"temperature", "temperature", "teplota", "[°C]", 0x000000},
             {"dew_point", "dew_point", "rosny_bod", "[°C]", 0x0000FF},
             {"relative", "relative_humidity", "vlhkost", "%", 0xFF0000, holder},
             {"absolute", "absolute_humidity", "avlhkost", "[g/m^3]", 0x000000, holder}}};
}

}  // namespace

RelativeHumidity::RelativeHumidity(const kit::HumidityPlaces& places)
    : HumidityChart(
          places, {.mezeraY = 70, .step = 10, .lineCount = 10, .height = chartHeight, .unit = "%"},
          readings(places.isUpright),
          {.minimum = 0, .maximum = 60, .value = 10, .step = 0.5, .snap = 1}, false) {
    if (!child("MCskryt")) add("MCskryt");
    drawCurves();
    zmena();
}

void RelativeHumidity::drawCurves() {
    if (!places.isUpright) drawDrops([](double) { return chartHeight; }, chartHeight + 78);
    stage::Drawing& art = MCgraf.art;
    for (int td = 0; td <= 70; td += 10) {
        art.line(curveLine).moveTo(place(0, scale * roundedHumidity(0, td)));
        for (int t = 0; t <= 60; ++t) art.lineTo(place(t, scale * roundedHumidity(t, td)));
        art.noLine();
        if (td <= 60)  // held upright, the app's strip begins beside the last one
            labelCurve(std::to_string(td) + " [°C]",
                       place(60, scale * roundedHumidity(60, td) - (td == 0 ? 5 : 0)),
                       places.isUpright && td == 60);
    }
    const double topY = posunY - chartHeight - 1;
    MCgraf.clip = stage::Rect{0, topY, size.width, size.height - topY};
}

void RelativeHumidity::zmena() {
    const double td = second.value();
    if (temperature.value() <= td) {
        temperature.set(td);
        startTrace(4);
    }
    posun(temperature.value(), td);
}

void RelativeHumidity::posun(double t, double td) {
    const double humidity = roundedHumidity(t, td);
    mistWindow(t, td);
    MCkurzor.moveTo(place(t, scale * humidity));
    MCkurzor.rotation = -1.5 * t;
    MCx.x = MCkurzor.x;
    MCy.y = MCkurzor.y;

    if (std::abs(MCkurzor.x - predchoziX) < maxJump) extendTrace();
    if (td != Rosny_Bod) {
        Rosny_Bod = td;
        startTrace(4);
    }
    MCcara.pen.moveTo(MCkurzor.x, MCkurzor.y);
    predchoziX = MCkurzor.x;

    zaokrouhlit_velicinu(t, 1, "teplota");
    zaokrouhlit_velicinu(td, 1, "rosny_bod");
    zaokrouhlit_velicinu(humidity, 1, "vlhkost");
    zaokrouhlit_velicinu(kit::waterOfDewPoint(t, td), 2, "avlhkost");
}

const stage::Registration here = stage::simulation<RelativeHumidity>("mf_rel_vlhkost");

}  // namespace mf_rel_vlhkost
