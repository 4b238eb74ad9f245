// Two coins that are flicked with a finger, slide along the line through their centres and collide.
// The table has no friction.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace srazka {

constexpr double sirka = 960, vyska = 600;  // px: the table
constexpr double hranice = 20;              // px that a coin keeps from the table's edges
constexpr double vrh = 80;                  // px that it keeps from the middle besides
constexpr double pomerRychlost = 4;         // mm/s that move a coin by 1 px in a step

enum class Druh { pruzna, nepruzna };  // they bounce off each other, or go on as one

struct Mince {
    double hmotnost = 0;  // g
    double polomer = 0;   // px
    double rychlost = 0;  // mm/s along the line of centres, from coin 1 to coin 2
    stage::Point stred;   // px
};

struct Prst {             // the finger that flicks a coin
    stage::Point misto;   // px
    double natoceni = 0;  // degrees from upright
    bool uderil = false;
};

struct Deje {                    // what has happened in a step
    std::array<bool, 2> uder{};  // a coin was flicked
    bool srazka = false;
    bool konec = false;  // a coin has reached the table's edge
};

class Model {
public:
    explicit Model(Druh druh) : druh(druh) {}

    const Druh druh;
    std::array<Mince, 2> mince;
    std::array<Prst, 2> prsty;

    stage::Rect oblast(int i) const;       // where a coin's centre may be placed
    void najdiSmer();                      // after a coin was placed
    double uhelR() const { return uhel; }  // rad: the line of centres
    stage::Point smer() const { return stage::polar(1, uhel); }

    // --- Speeds are set by moving the fingers along the lower edge.
    static stage::Point klid(int i, double rychlost = 0);  // where a finger lies for a speed
    static double rychlostPrstu(int i, double x);

    bool potkajiSe() const;             // they will meet, and on the table
    stage::Point setkani(int i) const;  // where a coin is then; of resting ones: at equal speeds
    Deje krok(bool plynule);  // `plynule`: in a run, where the coins rest a moment when they touch
    void zacniZnovu();        // the coins wait for their fingers again
    bool srazilySe() const { return poSrazce; }
    bool jsouSpojene() const { return poSrazce && druh == Druh::nepruzna; }

private:
    double mezera() const;  // px that they have to come closer to collide
    bool doletel(int i);
    bool klouzej();
    void srazka();
    void vratPrst(int i);
    bool pohybPoSrazce();

    double uhel = 0;
    bool poSrazce = false;
    int odpocinek = 0;  // steps that the coins still rest
};

}  // namespace srazka
