#include <cmath>

#include "common/run_buttons.h"
#include "sims/nuclear/atom_modely/models.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace atom_modely {

using kit::Point3;
namespace palette = stage::palette;

namespace {

constexpr int orbits = 5, electrons = 10;
constexpr double tilt = 36;                   // degrees from one orbit to the next
constexpr double radius = 190, fallEnd = 42;  // px: where they are at first, where the fall ends
constexpr stage::Colour colour = 0x00CCFF;

// The cross in the nucleus: three axes that turn with the view, a state for every few degrees.
constexpr double statesPerDegree = 0.29, fromTheFront = 27.1;
int crossState(double view) { return int(stage::rounded(fromTheFront + statesPerDegree * view)); }
void drawCross(stage::Drawing& art, int state) {
    const double angle = stage::radians((state - fromTheFront) / statesPerDegree), r = 8;
    art.line(1.5, 0xFFFFFF, 0.85);
    for (const stage::Point axis :
         {stage::Point{r, 0}, stage::Point{0, r * std::cos(angle)},
          stage::Point{-0.35 * r * std::sin(angle), -r * std::sin(angle)}})
        art.moveTo(-axis.x, -axis.y).lineTo(axis);
    art.noLine();
}

}  // namespace

Rutherford::Rutherford(stage::Item& scene, stage::Slider& MCscroll1)
    : MCscroll1(MCscroll1), layers(scene, "R", orbits, numbers(electrons), 13) {
    MCkriz = &layers.nucleus->add<stage::Film>("MCkriz", 30, drawCross, false);
    // The buttons: a spiral into the nucleus starts the fall, an arrow leads back.
    tlacitkoKonec = &kit::addRoundButton(
        scene, "tlacitkoKonec", palette::halt,
        [](stage::Drawing& sign) {
            sign.line(0.13, 0xFFFFFF).moveTo(0.62, 0);
            for (int i = 1; i <= 40; ++i) {
                const double a = 0.3 * i, r = 0.62 * (1 - i / 46.0);
                sign.lineTo(stage::polar(r, a));
            }
            sign.noLine();
        },
        12, 290);
    tlacitkoKonec->onTap = [this](auto&) { tlacitkoKlikKonec(); };
    kit::paleWhile({tlacitkoKonec}, [this] { return konecR; });
    tlacitkoZacatek = &kit::addRoundButton(
        scene, "tlacitkoZacatek", palette::go,
        [](stage::Drawing& sign) {
            sign.line(0.14, 0xFFFFFF).arc(0, 0, 0.46, -40, 250).noLine();
            sign.fill(0xFFFFFF).polygon({{0.12, -0.5}, {0.62, -0.5}, {0.42, -0.02}}).endFill();
        },
        12, 290);
    tlacitkoZacatek->onTap = [this](auto&) {
        tlacitkoKlikZacatek();
        stage::Stage::now().skipSecondClick();  // it would start the next fall
    };
}

void Rutherford::enter() {
    kreslit = true;
    konecR = false;
    rotaceY2 = 10;
    MCkriz->goTo(crossState(rotaceY2));
    nakresliTrajektorieR();
}

Point3 Rutherford::point(int orbit, double degrees) const {
    const double phi = stage::radians(degrees);
    const Point3 onCircle{std::cos(phi), std::sin(phi), 0};
    return kit::turnedY(kit::turnedX(onCircle, tilt * orbit), rotaceY2);
}

double Rutherford::angle(int electron) const {
    return stage::degrees(cas) + 360 / electrons * electron;
}

void Rutherford::nakresliTrajektorieR() {
    tlacitkoZacatek->visible = konecR;
    tlacitkoKonec->visible = !konecR;
    cas = 0;
    polomerR = radius;
    rychlost = 3;
    for (int k = 0; k < orbits; ++k) {
        std::vector<Point3> points;
        for (int phi = 0; phi <= 360; ++phi) points.push_back(point(k, phi) * radius);
        layers.MCpaprsek[k].clear();
        layers.MCpaprsek[k].drawOrbit(points, colour);
    }
}

void Rutherford::nakresliR() {
    cas = std::fmod(cas + rychlost * prirustek, 2 * stage::pi);
    for (int i = 0; i < electrons; ++i) {
        const Point3 p = point(i % orbits, angle(i)) * polomerR;
        layers.MCelektron[i].show(p, liesNear(p));
    }
    if (konecR) fall();
}

// A charge on a curved way radiates: it loses energy, and comes nearer and runs faster.
void Rutherford::fall() {
    polomerR -= 1;
    rychlost += 0.02;
    for (int k = 0; k < orbits; ++k) layers.MCpaprsek[k].lineTo(point(k, angle(k)) * polomerR);
    if (polomerR > fallEnd) return;
    tlacitkoZacatek->visible = true;
    tlacitkoKonec->visible = false;
    MCscroll1.setEnabled(true);
    kreslit = false;
}

void Rutherford::tlacitkoKlikKonec() {
    MCscroll1.setEnabled(false);
    for (int k = 0; k < orbits; ++k) layers.MCpaprsek[k].moveTo(point(k, angle(k)) * polomerR);
    konecR = true;
    casKonec = cas;
}

void Rutherford::tlacitkoKlikZacatek() {
    konecR = false;
    nakresliTrajektorieR();
    kreslit = true;
}

void Rutherford::sliderChangedR(double value) {
    rotaceY2 = stage::cut(value);
    MCkriz->goTo(crossState(value));
    if (kreslit) return nakresliTrajektorieR();
    // Repeats the fall, as it is seen from the new side.
    tlacitkoKlikZacatek();
    cas = casKonec;
    tlacitkoKlikKonec();
    while (kreslit) nakresliR();
}

}  // namespace atom_modely
