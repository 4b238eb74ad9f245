// How strong the Earth's field of gravity is, from its middle to far above it. Inside, in a body of
// one density, g grows with r; outside it falls with 1 / r^2.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/far_globe.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_intenzita {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr double polomer = 6371000;            // m: the Earth's radius R
constexpr double kapa = 6.67e-11;              // m^3 / (kg s^2): the gravitational constant
constexpr double Mz = 5.98e24;                 // kg: the Earth's mass
constexpr Point C{134, 206};                   // the Earth's middle
constexpr double polomerPx = 122;              // px: R on the scene
constexpr double pomer = polomer / polomerPx;  // m in a px
constexpr double meritkoG = 15;                // px of 1 m/s^2
constexpr int delkaOsy = 488;                  // px: four radii
constexpr double nejdal = 4 * polomer / 1000;  // km
constexpr stage::Colour uvnitr = 0x0000FF, venku = 0xFF0000;

// m/s^2 at a distance from the middle in m
double intenzita(double r) {
    return r < polomer ? r * kapa * Mz / std::pow(polomer, 3) : kapa * Mz / (r * r);
}

// A pencil, its tip at (0, 0): red outside the Earth, blue inside.
void kresliPero(Drawing& art, int snimek) {
    const stage::Colour barva = snimek == 1 ? venku : uvnitr;
    art.line(kit::thin, 0x5B4630);
    art.fill(0xF0D2A4).polygon({{0, 0}, {-4.5, -12}, {4.5, -12}}).endFill();
    art.fill(stage::mix(barva, 0xFFFFFF, 0.15)).rect(-4.5, -58, 9, 46).endFill().noLine();
    art.fill(barva).polygon({{0, 0}, {-1.6, -4}, {1.6, -4}}).endFill();
    art.fill(0xFFFFFF, 0.4).rect(-2.6, -58, 2, 46).endFill();
}

// The number is bold, its unit is not.
void ukazKm(stage::Text& udaj, double km) {
    const std::string cislo = kit::tisice(km);
    udaj.setText(cislo + " km");
    stage::TextFormat jednotka = udaj.format();
    jednotka.bold = false;
    udaj.setFormat(jednotka, int(cislo.size()), int(udaj.text().size()));
}

class Intenzita : public stage::Module {
public:
    Intenzita();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void kresliZemi();
    void kresliOsy();
    void nakresliGraf();
    void postavOvladani();
    void zmena(unsigned r);  // km
    void nastaveni();
    void pisCislo(stage::Colour);

    kit::LanguageRoute jazyk{*this, {"earth"}, "s0"};
    Item &MCzeme = add("MCzeme"), &MCosaX = add("MCosaX"), &grafFunkce = add("grafFunkce"),
         &MCukazatel = add("MCukazatel");
    stage::Film& MCpero = add<stage::Film>("MCpero", 2, kresliPero, false);
    Item& karty = add("karty");
    stage::Text &textr = kit::addValue(*this, "textr", "r", "", 450, 18, {.symbolWidth = 28}),
                &texth = kit::addValue(*this, "texth", "h", "", 450, 45, {.symbolWidth = 28}),
                &textK0 =
                    kit::addValue(*this, "textK0", "g", "[m/s^2]", 450, 72, {.symbolWidth = 28});
    stage::Button& MCtlacitko = add<stage::Button>("MCtlacitko", "", 110.0, velikosti.button);
    kit::Pair vzdalenost{*this,
                         "1",
                         {0, nejdal, polomer / 1000},
                         {.x = 26, .y = 369, .width = 466, .symbol = "r", .unit = "[km]"},
                         [] {}};
    stage::Slider& MCscroll1 = vzdalenost.slider;
    stage::Stepper& MCciselnik1 = vzdalenost.stepper;
};

Intenzita::Intenzita() : Module(scena, 2) {
    kit::paper(*this);
    kit::card(karty.art, {438, 11, 188, 92}, velikosti.corner);
    kit::card(karty.art, {13, 345, 614, 48}, velikosti.corner);
    kresliZemi();
    kresliOsy();
    nakresliGraf();
    postavOvladani();
    nastaveni();
    MCciselnik1.setStep(100);

    label(2, "s0");
    rule(2, [this] { MCtlacitko.setLabel(jazyk["earth"]); });
}

// The globe, a quarter cut out of it: there g grows from the middle to the surface.
void Intenzita::kresliZemi() {
    constexpr double R = polomerPx;
    MCzeme.moveTo(C.x - R, C.y - R);
    Item& koule = kit::addGlobe(MCzeme, "koule", R);
    koule.moveTo(R, R);
    kit::drawFarGlobe(koule, {.polomer = R, .otocenoX = 70, .otocenoZ = 70});

    Drawing& rez = koule.add("rez").art;
    const auto ctvrtina = [&rez] {
        rez.moveTo(0, 0).lineTo(0, -R).arc(0, 0, R, -90, 0).lineTo(0, 0).endFill();
    };
    rez.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFF0C4}, {0.5, 0xF8C68A}, {0.97, 0xDB9A6C}, {1, 0x8E5B3E}},
                        .box = {-R, -R, 2 * R, 2 * R}});
    ctvrtina();
    // What is left of the globe stands out before the cut and throws its shadow on it.
    rez.fill(
        stage::Gradient{.stops = {{0, 0x4A2A18, 0.45}, {1, 0x4A2A18, 0}}, .box = {0, -R, 16, R}});
    ctvrtina();
}

void Intenzita::kresliOsy() {
    constexpr double pismo = 15;
    Drawing& art = MCosaX.art;
    MCosaX.moveTo(C);
    constexpr double konec = delkaOsy + 12;
    kit::arrow(art, {0, 0}, {konec, 0}, palette::ink, 1.5);
    art.add(stage::formula("r", 16, palette::ink), stage::at(konec - 10, -34));
    for (int i = 1; i <= 4; ++i) {
        const std::string popis = i == 1 ? "R" : std::to_string(i) + " R";
        const double x = i * polomerPx, sirka = stage::formulaWidth(popis, pismo);
        art.line(1.5, palette::ink).polyline({{x, -4}, {x, 4}}).noLine();
        const double posun = i == 1 ? 5 : -sirka / 2;  // the first one beside the Earth's rim
        art.add(stage::formula(popis, pismo, palette::ink), stage::at(x + posun, 16));
    }
    const double nejvic = meritkoG * intenzita(polomer);
    kit::axis(art, {0, 0}, {0, -nejvic - 24}, "g", 16, palette::ink, 1.5);
    kit::dashed(art, {0, -nejvic}, {polomerPx, -nejvic}, {.width = 1, .colour = palette::ink},
                {.dash = 4, .gap = 4});
    art.add(stage::formula("9.8", pismo, palette::ink), stage::at(-28, -nejvic - 10));
}

void Intenzita::nakresliGraf() {
    grafFunkce.moveTo(C);
    for (int i = 0; i <= delkaOsy; ++i) {
        grafFunkce.pen.line(3, i < polomerPx ? uvnitr : venku);
        grafFunkce.pen.lineTo(i, -meritkoG * intenzita(i * pomer));
    }
    MCukazatel.art.fill(palette::accent).polygon({{0, 3}, {-7, 15}, {7, 15}}).endFill();
}

// After the slider the arrows move r by 1 km once, otherwise by 100.
void Intenzita::postavOvladani() {
    MCciselnik1.snaps = false;
    MCscroll1.onChange = [this](double v) {
        MCciselnik1.setStep(1);
        MCciselnik1.setValue(stage::rounded(v));
        zmena(unsigned(MCciselnik1.value()));
    };
    MCciselnik1.onChange = [this](double v) {
        MCscroll1.setValue(stage::rounded(v));
        MCciselnik1.setStep(100);
        zmena(unsigned(v));
    };
    MCtlacitko.moveTo(508, 369 - velikosti.button / 2);
    MCtlacitko.onTap = [this](auto&) { nastaveni(); };
}

void Intenzita::pisCislo(stage::Colour barva) {
    MCciselnik1.setFormat({.size = 18, .colour = barva, .align = stage::TextFormat::right});
}

void Intenzita::zmena(unsigned r) {
    const double metry = 1000.0 * r, g = intenzita(metry);
    const bool jeUvnitr = metry < polomer;
    MCpero.goTo(jeUvnitr ? 2 : 1);
    MCpero.rotation = jeUvnitr ? 280 : 36 - 0.192 * metry / pomer;
    MCpero.moveTo(C + Point{metry / pomer, -meritkoG * g});
    MCukazatel.moveTo(MCpero.x, C.y);
    pisCislo(jeUvnitr ? uvnitr : venku);
    ukazKm(textr, r);
    ukazKm(texth, jeUvnitr ? 0 : r - polomer / 1000);
    textK0.setText(kit::desetinyG(g));
}

// Back to the surface, where g is 9.83 by the schoolbooks.
void Intenzita::nastaveni() {
    MCciselnik1.setStep(1);
    MCscroll1.setValue(polomer / 1000);
    MCciselnik1.setValue(polomer / 1000);
    MCpero.moveTo(C + Point{polomerPx, -meritkoG * intenzita(polomer)});
    MCpero.rotation = 280;
    MCukazatel.moveTo(MCpero.x, C.y);
    pisCislo(uvnitr);
    ukazKm(textr, polomer / 1000);
    ukazKm(texth, 0);
    textK0.setText("9.83");
}

}  // namespace

const stage::Registration here = stage::simulation<Intenzita>("gp_intenzita");

}  // namespace gp_intenzita
