#include "sims/magnetism/common/generator_run.h"

#include <utility>

#include "common/art.h"
#include "common/magnet.h"
#include "common/run_buttons.h"
#include "stage/numbers.h"

namespace kit {

Curve::Curve(stage::Item& graph, const std::string& number, stage::Colour colour)
    : MCpaprsek(graph.add("MCpaprsek" + number)),
      MCstopa(graph.add("MCstopa" + number)),
      colour(colour) {
    ball(MCstopa.art, 0, 0, 5, colour);
}

void Curve::start(double y) {
    MCpaprsek.art.clear();
    MCpaprsek.art.line(1, colour).moveTo(0, y);
    MCstopa.moveTo(0, y);
}

void Curve::traceTo(double x, double y, bool draws) {
    if (draws) MCpaprsek.art.lineTo(x, y);
    MCstopa.moveTo(x, y);
    MCstopa.visible = true;
}

void drawMagnetColours(stage::Drawing& art, int southColour, bool northOnLeft) {
    const stage::Colour south = southColour == 1 ? southPole : greenSouthPole;
    stage::drawPlainButton(art, 48, 44);
    art.fill(northOnLeft ? northPole : south).rect(8, 15, 16, 14);
    art.fill(northOnLeft ? south : northPole).rect(24, 15, 16, 14).endFill();
}

namespace {

// The speed's card: an arrow that turns as the machine does, and room for the slider.
void drawCard(stage::Drawing& art, stage::Point slider, double length, bool anticlockwise) {
    const auto [x, y] = slider;
    card(art, {x - 60, y - 22, length + 82, 44});
    stage::Drawing arrow;
    arrow.line(2.5, stage::palette::softInk).arc(0, 0, 11, 40, 330).noLine();
    arrow.fill(stage::palette::softInk).polygon({{15, 1}, {3, -5}, {14, -12}}).endFill();
    art.add(arrow, {anticlockwise ? -1.0 : 1.0, 0, 0, 1, x - 36, y});
}

}  // namespace

GeneratorRun::GeneratorRun(stage::Item& scene, stage::Slider& speed, double x, double y, Machine m)
    : speed(speed), machine(std::move(m)), akceKresleni(scene, [this] {
          if (kreslit && turns()) kresleni();
      }) {
    drawCard(scene.art, {x, y}, speed.ownWidth(), machine.anticlockwise);
    speed.moveTo(x, y);
    speed.onThumbPress = [this] {
        for (Curve* curve : machine.curves) curve->MCstopa.visible = false;
        kreslit = false;
    };
    speed.onThumbRelease = [this] { nastaveni(); };
    stage::Point place = lowerLeft(scene);
    const auto addButton = [&](const char* name, Run run, auto tapped) -> stage::Button& {
        stage::Button& b = addRunButton(scene, name, run, place.x, place.y);
        b.onTap = [tapped](auto&) { tapped(); };
        place.x += 52;
        return b;
    };
    stage::Button& tlacitkoG = addButton("tlacitkoG", Run::go, [this] {
        nastaveni();
        kreslit = kresliloSe = true;
    });
    stage::Button& tlacitkoY = addButton("tlacitkoY", Run::pause, [this] {
        kreslit = !kreslit;
        if (pocetOtacek() == 0) halt();
    });
    stage::Button& tlacitkoB = addButton("tlacitkoB", Run::oneStep, [this] {
        halt();
        kresleni();
    });
    addButton("tlacitkoR", Run::reset, [this] {
        nastaveni();
        halt();
    });
    // The ring is there at a standstill, too: a higher speed turns the machine.
    ringWhile(tlacitkoG, [this] { return kreslit; });
    paleWhile({&tlacitkoY}, [this] { return !turns() && !kresliloSe; });
    paleWhile({&tlacitkoB}, [this] { return pocetOtacek() == 0 && !kresliloSe; });
    akceKresleni.start();
}

int GeneratorRun::pozice() const { return int(stage::rounded(otocka)) % POCET + 1; }

// Revolutions that fit into the graphs.
int GeneratorRun::pocetOtacek() const {
    const double LAMBDA = POCET * machine.pomerOtacek / speed.value();  // px of a revolution
    return int(machine.maxX / LAMBDA);
}

// The machine stands still at the slider's start, and if the graphs can't hold a revolution.
bool GeneratorRun::turns() const { return speed.value() > speed.minimum() && pocetOtacek() > 0; }

void GeneratorRun::nastaveni() {
    x = otocka = 0;
    PODRUHE = false;
    machine.nastaveni();
    kreslit = kresliloSe;
}

void GeneratorRun::kresleni() {
    if (pocetOtacek() == 0) return;
    otocka += speed.value() / machine.pomerOtacek;
    ++x;
    if (stage::withoutDust(otocka) >= pocetOtacek() * POCET) {  // the graphs are full
        PODRUHE = true;
        x = otocka = 0;
    }
    machine.kresleni();
}

void GeneratorRun::trace(Curve& curve, double y) { curve.traceTo(x, y, !PODRUHE); }

}  // namespace kit
