#include "sims/mechanics/mech_mikrometr/art.h"

#include "common/art.h"

namespace mech_mikrometr::art {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

// Light on a cylinder that lies along x.
stage::Gradient valec(double polomer, stage::Colour barva) {
    const kit::Tone t = kit::tone(barva);
    return {.stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
            .box = {0, -polomer, 1, 2 * polomer},
            .turn = 90};
}

constexpr stage::Point stin{2.5, 5};  // px: where each part's shadow falls
constexpr double silaStinu = 0.1;

void valec(Drawing& art, double x, double delka, double polomer, stage::Colour barva,
           double zaobleni = 1) {
    art.fill(palette::ink, silaStinu)
        .roundRect(x + stin.x, stin.y - polomer, delka, 2 * polomer, zaobleni)
        .endFill();
    art.line(1, kit::tone(barva).edge)
        .fill(valec(polomer, barva))
        .roundRect(x, -polomer, delka, 2 * polomer, zaobleni)
        .endFill()
        .noLine();
}

constexpr stage::Colour smalt = 0x35618F, ocel = 0xC3CED8;

}  // namespace

void ram(Drawing& art) {
    const kit::Tone t = kit::tone(smalt);
    const stage::Gradient lesk{.stops = {{0, t.shine}, {0.35, t.lit}, {1, t.shaded}},
                               .box = {44, -16, 192, 134},
                               .turn = 80};
    constexpr const char* obrys =
        "M48 -15 L62 -15 Q66 -15 66 -11 L66 18 Q72 80 138 81 Q204 80 210 18 L210 -11 Q210 -15 "
        "214 -15 L232 -15 Q236 -15 236 -11 "
        "L236 24 Q230 116 140 118 Q50 116 44 24 L44 -11 Q44 -15 48 -15 Z";
    art.fill(palette::ink, silaStinu).path(obrys, stin.x, stin.y).endFill();
    art.line(1.25, t.edge).fill(lesk).path(obrys).endFill().noLine();
    art.fill(palette::card, 0.16)
        .path("M58 24 Q64 96 140 102 Q216 96 222 24 L226 24 Q220 106 140 110 Q60 106 54 24 Z")
        .endFill();
    valec(art, 64, 8, 7.5, ocel);
}

void vreteno(Drawing& art) { valec(art, 72, 190, 7, ocel, 1.5); }

void objimka(Drawing& art) {
    valec(art, 234, 178, 26, 0xDDE4EA);
    art.line(0.75, palette::ink).moveTo(248, 0).lineTo(412, 0).noLine();
}

void bubinek(Drawing& art) {
    art.fill(palette::ink, silaStinu)
        .rect(26 + stin.x, stin.y - polomerBubinku, 46, 2 * polomerBubinku)
        .endFill();
    art.line(1, kit::tone(ocel).edge).fill(valec(polomerBubinku, ocel));
    art.polygon({{0, -polomerHrany},
                 {26, -polomerBubinku},
                 {72, -polomerBubinku},
                 {72, polomerBubinku},
                 {26, polomerBubinku},
                 {0, polomerHrany}});
    art.endFill().noLine();
}

void drzak(Drawing& art, double delka, double polomer) {
    valec(art, 0, delka, polomer, 0x93A1AE, 3);
}

void matice(Drawing& art, double sirka) {
    const kit::Tone t = kit::tone(palette::brass);
    const double r = sirka / 2 / std::cos(stage::radians(30));  // to a corner
    const auto roh = [&](int i) {
        return stage::Point{r * std::sin(stage::radians(60 * i)),
                            -r * std::cos(stage::radians(60 * i))};
    };
    const double obrys = std::min(1.0, sirka / 14);
    // Each sixth has its own light.
    for (int i = 0; i < 6; ++i) {
        const stage::Colour lit[] = {
            t.lit, t.shaded, t.shaded, t.lit, stage::mix(t.lit, t.shine, 0.5), t.shine};
        art.fill(lit[i]).polygon({{0, 0}, roh(i), roh(i + 1)}).endFill();
    }
    art.line(obrys, t.edge).polygon({roh(0), roh(1), roh(2), roh(3), roh(4), roh(5)});
    art.fill(t.lit).circle(0, 0, r * 0.66).endFill();
    art.line(obrys, t.edge).fill(palette::paper).circle(0, 0, r * 0.47).endFill().noLine();
}

}  // namespace mech_mikrometr::art
