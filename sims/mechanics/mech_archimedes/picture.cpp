#include "sims/mechanics/mech_archimedes/picture.h"

#include "common/art.h"

namespace mech_archimedes {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double pulNadoby = 42, okraj = 248;  // px: half the overflow vessel's width; y of its rim
constexpr double sklo = 5;                     // px
constexpr stage::Colour drat = 0x5F6B77;

}  // namespace

kit::Face prepadovaNadoba(double x) {
    return kit::beaker({x - pulNadoby, okraj, 2 * pulNadoby, stul - sklo - okraj}, 8);
}

void kresliVodu(Drawing& art, double x) { kit::liquid(art, prepadovaNadoba(x), hladina); }

void kresliSklo(Drawing& art, double x) {
    const double stena = x + pulNadoby, usti = x + prepad;
    kit::veil(art, prepadovaNadoba(x), hladina);
    // The wall opens into a spout whose floor begins at the water's surface.
    kit::Face spodni = prepadovaNadoba(x);
    spodni.back() = {stena, hladina};
    spodni.push_back({usti, hladina + 9});
    kit::glassPart(art, spodni, sklo);
    kit::glassPart(art, {{usti, hladina - 3}, {stena, hladina - 12}, {stena, okraj}}, sklo);
}

void kresliPreliv(Drawing& art, double x, double kam) {
    const double stena = x + pulNadoby, usti = x + prepad;
    kit::stream(art, {usti, hladina + 5}, {usti + 24, kam}, 6, vytlacena);
    // Along the spout's floor, from the surface on.
    art.fill(stage::mix(vytlacena, 0xFFFFFF, 0.15))
        .polygon({{stena - 8, hladina - 1},
                  {stena, hladina},
                  {usti + 1, hladina + 8},
                  {usti + 1, hladina + 2}})
        .endFill();
}

// Of aluminium: 200 g of it push out 74 g of water.
void kresliValec(Drawing& art) {
    const stage::Gradient hlinik{.stops = {{0, 0x98A4AF}, {0.35, 0xF6F8FA}, {1, 0x75818D}},
                                 .box = {-prumerValce / 2, 0, prumerValce, 1}};
    art.line(2.5, drat).arc(0, -vyskaValce - 5, 5, 0, 360);
    art.line(kit::edge, 0x46525E)
        .fill(hlinik)
        .roundRect(-prumerValce / 2, -vyskaValce, prumerValce, vyskaValce, 3)
        .endFill()
        .noLine();
}

void kresliZavesnouVahu(Drawing& art) {
    art.line(3, drat).moveTo(0, -400).lineTo(0, -46);
    art.line(2.5, drat).moveTo(0, 16).lineTo(0, 114).arc(0, 118, 4, -90, 120).noLine();
    kit::plate(art, {-56, -48, 112, 64}, 10, 0x3C6E9F);
}

void kresliObal(Drawing& art) {
    art.line(3, drat).moveTo(0, -500).lineTo(0, -92);
    art.line(kit::edge, 0x5C7C94).fill(0xBFDDF0, 0.45).roundRect(-15, -92, 30, 68, 5).endFill();
    kit::plate(art, {-18, -96, 36, 9}, 3, palette::steel);
    kit::plate(art, {-18, -30, 36, 8}, 3, palette::steel);  // its lower edge reads the scale
}

void kresliSilomer(Drawing& art) {
    constexpr double okrajObalu = -22, pxNaGram = 15.2 / 74;  // it gives way by 15.2 px for 74 g
    art.line(kit::edge, 0x8E2A25).fill(0xE0483E).rect(-8, -76, 16, 100).endFill();
    for (int g = 0; g <= 250; g += 25) {
        const double y = okrajObalu + (200 - g) * pxNaGram;
        art.line(g % 100 ? 1 : 2, 0xFFFFFF).moveTo(-8, y).lineTo(g % 100 ? 0 : 8, y);
    }
    art.line(2.5, drat).moveTo(0, 24).lineTo(0, 27).noLine();
}

kit::Face vedro() { return kit::beaker({-prumerValce / 2, -24, prumerValce, vyskaValce + 2.5}, 3); }

void kresliVedro(Drawing& art) {
    constexpr double dno = 24, oko = 44;  // px: its floor; the cylinder's ring
    art.line(2, drat)
        .moveTo(-prumerValce / 2 - 1, -22)
        .curveTo(0, -70, prumerValce / 2 + 1, -22)
        .moveTo(0, dno + 3)
        .lineTo(0, oko)
        .noLine();
    kit::glassWall(art, vedro(), 3.5);
}

}  // namespace mech_archimedes
