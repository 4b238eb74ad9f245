// The drum that the crank turns, and two cords on it, which run over the pulleys to the weights.
#pragma once

#include <array>

#include "stage/film.h"

namespace mf_joule {

class Drum {
public:
    explicit Drum(stage::Item& scene);

    void nastavitZavity();    // winds both cords up
    void unwind(int frames);  // the crank goes on by so many
    void rewind(int frames);  // or back
    void endDrop();           // keeps the cords' last turns on the drum

    stage::Film& MCklika;  // the crank

private:
    static constexpr int PocetZAVITU = 14;  // turns of each cord

    // One cord: its turns lie one above the other, the last one leads to the pulley.
    struct Winding {
        int pulley;
        stage::Point end;  // px from the pulley's middle: where the cord meets it
        double y;          // px: where the full drum's cord leaves it
        int direction;     // in which the turns follow from there, the next to unwind first: 1 down
        double offset;     // px from the leading turn's place to its cord
        stage::Film* leading = nullptr;  // where the cord leaves the drum
        std::array<stage::Film*, PocetZAVITU> turns{};
    };

    void addWinding(stage::Item& scene, Winding&, const std::string& letter);
    void turnCrank(int frame);
    void moveWindings(int turn);
    void drawCords(double offset);

    int OTACKY = 0;  // turns that have left the drum
    // To the left pulley, from below; to the right one, from above.
    std::array<Winding, 2> windings{
        {{.pulley = 0, .end = {7.5, -40.7}, .y = 129, .direction = -1, .offset = 10},
         {.pulley = 1, .end = {-13.5, -38.7}, .y = 100, .direction = 1, .offset = 0}}};
};

}  // namespace mf_joule
