#include "sims/magnetism/mag_ferro/prism.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mag_ferro {

using kit::Point3;
using stage::Point;
namespace palette = stage::palette;

// --- Magnet

namespace {

// The faces by their corners; the first two are the ends.
constexpr std::array<std::array<int, 4>, 6> steny{
    {{0, 1, 2, 3}, {4, 5, 6, 7}, {0, 1, 5, 4}, {1, 2, 6, 5}, {2, 3, 7, 6}, {3, 0, 4, 7}}};
constexpr int northEnd = 0, southEnd = 1;

}  // namespace

CmagnetFerromagnetismus::CmagnetFerromagnetismus(double lineWidth, double width)
    : lineWidth(lineWidth) {
    const double a = width / 2;
    const Point3 corners[] = {{a, a, 0}, {a, -a, 0}, {-a, -a, 0}, {-a, a, 0}};
    for (std::size_t i = 0; i < 4; ++i) {
        hranol3Dstart[i] = corners[i] + Point3{0, 0, width};
        hranol3Dstart[i + 4] = corners[i] - Point3{0, 0, width};
        hranol3Dstart[i + 8] = corners[i];
    }
    zmena(OTOCENI.x);
}

void CmagnetFerromagnetismus::nastavOtoceni() {
    otoceni = 360 * stage::random();
    if (OTOCENI.x - otoceni > 180) otoceni += 360;
    zmena(otoceni);
}

void CmagnetFerromagnetismus::zmena(double otoceniX) {
    for (std::size_t i = 0; i < hranol3D.size(); ++i)
        hranol3D[i] = kit::dejSouradniceZYX({otoceniX, OTOCENI.y, OTOCENI.z}, hranol3Dstart[i]);
    nakresliHranol();
}

void CmagnetFerromagnetismus::paint(bool blue) {
    modra = blue;
    nakresliHranol();
}

// The three faces that meet in the nearest corner are seen: an upper one is lit, one at the side
// lies in the shade.
void CmagnetFerromagnetismus::nakresliHranol() {
    const auto nearer = [](Point3 p, Point3 q) { return p.z < q.z; };
    const int nearest =
        int(std::max_element(hranol3D.begin(), hranol3D.begin() + 8, nearer) - hranol3D.begin());
    // A face, or its half in one colour.
    const auto polygon = [this](const std::array<int, 4>& face, bool half, bool northern) {
        std::vector<Point> points;
        for (int corner : face) {
            if (half && northern && corner >= 4) corner += 4;
            if (half && !northern && corner < 4) corner += 8;
            points.push_back({hranol3D[corner].x, hranol3D[corner].y});
        }
        pen.polygon(points);
    };
    pen.clear();
    for (int i = 0; i < int(steny.size()); ++i) {
        const auto& face = steny[i];
        if (std::find(face.begin(), face.end(), nearest) == face.end()) continue;
        pen.line(lineWidth, 0);
        if (i != southEnd) {
            pen.fill(north);
            polygon(face, true, true);
            pen.endFill();
        }
        if (i != northEnd) {
            pen.fill(modra ? barva1 : barva2);
            polygon(face, true, false);
            pen.endFill();
        }
        Point3 outward;  // from the middle of the box to that of the face
        for (const int corner : face) outward = outward + hranol3D[corner] * 0.25;
        const double length = std::hypot(outward.x, outward.y, outward.z);
        const bool isUpper = -outward.y > 0.6 * length, isFront = outward.z > 0.7 * length;
        pen.noLine();
        if (isUpper || isFront)
            pen.fill(0xFFFFFF, isUpper ? 0.4 : 0.17);
        else
            pen.fill(palette::ink, 0.15);
        polygon(face, false, false);
        pen.endFill();
    }
}

// --- Pin

namespace {

constexpr Point stred{47, 308};  // px: the origin of the pins' space
constexpr double sklon = 5;      // px that the tip of a lying pin may hang lower than its head

constexpr int headLooks = 16;

void drawHead(stage::Drawing& art, int look) {
    constexpr std::array<stage::Colour, headLooks> colours{
        0xE23B3B, 0xF2762E, 0xF5A623, 0xF7D038, 0xB7D433, 0x5DBB46, 0x2E9E6B, 0x2BB5B0,
        0x38A9E0, 0x2F6FDB, 0x4B4FD0, 0x7B46C9, 0xB044C0, 0xE0459B, 0xF08CA8, 0xF4F4F0};
    kit::ball(art, 0, 0, 5.5, colours[look - 1]);
}

// Where a point of the pins' space is drawn.
Point onTray(Point3 p) {
    const Point3 q = kit::dejSouradniceZYX(OTOCENI, p);
    return stred + Point{q.x, q.y};
}

}  // namespace

CspendlikFerromagnetismusExterni::CspendlikFerromagnetismusExterni(Point3 head)
    : kulicka(head),
      uhel(2 * stage::pi * stage::random()),
      barvaKov(0x111111 * stage::Colour(stage::rounded(5 * stage::random()))) {
    moveTo(onTray(kulicka));
    add<stage::Film>("MChlavicka_20", headLooks, drawHead, false)
        .goTo(1 + int(headLooks * stage::random()));
    nakreslispendlik();
}

void CspendlikFerromagnetismusExterni::nakreslispendlik() {
    drawShaft(kulicka + Point3{delkaSpendliku * std::cos(uhel), delkaSpendliku * std::sin(uhel),
                               sklon * stage::random()});
}

void CspendlikFerromagnetismusExterni::magnetizace(double height) {
    const double onTable =
        std::sqrt(std::max(0.0, delkaSpendliku * delkaSpendliku - height * height));
    drawShaft(kulicka + Point3{onTable * std::cos(uhel), onTable * std::sin(uhel),
                               std::max(height, -delkaSpendliku)});
}

void CspendlikFerromagnetismusExterni::drawShaft(Point3 tip) {
    const Point end = onTray(tip) - place();
    pen.clear();
    pen.line({.width = 2, .colour = barvaKov}).moveTo(0, 0).lineTo(end);
}

}  // namespace mag_ferro
