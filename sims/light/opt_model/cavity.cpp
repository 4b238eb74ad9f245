#include "sims/light/opt_model/cavity.h"

#include <algorithm>

#include "common/art.h"
#include "stage/device.h"
#include "stage/palette.h"

namespace opt_model {

using stage::Point;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr double rychlost = 1000;                            // px/s
constexpr int pieceCount = 7;                                // of a ray; then it is spent
constexpr double dobaCekani = 1;                             // s between two rays
constexpr stage::Colour barva = 0xCCCCCC;
constexpr double steepest = 100;  // slope

// What is left of a ray on its nth piece: a seventh of its strength is lost at each wall, and some
// of its width.
constexpr double strengthOf(int piece) { return 1 - (piece - 1.0) / pieceCount; }
constexpr double widthOf(int piece) { return 0.4 * (pieceCount + 2 - piece); }  // px

constexpr double torchLength = 54;  // px

// Its mouth at (0, 0), its light goes to the right.
void drawTorch(stage::Drawing& art) {
    kit::plate(art, {-torchLength, -7, 36, 14}, 4, palette::rubber);
    art.line(kit::edge, kit::tone(palette::steel).edge).fill(palette::steel);
    art.polygon({{-20, -7}, {-6, -12}, {0, -12}, {0, 12}, {-6, 12}, {-20, 7}}).endFill().noLine();
    constexpr double glowRadius = 34;  // px: its light falls on what is near
    art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFF3C4, 0.85}, {0.35, 0xFFE9A8, 0.4}, {1, 0xFFE9A8, 0}},
                        .box = {-glowRadius, -glowRadius, 2 * glowRadius, 2 * glowRadius}});
    art.circle(0, 0, glowRadius).endFill();
    art.fill(0xFFFBE6).roundRect(-3, -11, 5, 22, 2).endFill();
    art.fill(palette::halt).roundRect(-42, -9, 10, 4, 2).endFill();
}

// Its rod ends at (0, 0), its foot stands so much lower.
void drawStand(stage::Drawing& art, double height) {
    kit::plate(art, {-2.5, 0, 5, height - 4}, 2, palette::steel);
    kit::plate(art, {-20, height - 7, 40, 7}, 3, palette::steel);
}

double limited(double k) { return std::clamp(k, -steepest, steepest); }

}  // namespace

// --- The round cavity.

Point RoundCavity::enter(Line& ray) {
    constexpr double margin = 2;  // px inside the opening's corners
    const double height = std::floor(180 * stage::random()) + 20;
    const Point from{-460, Y0pred > 0 ? height : -height};
    Y0pred = -from.y;
    const double innerX = -std::sqrt(polomer * polomer - opening * opening), R = polomer + tloustka,
                 outerX = -std::sqrt(R * R - opening * opening);
    // The ray passes between the opening's outer corner on its own side and the inner corner on the
    // other.
    const double s = from.y > 0 ? 1 : -1;
    const auto slopeTo = [&](Point p) { return (p.y - from.y) / (p.x - from.x); };
    const double a = slopeTo({outerX, s * (opening - margin)}),
                 b = slopeTo({innerX, -s * (opening - margin)});
    ray = Line::through(from, std::min(a, b) + stage::random() * std::abs(a - b));
    hit = {-250, 0};
    isFirst = true;
    return from;
}

// Of the two places where the line meets the circle the one farther from where the ray comes from.
Cavity::Hit RoundCavity::vypocitejPrusecik(const Line& line) {
    const double a = line.k * line.k + 1, b = 2 * line.k * line.q,
                 c = line.q * line.q - polomer * polomer,
                 D = std::sqrt(std::max(b * b - 4 * a * c, 0.0));
    const Point right = line.atX((-b + D) / (2 * a)), left = line.atX((-b - D) / (2 * a));
    hit = distance(left, hit) > distance(right, hit) ? left : right;
    const bool leaves = !isFirst && hit.x < 0 && std::abs(hit.y) < opening;
    isFirst = false;
    return {hit, leaves};
}

double RoundCavity::najitNovouSmernici(const Line& line) {
    if (std::abs(hit.x) < 0.1) hit.x = hit.x > 0 ? 0.1 : -0.1;
    return limited(std::tan(2 * std::atan(hit.y / hit.x) - line.angle()));
}

// --- The wedge.

// Degrees: half the slot as seen from the widest place, and half the far corner.
constexpr double uhelSteny1 = 14, uhelSteny2 = 19;

WedgeCavity::WedgeCavity()
    : MCbod1{slotX, (slotX - cornerX) * std::tan(radians(uhelSteny1))},
      MCbod11{cornerX, cornerX * std::tan(radians(uhelSteny2))} {
    const double k = std::tan(radians(uhelSteny2));
    const Line slotWall = Line::through(MCbod1, MCbod11);
    walls = {Line{k}, Line{-k}, slotWall, Line{-slotWall.k, -slotWall.q}};
}

Point WedgeCavity::enter(Line& ray) {
    const Point from{-660, 0};
    const double k = std::tan(radians(1 + 21 * stage::random()));
    lastSlope = lastSlope > 0 ? -k : k;
    ray = Line::through(from, lastSlope);
    poprve = true;
    return from;
}

Cavity::Hit WedgeCavity::vypocitejPrusecik(const Line& line) {
    const auto onWall = [&](std::size_t i) {
        const Point place = crossing(line, walls[i]);
        const double height = i % 2 ? place.y : -place.y;  // from the axis to the wall's own side
        return i < 2 ? place.x >= cornerX && place.x <= 0 && height >= 0 && height <= -MCbod11.y
                     : place.x >= slotX && place.x <= cornerX && height >= -MCbod1.y &&
                           height <= -MCbod11.y;
    };
    if (poprve) {  // a new ray always meets one of the far walls first
        poprve = false;
        const Point place = crossing(line, walls[0]);
        naraz = place.x > cornerX && place.x < 0 && place.y > MCbod11.y && place.y < 0 ? 0 : 1;
        return {crossing(line, walls[naraz])};
    }
    for (std::size_t i = walls.size(); i-- > 0;) {
        if (i == naraz || !onWall(i)) continue;
        naraz = i;
        return {crossing(line, walls[i])};
    }
    return {line.atX(slotX), true};
}

double WedgeCavity::najitNovouSmernici(const Line& line) {
    return limited(std::tan(2 * walls[naraz].angle() - line.angle()));
}

// --- The ray.

Body::Body(std::unique_ptr<Cavity> cavity, stage::Drawing picture, double benchY)
    : cavity(std::move(cavity)), benchY(benchY) {
    art = std::move(picture);
    kit::ball(MCfoton.art, 0, 0, 6, 0xFFC22E);
    MCfoton.visible = false;
    drawTorch(torch.art);
    torch.visible = false;
    akceKresleni.start();
}

void Body::kresleni() {
    switch (phase) {
        case Phase::starts:
            startRay();
            break;
        case Phase::flies:
            pozice > pieceCount ? rest() : fly();  // spent, it has no further piece
            break;
        case Phase::isReflected:
            ray = Line::through(end.place, cavity->najitNovouSmernici(ray));
            aim();
            break;
        case Phase::rests:
            cas += prirustek;
            if (cas > dobaCekani) phase = Phase::starts;
            break;
    }
}

void Body::rest() {
    MCfoton.visible = false;
    cas = 0;
    phase = Phase::rests;
}

void Body::startRay() {
    MCpaprsek1.pen.clear();
    pozice = 1;
    setLook();
    const Point from = cavity->enter(ray);
    MCpaprsek1.pen.moveTo(from);
    MCfoton.moveTo(from);
    MCfoton.visible = true;
    aimTorch(from);
    aim();
}

// The torch lies on the ray. Where the ray begins beyond the scene's edge, the torch's head stays
// in sight; where it begins low, the torch lies nearer and still has a stand. Its body covers the
// ray's beginning.
void Body::aimTorch(Point from) {
    constexpr double head = 30;                 // px
    const double leftmost = head - x / scaleX;  // px: the leftmost place of its mouth
    const double lowest = benchY - 28;          // px
    const double mouthX = std::max(from.y > lowest ? ray.x(lowest) : from.x, leftmost);
    torch.moveTo(ray.atX(mouthX));
    torch.rotation = stage::degrees(ray.angle());
    torch.visible = true;
    const double middle = -torchLength / 2, angle = ray.angle();
    stand.moveTo(torch.place() + stage::polar(middle, angle));
    stand.pen.clear();
    drawStand(stand.pen, benchY - stand.y);
}

void Body::aim() {
    start = MCfoton.place();
    end = cavity->vypocitejPrusecik(ray);
    flown = 0;
    phase = Phase::flies;
}

void Body::fly() {
    flown += rychlost * prirustek;
    const double length = distance(start, end.place);
    const bool isAtEnd = flown > length;
    MCfoton.moveTo(isAtEnd ? end.place : start + (end.place - start) * (flown / length));
    MCpaprsek1.pen.lineTo(MCfoton.x, MCfoton.y);
    if (!isAtEnd) return;
    if (end.leaves) return rest();
    ++pozice;
    MCfoton.visible = pozice <= pieceCount;
    setLook();
    phase = Phase::isReflected;
}

void Body::setLook() {
    MCfoton.colour = stage::ColourChange::brightness(1 - strengthOf(pozice));
    MCpaprsek1.pen.line(widthOf(pozice), barva);
}

}  // namespace opt_model
