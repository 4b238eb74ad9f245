#include "sims/gravitation/gp_vrh_svisly/gp_vrh_svisly.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/gravitation/common/hills.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace gp_vrh_svisly {

using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double pruzina = 69.65;              // px: the released spring
constexpr double vyska = 358.15;               // y of the throw's start
constexpr double korba = vyska + pruzina - 6;  // y of the truck, just above its bed
constexpr double cil = 110, metruCile = 125;   // y of the target and its height in m
constexpr double pata = vyska + pruzina;       // y of the spring's foot, on the truck's bed
constexpr double zem = 476;
constexpr double plosina = 18, vez = 142;  // px right of the spring: the platform's end, the tower
constexpr double podlaha = cil + 24;       // y of the platform: the target is at the gorilla's hand
constexpr double sirkaBananu = 30;
constexpr double velikostGorily = 1.5;

// The gorilla's platform: it reaches from a tower beside the truck to the banana's way.
void kresliVez(stage::Drawing& art, double x) {
    constexpr stage::Colour ocel = 0x8A97A5;
    constexpr double pole = (zem - podlaha) / 8;  // px from brace to brace
    const auto pul = [](double y) { return stage::onLine(y, {podlaha, 12}, {zem, 22}); };
    const double stred = x + vez;
    art.line(3, ocel);
    for (const double s : {-1.0, 1.0})
        art.moveTo(stred + s * pul(zem), zem).lineTo(stred + s * pul(podlaha), podlaha + 4);
    art.moveTo(stred - pul(podlaha + pole), podlaha + pole).lineTo(x + plosina + 40, podlaha + 5);
    art.line(1.5, ocel);
    for (double y = podlaha; y < zem - pole / 2; y += pole)
        for (const double s : {-1.0, 1.0})
            art.moveTo(stred + s * pul(y), y).lineTo(stred - s * pul(y + pole), y + pole);
    art.noLine();
    kit::plate(art, {x + plosina, podlaha, vez - plosina + 20, 7}, 2, palette::wood);
}

}  // namespace

VrhSvisly::VrhSvisly(const Rozvrzeni& rozvrzeni) : Module(rozvrzeni.velikost), kde(rozvrzeni) {
    MCcil.moveTo(kde.nakladak, cil);
    MCcil.art.fill(0, 0).rect(-30, -60, 60, 60).endFill();
    pomer = (vyska - MCcil.y) / metruCile;
    kresliKrajinu();
    MCgorila.moveTo(kde.nakladak + plosina + 26 * velikostGorily, podlaha - 35 * velikostGorily);
    MCgorila.setScale(velikostGorily);
    kresliAuto();
    postavUdaje();
    textNad.moveTo(18, -3);
    let.tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    nastaveni();
}

void VrhSvisly::kresliKrajinu() {
    const double x = kde.nakladak;
    kit::outdoors(*this, zem);
    kit::hills(*this, zem);
    if (x > 220) kit::cloud(art, x - 175, 70, 90);
    kit::cloud(art, x + 190, 40, 70);
    kit::cloud(art, x + 215, 210, 60);
    for (const stage::Point palma : {stage::Point{206, 50}, {310, 62}})  // px: where, how high
        if (x + palma.x + palma.y < size.width) kit::palm(art, x + palma.x, zem + 2, palma.y);
    kresliVez(art, x);

    // The height beside the way.
    art.line(1.25, palette::ink).moveTo(x - 66, vyska).lineTo(x - 66, 20).noLine();
    for (int m = 0; m <= 150; m += 25) {
        const double y = vyska - m * pomer;
        art.line(1.25, palette::ink).moveTo(x - 72, y).lineTo(x - 60, y).noLine();
        const std::string metry = std::to_string(m) + (m == 150 ? " m" : "");
        const stage::TextFormat cislo{.size = 14, .colour = palette::ink};
        art.add(stage::outlines(metry, cislo),
                stage::at(x - 76 - stage::measure(metry, cislo).width, y - 9));
    }
}

void VrhSvisly::kresliAuto() {
    const double x = kde.nakladak;
    MCtruck.moveTo(x, korba);
    Item& karoserie = MCtruck.add("karoserie");
    const auto lak = [](stage::Colour barva, const stage::Rect& r) {
        return stage::Gradient{.stops = {{0, stage::mix(barva, 0xFFFFFF, 0.3)},
                                         {1, stage::mix(barva, palette::ink, 0.25)}},
                               .box = r,
                               .turn = 90};
    };
    stage::Drawing& k = karoserie.art;
    k.line(1.25, 0x5A1D1A)
        .fill(lak(0xD64541, {38, -44, 60, 60}))
        .path("M40 22V-40C40-43 42-45 45-45H72C76-45 78-43 80-40L92-14H98C101-14 103-12 103-9V22Z")
        .endFill();
    k.line(1, 0x5A1D1A).fill(0xD3EAF5).path("M54-38H70C72-38 73-37 74-35L83-14H54Z").endFill();
    k.line(1.25, 0x4C3B2A)
        .fill(lak(palette::wood, {-80, 0, 120, 22}))
        .roundRect(-80, 0, 120, 20, 2)
        .endFill()
        .noLine();
    k.fill(0x2F3944).rect(-74, 20, 176, 6).endFill().fill(0xFFE48A).circle(100, 0, 4).endFill();
    for (double kolo : {-50.0, 74.0}) {
        Item& item = MCtruck.add("");
        item.moveTo(kolo, 38);
        kit::ball(item.art, 0, 0, 16, palette::rubber);
        kit::ball(item.art, 0, 0, 7.5, palette::steel);
    }
    // The throw presses the truck down for a moment; at a reset it rocks once more.
    MCtruck.label(1, "s0");
    MCtruck.label(2, "s1");
    MCtruck.label(14, "s2");
    for (int konec : {13, 24}) MCtruck.rule(konec, [this] { MCtruck.stop(); });
    MCtruck.pose([&karoserie](int snimek) {
        const double t = snimek < 2 ? 0 : snimek < 14 ? (snimek - 1) / 12.0 : (snimek - 13) / 11.0;
        karoserie.y = 10 + (snimek < 2 ? 0
                                       : (snimek < 14 ? 5 : -3) * std::exp(-3 * t) *
                                             std::sin(3 * stage::pi * t));
    });

    MCpodnos.moveTo(x, pata + 4);
    kit::plate(MCpodnos.art, {-22, -4, 44, 5}, 2, palette::steel);
    MCpruzina.moveTo(x, pata);
    MCpruzina.rotation = 180;
    MCcastPr.x = x;
    kit::plate(MCcastPr.art, {-18, 0, 36, 4}, 1.5, palette::steel);
    MCbanan.x = x;
    kit::banana(MCbanan.art, -sirkaBananu / 2, -sirkaBananu / 3 - 1, sirkaBananu);
}

void VrhSvisly::postavUdaje() {
    kit::card(art, kde.udaje);
    if (kde.ovladani.width > 0) kit::card(art, kde.ovladani);
    const struct {
        stage::Text*& text;
        const char *jmeno, *znak, *jednotka;
    } udaje[] = {{textV0, "textV0", "v_0", "[m/s]"},
                 {textHmax, "textHmax", "h_[max]", "[m]"},
                 {textT, "textT", "t", "[s]"},
                 {textY, "textY", "y", "[m]"},
                 {textv, "textv", "v", "[m/s]"}};
    int i = 0;
    for (const auto& u : udaje) {
        const double x = kde.udaje.x + 18 + kde.udaje.width / kde.sloupcu * (i % kde.sloupcu),
                     y = kde.udaje.y + 12 + 33 * (i / kde.sloupcu);
        u.text = &kit::addValue(*this, u.jmeno, u.znak, u.jednotka, x, y, {.size = 21});
        ++i;
    }
}

void VrhSvisly::nastaveni() {
    let.nastav();
    MCtruck.goTo("s0");
    vrh = {.v0 = rychlost.value()};
    MCnad.visible = false;
    textV0->setText(stage::text(vrh.v0));
    textT->setText("0.0");
    const double delka = -0.41 * vrh.v0 + 56;  // the faster, the more it is pressed
    MCpruzina.setHeight(delka);
    MCcastPr.y = MCpruzina.y - delka;
    MCbanan.y = MCtruck.y - delka + 6;
    textY->setText("0.0");
    textv->setText("0");
    textHmax->setText(kit::desetiny1(stage::rounded(vrh.hmax(), 1)));
}

bool VrhSvisly::vystrel() {
    if (vrh.v0 <= 0) return false;
    nastaveni();
    MCpruzina.setHeight(pruzina);
    MCcastPr.y = MCpruzina.y - pruzina;
    MCbanan.y = MCtruck.y - pruzina + 6;
    MCtruck.goPlay("s1");
    return true;
}

void VrhSvisly::kresleni() {
    vrh.krok();
    banany();
}

void VrhSvisly::banany() {
    const double y = vyska - vrh.y() * pomer;
    MCbanan.y = y;
    MCnad.pointTo(MCbanan.place());
    textNad.setText(stage::text(stage::rounded((vyska - y) / pomer)) + " m");
    if (MCbanan.y >= MCcastPr.y) {
        MCbanan.y = MCcastPr.y;
        textT->setText(kit::desetiny1(stage::rounded(vrh.doba(), 1)));
        textv->setText(stage::text(-vrh.v0));
        textY->setText("0.0");
        let.akce = false;
    } else {
        textT->setText(kit::desetiny1(stage::rounded(vrh.cas, 1)));
        textv->setText(stage::text(stage::rounded(vrh.v())));
        textY->setText(kit::desetiny1(stage::rounded((vyska - y) * 10 / pomer) / 10));
    }
    if (MCbanan.y - MCbanan.height() / 3 < MCcil.y && MCbanan.y > MCcil.y - MCcil.height())
        MCgorila.play();
}

void VrhSvisly::tlacitkoKlikR() {
    if (let.nastaveno) return;
    nastaveni();
    MCtruck.goPlay("s2");
}

const stage::Registration here = stage::simulation<VrhSvisly>("gp_vrh_svisly");

}  // namespace gp_vrh_svisly
