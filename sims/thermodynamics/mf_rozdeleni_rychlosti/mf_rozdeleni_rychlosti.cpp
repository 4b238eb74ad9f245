// How many molecules of a gas fly how fast: the Maxwell distribution at several temperatures, and
// beside it a box of molecules in the colours of their speeds.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/drop_down.h"
#include "sims/thermodynamics/common/molecule.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace mf_rozdeleni_rychlosti {
namespace {

namespace palette = stage::palette;

constexpr double k = 1.38e-23;       // J/K: Boltzmann's constant
constexpr double m = 10 * 1.67e-27;  // kg: of a molecule

// Maxwell: of molecules at T in K, the share per m/s that has the speed v in m/s, in px of the
// graph. n = sqrt(2 / pi) v^2 / a^3 e^(-v^2 / (2 a^2)), a = sqrt(k T / m).
double curveHeight(double v, int T) {
    constexpr double scale = 86000;  // px of a density of 1 s/m
    const double a = std::sqrt(k * T / m), c = std::sqrt(2 / stage::pi);
    return scale * c * v * v * std::exp(-v * v / (2 * a * a)) / (a * a * a);
}

constexpr int columnCount = 549;             // of the graph, each 1 px wide
constexpr double columnStep = 6;             // m/s from one to the next
constexpr double startX = 46, startY = 341;  // px: the curves start there, above the axis
constexpr double flightScale = 120;          // m/s that are shown as 1 px a frame
constexpr double rightEdge = 606;            // px: there box and choice end

// The gas has so much room, so dark a ground and such small molecules that nothing flickers.
constexpr stage::Rect gas{262, 56, rightEdge - 262, 202};  // px
constexpr stage::Colour gasColour = 0xA2BBD4;
constexpr double moleculeSize = 0.65;  // 1: that of the gas processes

constexpr int temperatures[] = {50, 100, 200, 300, 500, 1000, 2000};  // K
constexpr int vybrany = 3;                                            // the one shown first

std::string kelvins(int T) { return std::to_string(T) + " K"; }

// From red, for the slowest, to magenta.
constexpr int lastHue = 320;  // degrees
stage::Colour columnColour(int i) { return kit::HSB2RGB(i * lastHue / 550, 100, 100); }

class Distribution : public stage::Module {
public:
    Distribution();

private:
    void krivka(int T);  // shows molecules and curve at T
    void drawCurve(int T);
    void labelCurve(int T);
    void tvorba(stage::Colour, double speed);  // makes a molecule

    const kit::Vessel vessel{*this, gas.x, gas.right(), gas.y, gas.bottom(), "MCbodRR"};
    std::vector<kit::Molecule*> poleObjektu;
    std::vector<int> seen;                // K: whose curves are seen, the newest one last
    stage::Item& MCgraf = add("MCgraf");  // an invisible mark where the axes meet
    // MCcara holds the curves that were chosen; captions stand at the axes, labels at the curves.
    stage::Item &MCcara = add("MCcara"), &captions = add("captions"), &labels = add("labels");
    kit::DropDown temperature{*this,
                              {"MCteplota", "MCteplotaLabel", "MCteplotaList"},
                              {rightEdge - 112, 14, 112, 36},
                              {.size = 18, .colour = palette::ink}};
};

// px: of the curve at T
std::vector<stage::Point> points(int T) {
    std::vector<stage::Point> line{{startX, startY}};
    for (int i = 1; i <= columnCount; ++i)
        line.push_back({startX + i, startY - curveHeight(columnStep * i, T)});
    return line;
}

Distribution::Distribution() : Module({640, 400}) {
    vessel.MCbod.setScale(moleculeSize);
    MCgraf.moveTo(startX, startY + 1);
    kit::paper(*this);
    kit::card(art, {8, 8, 624, 384});
    art.line(2, palette::softInk)
        .fill(gasColour)
        .rect(gas.x, gas.y, gas.width, gas.height)
        .endFill()
        .noLine();
    stage::Drawing& axes = captions.art;
    kit::arrow(axes, {startX, startY + 1}, {startX, 20}, palette::ink, 1.5);
    kit::arrow(axes, {startX - 4, startY + 1}, {622, startY + 1}, palette::ink, 1.5);
    axes.line(1, palette::ink);
    for (int v = 500; v <= 3000; v += 500) {
        const std::string number = std::to_string(v);
        const double x = startX + v / columnStep;
        axes.moveTo(x, startY + 1)
            .lineTo(x, startY + 6)
            .add(stage::outlines(number, {.size = 13, .colour = palette::softInk}),
                 stage::at(x - stage::measure(number, {.size = 13}).width / 2, startY + 8));
    }
    axes.noLine()
        .add(stage::formula("v [(m.s^-1)]", 15, palette::ink), stage::at(552, startY + 24))
        .add(stage::formula("n", 16, palette::ink), stage::at(24, 18))
        .add(stage::formula("T =", 18, palette::ink), stage::at(rightEdge - 150, 21));

    std::vector<stage::Choice> rows;
    for (int T : temperatures) rows.push_back({kelvins(T), std::to_string(T)});
    temperature.touchCloses = false;
    temperature.setRowHeight(30);
    temperature.setRows(rows, vybrany);
    temperature.onChanged = [this](int i) { krivka(temperatures[i]); };
    krivka(temperatures[vybrany]);
}

void Distribution::krivka(int T) {
    for (kit::Molecule* molecule : poleObjektu) molecule->leave();
    poleObjektu.clear();
    // A molecule for each square of 10 px under the curve.
    for (int i = 10; i <= columnCount; i += 10) {
        const double v = columnStep * i;
        for (int j = 1; j < curveHeight(v, T); j += 10) tvorba(columnColour(i), v / flightScale);
    }
    // The curves of the temperatures before stay visible.
    std::erase(seen, T);
    seen.push_back(T);
    MCcara.pen.clear();
    labels.pen.clear();
    for (const int one : seen) {
        drawCurve(one);
        labelCurve(one);
    }
}

void Distribution::drawCurve(int T) {
    // The colours of the columns, side by side without a gap: between these six hues they change
    // evenly.
    stage::Gradient rainbow{.box = {startX, 0, columnCount, 1}};
    for (int hue = 0; hue < lastHue; hue += 60)
        rainbow.stops.push_back({double(hue) / lastHue, kit::HSB2RGB(hue, 100, 100)});
    rainbow.stops.push_back({1, columnColour(columnCount)});
    const std::vector<stage::Point> line = points(T);
    std::vector<stage::Point> area = line;
    area.push_back({startX + columnCount, startY});
    MCcara.pen.fill(rainbow).polygon(area).endFill();
    MCcara.pen.line(1).polyline(line).noLine();
}

// Right of the peak, where no other curve is as high.
void Distribution::labelCurve(int T) {
    const stage::TextFormat format{.size = 13, .colour = palette::ink, .bold = T == seen.back()};
    const std::string caption = kelvins(T);
    const double speed = std::sqrt(2 * k * T / m);  // m/s: most molecules have this one
    const double peak = curveHeight(speed, T);
    double x = speed / columnStep;
    while (std::any_of(std::begin(temperatures), std::end(temperatures),
                       [&](int other) { return curveHeight(columnStep * x, other) > peak; }))
        ++x;
    const double letterHeight = stage::measure(caption, format).height;
    labels.pen.add(stage::outlines(caption, format),
                   stage::at(startX + x + 3, startY - peak - letterHeight - 2));
}

void Distribution::tvorba(stage::Colour colour, double speed) {
    const std::size_t i = poleObjektu.size();
    poleObjektu.push_back(
        &add<kit::Molecule>("CbodRR" + std::to_string(i), vessel, colour, speed, 0.6));
}

}  // namespace

const stage::Registration here = stage::simulation<Distribution>("mf_rozdeleni_rychlosti");

}  // namespace mf_rozdeleni_rychlosti
