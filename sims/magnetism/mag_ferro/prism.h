// What the bars are made of and what they attract: two-coloured magnets, large ones and domains,
// and pins. All are seen in one view.
#pragma once

#include <array>

#include "common/view3d.h"
#include "stage/film.h"

namespace mag_ferro {

// How all of it is turned, in degrees about x, y and z: a magnet's north points down the scene, and
// -z of the pins' space up. A magnetized domain looks the same way, at 263 degrees about x.
constexpr kit::Point3 OTOCENI{263, 0, 345};

constexpr stage::Colour north = 0xFF0000;
constexpr stage::Colour barva1 = 0x0000FF, barva2 = 0x009900;  // the south: blue, or green

// A box twice as long as wide, whose +z half is red, its north; its origin is its middle.
class CmagnetFerromagnetismus : public stage::Item {
public:
    CmagnetFerromagnetismus(double lineWidth, double width);

    void zmena(double otoceniX);  // turns and redraws it
    void paint(bool blue);        // its south blue, or green
    void nastavOtoceni();         // a random angle, at most half a turn from where it is magnetized

    double otoceni = 0;  // degrees about x: where the domain looks by itself

private:
    void nakresliHranol();  // the box

    const double lineWidth;                     // px: the outlines' width
    bool modra = true;                          // its south is blue
    std::array<kit::Point3, 12> hranol3Dstart;  // +z end, -z end, the middle where colours meet
    std::array<kit::Point3, 12> hranol3D;       // the same, turned
};

constexpr double delkaSpendliku = 30;  // px: a pin's length

// A pin. Its head stays on the table, its shaft rises about it.
class CspendlikFerromagnetismusExterni : public stage::Item {
public:
    explicit CspendlikFerromagnetismusExterni(kit::Point3 head);
    void magnetizace(double height);  // the tip's, from 0 to -30

private:
    void nakreslispendlik();  // the pin as it lies
    void drawShaft(kit::Point3 tip);

    const kit::Point3 kulicka;     // its head
    const double uhel;             // rad: where the shaft points on the table
    const stage::Colour barvaKov;  // the shaft's
};

}  // namespace mag_ferro
