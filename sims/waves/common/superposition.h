// The chart of two oscillations and their sum over a minute, with a cursor that reads them.
#pragma once

#include <functional>
#include <string>

#include "common/pair.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

class Superposition {
public:
    using Vychylka = std::function<double(double t)>;  // at a time in s, in amplitudes

    // `osa`, `osaSouctu`: heights of the axes that both oscillations share, and of their sum.
    Superposition(stage::Item& scene, double osa, double osaSouctu, Vychylka y1, Vychylka y2);
    void kresli();  // the curves anew, and the cursor's readings

private:
    void postavUkazatel();
    void kresleni();

    const Vychylka y1, y2;
    stage::Item &osy, &MCsinusoida1, &MCsinusoida2, &MCsinusoida, &MCukazatel;
    stage::Item *MCosa, *MCdata;
    stage::Text *textT, *textY1, *textY2, *textY;
    bool tazeno = false;
    stage::EveryFrame akceKresleni;
};

// The controls below the chart stand in rows.
PairPlace superpositionRow(int row, int rows, const std::string& symbol, const std::string& unit);
stage::Text& addRowValue(stage::Item& scene, int row, int rows, const std::string& name,
                         const std::string& symbol, const std::string& unit);

}  // namespace kit
