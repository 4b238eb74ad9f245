#include "sims/thermodynamics/common/altitude_chart.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/thermodynamics/common/standard_atmosphere.h"

namespace kit {

// The barometric formula, p = p0 (1 - L h / T0)^5.26, holds while the air gets colder, by L = 6.5
// K/km from T0 = 288.15 K on. Where that ends it gives 68 Pa less than the standard atmosphere, so
// the pressure stays level for the next 19 m.
double airPressure(double h) {
    constexpr double troposphere = 11000;  // m
    const double p = 101325 * std::pow(1 - 0.0000225577 * std::min(h, troposphere), 5.25588);
    return h <= troposphere ? p : std::min(p, getStandardPressure(h).first);
}

AltitudeChart::AltitudeChart(const AltitudePlaces& places, const AltitudeAxes& axes)
    : Module(places.sceneSize),
      highestAltitude(axes.range.maximum),
      mountain(*this, places.view, highestAltitude),
      chart(*this, places.chart, axes.altitude, axes.quantity,
            {axes.background, false, places.isUpright}),
      altitudeReadout(*this, "vyska", "h", "[m]", 0x0000FF, places.altitude, places.isUpright),
      pressureReadout(*this, "tlak", "p", "[kPa]", axes.pressureColour, places.pressure,
                      places.isUpright),
      MCbarometr(add<MercuryBarometer>("MCbarometr", axes.letters)),
      pair(*this, "1", axes.range, places.pair, [this] { zmena(); }) {
    room(*this, places.benchY);
    if (places.isUpright) {
        const stage::Rect v = places.view;
        mountain.drawWindow({v.x - 12, v.y - 70, v.width + 36, v.height + 76});
    } else {
        mountain.draw(backdrop, places.benchY);
        shadow(*this, {places.barometer.x, places.benchY}, 172 * places.barometerScale);
    }
    for (const stage::Rect& r : {places.chartCard, places.readoutCard, places.panel})
        card(cards.art, r, Sizes(size).corner);
    MCbarometr.moveTo(places.barometer);
    MCbarometr.setScale(places.barometerScale);
    addLogoButton(*this, places.logo.x, places.logo.y, Sizes(size).button);
    if (places.isUpright) pair.writeOn(add<CvertikalniText>("MCvertikalniText"));
}

void AltitudeChart::showCursor(double x, double y) {
    chart.showCursor(x, y, 270 + 90 * (highestAltitude - altitude()) / highestAltitude);
}

void AltitudeChart::showReadouts(double h, double p) {
    altitudeReadout.showWhole(h);
    pressureReadout.zaokrouhlit_velicinu(p / 1000, 3);
    MCbarometr.zmenaBarometr(p);
    mountain.climbTo(h);
}

void AltitudeChart::moveReadouts(double h, double p) {
    altitudeReadout.move(h < 10 ? -40 : h < 100 ? -30 : h < 1000 ? -20 : h < 10000 ? -5 : 5);
    pressureReadout.closeGap(p / 1000);
}

}  // namespace kit
