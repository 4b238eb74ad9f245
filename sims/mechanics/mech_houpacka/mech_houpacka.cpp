// Newton's cradle: as many balls leave the row as have struck it.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/click.h"
#include "common/handle.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace mech_houpacka {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int pocetKouli = 6, zadna = -1;
constexpr double polomer = 29;                                                // px
constexpr std::array<int, pocetKouli> poziceX{172, 231, 290, 349, 408, 467};  // the balls at rest
constexpr std::array<int, pocetKouli> poziceX1{157, 222, 288, 352, 418, 483},
    poziceX2{184, 238, 293, 347, 402, 456};  // where they hang in front and behind
constexpr double poziceY = 254, poziceY1 = 34, poziceY2 = 53, stinY = 318;
constexpr double delkaP = 210.5, plnyRozkyv = 100, minAmplituda = 20;  // px
constexpr double prirustek = 1.0 / 24, perioda = 2;                    // s
enum Stav { klid, jednaSkupina, pripraveno };  // nothing raised, one group, both or running
enum class Kam { obe, vlevo, vpravo };         // where a group may swing

struct Koule {
    Item *koule, *stin, *ukazovatko, *paprsek;
};

class Houpacka : public stage::Module {
public:
    Houpacka();

private:
    void postavStojan();
    void postavKouli(int i);
    void pohybKouli(bool leva, int i, double t, Kam);
    void ukazUkazovatka(int od, int po, bool videt);
    void nastaveni(bool sUkazovatky);
    void nahodaKoule();
    void kresleni();
    void uder();
    void mouseDOWN(int i);
    void mouseMOVE();
    void konecNastaveni();
    void rozjed();
    void tlacitkoKlikY();
    void pripravTlacitko(bool zelene);

    double amplituda = plnyRozkyv;  // px
    double cas = 0;                 // s: of the half swing
    int pocetKliku = 0;             // strikes since the swing began to be damped
    int LEVA = zadna;               // the innermost ball of the group that moves at the left,
    int PRAVA = zadna;              // and of that at the right
    int NASTAVENO = klid;           // a Stav
    int aktualniKoule = 0;          // the ball that is being raised
    bool nastavovani = false;       // one is
    bool VLEVO = true;              // the first group was raised to the left
    bool kreslit = false;           // it swings
    bool tlumeni = false;           // and comes to rest
    bool zvuk = true;
    std::array<Koule, pocetKouli> koule;

    kit::RunButtons tlacitka{*this, {14, 346}};
    stage::Button& tlacitkoG2 = kit::addRunButton(*this, "tlacitkoG2", kit::Run::go, 14, 346);
    stage::Button& tlacitkoNahoda = kit::addRoundButton(
        *this, "tlacitkoNahoda", palette::blueButton,
        [](stage::Drawing& bila) {  // a die
            bila.fill(palette::card)
                .roundRect(-0.42, -0.42, 0.84, 0.84, 0.16)
                .endFill()
                .fill(palette::blueButton);
            for (const stage::Point p :
                 {stage::Point{-0.2, -0.2}, {0.2, -0.2}, {0, 0}, {-0.2, 0.2}, {0.2, 0.2}})
                bila.circle(p, 0.09);
            bila.endFill();
        },
        182, 346);
    stage::Film& tlacitkoZvuk = kit::addSoundToggle(*this, "tlacitkoZvuk", 574, 348);
    stage::Sound snd{"CzvukNewton2", kit::clickSound()};
    stage::EveryFrame akceKresleni{
        *this, [this] {
            if (kreslit) kresleni();
            const stage::Point prst = fromScreen(stage::Stage::now().finger());
            if (nastavovani && std::abs(prst.x - koule[aktualniKoule].ukazovatko->x) > polomer)
                konecNastaveni();
        }};
};

Houpacka::Houpacka() : Module(scena) {
    postavStojan();
    for (int i = 0; i < pocetKouli; ++i) postavKouli(i);
    Item& predniRam = add("predniRam");
    predniRam.finger = stage::Finger::through;
    for (const auto& [sirka, barva] : {std::pair{8.0, 0x8795A3u}, std::pair{2.5, 0xE6ECF2u}})
        predniRam.art.line(sirka, barva)
            .polyline({{134, 324}, {134, poziceY1}, {506, poziceY1}, {506, 324}})
            .noLine();
    tlacitkoG2.setEnabled(false);

    kit::ringWhile(tlacitka.tlacitkoG, [this] { return kreslit; });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        rozjed();
        kreslit = true;
        cas = perioda / 4;
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        tlumeni = true;
        nastaveni(true);
    };
    tlacitkoNahoda.onTap = [this](auto&) {
        tlumeni = false;
        nastaveni(true);
        nahodaKoule();
    };
    tlacitkoZvuk.onTap = [this](auto&) {
        zvuk = !zvuk;
        tlacitkoZvuk.goTo(zvuk ? 1 : 2);
    };
    nastaveni(true);
    nahodaKoule();
    akceKresleni.start();
}

void Houpacka::postavStojan() {
    kit::room(*this);
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0xC3CFDA}, {1, 0xE8EEF3}}, .box = {0, 296, 640, 104}, .turn = 90});
    backdrop.rect(-kit::beyond, 296, 640 + 2 * kit::beyond, 104 + kit::beyond).endFill();
    // Two frames of steel, the farther one smaller, on a wooden base.
    art.fill(0, 0.12).ellipse(320, 336, 232, 14).endFill();
    art.line(1, 0x7E5A30)
        .fill(stage::Gradient{
            .stops = {{0, 0xC9945B}, {1, 0xA8713C}}, .box = {100, 296, 440, 36}, .turn = 90})
        .polygon({{146, 298}, {494, 298}, {534, 328}, {106, 328}})
        .endFill();
    art.fill(0x8E5D2E).rect(106, 328, 428, 8).endFill().noLine();
    art.line(7, 0x9AA7B3)
        .polyline({{164, 302}, {164, 53}, {476, 53}, {476, 302}})
        .line(2, 0xDDE5EC)
        .polyline({{163, 302}, {163, 52}, {475, 52}})
        .noLine();
}

void Houpacka::postavKouli(int i) {
    Koule& k = koule[i];
    const std::string n = std::to_string(i);
    k.stin = &putAt(i, std::make_unique<Item>(), "MCstin" + n);  // all shadows lie below all balls
    k.stin->art.fill(0, 0.2).ellipse(0, 0, 25, 6).endFill();
    k.paprsek = &add("MCpaprsek" + n);
    k.koule = &add("MCkoule" + n);
    const stage::Gradient ocel{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFFFFF}, {0.3, 0xD3DCE5}, {0.75, 0x8391A0}, {1, 0x4C5966}},
        .box = {-polomer, -polomer, 2 * polomer, 2 * polomer},
        .turn = -125,
        .focus = 0.55};
    k.koule->art.fill(ocel)
        .circle(0, 0, polomer)
        .endFill()
        .fill(0xFFFFFF, 0.25)
        .ellipse(0, 17, 15, 6)
        .endFill();
    k.koule->art.line(3, 0x5F6B77).moveTo(0, -polomer - 3).lineTo(0, -polomer + 2).noLine();
    k.ukazovatko = &add("MCukazovatko" + n);
    k.ukazovatko->y = poziceY + polomer;
    kit::handle(k.ukazovatko->art, kit::Ways::aside, {.middle = {0, 14}});
    k.ukazovatko->handCursor = true;
    k.ukazovatko->onPress = [this, i](auto&) { mouseDOWN(i); };
    k.ukazovatko->onMove = [this](auto&) { mouseMOVE(); };
    k.ukazovatko->onRelease = [this](auto&) {
        if (nastavovani) konecNastaveni();
    };
}

void Houpacka::pohybKouli(bool leva, int i, double t, Kam kam) {
    const double vychylka = amplituda * std::sin(stage::pi * t), d = kam == Kam::obe ? vychylka
                                                                     : kam == Kam::vlevo
                                                                         ? -std::abs(vychylka)
                                                                         : std::abs(vychylka);
    const double nahoru = std::sqrt(delkaP * delkaP - d * d) - delkaP;
    for (int j = leva ? 0 : i; j <= (leva ? i : pocetKouli - 1); ++j) {
        const auto n = std::size_t(j);
        const Koule& k = koule[n];
        k.koule->moveTo(poziceX[n] + d, poziceY + nahoru);
        k.stin->moveTo(poziceX[n] + 1.2 * d, stinY);
        k.koule->rotation = -stage::degrees(std::atan(d / delkaP));
        k.paprsek->pen.clear();
        k.paprsek->pen.line(1, 0xAAAAAA)
            .moveTo(poziceX1[n], poziceY1)
            .lineTo(k.koule->x, k.koule->y)
            .line(1, 0xBBBBBB)
            .lineTo(poziceX2[n], poziceY2);
    }
}

void Houpacka::ukazUkazovatka(int od, int po, bool videt) {
    for (int i = std::max(od, 0); i <= std::min(po, pocetKouli - 1); ++i)
        koule[i].ukazovatko->visible = videt;
}

void Houpacka::pripravTlacitko(bool zelene) {
    tlacitka.tlacitkoG.visible = zelene;
    tlacitkoG2.visible = !zelene;
    tlacitka.tlacitkoY.setEnabled(zelene);
}

void Houpacka::nastaveni(bool sUkazovatky) {
    amplituda = plnyRozkyv;
    cas = 0;
    kreslit = nastavovani = false;
    NASTAVENO = klid;
    pocetKliku = 0;
    LEVA = PRAVA = zadna;
    pripravTlacitko(false);
    ukazUkazovatka(0, pocetKouli, sUkazovatky);
    for (int i = 0; i < pocetKouli; ++i) koule[i].ukazovatko->x = poziceX[i];
    pohybKouli(true, pocetKouli - 1, 0, Kam::obe);
}

void Houpacka::rozjed() {
    tlumeni = true;
    NASTAVENO = pripraveno;
    ukazUkazovatka(0, pocetKouli, false);
}

void Houpacka::nahodaKoule() {
    const double r = 100 * stage::random();
    const int L = int(4 * stage::random()), P = L + 1 + int((5 - L) * stage::random());
    LEVA = r < 33 ? zadna : L, PRAVA = r >= 33 && r < 66 ? zadna : P;
    ukazUkazovatka(0, pocetKouli, false);
    if (LEVA != zadna) pohybKouli(true, LEVA, -0.5, Kam::obe);
    if (PRAVA != zadna) pohybKouli(false, PRAVA, 0.5, Kam::obe);
    amplituda = plnyRozkyv;
    pripravTlacitko(true);
    kreslit = true;
    NASTAVENO = pripraveno;
    cas = perioda / 4;
}

void Houpacka::kresleni() {
    if (NASTAVENO != pripraveno) return;
    cas += prirustek;
    if (cas > perioda / 2) uder();
    if (cas <= 0) return;
    if (LEVA != zadna) pohybKouli(true, LEVA, cas, Kam::vlevo);
    if (PRAVA != zadna) pohybKouli(false, PRAVA, cas, Kam::vpravo);
}

// The groups exchange their numbers of balls.
void Houpacka::uder() {
    cas = 0;
    bool konec = false;
    if (tlumeni) {
        ++pocetKliku;
        amplituda -= 0.01 * pocetKliku * pocetKliku;
        if ((konec = amplituda <= 0)) nastaveni(false);
    }
    if (zvuk) snd.play();
    if (konec) return;
    const int L = LEVA, P = PRAVA;
    LEVA = P == zadna ? zadna : pocetKouli - 1 - P;
    PRAVA = L == zadna ? zadna : pocetKouli - 1 - L;
}

void Houpacka::mouseDOWN(int i) {
    if (NASTAVENO == klid) {
        aktualniKoule = i;
        nastavovani = true;
        const double x = poziceX[i], vlevo = i == pocetKouli - 1 ? 0 : plnyRozkyv,
                     vpravo = i == 0 ? 0 : plnyRozkyv;
        ukazUkazovatka(0, pocetKouli, false);
        ukazUkazovatka(i, i, true);
        koule[i].ukazovatko->startDrag(stage::Rect{x - vlevo, poziceY + polomer, vlevo + vpravo, 0},
                                       true);
    } else if (NASTAVENO == jednaSkupina) {  // the other side, as high as the first
        (VLEVO ? PRAVA : LEVA) = i;
        pohybKouli(!VLEVO, i, VLEVO ? 0.5 : -0.5, Kam::obe);
        NASTAVENO = pripraveno;
        ukazUkazovatka(0, pocetKouli, false);
    }
}

void Houpacka::mouseMOVE() {
    if (!nastavovani) return;
    const int i = aktualniKoule;
    const double u = (koule[i].ukazovatko->x - poziceX[i]) / plnyRozkyv,
                 t = std::asin(u) / stage::pi;
    if (i > 0) pohybKouli(true, i - 1, u > 0 ? 0 : t, Kam::obe);
    if (i < pocetKouli - 1) pohybKouli(false, i + 1, u > 0 ? t : 0, Kam::obe);
    const Koule& k = koule[i];  // the held one itself follows either way
    u > 0 ? pohybKouli(false, i, t, Kam::obe) : pohybKouli(true, i, t, Kam::obe);
    k.koule->x = poziceX[i] + plnyRozkyv * u;
}

void Houpacka::konecNastaveni() {
    const int i = aktualniKoule;
    Item& ukazovatko = *koule[i].ukazovatko;
    ukazovatko.stopDrag();
    nastavovani = false;
    NASTAVENO = jednaSkupina;
    const double d = koule[i].koule->x - poziceX[i];
    if (std::abs(d) < minAmplituda / 2) return nastaveni(true);
    amplituda = std::abs(d);
    VLEVO = d < 0;
    VLEVO ? ukazUkazovatka(i + 1, pocetKouli, true) : ukazUkazovatka(0, i - 1, true);
    (VLEVO ? LEVA : PRAVA) = i;
    ukazovatko.visible = false;
    pripravTlacitko(true);
}

void Houpacka::tlacitkoKlikY() {
    if (NASTAVENO != pripraveno) cas = perioda / 4;
    rozjed();
    kreslit = false;
    kresleni();
}

}  // namespace

const stage::Registration here = stage::simulation<Houpacka>("mech_houpacka");

}  // namespace mech_houpacka
