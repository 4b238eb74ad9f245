#include "sims/thermodynamics/mf_galileo_teplomer/mf_galileo_teplomer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/vessel.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mf_galileo_teplomer {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr int nejnizsi = 18, nejvyssi = 26;  // degrees on the tags
constexpr double prirustek = 1.0 / 12;       // s in a frame
constexpr double odklad = 3;                 // s until the temperature moves by itself
constexpr double prirustekTeplota = 1.9;     // px that a bulb moves in a frame
constexpr double rozjezd = 0.3;              // px, while it sets out to sink

constexpr double xBanky(int stupne) { return stupne % 2 ? 63 : 79; }
constexpr double horni(int stupne) { return 71 + (26 - stupne) * 22; }
constexpr double dolni(int stupne) { return 375 - (stupne - 18) * 22; }

constexpr double mistoTeplomeru = 100;  // y
const kit::ThermometerScale stupnice{.from = 17,
                                     .to = 27,
                                     .first = 647 - 17 * 26.5125,
                                     .degree = 26.5125,
                                     .mark = 0.5,
                                     .number = 1,
                                     .letters = 13,
                                     .bulb = 236};

constexpr stage::Colour barvy[] = {0x8E44AD, 0x3F51B5, 0x2196F3, 0x009688, 0x43A047,
                                   0xC0CA33, 0xFFB300, 0xFB6B1D, 0xE53935};

constexpr stage::Colour stin = 0x2A1B10;  // on the table

// Half full, its tag below it.
void kresliBanku(Drawing& art, int stupne) {
    const stage::Colour barva = barvy[stupne - nejnizsi];
    art.line(0.8, 0x7E8A94).moveTo(0, 7).lineTo(0, 11).noLine();
    kit::plate(art, {-7.5, 10, 15, 11}, 2, palette::brass);
    const std::string cislo = std::to_string(stupne);
    const stage::TextFormat pismo{.size = 10, .colour = palette::ink, .bold = true};
    art.add(stage::outlines(cislo, pismo), stage::at(-stage::measure(cislo, pismo).width / 2, 9.6));
    art.line(0.8, stage::mix(barva, palette::ink, 0.4)).fill(0xFFFFFF, 0.8);
    art.circle(0, 0, 8).endFill().noLine();
    art.fill(barva).path("M-7.4 -2H7.4C8.6 10 -8.6 10 -7.4 -2Z").endFill();
    art.fill(0xFFFFFF, 0.75).ellipse(-3, -3.4, 2, 2.8).endFill();
}

}  // namespace

GalileoTeplomer::GalileoTeplomer(const Rozvrzeni& kde)
    : Module(kde.velikost),
      kde(kde),
      teplomer(*this, "teplomer", kde.teplomer, mistoTeplomeru, stupnice),
      MCciselnik1(add<stage::Stepper>("MCciselnik1", kde.ciselnik.width, kde.ciselnik.height)) {
    kit::room(*this, 378);
    postavNadobu();
    postavBanky();
    deska.art.fill(stin, 0.25).ellipse(kde.teplomer + 16, 390, 44, 6).endFill();
    kit::plate(deska.art, {kde.teplomer - 24, 12, 62, 378}, 6, palette::wood);
    kit::card(karta.art, kde.karta, 10);

    MCscroll1.moveTo(kde.posuvnik, mistoTeplomeru + stupnice.y(27));
    MCscroll1.setRange(17, 27, 20, 0.01);
    MCscroll1.setThumb(kit::Sizes(size).thumb);
    MCscroll1.onChange = [this](double) { sliderChanged(); };
    MCciselnik1.moveTo(kde.ciselnik.x, kde.ciselnik.y);
    MCciselnik1.setRange(17.5, 26.5, 0.5, 20);
    MCciselnik1.setFormat({.size = 18, .colour = 0xFF0000, .bold = true});
    MCciselnik1.onChange = [this](double) { stepperChanged(); };
    if (kde.svisle) {
        MCvertikalniText = &add<kit::CvertikalniText>("MCvertikalniText");
        MCvertikalniText->finger = stage::Finger::through;
        MCciselnik1.setFormat({.size = 14, .colour = palette::card});
        ukazCislo();
    }
    // The unit stands behind the number, or over it where there is no room.
    const stage::TextFormat jednotka{.size = 18, .colour = palette::softInk};
    const double stred = kde.posuvnik - stage::measure("°C", jednotka).width / 2;
    karta.art.add(stage::outlines("°C", jednotka),
                  kde.svisle ? stage::at(stred, kde.ciselnik.y - 26)
                             : stage::at(kde.ciselnik.right() + 3, kde.ciselnik.y + 7));

    teplomer.showDegrees(MCciselnik1.value());
    teplota(20);
    ukazVybranou();
    akceKresleni.start();
}

void GalileoTeplomer::postavNadobu() {
    constexpr stage::Colour kapalina = 0xDDEFF8;
    const auto [x, y, sirka, vyska] = kde.nadoba;
    const double stred = x + sirka / 2;
    const kit::Face stena = kit::beaker(kde.nadoba, 14);
    nadoba.art.fill(stin, 0.25);
    nadoba.art.ellipse(stred + 15, y + vyska + 4, sirka / 2 + 26, 7).endFill();
    nadoba.art.fill(palette::glass, 0.45).roundRect(x, y, sirka, vyska, 14).endFill();
    kit::liquid(nadoba.art, stena, y + (kde.svisle ? 23 : 16), kapalina);
    kit::glassWall(sklo.art, stena, 4);
    sklo.art.fill(0xFFFFFF, 0.35).roundRect(x + sirka - 10, y + 28, 4, vyska - 56, 2).endFill();
    kit::plate(sklo.art, {x - 7, y - 10, sirka + 14, 12}, 5, palette::brass);
    kit::ball(sklo.art, stred, y - 17, 8, palette::brass);
}

// In a wide vessel they stand in four columns, so that large ones have room. In a narrow one the
// two columns are so far apart that a ring fits around a bulb.
stage::Point GalileoTeplomer::posunBanky(int stupne) const {
    if (kde.svisle) return {stupne % 2 ? -4.5 : 4.5, 0};
    constexpr double okraj = 5;  // px
    const double sloupec = (kde.nadoba.width - 2 * okraj) / 4;
    return {kde.nadoba.x + okraj + (stupne % 4 + 0.5) * sloupec - xBanky(stupne), -10};
}

void GalileoTeplomer::postavBanky() {
    for (int i = nejnizsi; i <= nejvyssi; ++i) {
        const std::string stupne = std::to_string(i);
        stage::Item& item = add("banka" + stupne);
        item.x = xBanky(i);
        Drawing obraz;
        kresliBanku(obraz, i);
        const stage::Point p = posunBanky(i);
        item.art.add(obraz, {kde.banky, 0, 0, kde.banky, p.x, p.y});
        banka(i).item = &item;
    }
    for (stage::Item* nad :
         {&vybrana, &deska, &karta, &teplomer.item, static_cast<stage::Item*>(&MCscroll1),
          static_cast<stage::Item*>(&MCciselnik1)})
        raise(*nad);
}

void GalileoTeplomer::sliderChanged() {
    MCciselnik1.setValue(MCscroll1.value());
    vstup();
}

void GalileoTeplomer::stepperChanged() {
    MCscroll1.setValue(MCciselnik1.value());
    vstup();
}

void GalileoTeplomer::vstup() {
    cas = 0;
    zrusitOdklad();
    ukazCislo();
    const double t = MCscroll1.value() > 26.5 ? 26.49 : std::max(MCscroll1.value(), 17.5);
    teplota(int(std::floor(t + 1e-9)));
    teplomer.showDegrees(t);
    ukazVybranou();
}

void GalileoTeplomer::teplota(int n) {
    for (int i = nejnizsi; i <= nejvyssi; ++i) banka(i).item->y = i <= n ? dolni(i) : horni(i);
}

void GalileoTeplomer::zrusitOdklad() {
    for (Banka& b : banky) b.klesa = b.stoupa = false;
}

void GalileoTeplomer::kresleni() {
    cas += prirustek;
    if (cas > odklad) krokTeploty();
    for (int i = nejvyssi; i >= nejnizsi; --i) {
        Banka& b = banka(i);
        if (b.klesa) {
            b.item->y += dolni(i) - b.item->y > 120 ? rozjezd : prirustekTeplota;
            b.klesa = b.item->y < dolni(i);
        }
        if (b.stoupa) {
            b.item->y -= prirustekTeplota;
            b.stoupa = b.item->y > horni(i);
        }
    }
    ukazVybranou();
}

// A hundredth of a degree up or down; who leaves its own temperature sets out.
void GalileoTeplomer::krokTeploty() {
    const int setiny = int(std::lround(100 * MCscroll1.value()));
    if (setiny > 2650) nahoru = false;
    if (setiny < 1750) nahoru = true;
    MCscroll1.setValue((setiny + (nahoru ? 1 : -1)) / 100.0);
    const int stupne = setiny / 100;
    if (setiny % 100 == 0 && nejnizsi <= stupne && stupne <= nejvyssi) {
        Banka& b = banka(stupne);
        if (nahoru) {
            b.klesa = true;
        } else {
            b.item->y = dolni(stupne);
            b.stoupa = true;
        }
    }
    MCciselnik1.setValue(MCscroll1.value());
    ukazCislo();
    teplomer.showDegrees(setiny / 100.0);
}

// The lightest one that lies low, or is on its way there. Below 18 degrees all float.
void GalileoTeplomer::ukazVybranou() {
    const int stupne = std::min(int(std::floor(MCscroll1.value() + 1e-9)), nejvyssi);
    vybrana.visible = stupne >= nejnizsi;
    if (!vybrana.visible) return;
    const stage::Point p = banka(stupne).item->place() + posunBanky(stupne);
    const double k = kde.banky;
    vybrana.moveTo(p);
    vybrana.pen.clear();
    vybrana.pen.line(2.5, palette::accent).roundRect(-10 * k, -10 * k, 20 * k, 33.5 * k, 7 * k);
    vybrana.pen.noLine();
}

void GalileoTeplomer::ukazCislo() {
    if (MCvertikalniText) MCvertikalniText->ukazNa(MCciselnik1);
}

const stage::Registration here = stage::simulation<GalileoTeplomer>("mf_galileo_teplomer");

}  // namespace mf_galileo_teplomer
