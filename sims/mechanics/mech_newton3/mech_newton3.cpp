// Two spring balances hooked to each other: whoever pulls, both show the same force.
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/spring.h"
#include "common/store.h"
#include "stage/module.h"
#include "stage/text.h"

namespace mech_newton3 {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr stage::Rect rect{20, 20, 600, 360};  // where a handle can be dragged
// px between the balances' origins: at 0 N, and at 10 N, where one tows the other.
constexpr double minVzdalenost = 308, maxVzdalenost = 508;
constexpr double handleX = 142;  // px: the left handle at the start

// Each balance is a glass tube that its hand draws off a scale; the two scales are hooked together.
// A red mark on the glass reads the force, and a spring between the tube's end and the scale holds
// it. Px, from the middle between the balances outwards, with both tubes pushed in:
constexpr double originX = minVzdalenost / 2;   // a balance's origin
constexpr double mouthX = 16;                   // the tube's open end
constexpr double zeroX = 29;                    // the scale's zero, and the mark
constexpr double newton = 10;                   // from mark to mark
constexpr double scaleEnd = 138;                // where the spring is fastened
constexpr double capStart = 151, capEnd = 170;  // behind the spring
constexpr double fistX = 190;                   // around the ring
constexpr double tubeWidth = 88;
constexpr double armLength = 700;  // from the fist to beyond the picture

// We look down on a table: boards all over the ground.
void drawTable(Drawing& art) {
    constexpr double boardWidth = 80;
    const stage::Colour wood = stage::mix(palette::wood, 0xFFFFFF, 0.3);
    const stage::Colour joint = stage::mix(palette::wood, palette::ink, 0.4);
    art.fill(wood).rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    for (int i = -10; i < 15; ++i) {
        const double y = boardWidth * i;
        art.fill(i % 2 ? 0xFFFFFF : palette::wood, 0.12);
        art.rect(-kit::beyond, y, 2 * kit::beyond, boardWidth).endFill();
        art.line(kit::thin, palette::wood, 0.55);  // the grain
        for (int k = -4; k < 6; ++k) {
            const double x = 320 * k + 130 * (i * 7 % 5), wave = i % 2 ? 5 : -5;
            art.moveTo(x, y + 22).curveTo(x + 110, y + 22 + wave, x + 230, y + 20);
            art.moveTo(x + 90, y + 57).curveTo(x + 170, y + 57 - wave, x + 270, y + 60);
        }
        art.line(kit::thin, joint).moveTo(-kit::beyond, y).lineTo(kit::beyond, y);
        art.line(kit::thin, 0xFFFFFF, 0.5).moveTo(-kit::beyond, y + 1).lineTo(kit::beyond, y + 1);
    }
    art.noLine();
}

// The right balance; its origin lies at (0, 0), its hook at the left.
Drawing balanceTube() {
    constexpr double half = tubeWidth / 2;
    const kit::Tone steel = kit::tone(palette::steel), glass = kit::tone(palette::glass);
    Drawing art;
    art.line(3, steel.edge).circle(capEnd + 7 - originX, 0, 8).noLine();
    const stage::Rect window{mouthX - originX, -half + 2, capStart - mouthX, tubeWidth - 4};
    art.line(kit::edge, glass.edge).fill(palette::glass, 0.12);
    art.rect(window.x, window.y, window.width, window.height).endFill().noLine();
    art.fill(0xFFFFFF, 0.8).rect(window.x + 8, window.y + 2.5, window.width - 12, 2.5).endFill();
    // At its open end only glass lies over the scale, whose numbers stay readable.
    for (const double y : {-half, half - 12})
        kit::plate(art, {mouthX - originX, y, 6, 12}, 2, palette::steel);
    kit::plate(art, {capStart - originX, -half, capEnd - capStart, tubeWidth}, 4, palette::steel);
    // The mark points at the scale's lines and leaves its numbers free.
    const double x = zeroX - originX;
    art.fill(palette::force).polygon({{x - 6, -half}, {x + 6, -half}, {x + 1, -20}, {x - 1, -20}});
    art.endFill();
    return art;
}

// The scales of both balances, hooked together in the middle.
void drawScales(Drawing& art) {
    constexpr double height = 60, from = mouthX - 3;
    const stage::TextFormat format{.size = 16, .colour = palette::ink, .bold = true};
    const kit::Tone steel = kit::tone(palette::steel);
    for (const int side : {-1, 1}) {
        const double length = scaleEnd - from;
        kit::plate(art, {side > 0 ? from : -scaleEnd, -height / 2, length, height}, 2, 0xFFF6DC);
        for (int n = 0; n <= 10; ++n) {
            const double x = side * (zeroX + n * newton);
            art.line(1, palette::ink).moveTo(x, -29).lineTo(x, n % 2 ? -19 : -11).noLine();
            if (n % 2) continue;
            const std::string number = std::to_string(n);
            const double width = stage::measure(number, format).width;
            art.add(stage::outlines(number, format),
                    stage::at(x - width / 2 - (n == 10 ? 1.5 * side : 0), -2));
        }
    }
    // Two rings; the left one's upper half lies over the right one, its lower half under it.
    const auto drawRing = [&art, &steel](double x, double from, double to) {
        for (const auto& [width, colour] : {std::pair{4.5, steel.edge}, {2.5, steel.shine}}) {
            art.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
            art.arc(x, 0, 8, from, to).noLine();
        }
    };
    drawRing(-5.5, 0, 360);
    drawRing(5.5, 0, 360);
    drawRing(-5.5, -90, 0);
}

// Under the scales: the shadow of it all, `shadow` px away, the tubes' pale inside, and the
// sleeves, which come from beyond the picture. `length` px lie between the balances' origins.
void drawGround(Drawing& art, double length, Point shadow) {
    const double offset = length / 2 - originX, cuff = fistX + offset + 85;
    const kit::Tone sleeve = kit::tone(palette::accent);
    const struct {
        double from, to, thickness;
    } parts[] = {{0, mouthX + offset, 58},  // the scale, as far as it is out
                 {mouthX + offset, capEnd + offset, tubeWidth},
                 {capEnd + offset, fistX + offset + armLength, 52}};
    art.clear();
    for (const int side : {-1, 1}) {
        for (const double edge : {5.0, 2.0, -1.0}) {  // soft at its edge
            for (const auto& part : parts) {
                art.line({.width = part.thickness + edge,
                          .colour = palette::ink,
                          .alpha = 0.1,
                          .cap = stage::Cap::flat});
                art.moveTo(side * part.from + shadow.x, shadow.y);
                art.lineTo(side * part.to + shadow.x, shadow.y);
            }
        }
        art.line({.width = tubeWidth - 4, .colour = 0xE9F1F6, .cap = stage::Cap::flat});
        art.moveTo(side * (mouthX + offset), 0).lineTo(side * (capStart + offset), 0);
        art.line(kit::edge, sleeve.edge).fill(sleeve.lit);
        art.polygon({{side * cuff, -25},
                     {side * (cuff + armLength), -44},
                     {side * (cuff + armLength), 44},
                     {side * cuff, 25}});
        art.endFill();
    }
    art.noLine();
}

class Newton3 : public stage::Module {
public:
    Newton3();

private:
    struct Side {
        Item* balance;
        kit::Spring* spring;
        Film* handle;
        Item* hand;      // turned with the balance, about its origin
        Point toHandle;  // from the balance
    };
    Side addSide(int n);
    void moveBalance(Side& pulled, Side& other);
    void extend(double length);  // px between the balances

    Item& ground = add("ground");
    Item& MCsilomer = add("MCsilomer");              // both balances,
    Item& MCstupnice = MCsilomer.add("MCstupnice");  // and their scales
    std::array<Side, 2> sides{addSide(1), addSide(2)};
};

Newton3::Side Newton3::addSide(int n) {
    const int outward = n == 1 ? -1 : 1;
    Item& balance = MCsilomer.add("MCsilomer" + std::to_string(n));
    balance.x = outward * originX;
    auto& spring = balance.add<kit::Spring>(
        "spring",
        kit::Spring::Shape{.width = 44, .turns = 9, .wire = 2.5, .pose = kit::Spring::lies});
    spring.x = outward * (capStart - originX);
    spring.rotation = outward > 0 ? 180 : 0;
    Item& tube = balance.add("tube");
    tube.art.add(balanceTube(), {double(outward), 0, 0, 1, 0, 0});
    const stage::TextFormat format{.size = 18, .colour = palette::ink, .bold = true};
    const stage::TextSize unit = stage::measure("N", format);
    tube.art.add(stage::outlines("N", format),
                 stage::at(outward * (capStart + 8 - originX) - unit.width / 2, -unit.height / 2));

    const Point place{n == 1 ? handleX : sceneSize.width - handleX, sceneSize.height / 2};
    Film& handle = add<Film>("MCukazovatko" + std::to_string(n), 2, Film::Draw{}, false);
    handle.moveTo(place);
    handle.handCursor = true;
    Item& hand = handle.add("hand");
    hand.x = sceneSize.width / 2 + balance.x - place.x;
    Drawing fist;
    kit::hand(fist, 101);
    hand.art.add(fist, {double(outward), 0, 0, 1, outward * (fistX - originX), 0});
    // Until the hand is first taken, an arrow shows which way to pull. It is no force, so not red.
    Item& arrow = hand.add("arrow");
    const double from = fistX - originX, arrowY = -72;
    kit::arrow(arrow.art, {outward * from, arrowY}, {outward * (from + 64), arrowY},
               palette::softInk, 6);
    handle.pose([&arrow](int frame) { arrow.visible = frame == 1; });
    return {&balance, &spring, &handle, &hand, {place.x - balance.x, place.y - balance.y}};
}

Newton3::Newton3() : Module(sceneSize) {
    drawTable(backdrop);
    MCsilomer.moveTo(sceneSize.width / 2, sceneSize.height / 2);
    drawScales(MCstupnice.art);
    for (int n : {0, 1}) {
        Side &side = sides[n], &other = sides[1 - n];
        side.handle->onPress = [&side](auto&) {
            side.handle->goTo(2);
            side.handle->startDrag(rect, true);
        };
        side.handle->onMove = [this, &side, &other](auto&) {
            if (side.handle->isDragged()) moveBalance(side, other);
        };
        side.handle->onRelease = [&side](auto&) { side.handle->stopDrag(); };
        // The balance can be taken itself, too: with the pair upright, its fists are beyond the
        // picture's edges.
        side.balance->handCursor = true;
        side.balance->onPress = [&side](auto&) {
            side.handle->goTo(2);
            side.handle->startDrag(rect);
        };
    }
    kit::addLogoButton(*this, {.inTheDark = true});
    extend(minVzdalenost);
}

// The balance follows its handle: no closer than the shortest length, and beyond the longest one it
// tows the other balance along.
void Newton3::moveBalance(Side& pulled, Side& other) {
    const Point p = pulled.handle->place() - pulled.toHandle, q = other.balance->place();
    const double d = std::hypot(q.x - p.x, q.y - p.y);
    if (d < minVzdalenost) {
        pulled.handle->moveTo(pulled.balance->place() + pulled.toHandle);
        return;
    }
    pulled.balance->moveTo(p);
    if (d > maxVzdalenost) {
        const double share = maxVzdalenost / d;
        other.balance->moveTo(p.x + (q.x - p.x) * share, p.y + (q.y - p.y) * share);
        other.handle->moveTo(other.balance->place() + other.toHandle);
    }
    const Point a = sides[0].balance->place(), b = sides[1].balance->place();
    MCstupnice.moveTo((a.x + b.x) / 2, (a.y + b.y) / 2);
    const double angle = stage::degrees(std::atan2(b.y - a.y, b.x - a.x));
    for (Item* item :
         {sides[0].balance, sides[1].balance, sides[0].hand, sides[1].hand, &MCstupnice})
        item->rotation = angle;
    extend(distance(a, b));
}

// Extends both springs alike, and draws the shadow of it all.
void Newton3::extend(double length) {
    const double extension = (length - minVzdalenost) / 2;
    for (const Side& side : sides) side.spring->setWidth(capStart - scaleEnd + extension);
    ground.moveTo(MCsilomer.place() + MCstupnice.place());
    ground.rotation = MCstupnice.rotation;
    // The light stays where it is while they turn.
    constexpr Point shadow{5, 7};
    drawGround(ground.pen, length, stage::turned(shadow, -stage::radians(MCstupnice.rotation)));
}

}  // namespace

const stage::Registration here = stage::simulation<Newton3>("mech_newton3");

}  // namespace mech_newton3
