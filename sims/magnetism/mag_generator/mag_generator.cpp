// A three-phase generator: a magnet turns among three coils, whose voltages follow each other by a
// third of a revolution.
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/magnet.h"
#include "common/meter.h"
#include "sims/magnetism/common/generator_run.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mag_generator {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int POCET = 36;             // the magnet's positions in a revolution
constexpr int POCETgalvanometr = 60;  // a needle's pictures on either side of zero
constexpr int nula = POCETgalvanometr + 1, dilku = 2 * POCETgalvanometr + 1;
constexpr double minRychlost = 10, plnaRychlost = 80;  // the slider's units; it stands at the first
constexpr double pomerOtacek = 60;  // of them turn the magnet one position a step
constexpr double maxX = 280;        // px: the graph's width
constexpr double maxyU1 = 60;       // px: the voltage's amplitude at full speed
constexpr double plneNapeti = 230;  // V: the same
constexpr Point stred{158, 176};    // px: the magnet's axis
constexpr int zavitu = 5;           // of a coil
constexpr double prvniZavit = -114, posledniZavit = prvniZavit + 8.4 * (zavitu - 1);  // px
constexpr double vzdalenostLampy = 142;  // px from the axis
constexpr stage::Colour barvyFazi[] = {0x0000FF, 0xFF0000, 0x009900};
constexpr stage::Colour jih[] = {kit::southPole, kit::greenSouthPole};

// Pictures of a coil stand for its voltage, from -1 to 1.
double napeti(int obrazek) { return double(obrazek - nula) / POCETgalvanometr; }

void kresliMagnet(Drawing& d, int obrazek) {
    const double uhel = 2 * stage::pi * ((obrazek - 1) % POCET) / POCET;
    Drawing tyc;
    for (const double strana : {-1.0, 1.0}) {
        kit::plate(tyc, {strana < 0 ? -50.0 : 0.0, -17, 50, 34}, 4,
                   strana > 0 ? kit::northPole : jih[obrazek > POCET]);
        const stage::TextFormat pismo{.size = 24, .colour = 0xFFFFFF, .bold = true};
        const char* pol = strana > 0 ? "N" : "S";
        const stage::TextSize s = stage::measure(pol, pismo);
        tyc.add(stage::outlines(pol, pismo), stage::at(strana * 31 - s.width / 2, -s.height / 2));
    }
    kit::ball(tyc, 0, 0, 7, palette::steel);
    const double c = std::cos(uhel), s = -std::sin(uhel);  // against the clock
    d.add(tyc, {c, s, -s, c, 0, 0});
}

void kresliJadro(Drawing& d, int barva) {
    kit::plate(d, {-17, -126, 34, 68}, 3, barva == 1 ? 0x7D93B2 : 0x8A979F);
}

// The wire's current is seen in its glow.
Film::Draw zavity(stage::Colour barva) {
    return [barva](Drawing& d, int obrazek) {
        const double U = napeti(obrazek);
        const stage::Colour drat = stage::mix(palette::copper, barva, 0.8 * std::abs(U));
        for (int i = 0; i < zavitu; ++i) {
            kit::plate(d, {-25, prvniZavit + 8.4 * i - 4, 50, 7}, 3.5, drat);
        }
        // An arrow beside the coil has the way of its current; the stronger, the wider.
        if (std::abs(U) < 0.04) return;
        const double delka = 24 + 10 * std::abs(U), smer = U > 0 ? 1 : -1;
        kit::arrow(d, {46, -93 + smer * delka / 2}, {46, -93 - smer * delka / 2}, barva,
                   2 + 3 * std::abs(U));
    };
}

// A lamp's filament glows with the voltage either way.
void kresliSpiralu(Drawing& d, int obrazek) {
    const double jas = std::abs(napeti(obrazek));
    if (jas > 0) d.fill(palette::step, 0.55 * jas).circle(0, 0, 13 + 5 * jas).endFill();
    d.line(1.25, palette::softInk)
        .fill(stage::mix(0xF4F7FA, 0xFFE680, jas))
        .circle(0, 0, 12)
        .endFill();
    d.line(2, stage::mix(palette::softInk, 0xE8590C, jas)).moveTo(-7, 4);
    for (int i = 0; i < 5; ++i) d.lineTo(-5.5 + 2.75 * i, i % 2 ? 4 : -4);
    d.lineTo(7, 4).noLine();
}

void kresliRucicku(Drawing& d, int obrazek) {
    const double u = stage::radians(55 * napeti(obrazek));
    d.line(2.5, palette::ink).moveTo(0, 0).lineTo(40 * std::sin(u), -40 * std::cos(u)).noLine();
    kit::ball(d, 0, 0, 4, palette::steel);
}

class Generator : public stage::Module {
public:
    Generator();

private:
    struct Faze {
        Faze(Generator&, int k);
        void ukaz(int obrazek) {
            MCrucicka.goTo(obrazek);
            MCspirala.goTo(obrazek);
            MCzavity.goTo(obrazek);
        }
        Item& vodice;  // from the coil to its lamp
        Film &MCpodkovaBarva, &MCzavity, &MCspirala;
        Item& panel;
        Film& MCrucicka;
        kit::Display MCnapeti;
        kit::Krivka krivka;
    };

    void nastaveni();
    void kresleni();
    double napetiFaze(int k) const;  // px on the graph, downwards
    void otocMagnet() { MCmagnet.goTo(pozice + (magnetModry ? 0 : POCET)); }
    void zmenaNapeti(int hodnota, kit::Display&);

    bool magnetModry = true;
    bool PODRUHE = false;  // the curves are drawn; only their markers run on
    double otocka = 0;     // positions that the magnet has turned since the graph began
    int pozice = 1;        // of the magnet
    int pocetOtacek = 0;   // revolutions that fit into the graph
    double xU = 0;         // px: how far it has come there

    Film& MCmagnet = add<Film>("MCmagnet", 2 * POCET, kresliMagnet, false);
    Item& MCgraf = add("MCgraf");
    std::array<Faze, 3> faze3{Faze(*this, 0), Faze(*this, 1), Faze(*this, 2)};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 200.0);
    Film& bMagnet = add<Film>(
        "bMagnet", 2, [](Drawing& d, int barva) { kit::kresliBarvyMagnetu(d, barva, false); },
        false);
    kit::GeneratorRun beh{*this,
                          MCscroll1,
                          366,
                          366,
                          {.nastaveni = [this] { nastaveni(); },
                           .kresleni = [this] { kresleni(); },
                           .tociSe = [this] { return MCscroll1.value() > minRychlost; },
                           .skryjStopy =
                               [this] {
                                   for (Faze& f : faze3) f.krivka.MCstopa.visible = false;
                               },
                           .protiHodinam = true}};
};

Generator::Faze::Faze(Generator& scena, int k)
    : vodice(scena.add("vodice" + std::to_string(k + 1))),
      MCpodkovaBarva(
          scena.add<Film>("MCpodkovaBarva" + std::to_string(k + 1), 2, kresliJadro, false)),
      MCzavity(
          scena.add<Film>("MCzavity" + std::to_string(k + 1), dilku, zavity(barvyFazi[k]), false)),
      MCspirala(scena.add<Film>("MCspirala" + std::to_string(k + 1), dilku, kresliSpiralu, false)),
      panel(scena.add("panel" + std::to_string(k + 1))),
      MCrucicka(panel.add<Film>("MCrucicka" + std::to_string(k + 1), dilku, kresliRucicku, false)),
      MCnapeti(panel, "MCnapeti" + std::to_string(k + 1), -43, 16, 4, 20, kit::litRed, 14),
      krivka(scena.MCgraf, std::to_string(k + 1), barvyFazi[k]) {
    // The second coil lies a third of a revolution on in the magnet's way.
    const double otoceni = -120.0 * k, u = stage::radians(otoceni);
    for (Item* dil : std::initializer_list<Item*>{&vodice, &MCpodkovaBarva, &MCzavity}) {
        dil->moveTo(stred);
        dil->rotation = otoceni;
    }
    MCspirala.moveTo(stred + Point{std::sin(u), -std::cos(u)} * vzdalenostLampy);
    for (const int strana : {-1, 1}) {
        const kit::Terminal civka{{25.0 * strana, strana < 0 ? prvniZavit : posledniZavit},
                                  {1.0 * strana, 0}};
        const kit::Terminal lampa{{12.0 * strana, -vzdalenostLampy}, {1.0 * strana, 0}};
        kit::Lead(civka, {34.0 * strana}, lampa).draw(vodice.art, barvyFazi[k], 2.5);
    }

    panel.moveTo(376 + 104 * k, 242);
    kit::card(panel.art, {-48, -54, 96, 110});
    panel.art.line(3, barvyFazi[k]).moveTo(-40, -48).lineTo(40, -48).line(1.25, palette::ink);
    for (int dilek = -4; dilek <= 4; ++dilek) {
        const double s = stage::radians(55.0 / 4 * dilek), od = dilek % 4 == 0 ? 34 : 38;
        panel.art.moveTo(od * std::sin(s), -od * std::cos(s))
            .lineTo(42 * std::sin(s), -42 * std::cos(s));
    }
    panel.art.noLine();
    const stage::TextFormat pismo{.size = 11, .colour = palette::softInk};
    const std::string krajni = stage::text(plneNapeti);
    constexpr double kraj = 43, podStupnici = -12;  // px from the panel's middle: below the needle
    panel.art.add(stage::outlines("−" + krajni, pismo), stage::at(-kraj, podStupnici));
    panel.art.add(stage::outlines(krajni, pismo),
                  stage::at(kraj - stage::measure(krajni, pismo).width, podStupnici));
    panel.add("volt").art.add(
        stage::outlines("V", {.size = 13, .colour = kit::litRed, .bold = true}), stage::at(30, 26));
}

Generator::Generator() : Module({640, 400}) {
    constexpr double lavice = 324;  // px: the y of the bench that the ring stands on
    kit::room(*this, lavice);
    kit::shadow(*this, {158, lavice + 4}, 124);
    kit::plate(art, {stred.x - 24, lavice - 28, 48, 26}, 3, 0x5F728C);
    kit::plate(art, {stred.x - 62, lavice - 8, 124, 12}, 4, 0x5F728C);
    art.line(12, kit::tone(0x7D93B2).shaded).circle(stred, 122).noLine();
    MCmagnet.moveTo(stred);

    MCgraf.moveTo(338, 92);
    kit::card(MCgraf.art, {-14, -80, 308, 156});
    kit::arrow(MCgraf.art, {0, 68}, {0, -74}, palette::ink, 1.25);
    kit::arrow(MCgraf.art, {-4, 0}, {maxX + 8, 0}, palette::ink, 1.25);
    MCgraf.art.add(stage::formula("U", 16, palette::ink), stage::at(8, -78));
    MCgraf.art.add(stage::formula("t", 16, palette::ink), stage::at(maxX, 4));

    MCscroll1.setRange(minRychlost, plnaRychlost, 30);
    bMagnet.moveTo(236, 344);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        for (Faze& f : faze3) f.MCpodkovaBarva.goTo(magnetModry ? 1 : 2);
        bMagnet.goTo(magnetModry ? 1 : 2);
        otocMagnet();
    };
    nastaveni();
}

void Generator::nastaveni() {
    const double v = MCscroll1.value();
    xU = otocka = 0;
    pozice = 1;
    PODRUHE = false;
    otocMagnet();
    const double LAMBDA = POCET * pomerOtacek / v;  // px: a revolution; the graph grows by 1 a step
    pocetOtacek = int(maxX / LAMBDA);
    for (int k = 0; k < 3; ++k) {
        Faze& f = faze3[k];
        f.krivka.zacni(napetiFaze(k));
        f.ukaz(nula);
        zmenaNapeti(0, f.MCnapeti);
    }
    beh.pokracuj();
}

// Each follows the one before by a third of a revolution.
double Generator::napetiFaze(int k) const {
    const double uhel = 2 * stage::pi * (otocka / POCET - k / 3.0);
    return -std::cos(uhel) * maxyU1 * MCscroll1.value() / plnaRychlost;
}

void Generator::kresleni() {
    otocka += MCscroll1.value() / pomerOtacek;
    ++xU;
    if (otocka >= pocetOtacek * POCET) {  // the graph is full
        PODRUHE = true;
        xU = otocka = 0;
    }
    pozice = int(stage::rounded(otocka)) % POCET + 1;
    otocMagnet();

    int soucet = 0;  // the three voltages make 0
    for (int k = 0; k < 3; ++k) {
        Faze& f = faze3[k];
        const double y = napetiFaze(k);
        f.krivka.bod(xU, y, !PODRUHE);
        f.ukaz(int(nula - POCETgalvanometr * y / maxyU1));
        const int U = k == 2 ? -soucet : -int(stage::rounded(y * plneNapeti / maxyU1));
        soucet += U;
        zmenaNapeti(U, f.MCnapeti);
    }
}

void Generator::zmenaNapeti(int hodnota, kit::Display& displej) {
    const std::string cislice = std::to_string(std::abs(hodnota));
    displej.ukaz((hodnota < 0 ? "-" : " ") + std::string(3 - cislice.size(), ' ') + cislice);
}

}  // namespace

const stage::Registration here = stage::simulation<Generator>("mag_generator");

}  // namespace mag_generator
