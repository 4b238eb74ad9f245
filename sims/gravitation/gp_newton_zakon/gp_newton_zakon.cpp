// Newton's law of gravitation: an astronaut between the Earth and the Moon, and how each pulls at
// him.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/night.h"
#include "common/number_text.h"
#include "sims/gravitation/common/globe.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace gp_newton_zakon {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double vlevo = 90, vpravo = 350,
                 stred = 324.7;  // x: on the Earth, on the Moon, where the pulls are equal
constexpr double chytit = 4;     // px: how near an end he is caught; in the middle half of it
constexpr double polomerZ = 6371000, polomerM = 1738000, vzdalenost = 384400000;  // m
constexpr double kapa = 6.67e-11;                                                 // N m^2 / kg^2
constexpr double Mz = 5.98e24, Mm = 7.35e22, m = 100;  // kg: the Earth, the Moon, the astronaut
constexpr double osa = 92;                             // y of the line between the two bodies
constexpr double zemePx = 74, mesicPx = 20;            // px: their radii on the scene
constexpr stage::Colour barvaZeme = 0x6FB7FF, barvaMesice = 0xF2D98B;

class Gravitace : public stage::Module {
public:
    Gravitace();

private:
    stage::Text& udaj(const std::string& name, const char* velicina, stage::Colour, double x,
                      double y);
    void kresleni();
    void kresliKoty();
    void chyt(double x);

    double chycen = stred;  // the place that caught him last does not catch him again at once
    Item &MCzeme = add("MCzeme"), &MCmesic = add("MCmesic"), &koty = add("koty"),
         &MCastro = add("MCastro");
    stage::Text &textr1, &textr2, &textFz, &textFm, &textRozdil;
};

void kresliAstronauta(stage::Drawing& d) {  // he floats above his place at (0, 0)
    d.fill(0xFFFFFF).polygon({{0, 0}, {-4, -7}, {4, -7}}).endFill();
    d.line(1, 0x6E7C8A).fill(0xB9C4CF).roundRect(-9, -38, 18, 20, 4).endFill();
    d.fill(0xF4F7FA)
        .path("M-7-37H7C9-32 9-26 7-22V-12H2V-20H-2V-12H-7V-22C-9-26-9-32-7-37Z")
        .endFill();
    d.path("M-7-34L-15-29L-12-25L-6-29M7-34L15-41L18-38L7-29")
        .fill(0xF4F7FA)
        .circle(0, -43, 8)
        .endFill()
        .noLine();
    d.fill(0xE9A83A)
        .ellipse(1, -43, 5.5, 4.5)
        .endFill()
        .fill(0xFFFFFF, 0.8)
        .ellipse(-1, -45, 1.6, 1)
        .endFill()
        .fill(0xD64541)
        .rect(-3, -31, 6, 3)
        .endFill();
}

Gravitace::Gravitace()
    : Module({440, 275}),
      textr1(udaj("textr1", "r_1", barvaZeme, 14, 184)),
      textr2(udaj("textr2", "r_2", barvaMesice, 14, 208)),
      textFz(udaj("textFz", "F_1", barvaZeme, 232, 184)),
      textFm(udaj("textFm", "F_2", barvaMesice, 232, 208)),
      textRozdil(udaj("textRozdil", "F_1 - F_2", 0xFFFFFF, 232, 236)) {
    kit::nightSky(art, 275);
    art.line({.width = 1, .colour = 0x7F94AD, .alpha = 0.8})
        .moveTo(vlevo, osa)
        .lineTo(vpravo, osa)
        .noLine();
    MCzeme.moveTo(vlevo - 2 * zemePx, osa - zemePx);
    kit::airGlow(MCzeme.art, {zemePx, zemePx}, zemePx);
    Item& koule = kit::addGlobe(MCzeme, "koule", zemePx);
    koule.moveTo(zemePx, zemePx);
    kit::Globe{.polomer = zemePx, .otocenoX = 70, .otocenoZ = 20}.vytvorPevninu(
        koule.child("MCkresleni")->art);
    MCmesic.moveTo(vpravo - 1, osa);
    kit::ball(MCmesic.art, mesicPx, 0, mesicPx, 0xC9C6BD);
    for (const auto& [x, y, r] : {std::tuple{12.0, -6.0, 3.5}, std::tuple{25.0, 3.0, 5.0},
                                  std::tuple{16.0, 9.0, 2.5}, std::tuple{27.0, -9.0, 2.5}})
        MCmesic.art.fill(0x9B978C, 0.7).circle(x, y, r).endFill();
    kresliAstronauta(MCastro.art);
    MCastro.moveTo(stred, osa);
    MCastro.handCursor = true;
    MCastro.onPress = [this](auto&) {
        MCastro.startDrag(stage::Rect{vlevo, osa, vpravo - vlevo, 0}, true);
    };
    MCastro.onMove = [this](auto&) { kresleni(); };
    MCastro.onRelease = [this](auto&) { MCastro.stopDrag(); };
    kresleni();
}

stage::Text& Gravitace::udaj(const std::string& name, const char* velicina, stage::Colour barva,
                             double x, double y) {
    add("popis_" + name)
        .art.add(stage::formula(std::string(velicina) + " =", 17, barva), stage::at(x, y));
    auto& text = add<stage::Text>(
        name, "",
        stage::TextFormat{
            .size = 17, .colour = barva, .bold = true, .align = stage::TextFormat::right},
        190.0, 24.0);
    text.moveTo(x, y);
    return text;
}

void Gravitace::chyt(double x) {
    MCastro.x = chycen = x;
    MCastro.stopDrag();
}

void Gravitace::kresleni() {
    if (chycen != vlevo && MCastro.x < vlevo + chytit) chyt(vlevo);
    if (chycen != vpravo && MCastro.x > vpravo - chytit) chyt(vpravo);
    if (chycen != stred && std::abs(MCastro.x - stred) < chytit / 2) chyt(stred);
    const double r1 = polomerZ +
                      (MCastro.x - vlevo) * (vzdalenost - polomerZ - polomerM) / (vpravo - vlevo),
                 r2 = vzdalenost - r1;
    const double Fz = kapa * Mz * m / (r1 * r1), Fm = kapa * Mm * m / (r2 * r2);
    const auto km = [](double metry) { return kit::tisice(stage::rounded(metry / 1000)) + " km"; };
    const auto newtony = [](double F) {
        return kit::desetiny2(stage::rounded(F * 1000) / 1000) + " N";
    };
    textr1.setText(km(r1));
    textr2.setText(km(r2));
    textFz.setText(newtony(Fz));
    textFm.setText(newtony(Fm));
    textRozdil.setText(newtony(Fz - Fm));
    kresliKoty();
}

// Which distance is which: from each body's middle to him.
void Gravitace::kresliKoty() {
    constexpr double y1 = 148, y2 = 164;
    const double x = MCastro.x, zeme = vlevo - zemePx, mesic = vpravo - 1 + mesicPx;
    koty.pen.clear();
    koty.pen.line(0.75, 0x9FB4CB, 0.8)
        .moveTo(x, osa + 4)
        .lineTo(x, y2 + 4)
        .moveTo(zeme, osa)
        .lineTo(zeme, y1 + 4)
        .moveTo(mesic, osa)
        .lineTo(mesic, y2 + 4)
        .noLine();
    const auto kota = [this](double od, double po, double y, stage::Colour barva,
                             const char* znak) {
        const double pul = (od + po) / 2;
        kit::arrow(koty.pen, {pul, y}, {od, y}, barva, 1.5);
        kit::arrow(koty.pen, {pul, y}, {po, y}, barva, 1.5);
        koty.pen.add(stage::formula(znak, 15, barva), stage::at(pul - 7, y - 18));
    };
    kota(zeme, x, y1, barvaZeme, "r_1");
    kota(x, mesic, y2, barvaMesice, "r_2");
}

}  // namespace

const stage::Registration here = stage::simulation<Gravitace>("gp_newton_zakon");

}  // namespace gp_newton_zakon
