// A Wimshurst machine: the crank turns two glass discs against each other, these charge each other
// by influence, and a spark jumps as soon as the jars hold enough charge for the gap.
#include "common/art.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/controls.h"
#include "stage/module.h"

namespace ele_wimshurst {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 1280, .height = 800};
constexpr kit::Sizes velikosti{scena};

// px: the handle that turns the view, and the controls in a column at the right, beside the machine
constexpr Point wimshurstStart{100, 700};
constexpr double dosah = 50;  // that the handle goes, to every side
constexpr double sloupec = 926, sirkaSloupce = 330;
constexpr double radaBehu = 696, radaMezery = 592, vyskaMezery = 82, radaVysvetleni = 532;
constexpr double dalsiX = 1220;  // the middle of the button for the next stage

constexpr double krokVysvetleni = krok / krokovani;  // degrees of the crank in a frame

class Wimshurst : public stage::Module {
public:
    Wimshurst();

private:
    void postavOvladani();

    // --- Running
    void kresleni();     // a step
    void zmenaRotace();  // after the crank has turned
    void zmenaStage();   // of the explanation, when its time has come
    void nabijej();      // the sectors, and what shows their charge
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void sliderChangedVyboj();

    // --- The view
    void zmena();     // it has turned
    void nakresli();  // all that is seen

    // --- The explanation
    void zmenaVysvetleni();
    void znovuVYSVETLENI();  // back to its first charged sector
    void dalsiVYSVETLENI(int stage);
    void tlacitkoKlikHelp();
    void tlacitkoKlikAkce();
    void tlacitkoKlikNext() { dalsiVYSVETLENI(2); }

    bool kreslit = false;  // it runs
    Model model;
    Pohled pohled;
    Stroj stroj{*this, model, pohled};

    Item& MCukazovatko = add("MCukazovatko");
    Item& kartaMezery = add("kartaMezery");
    stage::Slider& MCscrollVyboj = add<stage::Slider>("MCscrollVyboj", sirkaSloupce - 162);
    stage::Button& tlacitkoHelp = kit::addTourButton(
        *this, "tlacitkoHelp", sloupec, radaVysvetleni - velikosti.button / 2, velikosti.button);
    stage::Button& tlacitkoAkce =
        kit::addRoundButton(*this, "tlacitkoAkce", palette::accent, kit::closeSign, sloupec,
                            radaVysvetleni - velikosti.button / 2, velikosti.button);
    Item& tlacitkoNext = add("tlacitkoNext");
    stage::Button& bLOGO = kit::addLogoButton(*this, 1052, radaVysvetleni - 30, 60, true);
    kit::RunButtons beh{*this, {sloupec, radaBehu}};
    kit::ViewHandle otaceni{MCukazovatko,
                            pohled.otoceniX,
                            pohled.otoceniZ,
                            {.home = wimshurstStart,
                             .reach = {dosah, dosah},
                             .z = {-89, -1},
                             .x = {-89, -1},
                             .toLimits = true},
                            [this] { zmena(); }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Wimshurst::Wimshurst() : Module(scena) {
    Stroj::osvetliPodlahu(backdrop);
    akceKresleni.start();
    postavOvladani();
    stroj.nastaveni();
    zmenaVysvetleni();
    zmenaRotace();
}

// --- Running

void Wimshurst::kresleni() {
    if (model.VYSVETLENI > 0) {
        model.pootoc(model.prirustekVysvetleni);
    } else {
        model.zrychli();
        model.pootoc(model.prirustekKreslit);
        if (model.jiskri(stroj.mezera)) stroj.vyboj(true);
    }
    zmenaRotace();
}

void Wimshurst::zmenaRotace() {
    model.dopocitejOtoceni();
    if (model.VYSVETLENI > 0) zmenaStage();
    stroj.otocKresby();
    if (model.VYSVETLENI > 0) nabijej();
    stroj.rozmazSlidy(kreslit ? model.prirustekKreslit : 0);
    stroj.posunRemene = !kreslit ? 5 : stroj.posunRemene == 5.5 ? 4.5 : 5.5;
    stroj.nakresliRumpal();
    stroj.nakresliKliku();
    stroj.nakreslimeDratky(true);
    stroj.nakresliRemen();
    stroj.tocNytky();
}

// The stages follow one another by themselves. The button that leads on from the first one trembles
// when it appears.
void Wimshurst::zmenaStage() {
    if (model.VYSVETLENI == 1 && model.ROTACE > 25 && model.ROTACE < 100) {
        tlacitkoNext.visible = true;
        tlacitkoNext.x = tlacitkoNext.x == dalsiX ? dalsiX + 1 : dalsiX;
    } else if (model.VYSVETLENI == 1 && model.ROTACE > 883) {
        dalsiVYSVETLENI(2);
    } else if (model.VYSVETLENI == 2 && model.ROTACE > 930) {
        dalsiVYSVETLENI(3);
    }
}

void Wimshurst::nabijej() {
    const Model::Zmena zmena = model.nabijej();
    if (zmena.jimani) {  // the jars first: they may strike a spark and be empty
        stroj.nakresliLeyden();
        stroj.nakresliElektrody();
        stroj.nakresliFixSterace();
        if (model.VYSVETLENI == 3) {
            stroj.nakresliDrzaky();
            stroj.nakresliJiskriste();
        }
    }
    if (zmena.tyce) {
        for (const bool predni : {true, false}) stroj.neutralizujSterace(predni);
    }
    stroj.ukazSlidy();
}

void Wimshurst::tlacitkoKlikG() {
    if (model.VYSVETLENI > 0) model.prirustekVysvetleni = krokVysvetleni;
    kreslit = true;
}

void Wimshurst::tlacitkoKlikY() {
    kreslit = false;
    if (model.VYSVETLENI == 0) return kresleni();
    model.pootoc(krokVysvetleni);
    zmenaRotace();
}

void Wimshurst::tlacitkoKlikR() {
    model.VYBOJ = 0;
    if (model.VYSVETLENI == 0) {
        model.prirustekKreslit = Model::pomalu;
        kreslit = false;
        stroj.rozmazSlidy(0);
        return;
    }
    if (model.VYSVETLENI == 1) {
        znovuVYSVETLENI();
    } else {  // the second stage again
        model.VYSVETLENI = 2;
        zmenaVysvetleni();
        znovuVYSVETLENI();
        dalsiVYSVETLENI(2);
    }
    zmena();
    zmenaRotace();
}

void Wimshurst::sliderChangedVyboj() {
    stroj.mezera = MCscrollVyboj.value();
    stroj.nakresliJiskriste();
    stroj.vyboj(false);
}

// --- The view

void Wimshurst::zmena() {
    pohled.prepocitej();
    nakresli();
}

void Wimshurst::nakresli() {
    stroj.nakresliDesku();
    stroj.nakresliKonzoliFront();
    stroj.nakresliKonzoliBack();
    stroj.nakresliKotouce();
    stroj.nakresliSterace();
    stroj.nakresliOsuNahore();
    stroj.nakresliOsu();
    stroj.nakresliKladku();
    stroj.nakresliPozadi();
    if (model.VYSVETLENI == 0) stroj.nakresliPricku();
    if (model.VYSVETLENI != 1) {
        stroj.nakresliLeyden();
        stroj.nakresliElektrody();
        stroj.nakresliFixSterace();
    }
    if (model.VYSVETLENI == 0 || model.VYSVETLENI == 3) {
        stroj.nakresliDrzaky();
        stroj.nakresliJiskriste();
    }
    if (model.VYSVETLENI == 0) stroj.vyboj(false);
    stroj.nakresliRemen();
    stroj.nakresliRumpal();
    stroj.nakresliKliku();
    stroj.tocNytky();
    stroj.nakreslimeDratky(kreslit);
}

// --- The explanation

void Wimshurst::zmenaVysvetleni() {
    const int stage = model.VYSVETLENI;
    tlacitkoHelp.visible = stage == 0;
    tlacitkoAkce.visible = stage > 0;
    kartaMezery.visible = MCscrollVyboj.visible = stage == 0 || stage == 3;
    stroj.zmenaVysvetleni();
    zmena();
}

void Wimshurst::znovuVYSVETLENI() {
    model.zacatek();
    kreslit = false;
    tlacitkoNext.visible = false;
    stroj.ocislujSlidy();
    stroj.ukazSlidy();
}

void Wimshurst::dalsiVYSVETLENI(int stage) {
    model.pripraveno(stage);
    tlacitkoNext.visible = false;
    zmenaVysvetleni();
    zmenaRotace();
}

void Wimshurst::tlacitkoKlikHelp() {
    model.VYSVETLENI = 1;
    zmenaVysvetleni();
    znovuVYSVETLENI();
    zmenaRotace();
}

void Wimshurst::tlacitkoKlikAkce() {
    // Nothing of the charge is left on what was coloured by it.
    model.NABOJ = 0;
    model.predniTyc = model.zadniTyc = {};
    stroj.nakresliLeyden();
    stroj.nakresliElektrody();
    stroj.nakresliFixSterace();
    stroj.nakresliDrzaky();
    stroj.nakresliJiskriste();

    model.SMER_VYBOJE = !model.SMER_VYBOJE;
    model.VYBOJ = 0;
    model.VYSVETLENI = 0;
    model.prirustekKreslit = Model::pomalu;
    kreslit = false;
    tlacitkoNext.visible = false;
    zmenaVysvetleni();
    zmenaRotace();
}

// --- Controls

void Wimshurst::postavOvladani() {
    kit::drawViewSign(MCukazovatko.art, 46);

    kit::card(kartaMezery.art, {sloupec - 8, radaMezery, sirkaSloupce + 16, vyskaMezery},
              velikosti.corner);
    // The balls of the gap, near each other and far apart.
    const double y = radaMezery + vyskaMezery / 2;
    for (const auto& [x, mezera] :
         {std::pair{sloupec + 22, 3.0}, {sloupec + sirkaSloupce - 26, 16.0}}) {
        for (const double s : {-1.0, 1.0})
            kit::ball(kartaMezery.art, x + s * (9 + mezera / 2), y, 9, palette::steel);
    }
    MCscrollVyboj.moveTo(sloupec + 74, y - 3);
    MCscrollVyboj.setRange(Stroj::minMezera, Stroj::maxMezera, stroj.mezera);
    MCscrollVyboj.setThumb(58);
    MCscrollVyboj.onChange = [this](double) { sliderChangedVyboj(); };

    tlacitkoNext.moveTo(dalsiX, radaVysvetleni);
    tlacitkoNext.visible = false;
    tlacitkoNext.handCursor = true;
    kit::addArrowButton(tlacitkoNext, "tlacitko", true, -36, -34, 72, 68);

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoHelp.onTap = [this](auto&) { tlacitkoKlikHelp(); };
    tlacitkoAkce.onTap = [this](auto&) { tlacitkoKlikAkce(); };
    tlacitkoNext.onTap = [this](auto&) { tlacitkoKlikNext(); };
}

const stage::Registration here = stage::simulation<Wimshurst>("ele_wimshurst");

}  // namespace
}  // namespace ele_wimshurst
