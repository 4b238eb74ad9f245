#include "sims/mechanics/mech_rovnovazna/walk.h"

#include <cmath>

#include "stage/device.h"
#include "stage/item.h"

namespace mech_rovnovazna {

using stage::degrees;
using stage::radians;

// The last two lie on the first and the seventh, which two half circles join.
const std::array<Point, pocetBodu> Walk::points{{{320, 170},
                                                 {392, 150},
                                                 {432, 110},
                                                 {622, 110},
                                                 {622, 292},
                                                 {432, 292},
                                                 {320, 282},
                                                 {208, 292},
                                                 {18, 292},
                                                 {18, 110},
                                                 {208, 110},
                                                 {248, 150},
                                                 {320, 170},
                                                 {320, 282}}};

namespace {

// How far from the middle of the line between its ends an arc has its centre, in px: one of two,
// to the right of the way if it is above 0.
constexpr struct {
    bool isStraight;
    double rozmezi[2];
} bulges[pocetBodu] = {
    {false, {-56, -1}}, {true, {}},         {false, {-1, 0}}, {true, {}},      {false, {-55, -31}},
    {true, {}},         {false, {-35, -1}}, {true, {}},       {true, {}},      {false, {0, -25}},
    {true, {}},         {false, {-60, -1}}, {false, {-1, 0}}, {false, {-1, 0}}};

int wrapped(int k) { return (k + pocetBodu) % pocetBodu; }
bool tossUp() { return stage::random() > 0.5; }

}  // namespace

double directionTo(Point from, Point to) {
    return from == to ? 0 : degrees(std::atan2(to.y - from.y, to.x - from.x));
}

Point dejOtoceni(double angle, Point p, Point centre) {
    return centre + stage::turned(p - centre, radians(angle));
}

Walk::Walk() : place(points[12]) { nakresliTrajektorii(); }

// --- The way

Walk::Part Walk::kruznice(int k) const {
    const Point A = points[k], B = points[wrapped(k + 1)];
    const double direction = directionTo(A, B);
    if (bulges[k].isStraight) return {.centre = A, .from = direction, .length = distance(A, B)};

    const double d = bulges[k].rozmezi[tossUp()];
    const double across = radians(direction + 90);
    const Point C = (A + B) * 0.5 + stage::polar(d, across);
    const double from = directionTo(A, C);
    double to = directionTo(B, C);
    if (to < from) to += 360;
    if (d < 0) to -= 360;
    return {.radius = distance(C, A),
            .centre = C,
            .from = from,
            .length = std::abs(to - from),
            .turn = d < 0 ? -1 : 1};
}

Point Walk::Part::placeAfter(double covered) const {
    const double angle = radians(radius > 0 ? from + turn * covered : from);
    const double away = radius > 0 ? -radius : covered;
    return centre + stage::polar(away, angle);
}

void Walk::nakresliTrajektorii() {
    for (int k = 0; k < pocetBodu; ++k) parts[k] = kruznice(k);
}

int Walk::udelejZkratku() const {
    if (SMER) {
        if (POZICE == 5) return tossUp() ? 6 : 13;
        if (POZICE == 11) return tossUp() ? 12 : 0;
        return wrapped(POZICE + 1);
    }
    if (POZICE == 0) return tossUp() ? 13 : 11;
    if (POZICE == 6) return tossUp() ? 5 : 12;
    return wrapped(POZICE - 1);
}

// --- The walk

void Walk::step(bool toBody) {
    const Part& part = parts[POZICE];
    POLOHA += part.radius > 0 ? degrees(rychlost / part.radius) : rychlost;
    if (POLOHA > part.length) {
        POZICE = udelejZkratku();
        POLOHA = 0;
        TOCENI = true;
        place = polohaPred = points[SMER ? POZICE : wrapped(POZICE + 1)];  // she turns on the spot
        const int farPart = wrapped(POZICE + 7);
        parts[farPart] = kruznice(farPart);
    } else {
        place = part.placeAfter(SMER ? POLOHA : part.length - POLOHA);
    }
    if (TOCENI) {
        turnRound(toBody);
    } else if (rychlost > 0) {
        angle = directionTo(place, polohaPred);  // unturned, she looks to the left
    }
    polohaPred = place;
}

// By 5 degrees the shorter way, hardly moving on meanwhile.
void Walk::turnRound(bool toBody) {
    constexpr double uhelToceni = 5;  // degrees a frame
    const double target = directionTo(place, polohaPred), left = target - angle;
    if (std::abs(left) < 1.5 * uhelToceni) {
        angle = target;
        TOCENI = false;
        if (!toBody) rychlost = puvRychlost;
        return;
    }
    if (!toBody) rychlost = 0.2;
    const bool toRight = left > 0 ? left <= 180 : left < -180;
    angle = stage::Angle(angle + (toRight ? uhelToceni : -uhelToceni));
}

void Walk::natocMuchu() {
    angle += (directionTo(place, polohaPred) - angle) / 2;
    polohaPred = place;
}

void Walk::turnBack() {
    SMER = !SMER;
    POLOHA = parts[POZICE].length - POLOHA;
}

void Walk::startAnew() {
    nakresliTrajektorii();
    turnBack();
    TOCENI = false;
    rychlost = puvRychlost;
    kreslit = true;
}

void Walk::goOn(int part, bool isForward) {
    POZICE = part;
    SMER = isForward;
    POLOHA = parts[part].length;
    kreslit = true;
}

}  // namespace mech_rovnovazna
