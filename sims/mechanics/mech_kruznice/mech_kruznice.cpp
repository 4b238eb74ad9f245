// Uniform circular motion. The user sets the period and the radius, chooses the quantity shown,
// runs, steps and resets the motion; the picture and the readouts follow.
#include <map>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/info_panel.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pointing_hand.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/mechanics/mech_kruznice/model.h"
#include "sims/mechanics/mech_kruznice/picture.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_kruznice {
namespace {

using kit::dveDesetiny;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{960, 600, fps};
constexpr kit::Sizes velikosti{scena};
constexpr stage::Rect rectV{440, 40, 0, 170};  // where the radius handle may go
constexpr double osaGrafu = 220;               // px: height of the graph's time axis
constexpr double delkaPosuvniku = 124;         // px
constexpr double sirkaVolby = 152;             // px: a choice's label shrinks to stay on its card
constexpr double klidna = 0.2;                 // opacity of the radius handle while the motion runs

struct Udaj {  // a readout and its place in the table
    const char *name, *symbol, *exponent;
    int sloupec, radek;
    stage::Colour barva = palette::ink;
};
constexpr stage::Colour barvaX = 0x0000FF, barvaY = 0xE00000, barvaVektoru = 0xC000C0;
constexpr Udaj udaje[] = {{"casText", "t", "", 0, 0},
                          {"periodaText", "T", "", 0, 1},
                          {"frekvenceText", "f", "", 0, 2},
                          {"omegaText", "omega", "-1", 0, 3},
                          {"fiText", "phi", "", 1, 0},
                          {"sText", "s", "", 1, 1},
                          {"rText", "r", "", 1, 2},
                          {"xText", "x", "", 2, 0, barvaX},
                          {"vxText", "v_x", "-1", 2, 1, barvaX},
                          {"axText", "a_x", "-2", 2, 2, barvaX},
                          {"vText", "v", "-1", 2, 3, barvaVektoru},
                          {"yText", "y", "", 3, 0, barvaY},
                          {"vyText", "v_y", "-1", 3, 1, barvaY},
                          {"ayText", "a_y", "-2", 3, 2, barvaY},
                          {"aText", "a", "-2", 3, 3, barvaVektoru}};

constexpr double sloupce[] = {418, 518, 654, 800};  // px: where the readouts' columns begin

class Kruznice : public stage::Module {
public:
    Kruznice();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavUdaje();  // and the choice of what is drawn
    void nakresliUkazovatko();
    void nakresliStupnici();
    void napisVzorce();
    void nastavS0();
    void kresleni();   // a step if the motion runs, then the picture
    void nastaveni();  // the reset
    void znovuNastav(bool reset);
    void vypis(const std::string& udaj, double hodnota, const char* jednotka);
    void vynulovat();  // the readouts of the start
    void nastavVeliciny();
    void prepocitat();  // after a change of the period or the radius
    void rbChange();
    void podrz();  // a control is held: the model waits at its start
    void pust();
    void mouseMOVEukazovatkoV();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikLupa(int stupne);
    void ukazLupu();

    Model model;
    bool kreslit = false;     // the motion runs
    bool kreslilose = false;  // it ran before a control was held

    Picture obraz{*this, model};
    Item& obrysUkazovatka = add("obrysUkazovatka");  // it is seen while the handle is faint
    Item& MCukazovatkoV = add("MCukazovatkoV");      // the radius handle
    stage::Button& BlupaPlus = add<stage::Button>("BlupaPlus", "", 40, 40);
    stage::Button& BlupaMinus = add<stage::Button>("BlupaMinus", "", 40, 40);
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", delkaPosuvniku);
    Item& MCstupnice = add("MCstupnice");  // the slider's scale
    kit::RunButtons beh{*this, {18, 524}, 58};
    stage::RadioGroup volba;
    std::array<stage::Film*, 3> MCram;  // the choices' frames: 1 chosen, 2 not
    std::array<stage::RadioButton*, 3> RB;
    std::map<std::string, stage::Text*> texty;  // the readouts
    kit::InfoPanel& MCpanel = add<kit::InfoPanel>("MCpanel", 320, 190);
    kit::LanguageRoute jazyk{*this, {"position", "velocity2", "acceleration"}, "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// A magnifying glass with a plus or a minus in it.
void lupa(stage::Drawing& art, stage::ButtonState stav, bool plus) {
    const stage::Colour barva =
        stav == stage::ButtonState::pressed ? palette::ink : palette::accent;
    art.line(5, barva).moveTo(26, 26).lineTo(36, 36);
    art.line(2.5, barva).fill(palette::card).circle(17, 17, 13).endFill();
    art.moveTo(10, 17).lineTo(24, 17);
    if (plus) art.moveTo(17, 10).lineTo(17, 24);
}

void karta(stage::Drawing& art, double x, double sirka) {
    kit::card(art, {x, 426, sirka, 166}, velikosti.corner);
}

Kruznice::Kruznice() : Module(scena, 2) {
    kit::paper(*this);
    karta(art, 8, 224);
    karta(art, 240, 164);
    karta(art, 412, 540);
    postavUdaje();
    nakresliUkazovatko();
    nakresliStupnici();
    napisVzorce();
    raise(MCpanel);  // over the readouts, wherever it is dragged
    BlupaPlus.setLook([](stage::Drawing& art, stage::ButtonState stav) { lupa(art, stav, true); });
    BlupaMinus.setLook(
        [](stage::Drawing& art, stage::ButtonState stav) { lupa(art, stav, false); });

    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

void Kruznice::postavUdaje() {
    for (int i = 0; i < 3; ++i) {
        const std::string cislo = std::to_string(i);
        const double y = 472 + 40 * i;  // above them the scale bar, below the longest vectors
        MCram[i] = &add<stage::Film>(
            "MCram" + std::to_string(i + 1), 2,
            [](stage::Drawing& ram, int frame) {
                if (frame == 1) ram.fill(palette::accentSoft).roundRect(0, 0, 156, 38, 8).endFill();
            },
            false);
        MCram[i]->moveTo(244, y - 6);
        RB[i] = &add<stage::RadioButton>("RB" + cislo, volba);
        RB[i]->moveTo(248, y);
    }
    for (const Udaj& u : udaje) {
        texty[u.name] = &kit::addReadout(*this, u.name, u.symbol, u.exponent, sloupce[u.sloupec],
                                         440 + 36 * u.radek,
                                         {.size = velikosti.smallest,
                                          .colour = u.barva,
                                          .symbolWidth = u.sloupec < 2 ? 32.0 : 38.0});
    }
}

// Its tip stands at the height of the largest value, clear of its three digits.
void Kruznice::nakresliUkazovatko() {
    const auto stitek = [](stage::Drawing& art, stage::Colour vypln, stage::Colour pismeno) {
        art.line(kit::strong, kit::tone(palette::position).edge).fill(vypln);
        art.path("M-9 0 L-20 -18 L-41 -18 Q-48 -18 -48 -11 L-48 11 Q-48 18 -41 18 L-20 18 Z");
        art.endFill().add(stage::formula("r", 28, pismeno), stage::at(-37, -18));
    };
    stitek(obrysUkazovatka.art, palette::paper, palette::position);
    stitek(MCukazovatkoV.art, palette::position, palette::card);
}

// Of the slider.
void Kruznice::nakresliStupnici() {
    for (int s = 1; s <= 5; ++s) {
        const double x = delkaPosuvniku * (s - 1) / 4;
        MCstupnice.art.line(1, palette::softInk).moveTo(x, 0).lineTo(x, 5).noLine();
        MCstupnice.art.add(stage::outlines(std::to_string(s), {.size = velikosti.smallest,
                                                               .colour = palette::softInk}),
                           stage::at(x - 4.6, 6));
    }
    MCstupnice.art.add(stage::formula("T [(s)]", velikosti.label, palette::ink),
                       stage::at(delkaPosuvniku + 27, -32));
    kit::softGround(MCstupnice, palette::card);  // long vectors reach down to here
}

void Kruznice::napisVzorce() {
    stage::Drawing& vzorce = MCpanel.contents().art;
    const char* radky[][2] = {{"omega = {2 pi}/{T} = 2 pi f", "phi = omega t"},
                              {"v = omega r = {2 pi r}/{T}", "s = phi r"},
                              {"a = {v^2}/{r} = omega^2 r", ""}};
    for (int i = 0; i < 3; ++i) {
        vzorce.add(stage::formula(radky[i][0], 18, palette::ink), stage::at(20, 22.0 + 54 * i));
        vzorce.add(stage::formula(radky[i][1], 18, palette::ink), stage::at(196, 22.0 + 54 * i));
    }
    MCpanel.moveTo(600, 0);
}

void Kruznice::nastavS0() {
    akceKresleni.start();

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) {
        MCukazovatkoV.alpha = klidna;
        kreslit = true;
    };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    BlupaPlus.onTap = [this](auto&) { tlacitkoKlikLupa(1); };
    BlupaMinus.onTap = [this](auto&) { tlacitkoKlikLupa(-1); };

    const char* klice[] = {"position", "velocity2", "acceleration"};
    for (int i = 0; i < 3; ++i) {
        RB[i]->setFormat({.size = 16, .colour = palette::ink, .bold = true});
        RB[i]->setLabel(jazyk[klice[i]] + "  ");
        RB[i]->setWidth(sirkaVolby);
    }
    RB[0]->setOn(true);
    volba.onChange = [this](auto&) { rbChange(); };

    // Snapped to tenths of a second, so that the drawing turns with the period shown.
    MCscroll1.setRange(100, 500, 400, 10);
    MCscroll1.setThumb(velikosti.thumb);
    MCscroll1.moveTo(35, 453);
    MCstupnice.moveTo(35, 480);
    MCscroll1.onThumbPress = [this] { podrz(); };
    MCscroll1.onChange = [this](double) { prepocitat(); };
    MCscroll1.onThumbRelease = [this] {
        prepocitat();
        pust();
    };

    MCukazovatkoV.handCursor = true;
    MCukazovatkoV.alpha = klidna;
    MCukazovatkoV.moveTo(rectV.x, rectV.y);
    obrysUkazovatka.finger = stage::Finger::through;
    MCukazovatkoV.onPress = [this](auto&) {
        MCukazovatkoV.startDrag(rectV);
        podrz();
    };
    MCukazovatkoV.onMove = [this](auto&) {
        if (MCukazovatkoV.isDragged()) mouseMOVEukazovatkoV();
    };
    MCukazovatkoV.onRelease = [this](auto&) {
        if (MCukazovatkoV.isDragged()) {
            MCukazovatkoV.stopDrag();
            pust();
        }
    };
    BlupaPlus.moveTo(382, 292);
    BlupaMinus.moveTo(382, 340);
    MCpanel.settle(scena.width, scena.height);

    kreslit = kreslilose = true;
    model.nastavPolomer(int(R));
    model.nastavPeriodu(MCscroll1.value());
    obraz.nakresliSouradnice();
    obrysUkazovatka.moveTo(MCukazovatkoV.place());
    rbChange();
    nastaveni();
}

void Kruznice::kresleni() {
    if (kreslit && model.jeNaKonci()) {
        kreslit = beh.tlacitkoG.visible = beh.tlacitkoY.visible = false;
        model.zastavNaKonci();
    } else if (kreslit) {
        model.krok();
    }
    const double fi = model.fi(), c = std::cos(fi), s = std::sin(fi);
    model.draha = fi * model.polomer;
    vypis("casText", model.cas2, " s");
    vypis("fiText", fi, " rad");
    vypis("sText", model.draha, " m");
    vypis("xText", model.polomer * c, " m");
    vypis("yText", model.polomer * s, " m");
    vypis("vxText", -model.rychlost * s, " m·s");
    vypis("vyText", model.rychlost * c, " m·s");
    vypis("axText", -model.zrychleni * c, " m·s");
    vypis("ayText", -model.zrychleni * s, " m·s");
    obraz.kresli();
}

void Kruznice::vypis(const std::string& udaj, double hodnota, const char* jednotka) {
    if (std::abs(hodnota) < 0.005) hodnota = 0;  // no "-0.00"
    texty.at(udaj)->setText(dveDesetiny(hodnota) + jednotka);
}

void Kruznice::vynulovat() {
    for (const char* udaj : {"casText", "fiText", "sText", "yText", "vxText", "ayText"}) {
        const std::string jednotka = texty[udaj]->text();
        texty[udaj]->setText("0.00" +
                             jednotka.substr(std::min(jednotka.find(' '), jednotka.size())));
    }
    texty["xText"]->setText(texty["rText"]->text());
    texty["vyText"]->setText(texty["vText"]->text());
    texty["axText"]->setText("-" + texty["aText"]->text());
}

void Kruznice::nastaveni() {
    model.vynuluj();
    vynulovat();
}

void Kruznice::znovuNastav(bool reset) {
    if (reset) nastaveni();
    obraz.nastaveniNakresli();
    kresleni();
    if (reset) vynulovat();
}

void Kruznice::nastavVeliciny() {
    texty["periodaText"]->setText(kit::jednaDesetina(model.T) + " s");
    vypis("frekvenceText", 1 / model.T, " Hz");
    vypis("omegaText", model.omega, " s");
    vypis("rText", model.polomer, " m");
    vypis("vText", model.rychlost, " m·s");
    vypis("aText", model.zrychleni, " m·s");
}

void Kruznice::prepocitat() {
    obrysUkazovatka.moveTo(MCukazovatkoV.place());
    model.nastavPeriodu(MCscroll1.value());
    model.nastavPolomer(stage::cut(osaGrafu - MCukazovatkoV.y));
    nastavVeliciny();
    ukazLupu();
    znovuNastav(true);
}

// --- Controls

void Kruznice::tlacitkoKlikY() {
    MCukazovatkoV.alpha = klidna;
    kreslit = false;
    model.krok();
    kresleni();
}

void Kruznice::tlacitkoKlikR() {
    beh.tlacitkoG.visible = beh.tlacitkoY.visible = true;
    MCukazovatkoV.alpha = 1;
    kreslit = false;
    znovuNastav(true);
}

void Kruznice::podrz() {
    kreslilose = kreslit;
    MCukazovatkoV.alpha = 1;
    kreslit = false;
    znovuNastav(true);
}

void Kruznice::pust() {
    kreslit = kreslilose;
    MCukazovatkoV.alpha = klidna;
    znovuNastav(true);
}

void Kruznice::mouseMOVEukazovatkoV() { prepocitat(); }

void Kruznice::rbChange() {
    obraz.velicina = Velicina(volba.index());
    for (int i = 0; i < 3; ++i) MCram[i]->goTo(RB[i]->isOn() ? 1 : 2);
    nastavVeliciny();
    ukazLupu();
    znovuNastav(false);
    // At first the vectors of an acceleration are short.
    if (obraz.velicina == Velicina::zrychleni && BlupaPlus.visible && !find("MCprst"))
        kit::addPointingHand(*this, BlupaPlus.place() + stage::Point{8, 32}, 40);
}

void Kruznice::tlacitkoKlikLupa(int stupne) {
    obraz.zvetsi(stupne);
    ukazLupu();
    znovuNastav(false);
}

void Kruznice::ukazLupu() {
    obraz.ukazatLupu();
    BlupaPlus.visible = obraz.lzeZvetsit();
    BlupaMinus.visible = obraz.lzeZmensit();
    obraz.nastavOsuY();
    obraz.nastavVelikostRychlostZrychleni(RB[0]->place());
}

}  // namespace

const stage::Registration here = stage::simulation<Kruznice>("mech_kruznice");

}  // namespace mech_kruznice
