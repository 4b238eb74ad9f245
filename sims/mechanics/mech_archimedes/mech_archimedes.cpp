// Archimedes' principle in two experiments: a cylinder becomes lighter by the weight of the water
// that it pushes out. On the left that water is weighed; on the right it is poured into a bucket
// above the cylinder, and the spring balance shows the old weight again.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_archimedes/picture.h"
#include "stage/controls/slider.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_archimedes {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Stav {
    nastaveni = 1,
    zacatek,
    vazeni = 18,
    zvazeno = 24,
    pocetPozic = 121,
    hotovo = 122,
    nalevani = 130,
    konec = 140
};

constexpr int tiha = 200;   // g: the cylinder
constexpr int vztlak = 74;  // g: the water that the whole of it pushes out

// How deep a cylinder with its lower edge at y is in the water, px.
double ponor(double y) { return std::clamp(y - hladina, 0.0, vyskaValce); }
// It pushes out as much water as dips in, and is lighter by just what that water weighs, g.
int vytlaci(double ponor) { return int(stage::rounded(vztlak * ponor / vyskaValce)); }

constexpr double maxPonor = 56, maxPonor2 = 72;  // px: the ways of the two sliders
constexpr double posunHladinaSilomer = 9;        // px: until the second cylinder is at the water
constexpr double pruzina = 49.0 / 66;            // from there on the spring gives way
constexpr double prirustekVoda = 1.8;            // px: the bucket sinks by this as it fills
constexpr double celyPosuv = 360;                // slider
constexpr double prazdna = 0.5;                  // px: depth in a vessel that holds nothing yet
constexpr double sberne(double ponor) { return ponor * prumerValce / prumer2; }  // px of depth

// Where things stand at first, px.
constexpr double x1 = 142, x2 = 414;  // the overflow vessels' middles
constexpr double poziceScale = 96, poziceObal = 102;
constexpr double poziceZavazi = 269.5, poziceZavazi2 = 271;  // lower edges
constexpr double poziceSilomer = 102, poziceVedro = 172;
constexpr stage::Rect miska{x1 + 78, 300, prumer2, 28};     // inside the vessel on the balance
constexpr stage::Rect sklenice{x2 + 78, 302, prumer2, 66};  // inside the beaker

// The beaker in a hand: its lip goes from the bench to above the bucket.
const kit::Face kadinka =
    kit::beaker({-sklenice.width / 2, -sklenice.height, sklenice.width, sklenice.height}, 6);
constexpr Point hrana{-sklenice.width / 2, -sklenice.height}, nadVedrem{x2 + 36, 184};

class Archimedes : public stage::Module {
public:
    Archimedes();

private:
    void postavPrvni();
    void postavDruhy();
    void postavOvladani();
    void postavTeorii();
    void nastavStavy();
    void uvod(int stav);  // the scale fetches the cylinder; the vessels appear
    void postavKadinku(int stav);
    void ukazKadinku(bool);
    static kit::Display displej(Item&, double x, double y, double vyska);
    void vaha(int na, int pod);  // the hanging scale and the balance
    static void voda(kit::Liquid& voda, kit::Liquid& skryt, double vyska);
    void posunTihu2(double o);  // what hangs on the spring
    void resetUvodu();
    void nastaveni1();
    void nastaveni2();
    void pokus1();
    void pokus2();
    void tlacitkoKlikR();

    bool kreslit = false;                   // the experiments respond
    bool kreslit1 = true, kreslit2 = true;  // each is still open
    bool poprve = true;                     // the experiments are still to come
    bool poprveTlacitka = true;             // so are the arrows to green and yellow
    double maxPosun1 = 0, maxPosun2 = 0;    // px: as deep as they have been
    int hmotnost1 = 0;                      // g

    // From back to front: water, what dips in, water over it and glass.
    Item &voda1 = add("voda1"), &voda2 = add("voda2");
    Item &MCzavazi = add("MCzavazi"), &MCscale = add("MCscale");
    Item &MCzavazi2 = add("MCzavazi2"), &MCsilomer = add("MCsilomer"), &MCobal = add("MCobal"),
         &MCvedro = add("MCvedro");
    kit::Liquid& nalito =
        MCvedro.add<kit::Liquid>("nalito", vedro(), kit::Liquid::behind, vytlacena);
    Item &prvni = add("prvni"), &druhy = add("druhy");
    Item& MCvaha = prvni.add("MCvaha");
    kit::Liquid& MCvoda1 =
        prvni.add<kit::Liquid>("MCvoda1", kit::beaker(miska), kit::Liquid::behind, vytlacena);
    Item& MCproud1 = prvni.add("MCproud1");
    kit::Liquid& MCskryt1 =
        prvni.add<kit::Liquid>("MCskryt1", kit::beaker(miska), kit::Liquid::over, vytlacena);
    kit::Liquid& MCvoda2 =
        druhy.add<kit::Liquid>("MCvoda2", kit::beaker(sklenice), kit::Liquid::behind, vytlacena);
    Item& MCproud2 = druhy.add("MCproud2");
    kit::Liquid& MCskryt2 =
        druhy.add<kit::Liquid>("MCskryt2", kit::beaker(sklenice), kit::Liquid::over, vytlacena);
    Item& nadoba2 = druhy.add("nadoba2");
    Item& MCproud3 = add("MCproud3");
    Film& MCkadinka = add<Film>("MCkadinka", 11, Film::Draw{}, false);
    Item& MCskrytKadinka = add("MCskrytKadinka");  // the hand that holds it
    kit::Display cteniScale = displej(MCscale, -44, -36, 26),
                 cteniVaha = displej(MCvaha, x1 + 94, 342, 14);

    stage::Slider &MCscroll1 = add<stage::Slider>("MCscroll1", 150.0, true),
                  &MCscroll2 = add<stage::Slider>("MCscroll2", 150.0, true);
    // Each begins its experiment anew and stands on the bench below it.
    stage::Button &tlacitkoO1 =
                      kit::addRunButton(*this, "tlacitkoO1", kit::Run::again, 242, 376, 40),
                  &tlacitkoO2 =
                      kit::addRunButton(*this, "tlacitkoO2", kit::Run::again, 517, 376, 40);
    kit::RunButtons tlacitka{*this, {14, 376}, 40};
    stage::Button* bTeorie;
    Item &MCteorie = add("MCteorie"), &MCnext1 = add("MCnext1"), &MCnext2 = add("MCnext2");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       pokus1();
                                       pokus2();
                                   }};
};

Archimedes::Archimedes() : Module({.width = 672, .height = 420}, konec) {
    kit::room(*this, stul);
    postavPrvni();
    postavDruhy();
    postavOvladani();
    postavTeorii();
    nastavStavy();
    akceKresleni.start();
    play();
}

// --- The picture.

// Three digits in grams.
kit::Display Archimedes::displej(Item& pristroj, double x, double y, double vyska) {
    const stage::TextFormat pismo{.size = vyska * 0.8, .colour = 0xFF5A4D, .bold = true};
    kit::Display displej(pristroj, "MCtiha", x, y, 3, vyska, 0xFF5A4D, vyska * 0.65);
    pristroj.add("jednotka")
        .art.add(stage::outlines("g", pismo),
                 stage::at(x + 10 + vyska * 2.3, y + 6 + vyska * 0.02));
    return displej;
}

void Archimedes::postavPrvni() {
    kit::shadow(voda1.art, {x1, stul}, 94);
    kresliVodu(voda1.art, x1);
    kresliValec(MCzavazi.art);
    MCzavazi.moveTo(x1, poziceZavazi);
    kresliZavesnouVahu(MCscale.art);
    MCscale.moveTo(x1, poziceScale);

    kit::shadow(MCvaha.art, {miska.x + miska.width / 2, stul}, 98);
    kit::plate(MCvaha.art, {miska.x - 12, miska.bottom() + 4, miska.width + 24, 6}, 2,
               palette::steel);
    kit::plate(MCvaha.art, {miska.x - 4, miska.bottom() + 10, miska.width + 8, 34}, 5, 0x3C6E9F);
    Item& sklo = prvni.add("sklo");
    kit::glassWall(sklo.art, kit::beaker(miska), 4);
    kresliSklo(sklo.art, x1);
}

void Archimedes::postavDruhy() {
    kit::shadow(voda2.art, {x2, stul}, 94);
    kresliVodu(voda2.art, x2);
    kresliValec(MCzavazi2.art);
    kresliSilomer(MCsilomer.art);
    kresliObal(MCobal.art);
    kresliVedro(MCvedro.add("sklo").art);
    MCzavazi2.x = MCsilomer.x = MCobal.x = MCvedro.x = x2;
    MCobal.y = poziceObal;
    posunTihu2(0);

    kit::shadow(nadoba2.art, {sklenice.x + sklenice.width / 2, stul}, 94);
    kit::glassWall(nadoba2.art, kit::beaker(sklenice), 4);
    kresliSklo(druhy.add("sklo").art, x2);
    kit::hand(MCskrytKadinka.art, 44);
}

void Archimedes::postavOvladani() {
    const auto posuvnik = [](stage::Slider& s, double x) {
        s.moveTo(x, 70);
        s.setThumb(29);
        s.setRange(0, celyPosuv, celyPosuv);
    };
    posuvnik(MCscroll1, 32);
    posuvnik(MCscroll2, 640);
    MCscroll1.onChange = [this](double v) {
        if (v == celyPosuv) nastaveni1();
    };
    MCscroll2.onChange = [this](double v) {
        if (v == celyPosuv && frame() == pocetPozic) nastaveni2();
    };
    tlacitkoO1.onTap = [this](auto&) { nastaveni1(); };
    tlacitkoO2.onTap = [this](auto&) {
        if (frame() > pocetPozic) goTo(pocetPozic);
        nastaveni2();
    };

    const auto smi = [this] { return frame() != pocetPozic && frame() < konec; };
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return isPlaying(); });
    tlacitka.tlacitkoG.onTap = [this, smi](auto&) {
        if (smi()) play();
    };
    tlacitka.tlacitkoY.onTap = [this, smi](auto&) {
        if (smi()) next();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    // Both ways to let the beaker pour.
    for (const auto& [sipka, tlacitko] :
         {std::pair{&MCnext1, &tlacitka.tlacitkoG}, std::pair{&MCnext2, &tlacitka.tlacitkoY}}) {
        sipka->art.fill(palette::accent)
            .polygon({{0, 0}, {-10, -14}, {-4, -14}, {-4, -30}, {4, -30}, {4, -14}, {10, -14}})
            .endFill();
        sipka->moveTo(tlacitko->x + 20, tlacitko->y - 6);
    }
}

void Archimedes::postavTeorii() {
    bTeorie = &kit::addTheoryButton(*this, "bTeorie", 620, 376, 40);
    bTeorie->onTap = [this](auto&) { MCteorie.visible = !MCteorie.visible; };
    // Weight, what holds the cylinder up, and what is left to the scale.
    MCteorie.moveTo(203, 60);
    kit::card(MCteorie.art, {0, 0, 178, 136});
    MCteorie.art.add(stage::formula("F_[A] = V rho g", 23, palette::accent), stage::at(12, 14));
    MCteorie.art.add(stage::formula("F = F_[G] - F_[A]", 23, palette::ink), stage::at(12, 54));
    MCteorie.art.add(stage::formula("126 [g] = 200 [g] - 74 [g]", 17, palette::softInk),
                     stage::at(12, 98));
    raise(MCteorie);
}

// --- The states.

void Archimedes::nastavStavy() {
    rule(nastaveni, [this] {
        for (Item* item :
             std::initializer_list<Item*>{bTeorie, &MCteorie, &MCproud1, &MCproud2, &tlacitkoO1,
                                          &tlacitkoO2, &MCscroll1, &MCscroll2})
            item->visible = false;
        ukazKadinku(false);
        nalito.visible = false;
        vaha(0, 0);
    });
    rule(zacatek, [this] { resetUvodu(); });
    for (int stav = vazeni; stav < zvazeno; ++stav)
        rule(stav, [this] { vaha(hmotnost1 += 29, 0); });
    rule(zvazeno, [this] { vaha(tiha, 0); });
    rule(pocetPozic, [this] {
        if (poprve) {
            nastaveni1();
            nastaveni2();
            for (Item* item :
                 std::initializer_list<Item*>{&MCscroll1, &MCscroll2, &tlacitkoO1, &tlacitkoO2})
                item->visible = true;
            kreslit = true;
        }
        tlacitka.tlacitkoG.visible = tlacitka.tlacitkoY.visible = false;
        bTeorie->visible = true;
        stop();
    });
    hold(MCnext1, hotovo, hotovo);
    hold(MCnext2, hotovo, hotovo);
    rule(hotovo, [this] {
        MCnext1.visible = MCnext2.visible = poprveTlacitka;
        poprveTlacitka = false;
    });
    for (int stav = nalevani + 2; stav <= konec; ++stav)
        rule(stav, [this, stav] {
            const double o = stav == konec ? prirustekVoda - 0.5 : prirustekVoda;
            for (Item* item : {&MCsilomer, &MCvedro, &MCzavazi2}) item->y += o;
            nalito.visible = true;
            nalito.setHeight(vyskaValce * (stav - nalevani - 1) / (konec - nalevani - 1));
            postavKadinku(stav);
            if (stav < konec) return;
            tlacitka.tlacitkoG.visible = tlacitka.tlacitkoY.visible = false;
            stop();
        });
    pose([this](int stav) {
        if (stav < pocetPozic)
            uvod(stav);
        else if (stav > pocetPozic && stav <= nalevani + 1)
            postavKadinku(stav);
    });
}

void Archimedes::uvod(int stav) {
    const auto prubeh = [stav](int od, int po) { return stage::smooth(stav, od, po); };
    // The scale comes down, hooks the cylinder on the bench, weighs it and lifts it.
    constexpr double cesta = stul - poziceZavazi;
    const double nahoru = prubeh(zvazeno, 54);
    MCscale.y = poziceScale + cesta * (prubeh(zacatek, vazeni - 3) - nahoru);
    MCzavazi.y = poziceZavazi + cesta * (1 - nahoru);
    voda1.alpha = prvni.alpha = prubeh(56, 78);
    for (Item* item : {&voda2, &druhy, &MCobal, &MCsilomer, &MCvedro, &MCzavazi2})
        item->alpha = prubeh(84, 112);
}

// The hand carries the beaker to the bucket and tips it, so that the water stands at its lip.
void Archimedes::postavKadinku(int stav) {
    const double cesta = std::min(double(stav - hotovo) / (nalevani - hotovo), 1.0);
    const double zbyvaVody = std::clamp(double(konec - stav) / (konec - nalevani - 1), 0.0, 1.0);
    const double obsah = vyskaValce * prumerValce * zbyvaVody;  // px²
    // The tilt at which the water's surface goes from the lip to the floor.
    const double plny = -stage::degrees(std::atan2(sklenice.height, 2 * obsah / sklenice.height));
    const double uhel = plny * cesta * cesta;
    const Point od{sklenice.x, sklenice.y}, lip{od.x + (nadVedrem.x - od.x) * cesta * cesta,
                                                od.y + (nadVedrem.y - od.y) * cesta * (2 - cesta)};

    const auto naScene = [&](Point p) {  // of the beaker, by its lip
        return lip + stage::turned(p - hrana, stage::radians(uhel));
    };
    MCkadinka.goTo(std::max(stav - nalevani + 1, 1));
    MCkadinka.rotation = MCskrytKadinka.rotation = uhel;
    MCkadinka.moveTo(naScene({0, 0}));
    MCskrytKadinka.moveTo(naScene({sklenice.width / 2 + 2, -sklenice.height * 0.45}));
    MCkadinka.art.clear();
    if (zbyvaVody > 0)
        kit::liquid(MCkadinka.art, kadinka, kit::levelOf(kadinka, obsah, uhel), vytlacena, uhel);
    kit::glassWall(MCkadinka.art, kadinka, 4);

    MCproud3.art.clear();
    if (stav <= nalevani || stav == konec) return;
    const double dno = MCvedro.y + vedro()[1].y;  // of the bucket, nearly
    kit::stream(MCproud3.art, lip, {x2 + 12, dno - nalito.height()}, 8, vytlacena);
}

void Archimedes::ukazKadinku(bool ano) {
    MCkadinka.visible = MCskrytKadinka.visible = MCproud3.visible = ano;
    nadoba2.visible = MCvoda2.visible = MCskryt2.visible = !ano;  // it is the same beaker
}

// --- The experiments.

void Archimedes::vaha(int na, int pod) {
    const auto tri = [](int n) {
        return std::string(n < 10 ? "00" : n < 100 ? "0" : "") + std::to_string(n);
    };
    cteniScale.ukaz(tri(na));
    cteniVaha.ukaz(tri(pod));
}

void Archimedes::voda(kit::Liquid& voda, kit::Liquid& skryt, double vyska) {
    voda.setHeight(vyska);
    skryt.setHeight(vyska);
    voda.alpha = skryt.alpha = vyska > prazdna ? 1 : 0;
}

void Archimedes::posunTihu2(double o) {
    MCsilomer.y = poziceSilomer + o;
    MCvedro.y = poziceVedro + o;
    MCzavazi2.y = poziceZavazi2 + o;
}

void Archimedes::resetUvodu() {
    poprve = true;
    hmotnost1 = 0;
    for (Item* item : std::initializer_list<Item*>{bTeorie, &MCteorie, &MCproud1, &MCproud2})
        item->visible = false;
    ukazKadinku(false);
    nalito.visible = false;
    MCobal.y = poziceObal;
    posunTihu2(0);
    MCscale.y = poziceScale;
    voda(MCvoda1, MCskryt1, prazdna);
    voda(MCvoda2, MCskryt2, prazdna);
    maxPosun1 = maxPosun2 = 0;
    MCscroll1.setValue(celyPosuv);
    MCscroll2.setValue(celyPosuv);
    kreslit1 = kreslit2 = true;
}

void Archimedes::nastaveni1() {
    kreslit1 = true;
    vaha(tiha, 0);
    voda(MCvoda1, MCskryt1, prazdna);
    MCscale.y = poziceScale;
    MCzavazi.y = poziceZavazi;
    MCscroll1.setValue(celyPosuv);
    maxPosun1 = 0;
    MCproud1.visible = false;
}

void Archimedes::nastaveni2() {
    kreslit2 = true;
    ukazKadinku(false);
    nalito.visible = false;
    posunTihu2(0);
    voda(MCvoda2, MCskryt2, prazdna);
    MCobal.y = poziceObal;
    MCscroll2.setValue(celyPosuv);
    maxPosun2 = 0;
    MCproud2.visible = false;
}

// A cylinder pulled up again changes nothing.
void Archimedes::pokus1() {
    const double t = (celyPosuv - MCscroll1.value()) * maxPonor / celyPosuv;
    MCproud1.visible = false;
    if (!kreslit1 || t <= maxPosun1) return;
    maxPosun1 = t;
    MCscale.y = poziceScale + t;
    MCzavazi.y = poziceZavazi + t;
    kreslit1 = t < maxPonor;
    const double d = kreslit1 ? ponor(MCzavazi.y) : vyskaValce;
    if (d == 0) return;
    vaha(tiha - vytlaci(d), vytlaci(d));
    voda(MCvoda1, MCskryt1, sberne(d));
    MCproud1.visible = kreslit1;
    MCproud1.art.clear();
    kresliPreliv(MCproud1.art, x1, miska.bottom() - sberne(d));
}

void Archimedes::pokus2() {
    const double t = (celyPosuv - MCscroll2.value()) * maxPonor2 / celyPosuv;
    MCproud2.visible = false;
    if (!kreslit2 || t <= maxPosun2) return;
    maxPosun2 = t;
    MCobal.y = poziceObal + t;
    kreslit2 = t < maxPonor2;
    posunTihu2(t <= posunHladinaSilomer
                   ? t
                   : posunHladinaSilomer + (t - posunHladinaSilomer) * pruzina + !kreslit2);
    const double d = kreslit2 ? ponor(MCzavazi2.y) : vyskaValce;
    if (d > 0) {
        voda(MCvoda2, MCskryt2, sberne(d));
        MCproud2.visible = kreslit2;
        MCproud2.art.clear();
        kresliPreliv(MCproud2.art, x2, sklenice.bottom() - sberne(d));
    }
    if (kreslit2) return;
    ukazKadinku(true);
    poprve = false;
    tlacitka.tlacitkoG.visible = tlacitka.tlacitkoY.visible = true;
    goTo(hotovo);
}

void Archimedes::tlacitkoKlikR() {
    if (frame() >= pocetPozic) {
        for (Item* item :
             std::initializer_list<Item*>{&MCscroll1, &MCscroll2, &tlacitkoO1, &tlacitkoO2})
            item->visible = false;
        tlacitka.tlacitkoG.visible = tlacitka.tlacitkoY.visible = true;
    }
    vaha(0, 0);
    kreslit = false;
    goTo(zacatek);
}

}  // namespace

const stage::Registration here = stage::simulation<Archimedes>("mech_archimedes");

}  // namespace mech_archimedes
