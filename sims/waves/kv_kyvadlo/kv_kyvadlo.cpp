// A simple pendulum with a small swing: T = 2 pi sqrt(l / g). Its weight pulls along the string
// with F_N = F_G cos theta, and back to the middle with F_T = F_G sin theta.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/common/paper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_kyvadlo {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{768, 480, 12};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1 / scena.framesPerSecond;  // s
constexpr double pomer = 100;                            // px a metre
constexpr double maxUhel = 12;                           // degrees: of the swing
constexpr double g = 10;                                 // m/s2

struct Model {
    double delka = 100;  // px: l
    double cas = 0;      // s

    double perioda() const { return 2 * stage::pi * std::sqrt(delka / pomer / g); }         // s: T
    double amplituda() const { return delka / pomer * std::sin(stage::radians(maxUhel)); }  // m

    void krok() { cas += prirustek; }
    double casVPeriode() const { return cas - std::floor(cas / perioda()) * perioda(); }  // s

    // To the right, px. Velocity and acceleration are drawn as large as the displacement.
    double faze() const { return 2 * stage::pi * cas / perioda(); }
    double vychylka() const { return amplituda() * pomer * std::sin(faze()); }
    double rychlost() const { return amplituda() * pomer * std::cos(faze()); }
    double uhel() const { return std::asin(vychylka() / delka); }  // rad: theta
};

// --- Places, px

constexpr double stul = 408;     // the bench
constexpr Point zaves{134, 22};  // the pivot
constexpr double polomerKoule = 9.5;
constexpr double tiha = 144;  // length of the weight's arrow
constexpr double tyc = 26;    // x of the stand's rod

constexpr stage::Rect kartaGrafu{244, 14, 286, 382};
constexpr double grafX = 276, sirkaGrafu = 240;  // where the curves begin, how far they are seen
constexpr double pulGrafu = 54;                  // from a graph's middle to its end
constexpr double sinus_pomer = 40;               // a second in the graphs
constexpr double amplituda_pomer = 0.8;          // px of the graphs for one of the scene

constexpr stage::Colour barvaG = 0x2F3B48, barvaN = 0x2E9E5B, barvaT = 0xD64541;

struct Graf {
    const char *pocatek, *cara, *velicina;
    stage::Colour barva;
    double y;
};
constexpr std::array<Graf, 3> grafy{{{"MCgrafY", "MCcara1", "y", 0xFF8000, 78},
                                     {"MCgrafV", "MCcara2", "v", 0xFF00FF, 202},
                                     {"MCgrafA", "MCcara3", "a", 0xFF0000, 326}}};

// A force that acts on the bob: its shaft stretches, its head stands at the end.
struct Sila {
    Item &kota, &sipka, &popis;
    double hrot;  // px: length of the head

    void ukaz(Point odkud, double delka, double natoceni) {
        const double uhel = stage::radians(natoceni);
        kota.moveTo(odkud);
        kota.rotation = 0;
        kota.setHeight(delka);
        kota.rotation = sipka.rotation = natoceni;
        sipka.setScale(std::min(1.0, delka / hrot));  // it never reaches back beyond the bob
        sipka.moveTo(odkud.x - delka * std::sin(uhel), odkud.y + delka * std::cos(uhel));
    }
};

class Kyvadlo : public stage::Module {
public:
    Kyvadlo();

private:
    void postavStojan();
    void postavGrafy();
    void kresliMeritko();
    void postavUdaje();
    void kresliRozklad();  // how the weight is split, larger than in a small swing
    Sila sila(const std::string& znak, stage::Colour);

    void nastaveni();
    void kresliDelku();
    void kresleni();
    void ukazSily();
    void ukazPopisy();                                        // the forces' names
    std::array<Point, grafy.size()> bodyV(double cas) const;  // of the curves

    Model model;

    Item& MCzed = add("MCzed");
    Item& kotaDelky = add("kotaDelky");
    Item& MClano = add("MClano");
    Item& MCkoule = add("MCkoule");
    Sila G = sila("G", barvaG), N = sila("N", barvaN), T = sila("T", barvaT);

    Item& osy = add("osy");
    std::array<kit::Trace*, grafy.size()> MCcara;
    stage::Text *textL, *textT, *textCAS;
    kit::Pair delkaPar{*this,
                       "1",
                       {.minimum = 20, .maximum = 230, .value = 100},
                       {.x = 264, .y = 444, .width = 466, .symbol = "l", .unit = "[cm]"},
                       [this] { beh.nastav(); }};
    kit::ModelRun beh{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Kyvadlo::Kyvadlo() : Module(scena) {
    kit::room(*this, stul);
    kit::shadow(*this, {56, stul}, 96);
    postavStojan();
    postavGrafy();
    postavUdaje();
    kit::softGround(T.popis, 0xF6F8FB);  // the plumb line passes behind it
    beh.nastav();
}

void Kyvadlo::postavStojan() {
    MCzed.moveTo(zaves);
    stage::Drawing& art = MCzed.art;
    stage::Drawing stojan;
    kit::stand(stojan, {.rod = tyc, .arm = 14, .armEnd = 150, .footEnd = 104, .bench = stul});
    art.add(stojan, stage::at(-zaves.x, -zaves.y));
    kit::plate(art, {-4, -6, 8, 8}, 2, palette::brass);
    // What the graph shows above its axis lies on this side.
    const stage::Colour barvaY = grafy[0].barva;
    kit::arrow(art, {-8, 6}, {-64, 6}, barvaY, 1.75);
    art.add(stage::formula("y", velikosti.label, barvaY), stage::at(-77, -5));

    MClano.moveTo(zaves);
    MClano.art.line({.width = 1.75, .colour = 0x5C4A33, .scales = false});
    MClano.art.moveTo(0, 0).lineTo(0, 100).noLine();
    kit::ball(MCkoule.art, 0, 0, polomerKoule, palette::brass);
}

Sila Kyvadlo::sila(const std::string& znak, stage::Colour barva) {
    Item &kota = add("MCkota" + znak), &sipka = add("MCsipka" + znak), &popis = add("popis" + znak);
    // The weight is seen behind the part of it that covers it. A shaft ends in a point below its
    // head, whose tip so stays sharp.
    const double w = znak == "G" ? 2.5 : 1.5, hrot = 12 + 2 * w;
    kota.art.fill(barva);
    kota.art.polygon({{-w, 0}, {w, 0}, {w, 0.9 * tiha}, {0, tiha}, {-w, 0.9 * tiha}}).endFill();
    kit::arrowHead(sipka.art, barva, 90, hrot);
    const double pismo = 1.15 * velikosti.label;  // the index is read on a phone too
    const stage::Drawing jmeno = stage::formula("F_" + znak, pismo, barva);
    popis.art.add(jmeno, stage::at(-jmeno.bounds().width / 2, -pismo * 0.6));
    return {kota, sipka, popis, hrot};
}

void Kyvadlo::postavGrafy() {
    kit::card(osy.art, kartaGrafu, velikosti.corner);
    for (std::size_t i = 0; i < grafy.size(); ++i) {
        const Graf& graf = grafy[i];
        add(graf.pocatek).moveTo(grafX, graf.y);
        osy.art.line(kit::thin, palette::rule);
        for (double x = grafX + sinus_pomer; x < grafX + sirkaGrafu; x += sinus_pomer) {
            osy.art.moveTo(x, graf.y - pulGrafu + 8).lineTo(x, graf.y + pulGrafu - 8);
        }
        osy.art.noLine();
        kit::arrow(osy.art, {grafX, graf.y + pulGrafu - 4}, {grafX, graf.y - pulGrafu},
                   palette::softInk, 1.25);
        osy.art.add(stage::formula(graf.velicina, velikosti.readout, graf.barva),
                    stage::at(grafX - 18, graf.y - pulGrafu - 5));
        // The newest point stands at the axis of the quantity: time runs to the left.
        kit::axis(osy.art, {grafX + sirkaGrafu, graf.y}, {grafX - 22, graf.y}, "t",
                  velikosti.label);

        Item& okno = add("");  // the written curve travels out of sight
        okno.art.fill(0).rect(grafX, graf.y - pulGrafu, sirkaGrafu, 2 * pulGrafu).endFill();
        const stage::LineStyle cara{.width = velikosti.curve, .colour = graf.barva};
        MCcara[i] = &add<kit::Trace>(graf.cara, cara, sirkaGrafu + sinus_pomer);
        MCcara[i]->setMask(&okno);
    }
    kresliMeritko();
}

// How far a second is in all of them.
void Kyvadlo::kresliMeritko() {
    const double y = grafy.back().y + pulGrafu + 2, od = grafX + 2 * sinus_pomer;
    kit::doubleArrow(osy.art, {od, y}, {od + sinus_pomer, y}, palette::softInk, 1);
    osy.art.add(stage::formula("1 [s]", velikosti.label, palette::softInk),
                stage::at(od + sinus_pomer + 6, y - 10));
}

void Kyvadlo::postavUdaje() {
    constexpr double x = 560;
    kit::card(art, {542, 14, 203, 382}, velikosti.corner);
    textL = &kit::addValue(*this, "textL", "l", "[m]", x, 24);
    textT = &kit::addValue(*this, "textT", "T", "[s]", x, 53);
    textCAS = &kit::addValue(*this, "textCAS", "t", "[s]", x, 82);
    art.add(stage::formula("T = 2 pi sqrt{{l}/{g}}", 23, palette::accent), stage::at(x, 132));
    art.add(stage::formula("g = 10 [m.s^-2]", velikosti.label, palette::softInk),
            stage::at(x, 181));
    art.line(1, palette::rule).moveTo(x, 208).lineTo(727, 208).noLine();
    kresliRozklad();
    kit::card(art, {244, 415, 501, 58}, velikosti.corner);
}

void Kyvadlo::kresliRozklad() {
    constexpr Point nahore{608, 218};
    constexpr double zaves = 82, sila = 102, uhel = 36;  // px, px, degrees
    const double theta = stage::radians(uhel);
    const Point podel{std::sin(theta), std::cos(theta)}, zpet{-podel.y, podel.x};
    const Point koule = nahore + podel * zaves, konecG = koule + Point{0, sila};
    const Point konecN = koule + podel * (sila * podel.y), konecT = koule + zpet * (sila * podel.x);

    const stage::LineStyle pomocna{.width = 1, .colour = 0x8A97A5};
    kit::dashed(art, nahore, nahore + Point{0, zaves}, pomocna, {.dash = 5, .gap = 4});
    for (const Point& konec : {konecN, konecT})
        kit::dashed(art, konec, konecG, pomocna, {.dash = 5, .gap = 4});
    art.line(1.75, 0x5C4A33).moveTo(nahore).lineTo(koule).noLine();
    art.line(1.25, palette::ink).arc(nahore.x, nahore.y, 46, 90 - uhel, 90).noLine();
    kit::ball(art, koule.x, koule.y, 11, palette::brass);
    const struct {
        const char* znak;
        Point konec, popis;  // the name's left upper corner, from the arrow's end
        stage::Colour barva;
    } sily[] = {{"F_G", konecG, {-30, -16}, barvaG},
                {"F_N", konecN, {4, -8}, barvaN},
                {"F_T", konecT, {-28, -8}, barvaT}};
    for (const auto& s : sily) {
        kit::arrow(art, koule, s.konec, s.barva, 3.5);
        art.add(stage::formula(s.znak, velikosti.label, s.barva),
                stage::at(s.konec.x + s.popis.x, s.konec.y + s.popis.y));
    }
    art.add(stage::formula("theta", velikosti.label, palette::ink),
            stage::at(nahore.x + 5, nahore.y + 22));
}

void Kyvadlo::nastaveni() {
    model = {.delka = delkaPar.value()};
    textL->setText(kit::desetiny2(stage::rounded(model.delka) / pomer));
    textT->setText(kit::fixed(1, model.perioda()));
    textCAS->setText("0.0");

    MClano.rotation = 0;
    MClano.setHeight(model.delka);
    MCkoule.moveTo(zaves.x, zaves.y + model.delka);
    kresliDelku();
    for (const Sila* sila : {&N, &T}) sila->kota.visible = sila->sipka.visible = false;
    G.ukaz(MCkoule.place(), tiha, 0);
    ukazPopisy();
    for (std::size_t i = 0; i < grafy.size(); ++i) {
        MCcara[i]->start(bodyV(0)[i]);
        MCcara[i]->continueFrom([&](double px) { return bodyV(-px / sinus_pomer)[i].y; },
                                sirkaGrafu);
        MCcara[i]->x = 0;
    }
}

// From the pivot to the middle of the bob at rest.
void Kyvadlo::kresliDelku() {
    constexpr double x = 48;  // px: between the stand and the swing
    const double nahore = zaves.y, dole = zaves.y + model.delka, stred = (nahore + dole) / 2;
    stage::Drawing& art = kotaDelky.art;
    art.clear();
    // The plumb line ends at the bob: below it stands the weight's arrow.
    kit::dashed(art, zaves, {zaves.x, dole}, {.width = 1, .colour = 0x8A97A5},
                {.dash = 7, .gap = 5});
    art.line(kit::thin, palette::softInk, 0.6);
    art.moveTo(x - 5, nahore).lineTo(x + 5, nahore).moveTo(x - 5, dole).lineTo(zaves.x, dole);
    art.noLine();
    const double hrot = std::min(kit::headLength, 0.4 * model.delka);
    for (const double konec : {nahore, dole}) {
        stage::Drawing sipka;
        kit::arrowHead(sipka, palette::ink, konec == nahore ? -90 : 90, hrot);
        art.add(sipka, stage::at(x, konec));
    }
    art.line(1.25, palette::ink).moveTo(x, nahore + hrot).lineTo(x, dole - hrot).noLine();
    art.add(stage::formula("l", velikosti.readout, palette::ink),
            stage::at(x - 13, stred - 0.6 * velikosti.readout));
}

void Kyvadlo::kresleni() {
    model.krok();
    textCAS->setText(kit::desetiny1(stage::rounded(model.casVPeriode(), 1)));

    const double theta = model.uhel();
    MCkoule.moveTo(zaves.x + model.vychylka(), zaves.y + model.delka * std::cos(theta));
    MClano.rotation = -stage::degrees(theta);
    ukazSily();
    const auto nove = bodyV(model.cas);
    for (std::size_t i = 0; i < grafy.size(); ++i) {
        MCcara[i]->lineTo(nove[i].x, nove[i].y);
        MCcara[i]->x = sinus_pomer * model.cas;
    }
}

void Kyvadlo::ukazSily() {
    const double theta = model.uhel(), delkaT = tiha * std::abs(std::sin(theta));
    N.kota.visible = N.sipka.visible = T.kota.visible = true;
    T.sipka.setScale(1);
    T.sipka.visible = delkaT >= T.sipka.height() / 3;
    G.ukaz(MCkoule.place(), tiha, 0);
    N.ukaz(MCkoule.place(), tiha * std::cos(theta), MClano.rotation);
    T.ukaz(MCkoule.place(), delkaT, MClano.rotation + (theta > 0 ? 90 : 270));
    ukazPopisy();
}

// Each beside its head, the weight's and that along the string on either side of the two; the
// latter only while they stand apart.
void Kyvadlo::ukazPopisy() {
    const double strana = model.uhel() > 0 ? 1 : -1;
    G.popis.moveTo(G.sipka.x - 18 * strana, G.sipka.y - 6);
    N.popis.moveTo(N.sipka.x + 16 * strana, N.sipka.y - 6);
    T.popis.moveTo(T.sipka.x - 16 * strana, T.sipka.y + 2);
    N.popis.visible = T.popis.visible = T.sipka.visible;
}

std::array<Point, grafy.size()> Kyvadlo::bodyV(double cas) const {
    const Model tehdy{.delka = model.delka, .cas = cas};
    const double hodnoty[] = {tehdy.vychylka(), tehdy.rychlost(), -tehdy.vychylka()};
    std::array<Point, grafy.size()> body;
    for (std::size_t i = 0; i < grafy.size(); ++i) {
        body[i] = {grafX - sinus_pomer * cas, grafy[i].y + amplituda_pomer * hodnoty[i]};
    }
    return body;
}

const stage::Registration here = stage::simulation<Kyvadlo>("kv_kyvadlo");

}  // namespace
}  // namespace kv_kyvadlo
