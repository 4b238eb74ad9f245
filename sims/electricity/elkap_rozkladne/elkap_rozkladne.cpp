// Water is split by a current: of two parts of hydrogen there is always one of oxygen, and the more
// current flows, the faster they gather.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/electricity/elkap_rozkladne/picture.h"
#include "sims/electricity/elkap_rozkladne/voltameter.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elkap_rozkladne {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 24};
constexpr kit::Sizes velikosti{scena};
constexpr double lavice = 311;  // px: the bench's far edge
constexpr double pata = 334;    // px: the voltameter stands nearer
constexpr stage::Rect zdroj{226, 272, 74, 44};

// --- The current: it begins to flow at the voltage that splits water.

constexpr double Ur = 41;                 // px: the contact's place at that voltage
constexpr double maxPROUD = 79;           // at the end of its way
constexpr Point poziceJezdec{20, -13.1};  // px of the rheostat: where the contact starts
constexpr stage::Rect rectReostat{20, -14, 100, 7};
constexpr double RYCHLOST = 430;   // steps in which a current of 1 carries a charge of 1
constexpr double konecNABOJ = 70;  // the charge that ends a run
constexpr double hotovo = 100;     // and what it is set to then

// --- Bubbles: those of hydrogen are larger the more current flows.

constexpr int pocetPlynu = 30;  // on each side
constexpr double sirka = 10;    // px: the tube that they rise in

class CplynRozkladne : public Item {
public:
    explicit CplynRozkladne(bool kyslik) : kyslik(kyslik) {
        art.line(0.15, 0x3B6EA5).fill(0xFFFFFF, 0.9).circle(0, 0, 0.5).endFill().noLine();
        visible = false;
        nastav(0);
        y = -stage::random() * 150;
    }
    void nastav(double proud) {
        const double velikost =
            kyslik ? 1 + stage::random()
                   : stage::random() * stage::onLine(proud, {0, 1.2}, {maxPROUD, 2}) +
                         stage::onLine(proud, {0, 1.5}, {maxPROUD, 3});
        setSize(velikost, velikost);
        x = velikost / 2 + (sirka - velikost) * stage::random() - sirka / 2;
    }
    void stoupej() { y -= 1 + stage::random(); }

private:
    const bool kyslik;
};

struct Strana {
    std::array<CplynRozkladne*, pocetPlynu> plyn{};
    int pocetViditelnych = 0;  // that should be seen
};

// --- Scene

class Rozkladne : public stage::Module {
public:
    Rozkladne();

private:
    void postavObvod();
    void postavAmpermetr();
    void postavLupu();
    void postavTlacitka();
    void nastaveniPlynu();

    void nastaveni();
    void kresleni();
    void kresliPlyn(Strana&, double vyska, double sance, bool kyslik);
    void konecPokusu();

    void jezdecNaZacatek();
    void posunJezdce();
    void mouseDOWNreostat();
    void mouseUPreostat();

    void nastavitLupu();
    void kresleniLupa();
    void vypnoutLupu();
    void ukazOvladani(bool);

    double PROUD = 0;
    double NABOJ = 0;
    bool kreslit = true;
    bool kreslitLupa = false;
    bool stisknutoReostat = false;
    bool magnetModry = true;
    Strana vlevo, vpravo;

    Item& draty = add("draty");
    Hoffman& MChoffman = add<Hoffman>("MChoffman");

    Item& MCampermetr = add("MCampermetr");
    Film& MCmagnet = MCampermetr.add<Film>("MCmagnet", 2, kresliMagnet, false);
    Film& MCspirala = MCampermetr.add<Film>("MCspirala", stavu, kresliSpiralu, false);
    Film& MCcivkaPred = MCampermetr.add<Film>("MCcivkaPred", stavu, kresliCivku, false);
    Film& MCrucicka = MCampermetr.add<Film>("MCrucicka", stavu, kresliRucicku, false);

    Item& osy = add("osy");
    Film& MCgraf = add<Film>("MCgraf", stavu, kresliGraf, false);

    Item& MCreostat = add("MCreostat");
    Item& MCjezdec = MCreostat.add("MCjezdec");
    Item& MCjezdec2 = MCreostat.add("MCjezdec2");
    Film& MCukazovatko = MCreostat.add<Film>("MCukazovatko", 2, kresliUchop, false);

    std::array<Film*, 12> voda{};  // molecules that only tremble
    struct Lupa {
        Film* film;
        int pozice;
    };
    std::array<Lupa, 6> lupy{};  // the reactions, each with its frame
    Item* MCpozadiSkryt = nullptr;
    Item* MCrovnice = nullptr;
    Item* MClupa = nullptr;
    Item* bRovnice = nullptr;
    Film* bMagnet = nullptr;
    Item* tlacitkoY = nullptr;
    Item* tlacitkoZnovu = nullptr;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       kresleni();
                                       if (kreslitLupa && PROUD > 0) kresleniLupa();
                                   }};
};

Rozkladne::Rozkladne() : Module(scena) {
    kit::room(*this, lavice);
    kit::shadow(*this, {102, pata}, 150);
    kit::shadow(*this, {zdroj.x + zdroj.width / 2, zdroj.bottom()}, zdroj.width);
    postavObvod();
    postavAmpermetr();
    osy.moveTo(212, 10);
    kresliOsy(osy.art);
    MCgraf.moveTo(osy.place());
    postavLupu();
    postavTlacitka();
    nastaveni();
    nastaveniPlynu();
    akceKresleni.start();
}

// From the source through the rheostat and the ammeter to the left electrode, and from the right
// one back.
void Rozkladne::postavObvod() {
    MChoffman.moveTo(104, pata);
    MChoffman.setScale(1.32);
    // Its rail falls to the right in its own px; here it lies level.
    MCreostat.setMatrix({1, -std::tan(stage::radians(uhelJezdec)), 0, 1, 326, 288});
    MCampermetr.moveTo(564, 266);
    kit::shadow(*this, {MCreostat.x + 70, MCreostat.y + 33}, 136);
    kit::shadow(*this, {MCampermetr.x, MCampermetr.y + ampermetr.bottom()}, ampermetr.width);

    const kit::Ends svorky = kit::source(draty.art, zdroj);
    const auto elektroda = [this](double x) {
        return kit::outside(MChoffman, {{x, svorka}, {0, 1}});
    };
    // In by the rail, out at the winding's far end: the farther right the contact, the less of the
    // winding lies between.
    const kit::Terminal reostatVlevo = kit::outside(MCreostat, {svorkaKolejnice, {-1, 0}});
    const kit::Terminal reostatVpravo = kit::outside(MCreostat, {svorkaVinuti, {1, 0}});
    const kit::Terminal merakVlevo = kit::outside(MCampermetr, {{ampermetr.x, 20}, {-1, 0}});
    const kit::Terminal merakVpravo = kit::outside(MCampermetr, {{ampermetr.right(), 20}, {1, 0}});
    stage::Drawing pod;
    kit::Lead(elektroda(roztec), {316, 200}, svorky.left).draw(pod, kit::toMinus);
    kit::Lead(svorky.right, reostatVlevo).draw(pod, kit::toPlus);
    kit::Lead(reostatVpravo, merakVlevo).draw(pod, kit::toPlus);
    kit::Lead(merakVpravo, {631, 326}, elektroda(-roztec)).draw(pod, kit::toPlus);
    draty.pen = pod;

    kresliReostat(MCreostat.art);
    kresliJezdec(MCjezdec.art);
    kit::plate(MCjezdec2.art, {-8.5, -7, 17, 5}, 2, palette::brass);
}

void Rozkladne::postavAmpermetr() { kresliAmpermetr(MCampermetr.art); }

void Rozkladne::postavLupu() {
    Item& pohled = add("pohled");
    pohled.moveTo(370, 10);
    kresliVodu(pohled.art);
    for (int i = 0; i < 12; ++i) {
        const bool uAnody = i < 6;
        const Point misto{(uAnody ? 46.0 : 142.0) + 30 * (i % 3), i % 6 < 3 ? 19.0 : 169.0};
        const auto kresli = [misto, i](stage::Drawing& art, int snimek) {
            const double t = 2 * stage::pi * (snimek + 7 * i) / 48;
            stage::Drawing molekula;
            kresliMolekuluVody(molekula, {2 * std::sin(t), 2 * std::cos(2 * t)},
                               70 * i + 8 * std::sin(t));
            art.add(molekula, {0.65, 0, 0, 0.65, misto.x, misto.y});
        };
        voda[i] = &add<Film>(std::string(uAnody ? "MCvodaA" : "MCvodaK") + std::to_string(i % 6),
                             48, kresli, false);
        voda[i]->moveTo(pohled.place());
        voda[i]->alpha = 0.45;
    }

    // Only the first film of each electrode draws it; it lies above the others.
    const struct {
        const char* jmeno;
        bool anoda;
        int pozice;
        double y;
    } filmy[] = {{"MCanodaLupa1", true, 0, 94},      {"MCanodaLupa2", true, 90, 94},
                 {"MCkatodaLupa1", false, 0, 78},    {"MCkatodaLupa2", false, 45, 110},
                 {"MCkatodaLupa3", false, 135, 110}, {"MCkatodaLupa4", false, 90, 78}};
    for (int i = 5; i >= 0; --i) {
        const auto& f = filmy[i];
        const auto kresli = [f](stage::Drawing& art, int snimek) {
            f.anoda ? kresliAnodu(art, snimek, f.y) : kresliKatodu(art, snimek, f.y);
        };
        Film& film = add<Film>(f.jmeno, celkemLupa, kresli, false);
        film.moveTo(pohled.place());
        film.clip = stage::Rect{1, 1, lupa.width - 2, lupa.height - 2};
        Item& MCelektrodaLupa = film.add("MCelektrodaLupa");
        kresliElektrodu(MCelektrodaLupa.art, f.anoda);
        MCelektrodaLupa.visible = i == 0 || i == 2;
        lupy[i] = {&film, f.pozice};
    }
    MCpozadiSkryt = &add("MCpozadiSkryt");
    MCpozadiSkryt->moveTo(pohled.place());
    kresliRozklad(MCpozadiSkryt->art);
}

void Rozkladne::postavTlacitka() {
    const Point kde = kit::lowerLeft(*this);
    const double krok = velikosti.runButton * 14 / 11;
    const auto tlacitko = [](Item*& kam, Item& co, std::function<void()> klik) {
        kam = &co;
        co.onTap = [klik = std::move(klik)](auto&) { klik(); };
    };
    tlacitko(tlacitkoY,
             kit::addPauseButton(
                 *this, "tlacitkoY", [this] { return kreslit; }, kde.x, kde.y),
             [this] {
                 kreslit = !kreslit;
                 nastavitLupu();
             });
    tlacitko(tlacitkoZnovu,
             kit::addRunButton(*this, "tlacitkoZnovu", kit::Run::again, kde.x, kde.y), [this] {
                 NABOJ = 0;
                 nastaveni();
                 tlacitkoZnovu->visible = false;
             });
    tlacitkoZnovu->visible = false;
    const auto sklo = [](stage::Drawing& art) {
        art.line(0.14, 0xFFFFFF).circle(-0.12, -0.12, 0.34);
        art.line(0.2, 0xFFFFFF).moveTo(0.16, 0.16).lineTo(0.46, 0.46).noLine();
    };
    tlacitko(MClupa,
             kit::addRoundButton(*this, "MClupa", palette::accent, sklo, kde.x + krok, kde.y),
             [this] {
                 kreslitLupa = !kreslitLupa;
                 MCpozadiSkryt->visible = !kreslitLupa;
                 nastavitLupu();
             });
    const auto rovnice = [](stage::Drawing& art) {
        art.add(stage::formula("[H^+]", 0.8, 0xFFFFFF), stage::at(-0.5, -0.5));
    };
    tlacitko(
        bRovnice,
        kit::addRoundButton(*this, "bRovnice", palette::accent, rovnice, kde.x + 2 * krok, kde.y),
        [this] { MCrovnice->visible = !MCrovnice->visible; });

    MCrovnice = &add("MCrovnice");
    MCrovnice->visible = false;
    kresliRovnice(MCrovnice->art, {188, 345, 440, 44});

    // The magnet's switch looks as the magnet does.
    const auto magnet = [](stage::Drawing& art, int vzhled) {
        kit::card(art, {-17, -17, 34, 34}, velikosti.corner);
        stage::Drawing maly;
        kresliMagnet(maly, vzhled);
        art.add(maly, {0.42, 0, 0, 0.42, 0, -5});
    };
    bMagnet = &add<Film>("bMagnet", 2, magnet, false);
    bMagnet->moveTo(485, 223);
    bMagnet->handCursor = true;
    bMagnet->onTap = [this](auto&) {
        magnetModry = !magnetModry;
        MCmagnet.goTo(magnetModry ? 1 : 2);
        bMagnet->goTo(magnetModry ? 1 : 2);
    };
}

void Rozkladne::nastaveniPlynu() {
    for (int i = 0; i < pocetPlynu; ++i) {
        const std::string cislo = std::to_string(i);
        vlevo.plyn[i] = &MChoffman.MCbublinyL.add<CplynRozkladne>("polePlynuL" + cislo, true);
        vpravo.plyn[i] = &MChoffman.MCbublinyR.add<CplynRozkladne>("polePlynuR" + cislo, false);
    }
}

void Rozkladne::nastaveni() {
    stisknutoReostat = false;
    MCukazovatko.goTo(1);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { mouseDOWNreostat(); };
    MCukazovatko.onMove = [this](auto&) {
        if (stisknutoReostat) posunJezdce();
    };
    MCukazovatko.onRelease = [this](auto&) { mouseUPreostat(); };
    MChoffman.ukaz(hladiny(0));
    jezdecNaZacatek();
}

// --- Rheostat

void Rozkladne::jezdecNaZacatek() {
    MCukazovatko.moveTo(poziceJezdec);
    posunJezdce();
}

void Rozkladne::mouseDOWNreostat() {
    if (stisknutoReostat) return;
    stisknutoReostat = true;
    MCukazovatko.goTo(2);
    MCukazovatko.startDrag(rectReostat, true);
}

void Rozkladne::mouseUPreostat() {
    stisknutoReostat = false;
    MCukazovatko.stopDrag();
}

// Everything that follows from the contact's place.
void Rozkladne::posunJezdce() {
    const double cesta = MCukazovatko.x - poziceJezdec.x;
    for (Item* jezdec : {&MCjezdec, &MCjezdec2})
        jezdec->moveTo(MCukazovatko.x,
                       poziceJezdec.y + cesta * std::tan(stage::radians(uhelJezdec)));

    const bool tece = MCukazovatko.x > Ur;
    PROUD = tece ? MCukazovatko.x - Ur : 0;
    const int bublin = tece ? std::max(1, int(pocetPlynu * PROUD / maxPROUD)) : 0;
    vlevo.pocetViditelnych = vpravo.pocetViditelnych = bublin;
    ukazOvladani(tece);
    if (!tece) vypnoutLupu();
    nastavitLupu();

    const double zaokrouhleno = stage::rounded(MCukazovatko.x) - poziceJezdec.x;
    const int stav = int(stage::rounded(stavu * zaokrouhleno / rectReostat.width));
    for (Film* film : {&MCrucicka, &MCcivkaPred, &MCspirala, &MCgraf}) film->goTo(stav);
}

void Rozkladne::ukazOvladani(bool ukaz) {
    for (Item* item : {tlacitkoY, MClupa, bRovnice}) item->visible = ukaz;
}

// --- Electrolysis

void Rozkladne::kresleni() {
    for (const Strana* strana : {&vlevo, &vpravo})
        for (CplynRozkladne* bublina : strana->plyn)
            if (bublina->visible) bublina->stoupej();

    // The chance that a side keeps its number of bubbles for now.
    double stejneVlevo = PROUD > 0 ? 0.8 : 0.25;
    double stejneVpravo = PROUD > 0 ? 0.95 : 0.25;
    const double vyskaVlevo = MChoffman.vyskaVlevo(), vyskaVpravo = MChoffman.vyskaVpravo();
    if (NABOJ < konecNABOJ) {
        MChoffman.ukaz(hladiny(NABOJ));
        if (NABOJ > 0) NABOJ += PROUD / RYCHLOST;
    } else if (NABOJ < hotovo) {
        konecPokusu();
        stejneVlevo = stejneVpravo = -1;
    }
    kresliPlyn(vlevo, vyskaVlevo, stejneVlevo, true);
    kresliPlyn(vpravo, vyskaVpravo, stejneVpravo, false);
}

// Whoever still holds the handle lets go of it now.
void Rozkladne::konecPokusu() {
    NABOJ = hotovo;
    mouseUPreostat();
    jezdecNaZacatek();
    MCukazovatko.handCursor = false;
    MCukazovatko.onPress = nullptr;
    MCukazovatko.onMove = nullptr;
    MCukazovatko.onRelease = nullptr;
    MCrovnice->visible = false;
    tlacitkoZnovu->visible = true;
}

// A bubble that has come to the top starts anew. No gas gathers there before the first one of
// hydrogen.
void Rozkladne::kresliPlyn(Strana& strana, double vyska, double sance, bool kyslik) {
    int videt = 0;
    for (CplynRozkladne* bublina : strana.plyn) {
        if (-bublina->y > vyska) {
            bublina->y = 0;
            if (!kyslik) bublina->nastav(PROUD);
            if (!kyslik && bublina->visible && NABOJ == 0) NABOJ = PROUD / RYCHLOST;
        }
        videt += bublina->visible;
    }
    if (stage::random() <= sance) return;
    const bool pridat = videt < strana.pocetViditelnych && PROUD > 0;
    if (!pridat && videt <= strana.pocetViditelnych) return;
    const auto bublina = std::find_if(strana.plyn.begin(), strana.plyn.end(),
                                      [pridat](auto* b) { return b->visible != pridat; });
    (*bublina)->visible = pridat;
    if (!pridat) return;
    (*bublina)->nastav(PROUD);
    (*bublina)->y = 0;
}

// --- The magnified electrodes

void Rozkladne::vypnoutLupu() {
    kreslitLupa = false;
    MCpozadiSkryt->visible = true;
}

void Rozkladne::nastavitLupu() {
    for (Film* film : voda) kreslitLupa&& PROUD > 0 && kreslit ? film->play() : film->stop();
}

void Rozkladne::kresleniLupa() {
    for (Lupa& l : lupy) {
        l.pozice = l.pozice % celkemLupa + 1;
        l.film->goTo(l.pozice);
    }
}

const stage::Registration here = stage::simulation<Rozkladne>("elkap_rozkladne");

}  // namespace
}  // namespace elkap_rozkladne
