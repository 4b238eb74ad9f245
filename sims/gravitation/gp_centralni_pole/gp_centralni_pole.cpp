// The Earth's field of gravity from far away: everywhere it points to the Earth's middle, and it
// grows weaker with the square of the distance.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/handle.h"
#include "common/night.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/field_arrow.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_centralni_pole {
namespace {

using stage::Point;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr Point stred{320, 200};                // px: the Earth's middle
constexpr int polomer = 90;                     // px
constexpr double polomerZeme = 6371;            // km
constexpr double kapa = 6.67e-11, M = 5.98e24;  // m^3 / (kg s^2), kg

constexpr stage::Rect udaje{12, 12, 176, 62};  // the card with the readouts

// m/s^2 at a height in km, to hundredths
double intenzita(double h) {
    const double r = 1000 * (polomerZeme + h);
    return stage::rounded(kapa * M / (r * r), 2);
}

class CentralniPole : public stage::Module {
public:
    CentralniPole();

private:
    void kresliSilocary();
    void kresleni(bool zanechat);

    stage::Item& zeme = kit::addGlobe(*this, "zeme", polomer);
    stage::Text *texth, *textK;
    kit::FieldArrow vektor{*this, {13, 343}};
    stage::Item& MCkolecko = add("MCkolecko");
    stage::Item& karta = add("karta");  // above the arrows that are left behind
    stage::Item &MCovladac = add("MCovladac"), &uchop = MCovladac.add("uchop");
};

CentralniPole::CentralniPole() : Module(scena) {
    kit::starrySky(*this);
    kresliSilocary();
    kit::airGlow(backdrop, stred, polomer);
    zeme.moveTo(stred);
    kit::drawFarGlobe(zeme, {.polomer = polomer, .otocenoX = 70, .otocenoZ = 60});
    kit::solidCard(karta.art, udaje, velikosti.corner);
    texth = &kit::addValue(*this, "texth", "h", "[km]", 24, 18, {.symbolWidth = 34});
    textK = &kit::addValue(*this, "textK", "g", "[m/s^2]", 24, 44, {.symbolWidth = 34});

    MCkolecko.art.line(2, stage::palette::accent).fill(stage::palette::card).circle(0, 0, 4);
    MCkolecko.art.endFill();
    MCkolecko.finger = stage::Finger::through;
    MCovladac.art.fill(0, 0).circle(0, 0, 20).endFill();  // the point itself can be taken too
    kit::handle(uchop.art, kit::Ways::everywhere);
    raise(MCovladac);
    raise(*child("MCtlacitko"));
    MCovladac.moveTo(410, 130);
    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) {
        MCovladac.startDrag(stage::Rect{0, 0, scena.width, scena.height});
        kresleni(true);
    };
    MCovladac.onMove = [this](auto&) { kresleni(false); };
    MCovladac.onRelease = [this](auto&) {
        MCovladac.stopDrag();
        MCovladac.moveTo(MCkolecko.place());  // out of the Earth
    };
    kresleni(false);
}

// From all sides to the Earth's middle: the farther away, the wider apart.
void CentralniPole::kresliSilocary() {
    constexpr int kolik = 16;
    constexpr double odkud = 1200;  // px: out of sight
    constexpr double hrot = 22;     // px above the ground
    for (int i = 0; i < kolik; ++i) {
        const double uhel = 2 * stage::pi * (i + 0.5) / kolik;
        const Point smer = stage::polar(1, uhel);
        kit::fieldLine(backdrop, stred + smer * odkud, stred + smer * polomer, hrot, 0.25);
    }
}

// The arrow at the handle's place; deep in the Earth everything stays as it was.
void CentralniPole::kresleni(bool zanechat) {
    constexpr double tolerance = 10;  // px: so far below the ground still counts as on it
    Point odStredu = MCovladac.place() - stred;
    double d = distance({}, odStredu);
    if (d < polomer - tolerance) return;
    if (d < polomer) {
        odStredu = odStredu * (polomer / d);
        d = polomer;
    }
    const Point smer = odStredu * (1 / d);
    const double uhel = stage::degrees(std::atan2(smer.y, smer.x));
    MCkolecko.moveTo(stred + odStredu);

    // Beside the arrow.
    const Point kde = MCkolecko.place();
    Point drzadlo = vektor.free(kde + Point{-smer.y, smer.x} * 24);
    constexpr double okolo = 16;  // px: the handle's radius and some air
    // Never on the readouts.
    if (drzadlo.x < udaje.right() + okolo) drzadlo.y = std::max(drzadlo.y, udaje.bottom() + okolo);
    uchop.moveTo(drzadlo - kde);

    const double h = stage::rounded(polomerZeme * (d / polomer - 1));
    texth->setText(kit::tisice(h));
    textK->setText(kit::desetinyG(intenzita(h)));

    const double delka = vektor.length * polomer * polomer / (d * d);
    vektor.MCcara.moveTo(MCkolecko.place());
    vektor.setLength(delka);
    vektor.MCcara.rotation = stage::rounded(uhel) + 90;
    vektor.MCsipka.moveTo(MCkolecko.place() - smer * delka);
    vektor.MCsipka.rotation = stage::rounded(uhel) + 90;
    if (zanechat) vektor.leave();
}

}  // namespace

const stage::Registration here = stage::simulation<CentralniPole>("gp_centralni_pole");

}  // namespace gp_centralni_pole
