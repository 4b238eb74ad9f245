#include "sims/mechanics/mech_zze/ride.h"

#include <algorithm>

#include "stage/numbers.h"

namespace mech_zze {

using stage::degrees;
using stage::pi;
using stage::radians;

namespace {

constexpr double prirustek = 1.0 / 24;  // s: the step

// Speed / this: by how many px friction lowers the level that can still be reached, in one step.
constexpr double treniSvah = 400,  // on straight ways
    treniKruh = 200,               // in the loop
    treniOblouk = 100,             // in a dip
    treniSkok = 1000,              // in the air
    treniDopad = 100;              // on landing

constexpr double turningBand = 9;  // px below the highest level: there the skier turns back

// Degrees from 0 to 360.
double wrapped(double angle) { return std::fmod(angle + 720, 360); }

}  // namespace

void Ride::znovuNastav() {
    place = start;
    uhelR = uhelS = 0;
    v = vx = vy = 0;
    h = track.zeme - start.y;
    EnergieT = 0;
    vratit = rampa;
    znamenko = 1;
    POZICE = slopes;
    state = State::rides;
    looksLeft = skok = netocit = false;
    testovatPoDopadu = poziceVraceni = 0;
}

bool Ride::runFrame(bool runs) {
    if (isFalling())
        keepFalling();
    else if (state == State::DOJET)
        dojetZesvahu();
    else if (runs && canMove())
        nakresli();
    else
        return false;
    return true;
}

void Ride::nakresli() {
    if (!skok) {
        uhelR = dejUhelR();
        uhelS = degrees(uhelR);
    }
    if (onLoop())
        rideLoop();
    else
        place.x += znamenko * vx * prirustek + g * std::sin(uhelR) * prirustek * prirustek / 2;

    if (!skok && POZICE == slopes) skok = takesOff();
    if (skok)
        fly();
    else
        rideTrack();
    if (state == State::KONEC) return;
    changeSection();
    turnBack();
}

// The exact shape is asked for on the slopes and the ramp; between them lies the flat.
double Ride::dejVysku(double x) const {
    return POZICE == slopes || POZICE == onRamp || skok || netocit ? track.dejVysku(x)
                                                                   : track.rovina;
}

const Circle& Ride::circle() const {
    const bool atEntry = POZICE == entryOut || POZICE == entryBack,
               atTop = POZICE == topOut || POZICE == topBack;
    return track.loop[atEntry ? 0 : atTop ? 1 : 2];
}

// Always the slope towards the right, whichever way the skier goes.
double Ride::dejUhelR() const {
    if (onLoop())
        return std::atan2(circle().centre.y - place.y, circle().centre.x - place.x) + pi / 2;
    if (place.x < start.x) return 0;
    int i = 0;
    for (const Corner& corner : track.corners) {
        if (place.x <= corner.T1.x) break;
        if (place.x < corner.T2.x)
            return std::atan2(znamenko * (dejVysku(place.x + znamenko) - place.y), 1);
        ++i;
    }
    return track.uhly[i];
}

void Ride::splitSpeed() {
    vx = v * std::cos(uhelR);
    vy = v * std::sin(uhelR);
}

// m v^2 / 2 = what is neither potential energy nor heat
void Ride::updateSpeed() {
    const double Ek = nonPotential() - EnergieT;
    if (Ek > 0) v = std::sqrt(2 * Ek / m);
    v = std::max(v, 1.0);  // he never hangs between two steps
    splitSpeed();
}

void Ride::rideLoop() {
    // An arc is left where the angle around its centre (0 right, pi/2 down) passes a limit. The
    // next one takes over in the same step.
    static constexpr struct {
        Section section;
        bool isAbove;  // above the limit, not below
        double limit;
    } arcs[] = {{entryOut, true, pi}, {topOut, false, pi},      {exitOut, false, pi / 2},
                {exitBack, true, pi}, {topBack, false, pi / 2}, {entryBack, true, pi / 2}};
    for (const auto& arc : arcs) {
        if (POZICE != arc.section) continue;
        const double angle = uhelR + pi / 2 - znamenko * v / circle().r * prirustek;
        if (arc.isAbove ? angle > arc.limit : angle < arc.limit)
            POZICE = Section(POZICE + 1);
        else
            place = circle().centre + stage::polar(circle().r, angle);
    }
    h = track.zeme - place.y;
    updateSpeed();
}

// Over a crest the skier flies as soon as his flight would lead above the track.
bool Ride::takesOff() {
    bool testovatSkok = false;
    for (int i = 0; i < pocet; ++i) {
        const Corner& corner = track.corners[i];
        if (!corner.skok || place.x < corner.T1.x || place.x >= corner.T2.x) continue;
        if (testovatPoDopadu > 0)
            testovatPoDopadu = (testovatPoDopadu + 1) % 3;
        else
            testovatSkok = place.y > highestLevel() + 30;  // px: fast enough
    }
    const double d = std::abs(vy) * prirustek - g * prirustek * prirustek / 2;
    return testovatSkok && place.y - d < dejVysku(place.x);
}

void Ride::rideTrack() {
    double divisor = treniKruh;
    if (!onLoop()) {
        divisor = treniSvah;
        place.y = dejVysku(place.x);
        h = track.zeme - place.y;
    }
    if (hasFriction) {
        for (const Corner& corner : track.corners) {
            if (!corner.skok && place.x > corner.T1.x && place.x < corner.T2.x)
                divisor = treniOblouk;
        }
        nastavTreni(v / divisor);
        if (state == State::KONEC) return;
    }
    updateSpeed();
}

void Ride::fly() {
    h -= znamenko * vy * prirustek + g * prirustek * prirustek / 2;
    place.y = track.zeme - h;
    vy += znamenko * g * prirustek;
    v = std::hypot(vx, vy);
    if (hasFriction) {
        nastavTreni(v / treniSkok);
        if (state == State::KONEC) return;
        const double speedLeft = std::sqrt(2 * std::max(nonPotential() - EnergieT, 0.0) / m);
        vx *= speedLeft / v;
        vy *= speedLeft / v;
        v = speedLeft;
    }
    // He levels out by a degree a step.
    uhelS = wrapped(uhelS);
    if (uhelS <= 1 || uhelS >= 359)
        uhelS = 0;
    else
        uhelS += uhelS > 180 ? 1 : -1;
    uhelR = radians(uhelS);
    if (place.y > dejVysku(place.x)) land();
}

void Ride::land() {
    constexpr double steep = 315;      // degrees: rising ahead at 45; 270 would be upright
    constexpr double difference = 40;  // degrees between flight and slope that he can land with
    place.y = std::max(dejVysku(place.x), highestLevel() + 2);
    h = track.zeme - place.y;
    const double flightDirection = wrapped(znamenko * stage::rounded(degrees(std::atan2(vy, vx))));
    const double ahead = dejVysku(place.x + znamenko) - dejVysku(place.x);
    const double slopeDirection = stage::rounded(wrapped(degrees(std::atan2(ahead, 1))));
    if (hasFriction) nastavTreni(v / treniDopad);
    testovatPoDopadu = 1;
    skok = false;
    POZICE = place.x <= zacatek ? slopes : place.x < track.zacatekKruhu1() ? flatOut : flatBeyond;
    netocit = netocit || POZICE == flatBeyond;
    if (!canMove() || slopeDirection <= 270 || slopeDirection > steep ||
        std::abs(flightDirection - slopeDirection) <= difference)
        return;
    vx = std::abs(vx);  // the fall goes its own way
    vy = std::abs(vy);
    state = znamenko < 0             ? State::padaniZEsvahu1
            : place.x > stredKruznic ? State::padaniZEsvahu2
                                     : State::padaniZEsvahu0;
}

void Ride::changeSection() {
    const double x = place.x;
    switch (POZICE) {
        case slopes:
            if (x > zacatek) POZICE = flatOut;
            break;
        case flatOut:
            if (x > track.zacatekKruhu1() && !skok) POZICE = entryOut;
            break;
        case exitOut:
            if (x > track.konecKruhu2()) POZICE = flatBeyond;
            break;
        case flatBeyond:
            if (x > konec) POZICE = onRamp;
            break;
        case onRamp:
            if (x < konec) POZICE = flatBack;
            break;
        case flatBack:
            if (x <= track.konecKruhu2()) POZICE = exitBack;
            break;
        case entryBack:
            if (x < track.zacatekKruhu1()) POZICE = flatBefore;
            break;
        case flatBefore:
            if (x <= zacatek) POZICE = slopes;
            break;
        default:
            break;
    }
}

// Where his energy is all but spent, the skier turns back. Off the loop's upper arc he falls as
// soon as he is too slow to be pressed against it: v^2 < g r cos(angle from the top).
void Ride::turnBack() {
    if (POZICE == topOut || POZICE == topBack) {
        if (v * v >= g * (circle().centre.y - place.y)) return;
        state = State::padaniZoblouku;
        vx *= znamenko;  // from here on as they are seen
        vy *= znamenko;
        return;
    }
    if (place.y >= highestLevel() + turningBand || skok || isFalling()) return;
    // Not again in the zone where he has only just turned, unless he would climb on without energy,
    // and not where it goes down: he would turn to and fro on the top of a hump.
    const int zone = track.dejPozici(place.x);
    const double down = znamenko * std::sin(dejUhelR());
    const bool isSpent = nonPotential() <= EnergieT;
    if (isSpent ? down >= 0 : zone == poziceVraceni || down > 0) return;
    v = vx = vy = 0;
    h = track.zeme - highestLevel();
    if (POZICE == entryOut || POZICE == exitBack) {
        POZICE = POZICE == entryOut ? entryBack : exitOut;
        place.y = std::max(place.y + 2, circle().centre.y + 1);  // onto the arc that leads down
    }
    poziceVraceni = zone;
    // A skier that friction brings to rest glides on over the flat, and looks ahead in the valley.
    const auto isJustAbove = [this](double bottom) {
        return hasFriction && !onLoop() && place.y >= bottom - 8 && place.y <= bottom;
    };
    if (place.x > track.lokMaximum.x && isJustAbove(track.rovina)) return;
    znamenko = -znamenko;
    if (place.x < track.lokMaximum.x && isJustAbove(track.lokMinimum.y)) return;
    looksLeft = znamenko < 0;
}

// Lowers the level that can be reached.
void Ride::warm(double d) {
    vratit -= d;
    EnergieT = std::min(m * g * (rampa - vratit), nonPotential());
}

// Slow and with little energy left, the skier comes to his end.
void Ride::nastavTreni(double d) {
    if (state == State::KONEC) return;
    warm(d);
    const bool inValley = place.x < track.lokMaximum.x;
    const double bottom = inValley ? track.lokMinimum.y : track.rovina,
                 heatShare = inValley ? 0.7 : 0.8;
    if (EnergieT <= heatShare * nonPotential() || v >= 50 || std::abs(place.y - bottom) >= 8)
        return;
    if (std::abs(place.y - bottom) < 1) return halt(bottom);
    state = State::DOJET;
}

void Ride::halt(double bottom) {
    place.y = bottom;
    uhelS = 0;
    v = vx = vy = 0;
    h = track.zeme - bottom;
    EnergieT = nonPotential();
    state = State::KONEC;
}

// The last px: one a frame, to the bottom of the valley or down to the flat.
void Ride::dojetZesvahu() {
    const bool inValley = place.x < track.lokMaximum.x;
    const double bottom = inValley ? track.lokMinimum.y : track.rovina;
    if (!inValley && onLoop()) {
        const bool atEntry = POZICE == entryOut || POZICE == entryBack;
        place.x += atEntry ? -1 : 1;
        place.y = circle().centre.y +
                  std::sqrt(std::max(
                      circle().r * circle().r - std::pow(place.x - circle().centre.x, 2), 0.0));
    } else {
        const double target = inValley ? track.lokMinimum.x : stredKruznic;
        place.x += place.x < target ? 1 : -1;
        place.y = dejVysku(place.x);
    }
    uhelR = dejUhelR();
    uhelS = degrees(uhelR);
    h = track.zeme - place.y;
    EnergieT = std::min(EnergieT + 1, nonPotential());
    if (std::abs(place.y - bottom) < 1) halt(bottom);
}

// On a parabola, skis outward; where he meets the loop again, down its inside.
void Ride::fallInLoop() {
    place = place + Point{vx, vy + g * prirustek / 2} * prirustek;
    const auto& [entry, upper, exit] = track.loop;
    const Circle& wall = place.y < upper.centre.y ? upper : place.x > stredKruznic ? entry : exit;
    const double angle = std::atan2(wall.centre.y - place.y, wall.centre.x - place.x);
    const double turn = std::remainder(degrees(angle) + 90 - uhelS, 360);
    if (distance(place, wall.centre) < wall.r) {
        uhelS += std::clamp(turn, -6.0, 6.0);
    } else {
        uhelS += turn;
        place = wall.centre - stage::polar(wall.r, angle);
    }
    if (place.y >= track.rovina - 8) lie({place.x, track.rovina - 8}, 160);
}

void Ride::keepFalling() {
    const double drop = vy * prirustek + g * prirustek * prirustek / 2;
    const State thisFall = state;
    switch (thisFall) {
        case State::padaniZoblouku:
            fallInLoop();
            break;
        case State::padaniZEsvahu1:  // back to the right, as far as it slopes down
            place.x += vx * prirustek;
            place.y = dejVysku(place.x);
            uhelS += 15;
            if (dejVysku(place.x + 4) <= place.y) lie({place.x, place.y - 4}, 100);
            break;
        default: {  // back to the left, down into the valley or to the foot of the ramp
            const bool fromRamp = thisFall == State::padaniZEsvahu2;
            const double bottom = fromRamp ? track.rovina - 14 : track.lokMinimum.y - 8;
            place.y = std::min(place.y + drop, bottom);
            place.x = track.dejPoziciNaSvahu(place);
            uhelS -= 10;
            if (place.y < bottom) break;
            if (fromRamp)
                lie({place.x - 10, bottom}, -145);
            else
                lie({track.lokMinimum.x + 10, bottom}, -100);
        }
    }
    vy += g * prirustek;
    if (hasFriction)
        warm(std::abs(vy) / (thisFall == State::padaniZoblouku ? treniSkok : treniDopad));
    h = track.zeme - place.y;
}

void Ride::lie(Point where, double tilt) {
    place = where;
    uhelS = tilt;
    state = State::SPADL;
}

}  // namespace mech_zze
