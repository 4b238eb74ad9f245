// Where the planets stand on a date, by the three systems of the world: Copernicus's round the Sun,
// Ptolemy's and Brahe's round the Earth. The same sky, explained three times.
#include <array>
#include <memory>
#include <string>

#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/date_steppers.h"
#include "sims/gravitation/gp_soustavy/views.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_soustavy {
namespace {

using stage::CheckBox;
using stage::Item;
using stage::Point;
namespace planet = kit::planet;

constexpr stage::SceneSize scena{.width = 840, .height = 525};

const Obrazovka obrazovky[] = {
    {.stav = 3,
     .kopernik = "MCkopernik",
     .ptolemaios = "MCptolemaios",
     .tela = {{1, "Mercury", 1, planet::mercury, 4.5, {0.387098, 0.205630, 77.456}},
              {2, "Venus", 2, planet::venus, 6.5, {0.723330, 0.006773, 131.533}},
              {3, "Earth", 3, planet::earth, 7, {1, 0.016710, 102.947}, true},
              {4, "Mars", 4, planet::mars, 5.5, {1.523688, 0.093405, 336.041}}},
     .zvetsit = 70,
     .meritkoElips = 0.198 * 7 / 8,
     .lupa = 1.3,
     .drahaSlunce = {0, 2},
     .slunce = 12,
     .mesic = true,
     .minulost = 2.2},
    {.stav = 4,
     .kopernik = "MCkopernik2",
     .ptolemaios = "MCptolemaios2",
     .tela = {{1, "Jupiter", 1, planet::jupiter, 11, {5.202603, 0.048498, 14.331}},
              {2, "Saturn", 2, planet::saturn, 8.5, {9.554909, 0.055548, 93.057}, false, true},
              {3, "Uranus", 3, planet::uranus, 9.5, {19.218446, 0.046381, 173.005}},
              {4, "Neptune", 4, planet::neptune, 9.5, {30.110387, 0.009456, 48.120}},
              {5, "Earth", 9, planet::earth, 2, {1, 0.016710, 102.947}, true}},
     .zvetsit = 5,
     .meritkoElips = 0.395,
     .lupa = 0.93,
     .drahaSlunce = {0, 0},
     .slunce = 3,
     .mesic = false,
     .minulost = 12}};

// The boxes of the bodies on either screen: their names, the places they take among those of the
// first screen, and the colours of their lines.
struct PopisBoxu {
    int cislo;
    const char* klic;
    int sloupec, radek;  // whose x and whose y
    stage::Colour barva;
};
constexpr PopisBoxu boxyTeles[2][6] = {{{0, "sun", 0, 0, planet::sun},
                                        {1, "mercury", 1, 1, planet::mercury},
                                        {2, "venus", 2, 2, planet::venus},
                                        {3, "earth", 3, 3, planet::earth},
                                        {4, "mars", 4, 4, planet::mars},
                                        {9, "moon", 5, 5, planet::moon}},
                                       {{0, "sun", 0, 0, planet::sun},
                                        {1, "jupiter", 2, 2, planet::jupiter},
                                        {2, "saturn", 3, 3, planet::saturn},
                                        {3, "uranus", 0, 5, planet::uranus},
                                        {4, "neptune", 4, 4, planet::neptune},
                                        {9, "earth", 1, 1, planet::earth}}};
constexpr int poradiBoxu[] = {0, 1, 2, 3, 4, 9};
constexpr int rada[] = {0, 1, 2, 3, 5, 4};  // their rows: the Moon below the Earth

constexpr double zpomalit[] = {0.5, 0.05};  // on the inner and on the outer screen

class Soustavy : public stage::Module {
public:
    Soustavy();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    using StavyBoxu = std::array<bool, 9>;  // CBP, CBB, CBK, CB0 to CB4, CB9

    void postavBoxy();
    void nastavS1();
    void vstup();  // the screen of the scene's state opens
    void popisSoustavy();
    void popisBoxy();
    std::array<CheckBox*, 9> boxy() const;

    void nastaveni(bool beh);
    void krok();
    void udelejPlanety();
    void napisCas();
    void zmenRychlost();
    void stepperChanged();
    void tlacitkoKlikDnes();
    void tlacitkoKlikNext();

    std::size_t kde() const { return frame() == 4 ? 1 : 0; }
    Pohledy& pohledy() { return *obe[kde()]; }

    kit::celestialSphere cs{0, 0};
    double casRazitko = 0;  // s since 1970, universal time
    int okolik = 0;         // s that a step takes it on
    bool kreslit = false;
    std::array<StavyBoxu, 2> planety;  // of the screen that is not shown
    std::array<Point, 6> CBbod;

    Volby volby{};
    std::array<Item*, 10> znacky{};  // the colours beside the bodies' boxes
    std::array<std::unique_ptr<Pohledy>, 2> obe;
    kit::DateSteppers datum{*this, {14, 398, 812, 45}, [this] { stepperChanged(); }};
    kit::RunButtons tlacitka{*this, {14, 455}, 58};
    stage::Slider& MCscroll = kit::addSpeedSlider(*this, {238, 455, 480, 58}, 30);
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 738, 455, 88, 58);
    kit::LanguageRoute jazyk;
    stage::EveryFrame kresleni{*this, [this] {
                                   if (kreslit) krok();
                               }};
};

std::vector<std::string> klice() {
    std::vector<std::string> vse{"mercury",    "venus",  "earth",   "mars", "jupiter",
                                 "saturn",     "uranus", "neptune", "sun",  "moon",
                                 "copernicus", "brahe",  "ptolemy"};
    vse.insert(vse.end(), kit::weekdayKeys.begin(), kit::weekdayKeys.end());
    return vse;
}

Soustavy::Soustavy() : Module(scena, 4), jazyk(*this, klice(), "s1") {
    kit::space(*this);
    postavBoxy();
    for (std::size_t i = 0; i < obe.size(); ++i)
        obe[i] = std::make_unique<Pohledy>(*this, obrazovky[i], cs, volby);
    for (CheckBox* box : {volby.CBP, volby.CBB}) {  // Mars may pass below them
        raise(*box);
        kit::softGround(*box, 0x274468);
    }

    label(2, "s1");
    label(3, "vnitrni");
    label(4, "vnejsi");
    rule(2, [this] {
        nastavS1();
        play();
    });
    for (const int stav : {3, 4}) {
        rule(stav, [this] {
            vstup();
            stop();
        });
    }
}

// --- The check boxes

// A system's box stands above the view that shows it, a body's in a column, where all of them may
// change places.
void Soustavy::postavBoxy() {
    volby.CBK = &add<CheckBox>("CBK");
    volby.CBP = &add<CheckBox>("CBP");
    volby.CBB = &add<CheckBox>("CBB");

    constexpr double x = 714, prvniRadek = 92, vyskaRadku = 46;  // px: clear of Mars
    for (std::size_t i = 0; i < std::size(poradiBoxu); ++i) {
        const int cislo = poradiBoxu[i];
        const std::string jmeno = "CB" + std::to_string(cislo);
        volby.CB[cislo] = &add<CheckBox>(jmeno);
        volby.CB[cislo]->moveTo(x, prvniRadek + vyskaRadku * rada[i]);
        znacky[cislo] = &add("barva" + jmeno);
    }
}

std::array<CheckBox*, 9> Soustavy::boxy() const {
    const auto& CB = volby.CB;
    return {volby.CBP, volby.CBB, volby.CBK, CB[0], CB[1], CB[2], CB[3], CB[4], CB[9]};
}

void Soustavy::popisSoustavy() {
    volby.CBK->setLabel(jazyk["copernicus"]);
    volby.CBB->setLabel(jazyk["brahe"]);
    volby.CBP->setLabel(jazyk["ptolemy"]);
    constexpr double y = 8, mezera = 110;  // px: Mars passes between them
    const auto vedleSebe = [](double stred, std::initializer_list<CheckBox*> boxy) {
        double sirka = -mezera;
        for (const CheckBox* box : boxy) sirka += box->width() + mezera;
        double x = stred - sirka / 2;
        for (CheckBox* box : boxy) {
            box->moveTo(x, y);
            x += box->width() + mezera;
        }
    };
    vedleSebe(stredKopernik.x, {volby.CBK});
    vedleSebe(stredPtolemaios.x, {volby.CBP, volby.CBB});
}

void Soustavy::popisBoxy() {
    for (const PopisBoxu& p : boxyTeles[kde()]) {
        CheckBox& box = *volby.CB[p.cislo];
        box.moveTo(CBbod[p.sloupec].x, CBbod[p.radek].y);
        box.setLabel(jazyk[p.klic] + "  ");
        Item& znacka = *znacky[p.cislo];
        znacka.moveTo(box.place() + Point{-22, 13});
        znacka.pen.clear();
        znacka.pen.line(3, p.barva).moveTo(-12, 0);
        znacka.pen.lineTo(12, 0).noLine().fill(p.barva).circle(0, 0, 6).endFill();
    }
}

// --- Set-up and screens

void Soustavy::nastavS1() {
    datum.nastavJazyk(jazyk);
    casRazitko = double(cs.time);
    planety.fill({true, false, true, true, true, true, true, true, true});
    for (std::size_t i = 0; i < CBbod.size(); ++i) CBbod[i] = volby.CB[poradiBoxu[i]]->place();
    for (CheckBox* box : boxy()) box->setFormat({.size = 16, .colour = stage::palette::rule});
    popisSoustavy();

    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        kreslit = true;
        udelejPlanety();
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        krok();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) { kreslit = false; };
    datum.buttonDnes.onTap = [this](auto&) { tlacitkoKlikDnes(); };
    MCnext.onTap = [this](auto&) { tlacitkoKlikNext(); };
    MCscroll.onChange = [this](double) { zmenRychlost(); };

    const auto zmena = [this] {
        pohledy().zmena();
        pohledy().zmenaKopernik();
    };
    volby.CBK->onChange = [this](bool) { pohledy().zmenaKopernik(); };
    volby.CBP->onChange = volby.CBB->onChange = [zmena](bool) { zmena(); };
    for (const int cislo : poradiBoxu) {
        volby.CB[cislo]->onChange = [this, zmena, cislo](bool) {
            pohledy().klikPlaneta(cislo);
            zmena();
        };
    }
}

void Soustavy::vstup() {
    const auto vsechny = boxy();
    for (std::size_t i = 0; i < vsechny.size(); ++i) vsechny[i]->setOn(planety[kde()][i]);
    zmenRychlost();
    popisBoxy();
    nastaveni(true);
    pohledy().nakresliMinulost();
    napisCas();  // of the sky that is seen first
    pohledy().zmena();
    pohledy().zmenaKopernik();
    kresleni.start();
}

void Soustavy::tlacitkoKlikNext() {
    const auto vsechny = boxy();
    for (std::size_t i = 0; i < vsechny.size(); ++i) planety[kde()][i] = vsechny[i]->isOn();
    goTo(frame() == 3 ? "vnejsi" : "vnitrni");
}

// --- The clock

void Soustavy::zmenRychlost() {
    okolik = stage::cut(stage::rounded(86400 * MCscroll.value() / 100) / zpomalit[kde()]);
}

void Soustavy::nastaveni(bool beh) {
    cs.setTime(std::int64_t(casRazitko), false);
    pohledy().nastaveni();
    kreslit = beh;
}

void Soustavy::krok() {
    casRazitko += okolik;
    cs.setTime(std::int64_t(casRazitko), false);
    udelejPlanety();
}

void Soustavy::udelejPlanety() {
    pohledy().udelejPlanety();
    napisCas();
}

// In its last year the clock begins anew with the first.
void Soustavy::napisCas() {
    const int rok = kit::yearOf(casRazitko);
    if (rok >= datum.posledniRok || rok < datum.prvniRok) {
        casRazitko = datum.zacatek();
        nastaveni(rok >= datum.posledniRok || kreslit);
    }
    datum.napisCas(casRazitko);
}

void Soustavy::stepperChanged() {
    casRazitko = datum.cas();
    nastaveni(kreslit);
    napisCas();
}

void Soustavy::tlacitkoKlikDnes() {
    casRazitko = kit::presentTime();
    napisCas();
    stepperChanged();
    kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Soustavy>("gp_soustavy");

}  // namespace gp_soustavy
