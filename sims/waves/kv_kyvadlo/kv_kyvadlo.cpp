// A simple pendulum with a small swing, the forces on its bob, and its motion in three graphs:
// T = 2 pi sqrt(l / g).
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_kyvadlo {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr double prirustek = 1.0 / 12;         // s
constexpr unsigned pomer = 100, maxUhel = 12;  // px a metre, degrees
constexpr double g = 10;                       // m/s2
constexpr unsigned sinus_pomer = 40;           // px a second in the graphs
constexpr double amplituda_pomer = 0.8;        // px of the graphs for one of the scene
constexpr double kouleX = 132, zavesY = 20;    // the pivot
constexpr double tiha = 62;                    // px: length of the weight's arrow
constexpr stage::Colour barvaG = 0x2F3B48, barvaN = 0x2E9E5B, barvaT = 0xD64541;

struct Graf {
    const char *jmeno, *cara, *velicina;
    stage::Colour barva;
    double y;
};
constexpr Graf grafy[] = {{"MCgrafY", "MCcara1", "y", 0xFF8000, 64},
                          {"MCgrafV", "MCcara2", "v", 0xFF00FF, 156},
                          {"MCgrafA", "MCcara3", "a", 0xFF0000, 248}};
constexpr double grafX = 262;

// A force: its shaft stretches from the bob, its head stands at the end.
struct Sila {
    Item &kota, &sipka;

    void ukaz(stage::Point odkud, double delka, double natoceni) {
        const double uhel = stage::radians(natoceni);
        kota.moveTo(odkud);
        kota.rotation = 0;
        kota.setHeight(delka);
        kota.rotation = sipka.rotation = natoceni;
        sipka.moveTo(odkud.x - delka * std::sin(uhel), odkud.y + delka * std::cos(uhel));
    }
};

class Kyvadlo : public stage::Module {
public:
    Kyvadlo();

private:
    void postavGrafy();
    Sila sila(const char* kota, const char* sipka, stage::Colour);
    void nastaveni();
    void kresleni();

    double cas = 0;                     // s
    double delka = 100;                 // px
    double amplituda = 0, perioda = 0;  // m, s
    double kouleY = 0;                  // px: the bob at its lowest

    Item& MCzed = add("MCzed");
    Item& MClano = add("MClano");
    Item& MCkoule = add("MCkoule");
    Sila G = sila("MCkotaG", "MCsipkaG", barvaG), N = sila("MCkotaN", "MCsipkaN", barvaN),
         T = sila("MCkotaT", "MCsipkaT", barvaT);
    stage::Text *textL, *textT, *textCAS;
    std::array<Item*, 3> MCcara;
    kit::Pair delkaPar{*this,
                       "1",
                       {20, 230, 100},
                       {.x = 200, .y = 364, .width = 320, .symbol = "l", .unit = "[cm]"},
                       [this] { beh.nastav(); }};
    kit::ModelRun beh{*this, {16, 342}, [this] { nastaveni(); }, [this] { kresleni(); }};
};

Kyvadlo::Kyvadlo() : Module(scena) {
    art.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    art.line({.width = 1, .colour = palette::rule})
        .moveTo(kouleX, zavesY)
        .lineTo(kouleX, 322)
        .noLine();
    MCzed.moveTo(kouleX, zavesY);
    MCzed.art.fill(0x8A97A5).roundRect(-70, -10, 140, 8, 2).endFill().line(1, 0x8A97A5);
    for (int x = -66; x < 70; x += 10) MCzed.art.moveTo(x, -10).lineTo(x + 7, -17);
    MCzed.art.noLine();
    kit::ball(MCzed.art, 0, 0, 4, palette::steel);
    MClano.moveTo(MCzed.place());
    MClano.art.line({.width = 1.5, .colour = 0x5C4A33, .scales = false})
        .moveTo(0, 0)
        .lineTo(0, 100)
        .noLine();
    kit::ball(MCkoule.art, 0, 0, 13, palette::brass);

    postavGrafy();
    kit::card(art, {506, 92, 126, 150});
    const auto udaj = [this](const char* name, const char* znak, const char* jednotka, double y) {
        return &kit::addValue(*this, name, znak, jednotka, 518, y, {.size = 18});
    };
    textL = udaj("textL", "l", "[m]", 104);
    textT = udaj("textT", "T", "[s]", 134);
    textCAS = udaj("textCAS", "t", "[s]", 164);
    art.add(stage::formula("T = 2 pi sqrt{{l}/{g}}", 18, palette::accent), stage::at(518, 198));
    beh.nastav();
}

void Kyvadlo::postavGrafy() {
    constexpr double sirka = 218, vyska = 41;
    kit::card(art, {grafX - 22, 14, sirka + 40, 300});
    for (std::size_t i = 0; i < MCcara.size(); ++i) {
        const Graf& graf = grafy[i];
        add(graf.jmeno).moveTo(grafX, graf.y);
        for (int s = 1; s * sinus_pomer < sirka; ++s)
            art.line(0.75, palette::shade)
                .moveTo(grafX + s * sinus_pomer, graf.y - vyska + 6)
                .lineTo(grafX + s * sinus_pomer, graf.y + vyska - 4)
                .noLine();
        kit::arrow(art, {grafX, graf.y + vyska - 4}, {grafX, graf.y - vyska}, palette::softInk, 1);
        // The newest point stands at the axis of the quantity: time runs to the left.
        kit::axis(art, {grafX + sirka, graf.y}, {grafX - 18, graf.y}, "t", 14);
        art.add(stage::formula(graf.velicina, 16, graf.barva),
                stage::at(grafX - 15, graf.y - vyska - 3));

        Item& okno = add("");  // the written curve travels out of sight
        okno.clip = stage::Rect{grafX, graf.y - vyska, sirka - 8, 2 * vyska};
        MCcara[i] = &okno.add(graf.cara);
    }
}

Sila Kyvadlo::sila(const char* kota, const char* sipka, stage::Colour barva) {
    Item &telo = add(kota), &hrot = add(sipka);
    telo.art.fill(barva).rect(-1.25, 0, 2.5, tiha).endFill();
    kit::arrowHead(hrot.art, barva, 90, 11);
    return {telo, hrot};
}

void Kyvadlo::nastaveni() {
    delka = delkaPar.value();
    textL->setText(kit::desetiny2(stage::rounded(delka) / pomer));
    MClano.rotation = 0;
    cas = 0;
    amplituda = delka / pomer * std::sin(stage::radians(maxUhel));
    perioda = 2 * stage::pi * std::sqrt(delka / pomer / g);
    textT->setText(kit::desetiny1(stage::rounded(10 * perioda) / 10));
    MClano.setHeight(delka);
    kouleY = MCzed.y + delka;
    MCkoule.moveTo(kouleX, kouleY);
    for (std::size_t i = 0; i < MCcara.size(); ++i) {
        MCcara[i]->pen.clear();
        MCcara[i]->pen.line(1, grafy[i].barva);
        MCcara[i]->x = 0;
    }
    for (Item* item : {&N.kota, &N.sipka, &T.kota, &T.sipka}) item->visible = false;
    G.ukaz(MCkoule.place(), tiha, 0);
    textCAS->setText("0.0");
}

void Kyvadlo::kresleni() {
    const bool prvni = cas == 0;
    cas += prirustek;
    textCAS->setText(
        kit::desetiny1(stage::rounded(10 * (cas - std::floor(cas / perioda) * perioda)) / 10));

    const double fi = 2 * stage::pi * cas / perioda, A = amplituda * pomer, x = A * std::sin(fi),
                 v = A * std::cos(fi);
    const double theta = std::asin(x / delka);
    MCkoule.moveTo(kouleX + x, kouleY - delka * (1 - std::cos(theta)));
    MClano.rotation = -stage::degrees(theta);

    for (Item* item : {&N.kota, &N.sipka, &T.kota}) item->visible = true;
    const double delkaT = tiha * std::abs(std::sin(theta));
    G.ukaz(MCkoule.place(), tiha, 0);
    N.ukaz(MCkoule.place(), tiha * std::cos(theta), MClano.rotation);
    T.sipka.visible = delkaT >= T.sipka.height() / 3;
    T.ukaz(MCkoule.place(), delkaT, MClano.rotation + (theta > 0 ? 90 : 270));

    const double hodnoty[] = {x, v, -x}, zacatky[] = {0, A, 0};
    for (std::size_t i = 0; i < MCcara.size(); ++i) {
        stage::Drawing& pen = MCcara[i]->pen;
        if (prvni) pen.moveTo(grafX, grafy[i].y + amplituda_pomer * zacatky[i]);
        pen.lineTo(grafX - sinus_pomer * cas, grafy[i].y + amplituda_pomer * hodnoty[i]);
        MCcara[i]->x = sinus_pomer * cas;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Kyvadlo>("kv_kyvadlo");

}  // namespace kv_kyvadlo
