// The Compton effect: a photon hits an electron at rest and flies on with a longer wave; the
// electron takes the rest of its energy.
#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/photon.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace atom_compton {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point mistoSrazky{320, 200};   // where they meet
constexpr double prirustek = 1.0 / 24;   // s: a step
constexpr double rychlost = 80;          // px/s: the photon
constexpr double rychlostElektron = 30;  // px/s: the electron after the collision
constexpr double fiS = 60;               // degrees: the electron's way, below the beam
constexpr double thetaS = 332;           // degrees: the photon's, 28 above it
constexpr double vlnaX = 48;             // px: where the photon sets out
// The photon before and after the collision, and the electron; texts have the lighter tones, to be
// read in the dark.
constexpr stage::Colour beforeColour = 0xFF00FF, afterColour = 0xFF0000, electronColour = 0x0000FF;
constexpr stage::Colour lightBefore = 0xFF8CFF, lightAfter = 0xFF8078, lightElectron = 0x8FC0FF;
constexpr double spacingBefore = 0.5, spacingAfter = 2;  // px from dot to dot in the photon's row
enum Caption { pale = 1, bright };

Point direction(double degrees) { return stage::polar(1, stage::radians(degrees)); }

// These two angles belong to one energy: cot fi = (1 + E / m c^2) tan(theta / 2).
struct Collision {
    double rest = 510.999;     // keV: m c^2 of the electron
    double lambdaC = 2.42631;  // pm: h / m c
    double theta = stage::radians(360 - thetaS);
    double E = rest * (1 / std::tan(stage::radians(fiS)) / std::tan(theta / 2) - 1);
    double lambda = lambdaC * rest / E;                 // pm: h c / E
    double shift = lambdaC * (1 - std::cos(theta));     // pm: how much longer the wave gets
    double EAfter = lambdaC * rest / (lambda + shift);  // keV
};

class Compton : public stage::Module {
public:
    Compton();

private:
    void drawProtractor();
    void drawSource();
    void addLines();
    void addCaptions();
    void addButtons();

    void predSrazkou();  // back to the start
    void poSrazce();     // they have met
    void showCollision(bool on);
    void drawGlow();
    void nakresli();               // one step
    void nakresliOblouk(bool on);  // the angles' arcs
    void drawArc(double radius, int angle, double side, stage::Colour);

    bool kreslitVlna = false;  // the photon flies
    bool srazka = false;       // they have met
    double cas = 0;            // s

    // From back to front.
    Item &MCcara = add("MCcara"), &MCpomocnaCara = add("MCpomocnaCara");  // the beam; straight on
    Item &MCcaraFi = add("MCcaraFi"), &MCcaraTheta = add("MCcaraTheta");  // ways: electron, photon
    Item& MCpaprsek = add("MCpaprsek");                                   // the angles' arcs
    // What is written:
    Film* MCfotonPred;     // of the photon before they meet
    Film* MCelektronPred;  // of the electron
    Item &MCfotonPo = add("MCfotonPo"), &MCelektronPo = add("MCelektronPo");  // of both after it
    Item &MCuhly = add("MCuhly"), &MCposun = add("MCposun");  // of the angles, of the longer wave
    Item& MCelektron = add("MCelektron");
    kit::Photon& MCvlna = add<kit::Photon>("MCvlna", kit::Photon::Wave{.dots = 20});
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslitVlna) nakresli();
                                   }};
};

Compton::Compton() : Module({640, 400}) {
    kit::darkRoom(*this);
    drawProtractor();
    drawSource();
    addLines();
    addCaptions();
    addButtons();
    predSrazkou();
    akceKresleni.start();
}

// Around the place where they meet: a photon can turn by up to 180 degrees, an electron by 90.
void Compton::drawProtractor() {
    constexpr double r = 174, width = 27;  // px
    constexpr double aside = 4.5;          // degrees from a number to its mark
    const auto drawRing = [this](double radius, double thickness, stage::Colour colour) {
        art.line({.width = thickness, .colour = colour, .cap = stage::Cap::flat});
        art.arc(mistoSrazky.x, mistoSrazky.y, radius, -180, 90);
    };
    drawRing(r, width, stage::mix(palette::steel, palette::ink, 0.72));
    drawRing(r + width / 2, kit::edge, palette::steel);
    drawRing(r - width / 2, kit::thin, stage::mix(palette::steel, palette::ink, 0.4));
    for (int angle = -180; angle <= 90; angle += 10) {
        const bool isMain = angle % 30 == 0;
        const Point a = mistoSrazky + direction(angle) * (r - width / 2);
        const Point b = mistoSrazky + direction(angle) * (isMain ? r + width / 2 : r - 8);
        art.line(kit::edge, palette::steel).moveTo(a).lineTo(b).noLine();
        if (!isMain) continue;
        const double side = (angle > 0 && angle < 90) || angle == -180 ? 1 : -1;
        const Point place = mistoSrazky + direction(angle + side * aside) * r;
        const Drawing number = stage::outlines(std::to_string(std::abs(angle)) + "°",
                                               {.size = 11, .colour = palette::card});
        art.addCentred(number, place);
    }
}

void Compton::drawSource() {
    constexpr double mouth = 38;  // px: x of its end
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, beforeColour, 0.55}, {1, beforeColour, 0}},
                             .box = {mouth - 30, mistoSrazky.y - 30, 60, 60}});
    art.circle(mouth, mistoSrazky.y, 30).endFill();
    kit::plate(art, {3, 173, 30, 54}, 7, 0x6F7D8B);
    kit::plate(art, {31, 191, 7, 18}, 2, palette::rubber);
    art.fill(palette::step).circle(17, 200, 11).endFill();
    art.add(stage::formula("gamma", 18, palette::ink), stage::at(12, 188));
}

void Compton::addLines() {
    for (Item* line : {&MCcara, &MCpomocnaCara, &MCcaraFi, &MCcaraTheta}) line->moveTo(mistoSrazky);
    kit::dashed(MCcara.art, {-281, 0}, {0, 0}, {.width = 2, .colour = beforeColour, .alpha = 0.75},
                {.dash = 8, .gap = 5});
    kit::dashed(MCpomocnaCara.art, {0, 0}, {160, 0},
                {.width = 1.25, .colour = palette::steel, .alpha = 0.7}, {.dash = 4, .gap = 5});
    // Darker than what flies along them.
    const auto drawWay = [](Drawing& art, Point to, stage::Colour colour) {
        kit::arrow(art, {0, 0}, to, stage::mix(colour, palette::ink, 0.5), 1.5);
    };
    drawWay(MCcaraFi.art, direction(fiS) * 200, lightElectron);
    drawWay(MCcaraTheta.art, direction(thetaS) * 300, lightAfter);
    constexpr double r = 18, glow = 2 * r;  // px: the electron, and its glow
    MCelektron.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                        .stops = {{0.4, lightElectron, 0.5}, {1, lightElectron, 0}},
                                        .box = {-glow, -glow, 2 * glow, 2 * glow}});
    MCelektron.art.circle(0, 0, glow).endFill();
    kit::electron(MCelektron.art, r);
}

void Compton::addCaptions() {
    const Collision c;
    const auto write = [](Drawing& art, const std::string& formula, stage::Colour colour, double x,
                          double y) {
        art.add(stage::formula(formula, 18, colour), stage::at(x, y));
    };
    const auto writePhoton = [&](Drawing& art, const std::string& prime, double lambda,
                                 double energy, stage::Colour colour) {
        write(art, "lambda" + prime + " = " + kit::fixed(3, lambda) + " [pm]", colour, 0, 0);
        write(art, "E" + prime + " = " + kit::fixed(1, energy) + " [keV]", colour, 0, 26);
    };
    const auto addBefore = [this](const char* name, Point place, auto draw) {
        auto& film = add<Film>(name, 2, Film::Draw{}, false);
        draw(film.art);
        film.pose([&film](int look) { film.alpha = look == bright ? 1 : 0.6; });
        film.moveTo(place);
        return &film;
    };
    MCfotonPred = addBefore("MCfotonPred", {14, 14}, [&](Drawing& art) {
        writePhoton(art, "", c.lambda, c.E, lightBefore);
    });
    MCelektronPred = addBefore("MCelektronPred", {298, 152},
                               [&](Drawing& art) { write(art, "v = 0", lightElectron, 0, 0); });

    MCfotonPo.moveTo(516, 140);
    writePhoton(MCfotonPo.art, "'", c.lambda + c.shift, c.EAfter, lightAfter);
    MCelektronPo.moveTo(448, 344);
    write(MCelektronPo.art, "E_[k] = " + kit::fixed(1, c.E - c.EAfter) + " [keV]", lightElectron, 0,
          0);

    MCuhly.moveTo(mistoSrazky);
    write(MCuhly.art, "theta = " + stage::text(360 - thetaS) + "°", lightAfter, 88, -31);
    write(MCuhly.art, "phi = " + stage::text(fiS) + "°", lightElectron, 68, 22);

    MCposun.moveTo(14, 272);
    kit::card(MCposun.art, {-2, -16, 272, 62});
    write(MCposun.art,
          "Delta lambda = {h}/{m_[e] c} (1 - cos theta) = " + kit::fixed(3, c.shift) + " [pm]",
          palette::ink, 8, 4);
}

void Compton::addButtons() {
    const kit::RunButtons buttons{*this, {12, 344}};
    const auto isOver = [this] {  // the electron has left the window, long after the photon
        const double windowEnd = fromScreen({0, stage::Stage::now().height}).y;
        return MCelektron.y - MCelektron.height() / 2 > windowEnd;
    };
    kit::ringWhile(buttons.tlacitkoG, [this, isOver] { return kreslitVlna && !isOver(); });
    kit::paleWhile({&buttons.tlacitkoY}, isOver);
    buttons.tlacitkoG.onTap = [this](auto&) {
        if (MCvlna.y < 0) predSrazkou();  // it has left at the top
        kreslitVlna = true;
        MCvlna.visible = true;
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        kreslitVlna = false;
        nakresli();
        MCvlna.visible = true;
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        kreslitVlna = false;
        predSrazkou();
    };
    kit::addLogoButton(*this, {.inTheDark = true});
}

void Compton::predSrazkou() {
    cas = 0;
    showCollision(false);
    MCvlna.moveTo(vlnaX, mistoSrazky.y);
    MCvlna.visible = false;
}

void Compton::poSrazce() {
    showCollision(true);
    MCvlna.moveTo(mistoSrazky);
}

void Compton::showCollision(bool on) {
    srazka = on;
    MCvlna.rotation = on ? thetaS : 0;
    MCvlna.zmenaVlny(on ? afterColour : beforeColour, on ? -spacingAfter : -spacingBefore);
    MCvlna.unrolled = 0;
    drawGlow();
    MCelektron.moveTo(mistoSrazky);
    for (Item* item :
         {&MCcaraFi, &MCcaraTheta, &MCposun, &MCfotonPo, &MCelektronPo, &MCuhly, &MCpomocnaCara})
        item->visible = on;
    for (Film* caption : {MCfotonPred, MCelektronPred}) caption->goTo(on ? pale : bright);
    nakresliOblouk(on);
}

// Around the photon, as far as it has left its source or the electron.
void Compton::drawGlow() {
    const stage::Colour colour = srazka ? afterColour : beforeColour;
    const double length = std::min(srazka ? 60.0 : 24.0, MCvlna.unrolled);  // px
    constexpr double margin = 22;                                           // px
    const stage::Rect glow{-length - margin, -margin, length + 2 * margin, 2 * margin};
    MCvlna.art.clear();
    MCvlna.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                    .stops = {{0, colour, 0.45}, {1, colour, 0}},
                                    .box = glow});
    MCvlna.art.ellipse(-length / 2, 0, glow.width / 2, margin).endFill();
}

void Compton::nakresli() {
    const double step = rychlost * prirustek;
    if (MCvlna.x < mistoSrazky.x) {
        MCvlna.x += step;
    } else {
        if (srazka)
            MCvlna.moveTo(MCvlna.place() + direction(thetaS) * step);
        else
            poSrazce();
        MCelektron.moveTo(MCelektron.place() + direction(fiS) * (rychlostElektron * prirustek));
    }
    cas += prirustek;
    MCvlna.unrolled = distance(MCvlna.place(), srazka ? mistoSrazky : Point{vlnaX, mistoSrazky.y});
    MCvlna.vlnit(cas);
    drawGlow();
}

void Compton::nakresliOblouk(bool on) {
    MCpaprsek.pen.clear();
    if (!on) return;
    drawArc(65, int(fiS), 1, electronColour);
    drawArc(80, int(360 - thetaS), -1, afterColour);
}

// Five degrees drawn, five left out; the last five are always drawn. A wider, lighter line below
// shows them in the dark.
void Compton::drawArc(double radius, int angle, double side, stage::Colour colour) {
    for (const auto& [width, tone] :
         {std::pair{2.0, stage::mix(colour, 0xFFFFFF, 0.55)}, std::pair{0.5, colour}}) {
        MCpaprsek.pen.line(width, tone);
        for (int k = 0; k <= angle; ++k) {
            const Point p = mistoSrazky + direction(side * k) * radius;
            if (k > 0 && (k % 10 < 5 || k > angle - 5))
                MCpaprsek.pen.lineTo(p);
            else
                MCpaprsek.pen.moveTo(p);
        }
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Compton>("atom_compton");

}  // namespace atom_compton
