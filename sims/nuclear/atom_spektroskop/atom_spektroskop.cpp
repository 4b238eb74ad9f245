// A spectroscope before five discharge tubes: each gas has lines of its own, always at the same
// places of the same rainbow.
#include <algorithm>
#include <array>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/handle.h"
#include "sims/nuclear/atom_spektroskop/lines.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"
#include "stage/time.h"

namespace atom_spektroskop {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr double stinitkoW1 = 315, stinitkoW2 = 290;  // px: the scale above and below
constexpr double stinitkoH = 78;
constexpr stage::Point stinitko{82, 76};
constexpr double ustup = (stinitkoW1 - stinitkoW2) / 2;  // px: on either side, on the way down
constexpr double vyskaSpektra = 20;
constexpr double stred = stinitko.x + stinitkoW1 / 2;  // px: the way of the light
constexpr double yHranol = 206, yCocka = 219, ySterbina = 224, yTrubice = 230;
constexpr double rozestup = 52;  // px from tube to tube

enum Stav { priprava = 1, prvniPlyn };
enum Vzhled { zhasnuta = 1, sviti };

struct Plyn {
    const char *trubice, *znacka;
    const std::vector<double>& barvy;
    const std::vector<int>& intenzity;
    stage::Colour zare;  // as the eye sees the tube
};
const std::array<Plyn, 5> plyny{{{"MCvodik", "H", vodikBarvy, vodikIntenzity, 0xFF7BAC},
                                 {"MCdusik", "N", dusikBarvy, dusikIntenzity, 0xA77BFF},
                                 {"MChelium", "He", heliumBarvy, heliumIntenzity, 0xFFE2A0},
                                 {"MCneon", "Ne", neonBarvy, neonIntenzity, 0xFF6A3A},
                                 {"MCargon", "Ar", argonBarvy, argonIntenzity, 0xC9A2FF}}};

double xNahore(double angstrom) {
    return stinitkoW1 - (angstrom / 10 - svetlo1) * stinitkoW1 / 400;
}

// Two bulbs joined by a narrow pipe in which the gas glows.
void kresliTrubici(Drawing& art, const Plyn& plyn, int vzhled) {
    if (vzhled == sviti) {
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, plyn.zare, 0.7}, {1, plyn.zare, 0}},
                                 .box = {-24, -4, 48, 56}});
        art.ellipse(0, 24, 24, 28).endFill();
    }
    const stage::Colour uvnitr = vzhled == sviti ? plyn.zare : 0x3A4856;
    art.line(1, 0xB9CBD8, 0.9).fill(uvnitr, vzhled == sviti ? 0.95 : 0.7);
    art.path(
        "M-6 8C-6 2 6 2 6 8C6 14 2.5 13 2.5 17V31C2.5 35 6 34 6 40C6 46 -6 46 -6 40C-6 34 -2.5 "
        "35 -2.5 31V17C-2.5 13 -6 14 -6 8Z");
    art.endFill().noLine();
    art.fill(0xFFFFFF, 0.55).roundRect(-4, 6, 1.6, 6, 0.8).endFill();
    kit::plate(art, {-3, -1, 6, 5}, 1, palette::brass);
    kit::plate(art, {-3, 43, 6, 5}, 1, palette::brass);
}

class Spektroskop : public stage::Module {
public:
    Spektroskop();

private:
    void postavPristroj();
    void postavTrubice();
    void postavUkazovatko();
    Item& krokovaci(const char* jmeno, double x, bool vlevo);
    void umistiTrubice(int stav);

    void dorazil(int stav);
    void nakresliSpektrum();
    void nakresliCary(const Plyn&);
    void ukazBarvu();
    void nastavPoziciBarvy();
    void naCaru();  // the pointer goes to the present line
    void obarviKroky();
    int naUkazovatku() const;  // nm

    bool presouvani = false;
    int cil = prvniPlyn;
    Cary cary{vodikBarvy};

    Item& svetlo = add("svetlo");
    std::array<Film*, 5> trubice;
    std::array<stage::Button*, 5> tlacitka;
    Item *MCstinitko, *MCspektrum, *MCpaprsek, *MCukazovatko;
    Item *MCbarvaRamecek, *bVlna1, *bVlna2;
    stage::Text *barvaText1, *barvaText2;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!presouvani) return;
                                       const int dalsi = frame() + (cil > frame() ? 1 : -1);
                                       presouvani = dalsi != cil;
                                       goTo(dalsi);
                                   }};
};

Spektroskop::Spektroskop() : Module({480, 300}, prvniPlyn + 4) {
    kit::darkRoom(*this, 262);
    postavTrubice();
    postavPristroj();
    postavUkazovatko();
    pose([this](int stav) { umistiTrubice(std::max<int>(stav, prvniPlyn)); });
    rule(priprava, [this] { goTo(prvniPlyn); });
    for (int stav = prvniPlyn; stav <= frames(); ++stav)
        rule(stav, [this, stav] {
            if (!presouvani) dorazil(stav);
        });
    akceKresleni.start();
}

// Each tube stands on its button; they slide together, the chosen one before the slit.
void Spektroskop::postavTrubice() {
    for (std::size_t i = 0; i < plyny.size(); ++i) {
        const Plyn& plyn = plyny[i];
        auto& b = add<stage::Button>("tlacitko" + std::to_string(i + 1), "", 46, 66);
        b.y = yTrubice;
        b.setLook([&plyn](Drawing& d, stage::ButtonState stav) {
            d.line(1, 0x7F95A8).fill(stav == stage::ButtonState::pressed ? 0x3C4E60 : 0x1C2733);
            d.roundRect(0.5, 0.5, 45, 65, 7).endFill().noLine();
            const stage::TextFormat pismo{.size = 15, .colour = plyn.zare, .bold = true};
            const double sirka = stage::measure(plyn.znacka, pismo).width;
            d.add(stage::outlines(plyn.znacka, pismo), stage::at(23 - sirka / 2, 47));
        });
        b.onTap = [this, i](auto&) {
            const int kam = int(i) + prvniPlyn;
            if (presouvani || cil == kam) return;
            cil = kam;
            presouvani = true;
        };
        tlacitka[i] = &b;
    }
    for (std::size_t i = 0; i < plyny.size(); ++i) {
        const Plyn& plyn = plyny[i];
        trubice[i] = &add<Film>(
            plyn.trubice, 2,
            [&plyn](Drawing& art, int vzhled) { kresliTrubici(art, plyn, vzhled); }, false);
        trubice[i]->y = yTrubice + 1;
        trubice[i]->finger = stage::Finger::through;
    }
}

void Spektroskop::umistiTrubice(int stav) {
    for (int i = 0; i < int(plyny.size()); ++i) {
        const double x = stred + rozestup * (i + prvniPlyn - stav);
        trubice[i]->x = x;
        tlacitka[i]->x = x - 23;
        trubice[i]->goTo(zhasnuta);
    }
}

void Spektroskop::postavPristroj() {
    // Slit, lens and prism, on the way of the light.
    Item& optika = add("optika");
    optika.x = stred;
    Drawing& d = optika.art;
    kit::plate(d, {-34, ySterbina, 32, 4}, 1, palette::steel);
    kit::plate(d, {2, ySterbina, 32, 4}, 1, palette::steel);
    d.line(1, 0xDDF1FB).fill(palette::glass, 0.75);
    d.path("M-17 0C-9 -3.5 9 -3.5 17 0C9 3.5 -9 3.5 -17 0Z", 0, yCocka).endFill();
    d.fill(palette::glass, 0.6).polygon({{-17, yHranol + 8}, {17, yHranol + 8}, {0, yHranol - 6}});
    d.endFill().noLine();

    MCstinitko = &add("MCstinitko");
    MCstinitko->moveTo(stinitko);
    const double dole = stinitkoH + vyskaSpektra + 1;
    Drawing& s = MCstinitko->art;
    s.fill(0x55657A).polygon({{-5, -5},
                              {stinitkoW1 + 5, -5},
                              {stinitkoW1 - ustup + 5, dole + 4},
                              {ustup - 5, dole + 4}});
    s.endFill();
    s.fill(0x000000).polygon(
        {{0, 0}, {stinitkoW1, 0}, {stinitkoW1 - ustup, stinitkoH}, {ustup, stinitkoH}});
    s.endFill();
    MCspektrum = &add("MCspektrum");
    MCspektrum->moveTo(stinitko.x + ustup, stinitko.y + stinitkoH);
    nakresliSpektrum();
    MCpaprsek = &add("MCpaprsek");
    MCpaprsek->moveTo(stinitko);
    MCpaprsek->clip = stage::Rect{0, 0, stinitkoW1, stinitkoH};  // the lines' round ends

    bVlna1 = &krokovaci("bVlna1", 16, true);
    bVlna1->onTap = [this](auto&) {
        cary.delsi();
        naCaru();
        obarviKroky();
    };
    bVlna2 = &krokovaci("bVlna2", 416, false);
    bVlna2->onTap = [this](auto&) {
        cary.kratsi();
        naCaru();
        obarviKroky();
    };
}

Item& Spektroskop::krokovaci(const char* jmeno, double x, bool vlevo) {
    constexpr double velikost = 48;
    Item& b = add(jmeno);
    b.moveTo(x, stinitko.y + 20);
    b.handCursor = true;
    b.art.fill(0xDCE6EF).roundRect(-2, -2, velikost + 4, velikost + 4, 12).endFill();
    b.add("MCbarvaTlacitka").art.fill(0xFFFFFF).roundRect(0, 0, velikost, velikost, 10).endFill();
    Drawing& znak = b.add("znak").art;
    const double s = vlevo ? -6 : 6, m = velikost / 2;
    for (const auto& [sirka, barva] : {std::pair{9.0, 0x10161Du}, std::pair{4.5, 0xFFFFFFu}})
        znak.line(sirka, barva).moveTo(m - s, m - 11).lineTo(m + s, m).lineTo(m - s, m + 11);
    znak.noLine();
    return b;
}

void Spektroskop::postavUkazovatko() {
    MCukazovatko = &add("MCukazovatko");
    MCukazovatko->moveTo(stinitko.x, stinitko.y - 30);
    kit::handle(MCukazovatko->art, kit::Ways::aside);
    MCukazovatko->art.fill(0xFFFFFF).polygon({{0, 28}, {-5, 16}, {5, 16}}).endFill();
    MCukazovatko->handCursor = true;
    MCukazovatko->onPress = [this](auto&) {
        MCukazovatko->startDrag(stage::Rect{stinitko.x, stinitko.y - 30, stinitkoW1, 0});
        ukazBarvu();
    };
    MCukazovatko->onMove = [this](auto&) { ukazBarvu(); };
    MCukazovatko->onRelease = [this](auto&) {
        MCukazovatko->stopDrag();
        nastavPoziciBarvy();
    };

    Item& MCpozadiBarva = add("MCpozadiBarva");
    MCpozadiBarva.moveTo(16, 5);
    MCpozadiBarva.art.fill(palette::card).roundRect(0, 0, 126, 24, 7).endFill();
    MCbarvaRamecek = &MCpozadiBarva.add("MCbarvaRamecek");
    MCbarvaRamecek->art.fill(0xFFFFFF).roundRect(3, 3, 34, 18, 5).endFill();
    const auto text = [&](const char* jmeno) {
        auto& pole = add<stage::Text>(
            jmeno, "", stage::TextFormat{.size = 18, .colour = palette::ink, .bold = true});
        pole.moveTo(62, 7);
        return &pole;
    };
    barvaText1 = text("barvaText1");
    barvaText2 = text("barvaText2");
}

// --- The spectrum

void Spektroskop::nakresliSpektrum() {
    Drawing& pen = MCspektrum->pen;
    for (int i = 0; i < int(stinitkoW2); ++i) {
        const double nm = stage::rounded(svetlo1 + 400 * (stinitkoW2 - i) / stinitkoW2);
        pen.line({.width = 1.5,
                  .colour = kit::getColorFromWaveLength(int(nm)),
                  .cap = stage::Cap::flat});
        pen.moveTo(i, 0.5).lineTo(i, vyskaSpektra);
    }
}

void Spektroskop::dorazil(int stav) {
    const auto i = std::size_t(stav - prvniPlyn);
    trubice[i]->goTo(sviti);
    nakresliCary(plyny[i]);
}

void Spektroskop::nakresliCary(const Plyn& plyn) {
    cary = Cary(plyn.barvy);
    MCpaprsek->pen.clear();
    svetlo.pen.clear();
    svetlo.pen.fill(plyn.zare, 0.6)
        .polygon({{stred - 2, yTrubice + 2},
                  {stred + 2, yTrubice + 2},
                  {stred + 9, yCocka},
                  {stred + 3, yHranol},
                  {stred - 3, yHranol},
                  {stred - 9, yCocka}});
    svetlo.pen.endFill();
    for (std::size_t i = 0; i < plyn.barvy.size(); ++i) {
        const double lambda = plyn.barvy[i], I = plyn.intenzity[i];
        const stage::Colour barva =
            kit::getColorFromWaveLength(stage::cut(stage::rounded(lambda) / 10));
        const double kryti = std::clamp(16 * I / 500, 0.2, 1.0), sirka = std::max(2 * I / 500, 0.1);
        const double t1 = stage::cut((lambda / 10 - svetlo1) * stinitkoW1 / 400);
        const double t2 = stage::cut((lambda / 10 - svetlo1) * stinitkoW2 / 400);
        const double dole = stinitkoW1 - ustup - t2;
        MCpaprsek->pen.line(sirka + 3, barva, 0.35 * kryti);  // its shine on the screen
        MCpaprsek->pen.moveTo(stinitkoW1 - t1, 0).lineTo(dole, stinitkoH);
        MCpaprsek->pen.line(sirka, barva, kryti);
        MCpaprsek->pen.moveTo(stinitkoW1 - t1, 0).lineTo(dole, stinitkoH);
        // From the prism it comes up to its place.
        svetlo.pen.line(std::max(sirka, 0.6), barva, 0.5 * kryti);
        svetlo.pen.moveTo(stred, yHranol - 4);
        svetlo.pen.lineTo(stinitko.x + dole, stinitko.y + stinitkoH + vyskaSpektra + 4);
    }
    naCaru();
    obarviKroky();
}

// --- The pointer

int Spektroskop::naUkazovatku() const {
    return int(stage::rounded(svetlo2 - (MCukazovatko->x - stinitko.x) * 400 / stinitkoW1));
}

void Spektroskop::ukazBarvu() {
    const int w = std::max(naUkazovatku(), int(svetlo1));
    for (stage::Text* text : {barvaText1, barvaText2}) text->setText(std::to_string(w) + " nm");
    MCbarvaRamecek->colour = stage::ColourChange::tint(kit::getColorFromWaveLength(w));
}

void Spektroskop::nastavPoziciBarvy() {
    cary.nejblizsi(naUkazovatku());
    naCaru();
    obarviKroky();
}

void Spektroskop::naCaru() {
    MCukazovatko->x = stinitko.x + xNahore(cary.akt());
    ukazBarvu();
}

void Spektroskop::obarviKroky() {
    const auto obarvi = [](Item* krok, double angstrom) {
        krok->child("MCbarvaTlacitka")->colour =
            stage::ColourChange::tint(kit::getColorFromWaveLength(celeNm(angstrom)));
    };
    obarvi(bVlna1, cary.pred());
    obarvi(bVlna2, cary.po());
}

}  // namespace

const stage::Registration here = stage::simulation<Spektroskop>("atom_spektroskop");

}  // namespace atom_spektroskop
