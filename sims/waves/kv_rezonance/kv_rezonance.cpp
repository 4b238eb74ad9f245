#include "sims/waves/kv_rezonance/kv_rezonance.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/vessel.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kv_rezonance {

using stage::Film;
using stage::Item;
namespace palette = stage::palette;

namespace {

constexpr double f = 440;         // Hz
constexpr double vrch = 159;      // y of the reservoir's bottom at its highest
constexpr double nadoba1Y = 288;  // and at the start
constexpr double stred = nadoba1Y - (nadoba1Y - vrch) / 2;
constexpr double usti = 40;      // y of the tube's mouth
constexpr double sloupec = 129;  // px: the air column at the start, three quarters of a wavelength
constexpr double voda1H = nadoba1Y - usti - sloupec, voda2H = 81;  // px: heights of the water
constexpr double dnoTrubice = usti + sloupec + voda2H;
constexpr double ohybY = 346;  // y at which the hose's bend begins
constexpr double hadice1H = ohybY - nadoba1Y, hadice2H = ohybY - dnoTrubice;
constexpr double lavice = 340;  // y of the bench
constexpr double pata = 391;    // y at which the stand is on it
constexpr double sklo = 4;      // px: the thickness of the glass
constexpr stage::Colour voda = 0x6DB7E3;

std::vector<float> ladicka() {  // a second of the fork's tone
    std::vector<float> tone(static_cast<std::size_t>(stage::soundRate));
    for (std::size_t i = 0; i < tone.size(); ++i) {
        const double a = 2 * stage::pi * f * double(i) / stage::soundRate;
        tone[i] = float(0.5 * std::sin(a) + 0.04 * std::sin(3 * a));
    }
    return tone;
}

}  // namespace

Rezonance::Rezonance(const Rozvrzeni& kde)
    : Module(kde.velikost), kde(kde), zvuk("A440", ladicka()) {
    kit::room(*this, lavice);
    postavStojan();
    const double sirka = kde.sirka, nadoba = kde.sirkaNadoby();
    MCnadoba2.moveTo(kde.trubice, usti);
    okno.clip = stage::Rect{kde.trubice, usti, sirka, dnoTrubice - usti};
    MCvoda2.y = sloupec + voda2H;
    MCvoda2.art.fill(voda, 0.85).rect(0, -voda2H, sirka, voda2H).endFill();
    kit::glassWall(MCnadoba2.art, kit::beaker({0, 0, sirka, sloupec + voda2H}), sklo);

    MCnadoba1.moveTo(kde.nadoba, nadoba1Y);
    MCvoda1.art.fill(voda, 0.85).rect(0, -voda1H, nadoba, voda1H).endFill();
    const double vyska = voda1H + 12;
    MCnadoba1.art.fill(0xFFFFFF, 0.25).rect(0, -vyska, nadoba, vyska).endFill();
    kit::glassWall(MCnadoba1.art, kit::beaker({0, -vyska, nadoba, vyska}), sklo);

    postavHadici();
    postavMolekuly();
    okno.raise(MCcara1);
    postavPopisky();
    postavLadicku();

    MCnadoba1.handCursor = true;
    MCnadoba1.onPress = [this](auto&) {
        MCnadoba1.startDrag(stage::Rect{MCnadoba1.x, vrch, 0, nadoba1Y - vrch});
    };
    MCnadoba1.onMove = [this](auto&) {
        if (!MCnadoba1.isDragged()) return;
        kresleni();
        myChannel.setVolume(hlasitost);
    };
    MCnadoba1.onRelease = [this](auto&) { MCnadoba1.stopDrag(); };
    kresleni();
    myChannel = zvuk.play(hlasitost, 999);
}

// One rod between the vessels holds both. The reservoir's clamp slides along it, always above the
// tube's.
void Rezonance::postavStojan() {
    const double tyc = (kde.trubice + kde.sirka + kde.nadoba) / 2, drzak = usti + 172;
    kit::shadow(*this, {tyc, pata}, 104);
    stage::Drawing& art = stojan.art;
    for (Item* cast : {&stojan, &podstavec})
        kit::plate(cast->art, {tyc - 3.5, 48, 7, pata - 56}, 3, palette::steel);
    podstavec.clip = stage::Rect{tyc - 60, lavice, 120, 60};
    kit::plate(podstavec.art, {tyc - 52, pata - 9, 104, 10}, 3, palette::rubber);
    const auto svorka = [tyc](stage::Drawing& art, double x, double y) {
        kit::plate(art, {std::min(x, tyc), y - 3.5, std::abs(tyc - x), 7}, 2, palette::steel);
        kit::plate(art, {tyc - 8, y - 9, 16, 18}, 4, palette::brass);
    };
    svorka(art, kde.trubice + kde.sirka + sklo, drzak);
    kit::plate(art, {kde.trubice - sklo - 2, drzak - 6, kde.sirka + 2 * sklo + 4, 12}, 3,
               palette::steel);
    stage::Drawing posuvna;
    svorka(posuvna, kde.nadoba - sklo, 0);
    kit::plate(posuvna, {kde.nadoba - sklo - 2, -6, kde.sirkaNadoby() + 2 * sklo + 4, 12}, 3,
               palette::steel);
    MCnadoba1.art.add(posuvna, stage::at(-kde.nadoba, -97));

    // It can be pulled up and down.
    const double kraj = kde.velikost.width - kde.nadoba - 15;  // px: so far the handle is whole
    kit::handle(MCnadoba1.art, kit::Ways::upright,
                {.middle = {std::min(kde.sirkaNadoby() + sklo + 18, kraj), -62}});
}

// The hose hangs from both, and the water is seen in it: its ends are stretched, its bend goes up
// and down.
void Rezonance::postavHadici() {
    const double x1 = kde.nadoba + kde.sirkaNadoby() / 2, x2 = kde.trubice + kde.sirka / 2;
    MChadice1.moveTo(x1, ohybY);
    MChadice2.moveTo(x2, dnoTrubice);
    MCohyb.moveTo(x2, ohybY);
    const struct {
        double sirka;
        stage::Colour barva;
    } tahy[] = {{11, 0x5E93AE}, {9.5, 0xF1F8FC}, {7, voda}, {1.5, 0xB9DDF3}};  // from outside
    for (const auto& [sirka, barva] : tahy) {
        MChadice1.art.fill(barva).rect(-sirka / 2, -hadice1H, sirka, hadice1H).endFill();
        MChadice2.art.fill(barva).rect(-sirka / 2, 0, sirka, hadice2H).endFill();
        MCohyb.art.line({.width = sirka, .colour = barva, .cap = stage::Cap::flat})
            .moveTo(0, -0.5)
            .cubicTo(0, 30, 20, 34, 40, 34)
            .lineTo(x1 - x2 - 40, 34)
            .cubicTo(x1 - x2 - 20, 34, x1 - x2, 30, x1 - x2, -0.5)
            .noLine();
    }
}

// The air in the tube: each layer swings about its place, most at the mouth, not at all at the
// water. Where layers come together the air is dense, and darker.
void Rezonance::postavMolekuly() {
    constexpr int snimku = 24, vrstev = 43, nadUstim = 6;  // layers that swing in from outside
    constexpr double rozkmity[] = {15, 6, 1};              // px
    constexpr const char* jmena[] = {"MCmolekuly", "MCmolekuly2", "MCmolekuly3"};
    const double x = MCnadoba2.x, sirka = kde.sirka;
    for (std::size_t i = 0; i < molekuly.size(); ++i) {
        const auto obraz = [x, sirka, rozkmit = rozkmity[i]](stage::Drawing& d, int snimek) {
            const double t = rozkmit * std::sin(2 * stage::pi * snimek / snimku);  // px
            const double k = 1.5 * stage::pi / sloupec;  // three quarters of a wave
            const auto kam = [&](double y) {
                return usti + y + t * std::cos(k * std::max(y, 0.0));
            };
            const double vrstva = sloupec / vrstev;
            for (int n = -nadUstim; n < vrstev; ++n) {
                const double od = kam(n * vrstva), po = kam((n + 1) * vrstva);
                const double hustota = vrstva / (po - od);
                d.fill(0x3F7FC4, std::clamp(0.42 * (hustota - 0.75), 0.0, 0.6));
                d.rect(x, od, sirka, po - od + 0.3).endFill();
            }
            constexpr double rozestup = 8;  // px between molecules in a layer
            const int rada = int(sirka / rozestup);
            d.fill(0x27486B, 0.85);
            for (int n = -nadUstim; n < vrstev; ++n) {
                const double y = kam((n + 0.5) * vrstva);
                const double posun = std::fmod((n + nadUstim) * 4.9, rozestup);
                for (int m = 0; m < rada; ++m) d.circle(x + 2 + posun + rozestup * m, y, 1.1);
            }
            d.endFill();
        };
        molekuly[i] = &okno.add<Film>(jmena[i], snimku, obraz);
        molekuly[i]->goTo(7);  // with the dense place at the node
    }
}

void Rezonance::postavPopisky() {
    const auto popis = [&](Item& popisek, double delka, const char* vzorec) {
        popisek.moveTo(MCnadoba2.x - 18, usti);
        kit::doubleArrow(popisek.art, {0, 0}, {0, delka}, palette::ink, 1.5);
        popisek.art.line(1, palette::softInk);
        for (const double y : {0.0, delka}) popisek.art.moveTo(-6, y).lineTo(12, y);
        popisek.art.noLine();
        popisek.art.add(stage::formula(vzorec, 20, palette::ink),
                        stage::at(kde.popisek.x - popisek.x, kde.popisek.y - popisek.y));
    };
    popis(MCL1, sloupec / 3, "l = {lambda}/{4}");
    popis(MCL2, sloupec, "l = {3 lambda}/{4}");
}

// An arm from beyond the screen's edge holds the fork over the mouth, where the sound comes out.
void Rezonance::postavLadicku() {
    Item& MCladicka = add("MCladicka");
    const stage::Point stred{kde.trubice + kde.sirka / 2, usti - 19};
    MCladicka.moveTo(stred);
    // Near the edge the stem is shorter, so that the whole hand is seen, and its sleeve.
    const double dlan = std::min(82.0, stred.x - 35);  // px: from the fork to the hand
    const kit::Tone ocel = kit::tone(palette::steel);
    const struct {
        double sirka;
        stage::Colour barva;
        const char* konec;  // of the prongs: the outline goes round them
    } tahy[] = {{6, ocel.edge, "31"}, {4, ocel.lit, "30"}, {1.2, ocel.shine, "29"}};
    for (const auto& [sirka, barva, konec] : tahy) {
        MCladicka.art.line({.width = sirka, .colour = barva, .cap = stage::Cap::flat});
        const std::string hroty = konec;
        MCladicka.art.path("M" + hroty + "-7H-38C-53-7-53 7-38 7H" + hroty);
        MCladicka.art.moveTo(-49, 0).lineTo(-dlan - 10, 0);
    }
    MCladicka.art.noLine();
    stage::Drawing ruka;
    const kit::Tone rukav = kit::tone(palette::accent);
    ruka.line(kit::edge, rukav.edge).fill(rukav.lit);
    ruka.polygon({{38, -10}, {640, -40}, {640, 50}, {38, 10}}).endFill().noLine();
    kit::hand(ruka, 44);
    MCladicka.art.add(ruka, {-1, 0, 0, 1, -dlan, 0});

    // Around the mouth that it comes from.
    ozvena.moveTo(stred.x, usti);
    for (int i = 0; i < 3; ++i)
        ozvena.art.line(3 - 0.5 * i, palette::accent)
            .arc(0, 0, kde.sirka / 2 + 12 + 10 * i, -27, -3);
    ozvena.art.noLine();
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
    ozvena.alpha = hlasitost;
    const std::size_t trida = hlasitost < 0.4 ? 2 : hlasitost < 0.87 ? 1 : 0;
    for (std::size_t i = 0; i < molekuly.size(); ++i) {
        molekuly[i]->visible = i == trida;
        i == trida ? molekuly[i]->play() : molekuly[i]->stop();
        molekuly[i]->y = MCcara1.y;
    }
    MCL2.visible = trida == 0 && MCnadoba1.y > stred;
    MCL1.visible = trida == 0 && !MCL2.visible;
    constexpr stage::Colour barvy[] = {0x0000FF, 0x6565FF, 0xE0E0FF};
    sinus(barvy[trida]);
}

// The outline of the standing wave: open at the mouth, closed at the water.
void Rezonance::sinus(stage::Colour barva) {
    const double xc = MCnadoba2.x - 1 + kde.sirka / 2, a = (kde.sirka - 4) / 2;
    MCcara1.pen.clear();
    MCcara1.pen.line(2, barva);
    for (double strana : {a, -a}) {
        std::vector<stage::Point> krivka;
        for (int i = 0; i <= sloupec; ++i)
            krivka.push_back(
                {xc + strana * std::cos(i * 1.5 * stage::pi / sloupec), MCnadoba2.y + i});
        MCcara1.pen.polyline(krivka);
    }
}

const stage::Registration here = stage::simulation<Rezonance>("kv_rezonance");

}  // namespace kv_rezonance
