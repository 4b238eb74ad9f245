// The chart of two oscillations and their sum over a minute, with a cursor that reads them. The
// controls stand in rows below it: two with their readouts beside them, or three, whose readouts
// stand in a column beside the chart.
#pragma once

#include <functional>
#include <string>

#include "common/pair.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

// All is clear of the lowest place of the cursor's readings.
constexpr stage::SceneSize superpositionScene(int controls) {
    return controls == 2 ? stage::SceneSize{640, 448} : stage::SceneSize{800, 500};
}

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
    void postavUkazatel(double konecOsy);
    void kresleni();

    const Oscillation first, second;
    stage::Item &osy, &MCsinusoida1, &MCsinusoida2, &MCsinusoida, &MCukazatel;
    stage::Item &MCosa, &MCdata;
    stage::Text *textT, *textY1, *textY2, *textY;
    bool kreslit = false;  // the cursor is being dragged
    stage::EveryFrame akceKresleni;
};

// Which of the controls below the chart.
struct ControlRow {
    int row, controls;
};
PairPlace superpositionRow(const ControlRow&, const std::string& symbol, const std::string& unit);
struct RowLine {
    int row, line = 0, lines = 1;  // the readout is one of several, one below the other
};
// Beside one of two controls.
stage::Text& addRowValue(stage::Item& scene, const RowLine&, const std::string& name,
                         const std::string& symbol, const std::string& unit);
// In the column beside the chart, from the top.
stage::Text& addColumnValue(stage::Item& scene, int place, const std::string& name,
                            const std::string& symbol, const std::string& unit);

}  // namespace kit
