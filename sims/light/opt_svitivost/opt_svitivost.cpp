// The solid angle, and the luminous flux that a source sends into it: a cap of 1 m2 on a sphere of
// 1 m is 1 steradian.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/lamps.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "common/toggles.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace opt_svitivost {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double prirustek3 = 1.0 / 24;
constexpr double maxB = 48;       // px: half the width of the cap of 1 m2
constexpr double rychlost = 5;    // a second: by which its area grows, in the unit of cas
constexpr double rychlost2 = 90;  // px/s: of its slide
constexpr Point stredKoule{176, 172};
constexpr double polomerKoule = 155;                  // px
constexpr double R = 107;                             // px to the cap's middle, foreshortened
constexpr double pomerVrchliku = 84.0 / 48;           // the cap's height for its width
constexpr double vrchlikDoma = 204;                   // x of the cap at home
constexpr double vrchlikVenku = 374;                  // lifted out
constexpr double bledy = 0.22;                        // opacity of what only will be
constexpr double vrchlikZpet = 200.25;                // and back again
constexpr int stojiSnimku = 32;                       // five of its seconds count as one
constexpr double stul = stredKoule.y + polomerKoule;  // px: the y of the bench
constexpr double odstupPlochy = 57;                   // px: from the cap to its area's number
constexpr int prvniStav = 2, druhyStav = 3;
constexpr int naSteradian[] = {1, 200};  // lm: of the two sources

// What holds the source in the sphere's middle: from the bench up to (0, vrsek).
void kresliStojan(stage::Drawing& art, double vrsek) {
    constexpr double pata = polomerKoule;
    kit::plate(art, {-2.5, vrsek, 5, pata - vrsek - 6}, 2, palette::brass);
    kit::plate(art, {-13, vrsek - 2, 26, 5}, 2, palette::brass);
    kit::plate(art, {-22, pata - 7, 44, 7}, 2, palette::brass);
}

// The cap with its cone. Where it only will stand the cone begins beyond the number of its area.
void kresliVrchlik(stage::Drawing& art, bool tady) {
    const double x0 = stredKoule.x - vrchlikDoma, xV = x0 + R, b = maxB * pomerVrchliku;
    const double kraj = xV - 12;
    const stage::Gradient kuzel{.stops = {{0, 0xFFD27A, tady ? 0.3 : 0},
                                          {0.45, 0xFFD27A, tady ? 0.3 : 0},
                                          {1, 0xFFD27A, tady ? 0.3 : 0.9}},
                                .box = {x0, -b, kraj - x0, 2 * b}};
    art.fill(kuzel).polygon({{x0, 0}, {kraj, -b * 0.97}, {kraj, b * 0.97}}).endFill();
    if (tady) art.line(1, 0xFF9900).polyline({{kraj, -b * 0.97}, {x0, 0}, {kraj, b * 0.97}});
    const stage::Gradient kopule{.kind = stage::Gradient::radial,
                                 .stops = {{0, 0xFFF4D6}, {0.6, 0xFFC65C}, {1, 0xD98A1E}},
                                 .box = {xV - maxB, -b, 2 * maxB, 2 * b},
                                 .turn = -130,
                                 .focus = 0.4};
    art.line(1.5, 0xFF9900).fill(kopule).ellipse(xV, 0, maxB, b).endFill().noLine();
}

class Svitivost : public stage::Module {
public:
    Svitivost();

private:
    void postavKouli();
    void postavPopisy();
    void postavZakon();
    void ukazKouli(bool celou);
    void ukazPopisy(bool);
    void jdi(int stav);
    void kresleni();
    void rozsirKuzel();
    void vysunVrchlik();
    void ukazHodnoty(double podil);

    bool kreslit = false;                  // it runs
    int pozice = 0;                        // 1: the cap is lifted out
    double cas = 0.1 * maxB - prirustek3;  // the cap's area, maxB being 1 m2
    double cas2 = 0;                       // the lift's own time
    double prirustek = prirustek3, prirustek2 = prirustek3;

    Item& slib = add("slib");  // the cap as it will stand, until it has been lifted out
    Item &MCzbytekKoule = add("MCzbytekKoule"), &MCkoule = add("MCkoule");
    Film& MCsvicka = add<Film>(
        "MCsvicka", 2,
        [](stage::Drawing& art, int stav) {
            if (stav == 1)
                kit::candle(art, 58, true);
            else {
                stage::Drawing zarovka;
                kit::lamp(zarovka, kit::Lamp::zarovka, true);
                art.add(zarovka, {0.42, 0, 0, -0.42, 0, 0});
            }
            kresliStojan(art, stav == 1 ? 74 : 46);
        },
        false);
    Item &MCzbytekKoule2 = add("MCzbytekKoule2"), &MCpaprsek1 = add("MCpaprsek1"),
         &MCpaprsek2 = add("MCpaprsek2"), &MCvrchlik = add("MCvrchlik");
    Item &MCbod1 = add("MCbod1"), &MC1m1 = add("MC1m1"), &MC1m2 = add("MC1m2"), &MCsr = add("MCsr"),
         &MCplocha = add("MCplocha");
    stage::Text *srText, *plochaText, *steradianText, *svetelnyTokText;
    stage::Film& tlacitkoW = kit::addPauseToggle(*this, "tlacitkoW", 14, 346);
    stage::Button &MCprevious = kit::addArrowButton(*this, "MCprevious", false, 68, 349),
                  &MCnext = kit::addArrowButton(*this, "MCnext", true, 120, 349);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Svitivost::Svitivost() : Module(scena, druhyStav) {
    kit::darkRoom(*this, stul);
    // The source lights up the room.
    constexpr double dosvit = 520;  // px
    backdrop.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFC878, 0.34}, {0.5, 0xFFC878, 0.13}, {1, 0xFFC878, 0}},
        .box = {stredKoule.x - dosvit, stredKoule.y - dosvit, 2 * dosvit, 2 * dosvit}});
    backdrop.circle(stredKoule, dosvit).endFill();
    kit::shadow(*this, {stredKoule.x, stul}, 44);
    postavKouli();
    postavPopisy();
    postavZakon();
    tlacitkoW.onTap = [this](auto&) {
        kreslit = !kreslit;
        tlacitkoW.goTo(kreslit ? 1 : 2);
    };
    MCnext.onTap = [this](auto&) { jdi(frame() + 1); };
    MCprevious.onTap = [this](auto&) { jdi(frame() - 1); };
    rule(1, [this] { goTo(prvniStav); });
    ruleOnce(prvniStav, [this] {
        kreslit = true;
        ukazHodnoty(cas / maxB);
        ukazPopisy(false);  // until there is a cone that they belong to
    });
    akceKresleni.start();
}

void Svitivost::postavKouli() {
    for (Item* item : std::initializer_list<Item*>{&MCkoule, &MCzbytekKoule, &MCzbytekKoule2,
                                                   &MCsvicka, &MCpaprsek2})
        item->moveTo(stredKoule);
    MCbod1.moveTo(stredKoule.x + R, stredKoule.y);
    MCpaprsek1.moveTo(MCbod1.place());
    const stage::Gradient sklo{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xE8F6FF, 0.3}, {0.7, 0x8CBAD6, 0.22}, {1, 0x4F86A8, 0.5}},
        .box = {-polomerKoule, -polomerKoule, 2 * polomerKoule, 2 * polomerKoule},
        .turn = -130,
        .focus = 0.5};
    for (Item* koule : {&MCkoule, &MCzbytekKoule}) {
        stage::Drawing& k = koule->art;
        k.line(1.25, 0x9CC7E0)
            .fill(sklo)
            .circle(0, 0, polomerKoule)
            .endFill()
            .line(0.75, 0xBFE0F2, 0.35);
        for (double s : {0.35, 0.72}) k.ellipse(0, 0, polomerKoule * s, polomerKoule);
        for (double s : {-0.5, 0.0, 0.5})
            k.ellipse(0, polomerKoule * s, polomerKoule * std::sqrt(1 - s * s), 14);
        k.noLine();
    }
    // The hole that the cap leaves.
    MCzbytekKoule2.art.line(1.5, 0xFF9900)
        .fill(0x0B0F14, 0.75)
        .ellipse(R, 0, maxB, maxB * pomerVrchliku)
        .endFill()
        .noLine();

    MCvrchlik.moveTo(vrchlikDoma, stredKoule.y);
    kresliVrchlik(MCvrchlik.art, true);
    kresliVrchlik(slib.art, false);
    slib.moveTo(vrchlikVenku, stredKoule.y);
    slib.alpha = bledy;
    ukazKouli(true);
}

void Svitivost::postavPopisy() {
    const auto popis = [](Item& item, const char* name, const char* za, double velikost,
                          stage::Colour barva, double x) {
        auto& text = item.add<stage::Text>(name, "",
                                           stage::TextFormat{.size = velikost,
                                                             .colour = barva,
                                                             .bold = true,
                                                             .align = stage::TextFormat::centre});
        text.moveTo(x, -velikost * 0.6);
        if (*za)
            item.art.add(stage::formula(za, velikost, barva),
                         stage::at(x + velikost * 0.9, -velikost * 0.6));
        return &text;
    };
    for (Item* metr : {&MC1m1, &MC1m2})
        metr->art.add(stage::formula("1 [m]", 15, 0xFFFFFF),
                      stage::at(20, metr == &MC1m1 ? -20.0 : 3.0));
    srText = popis(MCsr, "srText", "", 26, 0x8FD0FF, 0);
    MCsr.x = stredKoule.x + 58;
    for (Item* napis : {&MCsr, &MC1m1, &MC1m2}) kit::softGround(*napis, 0x1F2B35);
    // Outside the sphere, however large it is written.
    plochaText = popis(MCplocha, "plochaText", "[m^2]", 13, palette::flame, odstupPlochy);
    MCplocha.y = stredKoule.y;
}

// The law with its values in it: I = Phi / Omega = 0.3 lm / 0.3 sr = 1 cd.
void Svitivost::postavZakon() {
    constexpr double velikost = 24, y = 350, zacatek = 200, zlomek = 92;  // px
    const char* const leva = "I = {Phi}/{Omega} = ";
    const double x = zacatek + stage::formulaWidth(leva, velikost) + 6;
    kit::card(art, {184, 333, 348, 61});
    art.add(stage::formula(leva, velikost, palette::ink), stage::at(zacatek, y));
    art.line(1.5, palette::ink).moveTo(x, 364).lineTo(x + zlomek, 364).noLine();
    const auto udaj = [&](const char* name, double nahore, stage::Colour barva) {
        auto& text = add<stage::Text>(
            name, "",
            stage::TextFormat{
                .size = 21, .colour = barva, .bold = true, .align = stage::TextFormat::centre});
        text.moveTo(x + zlomek / 2, nahore);
        return &text;
    };
    svetelnyTokText = udaj("svetelnyTokText", 337, 0xB86A00);
    steradianText = udaj("steradianText", 366, palette::accent);
    art.add(stage::formula("=", velikost, palette::ink), stage::at(x + zlomek + 8, y));
    for (int i = 0; i < 2; ++i) {
        Item& I = add("");
        I.art.add(stage::formula(std::to_string(naSteradian[i]) + " [cd]", velikost, palette::ink),
                  stage::at(x + zlomek + 29, y));
        hold(I, prvniStav + i, prvniStav + i);
    }
}

void Svitivost::ukazKouli(bool celou) {
    MCkoule.visible = celou;
    MCvrchlik.visible = MCzbytekKoule.visible = MCzbytekKoule2.visible = !celou;
}

void Svitivost::ukazPopisy(bool videt) {
    for (Item* popis : {&MC1m1, &MC1m2, &MCsr, &MCplocha}) popis->visible = videt;
}

void Svitivost::jdi(int stav) {
    goTo(stav > druhyStav ? prvniStav : stav < prvniStav ? druhyStav : stav);
    MCsvicka.goTo(frame() == prvniStav ? 1 : 2);
    kresleni();  // so that the new readings appear
    if (pozice == 1) ukazHodnoty(1);
}

void Svitivost::kresleni() { pozice == 0 ? rozsirKuzel() : vysunVrchlik(); }

void Svitivost::rozsirKuzel() {
    cas += rychlost * prirustek;
    const double a = std::sqrt(maxB * cas), b = pomerVrchliku * a;
    MCpaprsek1.pen.clear();
    MCpaprsek1.pen.line(1, 0xFF9900).fill(0xFFB340, 0.7).ellipse(0, 0, a, b).endFill();
    if (cas > maxB)
        prirustek = -prirustek3;
    else if (cas < 0.1 * maxB + prirustek)
        prirustek = prirustek3;

    // The cone's edges touch the cap's outline at xt.
    const double k = b / std::sqrt(R * R - a * a), xt = b * b * R / (a * k * a * k + b * b);
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(1, 0xFF9900);
    const double podil = cas > 0.9 * maxB ? 1 : cas / maxB;
    if (cas >= maxB) {
        ukazKouli(false);
        ukazPopisy(false);
        MCpaprsek1.pen.clear();
        slib.visible = false;
        pozice = 1;
        cas2 = 0;
    } else {
        ukazPopisy(true);
        ukazHodnoty(podil);
        slib.alpha = bledy * (1 - stage::smooth(podil, 0.45, 0.7));  // its number grows there
        MCpaprsek2.pen.moveTo(xt, k * xt).lineTo(0, 0).lineTo(xt, -k * xt);
        // From the cap to its area.
        MCpaprsek2.pen.moveTo(R + a, 0).lineTo(xt + (odstupPlochy - 13) * (1 + podil), 0);
    }
    MC1m1.moveTo(stredKoule.x + 20, MCbod1.y - k * xt / 4);
    MC1m2.moveTo(stredKoule.x + 20, MCbod1.y + k * xt / 4);
    MC1m1.rotation = -stage::degrees(std::atan(k));
    MC1m2.rotation = stage::degrees(std::atan(k));
    MCsr.setScale(0.4 + podil);
    MCsr.y = stredKoule.y + 30 + 70 * a / maxB;  // below the cone, however wide it is
    MCplocha.x = stredKoule.x + xt;
    MCplocha.setScale(1 + podil);
}

void Svitivost::ukazHodnoty(double podil) {
    const int lumeny = naSteradian[frame() - prvniStav];
    const bool cely = podil == 1;
    const double v = stage::rounded(podil, 1);
    const std::string hodnota = cely ? "1.0" : stage::text(v);
    steradianText->setText(hodnota + " sr");
    srText->setText(hodnota + " sr");
    plochaText->setText(hodnota);
    svetelnyTokText->setText((lumeny == 1 ? hodnota : stage::text(stage::rounded(lumeny * v))) +
                             " lm");
}

void Svitivost::vysunVrchlik() {
    MCpaprsek1.pen.clear();
    MCpaprsek2.pen.clear();
    cas2 += rychlost * prirustek3;
    for (Item* item : {&MCvrchlik, &MC1m1, &MC1m2, &MCsr, &MCplocha})
        item->x += rychlost2 * prirustek2;
    if (MCvrchlik.x >= vrchlikVenku) {
        const bool dost = cas2 > stojiSnimku;
        prirustek2 = dost ? -prirustek3 : 0;
        ukazPopisy(!dost);
    } else if (MCvrchlik.x < vrchlikZpet) {
        ukazKouli(true);
        ukazPopisy(true);
        prirustek2 = prirustek3;
        pozice = 0;
        cas2 = 0;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Svitivost>("opt_svitivost");

}  // namespace opt_svitivost
