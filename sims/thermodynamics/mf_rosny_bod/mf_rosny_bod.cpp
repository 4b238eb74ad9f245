#include "sims/thermodynamics/mf_rosny_bod/mf_rosny_bod.h"

#include <algorithm>
#include <cmath>

#include "sims/thermodynamics/common/humid_air.h"
#include "stage/numbers.h"

namespace mf_rosny_bod {

namespace {

constexpr double meritko = 14;      // px of a degree of the dew point
constexpr double nejvyssi = 50;     // degrees: where the chart ends
constexpr double mezeraStopy = 40;  // px that the cursor may jump without a gap in its trace

const std::array<kit::HumidQuantity, 4> ctyri{
    {{"temperature", "temperature", "teplota", "[°C]", 0x000000},
     {"relative", "relative_humidity", "vlhkost", "%", 0x0000FF},
     {"dew_point", "dew_point", "rosny_bod", "[°C]", 0xFF0000},
     {"absolute", "absolute_humidity", "avlhkost", "[g/m^3]", 0x000000}}};

}  // namespace

RosnyBod::RosnyBod(const kit::HumidityPlaces& kde)
    : HumidityChart(kde, {70, 5, 10, 700, "[°C]"}, ctyri,
                    {.minimum = 0, .maximum = 100, .value = 50, .step = 0.5}, true) {
    nakresliKrivky();
    posun(teplota.value(), druha.value());
}

void RosnyBod::nakresliKrivky() {
    kresliKapky([](double t) { return posunY - meritko * t; });
    stage::Drawing& art = MCgraf.art;
    art.line(ostatni);
    for (int rh = 10; rh <= 100; rh += 10) {
        double t = 0;
        for (int i = 0; i <= 1200; ++i, t += 0.05) {
            const double rosnyBod = kit::dewPoint(t, rh);
            const double x = posunX + mezeraX / 10 * t, y = posunY - meritko * rosnyBod;
            if (0 < rosnyBod && rosnyBod <= nejvyssi)
                art.lineTo(x, y);
            else
                art.moveTo(x, y);
        }
    }
    art.noLine();
    for (const int rh : {10, 30, 50})
        nazevKrivky(std::to_string(rh) + " [%]",
                    {konecX, posunY - meritko * kit::dewPoint(60, rh)});
    nazevKrivky("100 [%]", {posunX + mezeraX / 10 * nejvyssi, posunY - meritko * nejvyssi}, true);
}

void RosnyBod::zmena() { posun(teplota.value(), druha.value()); }

void RosnyBod::posun(double t, double rh) {
    const double rosnyBod = stage::withoutDust(kit::dewPoint(t, rh));
    const bool vGrafu = 0 <= rosnyBod && rosnyBod <= nejvyssi;
    ukazKrivku([rh](double t) { return posunY - meritko * kit::dewPoint(t, rh); });
    ztlum(!vGrafu);
    zamlz(t, rosnyBod);
    if (vGrafu) {
        MCcara->pen.line(2, cervena);
        zaokrouhlit_velicinu(t, 1, "teplota");
        zaokrouhlit_velicinu(rosnyBod, 1, "rosny_bod");
        zaokrouhlit_velicinu(rh, 1, "vlhkost");
        zaokrouhlit_velicinu(kit::waterOfDewPoint(t, rosnyBod), 2, "avlhkost");
    } else {
        MCcara->pen.noLine();
    }

    const double stupne = teplota.slider.value();
    // Dry air has no dew point, and no cursor: there it has faded away.
    const double y = std::isfinite(rosnyBod) ? posunY - meritko * rosnyBod : posunY + presah;
    MCkurzor.moveTo(posunX + mezeraX / 10 * stupne, y);
    MCkurzor.rotation = 1.5 * stupne;
    // Off the chart it fades away, before it comes to the numbers.
    const double mimo = std::max(y - posunY, posunY - meritko * nejvyssi - y);
    MCkurzor.alpha = std::clamp(1 - mimo / presah, 0.0, 1.0);
    if (vGrafu) {
        MCx.x = MCkurzor.x;
        MCy.y = MCkurzor.y;
    }

    if (vGrafu && std::abs(MCkurzor.x - predchoziX) < mezeraStopy) usek();
    MCcara->pen.moveTo(MCkurzor.x, MCkurzor.y);
    predchoziX = MCkurzor.x;
    if (rh != VLHKOST) {
        VLHKOST = rh;
        novaStopa(2);
    }
}

const stage::Registration here = stage::simulation<RosnyBod>("mf_rosny_bod");

}  // namespace mf_rosny_bod
