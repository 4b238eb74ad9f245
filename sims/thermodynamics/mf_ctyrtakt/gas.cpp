#include "sims/thermodynamics/mf_ctyrtakt/gas.h"

#include "sims/thermodynamics/mf_ctyrtakt/engine.h"
#include "sims/thermodynamics/mf_ctyrtakt/model.h"

namespace mf_ctyrtakt {

using stage::Point;

void kresliPlyn(stage::Drawing& art, Point p, stage::Colour barva) {
    constexpr double r = 4.2;  // px
    stage::Gradient oblacek{.kind = stage::Gradient::radial,
                            .box = {p.x - r, p.y - r, 2 * r, 2 * r}};
    oblacek.stops = {{0, barva}, {0.42, barva, 0.95}, {0.55, barva, 0.4}, {1, barva, 0}};
    art.fill(oblacek).circle(p.x, p.y, r).endFill();
}

CparaMotor::CparaMotor(double scale, stage::Colour barva) {
    kresliPlyn(art, {}, 0xFFFFFF);
    setScale(scale);
    obarvi(barva);
}

Proud::Proud(Draha draha, Point motor) : Film(90, {}, false) {
    for (int k = 0; k < pocetPar; ++k) add("MCznacka" + std::to_string(k));
    pose([this, draha, motor](int frame) {
        for (int k = 0; k < pocetPar; ++k) child(k).moveTo(motor + draha(k, frame));
    });
}

namespace {

constexpr int radku = 5, sloupcu = 4;
constexpr double roztec = 24;  // px between the columns

// The middle of the intake channel, so many px before its valve: up, round the bend, and along the
// pipe.
Point osaKanalu(double pred) {
    constexpr double ohyb = -rozmery::potrubi + rozmery::strop - 5;  // radius of the bend
    const double uhel = (pred - 5) / ohyb, x = -rozmery::ventily, y = rozmery::strop;
    if (uhel < 0) return {x, y - pred};
    if (uhel < stage::pi / 2)
        return {x - ohyb + ohyb * std::cos(uhel), y - 5 - ohyb * std::sin(uhel)};
    return {x - ohyb - (pred - 5 - ohyb * stage::pi / 2), rozmery::potrubi};
}

// A place in the cylinder between its roof and the piston, as they stand at a cam angle.
Point misto(int znacka, double cas) {
    const double pist = klikovka(-2 * cas, rozmery::rameno, rozmery::ojnice).pist - rozmery::dno;
    constexpr double okraj = 11;  // px kept free at the roof and at the piston
    const double vyska = pist - rozmery::strop - 2 * okraj;
    return {roztec * (znacka % sloupcu - 1.5),
            rozmery::strop + okraj + vyska * (znacka / sloupcu) / (radku - 1)};
}

Point mezi(Point a, Point b, double cast) { return a + (b - a) * cast; }

}  // namespace

Point drahaSani(int znacka, int frame) {
    constexpr double prvni = 100, rozestup = 10;  // px before the valve where they wait
    constexpr double rychlost = 3.9;  // px a frame: the last one is in before the valve closes
    const double start = prvni + rozestup * znacka, zbyva = start - rychlost * (frame - 1);
    if (zbyva > 0) return osaKanalu(zbyva) + Point{0, 3.0 * (znacka * 3 % 5 - 2)};

    const double vstup = 1 + start / rychlost, cas = startVacka1 + 1 - frame / 1.4;
    return mezi(osaKanalu(0), misto(pocetPar - 1 - znacka, cas), (frame - vstup) / (90 - vstup));
}

Point drahaVyfuku(int znacka, int frame) {
    constexpr double rychlost = 7.2;  // px a frame
    constexpr double konec = 340;     // px behind the valve: inside the silencer
    const double odchod = 6 + 2 * znacka, cas = startVacka2 - 2 * (frame - 1);
    if (frame < odchod) {
        const double cast = (frame - 1) / (odchod - 1);  // of its time until it leaves
        return mezi(misto(znacka, cas), {rozmery::ventily, rozmery::strop}, cast * cast * cast);
    }
    const Point p = osaKanalu(std::min(rychlost * (frame - odchod), konec));
    return {-p.x, p.y};
}

}  // namespace mf_ctyrtakt
