// A row of pendulums, let go together, that drift apart into waves and come back into line after a
// minute. Their law stands in model.h.
#include <array>

#include "common/store.h"
#include "sims/waves/common/pendulum_machine.h"
#include "sims/waves/kv_vlnomach/model.h"
#include "sims/waves/kv_vlnomach/readouts.h"
#include "stage/formula.h"

namespace kv_vlnomach {
namespace {

using kit::Point3;
using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::PendulumStand dimensions{
    .delkaDeska = 300, .tloustkaDeska = 7, .vyska = 90, .posunSpojky = 0, .posunStenaX = 360};
constexpr double tloustkaTyc = 3;  // px: the strings hang from below the rod
constexpr double ODSTUP = 8;       // px: from a pendulum's middle to where each string hangs

const kit::CameraFlight::Presets views{
    {0, {298, 265, -66, -30, 1.7}},  // from the front left and above
    {1, {320, 140, 0, 0, 1.7}},      // straight down
    {2, {188, 300, -86, -90, 3}},    // along the row, a little from above
    {22, {188, 340, -90, -90, 3}},   // and level
    {3, {320, 250, -66, 0, 1.7}},    // from the front, from above
    {33, {320, 260, -90, 0, 1.7}},   // and level
};

// A ball, which knows its pendulum.
class CkouleVlnomachExterni : public Item, public Pendulum {
public:
    explicit CkouleVlnomachExterni(int k) : Pendulum(k) {
        kit::drawPendulumBall(art, pendulumColour(k, 40), pendulumColour(k));
    }
};

class PendulumWave : public kit::PendulumMachine {
public:
    PendulumWave();

private:
    void nastaveni();  // builds balls and counters

    void kresleni2() override;
    void drawMotion() override { ROZJEZD ? rozjezd() : kmitani(); }
    bool isHeld() const override { return ROZJEZD; }
    bool levelWaits() const override { return cas == 0; }
    void rozjezd();  // the board lets go
    void kmitani();  // the swings
    void drawReleaseBoard(const ReleaseBoard&);
    void dejCas();  // clock and counters
    void tlacitkoKlikR() override;

    void zmenaPohledu() override;
    void drawRod();

    bool ROZJEZD = true;  // the board holds the balls, or is still to be seen
    std::array<CkouleVlnomachExterni*, pocetKouli> balls{};
    std::array<Counter*, pocetKouli> counters{};

    Item& MCtyc = addLayer("MCtyc");          // the rod that they hang from
    Item& MCspojky = addLayer("MCspojky");    // links: this machine has none
    Item& MCrozjezd = addLayer("MCrozjezd");  // the release board
    Clock& MChodinky = add<Clock>("MChodinky");
};

// Painted on the board before every second ball: how many swings it makes in a minute.
void paintBoard(Drawing& art) {
    constexpr stage::Colour colour = 0x7A4A24;
    const double middle = dimensions.delkaDeska / 2;
    const auto write = [&](const std::string& text, double size, double x, double y) {
        art.add(stage::formula(text, size, colour),
                stage::at(x - stage::formulaWidth(text, size) / 2, y));
    };
    for (int k = 0; k < pocetKouli; k += 2) {
        write(std::to_string(fewestSwings + k), 17, middle + Pendulum(k).poloha0, 85);
    }
    write("f [(min^{-1})]", 13, middle, 107);
}

PendulumWave::PendulumWave() : PendulumMachine(sceneSize, 1, dimensions, views, {290, 235}) {
    setOrder({&MCsteny, &MCdesky, &MCtolmire, &ballShadows, &MCstojany, &MCprovaz1, &MCprovaz2,
              &MCtyc, &MCspojky, &MCuchyty, &MCkonzole, &MCnytek1, &MCnytek2, &MCkyvadla,
              &MCrozjezd});
    paintBoard(MCtolmire.art);
    MChodinky.moveTo(609, 99);  // below the app's strip
    nastaveni();
    addControls({176, 357}, {331, 361});
    kit::addLogoButton(*this, 8, 361, 32, true);
    camera.PRELET = camera.predPRELET = 0;  // the first run flies there
    moveLayers();
    zmenaPohledu();
    akceKresleni.start();
}

void PendulumWave::nastaveni() {
    // The camera never stands at their right: the first one lies over all others.
    for (int k = pocetKouli - 1; k >= 0; --k) {
        const std::string number = std::to_string(k);
        balls[k] = &MCkyvadla.add<CkouleVlnomachExterni>("CkouleVlnomachExterni" + number, k);
        counters[k] = &add<Counter>("MCtext" + number, k);
        // From below upward, as the row rises in the picture.
        counters[k]->moveTo(587, 144 + (pocetKouli - 1 - k) * Counter::rowHeight);
    }
}

// --- The run

void PendulumWave::kresleni2() {
    dejCas();
    PendulumMachine::kresleni2();
}

void PendulumWave::dejCas() {
    MChodinky.showTime(cas);
    for (std::size_t k = 0; k < balls.size(); ++k) counters[k]->showCount(balls[k]->pocet(cas));
}

void PendulumWave::kmitani() {
    const double vyska = dimensions.vyska;
    startStrings(0);
    for (CkouleVlnomachExterni* ball : balls) {
        const Point3 rod{ball->poloha0, 0, tloustkaTyc - vyska}, aside{ODSTUP, 0, 0};
        const auto hanging = kit::hang(ball->poloha0, ball->displacement(cas), {0, -1, 0}, vyska,
                                       ball->delka0 + tloustkaTyc, PODVOD);
        hangBall(*ball, hanging, rod - aside, rod + aside);
    }
}

void PendulumWave::rozjezd() {
    drawReleaseBoard(ReleaseBoard(cas));
    kmitani();
    if (cas > ReleaseBoard::end) {
        MCrozjezd.pen.clear();
        ROZJEZD = false;
    }
}

// A prism that leans, as the strings do, against all balls at once.
void PendulumWave::drawReleaseBoard(const ReleaseBoard& board) {
    const double height = 45, slope = std::tan(uhelRozjezd()),
                 aboveBoard = dimensions.vyska - tloustkaTyc;
    const double h0 = aboveBoard * slope - kit::rKoule,    // px: half its width, below
        h1 = (aboveBoard - height) * slope - kit::rKoule;  // and above
    const double left = board.dx - dimensions.delkaDeska / 2, right = left + dimensions.delkaDeska;
    const auto lower = [&](double x, int side) { return Point3{x, board.dy + side * h0, 0}; };
    const auto upper = [&](double x, int side) { return Point3{x, board.dy + side * h1, -height}; };

    Drawing& art = MCrozjezd.pen;
    art.clear();
    art.line(0.1, 0x0099FF, shown.viditelnost2());
    const auto drawLine = [&](const std::vector<Point3>& points) {
        std::vector<Point> picture;
        for (const Point3& point : points) picture.push_back(view.image(point));
        art.polyline(picture);
    };
    drawLine({lower(left, -1), lower(right, -1)});
    drawLine({upper(right, -1), lower(right, -1), lower(right, 1)});
    const std::vector<Point3> faces[] = {
        {upper(left, 1), upper(left, -1), upper(right, -1), upper(right, 1)},
        {lower(left, 1), lower(right, 1), upper(right, 1), upper(left, 1)},
        {lower(left, -1), lower(left, 1), upper(left, 1), upper(left, -1)}};
    for (const auto& face : faces) {
        art.fill(0x006699, 0.8 * shown.viditelnost1());
        view.face(art, face);
        art.endFill();
    }
    art.noLine();
}

void PendulumWave::tlacitkoKlikR() {
    kreslit = false;
    cas = 0;
    ROZJEZD = true;
    camera.restart();
    moveLayers();
    MChodinky.nastavHodinky();
    for (Counter* counter : counters) counter->showCount(0);
    zmenaPohledu();
}

// --- The view

void PendulumWave::zmenaPohledu() {
    drawScenery(0);
    drawGrain(MCdesky, 0);
    std::vector<double> x;
    for (const CkouleVlnomachExterni* ball : balls) x.push_back(ball->poloha0);
    drawCrosses(MCdesky, 0, x);
    drawRod();
    layFlat(MCtolmire, onScene({-dimensions.delkaDeska / 2, -kit::sirkaDeska / 2, 0}));
    MCtolmire.visible = isLegible();
    if (ROZJEZD && !kreslit) rozjezd();
}

void PendulumWave::drawRod() {
    const double half = dimensions.delkaDeska / 2, z = -dimensions.vyska;
    const kit::Box rod{{-half, -tloustkaTyc, z}, {half, tloustkaTyc, z + tloustkaTyc}};
    kit::BoxTones blackEdged = kit::rodTones;
    blackEdged.edge = 0x000000;
    MCtyc.pen.clear();
    kit::drawBox(MCtyc.pen, view, rod, kit::rodTones, shown, kit::topFace | kit::frontFace);
    kit::drawBox(MCkonzole.pen, view, rod, blackEdged, shown, kit::leftFace);
}

const stage::Registration here = stage::simulation<PendulumWave>("kv_vlnomach");

}  // namespace
}  // namespace kv_vlnomach
