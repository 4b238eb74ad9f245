#include "sims/nuclear/atom_rutheford/experiment.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>
#include <vector>

#include "common/art.h"
#include "common/dashes.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/device.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace atom_rutheford {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point START{50, 340};                // px of the scene: the source
constexpr double vzdalenostJadra = 400;        // px from the source to the foil
constexpr double polomer = 240;                // px: of the screen
constexpr Point jadro{vzdalenostJadra, 202};   // px of the plane: the nucleus
constexpr double rotaceX = 45, rotaceZ = 330;  // degrees
constexpr double panelAngle = 22.5;            // degrees: a panel of the screen
constexpr int glowFrames = 72;                 // frames that a panel glows on: three seconds

// A place in the plane, or z px above it; the source is at (0, 0).
Point onScene(double x, double y, double z = 0) {
    const double Z = stage::radians(rotaceZ), X = stage::radians(rotaceX);
    const double x1 = x * std::cos(Z) - y * std::sin(Z), y1 = x * std::sin(Z) + y * std::cos(Z);
    return START + Point{x1, y1 * std::cos(X) - z * std::sin(X)};
}

// The place r px from the foil in a direction, where 0 is straight on.
Point aroundFoil(double r, double angle, double z = 0) {
    return onScene(vzdalenostJadra + r * std::cos(angle), r * std::sin(angle), z);
}

const Point foilMiddle = onScene(vzdalenostJadra, 0);

void drawFlash(Drawing& art, int frame) {
    const double strength = 1 - (frame - 1) / 11.0;
    if (strength <= 0) return;
    art.fill(0xB9FFCB, 0.5 * strength).circle(0, 0, 4 + 12 * strength).endFill();
    art.fill(0xFFFFFF, strength).star(0, 0, 6, 3 + 8 * strength, 1.6).endFill();
}

// A round table; the foil's shadow lies on it, and the particles' way.
void addTable(Item& scene) {
    Item& table = scene.add("table");
    const auto disc = [](double r, double z) {
        std::vector<Point> rim;
        for (int degrees = 0; degrees < 360; degrees += 5)
            rim.push_back(aroundFoil(r, stage::radians(degrees), z));
        return rim;
    };
    table.art.fill(0x141B24).polygon(disc(polomer + 5, -37)).endFill();
    table.art.fill(stage::Gradient{
        .stops = {{0, 0x4B5F76}, {1, 0x2A3746}}, .box = {START.x + 100, 0, 490, 400}, .turn = 60});
    table.art.polygon(disc(polomer + 5, -27)).endFill();
    table.art.fill(0x10161D, 0.4).ellipse(foilMiddle.x + 4, foilMiddle.y + 20, 30, 12).endFill();
    kit::dashed(table.art, START, foilMiddle, {.width = 2, .colour = 0xFFD34D, .alpha = 0.45});
}

void addFoil(Item& scene) {
    Item& foil = scene.add("foil");
    foil.art.line(3, palette::steel).fill(0xF2C64A, 0.85);  // gold in a frame
    foil.art.polygon({onScene(vzdalenostJadra, -38, -27), onScene(vzdalenostJadra, 38, -27),
                      onScene(vzdalenostJadra, 38, 40), onScene(vzdalenostJadra, -38, 40)});
    foil.art.endFill().noLine();
    foil.art.add(stage::outlines("Au", {.size = 20, .colour = 0xFFE9A8, .bold = true}),
                 stage::at(foilMiddle.x + 26, foilMiddle.y + 18));
}

void addSource(Item& scene) {
    Item& source = scene.add("source");
    source.moveTo(START);
    const Point direction = onScene(1, 0) - START;
    source.rotation = stage::degrees(std::atan2(direction.y, direction.x));  // towards the foil
    kit::plate(source.art, {5, -7, 13, 14}, 2, 0x4A5662);
    drawSource(source.art, {-44, -22, 52, 44}, -18);
}

}  // namespace

Experiment::Experiment(Item& scene) {
    addTable(scene);
    addScreen(scene);
    addFoil(scene);
    MCalfa2 = &scene.add("MCalfa2");
    kit::alphaParticle(MCalfa2->art, 4.5);
    addSource(scene);
    addFlashes(scene);
}

// A ring of panels stands around the foil, open towards the source.
void Experiment::addScreen(Item& scene) {
    Item& wall = scene.add("wall");
    const auto point = [](double degrees, double z) {
        return aroundFoil(polomer, stage::radians(degrees), z);
    };
    constexpr double height = 26;  // px: half of it
    for (int panel = 1; panel <= 15; ++panel) {
        const double from = panelAngle * (7.5 - panel), to = from + panelAngle;
        const bool inFront = point((from + to) / 2, 0).y > foilMiddle.y;
        const std::vector<Point> corners{point(from, -height), point(to, -height),
                                         point(to, height), point(from, height)};
        wall.art.line(1, 0x7FA08C, 0.9);
        wall.art.fill(inFront ? 0x3F6B54 : 0x2C4D3D, inFront ? 0.45 : 0.9)
            .polygon(corners)
            .endFill();
        Item& afterglow = wall.add("afterglow" + std::to_string(panel));
        for (const auto& [width, opacity] : {std::pair{12.0, 0.18}, std::pair{6.0, 0.3}})
            afterglow.art.line(width, 0x8DFFB0, opacity)
                .polygon(corners);  // also where it is seen edge-on
        afterglow.art.noLine().fill(0xB9FFCB).polygon(corners).endFill();
        panels[panel - 1].afterglow = &afterglow;
    }
}

void Experiment::addFlashes(Item& scene) {
    for (std::size_t i = 0; i < panels.size(); ++i) {
        panels[i].flash =
            &scene.add<Film>("MCzablesk" + std::to_string(i + 1), 12, drawFlash, false);
    }
}

void Experiment::enter() {
    kreslit2 = true;
    release();
    polomerPred = vzdalenostJadra;
    for (Panel& panel : panels) {
        panel.flash->goTo(panel.flash->frames());
        panel.framesLeft = 0;
    }
    showAfterglow();
}

void Experiment::showAfterglow() {
    for (const Panel& panel : panels) panel.afterglow->alpha = 0.85 * panel.framesLeft / glowFrames;
}

void Experiment::release() {
    // One in ten is aimed near the nucleus.
    startY = stage::random() > 0.9 ? 170 + 60 * stage::random() : 400 * stage::random();
    alpha = {{0, startY}};
    MCalfa2->moveTo(START);
    MCalfa2->rotation = 360 * stage::random();
}

void Experiment::kresleni2() {
    for (Panel& panel : panels) {
        panel.framesLeft = std::max(panel.framesLeft - 1, 0);
        panel.flash->goTo(panel.flash->frame() + 1);  // up to its last one
    }
    showAfterglow();
    if (alpha.place.x > 0) MCalfa2->moveTo(onScene(alpha.place.x, alpha.place.y - startY));
    const double fromFoil = distance(alpha.place, {jadro.x, startY});
    if (fromFoil >= polomer && polomerPred <= polomer) {  // it is at the screen
        flash();
        release();
    }
    polomerPred = fromFoil;
    alpha.step(jadro);
}

// Where the particle's way from the foil meets a panel.
void Experiment::flash() {
    const double theta = std::atan2(alpha.place.y - startY, alpha.place.x - jadro.x);
    const double degrees = stage::degrees(theta);
    const int panel = int(std::floor(8.5 - degrees / panelAngle));
    if (panel < 1 || panel > 15) return;
    // A flat panel is nearer in its middle than at its edges; the one straight on counts as round.
    const double fromMiddle = degrees - panelAngle * (8 - panel);
    const double r = panel == 8 ? polomer
                                : polomer * std::cos(stage::radians(panelAngle / 2)) /
                                      std::cos(stage::radians(fromMiddle));
    Panel& hit = panels[panel - 1];
    hit.flash->moveTo(aroundFoil(r, theta));
    hit.flash->goTo(1);
    hit.framesLeft = glowFrames;
}

}  // namespace atom_rutheford
