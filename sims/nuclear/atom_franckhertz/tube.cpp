#include "sims/nuclear/atom_franckhertz/tube.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "common/art.h"
#include "common/circuit.h"
#include "sims/nuclear/atom_franckhertz/curve.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace atom_franckhertz {

using stage::Film;
using stage::Item;
using stage::onLine;
using stage::Point;
namespace palette = stage::palette;

namespace {

// The electrons in each row on the cathode.
constexpr std::array<int, 12> rows{4, 8, 10, 10, 12, 12, 12, 12, 10, 10, 8, 4};
constexpr int pocetElektronu = 112;                            // all the electrons
constexpr double cathodeTilt = 85, gridTilt = 65, turn = 105;  // degrees
// An electron's states: it trembles in the first ones; from s0 on it collides.
constexpr int looks = 5, s0 = looks + 1, collisionEnd = 30;

int randomLook() { return int(std::floor(looks * stage::random() + 1)); }

// What brakes the electrons behind the grid, in hundredths of their way a frame squared: least at
// the peaks of the current, most at its lows. `pocetPozic`: how often they can have collided.
double braking(double U, int pocetPozic) {
    if (U < 1.5) return onLine(U, {0, 0.27}, {1.5, 0.54});
    constexpr std::array<Point, 6> bends{
        {{4.8, 0.27}, {6, 0.6}, {9.7, 0.27}, {11.2, 0.6}, {14.6, 0.27}, {15.2, 0.6}}};
    std::size_t i = 1;
    while (U > bends[i].x) ++i;
    return pocetPozic * onLine(U, bends[i - 1], bends[i]);
}

constexpr double mercury = 4.9;  // eV: what an atom of mercury takes

// The chance of a collision in a frame: 0.1 when its zone opens, 0.9 at the current's next low.
double collisionChance(std::size_t zone, double U) {
    constexpr std::array<double, 3> lows{6, 11.2, 15.8};  // V
    return stage::onLine(U, {mercury * double(zone + 1), 0.1}, {lows[zone], 0.9});
}

std::vector<Point> rim(double tilt) {
    std::vector<Point> points;
    for (int i = 0; i < 48; ++i) {
        const double a = 2 * stage::pi * i / 48, r = polomer + 3;
        points.push_back(dejTransformace(r * std::cos(a), r * std::sin(a), 0, tilt, turn));
    }
    return points;
}

void drawElectron(Film& film, stage::Colour colour) {
    Item& flash = film.add("flash");
    flash.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFFFFF, 0.95}, {0.3, 0xB07CFF, 0.85}, {1, 0x7A3CFF, 0}},
                        .box = {-13, -13, 26, 26}});
    flash.art.circle(0, 0, 13).endFill();
    Item& dot = film.add("dot");
    kit::ball(dot.art, 0, 0, 2.8, colour);
    film.pose([&flash, &dot](int state) {
        const bool collides = state >= s0;
        flash.visible = collides;
        flash.alpha = collides ? 1 - double(state - s0) / (collisionEnd - s0) : 0;
        const double a = state * 2 * stage::pi / looks;  // it trembles
        dot.moveTo(collides ? 0 : 0.8 * std::cos(a), collides ? 0 : 0.8 * std::sin(a));
    });
}

}  // namespace

Point dejTransformace(double x, double y, double z, double tilt, double turn) {
    const double alpha = stage::radians(-tilt), gamma = stage::radians(-turn);
    const double y1 = y * std::cos(alpha) - z * std::sin(alpha);
    return {x * std::cos(gamma) - y1 * std::sin(gamma), x * std::sin(gamma) + y1 * std::cos(gamma)};
}

Tube::Tube(Item& scene) {
    addDiscs(scene);
    std::vector<double> fromMiddle;  // squared
    const double spacing = 2 * polomer / double(rows.size());
    for (std::size_t r = 0; r < rows.size(); ++r) {
        for (int k = 0; k < rows[r]; ++k) {
            const double a = spacing * (double(r) - 5.5);
            const double b = spacing * (k + 0.5 - rows[r] / 2);
            fromMiddle.push_back(a * a + b * b);
            addElectron(int(electrons.size()), a, b);
        }
    }
    zamichane.resize(electrons.size());
    std::iota(zamichane.begin(), zamichane.end(), 0);
    std::stable_sort(zamichane.begin(), zamichane.end(),
                     [&](std::size_t i, std::size_t j) { return fromMiddle[i] < fromMiddle[j]; });
    constexpr std::size_t first = 48;  // the electron that sets out at once; the others wait
    for (std::size_t i = 0; i < electrons.size(); ++i) {
        Electron& e = electrons[i];
        toStart(e, i == first ? 0 : 2 * int(stage::rounded(pocetElektronu * stage::random())));
    }
}

void Tube::addDiscs(Item& scene) {
    // The glass with its vapour lies along the axis.
    constexpr double slope = -15, length = 322, ahead = 36, back = 42, r = 62;
    Item& glass = scene.add("glass");
    glass.moveTo(cathodeMiddle);
    glass.rotation = slope;
    const stage::Rect body{-back, -r, back + length + ahead, 2 * r};
    glass.art.line(2, 0xB9D3E2);
    glass.art.fill(stage::Gradient{
        .stops = {{0, 0x4B5F86}, {0.3, 0x27354F}, {1, 0x18222F}}, .box = body, .turn = 90});
    glass.art.roundRect(body.x, body.y, body.width, body.height, 40).endFill().noLine();
    glass.art.fill(0xFFFFFF, 0.28).roundRect(-10, -r + 7, length - 10, 5, 2.5).endFill();

    Item& leads = scene.add("leads");
    for (const auto& [place, colour] :
         {std::pair{cathodeMiddle, leadColour}, std::pair{gridMiddle, kit::toPlus},
          std::pair{anodeMiddle, leadColour}}) {
        const kit::Terminal onDisc{place + lowest, {0, 1}}, inGlass{place + belowGlass, {0, -1}};
        kit::Lead(onDisc, inGlass).draw(leads.art, colour);
    }

    const auto addDisc = [&](const char* name, Point place) -> Item& {
        Item& item = scene.add(name);
        item.moveTo(place);
        return item;
    };
    Item& MCbod1 = addDisc("MCbod1", cathodeMiddle);
    MCbod1.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                    .stops = {{0, 0xFF8A3A, 0.6}, {1, 0xFF8A3A, 0}},
                                    .box = {-40, -62, 80, 124}});
    MCbod1.art.ellipse(0, 0, 40, 62).endFill();
    MCbod1.art.line(2.5, 0xFFB05A);  // the heater behind it
    for (int i = 0; i <= 8; ++i) {
        const Point p = dejTransformace(40 - 10 * i, 0, i % 2 ? -15 : -8, cathodeTilt, turn);
        i == 0 ? MCbod1.art.moveTo(p) : MCbod1.art.lineTo(p);
    }
    MCbod1.art.line(1.25, 0x7A3B14).fill(0xF2A15E).polygon(rim(cathodeTilt)).endFill().noLine();

    Item& MCbod2 = addDisc("MCbod2", anodeMiddle);
    MCbod2.art.line(1.5, 0x33414F).fill(palette::steel).polygon(rim(gridTilt)).endFill();
    MCbod2.art.noLine();
    MCelektrony2 = &scene.add("MCelektrony2");

    Item& MCbodM = addDisc("MCbodM", gridMiddle);
    MCbodM.art.line(1, 0xE8C46A, 0.75);
    for (int i = -5; i <= 5; ++i) {  // a net
        const double x = 9 * i, y = std::sqrt((polomer + 3) * (polomer + 3) - x * x);
        for (const bool across : {false, true}) {
            const auto point = [&](double edge) {
                return dejTransformace(across ? edge : x, across ? x : edge, 0, gridTilt, turn);
            };
            const Point p = point(-y), q = point(y);
            MCbodM.art.moveTo(p).lineTo(q);
        }
    }
    MCbodM.art.line(2, 0xE8C46A).polygon(rim(gridTilt)).noLine();
    MCelektrony1 = &scene.add("MCelektrony1");
    for (Item* item : {MCelektrony1, MCelektrony2}) item->finger = stage::Finger::through;
}

void Tube::addElectron(int index, double a, double b) {
    const std::string number = "_" + std::to_string(index);
    Electron e;
    e.before = &MCelektrony1->add<Film>("CelektronFranckHertz1" + number, collisionEnd,
                                        Film::Draw{}, false);
    e.behind =
        &MCelektrony2->add<Film>("CelektronFranckHertz2" + number, looks, Film::Draw{}, false);
    drawElectron(*e.before, 0x7DBBFF);
    drawElectron(*e.behind, 0x9CFFD0);

    const Point onCathode = dejTransformace(a, b, 5, cathodeTilt, turn);
    const Point onGrid = dejTransformace(a, b, 0, gridTilt, turn);
    const Point start = cathodeMiddle + onCathode, anode = anodeMiddle + onGrid;
    e.xx = start.x, e.yy = start.y;
    e.uhel = std::atan2(anode.y - start.y, anode.x - start.x);
    e.vzdalenost = distance(start, anode);
    e.mrizka = distance(start, gridMiddle + onGrid);
    electrons.push_back(e);

    const auto i = std::size_t(index);
    e.before->label(s0, "s0");
    e.before->rule(collisionEnd, [this, i] { electrons[i].naraz = false; });
}

void Tube::toStart(Electron& e, int delay) {
    e.zpozdeni = delay;
    e.cas = 0;
    e.draha = e.urazeno = e.rychlost = 0;
    e.zaMrizkou = e.naraz = false;
    e.canCollide.fill(true);
    e.before->moveTo(e.xx, e.yy);
    e.before->goTo(randomLook());
    e.before->visible = true;
    e.behind->visible = false;
}

void Tube::placeElectron(const Electron& e) {
    const double s = e.zaMrizkou ? std::clamp(e.s(), e.mrizka, e.vzdalenost) : e.s();
    const Point place = Point{e.xx, e.yy} + stage::polar(s, e.uhel);
    Film& look = e.zaMrizkou ? *e.behind : *e.before;
    look.moveTo(place);
    look.goTo(randomLook());
    e.before->visible = !e.zaMrizkou;
    e.behind->visible = e.zaMrizkou;
}

void Tube::zmena(double voltage) {
    U = voltage;
    pocetPovolenych = int(std::floor(pocetElektronu * U / highestVoltage));
    if (U == 0) {
        for (Electron& e : electrons)
            toStart(e, int(stage::rounded(pocetElektronu * stage::random())));
    }
    // A zone lies where an electron has gained 4.9 eV once more. Of n zones the kth one lies at k /
    // n when the nth opens, at k / (n + 1) when the next one does.
    pocetPozic = std::min(int(U / mercury + 1e-9), 3);
    const double n = pocetPozic;
    for (int k = 1; k <= pocetPozic; ++k)
        poziceNarazu[k - 1] =
            stage::onLine(U, {n * mercury, k / n}, {(n + 1) * mercury, k / (n + 1)});
    constexpr double pomerA = 10;  // V for a hundredth a frame squared
    zrychleni = U / pomerA;
    zpomaleni = braking(U, pocetPozic);
}

void Tube::nakresli() {
    for (std::size_t i = 0; i < zamichane.size(); ++i) {
        Electron& e = electrons[zamichane[i]];
        if (int(i) < pocetPovolenych) --e.zpozdeni;
        if (e.naraz) e.before->next();
        if (e.zpozdeni > 0 || e.naraz) continue;
        ++e.cas;
        e.zaMrizkou ? behindGrid(e) : beforeGrid(e);
    }
}

void Tube::beforeGrid(Electron& e) {
    e.draha = e.urazeno + 0.5 * zrychleni * e.cas * e.cas;
    if (e.s() > e.mrizka) {
        e.rychlost = zrychleni * e.cas;
        e.urazeno = e.draha;
        e.cas = 0;
        e.zaMrizkou = true;
        return;
    }
    placeElectron(e);
    collide(e);
}

// It loses all its energy and begins again from rest, somewhere behind 0.8 of the way to a zone.
void Tube::collide(Electron& e) {
    for (std::size_t zone = 0; zone < e.canCollide.size(); ++zone) {
        const double r = stage::random();
        if (r <= 1 - collisionChance(zone, U)) continue;
        if (int(zone) >= pocetPozic || !e.canCollide[zone]) continue;
        if (e.s() <= 0.8 * poziceNarazu[zone] * e.mrizka) continue;
        e.canCollide[zone] = false;
        e.urazeno = e.draha;
        e.cas = 0;
        e.naraz = true;
        e.before->goTo("s0");
    }
}

// A fast one is at the anode after a single frame: each is seen there before it starts anew.
void Tube::behindGrid(Electron& e) {
    if (e.s() >= e.vzdalenost || e.s() < e.mrizka)
        return toStart(e, int(stage::rounded(stage::random() * pocetPovolenych)));
    e.draha = e.urazeno + e.rychlost * e.cas - 0.5 * zpomaleni * e.cas * e.cas;
    placeElectron(e);
}

}  // namespace atom_franckhertz
