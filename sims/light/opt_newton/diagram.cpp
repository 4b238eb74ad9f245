#include "sims/light/opt_newton/diagram.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/sizes.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/focus.h"
#include "sims/light/common/lens.h"
#include "sims/light/opt_newton/rocket.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace opt_newton {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double fps = sceneSize.framesPerSecond;
// The speeds of the rays' ends, in px/s.
constexpr double slow = 80;
constexpr double fast = 160;
constexpr double fastest = 240;
constexpr double vysvetleniX = 360;   // px before the vertex: here the light comes into the picture
constexpr double dashLength = 5;      // px: a piece of a dashed line
constexpr double aboveEyepiece = 50;  // px: how far above the eyepiece the rays end
constexpr double tloustka = 1.5;      // px: a ray
constexpr double dashEndY = 1000;     // px: y where the dashes back from the eyepiece end

constexpr double wallY = 78;               // px: half the tube's inner width
constexpr double wallThickness = 7;        // px
constexpr double mouthX = -344;            // px
constexpr double bottomX = 22;             // px
constexpr double eyepieceTubeRadius = 24;  // px
constexpr double eyeRadius = 17;
constexpr double deskY = 148;  // px: the desk's edge

// The concave mirror's parameter at either end of its slider.
constexpr int flattest = 700, mostCurved = 400;  // px

// How far a ray's end moves along a line in a tick, by its speed to the right, or down, in px/s.
Point stepX(const Line& line, double rychlost) { return {rychlost / fps, line.k * rychlost / fps}; }
Point stepY(const Line& line, double rychlost) { return {rychlost / fps / line.k, rychlost / fps}; }

// The concave mirror: its face is the parabola x = -y^2 / 2p, its back flat.
void drawConcaveMirror(Drawing& art, int p) {
    const double y = sirka / 2, rimX = -y * y / (2 * p), backX = 10;
    const stage::Gradient gleam{
        .stops = {{0, 0xFFFFFF, 0.75}, {0.5, 0xDDF1F8, 0.6}, {1, 0x5B8FA6, 0.6}},
        .box = {rimX, -y, backX - rimX, 2 * y}};
    const auto shape = [&] {
        art.moveTo(rimX, y).curveTo(-rimX, 0, rimX, -y);
        art.lineTo(backX, -y).lineTo(backX, y).endFill();
    };
    art.fill(0x00CCFF);
    shape();
    art.fill(gleam);
    shape();
}

// A knob on the eyepiece's tube, drawn along the slider, which stands upright. The eyepiece itself
// can be taken too.
void drawKnob(Drawing& art, bool isPressed) {
    art.fill(0, 0).rect(-14, -58, 28, 58).endFill();
    kit::handle(art, kit::Ways::aside, {.alpha = isPressed ? 0.75 : 1});
}

// The tube lies in a wooden cradle on the desk.
void drawStand(Drawing& art) {
    constexpr double middle = -70, bottom = wallY + wallThickness;
    kit::plate(art, {middle - 12, bottom, 24, deskY - bottom}, 2, palette::wood);
    kit::plate(art, {middle - 58, bottom - 4, 116, 14}, 4, palette::wood);
    kit::plate(art, {middle - 46, deskY - 6, 92, 12}, 4, palette::wood);
}

// The flat mirror, hung on a thin arm; light falls on its upper right side.
void drawFlatMirror(Drawing& art) {
    const double from = -4.5, to = 18;
    art.line(2.5, kit::tone(palette::steel).edge).moveTo(4, 9).lineTo(4, wallY).noLine();
    art.fill(kit::tone(palette::steel).shaded);
    art.polygon({{from, from}, {to, to}, {to - 4, to + 4}, {from - 4, from + 4}}).endFill();
    art.line({.width = 2.5, .colour = 0x00CCFF, .cap = stage::Cap::flat});
    art.moveTo(from, from).lineTo(to, to).noLine();
}

}  // namespace

void MCvysvetleni_4::Layer::renew() {
    item.pen.clear();
    item.pen.line(tloustka, colour);
}

// --- What stands there

MCvysvetleni_4::MCvysvetleni_4(const Surroundings& surroundings)
    : surroundings(surroundings),
      layers{{{add("MCpaprsek1"), surroundings.colours[0]},
              {add("MCpaprsek2"), surroundings.colours[1]}}},
      layersBeyond{{{add("MCpaprsek11"), surroundings.colours[0]},
                    {add("MCpaprsek22"), surroundings.colours[1]}}},
      rays{kit::GrowingRay(layers[0].item.pen), kit::GrowingRay(layers[1].item.pen)},
      akceKresleni(*this, [this] { construction.frame(); }),
      zmenaOhniska(*this, [this] {
          if (kreslitVysvetleni && !MCscroll2.isPressed()) moveEyepiece();
      }) {
    drawStand(stand.art);
    drawFlatMirror(MCodrazZrcadlo.art);
    Drawing lens;
    kit::drawLens(lens, lensWidth, true);
    MCcocka.art.add(lens, {0, 1, -1, 0, 0, 0});  // lying
    kit::wholeEye(MCoko.art, eyeRadius, 0);

    // The images hang from where the rays meet, their other end on the axis.
    Drawing rocket;
    drawRocket(rocket);
    MCdorvel1.art.add(rocket, {-1, 0, 0, -1, 0, 0});
    for (Item* image : {&MCdorvel2, &MCdorvelObraz}) {
        image->art = rocket;
        image->rotation = 90;
    }
    addFoci();
    addSliders();

    nastaveni();
    zmenaZrcadla();
    nakreslit(false);
    akceKresleni.start();
}

void MCvysvetleni_4::addFoci() {
    kit::drawFocus(MCohnisko1.art, "F_1", {-6, 8});
    // No light passes left of these two foci: there stand their letters.
    kit::drawFocus(MCohnisko2.art, "F_2", {-19, -9});
    MCohnisko22.art.fill(kit::focusColour).circle(0, 0, 2.4).endFill();
    lettersF22.art.add(stage::formula("F'", kit::focusLetterSize, kit::focusColour),
                       stage::at(-17, -9));
}

void MCvysvetleni_4::addSliders() {
    const kit::Sizes sizes{sceneSize};
    desk.art.fill(stage::Gradient{
        .stops = {{0, 0x6B4E37}, {1, 0x3E2D20}}, .box = {0, deskY, 1, 60}, .turn = 90});
    desk.art.rect(-kit::beyond, deskY, 2 * kit::beyond, kit::beyond).endFill();
    desk.art.fill(0x8C6F58).rect(-kit::beyond, deskY, 2 * kit::beyond, 2).endFill();
    desk.finger = stage::Finger::blocked;

    // The concave mirror's slider, with the mirror.
    card.moveTo(-470, 153);
    kit::card(card.art, {0, 0, 250, 44}, sizes.corner);
    Drawing mirror;
    drawConcaveMirror(mirror, 90);
    card.art.add(mirror, {0.24, 0, 0, 0.24, 26, 22});
    MCscroll1.moveTo(-418, 175);
    MCscroll1.setRange(mostCurved, flattest, mostCurved + flattest - mirrors.p);
    MCscroll1.onChange = [this](double) {
        run(false);
        zmenaZrcadla();
        nakreslit(true);
    };

    // The eyepiece's slider stands upright, its lower end at its place: a knob on the eyepiece.
    MCscroll2.rotation = -90;
    MCscroll2.setRange(0, 100, 100);
    MCscroll2.setThumb(29, drawKnob);
    MCscroll2.setTrack([](Drawing& art, double length) {
        art.line(3, 0x8FA0B2, 0.8).moveTo(0, 3).lineTo(length, 3).noLine();
    });
    MCscroll2.onChange = [this](double) {
        run(false);
        zmenaCocky(true);
    };
}

void MCvysvetleni_4::showControls(bool shown) {
    for (Item* item :
         std::initializer_list<Item*>{&MCscroll1, &MCscroll2, &card, &surroundings.tlacitkoW})
        item->visible = shown;
}

void MCvysvetleni_4::run(bool runs) {
    kreslitVysvetleni = runs;
    surroundings.tlacitkoW.goTo(runs ? 1 : 2);
}

void MCvysvetleni_4::restart() {
    zmenaOhniska.stop();
    akceKresleni.start();
    nastaveni();
}

void MCvysvetleni_4::nastaveni() {
    for (Item* item :
         {&MCdorvel1, &MCdorvel2, &MCdorvelObraz, &MCohnisko1, &MCohnisko2, &MCohnisko22})
        item->visible = false;
    showControls(false);
    run(false);
    prepareConstruction();
    for (int i : {0, 1}) {
        layers[i].renew();
        layersBeyond[i].renew();
        Drawing& outside = surroundings.layers[i]->pen;
        outside.clear();
        outside.line(tloustka, surroundings.colours[i]);
    }
}

// --- The whole diagram

void MCvysvetleni_4::zmenaZrcadla() {
    mirrors = Mirrors(stage::cut(mostCurved + flattest - MCscroll1.value()));
    MCpaprsekZrcadlo.pen.clear();
    drawConcaveMirror(MCpaprsekZrcadlo.pen, mirrors.p);
    MCohnisko1.moveTo(mirrors.focus, 0);
}

void MCvysvetleni_4::nakreslit(bool withRays) {
    const Mirrors& m = mirrors;
    MCodrazZrcadlo.moveTo(m.eyepieceX, 0);
    MCohnisko2.moveTo(m.eyepieceX, m.secondFocus);
    MCdorvel1.moveTo(m.focus, m.imageSize);
    MCdorvel2.moveTo(m.eyepieceX + m.imageSize, m.secondFocus);
    for (Item* image : {&MCdorvel1, &MCdorvel2}) image->setScale(m.imageSize / rocketHeight);
    MCcocka.setSize(lensWidth, m.lensHeight());
    MCscroll2.setRange(0, m.travel(), MCscroll2.value());
    MCscroll2.setLength(m.travel());
    MCscroll2.moveTo(m.eyepieceX + lensWidth / 2 + 10, m.poziceMax() + m.travel());
    drawTube();
    if (withRays) drawRays();
    zmenaCocky(withRays);
}

void MCvysvetleni_4::drawRays() {
    const Mirrors& m = mirrors;
    for (int i : {0, 1}) {
        layers[i].renew();
        Drawing& pen = layers[i].item.pen;
        pen.polyline({m.incoming[i].atX(-vysvetleniX), m.M[i], m.E[i]});
        dashToFocus(i);
    }
    for (Item* item : {&MCdorvel1, &MCdorvel2, &MCdorvelObraz}) item->visible = true;
}

// Where the light would go without the flat mirror.
void MCvysvetleni_4::dashToFocus(int i) {
    kit::GrowingRay dashes(layers[i].item.pen);
    dashes.start(mirrors.E[i]);
    dashes.velocity = stepX(mirrors.reflected[i], -dashLength * fps);
    for (bool isThere = false; !isThere; dashPen.next()) {
        isThere = dashes.growTo(mirrors.focus - 10);
        dashes.draw(dashPen);
    }
}

void MCvysvetleni_4::zmenaCocky(bool withRays) {
    const double highest = mirrors.travel() - 1;  // one more, and the image would be infinitely far
    if (MCscroll2.value() > highest) MCscroll2.setValue(highest);
    eyepiece = Eyepiece(mirrors, mirrors.poziceMax() + mirrors.travel() - MCscroll2.value());

    const double axisX = mirrors.eyepieceX;
    MCcocka.moveTo(axisX, eyepiece.y);
    MCohnisko22.moveTo(axisX, eyepiece.focus);
    // F' never lies above F2, and its letters stay below those of F2.
    lettersF22.y = std::max(0.0, kit::focusLetterSize + 1 - (eyepiece.focus - mirrors.secondFocus));
    MCdorvelObraz.moveTo(eyepiece.image);
    MCdorvelObraz.setScale((eyepiece.image.x - axisX) / rocketHeight);
    const Point direction = eyepiece.L[0] - eyepiece.image;
    const double rayEndY = eyepiece.y - aboveEyepiece;  // where the drawn rays end
    const double middle = (eyepiece.exit[0].atY(rayEndY).x + eyepiece.exit[1].atY(rayEndY).x) / 2;
    MCoko.moveTo(middle, rayEndY - 0.85 * eyeRadius);
    MCoko.rotation = stage::degrees(std::atan2(direction.y, direction.x));
    drawEyepieceTube();
    if (withRays) drawEyepieceRays();
}

void MCvysvetleni_4::drawEyepieceRays() {
    for (int i : {0, 1}) {
        layersBeyond[i].renew();
        Drawing& pen = layersBeyond[i].item.pen;
        const Line& exit = eyepiece.exit[i];
        pen.polyline({mirrors.E[i], eyepiece.L[i], exit.atY(eyepiece.y - aboveEyepiece)});
        // The light seems to come from far below.
        pen.moveTo(eyepiece.L[i]);
        for (double y = std::trunc(eyepiece.y) + dashLength; y <= dashEndY; y += dashLength) {
            const Point point = exit.atY(y);
            dashPen.sudylichy ? pen.lineTo(point) : pen.moveTo(point);
            dashPen.next();
        }
    }
}

void MCvysvetleni_4::moveEyepiece() {
    const double travel = mirrors.travel(), value = MCscroll2.value();
    if (value <= 0.75 * travel)
        posunScroll = std::abs(posunScroll);
    else if (value > travel - 2)
        posunScroll = -std::abs(posunScroll);
    MCscroll2.setValue(value + posunScroll);
    zmenaCocky(true);
}

// --- The telescope around it

// Its upper wall is open where the light goes out to the eyepiece.
void MCvysvetleni_4::drawTube() {
    Drawing& art = tube.pen;
    art.clear();
    art.fill(0x101B2A).rect(mouthX, -wallY, bottomX - mouthX, 2 * wallY).endFill();
    const double axisX = mirrors.eyepieceX, half = eyepieceTubeRadius + 4;
    const auto drawWall = [&art](double from, double to, double y) {
        kit::plate(art, {from, y, to - from, wallThickness}, 2, palette::steel);
    };
    drawWall(mouthX, axisX - half, -wallY - wallThickness);
    drawWall(axisX + half, bottomX, -wallY - wallThickness);
    drawWall(mouthX, bottomX, wallY);
    kit::plate(art, {12, -wallY, 10, 2 * wallY}, 2, palette::steel);  // the mirror's cell
}

// The eyepiece's tube slides in its collar, the lens in it.
void MCvysvetleni_4::drawEyepieceTube() {
    const double axisX = mirrors.eyepieceX, collarY = -wallY - 16;
    const double top = std::min(eyepiece.y - 12, collarY - 4),
                 bottom = std::max(eyepiece.y + 8, -wallY + 4);
    Drawing& art = eyepieceTube.pen;
    art.clear();
    for (const double x : {axisX - eyepieceTubeRadius - 2, axisX + eyepieceTubeRadius - 1})
        kit::plate(art, {x, top, 3, bottom - top}, 1, palette::brass);
    for (const double x : {axisX - eyepieceTubeRadius - 7, axisX + eyepieceTubeRadius + 2})
        kit::plate(art, {x, collarY, 5, 18}, 1.5, palette::steel);
}

// --- The construction

void MCvysvetleni_4::setOut(int i, Point from, Point velocity) {
    rays[i].start(from);
    rays[i].velocity = velocity;
}

// Each ray grows by a tick towards its goal, and waits there. Says whether ray `which` has arrived.
bool MCvysvetleni_4::growTo(const std::array<Point, 2>& goals, int which) {
    for (int i : {0, 1}) {
        kit::GrowingRay& ray = rays[i];
        if (ray.end == goals[i]) continue;
        ray.grow();
        const Point toGoal = goals[i] - ray.end;
        if (toGoal.x * ray.velocity.x + toGoal.y * ray.velocity.y <= 0) ray.end = goals[i];
        ray.draw();
    }
    return rays[which].end == goals[which];
}

void MCvysvetleni_4::prepareConstruction() {
    const Mirrors& m = mirrors;
    construction = {};
    construction.once([this] {  // out there, the light sets out
        for (int i : {0, 1}) {
            const Line direction{std::tan(stage::radians(i == 0 ? 11 : 26))};
            rays[i] = kit::GrowingRay(surroundings.layers[i]->pen);
            setOut(i, surroundings.MCdorvel.place(), stepX(direction, i == 0 ? slow : 0.93 * slow));
        }
    });
    construction.until([this] {
        for (kit::GrowingRay& ray : rays) {
            ray.grow();
            ray.draw();
        }
        return rays[0].end.x > surroundings.MCdorvel.x + 70;
    });
    construction.once([this, &m] {  // it comes into the tube, to the concave mirror
        for (int i : {0, 1}) {
            rays[i] = kit::GrowingRay(layers[i].item.pen);
            setOut(i, m.incoming[i].atX(-vysvetleniX), stepX(m.incoming[i], fast));
        }
    });
    construction.until([this, &m] { return growTo(m.M, 0); });
    construction.once([this, &m] {  // back to the flat one
        for (int i : {0, 1}) setOut(i, m.M[i], stepX(m.reflected[i], -fast));
    });
    construction.until([this, &m] { return growTo(m.E, 0); });
    construction.once([this] {  // where the light would meet without the flat mirror
        for (int i : {0, 1}) dashToFocus(i);
        MCohnisko1.visible = MCdorvel1.visible = true;
    });
    construction.once([this, &m] {  // up to the lens
        for (int i : {0, 1}) setOut(i, m.E[i], stepY(m.outgoing[i], -slow));
    });
    construction.until([this, &m] {
        const bool isThere = growTo(eyepiece.L, 1);
        if (rays[0].end.y <= eyepiece.focus) MCohnisko22.visible = true;
        if (rays[0].end.y <= m.secondFocus) MCohnisko2.visible = true;
        MCdorvel2.visible = isThere;
        return isThere;
    });
    construction.once([this] {  // out to the eye, and back to where it seems to come from
        for (int i : {0, 1}) {
            const Point out = eyepiece.exit[i].atY(eyepiece.y - aboveEyepiece);
            layers[i].item.pen.lineTo(out);
            setOut(i, eyepiece.L[i], stepY(eyepiece.exit[i], fastest));
        }
    });
    construction.until([this] {
        for (kit::GrowingRay& ray : rays) {
            ray.grow();
            ray.draw(dashPen);
        }
        dashPen.next();
        return rays[0].end.y >= std::min(eyepiece.image.y, 250.0);
    });
    construction.once([this] { finish(); });
}

void MCvysvetleni_4::finish() {
    nakreslit(true);
    showControls(true);
    akceKresleni.stop();
    zmenaOhniska.start();
    run(true);
}

}  // namespace opt_newton
