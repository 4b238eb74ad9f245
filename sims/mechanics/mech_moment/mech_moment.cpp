// A race of four rolling bodies: the one whose mass lies nearest to its axle wins.
#include <algorithm>

#include "common/art.h"
#include "common/info_panel.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/room.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_moment/board.h"
#include "sims/mechanics/mech_moment/bodies.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mech_moment {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr std::array<int, 8> polomery{5, 10, 15, 20, 25, 30, 35, 40};  // px
constexpr double panelSirka = 122, panelVyska = 142;

class Moment : public stage::Module {
public:
    Moment();

private:
    void postavPanel();
    void postavOvladani();

    void kresleni();    // one step
    void znovu();       // back to the start
    void zmenaVysky();  // another tilt
    void zmenaPolomeru(int krok);
    void nakresliTelesa();
    void ukazCas();
    void uhniPanelem();

    globalniMoment zavod;
    bool kreslit = false;  // it runs
    int polomer = 6;       // among the radii

    Deska deska{*this, zavod};
    // In the order of the lanes, the fastest first.
    std::array<Teleso*, 4> telesa{
        &deska.MCteleso[0]->add<CkoulePlna>("teleso3", zavod, 0, polomery[polomer]),
        &deska.MCteleso[1]->add<CvalecPlny>("teleso2", zavod, 1, polomery[polomer]),
        &deska.MCteleso[2]->add<CkouleDuta>("teleso1", zavod, 2, polomery[polomer]),
        &deska.MCteleso[3]->add<CvalecDuty>("teleso0", zavod, 3, polomery[polomer])};

    stage::Button& bLOGO = kit::addLogoButton(*this);
    Item& MCukazovatkoG = add("MCukazovatkoG");  // turns the view
    kit::ViewHandle otaceni{MCukazovatkoG,
                            zavod.otoceniX,
                            zavod.otoceniZ,
                            {.home = {322, 373},
                             .z = {zavod.otoceniZmin, zavod.otoceniZmax},
                             .x = {zavod.otoceniXmin, zavod.otoceniXmax}},
                            [this] {
                                uhniPanelem();
                                deska.zmenaPohledu();
                                nakresliTelesa();
                            }};

    Item& ovladani = add("ovladani");  // what stands behind the slider
    kit::RunButtons beh{*this, {8, 348}, 42};
    stage::Slider& MCscrollH = add<stage::Slider>("MCscrollH", 76);
    kit::InfoPanel& MCpanel = add<kit::InfoPanel>("MCpanel", panelSirka, panelVyska);
    Point mistoPanelu;  // where it stands unless the user has moved it
    stage::Text *uhelText, *casText;
    std::array<stage::Text*, 4> casyText;
    std::array<Item*, 4> obrazky;  // of the bodies, on the panel
    stage::Button *Bmensi, *Bvetsi;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Moment::Moment() : Module({sirkaSceny, vyskaSceny}) {
    postavOvladani();
    postavPanel();
    zmenaVysky();
    akceKresleni.start();
}

void Moment::postavOvladani() {
    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    beh.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    beh.tlacitkoR.onTap = [this](auto&) { znovu(); };

    // One card under the buttons and the slider, for all lies on the grass.
    kit::sliderCard(ovladani.art, {3, 344, 293, 50}, MCscrollH, 179);
    ovladani.art.add(stage::formula("alpha", 17, palette::ink), stage::at(168, 359));
    MCscrollH.setRange(1, 45, 20, 1);
    MCscrollH.onChange = [this](double) { zmenaVysky(); };

    kit::drawViewSign(MCukazovatkoG.art, 21);
}

void Moment::postavPanel() {
    Item& vzorce = MCpanel.contents();
    const auto text = [&](const char* name, double x, double y, stage::TextFormat format) {
        stage::Text& pole = vzorce.add<stage::Text>(name, "", format);
        pole.moveTo(x, y);
        return &pole;
    };
    casText = text("casText", 10, 8, {.size = 20, .bold = true});
    constexpr double posledniRadek = 120;  // px
    vzorce.art.add(stage::formula("alpha=", 14, palette::ink), stage::at(10, posledniRadek));
    vzorce.art.add(stage::formula("s = 1 [m]", 14, palette::softInk), stage::at(68, posledniRadek));
    uhelText = text("uhelText", 33, posledniRadek, {.size = 14});

    const char* jmena[] = {"MCplna", "MCplny", "MCduta", "MCduty"};
    for (int i = 0; i < 4; ++i) {
        constexpr double meritko = 0.27;
        const double y = 46 + 21.5 * i;
        Drawing teleso;
        telesa[i]->nakresli(teleso);
        const Point3 stred = telesa[i]->stred();
        obrazky[i] = &vzorce.add(jmena[i]);
        obrazky[i]->moveTo(18, y);
        obrazky[i]->art.add(teleso,
                            {meritko, 0, 0, meritko, -stred.x * meritko, -stred.y * meritko});
        casyText[i] = text(("cas" + std::to_string(i) + "Text").c_str(), 33, y - 8, {.size = 14});
    }

    const auto tlacitko = [&](const char* name, double kulicka, double y, int krok) {
        stage::Button& b = kit::addRoundButton(
            vzorce, name, palette::accent,
            [kulicka](Drawing& bily) { bily.fill(palette::card).circle(0, 0, kulicka).endFill(); },
            82, y, 37);
        b.onTap = [this, krok](auto&) { zmenaPolomeru(krok); };
        return &b;
    };
    Bmensi = tlacitko("Bmensi", 0.22, 44, -1);
    Bvetsi = tlacitko("Bvetsi", 0.6, 84, 1);

    MCpanel.tlacitkoBstop();
    MCpanel.settle(sirkaSceny, vyskaSceny);
}

// --- The race

void Moment::kresleni() {
    zavod.cas += zavod.prirustek;
    ukazCas();
    nakresliTelesa();
    if (telesa[3]->pad > zavod.konec) kreslit = false;  // the slowest one has dropped out of sight
}

void Moment::znovu() {
    kreslit = false;
    zavod.cas = 0;
    for (Teleso* teleso : telesa) teleso->pad = 0;
    ukazCas();
    nakresliTelesa();
}

void Moment::nakresliTelesa() {
    for (Teleso* teleso : telesa) teleso->nakresliTeleso();
    deska.barevnePasy({telesa[0]->draha, telesa[1]->draha, telesa[2]->draha, telesa[3]->draha});
}

// It stops with the slowest one's time for 1 m.
void Moment::ukazCas() {
    casText->setText(kit::fixed(3, std::min(zavod.cas, zavod.casMetru(druhy[3].k))) + " s");
}

// --- The settings

void Moment::zmenaVysky() {
    zavod.nastavSklon(MCscrollH.value());
    uhelText->setText(stage::text(MCscrollH.value()) + "°");
    for (int i = 0; i < 4; ++i) {
        casyText[i]->setText(kit::fixed(3, zavod.casMetru(druhy[i].k)) + " s");
    }
    uhniPanelem();
    deska.zmenaPohledu();
    znovu();
}

// It stands beside the app's own strip. A board that is steep, or turned so far, fills that
// corner and leaves the left one free. Where the user has put the panel, it stays.
void Moment::uhniPanelem() {
    if (MCpanel.place() != mistoPanelu) return;
    mistoPanelu = MCscrollH.value() > 30 || zavod.otoceniZ > -6 ? Point{8, 4} : Point{478, 4};
    MCpanel.moveTo(mistoPanelu);
}

void Moment::zmenaPolomeru(int krok) {
    polomer += krok;
    const int posledni = int(polomery.size()) - 1;
    Bmensi->visible = polomer > 0;
    Bvetsi->visible = polomer < posledni;
    for (Item* obrazek : obrazky) {
        obrazek->setScale(polomer == posledni ? 1.1 : polomery[polomer] / 35.0);
    }
    for (Teleso* teleso : telesa) teleso->polomer = polomery[polomer];
    nakresliTelesa();
}

}  // namespace

const stage::Registration here = stage::simulation<Moment>("mech_moment");

}  // namespace mech_moment
