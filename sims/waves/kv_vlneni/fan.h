// A spectator: a small film with a cheering loop of each kind and the poses of a standing wave.
#pragma once

#include "common/person.h"
#include "stage/film.h"

namespace kv_vlneni {

constexpr double fanWidth = 50, fanHeight = 75;  // px
constexpr int cheerFrames = 7;                   // from "pr1" or "po1" on, where it also rests

class CFan : public stage::Film {
public:
    // `start`: how the column moves in a standing wave, 1 to 5.
    CFan(int start, const kit::Looks&);
    void paint(stage::Colour);

    const int start;

private:
    void addParts(const kit::Looks&);
    void takePose(int frame);

    // Fan_nohy: the legs; Fan_boty: the shoes; Fan_telo: the body.
    Item &Fan_nohy = add("Fan_nohy"), &Fan_boty = add("Fan_boty"), &Fan_telo = add("Fan_telo");
    // What of these takes the spectator's colour; so does `Fan_telo_barva`.
    Item &Fan_nohy_barva = Fan_nohy.add("Fan_nohy_barva"),
         &Fan_boty_barva = Fan_boty.add("Fan_boty_barva");
    Item &leftArm = Fan_telo.add("leftArm"), &rightArm = Fan_telo.add("rightArm");
    Item& Fan_telo_barva = Fan_telo.add("Fan_telo_barva");
};

}  // namespace kv_vlneni
