// Reflection of a plane wave by Huygens: the wavelets that its front leaves on the boundary build a
// front that leaves at the same angle.
#include <cmath>

#include "common/readout.h"
#include "common/run_buttons.h"
#include "sims/waves/common/plane_wave.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_odraz_vlneni {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point P{272, kit::rozhrani};        // where the front's foot meets the boundary
constexpr double L = kit::delkaCela, W = 90;  // px: the band's front and its length

class Odraz : public stage::Module {
public:
    Odraz();

private:
    void nastaveni();
    void kresleni();
    void kresliVlnky();

    double theta = 30;  // degrees: between the wave's way and the boundary
    Point krok;         // px a tick

    Item &MCosa1 = kit::pridejOsu(*this, "MCosa1", P), &MCosa2 = kit::pridejOsu(*this, "MCosa2", P);
    kit::Vlnky vlnky{*this, 0xD64541};
    kit::VlnovyPas MCvlna1{*this, "MCvlna1", false}, MCvlna2{*this, "MCvlna2", true};
    Item& zakryt = add("MCskryt");
    stage::Text &textALFA1, &textALFA2;
    kit::Pair uhel{
        *this, "1", {0, 90, 60, 1, 0.1}, kit::vSloupci(32, "alpha", "°"), [this] { nastaveni(); }};
    kit::Pair rychlost{
        *this, "2", {10, 100, 80, 10}, kit::vSloupci(190, "v", ""), [this] { nastaveni(); }};
    kit::ModelRun beh{*this, {502, 350}, [this] { nastaveni(); }, [this] { kresleni(); }, 36, true};
};

Odraz::Odraz()
    : Module({640, 400}),
      textALFA1(kit::addValue(*this, "textALFA1", "alpha", "°", 510, 106, {.size = 18})),
      textALFA2(kit::addValue(*this, "textALFA2", "alpha'", "°", 510, 132,
                              {.size = 18, .colour = 0xD64541})) {
    kit::kresliRozhrani(art, P.x, 0xEFF6FC, 0xEFF6FC);
    // The wall hides what the mirrored band and the wavelets have below it.
    zakryt.art
        .fill(stage::Gradient{
            .stops = {{0, 0x8F9CA8}, {1, 0xC2CBD3}}, .box = {0, P.y, 500, 164}, .turn = 90})
        .rect(0, P.y, 500, 400 - P.y)
        .endFill()
        .fill(palette::paper)
        .rect(500, 0, 140, 400)
        .endFill();
    zakryt.art.line(1, 0x7B8894, 0.7);
    for (double x = -150; x < 500; x += 22)
        zakryt.art.moveTo(std::max(x, 0.0), x < 0 ? P.y + 2 - x : P.y + 2)
            .lineTo(std::min(x + 162, 500.0), P.y + 2 + std::min(162.0, 500 - x));
    zakryt.art.noLine().line(2.5, palette::ink).moveTo(0, P.y).lineTo(500, P.y).noLine();
    nastaveni();
}

void Odraz::nastaveni() {
    const double alfa = uhel.value(), v = rychlost.value() / 2;
    theta = 90 - alfa;
    const double t = stage::radians(theta);
    krok = Point{std::cos(t), std::sin(t)} * v;
    const Point S = P - krok * kit::cestaKRozhrani(P, krok, theta);
    MCvlna1.item.moveTo(S);
    MCvlna2.item.moveTo(S.x, 2 * P.y - S.y);  // its mirror image
    MCvlna1.item.rotation = theta;
    MCvlna2.item.rotation = -theta;
    vlnky.skryj();
    MCosa1.rotation = -alfa;
    MCosa2.rotation = alfa;
    const std::string text = stage::text(stage::rounded(alfa * 10) / 10);
    textALFA1.setText(text);
    textALFA2.setText(text);
}

void Odraz::kresleni() {
    const Item& odrazena = MCvlna2.item;
    if (odrazena.x > 151 && (odrazena.y + L < 0 || odrazena.x - W > 500)) nastaveni();
    const double o = std::sqrt(krok.x * krok.x + krok.y * krok.y / 4);
    MCvlna1.rust(o);
    MCvlna2.rust(o);
    MCvlna1.item.moveTo(MCvlna1.item.place() + krok);
    MCvlna2.item.moveTo(MCvlna2.item.place() + Point{krok.x, -krok.y});
    kresliVlnky();
}

// Each grows as fast as the reflected front leaves, and touches it.
void Odraz::kresliVlnky() {
    const double t = stage::radians(theta), r1 = distance(MCvlna2.item.place(), P);
    if (theta == 0) return;
    for (int k = 0; k < 5; ++k) {
        if (MCvlna2.item.y + k * L * std::cos(t) / 4 > P.y + 1e-9) break;
        const double odP = k * L / 4 / std::sin(t);
        vlnky.ukaz(std::size_t(k), {P.x + odP, P.y}, std::max(r1 - odP * std::cos(t), 0.0));
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Odraz>("kv_odraz_vlneni");

}  // namespace kv_odraz_vlneni
