#include "sims/mechanics/mech_moment/board.h"

#include <vector>

#include "common/art.h"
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
constexpr Colour barvyPruhu[] = {0xFFA96D, 0xFFB27D};

// A flat face of the board.
std::vector<Point> plocha(const globalniMoment& zavod, const std::vector<Point3>& rohy) {
    std::vector<Point> body;
    for (const Point3& r : rohy) {
        const Point3 p = zavod.naDesce(r);
        body.push_back({p.x, p.y});
    }
    return body;
}

// It hangs on the wall.
void kresliZnak(Drawing& art) {
    constexpr double sirka = 140, vyska = 84;  // px
    art.fill(palette::ink, 0.12).roundRect(4, 3, sirka, vyska, 4).endFill();
    art.line(3, palette::wood).fill(palette::card).roundRect(0, 0, sirka, vyska, 4).endFill();
    art.noLine().fill(palette::accentSoft).polygon({{14, 56}, {14, 24}, {126, 56}}).endFill();
    kit::ball(art, 61, 23, 14, palette::accent);  // on a slope
    art.add(stage::formula("[Kabinet]", 24, palette::ink), stage::at(27, 55));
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
    kresliZnak(MCznak.art);
}

void Deska::zmenaPohledu() {
    constexpr double nejvetsi = 40;  // px: the radius of the largest bodies
    const double nahore = zavod.zacatek - L, pruh = zavod.pruh;
    zavod.place({&MCstena, &MCzeme, &MCdeska, &MCprekryt, MCteleso[0], MCteleso[1], MCteleso[2],
                 MCteleso[3]},
                {{-pruh / 2, nahore, -T - nejvetsi}, {pruh / 2 - W, nahore, -T - nejvetsi}},
                nejvetsi);
    zavod.drawRoom(MCstena.pen);
    const Point podel = zavod.wall(), misto = zavod.corner() + podel * 302;
    // It turns with its wall. It is wide, so that one can read it from the side.
    MCznak.setMatrix({podel.x, podel.y, 0, 0.65, misto.x, misto.y - 100});
    zvedaniDesky();
    zavod.drawPit(MCzeme.pen, MCprekryt.pen);
}

void Deska::zvedaniDesky() {
    Drawing& pen = MCdeska.pen;
    pen.clear();
    zavod.drawSupport(pen, 0, zavod.farSupport);
    pen.line(1, zavod.outline);
    for (int i = 0; i < 4; ++i) {
        const double x = -i * zavod.pruh, dalsi = x - zavod.pruh;
        zavod.drawFace(pen, barvyPruhu[i % 2],
                       {{x, -L, -T}, {x, L, -T}, {dalsi, L, -T}, {dalsi, -L, -T}});
    }
    zavod.drawSides(pen);
    nakresliCil();
    zavod.drawSupport(pen, -W, zavod.nearSupport);
}

// A chequered band that begins 1 m below the start.
void Deska::nakresliCil() {
    constexpr double ctverec = 17;  // px
    constexpr int rad = 5, sloupcu = 20;
    const auto pole = [&](double x, double y, double sirka, double delka) {
        MCdeska.pen.polygon(plocha(
            zavod,
            {{-x, y, -T}, {-x - sirka, y, -T}, {-x - sirka, y + delka, -T}, {-x, y + delka, -T}}));
    };
    MCdeska.pen.noLine().fill(0xFFFFFF);
    pole(0, 0, W, rad * ctverec);
    MCdeska.pen.fill(0x555555);
    for (int i = 0; i < rad * sloupcu; i += 2) {
        const int r = i / sloupcu, s = i % sloupcu + r % 2;
        pole(s * ctverec, r * ctverec, ctverec, ctverec);
    }
    MCdeska.pen.endFill().line(1, zavod.outline);
    for (const double x : {0.0, -W}) {
        MCdeska.pen.polyline(plocha(zavod, {{x, -L, -T}, {x, L, -T}}));
    }
}

void Deska::barevnePasy(const std::array<double, 4>& drahy) {
    const bool vCili = drahy[0] + zavod.zacatek > L;
    MCpasy.pen.clear();
    MCpasy.pen.line(1, zavod.outline);
    for (int i = 0; i < 4; ++i) {
        const double delka =
            vCili ? L * (1 + druhy[0].k) / (1 + druhy[i].k) : drahy[i] + zavod.zacatek;
        const double x = -i * zavod.pruh, dalsi = x - zavod.pruh, konec = delka - L;
        MCpasy.pen.fill(druhy[i].stredni)
            .polygon(
                plocha(zavod, {{x, -L, -T}, {x, konec, -T}, {dalsi, konec, -T}, {dalsi, -L, -T}}));
    }
    MCpasy.pen.endFill();
}

}  // namespace mech_moment
