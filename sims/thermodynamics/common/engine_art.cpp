#include "sims/thermodynamics/common/engine_art.h"

#include "common/art.h"

namespace kit::engine {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr Colour papir = 0xF2E3BE;  // of a filter

void plocha(Drawing& art, Colour barva, const Rect& r, double zaobleni) {
    art.fill(barva).roundRect(r.x, r.y, r.width, r.height, zaobleni).endFill();
}

void odlitek(Drawing& art, Colour kov, const std::string& tvar) {
    const Tone t = tone(kov);
    const Rect box = Drawing().fill(kov).path(tvar).bounds();
    art.line(edge, t.edge);
    art.fill(Gradient{.stops = {{0, mix(t.lit, t.shine, 0.5)}, {1, mix(t.lit, t.shaded, 0.7)}},
                      .box = box,
                      .turn = 50});
    art.path(tvar).endFill().noLine();
}

Gradient lesk(Colour kov, const Rect& box, Osa osa) {
    const Tone t = tone(kov);
    return {.stops = {{0, t.shaded}, {0.3, t.shine}, {0.55, t.lit}, {1, t.shaded}},
            .box = box,
            .turn = double(osa)};
}

void valec(Drawing& art, Colour kov, const Rect& r, double zaobleni, Osa osa) {
    art.line(thin, tone(litina).edge).fill(lesk(kov, r, osa));
    art.roundRect(r.x, r.y, r.width, r.height, zaobleni).endFill().noLine();
}

void umisti(Drawing& art, void (*kresli)(Drawing&), Point kde) {
    Drawing dil;
    kresli(dil);
    art.add(dil, stage::at(kde));
}

void kresliFiltr(Drawing& art) {
    valec(art, papir, {-31, -42, 62, 84});
    art.line(thin, 0xB79B5E);
    for (double x = -25; x < 29; x += 6) art.moveTo(x, -40).lineTo(x, 40);
    for (const double y : {-48.0, 34.0}) valec(art, litina, {-37, y, 74, 14}, 5, lezici);
}

// The passing air draws petrol out of a bowl in which a float keeps the level.
void kresliKarburator(Drawing& art) {
    odlitek(art, litina, "M-26 -30 H26 V-17 Q12 -17 0 -10 Q-12 -17 -26 -17 Z");
    odlitek(art, litina, "M-26 30 V17 Q-12 17 0 10 Q12 17 26 17 V30 Z");
    const Colour obrys = tone(litina).edge;
    art.line(edge, obrys);
    plocha(art, skrin, {-22, 30, 44, 38}, 5);
    art.noLine();
    plocha(art, nafta, {-20.5, 44, 41, 22.5}, 3);
    art.line(thin, obrys);
    plocha(art, palette::card, {-18, 39, 13, 9}, 3);
    art.line(3.5, obrys).moveTo(5, 60).lineTo(5, 8);
    art.line(1.8, nafta).moveTo(5, 60).lineTo(5, 8).noLine();
}

void kresliTlumic(Drawing& art) {
    valec(art, hlinik, {-47, -38, 94, 76}, 28, lezici);
    art.line(thin, tone(hlinik).edge, 0.6);
    for (const double x : {-21, 21}) art.moveTo(x, -37).lineTo(x, 37);
    art.noLine();
}

std::vector<Point> ozubeni(int zubu, double polomer, double posun) {
    const double hlava = polomer + 3.4, pata = polomer - 4.4;
    const auto bod = [](double r, double otacky) {
        const double uhel = 2 * stage::pi * otacky;
        return stage::polar(r, uhel);
    };
    std::vector<Point> obrys;
    for (double zub = posun; zub < zubu + posun; ++zub) {
        obrys.push_back(bod(pata, (zub - 0.3) / zubu));
        obrys.push_back(bod(hlava, (zub - 0.13) / zubu));
        obrys.push_back(bod(hlava, (zub + 0.13) / zubu));
        obrys.push_back(bod(pata, (zub + 0.3) / zubu));
    }
    return obrys;
}

void kresliKolo(Drawing& art, int zubu, double polomer, double posun) {
    const Tone t = tone(bronz);
    art.line(thin, t.edge).fill(mix(t.lit, t.shine, 0.35)).polygon(ozubeni(zubu, polomer, posun));
    for (double dira = 0; dira < 5 && polomer > 40; ++dira) {  // they make the large ones light
        const double uhel = stage::radians(72 * dira), r = 0.64 * polomer;
        art.circle(stage::polar(r, uhel), 0.17 * polomer);
    }
    art.endFill().line(thin, t.edge, 0.4).circle(0, 0, polomer - 7.4).noLine();
}

void kresliKliku(Drawing& art) {
    odlitek(art, litina, "M-15 46 A15 15 0 0 0 15 46 L19 4 L44 -20 A48 48 0 0 0 -44 -20 L-19 4 Z");
    ball(art, 0, 0, 11, ocel);
}

void kresliOjnici(Drawing& art) {
    odlitek(art, ocel,
            "M-12 -8 A14.5 14.5 0 1 0 12 -8 Q7 -16 6 -40 L5 -118 Q5 -126 9 -130"
            "A12 12 0 1 0 -9 -130 Q-5 -126 -5 -118 L-6 -40 Q-7 -16 -12 -8 Z");
    art.fill(tone(ocel).shaded).path("M-2.6 -36 L-2 -114 H2 L2.6 -36 Z").endFill();
    ball(art, 0, 0, 8, palette::steel);
    ball(art, 0, -ojnice, 6.5, palette::steel);
}

void kresliPist(Drawing& art, double plast) {
    constexpr double pul = vrtani - 1;
    valec(art, hlinik, {-pul, -dno, 2 * pul, dno + plast}, 2);
    art.line(thin, tone(hlinik).edge);
    art.fill(tone(hlinik).shaded);
    art.moveTo(-38, plast).lineTo(-38, -2).curveTo(-38, -12, -28, -12).lineTo(28, -12);
    art.curveTo(38, -12, 38, -2).lineTo(38, plast).endFill();
    art.line(2.2, pryz);
    for (const double krouzek : {5.5, 10.5, 15.5})
        art.moveTo(0.5 - pul, krouzek - dno).lineTo(pul - 0.5, krouzek - dno);
    art.noLine();
}

void kresliSvicku(Drawing& art) {
    art.line(3.5, pryz).moveTo(0, -108).cubicTo(0, -150, 16, -140, 16, -200).noLine();  // the lead
    valec(art, ocel, {-7, -46, 14, 35});
    art.line(thin, tone(ocel).edge);
    for (double y = -42; y < -14; y += 4) art.moveTo(-7, y).lineTo(7, y - 1.5);  // the thread
    valec(art, ocel, {-11, -60, 22, 15}, 2);
    valec(art, palette::card, {-5.5, -98, 11, 38}, 1);
    valec(art, pryz, {-6.5, -114, 13, 20}, 3);
    art.line(2, ocel).path("M0 -11 V-5 M6 -11 V0 H0").noLine();  // the electrodes
}

void kresliKabel(Drawing& art) { art.line(3.5, pryz).moveTo(16, -199).lineTo(16, -600).noLine(); }

void kresliPlamen(Drawing& art, int frame) {
    if (frame == 1) return;
    const double stari = (frame - 2) / 10.0, r = 45 + 110 * stari, sila = 1 - stari * stari;
    Gradient ohen{.kind = Gradient::radial, .box = {-r, -r, 2 * r, 2 * r}};
    ohen.stops = {{0, 0xFFF6D0, sila},
                  {0.25, 0xFFBE4A, 0.95 * sila},
                  {0.6, 0xF2701E, 0.85 * sila},
                  {1, 0xC92A00, 0}};
    art.fill(ohen).circle(0, 0, r).endFill();
}

void kresliZazeh(Drawing& art, int frame) {
    kresliPlamen(art, frame);
    if (frame > 1 && frame < 5) art.fill(0xFFFFFF).star(0, -2, 8, 18, 5, 12 * frame).endFill();
}

}  // namespace kit::engine
