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
constexpr double vinuti = 27;  // px: half the length of the coil's winding
constexpr double wire = 2;

double polomerVrstvy(int vrstva) { return 8 + 3 * vrstva; }  // px; the first one is 0

void legs(Drawing& d, double body) {
    d.line(wire, tone(palette::steel).edge);
    d.moveTo(-reach, 0).lineTo(-body, 0).moveTo(body, 0).lineTo(reach, 0);
    d.noLine();
}

// The ground of a symbol hides the lead that runs on beneath it.
void symbolGround(Drawing& d, double half, double height) {
    d.fill(palette::card).rect(-half, -height / 2, 2 * half, height).endFill();
}

void kresliZavit(Drawing& d, int vrstva) {
    const double r = polomerVrstvy(vrstva);
    const stage::Gradient med{.stops = {{0, 0x8A4A1C}, {0.35, 0xF2B07A}, {1, 0x7A3B12}},
                              .box = {-r, -1, 2 * r, 2}};
    d.fill(med).rect(-r, -0.7, 2 * r, 1.4).endFill();
    d.fill(0x5A2A0C, 0.75).rect(-r, 0.35, 2 * r, 0.35).endFill();
}

void kresliCivku(Drawing& d, int vzhled, bool foot) {
    if (vzhled == 2) {
        symbolGround(d, 28, 20);
        legs(d, 28);
        d.line(2.5, palette::ink);
        for (int i = 0; i < 4; ++i) d.arc(-21 + 14 * i, 0, 7, 180, 360);
        d.noLine();
        return;
    }
    // A bobbin: its core, and a cheek on either side that carries the pin.
    constexpr double celo = 26;
    plate(d, {-vinuti, -6, 2 * vinuti, 12}, 1, 0xE3CFA4);
    legs(d, vinuti);
    if (foot) {
        d.fill(palette::card).rect(vinuti + 4, -2, reach - vinuti - 3, 4).endFill();
        d.line(wire, tone(palette::steel).edge)
            .moveTo(vinuti, RlcParts::coilFoot)
            .lineTo(reach, RlcParts::coilFoot)
            .noLine();
    }
    plate(d, {-vinuti - 4, -celo, 5, 2 * celo}, 2, 0x3A4653);
    plate(d, {vinuti - 1, -celo, 5, 2 * celo + (foot ? 7 : 0)}, 2, 0x3A4653);
}

void kresliKondenzator(Drawing& d, int vzhled) {
    if (vzhled == 3) {
        symbolGround(d, 5, 20);
        legs(d, 4);
        d.line(3, palette::ink)
            .moveTo(-4, -15)
            .lineTo(-4, 15)
            .moveTo(4, -15)
            .lineTo(4, 15)
            .noLine();
        return;
    }
    legs(d, 20);
    if (vzhled == 2) {
        plate(d, {-26, -17, 52, 34}, 4, 0xE8B23A);
        return;
    }
    const Tone keramika = tone(0xE59B4A);
    d.line(edge, keramika.edge)
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, keramika.shine}, {1, keramika.lit}},
                              .box = {-30, -24, 50, 40}})
        .ellipse(0, 0, 25, 15)
        .endFill()
        .noLine();
}

}  // namespace

RlcParts::RlcParts(stage::Module& scene, const Places& places)
    : MCrezistor(scene.add<stage::Film>("MCrezistor", 2, stage::Film::Draw{}, false)),
      MCcivka(scene.add<stage::Film>("MCcivka", 2, stage::Film::Draw{}, false)),
      MCkondenzator(scene.add<stage::Film>("MCkondenzator", 3, kresliKondenzator, false)),
      MCkondenzatorText(MCkondenzator.add("MCkondenzatorText")),
      cText(MCkondenzatorText.add<stage::Text>(
          "cText", "",
          stage::TextFormat{
              .size = 14, .colour = palette::ink, .bold = true, .align = stage::TextFormat::centre},
          50.0, 18.0)) {
    cText.moveTo(-25, -9);
    postavRezistor();
    postavCivku(places.foot);
    MCrezistor.moveTo(places.resistor.x - reach, places.resistor.y - 0.3 * reach);
    MCcivka.moveTo(places.coil);
    MCkondenzator.moveTo(places.capacitor);
    for (Item* part : {&MCrezistor, &MCcivka, &MCkondenzator}) part->handCursor = true;
}

void RlcParts::postavRezistor() {
    addResistor(MCrezistor, 2 * reach);
    MCrezistor.hold(*MCrezistor.child("lesk"), 1, 1);
    MCrezistor.draw([real = MCrezistor.art](Drawing& d, int vzhled) {
        if (vzhled == 1) {
            d.add(real);
            return;
        }
        Drawing symbol;
        legs(symbol, 26);
        symbol.line(2.5, palette::ink).fill(palette::card).rect(-26, -9, 52, 18).endFill().noLine();
        d.add(symbol, stage::at(reach, 0.3 * reach));
    });
}

void RlcParts::postavCivku(bool foot) {
    MCcivka.draw([foot](Drawing& d, int vzhled) { kresliCivku(d, vzhled, foot); });
    std::array<Item*, vrstev> MCdraty{};
    for (int i = 0; i < vrstev; ++i) {
        Item& draty = MCcivka.add("MCdraty" + std::to_string(i + 1));
        draty.scaleY = 2 * (vinuti - 2) / (pocetZavitu - 1);
        draty.rotation = 90;  // its turns lie one beside the other, from the right to the left
        draty.moveTo(vinuti - 2, 0);
        MCdraty[i] = &draty;
    }
    MCcivka.pose([MCdraty](int vzhled) {
        for (Item* draty : MCdraty) draty->visible = vzhled == 1;
    });
    vytvorZavity(MCdraty);
}

void RlcParts::vytvorZavity(const std::array<Item*, vrstev>& MCdraty) {
    for (std::size_t k = 0; k < MCdraty.size(); ++k) {
        for (int i = 0; i < pocetZavitu; ++i) {
            Item& zavit = MCdraty[k]->add("Czavit" + std::to_string(k + 1) + "RLC");
            kresliZavit(zavit.art, int(k));
            const double yy = pocetZavitu - 1 - i;
            zavit.y = yy;
            zavit.visible = false;
            poleZavitu[k][i] = {&zavit, yy};
        }
    }
}

// Three digits, the power of ten, the tolerance.
void RlcParts::barevneHodnotyR(const DigitEntry& R) {
    constexpr int zlata = 10, stribrna = 11, tolerance = 5;
    const int n = R.number(), e = 3 * R.row() + R.point() - 2;
    const int nasobitel = e == -1 ? zlata : e == -2 ? stribrna : e;
    obarviRezistor(MCrezistor, {n / 100, n / 10 % 10, n % 10, nasobitel, tolerance}, cislaBarva);
}

// Two digits, the power of ten in picofarads, the tolerance.
void RlcParts::barevneHodnotyC(const DigitEntry& C) {
    MCkondenzatorText.visible = kondenzatorReal;
    if (!kondenzatorReal) {
        MCkondenzator.goTo(3);
        return;
    }
    const bool velky = C.value() > 1e-7;
    const int d = C.point() + 5 - 3 * C.row();
    MCkondenzator.goTo(velky ? 2 : 1);
    cText.setText(C.digits[2]->label() + C.digits[1]->label() + std::to_string(d == -1 ? 9 : d) +
                  (velky ? "J" : "G"));
}

// The turns grow with the logarithm: 27 more for ten times the inductance.
void RlcParts::barevneHodnotyL(double L) {
    udelejZavity(L > 0 ? int(27.18289194 * std::log10(108839827.4 * L) + 1) : 0);
}

void RlcParts::udelejZavity(int n) {
    constexpr int N = pocetZavitu;
    const double r = stage::random();
    const auto plna = [this](int vrstva) {
        for (const Zavit& zavit : poleZavitu[vrstva]) {
            zavit.item->visible = true;
            zavit.item->y = zavit.yy;
        }
    };
    if (n >= vrstev * N) {
        plna(vrstev - 1);
        return;
    }
    const int k = n / N, m = n % N;  // the top layer, and how many turns it has
    if (k > 0) plna(k - 1);
    const double prvni = N - 1;
    for (int i = 0; i < m; ++i) {
        const Zavit& zavit = poleZavitu[k][i];
        zavit.item->visible = true;
        zavit.item->y = m > N / 6 ? prvni - i * prvni / (m - 1) : zavit.yy - 4 * i;
        if (i > 0 && i < m - 1) zavit.item->y += r;  // wound by hand
    }
    for (int vrstva = k; vrstva < vrstev; ++vrstva) {
        for (int i = vrstva == k ? m : 0; i < N; ++i) poleZavitu[vrstva][i].item->visible = false;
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
