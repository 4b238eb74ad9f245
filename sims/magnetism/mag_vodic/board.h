// A glass board with an upright conductor through it, and what shows the field around it: field
// lines, a compass, the field vector at the compass. Board axes: x right, y away from the viewer, z
// up.
#pragma once

#include <array>
#include <string>

#include "stage/film.h"

namespace mag_vodic {

// px of the board from the conductor: as near and as far as the compass goes.
constexpr double odstupKompasu = 34, farthestCompass = 105;
constexpr double vyskaStrelky = 35;  // the needle's height above the board
constexpr double pomer = 10.0 / 7;   // px of the board for one of the pointer
constexpr double boardsY = 160, eyeY = 90, fieldOfView = 30;  // px, px, degrees: how they are seen
constexpr int pocetElektronu = 20;                            // in each part of a conductor
constexpr double maxVzdElektronu = 500;                       // px: their way there

enum class Current { none, down, up };

// Where the compass stands on the board, seen from the conductor.
struct Compass {
    stage::Point place;  // px
    double r, bearing;   // px, radians
    bool inFront() const { return place.y < 0; }
};

void drawCurrentSign(stage::Drawing&, stage::Point middle = {});  // its letter on a disc

class Board : public stage::Item {
public:
    explicit Board(double towardsMiddle);  // 1: the scene's middle is to its right, -1: to its left

    void smerSipek(Current, double r);           // the field lines' arrows
    void smerIndukce(const Compass&, Current);   // marks at all heights; none: they are hidden
    void tilt(double degrees);                   // about x
    void nastavProud(Current);                   // its arrow and its letter
    void viditelnostSilocar(bool);               // the field lines
    void viditelnostAktualniSilocary(bool);      // the one through the compass
    void pohybKompasu(const Compass&, Current);  // the compass goes there
    void smerAktualniIndukce(const Compass&, Current);        // the field vector at the compass
    void neViditelnostAktualniCary();                         // hides it
    double needleDirection() const;                           // degrees: where it points
    void swingNeedle(const std::string& swing, double from);  // from there to its new rest
    void holdNeedle(const std::string& swing);                // it waits at the swing's start

    // The electrons' y in the upper and the lower part of the conductor, 0 at the board.
    std::array<Item*, pocetElektronu> upper, lower;

private:
    static constexpr int heightCount = 4;
    struct Side {  // what there is in front of the conductor and again behind it
        std::array<Item*, heightCount> fieldLines;
        Item *fieldLine, *baseBottom, *baseSide, *baseTop, *pin;
        stage::Film* needle;
        Item *distanceLine, *distanceStart, *distanceEnd, *distanceLetter, *vectorLine, *vectorTip,
            *fieldLetter;
        std::array<Item*, 7> vectorParts() const {
            return {distanceLine, distanceStart, distanceEnd, distanceLetter,
                    vectorLine,   vectorTip,     fieldLetter};
        }
    };
    Item& addFieldLines(int height, bool inFront);
    void addCompass(bool inFront);
    void addVector(bool inFront);
    Item& addConductor(const char* name, double turn, std::array<Item*, pocetElektronu>&,
                       int times);
    void addGlass();
    Side& side(bool inFront) { return sides[inFront ? 0 : 1]; }
    const stage::Film& shownNeedle() const {
        return *(sides[0].needle->visible ? sides[0] : sides[1]).needle;
    }

    std::array<Side, 2> sides;  // in front, behind
    double swingStart = -180;   // degrees from its rest: where the needle's swing begins
    Item *MCsipka1, *MCsipka2;  // arrowheads on the field line through the compass
    Item *MCsipkaProud1, *MCsipkaProud2, *MCproud1, *MCproud2;  // the current's arrows, its letters
};

}  // namespace mag_vodic
