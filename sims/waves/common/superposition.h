// The chart of two oscillations and their sum over a minute, with a cursor that reads them. The
// readouts stand in a column beside it, two or three controls in rows below.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "common/pair.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

// So high that the cursor's readings at their lowest are clear of the controls.
constexpr stage::SceneSize superpositionScene{800, 500};

struct Oscillation {
    std::function<double(double t)> y;  // at a time in s, in amplitudes
    std::function<double()> f;          // Hz
    std::string formula;
};

class Superposition {
public:
    // The ground too, with cards for two or three controls below the chart.
    Superposition(stage::Module& scene, int controls, Oscillation first, Oscillation second);
    void draw();  // the curves anew, and the cursor's readings
    // Where a control stands below the chart, the first one in row 0.
    PairPlace row(int row, const std::string& symbol, const std::string& unit) const;
    // One of so many lines in the column beside the chart.
    stage::Text& addValue(int line, int lines, const std::string& name, const std::string& symbol,
                          const std::string& unit);

private:
    void addCursor(double gridBottom);
    void drawCurves();
    bool sweeps() const;  // some of the curves is pale
    void calmDown();      // a frame of that
    void showReadings();  // of the cursor

    stage::Module& scene;
    const int controls;
    const Oscillation first, second;
    stage::Item &axes, &MCsinusoida1, &MCsinusoida2,  // the curves of `first` and `second`
        &MCsinusoida,                                 // that of their sum
        &MCukazatel;                                  // the cursor
    stage::Item &MCosa,                               // the cursor's line
        &MCdata,                                      // its readings
        &strip;                                       // behind them
    const double axisY, sumAxisY;      // y of the axes: of both oscillations, of their sum
    std::array<stage::Item*, 3> dots;  // where the cursor's line meets the curves
    stage::Text *textT, *textY1, *textY2, *textY;

    // As one drags a frequency, the waves sweep past: those at the time t move by t times its
    // change. Where no eye can follow them the curve is pale for a moment, or it would flicker. A
    // step alone is seen at once.
    struct Sweep {
        double f;          // Hz: as it was drawn last
        double until = 0;  // ms: a change before that goes on with the last one
        double pace = 0;   // Hz: how far it has changed of late
        void changeTo(double next);
        double strength(double t) const;  // the curve's opacity
    };
    Sweep firstSweep{first.f()}, secondSweep{second.f()};
    stage::EveryFrame calming{MCsinusoida, [this] { calmDown(); }};
};

}  // namespace kit
