#include "sims/thermodynamics/mf_wankel/mf_wankel.h"

#include "common/colours.h"
#include "sims/thermodynamics/mf_wankel/engine.h"
#include "sims/thermodynamics/mf_wankel/model.h"
#include "stage/palette.h"

namespace mf_wankel {

using kit::HSB2RGB;
using stage::Colour;
using stage::Item;
using stage::Point;

namespace {

constexpr double rozptyl = 20;   // px that particles dance outward from their places
constexpr double sirka = 300;    // px: a flank's length
constexpr double odstup = 50;    // px between columns of particles
constexpr double velikost = 4;   // of hot gas's particles
constexpr double squash = 0.72;  // a chamber's px are so much shorter outward
// Particles: in a chamber's columns and rows, and in a pipe.
constexpr int pocetParX = 3, pocetParY = 3, pipeParticles = 3;
constexpr double chamberFloor = 119;  // px from the rotor's centre to where a chamber's px begin
constexpr double directions[] = {-60, 180, 60};  // degrees to each chamber from straight down

// Of fresh, burning and burnt gas.
constexpr Colour intakeColour = 0xDBFFDB, burningColour = 0xFF9999, barvaVyfuk = 0xCCCCCC;
constexpr double veil = 0.24;  // opacity of a gas's colour before the dark

// A chamber is open to both pipes in the last so many degrees of its exhaust and the first ones of
// its intake. MCpoloviny shows its gas then: as fresh gas takes the place of the burnt one, their
// border rises past the shaft.
constexpr int bothOpen = 62;                                            // degrees
constexpr double lowBorder = 362, shaftBorder = 304, highBorder = 246;  // px: MCpoloviny's y

constexpr int flashEnd = 7;   // frames
constexpr int burntOut = 60;  // degrees: then the rotor has passed the spark plug

void drawFlash(stage::Drawing& art, int frame) {
    drawIgnition(art, frame == flashEnd ? 1 : 2 * frame);
}

// Moves gas through its pipe; what leaves it at one end comes again at the other.
void pass(const Particles& gas, int way) {
    for (CparaMotor* particle : gas) {
        particle->x += way;
        if (particle->x < 0)
            particle->x = pipeLength;
        else if (particle->x > pipeLength)
            particle->x = 0;
    }
}

}  // namespace

Wankel::Wankel(const Layout& layout)
    : Module(layout.sceneSize),
      centre(layout.centre),
      MCvybuch(add<stage::Film>("MCvybuch", flashEnd, drawFlash, false)),
      controls(*this, layout.controls, {1, 2, 3, 5, 6, 10, 12, 15, 20, 30},
               {.show = [this](int angle) { show(angle); },
                .cycle = 720,
                .sharpTo = 50,
                .behind = {&inside, &backings},
                .parts = {&MCrotor, &MCstred},
                .wheels = {&MCrotor2}}) {
    buildWorkshop(*this, layout, 264);
    buildEngine();
    nastaveni();
    controls.begin(354);
}

void Wankel::buildEngine() {
    const double pipeX = wallAt(90).x - pipeLength;  // px: the pipes' outer ends
    buildParts(centre,
               {{inside, drawInside},
                {MCrotor, drawRotor},
                {MCstred, drawShaft},
                {MCrotor2, drawRing},
                {MCkolecko, drawFixedWheel},
                {opening, drawOpening},
                {housing, drawHousing},
                {MCsani, [](stage::Drawing& art) { drawPipe(art, intakeY); }, {pipeX, intakeY}},
                {MCvyfuk, [](stage::Drawing& art) { drawPipe(art, exhaustY); }, {pipeX, exhaustY}},
                {accessories, drawAccessories},
                {MCsvicka, drawPlug, wallAt(270) + Point{1, 0}}});
    // The room hides what of the chambers' colours reaches beyond the housing.
    surroundings.art = backdrop;
    surroundings.setMask(&opening);
    MCsvicka.rotation = 90;
    for (Item* pipe : {&MCsani, &MCvyfuk}) pipe->clip = stage::Rect{-20, -31, pipeLength + 20, 62};

    stage::Drawing halves;
    drawHalves(halves, barvaVyfuk, intakeColour, veil);
    MCpoloviny.art.add(halves, stage::at(centre.x, centre.y - shaftBorder));

    MCvybuch.moveTo(MCsvicka.place());
    MCvybuch.rule(flashEnd, [this] { MCvybuch.stop(); });
}

void Wankel::nastaveni() {
    for (int k = 0; k < 3; ++k) {
        const std::string number = std::to_string(k + 1);
        Chamber& chamber = chambers[k];
        chamber.backing = &backings.add("backing" + number);
        chamber.shade = &MCplochy.add("MCplocha" + number);
        drawSector(chamber.backing->art, behindGas, 1);
        drawSector(chamber.shade->art, 0xFFFFFF, veil);
        Item& MCkomora = MCkomory.add("MCkomora" + number);
        for (Item* item : {chamber.backing, chamber.shade, &MCkomora})
            item->rotation = directions[k];
        const double a = stage::radians(directions[k]), s = std::sin(a), c = std::cos(a);
        MCkomora.moveTo(-sirka / 2 * c - chamberFloor * s, -sirka / 2 * s + chamberFloor * c);
        MCkomora.scaleY = squash;
        for (int i = 0; i < pocetParX * pocetParY; ++i)
            chamber.particles.push_back(
                &MCkomora.add<CparaMotor>("para" + std::to_string(i), velikost, intakeColour));
    }
    for (int k = 0; k < pipeParticles; ++k) {
        const std::string number = std::to_string(k);
        paraSani.push_back(
            &MCsani.add<CparaMotor>("para" + number, velikost, HSB2RGB(120, 50, 100)));
        paraVyfuk.push_back(&MCvyfuk.add<CparaMotor>("para" + number, velikost, HSB2RGB(0, 0, 50)));
        paraSani[k]->x = paraVyfuk[k]->x = k * 100.0 / pipeParticles;
    }
}

// --- The picture

void Wankel::show(int cycle) {
    const Pose p = poseAt(-cycle);
    MCstred.rotation = p.shaft;
    for (Item* part : {&MCrotor, &MCrotor2, &MCplochy, &MCkomory}) {
        part->moveTo(centre + p.middle);
        part->rotation = p.rotor;
    }
    for (int k = 0; k < 3; ++k) {
        const Phase phase = phaseOf(k, cycle);
        switch (phase.stroke) {
            case Stroke::komprese:
                komprese(k, phase.t);
                break;
            case Stroke::expanze:
                expanze(k, phase.t);
                break;
            case Stroke::vyfuk:
                vyfuk(k, phase.t);
                break;
            case Stroke::sani:
                sani(k, phase.t);
        }
    }
    const int sinceLit = (cycle + 180) % 240;  // one of the chambers fires at 60, 300 and 540
    if (sinceLit == 0) MCvybuch.goPlay(1);
    if (sinceLit >= burntOut) MCvybuch.goTo(flashEnd);
}

void Wankel::komprese(int chamber, int t) {
    showChamber(chamber, true);
    tint(chamber, intakeColour);
    spread(chamber, stage::onLine(t, {0, 190}, {180, 20}), 2 + 0.01 * t,
           HSB2RGB(120, 15 + 0.35 * t, 100));
}

void Wankel::expanze(int chamber, int t) {
    komprese(chamber, 180);  // until the fire has reached its gas
    if (t > 0) tint(chamber, t < 20 ? burningColour : barvaVyfuk);
    if (t > 6)
        spread(chamber, stage::onLine(t, {0, 30}, {180, 200}), velikost,
               t < 90 ? HSB2RGB(0, 100, 100 - 0.5555 * t) : HSB2RGB(0, 190 - t, 50));
}

void Wankel::vyfuk(int chamber, int t) {
    const bool leaves = t < 180 - bothOpen;
    showChamber(chamber, leaves);
    MCpoloviny.y =
        leaves ? lowBorder : stage::onLine(t, {180 - bothOpen, lowBorder}, {180, shaftBorder});
    if (!leaves) return;
    tint(chamber, barvaVyfuk);
    spread(chamber, 190, velikost, HSB2RGB(0, 0, 50));
    pass(paraVyfuk, -controls.turned());
}

void Wankel::sani(int chamber, int t) {
    const bool comes = t > bothOpen;
    showChamber(chamber, comes);
    MCpoloviny.y = comes ? highBorder : stage::onLine(t, {0, shaftBorder}, {bothOpen, highBorder});
    if (!comes) return;
    tint(chamber, intakeColour);
    spread(chamber, stage::onLine(t, {0, 20}, {180, 180}), 2, HSB2RGB(120, 15, 100));
    pass(paraSani, controls.turned());
}

// --- A chamber's gas

void Wankel::showChamber(int chamber, bool isShown) {
    chambers[chamber].backing->visible = chambers[chamber].shade->visible = isShown;
    showParticles(chambers[chamber].particles, isShown);
}

void Wankel::tint(int chamber, Colour colour) {
    chambers[chamber].shade->colour = stage::ColourChange::tint(colour);
}

void Wankel::spread(int chamber, double height, double scale, Colour colour) {
    for (int n = 0; n < pocetParX * pocetParY; ++n) {
        const int column = n / pocetParY, row = n % pocetParY;
        CparaMotor& particle = *chambers[chamber].particles[n];
        particle.moveTo(
            sirka / 2 + odstup * (column - 1),
            height / 8 + row * height / 3 + scatter(0, rozptyl) - 40 + (column > 0 ? 10 : 0));
        particle.scaleX = scale;
        particle.scaleY = scale / squash;
        particle.tint(colour);
    }
}

const stage::Registration here = stage::simulation<Wankel>("mf_wankel");

}  // namespace mf_wankel
