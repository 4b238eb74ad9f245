// A pulse on a rope comes back upside down from a fixed end, upright from a free one.
#include <cmath>

#include "common/art.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "stage/film.h"
#include "stage/module.h"

namespace kv_odraz_na_konci {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr int frameCount = 130;
constexpr double ropeLength = 446;                   // px
constexpr double pulseWidth = 34, pulseHeight = 34;  // px
constexpr double speed = 8;                          // px a frame

// Two lanes, one below the other, each with its buttons on the grass. Their px:
constexpr double laneHeight = 200, grassY = 148;
constexpr double handX = 134, ropeY = 90;  // where the hand holds the rope
constexpr double endX = handX + ropeLength;

// How far a place of the rope is up, at a frame. The reflected pulse comes as if from behind the
// end, and dies out before the hand, which rests by then. In the last frames it sends the next one,
// so that the first frame shows a pulse on its way.
double displacement(double x, double frame, double reflection) {
    constexpr double start = 44;    // px: the pulse's middle in the first frame
    constexpr double damping = 60;  // px before the hand, in which it dies out
    const double middle = start + speed * (frame - 1);
    const auto pulse = [](double d) {
        return pulseHeight * std::exp(-d * d / (pulseWidth * pulseWidth));
    };
    return pulse(x - middle) + pulse(x - (middle - speed * frameCount)) +
           reflection * stage::share(x, 0, damping) * pulse(x - (2 * ropeLength - middle));
}

class RopeReflection : public stage::Module {
public:
    RopeReflection();

private:
    void drawLandscape();
    void addRope(bool isFixed);  // in the upper lane, or a free one in the lower lane

    Item& MCkotva1 = add("MCkotva1");  // what the upper rope is fixed to
};

// Both hands hold the rope's end; it lies y px below (0, 0).
void drawPerson(Drawing& d, stage::Colour shirt, const kit::Looks& looks, double y) {
    constexpr stage::Point soles{-34, grassY + 1 - ropeY};
    d.fill(0, 0.16).ellipse(soles.x, soles.y, 26, 4).endFill();
    const stage::Point hands = stage::Point{0, y} - soles;
    Drawing person;
    kit::person(person, {.height = 124,
                         .faces = kit::Faces::right,
                         .shirt = shirt,
                         .looks = looks,
                         .left = hands,
                         .right = hands,
                         .stride = 0.16});
    d.add(person, stage::at(soles));
}

RopeReflection::RopeReflection() : Module(sceneSize) {
    drawLandscape();
    // The wall, and a pole as high as the ring on it can rise.
    MCkotva1.moveTo(endX, ropeY);
    const double top = 8 - ropeY, bottom = grassY + 2 - ropeY;
    kit::plate(MCkotva1.art, {0, top, 36, bottom - top}, 2, 0xC67C5A);
    MCkotva1.art.line(1, 0x8E4F33);
    for (int i = 1; i < 9; ++i) {
        const double y = top + i * (bottom - top) / 9, jointX = i % 2 ? 12 : 24;
        MCkotva1.art.moveTo(0, y).lineTo(36, y);
        MCkotva1.art.moveTo(jointX, y).lineTo(jointX, y - (bottom - top) / 9);
    }
    MCkotva1.art.noLine();
    kit::ball(MCkotva1.art, 0, 0, 6, palette::steel);
    kit::plate(art, {endX - 3, laneHeight + 8, 6, grassY - 6}, 3, palette::steel);
    addRope(true);
    addRope(false);
}

void RopeReflection::drawLandscape() {
    constexpr double far = 3000;
    const auto drawStrip = [this](double from, double to, stage::Colour topColour,
                                  stage::Colour bottomColour, double y) {
        const stage::Gradient colour{.stops = {{0, topColour}, {1, bottomColour}},
                                     .box = {0, y, sceneSize.width, laneHeight - grassY},
                                     .turn = 90};
        backdrop.fill(colour).rect(-far, from, 2 * far, to - from).endFill();
    };
    for (const double y : {0.0, laneHeight}) {
        drawStrip(y > 0 ? y : -far, y + grassY, 0xBFE0F4, 0xEEF7FC, y + 40);
        drawStrip(y + grassY, y > 0 ? far : laneHeight, 0x8CBF6A, 0x6FA34F, y + grassY);
    }
}

void RopeReflection::addRope(bool isFixed) {
    const std::string n = isFixed ? "1" : "2";
    const double laneY = isFixed ? 0 : laneHeight;
    Item& person = add(isFixed ? "MCclovek" : "MCclovek2");
    person.moveTo(handX, laneY + ropeY);
    const stage::Colour shirt = isFixed ? 0xD64541 : 0x2E9E5B;
    // The person, the rope, and a hand around it.
    Film& MCruka = person.add<Film>("MCruka", frameCount, [isFixed, shirt](Drawing& d, int f) {
        const kit::Looks& looks = kit::people[isFixed ? 1 : 2];
        const double reflection = isFixed ? -1 : 1;
        const auto y = [&](double x) { return -displacement(x, f, reflection); };
        drawPerson(d, shirt, looks, y(0));
        for (const auto& [width, colour] :
             {std::pair{4.5, 0x8A6A3Fu}, std::pair{1.75, 0xD9BC8Au}}) {
            d.line(width, colour).moveTo(0, y(0));
            for (double x = 4; x <= ropeLength; x += 4) d.lineTo(x, y(x));
            d.lineTo(ropeLength, y(ropeLength));
        }
        if (!isFixed) d.line(3.5, palette::step).ellipse(ropeLength, y(ropeLength), 8, 4);
        kit::fist(d, {0, y(0)}, 12, looks);
    });
    constexpr double size = 42, pitch = 52;
    const double x = kit::lowerLeft(*this).x, y = laneY + grassY + 7;
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG" + n, kit::Run::go, x, y, size);
    kit::ringWhile(tlacitkoG, [&MCruka] { return MCruka.isPlaying(); });
    tlacitkoG.onTap = [&MCruka](auto&) { MCruka.play(); };
    kit::addRunButton(*this, "tlacitkoY" + n, kit::Run::pause, x + pitch, y, size).onTap =
        [&MCruka](auto&) { MCruka.isPlaying() ? MCruka.stop() : MCruka.play(); };
    kit::addRunButton(*this, "tlacitkoR" + n, kit::Run::reset, x + 2 * pitch, y, size).onTap =
        [&MCruka](auto&) { MCruka.goTo(1); };
}

}  // namespace

const stage::Registration here = stage::simulation<RopeReflection>("kv_odraz_na_konci");

}  // namespace kv_odraz_na_konci
