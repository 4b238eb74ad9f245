#include "sims/gravitation/common/gorilla.h"

#include <cmath>

namespace kit {

void banana(stage::Drawing& art, double x, double y, double sirka) {
    const stage::Gradient slupka{.stops = {{0, 0xFFE97A}, {0.6, 0xFFD02E}, {1, 0xD99A12}},
                                 .box = {x, y, sirka, sirka / 3},
                                 .turn = 90};
    const double s = sirka / 30;
    art.line(0.75, 0x9A6A10)
        .fill(slupka)
        .path("M0 1C6 13 22 13 29 3L30 0L26 1C21 5 10 6 4 0Z", x, y, s)
        .endFill()
        .noLine();
    art.fill(0x6B4A1A).path("M27 0.5L30 0L29.5 2.5ZM0 1L4 0L2.5 3Z", x, y, s).endFill();
}

Gorila::Gorila() : Film(36, {}, false) {
    constexpr stage::Colour srst = 0x4A4038, stin = 0x332B25, kuze = 0x9A8676;
    telo.art.line(1, stin)
        .fill(srst)
        .path("M-17-4C-19 14-16 24-12 33H-3L-1 24H1L3 33H12C16 24 19 14 17-4C12-14-12-14-17-4Z")
        .endFill()
        .noLine();
    telo.art.fill(kuze, 0.55).path("M-9 0C-10 9-7 15 0 16C7 15 10 9 9 0C5-4-5-4-9 0Z").endFill();
    telo.art.fill(stin).roundRect(-14, 30, 12, 5, 2.5).roundRect(2, 30, 12, 5, 2.5).endFill();
    hlava.y = -19;
    hlava.art.line(1, stin)
        .fill(srst)
        .path("M-12 2C-13-12-7-16 0-16C7-16 13-12 12 2C10 10-10 10-12 2Z")
        .endFill()
        .noLine();
    hlava.art.fill(kuze).path("M-8-4C-8-9 8-9 8-4C10 6 5 9 0 9C-5 9-10 6-8-4Z").endFill();
    hlava.art.fill(0x1B1612)
        .circle(-3.5, -4, 1.5)
        .circle(3.5, -4, 1.5)
        .circle(-1.2, 0.5, 0.8)
        .circle(1.2, 0.5, 0.8)
        .endFill();
    hlava.art.line(1.1, 0x1B1612).moveTo(-4, 4.5).curveTo(0, 7, 4, 4.5).noLine();
    for (Item* ruka : {&levaRuka, &pravaRuka}) {
        ruka->moveTo(ruka == &levaRuka ? -15 : 15, -5);
        ruka->art.line({.width = 9.5, .colour = stin})
            .moveTo(0, 0)
            .lineTo(0, 25)
            .line({.width = 8, .colour = srst})
            .moveTo(0, 0)
            .lineTo(0, 25)
            .noLine();
        ruka->art.fill(kuze).circle(0, 27, 4.5).endFill();
    }
    rule(36, [this] { goTo(1); });
    pose([this](int snimek) {
        // The arms go up, wave twice and come down.
        const double t = (snimek - 1) / 35.0, nahoru = std::min({t * 6, 1.0, (1 - t) * 6}),
                     mavnuti = 12 * std::sin(t * 8 * stage::pi) * nahoru;
        levaRuka.rotation = 12 + 148 * nahoru + mavnuti;
        pravaRuka.rotation = -12 - 148 * nahoru - mavnuti;
        hlava.rotation = mavnuti / 2;
    });
}

bool chytil(const stage::Item& b, const stage::Item& g) {
    return b.x + 0.9 * b.width() > g.x - g.width() / 2 && b.y + b.height() > g.y - g.height() / 2 &&
           b.x < g.x + 0.9 * g.width() / 2 && b.y < g.y + 0.9 * g.height() / 2;
}

}  // namespace kit
