// St. Elmo's fire: before a storm the masts of a ship end in flames of a quiet discharge.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_elias {
namespace {

using stage::Item;
namespace palette = stage::palette;

// Ten strands from its foot to its tip, new in every frame.
struct Ohen : Item {
    explicit Ohen(double vyska);
    void akceKresleni();

    Item &MCstart = add("MCstart"), &MCcil = add("MCcil");  // its foot, its tip
    stage::EveryFrame kazdySnimek{*this, [this] { akceKresleni(); }};
};

Ohen::Ohen(double vyska) {
    MCcil.y = -vyska;
    MCcil.visible = false;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0x9CC8FF, 0.5}, {1, 0x6FA8FF, 0}},
                             .box = {-vyska, -1.4 * vyska, 2 * vyska, 2 * vyska}})
        .rect(-vyska, -1.4 * vyska, 2 * vyska, 2 * vyska)
        .endFill();
    kazdySnimek.start();
}

void Ohen::akceKresleni() {
    constexpr double tloustka = 0.4, krok = 3, rozsireni = 0.8;  // px
    const double d = MCcil.y - MCstart.y;
    stage::Drawing& pen = MCstart.pen;
    pen.clear();
    pen.moveTo(0, 0);
    for (int pramen = 0; pramen < 10; ++pramen) {
        double j = 0.1;
        for (double i = 0; i > d + 5 - 10 * stage::random(); i -= krok) {
            pen.line(tloustka, stage::random() > 0.5 ? 0xFFFFFF : 0x69A8EF);
            j += rozsireni;
            pen.lineTo(j * stage::random() - j / 2, i);
        }
    }
    pen.noLine();
}

class Elias : public stage::Module {
public:
    Elias();

private:
    void kresliMore();
    void kresliLod();

    Item& lod = add("lod");
    Item& vlny = add("vlny");  // in front of her
};

constexpr struct {
    double x, vrchol, rahno;  // px: a mast, its top, half its lowest yard
} stozary[] = {{200, 92, 46}, {322, 56, 60}, {434, 104, 44}};
constexpr double paluba = 292;  // px

Elias::Elias() : Module({640, 400}) {
    kresliMore();
    kresliLod();
    int cislo = 0;
    const auto ohen = [&](double x, double y, double vyska) {
        lod.add<Ohen>("ohen" + std::to_string(++cislo), vyska).moveTo(x, y);
    };
    for (const auto& s : stozary) {
        ohen(s.x, s.vrchol, 40);
        for (const double strana : {-1.0, 1.0}) ohen(s.x + strana * s.rahno, s.vrchol + 96, 24);
    }
    ohen(546, 236, 30);
}

void Elias::kresliMore() {
    constexpr double daleko = 1000;  // px beyond the scene's edges
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x0D1524}, {1, 0x34465E}}, .box = {0, 0, 640, 320}, .turn = 90});
    backdrop.rect(-daleko, -daleko, 640 + 2 * daleko, 400 + daleko).endFill();
    for (int i = -5; i <= 9; ++i) {
        const double r = 100 + 18 * std::sin(i * 2.1);
        backdrop.fill(0x1A2536, 0.75)
            .ellipse(90 + 150 * i, 30 + 12 * std::sin(i * 1.7), r, r * 0.36);
        backdrop.endFill();
    }
    // The ship swims behind the second wave.
    for (int vlna = 0; vlna < 4; ++vlna) {
        stage::Drawing& d = vlna == 0 ? backdrop : vlny.art;
        const double y = vlna == 0 ? 322 : 312 + 20 * vlna;
        d.fill(stage::mix(0x2B4A66, 0x0E1B2A, vlna / 4.0)).moveTo(-daleko, 400 + daleko);
        for (double x = -daleko; x <= 640 + daleko; x += 8)
            d.lineTo(x, y + 5 * std::sin(x / (26.0 + 5 * vlna) + 2 * vlna));
        d.lineTo(640 + daleko, 400 + daleko).endFill();
    }
}

void Elias::kresliLod() {
    stage::Drawing& d = lod.art;
    const kit::Tone drevo = kit::tone(0x7A5534);
    // The bowsprit and the rigging, the masts with furled sails, the hull.
    d.line(6, drevo.shaded).moveTo(470, 284).lineTo(546, 238);
    d.line(0.75, 0xA9B7C6, 0.45);
    for (const auto& s : stozary)
        for (const double dx : {-64.0, -44.0, 44.0, 64.0})
            d.moveTo(s.x, s.vrchol + 20)
                .lineTo(std::clamp(s.x + dx, 150.0, 476.0), paluba + 8);  // behind the rail
    d.moveTo(stozary[2].x, stozary[2].vrchol + 8).lineTo(546, 238).noLine();
    for (const auto& s : stozary) {
        kit::plate(d, {s.x - 3.5, s.vrchol, 7, paluba - s.vrchol + 8}, 3, 0x8A6340);
        for (const auto& [dolu, cast] : {std::pair{44.0, 0.66}, {96.0, 1.0}}) {
            const double y = s.vrchol + dolu, w = s.rahno * cast;
            kit::plate(d, {s.x - w, y, 2 * w, 4.5}, 2, 0x8A6340);
            // The sail is rolled up along it, and tied.
            constexpr double mezera = 20, svitek = 10;  // px: from tie to tie, the roll's height
            kit::plate(d, {s.x - w + 4, y + 3.5, 2 * w - 8, svitek}, svitek / 2, 0xC9CED2);
            const int uvazu = int((2 * w - 16) / mezera);
            d.line(1.2, 0x5B4630);
            for (int i = 0; i <= uvazu; ++i) {
                const double x = s.x + mezera * (i - 0.5 * uvazu);
                d.moveTo(x, y + 1).lineTo(x, y + 3.5 + svitek);
            }
            d.noLine();
        }
    }
    d.line(kit::edge, drevo.edge)
        .fill(stage::Gradient{
            .stops = {{0, 0x8A6340}, {1, 0x3E2A1A}}, .box = {130, 270, 360, 74}, .turn = 90})
        .path(
            "M128 262L176 268V288C270 300 400 300 492 276C482 306 464 330 446 344H182C152 330 136 "
            "296 128 262Z")
        .endFill()
        .line(2, 0xD9A860, 0.8)
        .moveTo(140, 296)
        .curveTo(300, 326, 478, 304)
        .noLine();
    for (double x = 190; x < 440; x += 34) d.fill(0xFFD98A).rect(x, 318, 9, 7).endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Elias>("elplyn_elias");

}  // namespace elplyn_elias
