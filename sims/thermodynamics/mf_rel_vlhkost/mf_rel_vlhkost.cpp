#include "sims/thermodynamics/mf_rel_vlhkost/mf_rel_vlhkost.h"

#include <cmath>

#include "sims/thermodynamics/common/humid_air.h"

namespace mf_rel_vlhkost {

namespace {

constexpr double meritko = 7;       // px of 1 %
constexpr double vyska = 700;       // px: of the chart
constexpr double mezeraStopy = 20;  // px that the cursor may jump without a gap in its trace

// In percent.
double presnaVlhkost(double t, double td) {
    return 100 * std::exp(17.269 * td / (237.3 + td) - 17.269 * t / (237.3 + t));
}

// To a tenth.
double relativniVlhkost(double t, double td) {
    return std::floor(10 * presnaVlhkost(t, td) + 0.5) / 10;
}

// What follows from the two that are set has a card of its own, unless the device is held upright.
std::array<kit::HumidQuantity, 4> ctyri(bool svisle) {
    const char* drzak = svisle ? "" : "MCskryt";
    return {{{"temperature", "temperature", "teplota", "[°C]", 0x000000},
             {"dew_point", "dew_point", "rosny_bod", "[°C]", 0x0000FF},
             {"relative", "relative_humidity", "vlhkost", "%", 0xFF0000, drzak},
             {"absolute", "absolute_humidity", "avlhkost", "[g/m^3]", 0x000000, drzak}}};
}

}  // namespace

RelVlhkost::RelVlhkost(const kit::HumidityPlaces& kde)
    : HumidityChart(kde, {70, 10, 10, vyska, "%"}, ctyri(kde.svisle),
                    {.minimum = 0, .maximum = 60, .value = 10, .step = 0.5}, false) {
    if (!child("MCskryt")) add("MCskryt");
    nakresliKrivky();
    posun(teplota.value(), druha.value());
}

void RelVlhkost::nakresliKrivky() {
    if (!kde.svisle) kresliKapky([](double) { return posunY - vyska; }, 78);
    stage::Drawing& art = MCgraf.art;
    for (int td = 0; td <= 70; td += 10) {
        art.line(ostatni).moveTo(posunX, posunY - meritko * relativniVlhkost(0, td));
        for (int t = 0; t <= 60; ++t)
            art.lineTo(posunX + mezeraX / 10 * t, posunY - meritko * relativniVlhkost(t, td));
        art.noLine();
        if (td <= 60)  // held upright, the app's strip begins beside the last one
            nazevKrivky(std::to_string(td) + " [°C]",
                        {konecX, posunY - meritko * relativniVlhkost(60, td) + (td == 0 ? 5 : 0)},
                        kde.svisle && td == 60);
    }
    const double vrch = posunY - vyska - 1;
    MCgraf.clip = stage::Rect{0, vrch, size.width, size.height - vrch};
}

void RelVlhkost::zmena() {
    const double td = druha.value();
    if (teplota.value() <= td) {
        teplota.stepper.setValue(td);  // only the stepper gives way
        novaStopa(4);
        MCcara->pen.moveTo(predchoziX, predchoziY);
    }
    posun(teplota.value(), td);
}

void RelVlhkost::posun(double t, double td) {
    const double vlhkost = relativniVlhkost(t, td);
    zamlz(t, td);
    ukazKrivku([td](double t) { return posunY - meritko * presnaVlhkost(t, td); });
    const double stupne = teplota.slider.value();
    MCkurzor.moveTo(posunX + mezeraX / 10 * stupne, posunY - meritko * vlhkost);
    MCkurzor.rotation = -1.5 * stupne;
    MCx.x = MCkurzor.x;
    MCy.y = MCkurzor.y;

    if (std::abs(MCkurzor.x - predchoziX) < mezeraStopy) usek();
    if (td != Rosny_Bod) {
        Rosny_Bod = td;
        novaStopa(4);
    }
    MCcara->pen.moveTo(MCkurzor.x, MCkurzor.y);
    if ((MCkurzor.x == predchoziX) != (MCkurzor.y == predchoziY)) novaStopa(4);  // straight moves
    predchoziX = MCkurzor.x;
    predchoziY = MCkurzor.y;

    zaokrouhlit_velicinu(t, 1, "teplota");
    zaokrouhlit_velicinu(td, 1, "rosny_bod");
    zaokrouhlit_velicinu(vlhkost, 1, "vlhkost");
    zaokrouhlit_velicinu(kit::waterOfDewPoint(t, td), 2, "avlhkost");
}

const stage::Registration here = stage::simulation<RelVlhkost>("mf_rel_vlhkost");

}  // namespace mf_rel_vlhkost
