// Rutherford's experiment: alpha particles pass through an atom of gold almost undisturbed, but for
// those that come near its tiny nucleus. One screen shows the atom, the other one the experiment.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_rutheford {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum State { preparation = 1, ATOM, EXPERIMENT };
constexpr double startSpeed = 14;    // px a frame
constexpr double odpuzovani = 2200;  // how the nucleus pushes: 2200 / d^2
constexpr Point atomNucleus{330, 200};
constexpr double sourceX = 28;     // px: the source
constexpr double halfCasing = 21;  // px: half the height of its box
constexpr double mouth = 50;       // px from sourceX to its mouth: up to it no particle is seen
constexpr int mostTracks = 100;    // older ones are forgotten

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

// The experiment, computed in a plane and seen from above its side.
constexpr Point START{50, 340};                // px of the scene: the source
constexpr double vzdalenostJadra = 400;        // px from the source to the foil
constexpr double polomer = 240;                // px: of the screen
constexpr Point jadro{vzdalenostJadra, 202};   // the nucleus
constexpr double rotaceX = 45, rotaceZ = 330;  // degrees
constexpr double panelAngle = 22.5;            // degrees: a panel of the screen
constexpr int glowFrames = 72;                 // frames that a panel glows on: three seconds

Point onScene(double x, double y, double z = 0) {
    const double Z = stage::radians(rotaceZ), X = stage::radians(rotaceX);
    const double x1 = x * std::cos(Z) - y * std::sin(Z), y1 = x * std::sin(Z) + y * std::cos(Z);
    return START + Point{x1, y1 * std::cos(X) - z * std::sin(X)};
}

struct Particle {
    Point place, prirustek{startSpeed, 0};  // px, px a frame
    // The nucleus pushes it straight away from itself.
    void repel(Point from, double d) {
        const double angle = std::atan2(from.y - place.y, from.x - place.x);
        prirustek = prirustek - stage::polar(odpuzovani / (d * d), angle);
    }
};

// What sends out the alpha particles: a lead box, their sign `signX` px from (0, 0).
void drawSource(Drawing& art, const stage::Rect& casing, double signX) {
    kit::plate(art, casing, 6, 0x6F7D8B);
    art.fill(0xFFD34D).circle(signX, 0, 12).endFill();
    art.addCentred(stage::formula("alpha", 19, palette::ink), {signX, 0});
}

class Rutherford : public stage::Module {
public:
    Rutherford();

private:
    void buildAtom();
    void buildExperiment();
    void enter();
    void adjustCasing();
    void nastaveni();  // the atom without tracks
    void kresleni();   // a frame of the atom
    void release();    // the next particle
    void extendTrack(Point to);
    void kresleni2();  // a frame of the experiment
    void flash();
    void showAfterglow();

    bool kreslit = true;   // the atom's particle flies,
    bool PAUZA = false;    // or it hangs there, and green sends it on
    bool kreslit2 = true;  // the experiment's flies
    bool pohyb = false;    // the source is dragged
    bool poprve = true;    // it drifts by itself
    bool smer = false;     // upwards
    Particle atomAlpha, experimentAlpha;
    // The experiment's present particle: where it set out; a frame ago its distance from the foil
    // and its way back there, rad.
    double startY = 200, polomerPred = 0, uhelPred = 0;
    std::vector<Item*> poleElektronu;  // in `electrons`
    // MCzaric is the source, MCpaprsek1 holds the tracks.
    Item *picture, *MCzaric, *casing, *MCalfa1, *MCpaprsek1, *track, *trackGlow, *electrons,
        *MCalfa2;
    std::array<Film*, 15> flashes;
    struct Panel {
        Item* afterglow = nullptr;  // glows on where a particle has landed
        int left = 0;               // frames
    };
    std::array<Panel, 15> panels;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (frame() == ATOM && kreslit) kresleni();
                                       if (frame() == EXPERIMENT && kreslit2) kresleni2();
                                   }};
};

Rutherford::Rutherford() : Module({640, 400}, EXPERIMENT) {
    kit::space(*this);
    buildAtom();
    for (int i = 0; i < count(); ++i) hold(child(i), ATOM, ATOM);
    const int first = count();
    buildExperiment();
    for (int i = first; i < count(); ++i) hold(child(i), EXPERIMENT, EXPERIMENT);
    const kit::RunButtons buttons{*this, {84, 350}, 40};
    kit::ringWhile(buttons.tlacitkoG,
                   [this] { return frame() == EXPERIMENT ? kreslit2 : kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) {
        if (frame() == EXPERIMENT) {
            kreslit2 = true;
        } else {
            if (!PAUZA) nastaveni();
            kreslit = true;
        }
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        if (frame() == EXPERIMENT) {
            kreslit2 = false;
            kresleni2();
        } else {
            PAUZA ? kresleni() : nastaveni();
            kreslit = false;
            PAUZA = true;
        }
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        if (frame() == EXPERIMENT) {
            kreslit2 = false;
        } else {
            nastaveni();
            kreslit = false;
        }
    };
    kit::addArrowButton(*this, "MCnext", true, 584, 352).onTap = [this](auto&) {
        goTo(frame() == ATOM ? EXPERIMENT : preparation);
    };
    label(preparation, "ATOM");
    label(EXPERIMENT, "EXPERIMENT");
    rule(preparation, [this] {
        kreslit = kreslit2 = poprve = true;
        pohyb = smer = false;
        MCzaric->y = stage::rounded(6 * stage::random());
        goTo(ATOM);
    });
    rule(ATOM, [this] { enter(); });
    rule(EXPERIMENT, [this] {
        startY = 200;
        experimentAlpha = {{0, startY}};
        MCalfa2->moveTo(START);
        polomerPred = uhelPred = 0;
        for (Film* film : flashes) film->goTo(film->frames());
        for (Panel& panel : panels) panel.left = 0;
        showAfterglow();
    });
    akceKresleni.start();
}

// --- The atom.

void Rutherford::buildAtom() {
    picture = &add("obraz");
    // The shells, and the rail on which the source goes up and down: all tracks begin there.
    Item& atom = picture->add("atom");
    atom.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0x6FB7FF, 0.3}, {0.8, 0x6FB7FF, 0.13}, {1, 0x6FB7FF, 0}},
                        .box = {atomNucleus.x - 205, atomNucleus.y - 205, 410, 410}});
    atom.art.circle(atomNucleus, 205).endFill().line(1, 0x9CCBFF, 0.3);
    for (const Shell& shell : shells) atom.art.circle(atomNucleus, shell.r + shell.width / 2);
    atom.art.noLine();
    electrons = &picture->add("electrons");
    MCpaprsek1 = &picture->add("MCpaprsek1");
    kit::plate(picture->add("rail").art, {sourceX - 8, -kit::beyond, 10, 2 * kit::beyond}, 0,
               0x4A5662);

    Item& MCjadro = picture->add("MCjadro");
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
    MCalfa1 = &picture->add("MCalfa1");
    kit::alphaParticle(MCalfa1->art, 4.5);
    MCzaric = &picture->add("MCzaric");
    MCzaric->x = sourceX;
    casing = &MCzaric->add("casing");
    drawSource(casing->art, {-24, -halfCasing, 64, 2 * halfCasing}, 23);
    kit::plate(casing->art, {mouth - 12, -halfCasing, 12, 2 * halfCasing}, 3, 0x4A5662);
    casing->art.fill(0x10161D).roundRect(42, 2 - halfCasing, 5, 2 * halfCasing - 4, 2).endFill();
    kit::handle(casing->art, kit::Ways::upright, {.middle = {-6, 0}});
    MCzaric->add("mouth").art.fill(0xFFD34D).roundRect(42, -4, 5, 8, 2).endFill();
    MCzaric->handCursor = true;
    MCzaric->onPress = [this](auto&) {
        MCzaric->startDrag(stage::Rect{sourceX, 15, 0, 370});
        pohyb = true;
    };
    MCzaric->onMove = [this](auto&) { adjustCasing(); };
    MCzaric->onRelease = [this](auto&) {
        MCzaric->stopDrag();
        pohyb = poprve = false;
    };
}

// The source goes up and down to the picture's edges. Near them the picture gives way a little, so
// that the particles are whole in sight; so is the box, whose mouth goes on along its slit.
void Rutherford::adjustCasing() {
    constexpr double margin = halfCasing + 3, shift = 6, near = 100;  // px
    const double fromMiddle = size.height / 2 - MCzaric->y;
    const double fromEdge = size.height / 2 - std::abs(fromMiddle);
    // In half px: all the tracks are painted anew when it moves.
    const double offset = stage::rounded(2 * shift * std::max(1 - fromEdge / near, 0.0)) / 2;
    picture->y = std::copysign(offset, fromMiddle);
    const double y = picture->y + MCzaric->y;
    casing->y = std::clamp(y, margin, size.height - margin) - y;
}

void Rutherford::enter() {
    nastaveni();
    adjustCasing();
    electrons->removeAll();
    poleElektronu.clear();
    for (const Shell& shell : shells) {
        for (int k = 0; k < shell.electrons; ++k) {
            const double i = double(poleElektronu.size()),
                         r = shell.r + shell.width * stage::random(),
                         a = stage::radians(shell.spacing * i + shell.spread * stage::random());
            Film& electron = electrons->add<Film>(
                "CelektronRutheford" + std::to_string(poleElektronu.size()), 20, Film::Draw{});
            Item& dot = electron.add("dot");
            kit::ball(dot.art, 0, 0, 4, 0x6FB7FF);
            electron.pose([&dot](int f) {
                dot.moveTo(3 * std::cos(stage::pi * f / 10), 1.5 * std::sin(stage::pi * f / 10));
            });
            electron.moveTo(atomNucleus + stage::polar(r, a));
            electron.rotation = 360 * stage::random();
            electron.goPlay(std::max(int(stage::rounded(10 * stage::random())), 1));
            poleElektronu.push_back(&electron);
        }
    }
    PAUZA = true;
}

void Rutherford::release() {
    atomAlpha = {MCzaric->place()};
    MCalfa1->rotation = 360 * stage::random();
    if (MCpaprsek1->count() == mostTracks) MCpaprsek1->remove(MCpaprsek1->child(0));
    track = &MCpaprsek1->add("track");
    track->pen.line(1, 0xFFFFFF, 0.6).moveTo(atomAlpha.place);
    trackGlow = &track->add("glow");  // to be seen from afar
    trackGlow->pen.line(4, 0xFFD34D, 0.2).moveTo(atomAlpha.place);
}

void Rutherford::extendTrack(Point to) {
    track->pen.lineTo(to);
    trackGlow->pen.lineTo(to);
}

void Rutherford::nastaveni() {
    PAUZA = false;
    MCpaprsek1->removeAll();
    release();
    MCalfa1->moveTo(atomAlpha.place);
    MCalfa1->visible = false;
}

void Rutherford::kresleni() {
    for (Item* electron : poleElektronu) electron->rotation += 1;
    if (poprve && !pohyb) {
        const double step = 0.3 + 0.3 * stage::random();
        MCzaric->y += smer ? -step : step;
        if (MCzaric->y >= 400) {
            MCzaric->y -= 3 + 3 * stage::random();
            smer = true;
        }
        if (MCzaric->y <= 0) {
            MCzaric->y += 3 + 3 * stage::random();
            smer = false;
        }
    }
    adjustCasing();
    if (atomAlpha.place.x > MCzaric->x) {
        extendTrack(atomAlpha.place);
        MCalfa1->visible = true;
    }
    const bool isBack = atomAlpha.place.x < MCzaric->x;
    if (isBack || atomAlpha.place.x > 640 || atomAlpha.place.y > 400 || atomAlpha.place.y < 0) {
        // The track goes on to the rail, or past the edges of the widest screen.
        const Point v = atomAlpha.prirustek;
        extendTrack(atomAlpha.place + v * (isBack ? (MCzaric->x - atomAlpha.place.x) / v.x : 100));
        release();
    }
    atomAlpha.place = atomAlpha.place + atomAlpha.prirustek;
    MCalfa1->moveTo(atomAlpha.place);
    MCalfa1->alpha = atomAlpha.place.x > sourceX + mouth ? 1 : 0;
    atomAlpha.repel(atomNucleus, distance(atomAlpha.place, atomNucleus));
}

// --- The experiment.

void Rutherford::buildExperiment() {
    const Point foilMiddle = onScene(vzdalenostJadra, 0);
    // A round table; the foil's shadow lies on it, and the particles' way.
    Item& table = add("table");
    const auto disc = [](double r, double z) {
        std::vector<Point> rim;
        for (int degrees = 0; degrees < 360; degrees += 5) {
            const double a = stage::radians(degrees);
            rim.push_back(onScene(vzdalenostJadra + r * std::cos(a), r * std::sin(a), z));
        }
        return rim;
    };
    table.art.fill(0x141B24).polygon(disc(polomer + 5, -37)).endFill();
    table.art.fill(stage::Gradient{
        .stops = {{0, 0x4B5F76}, {1, 0x2A3746}}, .box = {START.x + 100, 0, 490, 400}, .turn = 60});
    table.art.polygon(disc(polomer + 5, -27)).endFill();
    table.art.fill(0x10161D, 0.4).ellipse(foilMiddle.x + 4, foilMiddle.y + 20, 30, 12).endFill();
    kit::dashed(table.art, onScene(0, 0), onScene(vzdalenostJadra, 0),
                {.width = 2, .colour = 0xFFD34D, .alpha = 0.45});

    // A ring of panels stands around the foil, open towards the source.
    Item& wall = add("wall");
    const auto point = [](double angle, double z) {
        return onScene(vzdalenostJadra + polomer * std::cos(stage::radians(angle)),
                       polomer * std::sin(stage::radians(angle)), z);
    };
    constexpr double height = 26;
    for (int panel = 1; panel <= 15; ++panel) {
        const double from = panelAngle * (7.5 - panel), to = panelAngle * (8.5 - panel);
        const bool inFront = point((from + to) / 2, 0).y > onScene(vzdalenostJadra, 0).y;
        const std::vector<Point> corners{point(from, -height), point(to, -height),
                                         point(to, height), point(from, height)};
        wall.art.line(1, 0x7FA08C, 0.9);
        wall.art.fill(inFront ? 0x3F6B54 : 0x2C4D3D, inFront ? 0.45 : 0.9)
            .polygon(corners)
            .endFill();
        Item& afterglow = wall.add("afterglow" + std::to_string(panel));
        for (const auto& [width, opacity] : {std::pair{12.0, 0.18}, std::pair{6.0, 0.3}})
            afterglow.art.line(width, 0x8DFFB0, opacity)
                .polygon(corners);  // also where it is seen edge-on
        afterglow.art.noLine().fill(0xB9FFCB).polygon(corners).endFill();
        panels[panel - 1].afterglow = &afterglow;
    }
    Item& foil = add("foil");
    foil.art.line(3, palette::steel).fill(0xF2C64A, 0.85);  // gold in a frame
    foil.art.polygon({onScene(vzdalenostJadra, -38, -27), onScene(vzdalenostJadra, 38, -27),
                      onScene(vzdalenostJadra, 38, 40), onScene(vzdalenostJadra, -38, 40)});
    foil.art.endFill().noLine();
    foil.art.add(stage::outlines("Au", {.size = 20, .colour = 0xFFE9A8, .bold = true}),
                 stage::at(foilMiddle.x + 26, foilMiddle.y + 18));
    MCalfa2 = &add("MCalfa2");
    kit::alphaParticle(MCalfa2->art, 4.5);
    Item& source = add("source");
    source.moveTo(START);
    const Point direction = onScene(1, 0) - START;
    source.rotation = stage::degrees(std::atan2(direction.y, direction.x));  // towards the foil
    kit::plate(source.art, {5, -7, 13, 14}, 2, 0x4A5662);
    drawSource(source.art, {-44, -22, 52, 44}, -18);
    for (std::size_t i = 0; i < flashes.size(); ++i) {
        flashes[i] = &add<Film>(
            "MCzablesk" + std::to_string(i + 1), 12,
            [](Drawing& d, int f) {
                const double strength = 1 - (f - 1) / 11.0;
                if (strength > 0)
                    d.fill(0xB9FFCB, 0.5 * strength)
                        .circle(0, 0, 4 + 12 * strength)
                        .endFill()
                        .fill(0xFFFFFF, strength)
                        .star(0, 0, 6, 3 + 8 * strength, 1.6)
                        .endFill();
            },
            false);
        flashes[i]->rule(12, [film = flashes[i]] { film->stop(); });
    }
}

void Rutherford::showAfterglow() {
    for (const Panel& panel : panels) panel.afterglow->alpha = 0.85 * panel.left / glowFrames;
}

void Rutherford::kresleni2() {
    for (Panel& panel : panels) panel.left = std::max(panel.left - 1, 0);
    showAfterglow();
    if (experimentAlpha.place.x > 0)
        MCalfa2->moveTo(onScene(experimentAlpha.place.x, experimentAlpha.place.y - startY));
    const double d = distance(experimentAlpha.place, jadro),
                 fromFoil = distance(experimentAlpha.place, {jadro.x, startY});
    if (fromFoil >= polomer && polomerPred <= polomer) {  // it is at the screen
        flash();
        // One in ten is aimed near the nucleus.
        startY = stage::random() > 0.9 ? 170 + 60 * stage::random() : 400 * stage::random();
        experimentAlpha = {{0, startY}};
        MCalfa2->moveTo(START);
        MCalfa2->rotation = 360 * stage::random();
    }
    polomerPred = fromFoil;
    experimentAlpha.place = experimentAlpha.place + experimentAlpha.prirustek;
    uhelPred =
        stage::pi + std::atan2(experimentAlpha.place.y - startY, experimentAlpha.place.x - jadro.x);
    experimentAlpha.repel(jadro, d);
}

// Where the particle's way from the foil meets a panel.
void Rutherford::flash() {
    const double theta = uhelPred - stage::pi, degrees = stage::degrees(theta);
    const int panel = int(std::floor(8.5 - degrees / panelAngle));
    if (panel < 1 || panel > 15) return;
    // A flat panel is nearer in its middle than at its edges.
    const double fromMiddle = panel == 8 ? 0 : stage::radians(degrees - panelAngle * (8 - panel));
    const double r =
        panel == 8 ? polomer
                   : polomer * std::cos(stage::radians(panelAngle / 2)) / std::cos(fromMiddle);
    Film& film = *flashes[panel - 1];
    film.moveTo(onScene(vzdalenostJadra + r * std::cos(theta), r * std::sin(theta)));
    film.goPlay(1);
    panels[panel - 1].left = glowFrames;
}

}  // namespace

const stage::Registration here = stage::simulation<Rutherford>("atom_rutheford");

}  // namespace atom_rutheford
