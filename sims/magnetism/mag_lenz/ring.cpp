#include "sims/magnetism/mag_lenz/ring.h"

#include <cmath>
#include <initializer_list>
#include <utility>
#include <vector>

#include "common/art.h"
#include "common/circuit.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "stage/device.h"
#include "stage/geometry.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mag_lenz {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// --- The jump

void Jump::begin(Leg leg) {
    POZICE = leg;
    pozicePohyb = 0;
}

void Jump::throwUp(double from, double to) {
    startY = from;
    rychlost0 = std::sqrt(2 * (from - to) * g);
}

void Jump::takeOff(double hoverY) {
    if (POZICE == NAHORU) {
        poziceY = hoverY;
        throwUp(poziceYmin, poziceNahore());
    } else if (POZICE == NAHORU2) {
        throwUp(poziceNahore(), poziceNahore());
    } else if (POZICE == NAHORU3) {
        throwUp(poziceDole(), poziceY);
    } else {
        throwUp(y, y);
    }
}

// The first frame of a leg only starts it.
bool Jump::step(double hoverY) {
    if (POZICE == rest) return false;
    const double n = pozicePohyb++;
    if (n == 0) {
        takeOff(hoverY);
        return false;
    }
    const auto arrive = [this](double there, Leg next) {
        y = there;
        begin(next);
        return true;
    };
    const double nextY = startY - rychlost0 * n + g / 2 * n * n;
    const bool falls = g * (n - 0.5) > rychlost0;  // it is lower than a frame ago
    if (POZICE == NAHORU && falls) return arrive(poziceNahore(), NAHORU2);
    if (POZICE == NAHORU2 && nextY > poziceDole()) return arrive(poziceDole(), NAHORU3);
    if (POZICE == NAHORU3 && falls) return arrive(poziceY, rest);
    if (POZICE == DOLU && nextY > poziceYmin - 1) return arrive(poziceYmin, rest);
    y = nextY;
    return false;
}

// --- What the knob does, turned by so many degrees

namespace {

constexpr double highestY = 68;       // px: the y of the ring in the strongest current
constexpr double minUhel = 20;        // degrees: less current does not lift the ring
constexpr double maxAngle = 293;      // degrees: as far as it turns
constexpr int wiperSteps = 31;        // steps of the wiper on that way
constexpr double firstAngle = 112;    // degrees from the right, clockwise: where the way begins
constexpr double largestStep = 60;    // degrees: a knob that turns by more at once is not followed
constexpr double tremble = 4;         // degrees: of the hovering ring
constexpr Point MCstred{444, 140.7};  // px: the knob's middle
constexpr double besideKnob = 50;     // px from there: a handle beside the dial
constexpr double dialRadius = 36;     // px
constexpr int poloha0 = 10;           // the picture of the vibrating ring in its middle

// px: the y where the ring hovers.
double vypocitejPolohu(double angle) {
    return stage::onLine(angle, {0, Jump::poziceYmin}, {292, highestY});
}
// The higher the ring, the more it vibrates.
double kmitani(double y) {
    return std::floor(stage::onLine(y, {Jump::poziceYmin, 0}, {highestY, 8}));
}

// --- Pictures

// Half a ring around (0, 0), seen a little from above, `shift` px lower.
void drawHalfRing(Drawing& d, bool inFront, bool isCut, double shift = 0) {
    const double rx = 62, ry = 15, h = 15;
    const stage::Gradient metal{.stops = {{0, 0x8B98A5}, {0.35, 0xF2F6F9}, {1, 0x7A8794}},
                                .box = {-rx, 0, 2 * rx, 1}};
    std::vector<Point> outline;
    for (int i = 0; i <= 49; ++i) {  // along one edge, and back along the other
        const double a = stage::pi * (i <= 24 ? i : 49 - i) / 24 + (inFront ? 0 : stage::pi);
        outline.push_back({rx * std::cos(a), ry * std::sin(a) + (i <= 24 ? -h : 0) + shift});
    }
    d.line(1, 0x4E5A66).fill(metal).polygon(outline).endFill();
    if (isCut && inFront)
        d.line(5, 0x2A333D).moveTo(14, ry - h - 1 + shift).lineTo(12, ry + shift).noLine();
}

// A copper coil that is seen a little from above, around an axis at x = 0. Its upper board is where
// the ring lies.
void drawCoil(Drawing& art) {
    constexpr double board = 84, winding = 72;  // px: radii of the boards and of the turns
    constexpr double flatness = 0.24;           // of a circle's width is its height
    constexpr int turns = 12;
    constexpr double height = 9;  // px of a turn
    const auto drawBoard = [&art](double y) {
        const stage::Gradient rim{.stops = {{0, 0x3A4653}, {0.35, 0x7E8C99}, {1, 0x2C3640}},
                                  .box = {-board, 0, 2 * board, 1}};
        art.line(kit::thin, 0x222B33).fill(rim);
        art.moveTo(-board, y).lineTo(-board, y + 8);
        art.path("M0 0A84 20 0 0 0 168 0V-8H0Z", -board, y + 8).endFill();
        art.fill(0x5C6975).ellipse(0, y, board, board * flatness).endFill();
    };
    const double bottomY = Jump::poziceYmin + 8 + turns * height;
    drawBoard(bottomY);
    const stage::Gradient copper{.stops = {{0, 0x8A4B22}, {0.35, 0xE9A670}, {1, 0x7A3F1B}},
                                 .box = {-winding, 0, 2 * winding, 1}};
    for (int i = turns - 1; i >= 0; --i) {
        art.line(kit::thin, 0x6B3515).fill(copper);
        art.path("M0 0V9A72 17 0 0 0 144 9V0A72 17 0 0 1 0 0Z", -winding,
                 Jump::poziceYmin + 8 + height * i);
        art.endFill();
    }
    drawBoard(Jump::poziceYmin);
}

// The iron core comes out of the coil's board.
void drawCore(Drawing& art) {
    const stage::Gradient iron{.stops = {{0, 0x5D6873}, {0.35, 0xC9D2DA}, {1, 0x4A5560}},
                               .box = {-26, 0, 52, 1}};
    art.line(1, 0x39434D).fill(iron);
    art.path("M-26 14V216A26 7 0 0 0 26 216V14Z").endFill();
    art.fill(0xA9B4BE).ellipse(0, 14, 26, 7).endFill();
}

void drawKnob(Drawing& d, int picture) {
    constexpr double r = dialRadius;
    const double angle = firstAngle + maxAngle * (picture - 1) / wiperSteps;
    d.line(1, 0x4E5A66).fill(0xE4E9EF).circle(r, r, r).endFill();
    d.line(7, palette::rule).arc(r, r, 30, firstAngle, firstAngle + maxAngle).noLine();
    d.line(7, palette::flame).arc(r, r, 30, firstAngle, angle).noLine();
    d.line(5, palette::ink)
        .moveTo(r, r)
        .lineTo(Point{r, r} + stage::polar(28, stage::radians(angle)))
        .noLine();
    kit::ball(d, r, r, 9, palette::steel);
}

void drawSwitch(Drawing& d, int picture) {
    const bool isOn = picture == 1;
    kit::plate(d, {0, 0, 74, 42}, 8, 0x3A4653);
    d.fill(isOn ? palette::go : palette::softInk).roundRect(6, 6, 62, 30, 15).endFill();
    kit::ball(d, isOn ? 53 : 21, 21, 13, 0xF4F6F8);
}

// The ring that is chosen, small on its button.
void drawRingChoice(Drawing& d, int picture) {
    stage::drawPlainButton(d, 92, 54);
    Drawing ring;
    drawHalfRing(ring, false, false);
    drawHalfRing(ring, true, picture == 2);
    d.add(ring, {0.58, 0, 0, 0.58, 46, 32});
}

}  // namespace

Ring::Ring(stage::Module& scene) : scene(scene) {
    addCoil();
    addCircuit();
    addRingChoice();
    drawArm();
}

void Ring::addCoil() {
    Item& coil = scene.add("coil");
    coil.x = coilX;
    drawCoil(coil.art);
    // The first picture lies still.
    const auto vibrating = [](bool inFront) {
        return [inFront](Drawing& d, int picture) {
            drawHalfRing(d, inFront, false, picture == 1 ? 0 : 0.45 * (picture - poloha0));
        };
    };
    MCkrouzekZa = &scene.add<Film>("MCkrouzekZa", 19, vibrating(false), false);
    MCkrouzek2ZA = &scene.add("MCkrouzek2ZA");
    Item& core = scene.add("core");
    core.x = coilX;
    drawCore(core.art);
    MCkrouzekPred = &scene.add<Film>("MCkrouzekPred", 19, vibrating(true), false);
    MCkrouzek2PRED = &scene.add("MCkrouzek2PRED");
    drawHalfRing(MCkrouzek2ZA->art, false, true);
    drawHalfRing(MCkrouzek2PRED->art, true, true);
    for (Item* half :
         std::initializer_list<Item*>{MCkrouzekZa, MCkrouzekPred, MCkrouzek2ZA, MCkrouzek2PRED})
        half->moveTo(coilX, Jump::poziceYmin);
}

// One circuit: from the coil through the switch, the source and the knob, and back to the coil.
void Ring::addCircuit() {
    constexpr double bottomY = 297;  // px: the y of switch and source
    constexpr stage::Rect switchBox{306, bottomY - 21, 74, 42}, source{412, bottomY - 26, 120, 52};
    constexpr stage::Rect rheostat{372, 68, 144, 146};
    Item& leads = scene.add("leads");
    // The knob's box stands behind the source.
    const double rheostatX = rheostat.x + rheostat.width / 2;
    kit::plate(leads.art, {rheostatX - 8, 205, 16, bottomY - 205}, 3, palette::steel);
    const kit::Ends sourceEnds = kit::source(leads.art, source, true);
    const kit::Ends switchEnds = kit::endsOf(switchBox), knobEnds = kit::endsOf(rheostat);
    const kit::Terminal top{{coilX + 68, 240}, {1, 0}}, atFoot{{coilX + 68, bottomY}, {1, 0}};
    kit::Lead(atFoot, switchEnds.left).draw(leads.art, kit::toEither);
    kit::Lead(switchEnds.right, sourceEnds.left).draw(leads.art, kit::toEither);
    kit::Lead(sourceEnds.right, {560}, knobEnds.right).draw(leads.art, kit::toEither);
    kit::Lead(knobEnds.left, {330}, top).draw(leads.art, kit::toEither);
    kit::plate(leads.art, rheostat, 10, 0x55616E);

    arm = &scene.add("arm");
    MCjezdec = &scene.add<Film>("MCjezdec", wiperSteps + 1, drawKnob, false);
    MCjezdec->moveTo(MCstred - Point{dialRadius, dialRadius});
    MCukazovatko = &scene.add("MCukazovatko");
    MCukazovatko->moveTo(494, 139);
    kit::handle(MCukazovatko->art, kit::Ways::round, {.finger = 44});
    MCukazovatko->handCursor = true;
    MCukazovatko->onPress = [this](auto&) {
        constexpr double reach = 3 * dialRadius;
        MCukazovatko->startDrag(
            stage::Rect{MCstred.x - reach, MCstred.y - reach, 2 * reach, 2 * reach});
    };
    MCukazovatko->onMove = [this](auto&) {
        if (MCukazovatko->isDragged()) otocitJezdce();
    };
    MCukazovatko->onRelease = [this](auto&) {
        MCukazovatko->stopDrag();
        if (handleAngle() == uhelPred) return;
        // A handle that the knob did not follow comes back to the dial's hand.
        MCukazovatko->moveTo(MCstred +
                             stage::polar(besideKnob, stage::radians(firstAngle + uhelPred)));
        drawArm();
    };

    MCvypinac = &scene.add<Film>("MCvypinac", 2, drawSwitch, false);
    MCvypinac->moveTo(switchBox.x, switchBox.y);
    MCvypinac->handCursor = true;
    MCvypinac->onTap = [this](auto&) {
        zapnuto = !zapnuto;
        zapnout();
    };
}

void Ring::addRingChoice() {
    MCkrouzekKlik = &scene.add<Film>("MCkrouzekKlik", 2, drawRingChoice, false);
    MCkrouzekKlik->moveTo(360, 338);
    stage::Button& tlacitkoKrouzek = kit::addRoundButton(
        scene, "tlacitkoKrouzek", palette::accent,
        [](Drawing& d) {
            d.line(0.16, palette::card)
                .arc(0, 0, 0.46, 200, 340)
                .arc(0, 0, 0.46, 20, 160)
                .noLine()
                .fill(palette::card)
                .polygon({{0.62, -0.2}, {0.16, -0.14}, {0.5, 0.14}})
                .polygon({{-0.62, 0.2}, {-0.16, 0.14}, {-0.5, -0.14}})
                .endFill();
        },
        462, 343);
    MCkrouzekKlik->handCursor = true;
    MCkrouzekKlik->onTap = tlacitkoKrouzek.onTap = [this](auto&) {
        typKrouzku = !typKrouzku;
        zmenaKrouzku();
    };
}

// --- Controls

void Ring::nastaveni() {
    amplituda = 8;
    cas = 0;
    zmenaKrouzku();
    otocitJezdce();
    zapnout();
}

double Ring::handleAngle() const {
    const Point p = MCukazovatko->place() - MCstred;
    return std::fmod(stage::degrees(std::atan2(p.y, p.x)) - firstAngle + 720, 360);
}

// A knob turned into its dead zone, or by a jump, stays where it was.
double Ring::osetriUhel() {
    const double angle = handleAngle();
    if (angle <= maxAngle && std::abs(angle - uhelPred) < largestStep) uhelPred = angle;
    return uhelPred;
}

// However far out the handle is, an arm joins it to the dial.
void Ring::drawArm() {
    const Point end = MCukazovatko->place();
    arm->art.clear();
    for (const auto& [width, colour] :
         {std::pair{7.0, kit::tone(palette::steel).edge}, {5.0, palette::steel}})
        arm->art.line(width, colour).moveTo(MCstred.x, MCstred.y).lineTo(end);
    arm->art.noLine();
}

void Ring::otocitJezdce() {
    const double angle = osetriUhel(), y = vypocitejPolohu(angle);
    drawArm();
    MCjezdec->goTo(int(stage::rounded(wiperSteps * angle / maxAngle)) + 1);
    if (!zapnuto) return;
    if (angle < minUhel) return layDown();
    jump.begin(rest);
    amplituda = kmitani(y);
    moveRing(y);
    kreslit = true;
}

void Ring::zapnout() {
    MCvypinac->goTo(zapnuto ? 1 : 2);
    if (!zapnuto) return jump.begin(DOLU);
    if (osetriUhel() < minUhel) return;
    otocitJezdce();
    moveRing(Jump::poziceYmin);  // it jumps from the coil
    jump.begin(NAHORU);
}

void Ring::zmenaKrouzku() {
    MCkrouzekKlik->goTo(typKrouzku ? 2 : 1);
    if (!typKrouzku) zapnuto ? otocitJezdce() : layDown();
    MCkrouzekPred->visible = MCkrouzekZa->visible = !typKrouzku;
    MCkrouzek2PRED->visible = MCkrouzek2ZA->visible = typKrouzku;
}

// --- The ring

void Ring::moveRing(double y) { jump.y = MCkrouzekPred->y = MCkrouzekZa->y = y; }

void Ring::tilt(double degrees) { MCkrouzekPred->rotation = MCkrouzekZa->rotation = degrees; }

void Ring::layDown() {
    cas = 0;
    kreslit = false;
    jump.begin(rest);
    for (Film* half : {MCkrouzekPred, MCkrouzekZa}) half->goTo(1);
    tilt(0);
    moveRing(Jump::poziceYmin);
}

void Ring::akceKresleni() {
    if (!kreslit || typKrouzku) return;
    cas += 0.5;
    const int picture = poloha0 + int(std::floor(amplituda * std::sin(cas)));
    for (Film* half : {MCkrouzekPred, MCkrouzekZa}) half->goTo(picture);
    if (jump.POZICE == rest) return tilt(std::trunc(tremble * stage::random() - tremble));
    if (jump.POZICE == DOLU) tilt(0);

    const bool arrived = jump.step(vypocitejPolohu(uhelPred));
    if (arrived && jump.lies()) return layDown();
    if (arrived) {  // it begins to vibrate anew
        cas = 0;
        amplituda = kmitani(jump.y);
    }
    moveRing(jump.y);
}

}  // namespace mag_lenz
