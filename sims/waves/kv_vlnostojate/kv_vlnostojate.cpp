// A standing wave made of pendulums that know nothing of each other. A board holds them in a sine,
// one wave long, and lets all go at once: each swings in the same rhythm, as far as it began,
// s = A cos(omega t), and those at the nodes not at all.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "sims/waves/common/turning_machine.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_vlnostojate {
namespace {

using kit::Point3;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::pi;
using stage::Point;

constexpr int pocetKouli = 17;                                // balls
constexpr double delkaKyvadel = 550;                          // px: from the first to the last
constexpr double rozestup = delkaKyvadel / (pocetKouli - 1);  // px
constexpr double vlnovaDelka = delkaKyvadel;                  // px: one wave is as long as the row
constexpr double amplituda = 45;                              // px
constexpr double perioda = kit::pendulumPeriod;               // s
constexpr double casRozjezd = 0.2;                            // s: when the board lets go

double ballX(int k) { return k * rozestup - delkaKyvadel / 2; }                               // px
double ballAmplitude(int k) { return -amplituda * std::sin(2 * pi * k / (pocetKouli - 1)); }  // px

// px: how far a ball stands aside at a time
double displacement(double amplituda0, double cas) {
    if (cas <= casRozjezd) return amplituda0;
    return amplituda0 * std::cos(2 * pi / perioda * (cas - casRozjezd));
}

// Heights above the base board, px. The release board holds the balls half sunk in its top, drops
// at once to below them, and then sinks on until it lies on the base board.
constexpr double nadDeskou = 4;       // under a ball at rest, when the board lies there
constexpr double tloustkaDeska2 = 2;  // of the release board
constexpr double vyskaRozjezd = nadDeskou + tloustkaDeska2 + kit::rKoule;  // of a ball at rest

constexpr kit::PendulumStand dimensions{
    .delkaDeska = 570, .tloustkaDeska = 5, .vyska = 227, .posunSpojky = 1.5, .posunStenaX = 590};

// A ball.
class CkouleVlnostojateExterni : public Item {
public:
    CkouleVlnostojateExterni(double poloha0, double amplituda0)
        : poloha0(poloha0), amplituda0(amplituda0) {
        kit::drawPendulumBall(art, 0xFF9C8C, 0xD8281C);
    }
    const double poloha0, amplituda0;  // px
};

class StandingWave : public kit::TurningMachine {
public:
    StandingWave();

private:
    void setUp() override;
    void nastaveni();  // builds balls and troughs

    void drawMotion() override { ROZJEZD < 2 ? rozjezd() : kmitani(); }
    bool isHeld() const override { return ROZJEZD == 0; }
    void rozjezd();  // the board sinks
    void kmitani();  // the swings
    void drawPendulums();
    void tlacitkoKlikR() override;

    void zmenaPohledu() override;
    void drawReleaseBoard();
    void drawLegs();
    void layPictures();
    void zlabkySKoulemi();  // draws the troughs with the balls in them
    void zlabkyBezKouli();  // and without
    // z of the release board's top: in whole px, as the board is drawn, and exactly.
    double drawnTop() const { return stage::cut(posunDesky - vyskaRozjezd); }
    double exactTop() const { return posunDesky - vyskaRozjezd; }

    int ROZJEZD = 0;        // 0: the balls are held, 1: the board sinks, 2: it lies below
    double posunDesky = 0;  // px: how far it has sunk

    Item& MCstojany2 = addLayer("MCstojany2");   // the posts under the release board
    Item& MCdeska2 = addLayer("MCdeska2");       // that board
    Item& MCvlnovaDelka = add("MCvlnovaDelka");  // the wavelength
    Item& lengthLabel = MCvlnovaDelka.add("");
    Item& MCzlabky = addLayer("MCzlabky");    // what covers the balls' lower halves
    Item& MCprekryt = addLayer("MCprekryt");  // the release board's sides, before the balls
    std::array<CkouleVlnostojateExterni*, pocetKouli> koule{};  // the balls
    std::array<Film*, pocetKouli> zlabky{};                     // the empty troughs
    stage::Text* stojateText = nullptr;                         // says that the wave stands
};

// An empty trough in the board's top: carved, its outline, nothing.
void drawTrough(Drawing& art, int look) {
    if (look == 3) return;
    art.line(0.5, 0x8A5530);
    if (look == 1) art.fill(0xB87A45);
    art.circle(0, 0, kit::rKoule).endFill().noLine();
}

// Painted at the back edge: between its nodes the row swings to one side and to the other.
void paintBoard(Drawing& art) {
    constexpr double x0 = 330, y0 = 14, length = 132, height = 7;  // px
    for (const int side : {1, -1}) {
        art.line(1.75, 0xA8703A).moveTo(x0, y0);
        for (int i = 1; i <= 48; ++i) {
            art.lineTo(x0 + i * length / 48, y0 + side * height * std::sin(i * pi / 24));
        }
    }
    art.noLine();
}

StandingWave::StandingWave()
    : TurningMachine(dimensions, -1, {"standing_waves", "longitudinal_wave", "transverse_wave"}) {
    setOrder({&MCsteny,       &MCdesky,     &MCstojany2, &MCdeska2, &MCtabulka, &MCtolmire,
              &MCvlnovaDelka, &ballShadows, &MCstojany,  &MCtyc1,   &MCtyc2,    &MCspojky,
              &MCuchyty,      &MCkonzole,   &MCnytek1,   &MCnytek2, &MCprovaz1, &MCprovaz2,
              &MCkyvadla,     &MCzlabky,    &MCprekryt,  &MCsipka1, &MCsipka2});
    for (Item* arrow : {&MCsipka1, &MCsipka2}) kit::arrowHead(arrow->art, 0x000000, 180, 14);
    // Stretched, as letters on a road are, for those who look from the front. Seen from above it
    // ends before the front rod.
    lengthLabel.art.add(stage::formula("lambda", 38), {1.1, 0, 0, 1.37, -11, -55});
    paintBoard(MCtolmire.art);
    kit::drawPeriodPlate(MCtabulka.art, {-103, -34});  // near the node, where balls hardly swing
    nastaveni();
    addControls();
    stojateText = &add<stage::Text>("stojateText", "", vlneniText->format());
    stojateText->moveTo(584, 312);
    moveLayers();
    rozjezd();
}

void StandingWave::setUp() {
    stojateText->setText(language["standing_waves"]);
    kreslit = true;
    akceKresleni.start();
}

void StandingWave::nastaveni() {
    // The camera never stands at their right: the first one lies over all others.
    for (int k = pocetKouli - 1; k >= 0; --k) {
        const std::string number = std::to_string(k);
        koule[k] = &MCkyvadla.add<CkouleVlnostojateExterni>("CkouleVlnostojateExterni" + number,
                                                            ballX(k), ballAmplitude(k));
        zlabky[k] = &MCdeska2.add<Film>("CzlabekStojate" + number, 3, drawTrough, false);
        zlabky[k]->visible = false;
    }
}

// --- The run

void StandingWave::rozjezd() {
    drawPendulums();
    const double sinking = cas - casRozjezd;
    if (sinking > 0) {
        ROZJEZD = 1;
        posunDesky = kit::rKoule + std::min(sinking, nadDeskou);  // it sinks 1 px a second
        if (sinking >= nadDeskou) {
            ROZJEZD = 2;
            ballsReleased();
        }
    }
    zmenaPohledu();
}

void StandingWave::kmitani() {
    stepTurn();
    drawPendulums();
}

void StandingWave::drawPendulums() {
    startStrings(exactTop());
    for (CkouleVlnostojateExterni* ball : koule) {
        hangPendulum(*ball, ball->poloha0, displacement(ball->amplituda0, cas), vyskaRozjezd);
    }
}

void StandingWave::tlacitkoKlikR() {
    kreslit = false;
    cas = 0;
    ROZJEZD = 0;
    posunDesky = 0;
    turnAcross();
    ballsHeld();
    camera.restart();
    moveLayers();
    for (Film* trough : zlabky) trough->visible = false;
    rozjezd();
}

// --- The view

void StandingWave::zmenaPohledu() {
    drawScenery(drawnTop());
    drawReleaseBoard();
    drawLegs();
    layPictures();
    zmenaVlneni();
    if (ROZJEZD == 0) {
        zlabkySKoulemi();
    } else {
        zlabkyBezKouli();
    }
}

void StandingWave::drawReleaseBoard() {
    const double L = dimensions.delkaDeska / 2, W = kit::sirkaDeska / 2;
    const kit::Box board{{-L, -W, drawnTop()}, {L, W, drawnTop() + tloustkaDeska2}};
    MCdeska2.pen.clear();
    kit::drawBox(MCdeska2.pen, view, board, kit::boardTones, shown, kit::topFace);
    drawGrain(MCdeska2, drawnTop());
    std::vector<double> x;
    for (const CkouleVlnostojateExterni* ball : koule) x.push_back(ball->poloha0);
    drawCrosses(MCdeska2, drawnTop(), x);
    MCprekryt.pen.clear();
    kit::drawBox(MCprekryt.pen, view, board, kit::boardTones, shown,
                 kit::frontFace | kit::leftFace);
}

// The release board slides on four posts: the rear ones carry the rods.
void StandingWave::drawLegs() {
    const double t = dimensions.tloustkaDeska, rearY = -kit::sirkaDeska / 2 + t,
                 frontY = -rearY - t;
    MCstojany2.pen.clear();
    for (const double y : {rearY, frontY}) drawBars(MCstojany2, y, drawnTop() + tloustkaDeska2, 0);
    drawBars(MCprekryt, frontY, -vyskaRozjezd, exactTop());
}

// The wavelength, from the first ball to the last, and the plates.
void StandingWave::layPictures() {
    const double L = dimensions.delkaDeska / 2, W = kit::sirkaDeska / 2;
    const Point3 from{-delkaKyvadel / 2, W - 14, exactTop()}, to = from + Point3{vlnovaDelka, 0, 0};
    const Point a = view.image(from), b = view.image(to);
    MCprekryt.pen.line(1, 0x000000).moveTo(a).lineTo(b).noLine();

    const Point middle = onScene((from + to) * 0.5);
    layFlat(MCsipka1, onScene(from));
    layFlat(MCsipka2, onScene(to), -1);  // turned round
    layFlat(MCvlnovaDelka, middle, 0.8);
    straighten(lengthLabel);
    layFlat(MCtabulka, {onScene({0, W, drawnTop()}).x, middle.y});
    MCtabulka.visible = isLegible();  // from the row's end the arrow would cross it out
    layFlat(MCtolmire, onScene({-L, -W, drawnTop()}));
}

// --- The troughs in the release board

// Each trough covers the lower half of its ball, as the first view shows it.
void StandingWave::zlabkySKoulemi() {
    MCzlabky.pen.clear();
    const int turn = std::abs(stage::cut(view.otoceniZ));
    for (const CkouleVlnostojateExterni* ball : koule) {
        const Point3 middle{ball->poloha0, ball->amplituda0, -vyskaRozjezd};
        MCzlabky.pen.line(0.5, 0x666666, shown.viditelnost1());
        MCzlabky.pen.fill(kit::barvaDeskaTop, shown.viditelnost1());
        for (int a = turn; a <= turn + 180; ++a) {
            const double angle = stage::radians(a);
            const Point point = view.image(
                middle + Point3{kit::rKoule * std::cos(angle), kit::rKoule * std::sin(angle), 0});
            a == turn ? MCzlabky.pen.moveTo(point) : MCzlabky.pen.lineTo(point);
        }
        MCzlabky.pen.line(0.1, kit::barvaDeskaTop, shown.viditelnost1());
        const Point c = view.image(middle);
        for (const Point p : {Point{-5, 5}, Point{0, 5}, Point{5, 5}, Point{4, 0}}) {
            MCzlabky.pen.lineTo(c.x + p.x, c.y + p.y);
        }
        MCzlabky.pen.endFill().noLine();
    }
}

// The empty troughs sink with the board and stay where the balls were.
void StandingWave::zlabkyBezKouli() {
    MCzlabky.pen.clear();
    for (std::size_t k = 0; k < zlabky.size(); ++k) {
        const Point3 place{koule[k]->poloha0, koule[k]->amplituda0, exactTop()};
        layFlat(*zlabky[k], view.image(place));
        zlabky[k]->goTo(shown.VIDITELNOST + 1);
        zlabky[k]->visible = true;
    }
}

const stage::Registration here = stage::simulation<StandingWave>("kv_vlnostojate");

}  // namespace
}  // namespace kv_vlnostojate
