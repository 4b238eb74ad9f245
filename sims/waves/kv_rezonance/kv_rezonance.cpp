#include "sims/waves/kv_rezonance/kv_rezonance.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kv_rezonance {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double f = 440;  // Hz
constexpr double vrch = 159,
                 nadoba1Y = 288;  // y of the reservoir's bottom: highest, and at the start
constexpr double stred = nadoba1Y - (nadoba1Y - vrch) / 2;
constexpr double sirka = 60;     // px: of the tube and of the reservoir
constexpr double usti = 40;      // y of the tube's mouth
constexpr double sloupec = 129;  // px: the air column at the start, three quarters of a wavelength
constexpr double voda1H = nadoba1Y - usti - sloupec, voda2H = 81;  // px: heights of the water
constexpr double dnoTrubice = usti + sloupec + voda2H;
constexpr double ohybY = 346;  // y at which the hose's bend begins
constexpr double hadice1H = ohybY - nadoba1Y, hadice2H = ohybY - dnoTrubice;
constexpr stage::Colour guma = 0xC9743C, voda = 0x6DB7E3;

std::vector<float> ladicka() {  // a second of the fork's tone
    std::vector<float> tone(std::size_t(stage::soundRate));
    for (std::size_t i = 0; i < tone.size(); ++i) {
        const double a = 2 * stage::pi * f * double(i) / stage::soundRate;
        tone[i] = float(0.5 * std::sin(a) + 0.04 * std::sin(3 * a));
    }
    return tone;
}

void kresliSklo(stage::Drawing& art, double vyska) {
    art.line(2.5, 0x7FA6BD)
        .moveTo(0, 0)
        .lineTo(0, vyska - 6)
        .curveTo(0, vyska, 6, vyska)
        .lineTo(sirka - 6, vyska)
        .curveTo(sirka, vyska, sirka, vyska - 6)
        .lineTo(sirka, 0)
        .noLine();
}

}  // namespace

Rezonance::Rezonance(const Rozvrzeni& kde) : Module(kde.velikost), zvuk("A440", ladicka()) {
    kresliPozadi();
    MCnadoba2.moveTo(kde.trubice, usti);
    okno.clip = stage::Rect{kde.trubice, usti, sirka, dnoTrubice - usti};
    MCvoda2.y = sloupec + voda2H;
    MCvoda2.art.fill(voda, 0.85).rect(0, -voda2H, sirka, voda2H).endFill();
    kresliSklo(MCnadoba2.art, sloupec + voda2H);

    MCnadoba1.moveTo(kde.nadoba, nadoba1Y);
    MCvoda1.art.fill(voda, 0.85).rect(0, -voda1H, sirka, voda1H).endFill();
    stage::Drawing sklo;
    kresliSklo(sklo, voda1H + 10);
    MCnadoba1.art.fill(0xFFFFFF, 0.3)
        .rect(0, -voda1H - 10, sirka, voda1H + 10)
        .endFill()
        .add(sklo, stage::at(0, -voda1H - 10));
    // It can be pulled up and down.
    MCnadoba1.art.fill(palette::accent)
        .polygon({{sirka + 9, -74}, {sirka + 19, -74}, {sirka + 14, -84}})
        .polygon({{sirka + 9, -50}, {sirka + 19, -50}, {sirka + 14, -40}})
        .endFill();

    // The hose hangs from both: its ends are stretched, its bend goes up and down.
    const double x1 = kde.nadoba + sirka / 2, x2 = kde.trubice + sirka / 2;
    MChadice1.moveTo(x1, ohybY);
    MChadice2.moveTo(x2, dnoTrubice);
    MCohyb.moveTo(x2, ohybY);
    MChadice1.art.fill(guma).rect(-5, -hadice1H, 10, hadice1H).endFill();
    MChadice2.art.fill(guma).rect(-5, 0, 10, hadice2H).endFill();
    MCohyb.art.line({.width = 10, .colour = guma, .cap = stage::Cap::flat})
        .moveTo(0, -0.5)
        .cubicTo(0, 30, 20, 34, 40, 34)
        .lineTo(x1 - x2 - 40, 34)
        .cubicTo(x1 - x2 - 20, 34, x1 - x2, 30, x1 - x2, -0.5)
        .noLine();

    postavMolekuly();
    okno.raise(MCcara1);
    postavPopisky(kde);

    Item& MCladicka = add("MCladicka");
    MCladicka.moveTo(kde.trubice + sirka / 2, usti - 18);
    MCladicka.art.line({.width = 5, .colour = 0x55616E, .cap = stage::Cap::flat})
        .moveTo(26, -7)
        .lineTo(-40, -7)
        .cubicTo(-54, -7, -54, 7, -40, 7)
        .lineTo(26, 7)
        .moveTo(-50, 0)
        .lineTo(-84, 0)
        .line(1.25, 0xE3EAF0)
        .moveTo(25, -8)
        .lineTo(-40, -8)
        .moveTo(25, 6)
        .lineTo(-40, 6)
        .noLine();

    MCnadoba1.handCursor = true;
    MCnadoba1.onPress = [this](auto&) {
        MCnadoba1.startDrag(stage::Rect{MCnadoba1.x, vrch, 0, nadoba1Y - vrch});
        kreslit = true;
    };
    MCnadoba1.onRelease = [this](auto&) {
        MCnadoba1.stopDrag();
        kreslit = false;
        kresleni();
    };
    MCnadoba1.onMove = [this](auto&) { myChannel.setVolume(hlasitost); };
    kresleni();
    myChannel = zvuk.play(hlasitost, 999);
    akceKresleni.start();
}

void Rezonance::kresliPozadi() {
    art.fill(stage::Gradient{.stops = {{0, 0xE9F1F7}, {1, 0xFFFFFF}},
                             .box = {0, 0, size.width, size.height},
                             .turn = 90})
        .rect(0, 0, size.width, size.height)
        .endFill();
}

// The air in the tube: each layer swings about its place, most at the mouth, not at all at the
// water.
void Rezonance::postavMolekuly() {
    constexpr int snimku = 24, vrstev = 26;
    constexpr double rozkmity[] = {9, 4, 0.8};  // px
    constexpr const char* jmena[] = {"MCmolekuly", "MCmolekuly2", "MCmolekuly3"};
    const double x = MCnadoba2.x;
    for (std::size_t i = 0; i < molekuly.size(); ++i) {
        molekuly[i] = &okno.add<Film>(
            jmena[i], snimku, [x, rozkmit = rozkmity[i]](stage::Drawing& d, int snimek) {
                const double t = std::sin(2 * stage::pi * snimek / snimku);
                d.fill(0x5C7C99, 0.75);
                for (int vrstva = 0; vrstva < vrstev; ++vrstva) {
                    const double y = (vrstva + 0.5) * sloupec / vrstev;
                    for (int n = 0; n < 7; ++n)
                        d.circle(x + 7 + 7.7 * n + (vrstva % 2 ? 2 : -2),
                                 usti + y + rozkmit * t * std::cos(y * 1.5 * stage::pi / sloupec),
                                 1.5);
                }
                d.endFill();
            });
    }
}

void Rezonance::postavPopisky(const Rozvrzeni& kde) {
    const auto popis = [&](Item& popisek, double delka, const char* vzorec) {
        popisek.moveTo(MCnadoba2.x - 16, usti);
        kit::arrow(popisek.art, {0, delka / 2}, {0, 0}, palette::ink, 1.5);
        kit::arrow(popisek.art, {0, delka / 2}, {0, delka}, palette::ink, 1.5);
        popisek.art.line(1, palette::softInk)
            .moveTo(-6, 0)
            .lineTo(14, 0)
            .moveTo(-6, delka)
            .lineTo(14, delka)
            .noLine();
        popisek.art.add(stage::formula(vzorec, 20, palette::ink),
                        stage::at(kde.popisek.x - popisek.x, kde.popisek.y - popisek.y));
    };
    popis(MCL1, sloupec / 3, "l = {lambda}/{4}");
    popis(MCL2, sloupec, "l = {3 lambda}/{4}");
}

void Rezonance::kresleni() {
    const double d = nadoba1Y - MCnadoba1.y;  // how far it is lifted
    MChadice1.setHeight(hadice1H + d / 2);
    MChadice1.y = ohybY - d / 2;
    MChadice2.setHeight(hadice2H - d / 2);
    MCohyb.y = ohybY - d / 2;
    MCvoda2.setHeight(voda2H + 2 * d / 3);
    MCvoda1.setHeight(voda1H - d / 3);
    MCcara1.y = -2 * d / 3;
    const double h = 10 * std::abs(MCnadoba1.y - stred) / (nadoba1Y - stred);
    hlasitost = std::min(0.000454055 * (std::exp(h) + std::exp(1)) / 10, 1.0);
    const std::size_t trida = hlasitost < 0.4 ? 2 : hlasitost < 0.87 ? 1 : 0;
    for (std::size_t i = 0; i < molekuly.size(); ++i) {
        molekuly[i]->visible = i == trida;
        molekuly[i]->y = MCcara1.y;
    }
    MCL2.visible = trida == 0 && MCnadoba1.y > stred;
    MCL1.visible = trida == 0 && !MCL2.visible;
    constexpr stage::Colour barvy[] = {0x0000FF, 0x6565FF, 0xE0E0FF};
    sinus(barvy[trida]);
}

// The outline of the standing wave: open at the mouth, closed at the water.
void Rezonance::sinus(stage::Colour barva) {
    const double xc = MCnadoba2.x - 1 + sirka / 2, a = (sirka - 4) / 2;
    MCcara1.pen.clear();
    MCcara1.pen.line(1.5, barva);
    for (double strana : {a, -a}) {
        std::vector<stage::Point> krivka;
        for (int i = 0; i < sloupec; ++i)
            krivka.push_back(
                {xc + strana * std::cos(i * 1.5 * stage::pi / sloupec), MCnadoba2.y + i});
        MCcara1.pen.polyline(krivka);
    }
}

const stage::Registration here = stage::simulation<Rezonance>("kv_rezonance");

}  // namespace kv_rezonance
