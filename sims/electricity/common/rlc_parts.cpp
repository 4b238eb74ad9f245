#include "sims/electricity/common/rlc_parts.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/common/resistor.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double reach = RlcParts::reach;
constexpr double halfWinding = 27;  // px: half the length of the coil's winding
constexpr double wireWidth = 2;     // px

double layerRadius(int layer) { return 8 + 3 * layer; }  // px; the first one is 0

void drawLegs(Drawing& d, double body) {
    d.line(wireWidth, tone(palette::steel).edge);
    d.moveTo(-reach, 0).lineTo(-body, 0).moveTo(body, 0).lineTo(reach, 0);
    d.noLine();
}

// The ground of a symbol hides the lead that runs on beneath it.
void drawSymbolGround(Drawing& d, double half, double height) {
    d.fill(palette::card).rect(-half, -height / 2, 2 * half, height).endFill();
}

void drawTurn(Drawing& d, int layer) {
    const double r = layerRadius(layer);
    const stage::Gradient copper{.stops = {{0, 0x8A4A1C}, {0.35, 0xF2B07A}, {1, 0x7A3B12}},
                                 .box = {-r, -1, 2 * r, 2}};
    d.fill(copper).rect(-r, -0.7, 2 * r, 1.4).endFill();
    d.fill(0x5A2A0C, 0.75).rect(-r, 0.35, 2 * r, 0.35).endFill();
}

void drawCoil(Drawing& d, int frame, bool foot) {
    if (frame == 2) {
        drawSymbolGround(d, 28, 20);
        drawLegs(d, 28);
        d.line(2.5, palette::ink);
        for (int i = 0; i < 4; ++i) d.arc(-21 + 14 * i, 0, 7, 180, 360);
        d.noLine();
        return;
    }
    // A bobbin: its core, and a cheek on either side that carries the pin.
    constexpr double halfCheek = 26;
    plate(d, {-halfWinding, -6, 2 * halfWinding, 12}, 1, 0xE3CFA4);
    drawLegs(d, halfWinding);
    if (foot) {
        d.fill(palette::card).rect(halfWinding + 4, -2, reach - halfWinding - 3, 4).endFill();
        d.line(wireWidth, tone(palette::steel).edge)
            .moveTo(halfWinding, RlcParts::coilFoot)
            .lineTo(reach, RlcParts::coilFoot)
            .noLine();
    }
    plate(d, {-halfWinding - 4, -halfCheek, 5, 2 * halfCheek}, 2, 0x3A4653);
    plate(d, {halfWinding - 1, -halfCheek, 5, 2 * halfCheek + (foot ? 7 : 0)}, 2, 0x3A4653);
}

void drawCapacitor(Drawing& d, int frame) {
    if (frame == 3) {
        drawSymbolGround(d, 5, 20);
        drawLegs(d, 4);
        d.line(3, palette::ink)
            .moveTo(-4, -15)
            .lineTo(-4, 15)
            .moveTo(4, -15)
            .lineTo(4, 15)
            .noLine();
        return;
    }
    drawLegs(d, 20);
    if (frame == 2) {
        plate(d, {-26, -17, 52, 34}, 4, 0xE8B23A);
        return;
    }
    const Tone ceramic = tone(0xE59B4A);
    d.line(edge, ceramic.edge)
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, ceramic.shine}, {1, ceramic.lit}},
                              .box = {-30, -24, 50, 40}})
        .ellipse(0, 0, 25, 15)
        .endFill()
        .noLine();
}

}  // namespace

RlcParts::RlcParts(stage::Module& scene, const Places& places)
    : MCrezistor(scene.add<stage::Film>("MCrezistor", 2, stage::Film::Draw{}, false)),
      MCcivka(scene.add<stage::Film>("MCcivka", 2, stage::Film::Draw{}, false)),
      MCkondenzator(scene.add<stage::Film>("MCkondenzator", 3, drawCapacitor, false)),
      MCkondenzatorText(MCkondenzator.add("MCkondenzatorText")),
      cText(MCkondenzatorText.add<stage::Text>(
          "cText", "",
          stage::TextFormat{
              .size = 14, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre},
          50.0, 18.0)) {
    cText.moveTo(-25, -9);
    buildResistor();
    buildCoil(places.foot);
    MCrezistor.moveTo(places.resistor.x - reach, places.resistor.y - 0.3 * reach);
    MCcivka.moveTo(places.coil);
    MCkondenzator.moveTo(places.capacitor);
    for (Item* part : {&MCrezistor, &MCcivka, &MCkondenzator}) part->handCursor = true;
}

void RlcParts::buildResistor() {
    addResistor(MCrezistor, 2 * reach);
    MCrezistor.hold(*MCrezistor.child("shine"), 1, 1);
    MCrezistor.draw([real = MCrezistor.art](Drawing& d, int frame) {
        if (frame == 1) {
            d.add(real);
            return;
        }
        Drawing symbol;
        drawLegs(symbol, 26);
        symbol.line(2.5, palette::ink).fill(palette::card).rect(-26, -9, 52, 18).endFill().noLine();
        d.add(symbol, stage::at(reach, 0.3 * reach));
    });
}

void RlcParts::buildCoil(bool foot) {
    MCcivka.draw([foot](Drawing& d, int frame) { drawCoil(d, frame, foot); });
    std::array<Item*, layerCount> layers{};
    for (int i = 0; i < layerCount; ++i) {
        Item& wires = MCcivka.add("layer" + std::to_string(i + 1));
        wires.scaleY = 2 * (halfWinding - 2) / (pocetZavitu - 1);
        wires.rotation = 90;  // its turns lie one beside the other, from the right to the left
        wires.moveTo(halfWinding - 2, 0);
        layers[i] = &wires;
    }
    MCcivka.pose([layers](int frame) {
        for (Item* wires : layers) wires->visible = frame == 1;
    });
    vytvorZavity(layers);
}

void RlcParts::vytvorZavity(const std::array<Item*, layerCount>& layers) {
    for (std::size_t k = 0; k < layers.size(); ++k) {
        for (int i = 0; i < pocetZavitu; ++i) {
            Item& turn = layers[k]->add("Czavit" + std::to_string(k + 1) + "RLC");
            drawTurn(turn.art, int(k));
            const double yy = pocetZavitu - 1 - i;
            turn.y = yy;
            turn.visible = false;
            turns[k][i] = {&turn, yy};
        }
    }
}

void RlcParts::barevneHodnotyR(double ohms) {
    if (ohms > 0) obarviRezistor(MCrezistor, *bandsOf(ohms), cislaBarva);
}

// Two digits, the power of ten in picofarads (9 for a tenth), the tolerance.
void RlcParts::barevneHodnotyC(const DigitEntry& C) {
    MCkondenzatorText.visible = kondenzatorReal;
    if (!kondenzatorReal) {
        MCkondenzator.goTo(3);
        return;
    }
    const bool isLarge = C.value() > 1e-7;
    const int power = C.point() + 5 - 3 * C.row();
    MCkondenzator.goTo(isLarge ? 2 : 1);
    cText.setText(std::to_string(C.number() / 100) + std::to_string(C.number() / 10 % 10) +
                  std::to_string(power == -1 ? 9 : power) + (isLarge ? "J" : "G"));
}

// The turns grow with the logarithm: 27 more for ten times the inductance, up to all 300 at 999 H.
void RlcParts::barevneHodnotyL(double L) {
    udelejZavity(L > 0 ? int(27.18289194 * std::log10(108839827.4 * L) + 1) : 0);
}

void RlcParts::udelejZavity(int n) {
    constexpr int N = pocetZavitu;
    const double r = stage::random();
    const auto fillLayer = [this](int layer) {
        for (const Turn& turn : turns[layer]) {
            turn.item->visible = true;
            turn.item->y = turn.yy;
        }
    };
    if (n >= layerCount * N) {
        fillLayer(layerCount - 1);
        return;
    }
    const int k = n / N, m = n % N;  // the top layer, and how many turns it has
    if (k > 0) fillLayer(k - 1);     // it covers those below it
    const double first = N - 1;
    // The turns are spread over the whole layer; if they are few, they stand five places apart.
    for (int i = 0; i < m; ++i) {
        const Turn& turn = turns[k][i];
        turn.item->visible = true;
        turn.item->y = m > N / 6 ? first - i * first / (m - 1) : turn.yy - 4 * i;
        if (i > 0 && i < m - 1) turn.item->y += r;  // wound by hand
    }
    for (int layer = k; layer < layerCount; ++layer) {
        for (int i = layer == k ? m : 0; i < N; ++i) turns[layer][i].item->visible = false;
    }
}

void RlcParts::tlacitkoKlikRezistor() {
    MCrezistor.goTo(3 - MCrezistor.frame());
    for (int i = 1; i <= 5; ++i)
        MCrezistor.child("MCprouzek" + std::to_string(i))->visible = MCrezistor.frame() == 1;
}

void RlcParts::tlacitkoKlikKondenzator(const DigitEntry& C) {
    kondenzatorReal = !kondenzatorReal;
    barevneHodnotyC(C);
}

void RlcParts::tlacitkoKlikCivka() { MCcivka.goTo(3 - MCcivka.frame()); }

}  // namespace kit
