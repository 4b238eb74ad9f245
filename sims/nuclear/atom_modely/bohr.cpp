#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>
#include <optional>

#include "common/run_buttons.h"
#include "sims/nuclear/atom_modely/models.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace atom_modely {

using kit::Point3;

namespace {

constexpr int places = 11, jumper = 11;  // the jumper: the item of the electron that jumps
// By place: the orbit's n, and where on it the place is at first, in degrees.
constexpr std::array<int, places> elektronyCasyB{1, 1, 2, 2, 2, 2, 2, 2, 2, 2, 3};
constexpr std::array<double, places> fazeElektronB{0, 180, 0, 10, 90, 100, 180, 190, 270, 280, 0};
constexpr std::array<stage::Colour, 6> barvyB{0xFF9999, 0x00FF00, 0x00CCFF,
                                              0xCCCCCC, 0xDDDDDD, 0xEEEEEE};  // of the orbits
constexpr double rychlost = 3;           // rad/s: of the innermost electrons
constexpr double rychlostPrechoduB = 3;  // px a step: the jump
constexpr double rychlostFotonB = 300;   // px/s
constexpr double lambdaB = 15;           // px: the spacing of a photon's dots is a part of it
constexpr double duration = 2;           // s that a photon needs from outside to its electron
constexpr double horizon = 500;          // px: there a photon appears, and is lost
constexpr stage::Point away{-400, -400};

double orbitRadius(int n) { return 21.0 * n * n; }  // px
double placeRadius(int place) { return orbitRadius(elektronyCasyB[place]); }
int shell(int place) { return elektronyCasyB[place] - 1; }
double withinTurn(double degrees) { return std::fmod(360 + degrees, 360); }

std::vector<std::string> electronNames() {
    std::vector<std::string> all = numbers(places);
    all.push_back("_11");
    return all;
}

}  // namespace

Bohr::Bohr(stage::Item& scene) : layers(scene, "B", 1, electronNames(), 9) {
    MCvlnaB = &scene.add<kit::Photon>("MCvlnaB", kit::Photon::Wave{.amplitude = 8, .speed = 10});
    tlacitkoFoton = &kit::addRoundButton(
        scene, "tlacitkoFoton", stage::palette::blueButton,
        [](stage::Drawing& sign) {
            sign.line(0.13, 0xFFFFFF).moveTo(-0.62, 0);
            for (int i = 1; i <= 30; ++i)
                sign.lineTo(-0.62 + 0.031 * i, 0.28 * std::sin(stage::pi * i / 7.5));
            sign.noLine();
            sign.fill(0xFFFFFF).polygon({{0.3, -0.22}, {0.68, 0}, {0.3, 0.22}}).endFill();
        },
        12, 290);
    tlacitkoFoton->onTap = [this](auto&) { kliknutiFoton(); };
}

void Bohr::enter() {
    rotaceY2 = 0;
    MCvlnaB->visible = false;
    MCvlnaB->rotation = 0;
    casFotonB = 0;
    jumpState = rest;
    kliknuto = false;
    predchoziB = novyB = 10;
    layers.MCelektron[novyB].hide();
    layers.MCelektron[jumper].hide();
    nakresliTrajektorieB();
}

double Bohr::angle(int place, double when) const {
    const auto i = std::size_t(place);
    return stage::degrees(when / elektronyCasyB[i]) + fazeElektronB[i];
}

// 0 degrees is straight below the nucleus.
Point3 Bohr::point(double radius, double degrees) const {
    const double phi = stage::radians(degrees);
    return kit::turnedY(Point3{0, std::sin(phi), std::cos(phi)} * radius, rotaceY2);
}

// Seen from the front, all lie as deep as the nucleus: the electrons are drawn over their orbits.
bool Bohr::isNear(Point3 p) const { return rotaceY2 == 0 || liesNear(p); }

void Bohr::nakresliTrajektorieB() {
    cas = 0;
    layers.MCpaprsek[0].clear();
    for (int n = 1; n <= 6; ++n) {
        std::vector<Point3> points;
        for (int phi = 0; phi <= 360; ++phi) points.push_back(point(orbitRadius(n), phi));
        layers.MCpaprsek[0].drawOrbit(points, barvyB[n - 1]);
    }
}

void Bohr::nakresliB() {
    cas += rychlost * prirustek;
    casFotonB += prirustek;
    if (kliknuto) kliknutiFoton();
    if (1 + stage::random() < cas && cas < 1.8) kliknutiFoton();  // every 12 s by itself
    for (int place = 0; place < places; ++place) {
        NearAndFar& electron = layers.MCelektron[place];
        const Point3 p = point(placeRadius(place), angle(place, cas));
        electron.show(p, isNear(p));
        if (place == novyB || (jumpState == zaritB && place == predchoziB)) electron.hide();
    }
    if (jumpState == pohltitB) sendPhoton();
    if (jumpState == fotonPohltitB) absorb();
    if (jumpState == zaritB) jump();
    if (jumpState == fotonZaritB) flyOff();
    cas = std::fmod(cas, 12 * stage::pi);  // whole turns for n = 1, 2 and 3
}

// The photon shows itself on its ray, its row towards the nucleus.
void Bohr::showPhoton(double radius) {
    movePhoton(radius);
    const stage::Point fromCentre = MCvlnaB->place() - centre;
    MCvlnaB->rotation = stage::degrees(std::atan2(fromCentre.y, fromCentre.x)) + 180;
    MCvlnaB->visible = true;
}

// It fades with the distance: in an atom seen from its edge it may come from the front or the back.
void Bohr::movePhoton(double radius) {
    MCvlnaB->moveTo(image(point(radius, fotonFazePred)));
    MCvlnaB->alpha = std::clamp((horizon - radius) / 100, 0.0, 1.0);
}

void Bohr::sendPhoton() {
    nastavFoton(novyB, predchoziB);
    casFotonB = 0;
    showPhoton(polomerFotonB);
    jumpState = fotonPohltitB;
}

void Bohr::absorb() {
    MCvlnaB->unrolled = INFINITY;
    MCvlnaB->vlnit(casFotonB);
    polomerFotonB -= rychlostFotonB * prirustek;
    movePhoton(polomerFotonB);
    if (polomerFotonB > polomerPrechodB) return;
    MCvlnaB->moveTo(away);
    setOut();
}

void Bohr::setOut() {
    jumpState = zaritB;
    for (const int place : {predchoziB, novyB}) layers.MCelektron[place].hide();
}

void Bohr::jump() {
    const bool falls = predchoziB > novyB;
    NearAndFar& electron = layers.MCelektron[jumper];
    polomerPrechodB += falls ? -rychlostPrechoduB : rychlostPrechoduB;
    const double target = placeRadius(novyB);
    const Point3 p = point(polomerPrechodB, angle(novyB, cas));
    electron.show(p, isNear(p));
    if (falls ? polomerPrechodB > target : polomerPrechodB < target) return;
    jumpState = falls ? fotonZaritB : rest;
    electron.hide();
    if (falls) {
        casFotonB = 0;
        fotonFazePred = angle(novyB, cas);
        showPhoton(target);
        nastavFoton(predchoziB, novyB);
    }
    novyB = predchoziB;
}

void Bohr::flyOff() {
    const double way = rychlostFotonB * casFotonB;  // px
    MCvlnaB->unrolled = way;
    MCvlnaB->vlnit(casFotonB);
    movePhoton(polomerPrechodB + way);
    if (polomerPrechodB + way > horizon) jumpState = rest;
}

// The more energy lies between the two places, the shorter the wave.
void Bohr::nastavFoton(int upper, int lower) {
    if (shell(upper) - shell(lower) == 2)
        MCvlnaB->zmenaVlny(0xFF00FF, lambdaB / 20);
    else if (shell(lower) == 0)
        MCvlnaB->zmenaVlny(0x009900, lambdaB / 10);
    else
        MCvlnaB->zmenaVlny(0xFF0000, lambdaB / 5);
}

// Chooses the electron that jumps into the empty place: from above the one that is nearest to it
// now, from below one that will be nearer still when a photon can have reached it. Between the two
// chance decides. Only one jumps at a time: the next request waits.
void Bohr::kliknutiFoton() {
    kliknuto = jumpState != rest;
    if (kliknuto) return;

    const int empty = predchoziB;
    const int n = elektronyCasyB[empty];
    double nearest = std::numeric_limits<double>::max();  // degrees
    const auto search = [&](auto isOnSide, double when) {
        std::optional<int> partner;
        for (int place = 0; place < places; ++place) {
            if (!isOnSide(elektronyCasyB[place], n)) continue;
            const double difference =
                std::abs(withinTurn(angle(place, when)) - withinTurn(angle(empty, when)));
            if (difference >= nearest) continue;
            nearest = difference;
            partner = place;
        }
        return partner;
    };
    const double later = cas + rychlost * duration;
    const std::optional<int> fromAbove = search(std::greater(), cas);
    const std::optional<int> fromBelow = search(std::less(), later);
    const bool rises = fromBelow && (!fromAbove || stage::random() > 0.5);
    const int chosen = rises ? *fromBelow : *fromAbove;

    novyB = empty;
    predchoziB = chosen;
    polomerPrechodB = placeRadius(chosen);
    if (rises) {
        polomerFotonB = polomerPrechodB + rychlostFotonB * duration;
        fotonFazePred = angle(chosen, later);
        jumpState = pohltitB;
    } else {
        setOut();
    }
}

void Bohr::sliderChangedB(double value) {
    rotaceY2 = stage::cut(value);
    nakresliTrajektorieB();
}

}  // namespace atom_modely
