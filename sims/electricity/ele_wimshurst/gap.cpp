// The spark gap: two levers turn about rods at the sides and bring their balls nearer to each
// other. Where the charge jumps across, it does so between the smaller balls.
#include <algorithm>
#include <random>

#include "common/art.h"
#include "sims/electricity/common/spark.h"
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
namespace palette = stage::palette;

namespace {

// px along the axle, to the front
constexpr double holderFront = 260, leverPlane = 230, holderSeam = 200, crossbarFront = 160,
                 crossbarBack = 140, holderBack = 90;
// px from a lever's pivot
constexpr double delka1 = 195;               // its upper arm, to the middle of the large ball
constexpr double delka2 = 50;                // its lower arm, to the bend
constexpr double delka3 = 50, delka4 = 170;  // from there to the handle's inner and outer end
constexpr double zalomeni = 44.5;            // degrees: the bend, outwards
constexpr double polomerDrzak = 17;          // where the arms begin, on the rod
constexpr double polomerKoule = 20, smallBallRadius = 10;  // the balls
constexpr double posunKoule = 1;                           // how far the balls overlap
constexpr double smallBallAt = delka1 + polomerKoule + smallBallRadius - posunKoule;
constexpr double polomerMadla1 = 10, polomerMadla2 = 16;  // the handle, at its two ends
constexpr double tloustka1 = 6, tloustka2 = 4;            // an arm, and the light along it
constexpr double rodRadius = 15;
constexpr Colour barvaMadlo[] = {0x333333, 0x000000, 0x111111};  // the handle: edges, faces

// A lever that leans by so many degrees towards the middle.
struct Lever {
    Point3 pivot;
    double lean;  // degrees
    double sign;  // of y: -1 the left one
    Point3 up(double r) const { return pivot + towards(0, -r); }
    Point3 down(double r) const { return pivot + towards(0, r); }
    // Along the lower arm behind its bend, and across that.
    Point3 alongBend(double r) const { return down(delka2) + towards(zalomeni, r); }
    Point3 acrossBend(double r) const { return towards(zalomeni - 90, r); }

private:
    Point3 towards(double bend, double r) const {
        const double angle = stage::radians(lean + bend);
        return {0, sign * r * std::sin(angle), r * std::cos(angle)};
    }
};
Lever leverOf(const Side& side, double gap) {
    return {.pivot = {-leverPlane, side.y(), 0}, .lean = Model::widestGap - gap, .sign = side.sign};
}

void drawBall(Drawing& art, double radius, int frame) {
    if (frame != uncharged.frame)
        return kit::ball(art, 0, 0, radius, (frame == blue.frame ? blue : red).light);
    // Polished: the lamp, and a dark rim.
    art.line(0.75, 0x2A333C)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, 0xFFFFFF},
                                 {0.16, 0xF4F8FB},
                                 {0.55, 0xB3BFCA},
                                 {0.85, 0x6A7783},
                                 {1, 0x8B98A4}},
                       .box = {-radius, -radius, 2 * radius, 2 * radius},
                       .turn = -125,
                       .focus = 0.5})
        .circle(0, 0, radius)
        .endFill()
        .noLine();
}

// The end of a holder's rod: bare, the far one, blue, red.
void drawRodEnd(Drawing& art, int frame) {
    constexpr Colour colours[] = {palette::steel, barvaTmavsi, blue.light, red.light};
    const kit::Tone t = kit::tone(colours[frame - 1]);
    const double r = rodRadius;
    art.line(0.75, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                              .box = {-r, -r, 2 * r, 2 * r},
                              .turn = 45})
        .circle(0, 0, r)
        .endFill();
    art.line(0.75, t.edge, 0.6).circle(0, 0, r - 5).noLine();
}

}  // namespace

void Machine::buildGap() {
    for (const Side& side : sides) {
        side.upperArm.MCkoule2.draw([](Drawing& art, int i) { drawBall(art, polomerKoule, i); });
        side.upperArm.MCkoule1.draw([](Drawing& art, int i) { drawBall(art, smallBallRadius, i); });
        for (Film* end : {&side.upperArm.MCosaDrzak, &side.holderBack.MCosaDrzak2})
            end->draw(drawRodEnd);
    }
}

// --- The holders

void Machine::nakresliDrzaky() {
    for (const Side& side : sides) {
        Drawing &front = wiped(side.lowerArm.MCpaprsekDrzak),
                &ring = wiped(side.upperArm.MCpaprsekDrzak1),
                &back = wiped(side.holderBack.MCpaprsekDrzak2);
        if (model.VYSVETLENI == 1 || model.VYSVETLENI == 2) continue;

        const Conductor colour = colourOf(side);
        const Colour edge =
            colour == uncharged ? barvaOsa : zesvetlit(colour == blue ? MODRA : CERVENA);
        const Axis axis{.y = side.y()};
        const auto drawPiece = [&](Drawing& pen, double from, double to) {
            drawRod(pen, {axis, rodRadius, -from, -to}, edge);
        };
        const bool isWhole = model.VYSVETLENI > 0;  // the crossbar is away
        drawPiece(front, holderFront, isWhole ? holderBack : crossbarFront);
        if (!isWhole) drawPiece(back, crossbarBack, holderBack);

        ring.line(tloustkaCary, barvaOsa);
        std::vector<Point> points;
        for (int angle = 180; angle <= 360; angle += 2)
            points.push_back(
                view.onLayer(axis.point(-holderSeam, rodRadius, view.UHELXY_Z0 + angle)));
        ring.polyline(points);

        Film &frontEnd = side.upperArm.MCosaDrzak, &backEnd = side.holderBack.MCosaDrzak2;
        view.layAcross(frontEnd, {-holderFront, side.y(), 0});
        view.layAcross(backEnd, {-holderBack, side.y(), 0});
        frontEnd.goTo(colour == uncharged ? 1 : colour == blue ? 3 : 4);
        backEnd.goTo(2);
    }
}

// --- The levers

void Machine::nakresliJiskriste() {
    for (const Side& side : sides) drawLever(side);
}

void Machine::drawLever(const Side& side) {
    const Lever lever = leverOf(side, model.gap);
    Item &top = side.upperArm.MCpaprsekJiskristeTop, &bottom = side.lowerArm.MCpaprsekJiskristeDown;
    top.pen.clear();
    bottom.pen.clear();
    const Conductor colour = colourOf(side);
    for (const auto& [width, shade] :
         {std::pair{tloustka1, colour.dark}, {tloustka2, colour.light}}) {
        for (Item* arm : {&top, &bottom}) arm->pen.line(width, shade);
        line(top.pen).from(lever.up(polomerDrzak)).to(lever.up(delka1));
        line(bottom.pen)
            .from(lever.down(polomerDrzak))
            .to(lever.down(delka2))
            .to(lever.alongBend(delka3 - 2));
    }

    // The arm is screwed into the rod.
    const Point screw = view.onLayer(lever.up(polomerDrzak));
    top.pen.line(1, colour.dark).fill(colour.light).circle(screw, 5.5).endFill();

    Film &large = side.upperArm.MCkoule2, &small = side.upperArm.MCkoule1;
    large.moveTo(view.onScene(lever.up(delka1)));
    small.moveTo(view.onScene(lever.up(smallBallAt)));
    for (Film* ball : {&large, &small}) ball->goTo(colour.frame);

    const bool isHandleBehind = drawHandle(side);

    // Its nearer parts lie before the others.
    if (side.sign > 0) orderRightLever(isHandleBehind);
    const bool isTopNearer = view.depth(lever.pivot) > view.depth(lever.up(polomerDrzak));
    if (isTopNearer != (scene.indexOf(top) > scene.indexOf(bottom))) scene.swap(top, bottom);
    const bool isSmallNearer = view.depth(lever.up(smallBallAt)) < view.depth(lever.up(delka1));
    if (isSmallNearer != (scene.indexOf(small) > scene.indexOf(large))) scene.swap(small, large);
}

// Draws the handle, eight-sided and thicker at its outer end; returns whether that end is farther.
bool Machine::drawHandle(const Side& side) {
    const Lever lever = leverOf(side, model.gap);
    const bool isRight = side.sign > 0;
    Drawing& handle = wiped(side.lowerArm.MCpaprsekMadlo);
    handle.line(1, barvaMadlo[0]);
    std::vector<Point3> inner, outer;
    for (int k = 0; k < 8; ++k) {
        const double a = stage::radians(45 * k);
        const auto corner = [&](double along, double r) {
            return lever.alongBend(along) + Point3{r * std::cos(a), 0, 0} +
                   lever.acrossBend(r * std::sin(a));
        };
        inner.push_back(corner(delka3, polomerMadla1));
        outer.push_back(corner(delka4, polomerMadla2));
    }
    const auto drawEnd = [&](const std::vector<Point3>& corners) {
        handle.fill(barvaMadlo[1]);
        view.face(handle, corners);
        handle.endFill();
    };
    std::vector<int> faces{0, 1, 2, 3, 4, 5, 6, 7};
    const std::vector<Point3>& sortedBy = isRight ? outer : inner;
    std::stable_sort(faces.begin(), faces.end(), [&](int a, int b) {
        return view.depth(sortedBy[a]) > view.depth(sortedBy[b]);
    });
    const bool isOuterBehind = !isRight || view.depth(outer[0]) > view.depth(inner[0]);
    drawEnd(isOuterBehind ? outer : inner);
    for (const int k : faces) {
        handle.fill(barvaMadlo[k % 2 == 0 ? 1 : 2]);
        view.face(handle, {outer[k], inner[k], inner[(k + 1) % 8], outer[(k + 1) % 8]});
        handle.endFill();
    }
    drawEnd(isOuterBehind ? inner : outer);
    return isOuterBehind;
}

// The right lever's parts change places with its holder's as the view turns.
void Machine::orderRightLever(bool isHandleBehind) {
    Item *handle = &rightLowerArm.MCpaprsekMadlo, *lever = &rightLowerArm.MCpaprsekJiskristeDown;
    scene.setOrder({isHandleBehind ? handle : lever, isHandleBehind ? lever : handle,
                    &rightLowerArm.MCpaprsekDrzak, &rightUpperArm.MCpaprsekDrzak1,
                    &rightUpperArm.MCpaprsekJiskristeTop, &rightUpperArm.MCosaDrzak});
}

// --- The spark

// A sharp crack: bright noise that is gone at once.
std::vector<float> Machine::crackle() {
    constexpr double duration = 0.12, decay = 70, lowDecay = 28;  // s, 1/s, 1/s
    std::minstd_rand random;
    std::uniform_real_distribution<float> noise(-1, 1);
    std::vector<float> sound;
    float previous = 0, low = 0;
    for (int i = 0; i < duration * stage::soundRate; ++i) {
        const double t = i / stage::soundRate;
        const float now = noise(random);
        low += 0.2f * (now - low);
        sound.push_back(float(0.5 * std::exp(-decay * t) * (now - 0.6f * previous) +
                              0.5 * std::exp(-lowDecay * t) * low));
        previous = now;
    }
    return sound;
}

void Machine::vyboj(bool strikes) {
    // The ends of the bolt: where the small balls face each other.
    const auto boltEnd = [this](const Side& side) {
        return view.onScene(leverOf(side, model.gap).up(smallBallAt) -
                            Point3{0, side.sign * smallBallRadius, 0});
    };
    for (const Side& side : sides) {
        for (Item* part : {&side.bolt.MClightning, &side.bolt.MCbila}) part->moveTo(boltEnd(side));
    }
    clearBolt();
    if (!strikes) return;

    CAS_VYBOJ = 0;
    akce.start();
    ele_wimshurst_zvuk.play(std::max(model.gap / Model::widestGap, 0.15));

    const Side &from = sides[model.SMER_VYBOJE ? 0 : 1], &to = sides[model.SMER_VYBOJE ? 1 : 0];
    const Point way = boltEnd(to) - boltEnd(from);
    const double length = std::hypot(way.x, way.y);
    Item &lightning = from.bolt.MClightning, &core = from.bolt.MCbila;
    kit::drawSpark(lightning, core,
                   {.length = length, .spread = 10, .along = way * (1 / length), .toTarget = true});

    // Bright enough to light up what is near.
    lightning.filters[0].strength = 3;
    lightning.filters.push_back({.kind = stage::Filter::glowOutside,
                                 .blurX = 10,
                                 .blurY = 10,
                                 .colour = 0xD9B8FF,
                                 .strength = 2.5});
    const Point middle = way * 0.5;
    core.pen.noLine().fill(Gradient{.kind = Gradient::radial,
                                    .stops = {{0, 0xE6D6FF, 0.45}, {1, 0xB28CE2, 0}},
                                    .box = {middle.x - 110, middle.y - 110, 220, 220}});
    core.pen.circle(middle, 110).endFill();
}

void Machine::clearBolt() {
    for (const Side& side : sides) {
        side.bolt.MClightning.pen.clear();
        side.bolt.MCbila.pen.clear();
    }
}

// The spark is seen for two frames.
void Machine::akceVyboj() {
    if (++CAS_VYBOJ < 2) return;
    CAS_VYBOJ = 0;
    clearBolt();
    akce.stop();
}

}  // namespace ele_wimshurst
