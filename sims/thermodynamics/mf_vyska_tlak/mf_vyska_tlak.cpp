#include "sims/thermodynamics/mf_vyska_tlak/mf_vyska_tlak.h"

#include <cmath>

namespace mf_vyska_tlak {

namespace {

constexpr double nejvyse = 30000;  // m

const kit::ChartScale kilometry{.od = 0,
                                .po = 30,
                                .px = 500.0 / 30,
                                .sit = 5,
                                .zaOsu = 20,
                                .delsi = 5,
                                .delsiPul = 4,
                                .kratsi = 1,
                                .kratsiPul = 2,
                                .cislo = 5,
                                .posledniCislo = 30,
                                .prvniVedle = 10,
                                .velicina = "h [(km)]"};
const kit::ChartScale kilopascaly{.od = 0,
                                  .po = 101,
                                  .px = 8,
                                  .sit = 10,
                                  .zaOsu = 5,
                                  .delsi = 10,
                                  .delsiPul = 5,
                                  .kratsi = 2,
                                  .kratsiPul = 2,
                                  .cislo = 20,
                                  .posledniCislo = 100,
                                  .prvniVedle = 8,
                                  .velicina = "p [(kPa)]"};

}  // namespace

VyskaTlak::VyskaTlak(const kit::AltitudePlaces& kde)
    : AltitudeChart(kde, {.vyska = kilometry,
                          .velicina = kilopascaly,
                          .pozadi = 0xEEEEEE,
                          .tlak = 0xFF0000,
                          .rozsah = {0, nejvyse, 240, 1000, 0.001},
                          .cisla = {kde.svisle, 1, -50}}) {
    graf.krivka({0, 101.325}, 0, 300, 0.1,
                [](double km) { return kit::tlakVeVysce(1000 * km) / 1000; });
    zmena();
}

void VyskaTlak::zmena() {
    const double h = vyskaNadMorem();
    const double p = std::floor(10 * kit::tlakVeVysce(h) + 0.5) / 10;
    ukazKurzor(h / 1000, p / 1000);
    ukazVyskuATlak(h, p);
    posunVyskuATlak(h, p);
}

const stage::Registration here = stage::simulation<VyskaTlak>("mf_vyska_tlak");

}  // namespace mf_vyska_tlak
