#include "sims/mechanics/mech_nadoby/poster.h"

#include "common/art.h"
#include "common/dashes.h"
#include "stage/palette.h"

namespace mech_nadoby {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double height = 200;                  // px
constexpr double groundY = 140;                 // px: y of the ground
constexpr double levelY = 38;                   // px: y of the water in the tower
constexpr double pipeY = 168;                   // px: y of the pipe under the ground
constexpr double towerX = 72, fountainX = 750;  // px: the middles of the tower and the fountain
constexpr struct {
    double x, height;  // px
} houses[] = {{210, 62}, {302, 84}, {440, 70}, {540, 92}, {637, 66}};

void drawCountry(Drawing& art) {
    art.noLine().fill(palette::ink, 0.12).roundRect(5, 5, posterWidth, height, 4).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xB9DDF4}, {1, 0xF4FAFD}}, .box = {0, 0, posterWidth, groundY}, .turn = 90});
    art.rect(0, 0, posterWidth, groundY).endFill();
    // The soil, cut open.
    art.fill(0xC9A57C).rect(0, groundY, posterWidth, height - groundY).endFill();
    art.fill(palette::grass).rect(0, groundY - 2, posterWidth, 8).endFill();
    for (const double x : {146.0, 375.0, 695.0}) kit::tree(art, x, groundY, 46, 0);
    for (const auto& house : houses) kit::house(art, house.x, groundY, house.height);
}

// All of them full, for they end below the water in the tower.
void drawPipes(Drawing& art) {
    std::vector<std::vector<Point>> pipes{
        {{towerX, 70}, {towerX, pipeY}, {fountainX, pipeY}, {fountainX, groundY - 8}}};
    for (const auto& house : houses)
        pipes.push_back({{house.x, pipeY - 3}, {house.x, groundY + 6}});
    const kit::Tone steel = kit::tone(palette::steel);
    for (const auto& pipe : pipes) art.line(11, steel.edge).polyline(pipe);
    for (const auto& pipe : pipes) art.line(7, palette::water).polyline(pipe);
    art.noLine();
}

void drawTower(Drawing& art) {
    const kit::Tone steel = kit::tone(palette::steel);
    art.line(4, steel.edge);
    for (const double s : {-1.0, 1.0})
        art.polyline({{towerX + 24 * s, 70}, {towerX + 34 * s, groundY}});
    art.line(2, steel.edge).polyline({{towerX - 28, 104}, {towerX + 28, 104}}).noLine();
    art.fill(palette::card).rect(towerX - 36, 26, 72, 46).endFill();
    art.fill(palette::water).rect(towerX - 36, levelY, 72, 72 - levelY).endFill();
    art.line(3, steel.edge).rect(towerX - 36, 26, 72, 46);
    art.fill(steel.lit)
        .polygon({{towerX - 41, 26}, {towerX, 10}, {towerX + 41, 26}})
        .endFill()
        .noLine();
}

// Its jet rises nearly as high as the water stands in the tower.
void drawFountain(Drawing& art) {
    constexpr double peak = levelY + 8;
    art.line(3, palette::water);
    for (const double s : {-1.0, 1.0}) {
        art.moveTo(fountainX, groundY - 10)
            .cubicTo(fountainX, peak - 12, fountainX + 14 * s, peak - 12, fountainX + 24 * s,
                     groundY - 10);
        art.moveTo(fountainX, groundY - 10)
            .cubicTo(fountainX, peak + 4, fountainX + 8 * s, peak + 4, fountainX + 13 * s,
                     groundY - 10);
    }
    art.noLine();
    kit::plate(art, {fountainX - 36, groundY - 12, 72, 12}, 4, palette::stone);
}

}  // namespace

void drawPoster(Drawing& art) {
    drawCountry(art);
    drawPipes(art);
    drawTower(art);
    drawFountain(art);
    kit::dashed(art, {towerX + 38, levelY}, {posterWidth - 14, levelY},
                {.width = 2, .colour = 0x0060B0, .alpha = 0.8});
    art.line(4, palette::wood).roundRect(0, 0, posterWidth, height, 4).noLine();
}

}  // namespace mech_nadoby
