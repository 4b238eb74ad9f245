// Pascal's law on a hydraulic jack: a small piston pumps oil under a large one, which lifts a car.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_lis {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{400, 250};
constexpr double prirustek = 1.0 / 24, amplituda = 15;  // s, px
constexpr int pocetZdvihuMax = 68;
constexpr double maxVzduch1 = 52, maxVzduch2 = 32.7, maxPist2 = -39.3,
                 vyskaOlejeTeceMax = 115;  // px
constexpr double prumer1 = 12, prumer2 = 61, prumerHrdla = 7,
                 prumerNadrze = 67;  // px: pistons, the tank's neck and body
constexpr double zdvih(double prumer) {
    return 2 * amplituda * (prumer1 / prumer) * (prumer1 / prumer);
}  // px a cycle
constexpr double POMER1 = zdvih(prumer2), POMER2 = zdvih(prumerHrdla), POMER3 = zdvih(prumerNadrze);

// Where the jack stands, in px.
constexpr double xVelky = 142, yVelky = 148, dnoValcu = 188;  // the large piston
constexpr double xNadrz = 238, hrdlo = 84,
                 nadrz = hrdlo + maxVzduch1;             // the tank: its neck, its body
constexpr double xMaly = 306, xCep0 = 330, yPaky = 142;  // the pump, the lever's fixed pin
constexpr double dnoNadrze = 184, kanal = 200;
constexpr stage::Colour olej = 0xE0A030;
constexpr double rychlost2 = 20, maxPist11Y = 62, sirka11 = 14,
                 sirka22 = 34;  // the demonstration's, px/s and px

class Lis : public stage::Module {
public:
    Lis();

private:
    void kresliZvedak();
    void kresliAuto();
    void kresliUkazku();
    void postavOvladani();
    Film& klapka(const char* name, double x);
    Item& sloupec(const char* name, double x, double y, double sirka, stage::Colour);
    void srovnejOlej();  // under both pistons
    void nastaveni();
    void umistiPumpu(double y);
    void pohybPaky();
    void vratitOlej();
    bool ubyvaVzduch(double o);  // true: none is left
    void vratitPisty(double h);
    void pohybPistu12();
    void tlacitkoKlikR();

    bool kreslit = false, kreslitOlej = false,
         kreslit2 = false;  // the lever works; the oil drains; the demonstration runs
    double posun = 0;       // px: the pin from the middle of its way, down
    int smer = 1, rychlost = 100, pocetZdvihu = 0, poziceOlej = 0;
    double pist1Pred = 0, poziceSroub = 0, vyskaOlejeTece = 3;
    bool vzduch1 = false;  // the neck is empty
    double pozicePistu1 = 0, pozicePistu2 = 0, velikostVzduchu2 = 0, rozdilPistu2 = 0;

    Item &MColej1 = sloupec("MColej1", xNadrz, hrdlo - 4, 3, olej),
         &MColej2 = sloupec("MColej2", xNadrz - 2, hrdlo - 4, 2, olej),
         &MColej3 = sloupec("MColej3", xNadrz + 2, hrdlo - 4, 2, olej);
    Item &MCvzduch1 = sloupec("MCvzduch1", xNadrz, hrdlo, prumerHrdla, 0xF4F9FC),
         &MCvzduch2 = sloupec("MCvzduch2", xNadrz, nadrz, prumerNadrze, 0xF4F9FC);
    Item &olejVelky = sloupec("olejVelky", xVelky, dnoValcu + 18, prumer2, olej),
         &olejMaly = sloupec("olejMaly", xMaly, kanal + 6, prumer1, olej);
    Item &MCpist2 = add("MCpist2"), &MCauto = MCpist2.add("MCauto"),
         &MCkapota = MCauto.add("MCkapota");
    Item& MCpist1 = add("MCpist1");
    Film &MCklapka1 = klapka("MCklapka1", 280), &MCklapka2 = klapka("MCklapka2", 190);
    Film& MCsroub = add<Film>(
        "MCsroub", 2,
        [](Drawing& art, int stav) {
            kit::plate(art, {0, -3, 22, 6}, 1, palette::steel);
            kit::plate(art, {-7, -8, 9, 16}, 2, palette::brass);
            art.line(1, 0x6B4E17)
                .moveTo(-6, stav == 1 ? -3 : 3)
                .lineTo(1, stav == 1 ? -3 : 3)
                .noLine();
        },
        false);
    Item &MCpaka = add("MCpaka"), &MCcep0 = add("MCcep0"), &MCcep = add("MCcep");
    Item &MCpist11 = add("MCpist11"), &MCpist22 = add("MCpist22");
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 92);
    kit::RunButtons jack{*this, {6, 220}, 26};
    stage::Button &tlacitkoG2 = kit::addRunButton(*this, "tlacitkoG2", kit::Run::go, 6, 118, 20),
                  &tlacitkoY2 =
                      kit::addRunButton(*this, "tlacitkoY2", kit::Run::pause, 29, 118, 20),
                  &tlacitkoR2 =
                      kit::addRunButton(*this, "tlacitkoR2", kit::Run::reset, 52, 118, 20);
    stage::Button& bTeorie = add<stage::Button>("bTeorie", "", 30, 24);
    Item& MCteorie = add("MCteorie");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) pohybPaky();
                                       if (kreslitOlej) vratitOlej();
                                       if (kreslit2) pohybPistu12();
                                       srovnejOlej();
                                   }};
};

Lis::Lis() : Module(scena) {
    kresliZvedak();
    kresliAuto();
    kresliUkazku();
    postavOvladani();
    nastaveni();
    akceKresleni.start();
}

Item& Lis::sloupec(const char* name, double x, double y, double sirka, stage::Colour barva) {
    Item& item = add(name);
    item.moveTo(x, y);
    item.art.fill(barva).rect(-sirka / 2, 0, sirka, 100).endFill();
    return item;
}

Film& Lis::klapka(const char* name, double x) {  // a flap that opens and closes the channel
    constexpr int snimku = 8;
    Film& film = add<Film>(name, 2 * snimku, Film::Draw{}, false);
    film.moveTo(x, kanal - 6);
    film.label(1, "start1");
    film.label(snimku + 1, "start2");
    Item& deska = film.add("");
    deska.art.line({.width = 2, .colour = 0x4C5763})
        .moveTo(0, 0)
        .lineTo(0, 11)
        .noLine()
        .fill(0x4C5763)
        .circle(0, 0, 1.6)
        .endFill();
    for (int konec : {snimku, 2 * snimku}) film.rule(konec, [&film] { film.stop(); });
    film.pose([&deska](int f) {
        const double t = (f - 1) % snimku / double(snimku - 1);
        deska.rotation = 62 * (f <= snimku ? t : 1 - t);
    });
    return film;
}

void Lis::kresliZvedak() {
    art.fill(stage::Gradient{
                 .stops = {{0, 0xF4F8FB}, {1, 0xDFE7EE}}, .box = {0, 0, 400, 216}, .turn = 90})
        .rect(0, 0, 400, 216)
        .endFill();
    art.fill(stage::Gradient{
                 .stops = {{0, 0xA9B4BF}, {1, 0xC8D1DA}}, .box = {0, 212, 400, 38}, .turn = 90})
        .rect(0, 212, 400, 38)
        .endFill();
    // The block of steel with its bores, and the oil in them.
    kit::plate(art, {96, 108, 250, 104}, 6, 0x9AA7B4);
    kit::plate(art, {xNadrz - 8, hrdlo - 12, 16, 50}, 3, 0x9AA7B4);
    art.fill(0xF4F9FC)
        .rect(xVelky - prumer2 / 2, 110, prumer2, dnoValcu - 110 + 18)
        .rect(xMaly - prumer1 / 2, 112, prumer1, 94)
        .endFill();
    art.fill(olej).rect(xVelky, kanal - 6, xMaly - xVelky, 12).endFill();
    art.fill(olej)
        .rect(xNadrz - prumerNadrze / 2, nadrz, prumerNadrze, dnoNadrze - nadrz)
        .endFill();
    art.fill(olej).rect(xNadrz - prumerHrdla / 2, hrdlo, prumerHrdla, nadrz - hrdlo).endFill();
    art.fill(olej).rect(260, dnoNadrze - 2, 6, 14).endFill();
    // The way back, which the screw shuts.
    art.line(3, olej).polyline({{xVelky - 24, 150}, {104, 150}, {104, 100}}).noLine();
    for (Item* item : {&MCvzduch1, &MCvzduch2, &MColej1, &MColej2, &MColej3}) item->setHeight(0);
    raise(MCpist2);

    MCpist2.moveTo(xVelky, yVelky);
    kit::plate(MCpist2.art, {-prumer2 / 2, 0, prumer2, 12}, 1.5, palette::steel);
    kit::plate(MCpist2.art, {-7, -42, 14, 42}, 1.5, palette::steel);
    kit::plate(MCpist2.art, {-34, -48, 68, 7}, 2, palette::rubber);
    MCpist1.moveTo(xMaly, yPaky);
    kit::plate(MCpist1.art, {-prumer1 / 2, 24, prumer1, 8}, 1, palette::steel);
    kit::plate(MCpist1.art, {-2, 0, 4, 25}, 1, palette::steel);
    for (Item* item : std::initializer_list<Item*>{&MCklapka1, &MCklapka2, &MCsroub}) raise(*item);
    MCsroub.moveTo(100, 172);
    poziceSroub = MCsroub.x;

    // The lever hangs on its own y axis, its arm to the pump pointing up that axis.
    kit::plate(art, {xCep0 - 4, 104, 8, 44}, 2, 0x7C8A97);
    MCpaka.moveTo(xCep0, yPaky);
    MCcep0.moveTo(xCep0, yPaky);
    MCcep.moveTo(xMaly, yPaky);
    kit::plate(MCpaka.art, {-3, -30, 6, 92}, 2.5, 0xD64541);
    kit::plate(MCpaka.art, {-4.5, 40, 9, 26}, 4, palette::rubber);
    kit::ball(MCcep0.art, 0, 0, 3.5, palette::steel);
    kit::ball(MCcep.art, 0, 0, 3, palette::steel);
    for (Item* item : {&MCpaka, &MCcep0, &MCcep}) raise(*item);
}

void Lis::kresliAuto() {
    MCauto.y = -48;
    MCkapota.art.fill(0xFFFFFF)
        .path(
            "M-56-9C-57-18-50-20-40-22L-27-38C-24-42-20-43-14-43H12C18-43 22-41 26-37L37-23C50-21 "
            "56-18 56-9L55-6H-55Z")
        .endFill();
    Drawing& a = MCauto.add("detaily").art;
    a.fill(0x22313F, 0.85)
        .path("M-33-24L-23-37C-21-39-19-39-16-39H-3V-24Z")
        .endFill()
        .fill(0x22313F, 0.85)
        .path("M1-39H12C16-39 19-38 22-35L31-24H1Z")
        .endFill();
    a.line(0.75, 0x000000, 0.35)
        .moveTo(-1, -23)
        .lineTo(-1, -8)
        .moveTo(-54, -14)
        .lineTo(54, -14)
        .noLine()
        .fill(0xFFF3B0)
        .ellipse(52, -16, 3, 2.5)
        .endFill()
        .fill(0xB02020)
        .ellipse(-54, -16, 2, 3)
        .endFill();
    a.fill(0x000000, 0.2).path("M-55-9H55L54-5H-54Z").endFill();
    for (double x : {-33.0, 33.0}) {
        a.fill(0x1B232C).circle(x, -5, 10).endFill();
        kit::wheel(a, x, -5, 8.5, 5, 3.5);
    }
}

// Two pistons of different widths on one liquid.
void Lis::kresliUkazku() {
    kit::card(art, {4, 6, 84, 138});
    constexpr double x1 = 24, x2 = 62, dno = 104, vrch = 22;
    const auto nadoba = [this](double x, double sirka) {
        art.fill(palette::water).rect(x - sirka / 2, 34, sirka, dno - 34).endFill();
    };
    nadoba(x1, sirka11);
    nadoba(x2, sirka22);
    art.fill(palette::water)
        .rect(x1 - sirka11 / 2, dno - 10, x2 - x1 + sirka22 / 2 + sirka11 / 2, 10)
        .endFill();
    art.line(1.25, 0x4F7F9F)
        .polyline({{x1 - sirka11 / 2, vrch},
                   {x1 - sirka11 / 2, dno},
                   {x2 + sirka22 / 2, dno},
                   {x2 + sirka22 / 2, vrch}})
        .polyline({{x1 + sirka11 / 2, vrch},
                   {x1 + sirka11 / 2, dno - 10},
                   {x2 - sirka22 / 2, dno - 10},
                   {x2 - sirka22 / 2, vrch}})
        .noLine();
    const auto pist = [](Item& item, double x, double y, double sirka) {
        item.moveTo(x, y);
        item.art.fill(palette::card)
            .rect(-sirka / 2 + 0.7, -70, sirka - 1.4, 70)
            .endFill();  // nothing stands above a piston
        kit::plate(item.art, {-sirka / 2, -5, sirka, 5}, 1, palette::steel);
    };
    pist(MCpist11, x1, 36, sirka11);
    pist(MCpist22, x2, 60, sirka22);
    MCpist11.clip = stage::Rect{-20, -14, 40, 30};
    MCpist22.clip = stage::Rect{-20, -38, 40, 60};
    raise(MCpist11);
    raise(MCpist22);
}

void Lis::postavOvladani() {
    kit::card(art, {118, 218, 166, 28});
    art.line(1.5, palette::softInk)
        .moveTo(127, 228)
        .lineTo(131, 232)
        .lineTo(127, 236)
        .moveTo(260, 228)
        .lineTo(264, 232)
        .lineTo(260, 236)
        .moveTo(266, 228)
        .lineTo(270, 232)
        .lineTo(266, 236)
        .moveTo(272, 228)
        .lineTo(276, 232)
        .lineTo(272, 236)
        .noLine();
    MCscroll1.moveTo(148, 232);
    MCscroll1.setRange(0, 200, 100);
    MCscroll1.setThumb(18);
    MCscroll1.onChange = [this](double v) { rychlost = stage::cut(v); };

    bTeorie.moveTo(364, 220);
    bTeorie.setLook([](Drawing& look, stage::ButtonState stav) {
        look.fill(stav == stage::ButtonState::pressed ? palette::ink : palette::accent)
            .roundRect(0, 0, 30, 24, 6)
            .endFill()
            .add(stage::formula("p", 16, palette::card), stage::at(11, 1));
    });
    bTeorie.onTap = [this](auto&) { MCteorie.visible = !MCteorie.visible; };  // tlacitkoKlikTeorie
    MCteorie.moveTo(268, 8);
    MCteorie.visible = false;
    kit::card(MCteorie.art, {0, 0, 122, 62});
    MCteorie.art.add(stage::formula("p = {F_1}/{S_1} = {F_2}/{S_2}", 15, palette::ink),
                     stage::at(12, 20));
    raise(MCteorie);

    jack.tlacitkoG.onTap = [this](auto&) {
        if (!kreslitOlej) kreslit = true;
    };
    jack.tlacitkoY.onTap = [this](auto&) {
        if (!kreslitOlej) {
            kreslit = false;
            pohybPaky();
        }
    };
    jack.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoG2.onTap = [this](auto&) { kreslit2 = true; };
    tlacitkoY2.onTap = [this](auto&) {
        kreslit2 = false;
        pohybPistu12();
    };
    tlacitkoR2.onTap = [this, y1 = MCpist11.y, y2 = MCpist22.y](auto&) {
        kreslit2 = false;
        MCpist11.y = y1;
        MCpist22.y = y2;
    };
}

void Lis::nastaveni() {
    smer = 1;
    MCvzduch1.setHeight(0);
    MCvzduch2.setHeight(0);
    posun = -amplituda;
    MCpist2.y = yVelky;
    vzduch1 = false;
    poziceSroub = MCsroub.x;
    poziceOlej = 0;
    umistiPumpu(yPaky + posun);
    MCklapka1.goTo("start1");
    MCklapka2.goTo("start2");
    pist1Pred = MCpist1.y;
    pocetZdvihu = 0;
    for (Item* proud : {&MColej1, &MColej2, &MColej3}) proud->setHeight(vyskaOlejeTece);
    srovnejOlej();
    MCkapota.colour = stage::ColourChange::tint(
        kit::HSB2RGB(std::floor(550 * stage::random()) * 320 / 550, 100, 100));
}

void Lis::srovnejOlej() {
    olejVelky.y = MCpist2.y + 10;
    olejMaly.y = MCpist1.y + 30;
    olejVelky.setHeight(kanal + 6 - olejVelky.y);
    olejMaly.setHeight(kanal + 6 - olejMaly.y);
}

void Lis::umistiPumpu(double y) {
    MCpaka.rotation = 270 - stage::degrees(std::atan2(y - yPaky, xCep0 - xMaly));
    MCcep.y = MCpist1.y = y;
}

void Lis::pohybPaky() {
    if (pocetZdvihu >= pocetZdvihuMax) return;
    posun += smer * rychlost * prirustek;
    if (std::abs(posun) > amplituda) {
        const bool dole = posun > 0;
        posun = dole ? amplituda : -amplituda;
        smer = dole ? -1 : 1;
        ++pocetZdvihu;
        MCklapka1.goPlay(dole ? "start1" : "start2");
        MCklapka2.goPlay(dole ? "start2" : "start1");
    }
    umistiPumpu(yPaky + posun);

    const double y = MCpist1.y, cyklu = pocetZdvihu / 2,
                 podil = (y - yPaky + amplituda) / (2 * amplituda);
    if (smer < 0 &&
        y < pist1Pred) {  // oil is drawn from the tank: first from its neck, then from its body
        const double n = cyklu + 1 - podil;
        if (!vzduch1 && n * POMER2 < maxVzduch1) {
            MCvzduch1.setHeight(n * POMER2);
        } else {
            vzduch1 = true;
            MCvzduch1.setHeight(maxVzduch1);
            MCvzduch2.setHeight(n * POMER3);
        }
    } else if (smer > 0 && y > pist1Pred) {
        MCpist2.y = yVelky - (cyklu + podil) * POMER1;
    }
    pist1Pred = y;
}

bool Lis::ubyvaVzduch(double o) {
    const double vzduch = MCvzduch2.height();
    if (MColej1.y + MColej1.height() <= MCvzduch2.y + vzduch)
        return false;  // the stream has not reached the oil
    if (vzduch < o) return MCvzduch2.setHeight(0), true;
    MCvzduch2.setHeight(vzduch - o);
    vratitPisty(vzduch - o);
    return false;
}

void Lis::vratitOlej() {
    constexpr double otevreny = 24, tece = 18, klapky = 23;  // px that the screw is open
    const auto otocSroub = [this](double o) {
        MCsroub.x += o;
        MCsroub.goTo(3 - MCsroub.frame());
    };
    const auto proud = [](Item& oleje, double o) {
        return oleje.height() < vyskaOlejeTeceMax ? (oleje.setHeight(oleje.height() + o), false)
                                                  : true;
    };
    const double o = MCsroub.x + 1 - poziceSroub;
    switch (poziceOlej) {
        case 0:
            otocSroub(1);
            if (o > tece) {
                MColej1.setHeight(MColej1.height() + 2);
                if (MCpist2.y < yVelky - 0.2) MCpist2.y += 0.2;
            }
            if (o > klapky) {
                MCklapka1.goTo("start2");
                MCklapka2.goTo("start1");
                rozdilPistu2 = MCpist2.y - pozicePistu2;
            }
            if (o >= otevreny) poziceOlej = 1;
            break;
        case 1:
            if (ubyvaVzduch(0.05)) poziceOlej = 4;
            if (proud(MColej1, 5)) poziceOlej = 2;
            break;
        case 2:
            if (ubyvaVzduch(0.1)) poziceOlej = 4;
            if (proud(MColej2, 10)) poziceOlej = 3;
            break;
        case 3:
            if (MCvzduch2.height() < 1) {
                MCvzduch2.setHeight(0);
                vratitPisty(0);
                MCpist2.y = yVelky;
                poziceOlej = 4;
            } else if (ubyvaVzduch(1)) {
                poziceOlej = 4;
            }
            break;
        case 4:
            MColej3.setHeight(MColej1.height());
            otocSroub(-1);
            if (MCsroub.x <= poziceSroub) {
                MCsroub.x = poziceSroub;
                poziceOlej = 5;
            }
            break;
        case 5:
            nastaveni();
            kreslitOlej = false;
            poziceOlej = 6;
            break;
    }
}

void Lis::vratitPisty(double h) {
    MCpist2.y = std::min(yVelky + maxPist2 * h / maxVzduch2 + rozdilPistu2, yVelky);
    const double nahore = yPaky - amplituda, V = velikostVzduchu2;
    umistiPumpu(V == 0 ? nahore
                       : std::max(pozicePistu1 - (pozicePistu1 - nahore) * (V - h) / V, nahore));
}

void Lis::tlacitkoKlikR() {
    if (MCvzduch1.height() <= 0) return;
    pozicePistu1 = MCpist1.y;
    pozicePistu2 = MCpist2.y;
    velikostVzduchu2 = MCvzduch2.height();
    kreslit = false;
    poziceOlej = 0;
    kreslitOlej = true;
}

void Lis::pohybPistu12() {
    const double d = rychlost2 * prirustek;
    if (MCpist11.y + d > maxPist11Y) {
        kreslit2 = false;
        return;
    }
    MCpist11.y += d;
    MCpist22.y -= d * (sirka11 * sirka11) / (sirka22 * sirka22);
}

}  // namespace

const stage::Registration here = stage::simulation<Lis>("mech_lis");

}  // namespace mech_lis
