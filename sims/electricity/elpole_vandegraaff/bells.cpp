// Electrostatic bells: a ball is drawn to a bell, takes its charge, is driven off to the other one,
// and so carries the charge across, with a ring at every touch.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/experiment.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"
#include "stage/device.h"

namespace elpole_vandegraaff {

namespace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

constexpr int MaxUhelZvonky = 10;      // degrees from the upright, where a ball touches a bell
constexpr int maxPrirustek = 6;        // degrees a frame
constexpr double minPrirustek0 = 0.1;  // degrees a frame more with every step of the pull, halved

// Places, px of the experiment.
constexpr Podstavec podstavec{332, 250};
constexpr Point zdirkaStredu{394, -22};  // of the middle bell
constexpr double ramenoY = -606, zaves = -600;
constexpr double nit = 330, kulicka = 14;    // a thread's length, a ball's radius
constexpr double stredni = 62, krajni = 50;  // the bells' radii
const double kmit = nit * std::sin(stage::radians(MaxUhelZvonky));
const double nitX = stredni + kulicka + kmit;           // from the middle bell to a thread
const double krajniX = nitX + kmit + kulicka + krajni;  // and on to an outer one
const double vyska = zaves + nit * std::cos(stage::radians(MaxUhelZvonky));  // where they touch

// A bell's outline, its widest place at the height where the ball touches it.
void obrysZvonku(Drawing& art, double x, double r) {
    const double lem = vyska + 12, v = vyska - 1.75 * r;
    art.moveTo(x - r, vyska)
        .cubicTo(x - 0.72 * r, vyska - 0.4 * r, x - 0.8 * r, v, x, v)
        .cubicTo(x + 0.8 * r, v, x + 0.72 * r, vyska - 0.4 * r, x + r, vyska)
        .lineTo(x + r - 4, lem)
        .curveTo(x, lem + 9, x - r + 4, lem)
        .lineTo(x - r, vyska);
}
void kresliZvonek(Drawing& art, double x, double r, stage::Colour material, double sila = 1) {
    const kit::Tone t = kit::tone(material);
    art.line(kit::edge, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shaded, sila},
                                        {0.28, t.shine, sila},
                                        {0.55, t.lit, sila},
                                        {1, t.shaded, sila}},
                              .box = {x - r, vyska - 2 * r, 2 * r, 2 * r}});
    obrysZvonku(art, x, r);
    art.endFill();
    art.line(kit::edge, t.edge, 0.6)
        .moveTo(x - r + 3, vyska - 7)
        .curveTo(x, vyska + 3, x + r - 3, vyska - 7);
    art.noLine();
}
// Its charge, laid over it.
void kresliNabity(Drawing& art, double x, double r, bool kladny) {
    kresliZvonek(art, x, r, kladny ? kladna : zaporna, 0.85);
    for (const double u : {-0.5, 0.0, 0.5}) {
        kresliNaboj(art, {x + u * 1.1 * r, vyska - (u == 0 ? 0.85 : 0.35) * r}, 0.17 * r, kladny);
    }
}

struct Kulicka {  // a ball on its thread, and how its charge looks
    stage::Item &zaves, &MCkulickaCervena, &MCkulickaModra, &MCkulickaModroCervena;
    void skryj() const {
        MCkulickaCervena.visible = MCkulickaModra.visible = MCkulickaModroCervena.visible = false;
    }
    void ukaz(stage::Item& vzhled, double alpha) const {
        skryj();
        vzhled.visible = true;
        vzhled.alpha = alpha;
    }
};

class CeleVanDeGraafZvonek : public Pokus {
public:
    explicit CeleVanDeGraafZvonek(Generator&);
    void zapoj(Zapojeni) override;
    void zelena() override;
    void zluta() override;
    void cervena() override;
    void prepniBarvy() override;
    void konec() override;

private:
    void kazdySnimek() override {
        if (kreslitZvonek) nakresli(generator.kreslit);
    }
    void nakresli(bool bezi);
    void pritahovat();
    void kmitat();
    void dokmitavat();
    void spustitNabijeni();
    void spustitVybijeni();
    double posun();  // by degrees, one frame on
    void dotkniSe(double krok, double mez);
    void obarviDotykem();
    void obarvi(bool modra1, bool modra2);
    void obarviZvonky();
    void ukazBarvyZvonku(bool ano);
    void natoc();
    void zvonit() { myChannelZvonek = generator.zvonek().play(); }
    Kulicka povesKulicku(int cislo, double kde);
    stage::Item& barvaZvonku(const char* jmeno, double stred, double r, bool kladny);

    int cas = 0;                     // steps, or touches, since the last start or stop
    bool kreslitZvonek = true;       // they move by themselves
    bool pritahlo = false;           // the balls have reached a bell, and swing
    bool vybijet = false;            // the swing may die away
    int uhelZvonky = MaxUhelZvonky;  // degrees: how far it still goes then
    double prirustekZvonky = 0.5;    // degrees a frame, back and forth
    double barvaAlpha = 0;
    double uhel = 0;                        // degrees: of the right ball
    int zpusob = int(4 * stage::random());  // 0, 1: the balls swing as in a mirror; 2, 3: together
    bool POLARITA7 = false;                 // the middle bell is negative, the outer ones positive
    stage::Playback myChannelZvonek;

    // The right ball's first way: 1 to the middle bell, -1 to the outer one.
    double smer() const { return zpusob % 2 ? -1 : 1; }
    double uhelLeve() const { return zpusob < 2 ? -uhel : uhel; }

    Privod privodL{*this, misto, "L", podstavec.zdirka()};
    stage::Item& stojan = add("");
    Privod privodR{*this, misto, "R", zdirkaStredu};
    stage::Item &MCzvonek = add("MCzvonek"), &MCzvonecekL = add("MCzvonecekL"),
                &MCzvonecekR = add("MCzvonecekR");
    const double x = podstavec.x;
    stage::Item& MCzvonekModry = barvaZvonku("MCzvonekModry", x, stredni, false);
    stage::Item& MCzvonekCerveny = barvaZvonku("MCzvonekCerveny", x, stredni, true);
    stage::Item& MCzvonecekModryL = barvaZvonku("MCzvonecekModryL", x - krajniX, krajni, false);
    stage::Item& MCzvonecekModryR = barvaZvonku("MCzvonecekModryR", x + krajniX, krajni, false);
    stage::Item& MCzvonecekCervenyL = barvaZvonku("MCzvonecekCervenyL", x - krajniX, krajni, true);
    stage::Item& MCzvonecekCervenyR = barvaZvonku("MCzvonecekCervenyR", x + krajniX, krajni, true);
    // The looks while the middle bell is negative, and while it is positive.
    const std::array<stage::Item*, 3> proTrue{&MCzvonekModry, &MCzvonecekCervenyL,
                                              &MCzvonecekCervenyR};
    const std::array<stage::Item*, 3> proFalse{&MCzvonekCerveny, &MCzvonecekModryL,
                                               &MCzvonecekModryR};
    const Kulicka leva = povesKulicku(1, x - nitX), prava = povesKulicku(2, x + nitX);
};

// --- What it is made of

stage::Item& CeleVanDeGraafZvonek::barvaZvonku(const char* jmeno, double stred, double r,
                                               bool kladny) {
    stage::Item& barva = add(jmeno);
    kresliNabity(barva.art, stred, r, kladny);
    barva.visible = false;
    barva.alpha = 0;
    return barva;
}

Kulicka CeleVanDeGraafZvonek::povesKulicku(int cislo, double kde) {
    stage::Item& item = add("MCzvonkyKulicka" + std::to_string(cislo));
    item.moveTo(kde, zaves);
    item.art.line(1.6, 0xE9E4D8).moveTo(0, 0).lineTo(0, nit).noLine();
    kit::ball(item.art, 0, nit, kulicka, 0xC6D0D9);
    const auto vzhled = [&](const char* jmeno, stage::Colour vlevo, stage::Colour vpravo) -> auto& {
        stage::Item& barva = item.add(jmeno);
        barva.moveTo(0, nit);
        barva.art.fill(vlevo).arc(0, 0, kulicka, 90, 270).endFill();
        barva.art.fill(vpravo).arc(0, 0, kulicka, -90, 90).endFill();
        barva.art.fill(0xFFFFFF, 0.35).circle(-4, -5, 4).endFill();
        barva.visible = false;
        return barva;
    };
    return {item, vzhled("MCkulickaCervena", kladna, kladna),
            vzhled("MCkulickaModra", zaporna, zaporna),
            vzhled("MCkulickaModroCervena", kladna, zaporna)};
}

// The outer bells hang from the brass rail; the middle one on silk, with a chain to its own socket.
void kresliStojan(Drawing& art) {
    const double x = podstavec.x;
    kresliTyc(art, {x, -40}, ramenoY - 14, 26, 0x8C5A36);
    kresliTyc(art, {x - 26, -40}, ramenoY, 6, palette::brass);
    kresliPodstavec(art, podstavec);
    kresliZdirku(art, zdirkaStredu, palette::brass);
    for (const double kraj : {x - krajniX, x + krajniX}) {
        kresliTyc(art, {kraj, vyska - 1.7 * krajni}, ramenoY, 5, palette::brass);
    }
    kit::plate(art, {x - krajniX - 16, ramenoY - 8, 2 * krajniX + 32, 15}, 7, palette::brass);
    art.line(2.5, 0xE9E4D8).moveTo(x, ramenoY + 7).lineTo(x, vyska - 1.7 * stredni).noLine();
    art.line(2, 0xF2D48A);
    for (double y = vyska + 6; y < -48; y += 9) art.ellipse(x, y + 4, 2.4, 5.5);
    art.line(4, palette::brass).moveTo(x, -44).lineTo(x, -22).lineTo(zdirkaStredu.x, -22).noLine();
}

CeleVanDeGraafZvonek::CeleVanDeGraafZvonek(Generator& g)
    : Pokus(g, "CeleVanDeGraafZvonek", {{618, 711}}) {
    kresliStojan(stojan.art);
    kresliZvonek(MCzvonek.art, x, stredni, palette::brass);
    kresliZvonek(MCzvonecekL.art, x - krajniX, krajni, palette::brass);
    kresliZvonek(MCzvonecekR.art, x + krajniX, krajni, palette::brass);
    privodL.pridejBananek(*this, &g);
    privodR.pridejBananek(*this, &g);
}

void CeleVanDeGraafZvonek::zapoj(Zapojeni z) {
    privodL.zapoj(z.cervenaL);
    privodR.zapoj(z.cervenaR);
    POLARITA7 = z.cervenaL;
    ukazBarvyZvonku(generator.barvy());
}

void CeleVanDeGraafZvonek::ukazBarvyZvonku(bool ano) {
    for (stage::Item* b : proTrue) b->visible = ano && POLARITA7;
    for (stage::Item* b : proFalse) b->visible = ano && !POLARITA7;
}

// --- What the buttons do

void CeleVanDeGraafZvonek::zelena() {
    kreslitZvonek = true;
    spustitNabijeni();
}

void CeleVanDeGraafZvonek::zluta() {
    kreslitZvonek = false;
    nakresli(true);
}

void CeleVanDeGraafZvonek::cervena() {
    if (pritahlo) vybijet = true;
    kreslitZvonek = true;
    spustitVybijeni();
}

void CeleVanDeGraafZvonek::prepniBarvy() {
    for (const auto& tri : {proTrue, proFalse}) {
        for (stage::Item* b : tri) b->alpha = 0;
    }
    ukazBarvyZvonku(generator.barvy());
    if (generator.barvy()) return;
    leva.skryj();
    prava.skryj();
}

void CeleVanDeGraafZvonek::konec() {
    Pokus::konec();
    myChannelZvonek.stop();
}

void CeleVanDeGraafZvonek::spustitNabijeni() {
    cas = 0;
    vybijet = false;
    uhelZvonky = MaxUhelZvonky;
}

void CeleVanDeGraafZvonek::spustitVybijeni() {
    cas = 0;
    uhelZvonky = MaxUhelZvonky;
}

// --- How the balls move

void CeleVanDeGraafZvonek::nakresli(bool bezi) {
    if (bezi)
        pritahlo ? kmitat() : pritahovat();
    else if (vybijet)
        dokmitavat();
    else
        return;
    natoc();
}

// The bells part the charge of a neutral ball, and the nearer one draws it.
void CeleVanDeGraafZvonek::pritahovat() {
    ++cas;
    if (generator.barvy()) {
        barvaAlpha = stage::share(cas, 1, 20);
        leva.ukaz(leva.MCkulickaModroCervena, barvaAlpha);
        prava.ukaz(prava.MCkulickaModroCervena, barvaAlpha);
        obarviZvonky();
    }
    ukazBarvyZvonku(generator.barvy());
    leva.MCkulickaModroCervena.rotation = POLARITA7 ? 180 : 0;
    prava.MCkulickaModroCervena.rotation = POLARITA7 ? 0 : 180;
    uhel += smer() * cas * minPrirustek0 / 2;
    if (std::abs(uhel) <= MaxUhelZvonky) return;
    uhel -= std::copysign(0.1, uhel);
    prirustekZvonky = cas * minPrirustek0 / 2;
    cas = 0;
    pritahlo = vybijet = true;
}

void CeleVanDeGraafZvonek::kmitat() {
    ++cas;
    if (generator.barvy() && barvaAlpha < 1) {  // started anew before all charge was gone
        barvaAlpha = std::min(barvaAlpha + 1.0 / 19, 1.0);
        obarviZvonky();
    }
    prirustekZvonky =
        std::clamp(cas * prirustekZvonky / 2, -double(maxPrirustek), double(maxPrirustek));
    const double krok = posun();
    if (std::abs(uhel) <= MaxUhelZvonky) return;
    zvonit();
    dotkniSe(krok, MaxUhelZvonky);
}

// Every touch takes some of the charge that is left; after ten of them the swing gets smaller.
void CeleVanDeGraafZvonek::dokmitavat() {
    const double krok = posun();
    if (std::abs(uhel) > uhelZvonky) {
        if (uhelZvonky == MaxUhelZvonky) zvonit();
        if (++cas > 10) uhelZvonky = int(uhelZvonky - 0.4);
        dotkniSe(krok, uhelZvonky);
    }
    if (generator.barvy() && cas < 21) {
        barvaAlpha = stage::share(cas, 20, 1);
        obarviZvonky();
    }
    if (uhelZvonky >= 1) return;
    pritahlo = false;
    if (std::abs(uhel) >= 1) return;
    uhel = 0;
    vybijet = false;
    leva.skryj();
    prava.skryj();
    ukazBarvyZvonku(false);
    const int jiny = int(4 * stage::random());
    zpusob = jiny == zpusob ? (jiny + 1) % 4 : jiny;
}

double CeleVanDeGraafZvonek::posun() {
    const double krok = smer() * prirustekZvonky;
    uhel += krok;
    return krok;
}

// The ball stays at the bell, takes its charge and turns back.
void CeleVanDeGraafZvonek::dotkniSe(double krok, double mez) {
    uhel = krok > 0 ? mez : -mez;
    prirustekZvonky = -prirustekZvonky;
    obarviDotykem();
}

void CeleVanDeGraafZvonek::natoc() {
    prava.zaves.rotation = uhel;
    leva.zaves.rotation = uhelLeve();
}

// --- Their colours

// Each ball takes the charge of the bell that it touches.
void CeleVanDeGraafZvonek::obarviDotykem() {
    const bool levaUStredu = uhelLeve() < 0;
    const bool pravaUStredu = uhel > 0;
    obarvi(levaUStredu == POLARITA7, pravaUStredu == POLARITA7);
}

void CeleVanDeGraafZvonek::obarvi(bool modra1, bool modra2) {
    leva.skryj();
    prava.skryj();
    if (!generator.barvy()) return;
    leva.ukaz(modra1 ? leva.MCkulickaModra : leva.MCkulickaCervena, barvaAlpha);
    prava.ukaz(modra2 ? prava.MCkulickaModra : prava.MCkulickaCervena, barvaAlpha);
}

void CeleVanDeGraafZvonek::obarviZvonky() {
    for (stage::Item* b : POLARITA7 ? proTrue : proFalse) b->alpha = barvaAlpha;
}

}  // namespace

std::unique_ptr<Pokus> zvonky(Generator& g) { return std::make_unique<CeleVanDeGraafZvonek>(g); }

}  // namespace elpole_vandegraaff
