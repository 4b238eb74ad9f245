// The chart of two oscillations and their sum over a minute, with a cursor that reads them. The
// controls stand in rows below it, each with the readouts that belong to it.
#pragma once

#include <functional>
#include <string>

#include "common/pair.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

// Below the chart stand two or three rows, clear of the lowest place of the cursor's readings.
constexpr stage::SceneSize superpositionScene(int rows) { return {640, rows == 2 ? 448.0 : 500.0}; }

struct Oscillation {
    std::function<double(double t)> y;  // at a time in s, in amplitudes
    std::string formula;
};

class Superposition {
public:
    // The ground too, with cards for so many rows below the chart.
    Superposition(stage::Module& scene, int rows, Oscillation first, Oscillation second);
    void kresli();  // the curves anew, and the cursor's readings

private:
    void postavUkazatel(double konecOsy);
    void kresleni();

    const Oscillation first, second;
    stage::Item &osy, &MCsinusoida1, &MCsinusoida2, &MCsinusoida, &MCukazatel;
    stage::Item &MCosa, &MCdata;
    stage::Text *textT, *textY1, *textY2, *textY;
    bool kreslit = false;  // the cursor is being dragged
    stage::EveryFrame akceKresleni;
};

// What stands on the cards below the chart.
PairPlace superpositionRow(int row, const std::string& symbol, const std::string& unit);
struct RowLine {
    int row, line = 0, lines = 1;  // the readout is one of several, one below the other
};
stage::Text& addRowValue(stage::Item& scene, const RowLine&, const std::string& name,
                         const std::string& symbol, const std::string& unit);

}  // namespace kit
