#include "sims/thermodynamics/mf_lednicka/picture.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"

namespace mf_lednicka {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Colour studena = 0x2F7FD6, vlazna = 0xF0913C, horka = 0xD9402E;
constexpr double podlaha = 364, police = 252;                 // px: what things stand on
constexpr double vrtani = 30;                                 // px: half the cylinder's bore
constexpr double stredKliky = valec.y + 11 + ojnice + klika;  // px

Colour barva(double teplo) {
    return teplo < 0.55 ? mix(studena, vlazna, teplo / 0.55)
                        : mix(vlazna, horka, (teplo - 0.55) / 0.45);
}

// --- What is kept cool

void lahev(Drawing& art, double x, double dole, double vyska, Colour obsah) {
    const double w = vyska * 0.19;
    art.line(kit::thin, kit::tone(obsah).edge)
        .fill(stage::Gradient{.stops = {{0, mix(obsah, 0xFFFFFF, 0.5)},
                                        {0.4, obsah},
                                        {1, mix(obsah, palette::ink, 0.18)}},
                              .box = {x - w, dole - vyska, 2 * w, vyska}})
        .moveTo(x - w, dole)
        .lineTo(x - w, dole - vyska * 0.6)
        .curveTo(x - w, dole - vyska * 0.75, x - w * 0.45, dole - vyska * 0.82)
        .lineTo(x - w * 0.45, dole - vyska * 0.93)
        .lineTo(x + w * 0.45, dole - vyska * 0.93)
        .lineTo(x + w * 0.45, dole - vyska * 0.82)
        .curveTo(x + w, dole - vyska * 0.75, x + w, dole - vyska * 0.6)
        .lineTo(x + w, dole)
        .endFill()
        .noLine();
    kit::plate(art, {x - w * 0.6, dole - vyska, w * 1.2, vyska * 0.09}, 1.5, palette::accent);
}

void syr(Drawing& art, double x, double dole) {
    constexpr Colour zluta = 0xF6C945;
    const kit::Tone t = kit::tone(zluta);
    art.line(kit::thin, t.edge).fill(mix(zluta, 0xFFFFFF, 0.35));
    art.polygon({{x - 24, dole - 16}, {x + 24, dole - 30}, {x + 24, dole - 16}}).endFill();
    art.fill(zluta).rect(x - 24, dole - 16, 48, 16).endFill().noLine();
    art.fill(t.shaded);
    for (const Point dira : {Point{-14, -7}, {2, -10}, {13, -5}, {18, -21}})
        art.circle(x + dira.x, dole + dira.y, dira.x == 2 ? 3.4 : 2.4);
    art.endFill();
}

void sklenice(Drawing& art, double x, double dole, Colour dzem) {
    kit::plate(art, {x - 13, dole - 30, 26, 30}, 5, dzem);
    art.fill(0xFFFFFF, 0.9).rect(x - 12.4, dole - 20, 24.8, 11).endFill();
    kit::plate(art, {x - 12, dole - 37, 24, 8}, 2, palette::brass);
}

void jablko(Drawing& art, double x, double dole, double r, Colour slupka, bool stopka = true) {
    kit::ball(art, x, dole - r, r, slupka);
    if (!stopka) return;
    art.line(1.4, 0x6B4A2B).moveTo(x, dole - 2 * r + 2).lineTo(x + 2, dole - 2 * r - 4).noLine();
}

void mrkev(Drawing& art, double x, double y) {
    art.line(2, 0x4F9A3C).moveTo(x, y).lineTo(x - 12, y - 6).moveTo(x, y).lineTo(x - 13, y + 1);
    art.line(kit::thin, 0x9A4A12).fill(0xF0842A);
    art.moveTo(x, y - 5).curveTo(x + 20, y - 4, x + 40, y + 5).curveTo(x + 16, y + 6, x, y + 5);
    art.endFill().noLine();
}

void kresliJidlo(Drawing& art) {
    lahev(art, 112, police, 56, 0xF4F6F8);
    syr(art, 160, police);
    sklenice(art, 209, police, 0xC23B4E);
    jablko(art, 245, police, 12, 0xD9483B);
    jablko(art, 271, police, 11.5, 0x8DBB45);

    const double dole = 343;
    lahev(art, 114, dole, 76, 0xF3A12F);
    for (const Point p : {Point{156, 0}, {180, 0}, {204, 0}, {168, -19}, {192, -19}})
        jablko(art, p.x, dole + p.y - 3, 11.5, p.y == 0 ? 0xE2543F : 0xE9B93C, p.y != 0);
    mrkev(art, 238, dole - 8);
    mrkev(art, 242, dole - 19);
    mrkev(art, 236, dole - 30);
}

void trubkou(Drawing& art, const std::vector<Point>& body, double sirka, Colour c) {
    art.line(sirka, c).polyline(body).noLine();
}

}  // namespace

void kresliSkrin(Drawing& art) {
    for (const double x : {82.0, 286.0})
        kit::plate(art, {x, 354, 18, podlaha - 354}, 2, palette::rubber);
    // Casing, foam, and the white inside.
    kit::plate(art, {66, 12, 250, 346}, 10, 0xDDE5EC);
    art.fill(0xF7E7B5).roundRect(71, 17, 240, 336, 7).endFill();
    art.line(kit::edge, 0x8FA1B1)
        .fill(stage::Gradient{
            .stops = {{0, 0xD4E7F6}, {1, 0xF8FBFD}}, .box = {84, 28, 218, 316}, .turn = 90})
        .roundRect(84, 28, 218, 316, 6)
        .endFill()
        .noLine();
    // The door at the front, with its seal and its handle.
    kit::plate(art, {60, 12, 15, 346}, 4, 0xEDF1F5);
    art.fill(palette::rubber).rect(75, 18, 3, 334).endFill();
    kit::plate(art, {50, 130, 9, 84}, 4, palette::steel);
    for (const double y : {136.0, 200.0}) kit::plate(art, {55, y, 7, 8}, 1, palette::steel);

    const stage::Rect d = vyparnikDeska;
    art.line(kit::edge, 0x0F2748)
        .fill(stage::Gradient{.stops = {{0, 0x2A568F}, {1, 0x16345F}}, .box = d, .turn = 90})
        .roundRect(d.x, d.y, d.width, d.height, 7)
        .endFill()
        .noLine();

    kresliJidlo(art);
    art.fill(0x9CC3DB).rect(84.5, police, 217, 4).endFill();  // the glass shelf
    art.fill(0xFFFFFF, 0.8).rect(84.5, police, 217, 1.2).endFill();
}

void kresliTrubku(Drawing& art, const Okruh& okruh) {
    const auto& trubka = okruh.trubka();
    std::vector<Point> osa;
    for (const Misto& m : trubka) osa.push_back(m.kde);
    const kit::Tone med = kit::tone(palette::copper);

    // The condenser's wires give its heat to the air.
    art.line(1.4, 0x6A7784);
    for (double x = kondenzator.vlevo + 4; x < kondenzator.vpravo; x += 9)
        art.moveTo(x, kondenzator.nahore - 9).lineTo(x, kondenzator.dole() + 9);
    art.noLine();
    kit::plate(art, {kapalinaX - 11, skrceniNahore, 22, skrceniDole - skrceniNahore}, 5,
               palette::brass);

    trubkou(art, osa, 12, med.edge);
    trubkou(art, osa, 10.4, mix(med.lit, med.shine, 0.4));
    const auto naplnena = [](const Misto& m) {
        return mix(0xFFFFFF, barva(m.teplo), 0.26 + 0.66 * m.kapalina * (2 - m.kapalina));
    };
    const auto sirka = [](const Misto& m) { return 7.8 - 4.6 * m.hrdlo; };
    // Pieces that look alike are drawn as one.
    for (std::size_t od = 0; od + 1 < trubka.size();) {
        std::size_t kam = od + 1;
        while (kam + 1 < trubka.size() && kam - od < 60 &&
               std::abs(trubka[kam].kapalina - trubka[od].kapalina) < 0.02 &&
               std::abs(trubka[kam].teplo - trubka[od].teplo) < 0.02 &&
               std::abs(trubka[kam].hrdlo - trubka[od].hrdlo) < 0.1)
            ++kam;
        trubkou(art, {osa.begin() + od, osa.begin() + kam + 1}, sirka(trubka[od]),
                naplnena(trubka[od]));
        od = kam;
    }
}

void kresliOdkazy(Drawing& art) {
    art.line(kit::edge, palette::ink);
    for (const auto& [od, kam] : {std::pair<Point, Point>{{456, 209}, {456, 195}},
                                  {{478, 284}, {478, 246}},
                                  {{457, 33}, {457, 48}}}) {
        art.moveTo(od).lineTo(kam);
    }
    art.noLine();
}

void kresliTeplo(Drawing& art) {
    constexpr Colour teplo = 0xE8602C;
    for (const double x : {136.0, 197.0, 258.0}) kit::arrow(art, {x, 192}, {x, 158}, teplo, 5);
    for (const double y : {82.0, 122.0, 162.0}) kit::arrow(art, {562, y}, {608, y}, teplo, 5);
}

void kresliKompresor(Drawing& art) {
    // Its motor needs current.
    kit::plate(art, {572, 286, 30, 34}, 5, 0xF4F6F8);
    art.line(3, palette::rubber)
        .moveTo(587, 303)
        .cubicTo(587, 356, 520, 352, 480, 352)
        .lineTo(412, 352)
        .noLine();
    kit::ball(art, 587, 303, 8, palette::rubber);

    const kit::Tone t = kit::tone(palette::steel);
    kit::plate(art, {valec.x - 50, 322, 100, podlaha - 322}, 12, palette::steel);
    art.fill(0x3A4654).roundRect(valec.x - 42, 326, 84, podlaha - 332, 9).endFill();
    kit::plate(art, {valec.x - vrtani - 9, valec.y - 12, 2 * vrtani + 18, 62}, 5, palette::steel);
    art.fill(0xDCE4EB).rect(valec.x - vrtani, valec.y, 2 * vrtani, 50).endFill();
    art.fill(0x3A4654).rect(valec.x - vrtani, valec.y + 44, 2 * vrtani, 12).endFill();
    art.line(kit::thin, t.edge)
        .moveTo(valec.x - vrtani, valec.y + 50)
        .lineTo(valec.x - vrtani, valec.y)
        .lineTo(valec.x + vrtani, valec.y)
        .lineTo(valec.x + vrtani, valec.y + 50)
        .noLine();
}

void kresliPist(Drawing& art) {
    const kit::Tone t = kit::tone(0xC6D0D9);
    const stage::Rect r{1 - vrtani, 0, 2 * vrtani - 2, 18};
    art.line(kit::edge, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                              .box = r})
        .roundRect(r.x, r.y, r.width, r.height, 2)
        .endFill();
    art.line(1.6, palette::rubber).moveTo(r.x, 4.5).lineTo(r.right(), 4.5).noLine();
}

void kresliChod(Drawing& art, const Kompresor& k) {
    const double pist = valec.y + 2 + k.pist();
    const Colour plyn = barva(k.stlaceni());
    art.fill(plyn, 0.3 + 0.3 * k.stlaceni())
        .rect(valec.x - vrtani + 0.5, valec.y + 0.5, 2 * vrtani - 1, pist - valec.y)
        .endFill();

    const double uhel = 2 * stage::pi * k.zdvih;
    const Point cep{valec.x + klika * std::sin(uhel), stredKliky - klika * std::cos(uhel)};
    const kit::Tone t = kit::tone(palette::steel);
    art.line(15, t.edge).moveTo(valec.x, stredKliky).lineTo(cep);
    art.line(13, t.shaded).moveTo(valec.x, stredKliky).lineTo(cep);
    art.line(8, t.edge).moveTo(cep).lineTo(valec.x, pist + 9);
    art.line(6, t.lit).moveTo(cep).lineTo(valec.x, pist + 9).noLine();
    kit::ball(art, cep.x, cep.y, 4, palette::brass);
    kit::ball(art, valec.x, stredKliky, 4, palette::steel);

    // The inlet valve opens into the cylinder, the outlet valve out of it.
    const auto ventil = [&](Point kde, double otevren) {
        art.line({.width = 3.4, .colour = t.edge, .cap = stage::Cap::flat});
        art.moveTo(kde.x - 8, valec.y + otevren).lineTo(kde.x + 8, valec.y + otevren).noLine();
    };
    ventil(saniVentil, k.saje() ? std::min(k.pist(), 6.0) : 0);
    ventil(vytlakVentil, k.vytlacuje() ? -5 : 0);
}

void kresliChladivo(Drawing& art, const Okruh& okruh, const Kompresor& pumpa) {
    art.noLine();
    for (int i = 0; i < okruh.davek(); ++i) {
        const Misto m = okruh.davka(i, pumpa);
        const Colour plyn = mix(barva(m.teplo), palette::ink, 0.12);
        const double kapka = std::clamp(6 * (m.kapalina - 0.4), 0.0, 1.0);
        art.fill(mix(plyn, 0xFFFFFF, kapka)).circle(m.kde, 2.7 - 1.5 * m.hrdlo).endFill();
    }
}

}  // namespace mf_lednicka
