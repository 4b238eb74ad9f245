// The motion lab: a car drives evenly, speeds up or brakes, run after run, and each run leaves its
// traces on the graphs of distance, speed and acceleration.
#include <array>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_pohyb/graph.h"
#include "sims/mechanics/mech_pohyb/instruments.h"
#include "sims/mechanics/mech_pohyb/motion.h"
#include "sims/mechanics/mech_pohyb/road.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_pohyb {
namespace {

using stage::Item;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr double delkaX = 360, delkaY = 170;  // px: scales of the big graphs
constexpr double nejvicV = 35, nejvicA = 10;  // m/s, m/s2 at the top of their axes

// A screen: its motion, the time axis, the distance axis, and the accelerations to choose from.
struct Obrazovka {
    const char *stav, *nadpis;
    Druh druh;
    double rozsahT, rozsahS;  // s, m
    OsaHodnot osaS;
    std::array<double, 10> zrychleni;
};
const Obrazovka obrazovky[] = {{"POHYB1",
                                "linear_motion",
                                Druh::rovnomerny,
                                20,
                                100,
                                {10, 10, {{10, 2, 0.1}, {2, 3, 0.3}}},
                                {}},
                               {"POHYB2",
                                "motion_acceleration",
                                Druh::zrychleny,
                                10,
                                50,
                                {10, 5, {{5, 2, 0.2}, {1}}},
                                {0.1, 0.2, 0.5, 1, 1.5, 3, 5, 7, 9, 10}},
                               {"POHYB3",
                                "motion_negative_acceleration",
                                Druh::zpomaleny,
                                20,
                                100,
                                {10, 10, {{5, 2, 0.2}, {1}}},
                                {1, 2, 3, 4, 5, 6, 7, 8, 9, 10}}};
const OsaHodnot osaV{7, 5, {{5, 3, 0.3}, {1}}}, osaA{10, 1, {{10, 2, 0.1}, {2, 3, 0.3}}},
    osaAdrobna{10, 1, {{2, 3, 0.3}, {1}}};

// One of od, od + 5, ... po.
double zPeti(double od, double po) {
    return od + 5 * std::floor(((po - od) / 5 + 1) * stage::random());
}

constexpr double vyskaCislic = 16;  // px: of the displays below the dial

class Pohyb : public stage::Module {
public:
    Pohyb();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void nastavS0();
    void vstup(int obrazovka);  // a screen is entered
    void ukazNadpis();          // in the same letters on every screen
    void nastaveni(double rychlost0);
    void nastaveniGrafu();
    void kresleni();
    void dalsi(bool sam);  // the next run; `sam`: with a value that the simulation chooses
    double dalsiRychlost();
    double dalsiZrychleni();
    void zacniJizdu();  // its colour and its traces
    void naznacJizdu(stage::Colour);
    void vynulovat();
    void zastavit();
    void ukazCas();
    void ukazRychlost(double v);
    void ukazZrychleni();

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikNext();
    void tlacitkoKlik_Zalozka(int zalozka);
    void sliderRelease();
    void zmenZrychleni(double kam);
    double novaRychlost0() const {
        return obrazovka().druh == Druh::zpomaleny ? MCscroll1.value() : 0;
    }
    const Obrazovka& obrazovka() const { return obrazovky[cislo]; }

    int cislo = 0;  // of the screen
    Jizda jizda;
    double cas = 0;                // s of this run
    double vzdalenost = 0;         // m
    bool kreslit = true;           // the car drives
    bool kreslilose = true;        // it did before the thumb was held
    bool znovu = false;            // the next start sets the screen up first
    double scrollHodnotaPred = 0;  // m/s: the slider's value applied last
    Vyber poleRychlosti{33}, poleZrychleni{10};
    int pocetRychlosti = 0, pocetZrychleni = 0;  // changes since the last reset

    Silnice& silnice = add<Silnice>("silnice");
    Tachometr& MCtachometr = add<Tachometr>("MCtachometr");
    Cislice& MChodiny = add<Cislice>("MChodiny", "00:00:00.0", vyskaCislic);
    Item& MCrychlost = add("MCrychlost");
    Cislice &vMs = MCrychlost.add<Cislice>("vMs", "00.0", vyskaCislic, "[m.s^-1]"),
            &vKmH = MCrychlost.add<Cislice>("vKmH", "000.0", vyskaCislic, "[km/h]");
    Cislice& MCzrychleni = add<Cislice>("MCzrychleni", "00.0", vyskaCislic, "[m.s^-2]");
    Item& MCramecekA = add("MCramecekA");
    stage::Text& nazevText = add<stage::Text>("nazevText");

    // Distance, speed, acceleration, and all three; the last tab has graphs of its own.
    std::array<Item*, 4> zalozky;
    std::array<Graf*, 3> grafy, male;
    std::array<stage::Button*, 4> tlacitkaZalozek;

    kit::RunButtons beh{*this, {10, 354}, 38};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 176);
    Item& popisRychlosti = add("popisRychlosti");  // the slider's
    std::array<stage::Button*, 4> bZrychleni;
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 582, 354, 50);
    kit::LanguageRoute jazyk{
        *this, {"linear_motion", "motion_acceleration", "motion_negative_acceleration"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Pohyb::Pohyb() : Module(scena, 5) {
    kit::paper(*this);
    silnice.y = 262;
    // The dial and two rows of displays are set in one panel.
    constexpr double levyKraj = 7, pravyKraj = 199, prvniRada = 194, druhaRada = 218;  // px
    kit::plate(art, {2, 124, 202, 120}, 10, 0x47535F);
    MCtachometr.moveTo(103, 97);
    MCtachometr.setScale(0.97);
    MChodiny.y = prvniRada;
    MCzrychleni.moveTo(pravyKraj - MCzrychleni.width(), prvniRada);
    MCrychlost.moveTo(levyKraj, druhaRada);
    vKmH.x = pravyKraj - levyKraj - vKmH.width();
    vMs.predejCislice(0);
    vKmH.predejCislice(3);
    MCramecekA.art.line(1.5, palette::acceleration)
        .roundRect(MCzrychleni.x, MCzrychleni.y, MCzrychleni.width(), MCzrychleni.height(), 3)
        .noLine();

    // Graphs on tabs
    const char* jmena[] = {"MCzalozkaS", "MCzalozkaV", "MCzalozkaA", "MCzalozkaAll"};
    const char* tlacitka[] = {"tlacitkoS", "tlacitkoV", "tlacitkoA", "tlacitkoAll"};
    const char* popisy[] = {"s", "v", "a", "s, v, a"};
    for (int i = 0; i < 4; ++i) {
        if (i < 3)
            zalozky[i] = grafy[i] = &add<Graf>(jmena[i], Rozmer{delkaX, delkaY});
        else
            zalozky[i] = &add(jmena[i]);
        stage::Button& tlacitko =
            *(tlacitkaZalozek[i] = &add<stage::Button>(tlacitka[i], "", i < 3 ? 36.0 : 62.0, 24.0));
        tlacitko.moveTo(425 + 40 * i, 6);
        tlacitko.setLook([popis = popisy[i]](stage::Drawing& art, stage::ButtonState stav) {
            const bool vybrana = stav == stage::ButtonState::disabled;
            const double sirka = std::string(popis).size() > 1 ? 62 : 36;
            art.line(0.75, vybrana ? palette::accent : palette::rule)
                .fill(vybrana ? palette::accent : palette::card)
                .roundRect(0.5, 0.5, sirka - 1, 23, 6)
                .endFill()
                .noLine();
            art.add(stage::formula(popis, 15, vybrana ? palette::card : palette::ink),
                    stage::at((sirka - stage::formulaWidth(popis, 15)) / 2, 2));
        });
        tlacitko.onTap = [this, i](auto&) { tlacitkoKlik_Zalozka(i); };
    }
    for (Graf* graf : grafy) graf->moveTo(240, 225);
    const char* maleJmena[] = {"MCzalS", "MCzalV", "MCzalA"};
    const Rozmer rozmery[] = {{150, delkaY}, {150, 62, true}, {150, 62, true}};
    const stage::Point mista[] = {{238, 225}, {442, 117}, {442, 225}};
    for (int i = 0; i < 3; ++i) {
        male[i] = &zalozky[3]->add<Graf>(maleJmena[i], rozmery[i]);
        male[i]->moveTo(mista[i]);
    }
    nazevText.moveTo(214, 9);

    // Controls on the lower edge
    MCscroll1.moveTo(180, 370);
    popisRychlosti.art.add(stage::formula("v", 16, palette::ink), stage::at(154, 363));
    const char* buttony[] = {"bAmene2", "bAmene1", "bAvice1", "bAvice2"};
    const char* napisy[] = {"−1", "−0.1", "+0.1", "+1"};
    for (int i = 0; i < 4; ++i) {
        bZrychleni[i] = &add<stage::Button>(buttony[i], napisy[i], 44, 34);
        bZrychleni[i]->moveTo(382 + 47 * i, 356);
        bZrychleni[i]->setFormat({.size = 14, .colour = palette::acceleration, .bold = true});
    }

    label(2, "s0");
    rule(2, [this] { nastavS0(); });
    for (int i = 0; i < 3; ++i) {
        label(3 + i, obrazovky[i].stav);
        rule(3 + i, [this, i] { vstup(i); });
    }
}

void Pohyb::nastavS0() {
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    MCnext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    const auto a = [this] { return jizda.zrychleni; };
    bZrychleni[0]->onTap = [=, this](auto&) { zmenZrychleni(a() > 1 ? a() - 1 : 0.1); };
    bZrychleni[1]->onTap = [=, this](auto&) { zmenZrychleni(a() > 0.1 ? a() - 0.1 : a()); };
    bZrychleni[2]->onTap = [=, this](auto&) { zmenZrychleni(a() < 10 ? a() + 0.1 : a()); };
    bZrychleni[3]->onTap = [=, this](auto&) { zmenZrychleni(a() <= 9 ? a() + 1 : 10); };

    MCscroll1.setRange(0.1, nejvyssiRychlost, zPeti(5, 30));
    MCscroll1.setThumb(29);
    MCscroll1.onThumbPress = [this] { kreslilose = std::exchange(kreslit, false); };
    MCscroll1.onChange = [this](double v) {
        MCscroll1.setValue(rounded(v, 1));
        if (obrazovka().druh == Druh::rovnomerny) dalsi(false);
    };
    MCscroll1.onThumbRelease = [this] { sliderRelease(); };
    tlacitkoKlik_Zalozka(0);
    akceKresleni.start();
    goTo("POHYB1");
}

// --- Screens

void Pohyb::vstup(int i) {
    cislo = i;
    const Druh druh = obrazovka().druh;
    const bool meniZrychleni = druh != Druh::rovnomerny;
    MCramecekA.visible = MCzrychleni.visible = meniZrychleni;
    MChodiny.x = meniZrychleni ? MCrychlost.x : MCtachometr.x - MChodiny.width() / 2;
    for (stage::Button* tlacitko : bZrychleni) tlacitko->visible = meniZrychleni;
    MCscroll1.visible = popisRychlosti.visible = druh != Druh::zrychleny;
    ukazNadpis();
    double rychlost0 = 0;
    if (druh == Druh::zpomaleny) MCscroll1.setValue(rychlost0 = zPeti(20, 35));
    nastaveni(rychlost0);
    kreslit = true;
}

void Pohyb::ukazNadpis() {
    constexpr double sirka = 200;  // px: up to the tabs
    std::vector<std::string> nadpisy;
    for (const Obrazovka& o : obrazovky) nadpisy.push_back(jazyk[o.nadpis]);
    const stage::TextFormat pismo =
        stage::fitting(nadpisy, {.size = 14, .colour = palette::ink, .bold = true}, sirka);
    stage::cutText(nazevText, jazyk[obrazovka().nadpis], pismo, sirka);
}

void Pohyb::nastaveni(double rychlost0) {
    const Obrazovka& o = obrazovka();
    if (o.druh == Druh::rovnomerny) MCscroll1.setValue(rychlost0 = zPeti(5, 30));
    scrollHodnotaPred = MCscroll1.value();
    const int zrychleni0 = int(std::floor(7 * stage::random() + 3));
    jizda = {o.druh, rychlost0, o.druh == Druh::rovnomerny ? 0 : o.zrychleni[zrychleni0]};
    cas = vzdalenost = 0;
    pocetRychlosti = pocetZrychleni = 0;
    znovu = false;
    if (o.druh != Druh::zrychleny) ukazRychlost(rychlost0);
    silnice.nastavitStromy();
    ukazZrychleni();
    nastaveniGrafu();
    if (o.druh == Druh::rovnomerny) {
        poleRychlosti.vymaz();
        poleRychlosti.oznac(int(rychlost0) - 1);
    } else {
        poleZrychleni.vymaz();
        poleZrychleni.oznac(zrychleni0);
    }
    zacniJizdu();
}

void Pohyb::nastaveniGrafu() {
    const OsaHodnot* osy[] = {&obrazovka().osaS, &osaV, &osaA};
    // Braking, the car's acceleration points backwards: shown is how large it is.
    const bool brzdi = obrazovka().druh == Druh::zpomaleny;
    const char* velicina[] = {"s [(m)]", "v [(m.s^-1)]",
                              brzdi ? "[|]a[|] [(m.s^-2)]" : "a [(m.s^-2)]"};
    for (int i = 0; i < 3; ++i) {
        grafy[i]->nastavOsy(obrazovka().rozsahT, velicina[i], *osy[i]);
        male[i]->nastavOsy(obrazovka().rozsahT, velicina[i], i == 2 ? osaAdrobna : *osy[i]);
    }
}

void Pohyb::zacniJizdu() {
    const bool rovnomerny = jizda.druh == Druh::rovnomerny;
    const stage::Colour barva =
        rovnomerny ? barvaRychlosti(MCscroll1.value()) : barvaZrychleni(jizda.zrychleni);
    silnice.obarvi(barva);
    const double zacatky[] = {0, jizda.rychlost0 / nejvicV, jizda.zrychleni / nejvicA};
    for (int i = 0; i < 3; ++i) {
        for (Graf* graf : {grafy[i], male[i]})
            graf->zacniStopu(barva, rovnomerny && i == 2 ? 2 : 1, zacatky[i]);
    }
    naznacJizdu(barva);
}

// Where a graph is still empty, it shows palely what the run will draw.
void Pohyb::naznacJizdu(stage::Colour barva) {
    const Obrazovka& o = obrazovka();
    std::array<std::vector<stage::Point>, 3> prubeh;  // parts of the axes
    double t = 0, s = 0, v = jizda.rychlost(0);
    for (; t <= o.rozsahT && s <= o.rozsahS && v >= 0; t += prirustek) {
        const double hodnoty[] = {s / o.rozsahS, v / nejvicV, jizda.zrychleni / nejvicA};
        for (int i = 0; i < 3; ++i) prubeh[i].push_back({t / o.rozsahT, hodnoty[i]});
        s = jizda.draha(t + prirustek);
        v = jizda.rychlost(t + prirustek);
    }
    for (int i = 0; i < 3; ++i) {
        for (Graf* graf : {grafy[i], male[i]}) graf->naznac(barva, prubeh[i]);
    }
}

// --- One step

void Pohyb::kresleni() {
    const Obrazovka& o = obrazovka();
    cas += prirustek;
    vzdalenost = jizda.draha(cas);
    const double v = jizda.rychlost(cas);
    MCtachometr.nastavVzdalenost(jizda.draha(rounded(cas, 1)) / 1000);
    if (o.druh != Druh::rovnomerny) ukazRychlost(v);
    ukazCas();

    // Parts of the axes. The line of the speed ends where the car stood still.
    const bool zastavilo = o.druh == Druh::zpomaleny && v < 0;
    const double t = cas / o.rozsahT, s = vzdalenost / o.rozsahS, a = jizda.zrychleni / nejvicA,
                 tStani = zastavilo ? jizda.rychlost0 / jizda.zrychleni / o.rozsahT : t;
    for (const auto& kde : {grafy, male}) {
        kde[0]->pokracuj(t, s, t, s);
        kde[1]->pokracuj(tStani, std::max(v / nejvicV, 0.0), t, v / nejvicV);
        kde[2]->pokracuj(t, a, t, a);
    }

    const bool konec = t >= 1 || s >= 1 || (o.druh == Druh::zpomaleny && v <= 0);
    if (konec) dalsi(true);
    silnice.otocKola(vzdalenost);
    silnice.posun(o.druh == Druh::rovnomerny ? MCscroll1.value() : v);
}

// --- The next run

void Pohyb::dalsi(bool sam) {
    const bool rovnomerny = jizda.druh == Druh::rovnomerny;
    ++(rovnomerny ? pocetRychlosti : pocetZrychleni);
    MCtachometr.nastavVzdalenost(0);
    cas = vzdalenost = 0;
    if (rovnomerny) {
        if (sam) MCscroll1.setValue(dalsiRychlost());
        jizda.rychlost0 = MCscroll1.value();
        ukazRychlost(jizda.rychlost0);
    } else {
        if (sam) jizda.zrychleni = dalsiZrychleni();
        ukazZrychleni();
    }
    if (!sam) znovu = false;  // green starts what has been set
    zacniJizdu();
}

// 5 m/s more at first, then any; none twice while there are new ones.
double Pohyb::dalsiRychlost() {
    constexpr int celkem = 33, poporade = 6;
    int k = pocetRychlosti <= poporade ? (int(std::floor(MCscroll1.value())) + 4) % celkem
                                       : int(celkem * stage::random());
    if (pocetRychlosti <= celkem) k = poleRychlosti.najdiVolnou(k);
    return k + 1;
}

double Pohyb::dalsiZrychleni() {
    constexpr int celkem = 10;
    const int i = int(celkem * stage::random());
    if (pocetZrychleni <= celkem) return obrazovka().zrychleni[poleZrychleni.najdiVolnou(i)];
    const double a = std::floor(100 * stage::random()) / 10;
    return a == 0 ? 10 : a;
}

void Pohyb::zmenZrychleni(double kam) {
    jizda.zrychleni = rounded(kam, 1);
    dalsi(false);
}

// --- Instruments

void Pohyb::ukazCas() {
    const long n = long(rounded(cas * 10));  // tenths
    const long casti[] = {n % 10, n / 10 % 60, n / 600 % 60, n / 36000};
    MChodiny.ukaz(0, int(casti[0]));
    for (int i = 1; i < 4; ++i) {
        MChodiny.ukaz(2 * i - 1, int(casti[i] % 10));
        MChodiny.ukaz(2 * i, int(casti[i] / 10 % 10));
    }
}

void Pohyb::ukazRychlost(double v) {
    MCtachometr.nastavRychlost(v);
    vMs.ukaz(v > 0 ? long(std::floor(rounded(10 * v, 9))) : 0);  // sums end in 0.9999...
    vKmH.ukaz(v > 0 ? long(rounded(36 * v)) : 0);
}

void Pohyb::ukazZrychleni() { MCzrychleni.ukaz(long(rounded(10 * jizda.zrychleni))); }

void Pohyb::vynulovat() {
    MCtachometr.nastavVzdalenost(0);
    cas = vzdalenost = 0;  // the acceleration stays, as its display does
    ukazCas();
    ukazRychlost(0);
}

void Pohyb::zastavit() {
    pocetRychlosti = pocetZrychleni = 0;
    poleRychlosti.vymaz();
    poleZrychleni.vymaz();
    for (int i = 0; i < 3; ++i) {
        grafy[i]->smaz();
        male[i]->smaz();
    }
    kreslit = false;
}

// --- Controls

void Pohyb::tlacitkoKlikG() {
    if (znovu) nastaveni(novaRychlost0());
    kreslit = true;
}

void Pohyb::tlacitkoKlikY() {
    kreslit = false;
    if (znovu) nastaveni(novaRychlost0());
    kresleni();
}

void Pohyb::tlacitkoKlikR() {
    zastavit();
    vynulovat();
    znovu = true;
}

void Pohyb::tlacitkoKlikNext() {
    zastavit();
    vynulovat();
    goTo(obrazovky[(cislo + 1) % 3].stav);
}

void Pohyb::tlacitkoKlik_Zalozka(int vybrana) {
    for (int i = 0; i < 4; ++i) {
        zalozky[i]->visible = i == vybrana;
        tlacitkaZalozek[i]->setEnabled(i != vybrana);
    }
}

void Pohyb::sliderRelease() {
    if (MCscroll1.value() == scrollHodnotaPred) return;
    MCscroll1.setValue(rounded(MCscroll1.value(), 1));
    scrollHodnotaPred = MCscroll1.value();
    if (obrazovka().druh == Druh::zpomaleny) {
        zastavit();
        vynulovat();
        jizda.rychlost0 = MCscroll1.value();
        ukazRychlost(jizda.rychlost0);
        dalsi(false);  // with the same deceleration, so that ways can be compared
    } else {
        cas = vzdalenost = 0;
        MCtachometr.nastavVzdalenost(0);
        ukazCas();
    }
    kreslit = kreslilose;
}

}  // namespace

const stage::Registration here = stage::simulation<Pohyb>("mech_pohyb");

}  // namespace mech_pohyb
