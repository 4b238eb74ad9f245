// The construction as data: what is drawn on the sheet between which frames, and where the tools
// are.
#pragma once

#include <vector>

#include "stage/colour.h"
#include "stage/geometry.h"

namespace mech_sily {

// A crate on a slope of 30 degrees. `dolu` points down the slope, `kolmo` into it.
constexpr double uhel = 30;
constexpr stage::Point pataSvahu{50, 330}, teziste{284, 165};
constexpr stage::Point dolu{-0.8660254037844386, 0.5}, kolmo{0.5, 0.8660254037844386};
constexpr double tiha = 130;                    // px: the weight's arrow
constexpr double slozka1 = tiha / 2;            // px: its part along the slope
constexpr double slozka2 = 112.58330249197702;  // px: its part into it

constexpr int pocetKroku = 8;
// First frames of the steps.
constexpr int zacatky[pocetKroku + 1] = {1, 2, 11, 24, 40, 74, 92, 104, 126};
// And their last ones.
constexpr int konce[pocetKroku + 1] = {1, 10, 23, 39, 73, 91, 103, 125, 170};

struct Cara {  // drawn by the pencil from frame to frame
    stage::Point od, po;
    int prvni, posledni;
    stage::Colour barva;
    double sirka;       // 0: a dashed help line
    const char* popis;  // of a force
};
const std::vector<Cara>& cary();

struct Klic {  // a tool's place at a frame; between two it glides
    int snimek;
    stage::Point misto;
    double natoceni;  // degrees
};
const std::vector<Klic>& trojuhelnik();
const std::vector<Klic>& pravitko();

Klic vSnimku(const std::vector<Klic>&, int snimek);

}  // namespace mech_sily
