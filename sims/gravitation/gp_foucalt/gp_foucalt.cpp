// Foucault's pendulum on a turnable globe, small at its place and large beside it.
#include <algorithm>
#include <cmath>

#include "common/backdrop.h"
#include "common/night.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "common/store.h"
#include "sims/gravitation/common/globe.h"
#include "sims/gravitation/gp_foucalt/clock.h"
#include "sims/gravitation/gp_foucalt/dial.h"
#include "sims/gravitation/gp_foucalt/side_view.h"
#include "sims/gravitation/gp_foucalt/stars.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace gp_foucalt {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 640, .height = 400};
constexpr Point stredZeme{180, 200};
constexpr double meritkoZeme = 0.7;  // the globe is the smaller picture
// The first place.
constexpr Point cilPrstu{stredZeme.x + 34 * meritkoZeme, stredZeme.y - 36 * meritkoZeme};
constexpr int snimkuRustu = 10;  // in which the pendulum grows there
constexpr double xKyvadla = 490, xPohledu = 343;
constexpr double xSklonu = 23;  // px: the middle of the slider that tilts the Earth
constexpr Point prvniTlacitko{13, 348};

// A small Earth on its axis, which an arrow tilts.
Drawing sklonenaZeme() {
    Drawing art;
    art.line(1.5, 0xFFFFFF);
    art.moveTo(-5, 13);
    art.lineTo(5, -13).noLine();
    art.fill(0xBFE0F2).circle(0, 0, 8).endFill();
    art.fill(0x7FB25E).path("M-6-4C-3-8 1-7 2-5C0-3 1-1-1 0C-2 3-3 5-5 4C-7 1-8-1-6-4Z").endFill();
    art.fill(0x7FB25E).path("M3 1C5 0 7 0 7 2C6 5 4 6 3 5Z").endFill();
    art.line(1.5, 0xFFFFFF).arc(0, 0, 15, -60, -5).noLine();
    art.fill(0xFFFFFF).polygon({{14.6, 3.5}, {11.5, -2}, {18, -1.4}}).endFill();
    return art;
}

// The sphere that the stars are fixed to, of glass.
void kresliNebeskouKouli(Drawing& art) {
    constexpr double r = meritkoZeme * (polomerNebe + 5);
    const stage::Gradient sklo{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0x9CC4F0, 0.02}, {0.8, 0x9CC4F0, 0.06}, {1, 0x9CC4F0, 0.24}},
        .box = {stredZeme.x - r, stredZeme.y - r, 2 * r, 2 * r}};
    art.line(0.75, 0x9CC4F0, 0.6).fill(sklo).circle(stredZeme, r).endFill().noLine();
}

class Foucault : public stage::Module {
public:
    Foucault();

private:
    void postavOvladace();
    void postavTlacitka();
    void postavPrst();
    void ukazOvladace(bool);  // and the pendulum on the globe: none of it before a place is chosen

    // The opening: a finger shows how the place is chosen.
    void nastaveni();
    void bledniTlacitka(double alpha);  // the buttons wait for the finger too
    void akceParis();
    void paris();

    void kresleni();
    void novyStart();
    void cekat() { kreslit = kreslilose; }
    void nakresliZemi();
    void nastavViditelnost(double z);
    void spust(bool beh) { kreslit = kreslilose = beh; }

    void nastavMisto(kit::Place);
    void dejPeriodu();
    void zmenaZeme();
    void zmenaDial();
    void nastavZmenu(bool otaciSeObloha);

    globalniFoucalt stav;
    bool kreslit = false;     // it runs
    bool kreslilose = false;  // what the buttons chose last
    int casZeme = 0;          // frames since the last start
    double staceni = 0;       // rad that the plane turns in a frame
    kit::Globe zeme{.polomer = polomerZeme};

    Item &MCglobe = kit::addGlobe(*this, "MCglobe", polomerZeme),
         &MCplochaKyvadlo = add("MCplochaKyvadlo"), &MCplochaHvezdy = add("MCplochaHvezdy");
    CdialFoucalt& MCdial = MCplochaKyvadlo.add<CdialFoucalt>("MCdial");
    Hvezdy hvezdy{MCplochaHvezdy};
    SideView MCkyvadlo{*this, xKyvadla, stredZeme.y};
    Hodinky MChodinky{*this, {44, 38}};

    int rust = 0;  // frames that the pendulum on the globe has grown for
    stage::Slider &MCscrollZeme = add<stage::Slider>("MCscrollZeme", 90, true),
                  &MCscrollDial = add<stage::Slider>("MCscrollDial", 170, true);
    stage::Text& sklonZeme = add<stage::Text>(
        "sklonZeme", "",
        stage::TextFormat{.size = 18, .colour = 0xFFFFFF, .align = stage::TextFormat::right});
    stage::Stepper& MCciselnikSirka = add<stage::Stepper>("MCciselnikSirka", 100, 34);
    kit::RunButtons tlacitka{*this, prvniTlacitko};
    stage::Button *tlacitkoHvezda, *tlacitkoKytka, *tlacitkoZeme, *tlacitkoHvezdy;
    Item& prvniMisto = add("prvniMisto");  // a dot on the globe, until the pendulum stands there
    Item& popisky = add("popisky");        // of the controls that the opening hides
    stage::Film& MCprst = add<stage::Film>("MCprst", 20, stage::Film::Draw{}, false);

    stage::Timer timer{*this, 600, [this] { cekat(); }, 1};
    stage::EveryFrame prstJede{*this, [this] { akceParis(); }};
    stage::EveryFrame kyvadloRoste{*this, [this] {
                                       ++rust;
                                       MCdial.roste(stav, stage::smooth(rust, 0, snimkuRustu));
                                       if (rust == snimkuRustu) kyvadloRoste.stop();
                                   }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Foucault::Foucault() : Module(scena) {
    kit::space(*this);
    kresliNebeskouKouli(art);
    kit::airGlow(art, stredZeme, meritkoZeme * polomerZeme);
    for (Item* vrstva : {&MCglobe, &MCplochaKyvadlo, &MCplochaHvezdy}) {
        vrstva->moveTo(stredZeme);
        vrstva->setScale(meritkoZeme);
    }
    for (Item* vrstva : {&MCplochaKyvadlo, &MCplochaHvezdy})
        vrstva->finger = stage::Finger::through;
    MCglobe.handCursor = true;
    postavOvladace();
    postavTlacitka();
    postavPrst();
    kit::addLogoButton(*this, {.inTheDark = true});
    nastaveni();
}

// --- What the scene is made of

void Foucault::postavPrst() {
    kit::pointingHand(MCprst.art, 60);
    MCprst.moveTo(318, 268);
    prvniMisto.art.line(1, 0xFFFFFF).fill(0xE02020).circle(cilPrstu, 4).endFill().noLine();
    prvniMisto.finger = stage::Finger::through;
    MCprst.finger = stage::Finger::through;
    MCprst.pose([this](int snimek) {  // it taps
        MCprst.setScale(1 - 0.18 * std::sin(stage::pi * std::clamp(snimek - 4, 0, 12) / 12));
    });
    MCprst.rule(20, [this] { paris(); });
}

void Foucault::postavOvladace() {
    MCscrollZeme.moveTo(xSklonu - 3, 206);
    MCscrollZeme.setRange(-90, 90, stav.otocenoX - 90);
    MCscrollDial.moveTo(xPohledu - 3, 124);
    MCscrollDial.setRange(0, 90, 60);
    for (stage::Slider* slider : {&MCscrollZeme, &MCscrollDial}) slider->setThumb(29);
    sklonZeme.moveTo(xSklonu + 13, 315);
    sklonZeme.setText("30");
    for (Item* naHvezdach : {static_cast<Item*>(&sklonZeme), &popisky})
        kit::softGround(*naHvezdach, 0x20385C);
    MCciselnikSirka.setFormat({.size = 18});
    MCciselnikSirka.setRange(-90, 90, 0.1, 48.9);
    MCciselnikSirka.moveTo(252, 10);

    Drawing& art = popisky.art;
    art.add(stage::formula("phi", 19, 0xFFFFFF), stage::at(236, 16));
    art.add(stage::formula("[°]", 18, 0xFFFFFF), stage::at(356, 17));
    art.add(stage::formula("[°]", 18, 0xFFFFFF), stage::at(xSklonu + 14, 315));
    art.add(sklonenaZeme(), stage::at(xSklonu, 168));
    // The pendulum from the side and from above.
    art.line(1.5, 0xFFFFFF).moveTo(xPohledu, 90);
    art.lineTo(xPohledu, 100).moveTo(xPohledu - 9, 107);
    art.lineTo(xPohledu + 9, 107).circle(xPohledu, 324, 8).noLine();
    art.fill(0xFFFFFF).circle(xPohledu, 102, 3).circle(xPohledu, 324, 2.5).endFill();

    ukazOvladace(false);
}

void Foucault::ukazOvladace(bool ano) {
    for (Item* ovladac : std::initializer_list<Item*>{&MCscrollZeme, &MCscrollDial, &sklonZeme,
                                                      &MCciselnikSirka, &popisky, &MCdial})
        ovladac->visible = ano;
}

void Foucault::postavTlacitka() {
    constexpr double krok = kit::runButtonSize + 12;
    const auto tlacitko = [this](const char* jmeno, int poradi, stage::Colour barva, auto znak) {
        return &kit::addRoundButton(*this, jmeno, barva, znak, prvniTlacitko.x + krok * poradi,
                                    prvniTlacitko.y);
    };
    tlacitkoHvezda = tlacitko("tlacitkoHvezda", 3, palette::accent, [](Drawing& art) {
        art.line(0.11, 0xFFFFFF);
        for (int i = 0; i < 5; ++i) {  // swings between the ends of a star
            const double u = stage::pi * i / 5;
            art.moveTo(stage::polar(0.5, u));
            art.lineTo(stage::polar(-0.5, u));
        }
        art.noLine();
    });
    tlacitkoKytka = tlacitko("tlacitkoKytka", 4, palette::accent, [](Drawing& art) {
        art.line(0.1, 0xFFFFFF);
        for (int i = 0; i < 5; ++i) {  // petals that begin in the middle
            const double u = 2 * stage::pi * i / 5 - stage::pi / 2;
            const auto bod = [u](double r, double bokem) { return stage::polar(r, u + bokem); };
            const Point a = bod(0.75, -0.55), b = bod(0.75, 0.55);
            art.moveTo(0, 0).cubicTo(a.x, a.y, b.x, b.y, 0, 0);
        }
        art.noLine();
    });
    const auto sipka = [](Drawing& art) {  // around what turns
        art.line(0.1, 0xFFFFFF).arc(0, 0, 0.68, 150, 30 + 360).noLine();
        art.fill(0xFFFFFF).polygon({{0.78, 0.06}, {0.36, 0.22}, {0.74, 0.56}}).endFill();
    };
    tlacitkoZeme = tlacitko("tlacitkoZeme", 5, 0x1F8A70, [sipka](Drawing& art) {
        art.fill(0xFFFFFF).circle(0, 0, 0.36).endFill();
        sipka(art);
    });
    tlacitkoHvezdy = tlacitko("tlacitkoHvezdy", 5, 0x3B4F7A, [sipka](Drawing& art) {
        art.fill(0xFFFFFF).star(0, 0, 5, 0.42, 0.17, -90).endFill();
        sipka(art);
    });
    tlacitkoHvezdy->visible = false;
    kit::ringWhile(*tlacitkoHvezda, [this] { return MCkyvadlo.KYVANI; });  // the chosen start
    kit::ringWhile(*tlacitkoKytka, [this] { return !MCkyvadlo.KYVANI; });
}

// --- The opening

// The first picture; the finger sets out.
void Foucault::nastaveni() {
    MChodinky.nastavHodinky(0);
    nakresliZemi();
    hvezdy.otocitHvezdy(0, stav.otocenoX);
    dejPeriodu();
    zmenaDial();
    bledniTlacitka(0.4);
    prstJede.start();
}

void Foucault::bledniTlacitka(double alpha) {
    for (Item* tlacitko :
         std::initializer_list<Item*>{&tlacitka.tlacitkoG, &tlacitka.tlacitkoY, &tlacitka.tlacitkoR,
                                      tlacitkoHvezda, tlacitkoKytka, tlacitkoZeme})
        tlacitko->alpha = alpha;
}

void Foucault::akceParis() {
    MCprst.moveTo(MCprst.place() + (cilPrstu - MCprst.place()) * 0.1);
    if (std::abs(MCprst.x - cilPrstu.x) > 5) return;
    MCprst.moveTo(cilPrstu);
    MCprst.goPlay(2);
    prstJede.stop();
}

void Foucault::paris() {
    MCprst.stop();
    MCprst.moveTo(-100, -100);
    MCprst.visible = prvniMisto.visible = false;
    ukazOvladace(true);
    bledniTlacitka(1);
    akceKresleni.start();

    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { spust(true); };
    tlacitka.tlacitkoY.onTap = [this](auto&) {
        spust(false);
        kresleni();
    };
    tlacitka.tlacitkoR.onTap = [this](auto&) { spust(false); };
    for (const bool hvezda : {true, false}) {
        (hvezda ? tlacitkoHvezda : tlacitkoKytka)->onTap = [this, hvezda](auto&) {
            MCkyvadlo.KYVANI = hvezda;
            novyStart();
        };
    }
    tlacitkoZeme->onTap = [this](auto&) { nastavZmenu(false); };
    tlacitkoHvezdy->onTap = [this](auto&) { nastavZmenu(true); };
    MCglobe.onTap = [this](const stage::Touch& touch) {
        if (std::hypot(touch.at.x, touch.at.y) > polomerZeme) return;  // beside the globe
        nastavMisto(zeme.dejTransformaceGeo(touch.at));
        MCciselnikSirka.setValue(MCdial.misto.sirka);
    };
    MCciselnikSirka.onChange = [this](double sirka) { nastavMisto({sirka, MCdial.misto.delka}); };
    MCscrollZeme.onChange = [this](double) { zmenaZeme(); };
    MCscrollDial.onChange = [this](double) { zmenaDial(); };
    MCscrollDial.onThumbPress = [this] { kreslit = false; };
    MCscrollDial.onThumbRelease = [this] { kreslit = kreslilose; };

    spust(true);
    nastavViditelnost(MCdial.tocime(stav));
    MCdial.roste(stav, 0);
    kyvadloRoste.start();
    novyStart();
}

// --- The run

void Foucault::kresleni() {
    ++casZeme;
    stav.cas += rychlost * prirustek;
    stav.STOCENI += staceni;
    if (stav.ZMENA) {
        hvezdy.otocitHvezdy(pohyb, stav.otocenoX);
        MCdial.tocime(stav);
    } else {
        stav.otocenoZ = std::fmod(stav.otocenoZ - pohyb, 360);
        nakresliZemi();
        nastavViditelnost(MCdial.tocime(stav));
    }
    MCkyvadlo.kyvame(stav);
    MChodinky.nastavHodinky(casZeme);
}

// The pendulum is held at its start for a moment before it swings.
void Foucault::novyStart() {
    kreslit = false;
    casZeme = 0;
    stav.cas = stav.STOCENI = 0;
    stav.faze = MCkyvadlo.KYVANI ? -stage::pi / 2 : 0;
    MCkyvadlo.novaStopa();
    MChodinky.nastavHodinky(casZeme);
    MCdial.tocime(stav);
    MCkyvadlo.kyvame(stav);
    if (!kreslilose || timer.isRunning()) return;
    timer.reset();
    timer.start();
}

void Foucault::nakresliZemi() {
    zeme.otocenoX = stav.otocenoX;
    zeme.otocenoZ = stav.otocenoZ;
    Drawing& pen = MCglobe.get<Item>("MCkresleni").pen;
    pen.clear();
    zeme.vytvorPevninu(pen);
    constexpr stage::Colour sit = 0xCCCCCC, cervena = 0xFF0000;
    for (const double sirka : {-60.0, -30.0, 30.0, 60.0}) zeme.vytvorRovnobezku(sirka, pen, sit);
    for (int delka = 30; delka <= 330; delka += 30) zeme.vytvorPolednik(delka, pen, sit);
    zeme.vytvorRovnobezku(0, pen, cervena);
    zeme.vytvorPolednik(0, pen, cervena);
    zeme.vytvorPobrezi(pen);
}

// On the far half the pendulum stands behind the globe.
void Foucault::nastavViditelnost(double z) {
    const bool vpredu = z > 0;
    if (vpredu == (indexOf(MCplochaKyvadlo) > indexOf(MCglobe))) return;
    swap(MCglobe, MCplochaKyvadlo);
    MCdial.nastavPoradi(vpredu);
}

// --- The controls

void Foucault::nastavMisto(kit::Place misto) {
    // Half a tenth of a degree goes to the south.
    MCdial.misto = {0 - stage::rounded(-misto.sirka, 1), misto.delka};
    stav.nakresleno = false;
    nastavViditelnost(MCdial.tocime(stav));
    dejPeriodu();
    novyStart();
}

void Foucault::dejPeriodu() {
    const Stoceni stoceni(MCdial.misto.sirka);
    MChodinky.dejPeriodu(stoceni);
    staceni = stoceni.naSnimek();
}

void Foucault::zmenaZeme() {
    const double sklon = MCscrollZeme.value();
    stav.otocenoX = 90 + stage::rounded(sklon);
    sklonZeme.setText(stage::text(0 - stage::rounded(sklon)));
    nakresliZemi();
    stav.nakresleno = false;
    hvezdy.otocitHvezdy(0, stav.otocenoX);
    nastavViditelnost(MCdial.tocime(stav));
}

void Foucault::zmenaDial() {
    const double D = stage::rounded(MCscrollDial.value());
    MCscrollDial.setValue(D);
    MCkyvadlo.zmenaDial(stav, D);
}

void Foucault::nastavZmenu(bool otaciSeObloha) {
    stav.ZMENA = otaciSeObloha;
    tlacitkoZeme->visible = otaciSeObloha;
    tlacitkoHvezdy->visible = !otaciSeObloha;
}

}  // namespace

const stage::Registration here = stage::simulation<Foucault>("gp_foucalt");

}  // namespace gp_foucalt
