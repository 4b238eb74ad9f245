// Conservation of energy: a skier on a track that the user shapes. m g h turns into m v^2 / 2 and
// back, and with friction into heat.
#include <algorithm>

#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_zze/graph.h"
#include "sims/mechanics/mech_zze/picture.h"
#include "sims/mechanics/mech_zze/ride.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_zze {
namespace {

using stage::Item;
using stage::Rect;
using stage::Touch;
namespace palette = stage::palette;

constexpr double pomerV = 4;   // px/s in 1 px of an arrow
constexpr double pustit = 35;  // px: a finger that is farther off lets a handle go
constexpr stage::Colour barvaRychlosti = 0xFF0000;
constexpr Rect rozsahy[pocet] = {
    {pozice[0], 80, 0, 300}, {pozice[1], 50, 0, 330}, {pozice[2], 50, 0, 290}};  // of the handles
constexpr double smyckaOd = 240, smyckaPo = 510;  // px: the range of the loop's handle

class Zze : public stage::Module {
public:
    Zze();

private:
    void postavOvladani();
    void nastaveni();
    void postavTrasu();
    void umistiGraf();
    void pripravUkazovatko(Item&, std::function<Rect()> rozsah, std::function<void()> pusteno);
    void skrytBody(bool shown);
    void zamkni();
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void ukaz();
    void ukazatRychlosti();
    Podily podily() const;

    Trasa trasa;
    Jizda jizda{trasa};

    Item& MCtrajektorie = add("MCtrajektorie");
    MCgraf_5& MCgraf = add<MCgraf_5>("MCgraf");  // the skier passes before it
    MClyzar_5& MClyzar = add<MClyzar_5>("MClyzar");
    Item &MCoblouk = add("MCoblouk"), &MCvektory = add("MCvektory");
    Item &MCsipkaX = add("MCsipkaX"), &MCsipkaY = add("MCsipkaY"), &MCsipka = add("MCsipka");
    Item& spojnice = add("spojnice");  // from each handle to the rounded corner that it pulls
    std::array<Item*, pocet> MCukazovatko{&add("MCukazovatko0"), &add("MCukazovatko1"),
                                          &add("MCukazovatko2")};
    Item& MCukazovatkoK = add("MCukazovatkoK");
    stage::CheckBox &checkTreni = add<stage::CheckBox>("checkTreni", "μ"),
                    &checkRychlost = add<stage::CheckBox>("checkRychlost", "v");
    stage::Button &tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, 8, 264, 40),
                  &tlacitkoY = kit::addRunButton(*this, "tlacitkoY", kit::Run::step, 8, 308, 40),
                  &tlacitkoR = kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, 8, 352, 40);
    bool tahnout = false;      // a handle or the graph is held
    Point grafBylo;            // where the graph was taken
    bool grafUmisten = false;  // by the user, who wants it there
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (jizda.snimek()) ukaz();
                                   }};
};

Zze::Zze() : Module({.width = sirka, .height = vyska}) {
    for (Item* sipka : {&MCsipkaX, &MCsipkaY, &MCsipka})
        kit::arrowHead(sipka->art, barvaRychlosti, 0, 9);
    postavOvladani();
    nastaveni();
    tlacitkoKlikG();  // the skier sets off at once
    akceKresleni.start();
}

void Zze::postavOvladani() {
    kit::addLogoButton(*this);
    const struct {
        stage::CheckBox& box;
        stage::Colour barva;
        double x;
    } volby[] = {{checkTreni, barvaEt, 374}, {checkRychlost, barvaRychlosti, 484}};
    for (const auto& [box, barva, x] : volby) {
        box.setFormat({.size = 20, .colour = barva, .bold = true, .italic = true});
        box.moveTo(x, 358);
    }
    Item& obrazky = add("");
    nakresliTreni(obrazky.art, barvaEt);
    kit::arrow(obrazky.art, {108, 13}, {138, 13}, barvaRychlosti, 2);
    obrazky.moveTo(430, 358);
    kit::ringWhile(tlacitkoG, [this] { return jizda.kreslit; });
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    checkRychlost.onChange = [this](bool ano) {
        if (!ano) ukazatRychlosti();
    };

    for (int i = 0; i < pocet; ++i) {
        Item& bod = *MCukazovatko[i];
        kit::handle(bod.art, kit::Ways::upright);
        pripravUkazovatko(
            bod, [i] { return rozsahy[i]; },
            [this, i, &bod] { trasa.ukazovatka[i] = bod.y = stage::rounded(bod.y); });
    }
    kit::handle(MCukazovatkoK.art, kit::Ways::aside);
    pripravUkazovatko(
        MCukazovatkoK,
        [this] {
            return Rect{smyckaOd, trasa.rovina, smyckaPo - smyckaOd, 0};
        },
        [this] { trasa.nastavSmycku(MCukazovatkoK.x); });

    MCgraf.handCursor = true;
    MCgraf.onPress = [this](auto&) {
        tahnout = true;
        grafBylo = MCgraf.place();
        MCgraf.startDrag(Rect{0, 0, sirka - MCgraf.width(), vyska - MCgraf.height()});
    };
    MCgraf.onRelease = [this](auto&) {
        MCgraf.stopDrag();
        tahnout = false;
        constexpr double tuknuti = 2;  // px that a tapping finger may move it
        if (distance(grafBylo, MCgraf.place()) > tuknuti) grafUmisten = true;
    };
    MCgraf.onTap = [this](auto&) {
        if (!tahnout) MCgraf.goTo(3 - MCgraf.frame());
    };
}

// While one handle is held the others are out of the way; let go, it shapes the track anew.
void Zze::pripravUkazovatko(Item& bod, std::function<Rect()> rozsah,
                            std::function<void()> pusteno) {
    bod.handCursor = true;
    const auto pust = [this, &bod, pusteno] {
        if (!tahnout) return;
        tahnout = false;
        bod.stopDrag();
        pusteno();
        postavTrasu();
        skrytBody(true);
    };
    bod.onPress = [this, &bod, rozsah](auto&) {
        tahnout = true;
        skrytBody(false);
        bod.visible = true;
        bod.startDrag(rozsah());
    };
    bod.onMove = [&bod, pust](const Touch& t) {
        const Point prst = t.scene - bod.place();
        if (std::max(std::abs(prst.x), std::abs(prst.y)) > pustit) pust();
    };
    bod.onRelease = [pust](auto&) { pust(); };
}

// A first track by chance.
void Zze::nastaveni() {
    trasa.ukazovatka = {200, stage::rounded(250 - 100 * stage::random()), 340};
    for (int i = 0; i < pocet; ++i) MCukazovatko[i]->moveTo(pozice[i], trasa.ukazovatka[i]);
    MCukazovatkoK.x = 250 + 250 * stage::random();
    trasa.nastavSmycku(MCukazovatkoK.x);
    postavTrasu();
}

void Zze::postavTrasu() {
    trasa.nastavTrasu();
    MCukazovatkoK.y = trasa.rovina;
    nakresliTrajektorii(trasa, MCtrajektorie.pen, MCoblouk.pen);
    MCoblouk.clip = Rect{0, -vyska, sirka, vyska + trasa.rovina};  // it ends in the ground
    spojnice.pen.clear();
    spojnice.pen.line(1.25, palette::accent, 0.6);
    for (int i = 0; i < pocet; ++i)
        spojnice.pen.moveTo(pozice[i], trasa.ukazovatka[i])
            .lineTo(pozice[i], trasa.dejVysku(pozice[i]));
    nakresliHory(backdrop, trasa);
    umistiGraf();
    jizda.znovuNastav();
    ukaz();
}

// The graph goes where the track leaves room: into the sky, or into the ground below a high flat.
void Zze::umistiGraf() {
    if (grafUmisten) return;
    const double podRovinou = std::min(trasa.rovina + 20, vyska - MCgraf_5::vyska - 4);
    // It leaves room for the skier's head on the ramp, unless a large loop takes that.
    for (const Point misto : {Point{424, 4}, {444, 4}, {112, 4}, {232, podRovinou}, {444, 4}}) {
        MCgraf.moveTo(misto);
        if (!trasa.kriziObdelnik({misto.x, misto.y, MCgraf_5::sirka, MCgraf_5::vyska})) return;
    }
}

void Zze::skrytBody(bool shown) {
    spojnice.visible = shown;
    for (Item* bod : MCukazovatko) bod->visible = shown;
    MCukazovatkoK.visible = shown;
}

// From the first step on, track and friction stay as they are.
void Zze::zamkni() {
    skrytBody(false);
    checkTreni.setEnabled(false);
    jizda.treni = checkTreni.isOn();
}

void Zze::tlacitkoKlikG() {
    zamkni();
    jizda.kreslit = true;
}

void Zze::tlacitkoKlikY() {
    zamkni();
    jizda.kreslit = false;
    jizda.nakresli();
    ukaz();
}

void Zze::tlacitkoKlikR() {
    jizda.kreslit = false;
    jizda.znovuNastav();
    skrytBody(true);
    checkTreni.setEnabled(true);
    ukaz();
}

void Zze::ukaz() {
    const bool jede = jizda.muzeJet();
    tlacitkoG.visible = tlacitkoY.visible = jede;
    MClyzar.moveTo(jizda.misto);
    MClyzar.rotation = jizda.uhelS;
    MClyzar.goTo(jizda.vlevo ? 2 : 1);
    MClyzar.get<stage::Film>("MClyze").goTo(jede && jizda.naSmycce() ? 2 : 1);
    // Who falls sinks into the snow, and then lies on it.
    setIndex(MClyzar, jizda.pad != Pad::zadny ? 0 : 2);
    MClyzar.poloz(jizda.SPADL);
    MCgraf.nastavGraf(podily());
    ukazatRychlosti();
}

Podily Zze::podily() const {
    const double Ep = std::clamp(100 * m * g * jizda.h / trasa.EnergieMax, 0.0, 100.0);
    if (jizda.SPADL) {
        const bool naRovine = jizda.misto.x > zacatek, rovinaNejniz = trasa.rovina >= trasa.zeme;
        if (naRovine == rovinaNejniz) return {0, 0, 100};
    }
    if (jizda.SPADL || jizda.KONEC) return {Ep, 0, int(stage::rounded(100 - Ep))};
    const int Et = std::min(int(stage::rounded(jizda.EnergieT * 100 / trasa.EnergieMax)), 100);
    return {Ep, std::clamp(int(stage::rounded(100 - Ep - Et)), 0, 100), Et};
}

void Zze::ukazatRychlosti() {
    MCvektory.pen.clear();
    const bool ukazat =
        checkRychlost.isOn() && jizda.v > 0 && jizda.pad == Pad::zadny && !jizda.SPADL;
    const Point odkud = jizda.misto, v = Point{jizda.vx, jizda.vy} * (jizda.znamenko / pomerV);
    const struct {
        Item& hrot;
        Point sipka;
        double tloustka;
    } slozky[] = {{MCsipkaX, {v.x, 0}, 1}, {MCsipkaY, {0, v.y}, 1}, {MCsipka, v, 2}};
    for (const auto& [hrot, sipka, tloustka] : slozky) {
        const Point kam = odkud + sipka;
        hrot.visible = ukazat && distance(odkud, kam) * pomerV > 1;
        hrot.moveTo(kam);
        hrot.rotation = stage::degrees(std::atan2(sipka.y, sipka.x));
        if (ukazat) MCvektory.pen.line(tloustka, barvaRychlosti).moveTo(odkud).lineTo(kam);
    }
}

const stage::Registration here = stage::simulation<Zze>("mech_zze");

}  // namespace
}  // namespace mech_zze
