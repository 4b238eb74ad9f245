// Reflection of a plane wave by Huygens: the wavelets that its front leaves on the boundary build a
// front that leaves at the same angle.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pair.h"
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

constexpr Point P{272, 300};                  // where the front's foot meets the boundary
constexpr double L = kit::delkaCela, W = 90;  // px: the band's front and its length

constexpr double roztec = 30;  // px: between the fronts on their way
constexpr double konec = 500;  // px: the x that the reflected band leaves before a new one comes
constexpr double slabne = 54;  // px: its last way, on which it fades

constexpr stage::Colour prostredi = 0xEFF6FC, zed = 0x9AA6B1;

// --- The controls stand in the wall, where no wave comes: what is set, and beside it the angles

constexpr stage::Rect karta{190, 308, 442, 84};
constexpr double predel = 522;  // px: the x of the line between the two

double stredRadku(int radek) { return karta.y + 21 + 42 * radek; }

kit::PairPlace vRadku(int radek, const std::string& znacka, const std::string& jednotka) {
    return {.x = karta.x + 14,
            .y = stredRadku(radek),
            .width = predel - karta.x - 22,
            .symbol = znacka,
            .unit = jednotka,
            .symbolWidth = 22,
            .stepper = 112,
            .unitWidth = 10};
}

stage::Text& pridejUhel(Item& scene, const std::string& jmeno, const std::string& znacka, int radek,
                        stage::Colour barva) {
    constexpr double pismo = 19;
    return kit::addValue(scene, jmeno, znacka, "°", predel + 12, stredRadku(radek) - 0.62 * pismo,
                         {.size = pismo, .colour = barva, .symbolWidth = 26});
}

class Odraz : public stage::Module {
public:
    Odraz();

private:
    void nastaveni();
    void kresleni();
    void kresliVlnky();

    double theta = 30;  // degrees: between the wave's way and the boundary
    Point krok;         // px a tick

    Item& cesta1 = add("cesta1");
    Item& cesta2 = add("cesta2");
    kit::Vlnky vlnky{*this, kit::nova};
    kit::VlnovyPas MCvlna1{*this, "MCvlna1", false, kit::dopadajici};
    kit::VlnovyPas MCvlna2{*this, "MCvlna2", true, kit::nova};
    Item& zakryt = add("MCskryt");
    Item& MCosa1 = kit::pridejOsu(*this, "MCosa1", P, true);
    // Beyond the other's arrow, for a wave that returns the way it came.
    Item& MCosa2 = kit::pridejOsu(*this, "MCosa2", P, false, 160);
    Item& uhel1 = kit::pridejMiru(*this, "uhel1", P, prostredi);
    Item& uhel2 = kit::pridejMiru(*this, "uhel2", P, prostredi);
    Item& podklad = add("podklad");
    stage::Text &textALFA1, &textALFA2;
    kit::Pair uhel{
        *this, "1", {0, 90, 60, 1, 0.1}, vRadku(0, "alpha", "°"), [this] { nastaveni(); }};
    kit::Pair rychlost{*this, "2", {10, 100, 80, 10}, vRadku(1, "v", ""), [this] { nastaveni(); }};
    kit::ModelRun beh{
        *this, kit::lowerLeft(*this), [this] { nastaveni(); }, [this] { kresleni(); }, 0, true};
};

Odraz::Odraz()
    : Module({640, 400}),
      textALFA1(pridejUhel(*this, "textALFA1", "alpha", 0, palette::ink)),
      textALFA2(pridejUhel(*this, "textALFA2", "alpha'", 1, kit::nova)) {
    kit::kresliRozhrani(*this, P, prostredi, zed);
    kit::kresliCestu(cesta1, roztec, -L, kit::dopadajici);
    kit::kresliCestu(cesta2, roztec, L, kit::nova);
    cesta1.moveTo(P);
    cesta2.moveTo(P);
    // The wall hides what the mirrored band and the wavelets have below it.
    zakryt.art.fill(zed).rect(-kit::beyond, P.y, 2 * kit::beyond, kit::beyond).endFill();
    zakryt.art.line(2, palette::ink).moveTo(-kit::beyond, P.y).lineTo(kit::beyond, P.y).noLine();
    kit::card(podklad.art, karta);
    podklad.art.line(1, palette::rule).moveTo(predel, karta.y + 10);
    podklad.art.lineTo(predel, karta.bottom() - 10).noLine();
    nastaveni();
}

void Odraz::nastaveni() {
    const double alfa = uhel.value(), v = rychlost.value() / 2;
    theta = 90 - alfa;
    const double t = stage::radians(theta);
    krok = stage::polar(v, t);
    const Point S = P - krok * kit::cestaKRozhrani(P, krok, theta);
    MCvlna1.zacni(S);
    MCvlna2.item.moveTo(S.x, 2 * P.y - S.y);  // its mirror image
    MCvlna1.item.rotation = cesta1.rotation = theta;
    MCvlna2.item.rotation = cesta2.rotation = -theta;
    vlnky.skryj();
    MCosa1.rotation = -alfa;
    MCosa2.rotation = alfa;
    kit::kresliUhel(uhel1, -90, -90 - alfa, "alpha", palette::ink);
    kit::kresliUhel(uhel2, -90, -90 + alfa, "alpha'", kit::nova);
    const std::string text = stage::text(stage::rounded(alfa, 1));
    textALFA1.setText(text);
    textALFA2.setText(text);
}

void Odraz::kresleni() {
    const Item& odrazena = MCvlna2.item;
    if (odrazena.x > 151 && (odrazena.y + L < 0 || odrazena.x - W > konec)) nastaveni();
    MCvlna1.rust(krok);
    MCvlna2.rust(krok);
    MCvlna1.item.moveTo(MCvlna1.item.place() + krok);
    MCvlna2.item.moveTo(MCvlna2.item.place() + Point{krok.x, -krok.y});
    MCvlna2.item.alpha *= 1 - stage::share(odrazena.x, konec + W - slabne, konec + W);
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
