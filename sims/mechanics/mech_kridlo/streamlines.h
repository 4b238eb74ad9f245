// Seven streamlines around a wing. Heads that set out together lay a marker a tick: above the wing
// they run faster, so there the markers lie farther apart.
#pragma once

#include <array>
#include <vector>

#include "stage/film.h"

namespace mech_kridlo {

constexpr int lineCount = 7;           // four above the wing, three below
constexpr int celkemMolekul = 110;     // markers of each
constexpr double odstupProudnic = 37;  // px

// How far a line is bent from its base line at x: px, downwards.
double dej0(double x);  // the highest
double dej3(double x);  // next to the wing's upper face
double dej4(double x);  // next to its lower face
double dej6(double x);  // the lowest

// A marker: 1 plain, 2 highlighted, 3 tagged.
class Cmolekula : public stage::Film {
public:
    Cmolekula();
};

class Streamlines {
public:
    Streamlines(stage::Item& scene, double y);  // y of the lines' containers
    void start();
    void kresleni1();                // one step of the heads
    bool kresleni2(bool isErasing);  // one step of the looks; true: all markers have been erased
    bool areLaid() const { return PROUDNICE; }

private:
    void changeSpeeds();

    std::array<stage::Item*, lineCount> containers;  // of each line's markers
    std::array<stage::Item*, lineCount> heads;
    std::array<std::vector<Cmolekula*>, lineCount> markers;
    std::array<double, lineCount> cas{};        // px: x of each head
    std::array<double, lineCount> prirustek{};  // its speed, in base steps
    int k = 0;                                  // the next marker to lay
    int kkk = 0;                                // the first tagged one; every tenth is highlighted
    int kstop = 0;                              // the next one to erase
    bool PROUDNICE = false;                     // all have been laid
};

}  // namespace mech_kridlo
