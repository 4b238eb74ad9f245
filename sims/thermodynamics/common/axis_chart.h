// A chart with ticks and numbers at its axes, a cursor on its curve and a mark of it on each axis.
#pragma once

#include <functional>

#include "stage/item.h"

namespace kit {

struct ChartScale {
    double from = 0, to;                     // the values at its ends
    double px;                               // in one unit of the quantity
    double gridStep;                         // from grid line to grid line
    double beyondAxis = 5;                   // px that the grid lines reach beyond the axis
    double longTickStep, shortTickStep = 0;  // from tick to tick; 0: none
    double numberStep;                       // from number to number
    double firstAside = 10;                  // px that the first number is moved off the other axis
    const char* quantity;                    // a formula, with its unit
};

// A cursor, its tip at (0, 0), lying to the left of it or to the right.
void drawCursor(stage::Drawing&, bool left);

class AxisChart {
public:
    struct Looks {
        stage::Colour background;
        bool hasLeftCursor = false;    // it lies left of its tip
        bool hasDrawnLetters = false;  // its numbers are rows of glyphs
        double raised = 10;            // px that the numbers beside the upright axis are raised
    };
    AxisChart(stage::Item& scene, stage::Point origin, const ChartScale& xScale,
              const ChartScale& yScale, const Looks&);

    stage::Point place(double x, double y) const;  // in the chart's own px
    // A red curve from a point of the quantities on, through those at x = i * step, where i goes
    // from `first` to `last`.
    void drawCurve(stage::Point from, int first, int last, double step,
                   const std::function<double(double x)>& y);
    void showCursor(double x, double y, double turn);

    stage::Item &MCpozadi,  // the field
        &MCgraf,            // axes and curve
        &MCx, &MCy;         // the cross-hair
    stage::Item& titles;    // of the quantities, over the cross-hair
    stage::Item& MCkurzor;

private:
    void addNumbers(stage::Item& scene, const Looks&);

    stage::Item& arrowhead;    // of MCy
    const double cursorReach;  // px from the axis: any nearer, the cursor covers the arrowhead
    const ChartScale xScale, yScale;
};

}  // namespace kit
