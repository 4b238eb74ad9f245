#include "sims/electricity/ele_wimshurst/model.h"

#include <cmath>

#include "stage/geometry.h"

namespace ele_wimshurst {

namespace {

constexpr double fullTurn = 360, cycle = 1800;  // degrees: 12 and 11 turns of the discs
constexpr double quarterTurn = 90;
constexpr double fullSpeed = 4;  // degrees of the crank in a frame
constexpr double reach = 6;      // degrees: so near to a brush or comb a sector touches it

// Places around the axle, in degrees from the right side downwards: the brushes of each disc, and
// a comb. The right comb stands opposite.
struct Brushes {
    double lower, upper;
};
constexpr Brushes frontBrushes{45, 225}, backBrushes{135, 315};
constexpr double leftComb = 180;

constexpr int longestPause = 9;  // steps from one charged sector at a comb to the next
constexpr int fullJars = 6;      // charges that the gap no longer withstands

// How many times `krok` the crank turns until the first charge has spread all around.
constexpr int shiftsUntilCharged = 271;

constexpr int wrapped(int i) { return (i % sectorCount + sectorCount) % sectorCount; }
constexpr int opposite(int i) { return wrapped(i + sectorCount / 2); }
double folded(double angle) { return std::fmod(angle + fullTurn, fullTurn); }
bool touches(double angle, double place) { return std::abs(angle - place) < reach; }

}  // namespace

// --- Turning

void Model::accelerate() {
    prirustekKreslit = prirustekKreslit < fullSpeed ? prirustekKreslit * 1.02 + 0.03 : fullSpeed;
}

void Model::turnCrank(double angle) {
    ROTACE += angle;
    otoceniRumpal += angle;
}

void Model::turnDiscs() {
    while (ROTACE >= cycle) ROTACE -= cycle;
    while (otoceniRumpal >= quarterTurn) otoceniRumpal -= quarterTurn;
    rotace1 = std::fmod(ROTACE * prevod1, fullTurn);
    rotace2 = std::fmod(ROTACE * prevod2, fullTurn);
}

bool Model::waitForSpark() {
    ++VYBOJ;
    const double frames = stage::onLine(gap, {1, 5}, {45, 20});  // from one to the next
    if (prirustekKreslit != fullSpeed || VYBOJ < frames) return false;
    VYBOJ = 0;
    return true;
}

// --- Charging

void Model::restart() {
    ROTACE = rotace1 = rotace2 = otoceniRumpal = 0;
    PREKRYVAJISE = -1;
    PROTI_0 = 0;
    NABOJ = 0;
    NABIJIM = false;
    sinceCollected = longestPause;
    frontRod = backRod = {};
    front.fill(frontNeutral);
    back.fill(backNeutral);
    back[firstSector] = SMER_VYBOJE ? positive : negative;
}

void Model::prepare(int stage) {
    VYSVETLENI = stage;
    if (stage < 3) NABOJ = 0;
    NABIJIM = false;
    sinceCollected = longestPause;
    PROTI_0 = shiftsUntilCharged % sectorCount;
    PREKRYVAJISE = -1;
    ROTACE = shiftsUntilCharged * krok;
    const Sector a = SMER_VYBOJE ? positive : negative, b = oppositeCharge(a);
    for (int i = 0; i < sectorCount; ++i) {
        front[i] = i >= 6 && i < 18 ? b : a;
        back[i] = i >= 7 && i < 19 ? a : b;
    }
}

Model::Change Model::charge(bool runs) {
    Change change{.rods = !runs};
    if (!runs) {
        frontRod = backRod = {};
        sinceCollected = longestPause;
    }
    ++PREKRYVAJISE;
    if (PREKRYVAJISE == 1) {  // the sectors have moved on: what was only drawn there runs back
        for (int i = 0; i < sectorCount; ++i) {
            if (front[i] >= facingPositive) front[i] = frontNeutral;
            if (back[i] >= facingPositive) back[i] = backNeutral;
        }
    }
    if (VYSVETLENI >= 2) {
        const int before = NABOJ;
        const bool ranBefore = NABIJIM;
        collect();
        change.jars = NABOJ != before || NABIJIM != ranBefore;
    }
    if (PREKRYVAJISE == krokovani) {
        PREKRYVAJISE = 0;
        PROTI_0 = wrapped(PROTI_0 + 1);
        ++frontRod.idle;
        ++backRod.idle;
        induce();
        change.rods = true;
    }
    return change;
}

bool Model::discharge() {
    if (VYSVETLENI != 3 || std::abs(NABOJ) < fullJars) return false;
    NABOJ = 0;
    return true;
}

// The left comb takes one charge from both discs, the right comb the other one.
void Model::collect() {
    const Sector left = SMER_VYBOJE ? negative : positive, right = oppositeCharge(left);
    ++sinceCollected;
    for (int i = 0; i < sectorCount; ++i) {
        if (!touches(folded(rotace1 + pitch * i), leftComb)) continue;
        const int j = wrapped(i + PROTI_0);
        if (front[i] != left || back[j] != left) continue;
        if (front[opposite(i)] != right || back[opposite(j)] != right) continue;
        NABOJ += SMER_VYBOJE ? 1 : -1;
        sinceCollected = 0;
        front[i] = front[opposite(i)] = frontNeutral;
        back[j] = back[opposite(j)] = backNeutral;
    }
    NABIJIM = sinceCollected < longestPause;
}

// Each charged sector works on the one that it faces. A sector that is charged here works on others
// in the same step, if its turn comes later.
void Model::induce() {
    // `source` works on sector i of the other disc, which stands at `angle`. Where a brush touches
    // that one, the rod carries its like charge to the sector opposite.
    const auto workOn = [](Sector source, Disc& disc, int i, double angle, const Brushes& brushes,
                           Rod& rod) {
        if (!isCharged(source)) return;
        if (!isCharged(disc[i])) disc[i] = source == positive ? facingPositive : facingNegative;
        const bool isLower = touches(angle, brushes.lower);
        if (!isLower && !touches(angle, brushes.upper)) return;
        disc[i] = oppositeCharge(source);
        disc[opposite(i)] = source;
        rod = {.idle = 0, .isTopPositive = isLower == (source == positive)};
    };
    for (int i = 0; i < sectorCount; ++i) {
        const int f = wrapped(i - PROTI_0), b = wrapped(i + PROTI_0);
        workOn(back[i], front, f, folded(rotace1 + pitch * f), frontBrushes, frontRod);
        workOn(front[i], back, b, folded(pitch * b - rotace2), backBrushes, backRod);
    }
}

}  // namespace ele_wimshurst
