// Lift: a dryer blows air over a wing that can slide up two rods. Over the wing the air has the
// longer way and runs faster, and the wing rises.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/noise.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/mechanics/mech_kridlo/streamlines.h"
#include "stage/module.h"
#include "stage/sound.h"

namespace mech_kridlo {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double fps = 24, prirustek = 1 / fps;  // ticks a second; s
constexpr stage::SceneSize scena{1280, 800, fps};
constexpr kit::Sizes velikosti{scena};
constexpr double lavice = 692;                     // px: y of the bench
constexpr int snimek1 = 55, snimek2 = 72;          // where the dryer's way there and back ends
constexpr double fen2Y = 2596, fen2Nahore = 2400;  // px: the blowing dryer at rest and at work
constexpr double kridloY = 608;                    // px: the wing at rest
constexpr double odstupKridel = 28;   // px that the dryer rises before the wing follows
constexpr double odstupPrekryt = 15;  // px from the wing up to the rings on the rods
constexpr double roztoceni = 3;       // s until the rotor turns as fast as it will,
constexpr double otacky = 2.5;        // degrees a tick

// Where the wing and the dryer stand among the streamlines once they have risen.
constexpr double proudY = 150;  // px: the lines' own 0
constexpr double kridloNahore = kridloY - (fen2Y - 2397.7 - odstupKridel);
constexpr double tyc1 = 470, tyc2 = 800;  // px: x of the rods

// The wing lies between the streamlines next to it: both faces from the nose to the tail, px below
// the lines' own 0.
constexpr Point horni[] = {{338, 86},  {341, 75},  {351, 65},  {372, 50},  {400, 35},
                           {432, 26},  {480, 25},  {540, 37},  {600, 56},  {680, 92},
                           {760, 130}, {840, 167}, {920, 199}, {980, 219}, {1036, 238}};
constexpr Point dolni[] = {{338, 86},  {341, 92},  {351, 96},  {372, 98},  {410, 103},
                           {460, 118}, {520, 133}, {600, 154}, {680, 172}, {760, 188},
                           {840, 203}, {920, 219}, {980, 230}, {1036, 238}};

// A smooth line through some points.
std::vector<Point> krivka(const Point* body, int pocet) {
    constexpr int kroku = 6;  // from point to point
    std::vector<Point> cara;
    for (int i = 0; i + 1 < pocet; ++i) {
        const Point a = body[std::max(i - 1, 0)], b = body[i], c = body[i + 1],
                    d = body[std::min(i + 2, pocet - 1)];
        for (int k = 0; k < kroku; ++k) {
            const double t = double(k) / kroku, t2 = t * t, t3 = t2 * t;
            cara.push_back(b * (1 - 2.5 * t2 + 1.5 * t3) + c * (0.5 * t + 2 * t2 - 1.5 * t3) +
                           a * (-0.5 * t + t2 - 0.5 * t3) + d * (0.5 * t3 - 0.5 * t2));
        }
    }
    cara.push_back(body[pocet - 1]);
    return cara;
}

std::vector<Point> obrysKridla(Point posun) {
    std::vector<Point> obrys = krivka(horni, int(std::size(horni)));
    const std::vector<Point> zpet = krivka(dolni, int(std::size(dolni)));
    obrys.insert(obrys.end(), zpet.rbegin() + 1, zpet.rend() - 1);
    for (Point& p : obrys) p = p + posun + Point{0, proudY - kridloNahore};
    return obrys;
}

// The y of a face at x, with the wing at 0.
double lice(const std::vector<Point>& cara, double x) {
    const auto za = std::find_if(cara.begin(), cara.end(), [x](Point p) { return p.x >= x; });
    return za->y + proudY - kridloNahore;
}

// The nearer half, in front of the rods, and the farther one behind them.
void nakresliKridlo(Drawing& art, bool blizsi) {
    const kit::Tone t = kit::tone(0x8FB4D6);
    constexpr Point dozadu{9, -8};  // px to the wing's far face
    constexpr int vrstev = 9;
    if (!blizsi) {
        art.line(velikosti.outline, t.edge).polygon(obrysKridla(dozadu)).noLine();
        for (int i = vrstev; i >= 0; --i) {
            const stage::Colour barva = stage::mix(t.lit, 0xFFFFFF, 0.3);
            art.fill(barva).polygon(obrysKridla(dozadu * (double(i) / vrstev))).endFill();
        }
        const Point ocas = *std::rbegin(horni) + Point{0, proudY - kridloNahore};
        art.line(velikosti.outline, t.edge).moveTo(ocas);
        art.lineTo(ocas.x + dozadu.x, ocas.y + dozadu.y).noLine();
        return;
    }
    art.line(velikosti.outline, t.edge);
    art.fill(stage::Gradient{.stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
                             .box = {300, -280, 740, 230},
                             .turn = 75});
    art.polygon(obrysKridla({})).endFill();
    art.line(velikosti.curve, 0xFFFFFF, 0.7);  // the light along its back
    std::vector<Point> lesk = krivka(horni + 3, 8);
    for (Point& p : lesk) p = p + Point{2, 12 + proudY - kridloNahore};
    art.polyline(lesk).noLine();
}

// Two rods with collars on which the wing rests.
void nakresliTyce(Drawing& art) {
    const std::vector<Point> spodek = krivka(dolni, int(std::size(dolni)));
    for (const double x : {tyc1, tyc2}) {
        kit::plate(art, {x - 5, 40, 10, lavice - 40}, 3, palette::steel);
        kit::plate(art, {x - 44, lavice - 12, 88, 14}, 4, palette::wood);
        kit::plate(art, {x - 15, kridloY + lice(spodek, x) - 3, 30, 14}, 4, palette::brass);
    }
}

// The air that will come: pale lines around the resting wing, that fade at both ends.
void nakresliCekajiciVzduch(Drawing& art) {
    constexpr double od = 306, po = 1130, krok = 8, nabeh = 90, dobeh = 260;  // px
    constexpr double dolu = kridloY - kridloNahore;
    constexpr stage::Colour vzduch = 0x4F8FC8;
    for (int i = 0; i < lin; ++i) {
        const auto bod = [i](double x) { return Point{x, proudY + dolu + vyskaProudnice(i, x)}; };
        for (double x = od; x < po; x += krok) {
            const double sytost = std::min({1.0, (x - od) / nabeh, (po - x) / dobeh});
            art.line({.width = velikosti.curve,
                      .colour = vzduch,
                      .alpha = 0.45 * sytost,
                      .cap = stage::Cap::flat});
            art.moveTo(bod(x)).lineTo(bod(x + krok));
        }
        art.noLine();
        for (const double x : {400.0, 860.0}) {
            const Point smer = bod(x) - bod(x - krok);
            Drawing hrot;
            kit::arrowHead(hrot, stage::mix(vzduch, 0xFFFFFF, 0.35),
                           stage::degrees(std::atan2(smer.y, smer.x)), 20);
            art.add(hrot, stage::at(bod(x)));
        }
    }
}

// The dryer: its mouth at the right ends at x = 0, the middle of the mouth at y = 0. A wide nozzle
// spreads the air over the wing's height.
void nakresliFen(Drawing& art) {
    const kit::Tone telo = kit::tone(0xD2586B);
    art.line(velikosti.outline, telo.edge).fill(telo.shaded);  // the handle
    art.path("M-210 45L-165 45L-176 186Q-178 198 -190 198H-206Q-218 198 -217 186Z").endFill();
    art.fill(stage::Gradient{.stops = {{0, telo.shine}, {0.3, telo.lit}, {1, telo.shaded}},
                             .box = {-280, -65, 220, 130},
                             .turn = 90});
    art.path("M-75 -62H-215A63 62 0 0 0 -215 62H-75Z").endFill();
    art.line(velikosti.outline, 0x222B33);  // the nozzle
    art.fill(stage::Gradient{.stops = {{0, 0x6B7885}, {0.35, 0x4A5561}, {1, 0x2B343D}},
                             .box = {-80, -124, 80, 248},
                             .turn = 90});
    art.path("M-80 -56Q-64 -112 -30 -120L-7 -124V124L-30 120Q-64 112 -80 56Z").endFill().noLine();
    art.fill(0x12181E).ellipse(-7, 0, 8, 122).endFill();
    art.line(velikosti.outline, telo.edge).fill(0x2B333B).circle(-215, 0, 42).endFill().noLine();
}

// Who holds it: the fist closes around the handle's middle, which lies at (0, 0).
void nakresliRuku(Drawing& art) {
    constexpr double velikost = 95;  // px
    Drawing ruka;
    kit::plate(ruka, {0.8 * velikost, -0.25 * velikost, 2000, 0.5 * velikost}, 10, palette::accent);
    kit::hand(ruka, velikost);
    art.add(ruka, {-1, 0, 0, 1, 0, 0});
}

// The air that leaves the mouth, as dashes that run away from it and fade; `cas` in s.
void nakresliVanek(Drawing& pen, double cas, double sila) {
    constexpr double dosah = 250, delka = 44, rozestup = 84, rychlost = 420;  // px, px/s
    constexpr int proudu = 7;
    pen.clear();
    if (sila <= 0) return;
    for (int i = 0; i < proudu; ++i) {
        const double y = 33.0 * (i - proudu / 2);
        const double posun = std::fmod(rychlost * cas + 37 * i, rozestup);
        for (double x = posun; x + delka < dosah; x += rozestup) {
            const double sytost = 0.8 * sila * std::min(1.0, 1.2 - (x + delka) / dosah);
            pen.line(velikosti.curve, 0x5F9BD0, sytost).moveTo(x, y).lineTo(x + delka, y);
        }
    }
    pen.noLine();
}

// What the rotor turns in front of: three blades.
void nakresliRotor(Drawing& art) {
    art.line(1, 0x6D7A86).fill(0xB9C4CE);
    for (int i = 0; i < 3; ++i) {
        const double a = stage::radians(120 * i);
        const auto bod = [a](double x, double y) { return stage::turned({x, y}, a); };
        art.polygon({bod(0, -9), bod(44, -26), bod(72, -14), bod(74, 8), bod(40, 10), bod(0, 9)});
    }
    art.endFill().noLine();
    kit::ball(art, 0, 0, 14, palette::steel);
}

// Its light is green when the dryer is on: 1.
void nakresliPrepinac(Drawing& art, double zapnuto) {
    art.line(2, 0x5A2430).fill(0x2B333B).roundRect(-17, -44, 34, 88, 14).endFill().noLine();
    art.fill(stage::mix(0x9AA5AF, 0x3ED07A, zapnuto)).circle(0, 24 - 48 * zapnuto, 15).endFill();
}

constexpr Point rotor{-215, 0}, prepinac{-189, 90};  // from the mouth's middle, half as large

// --- The dryer in its moving form: from where it lies to where only its mouth is in the picture

class MCfen_1 : public Film {
public:
    MCfen_1();
    void vypni();  // plays its switch to "off"
    void zapni();

private:
    Item &MCfenPohyb = add("MCfenPohyb"), &ruka = MCfenPohyb.add("ruka");

public:
    Item& MCrotor = MCfenPohyb.add("MCrotor");
    Film& MCprepinac = MCfenPohyb.add<Film>("MCprepinac", 40, Film::Draw{}, false);
    Item& vanek = MCfenPohyb.add("vanek");
};

constexpr Point usti{62, proudY + 3 * odstupProudnic};  // the mouth's middle at work
constexpr Point drzadlo{-193, 145};                     // the handle's middle, from there
constexpr double usti2 = usti.y + fen2Y - 2397.7;       // its y at rest

MCfen_1::MCfen_1() : Film(snimek2, {}, false) {
    nakresliFen(MCfenPohyb.art);
    nakresliRuku(ruka.art);
    MCrotor.moveTo(rotor);
    MCrotor.setScale(0.5);
    nakresliRotor(MCrotor.art);
    MCprepinac.moveTo(prepinac);
    MCprepinac.setScale(0.5);
    MCprepinac.draw([](Drawing& art, int stav) {
        const double zapnuto =
            stav <= 10 ? (stav - 1) / 9.0 : std::max(0.0, 1 - (stav - 10) / 10.0);
        nakresliPrepinac(art, zapnuto);
    });
    for (const int klid : {10, 40}) MCprepinac.rule(klid, [this] { MCprepinac.stop(); });

    pose([this](int stav) {
        constexpr Point lezi{288, lavice - 198};  // the mouth; the handle stands on the bench
        // A hand comes, carries it there, brings it back and goes.
        constexpr int uchopen = 10, polozen = snimek2 - 4;
        const double s = stav <= snimek1 ? stage::smooth(stav, uchopen, snimek1)
                                         : stage::smooth(stav, polozen, snimek1 + 1);
        const double drzi =
            stav <= snimek1 ? stage::share(stav, 1, uchopen) : stage::share(stav, snimek2, polozen);
        ruka.moveTo(drzadlo - Point{900 * (1 - drzi), 0});
        vanek.scaleX = 0.5 + 0.5 * s;  // it doesn't blow through the wing
        MCfenPohyb.moveTo(lezi.x + (usti.x - lezi.x) * s, lezi.y + (usti2 - lezi.y) * s);
    });
    for (const int klid : {1, snimek1}) rule(klid, [this] { stop(); });
    rule(snimek2, [this] { vypni(); });
}

void MCfen_1::zapni() {
    if (MCprepinac.frame() != 10) MCprepinac.goPlay(1);
}

void MCfen_1::vypni() {
    MCprepinac.goTo(10);
    MCprepinac.play();
}

// --- The scene

class Kridlo : public stage::Module {
public:
    Kridlo();

private:
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikZvuk();
    bool fouka() const { return kreslit && FAZE >= 1 && FAZE <= 3; }  // there is sound to switch
    void hraj(bool);
    void ukazZvuk();

    void kresleni();
    void krokFaze();
    void roztoc();
    void stoupej();
    void kresleniFAZE22();
    void proud();
    void umistiKridlo();
    void ukazVanek();
    void ukazFoukajici(bool);

    int FAZE = 0;
    bool kreslit = false;
    double CAS = 0;                // s within the phase
    double casVanku = 0;           // s that the air has been blowing
    double prirustekRychlost = 0;  // degrees that the rotor turns a tick
    double prirustekStoupani = 0;  // px that the dryer falls a tick
    bool ZVUK = true;              // sound is wanted,
    bool HRAJE = false;            // and there is some

    Item& cekajiciVzduch = add("cekajiciVzduch");  // until the first touch
    Item& MCkridlo1 = add("MCkridlo1");
    Item& tyce = add("tyce");
    Item& MCtyckyCary = add("MCtyckyCary");
    Item& MCkridlo2 = add("MCkridlo2");
    Proudnice proudnice{*this, proudY};
    Item& MCfen2 = add("MCfen2");
    Item& vanek = MCfen2.add("vanek");
    MCfen_1& MCfen1 = add<MCfen_1>("MCfen1");
    kit::RunButtons beh{*this, kit::lowerLeft(*this)};
    Film& tlacitkoZvuk = kit::addSoundToggle(*this, "tlacitkoZvuk", 372, 710, 1.5);
    stage::Sound snd{"mech_kridlo_zvuk", kit::noiseSound(kit::blower)};
    stage::Playback myChannel;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                       ukazZvuk();
                                   }};
};

Kridlo::Kridlo() : Module(scena) {
    kit::room(*this, lavice);
    for (const double x : {468, 796}) kit::shadow(*this, {x, lavice}, 88);
    nakresliCekajiciVzduch(cekajiciVzduch.art);
    nakresliKridlo(MCkridlo1.art, false);
    nakresliKridlo(MCkridlo2.art, true);
    nakresliTyce(tyce.art);
    // Rings on the rods, which show how far the wing has come.
    const std::vector<Point> hrbet = krivka(horni, int(std::size(horni)));
    for (const double x : {tyc1, tyc2})
        kit::plate(MCtyckyCary.art, {x - 12, lice(hrbet, x) + odstupPrekryt - 15, 24, 9}, 3,
                   palette::rubber);
    Drawing fen;
    nakresliFen(fen);
    Drawing ruka, vrtule, zapnuty;
    nakresliRotor(vrtule);
    fen.add(vrtule, {0.5, 0, 0, 0.5, rotor.x, rotor.y});
    nakresliPrepinac(zapnuty, 1);
    fen.add(zapnuty, {0.5, 0, 0, 0.5, prepinac.x, prepinac.y});
    nakresliRuku(ruka);
    fen.add(ruka, stage::at(drzadlo));
    MCfen2.art.add(fen, stage::at(usti.x, usti2 - fen2Y));
    vanek.moveTo(usti.x, usti2 - fen2Y);

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoZvuk.onTap = [this](auto&) { tlacitkoKlikZvuk(); };
    kit::addLogoButton(*this, {.inTheDark = true});

    MCfen2.y = fen2Y;
    umistiKridlo();
    ukazFoukajici(false);
    akceKresleni.start();
}

void Kridlo::ukazFoukajici(bool ano) {
    MCfen2.visible = ano;
    MCfen1.visible = !ano;
}

// The wing follows the dryer once the air holds it.
void Kridlo::umistiKridlo() {
    const double zdvih = fen2Y - MCfen2.y;
    MCkridlo1.y = MCkridlo2.y = kridloY - std::max(0.0, zdvih - odstupKridel);
    MCtyckyCary.y = MCkridlo1.y - odstupPrekryt;
}

// --- Buttons

void Kridlo::hraj(bool ano) {
    if (ano == HRAJE) return;
    if (ano)
        myChannel = snd.play(1, 999);
    else
        myChannel.stop();
    HRAJE = ano;
}

void Kridlo::tlacitkoKlikG() {
    cekajiciVzduch.visible = false;
    kreslit = true;
    if (FAZE != 0) return;
    ukazFoukajici(false);
    prirustekRychlost = CAS = 0;
    proudnice.zacni();
    MCfen1.zapni();
    if (ZVUK) hraj(true);
}

void Kridlo::tlacitkoKlikY() {
    cekajiciVzduch.visible = false;
    kreslit = false;
    kresleni();
    hraj(false);
}

// Everything runs back from where it stands.
void Kridlo::tlacitkoKlikR() {
    if (FAZE == 0) {
        kreslit = false;
        prirustekRychlost = CAS = 0;
        ukazFoukajici(false);
        const int stav = MCfen1.MCprepinac.frame();
        if (stav != 1 && stav != 40) MCfen1.vypni();
        hraj(false);
        ukazVanek();
    } else if (FAZE == 1) {
        const int f = MCfen1.frame();
        int zpet = int(std::floor(snimek1 + 17.0 * (snimek1 - f) / snimek1));
        if (zpet < snimek1) zpet = snimek1 + 1;
        if (zpet > snimek2) zpet = snimek2 - 1;
        prirustekStoupani = 1;
        MCfen1.goTo(zpet);
        MCfen1.play();
        FAZE = 11;
    } else if (FAZE == 2 || FAZE == 3) {
        prirustekStoupani = 1;
        FAZE = FAZE == 2 ? 22 : 33;
    }
}

void Kridlo::tlacitkoKlikZvuk() {
    if (HRAJE) {
        hraj(false);
        ZVUK = false;
    } else if (fouka()) {
        hraj(true);
        ZVUK = true;
    }
}

// While the air blows the button says what is heard: after a pause nothing, until one asks for it.
void Kridlo::ukazZvuk() {
    tlacitkoZvuk.goTo((fouka() ? HRAJE : ZVUK) ? 1 : 2);
    tlacitkoZvuk.alpha = HRAJE || fouka() ? 1 : 0.4;
}

// --- One tick of a phase

void Kridlo::kresleni() {
    CAS += prirustek;
    krokFaze();
    casVanku += prirustek;
    ukazVanek();
}

// Until the streamlines show where the air goes; nothing blows on the way back.
void Kridlo::ukazVanek() {
    const double sila = FAZE <= 1 ? std::min(prirustekRychlost / otacky, 1.0) : 0;
    nakresliVanek(MCfen1.vanek.pen, casVanku, sila);
    nakresliVanek(vanek.pen, casVanku, FAZE == 2 ? 1 : 0);
}

void Kridlo::krokFaze() {
    switch (FAZE) {
        case 0:
        case 1:
            return roztoc();
        case 2:
            return stoupej();
        case 3:
        case 33:
            return proud();
        case 11:
            if (MCfen1.frame() < snimek2) return MCfen1.play();
            FAZE = 0;
            CAS = prirustekRychlost = 0;
            hraj(false);
            kreslit = false;
            return;
        case 22:
            return kresleniFAZE22();
        case 333:
            proud();
            kresleniFAZE22();
    }
}

void Kridlo::roztoc() {
    if (CAS <= roztoceni) {
        prirustekRychlost += otacky / (roztoceni * fps);
        MCfen1.MCrotor.rotation += prirustekRychlost;
    } else if (MCfen1.frame() >= snimek1) {
        MCfen1.stop();
        ukazFoukajici(true);
        FAZE = 2;
        CAS = 0;
    } else {
        FAZE = 1;
        MCfen1.play();
    }
}

void Kridlo::stoupej() {
    if (MCfen2.y <= fen2Nahore) {
        FAZE = 3;
        return;
    }
    MCfen2.y -= 2 * std::sin(CAS) + 1;  // it sinks back once on its way
    umistiKridlo();
}

void Kridlo::proud() {
    if (!proudnice.hotovo()) proudnice.kresleni1();
    if (proudnice.kresleni2(FAZE == 33)) FAZE = 333;
}

void Kridlo::kresleniFAZE22() {
    if (MCfen2.y < fen2Y) {
        MCfen2.y += prirustekStoupani;
        ++prirustekStoupani;
        umistiKridlo();
        return;
    }
    MCfen2.y = fen2Y;
    umistiKridlo();
    ukazFoukajici(false);
    MCfen1.goTo(snimek1 + 1);
    MCfen1.play();
    FAZE = 11;
}

const stage::Registration here = stage::simulation<Kridlo>("mech_kridlo");

}  // namespace
}  // namespace mech_kridlo
