// Capillary pressure: p = 2 sigma / R under a curved surface. Water climbs in narrow tubes, mercury
// sinks, by h = 2 sigma / (R rho g): the more, the narrower they are.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "common/vessel.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mf_kapilarni_tlak {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};

// --- One round, frame by frame

constexpr int snimku = 300;
constexpr int vynoreni = 150, ponoreni = 215, ustaleni = 280;  // the tubes rise, sink, all rests

struct Okamzik {
    double ponor;   // how deep the tubes stand in the liquid, 0 to 1
    double ustalo;  // how far the liquid in them has got, 0 to 1
};

Okamzik okamzik(int snimek) {
    const double f = snimek;
    const double ven = stage::smooth(f, vynoreni, vynoreni + 50);
    const double dovnitr = stage::smooth(f, ponoreni, ponoreni + 35);
    const double ponor = std::max(1 - ven, dovnitr);
    // It runs out when the tubes leave.
    if (f < ponoreni) return {ponor, stage::smooth(ponor, 0, 0.25)};
    return {ponor, stage::smooth(f, ponoreni + 15, ustaleni)};
}

// --- Liquids and tubes, px

constexpr double stul = 324;                             // the bench
constexpr double hladina = 236;                          // the liquids' surface
constexpr double delka = 214;                            // of the tubes
constexpr double hloubka = 58;                           // of their lower ends
constexpr double zdvih = 66;                             // by which they rise
constexpr std::array<double, 4> polomery{22, 13, 8, 5};  // of the tubes
constexpr double vystup = 640;                           // px2: water's climb times the radius

struct Kapalina {
    double x;  // px: the vessel's inner left side
    stage::Colour barva;
    double smer;  // of the climb, for one of water
    double uhel;  // degrees: between the glass and the surface
    const char* znacka;
    stage::Colour pismo;
};
constexpr std::array<Kapalina, 2> kapaliny{
    {{30, 0x6DB7E3, 1, 0, "[H_2O]", 0x14537A}, {354, 0x97A3AF, -0.37, 140, "[Hg]", palette::card}}};
constexpr double sirka = 256, dno = 318;  // of the vessels
constexpr stage::Rect kartaVzorcu{78, 333, 537, 60};
constexpr stage::Colour cervena = 0xB01818, modra = 0x14479B;  // of R and h

bool jeRtut(const Kapalina& k) { return k.smer < 0; }

// The same in the tubes and around them: mercury shines below its surface.
void napln(Drawing& art, const Kapalina& k) {
    if (!jeRtut(k)) {
        art.fill(k.barva);
        return;
    }
    art.fill(stage::Gradient{
        .stops =
            {{0, 0x6B7884}, {0.05, 0xD5DDE4}, {0.15, 0x9CA9B5}, {0.35, 0x74818E}, {1, 0x5F6C79}},
        .box = {k.x, hladina, sirka, dno - hladina},
        .turn = 90});
}

// Where a tube's middle is.
double osaTrubice(const Kapalina& k, std::size_t i) {
    constexpr std::array<double, 4> mista{42, 108, 160, 204};
    return k.x + mista[i];
}

class KapilarniTlak : public stage::Module {
public:
    KapilarniTlak();

private:
    void postavStojan();
    void tlacitkoKlik();
    void snimek(int);
    void kresliTrubici(const Kapalina&, std::size_t i, const Okamzik&);
    void kresliKoty(const Kapalina&, double sytost);

    bool kreslit = true;  // it plays
    Item& nadoby = add("nadoby");
    Item& obraz = add("obraz");  // the tubes and what is in them
    Item& drzak = add("drzak");  // the bar that holds them
    Item& koty = add("koty");    // R and h
    stage::Film& tlacitko =
        kit::addPauseToggle(*this, "tlacitko", kit::lowerLeft(*this).x, kit::lowerLeft(*this).y);
};

KapilarniTlak::KapilarniTlak() : Module(scena, snimku) {
    kit::room(*this, stul);
    for (const double x : {158, 482}) kit::shadow(*this, {x, stul}, 262);
    kit::shadow(*this, {320, stul}, 41);
    postavStojan();
    for (const Kapalina& k : kapaliny) {
        const kit::Face vnitrek = kit::beaker({k.x, hladina - 32, sirka, dno - hladina + 32}, 8);
        kit::Face plna = vnitrek;
        plna.front().y = plna.back().y = hladina;
        napln(nadoby.art, k);
        nadoby.art.polygon(plna).endFill();  // as bright as in the tubes
        kit::glassWall(nadoby.art, vnitrek);
        nadoby.art.add(stage::formula(k.znacka, 18, k.pismo),
                       stage::at(k.x + sirka - 8 - stage::formulaWidth(k.znacka, 18), dno - 24));
    }
    // Both laws hold for both liquids.
    kit::card(nadoby.art, kartaVzorcu, velikosti.corner);
    for (const auto& [vzorec, cast] :
         {std::pair{"p = {2 sigma}/{R}", 0.3}, {"h = {2 sigma}/{R rho g}", 0.7}}) {
        const double x = kartaVzorcu.x + cast * kartaVzorcu.width;
        nadoby.art.add(stage::formula(vzorec, 20, palette::ink),
                       stage::at(x - stage::formulaWidth(vzorec, 20) / 2, 351));
    }
    rule(1, [this] {
        kreslit = true;
        tlacitko.onTap = [this](auto&) { tlacitkoKlik(); };
    });
    pose([this](int f) { snimek(f); });
    play();
}

void KapilarniTlak::postavStojan() {
    constexpr double tyc = 320;
    const stage::Gradient kov{.stops = {{0, 0x8795A3}, {0.35, 0xF4F7FA}, {1, 0x7C8A98}},
                              .box = {tyc - 4, 0, 8, 1}};
    art.line(kit::thin, 0x5C6B7B).fill(kov).rect(tyc - 4, 4, 8, stul - 8).endFill().noLine();
    kit::plate(art, {tyc - 20, stul - 9, 40, 9}, 3, palette::rubber);
    kit::plate(drzak.art, {38, 0, 564, 11}, 3, palette::wood);
    kit::plate(drzak.art, {tyc - 9, -4, 18, 19}, 3, palette::brass);
}

void KapilarniTlak::tlacitkoKlik() {
    kreslit = !kreslit;
    kreslit ? play() : stop();
    tlacitko.goTo(kreslit ? 1 : 2);
}

void KapilarniTlak::snimek(int f) {
    const Okamzik o = okamzik(f);
    obraz.art.clear();
    for (const Kapalina& k : kapaliny) {
        for (std::size_t i = 0; i < polomery.size(); ++i) kresliTrubici(k, i, o);
    }
    drzak.y = hladina + hloubka - delka + 4 - (1 - o.ponor) * zdvih;

    koty.art.clear();
    const double sytost =
        1 - stage::smooth(f, vynoreni - 15, vynoreni) + stage::smooth(f, ustaleni, ustaleni + 15);
    if (sytost == 0) return;
    for (const Kapalina& k : kapaliny) kresliKoty(k, std::min(sytost, 1.0));
}

// Its surface is a part of a sphere that meets the glass at the liquid's angle.
struct Meniskus {
    Point stred;      // of the sphere, from the tube's middle
    double R;         // px
    double polovina;  // degrees of the arc to either side
    bool dolu;        // water's surface lies below its sphere's middle
};

Meniskus meniskus(const Kapalina& k, double r, double ustalo) {
    const bool dolu = k.uhel < 90;
    const double R = r / std::abs(std::cos(stage::radians(k.uhel)));
    const double y = hladina - k.smer * vystup / r * ustalo;  // its lowest or highest point
    return {{0, dolu ? y - R : y + R}, R, stage::degrees(std::asin(std::min(r / R, 1.0))), dolu};
}

void KapilarniTlak::kresliTrubici(const Kapalina& k, std::size_t i, const Okamzik& o) {
    Drawing& d = obraz.art;
    const double r = polomery[i], x = osaTrubice(k, i);
    const double konec = hladina + hloubka - (1 - o.ponor) * zdvih, vrch = konec - delka;
    constexpr stage::Colour vzduch = 0xE4ECF3;  // where it has pushed the liquid away
    if (konec > hladina) d.fill(vzduch).rect(x - r, hladina, 2 * r, konec - hladina).endFill();

    if (konec > hladina) {
        const Meniskus m = meniskus(k, r, o.ustalo);
        const double a = m.polovina, stred = m.dolu ? 90 : -90;
        napln(d, k);
        d.moveTo(x - r, konec).lineTo(x + r, konec);
        for (int n = 0; n <= 20; ++n) {  // from the right side to the left one
            const double u = stage::radians(stred + (m.dolu ? -1 : 1) * (a - n * a / 10));
            d.lineTo(x + m.R * std::cos(u), std::min(m.stred.y + m.R * std::sin(u), konec));
        }
        d.lineTo(x - r, konec).endFill();
    }
    d.fill(0xFFFFFF, 0.12).rect(x - r, vrch, 2 * r, delka).endFill();
    d.line(2, 0x7FA6BD);
    for (const double strana : {x - r - 1, x + r + 1}) d.moveTo(strana, vrch).lineTo(strana, konec);
    d.noLine().fill(0xFFFFFF, 0.7).rect(x - r + 1.5, vrch + 4, std::min(2.5, r / 3), delka - 8);
    d.endFill();
}

// R at the widest surface, h at the narrowest tube.
void KapilarniTlak::kresliKoty(const Kapalina& k, double sytost) {
    Drawing& d = koty.art;
    koty.alpha = sytost;
    // On dark mercury their colours are lighter.
    const stage::Colour barvaR = jeRtut(k) ? 0xFFB9B0 : cervena;
    const stage::Colour barvaH = jeRtut(k) ? 0xB4DCFF : modra;
    const double siroka = osaTrubice(k, 0);
    const Meniskus m = meniskus(k, polomery[0], 1);
    const double u = stage::radians(m.dolu ? 40 : -65);
    const Point stred{siroka, m.stred.y};
    kit::arrow(d, stred, stred + stage::polar(m.R, u), barvaR, 2);
    d.fill(barvaR).circle(stred, 2.5).endFill();
    d.add(stage::formula("R", 17, barvaR),
          m.dolu ? stage::at(stred.x - 14, stred.y - 21) : stage::at(stred.x + 5, stred.y - 8));

    const double r = polomery.back(), vedle = osaTrubice(k, polomery.size() - 1) + r + 16;
    const double kam = hladina - k.smer * vystup / r, pul = (hladina + kam) / 2;
    const stage::LineStyle cara{.width = 1.25, .colour = barvaH};
    kit::dashed(d, {vedle - 14, kam}, {vedle + 10, kam}, cara, {.dash = 4, .gap = 3});
    kit::doubleArrow(d, {vedle, kam}, {vedle, hladina}, barvaH);
    d.add(stage::formula("h", 17, barvaH), stage::at(vedle + 8, pul - 11));
}

const stage::Registration here = stage::simulation<KapilarniTlak>("mf_kapilarni_tlak");

}  // namespace
}  // namespace mf_kapilarni_tlak
