#include "sims/thermodynamics/mf_abs_vlhkost/mf_abs_vlhkost.h"

#include <cmath>

#include "sims/thermodynamics/common/humid_air.h"

namespace mf_abs_vlhkost {

using stage::Text;

namespace {

constexpr double a130 = 715;    // px: the chart ends at 130 g/m^3
constexpr double scale = 5.5;   // px of 1 g/m^3
constexpr double maxJump = 30;  // px that the cursor may jump without a gap in its trace

// Each with its label's item and text, the readout's name, unit and colour.
const std::array<kit::HumidQuantity, 4> readings{
    {{"temperature", "temperature", "teplota", "[°C]", 0x000000},
     {"relative", "relative_humidity", "vlhkost", "%", 0x0000FF},
     {"absolute", "absolute_humidity", "avlhkost", "[g/m^3]", 0xFF0000},
     {"dew_point", "dew_point", "rosny_bod", "[°C]", 0x000000, "MCrosny_bod"}}};

}  // namespace

AbsoluteHumidity::AbsoluteHumidity(const kit::HumidityPlaces& places)
    : HumidityChart(
          places, {.mezeraY = 110, .step = 20, .lineCount = 6, .height = a130, .unit = "[g/m^3]"},
          readings, {.minimum = 0, .maximum = 100, .value = 50, .step = 0.5, .snap = 1}, true) {
    // The two halves of the dew point stand in items of their own.
    stage::Item& MCrosny_bod = get<stage::Item>("MCrosny_bod");
    for (const char* part : {"cele", "des"}) {
        stage::Item& field = *MCrosny_bod.child(std::string("text_rosny_bod_") + part);
        MCrosny_bod.add(std::string("MC") + part)
            .put(MCrosny_bod.take(field), std::string("text_rosny_bod_") + part);
    }
    drawCurves();
    zmena();
}

void AbsoluteHumidity::drawCurves() {
    drawDrops([](double t) { return scale * kit::waterOfHumidity(t, 100); }, a130);
    stage::Drawing& art = MCgraf.art;
    art.line(curveLine);
    for (int rh = 0; rh <= 100; rh += 10) {
        art.moveTo(posunX, posunY);
        for (int t = 0; t <= 60; ++t) art.lineTo(place(t, scale * kit::waterOfHumidity(t, rh)));
    }
    art.noLine();
    for (const int rh : {10, 50, 100})  // held upright, the app's strip begins beside the last one
        labelCurve(std::to_string(rh) + " [%]", place(60, scale * kit::waterOfHumidity(60, rh)),
                   places.isUpright && rh == 100);
}

void AbsoluteHumidity::zmena() { posun(temperature.value(), second.value()); }

void AbsoluteHumidity::posun(double t, double rh) {
    const double dewPoint = rh > 0 ? kit::dewPoint(t, rh) : 0;
    zaokrouhlit_rosny_bod(dewPoint, 1, dewPoint > 0, rh > 0);
    const double water = kit::waterOfHumidity(t, rh);
    mistWindow(t, kit::dewPoint(t, rh));

    MCkurzor.moveTo(place(t, scale * water));
    MCkurzor.rotation = 1.5 * t;
    MCx.x = MCkurzor.x;
    MCy.y = MCkurzor.y;

    if (std::abs(MCkurzor.x - predchoziX) < maxJump) extendTrace();
    MCcara.pen.moveTo(MCkurzor.x, MCkurzor.y);
    predchoziX = MCkurzor.x;
    if (rh != VLHKOST) {
        VLHKOST = rh;
        startTrace(4);
    }

    zaokrouhlit_velicinu(t, 1, "teplota");
    zaokrouhlit_velicinu(rh, 1, "vlhkost");
    zaokrouhlit_velicinu(water, 2, "avlhkost");
}

void AbsoluteHumidity::zaokrouhlit_rosny_bod(double value, int places, bool normal, bool show) {
    const SplitNumber text = show ? split(value, places) : SplitNumber{};
    stage::Item& MCrosny_bod = get<stage::Item>("MCrosny_bod");
    Text& whole = MCrosny_bod.get<Text>("MCcele.text_rosny_bod_cele");
    Text& decimals = MCrosny_bod.get<Text>("MCdes.text_rosny_bod_des");
    whole.setText(text.whole);
    decimals.setText(text.decimals);
    const stage::Colour colour = normal ? 0x000000 : 0x999999;
    for (Text* field : {&whole, &decimals}) {
        stage::TextFormat format = field->format();
        format.colour = colour;
        field->setFormat(format);
    }
    MCrosny_bod.alpha = normal ? 1 : 0.5;
    stage::Item& dot = *MCrosny_bod.child("tecka_rosny_bod");
    dot.colour = stage::ColourChange::tint(colour);
    dot.visible = show;
}

const stage::Registration here = stage::simulation<AbsoluteHumidity>("mf_abs_vlhkost");

}  // namespace mf_abs_vlhkost
