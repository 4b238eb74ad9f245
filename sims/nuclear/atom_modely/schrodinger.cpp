#include <cmath>

#include "sims/nuclear/atom_modely/models.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace atom_modely {

namespace palette = stage::palette;

namespace {

constexpr stage::Colour kladna = 0xFF9A5A, zaporna = 0x5AA8FF;  // the wave's two signs

enum Podslupka { s1, s2, p2, s3 };

// A cloud that is thickest at parts of its radius.
void mrak(stage::Drawing& art, double polomer, std::vector<stage::Stop> hustota) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = std::move(hustota),
                             .box = {-polomer, -polomer, 2 * polomer, 2 * polomer}});
    art.circle(0, 0, polomer).endFill();
}

void kulovy(stage::Drawing& art, int n) {
    if (n == 1) mrak(art, 46, {{0, 0xFFF2C8, 0.95}, {0.5, 0xFFD34D, 0.7}, {1, 0xFFD34D, 0}});
    if (n == 2)
        mrak(art, 112,
             {{0, zaporna, 0.5},
              {0.2, zaporna, 0.15},
              {0.4, kladna, 0},
              {0.68, kladna, 0.55},
              {1, kladna, 0}});
    if (n == 3)
        mrak(art, 190,
             {{0, kladna, 0.4},
              {0.15, kladna, 0},
              {0.35, zaporna, 0.25},
              {0.5, zaporna, 0},
              {0.78, 0xB48CFF, 0.55},
              {1, 0xB48CFF, 0}});
}

// Two lobes along an axis, of opposite signs.
void dvojity(stage::Drawing& art, double stupne, double delka, double sirka) {
    const double a = stage::radians(stupne);
    for (const double strana : {1.0, -1.0}) {
        const stage::Colour barva = strana > 0 ? kladna : zaporna;
        stage::Drawing lalok;
        lalok.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                   .stops = {{0, stage::mix(barva, 0xFFFFFF, 0.35), 0.85},
                                             {0.6, barva, 0.6},
                                             {1, barva, 0.05}},
                                   .box = {-delka / 2, -sirka, delka, 2 * sirka}});
        lalok.ellipse(0, 0, delka / 2, sirka).endFill();
        art.add(lalok, stage::turnedAt(stage::polar(strana * delka / 2, a), a));
    }
}

void obrazek(stage::Drawing& art, Podslupka p) {
    if (p == p2) return dvojity(art, -35, 150, 42);
    kulovy(art, p == s1 ? 1 : p == s2 ? 2 : 3);
}

}  // namespace

Schrodinger::Schrodinger(stage::Item& scena) {
    const auto pridej = [&](const char* jmeno) -> stage::Drawing& {
        stage::Item& item = scena.add(jmeno);
        item.finger = stage::Finger::through;
        item.moveTo(stred);
        obrazky.push_back(&item);
        return item.art;
    };
    kulovy(pridej("MC1s"), 1);
    kulovy(pridej("MC2s"), 2);
    dvojity(pridej("MC2px"), 0, 150, 42);
    dvojity(pridej("MC2py"), 90, 150, 42);
    dvojity(pridej("MC2pz"), -45, 120, 38);
    kulovy(pridej("MC3s"), 3);

    const struct {
        const char *jmeno, *napis;
        Podslupka podslupka;
        double zmenseni;
    } radky[] = {{"MCorbital1s", "1s", s1, 0.3},
                 {"MCorbital2s", "2s", s2, 0.15},
                 {"MCorbital2p", "2p", p2, 0.11},
                 {"MCorbital3s", "3s", s3, 0.09}};
    double y = 112;
    for (const auto& r : radky) {
        auto& b = scena.add<stage::Button>(r.jmeno, "", 84, 40);
        b.moveTo(12, y);
        y += 46;
        b.setLook([r](stage::Drawing& d, stage::ButtonState stav) {
            const bool lze = stav != stage::ButtonState::disabled;
            d.line(1.5, lze ? 0x8FC3FF : 0x42566C);
            d.fill(stav == stage::ButtonState::pressed ? 0x35577D : lze ? 0x24405F : 0x1B2A3B);
            d.roundRect(1, 1, 82, 38, 9).endFill().noLine();
            stage::Drawing maly;
            obrazek(maly, r.podslupka);
            d.add(maly, {r.zmenseni, 0, 0, r.zmenseni, 24, 20});
            d.add(stage::outlines(
                      r.napis, {.size = 18, .colour = lze ? 0xFFFFFFu : 0x8496A8u, .bold = true}),
                  stage::at(48, 9));
        });
        b.onTap = [this](auto&) { tlacitkoKlikOrbital(); };
        tlacitka.push_back(&b);
    }
    auto& vsechny = scena.add<stage::Button>("tlacitkoOrbitaly", "", 84, 44);
    vsechny.moveTo(12, 344);
    vsechny.setLook([](stage::Drawing& d, stage::ButtonState stav) {
        d.fill(stav == stage::ButtonState::pressed ? palette::ink : palette::go);
        d.roundRect(0, 0, 84, 44, 11).endFill();
        d.line(3, 0xFFFFFF).moveTo(16, 22).lineTo(30, 22).moveTo(23, 15).lineTo(23, 29);
        d.moveTo(54, 22).lineTo(68, 22).noLine();
        d.line(1.5, 0xFFFFFF, 0.6).moveTo(46, 12).lineTo(38, 32).noLine();
    });
    vsechny.onTap = [this](auto&) { tlacitkoKlikOrbital(); };
}

void Schrodinger::vstup() {
    orbitaly = 5;
    nahoruO = false;
    ukaz();
}

void Schrodinger::tlacitkoKlikOrbital() {
    orbitaly += nahoruO ? 1 : -1;
    if (orbitaly > 6) {
        orbitaly = 5;
        nahoruO = false;
    }
    if (orbitaly < 0) {
        orbitaly = 1;
        nahoruO = true;
    }
    ukaz();
}

// The one button that is left names the subshell that changes next.
void Schrodinger::ukaz() {
    constexpr std::array<Podslupka, 7> pridaSe{s1, s2, p2, p2, p2, s3, s3};
    constexpr std::array<Podslupka, 7> ubereSe{s1, s1, s2, p2, p2, p2, s3};
    const auto kolik = std::size_t(orbitaly);
    const auto dalsi = std::size_t((nahoruO ? pridaSe : ubereSe)[kolik]);
    for (std::size_t i = 0; i < tlacitka.size(); ++i) tlacitka[i]->setEnabled(i == dalsi);
    for (std::size_t i = 0; i < obrazky.size(); ++i) obrazky[i]->visible = i < kolik;
}

}  // namespace atom_modely
