#include "sims/mechanics/mech_pohyb/road.h"

#include <cmath>

#include "common/art.h"
#include "sims/mechanics/mech_pohyb/motion.h"
#include "stage/device.h"

namespace mech_pohyb {

namespace palette = stage::palette;

namespace {

constexpr double koeficient = 7;    // px for a metre of road
constexpr double polomerKola = 17;  // px
constexpr double roztec = 104;      // px between trees
constexpr double zem = 68;          // px: where the wheels touch the road

void kolo(stage::Drawing& art) {
    art.line(1, 0x20262D).fill(0x39424C).circle(0, 0, polomerKola).endFill();
    art.line(0.75, kit::tone(palette::steel).edge)
        .fill(palette::steel)
        .circle(0, 0, 10.5)
        .endFill()
        .noLine();
    for (int i = 0; i < 5; ++i) {
        const double a = stage::radians(72 * i);
        art.fill(0x39424C).circle(6.6 * std::cos(a), 6.6 * std::sin(a), 2).endFill();
    }
    art.fill(palette::card).circle(0, 0, 1.8).endFill();
}

}  // namespace

// The car is drawn facing left and mirrored, so that its wheels roll the way they turn.
Silnice::Silnice()
    : MCauto((add("pozadi"), add("rada2"), add("MCauto"))),
      MCkapota(MCauto.add("MCkapota")),
      MCkolo1(MCauto.add("MCkolo1")),
      MCkolo2(MCauto.add("MCkolo2")) {
    stage::Drawing& pozadi = find("pozadi")->art;
    pozadi
        .fill(stage::Gradient{
            .stops = {{0, 0xBFE0F7}, {1, 0xEAF5FC}}, .box = {0, -16, 640, 60}, .turn = 90})
        .rect(0, -16, 640, 70)
        .endFill();
    pozadi.fill(0xA9CDB1)
        .path("M0 34 Q80 2 170 26 Q260 -2 350 24 Q450 0 530 24 Q590 8 640 22 L640 56 L0 56 Z")
        .endFill();
    pozadi.fill(palette::grass).rect(0, 42, 640, 20).endFill();
    pozadi.fill(0x69737D)
        .rect(0, 56, 640, 22)
        .endFill()
        .fill(palette::grass)
        .rect(0, 78, 640, 12)
        .endFill()
        .fill(0xC9CDD2)
        .rect(0, 54, 640, 2.5)
        .endFill();

    for (int r = 0; r < 2; ++r) {
        rady[r].nejmensi = r == 0 ? 0.7 : 0.8;
        rady[r].rozsah = r == 0 ? 0.5 : 0.4;
        for (int i = 0; i < pocetStromu; ++i) {
            stage::Item& strom = add((r == 0 ? "MCstrom1" : "MCstrom2") + std::to_string(i));
            kit::tree(strom.art, 0, 0, r == 0 ? 44 : 54, i + r);
            strom.moveTo(i * roztec + (r == 0 ? 30 : 80), r == 0 ? 87 : 50);
            rady[r].stromy[i] = &strom;
        }
    }
    raise(MCauto);
    for (stage::Item* strom : rady[0].stromy) raise(*strom);  // this row stands before the road

    MCauto.moveTo(190, zem);
    MCauto.scaleX = -1;
    MCauto.art.fill(palette::ink, 0.25).ellipse(0, 1, 74, 4).endFill();
    // The body is all one colour; what is not painted lies over it.
    MCkapota.art.fill(0xFFFFFF)
        .path(
            "M-72 -14 Q-74 -30 -56 -33 L-38 -36 Q-22 -56 -4 -56 L20 -56 Q40 -55 52 -35 L66 -32 Q73 "
            "-30 72 -14 Z")
        .endFill();
    stage::Item& detaily = MCauto.add("detaily");
    stage::Drawing& art = detaily.art;
    art.line(1.25, palette::ink, 0.55)
        .path(
            "M-72 -14 Q-74 -30 -56 -33 L-38 -36 Q-22 -56 -4 -56 L20 -56 Q40 -55 52 -35 L66 -32 Q73 "
            "-30 72 -14 Z")
        .noLine();
    art.fill(0xFFFFFF, 0.3).path("M-66 -29 Q-60 -33 -40 -36 L66 -32 L66 -29 L-40 -32 Z").endFill();
    art.fill(palette::ink, 0.12).rect(-73, -19, 146, 6).endFill();
    art.line(0.75, palette::ink, 0.6)
        .fill(0xCFE9F6)
        .path("M-31 -37 Q-18 -52 -4 -52 L4 -52 L4 -37 Z M9 -52 L20 -52 Q34 -51 44 -37 L9 -37 Z")
        .endFill();
    art.moveTo(6.5, -54)
        .lineTo(6.5, -15)
        .noLine()
        .fill(palette::ink, 0.6)
        .roundRect(10, -31, 8, 2, 1)
        .endFill();
    art.fill(0xFFF3B8)
        .ellipse(-68, -25, 3.5, 4.5)
        .endFill()
        .fill(palette::halt)
        .roundRect(68, -29, 4, 8, 1.5)
        .endFill();
    art.fill(0x2B333B).arc(-44, -17, 20, 180, 360).arc(44, -17, 20, 180, 360).endFill();
    for (stage::Item* k : {&MCkolo1, &MCkolo2}) {
        kolo(k->art);
        MCauto.raise(*k);
        k->y = -polomerKola;
    }
    MCkolo1.x = -44;
    MCkolo2.x = 44;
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

void Silnice::obarvi(stage::Colour barva) { MCkapota.colour = stage::ColourChange::tint(barva); }

void Silnice::otocKola(double draha) {
    MCkolo1.rotation = -std::fmod(stage::degrees(koeficient * draha / polomerKola), 360);
    MCkolo2.rotation = MCkolo1.rotation;
}

void Silnice::posun(double rychlost) {
    for (const Rada& rada : rady) {
        for (int i = 0; i < pocetStromu; ++i) {
            stage::Item& strom = *rada.stromy[i];
            strom.x -= koeficient * rychlost * prirustek;
            if (strom.x >= -4 * strom.width()) continue;
            const stage::Item &pred = *rada.stromy[(i + pocetStromu - 1) % pocetStromu],
                              &predtim = *rada.stromy[(i + pocetStromu - 2) % pocetStromu];
            strom.x = pred.x + (pred.x - predtim.x);
            zmenStrom(rada, i);
        }
    }
}

}  // namespace mech_pohyb
