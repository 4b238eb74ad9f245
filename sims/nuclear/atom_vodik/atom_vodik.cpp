// The hydrogen atom, twice: as a ladder of energies and as orbits. An electron that falls sends out
// light; one that rises takes it in. The longer the step, the shorter the wave.
#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/info_panel.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/photon.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/nuclear/atom_vodik/levels.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_vodik {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustek = 1.0 / 24;          // s: a tick
constexpr double rychlost = 20;                 // of the electron on its orbit
constexpr int podilHladin = 10;                 // steps of a jump
constexpr double rychlostFoton = 10;            // px a tick
constexpr double vzdalenostFotonu = 100;        // px: from where a photon comes
constexpr int dobaElektronu = podilHladin + 6;  // ticks that it needs
constexpr double sirkaZebriku = 250;            // px: left of the atom
constexpr double xTlacitek = 50, xSipek = 88, odstupX = 7;
constexpr Point jadro{438, 200};
constexpr stage::Colour seda = 0xCCCCCC, stojataVlna = 0x99CCFF;
constexpr stage::Colour noc = 0x0E1926;  // behind the atom
constexpr Point mimo{-200, -200};

enum Vzhled { volna = 1, oznacena };
enum Prechod { klid = 0, pada = 1, spadl = 2, prileta = 10, stoupa = 20, vystoupil = 30 };

// The colour of a level's way and orbit, as it shines in the dark.
stage::Colour barvaHladiny(int L) { return stage::mix(hladina(L).barva, 0xFFFFFF, 0.35); }

double yTlacitka(int L) { return 20 + 35.5 * (hladin - 1 - L); }

void kresliTlacitko(Drawing& art, int L, int vzhled) {
    const stage::Colour barva = stage::mix(hladina(L).barva, palette::ink, 0.15);
    const bool lze = vzhled == volna;
    art.line(2, lze ? barva : seda).fill(lze ? palette::card : palette::shade);
    art.roundRect(-42, -16, 42, 32, 8).endFill().noLine();
    const std::string n = "n = " + std::to_string(L + 1);
    art.add(stage::formula(n, 14, lze ? palette::ink : palette::softInk), stage::at(-38, -9));
}

class Vodik : public stage::Module {
public:
    Vodik();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    struct Vektor {
        int dolni, horni;  // indices of the levels
        Item* item;
    };
    void nakresliPozadi();
    void postavHladiny();
    void postavPanel();
    void postavTlacitka();
    void nastavS0();

    void ukazDrahu();
    void nakresliCary(int L);
    void nakresliVektory();
    void nastavitLambdu(int horni, int dolni, bool emise);
    void nakresliVlnu(stage::Colour, double lambda);
    void ukazSerii();
    Item& vektor(int dolni, int horni);

    void tlacitkoElektron(int L);
    void priletFotonu();
    void zamkni(bool ano);
    void znovuNastavit();
    void kresleni();
    void prechod();
    void dopadl(int L, Prechod dal);
    void vyletFotonu();
    void letFotonu();
    void vytvoritSinusoidu(int L);
    void tlacitkoKlikB();
    double uhelZaTik() const;  // rad
    Point naDraze(double uhel) const;
    void umistiElektron(double uhel);

    bool kreslit = true;
    bool obehy = true;    // the electron is a particle, not a wave
    bool vlneni = false;  // a photon flies off
    int startElektron = klid;
    int hladinaElektron = 0;
    int hladinaOdkud = 0, hladinaKam = 0;    // the upper level of a jump, and the lower one
    double polomer = 0;                      // px
    double cas = 0;                          // rad on the orbit
    double posunHladina = 0, posunAtom = 0;  // px a tick: down the ladder, inwards
    double uhelNarazu = 0, uhelFoton = 0;    // rad: a photon's way to the atom, and from it
    Point elektronAtomPred;
    std::array<double, hladin> amplitudy{};    // px: of the standing waves
    std::array<bool, hladin> smeryAmplitud{};  // rising

    // From back to front.
    Item& MCpaprsek = add("MCpaprsek");
    Item& MCpaprsekCara = add("MCpaprsekCara");
    std::vector<Vektor> vektory;
    std::array<Film*, hladin> MCsipka, tlacitka;
    std::array<Item*, hladin> MCkruznice, vlny;
    Item *MCproton, *MCelektronAtom, *MCelektron;
    Item* MCserie;
    std::array<stage::Text*, 2> serieText;
    kit::InfoPanel* MCpanel;
    Item *MCpodklad, *MClambda, *MCpaprsekLambda;
    stage::Text* lambdaText;
    kit::Photon *MCvlna, *MCvlnaAtom;
    kit::LanguageRoute jazyk{
        *this,
        {"lyman_series", "balmer_series", "paschen_series", "brackett_series", "pfund_series"},
        "s0"};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Vodik::Vodik() : Module({640, 400}, 2) {
    nakresliPozadi();
    postavHladiny();
    postavPanel();
    postavTlacitka();
    raise(*MCpanel);  // over the buttons, wherever it is dragged
    label(2, "s0");
    rule(2, [this] { nastavS0(); });
}

// --- What there is

void Vodik::nakresliPozadi() {
    kit::space(*this);
    art.fill(noc, 0.75).circle(jadro, 187).endFill();
}

void Vodik::postavHladiny() {
    for (int L = 0; L < hladin; ++L) {
        const std::string cislo = std::to_string(L);
        const double y = hladina(L).y;
        Item& cara = add("MChladina" + cislo);
        cara.moveTo(xSipek + 9, y);
        cara.art.line(1.75, palette::card).moveTo(0, 0).lineTo(146, 0).noLine();
        const auto i = std::size_t(L);
        MCsipka[i] = &add<Film>(
            "MCsipka" + cislo, 2,
            [](Drawing& art, int vzhled) {
                art.fill(vzhled == volna ? 0x9AA8B5u : palette::card);
                art.polygon({{0, -3.5}, {8, 0}, {0, 3.5}}).endFill();
            },
            false);
        MCsipka[i]->moveTo(xSipek, y);
    }
    const auto energie = [this](const char* text, double y) {  // right of where the electron goes
        const Drawing vzorec = stage::formula(text, 14, palette::rule);
        art.add(vzorec, stage::at(sirkaZebriku - 8 - vzorec.bounds().right(), y));
    };
    energie("-13.6 [eV]", 373);
    energie("-3.4 [eV]", 161);
    energie("-1.5 [eV]", 72);

    double x = xSipek + 25;
    for (int dolni = 0; dolni < hladin; ++dolni) {
        for (int horni = dolni + 1; horni < hladin; ++horni) {
            Item& item = add("MCvektor" + std::to_string(dolni + 1) + std::to_string(horni + 1));
            item.moveTo(x, hladina(dolni).y);
            item.art.fill(0x9DAEBE).polygon({{0, 0}, {-3, -8}, {3, -8}}).endFill();
            vektory.push_back({dolni, horni, &item});
            x += odstupX;
        }
    }

    for (int L = 0; L < hladin; ++L) {
        Item& kruznice = add("MCkruznice" + std::to_string(L));
        kruznice.moveTo(jadro);
        MCkruznice[L] = &kruznice;
        kruznice.art.line(1.25, barvaHladiny(L), 0.75).circle(0, 0, hladina(L).polomer).noLine();
    }
    for (int L = 0; L < hladin; ++L) vlny[L] = &add("MCpaprsek" + std::to_string(L));
    MCproton = &add("MCproton");
    MCproton->moveTo(jadro);
    const stage::Gradient zar{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFFB36B, 0.55}, {1, 0xFFB36B, 0}},
                              .box = {-26, -26, 52, 52}};
    MCproton->art.fill(zar).circle(0, 0, 26).endFill();
    kit::proton(MCproton->art, {}, 2);
    MCelektronAtom = &add("MCelektronAtom");
    Drawing elektron;
    kit::ball(elektron, 0, 0, 5.5, 0x6FB7FF);  // pale, on the dark ground
    elektron.fill(palette::ink).rect(-3, -0.75, 6, 1.5).endFill();
    MCelektronAtom->art = elektron;
    MCelektron = &add("MCelektron");
    MCelektron->art.add(elektron, stage::at(0, -6.5));  // it stands on its level's line
}

void Vodik::postavPanel() {
    // Photons fly behind the panel.
    MCvlna = &add<kit::Photon>("MCvlna", kit::Photon::Wave{});
    MCvlnaAtom = &add<kit::Photon>("MCvlnaAtom", kit::Photon::Wave{});
    MCserie = &add("MCserie");
    MCserie->x = sirkaZebriku + 8;
    MCserie->finger = stage::Finger::through;
    // The same words twice: dark ones below keep the light ones legible on the orbits.
    for (const auto& [jmeno, barva, posun] :
         {std::tuple{"serieText2", noc, 1.2}, std::tuple{"serieText", 0xFFFFFFu, 0.0}}) {
        auto& text = MCserie->add<stage::Text>(
            jmeno, "", stage::TextFormat{.size = 16, .colour = barva, .bold = true});
        text.moveTo(posun, -21 + posun);
        serieText[posun > 0] = &text;
    }
    kit::softGround(*MCserie, noc);

    MCpanel = &add<kit::InfoPanel>("MCpanel", 300, 82, "celek");
    MCpanel->moveTo(336, 290);
    MCpanel->onPress = [this](auto&) { MCpanel->startDrag(stage::Rect{0, 0, 340, 371}); };
    MCpanel->onSwitch = [this](bool) { ukazSerii(); };
    MCpanel->contents().art.add(
        stage::formula("{1}/{lambda} = R ({1}/{n_1^2} - {1}/{n_2^2})", 15, palette::ink),
        stage::at(14, 11));
    Item& MCpanel2 = MCpanel->get<Item>("MCpanel2");
    MCpanel2.art.add(stage::formula("E_n = -13.6 [eV] / n^2", 15, palette::ink), stage::at(14, 50));
    MCpodklad = &MCpanel2.add("MCpodklad");
    MCpodklad->moveTo(10, 42);
    MCpodklad->art.fill(0xFFFFFF).roundRect(0, 0, 280, 34, 8).endFill();
    MClambda = &MCpanel2.add("MClambda");
    MClambda->moveTo(10, 42);
    lambdaText =
        &MClambda->add<stage::Text>("lambdaText", "", stage::TextFormat{.size = 14, .bold = true});
    lambdaText->moveTo(6, 8);
    MCpaprsekLambda = &MClambda->add("MCpaprsekLambda");
    MCpaprsekLambda->moveTo(106, 17);
}

void Vodik::postavTlacitka() {
    for (int L = 0; L < hladin; ++L) {
        auto& b = add<Film>(
            "tlacitkoElektron" + std::to_string(L), 2,
            [L](Drawing& art, int vzhled) { kresliTlacitko(art, L, vzhled); }, false);
        b.moveTo(xTlacitek, yTlacitka(L));
        b.onTap = [this, L](auto&) { tlacitkoElektron(L); };
        tlacitka[L] = &b;
    }
    constexpr double velikost = 40, x = 10;
    stage::Button& tlacitkoG =
        kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, 220, velikost);
    kit::ringWhile(tlacitkoG, [this] { return kreslit; });
    tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, x, 263, velikost).onTap = [this](auto&) {
        kreslit = false;
        kresleni();
    };
    kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, x, 306, velikost).onTap = [this](auto&) {
        kreslit = false;
    };
    const auto vlnka = [](Drawing& znak) {  // the orbit as a wave
        znak.line(0.13, 0xFFFFFF);
        for (int i = 0; i <= 60; ++i) {
            const Point p =
                stage::polar(0.46 + 0.13 * std::sin(stage::pi * i / 6), stage::pi * i / 30);
            i == 0 ? znak.moveTo(p) : znak.lineTo(p);
        }
        znak.noLine();
    };
    kit::addRoundButton(*this, "tlacitkoB", palette::blueButton, vlnka, x, 349, velikost).onTap =
        [this](auto&) { tlacitkoKlikB(); };
}

void Vodik::nastavS0() {
    hladinaElektron = int(std::floor(stage::random() * hladin));
    polomer = hladina(hladinaElektron).polomer;
    smeryAmplitud.fill(true);
    nakresliVektory();
    MCpodklad->visible = MClambda->visible = MCserie->visible = false;
    for (Item* packet : {MCvlna, MCvlnaAtom}) {
        packet->moveTo(mimo);
        packet->visible = false;
    }
    umistiElektron(0);
    const int L = hladinaElektron;
    MCelektron->moveTo(vektor(std::max(L - 1, 0), std::max(L, 1)).x, hladina(L).y);
    znovuNastavit();
    akceKresleni.start();
}

// --- Levels and light

Item& Vodik::vektor(int dolni, int horni) {
    for (const Vektor& v : vektory)
        if (v.dolni == dolni && v.horni == horni) return *v.item;
    throw std::invalid_argument("no such jump");
}

// The orbit that the electron is on shines.
void Vodik::ukazDrahu() {
    for (int L = 0; L < hladin; ++L) {
        Drawing& pen = MCkruznice[L]->pen;
        pen.clear();
        if (L != hladinaElektron) continue;
        const stage::Colour barva = barvaHladiny(L);
        const double sila = L == 0 ? 0.4 : 1;  // it leaves the proton free
        pen.line(7 * sila, barva, 0.3).circle(0, 0, hladina(L).polomer);
        pen.line(2 * sila, barva).circle(0, 0, hladina(L).polomer).noLine();
    }
}

// From the buttons to the markers of their levels.
void Vodik::nakresliCary(int soucasna) {
    MCpaprsek.pen.clear();
    for (const int n : {6, 5, 4, 3, 2, 1}) {
        const int L = n - 1;
        const double d = n == 1 ? 20 : 5 + (7 - n) * 5;
        MCpaprsek.pen.line(1, L == soucasna ? seda : barvaHladiny(L), 0.8);
        MCpaprsek.pen.moveTo(xTlacitek, yTlacitka(L)).lineTo(xTlacitek + d, yTlacitka(L));
        MCpaprsek.pen.lineTo(xTlacitek + d, hladina(L).y).lineTo(xSipek, hladina(L).y);
    }
}

void Vodik::nakresliVektory() {
    MCpaprsekCara.pen.clear();
    MCpaprsekCara.pen.line(1, seda, 0.45);
    for (const Vektor& v : vektory)
        MCpaprsekCara.pen.moveTo(v.item->x, v.item->y - 4).lineTo(v.item->x, hladina(v.horni).y);
}

void Vodik::nastavitLambdu(int horni, int dolni, bool emise) {
    const double lambda = vlnovaDelka(horni, dolni);  // m
    const stage::Colour barva = barvaSvetla(horni, dolni);
    for (stage::Text* text : serieText) text->setText(jazyk[hladina(dolni).serie]);
    MCserie->y = hladina(dolni).y;

    MClambda->visible = MCpodklad->visible = emise;
    MCpaprsekLambda->pen.clear();
    if (emise) {
        const auto solid = stage::ColourChange::tint(barva);
        MClambda->colour = solid;
        const bool bleda = (barva >> 8 & 0xFF) > 0x80;  // the pale blue of 486 nm
        MCpodklad->colour = stage::ColourChange::tint(bleda ? 0x14202E : 0xDDE6EE);
        Item& sipka = vektor(dolni, horni);
        if (sipka.colour != solid) {  // it stays: once is enough
            sipka.colour = solid;
            // A pale rim, by which dark light too is seen on the dark ground.
            for (const stage::LineStyle& tah : {stage::LineStyle{3.5, 0xFFFFFF}, {1.5, barva}}) {
                MCpaprsekCara.pen.line(tah).moveTo(sipka.place()).lineTo(sipka.x, hladina(horni).y);
                MCpaprsekCara.pen.polygon(
                    {{sipka.x, sipka.y}, {sipka.x - 3, sipka.y - 8}, {sipka.x + 3, sipka.y - 8}});
            }
        }
        lambdaText->setText("λ = " + kit::tisice(stage::rounded(lambda * 1e9)) + " nm");
        nakresliVlnu(barva, lambda * 1e9);
    }
    ukazSerii();
    const double delka = stage::onLine(lambda, {vlnovaDelka(hladin - 1, 0), 5},  // px
                                       {vlnovaDelka(hladin - 1, hladin - 2), 50});
    // Light that no eye sees is black, which the dark ground would hide.
    const stage::Colour naTmavem = barva == 0 ? palette::card : barva;
    for (kit::Photon* packet : {MCvlna, MCvlnaAtom}) packet->zmenaVlny(naTmavem, delka / 10);
}

void Vodik::nakresliVlnu(stage::Colour barva, double lambda) {
    constexpr int delka = 170;  // px
    Drawing& pen = MCpaprsekLambda->pen;
    pen.line(0.1, barva).moveTo(0, 0);
    for (int i = 0; i < 10 * delka; ++i) {
        const double x = 0.1 * i;
        pen.lineTo(x, -10 * std::sin(40 * 2 * stage::pi * x / lambda));
    }
    pen.line(1, 0xFFFFFF).moveTo(-5, 0).lineTo(delka, 0).moveTo(0, -10).lineTo(0, 10);
}

void Vodik::ukazSerii() { MCserie->visible = MCpanel->isOpen() && MClambda->visible; }

// --- Jumps

void Vodik::tlacitkoElektron(int L) {
    if (startElektron != klid || L == hladinaElektron) return;
    cas = std::fmod(cas, 2 * stage::pi);
    const bool emise = L < hladinaElektron;
    hladinaOdkud = std::max(L, hladinaElektron);
    hladinaKam = std::min(L, hladinaElektron);
    MCelektron->x = vektor(hladinaKam, hladinaOdkud).x;
    nastavitLambdu(hladinaOdkud, hladinaKam, emise);
    posunHladina = (hladina(hladinaKam).y - hladina(hladinaOdkud).y) / podilHladin;
    posunAtom = (hladina(hladinaOdkud).polomer - hladina(hladinaKam).polomer) / podilHladin;
    startElektron = emise ? pada : prileta;
    if (!emise) priletFotonu();
    MCvlna->visible = MCvlnaAtom->visible = true;
    zamkni(true);
}

// In both views a photon sets out so that it meets the electron at the same moment.
void Vodik::priletFotonu() {
    vlneni = false;
    MCvlna->moveTo(MCelektron->x + vzdalenostFotonu, MCelektron->y - vzdalenostFotonu);
    MCvlna->rotation = 315;
    MCvlna->unrolled = MCvlnaAtom->unrolled = INFINITY;
    const Point P = naDraze(cas + dobaElektronu * uhelZaTik());
    const Point od = P - jadro;
    uhelNarazu = std::atan2(od.y, od.x) + stage::pi - 2 * stage::pi / 10;
    MCvlnaAtom->rotation = stage::degrees(uhelNarazu);
    MCvlnaAtom->moveTo(P + stage::polar(vzdalenostFotonu, uhelNarazu));
    // While all is halted, too, one sees what is coming.
    MCvlna->vlnit(cas);
    MCvlnaAtom->vlnit(cas);
}

void Vodik::zamkni(bool ano) {
    for (std::size_t i = 0; i < tlacitka.size(); ++i) {
        tlacitka[i]->enabled = tlacitka[i]->handCursor = !ano;
        tlacitka[i]->goTo(ano ? oznacena : volna);
        MCsipka[i]->goTo(ano ? oznacena : volna);
    }
}

void Vodik::znovuNastavit() {
    zamkni(false);
    nakresliCary(hladinaElektron);
    ukazDrahu();
    const auto i = std::size_t(hladinaElektron);
    tlacitka[i]->enabled = tlacitka[i]->handCursor = false;
    tlacitka[i]->goTo(oznacena);
    MCsipka[i]->goTo(oznacena);
    startElektron = klid;
}

double Vodik::uhelZaTik() const {
    const int n = hladinaElektron + 1;
    return rychlost * prirustek / (5 * n);
}

Point Vodik::naDraze(double uhel) const {
    return {jadro.x - polomer * std::cos(uhel), jadro.y + polomer * std::sin(uhel)};
}

// On the lowest orbit it is drawn smaller, so that the proton is seen beside it.
void Vodik::umistiElektron(double uhel) {
    MCelektronAtom->moveTo(naDraze(uhel));
    MCelektronAtom->setScale(std::min(0.105 * polomer, 1.0));
}

void Vodik::kresleni() {
    cas += uhelZaTik();
    umistiElektron(cas);
    if (!obehy) vytvoritSinusoidu(hladinaElektron);
    prechod();
    if (vlneni) letFotonu();
}

void Vodik::prechod() {
    constexpr double skoro = 1e-6;  // px: the ten steps needn't sum up to the last digit
    switch (startElektron) {
        case pada:
            if (MCelektron->y + posunHladina >= hladina(hladinaKam).y - skoro) {
                dopadl(hladinaKam, spadl);
                vyletFotonu();
            } else {
                MCelektron->y += posunHladina;
                polomer -= posunAtom;
                elektronAtomPred = MCelektronAtom->place();
            }
            break;
        case prileta:
            if (MCvlna->x > MCelektron->x) {
                MCvlna->moveTo(MCvlna->place() - stage::polar(rychlostFoton, -stage::pi / 4));
                MCvlnaAtom->moveTo(MCvlnaAtom->place() -
                                   stage::polar(vzdalenostFotonu / dobaElektronu, uhelNarazu));
                MCvlna->vlnit(cas);
                MCvlnaAtom->vlnit(cas);
            } else {
                startElektron = stoupa;
                for (Item* packet : {MCvlna, MCvlnaAtom}) {
                    packet->visible = false;
                    packet->moveTo(mimo);
                }
            }
            break;
        case stoupa:
            if (MCelektron->y - posunHladina <= hladina(hladinaOdkud).y + skoro) {
                dopadl(hladinaOdkud, vystoupil);
            } else {
                MCelektron->y -= posunHladina;
                polomer += posunAtom;
            }
            break;
        case spadl:
        case vystoupil:
            znovuNastavit();
            break;
        default:
            break;
    }
}

void Vodik::dopadl(int L, Prechod dal) {
    MCelektron->y = hladina(L).y;
    vlny[hladinaElektron]->pen.clear();
    hladinaElektron = L;
    polomer = hladina(L).polomer;
    startElektron = dal;
}

void Vodik::vyletFotonu() {
    vlneni = true;
    MCvlna->moveTo(MCelektron->place());
    MCvlna->rotation = 45;
    MCvlna->unrolled = MCvlnaAtom->unrolled = 0;
    MCvlnaAtom->moveTo(MCelektronAtom->place());
    const Point zpet = elektronAtomPred - MCelektronAtom->place();
    uhelFoton = std::atan2(zpet.y, zpet.x);
    MCvlnaAtom->rotation = stage::degrees(uhelFoton);
}

// It unrolls from the electron as it flies off.
void Vodik::letFotonu() {
    constexpr double konec = 25;  // rad
    if (cas >= konec) {
        vlneni = false;
        return;
    }
    MCvlna->moveTo(MCvlna->place() - stage::polar(rychlostFoton, stage::pi / 4));
    MCvlnaAtom->moveTo(MCvlnaAtom->place() - stage::polar(rychlostFoton, uhelFoton));
    MCvlna->unrolled = MCvlnaAtom->unrolled = std::abs(stage::rounded(MCvlna->x - MCelektron->x));
    MCvlna->vlnit(cas);
    MCvlnaAtom->vlnit(cas);
}

// n waves fit around the nth orbit.
void Vodik::vytvoritSinusoidu(int L) {
    const auto i = std::size_t(L);
    const double rozkyv = L == 0 ? 6 : 10;  // px
    double& A = amplitudy[i];
    A += smeryAmplitud[i] ? 1 : -1;
    if (A >= rozkyv) smeryAmplitud[i] = false;
    if (A <= -rozkyv) smeryAmplitud[i] = true;

    Drawing& pen = vlny[i]->pen;
    pen.clear();
    pen.line(1, stojataVlna);
    const double r = hladina(L).polomer;
    for (const double faze : {0.0, stage::pi}) {
        pen.moveTo(jadro.x - r, jadro.y);
        for (int j = 0; 0.03 * j <= 2 * stage::pi + 0.1; ++j) {
            const double fi = 0.03 * j, ro = r + A * std::sin(faze + (L + 1) * fi);
            pen.lineTo(jadro - stage::polar(ro, fi));
        }
    }
}

void Vodik::tlacitkoKlikB() {
    obehy = !obehy;
    if (obehy)
        vlny[hladinaElektron]->pen.clear();
    else if (!kreslit)
        vytvoritSinusoidu(hladinaElektron);  // while it is halted nothing else draws it
    MCelektronAtom->visible = obehy;
}

}  // namespace

const stage::Registration here = stage::simulation<Vodik>("atom_vodik");

}  // namespace atom_vodik
