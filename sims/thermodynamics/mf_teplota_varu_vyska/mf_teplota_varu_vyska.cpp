#include "sims/thermodynamics/mf_teplota_varu_vyska/mf_teplota_varu_vyska.h"

#include <cmath>

#include "common/backdrop.h"

namespace mf_teplota_varu_vyska {

namespace {

constexpr double nejvyse = 10000;  // m

// Degrees at an altitude in m
double teplotaVaru(double h) { return kit::boilingPoint(kit::tlakVeVysce(h)); }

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
    : AltitudeChart(kde.vyska, {.vyska = metry,
                                .velicina = stupne,
                                .pozadi = 0xCCCCCC,
                                .tlak = 0x000000,
                                .rozsah = {0, nejvyse, 240},
                                .cisla = {kde.vyska.svisle, 0, -76}}),
      svisle(kde.vyska.svisle),
      teplota(*this, "teplota", "t", "[°C]", 0xFF0000, kde.teplota, svisle),
      MCvariciVoda(add<kit::BoilingPot>("MCvariciVoda", kde.teplomer)) {
    kit::shadow(*this, {kde.hrnec, kde.vyska.lavice}, 224 * kde.zvetseniHrnce);
    MCvariciVoda.setScale(kde.zvetseniHrnce);
    MCvariciVoda.moveTo(kde.hrnec, kde.vyska.lavice - kit::BoilingPot::dole * kde.zvetseniHrnce);
    graf.krivka({0, 100}, 0, 1000, 10, teplotaVaru);
    zmena();
}

void TeplotaVaruVyska::zmena() {
    const double h = vyskaNadMorem(), p = std::floor(10 * kit::tlakVeVysce(h) + 0.5) / 10;
    const double T = std::floor(10 * teplotaVaru(h) + 0.5) / 10;
    ukazVyskuATlak(h, p);
    teplota.zaokrouhlit_velicinu(T, 1);
    if (!svisle) {
        posunVyskuATlak(h, p);
        teplota.posun(T < 100 ? -10 : 0);
    }
    ukazKurzor(h, T);
    MCvariciVoda.showDegrees(T);
}

const stage::Registration here = stage::simulation<TeplotaVaruVyska>("mf_teplota_varu_vyska");

}  // namespace mf_teplota_varu_vyska
