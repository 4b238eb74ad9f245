#include "sims/thermodynamics/common/engine_head.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_run.h"
#include "stage/numbers.h"

namespace kit::engine {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr Colour olej = 0xD0A24C;
constexpr double stena = 5;            // px: the pipes' walls
constexpr double zakladVacky = 17;     // px: a cam's radius where it lifts nothing
constexpr double vyskaVahadel = -352;  // px
constexpr double rameneVahadla = (vacky - ventily) / 2;  // px: from its pivot to either end
constexpr double delkaPruziny = 32;                      // px, the valve closed

// What stands on one side; the other one is its mirror image.
void kresliBok(Drawing& art, double delkaPotrubi) {
    art.line(thin, tone(litina).edge);
    plocha(art, skrin, {79, -306, 16, 10});  // the push rod's shaft, above and below the channel
    plocha(art, skrin, {79, -252, 16, 184});
    valec(art, palette::water, {60, -228, 12, 142}, 5);  // cooling water
    valec(art, ocel, {vrtani, strop, 5, 176});           // the cylinder's liner
    for (const double y : {potrubi - svetlost - stena, potrubi + svetlost}) {
        valec(art, hlinik, {101, y, delkaPotrubi - 101, stena}, 0, lezici);    // the pipe
        valec(art, litina, {101, y < potrubi ? y - 8 : y, 8, 13}, 2, lezici);  // and its flange
    }
    odlitek(art, litina, "M54 -352 L50 -306 H66 L62 -352 Z");  // the rocker's stand
}

}  // namespace

// --- What stands still

void kresliDutiny(Drawing& art, const Telo& telo) {
    const double stred = (telo.skrin - vacky) / 2, pul = (telo.skrin + vacky) / 2;
    art.fill(palette::ink, 0.12).ellipse(stred, 84, pul + 81, 6).endFill();  // its shadow
    plocha(art, plyn, {-telo.vlevo, potrubi - svetlost, telo.vlevo + telo.vpravo, 2 * svetlost});
    plocha(art, plyn, {-70, -292, 140, 55});
    plocha(art, plyn, {-vrtani, strop, 2 * vrtani, -70 - strop});
    plocha(art, skrin, {stred - pul - 70, -70, 2 * pul + 140, 140}, 70);
}

void kresliBlok(Drawing& art, const Telo& telo) {
    // The valves' cover.
    plocha(art, skrin, {-97, -372, 194, 70}, 14);
    odlitek(art, litina,
            "M-101 -306 V-358 A18 18 0 0 1 -83 -376 H83 A18 18 0 0 1 101 -358 V-306"
            "H94 V-356 A13 13 0 0 0 81 -369 H-81 A13 13 0 0 0 -94 -356 V-306 Z");
    // The crankcase, open to the cylinder, with oil in it.
    const std::string konec = stage::text(telo.skrin), hladina = stage::text(telo.skrin + 47);
    odlitek(art, litina,
            "M-59 -78 H-87 A78 78 0 0 0 -87 78 H" + konec + " A78 78 0 0 0 " + konec +
                " -78 H59 V-69 H" + konec + " A69 69 0 0 1 " + konec +
                " 69 H-87 A69 69 0 0 1 -87 -69 H-59 Z");
    art.fill(olej, 0.75);
    art.path("M-134 51 H" + hladina + " A69 69 0 0 1 " + konec +
             " 68.4 H-87 A69 69 0 0 1 -134 51 Z");
    art.endFill();
    // Head and block: above the two channels, and beside the cylinder.
    odlitek(art, litina,
            "M-101 -306 H101 V-291 H60 A48 48 0 0 0 12 -243 V-238"
            "H-12 V-243 A48 48 0 0 0 -60 -291 H-101 Z"
            "M-101 -257 H-60 A14 14 0 0 1 -46 -243 V-238 H-54 V-72 H-101 Z"
            "M101 -257 H60 A14 14 0 0 0 46 -243 V-238 H54 V-72 H101 Z");

    Drawing vlevo, vpravo;
    kresliBok(vlevo, telo.vlevo);
    kresliBok(vpravo, telo.vpravo);
    art.add(vpravo).add(vlevo, {-1, 0, 0, 1, 0, 0});
}

// --- Below the piston

void kresliPodPistem(Drawing& art) { plocha(art, skrin, {-vrtani, -10, 2 * vrtani, 132}); }

void kresliStin(Drawing& art) {
    const Rect r{-vrtani, 18, 2 * vrtani, 26};
    art.fill(
        Gradient{.stops = {{0, palette::ink, 0.3}, {1, palette::ink, 0}}, .box = r, .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

// --- The valve gear

double zdvih(double cast) {
    constexpr double nejvetsi = 9;  // px
    return nejvetsi * std::sin(stage::pi / 2 * std::max(cast, 0.0));
}

void kresliVacku(Drawing& art, double vacka, double otoceni) {
    std::vector<Point> obrys;
    for (int uhel = -180; uhel < 180; uhel += 2) {  // from the nose
        const double doKonce = vacka - std::abs(uhel);
        if (doKonce < 14 && doKonce > -21) continue;  // straight flanks
        const double r = zakladVacky + zdvih(doKonce / vacka);
        const double smer = stage::radians(uhel - 90 - otoceni);
        obrys.push_back(stage::polar(r, smer));
    }
    const Tone t = tone(palette::accent);
    art.line(edge, t.edge).fill(mix(t.lit, t.shine, 0.25)).polygon(obrys).endFill().noLine();
    ball(art, 0, 0, 6, ocel);
}

Rozvod::Rozvod(int frames) : Film(frames, {}, false) {
    MCventil.art.line(thin, tone(litina).edge).fill(lesk(ocel, {-19, -110, 38, 113}));
    MCventil.art.path("M-2.5 -110 H2.5 V-20 Q3 -8 17 -3 L19 0 V3 H-19 V0 L-17 -3 Q-3 -8 -2.5 -20 Z")
        .endFill();
    valec(MCventil.art, litina, {-11, -102, 22, 5}, 2, lezici);
    spring(MCpruzina.art, delkaPruziny, 17, 4, 2);
    valec(MCtyc.art, ocel, {-2.5, vyskaVahadel, 5, -vyskaVahadel - 30});
    valec(MCtyc.art, ocel, {-6, -34, 12, 34 - zakladVacky}, 4);
    odlitek(MCvahadlo.art, hlinik,
            "M-34 -2 Q-34 -6 -29 -6 L-8 -9 H8 L29 -6 Q34 -6 34 -1"
            "Q34 5 29 5 L8 7 H-8 L-29 5 Q-34 4 -34 -2 Z");
    ball(MCvahadlo.art, 0, 0, 4.5, palette::steel);

    MCvahadlo.moveTo(rameneVahadla - vacky, vyskaVahadel);
    MCtyc.x = -vacky;
    MCventil.x = MCpruzina.x = -ventily;
    pose([this, frames](int frame) {
        const double z = zdvih((frame - 1.0) / (frames - 1));
        MCtyc.y = -z;
        MCvahadlo.rotation = stage::degrees(std::asin(z / rameneVahadla));
        MCventil.y = strop + z;
        MCpruzina.y = strop - 100 + z;
        MCpruzina.scaleY = 1 - z / delkaPruziny;
    });
}

// --- The gas

namespace {

// The middle of the intake channel, so many px before its valve: up, round the bend, and along the
// pipe.
Point osaKanalu(double pred) {
    constexpr double ohyb = strop - potrubi - 5;  // radius of the bend
    const double uhel = (pred - 5) / ohyb;
    if (uhel < 0) return {-ventily, strop - pred};
    if (uhel < stage::pi / 2)
        return {-ventily - ohyb + ohyb * std::cos(uhel), strop - 5 - ohyb * std::sin(uhel)};
    return {-ventily - ohyb - (pred - 5 - ohyb * stage::pi / 2), potrubi};
}

// A place in the cylinder between its roof and the piston.
Point misto(int znacka, double klika) {
    constexpr int radku = 5, sloupcu = 4;
    constexpr double roztec = 24;  // px between the columns
    constexpr double okraj = 11;   // px kept free at the roof and at the piston
    const double pist = klikovka(klika, rameno, ojnice).pist - dno;
    const double vyska = pist - strop - 2 * okraj;
    return {roztec * (znacka % sloupcu - 1.5),
            strop + okraj + vyska * (znacka / sloupcu) / (radku - 1)};
}

Point mezi(Point a, Point b, double cast) { return a + (b - a) * cast; }

}  // namespace

Point nasat(int znacka, int frame, const Rada& rada, double klika) {
    const double start = rada.prvni + rada.rozestup * znacka,
                 zbyva = start - rada.rychlost * (frame - 1);
    if (zbyva > 0) return osaKanalu(zbyva) + Point{0, 3.0 * (znacka * 3 % 5 - 2)};

    const double vstup = 1 + start / rada.rychlost;
    return mezi(osaKanalu(0), misto(pocetPar - 1 - znacka, klika),
                (frame - vstup) / (delkaSani - vstup));
}

Point vyfouknout(int znacka, int frame, double klika) {
    constexpr double rychlost = 7.2;  // px a frame
    constexpr double konec = 340;     // px behind the valve: inside the silencer
    const double odchod = 6 + 2 * znacka;
    if (frame < odchod) {
        const double cast = (frame - 1) / (odchod - 1);  // of its time until it leaves
        return mezi(misto(znacka, klika), {ventily, strop}, cast * cast * cast);
    }
    const Point p = osaKanalu(std::min(rychlost * (frame - odchod), konec));
    return {-p.x, p.y};
}

}  // namespace kit::engine
