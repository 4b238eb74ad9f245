#include "sims/gravitation/gp_mesic_geol/dome.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/handle.h"
#include "common/person.h"
#include "common/room.h"
#include "common/view3d.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/gp_mesic_geol/moon.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Item;
using stage::Point;

namespace {

constexpr Point middle{125, 125};        // px on the scene
constexpr double polomerObzornik = 115;  // px: of the horizon
constexpr double skyRadius = polomerObzornik - 6;
constexpr stage::Rect rect{15, 125, 220, 100};  // where the handle may go
constexpr double personHeight = 50;             // px
constexpr double trailTime = 28800;             // s after which the next layer begins anew
constexpr int step = 3;                         // degrees from one point of a line to the next
constexpr stage::Colour gridColour = 0x666666, southColour = 0xFF0000;

}  // namespace

Dome::Dome(Item& scene, std::function<void()> reset)
    : reset(std::move(reset)),
      MCobzornik(scene.add("MCobzornik")),
      MCukazovatko(scene.add("MCukazovatko")) {
    MCobzornik.moveTo(middle);
    addLayers();

    kit::handle(MCukazovatko.art, kit::Ways::everywhere, {.finger = 42});
    MCukazovatko.moveTo(middle.x, 154);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) {
        ukazovatCary = false;
        this->reset();
        MCukazovatko.startDrag(rect);
        tahnout = true;
    };
    MCukazovatko.onMove = [this](auto&) {
        if (tahnout) mouseMOVEobzornik();
    };
    MCukazovatko.onRelease = [this](auto&) {
        if (!tahnout) return;
        MCukazovatko.stopDrag();
        ukazovatCary = true;
        this->reset();
        tahnout = false;
    };
    nakresliZemi();
}

// From the back: the sky, what is below the horizon, the ground with somebody on it, what is above.
void Dome::addLayers() {
    sun.colour = 0xFF9900;
    moon.colour = 0xFFFFFF;
    const auto addBodies = [this](bool above) {
        const std::string n = above ? "1" : "2";
        const std::size_t first = above ? 0 : 1;
        const struct {
            Body& body;
            const char *trail, *picture;
        } bodies[] = {{sun, "MCsunTrail", "MCsun"}, {moon, "MCmoonTrail", "MCmoon"}};
        for (const auto& b : bodies) {
            b.body.trails[first] = &MCobzornik.add(b.trail + n);
            b.body.trails[first + 2] = &MCobzornik.add(b.trail + n + n);
        }
        for (const auto& b : bodies)
            (above ? b.body.above : b.body.below) = &MCobzornik.add(b.picture + n);
    };
    MCpaprsekObloha = &MCobzornik.add("MCpaprsekObloha");
    MCpaprsekSouradnice2 = &MCobzornik.add("MCpaprsekSouradnice2");
    addBodies(false);
    MCpaprsekZeme = &MCobzornik.add("MCpaprsekZeme");
    MCvolek = &MCobzornik.add("MCvolek");
    addBodies(true);
    MCpaprsekSouradnice1 = &MCobzornik.add("MCpaprsekSouradnice1");

    kit::person(MCvolek->art, {.height = personHeight, .shirt = 0xE67E22});  // the observer
    for (Item* picture : {sun.above, sun.below}) kit::sunDisc(picture->art, 11);
    for (std::size_t i = 0; i < MCobrazek.size(); ++i) {
        Item& picture = i == 0 ? *moon.above : *moon.below;
        MCobrazek[i] = &picture.add<stage::Film>("MCobrazek", pictureCount, drawPicture, false);
    }
}

// --- The view

Point Dome::dejSouradnice2(double h, double A, double r) const {
    const double height = stage::radians(h), azimuth = stage::radians(A);
    const kit::Point3 place{r * std::cos(height) * std::cos(azimuth),
                            r * std::cos(height) * std::sin(azimuth), r * std::sin(height)};
    const kit::Point3 seen =
        kit::dejSouradnice({.x = double(rotaceX), .z = double(rotaceZ)}, place);
    return {seen.x, seen.y};
}

void Dome::nakresliZemi() {
    MCvolek->setHeight(personHeight * std::sin(stage::radians(rotaceX)));

    const auto horizon = [this](int azimuth) { return dejSouradnice2(0, azimuth, skyRadius); };
    // The sky behind the far half of the horizon goes up to the dome's outline.
    std::vector<Point> sky, ground;
    for (int a = 180; a < 360; a += step) sky.push_back(horizon(a));
    for (int a = 360; a > 180; a -= step) {
        const double angle = stage::radians(a);
        sky.push_back(stage::polar(skyRadius, angle));
    }
    for (int a = 0; a < 360; a += step) ground.push_back(horizon(a));
    constexpr stage::Colour green = 0x00DD00;
    const double depth = skyRadius * std::cos(stage::radians(rotaceX));
    const stage::Rect box{-skyRadius, -depth, 2 * skyRadius, 2 * depth};
    MCpaprsekObloha->pen.clear();
    MCpaprsekObloha->pen.line(0, 0x0099FF).fill(0x00CCFF).polygon(sky).endFill();
    MCpaprsekZeme->pen.clear();
    stage::Gradient grass = kit::litGrass(green, box);
    for (stage::Stop& stop : grass.stops) stop.alpha = 0.95;
    MCpaprsekZeme->pen.line(2, grass.stops.back().colour).fill(grass).polygon(ground).endFill();

    drawGrid(*MCpaprsekSouradnice1, 0, 90);
    drawGrid(*MCpaprsekSouradnice2, -90, 0);
}

void Dome::drawGrid(Item& layer, int from, int to) {
    Drawing& pen = layer.pen;
    pen.clear();
    const auto drawLine = [&](int degrees, auto place) {  // a line through places on the dome
        std::vector<Point> points;
        for (int i = 0; i <= degrees; i += step) {
            const SkyPlace direction = place(i);
            points.push_back(dejSouradnice2(direction.height, direction.azimuth, polomerObzornik));
        }
        pen.polyline(points);
    };
    const auto drawMeridian = [&](int azimuth) {
        drawLine(to - from, [=](int i) { return SkyPlace{double(azimuth), double(from + i)}; });
    };
    pen.line(2, gridColour);
    for (int azimuth = 30; azimuth <= 330; azimuth += 30) drawMeridian(azimuth);
    for (const int height : {30, 60})
        drawLine(360, [=](int i) {
            return SkyPlace{double(i), double(from < 0 ? -height : height)};
        });
    pen.line(2, southColour);
    drawMeridian(0);
}

void Dome::mouseMOVEobzornik() {
    const Point at = MCukazovatko.place() - MCobzornik.place();
    rotaceX = int(90 - 90 * at.y / (polomerObzornik - 15));
    rotaceZ = int(-180 * at.x / (polomerObzornik - 10));
    nakresliZemi();
    reset();
}

// --- The Sun and the Moon

void Dome::startTrail(const Body& body, std::size_t which, Point at) {
    Drawing& pen = body.trails[which]->pen;
    pen.clear();
    pen.line(2, body.colour);
    pen.moveTo(at.x, at.y);
}

void Dome::nastaveni(SkyPlace S, SkyPlace M, double cas) {
    const struct {
        Body& body;
        SkyPlace at;
    } bodies[] = {{sun, S}, {moon, M}};
    for (const auto& b : bodies) {
        const Point p = dejSouradnice2(b.at.height, b.at.azimuth, polomerObzornik);
        b.body.cas = cas;
        b.body.above->moveTo(p.x, p.y);
        b.body.below->moveTo(p.x, p.y);
        for (std::size_t i = 0; i < b.body.trails.size(); ++i) startTrail(b.body, i, p);
    }
    update(S, M, cas);
}

void Dome::update(SkyPlace S, SkyPlace M, double cas) {
    jas(S.height / 90);
    const Point sunPoint = dejSouradnice2(S.height, S.azimuth, polomerObzornik);
    const Point moonPoint = dejSouradnice2(M.height, M.azimuth, polomerObzornik);
    move(sun, S, sunPoint, cas);
    move(moon, M, moonPoint, cas);
    natoceniTeles(sunPoint, moonPoint);
}

void Dome::move(Body& body, SkyPlace direction, Point at, double cas) {
    const bool above = direction.height > 0;
    (above ? body.above : body.below)->moveTo(at.x, at.y);
    body.above->visible = above;
    body.below->visible = !above;
    for (std::size_t i = 0; i < body.trails.size(); ++i) {
        Drawing& pen = body.trails[i]->pen;
        const bool isOwnSide = (i % 2 == 0) == above;
        if (isOwnSide && ukazovatCary) {
            pen.lineTo(at.x, at.y);
        } else {
            pen.moveTo(at.x, at.y);
        }
    }
    if (cas <= body.cas + trailTime) return;
    body.cas = cas;
    startTrail(body, body.next, at);
    body.next = (body.next + 1) % body.trails.size();
}

// The pictures lie on the dome: near its outline they are seen almost from the edge.
void Dome::natoceniTeles(Point S, Point M) {
    const auto tilt = [](double coordinate) {
        return 90 + stage::degrees(std::acos(std::clamp(coordinate / polomerObzornik, -1.0, 1.0)));
    };
    const auto turn = [&](const Body& body, Point p) {
        for (Item* picture : {body.above, body.below}) {
            picture->turnY = tilt(p.x);
            picture->turnX = tilt(p.y);
        }
    };
    turn(sun, S);
    turn(moon, M);
    // The Moon's picture follows its way; while it stands it stays as it is.
    if (M.x != mesicPred.x || M.y != mesicPred.y) {
        const double direction = stage::degrees(std::atan2(M.y - mesicPred.y, M.x - mesicPred.x));
        for (stage::Film* film : MCobrazek) film->rotation = 180 + direction;
    }
    mesicPred = M;
}

void Dome::setPicture(int picture) {
    for (stage::Film* film : MCobrazek) film->goTo(picture);
}

// The sky is black while the Sun stands at the nadir, and white while it stands at the zenith.
void Dome::jas(double brightness) {
    MCpaprsekObloha->colour = stage::ColourChange::brightness(brightness);
    MCpaprsekZeme->colour = MCvolek->colour = stage::ColourChange::brightness(brightness / 2);
}

}  // namespace gp_mesic_geol
