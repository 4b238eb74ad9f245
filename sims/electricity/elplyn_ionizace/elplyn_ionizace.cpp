// A flame lets air conduct: a charged electroscope loses its charge when a candle comes near. In
// the first experiment the candle stands between two plates, in the second before the points of a
// comb.
#include <algorithm>
#include <cmath>
#include <functional>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/elplyn_ionizace/picture.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elplyn_ionizace {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 24};
constexpr kit::Sizes velikosti{scena};

// --- Where the hand may go
constexpr Rect rect0{500, 150, 120, 230};  // while it rubs
constexpr Rect rect1{40, 75, 580, 305};    // with the rod
constexpr Point stredHadry{560, 265};      // its home, and that of all that it holds

// --- Charge
constexpr double nabojTahu = 3;   // of a stroke
constexpr double maxNaboj = 150;  // of the rod
constexpr stage::Colour kov = palette::steel;
constexpr int stavTyce = 60;  // in which it touches the electroscope

int cele(double x) { return int(std::trunc(x)); }

// How far the leaves open when the rod comes near.
int vychylkaListku(double naboj) { return cele(0.1 * naboj + 5); }

// The rod and the candle run on ways of their own, as long as that of the finger.
struct Draha {
    Point smer;   // 1 long
    double krok;  // px in a state
    Point misto(int stav) const { return smer * (krok * (stav - 1)); }
};

struct Pokus {
    Rect rect2;  // of the hand with the candle
    Draha tyc;
    Draha svicka;
    int stavuSvicky;
    int hori;  // beyond this state the flame takes the charge away
};
constexpr double sikmo = 0.7071;
constexpr Pokus pokusy[] = {
    {{100, 250, 520, 130}, {{-sikmo, -sikmo}, 3.5}, {{-0.9892, 0.1465}, 4.5}, 75, 65},
    {{380, 40, 240, 340}, {{-sikmo, -sikmo}, 3}, {{-0.733, -0.68}, 6.5}, 31, 29}};

// A rod that the hand carries. It turns from level to upwards on its way.
struct Tyc : Film {
    explicit Tyc(const Draha& draha)
        : Film(
              stavTyce,
              [draha](Drawing& art, int stav) {
                  const Point p = draha.misto(stav);
                  const double a = natoceni(stav);
                  Drawing tyc;
                  kresliTyc(tyc, predRukou + lezici * (1 - a / natoceni(stavTyce)));
                  kresliKonecTyce(tyc);
                  art.add(tyc, stage::turnedAt(p, a));
              },
              false) {
        pose([this, draha](int stav) {
            const double a = natoceni(stav);
            MCtyc0.moveTo(draha.misto(stav) - stage::polar(predRukou, a));
        });
    }
    static double natoceni(int stav) {
        return stage::radians(45) * std::min(1.0, (stav - 1) / 30.0);
    }
    Item& MCtyc0 = add("MCtyc0");  // its tip
};

struct Svicka : Film {
    explicit Svicka(const Pokus& pokus) : Film(pokus.stavuSvicky, {}, false) {
        kresliVosk(MCsvicka0.art);
        pose([this, draha = pokus.svicka](int stav) {
            MCsvicka0.moveTo(draha.misto(stav) - Point{0, plamenNadRukou});
        });
    }
    Item& MCsvicka0 = add("MCsvicka0");
    Film& MCplamen = MCsvicka0.add<Film>("MCplamen", 40, kresliPlamen, false);
    void ukaz(bool on) {
        visible = on;
        on ? MCplamen.play() : MCplamen.stop();
    }
};

// The rod in the cloth goes where the hand goes.
double posunVHadru(int stav) { return -4 * (stav - 15); }

void kresliTycVHadru(Drawing& art, int stav) {
    Drawing tyc;
    kresliTyc(tyc, predRukou + lezici);
    art.add(tyc, stage::at(posunVHadru(stav), 0));
}

// Two arrows that show how to rub; they lie over the hand and take its first touch.
void kresliNapovedu(Drawing& art, int stav) {
    const double x = 10 * std::sin(2 * stage::pi * stav / 24);
    art.fill(palette::accent, 0).roundRect(-74, -64, 150, 104, 20).endFill();
    for (const double s : {-1.0, 1.0})
        kit::arrow(art, {x + s * 8, -50}, {x + s * 56, -50}, palette::accent, 5);
}

stage::Filter zare(stage::Filter::Kind kind, int rozmazani, stage::Colour barva, double alpha) {
    const double blur = std::min(rozmazani, kind == stage::Filter::glowOutside ? 60 : 120);
    return {.kind = kind, .blurX = blur, .blurY = blur, .colour = barva, .alpha = alpha};
}

class Ionizace : public stage::Module {
public:
    Ionizace();

private:
    // Rubbing, carrying the rod; the charge flows, the rod goes; the candle is held, and goes.
    enum Faze { treni, neseni, prebijeni, odnaseni, drzeniSvicky, odchod };
    using Kresli = std::function<void(Drawing&, stage::Colour)>;

    Item& vodic(const char* jmeno, const Kresli&, stage::Colour naboj = zaporny);
    void postavTlacitka();
    void vyberPokus(int);

    void nastaveni();
    void startPohyb();
    void konecTreni();
    void pustRuku();
    void mouseMOVE();
    void tri();
    void nabijeni();
    void nes();
    void posunSvicku();

    void kresleni();
    void nabojTece();
    void tycOdchazi();
    void svickaVybiji();
    void svickaOdchazi();

    void ukazListky(int stav);
    void ukazTycVHadru();
    void ukazNaboj(double alpha);
    void ukazSvicku(int stav);
    void skryjSvicky();
    void ukazRuku();
    Point mistoRuky();  // on the rod, or on the candle
    std::vector<stage::Filter> zareTyce() const;

    const Pokus& pokus() const { return pokusy[ktery]; }
    Tyc& tyc() { return ktery == 0 ? MCtyc : MCtyc3; }
    Svicka& svicka() { return ktery == 0 ? MCsvicka1 : MCsvicka3; }
    std::vector<Item*> barvy() const;  // what shows the charge

    int ktery = 0;  // experiment
    Faze POZICE = treni;
    bool stisknuto = false;
    double naboj = 0;              // of the rod
    double NABOJ = 0;              // that it had when it left the cloth
    bool NABITO = false;           // the electroscope has it
    double ELEKTROSKOP = 0;        // the opacity that shows it there
    int vnitrek = 0, vnejsek = 0;  // px: the rod's glows
    int poziceTyc = 15;            // in the cloth, from 1 to 29
    int poziceHadr = 0;
    Point posun;                 // where the hand was
    int maxDocasnaVychylka = 0;  // of the leaves while the rod is near
    double nabitoListku = 0;     // states that the leaves are open
    double NABITOListku = 0;     // and were when they had been charged

    // From the back to the front.
    Item& elektroskop = add("elektroskop");
    Item& stojany = add("stojany");
    Item& MCkatoda = vodic("MCkatoda", kresliKatodu);
    Film& MClistek = add<Film>(
        "MClistek", stavuListku, [](Drawing& art, int stav) { kresliListky(art, stav, kov); },
        false);
    Film& MClistekBarva = add<Film>(
        "MClistekBarva", stavuListku,
        [](Drawing& art, int stav) { kresliListky(art, stav, zaporny); }, false);
    Item& sklo = add("sklo");
    Item& MCnastavec = vodic("MCnastavec", kresliNastavec);
    Item& MCkondenzatorL =
        vodic("MCkondenzatorL", [](Drawing& art, stage::Colour b) { kresliDesku(art, false, b); });
    Item& MCkrokosvorkaE1 = vodic("MCkrokosvorkaE1", [](Drawing& art, stage::Colour b) {
        kresliSvorku(art, svorkaE1, 0, b);
    });
    Item& MCkrokosvorkaC = vodic(
        "MCkrokosvorkaC", [](Drawing& art, stage::Colour b) { kresliSvorku(art, svorkaC, 90, b); });
    Svicka& MCsvicka2 = add<Svicka>("MCsvicka2", pokusy[0]);  // behind the right plate
    Item& MCkondenzatorR = vodic(
        "MCkondenzatorR", [](Drawing& art, stage::Colour b) { kresliDesku(art, true, b); }, kladny);
    Item& MCkrokosvorkaE2 = vodic(
        "MCkrokosvorkaE2",
        [](Drawing& art, stage::Colour b) { kresliSvorku(art, svorkaE2, -90, b); }, kladny);
    Item& MChreben = vodic("MChreben", kresliHreben);
    Item& MChrebenBarva2 = MChreben.add("MChrebenBarva2");
    Item& MCbod = add("MCbod");
    Svicka& MCsvicka1 = add<Svicka>("MCsvicka1", pokusy[0]);
    Svicka& MCsvicka3 = add<Svicka>("MCsvicka3", pokusy[1]);
    Tyc& MCtyc = add<Tyc>("MCtyc", pokusy[0].tyc);
    Tyc& MCtyc3 = add<Tyc>("MCtyc3", pokusy[1].tyc);

    Item& MCtreni = add("MCtreni");
    Film& MCtyc1 = MCtreni.add<Film>("MCtyc1", 29, kresliTycVHadru, false);
    Item& MCtyc2 = MCtreni.add("MCtyc2");
    Film& MChadr = MCtreni.add<Film>("MChadr", 4, kresliHadr, false);
    Item& rukaSHadrem = MCtreni.add("rukaSHadrem");
    Film& MCukazovatko = add<Film>("MCukazovatko", 2, kresliRuku, false);
    Item& ruka = add("ruka");  // holds what moves by itself
    Film& MCstart = add<Film>("MCstart", 48, kresliNapovedu);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Ionizace::Ionizace() : Module(scena) {
    kit::room(*this, lavice);
    kresliElektroskop(elektroskop.art);
    kresliStojany(stojany.art);
    kresliSklo(sklo.art);
    kresliHroty(MChrebenBarva2.art, zaporny);
    kresliKonecTyce(MCtyc2.art);
    MCbod.moveTo(koule);
    for (Item* item : {static_cast<Item*>(&MCsvicka1), static_cast<Item*>(&MCsvicka2),
                       static_cast<Item*>(&MCsvicka3), static_cast<Item*>(&MCtyc),
                       static_cast<Item*>(&MCtyc3), &MCtreni, &ruka})
        item->finger = stage::Finger::through;

    MCtyc.visible = MCtyc3.visible = false;
    kresliRuku(ruka.art, 2);
    kresliRukuSHadrem(rukaSHadrem.art);

    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { startPohyb(); };
    MCukazovatko.onMove = [this](auto&) { mouseMOVE(); };
    MCukazovatko.onRelease = [this](auto&) {
        konecTreni();
        pustRuku();
    };
    MCstart.handCursor = true;
    MCstart.onMove = [this](auto&) {  // whoever touches the hint has taken the hand
        MCstart.stop();
        MCstart.visible = false;
        startPohyb();
    };
    postavTlacitka();
    vyberPokus(0);
    MCstart.visible = true;
}

// A piece of metal, and over it the same in the colour of the charge that it takes on.
Item& Ionizace::vodic(const char* jmeno, const Kresli& kresli, stage::Colour naboj) {
    Item& item = add(jmeno);
    kresli(item.art, kov);
    kresli(item.add(jmeno + std::string("Barva")).art, naboj);
    return item;
}

void Ionizace::postavTlacitka() {
    const Point kde = kit::lowerLeft(*this);
    const double krok = velikosti.runButton * 14 / 11;
    kit::addRunButton(*this, "MCrestart", kit::Run::again, kde.x, kde.y).onTap = [this](auto&) {
        nastaveni();
    };
    kit::addArrowButton(*this, "MCnext", true, kde.x + krok, kde.y, velikosti.runButton,
                        velikosti.runButton)
        .onTap = [this](auto&) { vyberPokus(1 - ktery); };
}

void Ionizace::vyberPokus(int novy) {
    tyc().visible = false;
    skryjSvicky();
    ktery = novy;
    for (Item* item : {&stojany, &MCnastavec, &MCkondenzatorL, &MCkondenzatorR, &MCkrokosvorkaE1,
                       &MCkrokosvorkaE2, &MCkrokosvorkaC})
        item->visible = ktery == 0;
    MChreben.visible = ktery == 1;
    nastaveni();
}

void Ionizace::nastaveni() {
    akceKresleni.stop();
    MCukazovatko.stopDrag();
    stisknuto = NABITO = false;
    POZICE = treni;
    NABOJ = naboj = ELEKTROSKOP = 0;
    vnitrek = vnejsek = maxDocasnaVychylka = 0;
    poziceHadr = 0;
    poziceTyc = 15;
    posun = {};

    for (Item* item : {&MCtreni, static_cast<Item*>(&MCstart), static_cast<Item*>(&MCukazovatko),
                       static_cast<Item*>(&tyc())})
        item->moveTo(stredHadry);
    skryjSvicky();
    MCukazovatko.visible = true;
    MCukazovatko.goTo(1);
    MCstart.visible = false;
    MCtreni.visible = true;
    MChadr.goTo(1);
    ukazTycVHadru();
    MCtyc1.y = MCtyc2.y = 0;
    tyc().visible = false;
    tyc().goTo(1);
    for (Item* item : {static_cast<Item*>(&MCtyc1), &MCtyc2, static_cast<Item*>(&MChadr),
                       static_cast<Item*>(&tyc())})
        item->filters.clear();
    nabitoListku = NABITOListku = 0;
    ukazListky(1);
    ukazNaboj(0);
    ukazRuku();
}

// --- Pictures

std::vector<Item*> Ionizace::barvy() const {
    if (ktery == 1) return {&MChreben.child(0), &MCkatoda.child(0), &MClistekBarva};
    return {&MCnastavec.child(0),      &MCkrokosvorkaE1.child(0),
            &MCkrokosvorkaE2.child(0), &MCkrokosvorkaC.child(0),
            &MCkondenzatorL.child(0),  &MCkondenzatorR.child(0),
            &MCkatoda.child(0),        &MClistekBarva};
}

void Ionizace::ukazNaboj(double alpha) {
    for (Item* barva : barvy()) barva->alpha = std::clamp(alpha, 0.0, 1.0);
    MChrebenBarva2.visible = alpha != 0;
}

void Ionizace::ukazListky(int stav) {
    MClistek.goTo(stav);
    MClistekBarva.goTo(stav);
}

void Ionizace::ukazTycVHadru() {
    MCtyc1.goTo(poziceTyc);
    MCtyc2.x = posunVHadru(poziceTyc);
}

std::vector<stage::Filter> Ionizace::zareTyce() const {
    return {zare(stage::Filter::glowInside, vnitrek, zaporny, 0.8),
            zare(stage::Filter::glowOutside, vnejsek, zaporny, 0.4)};
}

void Ionizace::skryjSvicky() {
    for (Svicka* s : {&MCsvicka1, &MCsvicka2, &MCsvicka3}) {
        s->moveTo(stredHadry);
        s->goTo(1);
        s->ukaz(false);
    }
}

// Between the plates it stands behind the right one.
void Ionizace::ukazSvicku(int stav) {
    constexpr int predDeskou = 60;
    svicka().goTo(stav);
    if (ktery == 1) return;
    MCsvicka2.goTo(stav);
    MCsvicka1.ukaz(stav <= predDeskou);
    MCsvicka2.ukaz(stav > predDeskou);
}

// What is carried goes its own way and is held all the time, also where the finger strays from it
// and without one.
void Ionizace::ukazRuku() {
    const bool tazeno = stisknuto && (POZICE == neseni || POZICE == drzeniSvicky);
    ruka.visible = tazeno || POZICE == prebijeni || POZICE == odnaseni || POZICE == odchod;
    MCukazovatko.alpha = tazeno ? 0 : 1;
    ruka.moveTo(mistoRuky());
}

Point Ionizace::mistoRuky() {
    if (POZICE == neseni || POZICE == prebijeni || POZICE == odnaseni)
        return tyc().place() + pokus().tyc.misto(tyc().frame());
    return svicka().place() + pokus().svicka.misto(svicka().frame());
}

// --- The hand

void Ionizace::startPohyb() {
    MCukazovatko.goTo(2);
    stisknuto = true;
    if (POZICE == treni) posun = MCukazovatko.place();
    if (POZICE == treni) MCukazovatko.startDrag(rect0, true);
    if (POZICE == neseni) MCukazovatko.startDrag(rect1, true);
    if (POZICE == drzeniSvicky) MCukazovatko.startDrag(pokus().rect2, true);
    ukazRuku();
}

void Ionizace::konecTreni() {
    if (!stisknuto) return;
    stisknuto = false;
    MCukazovatko.stopDrag();
    MCukazovatko.goTo(1);
    ukazRuku();
    if (POZICE != treni) return;
    const double odStredu = stage::rounded(stredHadry.x - MCukazovatko.x);
    poziceTyc = std::clamp(cele(15 + odStredu / 4), 1, 29);
    ukazTycVHadru();
    MCtyc1.y = MCtyc2.y = 0;
}

// The next finger finds it on what it moves.
void Ionizace::pustRuku() {
    if (POZICE == treni) MCukazovatko.y = MCtreni.y = stredHadry.y;
    if (POZICE == neseni || POZICE == drzeniSvicky) MCukazovatko.moveTo(mistoRuky());
}

void Ionizace::mouseMOVE() {
    if (!stisknuto) return;
    if (POZICE == treni)
        tri();
    else if (POZICE == neseni)
        nes();
    else if (POZICE == drzeniSvicky)
        posunSvicku();
    ukazRuku();
}

// To and fro is a stroke when it is quick enough; up and down only turns the cloth.
void Ionizace::tri() {
    const int qx = cele(stage::rounded(posun.x - MCukazovatko.x) / 4);
    const double dy = stage::rounded(posun.y - MCukazovatko.y);
    posun = MCukazovatko.place();
    poziceTyc = std::clamp(poziceTyc + qx, 1, 29);
    ukazTycVHadru();
    if (std::abs(qx) > 1) {
        naboj += nabojTahu;
        nabijeni();
        MCtyc1.y = MCtyc2.y = stage::random() - 0.5;
        poziceHadr += dy > 0 ? 1 : -1;
        MCtreni.moveTo(stredHadry.x, stredHadry.y - std::abs(dy));
    }
    if (std::abs(dy) > 2) {
        poziceHadr = ((poziceHadr + 4) % 4 + 4) % 4 + 1;
        MChadr.goTo(poziceHadr);
    }
}

// The rod glows more and more, and leaves the cloth at last: the finger goes on with it.
void Ionizace::nabijeni() {
    vnitrek = std::min(cele(naboj / 2), 30);
    vnejsek = std::min(cele(naboj / 2), 60);
    if (naboj > 50 && (stage::random() > 0.98 || naboj > maxNaboj)) {
        POZICE = neseni;
        MCtreni.visible = false;
        konecTreni();
        tyc().moveTo(stredHadry);
        tyc().filters = zareTyce();
        tyc().visible = true;
        naboj = std::min(naboj, maxNaboj);
        NABOJ = naboj;
        startPohyb();
    }
    MCtyc1.filters = zareTyce();
    MCtyc2.filters = MCtyc1.filters;
    MChadr.filters = {zare(stage::Filter::glowInside, std::min(cele(2 * naboj), 120), kladny, 0.4)};
}

// The leaves open when the rod comes near, and stay open when it has touched the knob.
void Ionizace::nes() {
    Tyc& t = tyc();
    t.moveTo(stredHadry);
    const Point cesta = MCukazovatko.place() - stredHadry;
    const double d = stage::rounded(stage::distance({}, cesta));
    const int plna = vychylkaListku(naboj);
    if (!NABITO && t.frame() == stavTyce) {
        NABITO = true;
        nabitoListku = NABITOListku = plna + 10;
        ukazListky(plna + 10);
        MCukazovatko.visible = false;
        POZICE = prebijeni;
        ukazRuku();
        konecTreni();
        akceKresleni.start();
    } else if (!NABITO && ktery == 0) {
        const Point spicka = t.place() + t.MCtyc0.place() + Point{-9, 5};
        const double e = stage::rounded(stage::distance(spicka, MCbod.place()));
        if (e < 60) ukazListky(std::clamp(cele(plna - plna * e / 60), 1, plna));
    } else if (!NABITO && t.frame() > 50) {
        maxDocasnaVychylka = std::min(maxDocasnaVychylka + 1, plna - 1);
        ukazListky(maxDocasnaVychylka);
    }
    if (cesta.x < 0 && cesta.y < 0) {
        t.goTo(std::min(int(stage::rounded(d / pokus().tyc.krok)) + 1, stavTyce));
    } else {
        if (cesta.x >= 0) t.x = MCukazovatko.x;
        if (cesta.y >= 0) t.y = MCukazovatko.y;
    }
}

void Ionizace::posunSvicku() {
    const Point cesta = MCukazovatko.place() - stredHadry;
    const double d = stage::rounded(stage::distance({}, cesta));
    const bool dolu = ktery == 0;  // the way to the plates leads down, that to the comb up
    const bool svisle = dolu ? cesta.y > 0 : cesta.y < 0;
    if (cesta.x < 0 && svisle) {
        const int stav = int(stage::rounded(d / pokus().svicka.krok)) + 1;
        return ukazSvicku(std::min(stav, pokus().stavuSvicky));
    }
    for (Svicka* s : {&svicka(), ktery == 0 ? &MCsvicka2 : &MCsvicka3}) {
        if (cesta.x >= 0) s->x = MCukazovatko.x;
        if (!svisle) s->y = MCukazovatko.y;
    }
}

// --- What goes on by itself

void Ionizace::kresleni() {
    if (POZICE == prebijeni)
        nabojTece();
    else if (POZICE == odnaseni)
        tycOdchazi();
    else if (POZICE == drzeniSvicky)
        svickaVybiji();
    else if (POZICE == odchod)
        svickaOdchazi();
    ukazRuku();
}

void Ionizace::nabojTece() {
    if (naboj > 1) {
        naboj /= 1.2;
        vnitrek = vnejsek = cele(naboj / 2);
        ELEKTROSKOP = 0.0045 * (NABOJ - naboj) - 0.075;
        ukazNaboj(ELEKTROSKOP);
        tyc().filters = zareTyce();
        return;
    }
    tyc().filters.clear();
    POZICE = odnaseni;
}

void Ionizace::tycOdchazi() {
    constexpr Point pryc{700, 380};
    Tyc& t = tyc();
    const int stav = cele(t.frame() / 1.2);
    if (stav > 1) {
        t.goTo(stav);
        return;
    }
    if (t.x < 680) t.moveTo(t.place() + (pryc - t.place()) * 0.25);
    if (t.x < 680) return;
    t.visible = false;
    POZICE = drzeniSvicky;
    skryjSvicky();
    svicka().ukaz(true);
    MCukazovatko.moveTo(stredHadry);
    MCukazovatko.visible = true;
}

// The flame makes the air conduct, and the charge is lost.
void Ionizace::svickaVybiji() {
    if (svicka().frame() <= pokus().hori) return;
    nabitoListku -= 0.5;
    const int stav = int(stage::rounded(nabitoListku));
    if (stav >= 1) {
        ukazNaboj(ELEKTROSKOP * nabitoListku / NABITOListku);
        ukazListky(stav);
        return;
    }
    nabitoListku = 0;
    ukazListky(1);
    ukazNaboj(0);
    POZICE = odchod;
    MCukazovatko.visible = false;
    konecTreni();
}

void Ionizace::svickaOdchazi() {
    constexpr double pryc = 900;  // px
    const int stav = svicka().frame();
    const bool zpet = ktery == 1 || stav >= 27;
    if (zpet) ukazSvicku(std::max(1, stav - 1));
    if (ktery == 1 || !zpet) {
        for (Svicka* s : {&svicka(), ktery == 0 ? &MCsvicka2 : &MCsvicka1}) {
            s->x += (pryc - s->x) * 0.1;
            s->y += ktery == 0 ? 0.5 : 10;
        }
    }
    if (svicka().x > 880) nastaveni();
}

const stage::Registration here = stage::simulation<Ionizace>("elplyn_ionizace");

}  // namespace
}  // namespace elplyn_ionizace
