#include "sims/thermodynamics/mf_teplota_varu/mf_teplota_varu.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/vessel.h"

namespace mf_teplota_varu {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double TLAK0 = 101325;                 // Pa: normal pressure
constexpr double TLAK1 = 97500, TLAK2 = 104500;  // Pa: the ends of the barometer's dial
constexpr double nejvice = 213315;               // Pa
constexpr double roura = 115;                    // px from a device's middle to its gauge's pipe
constexpr double rozvod = -290;                  // px: the y of the pipe to the pot

const kit::ChartScale kilopascaly{.od = 0,
                                  .po = 213,
                                  .px = 2.5,
                                  .sit = 20,
                                  .zaOsu = 0,
                                  .delsi = 10,
                                  .delsiPul = 4,
                                  .kratsi = 2,
                                  .kratsiPul = 2,
                                  .cislo = 20,
                                  .posledniCislo = 200,
                                  .prvniVedle = 10,
                                  .velicina = "p [(kPa)]"};
const kit::ChartScale stupne{.od = 0,
                             .po = 122,
                             .px = 20.0 / 3,
                             .sit = 10,
                             .zaOsu = 5,
                             .delsi = 10,
                             .delsiPul = 5,
                             .kratsi = 2,
                             .kratsiPul = 2,
                             .cislo = 20,
                             .posledniCislo = 120,
                             .prvniVedle = 16,
                             .velicina = "t [(°C)]"};

void kresliRouru(Drawing& art, const std::vector<stage::Point>& kudy) {
    art.line(11, kit::tone(palette::copper).edge).polyline(kudy);
    art.line(8, palette::copper).polyline(kudy);
    art.line(2, 0xFFFFFF, 0.5).polyline(kudy).noLine();
}

}  // namespace

TeplotaVaru::TeplotaVaru(const Rozvrzeni& kde)
    : Module(kde.velikost),
      svisle(kde.svisle),
      graf(*this, kde.graf, kilopascaly, stupne, {0xCCCCCC, true, kde.svisle, 12}),
      tlak(*this, "tlak", "p", "[kPa]", 0x0000FF, kde.tlak, kde.svisle),
      teplota(*this, "teplota", "t", "[°C]", 0xFF0000, kde.teplota, kde.svisle),
      MCvariciVoda(add<kit::BoilingPot>("MCvariciVoda", kde.teplomer)),
      dvojice(*this, "1", {0, nejvice, TLAK0, 1000, 0.001}, kde.dvojice, [this] { zmena(); }),
      tlacitkoReload(add<stage::Button>("tlacitkoReload", "101.325 kPa", 230.0, 66.0)) {
    tlacitkoReload.setFormat({.size = 30, .colour = palette::ink});
    kit::room(*this, kde.lavice);
    kit::shadow(*this, {kde.hrnec, kde.lavice}, 224 * kde.zvetseniHrnce);
    const double roh = kit::Sizes(size).corner;
    for (const stage::Rect& r : {kde.papir, kde.udaje, kde.panel}) kit::card(karty.art, r, roh);
    MCvariciVoda.setScale(kde.zvetseniHrnce);
    MCvariciVoda.moveTo(kde.hrnec, kde.lavice - kit::BoilingPot::dole * kde.zvetseniHrnce);
    caj.moveTo(kde.pristroj, kde.lavice);
    caj.setScale(0.75 * kde.zvetseniHrnce / Rozvrzeni{}.zvetseniHrnce);  // smaller than the pot
    postavCaj();
    MCvyveva.moveTo(kde.pristroj, kde.lavice);
    MCpapinak.moveTo(kde.pristroj, kde.lavice);
    const stage::Point viko =
        MCvariciVoda.place() + kit::BoilingPot::hrdlo * kde.zvetseniHrnce - MCvyveva.place();
    postavVyvevu(viko, kde.manometr.y - kde.lavice);
    postavPapinak(viko, kde.manometr.y - kde.lavice);
    MCbarometr.moveTo(kde.barometr);
    for (stage::Item* meridlo : {static_cast<stage::Item*>(&MCmanometrVyveva),
                                 static_cast<stage::Item*>(&MCmanometrPapinak)})
        meridlo->moveTo(kde.manometr);
    for (stage::Item* meridlo :
         {static_cast<stage::Item*>(&MCbarometr), static_cast<stage::Item*>(&MCmanometrVyveva),
          static_cast<stage::Item*>(&MCmanometrPapinak)})
        meridlo->setScale(kde.zvetseniMeridel);

    tlacitkoReload.moveTo(kde.dvojice.x, dvojice.stepper.y);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };
    if (kde.svisle) dvojice.writeOn(add<kit::CvertikalniText>("MCvertikalniText"));
    graf.krivka({0, 0}, 1, 213, 1, [](double kPa) { return kit::boilingPoint(1000 * kPa); });
    zmena();
}

// A glass bell over a beaker of water, and the pump that empties it.
void TeplotaVaru::postavVyvevu(stage::Point viko, double manometr) {
    Drawing& art = MCvyveva.art;
    kresliRouru(art, {{-50, -222}, {-50, rozvod}});
    kresliRouru(art, {{roura, -110}, {roura, manometr}});
    kresliRouru(art, {viko, {viko.x, rozvod}, {roura, rozvod}});
    kit::plate(art, {-160, -16, 340, 16}, 4, palette::steel);
    kit::plate(art, {70, -116, 90, 100}, 8, palette::field);
    kit::plate(art, {84, -130, 62, 16}, 4, palette::steel);
    art.fill(0x22384D).circle(roura, -66, 24).endFill();
    art.line(3, 0xB9C8D6).circle(roura, -66, 15).noLine();

    const kit::Face kadinka = kit::beaker({-122, -112, 144, 92});
    stage::Item& MCvodaVyveva = MCvyveva.add("MCvodaVyveva");
    kit::liquid(MCvodaVyveva.art, kadinka, -94);
    kit::addBubbles(MCvodaVyveva, {-122, -94, 144, 74});
    MCvodaVyveva.clip = stage::Rect{-122, -112, 144, 92};
    Drawing& zvon = MCvyveva.add("zvon").art;
    kit::glassWall(zvon, kadinka, 3);
    zvon.line(3, 0x7FA0B8).fill(palette::glass, 0.25);
    zvon.path("M-146 -16V-140C-146 -250 46 -250 46 -140V-16Z").endFill();
    zvon.line(5, 0xFFFFFF, 0.7).path("M-130 -60V-140C-130 -176 -116 -194 -98 -204").noLine();
}

void TeplotaVaru::postavPapinak(stage::Point viko, double manometr) {
    Drawing& art = MCpapinak.art;
    kresliRouru(art, {{0, -190}, {0, rozvod}});
    kresliRouru(art, {viko, {viko.x, rozvod}, {roura, rozvod}, {roura, manometr}});
    kit::plate(art, {-140, -20, 250, 20}, 4, palette::rubber);
    art.fill(0xFF5A2A).roundRect(-116, -24, 202, 5, 2.5).endFill();
    kit::plate(art, {-180, -140, 50, 18}, 6, palette::rubber);
    kit::plate(art, {100, -140, 50, 18}, 6, palette::rubber);
    kit::plate(art, {-132, -158, 234, 135}, 12, palette::steel);
    kit::plate(art, {-140, -174, 250, 20}, 8, palette::steel);
    art.line(kit::edge, kit::tone(palette::steel).edge).fill(palette::steel);
    art.path("M-120 -174C-90 -196 60 -196 90 -174Z").endFill().noLine();
    kit::plate(art, {-92, -206, 20, 22}, 4, palette::halt);  // the valve
}

// A pot and a cup: in the open air water boils as everybody knows it.
void TeplotaVaru::postavCaj() {
    constexpr stage::Colour porcelan = 0xF7F4EC, obrys = 0x9A8F7C, modra = 0x4D7FB8;
    Drawing& art = caj.art;
    art.fill(0x000000, 0.14).ellipse(-40, 0, 128, 8).ellipse(150, 0, 70, 6).endFill();
    const stage::Gradient glazura{.kind = stage::Gradient::radial,
                                  .stops = {{0, 0xFFFFFF}, {0.55, porcelan}, {1, 0xCFC7B6}},
                                  .box = {-140, -190, 200, 200},
                                  .turn = -130,
                                  .focus = 0.4};
    // Handle and spout go behind the body.
    art.line(20, obrys).moveTo(-112, -122).cubicTo(-190, -150, -190, -40, -108, -46);
    art.line(15, porcelan).moveTo(-112, -122).cubicTo(-190, -150, -190, -40, -108, -46);
    art.line(kit::strong, obrys).fill(porcelan);
    art.path("M28 -52C70 -60 62 -120 92 -150L112 -140C96 -110 96 -40 30 -20Z").endFill();
    art.fill(glazura).path("M-74 -150C-150 -120 -140 -20 -84 -4H4C60 -20 70 -120 -6 -150Z");
    art.endFill();
    art.fill(porcelan).path("M-80 -148C-70 -176 -10 -176 0 -148Z").endFill();
    art.fill(modra).circle(-40, -176, 9).endFill().noLine();
    art.line(7, modra, 0.9).moveTo(-122, -82).curveTo(-40, -58, 43, -82).noLine();

    art.line(12, obrys).moveTo(190, -58).cubicTo(226, -62, 222, -22, 182, -26);
    art.line(8, porcelan).moveTo(190, -58).cubicTo(226, -62, 222, -22, 182, -26);
    art.line(kit::strong, obrys).fill(porcelan);
    art.path("M104 -74H196C194 -34 182 -12 168 -8H132C118 -12 106 -34 104 -74Z").endFill();
    art.fill(0xB5652A).ellipse(150, -73, 43, 6).endFill();
    art.fill(porcelan).roundRect(92, -9, 116, 9, 4.5).endFill();
    art.line(5, modra, 0.9).moveTo(110, -44).curveTo(150, -32, 190, -44);
    art.line(5, 0x9DB0C2, 0.45);  // steam
    for (const double x : {134.0, 164.0})
        art.moveTo(x, -92).cubicTo(x - 18, -112, x + 18, -128, x, -150);
    art.noLine();
}

void TeplotaVaru::tlacitkoKlikReload() {
    dvojice.stepper.setStep(0.001);
    dvojice.set(TLAK0 / 1000);
    zmena();
}

void TeplotaVaru::zmena() {
    const double p = dvojice.slider.value();
    ukazPristroje(p);
    // Below 606 Pa the formula falls under the chart's zero.
    const double T = p > 0 ? std::max(std::floor(10 * kit::boilingPoint(p) + 0.5) / 10, 0.0) : 0.6;
    graf.showCursor(p / 1000, T, 90 * p / 213000);
    MCvariciVoda.showDegrees(T);
    tlak.zaokrouhlit_velicinu(p / 1000, 3);
    teplota.zaokrouhlit_velicinu(T, 1);
    if (svisle) return;
    tlak.posun(p < 10000 ? -20 : p < 100000 ? -10 : 0);
    teplota.posun(T < 10 ? -20 : T < 100 ? -10 : 0);
}

void TeplotaVaru::ukazPristroje(double p) {
    const bool barometr = TLAK1 <= p && p <= TLAK2, vyveva = p<TLAK0, papinak = p> TLAK0;
    MCbarometr.visible = barometr;
    caj.visible = p == TLAK0;
    MCvyveva.visible = MCmanometrVyveva.visible = vyveva;
    MCpapinak.visible = MCmanometrPapinak.visible = papinak;
    MCvyveva.alpha = barometr ? 0.5 : 1;
    MCpapinak.alpha = barometr ? 0.3 : 1;
    MCvariciVoda.cover(vyveva ? MCvyveva.alpha : papinak ? MCpapinak.alpha : 0);
    if (barometr) MCbarometr.vypocitejTlakBarometr(p);
    if (vyveva) MCmanometrVyveva.vypocitejTlak(p);
    if (papinak) MCmanometrPapinak.vypocitejTlak(p);
    tlacitkoReload.visible = p != TLAK0;
    dvojice.stepper.setStep(!barometr ? 0.1 : p == TLAK0 ? 0.001 : 0.01);
}

const stage::Registration here = stage::simulation<TeplotaVaru>("mf_teplota_varu");

}  // namespace mf_teplota_varu
