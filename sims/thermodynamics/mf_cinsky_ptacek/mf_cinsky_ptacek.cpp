// The drinking bird: water that evaporates from its head cools it, so the vapour inside draws the
// liquid up until the bird tips over and drinks.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/vessel.h"
#include "stage/module.h"

namespace mf_cinsky_ptacek {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr stage::Colour liquidColour = 0xE0252B;  // in the bird

// --- One drink, frame by frame

constexpr int frameCount = 260;
constexpr int leansOver = 150, drinks = 178, swingsBack = 205;  // frames

struct Stance {
    double angle;  // degrees: how far it leans over
    double risen;  // how high the liquid stands in the tube, 0 to 1
};

Stance stanceAt(int frame) {
    const double t = frame - 1.0;
    if (t < leansOver) {  // the liquid climbs; the bird bobs and leans over more and more
        const double s = stage::smooth(t, 0, leansOver);
        return {-6 + 24 * s + 5 * std::sin(t * 0.35) * (1 - s), s};
    }
    if (t < drinks) return {18 + 66 * stage::smooth(t, leansOver, drinks), 1};
    if (t < swingsBack)
        return {84, 1 - stage::smooth(t, drinks, swingsBack)};  // the liquid runs back
    // From rest the bird swings out; past -17 degrees its bulb would hit the glass.
    const double u = (t - swingsBack) / (frameCount - swingsBack);
    constexpr double damping = 12, pace = 5 * stage::pi;
    const double swing = std::cos(pace * u) + damping / pace * std::sin(pace * u);
    return {-6 + 90 * std::exp(-damping * u) * swing, 0};
}

// --- Places, px

constexpr double benchY = 310;
constexpr Point axle{182, 168};  // the bird's
constexpr double feetY = 350;    // where it stands
constexpr double waterY = 214;   // in the glass
const kit::Face glass{{249, 198}, {257, 346}, {261, 350}, {313, 350}, {317, 346}, {325, 198}};

// From the axle, which is (0, 0) of the bird.
constexpr Point bulb{0, 114};  // the lower bulb's middle
constexpr double bulbRadius = 34, glassThickness = 2;
constexpr double tubeEnd = 136;              // the tube's lower end, inside the bulb
constexpr double headY = -100, neckY = -80;  // the head's middle, the tube's upper end

kit::Face circle(Point p, double r) {
    kit::Face outline;
    for (int i = 0; i <= 48; ++i) {
        const double a = stage::radians(-90 - i * 7.5);
        outline.push_back(p + stage::polar(r, a));
    }
    return outline;
}

class Bird : public stage::Film {
public:
    explicit Bird(bool plays);

private:
    void drawBulb();
    void drawHead();
    void drawTail();
    void showFrame(int frame);
    void drawLiquid(const Stance&);
    void drawVapour(int frame, double angle);

    const kit::Face cavity = circle(bulb, bulbRadius - glassThickness);
    const kit::Face tube{{-3.5, neckY}, {-3.5, tubeEnd}, {3.5, tubeEnd}, {3.5, neckY}};

    Item& vapour = add("vapour");  // water that leaves the wet head
    Item& liquid = add("liquid");
    Item& body = add("body");
};

Bird::Bird(bool plays) : Film(frameCount, {}, plays) {
    drawTail();
    drawBulb();
    drawHead();
    pose([this](int frame) { showFrame(frame); });
}

void Bird::drawTail() {
    art.line(1, 0x1E5E46).fill(0x2E9E5B).path("M-4 40C-34 44-52 62-66 54C-54 74-28 78-4 66Z");
    art.endFill();
    art.fill(0xF0B429).path("M-4 46C-28 48-44 62-58 58C-44 68-24 68-4 60Z").endFill().noLine();
}

// Only its outlines and the light on it: what is inside shines in its own colour.
void Bird::drawBulb() {
    art.fill(palette::glass, 0.55).circle(bulb, bulbRadius).endFill();
    art.fill(palette::glass, 0.55).rect(-5, neckY, 10, bulb.y - bulbRadius - neckY + 2).endFill();
    Drawing& bodyArt = body.art;
    bodyArt.line(1.5, 0x6E97AF).circle(bulb, bulbRadius);
    bodyArt.line(1.25, 0x6E97AF);
    for (const double x : {-4.5, 4.5}) bodyArt.moveTo(x, neckY).lineTo(x, tubeEnd);
    bodyArt.line(4, 0xFFFFFF, 0.75).arc(bulb.x, bulb.y, bulbRadius - 8, 195, 245);
    bodyArt.line(1.5, 0xFFFFFF, 0.8).moveTo(-2, neckY + 6).lineTo(-2, 76).noLine();
    kit::plate(bodyArt, {-9, -6, 18, 12}, 3, palette::brass);
}

void Bird::drawHead() {
    Drawing& bodyArt = body.art;
    const stage::Gradient felt{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xF98D83}, {0.5, 0xDD4A42}, {1, 0xA92F2A}},
                               .box = {-26, headY - 26, 52, 52},
                               .turn = -130,
                               .focus = 0.4};
    bodyArt.line(kit::edge, 0x7A1F1B).fill(felt).circle(0, headY, 25).endFill();
    const stage::Gradient beak{
        .stops = {{0, 0xFFD45E}, {1, 0xE8960C}}, .box = {20, -107, 42, 18}, .turn = 90};
    bodyArt.line(kit::edge, 0x8A5A0A).fill(beak).path("M22 -107 Q46 -106 62 -97 Q44 -92 22 -89 Z");
    bodyArt.endFill().noLine();
    bodyArt.fill(0xFFFFFF).circle(10, -107, 7.5).endFill().fill(0x1B1612).circle(12.5, -106, 3.6);
    bodyArt.endFill().fill(0xFFFFFF).circle(13.6, -107.4, 1.2).endFill();
    const stage::Gradient hat{.stops = {{0, 0x4A76BE}, {0.4, 0x2B4F8C}, {1, 0x1D3866}},
                              .box = {-18, -154, 34, 28}};
    bodyArt.line(kit::edge, 0x14243C)
        .fill(hat)
        .path("M-18 -126 L-15 -154 H13 L16 -126 Z")
        .endFill();
    bodyArt.noLine().fill(0xF0B429).path("M-17.4 -133 L-17 -138 H14.7 L15.3 -133 Z").endFill();
    bodyArt.line(kit::edge, 0x14243C).fill(hat).roundRect(-29, -127, 54, 7, 3.5).endFill().noLine();
}

void Bird::showFrame(int frame) {
    const Stance stance = stanceAt(frame);
    rotation = stance.angle;
    drawLiquid(stance);
    drawVapour(frame, stance.angle);
}

// However the bird stands, the surfaces stay level.
void Bird::drawLiquid(const Stance& stance) {
    constexpr double full = 1900, empty = 900;  // px^2 in the bulb
    Drawing& art = liquid.art;
    art.clear();
    const double inBulb = kit::levelOf(cavity, full + (empty - full) * stance.risen, stance.angle);
    kit::liquid(art, cavity, inBulb, liquidColour, stance.angle);
    constexpr double restY = 109;  // before the column rises it is level with the bulb
    const double columnY = restY + (neckY - restY) * stance.risen;
    kit::liquid(art, tube, columnY * std::cos(stage::radians(stance.angle)), liquidColour,
                stance.angle);
}

void Bird::drawVapour(int frame, double angle) {
    constexpr int dropCount = 6, duration = 65;  // frames that one is seen
    vapour.moveTo(0, headY);
    vapour.rotation = -angle;
    vapour.art.clear();
    for (int i = 0; i < dropCount; ++i) {
        const double t =
            std::fmod(double(frame) / duration + double(i * 5 % dropCount) / dropCount, 1);
        const double x = -40 + 16 * i + 4 * std::sin(6 * t + i), y = -14 - 46 * t;
        vapour.art.fill(0x3D97D3, 0.75 * std::sin(stage::pi * t)).circle(x, y, 2.6).endFill();
    }
}

// One leg behind the bird and one before it.
void drawStand(Drawing& behind, Drawing& inFront) {
    const auto drawLeg = [](Drawing& art, double direction, stage::Colour colour) {
        const kit::Tone t = kit::tone(colour);
        const double x = axle.x + 30 * direction;
        for (const auto& [width, shade] : {std::pair{10.0, t.edge}, std::pair{7.5, t.lit}}) {
            art.line(width, shade).moveTo(axle.x + 4 * direction, axle.y).lineTo(x, feetY - 8);
        }
        art.noLine();
        kit::plate(art, {x - 16, feetY - 9, 40, 10}, 5, colour);
    };
    behind.fill(0x000000, 0.16).ellipse(axle.x + 8, feetY + 1, 62, 5).endFill();
    drawLeg(behind, -1, 0x2A7FB8);
    drawLeg(inFront, 1, 0x3FA0E0);
    kit::ball(inFront, axle.x, axle.y, 7, palette::brass);
}

void drawGlass(Drawing& behind, Drawing& inFront) {
    behind.fill(0x000000, 0.16).ellipse(291, 354, 36, 4).endFill();
    kit::liquid(behind, glass, waterY);
    kit::veil(inFront, glass, waterY);
    kit::glassWall(inFront, glass, 4);
}

// The bird on its stand, the glass before it.
Bird& addBird(Item& scene, bool plays) {
    Item& behind = scene.add("behind");
    Bird& bird = scene.add<Bird>("MCptacek", plays);
    Item& inFront = scene.add("inFront");
    drawStand(behind.art, inFront.art);
    drawGlass(behind.art, inFront.art);
    bird.moveTo(axle);
    return bird;
}

// --- The drink in four pictures, once round: the one that is happening stands out

struct Phase {
    int from, shown;  // frames: where it begins, which one shows it
    Point corner;     // px: of its picture
    double arrow;     // degrees: the way to the next one
};
constexpr double pictureSize = 118, gap = 20;  // px
constexpr double leftX = 350, rightX = leftX + pictureSize + gap;
constexpr double topY = 24, bottomY = topY + pictureSize + gap;
constexpr Phase phases[] = {{1, 14, {leftX, topY}, 0},
                            {90, 146, {rightX, topY}, 90},
                            {leansOver, 186, {rightX, bottomY}, 180},
                            {swingsBack, 210, {leftX, bottomY}, -90}};

class DrinkingBird : public stage::Module {
public:
    DrinkingBird();

private:
    void addPhase(const Phase&);
    void showPhase(const Phase&);

    Item& highlight = add("highlight");
};

DrinkingBird::DrinkingBird() : Module(sceneSize) {
    kit::room(*this, benchY);
    Bird& bird = addBird(*this, true);
    for (const Phase& phase : phases) {
        addPhase(phase);
        bird.rule(phase.from, [this, &phase] { showPhase(phase); });
    }
    highlight.art.line(3, palette::accent).roundRect(0, 0, pictureSize, pictureSize, 10).noLine();
    raise(highlight);
}

void DrinkingBird::addPhase(const Phase& phase) {
    constexpr double reduction = 0.31, headSize = 14;
    Item& picture = add("picture");
    picture.moveTo(phase.corner);
    kit::card(picture.art, {0, 0, pictureSize, pictureSize}, 10);
    Item& experiment = picture.add("experiment");
    experiment.scaleX = experiment.scaleY = reduction;
    experiment.moveTo(pictureSize / 2 - reduction * (axle.x + 2), 4);
    addBird(experiment, false).goTo(phase.shown);

    const double a = stage::radians(phase.arrow), distance = (pictureSize + gap + headSize) / 2;
    Drawing head;
    kit::arrowHead(head, palette::velocity, phase.arrow, headSize);
    picture.art.add(head,
                    stage::at(Point{pictureSize / 2, pictureSize / 2} + stage::polar(distance, a)));
}

void DrinkingBird::showPhase(const Phase& phase) { highlight.moveTo(phase.corner); }

const stage::Registration here = stage::simulation<DrinkingBird>("mf_cinsky_ptacek");

}  // namespace
}  // namespace mf_cinsky_ptacek
