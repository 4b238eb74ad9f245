// The refrigerant's closed way. It is pumped round as a gas, turns liquid in the condenser and gas
// again in the evaporator. The same mass passes every place in the same time: the dense liquid
// creeps, the thin gas hurries.
#pragma once

#include <vector>

#include "stage/geometry.h"

namespace mf_lednicka {

constexpr int snimku = 19;  // that the picture's loop shows: one stroke of the piston

struct Misto {            // a place on the way
    stage::Point kde;     // px
    double kapalina = 0;  // how much of the refrigerant is liquid, 0 to 1
    double teplo = 0;     // 0 cold, 1 hot
    double hrdlo = 0;     // how much narrower the pipe is there, 0 to 1
};

// The pump, so many strokes after its piston stood highest.
struct Kompresor {
    double zdvih;             // 0 to 1
    double pist() const;      // px below its highest place
    double stlaceni() const;  // 0 as it was drawn in, 1 as it is pressed out
    bool saje() const;        // the inlet valve is open
    bool vytlacuje() const;   // the outlet valve is open
};

class Okruh {
public:
    Okruh();

    const std::vector<Misto>& trubka() const { return mista; }  // from outlet to inlet valve
    int davek() const { return pocet; }  // portions on the way; one stroke pumps one of them

    // Where one of them is while the piston stands there. The next stroke takes it to the place
    // that the next portion has now.
    Misto davka(int poradi, const Kompresor&) const;

private:
    std::vector<Misto> mista;
    std::vector<double> cas;  // strokes until a portion comes to each of them
    int pocet = 0;
};

// What the pipe joins, px.
constexpr stage::Point saniVentil{350, 272}, vytlakVentil{386, 272};
constexpr double klika = 17, ojnice = 31;  // px: the crank, and the rod from it to the piston

// A pipe that crosses a plate to and fro.
struct Had {
    double vlevo, vpravo, nahore, roztec;  // px
    int pruchodu;
    double dole() const { return nahore + (pruchodu - 1) * roztec; }
};
constexpr Had kondenzator{386, 528, 48, 24.5, 7}, vyparnik{110, 282, 52, 22, 4};

constexpr double kapalinaX = 358;                        // the liquid's pipe up to the throttle
constexpr double skrceniNahore = 92, skrceniDole = 140;  // the throttle in it

}  // namespace mf_lednicka
