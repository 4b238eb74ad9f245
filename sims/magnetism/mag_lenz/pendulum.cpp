#include "sims/magnetism/mag_lenz/pendulum.h"

#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mag_lenz {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- The swing

int Kyv::krok() {
    cas += prirustek;
    double A = amplituda * std::exp(-cas / 2);
    if (A < nejmensi) A = amplituda = impulsPred = 0;  // it has died away
    return int(std::floor(A * std::sin(2 * stage::pi * cas / perioda)));
}

// Only a fast magnet kicks the ring, and a swinging one only if it comes more than half as fast as
// the last time. From rest the ring flees to the side where the magnet goes.
void Kyv::strc(double impuls) {
    constexpr double nejmensiImpuls = 5;  // px in a frame
    if (std::abs(impuls) <= nejmensiImpuls || std::abs(impuls) <= std::abs(impulsPred) / 2) return;
    impulsPred = impuls;
    cas = amplituda == 0 ? (impuls > 0 ? perioda / 2 : 0) : std::fmod(cas, perioda);
    amplituda = maxAmplituda;
}

// --- Pictures

namespace {

constexpr double sklon = 0.11554079648202462;     // rad: of the magnet's way
constexpr double pomer = 3;                       // px of the handle for one of the magnet
constexpr double dosah = 90;                      // px: the handle's way to either side
constexpr Point MCstred2{300, 356};               // px: the middle of its track
constexpr Point zaves{404, 34};                   // px: what the pendulum hangs from
constexpr double pulMagnetu = 92, tloustka = 50;  // px
constexpr Point magnet1{186, 173.6}, magnet2{277.4, 184.2};  // px: the magnet's halves at first
constexpr int poloha0 = 21;                                  // the picture that hangs still
constexpr int obrazku = 41;

// One half of the magnet.
Film& poly(Item& kam, bool vlevo) {
    return kam.add<Film>(
        "MCmodry", 2,
        [vlevo](Drawing& d, int obrazek) {
            const bool modry = vlevo == (obrazek == 1);
            d.fill(modry ? kit::southPole : kit::northPole)
                .rect(0, 0, pulMagnetu, tloustka)
                .endFill()
                .fill(0xFFFFFF, 0.25)
                .rect(0, 4, pulMagnetu, 10)
                .endFill()
                .fill(0, 0.18)
                .rect(0, tloustka - 12, pulMagnetu, 12)
                .endFill();
            const stage::TextFormat pismo{.size = 32, .colour = 0xFFFFFF, .bold = true};
            const char* const pol = modry ? "S" : "N";
            const stage::TextSize velikost = stage::measure(pol, pismo);
            const double stred = vlevo ? 0.62 * pulMagnetu : pulMagnetu / 2;  // beside the hand
            d.add(stage::outlines(pol, pismo),
                  stage::at(stred - velikost.width / 2, (tloustka - velikost.height) / 2));
        },
        false);
}

}  // namespace

Kyvadlo::Kyvadlo(stage::Module& scena) : scena(scena) {
    postavStojan();
    postavKrouzekAMagnet();
    postavOvladani();
}

void Kyvadlo::postavStojan() {
    Item& stojan = scena.add("stojan");
    kit::shadow(stojan.art, {zaves.x + 66, 332}, 232);
    kit::plate(stojan.art, {zaves.x - 60, 16, 204, 12}, 4, palette::steel);
    kit::plate(stojan.art, {zaves.x + 132, 16, 12, 310}, 4, palette::steel);
    kit::plate(stojan.art, {zaves.x - 50, 320, 232, 12}, 4, 0x3A4653);
    kit::ball(stojan.art, zaves.x, zaves.y - 4, 5, palette::brass);
}

void Kyvadlo::postavKrouzekAMagnet() {
    // The ring hangs upright; the magnet goes in between its halves.
    constexpr double stred = 190;             // px below its hook
    constexpr double vyska = 76, sirka = 26;  // px: half its axes
    const auto pulka = [](bool vpredu) {
        return [vpredu](Drawing& d, int) {
            if (vpredu)
                d.line(1.5, palette::softInk).moveTo(0, 0).lineTo(0, stred - vyska).noLine();
            const stage::Gradient kov{.stops = {{0, 0xF2F6F9}, {1, 0x7A8794}},
                                      .box = {-sirka, stred - vyska, 2 * sirka, 2 * vyska},
                                      .turn = 60};
            const auto oblouk = [vpredu](double r) {  // half of its outer or of its inner edge
                constexpr int dilku = 24;
                std::vector<Point> body;
                for (int i = 0; i <= dilku; ++i) {
                    const double a = stage::pi * (double(i) / dilku + (vpredu ? 0.5 : -0.5));
                    body.push_back({sirka * r * std::cos(a), stred + vyska * r * std::sin(a)});
                }
                return body;
            };
            const std::vector<Point> vnejsi = oblouk(1), vnitrni = oblouk(0.8);
            std::vector<Point> obrys = vnejsi;
            obrys.insert(obrys.end(), vnitrni.rbegin(), vnitrni.rend());
            d.fill(kov).polygon(obrys).endFill();
            d.line(1, 0x4E5A66).polyline(vnejsi).polyline(vnitrni).noLine();
        };
    };
    const auto houpej = [](Film& film) {
        film.moveTo(zaves);
        film.pose([&film](int obrazek) { film.rotation = 1.3 * (obrazek - poloha0); });
        film.goTo(poloha0);
    };
    MCkyvadloZA = &scena.add<Film>("MCkyvadloZA", obrazku, pulka(false), false);
    MCmagnet2 = &scena.add("MCmagnet2");
    MCmagnet1 = &scena.add("MCmagnet1");
    MCkyvadloPRED = &scena.add<Film>("MCkyvadloPRED", obrazku, pulka(true), false);
    houpej(*MCkyvadloZA);
    houpej(*MCkyvadloPRED);
    MCmodry = {&poly(*MCmagnet1, true), &poly(*MCmagnet2, false)};
    MCmagnet1->rotation = MCmagnet2->rotation = stage::degrees(sklon);

    Item& ruka = MCmagnet1->add("ruka");
    ruka.moveTo(0, tloustka / 2);
    ruka.scaleX = -1;
    kit::plate(ruka.art, {72, -20, 900, 40}, 4, palette::accent);  // the arm comes from the left
    kit::hand(ruka.art, 94);
}

void Kyvadlo::postavOvladani() {
    Item& draha = scena.add("draha");
    draha.art.fill(palette::shade)
        .roundRect(MCstred2.x - 104, MCstred2.y - 5, 208, 10, 5)
        .endFill();
    MCukazovatko2 = &scena.add("MCukazovatko2");
    kit::handle(MCukazovatko2->art, kit::Ways::aside, {.size = 32});
    MCukazovatko2->handCursor = true;
    MCukazovatko2->onPress = [this](auto&) {
        MCukazovatko2->startDrag(stage::Rect{MCstred2.x - dosah, MCstred2.y, 2 * dosah, 0}, true);
    };
    MCukazovatko2->onMove = [this](auto&) {
        if (MCukazovatko2->isDragged()) posunMagnet();
    };
    MCukazovatko2->onRelease = [this](auto&) { MCukazovatko2->stopDrag(); };

    bMagnet = &scena.add<Film>(
        "bMagnet", 2,
        [](Drawing& d, int obrazek) {
            kit::card(d, {0, 0, 84, 40});
            d.fill(obrazek == 1 ? kit::southPole : kit::northPole)
                .rect(12, 12, 30, 16)
                .endFill()
                .fill(obrazek == 1 ? kit::northPole : kit::southPole)
                .rect(42, 12, 30, 16)
                .endFill();
        },
        false);
    bMagnet->moveTo(24, 336);
    bMagnet->handCursor = true;
    bMagnet->onTap = [this](auto&) {
        magnetModry = !magnetModry;
        zmenaMagnet();
    };
}

// --- The experiment

void Kyvadlo::nastaveni() {
    kyv.amplituda = kyv.cas = 0;
    ukaz(0);
    MCukazovatko2->moveTo(MCstred2.x + magnetPred, MCstred2.y);
    zmenaMagnet();
    posunMagnet();
}

void Kyvadlo::ukaz(int vychylka) {
    for (Film* pul : {MCkyvadloPRED, MCkyvadloZA}) pul->goTo(poloha0 + vychylka);
}

void Kyvadlo::posunMagnet() {
    const double o = (MCukazovatko2->x - MCstred2.x) / pomer;
    const Point posun = stage::polar(o, sklon);
    MCmagnet1->moveTo(magnet1 + posun);
    MCmagnet2->moveTo(magnet2 + posun);
}

void Kyvadlo::zmenaMagnet() {
    for (Film* film : {MCmodry[0], MCmodry[1], bMagnet}) film->goTo(magnetModry ? 1 : 2);
}

void Kyvadlo::akceKresleni() {
    const int vychylka = kyv.krok();
    const double o = MCukazovatko2->x - MCstred2.x;
    kyv.strc(std::trunc((o - magnetPred) / pomer));
    magnetPred = o;
    ukaz(vychylka);
}

}  // namespace mag_lenz
