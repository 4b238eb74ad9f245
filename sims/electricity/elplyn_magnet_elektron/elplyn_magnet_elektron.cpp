// A beam of electrons in a tube, bent by a magnet that is led below it.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/magnet.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace elplyn_magnet_elektron {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{340, 250};
constexpr double wallY = 150, frontY = 280;  // px: the table's edges, at the wall and in front
constexpr double standY = 165;               // px: where the tube stands on it
// Px. The beam runs along a screen: its left and its right edge, the upper and the lower one, and
// the middle between these.
constexpr double screenX = 84, obdelnikX = 236;
constexpr double obdelnikY1 = 38, obdelnikY2 = 74, obdelnikS = 56;
constexpr double startX = 41, startY = 55.25, controlY = 56;  // px: the beam's start, its bend
constexpr double fieldEnd = 272;                              // px: the tube's end, nearly
constexpr stage::Rect magnet{-14, -8, 26, 18};                // its front face
constexpr Point magnetDepth{4, -4};
constexpr double magnetHeight = 22;
constexpr Point handOffset{17, 2};              // the hand that holds it
constexpr stage::Rect source{92, 182, 72, 46};  // the source stands on the table

constexpr stage::Rect button{0, 0, 36, 29};

// Where the tube's leads go through its base, and on to the source.
constexpr kit::Terminal minusSocket{{14, standY - 3}, {0, 1}}, plusSocket{{64, standY - 3}, {0, 1}};

// One pole faces the viewer: beside the magnet its field runs from the north pole to the south
// one, into the picture or out of it, and so across the beam. The second look is bare steel.
void drawMagnet(Drawing& art, int look, bool northInFront) {
    const stage::Colour pole = northInFront ? kit::northPole : kit::southPole;
    kit::box(art, magnet, magnetDepth, look == 1 ? pole : palette::steel);
    const stage::Colour letter = look == 1 ? 0xFFFFFF : stage::mix(pole, palette::ink, 0.4);
    const stage::TextFormat format{.size = 15, .colour = letter, .bold = true};
    const char* const sign = northInFront ? "N" : "S";
    const stage::TextSize size = stage::measure(sign, format);
    art.add(stage::outlines(sign, format), stage::at(magnet.x + (magnet.width - size.width) / 2,
                                                     magnet.y + (magnet.height - size.height) / 2));
}

class Beam : public stage::Module {
public:
    Beam();

private:
    void drawTube();
    void drawSource();
    void tlacitkoKlik();        // turns the magnet over
    void tlacitkoKlikMagnet();  // gives it its other look
    void showMagnet();
    void placeMagnet();  // and its hand, where the finger has led them
    double beamY(double magnetY) const;
    void showField();
    void bendBeam();
    void drawBeam();
    void kresleni();  // a frame

    bool magnetModry = true;                                        // painted, not bare steel
    bool orientace = false;                                         // turned over
    const stage::Rect rect{140, 100, 180, 230 - magnetHeight / 2};  // where it may go

    Item& field = add("field");
    Item& MCstart = add("MCstart");    // the beam, from where it starts
    Item& MCridici = add("MCridici");  // where it bends
    Item& MCcil = add("MCcil");        // where it ends
    Item& glass = add("glass");
    Item& grip = add("grip");  // what a finger drags; a mere touch leaves it there
    Item& hand = add("hand");
    Film& MCmagnet = add<Film>("MCmagnet", 2, Film::Draw{}, false);
    Film& bMagnet = add<Film>("bMagnet", 2, Film::Draw{}, false);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Beam::Beam() : Module(sceneSize) {
    kit::darkRoom(*this, wallY);
    backdrop.fill(0x2E2118).rect(-kit::beyond, frontY, 2 * kit::beyond, kit::beyond).endFill();
    backdrop.fill(0x8A6A4E).rect(-kit::beyond, frontY, 2 * kit::beyond, 1.5).endFill();
    // The table's boards run towards the viewer.
    backdrop.line(0.75, 0x2E2118, 0.5);
    for (int i = -30; i <= 30; ++i) {
        const double x = 55 * i;
        backdrop.moveTo(170 + x, wallY + 2).lineTo(170 + 1.6 * x, frontY);
    }
    backdrop.noLine();
    kit::shadow(*this, {144, standY}, 274);
    drawTube();
    drawSource();
    MCstart.moveTo(startX, startY);
    MCridici.y = controlY;
    MCcil.x = obdelnikX;
    MCridici.visible = MCcil.visible = false;
    MCstart.pen.line(1, 0x00FF00).moveTo(0, 0).lineTo(MCcil.x - startX, 0);

    kit::hand(hand.art, 44);
    showMagnet();
    grip.moveTo(200, 104);
    placeMagnet();
    grip.onMove = [this](auto&) { placeMagnet(); };
    // Once taken, by its middle or by its hand, it goes on with the finger.
    MCmagnet.onPress = [this](auto&) { grip.startDrag(rect, true); };
    hand.onPress = [this](auto&) { grip.startDrag(rect); };
    for (Item* const item : {static_cast<Item*>(&MCmagnet), &hand}) {
        item->handCursor = true;
        item->onTap = [this](auto&) { tlacitkoKlik(); };
    }
    bMagnet.moveTo(8, sceneSize.height - 8 - button.height);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) { tlacitkoKlikMagnet(); };
    akceKresleni.start();
}

void Beam::tlacitkoKlik() {
    orientace = !orientace;
    MCmagnet.rotation = orientace ? 210 : 0;
    showMagnet();
}

void Beam::tlacitkoKlikMagnet() {
    magnetModry = !magnetModry;
    MCmagnet.goTo(magnetModry ? 1 : 2);
    bMagnet.goTo(magnetModry ? 1 : 2);
}

// Turned over it shows its other pole, which is drawn so that its letter can be read.
void Beam::showMagnet() {
    MCmagnet.draw([isTurned = orientace](Drawing& art, int look) {
        Drawing piece;
        drawMagnet(piece, look, !isTurned);
        const double direction = isTurned ? -1 : 1;
        art.add(piece, {direction, 0, 0, direction, 0, 0});
    });
    bMagnet.draw([isTurned = orientace](Drawing& art, int look) {
        stage::drawPlainButton(art, button.width, button.height);
        Drawing small;
        drawMagnet(small, look, !isTurned);
        constexpr double k = 0.8;
        art.add(small, {k, 0, 0, k, button.width / 2 - 1, button.height / 2 + 1.5});
    });
}

void Beam::placeMagnet() {
    MCmagnet.moveTo(grip.place());
    hand.moveTo(grip.place() + handOffset);
}

void Beam::drawTube() {
    // It stands on two posts.
    for (const double x : {41.0, 259.0})
        kit::plate(art, {x - 5, 80, 10, standY - 78}, 3, palette::wood);
    kit::plate(art, {6, standY - 8, 276, 10}, 3, palette::wood);

    // The glowing screen along the beam, the cathode before its slit, the anode behind.
    constexpr double width = obdelnikX - screenX, height = obdelnikY2 - obdelnikY1;
    art.fill(0x0E2A1C).rect(screenX, obdelnikY1, width, height).endFill();
    art.line(0.75, 0x2F6B4A).rect(screenX, obdelnikY1, width, height);
    for (int i = 1; i < 8; ++i) {
        const double x = screenX + width * i / 8;
        art.moveTo(x, obdelnikY1).lineTo(x, obdelnikY2);
    }
    art.moveTo(screenX, obdelnikS).lineTo(obdelnikX, obdelnikS).noLine();
    kit::plate(art, {34, 40, 6, 32}, 2, palette::steel);
    kit::plate(art, {62, 36, 5, 17}, 1, palette::brass);
    kit::plate(art, {62, 58, 5, 17}, 1, palette::brass);
    const auto addSocket = [this](const kit::Terminal& terminal, stage::Colour colour) {
        constexpr double scale = 0.6;  // the base is narrower than a socket
        Drawing whole;
        kit::socket(whole, {}, colour);
        art.add(whole, {scale, 0, 0, scale, terminal.at.x, terminal.at.y});
    };
    addSocket(minusSocket, kit::toMinusInDark);
    addSocket(plusSocket, kit::toPlus);
    constexpr Point left{-1, 0}, down{0, 1}, up{0, -1};
    kit::Lead({{34, 56}, left}, {minusSocket.at, up}).draw(art, kit::toMinusInDark, 2.5);
    kit::Lead({{64, 75}, down}, {plusSocket.at, up}).draw(art, kit::toPlus, 2.5);
    const stage::TextFormat format{.size = 18, .colour = 0xFFFFFF, .bold = true};
    art.add(stage::outlines("−", format), stage::at(minusSocket.at.x + 6, 90));
    art.add(stage::outlines("+", format), stage::at(plusSocket.at.x + 6, 90));

    glass.art.line(1.5, 0x9CC7E0, 0.8).fill(0xBFE0F2, 0.1);
    glass.art.path(
        "M18 56C18 34 30 26 48 26H232C262 26 282 38 282 56C282 74 262 86 232 86H48C30 86 18 78 18 "
        "56Z");
    glass.art.endFill();
    glass.art.line(3, 0xFFFFFF, 0.25).moveTo(52, 32).lineTo(226, 32).noLine();
    glass.finger = stage::Finger::through;
}

void Beam::drawSource() {
    kit::shadow(art, {source.x + source.width / 2, source.bottom()}, source.width);
    const kit::Ends ends = kit::source(art, source);
    kit::Lead(minusSocket, ends.left).draw(art, kit::toMinusInDark, 2.5);
    kit::Lead(plusSocket, {174, ends.right.at.x + 6}, ends.right).draw(art, kit::toPlus, 2.5);
}

// The y at which the beam passes the magnet's left edge: the higher the magnet, the farther from
// the middle line. Below some place it bends nothing.
double Beam::beamY(double magnetY) const {
    return orientace ? std::min(-483572.1 / (magnetY * magnetY) + 83.58, obdelnikS)
                     : std::max(334543.74 / (magnetY * magnetY) + 32.93, obdelnikS);
}

// Where the magnet's field crosses the tube: crosses run into the picture, dots come out of it.
void Beam::showField() {
    // Seen as soon as the beam bends, and most at the magnet's highest place.
    const double strength =
        std::sqrt((beamY(MCmagnet.y) - obdelnikS) / (beamY(rect.y) - obdelnikS));
    field.pen.clear();
    if (strength == 0) return;
    for (int i = -2; i <= 2; ++i) {
        for (const double y : {46.0, 66.0}) {
            const double x = MCmagnet.x + 17 * i, r = 4.5;
            if (x > fieldEnd) continue;
            field.pen.line(1, 0x8FD0FF, strength * (1 - 0.25 * std::abs(i))).circle(x, y, r);
            if (orientace) {
                field.pen.circle(x, y, 0.8);
            } else {
                field.pen.moveTo(x - 3, y - 3)
                    .lineTo(x + 3, y + 3)
                    .moveTo(x - 3, y + 3)
                    .lineTo(x + 3, y - 3);
            }
        }
    }
    field.pen.noLine();
}

void Beam::kresleni() {
    showField();
    bendBeam();
    drawBeam();
}

// It bends before the magnet, passes it and goes straight on to the edge of the screen.
void Beam::bendBeam() {
    MCridici.x = 0.73 * MCmagnet.x + 6.54;
    const double magnetLeft = MCmagnet.x - MCmagnet.width() / 2;  // always behind the bend
    const double y = beamY(MCmagnet.y);
    const double slope = (y - MCridici.y) / (magnetLeft - MCridici.x),
                 intercept = y - slope * magnetLeft, endY = slope * obdelnikX + intercept;
    if (orientace && endY < obdelnikY1)
        MCcil.moveTo((obdelnikY1 - intercept) / slope, obdelnikY1);
    else if (!orientace && endY > obdelnikY2)
        MCcil.moveTo((obdelnikY2 - intercept) / slope, obdelnikY2);
    else
        MCcil.moveTo(obdelnikX, endY);
}

// It trembles, most of all at its end.
void Beam::drawBeam() {
    const double endX = 2 * (stage::random() - 0.5), bendY = stage::random() - 0.5,
                 endY = 3 * (stage::random() - 0.5);  // px aside
    MCstart.y = startY + endY / 4;
    const Point bend = MCridici.place() + Point{0, bendY} - MCstart.place();
    const Point end = MCcil.place() + Point{endX, endY} - MCstart.place();
    MCstart.pen.clear();
    for (const auto& [width, opacity] : {std::pair{5.0, 0.25}, {1.0, 1.0}})  // its glow, itself
        MCstart.pen.line(width, 0x00FF00, opacity).moveTo(0, 0).curveTo(bend, end);
}

}  // namespace

const stage::Registration here = stage::simulation<Beam>("elplyn_magnet_elektron");

}  // namespace elplyn_magnet_elektron
