#include "sims/electricity/elplyn_zarivka/circuit.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace elplyn_zarivka {

using kit::Lead;
using kit::Terminal;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour drat = 0xB9C4CE;
constexpr stage::Rect trubice{148, 112, 374, 36};
constexpr stage::Rect sit{8, 62, 46, 40};  // the mains
constexpr stage::Rect starter{304, 166, 104, 57};
constexpr double horniDrat = 34, dolniDrat = 192;
constexpr Point tlumivka{334, horniDrat};
constexpr double vypinacOd = 46, vypinacPo = 94;  // the switch's posts

// Each end of the tube has two pins.
constexpr double kolik1 = 122, kolik2 = 138;
constexpr Terminal pravy1{{534, kolik1}, {1, 0}}, pravy2{{534, kolik2}, {1, 0}};
constexpr Terminal levy1{{136, kolik1}, {-1, 0}}, levy2{{136, kolik2}, {-1, 0}};
constexpr Terminal sitNahore{{sit.x + sit.width / 2, sit.y}, {0, -1}};
constexpr Terminal sitDole{{sit.x + sit.width / 2, sit.y + sit.height}, {0, 1}};

double kmit(int stav) { return std::sin(2 * stage::pi * (stav - 1) / period); }

}  // namespace

const Lead& privod() {
    static const Lead l(sitNahore, {horniDrat, 566}, pravy1);
    return l;
}
const Lead& navrat() {
    static const Lead l(levy1, {sitDole.at.x}, sitDole);
    return l;
}
const Lead& odbocka() {
    static const Lead l(pravy2, {550, dolniDrat, 112}, levy2);
    return l;
}
Point vTrubici(double podil) {
    return {trubice.x + 22 + (trubice.width - 44) * podil, trubice.y + trubice.height / 2};
}

void kresliObvod(Drawing& art) {
    Lead(sitNahore, {horniDrat}, {{vypinacOd, horniDrat}, {-1, 0}}).draw(art, drat);
    Lead({{vypinacPo, horniDrat}, {1, 0}}, {566}, pravy1).draw(art, drat);
    navrat().draw(art, drat);
    Lead(pravy2, {550}, {{starter.right(), dolniDrat}, {1, 0}}).draw(art, drat);
    Lead({{starter.x, dolniDrat}, {-1, 0}}, {112}, levy2).draw(art, drat);

    kit::plate(art, sit, 7, 0x55616E);
    const Point s{sit.x + sit.width / 2, sit.y + sit.height / 2};
    art.line(3, 0xFFFFFF).moveTo(s.x - 13, s.y).curveTo(s.x - 6.5, s.y - 16, s.x, s.y);
    art.curveTo(s.x + 6.5, s.y + 16, s.x + 13, s.y).noLine();
}

// Many turns of copper on an iron core.
void kresliTlumivku(Drawing& art) {
    const auto [x, y] = tlumivka;
    kit::plate(art, {x - 47, y - 16, 94, 32}, 3, 0x76828E);
    for (int i = 0; i < 13; ++i)
        kit::plate(art, {x - 36 + 5.5 * i, y - 18, 5.5, 36}, 2.4, palette::copper);
}

void kresliVypinac(Drawing& art, int stav) {
    const double otevreni =
        stav < ZAPNI ? stage::share(stav, ZAPNI, ZAPNI - 4) : stage::share(stav, VYPNI, VYPNI + 4);
    const double a = stage::radians(32 * otevreni), delka = vypinacPo - vypinacOd;
    const Point cep{vypinacOd, horniDrat}, smer = stage::polar(1, -a);
    const Point konec = cep + smer * delka;
    art.line(7, 0x7A5A1E).moveTo(cep).lineTo(konec);
    art.line(4.5, palette::brass).moveTo(cep).lineTo(konec).noLine();
    kit::ball(art, cep.x, cep.y, 5.5, palette::steel);
    kit::ball(art, vypinacPo, horniDrat, 5.5, palette::steel);
}

// A strip of two metals bends in the heat of a small discharge until it closes the circuit. It
// cools then, lets go, and the current breaks off.
void kresliStarter(Drawing& art, int stav) {
    const Point p{356, dolniDrat};
    const double vyboj = stav >= ZAPNI && stav < ZAPNI + 12 ? 1 : 0;
    const double sepnuti =
        stage::share(stav, ZAPNI, ZAPNI + 12) - stage::share(stav, INDUKCE - 1, INDUKCE + 1);
    kit::plate(art, starter, 8, 0xDDE3E8);
    art.line(1.5, 0x7FA6BD);
    art.fill(vyboj ? 0xFFA25C : 0x22303D, vyboj ? 0.9 : 1).ellipse(p.x, p.y - 3, 30, 18).endFill();
    art.noLine();
    const double mezera = 9 * (1 - sepnuti);
    art.line(3, drat).moveTo(starter.x, p.y).lineTo(p.x - 20, p.y).noLine();
    art.line(3, palette::brass).moveTo(p.x - 22, p.y).curveTo(p.x - 6, p.y, p.x + 6, p.y - mezera);
    art.line(3, drat).moveTo(starter.right(), p.y).lineTo(p.x + 2, p.y).noLine();
    if (stav < INDUKCE || stav > INDUKCE + 4) return;
    art.fill(0xFFFFFF).star(p.x + 5, p.y - 4, 7, 12, 4, 13 * stav).endFill();
}

// Its plates are charged one way and the other.
void kresliKondenzator(Drawing& art, int stav) {
    const Point p{356, 215};
    const double k = kmit(stav);
    art.line(1.5, 0x55616E)
        .polyline({{starter.x + 6, dolniDrat}, {starter.x + 6, p.y}, {p.x - 4, p.y}});
    art.polyline({{starter.right() - 6, dolniDrat}, {starter.right() - 6, p.y}, {p.x + 4, p.y}});
    const auto deska = [&](double x, double naboj) {
        art.line(3.5, stage::mix(0x55616E, naboj > 0 ? palette::halt : palette::accent,
                                 std::abs(naboj)));
        art.moveTo(x, p.y - 5).lineTo(x, p.y + 5);
    };
    deska(p.x - 4, k);
    deska(p.x + 4, -k);
    art.noLine();
}

// Field lines of the choke, above it or below. They grow, vanish and come back the other way round.
void kresliPole(Drawing& art, int stav, bool nahore, bool silne) {
    const double k = kmit(stav), strana = nahore ? -1 : 1;
    const double nejvyssi = nahore ? 31 : 40;
    for (int i = 0; i < 2; ++i) {
        const double rx = (silne ? 78 : 56) + 11 * i;
        const double ry = (silne ? 0.86 : 0.6) * nejvyssi + 0.1 * nejvyssi * i;
        art.line(silne ? 2 : 1.5, silne ? 0xFFC94D : 0x7FC4FF, 0.25 + 0.75 * std::abs(k));
        art.moveTo(tlumivka.x - rx, tlumivka.y);
        art.cubicTo(tlumivka.x - rx, tlumivka.y + strana * ry * 1.33, tlumivka.x + rx,
                    tlumivka.y + strana * ry * 1.33, tlumivka.x + rx, tlumivka.y);
        art.noLine();
        Drawing sipka;
        kit::arrowHead(sipka, silne ? 0xFFC94D : 0x7FC4FF, k >= 0 ? 0 : 180, 9);
        art.add(sipka, stage::at(tlumivka.x + (k >= 0 ? 5 : -5), tlumivka.y + strana * ry));
    }
}

void kresliTrubici(Drawing& art) {
    const stage::Rect r = trubice;
    art.line(1.5, 0x9DB6C6);
    art.fill(
        stage::Gradient{.stops = {{0, 0xDDE9F0, 0.5}, {0.4, 0x8FA5B5, 0.25}, {1, 0x55697A, 0.5}},
                        .box = r,
                        .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill().noLine();
    for (const bool vpravo : {false, true}) {
        const double x = vpravo ? r.right() - 4 : r.x - 8, kolik = vpravo ? x + 12 : x - 6;
        for (const double y : {kolik1, kolik2})
            kit::plate(art, {kolik, y - 2.5, 8, 5}, 1, palette::brass);
        kit::plate(art, {x, r.y - 2, 12, r.height + 4}, 3, palette::steel);
    }
}

// A coil of tungsten at each end; it glows when it is hot.
void kresliVlakna(Drawing& art, int stav) {
    const double zar = double(stav - 1) / (zhaveni - 1);
    for (const double strana : {-1.0, 1.0}) {
        const double x = strana < 0 ? trubice.x + 4 : trubice.right() - 4, uvnitr = x - 13 * strana;
        if (zar > 0) {
            art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                     .stops = {{0, 0xFFB347, 0.85 * zar}, {1, 0xFF7A1A, 0}},
                                     .box = {uvnitr - 24, 106, 48, 48}});
            art.circle(uvnitr, 130, 24).endFill();
        }
        art.line(1.5, 0xC9D3DB).moveTo(x, kolik1).lineTo(uvnitr, kolik1);
        art.moveTo(x, kolik2).lineTo(uvnitr, kolik2);
        art.line(2, stage::mix(0x8A96A1, 0xFFF0C0, zar)).moveTo(uvnitr, kolik1);
        for (int i = 1; i <= 8; ++i)
            art.lineTo(uvnitr + (i == 8 ? 0 : i % 2 ? 3 : -3), kolik1 + 2 * i);
        art.noLine();
    }
}

void kresliSvetlo(Drawing& art, int stav) {
    if (stav == 1) return;
    // It flickers until it burns.
    const double podil = double(stav - 1) / (plneSvetlo - 1);
    const double jas = stav == plneSvetlo ? 1 : podil * (0.55 + 0.45 * std::sin(2.3 * stav));
    const stage::Rect r = trubice;
    constexpr double zaKoncem = 40;  // px: there it fades as it does above and below
    for (const double ven : {46.0, 24.0}) {
        const double y = r.y - ven, vyska = r.height + 2 * ven;
        art.fill(stage::Gradient{
            .stops = {{0, 0xF2FAFF, 0}, {0.5, 0xF2FAFF, 0.42 * jas}, {1, 0xF2FAFF, 0}},
            .box = {r.x, y, r.width, vyska},
            .turn = 90});
        art.rect(r.x, y, r.width, vyska).endFill();
        for (const double x : {r.x, r.right()}) {
            art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                     .stops = {{0, 0xF2FAFF, 0.42 * jas}, {1, 0xF2FAFF, 0}},
                                     .box = {x - zaKoncem, y, 2 * zaKoncem, vyska}});
            art.rect(x == r.x ? x - zaKoncem : x, y, zaKoncem, vyska).endFill();
        }
    }
    art.fill(
        stage::Gradient{.stops = {{0, 0xE6F6FF, jas}, {0.45, 0xFFFFFF, jas}, {1, 0xCDEBFA, jas}},
                        .box = r,
                        .turn = 90});
    art.rect(r.x + 1, r.y + 1, r.width - 2, r.height - 2).endFill();
}

}  // namespace elplyn_zarivka
