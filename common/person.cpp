#include "common/person.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

// In heights of a person, counted upward from the soles.
constexpr double hips = 0.48, shoulders = 0.785, collar = 0.81, armLength = 0.35;

void limb(Drawing& art, const std::vector<Point>& joints, double width, Colour colour) {
    const double outline = std::min(width / 8, 1.0);
    art.line(width, tone(colour).edge).polyline(joints);
    art.line(width - 2 * outline, colour).polyline(joints).noLine();
}

// Two equal bones from the shoulder to the hand; the elbow hangs.
Point elbow(Point shoulder, Point hand, double bone, double side) {
    const Point way = hand - shoulder, middle = shoulder + way * 0.5;
    const double half = distance(shoulder, hand) / 2;
    const double out = std::sqrt(std::max(bone * bone - half * half, 0.0));
    if (half == 0) return {shoulder.x, shoulder.y + bone};
    const Point across{-way.y / (2 * half), way.x / (2 * half)};
    const bool down = std::abs(across.y) > 0.2 ? across.y > 0 : across.x * side > 0;
    return middle + across * (down ? out : -out);
}

// `side`: where the arm's elbow points when it could go either way.
void arm(Drawing& art, const Person& p, Point shoulder, std::optional<Point> place, double side) {
    const double h = p.height, length = armLength * h, width = 0.062 * h;
    Point hand = place.value_or(Point{shoulder.x + side * 0.03 * h, shoulder.y + 0.985 * length});
    const double far = distance(shoulder, hand);
    if (far > length) hand = shoulder + (hand - shoulder) * (length / far);
    const Point bend = elbow(shoulder, hand, length / 2, side);
    const double fore = std::max(distance(bend, hand), 1e-6);
    const Point cuff = bend + (hand - bend) * (std::max(fore - 0.03 * h, 0.0) / fore);
    fist(art, hand, 0.07 * h, p.looks);
    limb(art, {shoulder, bend, cuff}, width, p.shirt);
}

void shoe(Drawing& art, Point heel, double length, Colour colour) {
    art.fill(colour)
        .roundRect(heel.x, heel.y - length * 0.42, length, length * 0.42, length * 0.2)
        .endFill();
}

}  // namespace

void head(Drawing& art, Point neck, double size, Faces faces, const Looks& looks) {
    const double r = size * 0.43, y = neck.y - size + r, outline = std::min(thin, size / 30);
    const double x = neck.x + (faces == Faces::right ? size * 0.05 : 0);
    const auto at = [&](double dx, double dy) { return Point{x + dx * r, y + dy * r}; };
    // Each part is a fill of its own: where two overlap within one, there would be a hole.
    if (looks.longHair && faces == Faces::viewer) {  // behind the neck
        art.noLine().fill(looks.hair);
        art.path("M-1.03-.5C-1.15.1-1.4 1.5-.8 1.5H.8C1.4 1.5 1.15.1 1.03-.5Z", x, y, r).endFill();
    }
    art.line(outline, looks.skinEdge).fill(tone(looks.skin).shaded);
    art.roundRect(neck.x - 0.15 * size, y + 0.5 * r, 0.26 * size,
                  neck.y - y - 0.5 * r + size * 0.04, size * 0.06);
    art.endFill().fill(looks.skin);
    if (faces == Faces::right) {
        const Point nose = at(0.94, 0.12);
        art.circle(nose, r * 0.18).endFill().fill(looks.skin);
    }
    art.circle(x, y, r).endFill();
    art.noLine().fill(looks.hair);
    if (faces == Faces::viewer) {
        art.path("M-1.06 0C-1.3-1.55 1.3-1.55 1.06 0C.85-.62.3-.72-.2-.62C-.6-.55-.9-.45-1.06 0Z",
                 x, y, r);
    } else if (looks.longHair) {  // over ear and neck
        art.path(
            "M-1.06 0C-1.4-1.5.45-1.7.85-.55C.4-.62 0-.62-.2-.36C-.42 0-.2.4-.38.9"
            "C-.5 1.3-.5 1.6-.8 1.6C-1.2 1.6-1.25 1.4-1.15 1C-1.05.6-1.02.3-1.06 0Z",
            x, y, r);
    } else {
        art.path(
            "M-1 .5C-1.55-1.5.45-1.7.85-.55C.4-.62 0-.6-.2-.4C-.25-.1-.35.1-.5.1C-.6.4-.8.6-1 .5Z",
            x, y, r);
    }
    art.endFill().fill(palette::ink);
    for (const double side : {-0.36, 0.36}) {
        const Point eye = at(faces == Faces::right ? 0.5 : side, -0.02);
        art.circle(eye, r * 0.12);
        if (faces == Faces::right) break;
    }
    art.endFill();
    const Point from = at(faces == Faces::right ? 0.35 : -0.36, 0.45),
                to = at(faces == Faces::right ? 0.78 : 0.36, 0.42),
                low = at(faces == Faces::right ? 0.6 : 0, 0.75);
    art.line(r * 0.13, looks.mouth).moveTo(from).curveTo(low, to).noLine();
}

void fist(Drawing& art, Point p, double size, const Looks& looks) {
    const double r = size / 2;
    art.line(std::min(thin, size / 8), looks.skinEdge).fill(looks.skin);
    art.roundRect(p.x - r, p.y - r, size, size, r * 0.75).endFill();
    if (size >= 8) {  // fingers
        for (const double part : {-0.4, 0.0, 0.4})
            art.moveTo(p.x + part * r, p.y + r * 0.1).lineTo(p.x + part * r, p.y + r * 0.95);
    }
    art.noLine();
}

void person(Drawing& art, const Person& p) {
    const double h = p.height;
    const bool aside = p.faces == Faces::right;
    const double half = (aside ? 0.075 : 0.105) * h;  // of the shoulders' width
    const Point neck{0, -collar * h};
    const Point farShoulder{aside ? 0.01 * h : half * 0.9, -(shoulders - 0.03) * h},
        nearShoulder{aside ? -0.01 * h : -half * 0.9, -(shoulders - 0.03) * h};

    if (aside) arm(art, p, farShoulder, p.left, 1);
    for (const double side : {1.0, -1.0}) {
        const double foot = side * p.stride * h / 2;
        const Point hip{side * (aside ? 0.012 : 0.05) * h, -hips * h};
        shoe(art, {foot - (aside ? 0.035 : 0.045) * h, 0}, (aside ? 0.12 : 0.09) * h, 0x33291F);
        limb(art,
             {hip, {(hip.x + foot) / 2 + (aside ? 0.01 * h : 0), -0.25 * h}, {foot, -0.055 * h}},
             0.085 * h, p.trousers);
    }

    const Tone cloth = tone(p.shirt);
    const double top = -shoulders * h, bottom = -(hips - 0.035) * h, round = 0.05 * h;
    art.line(std::min(edge, h / 120), cloth.edge)
        .fill(stage::Gradient{
            .stops = {{0, cloth.lit}, {1, stage::mix(cloth.lit, cloth.shaded, 0.6)}},
            .box = {-half, top, 2 * half, bottom - top}});
    art.moveTo(-half + round, top - 0.01 * h)
        .curveTo(0, neck.y + 0.02 * h, half - round, top - 0.01 * h)
        .curveTo(half, top, half, top + round * 1.6)
        .lineTo(half * 0.84, bottom)
        .lineTo(-half * 0.84, bottom)
        .lineTo(-half, top + round * 1.6)
        .curveTo(-half, top, -half + round, top - 0.01 * h)
        .endFill()
        .noLine();
    head(art, neck, (1 - collar) * h, p.faces, p.looks);
    if (!aside) arm(art, p, farShoulder, p.left, 1);
    arm(art, p, nearShoulder, p.right, -1);
}

void pointingHand(Drawing& art, double height) {
    constexpr double drawn = 64;  // px: the height of these outlines
    const double k = height / drawn;
    const Tone skin = tone(stage::palette::skin);
    const Tone cuff = tone(stage::palette::accent);
    art.line(edge, cuff.edge).fill(cuff.lit);
    art.path("M-5 52H25V61Q25 64 22 64H-2Q-5 64-5 61Z", 0, 0, k).endFill();
    art.line(edge, skin.edge).fill(skin.lit);
    art.path(
           "M-5 5Q-5 0 0 0Q5 0 5 5V24Q7 20 11 21Q14 22 14 25Q16 22 20 23.5Q23 25 23 28Q28 26 29 32"
           "V42Q29 50 25 54H-3Q-6 50-9 44L-17 34Q-18 29-13 30Q-9 32-5 38Z",
           0, 0, k)
        .endFill();
    art.line(thin, skin.edge);
    for (const double x : {5.0, 14.0, 23.0}) {  // between the bent fingers
        art.moveTo(x * k, 26 * k);
        art.lineTo(x * k, 35 * k);
    }
    art.noLine();
}

}  // namespace kit
