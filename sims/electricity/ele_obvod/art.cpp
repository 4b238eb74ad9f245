#include "sims/electricity/ele_obvod/art.h"

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_obvod {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

// px of a panel: half its width, its depth up the screen, its thickness
constexpr double pul = 62, hloubka = nejvyse, tloustka = 7;
constexpr double vodic = -hloubkaBananku;  // the y of the holes and what joins them

std::vector<Point> obrys(int sloupec, double pul, double od, double po) {
    return {naDesce(sloupec, -pul, od), naDesce(sloupec, pul, od), naDesce(sloupec, pul, po),
            naDesce(sloupec, -pul, po)};
}

void stin(Drawing& art, double x, double y, double sirka, double vyska) {
    art.fill(palette::ink, 0.16).ellipse(x, y, sirka, vyska).endFill();
}

void zdirka(Drawing& art, double x) {
    art.line(1, kit::tone(palette::brass).edge).fill(palette::brass).ellipse(x, vodic, 7, 4.8);
    art.endFill().noLine();
    art.fill(0x1A2129).ellipse(x, vodic, 4, 2.6).endFill();
}

// Two clips that a cell is pressed between.
void kresliDrzak(Drawing& art) {
    stin(art, 0, -21, 39, 3);
    art.line(1, kit::tone(palette::brass).edge).fill(palette::brass);
    art.roundRect(-38, -40, 5, 20, 1.5).roundRect(33, -40, 5, 20, 1.5).endFill().noLine();
}

}  // namespace

void kresliStul(stage::Module& scene) {
    kit::room(scene, -kit::beyond);
    // It goes on behind the upper edge of the scene.
    const double vpredu = poziceY[0] + 14, vzadu = -46;
    const auto bod = [](double x, double y) {
        return Point{poziceX[0][1] + (x - poziceX[0][1]) * (1 - (poziceY[0] - y) / 1435), y};
    };
    const Point a = bod(170, vzadu), b = bod(616, vzadu), c = bod(616, vpredu),
                d = bod(170, vpredu);
    Drawing& art = scene.backdrop;
    art.fill(palette::ink, 0.22).polygon({a, b, c + Point{5, 16}, d + Point{5, 16}}).endFill();
    art.line(1.25, stage::mix(barvaDesky, palette::ink, 0.5));
    art.fill(stage::mix(barvaDesky, palette::ink, 0.22))
        .polygon({d, c, c + Point{0, 8}, d + Point{0, 8}});
    art.fill(stage::Gradient{.stops = {{0, stage::mix(barvaDesky, 0xFFFFFF, 0.3)}, {1, barvaDesky}},
                             .box = {0, 0, scena.width, vpredu},
                             .turn = 90});
    art.polygon({a, b, c, d}).endFill().noLine();

    // A tray for what can be put in, and a block that the two plugs stand in.
    const Point e = bod(623, 61), f = bod(623, 275);
    const kit::Tone drevo = kit::tone(palette::wood);
    art.line(1.25, drevo.edge).fill(drevo.lit).polygon({e, {637, e.y}, {637, f.y}, f});
    art.endFill().noLine();
    kit::plate(art, {524, 384, 72, 13}, 3, palette::wood);
}

void kresliMisto(Drawing& art, int sloupec) {
    art.line(1, stage::mix(barvaDesky, palette::ink, 0.16));
    art.fill(stage::mix(barvaDesky, palette::ink, 0.05)).polygon(obrys(sloupec, pul, 0, hloubka));
    art.endFill().noLine();
}

void kresliDlazdici(Drawing& art, int panel, int sloupec) {
    constexpr Colour material = 0xFBF9F4;
    const Colour hrana = stage::mix(material, palette::ink, 0.5);
    const std::vector<Point> plocha = obrys(sloupec, pul, 0, hloubka);
    art.fill(palette::ink, 0.13)
        .polygon({plocha[0] + Point{3, tloustka + 4}, plocha[1] + Point{5, tloustka + 4},
                  plocha[2] + Point{5, 4}, plocha[3] + Point{3, 4}})
        .endFill();
    art.line(1, hrana)
        .fill(stage::mix(material, palette::ink, 0.2))
        .rect(-pul, 0, 2 * pul, tloustka);
    art.endFill();
    art.fill(stage::Gradient{.stops = {{0, 0xFFFFFF}, {1, material}},
                             .box = {-pul, -hloubka, 2 * pul, hloubka},
                             .turn = 90});
    art.polygon(plocha).endFill().noLine();
    if (jeBaterka(panel)) kresliDrzak(art);
    if (panel == reostat) kresliVinuti(art, sloupec);
    for (int z = 0; z < pocetZdirek(panel); ++z) zdirka(art, bodZdirky(panel, z).x);
}

// --- Signs

namespace {

void dratKeZnacce(Drawing& art, double mezera) {
    art.line({.width = 1.5, .colour = palette::ink, .cap = stage::Cap::flat});
    art.moveTo(-43, vodic).lineTo(-mezera, vodic).moveTo(mezera, vodic).lineTo(43, vodic);
}

}  // namespace

void kresliZnacku(Drawing& art, int panel) {
    if (jeBaterka(panel)) {  // the long thin line is the plus
        dratKeZnacce(art, 2.5);
        art.moveTo(-2.5, vodic - 7).lineTo(-2.5, vodic + 7);
        art.line({.width = 3, .colour = palette::ink, .cap = stage::Cap::flat});
        art.moveTo(3, vodic - 3.5).lineTo(3, vodic + 3.5);
        art.line(1.5, palette::halt)
            .moveTo(-29, -5)
            .lineTo(-23, -5)
            .moveTo(-26, -8)
            .lineTo(-26, -2);
        art.line(1.5, palette::accent).moveTo(23, -5).lineTo(29, -5);
    } else if (jeObjimka(panel)) {
        constexpr double r = 5.5, s = r * 0.707;
        dratKeZnacce(art, r);
        art.circle(0, vodic, r);
        art.moveTo(-s, vodic - s).lineTo(s, vodic + s).moveTo(-s, vodic + s).lineTo(s, vodic - s);
    } else if (jeSpojka(panel)) {  // a node: wires from all sides
        art.line(1.5, palette::ink)
            .moveTo(-34, vodic)
            .lineTo(34, vodic)
            .moveTo(0, -40)
            .lineTo(0, vodic);
        kit::Tone t = kit::tone(palette::brass);
        art.line(1, t.edge).fill(t.shaded).ellipse(0, vodic + 1.5, 15, 9).endFill();
        art.fill(t.lit).ellipse(0, vodic, 15, 9).endFill().noLine();
        art.fill(0x1A2129).ellipse(0, vodic, 4.5, 3).endFill();
    }
    art.noLine();
}

void kresliZnackuSpinace(Drawing& art, bool sepnuto) {
    dratKeZnacce(art, 10);
    art.moveTo(-10, vodic).lineTo(10, sepnuto ? vodic : vodic - 8).noLine();
    art.fill(palette::ink).circle(-10, vodic, 2).circle(10, vodic, 2).endFill();
}

// --- Cell

void kresliClanek(Drawing& art) {
    stin(art, 0, -21, 32, 4);
    Drawing clanek;  // it has its plus on the right
    kit::battery(clanek, {-33, -10, 66, 20});
    art.add(clanek, {-1, 0, 0, 1, 0, -33});
    art.add(stage::outlines("1.5 V", {.size = 11, .colour = 0xFFFFFF, .bold = true}),
            stage::at(-8, -39.5));
}

void kresliZkrat(Drawing& art) {
    art.line(1.25, 0x9C2B1B).fill(0xFF9F2E).star(0, -34, 12, 23, 14, 8).endFill();
    art.fill(0xFFF2B0).star(0, -34, 12, 15, 10, 20).endFill();
    art.line(1, palette::ink).fill(palette::halt);
    art.polygon({{3, -48}, {-7, -32}, {-1, -32}, {-4, -20}, {7, -37}, {1, -37}}).endFill().noLine();
}

// --- Bulb

namespace {

void zavit(Drawing& art, double sirka, double od, double po) {
    const kit::Tone t = kit::tone(palette::brass);
    art.line(1, t.edge).fill(
        stage::Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                        .box = {-sirka, od, 2 * sirka, po - od}});
    art.roundRect(-sirka, od, 2 * sirka, po - od, 1.5).endFill();
    for (double y = od + 2.5; y < po - 1; y += 2.5)
        art.moveTo(-sirka, y + 0.8).lineTo(sirka, y - 0.8);
    art.noLine();
}

void objimka(Drawing& art) {
    const kit::Tone t = kit::tone(0x49535F);
    stin(art, 2, -21.5, 19, 4);
    art.line(1, t.edge).fill(t.shaded).ellipse(0, -23, 15, 4).endFill();
    art.fill(t.lit).ellipse(0, -25, 15, 4).endFill().noLine();
}

}  // namespace

void kresliPaticku(Drawing& art) {
    objimka(art);
    zavit(art, 5.5, -30, -24);
}

void kresliZavity(Drawing& art) {
    objimka(art);
    const kit::Tone t = kit::tone(palette::brass);
    art.line(1, t.edge).fill(t.lit).ellipse(0, -26, 9, 2.8).endFill();
    art.fill(0x2A333D).ellipse(0, -25.7, 6.5, 1.8).endFill().noLine();
}

void kresliBanku(Drawing& art, bool praskla) {
    const double x = stredBanky.x, y = stredBanky.y;
    constexpr double velikost = 0.84;  // of the outlines that are given here
    const Colour sklo = stage::mix(palette::glass, 0xFFFFFF, 0.3);
    art.line(1.25, kit::tone(palette::steel).edge);
    if (praskla) {  // a jagged rest, and pieces around it
        art.fill(sklo, 0.85)
            .path(
                "M-5,10 C-5,7 -12,5 -12,-1 L-10,-5 -7,0 -4,-4 -1,2 3,-3 6,1 9,-5 12,-1 C12,5 5,7 "
                "5,10 Z",
                x, y, velikost);
        art.path("M-19,14l6,-4 1,5Z M15,13l7,1 -5,4Z M-14,-11l5,-2 -1,5Z M9,-12l5,3 -5,2Z", x, y,
                 velikost);
        art.endFill().noLine();
        return;
    }
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 0.75}, {1, sklo, 0.85}},
                             .box = {x - 13, y - 13, 26, 26}});
    art.path("M-5,10 C-5,7 -12,5 -12,-1 A12,11.5 0 0 1 12,-1 C12,5 5,7 5,10 Z", x, y, velikost);
    art.endFill().noLine();
    art.line(2, 0xFFFFFF, 0.9).arc(x, y - 1, 7.2, 185, 235).noLine();
}

void kresliZar(Drawing& art, double r, double uprostred, double naKraji) {
    const Point p = stredBanky;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFEE80, uprostred},
                                       {0.45, 0xFFD92E, (uprostred + naKraji) * 0.65},
                                       {1, 0xFFB800, naKraji}},
                             .box = {p.x - r, p.y - 1 - r, 2 * r, 2 * r}});
    art.circle(p.x, p.y - 1, r).endFill();
}

void kresliVlakno(Drawing& art, bool praskla) {
    const double x = stredBanky.x, y = stredBanky.y;
    constexpr double velikost = 0.88;
    art.line(1, 0).path("M-2,9L-6,0M2,9L6,0", x, y, velikost);
    art.line(2, 0);
    if (praskla)
        art.path("M-6,0l1.5,-4 1.5,3M6,0l-1.5,-4 -1,4", x, y, velikost);
    else
        art.path("M-6,0l1.7,-4 2,5 2.3,-5 2.3,5 2,-5 1.7,4", x, y, velikost);
    art.noLine();
}

// --- Switch

void kresliPacku(Drawing& art, double zdvih) {
    const Point osa{-22, -24}, dosed{22, -24};
    stin(art, 0, -20, 32, 4);
    for (const Point p : {osa, dosed})
        kit::plate(art, {p.x - 4, p.y - 1, 8, 9}, 1.5, palette::brass);
    const double uhel = stage::radians(19 * zdvih);
    const Point smer = stage::polar(1, -uhel), konec = osa + smer * 40, drzadlo = osa + smer * 54;
    const kit::Tone t = kit::tone(palette::brass);
    art.line(5, t.edge).moveTo(osa).lineTo(konec);
    art.line(3, t.lit).moveTo(osa).lineTo(konec);
    art.line(8, kit::tone(palette::halt).edge).moveTo(konec).lineTo(drzadlo);
    art.line(6, palette::halt).moveTo(konec).lineTo(drzadlo).noLine();
    kit::ball(art, osa.x, osa.y, 3.5, palette::steel);
}

// --- Rheostat

void kresliVinuti(Drawing& art, int sloupec) {
    const auto [od, delka] = draha(sloupec);
    const double levy = od - 5, pravy = od + delka + 5, y = vyskaVinuti, r = 6;
    art.line(1.5, palette::ink).moveTo(-50, vodic).lineTo(-50, y).lineTo(levy, y);
    art.moveTo(50, vodic).lineTo(50, y).lineTo(pravy, y).noLine();
    stin(art, (levy + pravy) / 2, y + r + 1, (pravy - levy) / 2 + 3, 3);
    kit::plate(art, {levy, y - r, pravy - levy, 2 * r}, 3, 0xE9DFCB);
    const kit::Tone t = kit::tone(palette::copper);
    for (double x = od; x <= od + delka; x += 3) {
        art.line(2, t.shaded).moveTo(x, y + r).lineTo(x, y - r);
        art.line(1, t.shine).moveTo(x, y - 1).lineTo(x, y - 4);
    }
    art.noLine();
}

void kresliJezdec(Drawing& art) {
    dotyk(art, 0, 0, 34, 34);
    kit::plate(art, {-4, -5, 8, 13}, 2, palette::steel);
    kit::plate(art, {-8, -11, 16, 13}, 4, palette::accent);
    art.line(1.25, 0xFFFFFF, 0.8);
    for (const double x : {-3.0, 0.0, 3.0}) art.moveTo(x, -8).lineTo(x, -1);
    art.noLine();
}

// --- Plugs

void kresliBananek(Drawing& art, Colour barva) {
    const kit::Tone t = kit::tone(barva);
    art.line(1, t.edge).fill(
        stage::Gradient{.stops = {{0, t.shaded}, {0.35, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                        .box = {-4.5, 0, 9, 13}});
    art.roundRect(-2.5, -3, 5, 6, 1.5).roundRect(-4.5, 1, 9, hloubkaBananku - 1, 2.5);
    art.endFill().noLine();
}

// --- Spare things

void kresliZasobniClanek(Drawing& art, bool pouzity) {
    dotyk(art, 0, 0, 36, 38);
    if (pouzity) {
        art.line(1, palette::ink, 0.5).fill(palette::ink, 0.3);
        art.roundRect(-7, -13, 14, 29, 2).rect(-3, -16, 6, 3).endFill().noLine();
        return;
    }
    Drawing clanek;
    kit::battery(clanek, {-16, -7, 32, 14});
    art.add(clanek, {0, -1, 1, 0, 0, 0});
}

void kresliZasobniZarovku(Drawing& art, bool pouzita) {
    dotyk(art, 0, 0, 36, 38);
    if (pouzita) {
        art.line(1, palette::ink, 0.5).fill(palette::ink, 0.3);
        art.path("M-5,8 C-5,5 -11,3 -11,-4 A11,11 0 0 1 11,-4 C11,3 5,5 5,8 V15H-5Z");
        art.endFill().noLine();
        return;
    }
    Drawing zarovka;
    kresliBanku(zarovka, false);
    kresliVlakno(zarovka, false);
    zavit(zarovka, 5.5, -27, -19);
    art.add(zarovka, stage::at(0, 33));
}

void kresliTecky(Drawing& art, int pocet, Point stred) {
    art.fill(palette::ink);
    for (int i = 0; i < pocet; ++i)
        art.rect(stred.x + 6 * (i - (pocet - 1) / 2.0) - 2, stred.y - 2, 4, 4);
    art.endFill();
}

// --- Marks

void dotyk(Drawing& art, double x, double y, double sirka, double vyska) {
    art.fill(0, 0).rect(x - sirka / 2, y - vyska / 2, sirka, vyska).endFill();
}

void kresliSipku(Drawing& art, double smer) {
    Drawing sipka;
    sipka.line({.width = 1,
                .colour = stage::mix(palette::accent, 0xFFFFFF, 0.35),
                .join = stage::Join::round});
    sipka.fill(stage::mix(palette::accent, 0xFFFFFF, 0.72));
    sipka.polygon({{13, 0}, {2, -10}, {2, -4.5}, {-10, -4.5}, {-10, 4.5}, {2, 4.5}, {2, 10}});
    sipka.endFill().noLine();
    art.add(sipka, stage::turnedAt({}, stage::radians(smer)));
}

namespace {

void kolecko(Drawing& art, Colour barva, Colour okraj = 0xFFFFFF) {
    constexpr double r = 11;
    dotyk(art, 0, 0, 32, 32);
    art.fill(palette::ink, 0.25).circle(1, 2, r).endFill();
    art.line(1.5, okraj).fill(barva).circle(0, 0, r).endFill().noLine();
}

}  // namespace

// Red on white: a full disc is a place for a probe.
void kresliKrizek(Drawing& art) {
    kolecko(art, 0xFFFFFF, palette::halt);
    art.line(3, palette::halt).moveTo(-4, -4).lineTo(4, 4).moveTo(-4, 4).lineTo(4, -4).noLine();
}

void kresliPismeno(Drawing& art, const char* pismeno, Colour barva) {
    kolecko(art, barva);
    const stage::TextFormat format{.size = 16, .colour = 0xFFFFFF, .bold = true};
    const stage::TextSize velikost = stage::measure(pismeno, format);
    art.add(stage::outlines(pismeno, format), stage::at(-velikost.width / 2, -velikost.height / 2));
}

}  // namespace ele_obvod
