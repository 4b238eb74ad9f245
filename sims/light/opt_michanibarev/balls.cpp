#include "sims/light/opt_michanibarev/balls.h"

#include <cmath>

#include "stage/device.h"

namespace opt_michanibarev {

namespace {

constexpr stage::Colour barvy[] = {0x0000FF, 0xFF0000, 0x00FF00, 0xFFFF00,
                                   0xFF00FF, 0x00FFFF, 0x000000, 0xFFFFFF};
constexpr double speed = 4;                  // px a frame
constexpr double roztec = 2 * polomer + 20;  // px between balls at the start

bool dotykajiSe(const Koule& a, const Koule& b) {
    return std::hypot(a.x - b.x, a.y - b.y) <= 2 * polomer;
}

void posun(Koule& k, double x, double y) { k.x += x, k.y += y; }

}  // namespace

void collideBalls(Koule& a, Koule& b) {
    const double fi = std::atan2(a.y - b.y, a.x - b.x);
    const auto podel = [fi](const Koule& k) {
        return std::hypot(k.velocityX, k.velocityY) *
               std::cos(std::atan2(k.velocityY, k.velocityX) - fi);
    };
    const auto napric = [fi](const Koule& k) {
        return std::hypot(k.velocityX, k.velocityY) *
               std::sin(std::atan2(k.velocityY, k.velocityX) - fi);
    };
    const double podelA = podel(b), podelB = podel(a), napricA = napric(a), napricB = napric(b);
    const auto sloz = [fi](Koule& k, double n, double t) {
        k.velocityX = n * std::cos(fi) + t * std::cos(fi + stage::pi / 2);
        k.velocityY = n * std::sin(fi) + t * std::sin(fi + stage::pi / 2);
        posun(k, k.velocityX, k.velocityY);
    };
    sloz(a, podelA, napricA);
    sloz(b, podelB, napricB);
}

Srazky::Srazky(double sirka, double vyska, int pocet) : sirka(sirka), vyska(vyska) {
    const int sloupcu = int(sirka / roztec);
    for (int i = 0; i < pocet; ++i) {
        const double smer = stage::radians(std::floor(stage::random() * 360));
        koule.push_back({polomer + 20 + roztec * (i % sloupcu),
                         polomer + 20 + roztec * (i / sloupcu), speed * std::cos(smer),
                         speed * std::sin(smer)});
    }
}

void Srazky::update() {
    for (Koule& a : koule) {
        for (Koule& b : koule) {
            if (&a == &b || !dotykajiSe(a, b)) continue;
            collideBalls(a, b);
            if (dotykajiSe(a, b)) {
                posun(a, a.velocityX, a.velocityY);
                posun(b, -a.velocityX, -a.velocityY);
            }
        }
        const auto odraz = [](double misto, double konec, double& rychlost) {
            if ((misto - polomer < 0 && rychlost < 0) || (misto + polomer > konec && rychlost > 0))
                rychlost = -rychlost;
        };
        odraz(a.x, sirka, a.velocityX);
        odraz(a.y, vyska, a.velocityY);
        posun(a, a.velocityX, a.velocityY);
    }
}

Krabice::Krabice() : srazky(vnitrek.width, vnitrek.height, int(std::size(barvy))) {
    stage::Item& container = add("container");
    container.moveTo(vnitrek.x, vnitrek.y);
    container.art.fill(0xFFFFFF).rect(0, 0, vnitrek.width, vnitrek.height).endFill();
    container.clip = stage::Rect{0, 0, vnitrek.width, vnitrek.height};
    for (const stage::Colour barva : barvy) {
        stage::Item& ball = container.add("ball" + std::to_string(balls.size()));
        ball.art.line(0.1).fill(barva).circle(0, 0, polomer).endFill();
        const Koule& k = srazky.koule[balls.size()];
        ball.moveTo(k.x, k.y);
        balls.push_back(&ball);
    }
    enable();
}

void Krabice::update() {
    srazky.update();
    for (std::size_t i = 0; i < balls.size(); ++i)
        balls[i]->moveTo(srazky.koule[i].x, srazky.koule[i].y);
}

}  // namespace opt_michanibarev
