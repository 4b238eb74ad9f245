#include "sims/magnetism/mag_vodic/board.h"

#include <algorithm>
#include <cmath>
#include <string_view>
#include <tuple>
#include <utility>

#include "common/arrow.h"
#include "common/art.h"
#include "stage/formula.h"
#include "stage/text.h"

namespace mag_vodic {

namespace palette = stage::palette;
using stage::Colour;
using stage::Drawing;
using stage::Item;
using stage::pi;

namespace {

constexpr double standing = 270, hanging = 90;  // degrees about x: on the board, below it
constexpr double halfBoard = 121;               // px
constexpr Colour fieldColour = 0x2E73B8, vectorColour = 0xC2362F, distanceColour = 0x2E9E5B;
// Of the field lines that step back behind the one through the compass.
constexpr Colour paleFieldColour = 0x6F9DCD;
constexpr struct {
    const char* name;
    double z;
} heights[] = {
    {"MCsilocary22", -220}, {"MCsilocary11", -110}, {"MCsilocary0", 0}, {"MCsilocary1", 110}};
constexpr double radii[] = {38, 70};  // px: of the field lines
// How long each part of the conductor is, as a multiple of the electrons' way, which repeats along
// it: the upper part leaves a high screen, too, and the lower one, seen from above, goes far down
// before it leaves the picture.
constexpr int upperTimes = 2, lowerTimes = 9;

void drawHalfCircle(Drawing& art, double r, bool inFront, Colour colour) {
    art.line({.width = 1.75, .colour = colour, .scales = false})
        .arc(0, 0, r, inFront ? 180 : 0, inFront ? 360 : 180)
        .noLine();
}

// An arrowhead at a bearing on a circle, along it or against it.
void drawHeadOnCircle(Drawing& art, double r, double bearing, bool along) {
    Drawing head;
    kit::arrowHead(head, paleFieldColour, bearing + (along ? 90 : -90), 13);
    art.add(head, stage::at(stage::polar(r, stage::radians(bearing))));
}

// A letter that stands beside its item's place and faces the viewer, with a white rim that parts it
// from the lines.
void addLetter(Item& item, const char* text, Colour colour) {
    constexpr double size = 24, rim = 3;  // px
    const Drawing coloured = stage::formula(text, size, colour);
    const Drawing white = stage::formula(text, size, 0xFFFFFF);
    Item& letter = item.add("letter");
    for (int i = 0; i < 12; ++i) {
        const double a = 2 * pi * i / 12;
        letter.art.addCentred(white, stage::polar(rim, a));
    }
    letter.art.addCentred(coloured, {});
}

// How far above the board a point of the conductor is that is seen at this y of the scene.
double heightOnConductor(double y, double tilt) {
    const double eyeDistance = 320 / std::tan(stage::radians(fieldOfView / 2));  // px: the eye's
    const double a = stage::radians(tilt), fromEye = y - eyeY;
    return eyeDistance * (boardsY - y) / (eyeDistance * std::sin(a) + fromEye * std::cos(a));
}

// Turns an item, but keeps its letter upright.
void turn(Item& item, double degrees) {
    item.rotation = degrees;
    if (Item* letter = item.child("letter")) letter->rotation = -degrees;
}

// The needle swings to one of its sides. If it comes from the other one, it goes to the left or to
// the right.
constexpr int swingFrames = 30;
constexpr const char* swings[] = {"N1", "N2", "S1", "S2"};

double restOf(std::string_view swing) { return swing[0] == 'N' ? 180 : 0; }

// How much of its way is left.
double remainderAt(int frame) {
    const int phase = (frame - 1) % swingFrames;
    const double t = double(phase) / (swingFrames - 1);
    return phase == swingFrames - 1 ? 0 : std::exp(-4.5 * t) * std::cos(3.5 * pi * t);
}

}  // namespace

// Bold and with serifs: a bare letter would be a stroke.
void drawCurrentSign(Drawing& art, stage::Point middle) {
    art.line(1.75, palette::current).fill(0xFFFFFF, 0.92).circle(middle, 15).endFill().noLine();
    art.addCentred(stage::outlines("I", {.size = 25,
                                         .colour = stage::mix(palette::current, palette::ink, 0.35),
                                         .bold = true,
                                         .italic = true,
                                         .face = "Times New Roman"}),
                   middle);
}

Board::Board(double towardsMiddle) {
    // From below the board upward, and at each height from behind the conductor to the front.
    for (int i = 0; i < 2; ++i) side(false).fieldLines[i] = &addFieldLines(i, false);
    addConductor("MCvodic11", hanging, lower, lowerTimes);
    for (int i = 0; i < 2; ++i) side(true).fieldLines[i] = &addFieldLines(i, true);
    addGlass();
    for (int i = 2; i < heightCount; ++i) side(false).fieldLines[i] = &addFieldLines(i, false);
    addCompass(false);
    addVector(false);
    addConductor("MCvodic1", standing, upper, upperTimes);
    for (int i = 2; i < heightCount; ++i) side(true).fieldLines[i] = &addFieldLines(i, true);

    // The upper ones stand to the right of the conductor, the lower ones towards the scene's
    // middle, clear of the switch and the formula.
    const auto addCurrentArrow = [this](const char* name, const char* caption, double turn,
                                        double z, double signZ, double side) {
        Item &arrow = add(name), &sign = add(caption);
        arrow.x = 10;
        arrow.z = z;
        arrow.turnX = turn;
        sign.x = 20;
        sign.z = signZ;
        // Drawn beside their places, where tilt() finds room for them.
        Item &arrowBeside = arrow.add("beside"), &signBeside = sign.add("beside");
        kit::arrow(arrowBeside.art, {0, 0}, {0, -60}, palette::current, 4);
        drawCurrentSign(signBeside.art);
        arrowBeside.x = 16 * side - arrow.x;
        signBeside.x = 42 * side - sign.x;
        return std::pair{&arrow, &sign};
    };
    std::tie(MCsipkaProud1, MCproud1) =
        addCurrentArrow("MCsipkaProud1", "MCproud1", hanging, 180, 150, 1);
    std::tie(MCsipkaProud2, MCproud2) =
        addCurrentArrow("MCsipkaProud2", "MCproud2", standing, -280, -250, towardsMiddle);
    addCompass(true);
    for (Item** arrow : {&MCsipka1, &MCsipka2}) {
        *arrow = &add(arrow == &MCsipka1 ? "MCsipka1" : "MCsipka2");
        kit::arrowHead((*arrow)->art, fieldColour, -90, 15);
        (*arrow)->z = vyskaStrelky;
    }
    addVector(true);
    for (Side& s : sides) {  // above the conductor, which would hide them
        const bool inFront = &s == &side(true);
        s.distanceLetter = &add(inFront ? "MCdPred" : "MCdZa");
        addLetter(*s.distanceLetter, "d", distanceColour);
        s.fieldLetter = &add(inFront ? "MCindukceBpred" : "MCindukceBza");
        addLetter(*s.fieldLetter, "vec{B}", vectorColour);
    }
}

Item& Board::addFieldLines(int height, bool inFront) {
    Item& fieldLines = add(std::string(heights[height].name) + (inFront ? "pred" : "za"));
    fieldLines.z = heights[height].z;
    for (double r : radii) drawHalfCircle(fieldLines.art, r, inFront, paleFieldColour);
    for (bool along : {true, false}) {  // along the bearings: the field of a current that flows up
        Item& heads = fieldLines.add(along ? "MCsipky1" : "MCsipky2");
        for (double r : radii) {
            for (double bearing : {50.0, 130.0})
                drawHeadOnCircle(heads.art, r, inFront ? -bearing : bearing, along);
        }
    }
    for (bool mirrored : {true, false}) {  // the field falls with 1 / r
        Item& marks = fieldLines.add(mirrored ? "MCindukce1" : "MCindukce2");
        for (double r : radii) kit::arrow(marks.art, {-r, 0}, {-r, -2700 / r}, vectorColour, 3);
        marks.turnX = mirrored ? 180 : 0;
    }
    return fieldLines;
}

Item& Board::addConductor(const char* name, double turn,
                          std::array<Item*, pocetElektronu>& electrons, int times) {
    Item& conductor = add(name);
    conductor.turnX = turn;
    const double length = times * maxVzdElektronu;
    const stage::Gradient copper{
        .stops = {{0, 0xE9B083, 0.95}, {0.35, 0xFBE3CF, 0.9}, {1, 0xB0673A, 0.95}},
        .box = {-7, -length, 14, length}};
    conductor.art.fill(copper).rect(-7, -length, 14, length).endFill();
    conductor.art.fill(0x8A4C27);  // its edges, which get thinner with the distance as it does
    for (const double x : {-7.4, 6.65}) conductor.art.rect(x, -length, 0.75, length);
    conductor.art.endFill();
    for (std::size_t i = 0; i < electrons.size(); ++i) {
        Item*& electron = electrons[i];
        electron = &conductor.add("CelektronVodicIndukce" + std::to_string(i));
        for (int k = 0; k < times; ++k) {
            const double y = -k * maxVzdElektronu;
            electron->art.fill(0x1E5FB4).circle(0, y, 4.6).endFill();
            electron->art.fill(0xFFFFFF).rect(-2.4, y - 0.6, 4.8, 1.2).endFill();
        }
    }
    return conductor;
}

void Board::addGlass() {
    constexpr double a = halfBoard, thickness = 7;
    Item& glass = add("glass");
    glass.art.line(1, 0x7FA6BD).fill(palette::glass, 0.62).rect(-a, -a, 2 * a, 2 * a).endFill();
    glass.art.line(0.75, 0xFFFFFF, 0.7);
    for (double k = -a + 11; k < a; k += 22)
        glass.art.moveTo(k, -a).lineTo(k, a).moveTo(-a, k).lineTo(a, k);
    glass.art.noLine().fill(palette::ink, 0.18).ellipse(3, 3, 12, 12).endFill();
    Item& edge = add("edge");
    edge.y = -a;
    edge.turnX = hanging;
    edge.art.line(0.75, 0x6E97AF)
        .fill(0x9CC4D8, 0.9)
        .rect(-a, -thickness, 2 * a, thickness)
        .endFill();
}

void Board::addCompass(bool inFront) {
    Side& s = side(inFront);
    const std::string suffix = inFront ? "pred" : "za", capitalSuffix = inFront ? "Pred" : "Za";
    s.fieldLine = &add("MCsilocara" + capitalSuffix);
    drawHalfCircle(s.fieldLine->art, 100, inFront, fieldColour);
    s.fieldLine->z = vyskaStrelky;

    const auto addPart = [&](const std::string& name, double z, double turn) {
        Item& item = add(name);
        item.z = z;
        item.turnX = turn;
        return &item;
    };
    s.baseBottom = addPart("MCpodstavec1" + suffix, 0, 0);
    s.baseBottom->art.fill(palette::ink, 0.15)
        .circle(4, -3, 17)
        .endFill()
        .line(0.75, 0x6D7985)
        .fill(0x97A4B0)
        .circle(0, 0, 15)
        .endFill();
    s.baseSide = addPart("MCpodstavec0" + suffix, 0, standing);
    s.baseSide->art
        .fill(stage::Gradient{.stops = {{0, 0xE4EAF0}, {0.4, 0xB4C0CB}, {1, 0x7B8794}},
                              .box = {-15, -8, 30, 8}})
        .rect(-15, -8, 30, 8)
        .endFill();
    s.baseTop = addPart("MCpodstavec2" + suffix, 8, 0);
    s.baseTop->art.line(0.75, 0x7B8794).fill(0xD5DDE5).circle(0, 0, 15).endFill();
    s.pin = addPart("MCjehla" + capitalSuffix, 0, standing);
    s.pin->art.line(2, 0x5C6B7B).moveTo(0, -8).lineTo(0, -vyskaStrelky).noLine();

    s.needle = &add<stage::Film>("MCstrelka" + capitalSuffix, swingFrames * int(std::size(swings)),
                                 stage::Film::Draw{}, false);
    s.needle->z = vyskaStrelky;
    Item& magnet = s.needle->add("magnet");  // its north pole red, pointing to the viewer
    magnet.art.line(0.75, 0x7A1F1B).fill(0xD8322B).polygon({{-7, 0}, {0, -31}, {7, 0}}).endFill();
    magnet.art.line(0.75, 0x1E3F66)
        .fill(0x8FA3B5)
        .polygon({{-7, 0}, {0, 31}, {7, 0}})
        .endFill()
        .noLine();
    magnet.art.fill(palette::brass).circle(0, 0, 3).endFill();
    for (int i = 0; i < int(std::size(swings)); ++i) {
        s.needle->label(1 + i * swingFrames, swings[i]);
        s.needle->rule((i + 1) * swingFrames, [film = s.needle] { film->stop(); });
    }
    s.needle->pose([this, &magnet, needle = s.needle](int frame) {
        magnet.rotation = restOf(needle->label()) + swingStart * remainderAt(frame);
    });
}

void Board::addVector(bool inFront) {
    Side& s = side(inFront);
    const std::string suffix = inFront ? "pred" : "za", capitalSuffix = inFront ? "Pred" : "Za";
    const auto addLine = [this](const std::string& name, Colour colour, double width) {
        Item& item = add(name);
        item.art.line({.width = width, .colour = colour, .cap = stage::Cap::flat, .scales = false})
            .moveTo(0, 0)
            .lineTo(0, -100)
            .noLine();
        return &item;
    };
    const auto addHead = [this](const std::string& name, Colour colour, double bearing,
                                double size) {
        Item& item = add(name);
        kit::arrowHead(item.art, colour, bearing, size);
        return &item;
    };
    s.distanceLine = addLine("MCcaraD" + suffix, distanceColour, 2);
    s.distanceStart = addHead("MCsipkazelena1" + capitalSuffix, distanceColour, 90, 11);
    s.distanceEnd = addHead("MCsipkazelena2" + capitalSuffix, distanceColour, -90, 11);
    s.vectorLine = addLine("MCcara" + capitalSuffix, vectorColour, 4);
    s.vectorTip = addHead("MCsipka" + capitalSuffix, vectorColour, -90, 20);
}

void Board::smerSipek(Current current, double r) {
    for (Side& s : sides) {
        for (Item* fieldLines : s.fieldLines) {
            fieldLines->child("MCsipky1")->visible = current == Current::up;
            fieldLines->child("MCsipky2")->visible = current == Current::down;
        }
    }
    const double slope = stage::degrees(std::atan2(10, r * pomer));  // as the circle bends
    if (current == Current::down) {
        MCsipka1->rotation = slope;
        MCsipka2->rotation = 180 + slope;
    }
    if (current == Current::up) {
        MCsipka1->rotation = 180 - slope;
        MCsipka2->rotation = -slope;
    }
}

// Exactly beside the conductor the compass belongs to the back, its marks to the front.
void Board::smerIndukce(const Compass& compass, Current current) {
    for (bool inFront : {true, false}) {
        for (Item* fieldLines : side(inFront).fieldLines) {
            for (bool down : {true, false}) {
                Item& mark = *fieldLines->child(down ? "MCindukce1" : "MCindukce2");
                mark.visible = inFront == (compass.place.y <= 0) &&
                               current == (down ? Current::down : Current::up);
                if (mark.visible) mark.rotation = stage::degrees(compass.bearing) + 180;
            }
        }
    }
}

// The letters always face the viewer. Near the scene's upper and lower edge those of the current
// are clear of the field lines, and their arrows with them.
void Board::tilt(double degrees) {
    constexpr double topY = 19, bottomY = 383;                      // px
    constexpr double highest = 335, lowest = 30 - maxVzdElektronu;  // px: on the conductor
    constexpr double highestLetter = 300;  // px: it stays clear of the app's own strip
    turnX = degrees;
    const double topZ = std::min(heightOnConductor(topY, degrees), highest);
    double bottomZ = heightOnConductor(bottomY, degrees);
    if (bottomZ > 0 || bottomZ < lowest) bottomZ = lowest;  // deeper they would be small
    MCsipkaProud1->child("beside")->y = topZ + 19 - MCsipkaProud1->z;
    MCsipkaProud2->child("beside")->y = MCsipkaProud2->z - (bottomZ + 43);
    MCproud1->child("beside")->z = std::min(topZ, highestLetter) - MCproud1->z;
    MCproud2->child("beside")->z = bottomZ - MCproud2->z;
    for (Item* caption : {MCproud1, MCproud2}) caption->child("beside")->turnX = -degrees;
    for (const Side& s : sides)
        for (Item* mark : {s.distanceLetter, s.fieldLetter})
            mark->child("letter")->turnX = -degrees;
}

void Board::nastavProud(Current current) {
    MCsipkaProud1->visible = MCproud1->visible = current == Current::down;
    MCsipkaProud2->visible = MCproud2->visible = current == Current::up;
}

void Board::viditelnostSilocar(bool shown) {
    for (Side& s : sides) {
        for (Item* fieldLines : s.fieldLines) fieldLines->visible = shown;
    }
}

void Board::viditelnostAktualniSilocary(bool shown) {
    for (Item* item : {sides[0].fieldLine, sides[1].fieldLine, MCsipka1, MCsipka2})
        item->visible = shown;
}

void Board::pohybKompasu(const Compass& compass, Current current) {
    Side &here = side(compass.inFront()), &elsewhere = side(!compass.inFront());
    here.needle->moveTo(compass.place);
    here.needle->rotation = current == Current::none ? 180 : stage::degrees(compass.bearing);
    for (Side* s : {&here, &elsewhere}) {
        for (Item* part : {s->baseBottom, s->baseSide, s->baseTop, s->pin}) {
            part->visible = s == &here;
            if (part->visible) part->moveTo(here.needle->place());
        }
        s->needle->visible = s == &here;
    }
    if (current == Current::none) return;
    for (Side& s : sides) s.fieldLine->setSize(2 * compass.r, compass.r);
    MCsipka1->x = compass.r;
    MCsipka2->x = -compass.r;
}

void Board::smerAktualniIndukce(const Compass& compass, Current current) {
    neViditelnostAktualniCary();
    const Side& s = side(compass.inFront());
    const stage::Point needle = s.needle->place();
    const double psi = stage::degrees(compass.bearing) + 90;
    const double length = 5250 / compass.r;  // px: of B, which falls with 1 / r
    for (Item* mark : s.vectorParts()) {
        mark->visible = true;
        mark->z = vyskaStrelky;
        turn(*mark, psi);
    }
    s.distanceLine->setHeight(compass.r - 2);
    s.distanceEnd->moveTo(needle);
    s.distanceLetter->moveTo(needle.x / 2, needle.y / 2);
    // The distance's letter stands beside its line, away from the conductor as one sees it.
    const double toRight = std::cos(stage::radians(psi));  // of the item's x, on the board
    s.distanceLetter->child("letter")->moveTo(needle.x * toRight < 0 ? -15 : 15, 0);

    // Along the field circle: to the left of the way out for a current that flows up, else to the
    // right.
    const bool down = current == Current::down;
    const double towards = compass.bearing + (down ? -pi / 2 : pi / 2), tip = length + 9;
    s.vectorLine->moveTo(needle);
    s.vectorLine->setHeight(length);
    s.vectorLine->rotation = psi + (down ? 270 : 90);
    s.vectorTip->moveTo(needle + stage::polar(tip, towards));
    s.vectorTip->rotation = psi + (down ? 270 : 90);
    s.fieldLetter->moveTo(needle + (s.vectorTip->place() - needle) * 0.75);  // clear of the compass
    turn(*s.fieldLetter, down ? psi : psi + 180);
    s.fieldLetter->child("letter")->moveTo(0, down ? -24 : 24);  // away from the conductor
}

void Board::neViditelnostAktualniCary() {
    for (const Side& s : sides) {
        for (Item* mark : s.vectorParts()) mark->visible = false;
    }
}

double Board::needleDirection() const {
    return shownNeedle().rotation + shownNeedle().child("magnet")->rotation;
}

void Board::swingNeedle(const std::string& swing, double from) {
    swingStart = std::remainder(from - shownNeedle().rotation - restOf(swing), 360);
    if (std::abs(swingStart) > 179) swingStart = swing.back() == '1' ? -180 : 180;
    for (Side& s : sides) s.needle->goPlay(swing);
}

void Board::holdNeedle(const std::string& swing) {
    for (Side& s : sides) s.needle->goTo(swing);
}

}  // namespace mag_vodic
