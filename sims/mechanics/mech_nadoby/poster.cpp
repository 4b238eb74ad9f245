#include "sims/mechanics/mech_nadoby/poster.h"

#include "common/art.h"
#include "common/dashes.h"
#include "stage/palette.h"

namespace mech_nadoby {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double vyska = 200;               // px
constexpr double zem = 140;                 // px: y of the ground
constexpr double hladina = 38;              // px: y of the water in the tower
constexpr double potrubi = 168;             // px: y of the pipe under the ground
constexpr double xVeze = 72, xKasny = 750;  // px: the middles of the tower and the fountain
constexpr struct {
    double x, vyska;  // px
} domy[] = {{210, 62}, {302, 84}, {440, 70}, {540, 92}, {637, 66}};

void kresliKrajinu(Drawing& art) {
    art.noLine().fill(palette::ink, 0.12).roundRect(5, 5, sirkaPlakatu, vyska, 4).endFill();
    art.fill(stage::Gradient{
        .stops = {{0, 0xB9DDF4}, {1, 0xF4FAFD}}, .box = {0, 0, sirkaPlakatu, zem}, .turn = 90});
    art.rect(0, 0, sirkaPlakatu, zem).endFill();
    art.fill(0xC9A57C).rect(0, zem, sirkaPlakatu, vyska - zem).endFill();  // the soil, cut open
    art.fill(palette::grass).rect(0, zem - 2, sirkaPlakatu, 8).endFill();
    for (const double x : {146.0, 375.0, 695.0}) kit::tree(art, x, zem, 46, 0);
    for (const auto& dum : domy) kit::house(art, dum.x, zem, dum.vyska);
}

// All of them full, for they end below the water in the tower.
void kresliPotrubi(Drawing& art) {
    std::vector<std::vector<Point>> trubky{
        {{xVeze, 70}, {xVeze, potrubi}, {xKasny, potrubi}, {xKasny, zem - 8}}};
    for (const auto& dum : domy) trubky.push_back({{dum.x, potrubi - 3}, {dum.x, zem + 6}});
    const kit::Tone ocel = kit::tone(palette::steel);
    for (const auto& t : trubky) art.line(11, ocel.edge).polyline(t);
    for (const auto& t : trubky) art.line(7, palette::water).polyline(t);
    art.noLine();
}

void kresliVez(Drawing& art) {
    const kit::Tone ocel = kit::tone(palette::steel);
    art.line(4, ocel.edge);
    for (const double s : {-1.0, 1.0}) art.polyline({{xVeze + 24 * s, 70}, {xVeze + 34 * s, zem}});
    art.line(2, ocel.edge).polyline({{xVeze - 28, 104}, {xVeze + 28, 104}}).noLine();
    art.fill(palette::card).rect(xVeze - 36, 26, 72, 46).endFill();
    art.fill(palette::water).rect(xVeze - 36, hladina, 72, 72 - hladina).endFill();
    art.line(3, ocel.edge).rect(xVeze - 36, 26, 72, 46);
    art.fill(ocel.lit)
        .polygon({{xVeze - 41, 26}, {xVeze, 10}, {xVeze + 41, 26}})
        .endFill()
        .noLine();
}

// Its jet rises nearly as high as the water stands in the tower.
void kresliKasnu(Drawing& art) {
    constexpr double vrchol = hladina + 8;
    art.line(3, palette::water);
    for (const double s : {-1.0, 1.0}) {
        art.moveTo(xKasny, zem - 10)
            .cubicTo(xKasny, vrchol - 12, xKasny + 14 * s, vrchol - 12, xKasny + 24 * s, zem - 10);
        art.moveTo(xKasny, zem - 10)
            .cubicTo(xKasny, vrchol + 4, xKasny + 8 * s, vrchol + 4, xKasny + 13 * s, zem - 10);
    }
    art.noLine();
    kit::plate(art, {xKasny - 36, zem - 12, 72, 12}, 4, palette::stone);
}

}  // namespace

void kresliPlakat(Drawing& art) {
    kresliKrajinu(art);
    kresliPotrubi(art);
    kresliVez(art);
    kresliKasnu(art);
    kit::dashed(art, {xVeze + 38, hladina}, {sirkaPlakatu - 14, hladina},
                {.width = 2, .colour = 0x0060B0, .alpha = 0.8});
    art.line(4, palette::wood).roundRect(0, 0, sirkaPlakatu, vyska, 4).noLine();
}

}  // namespace mech_nadoby
