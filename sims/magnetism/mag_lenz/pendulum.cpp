#include "sims/magnetism/mag_lenz/pendulum.h"

#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "stage/controls.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mag_lenz {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- The swing

int Swing::step() {
    cas += prirustek;
    double A = amplituda * std::exp(-cas / 2);
    if (A < smallest) A = amplituda = impulsPred = 0;  // it has died away
    return int(std::floor(A * std::sin(2 * stage::pi * cas / perioda)));
}

// Only a fast magnet kicks the ring, and a swinging one only if it moves more than half as fast as
// the last time. The ring goes where the magnet goes: if it swings the other way, it turns round.
void Swing::kick(double impulse) {
    constexpr double leastImpulse = 5;  // px in a frame
    if (std::abs(impulse) <= leastImpulse || std::abs(impulse) <= std::abs(impulsPred) / 2) return;
    impulsPred = impulse;
    cas = amplituda == 0 ? 0 : std::fmod(cas, perioda);
    const bool goesRight = std::cos(2 * stage::pi * cas / perioda) < 0;
    if (goesRight != (impulse > 0)) cas = std::fmod(1.5 * perioda - cas, perioda);
    amplituda = maxAmplituda;
}

// --- Pictures

namespace {

constexpr double sklon = 0.11554079648202462;      // rad: of the magnet's way
constexpr double pomer = 3;                        // px of the handle for one of the magnet
constexpr double reach = 90;                       // px: the handle's way to either side
constexpr Point MCstred2{300, 356};                // px: the middle of its track
constexpr Point hook{404, 34};                     // px: what the pendulum hangs from
constexpr double halfMagnet = 92, thickness = 50;  // px
constexpr Point leftHalf{186, 173.6}, rightHalf{277.4, 184.2};  // px: the magnet's halves at first
constexpr int poloha0 = 21;                                     // the picture that hangs still
constexpr int pictures = 41;

// One half of the magnet.
Film& addPole(Item& parent, bool onLeft) {
    return parent.add<Film>(
        "MCmodry", 2,
        [onLeft](Drawing& d, int picture) {
            const bool isBlue = onLeft == (picture == 1);
            d.fill(isBlue ? kit::southPole : kit::northPole)
                .rect(0, 0, halfMagnet, thickness)
                .endFill()
                .fill(0xFFFFFF, 0.25)
                .rect(0, 4, halfMagnet, 10)
                .endFill()
                .fill(0, 0.18)
                .rect(0, thickness - 12, halfMagnet, 12)
                .endFill();
            const double middle = onLeft ? 0.62 * halfMagnet : halfMagnet / 2;  // beside the hand
            kit::poleLetter(d, !isBlue, {middle, thickness / 2}, 32);
        },
        false);
}

}  // namespace

Pendulum::Pendulum(stage::Module& scene) : scene(scene) {
    addStand();
    addRingAndMagnet();
    addControls();
}

void Pendulum::addStand() {
    Item& stand = scene.add("stand");
    kit::shadow(stand.art, {hook.x + 66, 332}, 232);
    kit::plate(stand.art, {hook.x - 60, 16, 204, 12}, 4, palette::steel);
    kit::plate(stand.art, {hook.x + 132, 16, 12, 310}, 4, palette::steel);
    kit::plate(stand.art, {hook.x - 50, 320, 232, 12}, 4, 0x3A4653);
    kit::ball(stand.art, hook.x, hook.y - 4, 5, palette::brass);
}

void Pendulum::addRingAndMagnet() {
    // The ring hangs upright; the magnet goes in between its halves.
    constexpr double middle = 190;             // px below its hook
    constexpr double height = 76, width = 26;  // px: half its axes
    const auto drawHalf = [](bool inFront) {
        return [inFront](Drawing& d, int) {
            if (inFront)
                d.line(1.5, palette::softInk).moveTo(0, 0).lineTo(0, middle - height).noLine();
            const stage::Gradient metal{.stops = {{0, 0xF2F6F9}, {1, 0x7A8794}},
                                        .box = {-width, middle - height, 2 * width, 2 * height},
                                        .turn = 60};
            const auto arc = [inFront](double r) {  // half of its outer or of its inner edge
                constexpr int parts = 24;
                std::vector<Point> points;
                for (int i = 0; i <= parts; ++i) {
                    const double a = stage::pi * (double(i) / parts + (inFront ? 0.5 : -0.5));
                    points.push_back({width * r * std::cos(a), middle + height * r * std::sin(a)});
                }
                return points;
            };
            const std::vector<Point> outer = arc(1), inner = arc(0.8);
            std::vector<Point> outline = outer;
            outline.insert(outline.end(), inner.rbegin(), inner.rend());
            d.fill(metal).polygon(outline).endFill();
            d.line(1, 0x4E5A66).polyline(outer).polyline(inner).noLine();
        };
    };
    const auto hang = [](Film& film) {
        film.moveTo(hook);
        film.pose([&film](int picture) { film.rotation = 1.3 * (picture - poloha0); });
        film.goTo(poloha0);
    };
    MCkyvadloZA = &scene.add<Film>("MCkyvadloZA", pictures, drawHalf(false), false);
    MCmagnet2 = &scene.add("MCmagnet2");
    MCmagnet1 = &scene.add("MCmagnet1");
    MCkyvadloPRED = &scene.add<Film>("MCkyvadloPRED", pictures, drawHalf(true), false);
    hang(*MCkyvadloZA);
    hang(*MCkyvadloPRED);
    MCmodry = {&addPole(*MCmagnet1, true), &addPole(*MCmagnet2, false)};
    MCmagnet1->rotation = MCmagnet2->rotation = stage::degrees(sklon);

    Item& hand = MCmagnet1->add("hand");
    hand.moveTo(0, thickness / 2);
    hand.scaleX = -1;
    kit::plate(hand.art, {72, -20, 900, 40}, 4, palette::accent);  // the arm comes from the left
    kit::hand(hand.art, 94);
}

void Pendulum::addControls() {
    Item& track = scene.add("track");
    track.art.fill(palette::shade)
        .roundRect(MCstred2.x - 104, MCstred2.y - 5, 208, 10, 5)
        .endFill();
    MCukazovatko2 = &scene.add("MCukazovatko2");
    kit::handle(MCukazovatko2->art, kit::Ways::aside, {.size = 32});
    MCukazovatko2->handCursor = true;
    MCukazovatko2->onPress = [this](auto&) {
        MCukazovatko2->startDrag(stage::Rect{MCstred2.x - reach, MCstred2.y, 2 * reach, 0});
    };
    MCukazovatko2->onMove = [this](auto&) {
        if (MCukazovatko2->isDragged()) posunMagnet();
    };
    MCukazovatko2->onRelease = [this](auto&) { MCukazovatko2->stopDrag(); };

    // The magnet can be taken itself, too; its handle goes along.
    for (Item* half : {MCmagnet1, MCmagnet2}) {
        half->handCursor = true;
        half->onPress = [this](auto&) {
            MCmagnet1->startDrag(
                stage::Rect{leftHalf.x - reach / pomer, leftHalf.y, 2 * reach / pomer, 0});
        };
    }
    MCmagnet1->onMove = [this](auto&) {
        if (!MCmagnet1->isDragged()) return;
        MCukazovatko2->x = MCstred2.x + pomer * (MCmagnet1->x - leftHalf.x);
        posunMagnet();
    };
    MCmagnet1->onRelease = [this](auto&) { MCmagnet1->stopDrag(); };

    bMagnet = &scene.add<Film>(
        "bMagnet", 2,
        [](Drawing& d, int picture) {
            stage::drawPlainButton(d, 84, 40);
            d.fill(picture == 1 ? kit::southPole : kit::northPole)
                .rect(12, 12, 30, 16)
                .endFill()
                .fill(picture == 1 ? kit::northPole : kit::southPole)
                .rect(42, 12, 30, 16)
                .endFill();
        },
        false);
    bMagnet->moveTo(24, 336);
    bMagnet->handCursor = true;
    bMagnet->onTap = [this](auto&) {
        magnetModry = !magnetModry;
        zmenaMagnet();
    };
}

// --- The experiment

void Pendulum::nastaveni() {
    swing.amplituda = swing.cas = 0;
    show(0);
    MCukazovatko2->moveTo(MCstred2.x + magnetPred, MCstred2.y);
    zmenaMagnet();
    posunMagnet();
}

void Pendulum::show(int displacement) {
    for (Film* half : {MCkyvadloPRED, MCkyvadloZA}) half->goTo(poloha0 + displacement);
}

void Pendulum::posunMagnet() {
    const double offset = (MCukazovatko2->x - MCstred2.x) / pomer;
    const Point shift = stage::polar(offset, sklon);
    MCmagnet1->moveTo(leftHalf + shift);
    MCmagnet2->moveTo(rightHalf + shift);
}

void Pendulum::zmenaMagnet() {
    for (Film* film : {MCmodry[0], MCmodry[1], bMagnet}) film->goTo(magnetModry ? 1 : 2);
}

void Pendulum::akceKresleni() {
    const int displacement = swing.step();
    const double offset = MCukazovatko2->x - MCstred2.x;
    swing.kick(std::trunc((offset - magnetPred) / pomer));
    magnetPred = offset;
    show(displacement);
}

}  // namespace mag_lenz
