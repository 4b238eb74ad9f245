// A travelling wave made of pendulums that know nothing of each other. A board holds all of them
// aside and slides along the row: whom its end has passed swings, s = -A cos(omega (t - t0)). So
// each does what its left neighbour did a moment before, and the wave is as long as the board's way
// in one period, lambda = v T.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/pair.h"
#include "sims/waves/common/turning_machine.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_vlnostroj {
namespace {

using stage::Drawing;
using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr int pocetKouli = 19;                                // balls
constexpr double delkaKyvadel = 550;                          // px: from the first to the last
constexpr double rozestup = delkaKyvadel / (pocetKouli - 1);  // px
constexpr double perioda = kit::pendulumPeriod;               // s
constexpr double nadDeskou = 4;                               // px: under a ball at rest

constexpr kit::PendulumStand dimensions{
    .delkaDeska = 570, .tloustkaDeska = 7, .vyska = 225, .posunSpojky = 1.5, .posunStenaX = 590};

// px: the wavelength's card. It is free in every view, and while the machine waits nothing else is
// shown there.
constexpr stage::Rect choicePlace{426, 314, 208, 36};

// What the wavelength sets, as a multiple of the row's length.
struct Wave {
    explicit Wave(double multiple) : vlnovaDelka(multiple * delkaKyvadel) {}
    double vlnovaDelka;                                        // px
    double rychlost() const { return vlnovaDelka / perioda; }  // px/s: of the board
    // px. A short wave has smaller swings, so that balls turned along the row don't meet.
    double amplituda() const {
        if (vlnovaDelka >= delkaKyvadel) return 45;
        return stage::rounded(stage::onLine(vlnovaDelka, {0, 11}, {delkaKyvadel, 45}));
    }
};

// A ball.
class CkouleVlnostrojExterni : public Item {
public:
    explicit CkouleVlnostrojExterni(double poloha0) : poloha0(poloha0) {
        kit::drawPendulumBall(art, 0xFF9C8C, 0xD8281C);
    }
    // px: how far it stands aside
    double displacement(double amplituda, double cas) const {
        return -amplituda * (kmita ? std::cos(2 * pi / perioda * (cas - posunFaze)) : 1);
    }

    const double poloha0;  // px
    bool kmita = false;    // the board has let it go,
    double posunFaze = 0;  // s: at this time
};

// The marked part of the wave: all of it, its half, its quarter. In front of the line's middle.
void drawWavelengthLabel(Drawing& art, int look) {
    const char* formulas[] = {"lambda", "{lambda}/{2}", "{lambda}/{4}"};
    const double size = look == 1 ? 44 : 33;  // px
    const Drawing label = stage::formula(formulas[look - 1], size);
    const stage::Rect box = label.bounds();
    // A lone letter is stretched, as on a road, for those who look from the front.
    const double stretch = look == 1 ? 1.3 : 1.05;
    art.add(label, {1, 0, 0, stretch, -box.x - box.width / 2, 8 - stretch * box.y});
}

class TravellingWave : public kit::TurningMachine {
public:
    TravellingWave();

private:
    void setUp() override;
    void nastaveni();  // builds the balls
    void addChoice();

    void drawMotion() override { ROZJEZD ? rozjezd(false) : kmitani(); }
    bool isHeld() const override { return ROZJEZD; }
    void rozjezd(bool onlyDraws);  // the board slides along the row
    void kmitani();                // the swings
    void drawPendulums();
    void drawReleaseBoard(double boardEnd);
    void tlacitkoKlikR() override;
    void zmenav();  // another wavelength
    void showChoice(bool);

    void zmenaPohledu() override;
    void drawWavelength();

    bool ROZJEZD = true;  // the board is under way, or waits
    Wave wave{1};
    std::array<CkouleVlnostrojExterni*, pocetKouli> koule{};  // the balls

    // The wavelength, or as much of it as there is room for.
    stage::Film& MCvlnovaDelka = add<stage::Film>("MCvlnovaDelka", 3, stage::Film::Draw{}, false);
    stage::Film& lengthLabel = MCvlnovaDelka.add<stage::Film>("", 3, drawWavelengthLabel, false);
    Item& MCrozjezd = addLayer("MCrozjezd");  // the release board
    Item& choiceCard = add("choiceCard");
    kit::Pair choice{*this,
                     "v",
                     {.minimum = 50, .maximum = 400, .value = 100, .scale = 100, .step = 0.1},
                     {.x = choicePlace.x + 8,
                      .y = choicePlace.y + choicePlace.height / 2,
                      .width = choicePlace.width - 50,
                      .symbol = "lambda",
                      .height = 29,
                      .stepper = 76},
                     [this] { zmenav(); }};
};

// Painted at the back edge: a wave that runs to the right.
void paintBoard(Drawing& art) {
    constexpr stage::Colour colour = 0xA8703A;
    constexpr double x0 = 330, y0 = 12, length = 60, height = 6;  // px
    art.line(1.75, colour).moveTo(x0, y0);
    for (int i = 1; i <= 48; ++i) {
        art.lineTo(x0 + i * 2 * length / 48, y0 - height * std::sin(i * pi / 12));
    }
    art.lineTo(x0 + 2 * length + 14, y0).noLine();
    Drawing tip;
    kit::arrowHead(tip, colour, 0, 14);
    art.add(tip, stage::at(x0 + 2 * length + 24, y0));
}

TravellingWave::TravellingWave()
    : TurningMachine(dimensions, 1, {"longitudinal_wave", "transverse_wave"}) {
    setOrder({&MCsteny,  &MCdesky,       &MCtabulka,   &MCtolmire, &MCsipka1,
              &MCsipka2, &MCvlnovaDelka, &ballShadows, &MCstojany, &MCtyc1,
              &MCtyc2,   &MCspojky,      &MCuchyty,    &MCkonzole, &MCnytek1,
              &MCnytek2, &MCprovaz1,     &MCprovaz2,   &MCkyvadla, &MCrozjezd});
    for (Item* arrow : {&MCsipka1, &MCsipka2}) kit::arrowHead(arrow->art, 0x000000, 180, 14);
    kit::drawPeriodPlate(MCtabulka.art, {110, -26.5});  // at the edge, where balls hardly come
    paintBoard(MCtolmire.art);
    addChoice();
    nastaveni();
    addControls();
    moveLayers();
    zmenaPohledu();
    rozjezd(false);
}

void TravellingWave::setUp() {
    kreslit = true;
    akceKresleni.start();
}

void TravellingWave::nastaveni() {
    // The camera never stands at their right: the first one lies over all others.
    for (int k = pocetKouli - 1; k >= 0; --k) {
        koule[k] = &MCkyvadla.add<CkouleVlnostrojExterni>(
            "CkouleVlnostrojExterni" + std::to_string(k), k * rozestup - delkaKyvadel / 2);
    }
}

// --- The run

void TravellingWave::rozjezd(bool onlyDraws) {
    const double boardEnd = cas * wave.rychlost() - dimensions.delkaDeska / 2;  // px
    drawReleaseBoard(boardEnd);
    camera.PRELET = 0;
    for (CkouleVlnostrojExterni* ball : koule) {
        if (ball->kmita || boardEnd < ball->poloha0) continue;
        ball->kmita = true;
        ball->posunFaze = cas;
    }
    drawPendulums();
    const double overhang = 40;  // px: so far beyond the machine's end it is gone
    if (!onlyDraws && boardEnd >= dimensions.delkaDeska / 2 + overhang) {
        MCrozjezd.pen.clear();
        ROZJEZD = false;
        ballsReleased();
    }
    if (cas > 0) showChoice(false);
}

// It stands beside the row, and its face touches the balls.
void TravellingWave::drawReleaseBoard(double boardEnd) {
    constexpr stage::Colour colour = 0x006699;
    const double A = wave.amplituda();
    MCrozjezd.pen.clear();
    kit::drawBox(MCrozjezd.pen, view,
                 {{boardEnd, -A + kit::rKoule, -4 * kit::rKoule},
                  {boardEnd + dimensions.delkaDeska, -A / 2, 0}},
                 {stage::mix(colour, 0xFFFFFF, 0.15), colour, colour, 0x0000FF}, shown);
}

void TravellingWave::kmitani() {
    stepTurn();
    drawPendulums();
}

void TravellingWave::drawPendulums() {
    startStrings(0);
    for (CkouleVlnostrojExterni* ball : koule) {
        hangPendulum(*ball, ball->poloha0, ball->displacement(wave.amplituda(), cas),
                     nadDeskou + kit::rKoule);
    }
}

// The view stays; the next run flies back to the first one.
void TravellingWave::tlacitkoKlikR() {
    kreslit = false;
    cas = 0;
    ROZJEZD = true;
    ballsHeld();
    showChoice(true);
    turnAcross();
    for (CkouleVlnostrojExterni* ball : koule) ball->kmita = false;
    zmenaVlneni();
    camera.PRELET = camera.predPRELET = 0;
    rozjezd(true);
}

// --- The wavelength

void TravellingWave::addChoice() {
    kit::card(choiceCard.art, choicePlace);
    // A picture of the wavelength's unit: the length of the row.
    const double x1 = choicePlace.right() - 11, x0 = x1 - 24, middle = (x0 + x1) / 2,
                 y = choicePlace.y + 23;
    for (const double x : {x0, x1})
        kit::arrow(choiceCard.art, {middle, y}, {x, y}, palette::ink, 1);
    for (int i = 0; i < 5; ++i) {
        choiceCard.art.fill(0xD8281C).circle(x0 + i * (x1 - x0) / 4, y - 10, 2.5).endFill();
    }
    showChoice(false);
}

void TravellingWave::showChoice(bool on) {
    choiceCard.visible = on;
    choice.show(on);
}

void TravellingWave::zmenav() {
    wave = Wave(choice.value());
    zmenaPohledu();
}

// --- The view

void TravellingWave::zmenaPohledu() {
    drawScenery(0);
    drawGrain(MCdesky, 0);
    std::vector<double> x;
    for (const CkouleVlnostrojExterni* ball : koule) x.push_back(ball->poloha0);
    drawCrosses(MCdesky, 0, x);
    drawWavelength();
    zmenaVlneni();
    if (ROZJEZD && !kreslit) rozjezd(true);
}

// As much of the wave as the row has room for, from the first ball on.
void TravellingWave::drawWavelength() {
    const double lambda = wave.vlnovaDelka;
    const int look = lambda <= delkaKyvadel ? 1 : lambda <= 2 * delkaKyvadel ? 2 : 3;
    const double parts = look == 3 ? 4 : look;
    const kit::Point3 from{-delkaKyvadel / 2, 4, 0}, to = from + kit::Point3{lambda / parts, 0, 0};
    const Point a = view.image(from), b = view.image(to);
    MCdesky.pen.line(1, 0x000000).moveTo(a).lineTo(b).noLine();

    const double L = dimensions.delkaDeska / 2, W = kit::sirkaDeska / 2;
    MCvlnovaDelka.goTo(look);
    lengthLabel.goTo(look);
    straighten(lengthLabel);
    layFlat(MCsipka1, onScene(from));
    layFlat(MCsipka2, onScene(to), -1);  // turned round
    layFlat(MCvlnovaDelka, onScene((from + to) * 0.5), 0.8);
    layFlat(MCtabulka, onScene({0, W, 0}));
    layFlat(MCtolmire, onScene({-L, -W, 0}));
}

const stage::Registration here = stage::simulation<TravellingWave>("kv_vlnostroj");

}  // namespace
}  // namespace kv_vlnostroj
