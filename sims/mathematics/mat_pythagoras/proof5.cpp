// Fifth proof. The squares on a and b are cut across the hypotenuse; the pieces, moved without
// being turned, fill the square on c.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr double c = 270;  // px: the hypotenuse
// The square on it ends with the scene.
constexpr Point A{sceneSize.width / 2 - c / 2, sceneSize.height - c};
constexpr std::array<stage::Colour, 6> barvy1{0xFC7EFC, 0xFCFC7E, 0x7EFCFC,
                                              0x7EFC7E, 0xFC7E7E, 0x7E7EFC};  // of a^2
constexpr std::array<stage::Colour, 6> barvy2{0xFF00FF, 0xFFFF00, 0x00FFFF,
                                              0x00FF00, 0xFF0000, 0x0000FF};  // of b^2

// One of the squares on the legs, as it is cut. The one on b mirrors the one on a.
struct CutSquare {
    double leg, otherLeg;  // px: its leg, the other leg
    double angle;          // rad: opposite its leg
    double endX;           // px: x of the end of AB where it stands
    int outward;           // 1: it lies to the right of that end, -1: to the left
    const std::array<stage::Colour, 6>& colours;
};

class Cpytagoras5 : public Item {
public:
    Cpytagoras5();

private:
    void nastaveni();  // the triangle and its squares
    void nakreslit();  // the cuts and the pieces
    void cut(const CutSquare&);
    void addPiece(const std::vector<Point>&, Point offset, stage::Colour, double strength);

    Apex apex{c, {97.2, -129.6}};  // the triangle 4-3-5, 54 px a unit
    Item &MCctverecA = add("MCctverecA"), &MCctverecB = add("MCctverecB");
    Item &MCctverecC = add("MCctverecC"), &MCtrojuhelnik = add("MCtrojuhelnik");
    // MCvybarvit: the pieces; MCrez: the cuts.
    Item &MCvybarvit = add("MCvybarvit"), &MCrez = add("MCrez"), &labels = add("labels");
    Item& MCukazovatkoT = addHandle(*this, "MCukazovatkoT", kit::Ways::upright);
};

Cpytagoras5::Cpytagoras5() {
    for (Item* item : {&MCtrojuhelnik, &MCctverecB, &MCctverecC, &MCvybarvit, &MCrez, &labels})
        item->moveTo(A);
    MCctverecA.moveTo(A + Point{c, 0});
    MCukazovatkoT.moveTo(A + apex.C);
    kit::dragWithin(MCukazovatkoT, {A.x - 50, A.y - 10, c + 100, -(c + 50)}, [this] {
        nastaveni();
        nakreslit();
    });
    nastaveni();
    nakreslit();

    constexpr double scale = 0.94;  // so the square on c has room below it
    setScale(scale);
    moveTo({sceneSize.width / 2 * (1 - scale), sceneSize.height / 2 * (1 - scale)});
}

void Cpytagoras5::nastaveni() {
    apex = Apex(c, MCukazovatkoT.place() - A);
    MCukazovatkoT.rotation = apex.fi;
    const double tilt = stage::degrees(apex.alfa);
    MCctverecA.rotation = -tilt;
    MCctverecB.rotation = 90 - tilt;
    const auto outline = [](Item& item, const std::vector<Point>& corners) {
        item.pen.clear();
        drawPolygon(item.pen, corners, bila);
    };
    outline(MCctverecA, square(apex.a, 1, -1));
    outline(MCctverecB, square(apex.b, -1, -1));
    outline(MCctverecC, square(c));
    MCtrojuhelnik.pen.clear();
    drawPolygon(MCtrojuhelnik.pen, {{0, 0}, {c, 0}, apex.C}, zelena, zelenaT);
    labels.pen.clear();
    labelSides(labels.pen, {0, 0}, {c, 0}, apex.C);
}

void Cpytagoras5::nakreslit() {
    Drawing& cuts = MCrez.pen;
    cuts.clear();
    MCvybarvit.pen.clear();
    cuts.line(1, cerna);
    cuts.moveTo(apex.C.x, 0).lineTo(apex.C.x, c);  // from the altitude's foot through c^2
    cuts.moveTo(0, apex.C.y).lineTo(c, apex.C.y);
    cut({apex.a, apex.b, apex.alfa, c, 1, barvy1});
    cut({apex.b, apex.a, apex.beta, 0, -1, barvy2});
}

// A piece where it was cut, and where it goes. `strength`: of its outline.
void Cpytagoras5::addPiece(const std::vector<Point>& corners, Point offset, stage::Colour colour,
                           double strength) {
    const stage::Colour edge = stage::mix(colour, edgeColour(colour), strength);
    std::vector<Point> moved;
    for (Point p : corners) moved.push_back(p + offset);
    drawPolygon(MCvybarvit.pen, corners, colour, edge);
    drawPolygon(MCvybarvit.pen, moved, colour, edge);
}

void Cpytagoras5::cut(const CutSquare& square) {
    const double h = -apex.C.y;  // px: the altitude
    // px: how wide the strip of c^2 is that it will fill
    const double strip = square.outward > 0 ? c - apex.C.x : apex.C.x;
    const double strength = std::min(strip / 12, 1.0);         // narrow strips would be all outline
    const double slant = square.leg / std::cos(square.angle);  // px: a cut from side to side
    // Its outer corners: next to C, next to AB.
    const Point cornerAtC{apex.C.x + square.outward * h, apex.C.y - strip};
    const Point cornerAtAB{square.endX + square.outward * h, -strip};

    struct Cut {
        Point bottom, top;
        bool isBeyondCorner;  // it ends beyond the corner next to C
    };
    std::vector<Cut> cuts;
    MCrez.pen.line(1, cerna, strength);
    for (int j = 0; j * strip < h; ++j) {
        const double t = j * strip, x = square.endX + square.outward * t;
        const double bottom = -t * std::tan(square.angle);
        const bool isBeyondCorner = t >= h - strip;
        const double top =
            isBeyondCorner ? -strip - (h - t) * square.otherLeg / square.leg : bottom - slant;
        cuts.push_back({{x, bottom}, {x, top}, isBeyondCorner});
        MCrez.pen.moveTo(x, bottom).lineTo(x, top);
    }

    const auto withCorner = [&](std::vector<Point> corners, const Cut& last) {
        if (last.isBeyondCorner) corners.push_back(cornerAtC);
        return corners;
    };
    // What lies over AB goes straight down.
    const Point levelWithC{square.endX, apex.C.y};
    addPiece(withCorner({apex.C, levelWithC, cuts[0].top}, cuts[0]), {0, c + h}, square.colours[4],
             strength);
    addPiece({apex.C, levelWithC, {square.endX, 0}}, {0, h}, square.colours[5], strength);
    // What lies between two cuts goes aside and down, into the strip.
    const int K = int(cuts.size()) - 1;
    for (int j = 1; j <= K; ++j) {
        const Cut &left = cuts[j - 1], &right = cuts[j];
        addPiece(withCorner({left.top, left.bottom, right.bottom, right.top}, right),
                 {-square.outward * j * strip, c - (j - 1) * slant - left.bottom.y},
                 square.colours[(j - 1) % 6], strength);
    }
    const Cut& last = cuts.back();  // beyond it lies the outer corner
    addPiece({last.top, last.bottom, cornerAtAB}, {-square.outward * (K + 1) * strip, -last.top.y},
             square.colours[K % 6], strength);
}

}  // namespace

stage::Owned proof5() { return std::make_unique<Cpytagoras5>(); }

}  // namespace mat_pythagoras
