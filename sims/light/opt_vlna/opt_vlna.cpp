// An electromagnetic wave: the electric field upright, the magnetic one across it, in phase.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_vlna {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr int odkud = -260, kam = 600;  // px: the axis
constexpr double amplituda = 100;       // px
constexpr double frekvence = 1;         // waves in 360 px
constexpr double rychlost = 4;          // degrees a frame
constexpr double posunVlny = 0;         // degrees: of the magnetic field behind the electric one
constexpr int pocetSipek = 18, odSipkyKSipce = 30;
constexpr stage::Colour barvaE = 0xFF0000, barvaB = 0x0000FF;
constexpr stage::Projection pohled{.fieldOfView = 20, .centre = {640, -400}};

class Plocha : public stage::Item {  // one side of a field's plane
public:
    explicit Plocha(stage::Colour barva) : barva(barva) {
        for (int i = 0; i < pocetSipek; ++i) {
            sipky[i] = &add("MCsipka" + std::to_string(i));
            sipky[i]->visible = false;
        }
    }
    void zacni(double y) {
        MCpaprsek.pen.clear();
        MCpaprsek2.pen.clear();
        MCpaprsek.pen.line(2, barva).moveTo(odkud, y);
        MCpaprsek2.pen.line(1, barva);
        pouzito = 0;
    }
    void silocara(double x, double y) {
        constexpr double nejkratsi = 10;  // px, that still carries a head
        Item& sipka = *sipky[pouzito++ % pocetSipek];
        sipka.moveTo(x, y);
        sipka.visible = std::abs(y) > nejkratsi;
        MCpaprsek2.pen.moveTo(x, 0).lineTo(x, y);
    }
    void dokonci() {
        for (int i = pouzito; i < pocetSipek; ++i) sipky[i]->visible = false;
    }
    void nakresliHroty(double smer) {
        for (Item* sipka : sipky) kit::arrowHead(sipka->art, barva, smer, 10);
    }

    // The curve, the field's arrows.
    Item &MCpaprsek = add("MCpaprsek"), &MCpaprsek2 = add("MCpaprsek2");

private:
    const stage::Colour barva;
    std::array<Item*, pocetSipek> sipky;
    int pouzito = 0;
};

// As on a stepper.
void kresliKrok(stage::Drawing& look, bool plus, bool drzi) {
    look.fill(drzi ? palette::accent : palette::accentSoft).roundRect(0, 0, 38, 38, 6).endFill();
    look.line(3, drzi ? palette::card : palette::accent).moveTo(11, 19).lineTo(27, 19);
    if (plus) look.moveTo(19, 11).lineTo(19, 27);
    look.noLine();
}

class Vlna : public stage::Module {
public:
    Vlna();

private:
    void postavPlochy();
    void postavOvladani();
    void sliderChangedPosun(double uhel);
    void nakresli();
    void nakresliSinus(double faze, bool E);

    double poziceVlny = 360;  // degrees
    bool kreslit = true;

    // The near halves lie above the far ones.
    Plocha &MCplochaBnad = add<Plocha>("MCplochaBnad", barvaB),
           &MCplochaEnad = add<Plocha>("MCplochaEnad", barvaE);
    Plocha &MCplochaEpod = add<Plocha>("MCplochaEpod", barvaE),
           &MCplochaBpod = add<Plocha>("MCplochaBpod", barvaB);
    Item &MCpopisLambda = MCplochaEnad.add("MCpopisLambda"),
         &MCpopisB = MCplochaBnad.add("MCpopisB");
    Item& panel = add("panel");
    stage::Slider& MCscrollUhel = add<stage::Slider>("MCscrollUhel", 170);
    stage::Button &bMinus = add<stage::Button>("bMinus", "", 38, 38),
                  &bPlus = add<stage::Button>("bPlus", "", 38, 38);
    kit::RunButtons beh{*this, {12, 348}};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) nakresli();
                                   }};
};

Vlna::Vlna() : Module(scena) {
    kit::room(*this);
    postavPlochy();
    postavOvladani();
    nakresliSinus(poziceVlny, true);
    nakresliSinus(poziceVlny - posunVlny, false);
    akceKresleni.start();
}

void Vlna::postavPlochy() {
    constexpr double okraj = 112;
    const auto rovina = [](Item& plocha, stage::Colour barva, double y) {
        plocha.art.line(0.75, barva, 0.25)
            .fill(barva, 0.05)
            .rect(odkud, y, kam - odkud, okraj)
            .endFill()
            .noLine();
    };
    rovina(MCplochaBnad, barvaB, 0);
    rovina(MCplochaBpod, barvaB, -okraj);
    rovina(MCplochaEnad, barvaE, 0);
    rovina(MCplochaEpod, barvaE, -okraj);
    kit::arrow(MCplochaEpod.art, {odkud - 20, 0}, {kam + 20, 0}, palette::ink, 1.5);
    MCplochaEpod.art.add(stage::formula("vec{E}", 30, barvaE), stage::at(odkud + 6, -okraj - 38));
    for (Plocha* plocha : {&MCplochaBnad, &MCplochaEnad, &MCplochaEpod, &MCplochaBpod}) {
        plocha->moveTo(320, 160);
        plocha->turnX = plocha == &MCplochaBnad || plocha == &MCplochaBpod ? 90 : 0;
        plocha->projection = pohled;
    }
    MCplochaEpod.nakresliHroty(-90);
    MCplochaBpod.nakresliHroty(-90);
    MCplochaEnad.nakresliHroty(90);
    MCplochaBnad.nakresliHroty(90);

    // Half a wave to either side of the place where the curve crosses the axis.
    constexpr double pul = 180, y = 108;
    stage::Drawing& mira = MCpopisLambda.art;
    mira.line(1, palette::softInk);
    for (const double strana : {-1.0, 1.0})
        mira.moveTo(strana * pul, 0).lineTo(strana * pul, y + 4);
    mira.noLine();
    for (const double strana : {-1.0, 1.0})
        kit::arrow(mira, {0, y}, {strana * pul, y}, palette::ink, 1.5);
    mira.add(stage::formula("lambda", 28, palette::ink), stage::at(-8, y + 2));
    MCpopisLambda.visible = false;
    MCpopisB.turnX = 210;
}

void Vlna::postavOvladani() {
    kit::card(panel.art, {192, 344, 384, 50});
    // The angle between the view and the wave.
    panel.art.line(1.5, palette::ink)
        .moveTo(232, 380)
        .lineTo(206, 380)
        .lineTo(226, 360)
        .noLine()
        .line(1.5, palette::accent)
        .arc(206, 380, 16, -45, 0)
        .noLine();
    for (stage::Button* b : {&bMinus, &bPlus}) {
        b->setLook([plus = b == &bPlus](stage::Drawing& look, stage::ButtonState stav) {
            kresliKrok(look, plus, stav == stage::ButtonState::pressed);
        });
    }
    bMinus.moveTo(250, 350);
    MCscrollUhel.moveTo(322, 369);
    bPlus.moveTo(528, 350);
    MCscrollUhel.setRange(-45, 0, -30);
    MCscrollUhel.setThumb(29);
    MCscrollUhel.onChange = [this](double uhel) { sliderChangedPosun(uhel); };
    sliderChangedPosun(MCscrollUhel.value());
    const auto krok = [this](double o) {
        return [this, o](auto&) {
            MCscrollUhel.setValue(std::clamp(MCscrollUhel.value() + o, -45.0, 0.0));
            sliderChangedPosun(MCscrollUhel.value());
        };
    };
    bPlus.onTap = krok(5);
    bMinus.onTap = krok(-5);
    kit::addLogoButton(*this, 586, 350);

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) {
        MCpopisLambda.visible = false;
        kreslit = true;
    };
    beh.tlacitkoY.onTap = [this](auto&) {
        kreslit = false;
        nakresli();
        const double x = 360 - std::fmod(poziceVlny + 100, 360) - 80;
        MCpopisLambda.visible = true;
        MCpopisLambda.x = x >= 100 ? x - 180 : x;
    };
    beh.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        poziceVlny = -odkud;
        nakresliSinus(poziceVlny, true);
        nakresliSinus(poziceVlny, false);
        MCpopisLambda.visible = true;
        MCpopisLambda.x = -80;
    };
}

void Vlna::sliderChangedPosun(double uhel) {
    for (Plocha* plocha : {&MCplochaBnad, &MCplochaEnad, &MCplochaEpod, &MCplochaBpod})
        plocha->turnY = uhel;
    // Left of the planes, where no curve runs.
    MCpopisB.moveTo(odkud - 30, stage::onLine(uhel, {0, 4}, {-45, 60}));
    // The farther they are turned, the nearer comes a corner of one: the letter stands above it.
    const double vys = std::clamp(stage::onLine(uhel, {-30, 0}, {-34, 21}), 0.0, 21.0);  // px
    MCpopisB.pen.clear();
    MCpopisB.pen.add(stage::formula("vec{B}", 30, barvaB), stage::at(0.6 * vys, -34 - vys));
}

void Vlna::nakresli() {
    poziceVlny -= rychlost;
    if (poziceVlny <= 0) poziceVlny = 360 / frekvence;
    nakresliSinus(poziceVlny, true);
    nakresliSinus(poziceVlny - posunVlny, false);
}

// The curve and its arrows, each on the side of the axis where the field points.
void Vlna::nakresliSinus(double faze, bool E) {
    Plocha &nad = E ? MCplochaEnad : MCplochaBnad, &pod = E ? MCplochaEpod : MCplochaBpod;
    const auto y = [faze](int x) {
        return -amplituda * std::sin(stage::radians(frekvence * (x + faze)));
    };
    nad.zacni(y(odkud));
    pod.zacni(y(odkud));
    for (int x = odkud; x < kam; ++x) {
        Plocha &zde = y(x) < 0 ? pod : nad, &jinde = y(x) < 0 ? nad : pod;
        zde.MCpaprsek.pen.lineTo(x, y(x));
        jinde.MCpaprsek.pen.moveTo(x, y(x));
        if (x % odSipkyKSipce == 0) zde.silocara(x, y(x));
    }
    nad.dokonci();
    pod.dokonci();
}

}  // namespace

const stage::Registration here = stage::simulation<Vlna>("opt_vlna");

}  // namespace opt_vlna
