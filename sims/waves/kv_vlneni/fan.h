// A spectator: a small film with a cheering loop of each kind and the poses of a standing wave.
#pragma once

#include "stage/film.h"

namespace kv_vlneni {

constexpr double sirkaFana = 50, vyskaFana = 75;  // px

// What the spectators see of the stadium.
struct Stadion {
    bool Gstav = false;    // the wave runs
    bool stojate = false;  // as a standing wave
};

class CFan : public stage::Film {
public:
    // `start`: how the column moves in a standing wave, 1 to 5.
    CFan(const Stadion&, int start);
    void obarvi(stage::Colour);

    bool fandit = false;  // has begun to cheer
    const int start;

private:
    void postav();
    void postoj(int snimek);

    // Legs, shoes, body.
    Item &Fan_nohy = add("Fan_nohy"), &Fan_boty = add("Fan_boty"), &Fan_telo = add("Fan_telo");
    Item &Fan_nohy_barva = Fan_nohy.add("Fan_nohy_barva"),
         &Fan_boty_barva = Fan_boty.add("Fan_boty_barva");
    Item &levaRuka = Fan_telo.add("levaRuka"), &pravaRuka = Fan_telo.add("pravaRuka");
    Item& Fan_telo_barva = Fan_telo.add("Fan_telo_barva");
};

}  // namespace kv_vlneni
