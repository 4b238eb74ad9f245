#include "sims/mechanics/mech_pohyb/road.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "sims/mechanics/mech_pohyb/motion.h"
#include "stage/device.h"

namespace mech_pohyb {

namespace palette = stage::palette;

namespace {

constexpr double koeficient = 7;  // px for a metre of road
constexpr double pitch = 130;     // px between trees: a row is longer than long screens
constexpr double roadY = 68;      // px: where the wheels touch the road

// Before the road: low enough not to hide the car that passes behind it.
void drawBush(stage::Drawing& art, int kind) {
    const stage::Colour green = kind % 2 ? 0x5E9E4E : 0x7DB356;
    const kit::Tone t = kit::tone(green);
    art.fill(palette::ink, 0.15).ellipse(0, 0, 25, 2).endFill();
    art.line(kit::thin, t.edge)
        .fill(stage::Gradient{
            .stops = {{0, stage::mix(t.lit, t.shine, 0.4)}, {0.5, t.lit}, {1, t.shaded}},
            .box = {-25, -19, 50, 19},
            .turn = 90});
    art.path("M-23 0Q-27 -9 -17 -11Q-13 -19 -3 -15Q7 -21 13 -12Q25 -12 23 0Z").endFill().noLine();
}

void drawTree(stage::Drawing& art, int kind) { kit::tree(art, 0, 0, 54, kind + 1); }

}  // namespace

Road::Road() : MCauto(add("MCauto")), car(MCauto) {
    constexpr double length = 640 + 2 * kit::beyond;
    art.fill(stage::Gradient{
                 .stops = {{0, 0xBFE0F7}, {1, 0xEAF5FC}}, .box = {0, -16, 640, 60}, .turn = 90})
        .rect(-kit::beyond, -16, length, 70)
        .endFill();
    for (const double x : {-640.0, 0.0, 640.0}) {
        art.fill(0xA9CDB1)
            .path("M0 34 Q80 2 170 26 Q260 -2 350 24 Q450 0 530 24 Q590 14 640 34 L640 56 L0 56 Z",
                  x, 0)
            .endFill();
    }
    const struct {
        stage::Colour colour;
        double y, height;
    } strips[] = {{palette::grass, 42, 20},
                  {0x69737D, 56, 22},
                  {palette::grass, 78, 12},
                  {0xC9CDD2, 54, 2.5}};
    for (const auto& strip : strips)
        art.fill(strip.colour).rect(-kit::beyond, strip.y, length, strip.height).endFill();

    const struct {
        const char* name;
        double x, y;  // px: where the first one stands
        double least, range;
        void (*draw)(stage::Drawing&, int kind);
    } looks[] = {{"MCstrom1", -90, 87, 0.7, 0.5, drawBush},
                 {"MCstrom2", -40, 50, 0.8, 0.4, drawTree}};
    for (int r = 0; r < 2; ++r) {
        rows[r].least = looks[r].least;
        rows[r].range = looks[r].range;
        for (int i = 0; i < pocetStromu; ++i) {
            stage::Item& tree = add(looks[r].name + std::to_string(i));
            looks[r].draw(tree.art, i);
            tree.moveTo(looks[r].x + i * pitch, looks[r].y);
            rows[r].trees[i] = &tree;
        }
    }
    raise(MCauto);
    for (stage::Item* bush : rows[0].trees) raise(*bush);

    MCauto.moveTo(190, roadY);
    MCauto.scaleX = -1;  // the kit's car faces left; its wheels are mirrored, too
    MCauto.art.fill(palette::ink, 0.25).ellipse(0, 1, 74, 4).endFill();
}

void Road::changeTree(const Row& row, int i) {
    stage::Item& tree = *row.trees[i];
    tree.scaleX = row.least + row.range * stage::random();
    tree.scaleY = row.least + row.range * stage::random();
    if (stage::random() < 0.5) tree.scaleX = -tree.scaleX;
}

void Road::nastavitStromy() {
    for (const Row& row : {rows[1], rows[0]}) {
        for (int i = 0; i < pocetStromu; ++i) changeTree(row, i);
    }
}

void Road::paint(stage::Colour colour) { car.paint(colour); }

void Road::turnWheels(double distance) {
    car.MCkolo1.rotation =
        -std::fmod(stage::degrees(koeficient * distance / kit::Car::wheelRadius), 360);
    car.MCkolo2.rotation = car.MCkolo1.rotation;
}

void Road::moveTrees(double speed) {
    const double leftEdge = fromScreen({0, 0}).x;  // px: of the screen, which may be longer
    for (const Row& row : rows) {
        for (int i = 0; i < pocetStromu; ++i) {
            stage::Item& tree = *row.trees[i];
            tree.x -= koeficient * speed * prirustek;
            if (tree.x >= std::min(-4 * tree.width(), leftEdge - tree.width() / 2)) continue;
            tree.x += pocetStromu * pitch;
            changeTree(row, i);
        }
    }
}

}  // namespace mech_pohyb
