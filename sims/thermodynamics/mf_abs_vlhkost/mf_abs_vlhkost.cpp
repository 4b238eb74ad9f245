#include "sims/thermodynamics/mf_abs_vlhkost/mf_abs_vlhkost.h"

#include <cmath>

#include "sims/thermodynamics/common/humid_air.h"

namespace mf_abs_vlhkost {

using stage::Text;

namespace {

constexpr double a130 = 715;        // px: the chart ends at 130 g/m3
constexpr double meritko = 5.5;     // px of 1 g/m3
constexpr double mezeraStopy = 30;  // px that the cursor may jump without a gap in its trace

const std::array<kit::HumidQuantity, 4> ctyri{
    {{"temperature", "temperature", "teplota", "[°C]", 0x000000},
     {"relative", "relative_humidity", "vlhkost", "%", 0x0000FF},
     {"absolute", "absolute_humidity", "avlhkost", "[g/m^3]", 0xFF0000},
     {"dew_point", "dew_point", "rosny_bod", "[°C]", 0x000000, "MCrosny_bod"}}};

}  // namespace

AbsVlhkost::AbsVlhkost(const kit::HumidityPlaces& kde)
    : HumidityChart(kde, {110, 20, 6, a130, "[g/m^3]"}, ctyri,
                    {.minimum = 0, .maximum = 100, .value = 50, .step = 0.5}, true) {
    // The two halves of the dew point stand in items of their own.
    stage::Item& MCrosny_bod = get<stage::Item>("MCrosny_bod");
    for (const char* cast : {"cele", "des"}) {
        stage::Item& pole = *MCrosny_bod.child(std::string("text_rosny_bod_") + cast);
        MCrosny_bod.add(std::string("MC") + cast)
            .put(MCrosny_bod.take(pole), std::string("text_rosny_bod_") + cast);
    }
    nakresliKrivky();
    posun(teplota.value(), druha.value());
}

void AbsVlhkost::nakresliKrivky() {
    kresliKapky([](double t) { return posunY - meritko * kit::waterOfHumidity(t, 100); });
    stage::Drawing& art = MCgraf.art;
    art.line(ostatni);
    for (int rh = 0; rh <= 100; rh += 10) {
        art.moveTo(posunX, posunY);
        for (int t = 0; t <= 60; ++t)
            art.lineTo(posunX + mezeraX / 10 * t, posunY - meritko * kit::waterOfHumidity(t, rh));
    }
    art.noLine();
    for (const int rh : {10, 50, 100})  // held upright, the app's strip begins beside the last one
        nazevKrivky(std::to_string(rh) + " [%]",
                    {konecX, posunY - meritko * kit::waterOfHumidity(60, rh)},
                    kde.svisle && rh == 100);
}

void AbsVlhkost::zmena() { posun(teplota.value(), druha.value()); }

void AbsVlhkost::posun(double t, double rh) {
    const double rosnyBod = rh > 0 ? kit::dewPoint(t, rh) : 0;
    zaokrouhlit_rosny_bod(rosnyBod, 1, rosnyBod > 0, rh > 0);
    const double vlhkost = kit::waterOfHumidity(t, rh);
    zamlz(t, kit::dewPoint(t, rh));
    ukazKrivku([rh](double t) { return posunY - meritko * kit::waterOfHumidity(t, rh); });

    const double stupne = teplota.slider.value();
    MCkurzor.moveTo(posunX + mezeraX / 10 * stupne, posunY - meritko * vlhkost);
    MCkurzor.rotation = 1.5 * stupne;
    MCx.x = MCkurzor.x;
    MCy.y = MCkurzor.y;

    if (std::abs(MCkurzor.x - predchoziX) < mezeraStopy) usek();
    MCcara->pen.moveTo(MCkurzor.x, MCkurzor.y);
    predchoziX = MCkurzor.x;
    if (rh != VLHKOST) {
        VLHKOST = rh;
        novaStopa(4);
    }

    zaokrouhlit_velicinu(t, 1, "teplota");
    zaokrouhlit_velicinu(rh, 1, "vlhkost");
    zaokrouhlit_velicinu(vlhkost, 2, "avlhkost");
}

void AbsVlhkost::zaokrouhlit_rosny_bod(double value, int places, bool normal, int show) {
    const Rozdelene text = show > 0 ? rozdelit(value, places) : Rozdelene{};
    stage::Item& MCrosny_bod = get<stage::Item>("MCrosny_bod");
    Text& cele = MCrosny_bod.get<Text>("MCcele.text_rosny_bod_cele");
    Text& des = MCrosny_bod.get<Text>("MCdes.text_rosny_bod_des");
    cele.setText(text.cele);
    des.setText(text.des);
    const stage::Colour barva = normal ? 0x000000 : 0x999999;
    for (Text* pole : {&cele, &des}) {
        stage::TextFormat pismo = pole->format();
        pismo.colour = barva;
        pole->setFormat(pismo);
    }
    MCrosny_bod.alpha = normal ? 1 : 0.5;
    stage::Item& tecka = *MCrosny_bod.child("tecka_rosny_bod");
    tecka.colour = stage::ColourChange::tint(barva);
    tecka.visible = show > 0;
}

const stage::Registration here = stage::simulation<AbsVlhkost>("mf_abs_vlhkost");

}  // namespace mf_abs_vlhkost
