// A bar magnet with its field lines, among compasses that turn to its field.
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/magnet.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mag_magnet {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr double halfLength = 50, halfWidth = 10;  // px: of the magnet's body
constexpr double delka = 60;                       // px between its poles
constexpr double finger = 40;                      // px: what takes the finger
constexpr int podvod = 1;                 // a pole's field falls with this power of distance
constexpr int pocet_i = 10, pocet_j = 6;  // compasses in a row, rows
constexpr double fieldLines[] = {50, 75, 103, 150, 250, 370, 560, 1000};  // px: their sizes
constexpr int pocetKot = 6;                                               // arrows on each
constexpr stage::Colour north = kit::northPole, south = kit::southPole;
constexpr stage::Colour board = 0x22303F, lineColour = 0xCCCCCC;

constexpr Rect rect{45, 45, 550, 310};           // where the compass goes
constexpr Rect rect_Magnet_C{15, 15, 610, 370};  // and the magnet's centre
constexpr Rect rect_Magnet_LR = rect_Magnet_C;   // and its end handles

// The needle's south half: bright on the dark board, dark on a white face.
constexpr stage::Colour onDark = 0xDCE4EC, onWhite = 0x6F8296;

// A needle that points north straight up, without its pin.
void drawNeedle(Drawing& art, double r, double width, stage::Colour southHalf) {
    art.fill(north)
        .polygon({{-width, 0}, {0, -r}, {width, 0}})
        .endFill()
        .fill(southHalf)
        .polygon({{-width, 0}, {0, r}, {width, 0}})
        .endFill();
}

void drawPin(Drawing& art, double width) { kit::ball(art, 0, 0, width * 0.6, palette::brass); }

void drawPinnedNeedle(Drawing& art, double r, double width, stage::Colour southHalf) {
    drawNeedle(art, r, width, southHalf);
    drawPin(art, width);
}

// Until its first press a handle shows what it is for.
void drawHandle(Drawing& art, int picture, kit::Ways ways, Point middle = {}) {
    kit::handle(art, ways, {.middle = middle, .finger = finger, .alpha = picture == 1 ? 1 : 0.45});
}
void drawTurnHandle(Drawing& art, int picture) { drawHandle(art, picture, kit::Ways::round); }

// The handle lies between four of the compasses, so that the magnet stays in sight; a finger on the
// magnet itself takes it too.
void drawMoveHandle(Drawing& art, int picture) {
    art.fill(0, 0).rect(-halfLength, -finger / 2, 2 * halfLength, finger).endFill();
    drawHandle(art, picture, kit::Ways::everywhere, {-2, 34});
}

class Magnet : public stage::Module {
public:
    Magnet();

private:
    void addMagnet();
    void addCompasses();
    void addEndHandle(Film&, double turn);
    void press(Item& dragged, const Rect& area, bool byMiddle = false);
    void showButtons();

    void vypocetMagnetky(Item& needle, Point place);  // turns it to the field there
    void nastaveniMagnetek();                         // all the small ones
    void recompute();
    void nastavUkazovatka(double angle);  // the end handles
    void silocara(int n, double p);       // a field line of this size
    void ukazatSilocary(bool shown);      // all of them
    void klikStrelka();                   // other compasses

    double rotaceMagnetu = 0;  // radians, clockwise
    enum Compasses { all, large, small, none };
    Compasses ukazatStrelka = all;  // which ones are seen
    bool ukazatMagnet = true;       // the field lines are shown

    // From bottom to top.
    Item& MCmagnet = add("MCmagnet");
    Item& MCmagnetky = add("MCmagnetky");  // the small compasses
    // The handles at the magnet's ends.
    Film &MCukazovatkoL = add<Film>("MCukazovatkoL", 2, drawTurnHandle, false),
         &MCukazovatkoR = add<Film>("MCukazovatkoR", 2, drawTurnHandle, false);
    Item& MCstrelka = add("MCstrelka");  // the large one
    // For the field lines and for other compasses.
    stage::Button &tlacitkoMagnet = add<stage::Button>("tlacitkoMagnet", "", 48, 44),
                  &tlacitkoStrelka = add<stage::Button>("tlacitkoStrelka", "", 48, 44);
    // The arrows on the magnet's axis.
    Item &MCkota1 = MCmagnet.add("MCkota1"), &MCkota2 = MCmagnet.add("MCkota2");
    std::array<Item*, pocetKot * std::size(fieldLines)> poleKot;  // arrows on the field lines
    std::array<Item*, pocet_i * pocet_j> poleMagnetek;            // the small compasses' needles
    std::vector<Item*> surroundings;  // the same beyond the scene, for long and square screens
    Film* MCukazovatkoC;              // leads the magnet
};

Magnet::Magnet() : Module({640, 400}) {
    backdrop.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, stage::mix(board, 0xFFFFFF, 0.12)}, {1, board}},
                                  .box = {-80, -150, 800, 700}});
    backdrop.rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond).endFill();
    addMagnet();
    ukazatSilocary(true);
    addCompasses();

    tlacitkoMagnet.setLook([](Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 48, 44, state);
        d.line(1.75, palette::softInk).ellipse(24, 13, 14, 6).ellipse(24, 31, 14, 6).noLine();
        d.fill(north).rect(11, 18, 13, 8).fill(south).rect(24, 18, 13, 8).endFill();
    });
    tlacitkoMagnet.onTap = [this](auto&) { ukazatSilocary(ukazatMagnet = !ukazatMagnet); };
    tlacitkoStrelka.setLook([](Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 48, 44, state);
        Drawing needle;
        drawPinnedNeedle(needle, 15, 4.5, onWhite);
        d.line(1.75, palette::softInk).circle(24, 22, 17).noLine();
        d.add(needle, {0.8, 0.6, -0.6, 0.8, 24, 22});
    });
    tlacitkoStrelka.onTap = [this](auto&) { klikStrelka(); };
    nastavUkazovatka(0);
}

void Magnet::addMagnet() {
    MCmagnet.moveTo(320, 200);
    for (Item*& arrow : poleKot) arrow = &MCmagnet.add("");
    for (Item* arrow : {&MCkota1, &MCkota2}) {  // on the axis the field points to the left
        arrow->x = arrow == &MCkota1 ? -110 : 110;
        arrow->rotation = 180;
    }
    const auto drawArrow = [](Item& arrow) {
        arrow.art.fill(0xF2F6FA).polygon({{5, 0}, {-4, -3.5}, {-2, 0}, {-4, 3.5}}).endFill();
        arrow.finger = stage::Finger::through;
    };
    for (Item* arrow : poleKot) drawArrow(*arrow);
    drawArrow(MCkota1);
    drawArrow(MCkota2);

    Item& body = MCmagnet.add("body");
    body.finger = stage::Finger::through;
    const Rect glow{-2 * halfLength, -5 * halfWidth, 4 * halfLength, 10 * halfWidth};
    body.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, 0xFFFFFF, 0.3}, {1, 0xFFFFFF, 0}},
                                  .box = glow});
    body.art.ellipse(0, 0, glow.width / 2, glow.height / 2).endFill();
    for (const bool isNorth : {true, false}) {
        kit::plate(body.art, {isNorth ? -halfLength : 0, -halfWidth, halfLength, 2 * halfWidth}, 2,
                   isNorth ? north : south);
        // In the middle of what the end's handle leaves free.
        kit::poleLetter(body.art, isNorth, {0.4 * (isNorth ? -halfLength : halfLength), 0}, 18);
    }
    body.art.line(1.5, 0xFFFFFF)
        .roundRect(-halfLength, -halfWidth, 2 * halfLength, 2 * halfWidth, 2)
        .noLine();

    MCukazovatkoC = &MCmagnet.add<Film>("MCukazovatkoC", 2, drawMoveHandle, false);
    MCukazovatkoC->handCursor = true;
    MCukazovatkoC->onPress = [this](auto&) {
        press(MCmagnet, rect_Magnet_C);
        for (Item* end : {&MCukazovatkoL, &MCukazovatkoR}) end->moveTo(-100, -100);
    };
    // The magnet hears its drag also where the finger has left the handle behind.
    MCmagnet.onMove = [this](auto&) { recompute(); };
    MCukazovatkoC->onRelease = [this](auto&) {
        MCmagnet.stopDrag();
        nastavUkazovatka(rotaceMagnetu);
    };
    addEndHandle(MCukazovatkoL, 180);
    addEndHandle(MCukazovatkoR, 0);
}

// The magnet's end points at the handle that is led about.
void Magnet::addEndHandle(Film& end, double turn) {
    const auto follow = [this, &end, turn] {
        const Point d = end.place() - MCmagnet.place();
        rotaceMagnetu = std::atan2(d.y, d.x) - stage::radians(turn);
        MCmagnet.rotation = stage::degrees(rotaceMagnetu);
    };
    end.handCursor = true;
    end.onPress = [this, &end](auto&) { press(end, rect_Magnet_LR); };
    end.onMove = [this, follow, &end](auto&) {
        if (!end.isDragged()) return;  // the other end is led over it
        follow();
        recompute();
    };
    end.onRelease = [this, follow, &end](auto&) {
        end.stopDrag();
        follow();
        nastavUkazovatka(rotaceMagnetu);
    };
}

void Magnet::press(Item& dragged, const Rect& area, bool byMiddle) {
    if (&dragged != &MCstrelka)
        for (Film* handle : {MCukazovatkoC, &MCukazovatkoL, &MCukazovatkoR}) handle->goTo(2);
    dragged.startDrag(area, byMiddle);
    tlacitkoMagnet.visible = tlacitkoStrelka.visible = false;
}

// The buttons go to the first corner where neither the magnet nor the compass lies below them.
void Magnet::showButtons() {
    constexpr double pitch = 56, clearance = 105;  // px: from button to button, around their middle
    for (const Point corner : {Point{522, 346}, {14, 346}, {14, 10}}) {
        const Point middle = corner + Point{pitch - 4, 22};
        tlacitkoMagnet.moveTo(corner);
        tlacitkoStrelka.moveTo(corner + Point{pitch, 0});
        if (stage::distance(middle, MCmagnet.place()) > clearance &&
            stage::distance(middle, MCstrelka.place()) > clearance)
            break;
    }
    tlacitkoMagnet.visible = tlacitkoStrelka.visible = true;
}

void Magnet::addCompasses() {
    // Only the needle turns, over its ring and below its pin.
    const auto addCompass = [this](const std::string& name, int i, int j) {
        constexpr double width = 4;  // px: half the needle's
        Item &ring = MCmagnetky.add(""), &needle = MCmagnetky.add(name);
        Item& pin = MCmagnetky.add("");
        for (Item* part : {&ring, &needle, &pin}) part->moveTo(30 + 64 * i, 30 + 68 * j);
        ring.art.line(1, 0xFFFFFF, 0.28).fill(0xFFFFFF, 0.07).circle(0, 0, 19).endFill();
        drawNeedle(needle.art, 16, width, onDark);
        drawPin(pin.art, width);
        return &needle;
    };
    for (int k = 0; k < int(poleMagnetek.size()); ++k)
        poleMagnetek[k] = addCompass("poleMagnetek" + std::to_string(k), k % pocet_i, k / pocet_i);
    constexpr int extraColumns = 3;  // on each side
    for (int i = -extraColumns; i < pocet_i + extraColumns; ++i) {
        for (int j = -1; j <= pocet_j; ++j) {
            if (i < 0 || i >= pocet_i || j < 0 || j >= pocet_j)
                surroundings.push_back(addCompass("", i, j));
        }
    }
    MCmagnetky.finger = stage::Finger::through;

    MCstrelka.moveTo(158, 302);  // over one of the small ones
    Item& dial = MCstrelka.add("dial");
    kit::ball(dial.art, 0, 0, 34, palette::brass);
    dial.art.fill(0xFBFCFD).circle(0, 0, 29).endFill().line(1, palette::softInk);
    dial.art.rays({}, 25, 28, 12).noLine();
    Film& MCukazovatko = MCstrelka.add<Film>(
        "MCukazovatko", 2, [](Drawing& d, int) { drawPinnedNeedle(d, 24, 6, onWhite); }, false);
    Item& arrows = dial.add("arrows");
    // Between four of the small ones, beside the large one.
    kit::handle(arrows.art, kit::Ways::everywhere, {.middle = {33, 36}});
    MCstrelka.handCursor = true;
    MCstrelka.onPress = [this, &MCukazovatko, &arrows](auto&) {
        MCukazovatko.goTo(2);
        arrows.visible = false;
        press(MCstrelka, rect, !arrows.isPressed());  // by its handle it stays beside the finger
    };
    MCstrelka.onMove = [this](auto&) { recompute(); };
    MCstrelka.onRelease = [this](auto&) {
        MCstrelka.stopDrag();
        showButtons();
        recompute();
    };
}

// --- The field

// Each pole draws or pushes with 100 / r, a rule of thumb: in nature it does with 1 / r^2. On the
// magnet itself a needle lies along it.
void Magnet::vypocetMagnetky(Item& needle, Point place) {
    const Point e = stage::polar(1, rotaceMagnetu), d = place - MCmagnet.place();
    const double along = d.x * e.x + d.y * e.y, across = d.y * e.x - d.x * e.y;
    if (std::abs(along) < halfLength && std::abs(across) < halfWidth) {
        needle.rotation = stage::degrees(rotaceMagnetu) + 90;
        return;
    }
    const auto fromPole = [](Point r) {
        const double distance = std::hypot(r.x, r.y);
        return r * (100 / std::pow(distance, podvod + 1));
    };
    const Point F = fromPole(d + e * (delka / 2)) - fromPole(d - e * (delka / 2));
    needle.rotation = stage::degrees(std::atan2(F.x, -F.y));
}

void Magnet::nastaveniMagnetek() {
    if (!MCmagnetky.visible) return;
    for (Item* compass : poleMagnetek) vypocetMagnetky(*compass, compass->place());
    for (Item* compass : surroundings) vypocetMagnetky(*compass, compass->place());
}

void Magnet::recompute() {
    vypocetMagnetky(MCstrelka, MCstrelka.place());
    // Only the needle turns: its dial stays, and the handle beside it.
    MCstrelka.child("dial")->rotation = -MCstrelka.rotation;
    nastaveniMagnetek();
}

// The end handles stand at the magnet's ends.
void Magnet::nastavUkazovatka(double angle) {
    const Point end = stage::polar(halfLength, angle);
    MCukazovatkoL.moveTo(MCmagnet.place() - end);
    MCukazovatkoR.moveTo(MCmagnet.place() + end);
    showButtons();
    recompute();
}

// Two loops, one the mirror image of the other: half an ellipse near the axis, half a lower one
// beyond.
void Magnet::silocara(int n, double p) {
    const double a = 96 * p / 102;  // px: half the loop's length
    // px: the ellipses' heights. The smallest loops reach past the axis, into the magnet.
    const double inner = p < 51 ? p + 9 : p < 76 ? p + 2 : p, outer = 90 * p / 102;
    const auto quarter = [this](Point corner, Point end) {  // of an ellipse, below this corner
        constexpr double roundness = 0.5523;  // of the way to the corner lie the curve's handles
        const Point from = MCmagnet.art.pen();
        MCmagnet.art.cubicTo(from + (corner - from) * roundness, end + (corner - end) * roundness,
                             end);
    };
    for (const double side : {-1.0, 1.0}) {
        const double near = side * (p - inner), middle = side * p, far = side * (p + outer);
        MCmagnet.art.moveTo(-a, middle);
        quarter({-a, near}, {0, near});
        quarter({a, near}, {a, middle});
        quarter({a, far}, {0, far});
        quarter({-a, far}, {-a, middle});
    }
    if (n == 0) MCmagnet.art.moveTo(-1600, 0).lineTo(1600, 0);

    // Arrows at both far points, and where the lines come out of the magnet's surroundings and go
    // back, 50 and 60 px from the axis: each points at the place 1 px on.
    Item** arrows = &poleKot[pocetKot * n];
    arrows[0]->moveTo(0, -p - outer);
    arrows[1]->moveTo(0, p + outer);
    const auto onEllipse = [&](double y) { return a * std::cos(std::asin((y - p) / inner)); };
    const Point right{onEllipse(50), -50}, left{-onEllipse(60), -60};
    const Point rightStep = Point{onEllipse(49), -49} - right,
                leftStep = left - Point{-onEllipse(59), -59};
    for (const double side : {1.0, -1.0}) {
        Item &R = *arrows[side > 0 ? 2 : 4], &L = *arrows[side > 0 ? 3 : 5];
        R.moveTo(right.x, side * right.y);
        L.moveTo(left.x, side * left.y);
        R.rotation = side * stage::degrees(std::atan2(rightStep.y, rightStep.x));
        L.rotation = side * stage::degrees(std::atan2(leftStep.y, leftStep.x));
    }
}

void Magnet::ukazatSilocary(bool shown) {
    MCmagnet.art.clear();
    MCmagnet.art.line(0.5, lineColour);  // all in one stroke, which is painted faster than many
    for (int n = 0; shown && n < int(std::size(fieldLines)); ++n) silocara(n, fieldLines[n]);
    MCmagnet.art.noLine();
    for (Item* arrow : poleKot) arrow->visible = shown;
    MCkota1.visible = MCkota2.visible = shown;
}

void Magnet::klikStrelka() {
    ukazatStrelka = Compasses((ukazatStrelka + 1) % 4);
    MCstrelka.visible = ukazatStrelka == all || ukazatStrelka == large;
    MCmagnetky.visible = ukazatStrelka == all || ukazatStrelka == small;
    recompute();
}

}  // namespace

const stage::Registration here = stage::simulation<Magnet>("mag_magnet");

}  // namespace mag_magnet
