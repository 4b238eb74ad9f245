// The machine charges itself by influence. Its two glass discs turn against each other, each with
// 24 sectors of foil. A charged sector draws the opposite charge into the sector that faces it on
// the other disc. Where a brush touches that one, the like charge runs off through the brush's rod
// into the sector at the rod's other end, and both stay charged. So each disc charges the other,
// more and more sectors. Whatever a sector brings to a brush, it always leaves it with the same
// sign: the discs turn, but the pattern of their charge stands still. So each of the two combs,
// which carry charge away into two jars, meets one sign only.
#pragma once

#include <array>

namespace ele_wimshurst {

constexpr double prevod1 = 2.4, prevod2 = 2.2;  // turns of the front, the back disc per crank turn
constexpr int sectorCount = 24;                 // sectors of a disc
constexpr double pitch = 360.0 / sectorCount;   // degrees from one to the next
constexpr int firstSector = 6;  // of the back disc: charged when the explanation begins

// While the crank turns by this, each sector comes before the next one of the other disc. The
// explanation divides that into small steps.
constexpr double krok = pitch / (prevod1 + prevod2);      // degrees of the crank
constexpr int krokovani = 3;                              // steps for it
constexpr double prirustekVysvetleni = krok / krokovani;  // degrees of the crank in a step

// What a sector shows: the frames of its picture.
enum Sector {
    frontNeutral = 1,
    backNeutral = 2,
    positive = 3,
    negative = 4,
    facingPositive = 5,  // neutral, but its negative charge is drawn to a positive one
    facingNegative = 6   // the same before a negative one
};
constexpr bool isCharged(int sector) { return sector == positive || sector == negative; }
constexpr Sector oppositeCharge(Sector charged) {
    return charged == positive ? negative : positive;
}
using Disc = std::array<Sector, sectorCount>;

struct Model {
    // --- The crank and what it turns, in degrees
    double ROTACE = 0;         // the crank, 0 to 1800: then both discs stand as at 0
    double rotace1 = 0;        // the front disc, which turns one way
    double rotace2 = 0;        // the back disc, which turns the other way
    double otoceniRumpal = 0;  // the drive wheels, whose art repeats every quarter turn
    static constexpr double slowest = 0.1;
    double prirustekKreslit = slowest;  // degrees in a frame: its speed while it just runs

    void accelerate();             // the crank gathers speed, up to 4 degrees in a frame
    void turnCrank(double angle);  // by so many degrees of the crank
    void turnDiscs();              // the discs, after the crank has moved

    // --- Sparks
    static constexpr double narrowestGap = 1, widestGap = 45.5;
    double gap = widestGap - 30;  // degrees: how far the levers of the spark gap are open
    int VYBOJ = 0;                // frames since the last spark
    bool SMER_VYBOJE = true;      // the left jar's inside is negative; each explanation changes it

    // Counts a frame, and says whether a spark jumps in it. The crank must run at full speed, and
    // the further the gap is open, the longer it takes.
    bool waitForSpark();

    // --- Sectors, while the machine is explained
    int VYSVETLENI = 0;  // 0: it just runs; 1 to 3: the stage of the explanation
    Disc front{}, back{};
    int PROTI_0 = 0;  // front sector i faces back sector i + PROTI_0
    // Steps since sectors last faced each other; at the start and with each stage -1, and then 0.
    int PREKRYVAJISE = -1;
    int NABOJ = 0;         // how often the combs have carried charge into the jars, with its sign
    bool NABIJIM = false;  // charge runs through them

    void restart();           // one charged sector
    void prepare(int stage);  // both discs as the first stage leaves them, for a later one

    // A neutralising rod. While the machine runs it keeps its colour until it has carried nothing
    // twice in a row: it doesn't flicker.
    struct Rod {
        int idle = 2;  // how often sectors have faced each other since it last carried charge
        bool isTopPositive = false;
        bool isCharged() const { return idle < 2; }
    };
    Rod frontRod, backRod;

    struct Change {
        bool rods = false;  // the rods may have another colour
        bool jars = false;  // the jars' charge has changed, or the combs have begun or ended
    };
    // A step, after the discs have turned. A single one shows only the charge that passes in it.
    Change charge(bool runs);

    // In the third stage full jars strike a spark through the gap: then they are empty.
    bool discharge();

private:
    int sinceCollected = 0;  // steps since the combs last took charge

    void collect();  // the combs take charge
    void induce();   // the discs charge each other
};

}  // namespace ele_wimshurst
