// Holes wander through silicon between two charged plates: an electron jumps into the hole towards
// plus, and leaves one behind on the side of minus.
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/common/silicon_lattice.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace pol_pohyb_der {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr Point stred{320, 200};  // px: the lattice's middle

constexpr int radky = kit::SiliconLattice::radky, sloupce = kit::SiliconLattice::sloupce;
constexpr int pocetElektronu = 4 * kit::SiliconLattice::pocetAtomu;
constexpr int pocetDer = 5;
constexpr int POCET = 3;         // jumps at once, at most
constexpr double krokSkoku = 5;  // px that a jumping electron flies in a frame

// --- Where a hole can go. Electrons have one number through the whole lattice: 4 * atom + 0 to 3.

struct Misto {
    int sloupec, radek;  // of its atom
    int elektron;        // 0 to 3: towards the next row, the next column, the previous ones

    int poradi() const { return 4 * (radky * sloupec + radek) + elektron; }
    bool jeVmrizce() const {
        return sloupec >= 0 && sloupec < sloupce && radek >= 0 && radek < radky;
    }
};

Misto misto(int poradi) { return {poradi / 4 / radky, poradi / 4 % radky, poradi % 4}; }

// The electrons that can jump into this hole, all on the side of minus. With minus at the right the
// lattice looks as it does with minus at the left, turned by half a turn.
std::vector<int> sousede(int dira, bool minusVlevo) {
    static const std::vector<Misto> kroky[4] = {
        // from the hole's atom, with minus at the left
        {{0, 0, 3}, {0, 1, 2}, {-1, 0, 0}},
        {{0, 0, 0}, {0, 0, 2}},
        {{0, 0, 3}, {-1, 0, 1}, {-1, 0, 2}, {-1, -1, 0}, {0, -1, 3}},
        {{-1, 0, 0}, {-1, 0, 1}}};
    const Misto odkud = misto(dira);
    const int smer = minusVlevo ? 1 : -1, pootoceni = minusVlevo ? 0 : 2;
    std::vector<int> nalezeni;
    for (const Misto& krok : kroky[(odkud.elektron + pootoceni) % 4]) {
        const Misto m{odkud.sloupec + smer * krok.sloupec, odkud.radek + smer * krok.radek,
                      (krok.elektron + pootoceni) % 4};
        if (m.jeVmrizce()) nalezeni.push_back(m.poradi());
    }
    return nalezeni;
}

// Holes leave the lattice on the bonds that stick out at minus, and come in on those at plus.
Misto okraj(bool vlevo, int radek) {
    return vlevo ? Misto{0, radek, 3} : Misto{sloupce - 1, radek, 1};
}

int nahodne(int pocet) { return int(pocet * stage::random()); }

// --- The lattice with its holes

class CelektronPohybDerExterni;

struct Krystal {
    explicit Krystal(Item& MCatomy);
    CelektronPohybDerExterni& elektron(int poradi) const;

    kit::SiliconLattice mrizka;
    std::array<int, pocetDer> diry;  // the electrons that are missing; -1: none yet
    int PROBIHAJICI = 0;             // jumps
};

// A place for an electron. As a hole it carries out the jump of the electron that comes into it.
class CelektronPohybDerExterni : public kit::BondElectron {
public:
    CelektronPohybDerExterni(int poradi, Krystal& krystal);

    void nastavDiru();  // the electron is missing
    // Electron `cil` jumps in, and hole `volna` moves there.
    void spustKresleni(int cil, int volna);
    void novaCesta(int cil, int volna);  // the hole moves there at once
    void kresleni();                     // a step of the jump

    bool blokovat = false;  // it is a hole, or its electron has been chosen to jump
    bool vAkci = false;     // an electron is on its way in
    bool kreslit = false;   // and moves on by itself

private:
    void blokovatElektron() { blokovat = true; }
    void vyberElektron(int cil, int volna);
    void dokonci();  // the electron is here, the hole is where it came from

    Krystal& krystal;
    int novaDira = -1;
    int volna = 0;
    CelektronPohybDerExterni* MCnovaDira = nullptr;
    double vzdalenost = 0;  // px from here to where the electron came from
    double uhel = 0;        // rad: towards there, counterclockwise from the right
    double urazil = 0;      // px
    bool zmena = false;     // past half the way: its picture is now the one of this place
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Krystal::Krystal(Item& MCatomy)
    : mrizka(MCatomy,
             [this](int n) { return std::make_unique<CelektronPohybDerExterni>(n, *this); }) {
    diry.fill(-1);
    mrizka.okoloX = 0;  // the plates hold it between them,
    mrizka.okoloY = 1;  // as far as they reach
}

CelektronPohybDerExterni& Krystal::elektron(int poradi) const {
    const auto& atom = *mrizka.atomy[poradi / 4];
    return static_cast<CelektronPohybDerExterni&>(*atom.elektrony[poradi % 4]);
}

// --- Jump

// A hole is seen before the electrons that stay in their places.
CelektronPohybDerExterni::CelektronPohybDerExterni(int poradi, Krystal& krystal)
    : BondElectron(poradi), krystal(krystal) {
    constexpr double zar = 17;  // px
    MCdira.pen.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFF8A78, 0.75}, {0.4, 0xFF8A78, 0.4}, {1, 0xFF8A78, 0}},
                        .box = {-zar, -zar, 2 * zar, 2 * zar}});
    MCdira.pen.circle(0, 0, zar).endFill();
    MCdira.setScale(1.3);
}

void CelektronPohybDerExterni::nastavDiru() {
    MCelektron.visible = false;
    MCdira.visible = true;
    blokovat = true;
}

void CelektronPohybDerExterni::vyberElektron(int cil, int slot) {
    novaDira = cil;
    volna = slot;
    MCnovaDira = &krystal.elektron(cil);
    MCnovaDira->MCdira.visible = true;
    MCnovaDira->blokovatElektron();
}

// What jumps is the brightest thing in the lattice.
void rozsvit(Item& elektron, bool sviti) {
    elektron.colour = {};
    if (sviti) elektron.colour.offset = {20, 130, 70};
    elektron.setScale(sviti ? 1.35 : 1);
}

void CelektronPohybDerExterni::spustKresleni(int cil, int slot) {
    vyberElektron(cil, slot);
    const Point tam = krystal.mrizka.place(*MCnovaDira) - krystal.mrizka.place(*this);
    vzdalenost = std::hypot(tam.x, tam.y);
    uhel = -std::atan2(tam.y, tam.x);
    urazil = 0;
    zmena = false;
    rozsvit(MCnovaDira->MCelektron, true);
    rozsvit(MCelektron, true);
    ++krystal.PROBIHAJICI;
    kreslit = true;
    vAkci = true;
    akceKresleni.start();
}

void CelektronPohybDerExterni::kresleni() {
    urazil += krokSkoku;
    const Point odtud = stage::polar(1, -uhel);
    if (!zmena) {
        MCnovaDira->MCelektron.moveTo(odtud * -urazil);
        if (urazil > vzdalenost / 2) {
            zmena = true;
            MCelektron.visible = true;
            MCnovaDira->MCelektron.visible = false;
        }
    }
    if (zmena) MCelektron.moveTo(odtud * (vzdalenost - urazil));
    if (urazil <= vzdalenost - krokSkoku - 1) return;
    dokonci();
    akceKresleni.stop();
    --krystal.PROBIHAJICI;
}

void CelektronPohybDerExterni::novaCesta(int cil, int slot) {
    vyberElektron(cil, slot);
    dokonci();
}

void CelektronPohybDerExterni::dokonci() {
    MCelektron.moveTo(0, 0);
    MCelektron.visible = true;
    MCdira.visible = false;
    MCnovaDira->MCelektron.moveTo(0, 0);
    MCnovaDira->nastavDiru();
    rozsvit(MCelektron, false);
    rozsvit(MCnovaDira->MCelektron, false);
    krystal.diry[volna] = novaDira;
    blokovat = false;
    kreslit = false;
    vAkci = false;
}

// --- Plates: they lie in the lattice's plane, one to each side.

constexpr double deskaOd = 430, deskaDo = 630;  // px from the lattice's middle
constexpr double deskaPul = 525;                // px: half its length

struct Barvy {
    stage::Colour vypln, obrys;
};
constexpr Barvy kladna{0xFF0000, 0xFF9900}, zaporna{0x0000FF, 0x0099FF};

void kresliDesku(stage::Drawing& pen, const kit::View& pohled, int strana, bool plus) {
    const Barvy& barvy = plus ? kladna : zaporna;
    const auto bod = [&](double x, double y) { return pohled.image({strana * x, y, 0}); };
    pen.line(1, barvy.obrys, 0.9).fill(barvy.vypln, 0.9);
    pen.polygon({bod(deskaOd, -deskaPul), bod(deskaDo, -deskaPul), bod(deskaDo, deskaPul),
                 bod(deskaOd, deskaPul)});
    pen.endFill();
    if (std::cos(stage::radians(pohled.otoceniX)) < 0.1) return;  // edge-on it has no face

    // Signs along the inner edge, so that those in the plate's corner are seen from the start.
    constexpr double pul = 6.5;        // px: half a sign
    constexpr double rozestup = 62.8;  // px from one to the next
    constexpr double odHrany = 9;      // px, as it is seen
    const Point ven = pohled.image({1, 0, 0}), podel = pohled.image({0, 1, 0});
    const double zkraceni =
        std::abs(ven.x * podel.y - ven.y * podel.x) / std::hypot(podel.x, podel.y);
    const double x = deskaOd + std::min(odHrany / zkraceni, (deskaDo - deskaOd) / 2);
    pen.line(3.5, 0xFFFFFF);
    for (double y = -8 * rozestup; y <= 8 * rozestup; y += rozestup) {
        const Point p = bod(x, y);  // upright, however the plate lies: a slanting plus is an x
        pen.moveTo(p.x - pul, p.y).lineTo(p.x + pul, p.y);
        if (plus) pen.moveTo(p.x, p.y - pul).lineTo(p.x, p.y + pul);
    }
    pen.noLine();
}

// The plates themselves are hardly in the picture: their light falls far into the lattice, so that
// one sees where minus and plus are. Below the plate it fades out, or it would have an edge beyond
// the plate's ends.
void kresliZari(stage::Drawing& pen, const kit::View& pohled, int strana, bool plus) {
    constexpr double dosah = 340, pul = 1500;  // px: from the plate inward, half its length
    const stage::Colour barva = plus ? 0xFF3A3A : 0x3A6CFF;
    const stage::Rect kde{deskaOd - dosah, -pul, dosah + deskaDo - deskaOd, 2 * pul};
    stage::Drawing zare;
    zare.fill(stage::Gradient{
        .stops = {{0, barva, 0}, {dosah / kde.width, barva, 0.5}, {1, barva, 0}}, .box = kde});
    zare.rect(kde.x, kde.y, kde.width, kde.height).endFill();
    const Point x = pohled.image({double(strana), 0, 0}), y = pohled.image({0, 1, 0});
    pen.add(zare, {x.x, x.y, y.x, y.y, 0, 0});
}

// The polarity button shows what it has set: plate, lattice, plate.
void kresliPolaritu(stage::Drawing& art, bool plusVpravo, double sirka, double vyska,
                    stage::ButtonState stav) {
    const double deska = 0.28 * sirka, pul = vyska / 2, arm = 0.18 * vyska;
    art.fill(stav == stage::ButtonState::pressed ? palette::rule : palette::card);
    art.roundRect(0, 0, sirka, vyska, velikosti.corner).endFill();
    for (const bool vpravo : {false, true}) {
        const bool plus = vpravo == plusVpravo;
        const double x = vpravo ? sirka - deska - 4 : 4, m = x + deska / 2;
        art.fill(plus ? 0xE02020 : 0x2040E0).roundRect(x, 4, deska, vyska - 8, 6).endFill();
        art.line(3, 0xFFFFFF).moveTo(m - arm, pul).lineTo(m + arm, pul);
        if (plus) art.moveTo(m, pul - arm).lineTo(m, pul + arm);
        art.noLine();
    }
    art.fill(0x8A99A8);
    for (const double dx : {-6, 6})
        for (const double dy : {-8, 0, 8}) art.circle(sirka / 2 + dx, pul + dy, 2.5);
    art.endFill();
}

// --- Scene

class PohybDer : public stage::Module {
public:
    PohybDer();

private:
    void postavTlacitka();
    void nastaveni();  // the lattice and its five holes

    void kresleni();
    void zkusDiru();  // one of them, at random
    void najdiElektrony(int slot);

    void zmenaPohledu();
    void nakresliPlusMinus();

    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikPolarita();

    CelektronPohybDerExterni& dira(int slot) { return krystal.elektron(krystal.diry[slot]); }

    Item& MCzare = add("MCzare");
    Item& MCatomy = add("MCatomy");
    Item& MCznamenka = add("MCznamenka");  // the plates: they end the lattice's bonds
    Krystal krystal{MCatomy};
    bool SMER = true;  // plus is at the right
    bool kreslit = false;

    Item& MCukazovatko = add("MCukazovatko");
    kit::ViewHandle otaceni{MCukazovatko, krystal.mrizka.otoceniX, krystal.mrizka.otoceniZ,
                            krystal.mrizka.handle(), [this] { zmenaPohledu(); }};
    Item *tlacitkoBR = nullptr, *tlacitkoRB = nullptr;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

PohybDer::PohybDer() : Module(scena) {
    kit::darkRoom(*this);
    MCatomy.moveTo(stred);
    MCznamenka.moveTo(stred);
    MCzare.moveTo(stred);
    kit::drawViewSign(MCukazovatko.art, 21);
    postavTlacitka();
    nastaveni();
    kreslit = true;
    akceKresleni.start();
}

void PohybDer::postavTlacitka() {
    const double velikost = velikosti.runButton, mezera = velikosti.gap;
    const double y = scena.height - mezera - velikost;
    constexpr double roh = 40;  // px: there the right plate and its sign are seen
    double x = scena.width - roh - mezera - velikost;
    kit::addRunButton(*this, "tlacitkoY", kit::Run::step, x, y).onTap = [this](auto&) {
        tlacitkoKlikY();
    };
    x -= mezera + velikost;
    stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, y);
    kit::ringWhile(tlacitkoG, [this] { return kreslit; });
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    const double sirka = 92;
    x -= mezera + sirka;
    const auto polarita = [&](const char* jmeno, bool plusVpravo) {
        auto& tlacitko = add<stage::Button>(jmeno, "", sirka, velikost);
        tlacitko.moveTo(x, y);
        tlacitko.setLook([=](stage::Drawing& art, stage::ButtonState stav) {
            kresliPolaritu(art, plusVpravo, sirka, velikost, stav);
        });
        tlacitko.onTap = [this](auto&) { tlacitkoKlikPolarita(); };
        tlacitko.visible = plusVpravo == SMER;
        return &tlacitko;
    };
    tlacitkoBR = polarita("tlacitkoBR", true);
    tlacitkoRB = polarita("tlacitkoRB", false);
}

// The first hole is at the atom in the middle; the others are anywhere, each at a place of its own.
void PohybDer::nastaveni() {
    for (int k = 0; k < kit::SiliconLattice::pocetAtomu; ++k) krystal.mrizka.addAtom();
    nakresliPlusMinus();
    krystal.mrizka.otoc();

    constexpr int prostredni = kit::SiliconLattice::pocetAtomu / 2;
    for (int slot = 0; slot < pocetDer; ++slot) {
        int n = slot == 0 ? 4 * prostredni + nahodne(4) : nahodne(pocetElektronu);
        while (krystal.elektron(n).blokovat) n = (n + 1) % pocetElektronu;
        krystal.diry[slot] = n;
        krystal.elektron(n).nastavDiru();
    }
}

void PohybDer::kresleni() {
    krystal.mrizka.otoc();
    if (krystal.PROBIHAJICI < POCET) zkusDiru();
}

void PohybDer::zkusDiru() {
    const int slot = nahodne(pocetDer);
    if (!dira(slot).kreslit) najdiElektrony(slot);
}

void PohybDer::najdiElektrony(int slot) {
    const int odkud = krystal.diry[slot];
    const Misto kde = misto(odkud);
    if (odkud == okraj(SMER, kde.radek).poradi()) {
        const int cil = okraj(!SMER, nahodne(radky)).poradi();
        if (!krystal.elektron(cil).blokovat) dira(slot).novaCesta(cil, slot);
        return;
    }
    std::vector<int> volni = sousede(odkud, SMER);
    std::erase_if(volni, [this](int n) { return krystal.elektron(n).blokovat; });
    if (!volni.empty()) dira(slot).spustKresleni(volni[nahodne(int(volni.size()))], slot);
}

void PohybDer::zmenaPohledu() {
    krystal.mrizka.vypocitejodstupy();
    krystal.mrizka.otoc();
    nakresliPlusMinus();
}

void PohybDer::nakresliPlusMinus() {
    const kit::View pohled{.otoceniX = krystal.mrizka.otoceniX,
                           .otoceniZ = krystal.mrizka.otoceniZ};
    MCznamenka.pen.clear();
    MCzare.pen.clear();
    for (const int strana : {-1, 1}) {
        const bool plus = (strana > 0) == SMER;
        kresliZari(MCzare.pen, pohled, strana, plus);
        kresliDesku(MCznamenka.pen, pohled, strana, plus);
    }
}

// --- Controls

void PohybDer::tlacitkoKlikG() {
    for (int slot = 0; slot < pocetDer; ++slot)
        if (dira(slot).vAkci) dira(slot).kreslit = true;
    kreslit = true;
}

// It holds the jumps and moves each a step on; when there is none, it starts one, which then runs
// to its end.
void PohybDer::tlacitkoKlikY() {
    for (int slot = 0; slot < pocetDer; ++slot) {
        auto& plnena = dira(slot);
        if (!plnena.vAkci) continue;
        plnena.kreslit = false;
        plnena.kresleni();
    }
    if (krystal.PROBIHAJICI == 0) zkusDiru();
    kreslit = false;
}

void PohybDer::tlacitkoKlikPolarita() {
    SMER = !SMER;
    tlacitkoBR->visible = SMER;
    tlacitkoRB->visible = !SMER;
    nakresliPlusMinus();
}

const stage::Registration here = stage::simulation<PohybDer>("pol_pohyb_der");

}  // namespace
}  // namespace pol_pohyb_der
