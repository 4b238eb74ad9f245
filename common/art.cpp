#include "common/art.h"

#include <algorithm>
#include <string>

#include "stage/text.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

Tone tone(Colour material) {
    return {material, mix(material, palette::ink, 0.2), mix(material, palette::ink, 0.6),
            mix(material, 0xFFFFFF, 0.55)};
}

void shadow(Drawing& art, Point foot, double width, double deepest) {
    const double depth = std::min(deepest, width / 3);  // a thin leg has a thin shadow
    const double half = 0.55 * width + depth / 2, x = foot.x + 0.02 * width + depth / 6;
    // Only what lies before the foot is drawn: most of the farther half would be on the wall.
    art.noLine().fill(
        Gradient{.kind = Gradient::radial,
                 .stops = {{0, palette::ink, 0.5}, {0.7, palette::ink, 0.32}, {1, palette::ink, 0}},
                 .box = {x - half, foot.y - 0.5 * depth, 2 * half, 1.5 * depth}});
    art.rect(x - half, foot.y, 2 * half, depth).endFill();
}

void ball(Drawing& art, double x, double y, double radius, Colour colour) {
    const Tone t = tone(colour);
    Gradient light{.kind = Gradient::radial,
                   .box = {x - radius, y - radius, 2 * radius, 2 * radius},
                   .turn = -130,
                   .focus = 0.45};
    light.stops = {{0, t.shine}, {0.45, t.lit}, {1, t.shaded}};
    art.line(std::min(edge, radius / 8), t.edge)
        .fill(light)
        .circle(x, y, radius)
        .endFill()
        .noLine();
}

void sign(Drawing& art, Point middle, double half, bool isPlus, const stage::LineStyle& style) {
    art.line(style).moveTo(middle.x - half, middle.y).lineTo(middle.x + half, middle.y);
    if (isPlus) art.moveTo(middle.x, middle.y - half).lineTo(middle.x, middle.y + half);
    art.noLine();
}

void card(Drawing& art, const Rect& r, double corner) {
    art.line(1, palette::rule)
        .fill(palette::card, 0.95)
        .roundRect(r.x, r.y, r.width, r.height, corner)
        .endFill()
        .noLine();
}

void solidCard(Drawing& art, const Rect& r, double corner) {
    art.fill(palette::card).roundRect(r.x, r.y, r.width, r.height, corner).endFill();
    card(art, r, corner);
}

void plate(Drawing& art, const Rect& r, double radius, Colour material) {
    const Tone t = tone(material);
    Gradient light{.stops = {{0, mix(t.lit, t.shine, 0.5)}, {0.25, t.lit}, {1, t.shaded}},
                   .box = r,
                   .turn = 90};
    art.line(edge, t.edge)
        .fill(light)
        .roundRect(r.x, r.y, r.width, r.height, radius)
        .endFill()
        .noLine();
}

void box(Drawing& art, const Rect& front, Point depth, Colour material) {
    const Tone t = tone(material);
    const Point a{front.x, front.y}, b{front.right(), front.y}, c{front.right(), front.bottom()};
    art.line(edge, t.edge)
        .fill(mix(t.lit, 0xFFFFFF, 0.35))
        .polygon({a, b, b + depth, a + depth})
        .endFill()
        .fill(t.shaded)
        .polygon({b, c, c + depth, b + depth})
        .endFill()
        .fill(Gradient{
            .stops = {{0, t.lit}, {1, mix(t.lit, t.shaded, 0.6)}}, .box = front, .turn = 90})
        .rect(front.x, front.y, front.width, front.height)
        .endFill()
        .noLine();
}

void rope(Drawing& art, Point from, Point to, double width) {
    art.line(width, 0x6B5B45).moveTo(from).lineTo(to);
    art.line(width * 0.4, 0xB9A583).moveTo(from).lineTo(to).noLine();
}

void pulley(Drawing& art, double x, double y, double radius) {
    const Tone rim = tone(palette::steel), disc = tone(mix(palette::steel, 0xFFFFFF, 0.35));
    art.line(edge, rim.edge).fill(rim.shaded).circle(x, y, radius).endFill();
    art.line(thin, rim.edge, 0.5).fill(disc.lit).circle(x, y, radius * 0.84).endFill().noLine();
    for (int i = 0; i < 5; ++i) {  // holes that show how it turns
        const Point hole = Point{x, y} + stage::polar(radius * 0.5, stage::radians(72 * i - 90));
        art.fill(rim.shaded).circle(hole, radius * 0.17).endFill();
    }
    ball(art, x, y, std::max(radius * 0.16, 2.0), palette::brass);
}

void weight(Drawing& art, double x, double y, double size, Colour material) {
    const double hook = size * 0.28, neck = size * 0.18, height = size * 1.05;
    art.line(std::max(size * 0.07, 1.5), tone(palette::steel).edge)
        .arc(x, y + hook / 2, hook / 2, -200, 90)
        .noLine();
    const Tone t = tone(material);
    Gradient round{.stops = {{0, t.shaded}, {0.28, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                   .box = {x - size / 2, y, size, height}};
    art.line(edge, t.edge)
        .fill(round)
        .roundRect(x - neck / 2, y + hook, neck, size * 0.2, 1)
        .endFill();
    art.fill(round)
        .roundRect(x - size / 2, y + hook + size * 0.14, size, height, size * 0.12)
        .endFill()
        .noLine();
}

void spring(Drawing& art, double length, double width, int turns, double wire) {
    const double end = std::min(width * 0.7, length / 6), step = (length - 2 * end) / turns;
    const Tone t = tone(palette::steel);
    // Pressed together it still shows its turns: the wire gets thinner, its far halves paler.
    const double thick = std::min(wire, step * 0.55), open = std::clamp(step / wire / 4, 0.0, 1.0);
    for (const bool near : {false, true}) {  // the far halves of the turns lie behind the near ones
        art.line(thick, near ? t.edge : mix(t.lit, mix(t.edge, t.lit, 0.5), open));
        for (int i = 0; i < turns; ++i) {
            const double y = end + i * step, middle = y + step / 2;
            if (near)
                art.moveTo(-width / 2, y)
                    .cubicTo(-width / 2, y + step * 0.3, width / 2, middle - step * 0.3, width / 2,
                             middle);
            else
                art.moveTo(width / 2, middle)
                    .cubicTo(width / 2, middle + step * 0.3, -width / 2, y + step * 0.7, -width / 2,
                             y + step);
        }
    }
    art.line(wire, t.edge).moveTo(0, 0).lineTo(0, end * 0.6).lineTo(-width / 2, end);
    art.moveTo(-width / 2, length - end).lineTo(0, length - end * 0.6).lineTo(0, length).noLine();
}

void ruler(Drawing& art, double length, double height, double step, int parts, double longest) {
    plate(art, {0, 0, length, height}, 2, mix(palette::wood, 0xFFFFFF, 0.35));
    art.line(thin, palette::ink);
    const int marks = int(length / step * parts + 1e-6);
    for (int i = 0; i <= marks; ++i) {
        const double x = i * step / parts;
        const double part = i % parts == 0 ? longest : 2 * i % parts == 0 ? 0.36 : 0.24;
        art.moveTo(x, 0).lineTo(x, height * part);
    }
    art.noLine();
}

void standingRuler(Drawing& art, double length, double width, double centimetre, bool upward) {
    const double way = upward ? -1 : 1;
    Drawing lying;
    ruler(lying, length, width, 5 * centimetre, 5, 0.4);  // its marks end before the numbers
    art.add(lying, {0, way, way, 0, 0, 0});
    for (int i = 5; i * centimetre < length; i += 5) {
        const std::string number = std::to_string(i);
        const stage::TextFormat format{.size = width * 0.36, .colour = palette::ink};
        const double space = width * 0.5 + (upward ? stage::measure(number, format).width : 0);
        art.add(stage::outlines(number, format),
                stage::at(way * space, way * i * centimetre - width * 0.2));
    }
}

void wheel(Drawing& art, double x, double y, double radius, int spokes, double tyre) {
    const Tone t = tone(palette::steel);
    art.line(thin, t.edge, 0.8);
    art.rays({x, y}, 0, radius - tyre, spokes);
    art.line(tyre, palette::rubber).circle(x, y, radius - tyre / 2);
    art.line(tyre * 0.3, t.lit).circle(x, y, radius - tyre * 1.1).noLine();
    ball(art, x, y, std::max(radius * 0.09, 2.0), palette::steel);
}

void tree(Drawing& art, double x, double ground, double height, int kind) {
    const Colour greens[] = {0x6FAE57, 0x4F9A5B, 0x8BB84F};
    const Tone leaves = tone(greens[kind % 3]), wood = tone(0x9A6B43);
    const double h = height;
    shadow(art, {x, ground}, h * 0.4, h * 0.05);
    art.line(edge, wood.edge)
        .fill(wood.lit)
        .polygon({{x - h * 0.045, ground},
                  {x - h * 0.025, ground - h * 0.5},
                  {x + h * 0.025, ground - h * 0.5},
                  {x + h * 0.045, ground}})
        .endFill();
    if (kind % 3 == 1) {  // a fir
        for (int i = 0; i < 3; ++i) {
            const double top = ground - h + i * h * 0.2, half = h * (0.15 + 0.065 * i);
            art.line(edge, leaves.edge)
                .fill(leaves.lit)
                .polygon({{x, top}, {x + half, top + h * 0.36}, {x - half, top + h * 0.36}})
                .endFill();
            art.noLine()
                .fill(leaves.shaded, 0.7)
                .polygon({{x, top + 2},
                          {x + half - 2, top + h * 0.36 - 1},
                          {x + half * 0.1, top + h * 0.36 - 1}})
                .endFill();
        }
        return;
    }
    const double r = h * 0.2, y = ground - h * 0.66;
    const Point crown[] = {{-0.8, 0.35}, {0.85, 0.3}, {-0.45, -0.45}, {0.5, -0.5}, {0, 0.2}};
    const Gradient light{
        .kind = Gradient::radial,
        .stops = {{0, mix(leaves.lit, leaves.shine, 0.4)}, {0.5, leaves.lit}, {1, leaves.shaded}},
        .box = {x - 1.9 * r, y - 1.6 * r, 3.8 * r, 3 * r},
        .turn = -110,
        .focus = 0.45};
    art.noLine();
    for (const Point c : crown)  // the outlines of all lie behind the leaves of all
        art.fill(leaves.edge).circle(x + c.x * r, y + c.y * r, r + edge).endFill();
    for (const Point c : crown) art.fill(light).circle(x + c.x * r, y + c.y * r, r).endFill();
}

void cloud(Drawing& art, double x, double y, double width) {
    const double r = width / 5;
    art.noLine();
    const struct {
        double x, y, r;
    } puffs[] = {{-1.5, 0, 0.8}, {-0.5, -0.5, 1.1}, {0.7, -0.35, 0.95}, {1.6, 0.05, 0.7}};
    for (const double drop : {0.16, 0.0}) {  // its shaded underside, then the cloud itself
        const Colour colour = drop > 0 ? 0xC9D9E6 : 0xFFFFFF;
        for (const auto& puff : puffs)
            art.fill(colour).circle(x + puff.x * r, y + (puff.y + drop) * r, puff.r * r).endFill();
        art.fill(colour)
            .roundRect(x - 2.2 * r, y + (drop - 0.1) * r, 4.4 * r, 0.9 * r, 0.45 * r)
            .endFill();
    }
}

void tiltedCloud(Drawing& art, double width) {
    const double part = width / 96;
    const struct {
        double x, y, r;
    } puffs[] = {{-32, 3, 16}, {-13, -8, 21}, {12, -7, 19}, {33, 3, 15}, {-12, 7, 19}, {13, 7, 18}};
    for (const double drop : {3.0, 0.0}) {  // its shaded underside, then the cloud itself
        for (const auto& puff : puffs)
            art.fill(drop > 0 ? 0xC9D9E6 : 0xFFFFFF)
                .circle(puff.x * part, (puff.y + drop) * part, puff.r * part)
                .endFill();
    }
}

void stormCloud(Drawing& art, double x, double y, double width) {
    const double r = width / 5;
    const struct {
        double x, y, r;
    } puffs[] = {{-1.6, 0.02, 0.6}, {-0.6, -0.45, 1}, {0.66, -0.32, 0.88}, {1.6, 0.02, 0.6}};
    const Gradient light{.stops = {{0, 0x8A9AAE}, {1, 0x5E6E82}},
                         .box = {x - 2.5 * r, y - 1.5 * r, 5 * r, 2.2 * r},
                         .turn = 90};
    art.noLine().fill(0x4C5A6A);  // its dark underside, then the cloud itself
    art.roundRect(x - 2.2 * r, y - 0.45 * r, 4.4 * r, 1.2 * r, 0.6 * r).endFill();
    for (const auto& puff : puffs)
        art.fill(light).circle(x + puff.x * r, y + puff.y * r, puff.r * r).endFill();
    art.fill(light).rect(x - 1.6 * r, y, 3.2 * r, 0.62 * r).endFill();
}

void house(Drawing& art, double x, double ground, double height) {
    constexpr double drawn = 45;  // px: the height of what is drawn here
    const double outline = std::min(thin, height / 60) * drawn / height;
    const Tone wall = tone(0xF1DFC0), roof = tone(0xB5503C), door = tone(palette::wood),
               pane = tone(0xFFE9A3);
    Drawing d;
    d.line(outline, roof.edge).fill(roof.shaded).rect(10, -46, 6, 12).endFill();  // the chimney
    d.line(outline, wall.edge).fill(wall.lit).rect(-22, -29, 44, 29).endFill();
    d.noLine().fill(wall.shaded, 0.6).rect(12, -28, 9.5, 27.5).endFill();
    d.line(outline, roof.edge).fill(roof.lit).polygon({{-27, -27}, {0, -45}, {27, -27}}).endFill();
    d.line(outline, door.edge).fill(door.lit).rect(3, -18, 9, 18).endFill();
    d.fill(pane.lit).rect(-16, -21, 12, 10).endFill();
    d.moveTo(-10, -21).lineTo(-10, -11).moveTo(-16, -16).lineTo(-4, -16).noLine();
    const double k = height / drawn;
    shadow(art, {x, ground}, 44 * k, 5 * k);
    art.add(d, {k, 0, 0, k, x, ground});
}

void hand(Drawing& art, double size) {
    const Tone skin = tone(palette::skin), sleeve = tone(palette::accent);
    const double s = size / 100;
    const auto shape = [&](const char* path, Colour colour, Colour outline) {
        art.line(edge, outline).fill(colour).path(path, 0, 0, s).endFill().noLine();
    };
    shape("M38 -20 L92 -26 Q98 0 92 26 L38 20 Z", sleeve.lit, sleeve.edge);  // the cuff
    shape("M-14 -20 Q-8 -34 12 -32 Q34 -30 46 -16 L46 16 Q30 30 8 28 Q-12 28 -14 14 Z", skin.lit,
          skin.edge);              // the back
    for (int i = 0; i < 4; ++i) {  // fingers, closed around the middle
        const double y = -15.5 + 10.4 * i;
        art.line(edge, skin.edge)
            .fill(i == 3 ? mix(skin.lit, skin.shaded, 0.5) : skin.lit)
            .roundRect((-21 + (i == 0 || i == 3 ? 3 : 0)) * s, (y - 5.2) * s, 29 * s, 10.4 * s,
                       5.2 * s)
            .endFill()
            .noLine();
    }
    shape("M22 -24 Q4 -38 -10 -31 Q-17 -26 -10 -21 Q2 -22 14 -12 Z", mix(skin.lit, skin.shine, 0.3),
          skin.edge);  // the thumb
}

}  // namespace kit
