#include "sims/mechanics/mech_moment/board.h"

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
constexpr Colour laneColours[] = {0xFFA96D, 0xFFB27D};

// The sign on the wall.
void drawSign(Drawing& art) {
    constexpr double width = 140, height = 84;  // px
    art.fill(palette::ink, 0.12).roundRect(4, 3, width, height, 4).endFill();
    art.line(3, palette::wood).fill(palette::card).roundRect(0, 0, width, height, 4).endFill();
    art.noLine().fill(palette::accentSoft).polygon({{14, 56}, {14, 24}, {126, 56}}).endFill();
    kit::ball(art, 61, 23, 14, palette::accent);  // on a slope
    art.add(stage::formula("[Kabinet]", 24, palette::ink), stage::at(27, 55));
}

}  // namespace

Board::Board(Item& scene, const globalniMoment& race)
    : MCstena(scene.add("MCstena")),
      sign(MCstena.add("sign")),
      MCzeme(scene.add("MCzeme")),
      MCdeska(scene.add("MCdeska")),
      paths(MCdeska.add("paths")),
      places{&scene.add("MCteleso3"), &scene.add("MCteleso2"), &scene.add("MCteleso1"),
             &scene.add("MCteleso0")},
      MCprekryt(scene.add("MCprekryt")),
      race(race) {
    drawSign(sign.art);
}

void Board::zmenaPohledu() {
    const double top = race.zacatek - L, laneWidth = race.laneWidth, largest = race.largest;
    race.place(
        {&MCstena, &MCzeme, &MCdeska, &MCprekryt, places[0], places[1], places[2], places[3]},
        {{-laneWidth / 2, top, -T - largest}, {laneWidth / 2 - W, top, -T - largest}}, largest);
    race.drawRoom(MCstena.pen);
    const Point along = race.wall(), place = race.corner() + along * 302;
    // The sign turns with its wall. It is wide, so that one can read it from the side.
    sign.setMatrix({along.x, along.y, 0, 0.65, place.x, place.y - 100});
    zvedaniDesky();
    race.drawPit(MCzeme.pen, MCprekryt.pen);
}

void Board::zvedaniDesky() {
    Drawing& pen = MCdeska.pen;
    pen.clear();
    race.drawSupport(pen, 0, race.farSupport);
    pen.line(1, race.outline);
    for (int i = 0; i < 4; ++i) {
        const double x = -i * race.laneWidth, next = x - race.laneWidth;
        race.drawFace(pen, laneColours[i % 2],
                      {{x, -L, -T}, {x, L, -T}, {next, L, -T}, {next, -L, -T}});
    }
    race.drawSides(pen);
    drawFinish();
    race.drawSupport(pen, -W, race.nearSupport);
}

// A chequered band that begins 1 m below the start.
void Board::drawFinish() {
    constexpr double square = 17;  // px
    constexpr int rows = 5, columns = 20;
    const auto addField = [&](double x, double y, double width, double length) {
        MCdeska.pen.polygon(race.face({{-x, y, -T},
                                       {-x - width, y, -T},
                                       {-x - width, y + length, -T},
                                       {-x, y + length, -T}}));
    };
    MCdeska.pen.noLine().fill(0xFFFFFF);
    addField(0, 0, W, rows * square);
    MCdeska.pen.fill(0x555555);
    for (int i = 0; i < rows * columns; i += 2) {
        const int row = i / columns, column = i % columns + row % 2;
        addField(column * square, row * square, square, square);
    }
    MCdeska.pen.endFill().line(1, race.outline);
    for (const double x : {0.0, -W}) {
        MCdeska.pen.polyline(race.face({{x, -L, -T}, {x, L, -T}}));
    }
}

void Board::drawPaths(const std::array<double, 4>& distances) {
    const bool hasFinished = distances[0] + race.zacatek > L;
    paths.pen.clear();
    paths.pen.line(1, race.outline);
    for (int i = 0; i < 4; ++i) {
        const double length =
            hasFinished ? L * (1 + kinds[0].k) / (1 + kinds[i].k) : distances[i] + race.zacatek;
        const double x = -i * race.laneWidth, next = x - race.laneWidth, end = length - L;
        paths.pen.fill(kinds[i].medium)
            .polygon(race.face({{x, -L, -T}, {x, end, -T}, {next, end, -T}, {next, -L, -T}}));
    }
    paths.pen.endFill();
}

}  // namespace mech_moment
