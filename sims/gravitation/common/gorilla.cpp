#include "sims/gravitation/common/gorilla.h"

#include <cmath>

#include "common/art.h"
#include "stage/numbers.h"

namespace kit {

void banana(stage::Drawing& art, double x, double y, double width) {
    const stage::Gradient peel{.stops = {{0, 0xFFE97A}, {0.6, 0xFFD02E}, {1, 0xD99A12}},
                               .box = {x, y, width, width / 3},
                               .turn = 90};
    const double s = width / 30;
    art.line(0.75, 0x9A6A10)
        .fill(peel)
        .path("M0 1C6 13 22 13 29 3L30 0L26 1C21 5 10 6 4 0Z", x, y, s)
        .endFill()
        .noLine();
    art.fill(0x6B4A1A).path("M27 0.5L30 0L29.5 2.5ZM0 1L4 0L2.5 3Z", x, y, s).endFill();
}

void palm(stage::Drawing& art, double x, double groundY, double height) {
    const Tone wood = tone(0xB08C62), leaves = tone(0x5FA64E);
    const double s = height / 100;
    constexpr double top = -98, lean = 10;
    stage::Drawing tree;
    shadow(tree, {0, 0}, 34, 5);
    tree.line(edge / s, wood.edge)
        .fill(wood.lit)
        .path("M-6 0C-2-36 1-70 7-98H13C9-70 6-36 6 0Z")
        .endFill();
    tree.line(thin / s, wood.edge, 0.6);
    for (double y = -10; y > top + 8; y -= 11) {
        const double middle = lean * y * y / (top * top);
        tree.moveTo(middle - 4, y).curveTo(middle, y + 3, middle + 4, y);
    }
    const auto grow = [&tree](const stage::Drawing& part, double degrees, double side) {
        const double cosine = std::cos(stage::radians(degrees)),
                     sine = std::sin(stage::radians(degrees));
        tree.add(part, {side * cosine, sine, -side * sine, cosine, lean, top});
    };
    // Leaves to both sides, those behind in the shade.
    for (const bool behind : {true, false}) {
        stage::Drawing leaf;
        leaf.line(edge / s, leaves.edge)
            .fill(behind ? leaves.shaded : leaves.lit)
            .path("M0 0C14-15 38-17 56 9L48 4L46 11L40 1L36 8L31-2L26 6L21-3L15 4L11-1Z")
            .endFill();
        leaf.line(thin / s, leaves.edge, 0.6).moveTo(0, 0).curveTo(24, -15, 50, 4).noLine();
        for (const double side : {1.0, -1.0})
            for (const double turn : {behind ? -60.0 : -28.0, behind ? 29.0 : 3.0})
                grow(leaf, turn - 2 * side, side);
    }
    stage::Drawing fruit;
    banana(fruit, 2, -2, 16);
    for (const double turn : {64.0, 84.0, 104.0}) grow(fruit, turn, 1);
    art.add(tree, {s, 0, 0, s, x, groundY});
}

Gorilla::Gorilla() : Film(36, {}, false) {
    constexpr stage::Colour fur = 0x4A4038, shade = 0x332B25, skin = 0x9A8676;
    body.art.line(1, shade)
        .fill(fur)
        .path("M-17-4C-19 14-16 24-12 33H-3L-1 24H1L3 33H12C16 24 19 14 17-4C12-14-12-14-17-4Z")
        .endFill()
        .noLine();
    body.art.fill(skin, 0.55).path("M-9 0C-10 9-7 15 0 16C7 15 10 9 9 0C5-4-5-4-9 0Z").endFill();
    body.art.fill(shade).roundRect(-14, 30, 12, 5, 2.5).roundRect(2, 30, 12, 5, 2.5).endFill();
    body.art.fill(skin);
    for (const double toe : {-12.2, -9.2, -6.2, 6.2, 9.2, 12.2}) body.art.circle(toe, 33.6, 1.3);
    body.art.endFill();

    head.y = -19;
    stage::Drawing& h = head.art;
    h.line(1, shade).fill(skin).circle(-12, -2, 2.6).circle(12, -2, 2.6).endFill();
    h.fill(fur)
        .path("M-12 2C-13-12-7-16 0-16C7-16 13-12 12 2C10 10-10 10-12 2Z")
        .endFill()
        .noLine();
    // The face, with a brow over the eyes and a broad muzzle.
    h.fill(skin).path("M-8.5-4C-9-10-2-10 0-7.5C2-10 9-10 8.5-4C10 6 5 9 0 9C-5 9-10 6-8.5-4Z");
    h.endFill().fill(stage::mix(skin, 0xFFFFFF, 0.22)).ellipse(0, 3.8, 7, 4.6).endFill();
    h.fill(0x1B1612).circle(-3.6, -3.6, 1.6).circle(3.6, -3.6, 1.6).endFill();
    h.fill(0xFFFFFF).circle(-4.1, -4.1, 0.5).circle(3.1, -4.1, 0.5).endFill();
    h.fill(0x1B1612).ellipse(-1.6, 1.4, 1, 0.7).ellipse(1.6, 1.4, 1, 0.7).endFill();
    h.line(1.4, shade).moveTo(-7, -5.6).curveTo(-3.8, -8, -0.8, -5.8);
    h.moveTo(7, -5.6).curveTo(3.8, -8, 0.8, -5.8);
    h.line(1, 0x1B1612).moveTo(-4, 4.6).curveTo(0, 7.4, 4, 4.6).noLine();

    for (Item* arm : {&leftArm, &rightArm}) {
        const double inward = arm == &leftArm ? 1 : -1;  // where the thumb is
        arm->moveTo(-15 * inward, -5);
        arm->art.line({.width = 9.5, .colour = shade})
            .moveTo(0, 0)
            .lineTo(0, 25)
            .line({.width = 8, .colour = fur})
            .moveTo(0, 0)
            .lineTo(0, 25)
            .noLine();
        arm->art.fill(skin).circle(0, 27, 4.2).endFill().line(2.2, skin);
        for (const double fingerX : {-2.8, 0.0, 2.8})
            arm->art.moveTo(fingerX, 28).lineTo(fingerX * 1.15, 31.4 - std::abs(fingerX) * 0.25);
        arm->art.moveTo(2 * inward, 26).lineTo(4.8 * inward, 28.4).noLine();
    }
    rule(36, [this] { goTo(1); });
    pose([this](int frame) {
        // The arms go up, wave twice and come down.
        const double t = (frame - 1) / 35.0, raised = std::min({t * 6, 1.0, (1 - t) * 6}),
                     wave = 12 * std::sin(t * 8 * stage::pi) * raised;
        leftArm.rotation = 12 + 148 * raised + wave;
        rightArm.rotation = -12 - 148 * raised - wave;
        head.rotation = wave / 2;
    });
}

bool isCaught(const stage::Item& b, const stage::Item& g) {
    return b.x + 0.9 * b.width() > g.x - g.width() / 2 && b.y + b.height() > g.y - g.height() / 2 &&
           b.x < g.x + 0.9 * g.width() / 2 && b.y < g.y + 0.9 * g.height() / 2;
}

}  // namespace kit
