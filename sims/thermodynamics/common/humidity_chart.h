// A chart of humid air over its temperature: a family of curves, a cursor with its cross-hair, the
// trace that it leaves, and beside them four quantities, two of which are set.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <set>
#include <string>

#include "common/language_route.h"
#include "common/pair.h"
#include "sims/thermodynamics/common/cold_window.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"

namespace kit {

struct HumidityPlaces {
    stage::SceneSize sceneSize;
    double axisSize;                   // px: letters at the axes
    std::array<stage::Rect, 2> cards;  // of what is set, of what follows
    std::array<stage::Rect, 4> rows;   // names with their values
    double nameSize, numberSize;       // px: letters
    std::array<PairPlace, 2> pairs;
    bool isUpright = false;  // for a device held upright: no window, no instrument
    stage::Rect window = {};
    std::array<stage::Rect, 2> displays = {};  // on its sill an instrument reads what is set
};
extern const HumidityPlaces humidityAcross, humidityUpright;  // for a device held so

struct HumidityAxis {  // the upright one
    double mezeraY;    // px from line to line
    double step;       // of the quantity from line to line
    int lineCount;     // above the lowest one
    double height;     // px: of the chart
    const char* unit;  // a formula
};

struct HumidQuantity {
    const char *label, *key;  // the item of its name, that text's key
    const char* readout;      // in the names of its two fields
    const char* unit;         // a formula
    stage::Colour colour;
    const char* holder = "";  // the item that holds its fields; "": the scene
};

class HumidityChart : public stage::Module {
public:
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

protected:
    // The first two quantities are set: sliders go by whole numbers, steppers by halves.
    // `hasLeftCursor`: the cursor lies left of the curve at 0 degrees.
    HumidityChart(const HumidityPlaces&, const HumidityAxis&, const std::array<HumidQuantity, 4>&,
                  const PairRange& second, bool hasLeftCursor);

    static constexpr double posunX = 54, posunY = 800;  // px: the chart's origin
    static constexpr double mezeraX = 80;               // px in 10 degrees; the axis has 60
    static constexpr double endX = posunX + 6 * mezeraX;
    static constexpr stage::Colour red = 0xFF0000, blue = 0x0000FF;
    static constexpr stage::LineStyle curveLine{.width = 2, .colour = blue};

    // On the chart: at a temperature, so many px above the axis.
    static stage::Point place(double t, double height) {
        return {posunX + mezeraX / 10 * t, posunY - height};
    }

    virtual void zmena() = 0;  // after every change of a control

    void labelCurve(const std::string& formula, stage::Point end, bool beforeEnd = false);
    using Curve = std::function<double(double t)>;  // px above the axis at each temperature
    // Air can't be wetter than this curve: beyond it water falls out, up to so many px above the
    // axis.
    void drawDrops(const Curve&, double upTo);
    void dim(bool);  // cross-hair and readouts, while they are those of an earlier point
    // A piece of the trace from the pen to the cursor; a piece that is there isn't drawn again.
    void extendTrace();
    void startTrace(double width);               // begins at the cursor
    void mistWindow(double t, double dewPoint);  // the window's pane
    // Shows a value to so many decimals; `name` is its quantity's `readout`.
    void zaokrouhlit_velicinu(double value, int places, const std::string& name);

    struct SplitNumber {
        std::string whole, decimals;
    };
    static SplitNumber split(double value, int places);

    const HumidityPlaces& places;
    const std::array<HumidQuantity, 4> quantities;
    stage::Item &rectangle = add("rectangle"),  // the field with all that is written on it
        &MCgraf = add("MCgraf");                // the curves
    // The cross-hair and the cursor.
    stage::Item &MCx = add("MCx"), &MCy = add("MCy"), &MCkurzor = add("MCkurzor");
    stage::Item& MCcara = add("MCcara");  // the trace: beyond the chart it goes under the cards
    stage::Item& panel = add("panel");
    Pair temperature, second;

private:
    void drawGrid(const HumidityAxis&, bool hasLeftCursor);
    void drawCrossHair(double height, bool hasLeftCursor);
    void buildWindow();
    std::size_t indexOf(const HumidQuantity& q) const { return &q - quantities.data(); }
    const stage::Rect& rowOf(const HumidQuantity&) const;
    bool inInstrument(const HumidQuantity&) const;
    bool inLeftColumn(const HumidQuantity&) const;                      // held upright
    double behindPoint(const HumidQuantity&, double numberSize) const;  // px
    double nameWidth(const HumidQuantity&) const;                       // px
    double columnShift() const;
    void addReadout(const HumidQuantity&);
    void showLabels();

    LanguageRoute language{
        *this, {"temperature", "absolute_humidity", "relative_humidity", "dew_point"}, "s0"};
    std::optional<ColdWindow> coldWindow;
    std::array<std::array<stage::Item*, 4>, 4> readouts{};  // digits, decimals, point, unit
    std::set<std::array<double, 4>> tracePieces;            // x and y of both ends
};

}  // namespace kit
