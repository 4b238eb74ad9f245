#include "sims/mechanics/mech_pohyb/road.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "sims/mechanics/mech_pohyb/motion.h"
#include "stage/device.h"

namespace mech_pohyb {

namespace palette = stage::palette;

namespace {

constexpr double koeficient = 7;  // px for a metre of road
constexpr double roztec = 130;    // px between trees: a row is longer than long screens
constexpr double zem = 68;        // px: where the wheels touch the road

// Low enough not to hide the car that passes behind it.
void nakresliKer(stage::Drawing& art, int druh) {
    const stage::Colour zelena = druh % 2 ? 0x5E9E4E : 0x7DB356;
    const kit::Tone t = kit::tone(zelena);
    art.fill(palette::ink, 0.15).ellipse(0, 0, 25, 2).endFill();
    art.line(kit::thin, t.edge).fill(zelena);
    art.path("M-23 0Q-27 -9 -17 -11Q-13 -19 -3 -15Q7 -21 13 -12Q25 -12 23 0Z").endFill().noLine();
    art.fill(t.shine, 0.35).ellipse(-7, -10, 7, 3).endFill();
    art.fill(t.shaded, 0.5).ellipse(11, -4, 9, 3).endFill();
}

}  // namespace

// The car is drawn facing left and mirrored, so that its wheels roll the way they turn.
Silnice::Silnice() : MCauto((add("pozadi"), add("rada2"), add("MCauto"))), vuz(MCauto) {
    stage::Drawing& pozadi = find("pozadi")->art;
    constexpr double delka = 640 + 2 * kit::beyond;
    pozadi
        .fill(stage::Gradient{
            .stops = {{0, 0xBFE0F7}, {1, 0xEAF5FC}}, .box = {0, -16, 640, 60}, .turn = 90})
        .rect(-kit::beyond, -16, delka, 70)
        .endFill();
    for (const double x : {-640.0, 0.0, 640.0}) {
        pozadi.fill(0xA9CDB1)
            .path("M0 34 Q80 2 170 26 Q260 -2 350 24 Q450 0 530 24 Q590 14 640 34 L640 56 L0 56 Z",
                  x, 0)
            .endFill();
    }
    const struct {
        stage::Colour barva;
        double y, vyska;
    } pruhy[] = {{palette::grass, 42, 20},
                 {0x69737D, 56, 22},
                 {palette::grass, 78, 12},
                 {0xC9CDD2, 54, 2.5}};
    for (const auto& p : pruhy)
        pozadi.fill(p.barva).rect(-kit::beyond, p.y, delka, p.vyska).endFill();

    for (int r = 0; r < 2; ++r) {
        rady[r].nejmensi = r == 0 ? 0.7 : 0.8;
        rady[r].rozsah = r == 0 ? 0.5 : 0.4;
        for (int i = 0; i < pocetStromu; ++i) {
            stage::Item& strom = add((r == 0 ? "MCstrom1" : "MCstrom2") + std::to_string(i));
            if (r == 0)
                nakresliKer(strom.art, i);
            else
                kit::tree(strom.art, 0, 0, 54, i + 1);
            strom.moveTo(i * roztec - (r == 0 ? 90 : 40), r == 0 ? 87 : 50);
            rady[r].stromy[i] = &strom;
        }
    }
    raise(MCauto);
    for (stage::Item* strom : rady[0].stromy) raise(*strom);  // this row stands before the road

    MCauto.moveTo(190, zem);
    MCauto.scaleX = -1;
    MCauto.art.fill(palette::ink, 0.25).ellipse(0, 1, 74, 4).endFill();
}

void Silnice::zmenStrom(const Rada& rada, int i) {
    stage::Item& strom = *rada.stromy[i];
    strom.scaleX = rada.nejmensi + rada.rozsah * stage::random();
    strom.scaleY = rada.nejmensi + rada.rozsah * stage::random();
    if (stage::random() < 0.5) strom.scaleX = -strom.scaleX;
}

void Silnice::nastavitStromy() {
    for (const Rada& rada : {rady[1], rady[0]}) {
        for (int i = 0; i < pocetStromu; ++i) zmenStrom(rada, i);
    }
}

void Silnice::obarvi(stage::Colour barva) { vuz.paint(barva); }

void Silnice::otocKola(double draha) {
    vuz.MCkolo1.rotation =
        -std::fmod(stage::degrees(koeficient * draha / kit::Car::wheelRadius), 360);
    vuz.MCkolo2.rotation = vuz.MCkolo1.rotation;
}

void Silnice::posun(double rychlost) {
    for (const Rada& rada : rady) {
        for (int i = 0; i < pocetStromu; ++i) {
            stage::Item& strom = *rada.stromy[i];
            strom.x -= koeficient * rychlost * prirustek;
            if (strom.x >= -4 * strom.width()) continue;
            strom.x += pocetStromu * roztec;
            zmenStrom(rada, i);
        }
    }
}

}  // namespace mech_pohyb
