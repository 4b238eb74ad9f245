#include "sims/nuclear/atom_rutheford/atom.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/text.h"

namespace atom_rutheford {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;

constexpr Point atomNucleus{330, 200};
constexpr double sourceX = 28;     // px: the source
constexpr double halfCasing = 21;  // px: half the height of its box
constexpr double mouth = 50;       // px from sourceX to its mouth, where the particles come out
constexpr int mostTracks = 100;    // older ones are forgotten
constexpr int mostAlike = 10;      // of those on each other: more don't look brighter

struct Shell {
    int electrons;
    double r, width;         // px
    double spacing, spread;  // degrees
};
constexpr std::array<Shell, 6> shells{{{2, 40, 10, 180, 90},
                                       {8, 70, 5, 45, 22.5},
                                       {18, 100, 10, 20, 10},
                                       {32, 130, 10, 11.25, 5.625},
                                       {18, 160, 10, 20, 11.25},
                                       {1, 190, 3, 1, 360}}};

}  // namespace

Atom::Atom(Item& scene) : picture(scene.add("obraz")) {
    // The shells, and the rail on which the source goes up and down: all tracks begin there.
    Item& atom = picture.add("atom");
    atom.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0x6FB7FF, 0.3}, {0.8, 0x6FB7FF, 0.13}, {1, 0x6FB7FF, 0}},
                        .box = {atomNucleus.x - 205, atomNucleus.y - 205, 410, 410}});
    atom.art.circle(atomNucleus, 205).endFill().line(1, 0x9CCBFF, 0.3);
    for (const Shell& shell : shells) atom.art.circle(atomNucleus, shell.r + shell.width / 2);
    atom.art.noLine();
    electrons = &picture.add("electrons");
    MCpaprsek1 = &picture.add("MCpaprsek1");
    kit::plate(picture.add("rail").art, {sourceX - 8, -kit::beyond, 10, 2 * kit::beyond}, 0,
               0x4A5662);

    Item& MCjadro = picture.add("MCjadro");
    MCjadro.moveTo(atomNucleus);
    const stage::Gradient glow{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xFFD34D, 0.7}, {1, 0xFFD34D, 0}},
                               .box = {-34, -34, 68, 68}};
    MCjadro.art.fill(glow).circle(0, 0, 34).endFill();
    const std::vector<Point> nucleons = kit::heap(48, 3);
    for (std::size_t i = 0; i < nucleons.size(); ++i)
        i % 5 < 2 ? kit::proton(MCjadro.art, nucleons[i], 3)
                  : kit::neutron(MCjadro.art, nucleons[i], 3);
    MCjadro.art.add(stage::outlines("Au", {.size = 18, .colour = 0xFFE9A8, .bold = true}),
                    stage::at(15, -32));
    MCalfa1 = &picture.add("MCalfa1");
    kit::alphaParticle(MCalfa1->art, 4.5);
    addSource();
}

void Atom::addSource() {
    MCzaric = &picture.add("MCzaric");
    MCzaric->x = sourceX;
    casing = &MCzaric->add("casing");
    drawSource(casing->art, {-24, -halfCasing, 64, 2 * halfCasing}, 23);
    kit::plate(casing->art, {mouth - 12, -halfCasing, 12, 2 * halfCasing}, 3, 0x4A5662);
    casing->art.fill(0x10161D).roundRect(42, 2 - halfCasing, 5, 2 * halfCasing - 4, 2).endFill();
    kit::handle(casing->art, kit::Ways::upright, {.middle = {-6, 0}});
    MCzaric->add("mouth").art.fill(0xFFD34D).roundRect(42, -4, 5, 8, 2).endFill();
    MCzaric->handCursor = true;
    MCzaric->onPress = [this](auto&) { MCzaric->startDrag(stage::Rect{sourceX, 15, 0, 370}); };
    MCzaric->onMove = [this](auto&) { adjustCasing(); };
    MCzaric->onRelease = [this](auto&) {
        if (!MCzaric->isDragged()) return;  // a finger from elsewhere is lifted over it
        MCzaric->stopDrag();
        poprve = false;
    };
}

// The source goes up and down to the picture's edges. Near them the picture gives way a little, to
// keep the particles whole in sight, and the box stops while its mouth goes on along the slit.
void Atom::adjustCasing() {
    constexpr double margin = halfCasing + 3, shift = 6, near = 100;  // px
    const double fromMiddle = sceneHeight / 2 - MCzaric->y;
    const double fromEdge = sceneHeight / 2 - std::abs(fromMiddle);
    // In half px: all the tracks are painted anew when it moves.
    const double offset = stage::rounded(2 * shift * std::max(1 - fromEdge / near, 0.0)) / 2;
    picture.y = std::copysign(offset, fromMiddle);
    const double y = picture.y + MCzaric->y;
    casing->y = std::clamp(y, margin, sceneHeight - margin) - y;
}

// Begins afresh, with the source near the top.
void Atom::enter() {
    kreslit = poprve = true;
    smer = false;
    MCzaric->y = stage::rounded(6 * stage::random());
    nastaveni();
    PAUZA = true;
    adjustCasing();
    addElectrons();
}

void Atom::addElectrons() {
    electrons->removeAll();
    int i = 0;
    for (const Shell& shell : shells) {
        for (int k = 0; k < shell.electrons; ++k, ++i) {
            const double r = shell.r + shell.width * stage::random(),
                         a = stage::radians(shell.spacing * i + shell.spread * stage::random());
            Film& electron =
                electrons->add<Film>("CelektronRutheford" + std::to_string(i), 20, Film::Draw{});
            Item& dot = electron.add("dot");
            kit::ball(dot.art, 0, 0, 4, 0x6FB7FF);
            electron.pose([&dot](int f) {
                dot.moveTo(3 * std::cos(stage::pi * f / 10), 1.5 * std::sin(stage::pi * f / 10));
            });
            electron.moveTo(atomNucleus + stage::polar(r, a));
            electron.rotation = 360 * stage::random();
            electron.goPlay(std::max(int(stage::rounded(10 * stage::random())), 1));
        }
    }
}

void Atom::release() {
    alpha = {{sourceX + mouth, MCzaric->y}};
    MCalfa1->rotation = 360 * stage::random();
    forgetTracks();
    track = &MCpaprsek1->add("track");
    track->moveTo(MCzaric->place());
    track->pen.line(1, 0xFFFFFF, 0.6).moveTo(0, 0);
    trackGlow = &track->add("glow");  // to be seen from afar
    trackGlow->pen.line(4, 0xFFD34D, 0.2).moveTo(0, 0);
}

// A source at rest sends all its particles the same way: their tracks make room for each other, not
// those from elsewhere.
void Atom::forgetTracks() {
    const int n = MCpaprsek1->count(), older = n - 1 - mostAlike;
    if (older >= 0 && MCpaprsek1->child(older).y == MCpaprsek1->child(n - 1).y)
        MCpaprsek1->remove(MCpaprsek1->child(older));
    else if (n == mostTracks)
        MCpaprsek1->remove(MCpaprsek1->child(0));
}

void Atom::extendTrack(Point to) {
    to = to - track->place();
    track->pen.lineTo(to);
    trackGlow->pen.lineTo(to);
}

void Atom::nastaveni() {
    PAUZA = false;
    MCpaprsek1->removeAll();
    MCalfa1->visible = false;
}

void Atom::driftSource() {
    const double step = 0.3 + 0.3 * stage::random();
    MCzaric->y += smer ? -step : step;
    if (MCzaric->y >= sceneHeight) {
        MCzaric->y -= 3 + 3 * stage::random();
        smer = true;
    }
    if (MCzaric->y <= 0) {
        MCzaric->y += 3 + 3 * stage::random();
        smer = false;
    }
}

void Atom::kresleni() {
    for (int i = 0; i < electrons->count(); ++i) electrons->child(i).rotation += 1;
    if (poprve && !MCzaric->isDragged()) driftSource();
    adjustCasing();
    if (MCpaprsek1->count() == 0) release();  // the first one
    extendTrack(alpha.place);
    const stage::Stage& screen = stage::Stage::now();
    const bool isBack = alpha.place.x < sourceX + mouth;
    const bool isSeen = stage::Rect{0, 0, screen.width, screen.height}.contains(
        picture.parent()->toScreen(alpha.place));
    if (isBack || !isSeen) {
        // The track goes on to the rail, or past the edges of the widest screen.
        const Point v = alpha.prirustek;
        extendTrack(alpha.place + v * (isBack ? (MCzaric->x - alpha.place.x) / v.x : 100));
        release();
    }
    alpha.step(atomNucleus);
    MCalfa1->moveTo(alpha.place);
    MCalfa1->visible = true;
}

}  // namespace atom_rutheford
