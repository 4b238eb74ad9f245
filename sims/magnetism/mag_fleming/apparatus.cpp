#include "sims/magnetism/mag_fleming/apparatus.h"

#include <cmath>

#include "common/art.h"
#include "common/circuit.h"
#include "common/magnet.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mag_fleming {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double delkaZavesu = 212;                      // px
constexpr double nejvetsiVychylka = 24;                  // degrees
constexpr double hloubka = 100;                          // px: of the magnet
constexpr Point dozadu{0.5 * hloubka, -0.34 * hloubka};  // from its front to its back
// The front of the magnet: its left edge, the inner side of its yoke, the ends of its arms; from
// the top of the upper arm to the foot of the lower one.
constexpr double x0 = 106, x1 = 152, x2 = 334;
constexpr double y0 = 172, y1 = 220, y2 = 302, y3 = 350;
constexpr stage::Colour severni = kit::northPole, jizni[] = {kit::southPole, kit::greenSouthPole};
constexpr Point pant{478, 236}, kontakt{572, 236};  // of the lever

double uhel(int obrazek) {
    return stage::radians(nejvetsiVychylka * (obrazek - STRED) / (KONEC - STRED));
}

Point konecZavesu(int obrazek) {
    return {delkaZavesu * std::sin(uhel(obrazek)), delkaZavesu * std::cos(uhel(obrazek))};
}

void pismeno(Drawing& art, const char* text, double x, double y) {
    const stage::TextFormat pismo{.size = 30, .colour = 0xFFFFFF, .bold = true};
    const stage::TextSize s = stage::measure(text, pismo);
    art.add(stage::outlines(text, pismo), stage::at(x - s.width / 2, y - s.height / 2));
}

}  // namespace

void kresliStojan(Drawing& art, int smer) {
    // The stand behind the magnet carries the axis of the swing.
    const Point vzadu = vHloubce(zadniKonec), vpredu = vHloubce(predniKonec);
    kit::plate(art, {40, 304, 76, 12}, 4, palette::steel);
    kit::plate(art, {72, 18, 10, 290}, 4, palette::steel);
    kit::plate(art, {72, vzadu.y - 4, vzadu.x - 72, 8}, 4, palette::steel);
    art.line(9, kit::tone(palette::wood).edge)
        .moveTo(vzadu.x + 4, vzadu.y - 3)
        .lineTo(vpredu.x - 4, vpredu.y + 3)
        .line(6, palette::wood)
        .moveTo(vzadu.x + 4, vzadu.y - 3)
        .lineTo(vpredu.x - 4, vpredu.y + 3)
        .noLine();

    // The circuit, around the open lever: from the left pole through the switch to the swing's
    // front end, from its back end to the right pole.
    const Point doleva{-1, 0}, doprava{1, 0};
    const stage::Colour kLevemu = smer == 1 ? kit::toPlus : kit::toMinus,
                        kPravemu = smer == 1 ? kit::toMinus : kit::toPlus;
    kit::Lead({vzadu, doprava}, {408, 115, 622}, {pravyPol, doprava}).draw(art, kPravemu);
    kit::Lead({vpredu, doprava}, {390, 130, 604}, {kontakt, doprava}).draw(art, kLevemu);
    kit::Lead({pant, doleva}, {444}, {levyPol, doleva}).draw(art, kLevemu);

    // The switch stands on the source.
    const double zdroj = levyPol.y - 26;
    for (const double x : {480.0, 560.0})
        kit::plate(art, {x, 244, 10, zdroj - 242}, 2, palette::steel);
    kit::plate(art, {462, 228, 126, 20}, 6, palette::wood);
    for (const Point& p : {pant, kontakt})
        kit::plate(art, {p.x - 5, p.y - 12, 10, 16}, 2, palette::brass);
    kit::plate(art, {levyPol.x - 8, levyPol.y - 26, pravyPol.x - levyPol.x + 16, 52}, 8, 0x5C6B7B);
}

void kresliPodkovu(Drawing& art, int barva) {
    // The gap's floor and the yoke's inner side lie behind the conductor.
    const stage::Colour b = barva == 1 ? 0x5877A8 : 0x6B7A88;
    kit::box(art, {x0, y0, x1 - x0, y3 - y0}, dozadu, b);
}

void kresliPoly(Drawing& art, int obrazek) {
    const bool otoceny = obrazek % 2 == 0;  // the north pole is the upper one
    const stage::Colour jih = jizni[obrazek > 2];
    const double w = x2 - x1;
    kit::box(art, {x1, y2, w, y3 - y2}, dozadu, otoceny ? jih : severni);
    kit::box(art, {x1, y0, w, y1 - y0}, dozadu, otoceny ? severni : jih);
    pismeno(art, otoceny ? "N" : "S", x2 - 64, (y0 + y1) / 2);
    pismeno(art, otoceny ? "S" : "N", x2 - 64, (y2 + y3) / 2);
}

void kresliBarvy(Drawing& art, int barva) {
    kit::card(art, {0, 0, 44, 44});
    art.line(9, severni).moveTo(13, 35).lineTo(13, 22).arc(22, 22, 9, 180, 270);
    art.line(9, jizni[barva - 1]).moveTo(22, 13).arc(22, 22, 9, 270, 360).lineTo(31, 35).noLine();
}

void kresliPol(Drawing& art, bool plus) {
    kit::ball(art, 0, 0, 16, plus ? severni : jizni[0]);
    art.line(3.5, 0xFFFFFF).moveTo(-7, 0).lineTo(7, 0);
    if (plus) art.moveTo(0, -7).lineTo(0, 7);
    art.noLine();
}

void kresliZaves(Drawing& art, int obrazek) {
    const Point k = konecZavesu(obrazek);
    art.line(4, kit::tone(palette::copper).edge).moveTo(0, 0).lineTo(k);
    art.line(2.5, palette::copper).moveTo(0, 0).lineTo(k).noLine();
}

void kresliKrouzek(Drawing& art, int obrazek) {
    const double u = uhel(obrazek);
    art.line(3, kit::tone(palette::brass).edge).circle(0, 0, 6);
    art.line(1.5, palette::brass).circle(0, 0, 6).noLine();
    kit::ball(art, 6 * std::sin(u), 6 * std::cos(u), 2.5, palette::brass);
}

void kresliVodic(Drawing& art, int obrazek) {
    const Point a = vHloubce(predniKonec) + konecZavesu(obrazek),
                b = vHloubce(zadniKonec) + konecZavesu(obrazek);
    art.line(9, kit::tone(palette::copper).edge).moveTo(a).lineTo(b);
    art.line(6.5, palette::copper).moveTo(a).lineTo(b);
    art.line(2, 0xF3C7A2).moveTo(a.x, a.y - 1.5).lineTo(b.x, b.y - 1.5).noLine();
}

// The deflection on a scale below the axis.
void kresliRucicku(Drawing& art, int obrazek) {
    const Point osa = vHloubce(predniKonec);
    constexpr double r = 54;  // px
    art.line(1.25, palette::softInk);
    for (int dilek = -3; dilek <= 3; ++dilek) {
        const double u = stage::radians(nejvetsiVychylka / 3 * dilek),
                     od = dilek == 0 ? r - 10 : r - 6;
        art.moveTo(osa.x + od * std::sin(u), osa.y + od * std::cos(u))
            .lineTo(osa.x + r * std::sin(u), osa.y + r * std::cos(u));
    }
    const double u = uhel(obrazek);
    art.noLine()
        .fill(palette::force)
        .polygon({{osa.x + (r + 2) * std::sin(u), osa.y + (r + 2) * std::cos(u)},
                  {osa.x + (r + 12) * std::sin(u - 0.06), osa.y + (r + 12) * std::cos(u - 0.06)},
                  {osa.x + (r + 12) * std::sin(u + 0.06), osa.y + (r + 12) * std::cos(u + 0.06)}})
        .endFill();
}

// It touches its contact before it is all the way down.
void kresliPacku(Drawing& art, int obrazek) {
    constexpr double otevrena = 38, stlaceni = 3;  // degrees
    const double u = stage::radians(
        obrazek < KONTAKT ? stlaceni + otevrena * (KONTAKT - obrazek) / (KONTAKT - 1)
                          : stlaceni * (packaCELKEM - obrazek) / (packaCELKEM - KONTAKT));
    const Point p = pant + Point{0, -8};
    const auto naPacce = [&](double r) { return p + stage::polar(r, -u); };
    const Point konec = naPacce(98), rukojet = naPacce(122);
    art.line(7, kit::tone(palette::brass).edge).moveTo(p).lineTo(konec);
    art.line(4.5, palette::brass).moveTo(p).lineTo(konec);
    art.line(11, palette::rubber).moveTo(konec).lineTo(rukojet).noLine();
    kit::ball(art, p.x, p.y, 5, palette::brass);
}

}  // namespace mag_fleming
