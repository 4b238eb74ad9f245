// Ferromagnetism: a magnet turns the domains of a bar its own way, and the bar attracts pins. The
// left one, of steel, stays magnetic; the right one, of soft iron, does so only beside its magnet.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/magnetism/mag_ferro/prism.h"
#include "stage/device.h"
#include "stage/module.h"

namespace mag_ferro {
namespace {

using kit::Point3;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr double nejvice = 107;       // px that a magnet comes down: then it touches its bar
constexpr double velkyMG = 54;        // px: a magnet's width; it is twice as long
constexpr double malyMG = 11;         // px: a domain's width, likewise
constexpr Point posunTyce2{207, 10};  // px from the left bar to the right one

// The experiment is seen from so far away that its magnets are in the picture while they hang above
// the bars, and levelled: in its own px all that lies level falls by this much to the right.
constexpr double zmenseni = 0.88;
constexpr double sklonPokusu = posunTyce2.y / posunTyce2.x;
constexpr stage::Matrix naScenu{zmenseni, -zmenseni* sklonPokusu, 0, zmenseni, 84.6, 111};
constexpr double stul = 322;  // px of the scene: the table's far edge

Point naScene(Point p) { return stage::Transform::of(naScenu).map(p); }

// --- Where domains lie: four columns, rows and layers, counted from the left, upper, front one.

constexpr int strana = 4;

Point mistoDomeny(double sloupec, double rada, double vrstva) {
    return {114 + 25.1 * sloupec + 7.5 * vrstva, 130 + 1.2 * sloupec + 39 * rada - 3.7 * vrstva};
}

constexpr double zvetseniDomen = 1.35;  // each is seen among the others

// Deeper layers pale into the metal, so that the front one is seen by itself.
stage::ColourChange vDalce(stage::Colour kov, int vrstva) {
    const double svetlo = std::pow(0.5, vrstva);
    stage::ColourChange zmena;
    for (int i = 0; i < 3; ++i) {
        zmena.factor[i] = svetlo;
        zmena.offset[i] = (1 - svetlo) * (kov >> (16 - 8 * i) & 0xFF);
    }
    return zmena;
}

// The angle that a domain shows while its magnet is `posun` px down: it turns the shorter way and
// stops when it looks along the magnet.
double uhelDomeny(double vlastni, double posun) {
    const double otocil = posun * 180 / nejvice;
    return vlastni < OTOCENI.x ? std::min(vlastni + otocil, OTOCENI.x)
                               : std::max(vlastni - otocil, OTOCENI.x);
}

// --- Bars and stands

struct Kov {
    stage::Colour vzadu, vlevo, dole, hrana;
};
constexpr Kov ocel{0xD3E0EC, 0xAFC2D4, 0xBCCDDC, 0x6F8BA5};
constexpr Kov mekkeZelezo{0xC2B1A2, 0x9A8878, 0xAB9A8A, 0x6B5646};

// The block of metal around the domains, which are seen through it: first what lies behind them,
// then what lies before them.
void kresliTyc(stage::Drawing& art, const Kov& kov, bool vpredu) {
    constexpr double od = -0.62, po = 3.62, blizko = -0.6, daleko = 3.8;
    const auto stena = [&](stage::Colour barva, const std::vector<Point>& rohy) {
        art.line(kit::edge, kov.hrana).fill(barva).polygon(rohy).endFill().noLine();
    };
    if (!vpredu) {
        stena(kov.vzadu, {mistoDomeny(od, od, daleko), mistoDomeny(po, od, daleko),
                          mistoDomeny(po, po, daleko), mistoDomeny(od, po, daleko)});
        stena(kov.vlevo, {mistoDomeny(od, od, blizko), mistoDomeny(od, od, daleko),
                          mistoDomeny(od, po, daleko), mistoDomeny(od, po, blizko)});
        stena(kov.dole, {mistoDomeny(od, po, blizko), mistoDomeny(od, po, daleko),
                         mistoDomeny(po, po, daleko), mistoDomeny(po, po, blizko)});
        return;
    }
    art.line(3, kov.hrana);
    art.polygon({mistoDomeny(od, od, blizko), mistoDomeny(po, od, blizko),
                 mistoDomeny(po, po, blizko), mistoDomeny(od, po, blizko)});
    art.polyline({mistoDomeny(od, od, blizko), mistoDomeny(od, od, daleko),
                  mistoDomeny(po, od, daleko), mistoDomeny(po, po, daleko),
                  mistoDomeny(po, po, blizko)});
    art.polyline({mistoDomeny(po, od, blizko), mistoDomeny(po, od, daleko)});
    art.noLine();
}

// The bar stands on legs as long as a pin: those that rise below it reach it. They lie on a plate
// so light that they are seen to do so.
constexpr double zdvihSpendliku = -73;  // px from where the pins lie to that plate
void kresliStojan(stage::Drawing& art) {
    constexpr double x = 168;                        // px: its middle
    constexpr double vzadu = 279, vpredu = 316;      // px: the plate's edges
    constexpr double pulVzadu = 84, pulVpredu = 94;  // px: half their lengths
    constexpr double tloustka = 5, noha = 31;        // px
    const auto bod = [](double kde, double y) { return Point{kde, y + sklonPokusu * (kde - x)}; };
    art.line(kit::edge, 0x8796A4).fill(0xEEF2F5);
    art.polygon({bod(x - pulVzadu, vzadu), bod(x + pulVzadu, vzadu), bod(x + pulVpredu, vpredu),
                 bod(x - pulVpredu, vpredu)});
    art.fill(0xB4C0CB);
    art.polygon({bod(x - pulVpredu, vpredu), bod(x + pulVpredu, vpredu),
                 bod(x + pulVpredu, vpredu + tloustka), bod(x - pulVpredu, vpredu + tloustka)});
    art.endFill().noLine();
    for (const double vrstva : {3.5, -0.3}) {
        for (const double sloupec : {-0.45, 3.45}) {
            const Point nahore = mistoDomeny(sloupec, 3.6, vrstva);
            art.fill(palette::ink, 0.15).ellipse(nahore.x + 2, nahore.y + noha, 8, 2.5).endFill();
            kit::plate(art, {nahore.x - 3, nahore.y, 6, noha}, 2, palette::steel);
        }
    }
}

// What a magnet hangs from: it reaches up past the scene's edge.
void kresliZaves(stage::Drawing& art) {
    constexpr double delka = 500;
    kit::plate(art, {-5, -velkyMG - delka, 10, delka + 2}, 2, palette::steel);
}

// N and S on the side of a magnet that is turned to the viewer.
void napisPoly(stage::Drawing& art) {
    const Point3 osaX = kit::dejSouradniceZYX(OTOCENI, {1, 0, 0});
    const Point3 osaZ = kit::dejSouradniceZYX(OTOCENI, {0, 0, 1});
    const stage::TextFormat pismo{.size = 34, .colour = 0xFFFFFF, .bold = true};
    for (const bool sever : {true, false}) {
        const std::string pol = sever ? "N" : "S";
        const Point3 stred =
            kit::dejSouradniceZYX(OTOCENI, {0, -velkyMG / 2, (sever ? 1 : -1) * velkyMG / 2});
        const stage::TextSize velikost = stage::measure(pol, pismo);
        const double dx = -velikost.width / 2, dy = -velikost.height / 2;
        art.add(stage::outlines(pol, pismo),
                {osaX.x, osaX.y, osaZ.x, osaZ.y, stred.x + osaX.x * dx + osaZ.x * dy,
                 stred.y + osaX.y * dx + osaZ.y * dy});
    }
}

// A slider's thumb is the magnet that it moves. The slider lies turned by 90 degrees: its right is
// down.
void kresliPalec(stage::Drawing& art, bool modry) {
    constexpr double r = 14.5, sirka = 10, pul = 9;  // px: the disc, the magnet, half its length
    art.fill(palette::ink, 0.16).circle(1.5, 0, r).endFill();
    art.line(2, palette::accent).fill(palette::card).circle(0, 0, r - 1).endFill().noLine();
    art.fill(modry ? 0x0000FF : 0x009900).rect(-pul, -sirka / 2, pul, sirka).endFill();
    art.fill(0xFF0000).rect(0, -sirka / 2, pul, sirka).endFill();
}

// Until the first touch: a magnet can be led down.
void kresliSipkuDolu(stage::Drawing& art) {
    art.line({.width = 4, .colour = 0x8A97A5, .cap = stage::Cap::round});
    art.moveTo(0, 0).lineTo(0, 26).moveTo(-7, 18).lineTo(0, 26).lineTo(7, 18).noLine();
}

void kresliTlacitkoMagnet(stage::Drawing& art, int snimek) {
    constexpr double sirka = 96, vyska = 40, okraj = 8;
    kit::card(art, {0, 0, sirka, vyska}, velikosti.corner);
    const double pul = sirka / 2;
    art.fill(0xFF0000).rect(okraj, okraj, pul - okraj, vyska - 2 * okraj).endFill();
    art.fill(snimek == 1 ? 0x0000FF : 0x009900);
    art.rect(pul, okraj, pul - okraj, vyska - 2 * okraj).endFill();
    art.fill(0xFFFFFF, 0.25).rect(okraj, okraj, sirka - 2 * okraj, 6).endFill();
    art.line(kit::edge, palette::ink);
    art.rect(okraj, okraj, sirka - 2 * okraj, vyska - 2 * okraj).noLine();
}

// --- Scene

constexpr std::size_t pocetDomen = strana * strana * strana, pocetSpendliku = 30;
using Domeny = std::array<CmagnetFerromagnetismus*, pocetDomen>;
using Spendliky = std::array<CspendlikFerromagnetismusExterni*, pocetSpendliku>;

class Ferro : public stage::Module {
public:
    Ferro();

private:
    void postavStul();
    void postavOvladani();
    void postavMagnety();
    void nastaveni();  // the domains
    void udelejSpendliky();

    void sliderChanged1();
    void sliderChanged2();
    void zmena1() { zmagnetuj(magnety1, spendliky1, MCscroll1->value()); }
    void zmena2() { zmagnetuj(magnety2, spendliky2, MCscroll2->value()); }
    static void zmagnetuj(const Domeny&, const Spendliky&, double posun);
    void znovuNastaveni();
    void tlacitkoKlikMagnet();

    Item& pokus = add("pokus");
    Item& MCdomeny = pokus.add("MCdomeny");
    Item& podnos = pokus.add("podnos");
    Item& MCspendliky = podnos.add("MCspendliky");
    Item& MChrany = pokus.add("MChrany");  // the bars' edges, before the domains and the pins
    stage::Slider *MCscroll1 = nullptr, *MCscroll2 = nullptr;
    stage::Film& bMagnet = add<stage::Film>("bMagnet", 2, kresliTlacitkoMagnet, false);
    CmagnetFerromagnetismus *magnet1 = nullptr, *magnet2 = nullptr;
    Domeny magnety1{}, magnety2{};
    Spendliky spendliky1{}, spendliky2{};
    double maxFerro = 0;  // px: the lowest that magnet 1 has been
    bool magnetModry = true;
};

Ferro::Ferro() : Module(scena) {
    postavStul();
    postavOvladani();
    postavMagnety();
    nastaveni();
    udelejSpendliky();
}

void Ferro::postavStul() {
    kit::room(*this, stul);
    pokus.setMatrix(naScenu);
    podnos.y = zdvihSpendliku;
    for (const bool prava : {false, true}) {
        const Kov& kov = prava ? mekkeZelezo : ocel;
        const Point posun = prava ? posunTyce2 : Point{};
        const stage::Matrix misto = stage::at(posun);
        kit::shadow(*this, naScene(Point{168, 322} + posun), 190 * zmenseni);
        stage::Drawing vzadu, vpredu;
        kresliStojan(vzadu);
        kresliTyc(vzadu, kov, false);
        kresliTyc(vpredu, kov, true);
        pokus.art.add(vzadu, misto);
        MChrany.art.add(vpredu, misto);
    }
}

constexpr double x1 = 164, x2 = 371;            // px: the magnets' middles,
constexpr double nahore1 = -54, nahore2 = -43;  // when they are up

// Each slider lies beside its magnet, both at one height, and its thumb moves with it.
void Ferro::postavOvladani() {
    constexpr double palec = 29;      // px
    constexpr double pulDrahy = 3;    // px: half the track's width
    constexpr double odMagnetu = 74;  // px
    const auto posuvnik = [this](const char* jmeno, Point magnet, double odstup,
                                 void (Ferro::*zmena)()) {
        const double x = naScene(magnet).x + odstup, y = naScene({x1, nahore1}).y;
        const double draha = nejvice * zmenseni;  // px
        kit::card(art, {x - 19, y - 19, 38, draha + 38}, velikosti.corner);
        auto& s = add<stage::Slider>(jmeno, draha);
        s.moveTo(x + pulDrahy, y);
        s.rotation = 90;
        s.setRange(0, nejvice, 0);
        s.setThumb(palec, [this](stage::Drawing& d, bool) { kresliPalec(d, magnetModry); });
        Item& dolu = add(std::string("dolu") + jmeno);
        dolu.moveTo(x, y + 30);
        dolu.finger = stage::Finger::through;
        kresliSipkuDolu(dolu.art);
        s.onChange = [this, zmena, &dolu](double) {
            dolu.visible = false;
            (this->*zmena)();
        };
        return &s;
    };
    MCscroll1 = posuvnik("MCscroll1", {x1, nahore1}, -odMagnetu, &Ferro::sliderChanged1);
    MCscroll2 = posuvnik("MCscroll2", {x2, nahore2}, odMagnetu, &Ferro::sliderChanged2);

    bMagnet.moveTo(scena.width - velikosti.gap - bMagnet.width(), 350);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) { tlacitkoKlikMagnet(); };
    const Point dole = kit::lowerLeft(*this);
    kit::addRunButton(*this, "bReset", kit::Run::reset, dole.x, dole.y).onTap = [this](auto&) {
        znovuNastaveni();
    };
    kit::addLogoButton(*this, {.higher = 56});
}

void Ferro::postavMagnety() {
    const auto magnet = [this](const char* jmeno, double x, double y) {
        auto& m =
            pokus.add<CmagnetFerromagnetismus>(jmeno, 1, velkyMG, velkyMG, 2 * velkyMG, OTOCENI);
        m.moveTo(x, y);
        m.finger = stage::Finger::through;
        kresliZaves(m.art);
        napisPoly(m.art);
        return &m;
    };
    magnet1 = magnet("magnet1", x1, nahore1);
    magnet2 = magnet("magnet2", x2, nahore2 - 1);
}

// From the deepest layer to the front one.
void Ferro::nastaveni() {
    std::size_t i = 0;
    for (int vrstva = strana - 1; vrstva >= 0; --vrstva)
        for (int rada = 0; rada < strana; ++rada)
            for (int sloupec = 0; sloupec < strana; ++sloupec, ++i)
                for (const bool prava : {false, true}) {
                    auto& domena = MCdomeny.add<CmagnetFerromagnetismus>(
                        (prava ? "magnety2_" : "magnety1_") + std::to_string(i), 0.1, malyMG,
                        malyMG, 2 * malyMG, OTOCENI);
                    domena.moveTo(mistoDomeny(sloupec, rada, vrstva) +
                                  (prava ? posunTyce2 : Point{}));
                    domena.setScale(zvetseniDomen);
                    domena.colour = vDalce(prava ? mekkeZelezo.vzadu : ocel.vzadu, vrstva);
                    domena.nastavOtoceni(OTOCENI.x);
                    (prava ? magnety2 : magnety1)[i] = &domena;
                }
}

// Two heaps below the bars. The heads are spread evenly in depth, the nearest last.
void Ferro::udelejSpendliky() {
    constexpr double polomer = 50;  // px
    const auto hromada = [this](const std::string& jmeno, Spendliky& spendliky, Point3 stred) {
        for (std::size_t k = 0; k < pocetSpendliku; ++k) {
            const double d = 2 * polomer * double(k + 1) / pocetSpendliku - polomer;
            const double uhel = 2 * stage::pi * stage::random();
            const double r = polomer * stage::random();
            spendliky[k] = &MCspendliky.add<CspendlikFerromagnetismusExterni>(
                jmeno + std::to_string(k), OTOCENI,
                Point3{stred.x + r * std::cos(uhel), stred.y - d, 0});
        }
    };
    hromada("spendliky1_", spendliky1, {249, -469, 0});
    hromada("spendliky2_", spendliky2, {468, -506, 0});
}

// --- Controls

// Steel keeps what its magnet has done to it.
void Ferro::sliderChanged1() {
    const double posun = MCscroll1->value();
    magnet1->y = nahore1 + posun;
    if (posun <= maxFerro) return;
    zmena1();
    maxFerro = posun;
}

void Ferro::sliderChanged2() {
    magnet2->y = nahore2 + MCscroll2->value();
    zmena2();
}

void Ferro::zmagnetuj(const Domeny& domeny, const Spendliky& spendliky, double posun) {
    for (auto* domena : domeny)
        domena->zmena(uhelDomeny(domena->otoceni, posun), OTOCENI.y, OTOCENI.z);
    for (auto* spendlik : spendliky) spendlik->magnetizace(-posun * delkaSpendliku / nejvice);
}

void Ferro::znovuNastaveni() {
    MCscroll1->setValue(0);
    MCscroll2->setValue(0);
    magnet1->y = nahore1;
    magnet2->y = nahore2;
    maxFerro = 0;
    for (const auto* domeny : {&magnety1, &magnety2})
        for (auto* domena : *domeny) domena->nastavOtoceni(OTOCENI.x);
    MCspendliky.removeAll();
    udelejSpendliky();
}

void Ferro::tlacitkoKlikMagnet() {
    magnetModry = !magnetModry;
    bMagnet.goTo(magnetModry ? 1 : 2);
    for (stage::Slider* posuvnik : {MCscroll1, MCscroll2}) posuvnik->redraw();
    const auto prebarvi = [this](CmagnetFerromagnetismus& magnet) {
        magnet.modra = magnetModry;
        magnet.zmena(magnet.otoceniX, OTOCENI.y, OTOCENI.z);
    };
    prebarvi(*magnet1);
    prebarvi(*magnet2);
    for (const auto* domeny : {&magnety1, &magnety2})
        for (auto* domena : *domeny) prebarvi(*domena);
}

const stage::Registration here = stage::simulation<Ferro>("mag_ferro");

}  // namespace
}  // namespace mag_ferro
