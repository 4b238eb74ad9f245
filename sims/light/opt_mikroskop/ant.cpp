#include "sims/light/opt_mikroskop/ant.h"

#include <algorithm>

#include "common/art.h"

namespace opt_mikroskop {

using stage::Drawing;
using stage::Gradient;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double cara = 0.14;  // mm: thin even where the microscope is seen 18 times as large
constexpr stage::Colour krunyr = 0x8A3B22, okraj = 0x331610;

Gradient lesk(stage::Rect box, stage::Colour barva) {
    const kit::Tone t = kit::tone(barva);
    return {.kind = Gradient::radial,
            .stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
            .box = box,
            .turn = -110,
            .focus = 0.55};
}

void clanek(Drawing& art, double x, double y, double rx, double ry) {
    art.line(cara, okraj).fill(lesk({x - rx, y - ry, 2 * rx, 2 * ry}, krunyr));
    art.ellipse(x, y, rx, ry).endFill().noLine();
}

void kresliZadek(Drawing& art) {
    clanek(art, 1.9, -3.1, 0.6, 0.85);  // the waist
    clanek(art, 5, -3.2, 3, 2.05);
    for (const double x : {3.8, 5.0, 6.2}) {
        const double pul = 2.05 * std::sqrt(1 - (x - 5) * (x - 5) / 9);
        art.line(cara, okraj, 0.7).moveTo(x, -3.2 - pul).curveTo(x + 0.8, -3.2, x, -3.2 + pul);
    }
    art.noLine();
}

void kresliTelo(Drawing& art) {
    clanek(art, 0.6, -3.2, 1.4, 1.05);
    clanek(art, -0.9, -3.4, 1.35, 1.2);
}

void kresliHlavu(Drawing& art) {
    art.line(1.6 * cara, okraj);
    art.polyline({{-4.4, -5}, {-5.2, -7.2}, {-7.9, -6.6}});  // feelers
    art.polyline({{-4, -5.1}, {-4.2, -7.5}, {-6.8, -7.7}});
    art.line(2.2 * cara, okraj).moveTo(-5, -3.2).curveTo(-6.4, -3, -6.2, -2.2).noLine();  // jaws
    clanek(art, -3.8, -3.9, 1.75, 1.45);
    art.fill(0x15100E).ellipse(-4.3, -4.3, 0.42, 0.52).endFill();
    art.fill(0xFFFFFF, 0.9).circle(-4.42, -4.5, 0.14).endFill();
}

void kresliSklicko(Drawing& art) {
    const stage::Rect sklo{-pulSklicka, 0, 2 * pulSklicka, tloustkaSklicka};
    art.line(cara, 0x5E93B3)
        .fill(Gradient{
            .stops = {{0, 0xF2FBFF}, {0.4, 0xBFE3F3}, {1, 0x93C3DB}}, .box = sklo, .turn = 90})
        .rect(sklo.x, sklo.y, sklo.width, sklo.height)
        .endFill()
        .noLine();
}

// The tips of a forefinger and a thumb, holding the slide at (0, 0.5).
void kresliPrsty(Drawing& art) {
    const kit::Tone kuze = kit::tone(palette::skin);
    const auto prst = [&](double y, stage::Colour barva, stage::Colour nehet) {
        art.line(0.2, kuze.edge).fill(barva);
        art.moveTo(-90, y - 62).curveTo(-30, y - 14, 0, y - 4.5);
        art.cubicTo(5.5, y - 2, 5, y + 4.5, -1, y + 4.8);
        art.curveTo(-34, y + 2, -100, y - 40).endFill();
        art.line(0.15, kuze.edge)
            .fill(nehet)
            .moveTo(-9, y - 6.2)
            .curveTo(-2, y - 4.4, 2.6, y - 1.6);
        art.curveTo(1, y - 0.2, -1.5, y - 0.6).curveTo(-7, y - 2.2, -9, y - 6.2).endFill().noLine();
    };
    prst(-3.2, kuze.lit, 0xF8DDD0);
}

}  // namespace

MCruka_41::MCruka_41(Item& MCsklicko, std::function<void()> hotovo) : Film(30, {}, false) {
    constexpr int polozeno = 18;  // the picture in which the slide lies
    constexpr int konec = 30;     // and that in which the hand is gone
    draw([](Drawing& d, int obrazek) {
        if (obrazek < konec) kresliPrsty(d);
    });
    pose([this, &MCsklicko](int obrazek) {
        const double zbyva = std::max(0.0, 1 - (obrazek - 2.0) / (polozeno - 2));
        const double chybi = 88 * zbyva * zbyva;  // it slows down
        const double pryc = stage::smooth(obrazek, polozeno + 2, konec);
        MCsklicko.visible = obrazek > 1;
        MCsklicko.x = -chybi;
        moveTo(-1 - chybi - 60 * pryc, -30 * pryc);
    });
    rule(konec, [this, hotovo = std::move(hotovo)] {
        stop();
        hotovo();
    });
}

MCmravenec_11::MCmravenec_11(std::function<void()> hotovo)
    : Film(45, {}, false), MCruka(add<MCruka_41>("MCruka", MCsklicko, [this] { play(); })) {
    kresliSklicko(MCsklicko.art);
    mravenec.setScale(1.4);
    kresliZadek(MCzadek.art);
    kresliHlavu(MChlava.art);
    kresliTelo(MCtelo.art);
    pose([this](int obrazek) { jdi(obrazek); });
    rule(45, [this, hotovo = std::move(hotovo)] {
        stop();
        hotovo();
    });
}

// A leg from the body to the foot at `kam`, hinged at its upper end.
Item& MCmravenec_11::noha(const char* name, double x, double kam, bool vzdalena) {
    Item& nova = mravenec.add(name);
    const double koren = -2.6, koleno = -4.6 + 0.12 * std::abs(kam);
    nova.moveTo(x, koren);
    nova.art.line(vzdalena ? 2.2 * cara : 3 * cara, vzdalena ? 0x6B4236 : okraj);
    nova.art.polyline({{0, 0},
                       {0.55 * (kam - x), koleno - koren},
                       {0.85 * (kam - x), -0.5 - koren},
                       {kam - x, -koren}});
    nova.art.noLine();
    return nova;
}

void MCmravenec_11::jdi(int obrazek) {
    constexpr int stoji = 39;
    constexpr double odkud = 52;  // mm: out of sight
    const double cesta = stage::share(obrazek, 2, stoji);
    mravenec.visible = obrazek > 1;
    mravenec.x = odkud * (1 - cesta);
    // It climbs from the stage onto the slide.
    mravenec.y = tloustkaSklicka * stage::share(mravenec.x, pulSklicka, pulSklicka + 6);
    // Three legs stand while three go on.
    const double krok = cesta < 1 ? std::sin(obrazek * 1.3) : 0;
    for (Item* noha : {&MCnohaL1, &MCnohaR1, &MCnohaL7}) noha->rotation = 13 * krok;
    for (Item* noha : {&MCnohaR, &MCnohaL4, &MCnohaR5}) noha->rotation = -13 * krok;
    MCzadek.rotation = 2.5 * krok;
    MChlava.rotation = cesta < 1 ? 0 : 3 * std::sin(obrazek * 1.1);  // it looks about
}

}  // namespace opt_mikroskop
