// Isothermal compression: the gas is pressed to a fifth of its volume so slowly that its heat can
// leave. p V is constant.
#include <array>

#include "common/arrow.h"
#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izotermicky_dej {
namespace {

using kit::Compression;
using stage::Item;
namespace palette = stage::palette;

constexpr double prirustek = 0.5;  // px a step
// The speed scale. The molecules keep their speeds: the temperature does not change.
constexpr double maxRychlost = 500;

double pressureAt(double V) { return Compression::pressure * Compression::volume / V; }  // Pa

// It grows, but its outline stays as thin as others are.
void drawWeight(stage::Drawing& art) {
    const kit::Tone t = kit::tone(0x5F6B77);
    art.line({.width = kit::edge, .colour = t.edge, .scales = false})
        .fill(
            stage::Gradient{.stops = {{0, t.shaded}, {0.25, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                            .box = {-20, -40, 40, 40}})
        .roundRect(-20, -40, 40, 40, 4)
        .endFill()
        .noLine();
}

class Isothermal : public stage::Module {
public:
    Isothermal();

private:
    Item& addArrow(const std::string& name, double x, double y, double dx, double dy);
    void nastaveni();  // back to the start
    void kresleni();   // one step
    void showPiston();
    void showHeat(bool flows);

    Compression gas;
    kit::GasProcess process{*this,
                            {.top = Compression::vrsek,
                             .start = {596, 214},
                             .end = {396, 70},
                             .x = {"V [(dm^3)]", {25, 20, 15, 10, 5}},
                             .y = {"p [(Pa)]", {100000, 200000, 300000, 400000, 500000}},
                             .law = pressureAt,
                             .first = {"V", "[dm^3]"},
                             .second = {"p", "[Pa]"}}};
    Item& MCzavazi = process.MCtop.add("MCzavazi");  // the weight on the piston
    // Arrows of the heat that leaves: teplo1 .. teplo5 at the left wall, teplo11 .. teplo55 at the
    // right one.
    std::array<std::array<Item*, 2>, 5> sides;
    std::vector<Item*> below, abovePiston;  // `below`: where the piston doesn't come
    // Heat leaves only while the piston moves.
    stage::EveryFrame idle{*this, [this] {
                               if (!process.kreslit) showHeat(false);
                           }};
};

Isothermal::Isothermal() : Module({640, 400}) {
    kit::plate(process.MCtop.art, {-90, -16, 180, 16}, 3, palette::brass);
    MCzavazi.y = -16;
    drawWeight(MCzavazi.art);
    for (int i = 0; i < 5; ++i) {
        const std::string n = std::to_string(i + 1);
        const double y = 124 + 28 * i;
        sides[i] = {&addArrow("teplo" + n, 52, y, -34, 0),
                    &addArrow("teplo" + n + n, 254, y, 32, 0)};
    }
    below = {&addArrow("teplo6", 52, 264, -34, 0), &addArrow("teplo66", 254, 264, 32, 0),
             &addArrow("teplo111", 94, 303, 0, 34), &addArrow("teplo222", 154, 303, 0, 34),
             &addArrow("teplo333", 214, 303, 0, 34)};
    // Two of them make room for the weight.
    abovePiston = {&addArrow("teplo1111", 74, 0, 0, -52), &addArrow("teplo2222", 102, 0, 0, -52),
                   &addArrow("teplo3333", 234, 0, 0, -52)};
    kit::arrow(abovePiston[1]->art, {104, 0}, {104, -52}, palette::flame, 5);
    raise(process.MCtop);
    for (Item* heat : abovePiston) raise(*heat);
    process.start([this] { nastaveni(); }, [this] { kresleni(); }, maxRychlost);
    idle.start();
}

Item& Isothermal::addArrow(const std::string& name, double x, double y, double dx, double dy) {
    Item& heat = add(name);
    heat.moveTo(x, y);
    kit::arrow(heat.art, {}, {dx, dy}, palette::flame, 5);
    return heat;
}

void Isothermal::nastaveni() {
    gas = {};
    showPiston();
    process.resetCurve("25", "100 000");
    showHeat(false);
}

void Isothermal::showPiston() {
    process.movePiston(gas.piston);
    const double weight = 20 + 0.4 * (gas.piston - Compression::vrsek);  // px
    MCzavazi.setSize(weight, weight);
}

void Isothermal::showHeat(bool flows) {
    const double y = gas.piston;
    for (auto& pair : sides) {
        for (Item* heat : pair) heat->visible = flows && y <= pair[0]->y;
    }
    for (Item* heat : below) heat->visible = flows;
    for (Item* heat : abovePiston) {
        heat->visible = flows;
        heat->y = y + 3;
    }
}

void Isothermal::kresleni() {
    if (gas.isDone()) {
        process.finish();
        showHeat(false);
        return;
    }
    gas.piston += prirustek;
    showPiston();
    const double litres = stage::rounded(gas.V());
    process.rovniceText1.setText(stage::text(litres));
    process.rovniceText2.setText(kit::tisice(pressureAt(litres)));
    process.drawTo(gas.V());
    showHeat(true);
}

}  // namespace

const stage::Registration here = stage::simulation<Isothermal>("mf_izotermicky_dej");

}  // namespace mf_izotermicky_dej
