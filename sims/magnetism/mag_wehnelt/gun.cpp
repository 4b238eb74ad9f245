#include "sims/magnetism/mag_wehnelt/gun.h"

#include <cmath>

namespace mag_wehnelt {

using kit::Point3;
using stage::Point;

namespace {

constexpr stage::Colour fialova = 0xFF00FF;
constexpr double konecTrysky = -78;  // px along x from the bulb's middle

void tah(stage::Drawing& pen, const Pohled& pohled, const std::vector<Point3>& body) {
    std::vector<Point> naScene;
    for (const Point3& p : body) naScene.push_back(pohled.naScene(p));
    pen.polyline(naScene);
}

void plocha(stage::Drawing& pen, const Pohled& pohled, const std::vector<Point3>& body) {
    std::vector<Point> naScene;
    for (const Point3& p : body) naScene.push_back(pohled.naScene(p));
    pen.polygon(naScene);
}

}  // namespace

Point3 Pohled::dejSouradnice(Point3 p) const {
    return kit::turnedZ(kit::turnedY(kit::turnedX(p, otoceniX), otoceniY), otoceniZ);
}

Point Pohled::naScene(Point3 p) const {
    const Point3 q = dejSouradnice(p);
    return {q.x, q.y};
}

// --- Marks: they change only when the field turns round, starts or ends.

CmagWehneltKrizky::CmagWehneltKrizky(const Pohled& pohled, int indukce)
    : pohled(pohled), indukce(indukce) {
    nakresliKrizek();
}

void CmagWehneltKrizky::zmena(const Pohled& novy, int nova) {
    pohled = novy;
    const bool jinak = indukce * nova <= 0;
    indukce = nova;
    if (jinak) nakresliKrizek();
}

void CmagWehneltKrizky::nakresliKrizek() {
    pen.clear();
    pen.line(1, fialova);
    if (indukce > 0) {
        tah(pen, pohled, {{-4, 0, -4}, {4, 0, 4}});
        tah(pen, pohled, {{-4, 0, 4}, {4, 0, -4}});
    } else if (indukce < 0) {
        std::vector<Point3> tecka;
        for (int uhel = 0; uhel < 360; uhel += 30)
            tecka.push_back(
                {2 * std::cos(stage::radians(uhel)), 0, 2 * std::sin(stage::radians(uhel))});
        pen.fill(fialova);
        plocha(pen, pohled, tecka);
        pen.endFill();
    }
}

// --- Arrow

CmagWehneltIndukce::CmagWehneltIndukce(const Pohled& pohled, int indukce) : pohled(pohled) {
    nakresliIndukci(indukce);
}

void CmagWehneltIndukce::zmena(const Pohled& novy, int indukce) {
    pohled = novy;
    nakresliIndukci(indukce);
}

void CmagWehneltIndukce::nakresliIndukci(int indukce) {
    pen.clear();
    if (indukce == 0) return;
    const double v = -0.15 * indukce;
    const double hrot = 55 * v, konec = -hrot;
    // The head is 24 px long, but never longer than the stretch from 15 v to the tip.
    const double hlava = indukce > 0 ? std::min(hrot + 24, 15 * v) : std::max(hrot - 24, 15 * v);
    pen.line(1, fialova).fill(0xFF99FF);
    plocha(pen, pohled,
           {{-6, konec, 0},
            {6, konec, 0},
            {6, hlava, 0},
            {15, hlava, 0},
            {0, hrot, 0},
            {-15, hlava, 0},
            {-6, hlava, 0}});
    pen.endFill();
}

// --- Gun

CmagWehneltElektroda::CmagWehneltElektroda(const Pohled& pohled) : pohled(pohled) {
    nakresliElektrodu();
}

void CmagWehneltElektroda::zmena(const Pohled& novy) {
    pohled = novy;
    nakresliElektrodu();
}

// Of the disc and the funnel the nearer one is drawn last.
void CmagWehneltElektroda::nakresliElektrodu() {
    constexpr double zacatek = -110;
    pen.clear();
    pen.line(9, 0x9FB2C2);  // the black gun shows on a bright holder
    tah(pen, pohled, {{zacatek, 0, 0}, {konecTrysky, 0, 0}});
    pen.line(1, 0);
    tah(pen, pohled, {{zacatek, 0, 3}, {konecTrysky, 0, 3}, {konecTrysky, 0, 0}});
    tah(pen, pohled, {{zacatek, 0, 0}, {konecTrysky, 0, 0}});
    tah(pen, pohled, {{zacatek, 0, -3}, {konecTrysky, 0, -3}});
    if (pohled.otoceniX > posunUhel) {
        nakresliNahore();
        nakresliDole();
    } else {
        nakresliDole();
        nakresliNahore();
    }
}

void CmagWehneltElektroda::kruh(double polomer, double z) {
    std::vector<Point3> body;
    for (int uhel = 0; uhel < 360; uhel += 15)
        body.push_back({konecTrysky + polomer * std::cos(stage::radians(uhel)),
                        polomer * std::sin(stage::radians(uhel)), z});
    plocha(pen, pohled, body);
}

void CmagWehneltElektroda::nakresliDole() {
    pen.line(2, 0).fill(0);
    kruh(4, 0);
    pen.endFill();
}

void CmagWehneltElektroda::nakresliNahore() {
    pen.line(1, 0);
    for (int i = 0; i < 5; ++i) {
        if (i == 4) pen.fill(0);
        kruh(1.7 + 0.7 * i, i - 7);
    }
    pen.endFill();
}

}  // namespace mag_wehnelt
