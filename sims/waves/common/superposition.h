// The chart of two oscillations and their sum over a minute, with a cursor that reads them. The
// readouts stand in a column beside it, two or three controls in rows below.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "common/pair.h"
#include "stage/module.h"
#include "stage/text.h"

namespace kit {

// All is clear of the lowest place of the cursor's readings.
constexpr stage::SceneSize superpositionScene{800, 500};

struct Oscillation {
    std::function<double(double t)> y;  // at a time in s, in amplitudes
    std::string formula;
};

class Superposition {
public:
    // The ground too, with cards for two or three controls below the chart.
    Superposition(stage::Module& scene, int controls, Oscillation first, Oscillation second);
    void kresli();  // the curves anew, and the cursor's readings

private:
    void addCursor(double gridBottom);
    void kresleni();  // the cursor's readings

    const Oscillation first, second;
    // Both curves, that of their sum, the cursor.
    stage::Item &axes, &MCsinusoida1, &MCsinusoida2, &MCsinusoida, &MCukazatel;
    stage::Item &MCosa, &MCdata, &strip;  // the cursor's line, its readings, the strip behind them
    const double axisY, sumAxisY;         // y of the axes: of both oscillations, of their sum
    std::array<stage::Item*, 3> dots;     // where the cursor's line meets the curves
    stage::Text *textT, *textY1, *textY2, *textY;
};

// Which of the controls below the chart.
struct ControlRow {
    int row, controls;
};
PairPlace superpositionRow(const ControlRow&, const std::string& symbol, const std::string& unit);
// In the column beside the chart.
struct ColumnLine {
    int line, lines, controls;
};
stage::Text& addColumnValue(stage::Item& scene, const ColumnLine&, const std::string& name,
                            const std::string& symbol, const std::string& unit);

}  // namespace kit
