#include "sims/waves/kv_zvuk/art.h"

#include "common/art.h"
#include "sims/waves/kv_zvuk/graph.h"
#include "stage/formula.h"

namespace kv_zvuk {

using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Rect;
namespace palette = stage::palette;

// Nothing lies under the canvas, which is painted anew all the time.
void nakresliOsciloskop(Drawing& art, const Rect& pouzdro, const Rect& platno) {
    const kit::Tone plast = kit::tone(0x54708C);
    const Gradient svetlo{.stops = {{0, plast.shine}, {0.25, plast.lit}, {1, plast.shaded}},
                          .box = pouzdro,
                          .turn = 90};
    const Rect stin{pouzdro.x + 2, pouzdro.y + 4, pouzdro.width, pouzdro.height};
    const Rect ram{platno.x - 6, platno.y - 6, platno.width + 12, platno.height + 12};
    const auto deska = [&](const Rect& r, double roh) {
        art.roundRect(r.x, r.y, r.width, r.height, roh);
        art.noLine().rect(platno.x, platno.y, platno.width, platno.height).endFill();
    };
    art.noLine().fill(palette::ink, 0.12);
    deska(stin, 16);
    art.line(kit::edge, plast.edge).fill(svetlo);
    deska(pouzdro, 16);
    art.fill(mix(plast.lit, palette::ink, 0.7));
    deska(ram, 9);
}

void nakresliPlatno(Drawing& art, double sirka, double vyska) {
    art.noLine().fill(0xFAFCFE).rect(0, 0, sirka, vyska).endFill();
    art.line({.width = kit::thin, .colour = palette::rule, .cap = stage::Cap::flat});
    for (int i = 1; i < 8; ++i) art.moveTo(0, vyska * i / 8).lineTo(sirka, vyska * i / 8);
    art.noLine();
}

void nakresliCasy(Drawing& art, double vyska, bool ton) {
    constexpr double pulMilisekundy = sirkaPlatna * A440 / 2000.0;  // px
    constexpr double dveSekundy = sirkaPlatna / 5.0;                // px
    constexpr const char* cisla[2][5] = {{"0", "2", "4", "6", "8"}, {"0", "0.5", "1", "1.5", "2"}};
    constexpr double pismo = 13;
    const stage::LineStyle tenka{
        .width = kit::thin, .colour = palette::rule, .cap = stage::Cap::flat};
    art.clear();
    if (ton) {  // swings about the middle
        art.line({.width = kit::edge, .colour = 0x9FB0BF, .cap = stage::Cap::flat});
        art.moveTo(0, vyska / 2).lineTo(sirkaPlatna, vyska / 2);
    }
    for (int i = 0; i < 5; ++i) {
        const double x = i * (ton ? pulMilisekundy : dveSekundy);
        if (i > 0) art.line(tenka).moveTo(x, 0).lineTo(x, vyska).noLine();
        const std::string cislo = cisla[ton][i], jednotka = i < 4 ? "" : ton ? " [ms]" : " [s]";
        const double vlevo = x - stage::formulaWidth(cislo, pismo) / 2;
        art.add(stage::formula(cislo + jednotka, pismo, palette::card),
                stage::at(vlevo, vyska + 9));
    }
}

void nakresliKartu(Drawing& art, double sirka, double vyska, bool zvolena) {
    art.clear();
    art.line(zvolena ? kit::strong : 1, zvolena ? palette::accent : palette::rule);
    art.fill(zvolena ? palette::accentSoft : palette::card)
        .roundRect(0, 0, sirka, vyska, 10)
        .endFill();
}

void nakresliHlavuMikrofonu(Drawing& art) {
    art.fill(0).roundRect(-16, -100, 32, 58, 16).endFill();
}

void nakresliMikrofon(Drawing& art) {
    const kit::Tone kov = kit::tone(palette::steel);
    // Shade and mesh of the head.
    const Gradient oblost{
        .stops = {{0, palette::ink, 0.05}, {0.3, 0xFFFFFF, 0.4}, {1, palette::ink, 0.3}},
        .box = {-16, -100, 32, 58}};
    art.line(kit::edge, kov.edge).fill(oblost).roundRect(-16, -100, 32, 58, 16).endFill();
    art.line(kit::thin, kov.edge, 0.5);
    for (int i = 0; i < 5; ++i) art.moveTo(-15, -85 + 6 * i).lineTo(15, -85 + 6 * i);
    art.line(kit::strong, kov.edge).moveTo(-15.5, -56).lineTo(15.5, -56);
    // The bow that holds it, the stem, the foot.
    art.line(4, kov.edge)
        .path("M-25 -66 V-58 A25 25 0 0 0 25 -58 V-66")
        .moveTo(0, -33)
        .lineTo(0, -6);
    art.line(1.5, kov.lit)
        .path("M-25 -66 V-58 A25 25 0 0 0 25 -58 V-66")
        .moveTo(0, -33)
        .lineTo(0, -6)
        .noLine();
    kit::plate(art, {-24, -8, 48, 8}, 4, palette::steel);
}

void nakresliRepro(Drawing& art) {
    kit::plate(art, {-46, -104, 60, 104}, 7, palette::wood);
    const kit::Tone guma = kit::tone(palette::rubber);
    const struct { double y, r; } membrany[] = {{-80, 12}, {-36, 23}};
    for (const auto& [y, r] : membrany) {
        art.line(kit::edge, guma.edge).fill(guma.lit).circle(-16, y, r).endFill().noLine();
        const Gradient kuzel{.kind = Gradient::radial,
                             .stops = {{0, guma.edge}, {1, mix(guma.lit, 0xFFFFFF, 0.35)}},
                             .box = {-16 - r, y - r, 2 * r, 2 * r}};
        art.fill(kuzel).circle(-16, y, r * 0.78).endFill();
        kit::ball(art, -16, y, r * 0.3, palette::steel);
    }
    for (int i = 1; i <= 3; ++i)
        art.line(2.5, palette::accent, 1.1 - 0.25 * i).arc(-4, -52, 18 + 12 * i, -38, 38);
    art.noLine();
}

}  // namespace kv_zvuk
