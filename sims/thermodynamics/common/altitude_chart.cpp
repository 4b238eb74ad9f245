#include "sims/thermodynamics/common/altitude_chart.h"

#include <algorithm>
#include <cmath>

#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/thermodynamics/common/standard_atmosphere.h"

namespace kit {

// The barometric formula holds up to where the air no longer gets colder. There it gives 68 Pa less
// than the standard atmosphere, so the pressure stays level for the next 19 m.
double tlakVeVysce(double h) {
    constexpr double troposfera = 11000;  // m
    const double p = 101325 * std::pow(1 - 0.0000225577 * std::min(h, troposfera), 5.25588);
    return h <= troposfera ? p : std::min(p, getStandardPressure(h).first);
}

AltitudeChart::AltitudeChart(const AltitudePlaces& kde, const AltitudeAxes& osy)
    : Module(kde.velikost),
      vrchol(osy.rozsah.maximum),
      hora(*this, kde.vyhled, vrchol),
      graf(*this, kde.graf, osy.vyska, osy.velicina, {osy.pozadi, false, kde.svisle}),
      vyska(*this, "vyska", "h", "[m]", 0x0000FF, kde.vyska, kde.svisle),
      tlak(*this, "tlak", "p", "[kPa]", osy.tlak, kde.tlak, kde.svisle),
      MCbarometr(add<MercuryBarometer>("MCbarometr", osy.cisla)),
      dvojice(*this, "1", osy.rozsah, kde.dvojice, [this] { zmena(); }) {
    room(*this, kde.lavice);
    if (kde.svisle) {
        const stage::Rect v = kde.vyhled;
        hora.drawWindow({v.x - 12, v.y - 70, v.width + 36, v.height + 76});
    } else {
        hora.draw(backdrop, kde.lavice);
        shadow(*this, {kde.barometr.x, kde.lavice}, 172 * kde.zvetseni);
    }
    for (const stage::Rect& r : {kde.papir, kde.kartaUdaju, kde.panel})
        card(karty.art, r, Sizes(size).corner);
    MCbarometr.moveTo(kde.barometr);
    MCbarometr.setScale(kde.zvetseni);
    dvojice.slider.setRange(osy.rozsah.minimum, osy.rozsah.maximum, osy.rozsah.value, 1);
    addLogoButton(*this, kde.logo.x, kde.logo.y, Sizes(size).button);
    if (kde.svisle) dvojice.writeOn(add<CvertikalniText>("MCvertikalniText"));
}

void AltitudeChart::ukazKurzor(double x, double y) {
    graf.showCursor(x, y, 270 + 90 * (vrchol - vyskaNadMorem()) / vrchol);
}

void AltitudeChart::ukazVyskuATlak(double h, double p) {
    vyska.zaokrouhlit_velicinu2(h);
    tlak.zaokrouhlit_velicinu(p / 1000, 3);
    MCbarometr.zmenaBarometr(p);
    hora.climbTo(h);
}

void AltitudeChart::posunVyskuATlak(double h, double p) {
    vyska.posun(h < 10 ? -40 : h < 100 ? -30 : h < 1000 ? -20 : h < 10000 ? -5 : 5);
    tlak.posun(p < 10000 ? -20 : p < 100000 ? -10 : 0);
}

}  // namespace kit
