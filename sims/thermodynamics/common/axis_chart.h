// A chart with ticks and numbers at its axes, a cursor on its curve and a mark of it on each axis.
#pragma once

#include <functional>

#include "stage/item.h"

namespace kit {

struct ChartScale {
    double od, po;             // the values at its ends
    double px;                 // of 1
    double sit, zaOsu;         // from grid line to grid line; px that they reach beyond the axis
    double delsi, delsiPul;    // longer ticks: how far apart; px to either side
    double kratsi, kratsiPul;  // shorter ones; 0 apart: none
    double cislo, posledniCislo;
    double prvniVedle;     // px that the first number is moved off the other axis
    const char* velicina;  // a formula, with its unit
};

// A cursor, its tip at (0, 0), lying to the left of it or to the right.
void drawCursor(stage::Drawing&, bool left);

class AxisChart {
public:
    struct Looks {
        stage::Colour pozadi;
        bool left = false;          // of the cursor
        bool drawnLetters = false;  // its numbers are rows of glyphs
        double vys = 10;            // px that those beside the upright axis are raised
    };
    AxisChart(stage::Item& scene, stage::Point origin, const ChartScale& dole,
              const ChartScale& vlevo, const Looks&);

    stage::Point place(double x, double y) const;  // in the chart's own px
    // A red curve on from a point of the quantities, through its places for x = i * krok.
    void krivka(stage::Point odkud, int prvni, int posledni, double krok,
                const std::function<double(double x)>& y);
    void showCursor(double x, double y, double turn);

    stage::Item &MCpozadi, &MCgraf, &MCx, &MCy;
    stage::Item& nazvy;  // of the quantities, over the cross-hair
    stage::Item& MCkurzor;

private:
    void cisla(stage::Item& scene, const Looks&);

    stage::Item& hrotY;         // the arrowhead of MCy
    const double vedleKurzoru;  // px from the axis: nearer to it the cursor covers that
    const ChartScale dole, vlevo;
};

}  // namespace kit
