// Newton's law of gravitation: an astronaut between the Earth and the Moon, and how each pulls at
// him.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/night.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_newton_zakon {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 440, .height = 275};
constexpr kit::Sizes velikosti{scena};

// Pulls at m, at its distance from each body's middle: F = kapa M m / r^2.
constexpr double polomerZ = 6371000, polomerM = 1738000, vzdalenost = 384400000;  // m
constexpr double kapa = 6.67e-11;                                                 // N m^2 / kg^2
constexpr double Mz = 5.98e24, Mm = 7.35e22, m = 100;  // kg: the Earth, the Moon, the astronaut
double sila(double M, double r) { return kapa * M * m / (r * r); }  // N

constexpr double vlevo = 90, vpravo = 350;  // x: on the Earth, on the Moon
constexpr double stred = 324.7;             // x: there the pulls are equal
constexpr double chytit = 4;  // px: how near an end he is caught; in the middle half of it
constexpr double osa = 92;    // y of the line between the two bodies
constexpr double zemePx = 74, mesicPx = 20;  // px: their radii on the scene
constexpr stage::Colour barvaZeme = 0x6FB7FF, barvaMesice = 0xF2D98B;

class Gravitace : public stage::Module {
public:
    Gravitace();

private:
    void postavTelesa();
    void postavAstronauta();
    void kresleni();
    void kresliKoty();
    void kota(double od, double po, stage::Colour, const char* znak);
    void chyt(double x);
    void postavHo();
    stage::Text& udaj(const char* jmeno, const char* velicina, stage::Colour, Point);

    double chycen = stred;  // the place that caught him last does not catch him again at once
    Item &MCzeme = add("MCzeme"), &MCmesic = add("MCmesic"), &koty = add("koty"),
         &MCastro = add("MCastro"), &postava = MCastro.add("postava"), &hrot = MCastro.add("hrot"),
         &uchop = MCastro.add("uchop");
    stage::Text &textr1 = udaj("textr1", "r_1", barvaZeme, {24, 207}),
                &textr2 = udaj("textr2", "r_2", barvaMesice, {24, 227}),
                &textFz = udaj("textFz", "F_1", barvaZeme, {226, 207}),
                &textFm = udaj("textFm", "F_2", barvaMesice, {226, 227}),
                &textRozdil = udaj("textRozdil", "F_1 - F_2", palette::card, {226, 247});
};

constexpr double chodidla = -12;  // y: of his soles, above his place
void kresliAstronauta(Drawing& art) {
    constexpr stage::Colour oblek = 0xF4F7FA;
    art.line(1, 0x6E7C8A).fill(0xB9C4CF).roundRect(-9, -38, 18, 20, 4).endFill();
    for (const double s : {-1.0, 1.0}) {  // arms
        art.fill(oblek);
        art.polygon({{6 * s, -35}, {15 * s, -41}, {19 * s, -37}, {8 * s, -28}}).endFill();
    }
    art.fill(oblek);
    art.path("M-7-37H7C9-32 9-26 7-22V-12H2V-20H-2V-12H-7V-22C-9-26-9-32-7-37Z").endFill();
    art.fill(oblek).circle(0, -43, 8).endFill().noLine();
    art.fill(0xE9A83A).ellipse(1, -43, 5.5, 4.5).endFill();
    art.fill(palette::card, 0.8).ellipse(-1, -45, 1.6, 1).endFill();
    art.fill(palette::halt).rect(-3, -31, 6, 3).endFill();
}

Gravitace::Gravitace() : Module(scena) {
    kit::starrySky(*this);
    postavTelesa();
    postavAstronauta();
    kresleni();
}

void Gravitace::postavTelesa() {
    MCzeme.moveTo(vlevo - 2 * zemePx, osa - zemePx);
    kit::airGlow(MCzeme.art, {zemePx, zemePx}, zemePx);
    Item& koule = kit::addGlobe(MCzeme, "koule", zemePx);
    koule.moveTo(zemePx, zemePx);
    kit::drawFarGlobe(koule, {.polomer = zemePx, .otocenoX = 70, .otocenoZ = 20});

    MCmesic.moveTo(vpravo - 1, osa);
    kit::ball(MCmesic.art, mesicPx, 0, mesicPx, 0xC9C6BD);
    const struct {
        double x, y, r;
    } kratery[] = {{12, -6, 3.5}, {25, 3, 5}, {16, 9, 2.5}, {27, -9, 2.5}};
    for (const auto& k : kratery) MCmesic.art.fill(0x9B978C, 0.7).circle(k.x, k.y, k.r).endFill();

    art.line(1, 0x7F94AD, 0.8).polyline({{vlevo, osa}, {vpravo, osa}}).noLine();
}

void Gravitace::postavAstronauta() {
    kit::handle(uchop.art, kit::Ways::aside, {.size = velikosti.thumb});
    kresliAstronauta(postava.art);
    hrot.art.fill(palette::card).polygon({{0, 0}, {-4, -7}, {4, -7}}).endFill();  // at his place
    MCastro.moveTo(stred, osa);
    MCastro.handCursor = true;
    MCastro.onPress = [this](auto&) {
        MCastro.startDrag(stage::Rect{vlevo, osa, vpravo - vlevo, 0}, true);
    };
    MCastro.onMove = [this](auto&) { kresleni(); };
    MCastro.onRelease = [this](auto&) { MCastro.stopDrag(); };
}

stage::Text& Gravitace::udaj(const char* jmeno, const char* velicina, stage::Colour barva,
                             Point misto) {
    return kit::addValue(*this, jmeno, velicina, "", misto.x, misto.y,
                         {.size = 1.2 * velikosti.readout, .colour = barva});
}

void Gravitace::chyt(double x) {
    MCastro.x = chycen = x;
    MCastro.stopDrag();
}

// In space he floats above his place; on the Earth and on the Moon he stands on the ground.
void Gravitace::postavHo() {
    const int smer = MCastro.x == vlevo ? 1 : MCastro.x == vpravo ? -1 : 0;  // his head's
    postava.rotation = 90 * smer;
    postava.x = chodidla * smer;
    hrot.visible = smer == 0;
    uchop.y = smer == 0 ? 13 : 19;  // clear of his legs
}

void Gravitace::kresleni() {
    if (chycen != vlevo && MCastro.x < vlevo + chytit) chyt(vlevo);
    if (chycen != vpravo && MCastro.x > vpravo - chytit) chyt(vpravo);
    if (chycen != stred && std::abs(MCastro.x - stred) < chytit / 2) chyt(stred);

    const double metruNaPx = (vzdalenost - polomerZ - polomerM) / (vpravo - vlevo);
    const double r1 = polomerZ + (MCastro.x - vlevo) * metruNaPx, r2 = vzdalenost - r1;
    const double Fz = sila(Mz, r1), Fm = sila(Mm, r2);
    const auto km = [](double metry) { return kit::tisice(stage::rounded(metry / 1000)) + " km"; };
    const auto newtony = [](double F) {
        const double f = stage::rounded(F, 3);
        return kit::desetiny2(std::abs(f) < 0.01 ? 0 : f) + " N";  // no "-0.00"
    };
    textr1.setText(km(r1));
    textr2.setText(km(r2));
    textFz.setText(newtony(Fz));
    textFm.setText(newtony(Fm));
    textRozdil.setText(newtony(Fz - Fm));
    postavHo();
    kresliKoty();
}

// --- Which distance is which: from each body's middle to him, on one line below them

constexpr double vyskaKot = 184;  // y

void Gravitace::kresliKoty() {
    const double zeme = vlevo - zemePx, mesic = vpravo - 1 + mesicPx;
    koty.pen.clear();
    koty.pen.line(kit::thin, 0x9FB4CB, 0.8);
    for (const double x : {zeme, MCastro.x, mesic}) {
        koty.pen.polyline({{x, osa + 4}, {x, vyskaKot + 4}});
    }
    koty.pen.noLine();
    kota(zeme, MCastro.x, barvaZeme, "r_1");
    kota(MCastro.x, mesic, barvaMesice, "r_2");
}

// A short one is pointed at from its right, where its letter stands.
void Gravitace::kota(double od, double po, stage::Colour barva, const char* znak) {
    constexpr double hrot = 10, y = vyskaKot, pismo = 15;
    Drawing& art = koty.pen;
    if (po - od < 4 * hrot) {
        const double odkud = po + 2.5 * hrot;
        art.line(1.5, barva).polyline({{od, y}, {po, y}}).noLine();
        kit::arrow(art, {odkud, y}, {po, y}, barva, 1.5);
        art.add(stage::formula(znak, pismo, barva), stage::at(odkud + 4, y - 10));
        return;
    }
    const double pul = (od + po) / 2;
    kit::doubleArrow(art, {od, y}, {po, y}, barva, 1.5);
    art.add(stage::formula(znak, pismo, barva), stage::at(pul - 7, y - 20));
}

}  // namespace

const stage::Registration here = stage::simulation<Gravitace>("gp_newton_zakon");

}  // namespace gp_newton_zakon
