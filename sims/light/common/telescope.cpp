#include "sims/light/common/telescope.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/light/common/lens.h"

namespace kit {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Sizes sizes{telescopeScene};
constexpr double growth = 0.4;   // px that the rays grow in a tick, for 1 px/s of the far thing
constexpr double diameter = 22;  // px: of the objective, as far as rays fall on it
constexpr stage::Rect sliderPlace{128, 347, 250, 46};

// The five rays: how their slopes differ as they set out, and where across the objective they
// arrive, from -1 at its upper rim to 1.
constexpr struct {
    double slopeOffset, hit;
} fan[] = {{-0.02, -1}, {0.02, 1}, {0, 0}, {0.01, 1.0 / 3}, {-0.01, -1.0 / 3}};

// A brass tube that is drawn out in two steps, seen from the side: the objective's middle at (0,
// 0), the eyepiece to the right.
void drawTube(Drawing& art) {
    plate(art, {54, -6, 34, 12}, 2, palette::brass);
    plate(art, {30, -9, 32, 18}, 2, palette::wood);
    plate(art, {0, -13, 40, 26}, 3, palette::wood);
    for (const stage::Rect ring :
         {stage::Rect{-3, -14, 8, 28}, {37, -14, 5, 28}, {59, -10, 4, 20}, {85, -8, 5, 16}})
        plate(art, ring, 1.5, palette::brass);
}

// What the tube rests on, its head at (0, 0).
void drawTripod(Drawing& art, double height) {
    const Tone wood = tone(palette::wood);
    for (const double leg : {-0.32, 0.32, 0.05}) {
        art.line(5, wood.edge).moveTo(0, 4).lineTo(leg * height, height);
        art.line(3, wood.lit).moveTo(0, 4).lineTo(leg * height, height).noLine();
    }
    ball(art, 0, 3, 6, palette::brass);
}

// The sign for what a tap does, halt or go on, in the corner of a button with a picture.
void drawTapEffect(Drawing& art, int frame) {
    constexpr double signWidth = 17;  // px
    constexpr double rim = 1.2;       // px, white
    Drawing sign;
    drawPause(sign, frame == 1);  // 44 px wide
    const double r = signWidth / 2, scale = signWidth / 44;
    art.fill(palette::card).circle(r, r, r + rim).endFill();
    art.add(sign, {scale, 0, 0, scale, 0, 0});
}

}  // namespace

void drawLand(stage::Module& scene, stage::Colour hills, stage::Colour grass) {
    constexpr double horizonY = 136;  // px
    constexpr double farAway = 2000;  // px: the land goes on so far to both sides
    constexpr double step = 20;       // px between two points of a ridge
    const double bottom = scene.size.height + beyond;
    const auto ridge = [&](double y, double height, double length, stage::Colour colour) {
        std::vector<Point> outline{{scene.size.width + farAway, bottom}, {-farAway, bottom}};
        for (double x = -farAway; x <= scene.size.width + farAway; x += step)
            outline.push_back(
                {x, y - height * (std::sin(x / length) + std::sin(x / length * 1.7 + 1))});
        scene.backdrop.fill(colour).polygon(outline).endFill();
    };
    ridge(horizonY - 12, 6, 70, hills);
    ridge(horizonY + 2, 1.5, 110, grass);
}

void drawBreakLines(Drawing& art, double x) {
    art.line(1.8, 0xFFFFFF, 0.85);
    for (const double wave : {x - 4, x + 4}) {
        art.moveTo(wave, -27);
        for (double y = -27; y < 27; y += 18)
            art.curveTo(wave + 6, y + 4.5, wave, y + 9).curveTo(wave - 6, y + 13.5, wave, y + 18);
    }
    art.noLine();
}

// --- What stands there

Telescope::Telescope(const TelescopeDetails& details) : Module(telescopeScene), details(details) {
    addTelescope();
    Item& card = add("diagramCard");
    card.art.line(kit::edge, 0x6C86A6).fill(0x14202F);
    card.art.roundRect(diagramCard.x, diagramCard.y, diagramCard.width, diagramCard.height,
                       sizes.corner);
    card.art.endFill().noLine();
    addControls();
}

void Telescope::addTelescope() {
    for (std::size_t i = 0; i < rays.size(); ++i) {
        rays[i] = &add("MCpaprsek" + std::to_string(i + 1));
        rays[i]->finger = stage::Finger::through;
    }
    Item& tripod = add("tripod");
    tripod.moveTo(details.target + Point{22, 16});
    drawTripod(tripod.art, diagramCard.y + 10 - tripod.y);
    tube = &add("tube");
    tube->moveTo(details.target);
    drawTube(tube->art);

    for (std::size_t i = 0; i < targets.size(); ++i) {
        targets[i] = &add(i == 2 ? "middle" : "MCbod" + std::to_string(i + 1));
        targets[i]->moveTo(details.target.x, details.target.y + fan[i].hit * diameter / 2);
    }
}

void Telescope::addControls() {
    const Point corner = lowerLeft(*this);
    tlacitkoR = &addRunButton(*this, "tlacitkoR", Run::reset, corner.x, corner.y);
    tlacitkoR->onTap = [this](auto&) { nastaveni(); };
    tlacitkoW = &addPauseToggle(*this, "tlacitkoW", corner.x + 56, corner.y, sizes.runButton);
    tlacitkoW->onTap = [this](auto&) { runDiagram(!diagram->kreslitVysvetleni); };
    figureButton = &addRoundButton(*this, details.button, palette::blueButton, details.drawSign, 12,
                                   104, sizes.button);
    figureButton->onTap = [this](auto&) { run(!kreslit); };
    tapEffect = &figureButton->add<stage::Film>("tapEffect", 2, drawTapEffect, false);
    tapEffect->moveTo(0.62 * sizes.button, 0.62 * sizes.button);
    tapEffect->finger = stage::Finger::through;

    // The slider with what it moves.
    sliderCard = &add("sliderCard");
    card(sliderCard->art, sliderPlace, sizes.corner);
    Drawing lens;
    drawLens(lens, 56, true);
    const Point middle{sliderPlace.x + 22, sliderPlace.y + 23};
    sliderCard->art.add(lens, {0.6, 0, 0, 0.6, middle.x, middle.y});
    for (const double side : {-1.0, 1.0}) {
        Drawing arrow;
        arrowHead(arrow, palette::accent, side < 0 ? 180 : 0, 8);
        sliderCard->art.add(arrow, stage::at(middle.x + 17 * side, middle.y));
    }
    MCscroll1 = &add<stage::Slider>("MCscroll1", 170);
    MCscroll1->moveTo(sliderPlace.x + 58, sliderPlace.y + 23);
    MCscroll1->setRange(0.1, 30, 0.1);
    MCscroll1->onChange = [this](double) {
        runDiagram(false);
        moveObjective();
    };
}

void Telescope::showControls(bool shown) {
    MCscroll1->visible = sliderCard->visible = tlacitkoW->visible = shown;
}

// --- The light's way

void Telescope::begin(Item& thing, TelescopeDiagram& explanation) {
    figure = &thing;
    diagram = &explanation;
    diagram->whenDone = [this] {
        showControls(true);
        zmenaOhniska.start();
    };
    nastaveni();
    aim();
    akceKresleni.start();
}

void Telescope::nastaveni() {
    prirustek = std::abs(prirustek);
    posunPaprsku = cas = 0;
    posun1 = posun2 = 0;
    spustitVysvetleni = haltsFigure = true;
    showControls(false);
    run(true);
    figureButton->visible = false;
    zmenaOhniska.stop();
    diagram->construct(MCscroll1->value());
}

void Telescope::run(bool runs) {
    kreslit = runs;
    tapEffect->goTo(runs ? 1 : 2);
    moveFigure(runs);
}

void Telescope::runDiagram(bool runs) {
    diagram->kreslitVysvetleni = runs;
    tlacitkoW->goTo(runs ? 1 : 2);
}

void Telescope::kresleni() {
    cas += prirustek;
    posunPaprsku += details.rychlost * growth;
    growRays();
    advance();
    drawRays();
    aim();
}

void Telescope::aim() {
    tube->rotation = stage::degrees(std::atan(arrivingSlope()));
    turnMarks();
}

void Telescope::growRays() {
    posun1 = unsigned(std::min<double>(posunPaprsku, posun));
    posun2 = unsigned(std::clamp<double>(posunPaprsku - posun, 0, posun));
    if (posunPaprsku <= 2 * posun) return;
    if (spustitVysvetleni) {
        spustitVysvetleni = false;
        runDiagram(true);
        tlacitkoW->visible = true;
    }
    if (haltsFigure && posunPaprsku > details.zastavit) {
        haltsFigure = false;
        run(false);
        figureButton->visible = true;
    }
}

double Telescope::slope() const {
    return (details.target.y - figure->y) / (details.target.x - figure->x);
}

double Telescope::arrivingSlope() const {
    return slope() + details.flatter * (details.target.x - posun) / posun;
}

void Telescope::drawRays() {
    const Point origin = figure->place();
    const double s = slope(), b = origin.y - s * origin.x;
    for (std::size_t i = 0; i < rays.size(); ++i) {
        Drawing& ray = rays[i]->pen;
        ray.clear();
        ray.line(1, details.colours[i]);
        const double x1 = origin.x + posun1;
        ray.moveTo(origin).lineTo(x1, (s + fan[i].slopeOffset) * x1 + b);
        if (posun2 == 0) continue;
        const Point target = targets[i]->place();
        const double c = target.y - s * target.x, from = target.x - posun, x2 = from + posun2;
        ray.moveTo(from, (s - details.flatter) * from + c).lineTo(x2, s * x2 + c);
    }
}

// --- The objective

void Telescope::moveObjective() {
    diagram->show(MCscroll1->value());
    diagram->showCoincidence(MCscroll1->value() <= MCscroll1->minimum());
}

void Telescope::sweep() {
    constexpr double rounding = 1e-6;  // of the slider's units: what rounding leaves
    const double stride = std::abs(posunScroll), v = MCscroll1->value();
    if (v >= details.turnsAt * MCscroll1->maximum() - stride - rounding)
        posunScroll = -stride;
    else if (v <= MCscroll1->minimum() + stride + rounding)
        posunScroll = stride;
    MCscroll1->setValue(v + posunScroll);
    moveObjective();
}

}  // namespace kit
