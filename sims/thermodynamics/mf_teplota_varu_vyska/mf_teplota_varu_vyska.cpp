#include "sims/thermodynamics/mf_teplota_varu_vyska/mf_teplota_varu_vyska.h"

#include <cmath>

#include "common/backdrop.h"
#include "common/sizes.h"

namespace mf_teplota_varu_vyska {

namespace {

constexpr double nejvyse = 10000;  // m

// Pa at an altitude in m: as it is shown, and as the boiling point is reckoned from it
double tlakVeVysce(double h) {
    const double p = 101325 * std::pow(1 - 0.0000225577 * h, 5.25588);
    return std::floor(10 * p + 0.5) / 10;
}
double teplotaVaru(double h) {
    const double p = 101325 * std::pow(1 - 0.0000225568 * h, 5.2559);
    return 27.32833333 * std::log(p) - 214.9239766;
}

const kit::ChartScale metry{.od = 0,
                            .po = nejvyse,
                            .px = 0.05,
                            .sit = 1000,
                            .zaOsu = 20,
                            .delsi = 500,
                            .delsiPul = 4,
                            .kratsi = 100,
                            .kratsiPul = 2,
                            .cislo = 1000,
                            .posledniCislo = nejvyse,
                            .prvniVedle = 10,
                            .velicina = "h [(m)]"};
const kit::ChartScale stupne{.od = 60,
                             .po = 100,
                             .px = 20,
                             .sit = 5,
                             .zaOsu = 5,
                             .delsi = 1,
                             .delsiPul = 5,
                             .kratsi = 0,
                             .kratsiPul = 0,
                             .cislo = 5,
                             .posledniCislo = 100,
                             .prvniVedle = 8,
                             .velicina = "t [(°C)]"};

}  // namespace

TeplotaVaruVyska::TeplotaVaruVyska(const Rozvrzeni& kde)
    : Module(kde.velikost),
      svisle(kde.svisle),
      graf(*this, kde.graf, metry, stupne, {0xCCCCCC, false, kde.svisle}),
      vyska(*this, "vyska", "h", "[m]", 0x0000FF, kde.vyska, kde.svisle),
      tlak(*this, "tlak", "p", "[kPa]", 0x000000, kde.tlak, kde.svisle),
      teplota(*this, "teplota", "t", "[°C]", 0xFF0000, kde.teplota, kde.svisle),
      MCbarometr(add<kit::MercuryBarometer>("MCbarometr",
                                            kit::MercuryBarometer::Letters{kde.svisle, 0, -76})),
      dvojice(*this, "1", {0, nejvyse, 240}, kde.dvojice, [this] { zmena(); }) {
    kit::room(*this, kde.lavice);
    for (const stage::Rect& r : {kde.papir, kde.kartaUdaju, kde.panel})
        kit::card(karty.art, r, kit::Sizes(size).corner);
    MCbarometr.moveTo(kde.barometr);
    MCbarometr.setScale(kde.zvetseni);
    MCvariciVoda.setScale(kde.zvetseniHrnce);
    MCvariciVoda.moveTo(kde.hrnec, kde.lavice - kit::BoilingPot::dole * kde.zvetseniHrnce);
    dvojice.slider.setRange(0, nejvyse, 240, 1);
    if (kde.svisle) dvojice.writeOn(add<kit::CvertikalniText>("MCvertikalniText"));
    nakresliKrivku();
    zmena();
}

void TeplotaVaruVyska::nakresliKrivku() {
    stage::Drawing& art = graf.MCgraf.art;
    art.line(2, 0xFF0000).moveTo(0, graf.place(0, 100).y);
    for (int h = 0; h <= nejvyse; h += 10) {
        const stage::Point p = graf.place(h, teplotaVaru(h));
        art.lineTo(p.x, p.y);
    }
    art.noLine();
}

void TeplotaVaruVyska::zmena() {
    const double h = dvojice.slider.value(), p = tlakVeVysce(h);
    const double T = std::floor(10 * teplotaVaru(h) + 0.5) / 10;
    vyska.zaokrouhlit_velicinu2(h);
    tlak.zaokrouhlit_velicinu(p / 1000, 3);
    teplota.zaokrouhlit_velicinu(T, 1);
    if (!svisle) {
        vyska.posun(h < 10 ? -40 : h < 100 ? -30 : h < 1000 ? -20 : h < 10000 ? -5 : 5);
        tlak.posun(p < 100000 ? -10 : 0);
        teplota.posun(T < 100 ? -10 : 0);
    }
    MCbarometr.zmenaBarometr(p);
    graf.showCursor(h, T, 270 + 90 * (nejvyse - h) / nejvyse);
    MCvariciVoda.showDegrees(T);
}

const stage::Registration here = stage::simulation<TeplotaVaruVyska>("mf_teplota_varu_vyska");

}  // namespace mf_teplota_varu_vyska
