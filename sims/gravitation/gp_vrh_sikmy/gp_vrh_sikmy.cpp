#include "sims/gravitation/gp_vrh_sikmy/gp_vrh_sikmy.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/hills.h"
#include "stage/numbers.h"

namespace gp_vrh_sikmy {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double delta = 1.0 / 12;                // s
constexpr int g = 10;                             // m/s2
constexpr double pruzinaW = 52.8;                 // px: the released spring
constexpr double pruzinaX = 51;                   // px: there the path begins
constexpr double podnos = 81.05, podnos2 = 58.6;  // px: the tray before and after the throw
constexpr double deska = 4;                       // px: the end plate
constexpr unsigned kopieKazdych = 10;             // steps
constexpr double sirkaBananu = 34;
constexpr double pulSirky = 19;  // px: of the launcher, across
constexpr double velikostGorily = 2.2;
constexpr double naZem = 36;  // px from the pivot, the wheel's axle, down to the ground
// px from the pivot to the banana's middle, where the path begins.
constexpr double stredBananu = pruzinaX + deska + sirkaBananu / 2;

std::string d1Zaokr(double x) { return kit::desetiny1(stage::rounded(x, 1)); }

// A cartwheel: an iron tyre around wooden felloes and spokes.
void kresliKolo(stage::Drawing& art, Point osa, double polomer) {
    const kit::Tone drevo = kit::tone(palette::wood);
    constexpr double tyc = 3, raf = 6;  // px: a spoke, the felloes
    const double uvnitr = polomer - 2 - raf / 2;
    for (const bool obrys : {true, false}) {
        const double okraj = obrys ? 2 * kit::thin : 0;
        art.line(tyc + okraj, obrys ? drevo.edge : drevo.lit);
        art.rays(osa, 0, uvnitr, 12, 15);
        art.line(raf + okraj, obrys ? drevo.edge : drevo.lit).circle(osa, uvnitr);
    }
    art.line(2.5, palette::rubber).circle(osa, polomer - 1.25).noLine();
}

// The part of the sky that the card covers, if it lies there. A banana of which only the lower end
// looks out counts as covered.
stage::Rect zakryto(const Rozvrzeni& kde) {
    constexpr double konecBananu = 11;  // px
    if (kde.udaje.y > kde.P.y) return {};
    return {kde.udaje.x, 0, kde.velikost.width - kde.udaje.x, kde.udaje.bottom() + konecBananu};
}

}  // namespace

VrhSikmy::VrhSikmy(const Rozvrzeni& rozvrzeni)
    : Module(rozvrzeni.velikost),
      kde(rozvrzeni),
      mimo(add<kit::WayOut>("mimo", stage::Rect{0, 0, size.width, kde.P.y + naZem}, zakryto(kde))) {
    kresliKrajinu();
    kresliPrak();
    postavUdaje();
    MCgorila.moveTo(kde.P.x + 55 + kde.gorila, kde.P.y + naZem + 1 - 35 * velikostGorily);
    MCgorila.setScale(velikostGorily);
    kit::ringWhile(beh.tlacitkoG, [this] { return akce; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    nastaveni();
    akceKresleni.start();
}

void VrhSikmy::kresliKrajinu() {
    const double w = size.width, zem = kde.P.y + naZem;
    kit::outdoors(*this, zem);
    kit::hills(*this, zem);
    kit::cloud(art, 120, 84, 90);
    kit::cloud(art, w * 0.48, 206, 70);
    kit::cloud(art, w * 0.78, 184, 84);
    const struct {
        double x, vyska;  // px, from where a level throw begins
    } palmy[] = {{312, 62}, {385, 118}, {525, 84}, {612, 104}, {738, 140}};
    for (const auto& p : palmy)
        if (kde.P.x + 55 + p.x < w - 0.6 * p.vyska)
            kit::palm(art, kde.P.x + 55 + p.x, zem + 4, p.vyska);
}

// Along the ground, from below the banana's middle as far as a throw can go; a long screen shows
// more of them.
void VrhSikmy::kresliMetry() {
    constexpr int dohoz = 1000;
    const stage::TextFormat cislo{.size = kit::Sizes(size).smallest, .colour = palette::ink};
    metry.moveTo(podel(stredBananu).x, kde.P.y + naZem);
    metry.pen.clear();
    metry.pen.line(1.25, palette::ink, 0.6).moveTo(0, 5).lineTo(dohoz, 5);
    for (int m = 0; m <= dohoz; m += 50) {
        const std::string text = std::to_string(m);
        metry.pen.moveTo(m, 1).lineTo(m, 9);
        const double pul = stage::measure(text, cislo).width / 2;
        if (m % 100 == 0 && metry.x + m + pul < kit::rightEdge(*this))
            metry.pen.add(stage::outlines(text + (m ? "" : " m"), cislo), stage::at(m - pul, 7));
    }
    metry.pen.noLine();
}

void VrhSikmy::kresliPrak() {
    MCnaklon.moveTo(kde.P);
    MCpodnos.moveTo(kde.P);
    MCpruzina.moveTo(kde.P);
    kit::shadow(art, kde.P + Point{0, naZem}, 60);
    kresliKolo(art, kde.P, naZem);
    kit::plate(MCnaklon.art, {-14, -pulSirky, 14, 2 * pulSirky}, 3, palette::steel);
    MCpodnos.art.line(0.75, 0x7E6A55).fill(palette::wood).rect(0, pulSirky - 2, 100, 4);
    MCpodnos.art.endFill().noLine();
    kit::plate(MCcastPr.art, {0, -pulSirky, deska, 2 * pulSirky}, 1.5, palette::steel);
    kit::banana(MCbanan.art, 0, -sirkaBananu / 6, sirkaBananu);
}

void VrhSikmy::postavUdaje() {
    const auto [x, y, sirka, vyska] = kde.udaje;
    const int radku = 12 / kde.sloupcu;
    kit::card(add("karta").art, kde.udaje);  // bananas fly behind it
    kit::card(art, kde.ovladani);
    const struct {
        stage::Text*& text;
        const char *jmeno, *znak, *jednotka;
        int sloupec, radek;
    } udaje[] = {{textV0, "textV0", "v_0", "[m/s]", 0, 0},
                 {textV0X, "textV0X", "v_{0x}", "[m/s]", 1, 0},
                 {textV0Y, "textV0Y", "v_{0y}", "[m/s]", 2, 0},
                 {textV, "textV", "v", "[m/s]", 0, 1},
                 {textVX, "textVX", "v_x", "[m/s]", 1, 1},
                 {textVY, "textVY", "v_y", "[m/s]", 2, 1},
                 {textALFA, "textALFA", "alpha", "°", 0, 2},
                 {textX, "textX", "x", "[m]", 1, 2},
                 {textY, "textY", "y", "[m]", 2, 2},
                 {textHmax, "textHmax", "h_[max]", "[m]", 3, 0},
                 {textT, "textT", "t", "[s]", 3, 1}};
    for (const auto& u : udaje) {
        // Where there is no fourth column, it lies as a fourth row.
        const bool dolu = u.sloupec >= kde.sloupcu;
        const int sloupec = dolu ? u.radek : u.sloupec, radek = dolu ? u.sloupec : u.radek;
        u.text = &kit::addValue(*this, u.jmeno, u.znak, u.jednotka,
                                x + 14 + (sirka - 14) / kde.sloupcu * sloupec,
                                y + 8 + (vyska - 12) / radku * radek, {.size = kde.pismo});
    }
}

Point VrhSikmy::podel(double delka) const {
    const double a = stage::radians(uhel);
    return kde.P + stage::polar(delka, a);
}

void VrhSikmy::nastaveni() {
    cas = 0;
    pocitadlo = 0;
    akce = false;
    uhel = -sklon.value();
    v0 = rychlost.value();
    v0x = uhel == -90 ? 0 : v0 * std::cos(stage::radians(-uhel));
    v0y = v0 * std::sin(stage::radians(-uhel));
    const double delka = pruzinaW - 0.395 * v0;
    MCpruzina.setHeight(delka);
    MCpruzina.rotation = uhel - 90;
    MCpodnos.rotation = 0;
    MCpodnos.setWidth(podnos);
    MCcastPr.moveTo(podel(delka));
    MCbanan.moveTo(podel(delka + deska));
    MCbanan.visible = true;
    mimo.visible = false;
    pozice = podel(pruzinaX + deska);
    kresliMetry();
    for (Item* dil : {&MCnaklon, &MCcastPr, &MCbanan, &MCpodnos}) dil->rotation = uhel;

    for (stage::Text* text : {textT, textX, textY, textV, textVX, textVY}) text->setText("0.0");
    textV0->setText(kit::desetiny1(v0));
    textV0X->setText(d1Zaokr(v0x));
    textV0Y->setText(d1Zaokr(v0y));
    textALFA->setText(stage::text(-uhel));
    textHmax->setText(d1Zaokr(0.5 * (v0y * v0y) / g));
    for (Item* banan : poleObjektu) remove(*banan);
    poleObjektu.clear();
    nastaveno = true;
}

void VrhSikmy::vystrel() {
    nastaveni();
    MCpodnos.rotation = 0;
    MCpodnos.setWidth(podnos2);
    MCpodnos.rotation = uhel;
    MCpruzina.setHeight(pruzinaW);
    MCcastPr.moveTo(podel(pruzinaW));
    MCbanan.moveTo(podel(pruzinaW + deska));
    kopie();
    nastaveno = false;
    akce = true;
}

void VrhSikmy::kopie() {
    Item& banan = add("");
    setIndex(banan, indexOf(MCbanan));
    kit::banana(banan.art, 0, -sirkaBananu / 6, sirkaBananu);
    banan.alpha = 0.6;
    banan.moveTo(MCbanan.place());
    banan.rotation = MCbanan.rotation;
    poleObjektu.push_back(&banan);
}

void VrhSikmy::kresleni() {
    cas += delta;
    banany();
}

void VrhSikmy::banany() {
    const double vy = v0y - g * cas, y = pozice.y - v0y * cas + 0.5 * g * (cas * cas),
                 x = pozice.x + v0x * cas;
    textV->setText(d1Zaokr(std::sqrt(v0x * v0x + vy * vy)));
    textVX->setText(textV0X->text());
    textVY->setText(d1Zaokr(vy));
    MCbanan.moveTo(x, y);
    textT->setText(kit::fixed(2, cas));
    textX->setText(d1Zaokr(x - pozice.x));
    textY->setText(d1Zaokr(pozice.y - y));
    if (++pocitadlo % kopieKazdych == 0) kopie();
    if (y >= pozice.y) {  // the last readings are exact
        MCbanan.y = pozice.y;
        textT->setText(kit::fixed(2, 2 * v0y / g));
        textX->setText(d1Zaokr(v0x * 2 * v0y / g));
        textY->setText("0.0");
        textV->setText(textV0->text());
        textVY->setText(d1Zaokr(-v0y));
        akce = false;
        MCbanan.visible = false;
    }
    mimo.pointTo(MCbanan.place());
    if (kit::chytil(MCbanan, MCgorila)) MCgorila.play();
}

void VrhSikmy::tlacitkoKlikG() {
    if (nastaveno && !akce && v0 > 0) vystrel();
    akce = true;
}

void VrhSikmy::tlacitkoKlikY() {
    if (nastaveno) {
        tlacitkoKlikG();
        akce = false;
    } else {
        akce = false;
        kresleni();
    }
}

void VrhSikmy::tlacitkoKlikR() {
    if (!nastaveno) nastaveni();
}

const stage::Registration here = stage::simulation<VrhSikmy>("gp_vrh_sikmy");

}  // namespace gp_vrh_sikmy
