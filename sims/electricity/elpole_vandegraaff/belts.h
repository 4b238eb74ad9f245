// The two belts of the generator: which way they run, and where their marks are. Places are px of
// the belts' own items.
#pragma once

#include <array>
#include <cmath>
#include <optional>
#include <string_view>

#include "stage/geometry.h"

namespace elpole_vandegraaff {

// The drive belt, from the wheel over the small pulley and back. Px, unless it says otherwise.
constexpr int remen = 995;         // the whole loop
constexpr double remen1 = 205.67;  // its upper run
constexpr double kolo2 = 72.57;    // around the small pulley
constexpr double remen2 = 212.55;  // its lower run; what is left lies around the wheel
constexpr double uhelRemen1 = 0.337023078560105;      // rad: how far the upper run falls
constexpr double uhelRemen2 = 0.41678462537624583;    // rad: how far the lower one falls on its way
constexpr double prirustekRemen = 9.079166666666667;  // px a step
constexpr stage::Point lowerRunStart{194.8, 111.3};   // where the lower run begins

// Where a mark is seen after this way along the belt; nowhere while it goes round a wheel.
struct MarkPlaces {
    std::optional<stage::Point> top, down;  // on the upper run, on the lower one
};
inline MarkPlaces markPlaces(double way) {
    if (way > remen) way -= remen;
    MarkPlaces places;
    if (way < remen1) places.top = {way * std::cos(uhelRemen1), way * std::sin(uhelRemen1)};
    const double onLower = way - (remen1 + kolo2);
    if (onLower > 0 && onLower < remen2) {
        places.down = {lowerRunStart.x - onLower * std::cos(uhelRemen2),
                       lowerRunStart.y + onLower * std::sin(uhelRemen2)};
    }
    return places;
}

// The charge belt in steps of its motion: down on the right, around the lower pulley, up on the
// left and around the upper one. Places on it are counted in twos.
constexpr std::array<stage::Point, 43> pozicePas{
    {{73, 55},        {73.95, 69.1},   {74.95, 83.2},   {75.9, 97.3},   {76.9, 111.45},
     {77.85, 125.55}, {78.85, 139.65}, {79.85, 153.8},  {80.8, 167.9},  {81.8, 182},
     {82.75, 196.15}, {83.75, 210.25}, {84.75, 224.35}, {85.7, 238.5},  {86.7, 252.6},
     {87.65, 266.7},  {85.55, 280.2},  {77.35, 291.6},  {65.25, 298.7}, {51.25, 300.2},
     {37.9, 295.9},   {27.45, 286.5},  {21.7, 273.7},   {21.7, 259.65}, {27.45, 246.8},
     {36.35, 237.1},  {45.7, 224.5},   {46, 210.65},    {44.6, 196.6},  {43.2, 182.5},
     {41.8, 168.4},   {40.4, 154.35},  {39, 140.25},    {37.6, 126.2},  {36.2, 112.1},
     {34.8, 98},      {33.4, 83.95},   {32, 69.85},     {30.6, 55.8},   {33.95, 42.85},
     {45, 34.3},      {58.9, 33.85},   {70.45, 41.6}}};
constexpr int beltPlaces = 2 * int(pozicePas.size());

inline stage::Point onBelt(int index) {  // also beyond the ends
    return pozicePas[(index + beltPlaces) % beltPlaces / 2];
}

// An arrow is seen where the belt carries charge: the positive one up to the sphere from index 50
// on, the negative one down from 82 on. In between the combs have taken it off.
struct Look {
    std::string_view name;
    int from, drawn;  // the first index with this look, and the one that its picture bends for
};
constexpr std::array<Look, 12> looks{{{"s0_30", 0, 14},
                                      {"s30", 30, 30},
                                      {"s32", 32, 32},
                                      {"s34", 34, 34},
                                      {"nothing", 36, 0},
                                      {"s50", 50, 50},
                                      {"s52", 52, 52},
                                      {"s50_74", 54, 62},
                                      {"s74", 74, 74},
                                      {"nothing", 76, 0},
                                      {"s82", 82, 82},
                                      {"s84", 84, 84}}};
inline std::string_view arrowLook(int index) {
    std::string_view name;
    for (const Look& look : looks) {
        if (index >= look.from) name = look.name;
    }
    return name;
}

}  // namespace elpole_vandegraaff
