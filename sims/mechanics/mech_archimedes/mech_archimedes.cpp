// Archimedes' principle in two experiments: a cylinder becomes lighter by the weight of the water
// that it pushes out. On the left that water is weighed; on the right it is poured into a bucket
// above the cylinder, and the spring balance shows the old weight again.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "stage/controls/slider.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mech_archimedes {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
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
constexpr double maxPonor = 56, maxPonor2 = 72;  // px: the ways of the two sliders
constexpr double posunHladinaSilomer = 9;        // px: until the second cylinder reaches the water
constexpr double pruzina = 49.0 / 66;            // from there on the spring gives way
constexpr double vyskaValce = 45.5, prumerValce = 45.5,
                 prumer2 = 90;          // px: a cylinder, a collecting vessel
constexpr double hladina = 280;         // y
constexpr int tiha = 200, vztlak = 74;  // readings: of the cylinder, of all the water it pushes out
constexpr double prirustekVoda = 1.8;   // px: the bucket sinks by this as it fills
constexpr double celyPosuv = 360;       // slider
constexpr double x1 = 112, x2 = 430;    // where the cylinders hang
constexpr double yZavazi = 269.5, yZavazi2 = 271;  // of their lower edges

void kresliValec(Drawing& d) {  // its lower edge at y = 0
    const stage::Gradient kov{.stops = {{0, 0xB5541C}, {0.35, 0xF3B98A}, {1, 0x8A3F14}},
                              .box = {-prumerValce / 2, 0, prumerValce, 1}};
    d.line(1, 0x5E2A0C)
        .fill(kov)
        .roundRect(-prumerValce / 2, -vyskaValce, prumerValce, vyskaValce, 3)
        .endFill()
        .line(2, palette::softInk)
        .arc(0, -vyskaValce - 4, 4, 0, 360)
        .noLine();
}

void kresliNadobu(Drawing& d, double x, double sirka, double nahore, double dole) {
    d.line(2.5, 0x7FA6BD)
        .moveTo(x, nahore)
        .lineTo(x, dole)
        .lineTo(x + sirka, dole)
        .lineTo(x + sirka, nahore)
        .noLine();
}

class Archimedes : public stage::Module {
public:
    Archimedes();

private:
    void postavPrvni();
    void postavDruhy();
    void postavOvladani();
    void nastavStavy();
    Item& voda(const std::string& name, double x, double dno);
    void kresliPokus(Item& skupina, double x);
    static void vyska(Item& voda, double px) { voda.setHeight(px); }
    void vaha(int na, int pod);  // the hanging scale and the balance
    void posunTihu2(double o);   // what hangs on the spring
    void nastaveni1();
    void nastaveni2();
    void pokus1();
    void pokus2();
    void tlacitkoKlikR();

    bool kreslit = false, kreslit1 = true,
         kreslit2 = true;  // the experiments respond; each is still open
    bool poprve = true, poprveTlacitka = true;
    double maxPosun1 = 0, maxPosun2 = 0;  // px: as deep as they have been
    int hmotnost1 = 0;

    Item &prvni = add("prvni"), &druhy = add("druhy");
    Item *MCscale, *MCzavazi, *MCvoda1, *MCproud1, *MCobal, *MCsilomer, *MCvedro, *MCzavazi2,
        *MCvoda2, *MCproud2, *nalito;
    Film* MCkadinka;
    std::unique_ptr<kit::Displej> cteniScale, cteniVaha;
    stage::Slider &MCscroll1 = add<stage::Slider>("MCscroll1", 170.0, true),
                  &MCscroll2 = add<stage::Slider>("MCscroll2", 170.0, true);
    stage::Button *tlacitkoG, *tlacitkoY, *tlacitkoO1, *tlacitkoO2, *bTeorie;
    Item &MCteorie = add("MCteorie"), &MCnext = add("MCnext1");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) {
                                           pokus1();
                                           pokus2();
                                       }
                                   }};
};

Archimedes::Archimedes() : Module({640, 400}, konec) {
    art.fill(stage::Gradient{
                 .stops = {{0, 0xE6EFF6}, {1, 0xFFFFFF}}, .box = {0, 0, 640, 376}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    kit::plate(art, {-4, 376, 648, 30}, 0, palette::wood);
    postavPrvni();
    postavDruhy();
    postavOvladani();
    nastavStavy();
    akceKresleni.start();
    play();
}

Item& Archimedes::voda(const std::string& name, double x, double dno) {
    Item& v = prvni.parent()->add(name);
    v.moveTo(x, dno);
    v.art.fill(palette::water, 0.85).rect(0, -30, prumer2, 30).endFill();
    vyska(v, 0.5);
    return v;
}

// The vessel with its spout, filled to it.
void Archimedes::kresliPokus(Item& skupina, double x) {
    Drawing& d = skupina.art;
    d.fill(palette::water, 0.8).rect(x - 38, hladina, 76, 92).endFill();
    d.line(2.5, 0x7FA6BD)
        .moveTo(x - 38, 250)
        .lineTo(x - 38, 372)
        .lineTo(x + 38, 372)
        .lineTo(x + 38, hladina + 9)
        .lineTo(x + 62, hladina + 18)
        .moveTo(x + 62, hladina + 9)
        .lineTo(x + 38, hladina)
        .lineTo(x + 38, 250)
        .noLine();
}

void Archimedes::postavPrvni() {
    MCzavazi = &add("MCzavazi");
    kresliValec(MCzavazi->art);
    MCzavazi->moveTo(x1, yZavazi);
    MCscale = &add("MCscale");
    MCscale->moveTo(x1, 96);
    kit::plate(MCscale->art, {-42, 0, 84, 54}, 9, 0x3C6E9F);
    MCscale->art.line(3, palette::steel)
        .moveTo(0, -200)
        .lineTo(0, 0)
        .line(2, palette::softInk)
        .moveTo(0, 54)
        .lineTo(0, 124)
        .noLine();
    cteniScale = std::make_unique<kit::Displej>(*MCscale, "MCtiha", -28, 10, 3, 20);
    Item& sklo = add("sklo1");
    kresliPokus(sklo, x1);
    MCvoda1 = &voda("MCvoda1", 176, 342);
    Item& MCvaha = add("MCvaha");
    kresliNadobu(MCvaha.art, 176, prumer2, 306, 342);
    kit::plate(MCvaha.art, {168, 344, 106, 5}, 2, palette::steel);
    kit::plate(MCvaha.art, {174, 349, 94, 27}, 5, 0x3C6E9F);
    cteniVaha = std::make_unique<kit::Displej>(MCvaha, "MCtiha", 196, 351, 3, 12);
    MCproud1 = &add("MCproud1");
    MCproud1->art.fill(palette::water, 0.9)
        .path("M172 290C182 294 184 300 184 341H190C190 298 186 288 172 284Z")
        .endFill();
    for (Item* item : std::initializer_list<Item*>{MCvoda1, &MCvaha, MCproud1, &sklo})
        prvni.put(take(*item));
}

void Archimedes::postavDruhy() {
    MCzavazi2 = &add("MCzavazi2");
    kresliValec(MCzavazi2->art);
    MCsilomer = &add("MCsilomer");
    MCobal = &add("MCobal");
    MCvedro = &add("MCvedro");
    // A tube with a scale; the rod that carries the bucket comes out of it.
    MCsilomer->art.fill(0xE0483E).rect(-5, -60, 10, 86).endFill().line(0.75, 0xFFFFFF);
    for (int i = 0; i < 12; ++i)
        MCsilomer->art.moveTo(-5, -56 + 7 * i).lineTo(i % 3 ? 0 : 5, -56 + 7 * i);
    MCsilomer->art.line(2, palette::softInk).moveTo(0, 26).lineTo(0, 58).noLine();
    MCobal->art.line(1.5, 0x5C7C94)
        .fill(0xBFDDF0, 0.55)
        .roundRect(-13, -74, 26, 84, 5)
        .endFill()
        .line(3, palette::steel)
        .moveTo(0, -74)
        .lineTo(0, -220)
        .noLine();
    nalito = &MCvedro->add("nalito");
    nalito->moveTo(0, 34);
    nalito->art.fill(palette::water, 0.9).rect(-20, -30, 40, 30).endFill();
    MCvedro->art.line(2, palette::softInk)
        .moveTo(-20, 0)
        .curveTo(0, -26, 20, 0)
        .line(2.5, 0x7FA6BD)
        .moveTo(-20, 0)
        .lineTo(-20, 34)
        .lineTo(20, 34)
        .lineTo(20, 0)
        .line(1.5, palette::softInk)
        .moveTo(0, 34)
        .lineTo(0, 46)
        .noLine();
    MCobal->moveTo(x2, 102);
    MCsilomer->moveTo(x2, 102);
    MCvedro->moveTo(x2, 172);
    MCzavazi2->moveTo(x2, yZavazi2);

    Item& sklo = add("sklo2");
    kresliPokus(sklo, x2);
    MCvoda2 = &voda("MCvoda2", 494, 372);
    Item& kadinka = add("nadoba2");
    kresliNadobu(kadinka.art, 494, prumer2, 322, 373);
    MCproud2 = &add("MCproud2");
    MCproud2->art.fill(palette::water, 0.9)
        .path("M490 290C500 294 502 300 502 371H508C508 298 504 288 490 284Z")
        .endFill();
    // It rises to the bucket, tips, and runs empty.
    MCkadinka = &add<Film>(
        "MCkadinka", 11,
        [](Drawing& d, int f) {
            const double zbyva = 1 - std::max(f - 2, 0) / 9.0;
            d.fill(palette::water, 0.85)
                .polygon({{-24, 20}, {-24, 20 - 24 * zbyva}, {24, 20 - 30 * zbyva}, {24, 20}})
                .endFill()
                .line(2.5, 0x7FA6BD)
                .moveTo(-26, -22)
                .lineTo(-22, -16)
                .lineTo(-22, 21)
                .lineTo(24, 21)
                .lineTo(24, -22)
                .noLine();
        },
        false);
    MCkadinka->pose([this](int f) {
        MCkadinka->rotation = f < 2 ? 0 : -40 - 4 * f;
        f < 2 ? MCkadinka->moveTo(504, 196) : MCkadinka->moveTo(458, 172);
    });
    Item& MCproud3 = MCkadinka->add("proud");
    MCproud3.art.fill(palette::water, 0.9)
        .path("M-24-20C-40-14-46 0-56 14L-50 16C-42 2-34-6-22-12Z")
        .endFill();
    MCkadinka->hold(MCproud3, 2, 10);
    for (Item* item : std::initializer_list<Item*>{&sklo, MCvoda2, &kadinka, MCproud2})
        druhy.put(take(*item));
    raise(*MCkadinka);
}

void Archimedes::postavOvladani() {
    const auto posuvnik = [this](stage::Slider& s, double x, void (Archimedes::*reset)(),
                                 bool druhy_) {
        s.moveTo(x, 60);
        s.setThumb(29);
        s.setRange(0, celyPosuv, celyPosuv);
        s.onChange = [this, reset, druhy_](double v) {
            if (v == celyPosuv && (!druhy_ || frame() == pocetPozic)) (this->*reset)();
        };
        raise(s);
    };
    posuvnik(MCscroll1, 24, &Archimedes::nastaveni1, false);
    posuvnik(MCscroll2, 604, &Archimedes::nastaveni2, true);
    tlacitkoO1 = &kit::addRunButton(*this, "tlacitkoO1", kit::Run::reset, 6, 250, 36);
    tlacitkoO2 = &kit::addRunButton(*this, "tlacitkoO2", kit::Run::reset, 586, 250, 36);
    tlacitkoO1->onTap = [this](auto&) { nastaveni1(); };
    tlacitkoO2->onTap = [this](auto&) {
        if (frame() > pocetPozic) goTo(pocetPozic);
        nastaveni2();
    };
    const kit::RunButtons tlacitka{*this, {206, 10}, 40};
    tlacitkoG = &tlacitka.tlacitkoG;
    tlacitkoY = &tlacitka.tlacitkoY;
    const auto smi = [this] { return frame() != pocetPozic && frame() < konec; };
    tlacitka.tlacitkoG.onTap = [this, smi](auto&) {
        if (smi()) play();
    };
    tlacitka.tlacitkoY.onTap = [this, smi](auto&) {
        if (smi()) next();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    bTeorie = &kit::addRoundButton(
        *this, "bTeorie", palette::accent,
        [](Drawing& d) {
            d.fill(palette::card)
                .circle(0, -0.38, 0.13)
                .roundRect(-0.1, -0.14, 0.2, 0.62, 0.08)
                .endFill();
        },
        260, 62, 36);
    bTeorie->onTap = [this](auto&) { MCteorie.visible = !MCteorie.visible; };
    // Weight, what holds the cylinder up, and what is left to the scale.
    MCteorie.moveTo(196, 106);
    kit::card(MCteorie.art, {0, 0, 172, 132});
    MCteorie.art.add(stage::formula("F_[v] = V rho g", 22, 0x2367C9), stage::at(16, 14))
        .add(stage::formula("F = F_G - F_[v]", 22, palette::ink), stage::at(16, 52))
        .add(stage::formula("200 - 74 = 126", 20, palette::softInk), stage::at(16, 92));
    raise(MCteorie);
    MCnext.art.fill(palette::accent)
        .polygon({{0, 0}, {-9, 16}, {-3, 16}, {-3, 34}, {3, 34}, {3, 16}, {9, 16}})
        .endFill();
    MCnext.moveTo(226, 58);
}

void Archimedes::nastavStavy() {
    rule(nastaveni, [this] {
        for (Item* item :
             std::initializer_list<Item*>{bTeorie, &MCteorie, MCproud1, MCproud2, tlacitkoO1,
                                          tlacitkoO2, &MCscroll1, &MCscroll2, MCkadinka})
            item->visible = false;
    });
    rule(zacatek, [this] {
        poprve = true;
        hmotnost1 = 0;
        for (Item* item : std::initializer_list<Item*>{bTeorie, &MCteorie, MCkadinka})
            item->visible = false;
        nastaveni1();
        nastaveni2();
        vaha(0, 0);
    });
    for (int stav = vazeni; stav < zvazeno; ++stav)
        rule(stav, [this] { vaha(hmotnost1 += 29, 0); });
    rule(zvazeno, [this] { vaha(tiha, 0); });
    rule(pocetPozic, [this] {
        if (poprve) {
            nastaveni1();
            nastaveni2();
            for (Item* item :
                 std::initializer_list<Item*>{&MCscroll1, &MCscroll2, tlacitkoO1, tlacitkoO2})
                item->visible = true;
            kreslit = true;
        }
        tlacitkoG->visible = tlacitkoY->visible = false;
        bTeorie->visible = true;
        stop();
    });
    hold(MCnext, hotovo, hotovo);
    rule(hotovo, [this] {
        MCnext.visible = poprveTlacitka;
        poprveTlacitka = false;
    });
    rule(nalevani, [this] { MCkadinka->goTo(1); });
    for (int stav = nalevani + 1; stav <= konec; ++stav) {
        rule(stav, [this, stav] {
            MCkadinka->goTo(stav - nalevani + 1);
            if (stav == nalevani + 1) return;
            const double o = stav == konec ? prirustekVoda - 0.5 : prirustekVoda;
            for (Item* item : {MCsilomer, MCvedro, MCzavazi2}) item->y += o;
            nalito->visible = true;
            vyska(*nalito, 2.9 * (stav - nalevani - 1));
        });
    }
    rule(konec, [this] {
        tlacitkoG->visible = tlacitkoY->visible = false;
        stop();
    });
    // The cylinder comes to the scale; then the vessels appear.
    pose([this](int f) {
        const auto prubeh = [f](int od, int po) {
            return std::clamp(double(f - od) / (po - od), 0.0, 1.0);
        };
        prvni.alpha = prubeh(30, 60);
        druhy.alpha = MCobal->alpha = MCsilomer->alpha = MCvedro->alpha = MCzavazi2->alpha =
            prubeh(70, 110);
        if (f <= vazeni) MCzavazi->y = yZavazi + 105 * (1 - prubeh(zacatek, vazeni));
    });
}

void Archimedes::vaha(int na, int pod) {
    const auto tri = [](int n) {
        return std::string(n < 10 ? "00" : n < 100 ? "0" : "") + std::to_string(n);
    };
    cteniScale->ukaz(tri(na));
    cteniVaha->ukaz(tri(pod));
}

void Archimedes::nastaveni1() {
    kreslit1 = true;
    maxPosun1 = 0;
    vaha(tiha, 0);
    vyska(*MCvoda1, 0.5);
    MCscale->y = 96;
    if (frame() > vazeni) MCzavazi->y = yZavazi;
    MCscroll1.setValue(celyPosuv);
    MCproud1->visible = false;
}

void Archimedes::posunTihu2(double o) {
    MCsilomer->y = 102 + o;
    MCvedro->y = 172 + o;
    MCzavazi2->y = yZavazi2 + o;
}

void Archimedes::nastaveni2() {
    kreslit2 = true;
    maxPosun2 = 0;
    MCkadinka->visible = nalito->visible = false;
    posunTihu2(0);
    vyska(*MCvoda2, 0.5);
    MCobal->y = 102;
    MCscroll2.setValue(celyPosuv);
    MCproud2->visible = false;
}

// A cylinder that goes deeper pushes out as much water as dips in; pulled up again it changes
// nothing.
void Archimedes::pokus1() {
    const double t = (celyPosuv - MCscroll1.value()) * maxPonor / celyPosuv;
    MCproud1->visible = false;
    if (!kreslit1 || t <= maxPosun1) return;
    maxPosun1 = t;
    MCscale->y = 96 + t;
    MCzavazi->y = yZavazi + t;
    const double ponor =
        t == maxPonor ? vyskaValce : std::clamp(MCzavazi->y - hladina, 0.0, vyskaValce);
    const int F = int(stage::rounded(ponor * vztlak / vyskaValce));
    if (ponor == 0) return;
    vaha(tiha - F, F);
    vyska(*MCvoda1, ponor * prumerValce / prumer2);
    MCproud1->visible = t < maxPonor;
    kreslit1 = t < maxPonor;
}

void Archimedes::pokus2() {
    const double t = (celyPosuv - MCscroll2.value()) * maxPonor2 / celyPosuv;
    MCproud2->visible = false;
    if (!kreslit2 || t <= maxPosun2) return;
    maxPosun2 = t;
    MCobal->y = 102 + t;
    const bool cely = t == maxPonor2;
    posunTihu2(t <= posunHladinaSilomer
                   ? t
                   : posunHladinaSilomer + (t - posunHladinaSilomer) * pruzina + (cely ? 1 : 0));
    const double ponor = cely ? vyskaValce : std::clamp(MCzavazi2->y - hladina, 0.0, vyskaValce);
    if (ponor > 0) {
        vyska(*MCvoda2, ponor * prumerValce / prumer2);
        MCproud2->visible = !cely;
    }
    if (!cely) return;
    kreslit2 = poprve = false;
    MCkadinka->visible = tlacitkoG->visible = tlacitkoY->visible = true;
    vyska(*MCvoda2, 0.5);  // it is in the beaker now
    goTo(hotovo);
}

void Archimedes::tlacitkoKlikR() {
    if (frame() >= pocetPozic) {
        for (Item* item :
             std::initializer_list<Item*>{tlacitkoO1, tlacitkoO2, &MCscroll1, &MCscroll2})
            item->visible = false;
        tlacitkoG->visible = tlacitkoY->visible = true;
    }
    kreslit = false;
    goTo(zacatek);
}

}  // namespace

const stage::Registration here = stage::simulation<Archimedes>("mech_archimedes");

}  // namespace mech_archimedes
