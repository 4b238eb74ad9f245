#include "sims/thermodynamics/mf_teplota_varu/mf_teplota_varu.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/vessel.h"
#include "stage/numbers.h"

namespace mf_teplota_varu {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double highestPressure = 213315;  // Pa
constexpr double gaugePipeX = 115;          // px from a device's middle to its gauge's pipe
constexpr double pipeY = -290;              // px: of the pipe to the pot

const kit::ChartScale kilopascals{.to = 213,
                                  .px = 2.5,
                                  .gridStep = 20,
                                  .beyondAxis = 0,
                                  .longTickStep = 10,
                                  .shortTickStep = 2,
                                  .numberStep = 20,
                                  .quantity = "p [(kPa)]"};
const kit::ChartScale degrees{.to = 122,
                              .px = 20.0 / 3,
                              .gridStep = 10,
                              .longTickStep = 10,
                              .shortTickStep = 2,
                              .numberStep = 20,
                              .firstAside = 16,
                              .quantity = "t [(°C)]"};

void drawPipe(Drawing& art, const std::vector<stage::Point>& path) {
    art.line(11, kit::tone(palette::copper).edge).polyline(path);
    art.line(8, palette::copper).polyline(path);
    art.line(2, 0xFFFFFF, 0.5).polyline(path).noLine();
}

}  // namespace

BoilingPoint::BoilingPoint(const Layout& layout)
    : Module(layout.sceneSize),
      isUpright(layout.isUpright),
      chart(*this, layout.chart, kilopascals, degrees,
            {.background = 0xCCCCCC,
             .hasLeftCursor = true,
             .hasDrawnLetters = layout.isUpright,
             .raised = 12}),
      pressure(*this, "tlak", "p", "[kPa]", 0x0000FF, layout.pressure, layout.isUpright),
      temperature(*this, "teplota", "t", "[°C]", 0xFF0000, layout.temperature, layout.isUpright),
      MCvariciVoda(add<kit::BoilingPot>("MCvariciVoda", layout.thermometer)),
      pair(*this, "1",
           {.minimum = 0,
            .maximum = highestPressure,
            .value = TLAK0,
            .scale = 1000,
            .step = 0.001,
            .snap = 1},
           layout.pair, [this] { zmena(); }),
      tlacitkoReload(add<stage::Button>("tlacitkoReload", "101.325 kPa", 230.0, 66.0)) {
    tlacitkoReload.setFormat({.size = 30, .colour = palette::ink});
    kit::room(*this, layout.benchY);
    MCvariciVoda.standOnBench(*this, layout.potX, layout.benchY, layout.potScale);
    const double corner = kit::Sizes(size).corner;
    for (const stage::Rect& r : {layout.chartCard, layout.readoutCard, layout.panel})
        kit::card(cards.art, r, corner);
    tea.moveTo(layout.deviceX, layout.benchY);
    tea.setScale(0.75 * layout.potScale / Layout{}.potScale);  // smaller than the pot
    addTea();
    MCvyveva.moveTo(layout.deviceX, layout.benchY);
    MCpapinak.moveTo(layout.deviceX, layout.benchY);
    const stage::Point lid =
        MCvariciVoda.place() + kit::BoilingPot::outlet * layout.potScale - MCvyveva.place();
    buildPump(lid, layout.gauge.y - layout.benchY);
    buildCooker(lid, layout.gauge.y - layout.benchY);
    MCbarometr.moveTo(layout.barometer);
    for (stage::Item* instrument : {static_cast<stage::Item*>(&MCmanometrVyveva),
                                    static_cast<stage::Item*>(&MCmanometrPapinak)})
        instrument->moveTo(layout.gauge);
    for (stage::Item* instrument :
         {static_cast<stage::Item*>(&MCbarometr), static_cast<stage::Item*>(&MCmanometrVyveva),
          static_cast<stage::Item*>(&MCmanometrPapinak)})
        instrument->setScale(layout.gaugeScale);

    tlacitkoReload.moveTo(layout.pair.x, pair.stepper.y);
    tlacitkoReload.onTap = [this](auto&) { tlacitkoKlikReload(); };
    if (layout.isUpright) pair.writeOn(add<kit::CvertikalniText>("MCvertikalniText"));
    chart.drawCurve({0, 0}, 1, 213, 1, [](double kPa) { return kit::boilingPoint(1000 * kPa); });
    zmena();
}

// A glass bell over a beaker of water, and the pump that empties it.
void BoilingPoint::buildPump(stage::Point lid, double gaugeY) {
    Drawing& art = MCvyveva.art;
    drawPipe(art, {{-50, -222}, {-50, pipeY}});
    drawPipe(art, {{gaugePipeX, -110}, {gaugePipeX, gaugeY}});
    drawPipe(art, {lid, {lid.x, pipeY}, {gaugePipeX, pipeY}});
    kit::plate(art, {-160, -16, 340, 16}, 4, palette::steel);
    kit::plate(art, {70, -116, 90, 100}, 8, palette::field);
    kit::plate(art, {84, -130, 62, 16}, 4, palette::steel);
    art.fill(0x22384D).circle(gaugePipeX, -66, 24).endFill();
    art.line(3, 0xB9C8D6).circle(gaugePipeX, -66, 15).noLine();

    const kit::Face beaker = kit::beaker({-122, -112, 144, 92});
    stage::Item& MCvodaVyveva = MCvyveva.add("MCvodaVyveva");
    kit::liquid(MCvodaVyveva.art, beaker, -94);
    kit::addBubbles(MCvodaVyveva, {-122, -94, 144, 74});
    MCvodaVyveva.clip = stage::Rect{-122, -112, 144, 92};
    Drawing& bell = MCvyveva.add("bell").art;
    kit::glassWall(bell, beaker, 3);
    bell.line(3, 0x7FA0B8).fill(palette::glass, 0.25);
    bell.path("M-146 -16V-140C-146 -250 46 -250 46 -140V-16Z").endFill();
    bell.line(5, 0xFFFFFF, 0.7).path("M-130 -60V-140C-130 -176 -116 -194 -98 -204").noLine();
}

void BoilingPoint::buildCooker(stage::Point lid, double gaugeY) {
    Drawing& art = MCpapinak.art;
    drawPipe(art, {{0, -190}, {0, pipeY}});
    drawPipe(art, {lid, {lid.x, pipeY}, {gaugePipeX, pipeY}, {gaugePipeX, gaugeY}});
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
void BoilingPoint::addTea() {
    constexpr stage::Colour china = 0xF7F4EC, outline = 0x9A8F7C, blue = 0x4D7FB8;
    Drawing& art = tea.art;
    art.fill(0x000000, 0.14).ellipse(-40, 0, 128, 8).ellipse(150, 0, 70, 6).endFill();
    const stage::Gradient glaze{.kind = stage::Gradient::radial,
                                .stops = {{0, 0xFFFFFF}, {0.55, china}, {1, 0xCFC7B6}},
                                .box = {-140, -190, 200, 200},
                                .turn = -130,
                                .focus = 0.4};
    // Handle and spout go behind the body.
    art.line(20, outline).moveTo(-112, -122).cubicTo(-190, -150, -190, -40, -108, -46);
    art.line(15, china).moveTo(-112, -122).cubicTo(-190, -150, -190, -40, -108, -46);
    art.line(kit::strong, outline).fill(china);
    art.path("M28 -52C70 -60 62 -120 92 -150L112 -140C96 -110 96 -40 30 -20Z").endFill();
    art.fill(glaze).path("M-74 -150C-150 -120 -140 -20 -84 -4H4C60 -20 70 -120 -6 -150Z");
    art.endFill();
    art.fill(china).path("M-80 -148C-70 -176 -10 -176 0 -148Z").endFill();
    art.fill(blue).circle(-40, -176, 9).endFill().noLine();
    art.line(7, blue, 0.9).moveTo(-122, -82).curveTo(-40, -58, 43, -82).noLine();

    art.line(12, outline).moveTo(190, -58).cubicTo(226, -62, 222, -22, 182, -26);
    art.line(8, china).moveTo(190, -58).cubicTo(226, -62, 222, -22, 182, -26);
    art.line(kit::strong, outline).fill(china);
    art.path("M104 -74H196C194 -34 182 -12 168 -8H132C118 -12 106 -34 104 -74Z").endFill();
    art.fill(0xB5652A).ellipse(150, -73, 43, 6).endFill();
    art.fill(china).roundRect(92, -9, 116, 9, 4.5).endFill();
    art.line(5, blue, 0.9).moveTo(110, -44).curveTo(150, -32, 190, -44);
    art.line(5, 0x9DB0C2, 0.45);  // steam
    for (const double x : {134.0, 164.0})
        art.moveTo(x, -92).cubicTo(x - 18, -112, x + 18, -128, x, -150);
    art.noLine();
}

void BoilingPoint::tlacitkoKlikReload() {
    pair.stepper.setStep(0.001);  // or 101.325 would be rounded
    pair.set(TLAK0 / 1000);
    zmena();
}

void BoilingPoint::zmena() {
    const double p = pair.slider.value();
    showDevices(p);
    // Below 606 Pa the formula falls under the chart's zero. For 0 Pa, where it says nothing, the
    // reading is fixed.
    const double t = p > 0 ? std::max(stage::rounded(kit::boilingPoint(p), 1), 0.0) : 0.6;
    chart.showCursor(p / 1000, t, 90 * p / 213000);
    MCvariciVoda.showDegrees(t);
    pressure.zaokrouhlit_velicinu(p / 1000, 3);
    temperature.zaokrouhlit_velicinu(t, 1);
    if (isUpright) return;
    pressure.closeGap(p / 1000);
    temperature.closeGap(t);
}

void BoilingPoint::showDevices(double p) {
    const bool barometer = TLAK1 <= p && p <= TLAK2;
    const bool pump = p < TLAK0;
    const bool cooker = p > TLAK0;
    MCbarometr.visible = barometer;
    tea.visible = p == TLAK0;
    MCvyveva.visible = MCmanometrVyveva.visible = pump;
    MCpapinak.visible = MCmanometrPapinak.visible = cooker;
    MCvyveva.alpha = barometer ? 0.5 : 1;
    MCpapinak.alpha = barometer ? 0.3 : 1;
    MCvariciVoda.cover(pump ? MCvyveva.alpha : cooker ? MCpapinak.alpha : 0);
    if (barometer) MCbarometr.vypocitejTlakBarometr(p);
    if (pump) MCmanometrVyveva.showPressure(p);
    if (cooker) MCmanometrPapinak.showPressure(p);
    tlacitkoReload.visible = p != TLAK0;
    const double step = !barometer ? 0.1 : p == TLAK0 ? 0.001 : 0.01;
    pair.stepper.setStep(step);
    // From a number that a coarser step has rounded, plus could lead down.
    if (std::abs(pair.value() - p / 1000) > step / 2) pair.set(p / 1000);
}

const stage::Registration here = stage::simulation<BoilingPoint>("mf_teplota_varu");

}  // namespace mf_teplota_varu
