#include "sims/thermodynamics/mf_vyska_tlak/mf_vyska_tlak.h"

#include <cmath>

#include "common/backdrop.h"
#include "common/sizes.h"

namespace mf_vyska_tlak {

namespace {

constexpr double nejvyse = 30000;  // m

// Pa at an altitude in m
double tlakVeVysce(double h) { return 101325 * std::pow(1 - 0.0000225577 * h, 5.25588); }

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

VyskaTlak::VyskaTlak(const Rozvrzeni& kde)
    : Module(kde.velikost),
      graf(*this, kde.graf, kilometry, kilopascaly, {0xEEEEEE, false, kde.svisle}),
      vyska(*this, "vyska", "h", "[m]", 0x0000FF, kde.vyska, kde.svisle),
      tlak(*this, "tlak", "p", "[kPa]", 0xFF0000, kde.tlak, kde.svisle),
      MCbarometr(add<kit::MercuryBarometer>("MCbarometr",
                                            kit::MercuryBarometer::Letters{kde.svisle, 1, -50})),
      dvojice(*this, "1", {0, nejvyse, 240, 1000, 0.001}, kde.dvojice, [this] { zmena(); }) {
    kit::room(*this, kde.lavice);
    for (const stage::Rect& r : {kde.papir, kde.kartaUdaju, kde.panel})
        kit::card(karty.art, r, kit::Sizes(size).corner);
    MCbarometr.moveTo(kde.barometr);
    MCbarometr.setScale(kde.zvetseni);
    dvojice.slider.setRange(0, nejvyse, 240, 1);
    if (kde.svisle) dvojice.writeOn(add<kit::CvertikalniText>("MCvertikalniText"));
    nakresliKrivku();
    zmena();
}

void VyskaTlak::nakresliKrivku() {
    stage::Drawing& art = graf.MCgraf.art;
    art.line(2, 0xFF0000);
    for (int h = 0; h <= nejvyse; h += 100) {
        const stage::Point p = graf.place(h / 1000.0, tlakVeVysce(h) / 1000);
        if (h == 0) art.moveTo(p.x, p.y);
        art.lineTo(p.x, p.y);
    }
    art.noLine();
}

void VyskaTlak::zmena() {
    const double h = dvojice.slider.value();
    const double p = std::floor(10 * tlakVeVysce(h) + 0.5) / 10;
    graf.showCursor(h / 1000, p / 1000, 270 + 90 * (nejvyse - h) / nejvyse);

    vyska.zaokrouhlit_velicinu2(h);
    tlak.zaokrouhlit_velicinu(p / 1000, 3);
    tlak.posun(p < 10000 ? -20 : p < 100000 ? -10 : 0);
    vyska.posun(h < 10 ? -40 : h < 100 ? -30 : h < 1000 ? -20 : h < 10000 ? -5 : 5);
    MCbarometr.zmenaBarometr(p);
}

const stage::Registration here = stage::simulation<VyskaTlak>("mf_vyska_tlak");

}  // namespace mf_vyska_tlak
