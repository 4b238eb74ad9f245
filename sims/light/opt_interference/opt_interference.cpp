// Light of one colour passes two slits and makes bright bands on a screen.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/light/opt_interference/art.h"
#include "sims/light/opt_interference/fringes.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_interference {
namespace {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{800, 500};
constexpr int nejvyssiRad = 8, pocetRezimu = 4;
constexpr double mimoScenu = 800;                  // y of the marks while they are not used
constexpr stage::Rect fader{612, 230, 0, 201.64};  // where the knob goes
constexpr double dosah = 720, rozkmit = 7.5;       // a ray's length and its wave's height, px
constexpr double krok = 0.5, shoda = 1;            // degrees: a ray's turn a frame, a mark's reach
enum Rezim { vlnoplochy = 1, paprsky, oboje, mereni };

class Interference : public stage::Module {
public:
    Interference();

private:
    void nakresliPozadi();
    void postavStinitko();
    void postavTlacitka();
    void postavUdaje();  // of the light
    void postavRezimy();
    void postavSterbiny();  // the slider of their distance
    void udelatPaletu();
    // The colour and its maxima.
    void obarvit(stage::Point);
    void obarvit_bilou();
    void ukaz(int nanometry);
    void mezery();
    void maxima();
    double sirkaPasu() const;
    void rozsvitPasy();
    void zapomenBarvy();
    void tlacitkoKlikPaleta(stage::Point);
    void tlacitkoKlikObr();
    void mouseUP_Fader();
    // The waves.
    void kresleni();
    void nakresli();
    void kresliRovneCary();
    void kresliVlnoplochy();
    void kresliVlny();
    void kresliMereni();
    void nakresliMereni();
    void kyvni(Item& paprsek);
    void pohybvln(double uhel);
    void zvolRezim(int);
    Item& vrstva(const char* name) { return vlny.add(name); }

    Sterbiny sterbiny;
    Svetlo barva = svetlo(0);
    std::array<int, 3> BILA{};   // red, green, blue of the middle band
    std::array<double, 9> UHLY;  // degrees to the middle and to the upper maxima; -90: none
    std::array<double, 9> yHorni{}, yDolni{};  // the maxima's strips
    int cislo_obrazku = 1;
    int CoUkazat = vlnoplochy;
    bool ZASTAVIT = false;       // it stands still
    bool DOLU = false;           // the ray that measures swings down
    bool tazeno = false;         // the slits' knob is held
    double posunVlnoplochy = 0;  // px
    std::vector<Item*> barevneCary;

    Item& svetla = add("svetla");  // where the waves add up, behind them
    Item& vlny = add("vlny");
    Item &MCrovnaPlocha = vrstva("MCrovnaPlocha"), &MCvlnoplocha1 = vrstva("MCvlnoplocha1"),
         &MCvlnoplocha2 = vrstva("MCvlnoplocha2");
    Item &MCvlna1 = vrstva("MCvlna1"), &MCvlna11 = vrstva("MCvlna11"), &MCvlna2 = vrstva("MCvlna2"),
         &MCvlna22 = vrstva("MCvlna22");
    Item &MCcara1 = vrstva("MCcara1"), &MCcara2 = vrstva("MCcara2"),
         &MCmereni1 = vrstva("MCmereni1"), &MCmereni2 = vrstva("MCmereni2");
    Item &MCcarka1 = vrstva("MCcarka1"), &MCcarka2 = vrstva("MCcarka2");
    Item &MCotvor1 = add("MCotvor1"), &MCotvor2 = add("MCotvor2"), &MCotvor3 = add("MCotvor3");
    Item& MCstinitko = add("MCstinitko");
    Item &MCobr1 = MCstinitko.add("MCobr1"), &MCobr2 = MCstinitko.add("MCobr2");
    Item& MCmaska = add("MCmaska");
    Item &MCmaskat = MCmaska.add("MCmaskat"), &MCmaskad = MCmaska.add("MCmaskad");
    Item& MCbila = add("MCbila");
    Item &MCblik1 = add("MCblik1"), &MCblik2 = add("MCblik2");
    Item& MCpaleta = add("MCpaleta");
    stage::Text *textlambda, *textfrekvence;
    std::array<Film*, pocetRezimu> MCtlacitko;
    Item& vertFader = add("vertFader");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!ZASTAVIT) kresleni();
                                   }};
};

void kresliPruh(Item& pruh) { pruh.art.fill(0xFFFFFF).rect(0, -0.5, sirkaObrazku, 3).endFill(); }

Interference::Interference() : Module(scena) {
    nakresliPozadi();
    postavStinitko();
    postavTlacitka();
    postavUdaje();
    postavRezimy();
    postavSterbiny();
    udelatPaletu();

    UHLY.fill(-90);
    MCpaleta.handCursor = true;
    MCpaleta.onTap = [this](auto& prst) { tlacitkoKlikPaleta(prst.at); };
    MCpaleta.onMove = [this](auto& prst) {
        const bool naPalete =
            prst.at.x >= 0 && prst.at.x <= paleta && prst.at.y >= 0 && prst.at.y <= 20;
        ukaz(naPalete ? vlnovaDelka(prst.at.x) : barva.LAMBDA);
    };
    MCpaleta.onLeave = [this](auto&) { ukaz(barva.LAMBDA); };
    kresliObrazek(MCobr1.art, cislo_obrazku);
    kresliObrazek(MCobr2.art, cislo_obrazku);
    obarvit({0, 10});
    mezery();
    maxima();
    akceKresleni.start();
}

void Interference::nakresliPozadi() {
    constexpr stage::Colour tma = 0x12171D;
    kit::darkRoom(*this, dolniOkraj);
    // The light comes from beyond the screen's edge.
    backdrop.fill(tma);
    backdrop.rect(-kit::beyond, horniOkraj, kit::beyond + xStinitka, dolniOkraj - horniOkraj);
    backdrop.endFill();
    art.fill(0x05070A).rect(xStinitka, horniOkraj, sirkaObrazku, dolniOkraj - horniOkraj).endFill();
    art.line(1.5, palette::steel)
        .moveTo(xStinitka, horniOkraj)
        .lineTo(xStinitka, dolniOkraj)
        .noLine();
    // The wall that the screen ends at, as high as the colours above it.
    constexpr double konecStinitka = xStinitka + sirkaObrazku + 2;
    backdrop.line(4, palette::steel).moveTo(konecStinitka, -kit::beyond);
    backdrop.lineTo(konecStinitka, dolniOkraj).noLine();
    svetla.clip = vlny.clip =
        stage::Rect{-kit::beyond, horniOkraj, kit::beyond + xStinitka, dolniOkraj - horniOkraj};
}

// Its picture shows only where light falls.
void Interference::postavStinitko() {
    MCstinitko.moveTo(xStinitka, 0);
    MCobr1.y = horniOkraj;
    MCobr2.y = osa;
    MCmaska.moveTo(xStinitka, 0);
    MCmaskat.y = osa - 6.5;
    MCmaskad.y = osa + 4.5;
    kresliPruh(MCmaskat);
    kresliPruh(MCmaskad);
    MCstinitko.setMask(&MCmaska);
    MCbila.moveTo(xStinitka, osa - 2.5);  // the marks stand so much lower
    MCbila.art.fill(0xFFFFFF).rect(0, -4.5, sirkaObrazku, 14).endFill();
    for (Item* blik : {&MCblik1, &MCblik2}) {
        blik->moveTo(xStinitka, mimoScenu);
        blik->art.fill(0xFFFFFF, 0.22)
            .rect(0, -9, sirkaObrazku, 20)
            .endFill()
            .fill(0xFFFFFF, 0.35)
            .rect(0, -5, sirkaObrazku, 12)
            .endFill();
        blik->art.fill(0xFFFFFF)
            .rect(0, -1.5, sirkaObrazku, 5)
            .endFill()
            .fill(0xFFFFFF)
            .circle(0, 1, 7)
            .endFill();
        blik->visible = false;
    }
}

void Interference::postavTlacitka() {
    const auto beh = [this](const char* name, kit::Run druh, double x) -> stage::Button& {
        return kit::addRunButton(*this, name, druh, x, 454, 42);
    };
    stage::Button& MCtlacitkoPlay = beh("MCtlacitkoPlay", kit::Run::go, 12);
    kit::ringWhile(MCtlacitkoPlay, [this] { return !ZASTAVIT; });
    MCtlacitkoPlay.onTap = [this](auto&) { ZASTAVIT = false; };
    beh("MCtlacitkoPause", kit::Run::step, 66).onTap = [this](auto&) {
        ZASTAVIT = true;
        kresleni();
    };
    beh("MCtlacitkoStop", kit::Run::reset, 120).onTap = [this](auto&) { ZASTAVIT = true; };

    const auto tlacitko = [this](const char* name, void (*znak)(stage::Drawing&),
                                 double x) -> stage::Button& {
        auto& b = add<stage::Button>(name, "", 66, 40);
        b.moveTo(x, 455);
        b.setLook([znak](stage::Drawing& look, stage::ButtonState stav) {
            look.fill(stav == stage::ButtonState::pressed ? palette::rule : palette::card)
                .roundRect(0, 0, 66, 40, 9)
                .endFill();
            stage::Drawing kresba;
            znak(kresba);
            look.add(kresba, stage::at(33, 20));
        });
        return b;
    };
    tlacitko("MCtlacitkoGuma", kresliGumu, 416).onTap = [this](auto&) { zapomenBarvy(); };
    tlacitko("MCtlacitkoObr", kresliVymenu, 488).onTap = [this](auto&) { tlacitkoKlikObr(); };
}

void Interference::postavUdaje() {
    kit::card(art, {576, 8, 196, 66});
    const auto udaj = [this](const char* holder, const char* name, const char* znak,
                             const char* jednotka, double y) {
        Item& radek = add(holder);
        radek.moveTo(590, y);
        radek.art.add(stage::formula(znak, 19, palette::ink));
        auto& text = radek.add<stage::Text>(
            name, "", stage::TextFormat{.size = 19, .colour = palette::ink, .bold = true});
        text.moveTo(38, -2);
        radek.add<stage::Text>("", jednotka, stage::TextFormat{.size = 17, .colour = palette::ink})
            .moveTo(76, 0);
        return &text;
    };
    textlambda = udaj("MClambda", "textlambda", "lambda =", "nm", 16);
    textfrekvence = udaj("MCfrekvence", "textfrekvence", "f =", "THz", 44);
}

void Interference::postavRezimy() {
    for (int rezim = 1; rezim <= pocetRezimu; ++rezim) {
        Film& tl = *(MCtlacitko[rezim - 1] = &add<Film>(
                         "MCtlacitko" + std::to_string(rezim), 2,
                         [rezim](stage::Drawing& look, int stav) {
                             look.fill(stav == 2 ? palette::accent : 0x55616E)
                                 .roundRect(0, 0, 94, 54, 9)
                                 .endFill();
                             stage::Drawing kresba;
                             kresliRezim(kresba, rezim, palette::card);
                             look.add(kresba, stage::at(47, 27));
                         },
                         false));
        tl.label(1, "off");
        tl.label(2, "on");
        tl.moveTo(576 + 102 * ((rezim - 1) % 2), 84 + 62 * ((rezim - 1) / 2));
        tl.handCursor = true;
        tl.onTap = [this, rezim](auto&) { zvolRezim(rezim); };
    }
    MCtlacitko[0]->goTo("on");
}

// The knob's track, and what it does at its ends.
void Interference::postavSterbiny() {
    art.fill(0x1A2027, 0.6).roundRect(576, 210, 196, 240, 10).endFill();
    Item& MCfader = add("MCfader");
    MCfader.moveTo(fader.x, fader.y);
    MCfader.art.line(8, 0x8FA0B2).moveTo(0, 0).lineTo(0, fader.height).noLine();
    const auto priklad = [this](double y, double d) {
        art.line(5, palette::steel)
            .moveTo(690, y - 34)
            .lineTo(690, y - d / 2 - 4)
            .moveTo(690, y - d / 2 + 4)
            .lineTo(690, y + d / 2 - 4)
            .moveTo(690, y + d / 2 + 4)
            .lineTo(690, y + 34);
        art.line(1.25, palette::card)
            .moveTo(708, y - d / 2)
            .lineTo(720, y - d / 2)
            .moveTo(708, y + d / 2)
            .lineTo(720, y + d / 2)
            .moveTo(714, y - d / 2)
            .lineTo(714, y + d / 2)
            .noLine();
        art.add(stage::formula("d", 17, palette::card), stage::at(726, y - 10));
    };
    priklad(264, 46);
    priklad(398, 16);
    vertFader.moveTo(fader.x, 393.3);
    kit::handle(vertFader.art, kit::Ways::upright, {.size = kit::Sizes{scena}.thumb, .finger = 55});
    vertFader.handCursor = true;
    vertFader.onPress = [this](auto&) {
        tazeno = true;
        vertFader.startDrag(fader);
    };
    vertFader.onRelease = vertFader.onLeave = [this](auto&) { mouseUP_Fader(); };
    raise(vertFader);
}

void Interference::udelatPaletu() {
    constexpr double dosvit = 44;  // px: its glow above it, on screens that show it
    for (int x = 0; x < int(paleta); ++x) {
        const stage::Colour sloupec = svetlo(x).BARVA;
        MCpaleta.art.line(2, sloupec).moveTo(x, 0).lineTo(x, 19);
        backdrop.line(2, sloupec).moveTo(x, -dosvit).lineTo(x, 0).noLine();
    }
    // Beyond red there is light that nobody sees.
    constexpr double infracervene = 110;  // px
    backdrop.fill(stage::Gradient{.stops = {{0, 0xFF0000, 0}, {1, 0xFF0000}},
                                  .box = {-infracervene, 0, infracervene, 20}});
    backdrop.rect(-infracervene, -dosvit, infracervene, dosvit + 20).endFill();
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x2B3542}, {1, 0x2B3542, 0.4}}, .box = {0, -dosvit, 1, dosvit}, .turn = 90});
    backdrop.rect(-kit::beyond, -dosvit - 1, kit::beyond + paleta + 1, dosvit + 1).endFill();
    backdrop.line(1, 0xFFFFFF).moveTo(-kit::beyond, 20).lineTo(0, 20).noLine();
    MCpaleta.art.line(1, 0xFFFFFF).moveTo(0, 20).lineTo(paleta, 20).noLine();
    Item& CrychlostC = MCpaleta.add("CrychlostC");
    auto& c =
        CrychlostC.add<stage::Text>("", "", stage::TextFormat{.size = 13, .colour = 0xFFFFFF});
    c.setMarkup("<i>c</i> = <b>299 792 458</b> m/s");
    c.moveTo(0, 8);
    CrychlostC.moveTo(paleta - CrychlostC.width() - 5, -6);
    raise(MCpaleta);
}

// --- The colour and its maxima.

void Interference::ukaz(int nanometry) {
    textlambda->setText(std::to_string(nanometry));
    textfrekvence->setText(std::to_string(frekvence(nanometry)));
}

void Interference::obarvit(stage::Point p) {
    if (p.x < 0 || p.x > paleta || p.y < 0 || p.y > 20) return;
    barva = svetlo(p.x);
    ukaz(barva.LAMBDA);
    MCblik1.colour = MCblik2.colour = stage::ColourChange::tint(barva.BARVA);
    obarvit_bilou();
}

// Where all colours meet, the brightest of each basic colour shows.
void Interference::obarvit_bilou() {
    const int slozky[] = {stage::red(barva.BARVA), stage::green(barva.BARVA),
                          stage::blue(barva.BARVA)};
    for (std::size_t i = 0; i < 3; ++i) BILA[i] = std::max(BILA[i], slozky[i]);
    MCbila.colour = stage::ColourChange::tint(stage::rgb(BILA[0], BILA[1], BILA[2]));
}

void Interference::mezery() {
    for (Item* cary : barevneCary) remove(*cary);
    barevneCary.clear();
    while (MCmaska.count() > 2) MCmaska.remove(MCmaska.child(MCmaska.count() - 1));

    const auto deska = [](Item& otvor, double y, double vyska) {
        otvor.moveTo(xSterbin, y);
        otvor.art.clear();
        otvor.art
            .fill(stage::Gradient{.stops = {{0, 0xE4EAF0}, {0.5, 0xB4C0CB}, {1, 0x717D89}},
                                  .box = {-8, 0, 8, vyska}})
            .rect(-8, 0, 8, vyska)
            .endFill();
    };
    deska(MCotvor1, horniOkraj, sterbiny.vyskaKrajni());
    deska(MCotvor2, sterbiny.vrchStredni(), sterbiny.stred);
    deska(MCotvor3, sterbiny.vrchDolni(), sterbiny.vyskaKrajni());
    for (Item* vrstva : {&MCvlnoplocha1, &MCvlna1, &MCvlna11, &MCcara1, &MCmereni1, &MCcarka1})
        vrstva->moveTo(xSterbin, sterbiny.y1());
    for (Item* vrstva : {&MCvlnoplocha2, &MCvlna2, &MCvlna22, &MCcara2, &MCmereni2, &MCcarka2})
        vrstva->moveTo(xSterbin, sterbiny.y2());
    UHLY[0] = sterbiny.UHELMIN2();
}

void Interference::maxima() {
    const auto vrstvaPod = [this](const Item& co) -> Item& {
        Item& vrstva = add("");
        vrstva.finger = stage::Finger::through;
        vrstva.clip = stage::Rect{xStinitka, horniOkraj, sirkaObrazku, dolniOkraj - horniOkraj};
        setIndex(vrstva, indexOf(co));
        barevneCary.push_back(&vrstva);
        return vrstva;
    };
    // Where all colours meet, only their sum is seen. The glow of many would hide a picture.
    stage::Drawing &cary = vrstvaPod(MCbila).pen, &zare = vrstvaPod(MCstinitko).pen;
    cary.line({.width = 3, .colour = barva.BARVA, .alpha = 0.3, .cap = stage::Cap::flat});
    const double pul = std::min(15.0, sirkaPasu() / 2);  // px: light fades above and below
    const auto cara = [&, this](double y) {
        cary.moveTo(xStinitka + 1, y + 1).lineTo(xStinitka + sirkaObrazku - 1, y + 1);
        zare.fill(stage::Gradient{.stops = {{0, barva.BARVA, 0},
                                            {0.4, barva.BARVA, 0.4},
                                            {0.5, barva.BARVA},
                                            {0.6, barva.BARVA, 0.4},
                                            {1, barva.BARVA, 0}},
                                  .box = {xStinitka, y + 1 - pul, sirkaObrazku, 2 * pul},
                                  .turn = 90});
        zare.rect(xStinitka + 1, y + 1 - pul, sirkaObrazku - 2, 2 * pul).endFill();
    };
    cara(MCmaskat.y);
    cara(MCmaskad.y);
    rozsvitPasy();
    for (int rad = 1; rad <= nejvyssiRad; ++rad) {
        const auto i = std::size_t(rad);
        UHLY[i] = -90;
        const auto s = maximum(rad, barva.vlna, sterbiny.rozestup());
        if (!s) continue;
        yHorni[i] = osa - *s;
        yDolni[i] = osa + *s;
        for (double y : {yHorni[i], yDolni[i]}) {
            Item& pruh = MCmaska.add("CmaskaBarva");
            pruh.y = y;
            kresliPruh(pruh);
            cara(y);
        }
        UHLY[i] = -stage::degrees(std::atan((sterbiny.y1() - yHorni[i]) / vzdalenostStinitka));
    }
}

// Half the way from one maximum to the next, on the screen.
double Interference::sirkaPasu() const {
    return 0.5 * vzdalenostStinitka * barva.vlna / sterbiny.rozestup();
}

// Light of both slits adds up along hyperbolas, whose ways differ by whole waves.
void Interference::rozsvitPasy() {
    constexpr int vrstev = 8, dilku = 24;
    stage::Drawing& d = svetla.pen;
    d.clear();
    const double c = sterbiny.rozestup() / 2, sirka = std::min(sirkaPasu(), 46.0);
    for (int rad = -nejvyssiRad; rad <= nejvyssiRad; ++rad) {
        const double a = rad * barva.vlna / 2;
        if (std::abs(a) >= c) continue;
        for (int v = 1; v <= vrstev; ++v) {  // brightest in its middle
            std::vector<stage::Point> nahore, dole;
            for (int i = 0; i <= dilku; ++i) {
                const double x = vzdalenostStinitka * i / dilku,
                             y = osa + a * std::sqrt(1 + x * x / (c * c - a * a)),
                             pul = (0.15 + 0.85 * i / dilku) * sirka / 2 * v / vrstev;
                nahore.push_back({xSterbin + x, y - pul});
                dole.push_back({xSterbin + x, y + pul});
            }
            nahore.insert(nahore.end(), dole.rbegin(), dole.rend());
            d.fill(barva.BARVA, 0.05).polygon(nahore).endFill();
        }
    }
}

// Only the maxima of the present colour stay.
void Interference::zapomenBarvy() {
    mezery();
    maxima();
    BILA = {};
    obarvit_bilou();
}

void Interference::tlacitkoKlikPaleta(stage::Point p) {
    MCblik1.y = MCblik2.y = mimoScenu;
    obarvit(p);
    maxima();
    if (CoUkazat == mereni) nakresliMereni();
    nakresli();
}

void Interference::tlacitkoKlikObr() {
    zapomenBarvy();
    cislo_obrazku = cislo_obrazku % pocetObrazku + 1;
    for (Item* obr : {&MCobr1, &MCobr2}) {
        obr->art.clear();
        kresliObrazek(obr->art, cislo_obrazku);
    }
}

void Interference::mouseUP_Fader() {
    if (!tazeno) return;
    tazeno = false;
    vertFader.stopDrag();
    sterbiny.stred = 324 - 1.36625 * (vertFader.y - fader.height);
    MCblik1.y = MCblik2.y = mimoScenu;
    zapomenBarvy();
    nakresli();
}

// --- The waves.

void Interference::kresleni() {
    posunVlnoplochy += 3;
    if (CoUkazat == paprsky || CoUkazat == oboje) kyvni(MCvlna1);
    if (CoUkazat == mereni) kyvni(MCcara1);
    nakresli();
}

// The waves as they stand. Halted, they show at once what was chosen.
void Interference::nakresli() {
    posunVlnoplochy = std::fmod(posunVlnoplochy, barva.vlna);
    kresliRovneCary();
    if (CoUkazat == vlnoplochy || CoUkazat == oboje) kresliVlnoplochy();
    if (CoUkazat == paprsky || CoUkazat == oboje) {
        kresliVlny();
        pohybvln(MCvlna1.rotation);
    }
    if (CoUkazat == mereni) kresliMereni();
}

// As one of them reaches the barrier, a round wave leaves each slit.
void Interference::kresliRovneCary() {
    MCrovnaPlocha.pen.clear();
    MCrovnaPlocha.pen.line(1, barva.CARA);
    constexpr double zaOkrajem = -400;  // px: the x that no screen shows any more
    for (double x = xSterbin + posunVlnoplochy - barva.vlna; x > zaOkrajem; x -= barva.vlna)
        MCrovnaPlocha.pen.moveTo(x, 0).lineTo(x, dolniOkraj);
}

void Interference::kresliVlnoplochy() {
    MCvlnoplocha1.pen.clear();
    MCvlnoplocha1.pen.line(1, barva.CARA);
    for (int k = 0; k < 20; ++k) {
        const double r = k * barva.vlna + posunVlnoplochy;
        MCvlnoplocha1.pen.moveTo(0, -r);
        for (int uhel = -89; uhel <= 90; ++uhel)
            MCvlnoplocha1.pen.lineTo(stage::polar(r, stage::radians(uhel)));
    }
    MCvlnoplocha2.pen = MCvlnoplocha1.pen;
}

// The ray of the upper slit swings over the upper half of the screen.
void Interference::kyvni(Item& paprsek) {
    if (paprsek.rotation < sterbiny.UHELMIN1()) DOLU = true;
    if (paprsek.rotation > sterbiny.UHELMIN2()) DOLU = false;
    paprsek.rotation += DOLU ? krok : -krok;
}

void vlnka(stage::Drawing& pen, double vlna, double posun, double faze) {
    pen.moveTo(0, rozkmit * std::sin(-2 * stage::pi * posun / vlna + faze));
    for (double x = 1; x < dosah; ++x)
        pen.lineTo(x, rozkmit * std::sin(2 * stage::pi * (x - posun) / vlna + faze));
}

void Interference::kresliVlny() {
    stage::Drawing paprsek;
    paprsek.line(1, barva.CARA);
    vlnka(paprsek, barva.vlna, posunVlnoplochy, -stage::pi / 2);
    for (Item* vrstva : {&MCvlna1, &MCvlna11, &MCvlna2, &MCvlna22}) vrstva->pen = paprsek;
    // The other slit's ray meets it on the screen; the other two are their mirror image.
    MCvlna2.rotation = stage::degrees(std::atan(std::tan(stage::radians(MCvlna1.rotation)) -
                                                sterbiny.rozestup() / vzdalenostStinitka));
    MCvlna11.rotation = -MCvlna2.rotation;
    MCvlna22.rotation = -MCvlna1.rotation;
}

// The marks light up the maximum that the ray passes.
void Interference::pohybvln(double uhel) {
    MCblik1.y = MCblik2.y = std::abs(uhel - UHLY[0]) <= shoda ? MCbila.y + 2.5 : mimoScenu;
    for (std::size_t i = 1; i < UHLY.size(); ++i) {
        if (std::abs(uhel - UHLY[i]) <= shoda) {
            MCblik1.y = yHorni[i];
            MCblik2.y = yDolni[i];
        }
    }
}

void Interference::nakresliMereni() {
    stage::Drawing cara;
    cara.line(1, barva.CARA).moveTo(0, 0).lineTo(dosah, 0);
    MCcara1.pen = MCcara2.pen = cara;
    vlnka(cara, barva.vlna, 0, stage::pi);
    MCmereni1.pen = MCmereni2.pen = cara;
}

void Interference::kresliMereni() {
    pohybvln(MCcara1.rotation);
    // P: where the ray meets the screen. E: as far from P as the upper slit, on the lower slit's
    // ray.
    const double l = vzdalenostStinitka, d = sterbiny.rozestup();
    const double yP = l * std::tan(stage::radians(MCcara1.rotation)), yP2 = yP - d;
    const double r1 = std::hypot(l, yP), r2 = std::hypot(l, yP2), rozdil = (r2 - r1) / r2;
    const stage::Point E{l * rozdil, d + yP2 * rozdil};
    MCmereni2.rotation = stage::degrees(std::atan(yP2 / l));
    MCcarka1.pen.clear();
    MCcarka1.pen.line(1, 0xFFFFFF).moveTo(0, 0).lineTo(std::hypot(E.x, E.y), 0);
    MCcarka1.rotation = stage::degrees(std::atan2(E.y, E.x));
    MCcarka2.pen = MCcarka1.pen;
    MCcara2.rotation = -MCcara1.rotation;
    MCmereni1.rotation = -MCmereni2.rotation;
    MCcarka2.rotation = -MCcarka1.rotation;
}

void Interference::zvolRezim(int rezim) {
    if (rezim != CoUkazat) {
        for (int i = 1; i <= pocetRezimu; ++i) MCtlacitko[i - 1]->goTo(i == rezim ? "on" : "off");
    }
    CoUkazat = rezim;
    const bool sVlnami = rezim == vlnoplochy || rezim == oboje,
               sPaprsky = rezim == paprsky || rezim == oboje;
    if (!sVlnami) {
        MCvlnoplocha1.pen.clear();
        MCvlnoplocha2.pen.clear();
    }
    if (!sPaprsky)
        for (Item* vrstva : {&MCvlna1, &MCvlna11, &MCvlna2, &MCvlna22}) vrstva->pen.clear();
    for (Item* vrstva : {&MCcara1, &MCcara2, &MCmereni1, &MCmereni2, &MCcarka1, &MCcarka2})
        vrstva->pen.clear();
    svetla.visible = sVlnami;
    MCblik1.visible = MCblik2.visible = rezim != vlnoplochy;
    if (rezim == mereni) nakresliMereni();
    nakresli();
}

}  // namespace

const stage::Registration here = stage::simulation<Interference>("opt_interference");

}  // namespace opt_interference
