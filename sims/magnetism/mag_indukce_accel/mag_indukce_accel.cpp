// Induction: a magnet runs through two coils, and a galvanometer shows what it drives in them. A
// device that feels its tilt lets the magnet slide; on others a handle leads and flings it.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "common/meter.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mag_indukce_accel {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double stred = 320, osaY = 236;        // px: the middle of the magnet's way
constexpr double lavice = 318;                   // px: the bench's far edge
constexpr double sirkaUkazovatko = 41.6;         // px
constexpr double fps = 12, prirustek = 1 / fps;  // steps a second; s
constexpr double zrychleni = 1000;               // px/s^2 at 1 g
constexpr double zmenaRychlosti = -0.5, zmenaRychlosti2 = -0.8;  // at a bound: led, by tilt
constexpr double nejmensiRychlost = 50;                   // px/s: slower than that a bounce ends
constexpr double koefRychlosti = 0.35;                    // of a fling
constexpr int maxElektronu = 60, bezElektronu = 61;       // a turn's pictures
constexpr int zavitu = 8;                                 // of each coil
constexpr double zavitW = 13, zavitH = 76;                // px: a turn's half-axes
constexpr double mezera = 50;                             // px: half the gap between the coils
constexpr double odStredu = mezera + 7.5 * (zavitu - 1);  // px: to the middle of each
constexpr stage::Colour sever = kit::northPole, jih = kit::southPole;

constexpr double magnetFromUkazovatko(double h) { return (25 * h - 2560) / 17; }
constexpr double magnetMin = magnetFromUkazovatko(sirkaUkazovatko / 2),
                 magnetMax = magnetFromUkazovatko(640 - sirkaUkazovatko);

// What a magnet that moves to the right drives in a coil, its middle so far to the right of it: one
// way as it comes, the other way as it leaves.
double indukceCivky(double x) {
    constexpr double dosah = 2 * odStredu;  // px: to the middle of the other coil
    return std::abs(x) < dosah ? std::sin(stage::pi * x / dosah) : 0;
}

// Half of a turn; the one nearer to us bends to the left. Its three electrons run on until each
// stands where the next one was. The coils are wound against each other.
Film::Draw pulZavitu(bool vpredu, int civka) {
    return [vpredu, smer = civka == 0 ? 1 : -1](Drawing& d, int obrazek) {
        const double strana = vpredu ? -1 : 1;
        const kit::Tone t = kit::tone(palette::copper);
        for (const auto& [sirka, barva] :
             {std::pair{5.5, t.edge}, {3.5, vpredu ? t.lit : t.shaded}}) {
            d.line(sirka, barva).moveTo(0, -zavitH);
            for (int i = 1; i <= 18; ++i) {
                const double u = stage::pi * i / 18;
                d.lineTo(strana * zavitW * std::sin(u), -zavitH * std::cos(u));
            }
        }
        d.noLine();
        if (obrazek == bezElektronu) return;
        for (int i = 0; i < 3; ++i) {
            const double u = 2 * stage::pi * (i + smer * double(obrazek - 1) / maxElektronu) / 3;
            if ((std::sin(u) > 0) != vpredu) continue;
            kit::ball(d, -zavitW * std::sin(u), -zavitH * std::cos(u), 5, 0x2F6FD0);
        }
    };
}

void kresliMagnet(Drawing& d, int obrazek) {
    constexpr double pismeno = 22;  // px from the middle: at first it stands between the coils
    for (const double strana : {-1.0, 1.0}) {
        const bool N = (strana < 0) == (obrazek == 1);
        kit::plate(d, {strana < 0 ? -95.0 : 0.0, -24, 95, 48}, 3, N ? sever : jih);
        const stage::TextFormat pismo{.size = 26, .colour = 0xFFFFFF, .bold = true};
        const std::string pol = N ? "N" : "S";
        const stage::TextSize s = stage::measure(pol, pismo);
        d.add(stage::outlines(pol, pismo),
              stage::at(strana * pismeno - s.width / 2, -s.height / 2));
    }
}

// The device, held across, between arrows that say how it is tilted.
void kresliTelefon(Drawing& d) {
    d.line(1.5, 0x10161D).fill(0x2B3542).roundRect(-36, -18, 72, 36, 6).endFill().noLine();
    d.fill(0xE3EAF1).rect(-29, -14, 58, 28).endFill();
    kit::plate(d, {-14, -5, 14, 10}, 1, sever);
    kit::plate(d, {0, -5, 14, 10}, 1, jih);
}
void kresliSipkyNaklonu(Drawing& d) {
    d.line(3, 0xFFFFFF);
    for (const double strana : {-1.0, 1.0}) {
        d.moveTo(strana * 50, -16).curveTo(strana * 60, 0, strana * 50, 16);
        d.moveTo(strana * 59, 12).lineTo(strana * 49, 18).lineTo(strana * 49, 6);
    }
    d.noLine();
}

class Indukce : public stage::Module {
public:
    Indukce();
    void akcelerator(double x, double, double, double) override { uhel = x; }

private:
    void kresliScenu();
    void postavOvladani();
    void ukazElektrony();
    void akceKresleni1();
    void akceKresleni2();
    void ukazIndukci(double d, double x);

    const bool citiNaklon = stage::Stage::now().device().hasAccelerometer();
    double rychlost = 0;        // px/s: to the right when led, to the left by tilt
    double uhel = 0;            // g: the tilt
    double pozice = stred;      // of the magnet at the start of the frame, or at the press
    double rozdilPred = stred;  // and after the frame before
    bool kreslit = false;       // the handle has let it go
    bool magnetB = false;       // reversed
    bool videtElektrony = false;
    int poziceElektronu = 1;

    // From back to front: the far halves of the turns, the magnet, the near halves.
    std::array<Film*, 2 * zavitu> vzadu, zavity;
    Film* MCmagnet;
    Item &MCgalvanometr = add("MCgalvanometr"), &MCrucicka = MCgalvanometr.add("MCrucicka");
    Item &MCcara = add("MCcara"), &MCukazovatko = add("MCukazovatko");
    Item &MCtelefon = add("MCtelefon"), &telefon = MCtelefon.add("telefon");
    stage::EveryFrame akceKresleni;
};

Indukce::Indukce()
    : Module({640, 400}),
      akceKresleni(*this, [this] { citiNaklon ? akceKresleni2() : akceKresleni1(); }) {
    kresliScenu();
    const auto postav = [this](auto& civky, const char* jmeno, bool vpredu) {
        for (int i = 0; i < 2 * zavitu; ++i) {
            const int civka = i / zavitu;
            civky[i] =
                &add<Film>(jmeno + std::to_string(civka + 1) + "_" + std::to_string(i % zavitu),
                           bezElektronu, pulZavitu(vpredu, civka), false);
            civky[i]->moveTo(
                stred + (civka ? mezera : -mezera - 15 * (zavitu - 1)) + 15 * (i % zavitu), osaY);
            civky[i]->finger = stage::Finger::through;
        }
    };
    postav(vzadu, "vzadu", false);
    // The magnet slides on a rail that leads through both coils.
    kit::plate(add("kolejnice").art, {-kit::beyond, osaY + 24, 640 + 2 * kit::beyond, 5}, 2,
               palette::steel);
    MCmagnet = &add<Film>("MCmagnet", 2, kresliMagnet, false);
    MCmagnet->moveTo(stred, osaY);
    postav(zavity, "MCzavit", true);
    postavOvladani();
    ukazElektrony();
    akceKresleni.start();
}

void Indukce::kresliScenu() {
    kit::room(*this, lavice);
    kit::shadow(*this, {319, lavice + 6}, 360);
    kit::plate(art, {stred - 180, lavice - 6, 360, 14}, 4, palette::wood);
    // The coils' outer ends lead to the meter, their inner ones to each other.
    const double kraj = mezera + 15 * (zavitu - 1), nahore = osaY - zavitH;
    constexpr double ohyb = 12;  // px
    const kit::Tone med = kit::tone(palette::copper);
    for (const auto& [sirka, barva] : {std::pair{5.5, med.edge}, {3.5, med.lit}}) {
        art.line(sirka, barva);
        for (const double strana : {-1.0, 1.0})
            art.moveTo(stred + strana * kraj, nahore)
                .lineTo(stred + strana * kraj, 96 + ohyb)
                .curveTo(stred + strana * kraj, 96, stred + strana * (kraj - ohyb), 96)
                .lineTo(stred, 96);
        art.moveTo(stred - mezera, nahore).lineTo(stred + mezera, nahore);
    }
    art.noLine();

    MCgalvanometr.moveTo(stred, 104);
    kit::meterScale(MCgalvanometr.art, 76, 80);
    Drawing rucicka;
    kit::needle(rucicka, 76);
    MCrucicka.art.add(rucicka, {-1, 0, 0, -1, 0, 0});  // it rests at 180 degrees
    MCrucicka.rotation = 180;
}

void Indukce::postavOvladani() {
    const auto tlacitko = [this](const char* jmeno, double y, auto znak, auto prace) {
        auto& b = add<stage::Button>(jmeno, "", 64, 48);
        b.moveTo(16, y);
        b.setLook([znak](Drawing& d, stage::ButtonState) {
            kit::card(d, {0, 0, 64, 48});
            znak(d);
        });
        b.onTap = [prace](auto&) { prace(); };
    };
    const auto poly = [](bool obraceny) {
        return [obraceny](Drawing& d) {
            d.fill(obraceny ? jih : sever).rect(12, 16, 20, 16);
            d.fill(obraceny ? sever : jih).rect(32, 16, 20, 16).endFill();
        };
    };
    const auto klikMagnet = [this] {
        magnetB = !magnetB;
        MCmagnet->goTo(magnetB ? 2 : 1);
        child("tlacitkoMagnet")->visible = !magnetB;
        child("tlacitkoMagnet2")->visible = magnetB;
    };
    tlacitko("tlacitkoMagnet", 16, poly(false), klikMagnet);
    tlacitko("tlacitkoMagnet2", 16, poly(true), klikMagnet);
    child("tlacitkoMagnet2")->visible = false;
    tlacitko(
        "tlacitkoElektron", 72,
        [](Drawing& d) {
            d.line(3.5, palette::copper).moveTo(8, 24).lineTo(56, 24).noLine();
            for (const double x : {18, 32, 46}) kit::ball(d, x, 24, 6, 0x2F6FD0);
        },
        [this] {
            videtElektrony = !videtElektrony;
            ukazElektrony();
        });

    MCcara.art.fill(palette::rule)
        .roundRect(sirkaUkazovatko / 2, 364, 640 - sirkaUkazovatko, 8, 4)
        .endFill();
    MCukazovatko.moveTo(stred, 368);
    kit::handle(MCukazovatko.art, kit::Ways::aside, {.finger = sirkaUkazovatko});
    MCukazovatko.handCursor = true;
    MCcara.visible = MCukazovatko.visible = !citiNaklon;
    MCtelefon.visible = citiNaklon;
    MCtelefon.moveTo(stred, 362);
    kresliSipkyNaklonu(MCtelefon.art);
    kresliTelefon(telefon.art);
    const auto ved = [this] { MCmagnet->x = magnetFromUkazovatko(MCukazovatko.x); };
    MCukazovatko.onPress = [this, ved](auto&) {
        kreslit = false;
        ved();
        pozice = MCmagnet->x;
        MCukazovatko.startDrag(
            stage::Rect{sirkaUkazovatko / 2, MCukazovatko.y, 640 - sirkaUkazovatko, 0});
    };
    MCukazovatko.onMove = [this, ved](auto&) {
        if (!kreslit && MCukazovatko.isDragged()) ved();
    };
    MCukazovatko.onRelease = [this, ved](auto&) {
        ved();
        MCukazovatko.stopDrag();
        const double draha = MCmagnet->x - pozice;  // since the last frame
        rychlost = std::abs(draha) > 2 ? draha / prirustek / koefRychlosti : 0;
        kreslit = true;
    };
}

void Indukce::ukazElektrony() {
    for (int i = 0; i < 2 * zavitu; ++i)
        for (Film* pul : {vzadu[i], zavity[i]})
            pul->goTo(videtElektrony ? poziceElektronu : bezElektronu);
}

// Led by the handle, then free: it glides, and bounces until it is slow.
void Indukce::akceKresleni1() {
    double x = pozice = MCmagnet->x;
    if (kreslit) {
        x += rychlost * prirustek;
        if (x < magnetMin || x > magnetMax) {
            x = std::clamp(x, magnetMin, magnetMax);
            rychlost *= zmenaRychlosti;
            if (std::abs(rychlost) < nejmensiRychlost) rychlost = 0;
        }
        MCmagnet->x = x;
    }
    ukazIndukci(x - rozdilPred, x);
}

// Driven by the tilt: x = x0 - v t - a t^2 / 2.
void Indukce::akceKresleni2() {
    const double x =
        MCmagnet->x - rychlost * prirustek - zrychleni * uhel * prirustek * prirustek / 2;
    const double naDraze = std::clamp(x, magnetMin, magnetMax);
    rychlost = x == naDraze ? -(x - rozdilPred) / prirustek : rychlost * zmenaRychlosti2;
    MCmagnet->x = naDraze;
    telefon.rotation = -stage::degrees(std::asin(std::clamp(uhel, -1.0, 1.0)));
    ukazIndukci(naDraze == rozdilPred ? 0 : 10 * (x - rozdilPred), x);
}

// The needle and the electrons follow the magnet's speed. In the middle it leaves one coil as it
// comes to the other one, and both drive the same way.
void Indukce::ukazIndukci(double d, double x) {
    d = std::clamp(d, -320.0, 320.0);
    const double u = x - stred, k = indukceCivky(u + odStredu) - indukceCivky(u - odStredu);
    const double strana = magnetB ? -1 : 1, proud = k * d / 2;
    rozdilPred = MCmagnet->x;
    const double krok = proud == 0                     ? 0
                        : std::abs(0.0375 * proud) < 1 ? std::copysign(1, proud)
                                                       : 0.01875 * proud;
    if (videtElektrony) {
        poziceElektronu += int(strana * stage::rounded(krok));
        if (poziceElektronu > maxElektronu) poziceElektronu = 1;
        if (poziceElektronu < 1) poziceElektronu = maxElektronu;
        ukazElektrony();
    }
    MCrucicka.rotation = 180 - strana * 0.28125 * proud;
}

}  // namespace

const stage::Registration here = stage::simulation<Indukce>("mag_indukce_accel");

}  // namespace mag_indukce_accel
