#include <cmath>

#include "common/run_buttons.h"
#include "sims/nuclear/atom_modely/models.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace atom_modely {

using kit::Point3;
namespace palette = stage::palette;

namespace {

constexpr int drah = 5, elektronu = 10;
constexpr double naklon = 36;                // degrees from one orbit to the next
constexpr double polomer = 190, konec = 42;  // px: where they are at first, where the fall ends
constexpr stage::Colour barva = 0x00CCFF;

// In the nucleus: three axes that turn with the view. State 27 is seen from the front.
void kresliKriz(stage::Drawing& art, int stav) {
    const double b = stage::radians((stav - 27.1) / 0.29), r = 8;
    art.line(1.5, 0xFFFFFF, 0.85);
    for (const stage::Point osa : {stage::Point{r, 0}, stage::Point{0, r * std::cos(b)},
                                   stage::Point{-0.35 * r * std::sin(b), -r * std::sin(b)}})
        art.moveTo(-osa.x, -osa.y).lineTo(osa);
    art.noLine();
}

}  // namespace

Rutherford::Rutherford(stage::Item& scena, stage::Slider& MCscroll1)
    : MCscroll1(MCscroll1), vrstvy(scena, "R", drah, cisla(elektronu), 13) {
    MCkriz = &vrstvy.MCjadro->add<stage::Film>("MCkriz", 30, kresliKriz, false);
    // Will it hold? A spiral into the nucleus; and back again.
    tlacitkoKonec = &kit::addRoundButton(
        scena, "tlacitkoKonec", palette::halt,
        [](stage::Drawing& znak) {
            znak.line(0.13, 0xFFFFFF).moveTo(0.62, 0);
            for (int i = 1; i <= 40; ++i) {
                const double a = 0.3 * i, r = 0.62 * (1 - i / 46.0);
                znak.lineTo(stage::polar(r, a));
            }
            znak.noLine();
        },
        12, 290);
    tlacitkoKonec->onTap = [this](auto&) { tlacitkoKlikKonec(); };
    tlacitkoZacatek = &kit::addRoundButton(
        scena, "tlacitkoZacatek", palette::go,
        [](stage::Drawing& znak) {
            znak.line(0.14, 0xFFFFFF).arc(0, 0, 0.46, -40, 250).noLine();
            znak.fill(0xFFFFFF).polygon({{0.12, -0.5}, {0.62, -0.5}, {0.42, -0.02}}).endFill();
        },
        12, 290);
    tlacitkoZacatek->onTap = [this](auto&) { tlacitkoKlikZacatek(); };
}

void Rutherford::vstup() {
    MCscroll1.setRange(-90, 10, 10);
    MCscroll1.setEnabled(true);
    kreslit = true;
    konecR = false;
    MCkriz->goTo(30);
    rotaceY2 = 10;
    nakresliTrajektorieR();
}

Point3 Rutherford::bod(int draha, double stupne) const {
    const double fi = stage::radians(stupne);
    const Point3 naKruhu{std::cos(fi), std::sin(fi), 0};
    return kit::turnedY(kit::turnedX(naKruhu, naklon * draha), rotaceY2);
}

double Rutherford::uhel(int elektron) const { return stage::degrees(cas) + 36 * elektron; }

void Rutherford::nakresliTrajektorieR() {
    tlacitkoZacatek->visible = konecR;
    tlacitkoKonec->visible = !konecR;
    cas = 0;
    polomerR = polomer;
    rychlost = 3;
    for (int k = 0; k < drah; ++k) {
        std::vector<Point3> body;
        for (int fi = 0; fi <= 360; ++fi) body.push_back(bod(k, fi) * polomer);
        vrstvy.MCpaprsek[k].vymaz();
        vrstvy.MCpaprsek[k].draha(body, barva);
    }
}

void Rutherford::nakresliR() {
    cas = std::fmod(cas + rychlost * prirustek, 2 * stage::pi);
    for (int i = 0; i < elektronu; ++i) {
        const Point3 p = bod(i % drah, uhel(i)) * polomerR;
        vrstvy.MCelektron[i].ukaz(p, blizko(p));
    }
    if (konecR) pad();
}

// A charge on a curved way radiates: it loses energy, and comes nearer and runs faster.
void Rutherford::pad() {
    polomerR -= 1;
    rychlost += 0.02;
    for (int k = 0; k < drah; ++k) vrstvy.MCpaprsek[k].pokracuj(bod(k, uhel(k)) * polomerR);
    if (polomerR > konec) return;
    tlacitkoZacatek->visible = true;
    tlacitkoKonec->visible = false;
    MCscroll1.setEnabled(true);
    kreslit = false;
}

void Rutherford::tlacitkoKlikKonec() {
    if (konecR) return;
    MCscroll1.setEnabled(false);
    for (int k = 0; k < drah; ++k) vrstvy.MCpaprsek[k].zacni(bod(k, uhel(k)) * polomerR);
    konecR = true;
}

void Rutherford::tlacitkoKlikZacatek() {
    konecR = false;
    nakresliTrajektorieR();
    kreslit = true;
}

void Rutherford::sliderChangedR(double hodnota) {
    rotaceY2 = stage::cut(hodnota);
    nakresliR();
    nakresliTrajektorieR();
    MCkriz->goTo(int(stage::rounded(0.29 * hodnota + 27.1)));
}

}  // namespace atom_modely
