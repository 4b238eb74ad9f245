// How an oscilloscope draws: the saw-tooth sweeps the beam sideways, the signal moves it up and
// down, and together they make the picture.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/elplyn_osciloskop/signal.h"
#include "sims/electricity/elplyn_osciloskop/tube.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elplyn_osciloskop {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};

constexpr double lavice = 336;            // px: the y of the bench
constexpr double amplitudaZ = 60;         // px: the height of a saw-tooth
constexpr int smazatStopu = 120;          // ticks after which the trace line begins anew
constexpr double svisleZvetseni = 1.8;    // of the signal on the screen
constexpr double pasS = 136, pasZ = 270;  // y: the strips' base lines

// A strip that runs to the right, into the housing, and is not seen behind its edge. It goes on for
// ever: after each of its equal pieces it jumps back by one.
class Pas {
public:
    Pas(Item& item, double y) : item(item) { item.y = y; }
    void nastav(double kus) {  // a piece's length in px
        delka = kus;
        zaKrytem = 0;
        umisti();
    }
    bool maSkocit() const { return zaKrytem > delka; }
    void skoc() {
        zaKrytem -= delka;
        umisti();
    }
    void posun() {
        zaKrytem += 1;
        umisti();
    }
    double kus() const { return delka; }
    double zaKrytem = 0;  // px that its right end has moved on behind the edge

private:
    void umisti() {
        const double cela = pocetPil * delka;
        item.x = kryt.x - cela + zaKrytem;
        constexpr double daleko = 1000;  // px beyond the scene's left edge
        item.clip = stage::Rect{-item.x - daleko, -100, kryt.x + daleko, 200};
    }
    Item& item;
    double delka = 0;
};

// What the spot leaves on the glass: it glows up and fades. No two lie on the same place.
class Stopa {
public:
    explicit Stopa(Item& vrstva) : vrstva(vrstva) {}
    void pridej(Point);
    void smaz();
    void kresli();

private:
    static constexpr std::size_t nejvice = 500;
    struct Bod {
        Point p;
        int stari;  // ticks
    };
    Item& vrstva;
    std::vector<Bod> body;
};

void Stopa::pridej(Point p) {
    std::erase_if(body, [p](const Bod& b) { return stage::distance(b.p, p) < 1; });
    if (body.size() == nejvice) body.erase(body.begin());
    body.push_back({p, 0});
}

void Stopa::smaz() {
    body.clear();
    vrstva.pen.clear();
}

void Stopa::kresli() {
    Drawing& pen = vrstva.pen;
    pen.clear();
    for (Bod& b : body) {
        const double jas = 0.4 + 0.6 * std::exp(-b.stari / 25.0);
        pen.fill(stage::mix(0x2FA070, barvaPaprsku, jas), jas).circle(b.p, 1.8).endFill();
        ++b.stari;
    }
    if (body.empty()) return;
    const Point p = body.back().p;
    pen.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFFFFF, 1}, {0.3, barvaPaprsku, 0.9}, {1, 0x4DFFB0, 0}},
                        .box = {p.x - 11, p.y - 11, 22, 22}});
    pen.circle(p, 11).endFill();
}

// A key with the signal that it chooses.
Film::Draw klavesa(Druh druh) {
    return [druh](Drawing& art, int stav) {
        const double a = velikosti.runButton;
        const bool zvolena = stav == 2;
        art.line(zvolena ? 2.5 : 1.25, zvolena ? barvaSignalu : 0x6B7986);
        art.fill(zvolena ? 0x3A1640 : 0x1B242E).roundRect(0, 0, a, a, 9).endFill();
        art.line(2.2, zvolena ? 0xFF9CFF : 0xC9D3DB);
        const double k = 0.68 * a / perioda;
        const double y = druh == sinus ? a / 2 : a * 0.72;
        bool prvni = true;
        for (const Point p : prubeh(druh)) {
            const Point q{0.16 * a + k * p.x, y + 0.48 * a / 30 * p.y * (druh == sinus ? 0.6 : 1)};
            prvni ? art.moveTo(q) : art.lineTo(q);
            prvni = false;
        }
        art.noLine();
    };
}

class Osciloskop : public stage::Module {
public:
    Osciloskop();

private:
    void postavTrubici();
    void postavTlacitka();
    void postavJezdce();
    void kresliKartuPosunu();

    void nastaveniZakladna(double s);
    void nastaveniSinus();
    void znovuNastavit();
    void kresleni();
    void paprsek(Point);
    void kresliDosvit();
    void tlacitkoKlik(Druh);
    void sliderChanged2();

    bool akce = false;  // it runs
    bool STAV = true;   // and does so again after a reset
    Druh druhSinus = sinus;
    int pozice = 0;      // ticks of the signal
    double pozice2 = 0;  // px of the saw-tooth behind the edge, a tick ago
    double posunX = 0;   // px by which the first sweep begins too far to the right
    int mazatStopu = 0;  // ticks since the trace line began
    double poziceY = stinitko.y + stinitko.height / 2;  // px: the base line
    double poziceYstav = poziceY;                       // as it was chosen

    Item& MCzakladna = add("MCzakladna");
    Item& MCsinus = add("MCsinus");
    Pas zakladna{MCzakladna, pasZ}, signal{MCsinus, pasS};
    Item& banka = add("banka");
    Item& MCstart = add("MCstart");
    Item& MCanoda1 = add("MCanoda1");
    Item& MCanoda2 = add("MCanoda2");
    Item& MCobrazovka = add("MCobrazovka");
    Item& MCstinitko = MCobrazovka.add("MCstinitko");
    Item& MCstopaPaprsek = add("MCstopaPaprsek");
    Item& dosvit = add("dosvit");  // what the first sweep will draw, pale until it has done so
    Item& body = add("body");
    Stopa poleObjektu{body};
    Item& MCskryt = add("MCskryt");
    Item& MCpaprsek = add("MCpaprsek");
    Item& MCovladani = add("MCovladani");
    Item& kartaPosunu = add("kartaPosunu");  // of the base line's slider
    std::array<Film*, 6> MCtlacitko{};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 130.0);
    stage::Slider& MCscroll2 = add<stage::Slider>("MCscroll2", stinitko.height / 2, true);
    kit::RunButtons tlacitka{*this, kit::lowerLeft(*this)};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

Osciloskop::Osciloskop() : Module(scena) {
    kit::darkRoom(*this, lavice);
    kit::shadow(*this, {376, lavice}, 320);
    postavTrubici();
    postavTlacitka();
    postavJezdce();
    nastaveniSinus();
    nastaveniZakladna(MCscroll1.value());
    kresliDosvit();
    akceKresleni.start();
}

void Osciloskop::postavTrubici() {
    kresliPodstavec(art, lavice);
    kresliBanku(banka.art);
    MCstart.moveTo(delo);
    kresliDelo(MCstart.art);
    MCanoda1.moveTo(96, osa);
    MCanoda2.moveTo(134, osa);
    kresliAnodu(MCanoda1.art);
    kresliAnodu(MCanoda2.art);
    MCobrazovka.moveTo(stinitko.x, stinitko.y);
    kresliStinitko(MCobrazovka.art);
    MCstinitko.art.fill(0, 0).rect(0, 0, stinitko.width, stinitko.height).endFill();
    kresliKryt(MCskryt.art);
    kresliDesky(MCskryt.art);
    MCovladani.moveTo(ohyb);
    Drawing predni;
    kresliPredniDesku(predni);
    MCovladani.art.add(predni, stage::at(-ohyb.x, -ohyb.y));
}

void Osciloskop::postavTlacitka() {
    constexpr double krok = velikosti.runButton + 10;
    const double y = kit::lowerLeft(*this).y;
    for (int i = 0; i < 6; ++i) {
        Film*& tlacitko = MCtlacitko[i];
        tlacitko = &add<Film>("MCtlacitko" + std::to_string(i), 2, klavesa(Druh(i)), false);
        tlacitko->moveTo(306 + i * krok, y);
        tlacitko->handCursor = true;
        tlacitko->onTap = [this, i](auto&) { tlacitkoKlik(Druh(i)); };
    }
    MCtlacitko[0]->goTo(2);

    kit::ringWhile(tlacitka.tlacitkoG, [this] { return akce; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { akce = STAV = true; };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        akce = STAV = false;
        kresleni();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        paprsek({stinitko.x + stinitko.width / 2, poziceY});
        znovuNastavit();
        akce = STAV = false;
    };
}

// The length of a sweep below its strip, the base line beside the screen.
void Osciloskop::postavJezdce() {
    constexpr double y = 305;
    kit::card(art, {8, y - 20, 204, 40}, velikosti.corner);
    art.line(2, stage::mix(barvaZakladny, palette::ink, 0.3)).moveTo(17, y + 8);
    for (const double x : {29.0, 41.0}) art.lineTo(x, y - 8).lineTo(x, y + 8);
    art.noLine();
    MCscroll1.moveTo(64, y);
    MCscroll1.setRange(20, 200, 100);
    MCscroll1.setThumb(velikosti.thumb);
    MCscroll1.onChange = [this](double) {
        znovuNastavit();
        pozice = 0;
    };
    MCscroll2.moveTo(622, stinitko.y + stinitko.height / 2);
    MCscroll2.setRange(4, stinitko.height / 2, stinitko.height / 2);
    MCscroll2.setThumb(velikosti.thumb);
    MCscroll2.onChange = [this](double) { sliderChanged2(); };
    kresliKartuPosunu();
    MCscroll2.visible = kartaPosunu.visible = false;
}

// Above the slider a piece of the signal's base line, which goes up and down.
void Osciloskop::kresliKartuPosunu() {
    const double x = MCscroll2.x, nahore = MCscroll2.y - velikosti.thumb / 2 - 34;
    kit::card(kartaPosunu.art,
              {x - 17, nahore, 34, stinitko.bottom() + velikosti.thumb / 2 + 4 - nahore}, 8);
    const double y = nahore + 18;
    const stage::Colour barva = stage::mix(barvaSignalu, palette::ink, 0.3);
    kartaPosunu.art.line(2, barva).moveTo(x - 10, y).lineTo(x + 10, y).noLine();
    for (const int smer : {-1, 1})
        kit::arrow(kartaPosunu.art, {x, y + 3.0 * smer}, {x, y + 13.0 * smer}, barva, 2);
}

// --- Strips

void Osciloskop::nastaveniZakladna(double s) {
    MCzakladna.pen.clear();
    MCzakladna.pen.line(2, barvaZakladny).moveTo(0, 0);
    for (int i = 1; i <= pocetPil; ++i) MCzakladna.pen.lineTo(i * s, -amplitudaZ).lineTo(i * s, 0);
    zakladna.nastav(s);
    MCstopaPaprsek.moveTo(stinitko.x, poziceY);
    MCstopaPaprsek.pen.clear();
    akce = STAV;
}

void Osciloskop::nastaveniSinus() {
    MCsinus.pen.clear();
    MCsinus.pen.line(2, barvaSignalu).moveTo(0, 0);
    for (int i = 0; i < pocetPil; ++i)
        for (const Point p : prubeh(druhSinus)) MCsinus.pen.lineTo(i * perioda + p.x, p.y);
    signal.nastav(perioda);
}

void Osciloskop::znovuNastavit() {
    nastaveniZakladna(stage::rounded(MCscroll1.value()));
    poleObjektu.smaz();
    dosvit.visible = false;
    signal.nastav(perioda);
    mazatStopu = 0;
    pozice = 0;
    pozice2 = 0;
}

// --- A tick

void Osciloskop::kresleni() {
    const int r = pozice % perioda;
    if (zakladna.maSkocit()) {  // the sweep begins again
        zakladna.skoc();
        dosvit.visible = false;
        mazatStopu = smazatStopu - 4;
        pozice %= perioda;
    }
    if (signal.maSkocit()) signal.skoc();

    const double naObrazovce = stinitko.width * pozice2 / zakladna.kus();
    if (pozice <= 1 && naObrazovce < stinitko.width - 5) posunX = naObrazovce;
    const double x = naObrazovce - posunX;
    const double A = std::floor(stinitko.height / 4);
    const double y = svisleZvetseni * vychylka(druhSinus, druhSinus == sinus ? pozice : r, A);
    if (x > 0 && x < stinitko.width) {
        const Point bod{stinitko.x + x, poziceY + y};
        poleObjektu.pridej(bod);
        paprsek(bod);
        Drawing& stopa = MCstopaPaprsek.pen;
        if (stopa.empty() || mazatStopu > smazatStopu) {
            if (mazatStopu > smazatStopu) mazatStopu = 0;
            stopa.clear();
            stopa.line(0.8, barvaPaprsku, 0.6).moveTo(x, y);
        }
        stopa.lineTo(x, y);
    }
    poleObjektu.kresli();
    ++mazatStopu;
    ++pozice;
    zakladna.posun();
    pozice2 = zakladna.zaKrytem;
    signal.posun();
}

void Osciloskop::kresliDosvit() {
    const int tiku = int(zakladna.kus());
    const double A = std::floor(stinitko.height / 4);
    std::vector<Point> krivka;
    for (int i = 0; i <= tiku; ++i)
        krivka.push_back({stinitko.x + stinitko.width * i / tiku,
                          poziceY + svisleZvetseni * vychylka(sinus, i + 1, A)});
    for (const double sirka : {9.0, 3.0})
        dosvit.art.line(sirka, barvaPaprsku, 0.16).polyline(krivka).noLine();
}

// From the gun through the plates, which bend it, to the glass.
void Osciloskop::paprsek(Point cil) {
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(2, barvaPaprsku).moveTo(delo);
    MCpaprsek.pen.curveTo(ohyb, cil).noLine();
}

// --- Controls

void Osciloskop::tlacitkoKlik(Druh druh) {
    const bool kolemStredu = druh == sinus;  // the others stand on the base line
    MCscroll2.visible = kartaPosunu.visible = !kolemStredu;
    poziceY = kolemStredu ? stinitko.y + stinitko.height / 2 : poziceYstav;
    for (int i = 0; i < 6; ++i) MCtlacitko[i]->goTo(i == druh ? 2 : 1);
    druhSinus = druh;
    znovuNastavit();
    nastaveniSinus();
}

void Osciloskop::sliderChanged2() {
    poziceY = stinitko.bottom() - stage::rounded(MCscroll2.value());
    znovuNastavit();
    poziceYstav = poziceY;
}

const stage::Registration here = stage::simulation<Osciloskop>("elplyn_osciloskop");

}  // namespace
}  // namespace elplyn_osciloskop
