#include "sims/magnetism/mag_ferro/prism.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mag_ferro {

using kit::Point3;
using stage::Point;
namespace palette = stage::palette;

// --- Magnet

namespace {

constexpr stage::Colour sever = 0xFF0000, barva1 = 0x0000FF, barva2 = 0x009900;

// By their corners; the first two are the ends.
constexpr std::array<std::array<int, 4>, 6> steny{
    {{0, 1, 2, 3}, {4, 5, 6, 7}, {0, 1, 5, 4}, {1, 2, 6, 5}, {2, 3, 7, 6}, {3, 0, 4, 7}}};
constexpr int severniKonec = 0, jizniKonec = 1;

}  // namespace

CmagnetFerromagnetismus::CmagnetFerromagnetismus(double cara, double a, double b, double c,
                                                 Point3 pohled)
    : cara(cara) {
    const Point3 rohy[] = {
        {a / 2, b / 2, 0}, {a / 2, -b / 2, 0}, {-a / 2, -b / 2, 0}, {-a / 2, b / 2, 0}};
    for (std::size_t i = 0; i < 4; ++i) {
        hranol3Dstart[i] = rohy[i] + Point3{0, 0, c / 2};
        hranol3Dstart[i + 4] = rohy[i] - Point3{0, 0, c / 2};
        hranol3Dstart[i + 8] = rohy[i];
    }
    zmena(pohled.x, pohled.y, pohled.z);
}

void CmagnetFerromagnetismus::nastavOtoceni(double cil) {
    otoceni = 360 * stage::random();
    if (otoceni - cil > 180) otoceni -= 360;
    if (cil - otoceni > 180) otoceni += 360;
    zmena(otoceni, otoceniY, otoceniZ);
}

void CmagnetFerromagnetismus::zmena(double x, double y, double z) {
    otoceniX = x;
    otoceniY = y;
    otoceniZ = z;
    for (std::size_t i = 0; i < hranol3D.size(); ++i)
        hranol3D[i] = kit::dejSouradniceZYX({x, y, z}, hranol3Dstart[i]);
    nakresliHranol();
}

// The three faces that meet in the nearest corner are seen: an upper one is lit, one at the side
// lies in the shade.
void CmagnetFerromagnetismus::nakresliHranol() {
    const auto blizsi = [](Point3 p, Point3 q) { return p.z < q.z; };
    const int nejblizsi =
        int(std::max_element(hranol3D.begin(), hranol3D.begin() + 8, blizsi) - hranol3D.begin());
    const auto mnohouhelnik = [this](const std::array<int, 4>& stena, bool polovina, bool severni) {
        std::vector<Point> body;
        for (int roh : stena) {
            if (polovina && severni && roh >= 4) roh += 4;
            if (polovina && !severni && roh < 4) roh += 8;
            body.push_back({hranol3D[roh].x, hranol3D[roh].y});
        }
        pen.polygon(body);
    };
    pen.clear();
    for (int s = 0; s < int(steny.size()); ++s) {
        const auto& stena = steny[s];
        if (std::find(stena.begin(), stena.end(), nejblizsi) == stena.end()) continue;
        pen.line(cara, 0);
        if (s != jizniKonec) {
            pen.fill(sever);
            mnohouhelnik(stena, true, true);
            pen.endFill();
        }
        if (s != severniKonec) {
            pen.fill(modra ? barva1 : barva2);
            mnohouhelnik(stena, true, false);
            pen.endFill();
        }
        Point3 ven;  // from the middle of the box to that of the face
        for (const int roh : stena) ven = ven + hranol3D[roh] * 0.25;
        const double delka = std::hypot(ven.x, ven.y, ven.z);
        const bool nahore = -ven.y > 0.6 * delka, vpredu = ven.z > 0.7 * delka;
        pen.noLine();
        if (nahore || vpredu)
            pen.fill(0xFFFFFF, nahore ? 0.4 : 0.17);
        else
            pen.fill(palette::ink, 0.15);
        mnohouhelnik(stena, false, false);
        pen.endFill();
    }
}

// --- Pin

namespace {

constexpr Point stred{47, 308};  // px: the origin of the pins' space
constexpr double sklon = 5;      // px that the tip of a lying pin may hang lower than its head

constexpr int pocetHlavicek = 16;

void kresliHlavicku(stage::Drawing& art, int snimek) {
    constexpr std::array<stage::Colour, pocetHlavicek> barvy{
        0xE23B3B, 0xF2762E, 0xF5A623, 0xF7D038, 0xB7D433, 0x5DBB46, 0x2E9E6B, 0x2BB5B0,
        0x38A9E0, 0x2F6FDB, 0x4B4FD0, 0x7B46C9, 0xB044C0, 0xE0459B, 0xF08CA8, 0xF4F4F0};
    kit::ball(art, 0, 0, 5.5, barvy[snimek - 1]);
}

Point naScene(Point3 pohled, Point3 p) {
    const Point3 q = kit::dejSouradniceZYX(pohled, p);
    return stred + Point{q.x, q.y};
}

}  // namespace

CspendlikFerromagnetismusExterni::CspendlikFerromagnetismusExterni(Point3 pohled, Point3 hlavicka)
    : pohled(pohled),
      kulicka(hlavicka),
      uhel(2 * stage::pi * stage::random()),
      barvaKov(0x111111 * stage::Colour(stage::rounded(5 * stage::random()))) {
    moveTo(naScene(pohled, kulicka));
    add<stage::Film>("MChlavicka_20", pocetHlavicek, kresliHlavicku, false)
        .goTo(1 + int(pocetHlavicek * stage::random()));
    nakreslispendlik();
}

void CspendlikFerromagnetismusExterni::nakreslispendlik() {
    kresliKov(kulicka + Point3{delkaSpendliku * std::cos(uhel), delkaSpendliku * std::sin(uhel),
                               sklon * stage::random()});
}

void CspendlikFerromagnetismusExterni::magnetizace(double vyska) {
    const double naStole =
        std::sqrt(std::max(0.0, delkaSpendliku * delkaSpendliku - vyska * vyska));
    kresliKov(kulicka + Point3{naStole * std::cos(uhel), naStole * std::sin(uhel),
                               std::max(vyska, -delkaSpendliku)});
}

void CspendlikFerromagnetismusExterni::kresliKov(Point3 hrot) {
    const Point konec = naScene(pohled, hrot) - place();
    pen.clear();
    pen.line({.width = 2, .colour = barvaKov}).moveTo(0, 0).lineTo(konec);
}

}  // namespace mag_ferro
