#include "sims/mechanics/mech_teziste/picture.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "common/room.h"
#include "sims/mechanics/common/signs.h"

namespace mech_teziste {

using stage::Colour;
using stage::Drawing;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tloustkaCary = 0.1;  // px: a line as thin as the screen allows
constexpr double farAway = 1500;      // px: out of sight
constexpr Colour wireFloor = 0xDDDDDD, wireColour = 0x555555;
constexpr Colour red = 0xFF3300, blue = 0x0099FF, white = 0xFFFFFF;
constexpr Colour postColour = 0xCCCCCC, postTopColour = 0xEEEEEE;

constexpr double postWidth = tloustkaTyce * tloustkaDeska;
constexpr double postHeight = vyskaDeska1 + maxVyska;
constexpr double sixth = pi / 3;    // of a turn: each body has six stripes
constexpr double stupen = pi / 60;  // from one point of a round outline to the next

const kit::Point3 toLamp{-0.45, -0.75, -0.48};  // towards the light, as it is seen

Point flat(kit::Point3 p) { return {p.x, p.y}; }

std::vector<Point> flat(const std::vector<kit::Point3>& seen) {
    std::vector<Point> points;
    for (const kit::Point3& p : seen) points.push_back(flat(p));
    return points;
}

void drawLine(Drawing& art, const std::vector<kit::Point3>& seen) { art.polyline(flat(seen)); }

}  // namespace

Picture::Picture(stage::Item& scene, const Model& model)
    : model(model),
      MCpozadi(scene.add("MCpozadi")),
      MCstena(scene.add("MCstena")),
      MCzeme(scene.add("MCzeme")),
      shadow(MCzeme.add("shadow")),
      MCtyckaR2(scene.add("MCtyckaR2")),
      MCdeskaR(scene.add("MCdeskaR")),
      MCkuzel(scene.add("MCkuzel")),
      MCdeskaF(scene.add("MCdeskaF")),
      MCvalec(scene.add("MCvalec")),
      MCkuzelF(scene.add("MCkuzelF")),
      MCdeskaR2(scene.add("MCdeskaR2")),
      MCtyckaR(scene.add("MCtyckaR")),
      MCtyckaL(scene.add("MCtyckaL")),
      MCtezisteK(scene.add("MCtezisteK")),
      MCtezisteV(scene.add("MCtezisteV")),
      MCtezisteKuzel(scene.add("MCtezisteKuzel")),
      MCtezisteValec(scene.add("MCtezisteValec")) {
    MCpozadi.art.fill(kit::linoleum({0, 100, 640, 300}));
    MCpozadi.art.rect(-farAway, -farAway, 640 + 2 * farAway, 400 + 2 * farAway).endFill();
    kit::centreSign(MCtezisteKuzel.art);
    kit::centreSign(MCtezisteValec.art);
}

void Picture::zmenaPohledu() {
    moveLayers();
    drawWalls();
    drawRails();
    drawPosts();
    drawPostShadows();
    drawBody();
}

void Picture::switchLook() {
    viditelnost = 1 - viditelnost;
    MCpozadi.colour = viditelnost ? stage::ColourChange{} : stage::ColourChange::tint(wireFloor);
    zmenaPohledu();
}

// --- What stands

// The middle of the way, half as high as the near posts, stays in the middle of the scene.
void Picture::moveLayers() {
    const Point middle = view.image({0, -model.DRAHAx / 2, -postHeight / 2});
    view.origin = Point{sceneSize.width / 2, sceneSize.height / 2} - middle;
    for (stage::Item* layer :
         {&MCstena, &MCzeme, &MCtyckaR2, &MCdeskaR, &MCkuzel, &MCdeskaF, &MCvalec, &MCkuzelF,
          &MCdeskaR2, &MCtyckaR, &MCtyckaL, &MCtezisteK, &MCtezisteV}) {
        layer->moveTo(view.origin);
    }
}

void Picture::drawWalls() {
    MCstena.pen.clear();
    kit::drawRoom(MCstena.pen, view,
                  {.corner = {220, -475, 0}, .alongX = 0xC6E1FD, .alongY = 0xD2E8FF},
                  {-farAway, -farAway, 2 * farAway, 2 * farAway});
}

void Picture::drawFace(Drawing& art, Colour colour, const std::vector<Point3>& seen) const {
    art.fill(colour, viditelnost).polygon(flat(seen)).endFill();
}

// A rail, with its left side at x before it is turned about the near end.
Picture::Rail Picture::rail(double x, double angle) const {
    const Point plan[] = {
        {x, 0}, {x, -delkaDeska}, {x + tloustkaDeska, -delkaDeska}, {x + tloustkaDeska, 0}};
    Rail corners;
    for (int i = 0; i < 4; ++i) {
        const double height = plan[i].y == 0 ? vyskaDeska1 : model.vyskaDeska2;
        const auto seen = [&](double z) {
            return view.turned(kit::dejOtoceniXY(angle, {plan[i].x, plan[i].y, z}, {}));
        };
        corners.bottom[i] = seen(0);
        corners.top[i] = seen(-height);
    }
    return corners;
}

// The light on a rail's side: from above, along the whole rail.
void Picture::lightSide(Drawing& art, const std::vector<Point3>& side) const {
    if (!viditelnost) return;
    stage::Bounds around;
    for (const Point p : flat(side)) around.add(p);
    art.fill(stage::Gradient{
        .stops = {{0, white, 0.2}, {0.5, white, 0}, {0.5, palette::ink, 0}, {1, palette::ink, 0.2}},
        .box = around.rect(),
        .turn = 90});
    art.polygon(flat(side)).endFill();
}

void Picture::drawRails() {
    constexpr Colour end = 0x999999, side = 0xED7C44, top = 0xFF9966;
    const Colour barvaDeska = viditelnost ? 0x993300 : wireColour;  // of the rails' edges
    for (stage::Item* layer : {&MCdeskaF, &MCdeskaR, &MCdeskaR2}) layer->pen.clear();

    constexpr double stopHeight = vyskaDeska1 + maxVyska + polomer;
    drawBlock(MCdeskaR.pen, {{-postWidth, -model.DRAHAx - tloustkaDeska, -stopHeight},
                             {postWidth, -model.DRAHAx, 0}});

    // The rear rail and the front one. Seen nearly level, the rear one would show through the
    // cone's thin end.
    const Rail R = rail(0, model.uhelOdklon), F = rail(-tloustkaDeska, -model.uhelOdklon);
    const Point alongR = flat(R.top[1] - R.top[0]), alongF = flat(F.top[2] - F.top[3]);
    const bool isLevel = -std::atan2(alongR.y, alongR.x) < spicatost;
    Drawing& rear = (isLevel ? MCdeskaR2 : MCdeskaR).pen;
    rear.line(tloustkaCary, barvaDeska);
    drawFace(rear, end, {R.top[0], R.top[3], R.bottom[3], R.bottom[0]});
    if (R.bottom[0].z < R.bottom[3].z) {
        drawFace(rear, side, {R.top[0], R.top[1], R.bottom[1], R.bottom[0]});
        lightSide(rear, {R.top[0], R.top[1], R.bottom[1], R.bottom[0]});
    } else {
        drawFace(rear, side, {R.top[2], R.top[3], R.bottom[3], R.bottom[2]});
    }
    drawFace(rear, top, {R.top[0], R.top[1], R.top[2], R.top[3]});

    Drawing& front = MCdeskaF.pen;
    front.line(tloustkaCary, barvaDeska);
    if (F.bottom[0].z < F.bottom[1].z) {
        drawFace(front, end, {F.top[0], F.top[3], F.bottom[3], F.bottom[0]});
    } else {
        drawFace(front, end, {F.top[1], F.top[2], F.bottom[2], F.bottom[1]});
    }
    drawFace(front, side, {F.top[0], F.top[1], F.bottom[1], F.bottom[0]});
    lightSide(front, {F.top[0], F.top[1], F.bottom[1], F.bottom[0]});
    drawFace(front, top, {F.top[0], F.top[1], F.top[2], F.top[3]});

    uhelHrany = std::atan2(alongF.y, alongF.x);
    if (uhelHrany < 0) uhelHrany += 2 * pi;

    if (viditelnost) return;
    drawLine(front, {F.bottom[1], F.bottom[2], F.bottom[3]});
    drawLine(rear, {R.bottom[0], R.bottom[1], R.bottom[2]});
    drawLine(rear, {R.bottom[3], R.bottom[2], R.top[2]});
}

// A block shows its left side, its near one and its top.
void Picture::drawBlock(Drawing& art, const Block& block) const {
    drawSides(art, block);
    drawTop(art, block);
}

// A block that goes on below has no edge there.
void Picture::drawSides(Drawing& art, const Block& block) const {
    const Point3 back = view.turned({block.least.x, block.least.y, block.greatest.z}),
                 corner = view.turned({block.least.x, block.greatest.y, block.greatest.z}),
                 right = view.turned({block.greatest.x, block.greatest.y, block.greatest.z}),
                 up = view.turned({0, 0, block.least.z - block.greatest.z});
    art.noLine();
    drawFace(art, postColour, {back, back + up, corner + up, corner});
    const Colour shaded = stage::mix(postColour, palette::ink, 0.16);  // turned from the light
    drawFace(art, shaded, {corner, corner + up, right + up, right});
    art.line(tloustkaCary, 0);
    for (const Point3& edge : {back, corner, right}) drawLine(art, {edge, edge + up});
    if (block.greatest.z == 0) drawLine(art, {back, corner, right});
}

void Picture::drawTop(Drawing& art, const Block& block) const {
    const double z = block.least.z;
    art.line(tloustkaCary, 0);
    drawFace(art, postTopColour,
             {view.turned({block.least.x, block.least.y, z}),
              view.turned({block.greatest.x, block.least.y, z}),
              view.turned({block.greatest.x, block.greatest.y, z}),
              view.turned({block.least.x, block.greatest.y, z})});
}

void Picture::drawPosts() {
    for (stage::Item* layer : {&MCtyckaL, &MCtyckaR, &MCtyckaR2}) layer->pen.clear();
    constexpr double innerX = vyska / 2 - postWidth;  // the x of the side towards the rails
    drawBlock(MCtyckaL.pen, {{-vyska / 2, -tloustkaDeska, -postHeight}, {-innerX, 0, 0}});

    const Block rightPost{{innerX, -tloustkaDeska, -postHeight}, {vyska / 2, 0, 0}};
    const double turn = stage::radians(-view.otoceniZ);
    if (model.KUZEL) {
        const bool isBehindCone = pi / 2 - turn < spicatost;
        drawBlock((isBehindCone ? MCtyckaR2 : MCtyckaR).pen, rightPost);
    } else if (turn > model.uhelOdklon) {
        // The cylinder covers its foot, but not what stands out above the rails.
        Block foot = rightPost, head = rightPost;
        foot.least.z = head.greatest.z = -vyskaDeska1 - tloustkaDeska * std::tan(model.uhelSklon);
        foot.least.z -= 1;  // they overlap, so that nothing shines through between them
        drawSides(MCtyckaR2.pen, foot);
        drawBlock(MCtyckaR.pen, head);
    } else {
        drawBlock(MCtyckaL.pen, rightPost);
    }
}

// On the floor, to the right of each foot, softer towards their edge.
void Picture::drawPostShadows() {
    Drawing& art = MCzeme.pen;
    art.clear();
    if (!viditelnost) return;
    const auto shadeFoot = [&](const std::vector<Point>& foot) {
        for (const double offset : {2.5, 5.0, 7.5, 10.0}) {
            std::vector<Point> corners;
            for (const Point p : foot) corners.push_back(p + Point{offset, offset / 4});
            art.fill(palette::ink, 0.09).polygon(corners).endFill();
        }
    };
    const auto shadePost = [&](double x, double y, double width) {  // from the post's least corner
        shadeFoot({view.image({x, y, 0}), view.image({x + width, y, 0}),
                   view.image({x + width, y + tloustkaDeska, 0}),
                   view.image({x, y + tloustkaDeska, 0})});
    };
    shadePost(-vyska / 2, -tloustkaDeska, postWidth);
    shadePost(vyska / 2 - postWidth, -tloustkaDeska, postWidth);
    shadePost(-postWidth, -model.DRAHAx - tloustkaDeska, 2 * postWidth);
    for (const Rail& r : {rail(0, model.uhelOdklon), rail(-tloustkaDeska, -model.uhelOdklon)}) {
        shadeFoot(flat({r.bottom[0], r.bottom[1], r.bottom[2], r.bottom[3]}));
    }
}

// --- The bodies

void Picture::drawBody() {
    for (stage::Item* layer : {&MCkuzel, &MCkuzelF, &MCvalec, &shadow}) layer->pen.clear();
    if (viditelnost) drawShadow();
    model.KUZEL ? nakresliDvojKuzel() : nakresliValec();
    drawMiddle();
}

// Light falls from straight above: the nearer the floor, the closer the body is to its shadow.
void Picture::drawShadow() {
    const double y = model.position(), end = vyska / 2;
    for (double size = 1.06; size > 0.8; size -= 0.06) {
        const double x = end * size, r = polomer * size;
        shadow.pen.fill(palette::ink, 0.08);
        if (model.KUZEL) {
            view.face(shadow.pen, {{-x, y, 0}, {0, y - r, 0}, {x, y, 0}, {0, y + r, 0}});
        } else {
            view.face(shadow.pen, {{-x, y - r, 0}, {x, y - r, 0}, {x, y + r, 0}, {-x, y + r, 0}});
        }
        shadow.pen.endFill();
    }
}

Picture::Point3 Picture::onAxis(double x) const {
    return view.turned({x, model.position(), model.middleZ()});
}

Picture::Point3 Picture::onCircle(double x, double angle) const {
    return onAxis(x) + view.turned({0, polomer * std::cos(angle), -polomer * std::sin(angle)});
}

std::vector<Picture::Point3> Picture::arcPoints(double x, Arc arc) const {
    std::vector<Point3> points;
    for (double t = arc.from; t < arc.to(); t += stupen) points.push_back(onCircle(x, t));
    points.push_back(onCircle(x, arc.to()));
    return points;
}

// Where a surface around the axis faces the viewer. `lean`: how far it leans towards the viewer's
// end of the axis, as a tangent; 0 for a cylinder.
Picture::Arc Picture::facing(double lean) const {
    // Its normal points away from the viewer by y cos t - z sin t - lean x.
    const double x = view.turned({1, 0, 0}).z, y = view.turned({0, 1, 0}).z,
                 z = view.turned({0, 0, 1}).z;
    const double limit = std::acos(std::clamp(lean * x / std::hypot(y, z), -1.0, 1.0));
    return {limit - std::atan2(z, y), 2 * (pi - limit)};
}

// What two arcs have in common.
std::vector<Picture::Arc> Picture::overlap(Arc a, Arc b) {
    constexpr double fullTurn = 2 * pi;
    const double offset =
        b.from - a.from - fullTurn * std::floor((b.from - a.from) / fullTurn);  // of b behind a
    std::vector<Arc> parts;
    for (const double from : {offset, offset - fullTurn}) {
        const double begin = std::max(from, 0.0), end = std::min(from + b.length, a.length);
        if (end > begin) parts.push_back({a.from + begin, end - begin});
    }
    return parts;
}

// The stripes of a surface as far as they are seen. They are a sixth of a turn wide and take turns
// in their colour.
void Picture::drawStripes(Drawing& art, double turn, Arc seen, const Colour (&colours)[2],
                          const Strip& strip) const {
    for (int i = 0; i < 6; ++i) {
        const double from = turn + (i + 1) * sixth;
        for (const Arc& part : overlap(seen, {from, sixth})) {
            art.line(tloustkaCary, colours[i % 2]).fill(colours[i % 2]);
            art.polygon(flat(strip(part))).endFill();
        }
    }
    art.noLine();
}

// The light from the upper left: the more a part of the surface is turned away, the more layers of
// shade lie on it.
void Picture::shade(Drawing& art, double lean, Arc seen, const Strip& strip) const {
    const Point3 direction = kit::dejSouradniceZpet({view.otoceniX, 0, view.otoceniZ}, toLamp);
    const double length = std::hypot(1, lean);
    const auto brightness = [&](double t) {
        return (direction.y * std::cos(t) - direction.z * std::sin(t) - lean * direction.x) /
               length;
    };
    for (const double threshold : {0.75, 0.6, 0.45, 0.3, 0.15, 0.0, -0.15, -0.3}) {
        art.fill(palette::ink, 0.055);
        Arc dark{seen.from, 0};
        for (double t = seen.from; t <= seen.to(); t += stupen) {
            if (brightness(t) < threshold) {
                dark.length = std::min(t + stupen, seen.to()) - dark.from;
                continue;
            }
            if (dark.length > 0) art.polygon(flat(strip(dark)));
            dark = {std::min(t + stupen, seen.to()), 0};
        }
        if (dark.length > 0) art.polygon(flat(strip(dark)));
        art.endFill();
    }
}

void Picture::nakresliDvojKuzel() {
    const double turn = model.uhelKUZEL(), lean = std::tan(spicatost);
    const Point3 L = onAxis(-vyska / 2), R = onAxis(vyska / 2);
    if (!viditelnost) return drawWires(MCkuzel.pen, turn, {0}, L, R);

    const auto fan = [this](Point3 tip) {
        return [this, tip](Arc arc) {
            std::vector<Point3> points = arcPoints(0, arc);
            points.push_back(tip);
            return points;
        };
    };
    const Arc rear = facing(-lean), front = facing(lean);
    drawStripes(MCkuzel.pen, turn, rear, {white, red}, fan(R));
    shade(MCkuzel.pen, -lean, rear, fan(R));

    // The near half lies before the front rail while its tip is on the viewer's side of it.
    const Point toTip = flat(L - onAxis(0)) - Point{0, polomer};
    double angle = std::atan2(toTip.y, toTip.x);
    if (angle < 0) angle += 2 * pi;
    Drawing& art = (angle < uhelHrany ? MCkuzelF : MCkuzel).pen;
    drawStripes(art, turn, front, {red, white}, fan(L));
    shade(art, lean, front, fan(L));
}

void Picture::nakresliValec() {
    const double turn = model.uhelVALEC(), end = vyska / 2;
    const Point3 L = onAxis(-end), R = onAxis(end);
    Drawing& art = MCvalec.pen;
    if (!viditelnost) return drawWires(art, turn, {-end, end}, L, R);

    const auto band = [&](Arc arc) {
        std::vector<Point3> points = arcPoints(-end, arc);
        const std::vector<Point3> others = arcPoints(end, arc);
        points.insert(points.end(), others.rbegin(), others.rend());
        return points;
    };
    const auto slice = [&](Arc arc) {
        std::vector<Point3> points = arcPoints(-end, arc);
        points.push_back(L);
        return points;
    };
    const Arc seen = facing(0);
    drawStripes(art, turn, seen, {blue, white}, band);
    shade(art, 0, seen, band);
    // The end's slices meet stripes of the other colour.
    drawStripes(art, turn, {0, 2 * pi}, {white, blue}, slice);
}

// The body's edges: circles around it, and the lines from end to end that part its stripes.
void Picture::drawWires(Drawing& art, double turn, const std::vector<double>& circles, Point3 L,
                        Point3 R) const {
    art.line(tloustkaCary, wireColour);
    for (const double x : circles) drawLine(art, arcPoints(x, {0, 2 * pi}));
    for (int i = 0; i < 6; ++i) {
        std::vector<Point3> edge{L};
        for (const double x : circles) edge.push_back(onCircle(x, turn + i * sixth));
        edge.push_back(R);
        drawLine(art, edge);
    }
    art.noLine();
}

// --- The body's middle, which the view of wire shows with its way

void Picture::vymazatStopy() { trail.clear(); }

void Picture::drawMiddle() {
    stage::Item& sign = model.KUZEL ? MCtezisteKuzel : MCtezisteValec;
    const Point3 middle{0, model.position(), model.middleZ()};
    sign.moveTo(view.onScene(middle));
    for (stage::Item* each : {&MCtezisteKuzel, &MCtezisteValec})
        each->visible = !viditelnost && each == &sign;

    MCtezisteK.pen.clear();
    MCtezisteV.pen.clear();
    if (viditelnost) return;
    // The middle moves in a straight line: the ends of its way are enough.
    if (trail.empty()) {
        trail = {middle, middle};
        trailStart = middle;
    }
    if (middle.y < trail[0].y) trail[0] = middle;
    if (middle.y > trail[1].y) trail[1] = middle;
    Drawing& art = (model.KUZEL ? MCtezisteK : MCtezisteV).pen;
    art.line(1, model.KUZEL ? red : blue);
    drawLine(art, {view.turned(trail[0]), view.turned(trail[1])});
    // A level line from where that way begins, so that one sees the middle sink.
    for (const Point3& end : trail) {
        kit::dashed(art, view.image(trailStart), view.image({end.x, end.y, trailStart.z}),
                    {.width = 1.5, .colour = palette::softInk, .alpha = 0.7},
                    {.dash = 5, .gap = 4});
    }
}

}  // namespace mech_teziste
