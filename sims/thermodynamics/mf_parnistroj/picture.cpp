#include "sims/thermodynamics/mf_parnistroj/picture.h"

#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/person.h"
#include "sims/thermodynamics/mf_parnistroj/model.h"

namespace mf_parnistroj {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

const Cesta doDomu{{372, 206}, {636, 206}, {664, 186}, {664, 118}};
const Cesta parovod{{700, 116}, {700, 180}, {1092, 180}, {1092, 528}};
const Cesta doValce[] = {{{1092, 542}, {1061, 560}, {1061, 616}},
                         {{1108, 542}, {1139, 560}, {1139, 616}}};
const Cesta zValce[] = {
    {{1061, 616}, {1061, 572}, {1040, 545}, {1040, 478}, {1142, 478}, {1142, 290}, {1142, 88}},
    {{1139, 616}, {1139, 572}, {1162, 545}, {1162, 478}, {1142, 478}, {1142, 290}, {1142, 88}}};

namespace {

constexpr Colour lak = 0xC6D9CC, ram = 0xCFD7DE, obrys = 0x8A9BA6;  // the pale body
constexpr double linka = 2.6;                                       // px: its outlines
constexpr Colour kolo = 0x8796A5;

// A pale part of the body.
void dil(Drawing& art, Colour barva, const char* tvar) {
    art.line(linka, obrys).fill(barva).path(tvar).endFill().noLine();
}
void deska(Drawing& art, Colour barva, const Rect& r, double zaobleni = 0) {
    art.line(linka, obrys).fill(barva).roundRect(r.x, r.y, r.width, r.height, zaobleni);
    art.endFill().noLine();
}

// A pipe cut open, with what is in it.
void trubka(Drawing& art, const Cesta& osa, Colour obsah) {
    art.line(24, obrys).polyline(osa);
    art.line(20, 0xEEF2F5).polyline(osa);
    art.line(15, obsah).polyline(osa).noLine();
}

void kresliBudku(Drawing& art) {
    // Behind the driver one looks out.
    dil(art, lak, "M96 560 V372 H196 V132 H212 V430 H330 V560 Z");  // bunker, back wall, side
    art.fill(0x39424D).path("M100 372 Q112 344 134 350 Q150 326 170 346 Q188 340 194 372 Z");
    art.endFill();
    Drawing strojvudce;
    kit::person(
        strojvudce,
        {.height = 262, .faces = kit::Faces::right, .shirt = 0x5F7F9E, .right = Point{62, -176}});
    art.add(strojvudce, stage::at(246, 558));
    dil(art, lak, "M196 430 H336 V560 H196 Z");
    deska(art, 0xA9BDB1, {84, 112, 290, 18}, 9);  // the roof
    deska(art, lak, {340, 130, 14, 26});
    // The reach rod's end slides in a guide.
    art.fill(0x5B6B78).roundRect(222, 474, 106, 14, 7).endFill();
}

void kresliRam(Drawing& art) {
    deska(art, ram, {104, 568, 1192, 74}, 6);
    for (const double x : {92.0, 1290.0}) {  // the buffer beams
        deska(art, 0xE3B3A9, {x, 560, 18, 84}, 3);
        const double ven = x < 700 ? -26 : 18;
        deska(art, ram, {x + ven, 592, 26, 14}, 2);
        deska(art, ram, {x < 700 ? x - 34 : x + 42, 578, 10, 42}, 4);
    }
    deska(art, ram, {816, 425, 26, 150}, 4);  // it holds the valve gear
    for (const double x : maleKolaX) deska(art, ram, {x - 17, 636, 34, 58}, 4);
}

}  // namespace

// --- What stands still

void kresliTelo(Drawing& art) {
    kresliRam(art);
    kresliBudku(art);

    // Boiler and smokebox: one shell, with the chimney and what carries it.
    deska(art, ram, {1024, 425, 162, 92}, 4);
    dil(art, lak, "M1106 150 L1116 92 H1168 L1178 150 Z");
    deska(art, lak, {1104, komin.y, 76, 16}, 5);
    deska(art, lak, {1030, 137, 178, 296}, 10);
    art.fill(Gradient{
        .stops = {{0, 0xEDF0F3}, {1, 0xD3D9DF}}, .box = {1040, 147, 158, 276}, .turn = 90});
    art.roundRect(1040, 147, 158, 276, 5).endFill();
    art.fill(0xE6EAEE).polygon({{1117, 160}, {1126, 82}, {1158, 82}, {1167, 160}}).endFill();
    deska(art, 0xE3B3A9, {1206, 180, 10, 200}, 5);  // the smokebox door
    deska(art, 0xFFF1B8, {1204, 146, 26, 26}, 8);   // the lamp

    const char* plast = "M300 490 L361 145 H1035 V425 H572 L562 490 Z";
    art.line(22, obrys).path(plast);
    art.line(17, lak).path(plast).noLine();
}

void kresliVodu(Drawing& art) {
    constexpr double strop = 20;
    art.fill(mix(syta, 0xFFFFFF, 0.62));
    art.polygon({{47, 100}, {61, strop}, {735, strop}, {735, 100}}).endFill();
    art.fill(
        Gradient{.stops = {{0, 0xBFE2F6}, {1, 0x84C3E8}}, .box = {0, 100, 735, 265}, .turn = 90});
    art.polygon({{0, 365}, {47, 100}, {735, 100}, {735, 300}, {272, 300}, {262, 365}}).endFill();
    art.line(3, 0x4F94BE).moveTo(47, 100).lineTo(735, 100).noLine();
}

void kresliBublinu(Drawing& art) {
    art.line(1, 0x5FA5CC).fill(0xFFFFFF, 0.8).circle(0, 0, 10).endFill().noLine();
}

void kresliTopeniste(Drawing& art) {
    // Through tubes in the water the hot gas goes on to the smokebox.
    for (const double y : {344.0, 366.0, 388.0, 410.0}) {
        const Rect r{topeniste.right(), y - 6, 1040 - topeniste.right(), 12};
        art.line(1.5, 0x8A6A5A);
        art.fill(Gradient{.stops = {{0, 0xF7A545}, {0.5, 0xEBCBA6}, {1, 0xCFD3D8}}, .box = r});
        art.rect(r.x, r.y, r.width, r.height).endFill().noLine();
    }
    deska(art, ram, {topeniste.x - 4, topeniste.bottom(), topeniste.width + 8, 52}, 4);  // the ash
    art.line(8, 0x7A5A48)
        .fill(Gradient{.stops = {{0, 0x7C2A12}, {1, 0xE8702A}}, .box = topeniste, .turn = 90});
    art.roundRect(topeniste.x, topeniste.y, topeniste.width, topeniste.height, 8)
        .endFill()
        .noLine();
    deska(art, 0x8A97A5, {302, 432, 36, 44}, 4);  // the fire door
}

void kresliUhli(Drawing& art) {
    const double dole = topeniste.bottom() - 4;
    for (int i = 0; i < 17; ++i) {
        const double x = topeniste.x + 14 + 11 * i, r = 8 + 3 * std::sin(2.4 * i);
        art.fill(i % 3 == 0 ? 0xF59A32 : i % 3 == 1 ? 0x3A2B2A : 0xC7401C);
        art.circle(x, dole - 7 - 2 * std::sin(1.7 * i), r).endFill();
    }
}

void kresliPlamen(Drawing& art, int poradi, int snimek) {
    const double t = snimek * 0.7 + poradi * 2.1;
    const double vyska = 88 + 12 * std::sin(t) + 8 * std::sin(2.3 * t),
                 ohnuti = 8 * std::sin(0.8 * t + 1);
    const struct {
        Colour barva;
        double podil;
    } vrstvy[] = {{0xF4661B, 1}, {0xFFA62B, 0.72}, {0xFFE58A, 0.42}};
    for (const auto& v : vrstvy) {
        const double h = vyska * v.podil, w = 17 * v.podil + 2, k = ohnuti * v.podil;
        art.fill(v.barva, 0.9)
            .moveTo(0, 0)
            .cubicTo(-w * 1.5, -h * 0.15, -w + k, -h * 0.5, k * 1.5, -h)
            .cubicTo(w * 0.7 + k, -h * 0.55, w * 1.5, -h * 0.2, 0, 0)
            .endFill();
    }
}

void kresliOblak(Drawing& art) {
    constexpr double r = 34;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xFFFFFF, 0.85}, {0.6, 0xE9EDF1, 0.6}, {1, 0xC9D0D8, 0}},
                      .box = {-r, -r, 2 * r, 2 * r}});
    art.circle(0, 0, r).endFill();
}

void kresliParovod(Drawing& art) {
    // The dome collects the driest steam.
    art.line(22, obrys).path("M652 140 V118 Q652 104 680 104 Q708 104 712 118 V140");
    art.line(17, lak).path("M652 140 V118 Q652 104 680 104 Q708 104 712 118 V140").noLine();
    art.fill(mix(syta, 0xFFFFFF, 0.62));
    art.path("M652 150 V118 Q652 104 680 104 Q708 104 712 118 V150 Z").endFill();

    const Colour vychladla = mix(vyfukla, 0xFFFFFF, 0.55);
    for (const Cesta& c : zValce) trubka(art, {c[2], c[3], c[4], c[5]}, vychladla);
    trubka(art, parovod, mix(ostra, 0xFFFFFF, 0.6));
}

void kresliValec(Drawing& art) {
    kit::plate(art, {1020, 511, 160, 62}, 8, palette::steel);
    kit::plate(art, {1034, 590, 136, 100}, 8, palette::steel);
    art.fill(palette::steel).rect(1044, 570, 116, 24).endFill();
    const Colour vychladla = mix(vyfukla, 0xFFFFFF, 0.45);
    art.fill(vychladla).rect(komora.x, komora.y, komora.width, komora.height).endFill();
    for (const double x : {1040.0, 1162.0}) art.fill(vychladla).rect(x - 7, 506, 14, 20).endFill();
    art.fill(mix(ostra, 0xFFFFFF, 0.6)).rect(1085, 506, 14, 20).endFill();
    for (const double x : kanalyX) art.fill(vychladla).rect(x - 7, 560, 14, 44).endFill();
    art.fill(0xFFFFFF).rect(valec.x, valec.y, valec.width, valec.height).endFill();

    // The bars that the crosshead slides between.
    for (const double y : {614.0, 666.0}) kit::plate(art, {876, y - 4, 160, 8}, 2, palette::steel);
    kit::plate(art, {870, 606, 12, 68}, 3, palette::steel);
}

// --- The land

void kresliPrazce(Drawing& art) {
    constexpr double dosah = 6 * posunPrazcu;  // beyond the scene, for a long screen
    art.fill(0x8A6644);
    for (double x = -dosah; x < 1400 + dosah; x += posunPrazcu) art.rect(x, kolej + 8, 50, 15);
    art.endFill();
}

void kresliKopec(Drawing& art) {
    art.fill(0xBBD6BF)
        .path("M-620 0 C-370 -30 -270 -300 -20 -300 C240 -300 340 -50 620 0 Z")
        .endFill();
    art.fill(0xAECDB5)
        .path("M-20 -300 C240 -300 340 -50 620 0 H260 C180 -40 150 -250 -20 -300 Z")
        .endFill();
}

// --- Wheels and rods

namespace {

void paprsky(Drawing& art, int pocet, double od, double po, double sirka) {
    art.line({.width = sirka, .colour = kit::tone(kolo).shaded, .cap = stage::Cap::flat});
    art.rays({}, od, po, pocet).noLine();
}

void obruc(Drawing& art, double polomer, double sirka) {
    const kit::Tone t = kit::tone(kolo);
    art.fill(t.edge).circle(0, 0, polomer).circle(0, 0, polomer - sirka).endFill();
    art.fill(t.lit).circle(0, 0, polomer - 2).circle(0, 0, polomer - sirka + 2).endFill();
    art.line(1.5, t.edge, 0.6).circle(0, 0, polomer - sirka * 0.5).noLine();
}

}  // namespace

void kresliVelkeKolo(Drawing& art) {
    paprsky(art, 14, 10, polomer1 - 10, 6.5);
    obruc(art, polomer1, 15);
    const kit::Tone t = kit::tone(kolo);
    // The counterweight lies opposite to the pin.
    art.line(1.5, t.edge)
        .fill(t.shaded)
        .path("M-56 -47 A73 73 0 0 1 56 -47 Q0 -52 -56 -47 Z")
        .endFill();
    art.fill(t.lit).circle(0, 0, 19).endFill();
    art.line(26, t.edge).moveTo(0, 0).lineTo(0, klika);
    art.line(23, t.lit).moveTo(0, 0).lineTo(0, klika).noLine();
    kit::ball(art, 0, 0, 9, palette::steel);
}

void kresliMaleKolo(Drawing& art) {
    paprsky(art, 6, 6, polomer2 - 6, 7);
    obruc(art, polomer2, 11);
    kit::ball(art, 0, 0, 10, palette::steel);
}

void kresliTyc(Drawing& art, Point od, Point kam, double sirka, Colour kov) {
    const kit::Tone t = kit::tone(kov);
    const auto usecka = [&](double w, Colour c) { art.line(w, c).moveTo(od).lineTo(kam).noLine(); };
    const auto oka = [&](double r, Colour c) {
        art.fill(c).circle(od, r).circle(kam, r).endFill();
    };
    const double oko = sirka * 0.85;
    usecka(sirka, t.edge);
    oka(oko, t.edge);
    usecka(sirka - 4, t.lit);
    oka(oko - 2, t.lit);
    usecka(sirka * 0.2, t.shaded);
}

void kresliPist(Drawing& art) {
    const kit::Tone t = kit::tone(ocel);
    art.line(12, t.edge).moveTo(0, 0).lineTo(pistnice, 0);
    art.line(8.5, t.shine).moveTo(0, 0).lineTo(pistnice, 0).noLine();
    kit::plate(art, {pistnice - 8, 1 - valec.height / 2, 16, valec.height - 2}, 3, 0x9FB0C0);
    kresliTyc(art, {0, 0}, {0, spojovaciY}, 14, ocel);
    kit::plate(art, {-25, -21, 50, 42}, 5, ocel);
}

void kresliSoupatko(Drawing& art) {
    constexpr double pul = soupatko / 2, hlava = 20;
    art.fill(mix(ostra, 0xFFFFFF, 0.25))
        .rect(hlava - pul, 1 - komora.height / 2, soupatko - 2 * hlava, komora.height - 2);
    art.endFill();
    for (const double x : {-pul, pul - hlava}) {
        art.line(2, kit::tone(0x9FB0C0).edge).fill(0x9FB0C0);
        art.rect(x, 1 - komora.height / 2, hlava, komora.height - 2).endFill().noLine();
    }
}

void kresliKulisu(Drawing& art) {
    // Its slot is bent around the far end of the rod that slides in it.
    const auto oblouk = [&](double sirka, Colour c, double pul) {
        const Point od{polomerKulisy - polomerKulisy * std::cos(stage::radians(pul)),
                       polomerKulisy * std::sin(stage::radians(pul))};
        art.line(sirka, c)
            .moveTo(od)
            .arc(polomerKulisy, 0, polomerKulisy, 180 - pul, 180 + pul)
            .noLine();
    };
    const kit::Tone t = kit::tone(palette::brass);
    art.line(20, t.edge).moveTo(2, 45).lineTo(kulisniCep);
    oblouk(32, t.edge, 15);
    art.line(16, t.lit).moveTo(2, 45).lineTo(kulisniCep);
    oblouk(28, t.lit, 15);
    oblouk(13, 0x4A4034, 14);
}

stage::Item& cep(stage::Item& dil, const char* jmeno, Point kde, double polomer) {
    stage::Item& bod = dil.add(jmeno);
    bod.moveTo(kde);
    kit::ball(bod.art, 0, 0, polomer, palette::steel);
    return bod;
}

}  // namespace mf_parnistroj
