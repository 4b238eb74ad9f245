#include "sims/thermodynamics/mf_atmosfera/sky.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "stage/device.h"

namespace mf_atmosfera {

using stage::Drawing;
using stage::Item;
using stage::random;
namespace palette = stage::palette;

namespace {

constexpr int balonu = 150, praskne = 95;  // frames: of the balloon's way, when it bursts
constexpr int zare = 102, druzice = 76;    // frames

// Comes out of nothing at the start and goes back at the end.
double prolnuti(int snimek, int snimku) {
    return std::clamp(std::min(snimek - 1, snimku - snimek) / 6.0, 0.0, 1.0);
}

void kresliDruzici(Drawing& art, int snimek) {
    const stage::Colour telo[] = {palette::brass, palette::steel, 0xE7EDF2};
    art.fill(0x2F6FB5).rect(-24, -4, 17, 8).rect(7, -4, 17, 8).endFill();
    art.fill(telo[snimek - 1]);
    if (snimek == 2)
        art.circle(0, 0, 7);
    else
        art.rect(-6, -7, 12, 14);
    art.endFill();
}

// A curtain of fine rays, which hangs in waves and is lost at both sides.
void kresliZaves(Drawing& art, int i) {
    constexpr double pul = 75, paprsek = 6;  // px: half of its width, a ray's
    for (double x = -pul; x < pul; x += paprsek) {
        const double jas = std::pow(std::cos(stage::pi / 2 * x / pul), 2);
        const double dole = 16 * std::sin(x / 24 + 2 * i);
        const double vyska = (150 + 24 * (i % 3)) * (0.8 + 0.2 * std::sin(0.9 * x + i));
        art.fill(stage::Gradient{.stops = {{0, 0xD0459A, 0},
                                           {0.4, 0x9A5BE0, 0.45 * jas},
                                           {0.8, 0x3FE08A, 0.95 * jas},
                                           {0.95, 0xB8FFD0, jas},
                                           {1, 0x8CFFB5, 0}},
                                 .box = {x, dole - vyska, paprsek, vyska},
                                 .turn = 90});
        art.rect(x, dole - vyska, paprsek, vyska).endFill();
    }
}

}  // namespace

Prulet::Prulet(double od, double po, int snimku) : Film(snimku, {}, false) {
    pose([this, od, po, snimku](int snimek) {
        telo.x = od + (po - od) * (snimek - 1) / (snimku - 1);
        telo.alpha = prolnuti(snimek, snimku);
    });
    rule(snimku, [this] { stop(); });
}

Balon::Balon()
    : Film(balonu, {}, false),
      MCbalon2(MCsonda.add<Film>("MCbalon2", balonu, Draw{}, false)),
      MCpadak(MCsonda.add<Film>("MCpadak", balonu, Draw{}, false)) {
    kit::box(MCsonda.art, {-4, -7, 8, 7}, {2, -2}, palette::wood);
    MCsonda.art.line(0.8, 0xFFFFFF).moveTo(0, -8).lineTo(0, -20).noLine();
    Item& koule = MCbalon2.add("koule");
    koule.y = -20;
    kit::ball(koule.art, 0, -12, 12, 0xF4F6F8);
    Item& vrchlik = MCpadak.add("vrchlik");
    vrchlik.art.line(0.6, 0xFFFFFF).moveTo(-11, -22).lineTo(0, -8).lineTo(11, -22).noLine();
    vrchlik.art.fill(palette::halt).path("M-12 -22C-10 -36 10 -36 12 -22Z").endFill();

    pose([this](int snimek) {
        const double vzhuru = std::min(double(snimek - 1) / (praskne - 1), 1.0);
        const double dolu = std::max(double(snimek - praskne) / (balonu - praskne), 0.0);
        MCsonda.y = -280 * vzhuru + 280 * dolu;
        MCsonda.alpha = std::min((balonu - snimek) / 12.0, 1.0);  // nothing is left on the ground
    });
    // It swells as the air gets thinner.
    MCbalon2.pose([&koule](int snimek) {
        koule.setScale(0.7 + 0.9 * snimek / praskne);
        koule.alpha = snimek < praskne ? 1 : 0;
    });
    MCpadak.pose(
        [&vrchlik](int snimek) { vrchlik.alpha = praskne <= snimek && snimek < balonu ? 1 : 0; });
    for (Film* film : {static_cast<Film*>(this), &MCbalon2, &MCpadak}) {
        film->rule(balonu, [film] { film->stop(); });
        film->goTo(balonu);
    }
}

void Balon::odZacatku() {
    for (Film* film : {static_cast<Film*>(this), &MCbalon2, &MCpadak}) film->goPlay(1);
}

Meteor::Meteor() : Film(16) {
    draw([](Drawing& art, int snimek) {
        if (snimek == 16) return;
        const double delka = 5.0 * std::min(snimek, 12);
        const double jas = snimek < 14 ? 1 : 0.4;
        art.line(2.5, 0xFFF3C4, jas).moveTo(delka * 0.6, delka * 0.36).lineTo(delka, delka * 0.6);
        art.line(1.2, 0xFFFFFF, 0.6 * jas).moveTo(0, 0).lineTo(delka, delka * 0.6).noLine();
    });
    label(14, "konec");
    rule(1, [this] {
        x = 200 + 50 * std::floor(3 * random());
        x += 3 * random();
        y = 390 + 20 * random();
    });
    for (const auto& [snimek, sance] : {std::pair{4, 0.2}, std::pair{9, 0.6}, std::pair{13, 0.4}})
        rule(snimek, [this, sance = sance] {
            if (random() < sance) goPlay("konec");
        });
    rule(16, [this] { stop(); });
}

Zare::Zare(bool vysoka) : Film(zare) {
    for (int i = 0; i < 5; ++i) {
        Film& zaves = *(zavesy[i] = &add<Film>("MCzare" + std::to_string(i), zare));
        Item& svetlo = zaves.add("svetlo");
        kresliZaves(svetlo.art, i);
        zaves.x = 76 * (i - 2);
        zaves.pose([&svetlo, i](int snimek) {
            svetlo.x = 14 * std::sin(snimek / 11.0 + i);
            svetlo.alpha = std::sin(stage::pi * (snimek - 1) / (zare - 1)) *
                           (0.7 + 0.3 * std::sin(snimek / 5.0 + 2 * i));
        });
        zaves.rule(zare, [&zaves] { zaves.stop(); });
    }
    if (vysoka) label(zare, "konec");
    rule(1, [this, vysoka] {
        y = vysoka ? 120 + 40 * random() : 236 + 114 * random();
        scaleX = vysoka ? 0.1 + 0.1 * random() : 0.4 + 0.5 * random();
        scaleY = vysoka ? 0.6 + 0.5 * random() : 0.4 + 0.3 * random();
    });
    pose([this](int snimek) { alpha = prolnuti(snimek, zare); });
    rule(zare, [this] { stop(); });
}

void Zare::rozehraj() {
    for (Film* zaves : zavesy) zaves->play();
    play();
}

Druzice::Druzice(double od, double po)
    : Film(druzice), MCdruzice2(add<Film>("MCdruzice2", 3, kresliDruzici, false)) {
    rule(1, [this] {
        y = 10 + 40 * std::floor(3 * random());
        MCdruzice2.next();
    });
    pose([this, od, po](int snimek) {
        MCdruzice2.x = od + (po - od) * (snimek - 1) / (druzice - 1);
        MCdruzice2.alpha = prolnuti(snimek, druzice);
    });
    rule(druzice, [this] { stop(); });
}

}  // namespace mf_atmosfera
