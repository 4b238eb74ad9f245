// Newton's second law: a load draws a cart along a table over one metre. The user loads both with
// blocks, chooses how the table resists, and starts the run; where nothing accelerates the cart, a
// hand pushes it.
#include <array>

#include "common/art.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_newton2/art.h"
#include "sims/mechanics/mech_newton2/clock.h"
#include "sims/mechanics/mech_newton2/forces.h"
#include "sims/mechanics/mech_newton2/graphs.h"
#include "sims/mechanics/mech_newton2/hand.h"
#include "sims/mechanics/mech_newton2/panel.h"
#include "stage/module.h"

namespace mech_newton2 {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr std::size_t maxPocetZ1 = 35, maxPocetZ2 = 25;  // blocks on the cart and on the carrier
constexpr int pocetNaNosici = 9;     // blocks that fit on the carrier before its bottom moves down
constexpr double delkaNosice = 100;  // px from the carrier's hook to its bottom
constexpr double sirkaZavazi = 20, vyskaZavazi = 10, mezeraZavazi = 3;  // px
constexpr int sloupcu = 5;                                              // of blocks on the cart
constexpr double delkaProvazu2 = 30;  // px from the pulley's axle to the carrier, at the start
constexpr double vyskaRuky = 41;      // px of the hand above the table
constexpr double rychlaKola = 0.35;   // m/s: from here on the wheels' spokes blur

enum Stav { vKlidu, vBehu, vCili };  // idle; running or paused; ended at the end stop

class Newton2 : public stage::Module {
public:
    Newton2();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void nastavS0();
    void nastaveni();  // the reset

    // --- The run
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void nakresli();  // one step
    void naraz(double v);
    void postavVozik();
    void otocKola(double v);
    void kolaStoji();
    void nakresliProvaz();

    // --- Blocks
    using Hromada = std::vector<CzavaziNewton*>;
    CzavaziNewton& pridej(Hromada&, const std::string& kam);
    void tlacitkoKlikZavazi1();
    void tlacitkoKlikZavazi2();
    void tlacitkoKlikZrusit1();
    void tlacitkoKlikZrusit2();
    void srovnejNosic();
    void nasloucha(bool);  // blocks answer to the finger

    // --- What the user sets
    void RBchange();
    void poklesNakladu();
    void zmenSmyk();
    void zmenRameno();
    void napisZrychleni();
    void tlacitkoKlikTeorieB();

    Model model;
    Stav STAV = vKlidu;
    bool kreslit = false;
    int pokles = 0;           // px that cart and pulley sit below their start height
    bool byloVidetB = false;  // the second formulas were shown when the run started

    // From bottom to top.
    stage::Film& schema = add<stage::Film>("schema", 2, art::schema, false);
    Item& schemaZrychleni = schema.add("schemaZrychleni");
    Ruka& MCruka = add<Ruka>("MCruka", Ruka::paze);
    Item& MCnosnik = add("MCnosnik");  // the table
    Item& MCvnitrek = MCnosnik.add("MCvnitrek");
    Item& MCnosnik2 = add("MCnosnik2");  // the table with sand on it
    Item& MCpisek = MCnosnik2.add("MCpisek");
    Item& MCbarvaPisku = MCnosnik2.add("MCbarvaPisku");
    Item &MCcep = add("MCcep"), &MCkladka = add("MCkladka");
    Item& MCprovaz = add("MCprovaz");
    Item &MCnosic = add("MCnosic"), &MCspodek = MCnosic.add("MCspodek");
    stage::Film& MCvozik = add<stage::Film>("MCvozik", 2, stage::Film::Draw{}, false);
    std::array<stage::Film*, 5> MCkolo;
    Item& MCbod = MCvozik.add("MCbod");
    Item& MCzavazi = add("MCzavazi");
    stage::Film& MCzarazka1 = add<stage::Film>("MCzarazka1", 2, art::zarazka, false);
    stage::Film& MCzarazka2 = add<stage::Film>("MCzarazka2", 2, art::zarazka, false);
    Ruka& MCruka2 = add<Ruka>("MCruka2", Ruka::prsty);
    Item& okrajJamy = add("okrajJamy");
    Sily sily{*this};
    Item& MCstop = add("MCstop");
    stage::Film& MCvzorecB;
    Item& karty = add("karty");
    Hodiny& MChodiny = add<Hodiny>("MChodiny");
    kit::RunButtons beh{*this, {26, 604}, 64};
    Panel& panel = add<Panel>("MCgraf1");
    Grafy grafy{*this, panel, model};

    Hromada poleZavazi1, poleZavazi2;
    kit::LanguageRoute jazyk{*this, {"frictionless", "dry_friction", "rolling_resistance"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] { kreslit ? nakresli() : grafy.kurzor(); }};
};

constexpr const char* vzorceB[3][3] = {
    {"m_1 a = F", "m_2 a = F_G - F", "F = {m_1 m_2}/{m_1 + m_2} g"},
    {"m_1 a = F - F_t", "m_2 a = F_G - F", "F = {m_1 m_2}/{m_1 + m_2} g (1 + f)"},
    {"m_1 a = F - F_t", "m_2 a = F_G - F", "F = {m_1 m_2}/{m_1 + m_2} g (1 + {xi}/{R})"}};

Newton2::Newton2()
    : Module({art::sirka, art::vyska, fps}, 2),
      MCvzorecB(addVzorec(*this, "MCvzorecB", {art::tabule.x, art::tabule.y}, art::tabule.width,
                          art::tabule.height, vzorceB)) {
    art::mistnost(backdrop);
    art::laborator(art);
    schema.setScale(art::schemaMeritko);
    schema.moveTo(art::schemaMisto);
    art::schemaZrychleni(schemaZrychleni.art);
    art::deska(MCnosnik.art);
    art::drsnost(MCvnitrek.art);
    art::deska(MCnosnik2.art);
    art::pisek(MCpisek.art, false);
    art::pisek(MCbarvaPisku.art, true);
    for (Item* stul : {&MCnosnik, &MCnosnik2}) stul->y = art::stul;
    art::cep(MCcep.art);
    kit::pulley(MCkladka.art, 0, 0, art::polomerKladky);
    art::spodek(MCspodek.art);
    art::vozik(MCvozik.art);
    for (int i = 0; i < 5; ++i) {
        MCkolo[i] =
            &MCvozik.add<stage::Film>("MCkolo" + std::to_string(i + 1), 2, art::kolo, false);
        MCkolo[i]->x = -13 - 23.5 * i;
    }
    Item& piskuKol = MCvozik.add("piskuKol");
    art::piskuKol(piskuKol.art);
    MCvozik.hold(piskuKol, 2, 2);
    MCbod.y = art::plosina;
    MCzarazka1.moveTo(art::start, art::stul);
    MCzarazka2.moveTo(art::konec, art::stul);
    art::okrajJamy(okrajJamy.art);
    art::stopka(MCstop.art);
    MCstop.moveTo(370, 52);
    MCruka.x = MCruka2.x = art::start - 122;  // on the end wall

    kit::card(karty.art, {14, 596, 546, 78});
    kit::card(karty.art, {648, 66, 406, 604});
    panel.moveTo(648, 66);
    MChodiny.setScale(0.75);
    MChodiny.moveTo(172, 498);  // on the shelf
    kit::addTheoryButton(*this, "bTeorieB", 494, 609, 54).onTap = [this](auto&) {
        tlacitkoKlikTeorieB();
    };

    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Newton2::nastavS0() {
    akceKresleni.start();
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    const char* klice[] = {"frictionless", "dry_friction", "rolling_resistance"};
    for (int i = 0; i < 3; ++i) panel.RB[i]->setLabel(jazyk[klice[i]] + "  ");
    panel.RB[0]->setOn(true);
    panel.RBG.onChange = [this](auto&) { RBchange(); };
    panel.MCciselnikG.onChange = [this](double) { napisZrychleni(); };
    panel.onF = [this] {
        napisZrychleni();
        zmenSmyk();
    };
    panel.onRameno = [this] {
        napisZrychleni();
        zmenRameno();
    };
    panel.MCzavazi1.onTap = [this](auto&) { tlacitkoKlikZavazi1(); };
    panel.MCzavazi2.onTap = [this](auto&) { tlacitkoKlikZavazi2(); };

    MCvzorecB.visible = false;
    RBchange();
    nastaveni();
}

void Newton2::nastaveni() {
    model.cas = model.draha = 0;
    MChodiny.napisCas(model.cas);
    postavVozik();
    kolaStoji();
    MCkladka.rotation = 0;
    MCnosic.moveTo(art::kladka.x + art::polomerKladky, MCkladka.y + delkaProvazu2);
    nakresliProvaz();
    srovnejNosic();
    MCzarazka1.visible = true;
    nasloucha(true);
    panel.zamkni(false);
    zmenSmyk();
    sily.ukaz(true, model.odpor != Odpor::zadny);
    napisZrychleni();
    grafy.smaz();
}

// --- The run

void Newton2::tlacitkoKlikG() {
    if (STAV == vCili || !model.muzeJet()) return;
    if (STAV == vKlidu) {
        if (model.ZRYCHLENI == 0) {
            MCruka.goPlay(2);
            MCruka2.goPlay(2);
        }
        byloVidetB = MCvzorecB.visible;
        MCvzorecB.visible = false;
    }
    STAV = vBehu;
    kreslit = true;
    MCzarazka1.visible = false;
    nasloucha(false);
    panel.zamkni(true);
    sily.ukaz(false, false);
}

void Newton2::tlacitkoKlikY() {
    if (STAV == vKlidu) tlacitkoKlikG();
    if (STAV != vBehu) return;
    kreslit = false;
    nakresli();
    kolaStoji();
}

void Newton2::tlacitkoKlikR() {
    if (STAV != vKlidu) MCvzorecB.visible = byloVidetB;
    STAV = vKlidu;
    kreslit = false;
    if (model.muzeJet()) nastaveni();
}

void Newton2::nakresli() {
    if (model.cas == 0) grafy.kresliGraf();
    model.krok();
    const double v = model.hodnota(Velicina::rychlost, model.cas);
    const bool dojel = art::start + model.draha >= MCzarazka2.x - 1;
    if (dojel) model.draha = MCzarazka2.x - MCzarazka1.x;
    postavVozik();
    if (dojel)
        naraz(v);
    else
        otocKola(v);
    MChodiny.napisCas(model.cas);
    MCnosic.y = MCkladka.y + delkaProvazu2 + model.draha;
    nakresliProvaz();
    srovnejNosic();
    grafy.kresliGraf();
}

// The blocks slide on against the cart's front wall; those that lie above it slide farther.
void Newton2::naraz(double v) {
    constexpr int radkuZaStenou = 3;
    for (std::size_t i = 0; i < poleZavazi1.size(); ++i) {
        CzavaziNewton& zavazi = *poleZavazi1[i];
        zavazi.x += mezeraZavazi * (i % sloupcu + 1);
        if (zavazi.y0 >= radkuZaStenou)
            zavazi.x += std::min(1.6 * v, 7.0) * (2 - std::cos(stage::pi * zavazi.y0 / 12));
    }
    kolaStoji();
    model.cas = model.casCelkem;
    kreslit = false;
    STAV = vCili;
}

void Newton2::postavVozik() {
    MCvozik.x = art::start + model.draha;
    for (CzavaziNewton* zavazi : poleZavazi1) zavazi->x = zavazi->x0 + model.draha;
}

void Newton2::otocKola(double v) {
    MCkladka.rotation = stage::degrees(model.draha / art::polomerKladky);
    if (model.odpor == Odpor::smykovy) return;  // the cart slides
    for (stage::Film* kolo : MCkolo) {
        if (v < rychlaKola)
            kolo->rotation = stage::degrees(model.draha / art::polomerKola);
        else
            kolo->goTo(2);
    }
}

void Newton2::kolaStoji() {
    for (stage::Film* kolo : MCkolo) kolo->goTo(1);
}

void Newton2::nakresliProvaz() {
    const Point osa = MCkladka.place();
    const double r = art::polomerKladky;
    MCprovaz.pen.clear();
    MCprovaz.pen.line(1)
        .moveTo(MCvozik.x, osa.y - r)
        .lineTo(osa.x, osa.y - r)
        .arc(osa.x, osa.y, r, -90, 0)
        .lineTo(osa.x + r, MCnosic.y + 2);
}

// --- Blocks

CzavaziNewton& Newton2::pridej(Hromada& pole, const std::string& kam) {
    CzavaziNewton& zavazi = MCzavazi.add<CzavaziNewton>(kam + std::to_string(pole.size() + 1));
    pole.push_back(&zavazi);
    return zavazi;
}

void Newton2::tlacitkoKlikZavazi1() {
    const int n = int(poleZavazi1.size());
    CzavaziNewton& zavazi = pridej(poleZavazi1, "vozik");
    zavazi.x0 = MCvozik.x + MCbod.x - n % sloupcu * (sirkaZavazi + mezeraZavazi) - sirkaZavazi / 2 -
                mezeraZavazi;
    zavazi.y0 = n / sloupcu;
    zavazi.moveTo(zavazi.x0, MCvozik.y + MCbod.y - zavazi.y0 * vyskaZavazi);
    nasloucha(true);
    napisZrychleni();
}

void Newton2::tlacitkoKlikZavazi2() {
    pridej(poleZavazi2, "nosic");
    srovnejNosic();
    nasloucha(true);
    napisZrychleni();
}

void Newton2::tlacitkoKlikZrusit1() {
    poleZavazi1.back()->leave();
    poleZavazi1.pop_back();
    nasloucha(true);
    napisZrychleni();
}

void Newton2::tlacitkoKlikZrusit2() {
    poleZavazi2.back()->leave();
    poleZavazi2.pop_back();
    srovnejNosic();
    nasloucha(true);
    napisZrychleni();
}

// The carrier's rod is as long as its load is high; blocks are stacked up from its bottom.
void Newton2::srovnejNosic() {
    const int pocet = int(poleZavazi2.size());
    MCspodek.y = delkaNosice + vyskaZavazi * std::max(pocet - pocetNaNosici, 0);
    MCnosic.pen.clear();
    MCnosic.pen.line(3, kit::tone(palette::steel).edge).moveTo(0, 4).lineTo(0, MCspodek.y).noLine();
    for (int i = 0; i < pocet; ++i)
        poleZavazi2[i]->moveTo(MCnosic.x, MCnosic.y + MCspodek.y - vyskaZavazi * i);
}

void Newton2::nasloucha(bool ano) {
    const struct {
        CzavaziNewton& tlacitko;
        Hromada& pole;
        std::size_t nejvice;
        void (Newton2::*zrusit)();
    } hromady[] = {{panel.MCzavazi1, poleZavazi1, maxPocetZ1, &Newton2::tlacitkoKlikZrusit1},
                   {panel.MCzavazi2, poleZavazi2, maxPocetZ2, &Newton2::tlacitkoKlikZrusit2}};
    for (const auto& [tlacitko, pole, nejvice, zrusit] : hromady) {
        tlacitko.enabled = tlacitko.handCursor = ano && pole.size() < nejvice;
        tlacitko.goTo(tlacitko.enabled ? 1 : 2);
        for (CzavaziNewton* zavazi : pole) {
            zavazi->handCursor = ano;
            if (ano)
                zavazi->onTap = [this, zrusit = zrusit](auto&) { (this->*zrusit)(); };
            else
                zavazi->onTap = nullptr;
        }
    }
}

// --- What the user sets

void Newton2::RBchange() {
    model.odpor = Odpor(panel.RBG.index());
    const bool smykovy = model.odpor == Odpor::smykovy, valivy = model.odpor == Odpor::valivy;
    panel.vyber(model.odpor);
    MCvzorecB.goTo(int(model.odpor) + 1);
    schema.goTo(model.odpor == Odpor::zadny ? 1 : 2);
    MCnosnik.visible = !valivy;
    MCnosnik2.visible = valivy;
    MCzarazka1.goTo(smykovy ? 2 : 1);
    MCzarazka2.goTo(smykovy ? 2 : 1);
    MCvozik.goTo(valivy ? 2 : 1);
    // Drawn in: the cart slides on its body.
    for (stage::Film* kolo : MCkolo) kolo->y = art::osaKol - (smykovy ? 8 : 0);
    sily.ukaz(true, model.odpor != Odpor::zadny);
    pokles = smykovy ? 4 : 0;
    valivy ? zmenRameno() : poklesNakladu();
    napisZrychleni();
}

// Cart and pulley at their height, with the string and the blocks.
void Newton2::poklesNakladu() {
    MCvozik.y = art::stul + pokles;
    MCcep.moveTo(art::kladka.x, art::kladka.y + pokles);
    MCkladka.moveTo(MCcep.place());
    nakresliProvaz();
    for (CzavaziNewton* zavazi : poleZavazi1)
        zavazi->y = MCvozik.y + MCbod.y - zavazi->y0 * vyskaZavazi;
}

void Newton2::zmenSmyk() { MCvnitrek.alpha = 0.4 * panel.treni.value() + 0.1; }

void Newton2::zmenRameno() {
    const double rameno = panel.rameno.value();
    pokles = int(std::floor(260 * rameno));
    MCbarvaPisku.alpha = 50 * rameno;
    poklesNakladu();
}

void Newton2::napisZrychleni() {
    model.pocetZ1 = int(poleZavazi1.size());
    model.pocetZ2 = int(poleZavazi2.size());
    model.g = panel.MCciselnikG.value();
    model.f = panel.treni.value();
    model.rameno = panel.rameno.value();
    model.napisZrychleni();
    panel.vypis(model);

    for (Ruka* ruka : {&MCruka, &MCruka2}) {
        ruka->visible = model.ZRYCHLENI == 0;
        ruka->y = MCvozik.y - vyskaRuky;
        if (ruka->visible) ruka->goTo(1);
    }
    MCstop.visible = !model.muzeJet();
    schemaZrychleni.visible = model.ZRYCHLENI > 0;
    sily.zmenSily(model, {MCvozik.x, MCnosic.y, MCnosic.y + MCspodek.y, MCkladka.y, MCnosnik.y});
    grafy.obnov();
}

void Newton2::tlacitkoKlikTeorieB() {
    MCvzorecB.visible = !MCvzorecB.visible;
    if (MCvzorecB.visible) panel.ukazVzorec();
}

}  // namespace

const stage::Registration here = stage::simulation<Newton2>("mech_newton2");

}  // namespace mech_newton2
