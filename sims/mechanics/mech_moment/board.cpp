#include "sims/mechanics/mech_moment/board.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/room.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mech_moment {

using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double L = globalniMoment::delkaDeska, W = globalniMoment::sirkaDeska,
                 T = globalniMoment::tloustkaDeska;
constexpr Colour barvaZeme = 0x009900, barvaTmavaZeme = 0x003300, barvaDeska = 0xBE7D3E;
constexpr Colour barvaBoku = 0xE0A76F, barvyPruhu[] = {0xFFA96D, 0xFFB27D};
constexpr Point3 roh{60, -460, 0};  // of the room
constexpr double daleko = 2430;     // px: out of sight

using Mapa = Point3 (globalniMoment::*)(Point3) const;
constexpr Mapa deska = &globalniMoment::naDesce, mistnost = &globalniMoment::vMistnosti;

// The ground is lighter towards the walls.
const stage::Gradient trava{.stops = {{0, stage::mix(barvaZeme, 0xFFFFFF, 0.3)}, {1, barvaZeme}},
                            .box = {-500, -80, 1000, 200},
                            .turn = 90};

// A flat face of the board or of the room.
std::vector<Point> plocha(const globalniMoment& zavod, Mapa mapa, const std::vector<Point3>& rohy) {
    std::vector<Point> body;
    for (const Point3& r : rohy) {
        const Point3 p = (zavod.*mapa)(r);
        body.push_back({p.x, p.y});
    }
    return body;
}

// The maker's sign: a ball on a slope, in a frame.
void nakresliZnak(Drawing& art) {
    art.fill(palette::ink, 0.12).roundRect(4, 3, 140, 84, 4).endFill();
    art.line(3, palette::wood).fill(palette::card).roundRect(0, 0, 140, 84, 4).endFill();
    art.noLine().fill(palette::accentSoft).polygon({{14, 56}, {14, 24}, {126, 56}}).endFill();
    kit::ball(art, 61, 23, 14, palette::accent);
    art.add(stage::formula("[Kabinet]", 17, palette::ink), {1.6, 0, 0, 1, 20, 59});
}

}  // namespace

Deska::Deska(Item& scene, const globalniMoment& zavod)
    : MCstena(scene.add("MCstena")),
      MCznak(MCstena.add("MCznak")),
      MCzeme(scene.add("MCzeme")),
      MCdeska(scene.add("MCdeska")),
      MCpasy(MCdeska.add("MCpasy")),
      MCteleso{&scene.add("MCteleso3"), &scene.add("MCteleso2"), &scene.add("MCteleso1"),
               &scene.add("MCteleso0")},
      MCprekryt(scene.add("MCprekryt")),
      zavod(zavod) {
    nakresliZnak(MCznak.art);
}

void Deska::zmenaPohledu() {
    polozVrstvy();
    nakresliSteny();
    zvedaniDesky();
    nakresliZem();
}

void Deska::polozVrstvy() {
    const double X = zavod.otoceniX, Z = zavod.otoceniZ;
    const Point pocatek{Z < -49 ? 1.5 * Z + 693.5 : -2.5 * Z + 497.5, -5 * X - 110};
    // A steep board is seen from farther off, so that the largest bodies still show at its top.
    constexpr double nejvetsi = 40, okraj = 4;  // px
    double vyska = 0;
    for (const double x : {-zavod.pruh / 2, zavod.pruh / 2 - W}) {
        const Point3 stred = zavod.naDesce({x, zavod.zacatek - L, -T - nejvetsi});
        vyska = std::max(vyska, nejvetsi - stred.y);
    }
    const double meritko = std::min(1.0, (pocatek.y - okraj) / vyska);
    for (Item* vrstva : {&MCstena, &MCzeme, &MCdeska, &MCprekryt, MCteleso[0], MCteleso[1],
                         MCteleso[2], MCteleso[3]}) {
        vrstva->moveTo(pocatek);
        vrstva->setScale(meritko);
    }
}

void Deska::nakresliSteny() {
    const kit::View pohled{zavod.otoceniX, zavod.otoceniZ};
    const stage::Rect vse{-daleko, -daleko, 2 * daleko, 2 * daleko};
    Drawing& pen = MCstena.pen;
    pen.clear();
    pen.fill(trava).rect(vse.x, vse.y, vse.width, vse.height).endFill();
    kit::drawRoom(pen, pohled, {.corner = roh}, vse);

    // The sign hangs on the side wall and turns with it.
    const Point podelSteny = pohled.image({0, 1, 0});
    const Point misto = pohled.image(roh) + podelSteny * 285;
    MCznak.setMatrix({podelSteny.x, podelSteny.y, 0, 1, misto.x, misto.y - 126});
}

void Deska::zvedaniDesky() {
    Drawing& pen = MCdeska.pen;
    pen.clear();
    nakresliPodperu(0, 0x999999);
    pen.line(1, barvaDeska);
    const auto stena = [&](Colour barva, const std::vector<Point3>& rohy) {
        pen.fill(barva).polygon(plocha(zavod, deska, rohy)).endFill();
    };
    for (int i = 0; i < 4; ++i) {
        const double x = -i * zavod.pruh, dalsi = x - zavod.pruh;
        stena(barvyPruhu[i % 2], {{x, -L, -T}, {x, L, -T}, {dalsi, L, -T}, {dalsi, -L, -T}});
    }
    stena(barvaBoku, {{-W, -L, 0}, {-W, L, 0}, {-W, L, -T}, {-W, -L, -T}});
    // Of the two ends the nearer one is seen.
    const double konec = zavod.naDesce({-W, L, 0}).z <= zavod.naDesce({-W, -L, 0}).z ? L : -L;
    stena(barvaBoku, {{0, konec, 0}, {-W, konec, 0}, {-W, konec, -T}, {0, konec, -T}});
    nakresliCil();
    nakresliPodperu(-W, 0xAAAAAA);
}

// The side of the support at one edge of the board: a sector that the raised half sweeps over.
void Deska::nakresliPodperu(double x, Colour barva) {
    const Point3 osa{x, 0, 0}, konec{x, -L, 0};
    std::vector<Point3> obrys{osa};
    for (double uhel = zavod.uhelVyska; uhel < 0; uhel += stage::radians(2)) {
        obrys.push_back(kit::dejOtoceni(uhel, konec, osa));
    }
    obrys.push_back(konec);
    const std::vector<Point> body = plocha(zavod, mistnost, obrys);
    const double nahore = body[1].y, dole = body[0].y;
    MCdeska.pen.noLine()
        .fill(stage::Gradient{.stops = {{0, stage::mix(barva, 0xFFFFFF, 0.2)},
                                        {0.6, barva},
                                        {1, stage::mix(barva, palette::ink, 0.2)}},
                              .box = {body[1].x, nahore, body[0].x - body[1].x, dole - nahore},
                              .turn = 90})
        .polygon(body)
        .endFill();
}

// A chequered band that begins 1 m below the start.
void Deska::nakresliCil() {
    constexpr double ctverec = 17;  // px
    constexpr int rad = 5, sloupcu = 20;
    const auto pole = [&](double x, double y, double sirka, double delka) {
        MCdeska.pen.polygon(plocha(
            zavod, deska,
            {{-x, y, -T}, {-x - sirka, y, -T}, {-x - sirka, y + delka, -T}, {-x, y + delka, -T}}));
    };
    MCdeska.pen.noLine().fill(0xFFFFFF);
    pole(0, 0, W, rad * ctverec);
    MCdeska.pen.fill(0x555555);
    for (int i = 0; i < rad * sloupcu; i += 2) {
        const int r = i / sloupcu, s = i % sloupcu + r % 2;
        pole(s * ctverec, r * ctverec, ctverec, ctverec);
    }
    MCdeska.pen.endFill().line(1, barvaDeska);
    for (const double x : {0.0, -W}) {
        MCdeska.pen.polyline(plocha(zavod, deska, {{x, -L, -T}, {x, L, -T}}));
    }
}

// The pit, and the ground on the viewer's side of it, which hides what sinks into it.
void Deska::nakresliZem() {
    MCzeme.pen.clear();
    MCzeme.pen.fill(barvaTmavaZeme)
        .polygon(plocha(zavod, mistnost, {{}, {-W, 0, 0}, {-W, daleko, 0}, {0, daleko, 0}}))
        .endFill();
    MCzeme.pen.line(2, 0).polyline(plocha(zavod, mistnost, {{}, {0, daleko, 0}}));

    std::vector<Point> zem =
        plocha(zavod, mistnost,
               {{-W, 0, 0}, {-W, daleko, 0}, {-W - daleko, daleko, 0}, {-W - daleko, 0, 0}});
    for (int i : {2, 3}) zem[i].y += daleko;
    MCprekryt.pen.clear();
    MCprekryt.pen.fill(trava).polygon(zem).endFill();
    MCprekryt.pen.line(2, barvaTmavaZeme)
        .polyline(plocha(zavod, mistnost, {{-W, -L, 0}, {-W, daleko, 0}}));
}

void Deska::barevnePasy(const std::array<double, 4>& drahy) {
    const bool vCili = drahy[0] + zavod.zacatek > L;
    MCpasy.pen.clear();
    MCpasy.pen.line(1, barvaDeska);
    for (int i = 0; i < 4; ++i) {
        const double delka =
            vCili ? L * (1 + druhy[0].k) / (1 + druhy[i].k) : drahy[i] + zavod.zacatek;
        const double x = -i * zavod.pruh, dalsi = x - zavod.pruh, konec = delka - L;
        MCpasy.pen.fill(druhy[i].stredni)
            .polygon(plocha(zavod, deska,
                            {{x, -L, -T}, {x, konec, -T}, {dalsi, konec, -T}, {dalsi, -L, -T}}));
    }
    MCpasy.pen.endFill();
}

}  // namespace mech_moment
