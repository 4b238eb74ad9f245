#include "sims/electricity/elkap_rozkladne/voltameter.h"

#include <cmath>

#include "common/art.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace elkap_rozkladne {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double startVodaL = 118, startVodaR = 118, startVodaC = 71;  // px
constexpr double startNALEVKA = 107;  // px of the middle column: the water comes to the bulb
constexpr double plnaVodaC = 115;     // px: as far as the bulb's lowest place
constexpr double prumer = 10;         // px: the tubes inside
constexpr double spojka = -46;        // the level tube that joins them
constexpr stage::Colour voda = 0x0099FF, hladina = 0x4FB8FF, sklo = 0x7FA6BD;
constexpr stage::Colour kyslik = 0xE2483F, vodik = 0x6E7C8A;  // as the reactions show them
constexpr double svetlo = 0.4;  // white over the water, so that what is in it can be seen

constexpr double vrchTrubice = pata - startVodaL - 3;
constexpr double stredNalevky = pataUprostred - plnaVodaC - polomerNalevky;

// A wooden foot with a rod that holds the tubes.
void kresliStojan(Drawing& art) {
    kit::plate(art, {14, -172, 5, 168}, 2, palette::steel);
    kit::plate(art, {-56, -7, 112, 7}, 2.5, palette::wood);
    for (const double y : {-70.0, -140.0})
        kit::plate(art, {-roztec - 8, y, 2 * roztec + 16, 4}, 2, 0x6E7C8A);
}

// An electrode of platinum on its wire, which a stopper holds.
void kresliElektrodu(Drawing& art, double x, stage::Colour pol) {
    art.line(1.6, pol).moveTo(x, svorka).lineTo(x, pata).noLine();
    kit::plate(art, {x - 2, elektroda, 4, pata - elektroda - 2}, 1, 0xC3CBD3);
}

void kresliZatku(Drawing& art, double x) {
    art.line(0.75, 0x7A2F26)
        .fill(0xB5493C)
        .polygon({{x - 7, pata + 1}, {x + 7, pata + 1}, {x + 5, pata + 10}, {x - 5, pata + 10}});
    art.endFill().noLine();
}

// A tap closes an outer tube above.
void kresliKohout(Drawing& art, double x) {
    const double y = vrchTrubice;
    art.line(1, sklo).fill(palette::glass, 0.8);
    art.path("M-7 1C-7-4-2-4-2-7V-16H2V-7C2-4 7-4 7 1Z", x, y).endFill();
    art.fill(0xDDEBF3).circle(x, y - 10, 4).endFill().noLine();
    kit::plate(art, {x - 9, y - 11.5, 18, 3}, 1.5, 0x4E86B8);
}

// A scale whose long marks stand 20 px apart; below the same mark lies the same volume of gas.
void kresliStupnici(Drawing& art, double x) {
    for (int i = 0; i <= 16; ++i) {
        const double y = pata - startVodaL + 5 * i;
        const double delka = i % 4 ? 3 : 6;
        art.line(i % 4 ? 0.6 : 0.9, palette::ink)
            .moveTo(x + 8, y)
            .lineTo(x + 8 + delka, y)
            .noLine();
    }
}

void kresliSklo(Drawing& art) {
    constexpr double r = prumer / 2;
    art.line(1.2, sklo);
    for (const double x : {-roztec, roztec}) {
        const double vnejsi = x < 0 ? x - r : x + r, vnitrni = x < 0 ? x + r : x - r;
        art.moveTo(vnejsi, vrchTrubice).lineTo(vnejsi, pata + 1);
        art.moveTo(vnitrni, vrchTrubice).lineTo(vnitrni, spojka - 4);
        art.moveTo(vnitrni, spojka + 4).lineTo(vnitrni, pata + 1);
        art.moveTo(vnitrni, spojka + 4).lineTo(0, spojka + 4);
        art.moveTo(vnitrni, spojka - 4).lineTo(x < 0 ? -r : r, spojka - 4);
        art.lineTo(x < 0 ? -r : r, stredNalevky + polomerNalevky);
    }
    art.noLine();
    art.line(1.2, sklo).circle(0, stredNalevky, polomerNalevky + 0.6).noLine();
    const double hrdlo = stredNalevky - polomerNalevky;
    art.line(1.2, sklo)
        .fill(palette::glass, 0.6)
        .path("M-6 1V-7C-6-9-8-9-8-11H8C8-9 6-9 6-7V1Z", 0, hrdlo);
    art.endFill().noLine();
    art.line(2, 0xFFFFFF, 0.75).arc(0, stredNalevky, polomerNalevky - 5, 190, 250);
    for (const double x : {-roztec, roztec})
        art.moveTo(x - 3, vrchTrubice + 6).lineTo(x - 3, spojka - 8);
    art.noLine();
}

}  // namespace

Hladiny hladiny(double NABOJ) {
    const double NABOJnalevka = (startNALEVKA - startVodaC) / 3;
    Hladiny h{startVodaL - NABOJ / 2, startVodaR - NABOJ, startVodaC + 3 * NABOJ, false, 90};
    if (startVodaC + 2 * (NABOJ + NABOJ / 2) < startNALEVKA) return h;
    h.vNalevce = true;
    h.uprostred = plnaVodaC;
    h.uhel = std::floor(80 - 8 * std::sqrt(NABOJ - NABOJnalevka));
    return h;
}

// --- The tubes with what is in them

Hoffman::Hoffman() {
    constexpr double r = prumer / 2;
    kresliStojan(art);
    for (const auto& [barva, sytost] : {std::pair{voda, 1.0}, {stage::Colour(0xFFFFFF), svetlo}}) {
        art.fill(barva, sytost).rect(-roztec, spojka - 4, 2 * roztec, 8);  // what is always full
        art.rect(-r, pataUprostred - 1, prumer, spojka - 4 - pataUprostred + 1).endFill();
    }
    // The gas above the water: oxygen reddish, hydrogen grey, like their atoms.
    for (const auto& [x, barva] : {std::pair{-roztec, kyslik}, {roztec, vodik}})
        plyny.art.fill(barva, 0.32).rect(x - r, vrchTrubice, prumer, startVodaL).endFill();

    kresliElektrodu(elektrody.art, -roztec, palette::halt);
    kresliElektrodu(elektrody.art, roztec, palette::ink);
    MCpaprsek.moveTo(0, pataUprostred - plnaVodaC);
    MCbublinyL.moveTo(-roztec, elektroda);
    MCbublinyR.moveTo(roztec, elektroda);

    // What gathers above, and the poles below.
    const auto napis = [this](const char* zapis, double x, double y, stage::Colour barva) {
        const double sirka = stage::formulaWidth(zapis, 14);
        art.add(stage::formula(zapis, 14, barva), stage::at(x - sirka / 2, y));
    };
    napis("[O_2]", -roztec - 18, pata - startVodaL - 4, palette::ink);
    napis("[H_2]", roztec + 25, pata - startVodaR - 4, palette::ink);
    napis("[+]", -roztec - 14, pata, palette::halt);
    napis("[-]", roztec + 14, pata, palette::ink);

    kresliSklo(sklo.art);
    for (const double x : {-roztec, roztec}) {
        kresliZatku(sklo.art, x);
        kresliKohout(sklo.art, x);
        kresliStupnici(sklo.art, x);
    }
}

Hoffman::Sloupec Hoffman::sloupec(const char* jmenoVody, const char* jmenoHladiny, double x,
                                  double pata) {
    Item& sloupecVody = add(jmenoVody);
    sloupecVody.moveTo(x, pata);
    sloupecVody.art.fill(voda).rect(-prumer / 2, -100, prumer, 100).endFill();
    sloupecVody.art.fill(0xFFFFFF, svetlo).rect(-prumer / 2, -100, prumer, 100).endFill();
    Item& jehoHladina = add(jmenoHladiny);
    jehoHladina.x = x;
    jehoHladina.art.fill(hladina).ellipse(0, 0, prumer / 2, 1.2).endFill();
    return {sloupecVody, jehoHladina};
}

void Hoffman::Sloupec::ukaz(double vyska) const {
    voda.setHeight(vyska);
    hladina.y = voda.y - vyska;
}

double Hoffman::Sloupec::odElektrody() const {
    constexpr double podHladinou = 3;  // px
    return elektroda - (hladina.y - hladina.height() + podHladinou);
}

void Hoffman::ukaz(const Hladiny& h) {
    plyny.visible = h.vpravo < startVodaR;
    L.ukaz(h.vlevo);
    R.ukaz(h.vpravo);
    C.ukaz(h.uprostred);
    C.hladina.visible = !h.vNalevce;
    MCnalevka.visible = h.vNalevce;
    if (h.vNalevce) nalevame(h.uhel);
}

// The part of the bulb below a level line, and its surface.
void Hoffman::nalevame(double uhel) {
    const auto naKruhu = [](double stupne) {
        const double a = stage::radians(stupne);
        return stage::Point{polomerNalevky * std::cos(a),
                            polomerNalevky * std::sin(a) - polomerNalevky};
    };
    std::vector<stage::Point> obrys;
    for (double a = uhel; a <= 180 - uhel; ++a) obrys.push_back(naKruhu(a));
    Drawing& paprsek = MCpaprsek.pen;
    paprsek.clear();
    paprsek.fill(voda).polygon(obrys).endFill();
    paprsek.fill(0xFFFFFF, svetlo).polygon(obrys).endFill();
    const stage::Point kraj = naKruhu(uhel);
    paprsek.fill(hladina).ellipse(0, kraj.y, kraj.x, kraj.x / 5).endFill();
}

}  // namespace elkap_rozkladne
