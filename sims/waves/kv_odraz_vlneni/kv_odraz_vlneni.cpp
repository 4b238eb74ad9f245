// Reflection of a plane wave by Huygens: the wavelets that its front leaves on the boundary build a
// front that leaves at the same angle.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/waves/common/plane_wave.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_odraz_vlneni {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point P{272, 300};  // where the front's foot meets the boundary
constexpr double L = kit::frontLength, bandLength = 90;  // px: the band's front and its length

constexpr double endX = 500;   // the x that both bands leave before new ones come
constexpr double fading = 54;  // px: their last way, on which they fade

constexpr stage::Colour medium = 0xEFF6FC, wall = 0x9AA6B1;

// --- The controls stand in the wall, where no wave comes: what is set, and beside it the angles

constexpr stage::Rect controlsPlace{190, 308, 442, 84};
constexpr double dividerX = 522;  // of the line between the two

double rowY(int row) { return controlsPlace.y + 21 + 42 * row; }

kit::PairPlace rowPlace(int row, const std::string& symbol, const std::string& unit) {
    return {.x = controlsPlace.x + 14,
            .y = rowY(row),
            .width = dividerX - controlsPlace.x - 22,
            .symbol = symbol,
            .unit = unit,
            .symbolWidth = 22,
            .stepper = 112,
            .unitWidth = 10};
}

stage::Text& addAngleValue(Item& scene, const std::string& name, const std::string& symbol, int row,
                           stage::Colour colour) {
    constexpr double size = 19;
    return kit::addValue(scene, name, symbol, "°", dividerX + 12, rowY(row) - 0.62 * size,
                         {.size = size, .colour = colour, .symbolWidth = 26});
}

class Reflection : public stage::Module {
public:
    Reflection();

private:
    void nastaveni();
    void kresleni();
    void drawWavelets();

    double theta = 30;  // degrees: between the wave's way and the boundary
    Point velocity;     // px a tick

    kit::Wavelets wavelets{*this, kit::newWaveColour};
    kit::WaveBand MCvlna1{*this, "MCvlna1", false, kit::incidentColour};  // the incident wave
    kit::WaveBand MCvlna2{*this, "MCvlna2", true, kit::newWaveColour};    // the reflected wave
    Item& wallFront = add("MCskryt");
    Item& MCosa1 = kit::addRay(*this, "MCosa1", P, true);  // the incident ray
    // The reflected ray, its arrow beyond the other's, for a wave that returns the way it came.
    Item& MCosa2 = kit::addRay(*this, "MCosa2", P, false, 160);
    Item& incidenceMark = kit::addAngleMark(*this, "incidenceMark", P, medium);
    Item& reflectionMark = kit::addAngleMark(*this, "reflectionMark", P, medium);
    Item& controls = add("controls");
    stage::Text &textALFA1, &textALFA2;
    kit::Pair angle{*this,
                    "1",
                    {.minimum = 0, .maximum = 90, .value = 60, .step = 0.1},
                    rowPlace(0, "alpha", "°"),
                    [this] { nastaveni(); }};
    // The speed, in half px a tick.
    kit::Pair rychlost{*this,
                       "2",
                       {.minimum = 10, .maximum = 100, .value = 80, .scale = 10},
                       rowPlace(1, "v", ""),
                       [this] { nastaveni(); }};
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Reflection::Reflection()
    : Module({640, 400}),
      textALFA1(addAngleValue(*this, "textALFA1", "alpha", 0, palette::ink)),
      textALFA2(addAngleValue(*this, "textALFA2", "alpha'", 1, kit::newWaveColour)) {
    kit::drawBoundary(*this, P, medium, wall);
    // The wall hides what the mirrored band and the wavelets have below it.
    wallFront.art.fill(wall).rect(-kit::beyond, P.y, 2 * kit::beyond, kit::beyond).endFill();
    wallFront.art.line(2, palette::ink).moveTo(-kit::beyond, P.y).lineTo(kit::beyond, P.y).noLine();
    kit::card(controls.art, controlsPlace);
    controls.art.line(1, palette::rule).moveTo(dividerX, controlsPlace.y + 10);
    controls.art.lineTo(dividerX, controlsPlace.bottom() - 10).noLine();
    nastaveni();
}

void Reflection::nastaveni() {
    const double incidence = angle.value(), v = rychlost.value() / 2;
    theta = 90 - incidence;
    const double t = stage::radians(theta);
    velocity = stage::polar(v, t);
    const Point start = P - velocity * kit::ticksToBoundary(P, velocity, theta);
    MCvlna1.start(start);
    MCvlna2.start({start.x, 2 * P.y - start.y});  // its mirror image
    MCvlna1.item.rotation = theta;
    MCvlna2.item.rotation = -theta;
    wavelets.hide();
    MCosa1.rotation = -incidence;
    MCosa2.rotation = incidence;
    kit::drawAngle(incidenceMark, -90, -90 - incidence, "alpha", palette::ink);
    kit::drawAngle(reflectionMark, -90, -90 + incidence, "alpha'", kit::newWaveColour);
    const std::string text = stage::text(stage::rounded(incidence, 1));
    textALFA1.setText(text);
    textALFA2.setText(text);
}

void Reflection::kresleni() {
    const Item& reflected = MCvlna2.item;
    if (reflected.y + L < 0 || reflected.x - bandLength > endX) nastaveni();  // it is gone
    MCvlna1.grow(velocity);
    MCvlna2.grow(velocity);
    MCvlna1.item.moveTo(MCvlna1.item.place() + velocity);
    MCvlna2.item.moveTo(MCvlna2.item.place() + Point{velocity.x, -velocity.y});
    const double left = std::max(stage::share(reflected.x - endX - bandLength, -fading, 0),
                                 stage::share(-reflected.y - L, -fading, 0));
    for (const kit::WaveBand* band : {&MCvlna1, &MCvlna2}) band->item.alpha *= 1 - left;
    wavelets.fade(1 - left);
    drawWavelets();
}

// Each grows as fast as the reflected front leaves, and touches it.
void Reflection::drawWavelets() {
    const double t = stage::radians(theta), firstRadius = distance(MCvlna2.item.place(), P);
    if (theta == 0) return;
    for (int k = 0; k < 5; ++k) {
        if (MCvlna2.item.y + k * L * std::cos(t) / 4 > P.y + 1e-9) break;
        const double fromP = k * L / 4 / std::sin(t);
        wavelets.show(std::size_t(k), {P.x + fromP, P.y},
                      std::max(firstRadius - fromP * std::cos(t), 0.0));
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Reflection>("kv_odraz_vlneni");

}  // namespace kv_odraz_vlneni
