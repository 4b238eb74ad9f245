// Capillary pressure: p = 2 sigma / R under a curved surface. Water climbs in narrow tubes, mercury
// sinks, by h = 2 sigma / (R rho g): the more, the narrower they are.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "common/vessel.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mf_kapilarni_tlak {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};

// --- One round, frame by frame

constexpr int frameCount = 300;
constexpr int riseFrame = 150, sinkFrame = 215, restFrame = 280;  // the tubes rise, sink, all rests
constexpr double tubeDepth = 58;                                  // px: of their lower ends
constexpr double rise = 66;                                       // px, by which they rise
constexpr double leaving = 1 - tubeDepth / rise;                  // the immersion as they leave

struct Moment {
    double immersion;  // how deep the tubes stand in the liquid, 0 to 1
    double settled;    // how far the liquid in them has got, 0 to 1
};

Moment momentAt(int frame) {
    const double f = frame;
    const double rising = stage::smooth(f, riseFrame, riseFrame + 50);
    const double sinking = stage::smooth(f, sinkFrame, sinkFrame + 35);
    const double immersion = std::max(1 - rising, sinking);
    // The liquid runs out before the tubes leave.
    if (f < sinkFrame) return {immersion, stage::smooth(immersion, leaving, leaving + 0.25)};
    return {immersion, stage::smooth(f, sinkFrame + 15, restFrame)};
}

// --- Liquids and tubes, px

constexpr double benchY = 324;
constexpr double surfaceY = 236;  // of both liquids
constexpr double tubeLength = 214;
constexpr std::array<double, 4> radii{22, 13, 8, 5};  // of the tubes
constexpr double climb = 640;                         // px^2: water's climb times the radius

struct Liquid {
    double x;  // px: the vessel's inner left side
    stage::Colour colour;
    double relativeClimb;  // that of water is 1
    double angle;          // degrees: between the glass and the surface
    const char* symbol;
    stage::Colour textColour;
};
constexpr std::array<Liquid, 2> liquids{
    {{30, 0x6DB7E3, 1, 0, "[H_2O]", 0x14537A}, {354, 0x97A3AF, -0.37, 140, "[Hg]", palette::card}}};
constexpr double vesselWidth = 256, bottomY = 318;  // of the vessels
constexpr stage::Rect formulaCard{78, 333, 537, 60};
constexpr stage::Colour red = 0xB01818, blue = 0x14479B;  // of R and h

bool isMercury(const Liquid& liquid) { return liquid.relativeClimb < 0; }

// The same in the tubes and around them: mercury shines below its surface.
void fillLiquid(Drawing& art, const Liquid& liquid) {
    if (!isMercury(liquid)) {
        art.fill(liquid.colour);
        return;
    }
    art.fill(stage::Gradient{
        .stops =
            {{0, 0x6B7884}, {0.05, 0xD5DDE4}, {0.15, 0x9CA9B5}, {0.35, 0x74818E}, {1, 0x5F6C79}},
        .box = {liquid.x, surfaceY, vesselWidth, bottomY - surfaceY},
        .turn = 90});
}

// Where a tube's middle is.
double tubeX(const Liquid& liquid, std::size_t i) {
    constexpr std::array<double, 4> places{42, 108, 160, 204};
    return liquid.x + places[i];
}

class CapillaryPressure : public stage::Module {
public:
    CapillaryPressure();

private:
    void buildStand();
    void tlacitkoKlik();  // pauses, or goes on
    void showFrame(int);
    void drawTube(const Liquid&, std::size_t i, const Moment&);
    void drawDimensions(const Liquid&, double opacity);

    bool kreslit = true;  // it plays
    Item& vessels = add("vessels");
    Item& tubes = add("tubes");            // the tubes and what is in them
    Item& holder = add("holder");          // the bar that holds them
    Item& dimensions = add("dimensions");  // R and h
    stage::Film& tlacitko =
        kit::addPauseToggle(*this, "tlacitko", kit::lowerLeft(*this).x, kit::lowerLeft(*this).y);
};

CapillaryPressure::CapillaryPressure() : Module(sceneSize, frameCount) {
    kit::room(*this, benchY);
    for (const double x : {158, 482}) kit::shadow(*this, {x, benchY}, 262);
    kit::shadow(*this, {320, benchY}, 41);
    buildStand();
    for (const Liquid& liquid : liquids) {
        const kit::Face inside =
            kit::beaker({liquid.x, surfaceY - 32, vesselWidth, bottomY - surfaceY + 32}, 8);
        kit::Face full = inside;
        full.front().y = full.back().y = surfaceY;
        fillLiquid(vessels.art, liquid);
        vessels.art.polygon(full).endFill();  // as bright as in the tubes
        kit::glassWall(vessels.art, inside);
        vessels.art.add(
            stage::formula(liquid.symbol, 18, liquid.textColour),
            stage::at(liquid.x + vesselWidth - 8 - stage::formulaWidth(liquid.symbol, 18),
                      bottomY - 24));
    }
    // Both laws hold for both liquids.
    kit::card(vessels.art, formulaCard, sizes.corner);
    for (const auto& [formula, share] :
         {std::pair{"p = {2 sigma}/{R}", 0.3}, {"h = {2 sigma}/{R rho g}", 0.7}}) {
        const double x = formulaCard.x + share * formulaCard.width;
        vessels.art.add(stage::formula(formula, 20, palette::ink),
                        stage::at(x - stage::formulaWidth(formula, 20) / 2, 351));
    }
    tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    pose([this](int f) { showFrame(f); });
    play();
}

void CapillaryPressure::buildStand() {
    constexpr double rodX = 320;
    const stage::Gradient metal{.stops = {{0, 0x8795A3}, {0.35, 0xF4F7FA}, {1, 0x7C8A98}},
                                .box = {rodX - 4, 0, 8, 1}};
    art.line(kit::thin, 0x5C6B7B).fill(metal).rect(rodX - 4, 4, 8, benchY - 8).endFill().noLine();
    kit::plate(art, {rodX - 20, benchY - 9, 40, 9}, 3, palette::rubber);
    kit::plate(holder.art, {38, 0, 564, 11}, 3, palette::wood);
    kit::plate(holder.art, {rodX - 9, -4, 18, 19}, 3, palette::brass);
}

void CapillaryPressure::tlacitkoKlik() {
    kreslit = !kreslit;
    tlacitko.goTo(kreslit ? 1 : 2);
    if (kreslit)
        play();
    else
        stop();
}

void CapillaryPressure::showFrame(int f) {
    const Moment moment = momentAt(f);
    tubes.art.clear();
    for (const Liquid& liquid : liquids) {
        for (std::size_t i = 0; i < radii.size(); ++i) drawTube(liquid, i, moment);
    }
    holder.y = surfaceY + tubeDepth - tubeLength + 4 - (1 - moment.immersion) * rise;

    dimensions.art.clear();
    const double opacity = 1 - stage::smooth(f, riseFrame - 15, riseFrame) +
                           stage::smooth(f, restFrame, restFrame + 15);
    if (opacity == 0) return;
    for (const Liquid& liquid : liquids) drawDimensions(liquid, std::min(opacity, 1.0));
}

// The surface in a tube: a part of a sphere that meets the glass at the liquid's angle.
struct Meniscus {
    Point middle;    // of the sphere, from the tube's middle
    double R;        // px
    double halfArc;  // degrees of the arc to either side
    bool isConcave;  // water's surface lies below its sphere's middle
};

Meniscus meniscusOf(const Liquid& liquid, double r, double settled) {
    const bool isConcave = liquid.angle < 90;
    const double R = r / std::abs(std::cos(stage::radians(liquid.angle)));
    const double y =
        surfaceY - liquid.relativeClimb * climb / r * settled;  // its lowest or highest point
    return {{0, isConcave ? y - R : y + R},
            R,
            stage::degrees(std::asin(std::min(r / R, 1.0))),
            isConcave};
}

void CapillaryPressure::drawTube(const Liquid& liquid, std::size_t i, const Moment& moment) {
    Drawing& d = tubes.art;
    const double r = radii[i], x = tubeX(liquid, i);
    const double end = surfaceY + tubeDepth - (1 - moment.immersion) * rise, top = end - tubeLength;
    constexpr stage::Colour air = 0xE4ECF3;  // where it has pushed the liquid away
    if (end > surfaceY) d.fill(air).rect(x - r, surfaceY, 2 * r, end - surfaceY).endFill();

    if (end > surfaceY) {
        const Meniscus m = meniscusOf(liquid, r, moment.settled);
        const double a = m.halfArc, middle = m.isConcave ? 90 : -90;
        // A tube that only touches the liquid doesn't bend its surface yet.
        const double flatY = m.middle.y + (m.isConcave ? m.R : -m.R),
                     bent = std::min((end - surfaceY) / r, 1.0);
        fillLiquid(d, liquid);
        d.moveTo(x - r, end).lineTo(x + r, end);
        for (int n = 0; n <= 20; ++n) {  // from the right side to the left one
            const double angle = stage::radians(middle + (m.isConcave ? -1 : 1) * (a - n * a / 10));
            const double y = std::lerp(flatY, m.middle.y + m.R * std::sin(angle), bent);
            d.lineTo(x + m.R * std::cos(angle), std::min(y, end));
        }
        d.lineTo(x - r, end).endFill();
    }
    d.fill(0xFFFFFF, 0.12).rect(x - r, top, 2 * r, tubeLength).endFill();
    d.line(2, 0x7FA6BD);
    for (const double side : {x - r - 1, x + r + 1}) d.moveTo(side, top).lineTo(side, end);
    d.noLine().fill(0xFFFFFF, 0.7).rect(x - r + 1.5, top + 4, std::min(2.5, r / 3), tubeLength - 8);
    d.endFill();
}

// Both at one tube, for one belongs to the other.
void CapillaryPressure::drawDimensions(const Liquid& liquid, double opacity) {
    Drawing& d = dimensions.art;
    dimensions.alpha = opacity;
    const stage::Colour colourR = isMercury(liquid) ? 0xFFB9B0 : red;  // seen on dark mercury
    constexpr std::size_t measured = 1;  // wide enough for R, narrow enough for h
    const double r = radii[measured], x = tubeX(liquid, measured);
    const Meniscus m = meniscusOf(liquid, r, 1);
    const double direction = stage::radians(m.isConcave ? 40 : -65);
    const Point middle{x, m.middle.y};
    kit::arrow(d, middle, middle + stage::polar(m.R, direction), colourR, 1.5);
    d.fill(colourR).circle(middle, 2).endFill();
    d.add(stage::formula("R", 17, colourR),
          stage::at(middle.x - 6, middle.y + (m.isConcave ? -24 : 3)));

    const double besideX = x + r + 12;
    const double levelY = surfaceY - liquid.relativeClimb * climb / r,
                 middleY = (surfaceY + levelY) / 2;
    const stage::LineStyle lineStyle{.width = 1.25, .colour = blue};
    kit::dashed(d, {besideX - 10, levelY}, {besideX + 8, levelY}, lineStyle, {.dash = 4, .gap = 3});
    kit::doubleArrow(d, {besideX, levelY}, {besideX, surfaceY}, blue, 1);
    d.add(stage::formula("h", 17, blue), stage::at(besideX + 5, middleY - 11));
}

const stage::Registration here = stage::simulation<CapillaryPressure>("mf_kapilarni_tlak");

}  // namespace
}  // namespace mf_kapilarni_tlak
