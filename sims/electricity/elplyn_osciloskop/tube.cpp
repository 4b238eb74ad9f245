#include "sims/electricity/elplyn_osciloskop/tube.h"

#include "common/art.h"
#include "stage/palette.h"

namespace elplyn_osciloskop {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double hrdlo = 19;  // px: half the width of the tube's neck
constexpr double ramecek = 10;

}  // namespace

void kresliPodstavec(Drawing& art, double lavice) {
    constexpr double tloustka = 9;
    const double podKrytem = kryt.x + kryt.width / 2,
                 podStinitkem = stinitko.x + stinitko.width / 2;
    for (const double x : {podKrytem, podStinitkem})
        kit::plate(art, {x - 16, 270, 32, lavice - 270}, 3, 0x3A4653);
    kit::plate(art,
               {podKrytem - 44, lavice - tloustka + 2, podStinitkem - podKrytem + 120, tloustka}, 4,
               0x56636F);
}

// The neck, and the cone that opens towards the screen.
void kresliBanku(Drawing& art) {
    const stage::Gradient sklo{
        .stops = {{0, 0xBFD6E2, 0.34}, {0.3, 0xFFFFFF, 0.2}, {1, 0x6F8898, 0.3}},
        .box = {0, osa - hrdlo, 300, 2 * hrdlo},
        .turn = 90};
    art.line(1.5, 0x8FA9B8).fill(sklo);
    art.path("M300 169H26Q12 169 12 188Q12 207 26 207H300Z").endFill();
    art.fill(
        stage::Gradient{.stops = {{0, 0xBFD6E2, 0.3}, {0.35, 0xFFFFFF, 0.12}, {1, 0x6F8898, 0.34}},
                        .box = {290, stinitko.y, 60, stinitko.height},
                        .turn = 90});
    const double x = stinitko.x - ramecek + 6;
    art.moveTo(kryt.right() - 8, osa - hrdlo - 14).curveTo(x - 10, osa - 60, x, stinitko.y + 4);
    art.lineTo(x, stinitko.bottom() - 4)
        .curveTo(x - 10, osa + 60, kryt.right() - 8, osa + hrdlo + 14);
    art.endFill().noLine();
}

// A heated cathode in a cylinder that lets the electrons out through a hole.
void kresliDelo(Drawing& art) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFB347, 0.9}, {1, 0xFF7A1A, 0}},
                             .box = {-40, -20, 40, 40}});
    art.circle(-20, 0, 20).endFill();
    art.line(2, 0xFFE0A0).moveTo(-20, -8);
    for (int i = 1; i <= 6; ++i) art.lineTo(i % 2 ? -15 : -21, -8 + 16 * i / 6.0);
    art.noLine();
    kit::plate(art, {-32, -14, 32, 4}, 1.5, palette::steel);
    kit::plate(art, {-32, 10, 32, 4}, 1.5, palette::steel);
    kit::plate(art, {-3, -14, 4, 10}, 1, palette::steel);
    kit::plate(art, {-3, 4, 4, 10}, 1, palette::steel);
}

void kresliAnodu(Drawing& art) {
    for (const double s : {-1.0, 1.0})
        kit::plate(art, {-4, s < 0 ? -16.0 : 5.0, 8, 11}, 2, palette::brass);
}

void kresliStinitko(Drawing& art) {
    const auto [x, y, w, h] = stinitko;
    kit::plate(art, {-ramecek, -ramecek, w + 2 * ramecek, h + 2 * ramecek}, 16, 0x56636F);
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0x15382C}, {1, 0x081812}},
                             .box = {-40, -40, w + 80, h + 80}});
    art.roundRect(0, 0, w, h, 9).endFill();
    for (int i = 1; i < 10; ++i) {
        art.line(i == 5 ? 1 : 0.6, 0x5FA98A, i == 5 ? 0.7 : 0.35);
        art.moveTo(w * i / 10, 0).lineTo(w * i / 10, h);
        if (i < 8) {
            art.line(i == 4 ? 1 : 0.6, 0x5FA98A, i == 4 ? 0.7 : 0.35);
            art.moveTo(0, h * i / 8).lineTo(w, h * i / 8);
        }
    }
    art.noLine();
}

// Where the strips go in: that of the signal to the plates above and below, the saw-tooth to those
// at the sides.
void kresliKryt(Drawing& art) {
    kit::plate(art, kryt, 9, 0x4A5865);
    art.fill(0x121A22).roundRect(kryt.x + 7, osa - 50, kryt.width - 14, 100, 7).endFill();
    const auto vstup = [&art](double y, double vyska, stage::Colour barva) {
        art.line(1.5, barva).fill(0x0C1116).roundRect(kryt.x - 3, y - vyska, 8, vyska, 3).endFill();
        art.noLine();
    };
    vstup(168, 64, barvaSignalu);
    vstup(272, 64, barvaZakladny);
}

void kresliDesky(Drawing& art) {
    const double x1 = 230, x2 = 268;  // where each pair begins
    art.line(2, barvaSignalu)
        .polyline({{kryt.x + 5, 130}, {x1 + 14, 130}, {x1 + 14, osa - 28}})
        .noLine();
    art.line(2, barvaZakladny)
        .polyline({{kryt.x + 5, 252}, {x2 + 12, 252}, {x2 + 12, osa + 26}})
        .noLine();
    const stage::Colour ruzova = stage::mix(barvaSignalu, 0x301030, 0.25);
    const stage::Colour azurova = stage::mix(barvaZakladny, 0x103030, 0.35);
    for (const double y : {osa - 30, osa + 25}) {
        art.line(1, 0xFFFFFF, 0.5).fill(ruzova);
        art.polygon({{x1, y}, {x1 + 26, y}, {x1 + 32, y + 6}, {x1 + 5, y + 6}}).endFill().noLine();
    }
    art.line(1, 0xFFFFFF, 0.5).fill(azurova).rect(x2 + 4, osa - 30, 22, 48).endFill().noLine();
}

void kresliPredniDesku(Drawing& art) {
    art.line(1, 0xFFFFFF, 0.6)
        .fill(barvaZakladny, 0.35)
        .rect(266, osa - 20, 22, 48)
        .endFill()
        .noLine();
}

}  // namespace elplyn_osciloskop
