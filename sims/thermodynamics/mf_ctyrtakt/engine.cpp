#include "sims/thermodynamics/mf_ctyrtakt/engine.h"

#include "common/art.h"
#include "sims/thermodynamics/mf_ctyrtakt/gas.h"
#include "sims/thermodynamics/mf_ctyrtakt/model.h"

namespace mf_ctyrtakt {

using kit::edge;
using kit::thin;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

using namespace rozmery;

constexpr Colour plyn = 0x25313F;   // behind the gas, so that it shines
constexpr Colour skrin = 0xE3E9EF;  // inside the crankcase
constexpr Colour litina = 0x9FB0C0, hlinik = 0xC6D0D9, ocel = 0xD5DCE3, bronz = 0xE0B04C;
constexpr Colour benzin = 0xF2A93B, olej = 0xD0A24C, papir = 0xF2E3BE, pryz = 0x4A5563;
constexpr double stena = 5;            // px: the pipes' walls
constexpr double zakladVacky = 17;     // px: a cam's radius where it lifts nothing
constexpr double vyskaVahadel = -352;  // px
constexpr double rameneVahadla = (vacky - ventily) / 2;  // px: from its pivot to either end
constexpr double delkaPruziny = 32;                      // px, the valve closed

void plocha(Drawing& art, Colour barva, const Rect& r, double zaobleni = 0) {
    art.fill(barva).roundRect(r.x, r.y, r.width, r.height, zaobleni).endFill();
}

// Cast or cut metal: an outline around a shape that darkens a little to the lower right.
void odlitek(Drawing& art, Colour kov, const char* tvar) {
    const kit::Tone t = kit::tone(kov);
    const Rect box = Drawing().fill(kov).path(tvar).bounds();
    art.line(edge, t.edge);
    art.fill(Gradient{.stops = {{0, mix(t.lit, t.shine, 0.5)}, {1, mix(t.lit, t.shaded, 0.7)}},
                      .box = box,
                      .turn = 50});
    art.path(tvar).endFill().noLine();
}

// A round part with its axis upright, or lying.
enum Osa { stojici = 0, lezici = 90 };

Gradient lesk(Colour kov, const Rect& box, Osa osa = stojici) {
    const kit::Tone t = kit::tone(kov);
    return {.stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
            .box = box,
            .turn = double(osa)};
}

void valec(Drawing& art, Colour kov, const Rect& r, double zaobleni = 0, Osa osa = stojici) {
    art.line(thin, kit::tone(litina).edge).fill(lesk(kov, r, osa));
    art.roundRect(r.x, r.y, r.width, r.height, zaobleni).endFill().noLine();
}

// What stands on one side; the other one is its mirror image.
void kresliBok(Drawing& art) {
    art.line(thin, kit::tone(litina).edge);
    plocha(art, skrin, {79, -306, 16, 10});  // the push rod's shaft, above and below the channel
    plocha(art, skrin, {79, -252, 16, 184});
    valec(art, palette::water, {60, -228, 12, 142}, 5);  // cooling water
    valec(art, ocel, {vrtani, strop, 5, 176});           // the cylinder's liner
    for (const double y : {potrubi - svetlost - stena, potrubi + svetlost}) {
        valec(art, hlinik, {101, y, 279, stena}, 0, lezici);                   // the pipe
        valec(art, litina, {101, y < potrubi ? y - 8 : y, 8, 13}, 2, lezici);  // and its flange
    }
    odlitek(art, litina, "M54 -352 L50 -306 H66 L62 -352 Z");  // the rocker's stand
}

void kresliFiltr(Drawing& art) {
    valec(art, papir, {-384, -316, 62, 84});
    art.line(thin, 0xB79B5E);
    for (double x = -378; x < -324; x += 6) art.moveTo(x, -314).lineTo(x, -234);
    for (const double y : {-322.0, -240.0}) valec(art, litina, {-390, y, 74, 14}, 5, lezici);
}

// The passing air draws petrol out of a bowl in which a float keeps the level.
void kresliKarburator(Drawing& art) {
    odlitek(art, litina, "M-312 -304 H-260 V-291 Q-274 -291 -286 -284 Q-298 -291 -312 -291 Z");
    odlitek(art, litina, "M-312 -244 V-257 Q-298 -257 -286 -264 Q-274 -257 -260 -257 V-244 Z");
    const Colour obrys = kit::tone(litina).edge;
    art.line(edge, obrys);
    plocha(art, skrin, {-308, -244, 44, 38}, 5);
    art.noLine();
    plocha(art, benzin, {-306.5, -230, 41, 22.5}, 3);
    art.line(thin, obrys);
    plocha(art, palette::card, {-304, -235, 13, 9}, 3);
    art.line(3.5, obrys).moveTo(-281, -214).lineTo(-281, -266);
    art.line(1.8, benzin).moveTo(-281, -214).lineTo(-281, -266).noLine();
}

void kresliTlumic(Drawing& art) {
    valec(art, hlinik, {296, -312, 94, 76}, 28, lezici);
    art.line(thin, kit::tone(hlinik).edge, 0.6);
    for (const double x : {322, 364}) art.moveTo(x, -311).lineTo(x, -237);
    art.noLine();
}

}  // namespace

// --- What stands still

void kresliDutiny(Drawing& art) {
    art.fill(palette::ink, 0.12).ellipse(0, 84, 168, 6).endFill();  // its shadow on the ground
    plocha(art, plyn, {-380, potrubi - svetlost, 760, 2 * svetlost});
    plocha(art, plyn, {-70, -292, 140, 55});
    plocha(art, plyn, {-vrtani, strop, 2 * vrtani, -70 - strop});
    plocha(art, skrin, {-157, -70, 314, 140}, 70);
}

void kresliBlok(Drawing& art) {
    // The valves' cover.
    plocha(art, skrin, {-97, -372, 194, 70}, 14);
    odlitek(art, litina,
            "M-101 -306 V-358 A18 18 0 0 1 -83 -376 H83 A18 18 0 0 1 101 -358 V-306"
            "H94 V-356 A13 13 0 0 0 81 -369 H-81 A13 13 0 0 0 -94 -356 V-306 Z");
    // The crankcase, open to the cylinder, with oil in it.
    odlitek(art, litina,
            "M-59 -78 H-87 A78 78 0 0 0 -87 78 H87 A78 78 0 0 0 87 -78 H59"
            "V-69 H87 A69 69 0 0 1 87 69 H-87 A69 69 0 0 1 -87 -69 H-59 Z");
    art.fill(olej, 0.75);
    art.path("M-134 51 H134 A69 69 0 0 1 87 68.4 H-87 A69 69 0 0 1 -134 51 Z").endFill();
    // Head and block: above the two channels, and beside the cylinder.
    odlitek(art, litina,
            "M-101 -306 H101 V-291 H60 A48 48 0 0 0 12 -243 V-238"
            "H-12 V-243 A48 48 0 0 0 -60 -291 H-101 Z"
            "M-101 -257 H-60 A14 14 0 0 1 -46 -243 V-238 H-54 V-72 H-101 Z"
            "M101 -257 H60 A14 14 0 0 0 46 -243 V-238 H54 V-72 H101 Z");

    Drawing bok;
    kresliBok(bok);
    art.add(bok).add(bok, {-1, 0, 0, 1, 0, 0});
    kresliFiltr(art);
    kresliKarburator(art);
    kresliTlumic(art);
}

void kresliKlid(Drawing& art) {
    plocha(art, plyn, {-380, potrubi - svetlost, 274, 2 * svetlost});
    for (int k = 0; k < pocetPar; ++k) kresliPlyn(art, drahaSani(k, 1), 0xD9FFD9);
}

void kresliSvicku(Drawing& art) {
    art.line(3.5, pryz).moveTo(0, -108).cubicTo(0, -150, 16, -140, 16, -200).noLine();  // the lead
    valec(art, ocel, {-7, -46, 14, 35});
    art.line(thin, kit::tone(ocel).edge);
    for (double y = -42; y < -14; y += 4) art.moveTo(-7, y).lineTo(7, y - 1.5);  // the thread
    valec(art, ocel, {-11, -60, 22, 15}, 2);
    valec(art, palette::card, {-5.5, -98, 11, 38}, 1);
    valec(art, pryz, {-6.5, -114, 13, 20}, 3);
    art.line(2, ocel).path("M0 -11 V-5 M6 -11 V0 H0").noLine();  // the electrodes
}

// --- Wheels and cams

void kresliKolo(Drawing& art, int zubu, double polomer) {
    const double hlava = polomer + 3.4, pata = polomer - 4.4;
    const auto bod = [](double r, double otacky) {
        const double uhel = 2 * stage::pi * otacky;
        return Point{r * std::cos(uhel), r * std::sin(uhel)};
    };
    std::vector<Point> obrys;
    for (double zub = 0; zub < zubu; ++zub) {  // the first one points right
        obrys.push_back(bod(pata, (zub - 0.3) / zubu));
        obrys.push_back(bod(hlava, (zub - 0.13) / zubu));
        obrys.push_back(bod(hlava, (zub + 0.13) / zubu));
        obrys.push_back(bod(pata, (zub + 0.3) / zubu));
    }
    const kit::Tone t = kit::tone(bronz);
    art.line(thin, t.edge).fill(mix(t.lit, t.shine, 0.35)).polygon(obrys);
    for (double dira = 0; dira < 5 && polomer == kolo; ++dira) {  // they make the large ones light
        const Point p = bod(0.64 * polomer, dira / 5);
        art.circle(p.x, p.y, 0.17 * polomer);
    }
    art.endFill().line(thin, t.edge, 0.4).circle(0, 0, pata - 3).noLine();
}

void kresliVacku(Drawing& art) {
    // The wheel's turn when the valve is wide open: then the nose points up.
    constexpr double otoceni = startVacka1 - vacka - 0.5 - otacky1 / 2 + natoceniVacky;
    std::vector<Point> obrys;
    for (int uhel = -180; uhel < 180; uhel += 2) {                 // from the nose
        if (std::abs(uhel) > 25 && std::abs(uhel) < 60) continue;  // straight flanks
        const double r = zakladVacky + zdvih(std::max(1.0, vacka + 0.5 - std::abs(uhel)));
        const double smer = stage::radians(uhel - 90 - otoceni);
        obrys.push_back({r * std::cos(smer), r * std::sin(smer)});
    }
    const kit::Tone t = kit::tone(palette::accent);
    art.line(edge, t.edge).fill(mix(t.lit, t.shine, 0.25)).polygon(obrys).endFill().noLine();
    kit::ball(art, 0, 0, 6, ocel);
}

// --- Crank, rod, piston

void kresliKliku(Drawing& art) {
    odlitek(art, litina, "M-15 46 A15 15 0 0 0 15 46 L19 4 L44 -20 A48 48 0 0 0 -44 -20 L-19 4 Z");
    kit::ball(art, 0, 0, 11, ocel);
}

void kresliOjnici(Drawing& art) {
    odlitek(art, ocel,
            "M-12 -8 A14.5 14.5 0 1 0 12 -8 Q7 -16 6 -40 L5 -118 Q5 -126 9 -130"
            "A12 12 0 1 0 -9 -130 Q-5 -126 -5 -118 L-6 -40 Q-7 -16 -12 -8 Z");
    art.fill(kit::tone(ocel).shaded).path("M-2.6 -36 L-2 -114 H2 L2.6 -36 Z").endFill();
    kit::ball(art, 0, 0, 8, palette::steel);
    kit::ball(art, 0, -ojnice, 6.5, palette::steel);
}

void kresliPist(Drawing& art) {
    valec(art, hlinik, {-53, -dno, 106, 52}, 2);
    art.line(thin, kit::tone(hlinik).edge);
    art.fill(kit::tone(hlinik).shaded);
    art.path("M-38 20 V-2 Q-38 -12 -28 -12 H28 Q38 -12 38 -2 V20 Z").endFill();
    art.line(2.2, pryz);
    for (const double krouzek : {5.5, 10.5, 15.5})
        art.moveTo(-52.5, krouzek - dno).lineTo(52.5, krouzek - dno);
    art.noLine();
}

void kresliPodPistem(Drawing& art) { plocha(art, skrin, {-vrtani, -10, 2 * vrtani, 132}); }

void kresliStin(Drawing& art) {
    const Rect r{-vrtani, 18, 2 * vrtani, 26};
    art.fill(
        Gradient{.stops = {{0, palette::ink, 0.3}, {1, palette::ink, 0}}, .box = r, .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

void kresliPlamen(Drawing& art, int frame) {
    if (frame == 1) return;
    const double stari = (frame - 2) / 10.0, r = 45 + 110 * stari, sila = 1 - stari * stari;
    Gradient ohen{.kind = Gradient::radial, .box = {-r, -r, 2 * r, 2 * r}};
    ohen.stops = {{0, 0xFFF6D0, sila},
                  {0.25, 0xFFBE4A, 0.95 * sila},
                  {0.6, 0xF2701E, 0.85 * sila},
                  {1, 0xC92A00, 0}};
    art.fill(ohen).circle(0, 0, r).endFill();
    if (frame < 5) art.fill(0xFFFFFF).star(0, -2, 8, 18, 5, 12 * frame).endFill();
}

// --- The valve gear

Rozvod::Rozvod() : Film(vacka, {}, false) {
    MCventil.art.line(thin, kit::tone(litina).edge).fill(lesk(ocel, {-19, -110, 38, 113}));
    MCventil.art.path("M-2.5 -110 H2.5 V-20 Q3 -8 17 -3 L19 0 V3 H-19 V0 L-17 -3 Q-3 -8 -2.5 -20 Z")
        .endFill();
    valec(MCventil.art, litina, {-11, -102, 22, 5}, 2, lezici);
    kit::spring(MCpruzina.art, delkaPruziny, 17, 4, 2);
    valec(MCtyc.art, ocel, {-2.5, vyskaVahadel, 5, -vyskaVahadel - 30});
    valec(MCtyc.art, ocel, {-6, -34, 12, 34 - zakladVacky}, 4);
    odlitek(MCvahadlo.art, hlinik,
            "M-34 -2 Q-34 -6 -29 -6 L-8 -9 H8 L29 -6 Q34 -6 34 -1"
            "Q34 5 29 5 L8 7 H-8 L-29 5 Q-34 4 -34 -2 Z");
    kit::ball(MCvahadlo.art, 0, 0, 4.5, palette::steel);

    MCvahadlo.moveTo(rameneVahadla - vacky, vyskaVahadel);
    MCtyc.x = -vacky;
    MCventil.x = MCpruzina.x = -ventily;
    pose([this](int frame) {
        const double z = zdvih(frame);
        MCtyc.y = -z;
        MCvahadlo.rotation = stage::degrees(std::asin(z / rameneVahadla));
        MCventil.y = strop + z;
        MCpruzina.y = strop - 100 + z;
        MCpruzina.scaleY = 1 - z / delkaPruziny;
    });
}

}  // namespace mf_ctyrtakt
