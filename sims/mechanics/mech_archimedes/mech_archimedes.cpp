// Archimedes' principle in two experiments: a cylinder becomes lighter by the weight of the water
// that it pushes out. On the left that water is weighed; on the right it is poured into a bucket
// above the cylinder, and the spring balance shows the old weight again.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_archimedes/picture.h"
#include "stage/controls/slider.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_archimedes {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum State {
    setup = 1,
    intro,
    weighing = 18,
    weighed = 24,
    pocetPozic = 121,  // the last of the introduction: the experiments are open
    ready = 122,       // the second cylinder is down, and the hand has taken the beaker
    pouring = 130,     // the beaker is above the bucket
    finished = 140
};

constexpr int weight = 200;  // g: the cylinder
constexpr int vztlak = 74;   // g: the water that the whole of it pushes out

// How deep a cylinder with its lower edge at y is in the water, px.
double immersion(double y) { return std::clamp(y - hladina, 0.0, vyskaValce); }
// g: the water that a cylinder pushes out at this immersion, and the weight that it loses.
int displaced(double immersion) { return int(stage::rounded(vztlak * immersion / vyskaValce)); }
// How deep that water stands in a collecting vessel, px.
constexpr double collected(double immersion) { return immersion * prumerValce / prumer2; }
// The part of the displaced water that is in the bucket already.
constexpr double pouredShare(int state) { return stage::share(state, pouring + 1, finished); }

constexpr double maxPonor = 56, maxPonor2 = 72;  // px: how far the two sliders let things down
constexpr double fullSlide = 360;                // the sliders' range
constexpr double emptyDepth = 0.5;               // px: depth in a vessel that holds nothing yet

// Where things stand at first, px.
constexpr double x1 = 142, x2 = 414;                         // the overflow vessels' middles
constexpr double poziceScale = 96, poziceObal = 102;         // the hanging scale; the spring's case
constexpr double poziceZavazi = 269.5, poziceZavazi2 = 271;  // the cylinders' lower edges
constexpr double poziceSilomer = 102, poziceVedro = 172;     // the spring balance, the bucket
constexpr stage::Rect bowl{x1 + 78, 300, prumer2, 28};       // inside the vessel on the balance
constexpr stage::Rect beaker{x2 + 78, 302, prumer2, 66};

// The spring balance: on its scale (`drawRod`) 74 g are 15.2 px. The spring gets so much shorter as
// the second cylinder dips in, and about so much longer again as the bucket fills.
constexpr double posunHladinaSilomer = hladina - poziceZavazi2;  // px: the case's way to the water
constexpr double springShare = 49.0 / 66;  // from there on the cylinder goes by this part of it,
constexpr double lastSinking = 1;          // px: and by this more at the end
constexpr double prirustekVoda = 1.8;      // px: the bucket sinks by this in a state, as it fills,
constexpr double lastFilling = 1.3;        // px: and by this in the last one

// The beaker in a hand: its lip goes from the bench to above the bucket.
const kit::Face heldBeaker =
    kit::beaker({-beaker.width / 2, -beaker.height, beaker.width, beaker.height}, 6);
constexpr Point lipCorner{-beaker.width / 2, -beaker.height}, aboveBucket{x2 + 36, 184};

class Archimedes : public stage::Module {
public:
    Archimedes();

private:
    void buildFirst();
    void buildSecond();
    void addControls();
    void addTheory();
    void setRules();
    void showIntro(int state);  // the scale fetches the cylinder; the vessels appear
    void placeBeaker(int state);
    void showControls(bool);  // of the two experiments
    void showBeaker(bool);    // in the hand; else it stands on the bench
    static kit::Display addDisplay(Item&, double x, double y, double height);
    void showWeights(int hanging, int onBalance);  // the hanging scale and the balance
    static void setLevel(kit::Liquid& water, kit::Liquid& cover, double height);
    void moveHanging(double by);  // what hangs on the spring
    void resetIntro();
    void nastaveni1();  // each experiment anew
    void nastaveni2();
    void dipFirst();
    void dipSecond();
    void tlacitkoKlikR();  // red: back to the start

    bool kreslit = false;                 // the experiments are open
    bool poprveTlacitka = true;           // the arrows to green and yellow are still to come
    double maxPosun1 = 0, maxPosun2 = 0;  // px: the farthest that each cylinder was let down

    // From back to front: water, what dips in, water over it and glass.
    Item &water1 = add("water1"), &water2 = add("water2");
    // The first cylinder, the scale above it.
    Item &MCzavazi = add("MCzavazi"), &MCscale = add("MCscale");
    Item& MCzavazi2 = add("MCzavazi2");  // the second one
    Item& MCsilomer = add("MCsilomer");  // the rod of its spring balance, with the scale
    Item& MCobal = add("MCobal");        // the case around that
    Item& MCvedro = add("MCvedro");      // the bucket, between rod and cylinder
    kit::Liquid& poured =
        MCvedro.add<kit::Liquid>("poured", bucket(), kit::Liquid::behind, displacedWater);
    Item &first = add("prvni"), &second = add("druhy");  // the experiments' vessels
    Item& MCvaha = first.add("MCvaha");                  // the balance
    // The collected water: MCvoda1 behind, MCskryt1 before what runs over into it, MCproud1.
    kit::Liquid& MCvoda1 =
        first.add<kit::Liquid>("MCvoda1", kit::beaker(bowl), kit::Liquid::behind, displacedWater);
    Item& MCproud1 = first.add("MCproud1");
    kit::Liquid& MCskryt1 =
        first.add<kit::Liquid>("MCskryt1", kit::beaker(bowl), kit::Liquid::over, displacedWater);
    // The same in the second experiment.
    kit::Liquid& MCvoda2 = second.add<kit::Liquid>("MCvoda2", kit::beaker(beaker),
                                                   kit::Liquid::behind, displacedWater);
    Item& MCproud2 = second.add("MCproud2");
    kit::Liquid& MCskryt2 =
        second.add<kit::Liquid>("MCskryt2", kit::beaker(beaker), kit::Liquid::over, displacedWater);
    Item& standingBeaker = second.add("standingBeaker");
    Item& pourStream = add("MCproud3");
    // The beaker that pours; its frames are those of the pouring.
    Film& MCkadinka = add<Film>("MCkadinka", 11, Film::Draw{}, false);
    Item& MCskrytKadinka = add("MCskrytKadinka");  // the hand that holds it
    kit::Display scaleReading = addDisplay(MCscale, -44, -36, 26),
                 balanceReading = addDisplay(MCvaha, x1 + 94, 342, 14);

    // They let the cylinders down.
    stage::Slider &MCscroll1 = add<stage::Slider>("MCscroll1", 150.0, true),
                  &MCscroll2 = add<stage::Slider>("MCscroll2", 150.0, true);
    // Each begins its experiment anew and stands on the bench below it.
    stage::Button &tlacitkoO1 =
                      kit::addRunButton(*this, "tlacitkoO1", kit::Run::again, 242, 376, 40),
                  &tlacitkoO2 =
                      kit::addRunButton(*this, "tlacitkoO2", kit::Run::again, 517, 376, 40);
    kit::RunButtons buttons{*this, {14, 376}, 40};
    stage::Button* bTeorie;
    // The formulas, the arrows to green and yellow.
    Item &MCteorie = add("MCteorie"), &MCnext1 = add("MCnext1"), &MCnext2 = add("MCnext2");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       dipFirst();
                                       dipSecond();
                                   }};
};

Archimedes::Archimedes() : Module({.width = 672, .height = 420}, finished) {
    kit::room(*this, benchY);
    buildFirst();
    buildSecond();
    addControls();
    addTheory();
    setRules();
    akceKresleni.start();
    play();
}

// --- The picture.

// Three digits in grams.
kit::Display Archimedes::addDisplay(Item& instrument, double x, double y, double height) {
    const stage::TextFormat format{.size = height * 0.8, .colour = 0xFF5A4D, .bold = true};
    kit::Display display(instrument, "MCtiha", x, y, 3, height, 0xFF5A4D, height * 0.65);
    instrument.add("unit").art.add(stage::outlines("g", format),
                                   stage::at(x + 10 + height * 2.3, y + 6 + height * 0.02));
    return display;
}

void Archimedes::buildFirst() {
    kit::shadow(water1.art, {x1, benchY}, 94);
    drawWater(water1.art, x1);
    drawCylinder(MCzavazi.art);
    MCzavazi.moveTo(x1, poziceZavazi);
    drawHangingScale(MCscale.art);
    MCscale.moveTo(x1, poziceScale);

    kit::shadow(MCvaha.art, {bowl.x + bowl.width / 2, benchY}, 98);
    kit::plate(MCvaha.art, {bowl.x - 12, bowl.bottom() + 4, bowl.width + 24, 6}, 2, palette::steel);
    kit::plate(MCvaha.art, {bowl.x - 4, bowl.bottom() + 10, bowl.width + 8, 34}, 5, 0x3C6E9F);
    Item& glass = first.add("glass");
    kit::glassWall(glass.art, kit::beaker(bowl), 4);
    drawGlass(glass.art, x1);
}

void Archimedes::buildSecond() {
    kit::shadow(water2.art, {x2, benchY}, 94);
    drawWater(water2.art, x2);
    drawCylinder(MCzavazi2.art);
    drawRod(MCsilomer.art);
    drawCase(MCobal.art);
    drawBucket(MCvedro.add("glass").art);
    MCzavazi2.x = MCsilomer.x = MCobal.x = MCvedro.x = x2;
    MCobal.y = poziceObal;
    moveHanging(0);

    kit::shadow(standingBeaker.art, {beaker.x + beaker.width / 2, benchY}, 94);
    kit::glassWall(standingBeaker.art, kit::beaker(beaker), 4);
    drawGlass(second.add("glass").art, x2);
    kit::hand(MCskrytKadinka.art, 44);
}

void Archimedes::addControls() {
    const auto setUpSlider = [](stage::Slider& s, double x) {
        s.moveTo(x, 96);
        s.setRange(0, fullSlide, fullSlide);
    };
    setUpSlider(MCscroll1, 32);
    setUpSlider(MCscroll2, 640);
    MCscroll1.onChange = [this](double v) {
        if (v == fullSlide) nastaveni1();
    };
    MCscroll2.onChange = [this](double v) {
        if (v == fullSlide && frame() == pocetPozic) nastaveni2();
    };
    tlacitkoO1.onTap = [this](auto&) { nastaveni1(); };
    tlacitkoO2.onTap = [this](auto&) {
        if (frame() > pocetPozic) goTo(pocetPozic);
        nastaveni2();
    };

    const auto canPlay = [this] { return frame() != pocetPozic && frame() < finished; };
    kit::ringWhile(buttons.tlacitkoG, [this] { return isPlaying(); });
    buttons.tlacitkoG.onTap = [this, canPlay](auto&) {
        if (canPlay()) play();
    };
    buttons.tlacitkoY.onTap = [this, canPlay](auto&) {
        if (canPlay()) next();
    };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    // An arrow to each of the two buttons that let the beaker pour.
    for (const auto& [arrow, button] :
         {std::pair{&MCnext1, &buttons.tlacitkoG}, std::pair{&MCnext2, &buttons.tlacitkoY}}) {
        arrow->art.fill(palette::accent)
            .polygon({{0, 0}, {-10, -14}, {-4, -14}, {-4, -30}, {4, -30}, {4, -14}, {10, -14}})
            .endFill();
        arrow->moveTo(button->x + 20, button->y - 6);
    }
}

void Archimedes::addTheory() {
    bTeorie = &kit::addTheoryButton(*this, "bTeorie", 620, 376, 40);
    bTeorie->onTap = [this](auto&) { MCteorie.visible = !MCteorie.visible; };
    // Weight, what holds the cylinder up, and what is left to the scale.
    MCteorie.moveTo(203, 60);
    kit::card(MCteorie.art, {0, 0, 178, 136});
    MCteorie.art.add(stage::formula("F_[A] = V rho g", 23, palette::accent), stage::at(12, 14));
    MCteorie.art.add(stage::formula("F = F_[G] - F_[A]", 23, palette::ink), stage::at(12, 54));
    MCteorie.art.add(stage::formula("126 [g] = 200 [g] - 74 [g]", 17, palette::softInk),
                     stage::at(12, 98));
    raise(MCteorie);
}

// --- The states.

void Archimedes::setRules() {
    rule(setup, [this] {
        resetIntro();
        showControls(false);
    });
    rule(intro, [this] { resetIntro(); });
    constexpr int taken = 29;  // g that the scale takes over in a state
    for (int state = weighing; state < weighed; ++state)
        rule(state, [this, state] { showWeights(taken * (state - weighing + 1), 0); });
    rule(weighed, [this] { showWeights(weight, 0); });
    rule(pocetPozic, [this] {
        if (!kreslit) {
            nastaveni1();
            nastaveni2();
            showControls(true);
            kreslit = true;
        }
        buttons.tlacitkoG.visible = buttons.tlacitkoY.visible = false;
        bTeorie->visible = true;
        stop();
    });
    hold(MCnext1, ready, ready);
    hold(MCnext2, ready, ready);
    rule(ready, [this] {
        MCnext1.visible = MCnext2.visible = poprveTlacitka;
        poprveTlacitka = false;
    });
    for (int state = pouring + 2; state <= finished; ++state)
        rule(state, [this, state] {
            const double by = state == finished ? lastFilling : prirustekVoda;
            for (Item* item : {&MCsilomer, &MCvedro, &MCzavazi2}) item->y += by;
            poured.visible = true;
            poured.setHeight(vyskaValce * pouredShare(state));
            placeBeaker(state);
            if (state < finished) return;
            buttons.tlacitkoG.visible = buttons.tlacitkoY.visible = false;
            stop();
        });
    pose([this](int state) {
        if (state < pocetPozic)
            showIntro(state);
        else if (state > pocetPozic && state <= pouring + 1)
            placeBeaker(state);
    });
}

void Archimedes::showIntro(int state) {
    const auto progress = [state](int from, int to) { return stage::smooth(state, from, to); };
    // The scale comes down, hooks the cylinder on the bench, weighs it and lifts it.
    constexpr double way = benchY - poziceZavazi;
    const double up = progress(weighed, 54);
    MCscale.y = poziceScale + way * (progress(intro, weighing - 3) - up);
    MCzavazi.y = poziceZavazi + way * (1 - up);
    water1.alpha = first.alpha = progress(56, 78);
    for (Item* item : {&water2, &second, &MCobal, &MCsilomer, &MCvedro, &MCzavazi2})
        item->alpha = progress(84, 112);
}

// The hand carries the beaker to the bucket and tips it, so that the water stands at its lip.
void Archimedes::placeBeaker(int state) {
    const double way = stage::share(state, ready, pouring), waterLeft = 1 - pouredShare(state);
    const double area = vyskaValce * prumerValce * waterLeft;  // px^2
    // The tilt at which the water's surface goes from the lip to the floor.
    const double fullTilt = -stage::degrees(std::atan2(beaker.height, 2 * area / beaker.height));
    const double angle = fullTilt * way * way;
    const Point from{beaker.x, beaker.y}, lip{from.x + (aboveBucket.x - from.x) * way * way,
                                              from.y + (aboveBucket.y - from.y) * way * (2 - way)};

    const auto onScene = [&](Point p) {  // p: a point of the beaker, tilted about its lip
        return lip + stage::turned(p - lipCorner, stage::radians(angle));
    };
    MCkadinka.goTo(std::max(state - pouring + 1, 1));
    MCkadinka.rotation = MCskrytKadinka.rotation = angle;
    MCkadinka.moveTo(onScene({0, 0}));
    MCskrytKadinka.moveTo(onScene({beaker.width / 2 + 2, -beaker.height * 0.45}));
    MCkadinka.art.clear();
    if (waterLeft > 0)
        kit::liquid(MCkadinka.art, heldBeaker, kit::levelOf(heldBeaker, area, angle),
                    displacedWater, angle);
    kit::glassWall(MCkadinka.art, heldBeaker, 4);

    pourStream.art.clear();
    if (state <= pouring || state == finished) return;
    const double floorY = MCvedro.y + bucket()[1].y;  // of the bucket, nearly
    kit::stream(pourStream.art, lip, {x2 + 12, floorY - poured.height()}, 8, displacedWater);
}

void Archimedes::showControls(bool on) {
    MCscroll1.visible = MCscroll2.visible = tlacitkoO1.visible = tlacitkoO2.visible = on;
}

void Archimedes::showBeaker(bool on) {
    MCkadinka.visible = MCskrytKadinka.visible = pourStream.visible = on;
    standingBeaker.visible = MCvoda2.visible = MCskryt2.visible = !on;  // it is the same beaker
}

// --- The experiments.

void Archimedes::showWeights(int hanging, int onBalance) {
    const auto threeDigits = [](int n) {
        return std::string(n < 10 ? "00" : n < 100 ? "0" : "") + std::to_string(n);
    };
    scaleReading.ukaz(threeDigits(hanging));
    balanceReading.ukaz(threeDigits(onBalance));
}

void Archimedes::setLevel(kit::Liquid& water, kit::Liquid& cover, double height) {
    water.setHeight(height);
    cover.setHeight(height);
    water.alpha = cover.alpha = height > emptyDepth ? 1 : 0;
}

void Archimedes::moveHanging(double by) {
    MCsilomer.y = poziceSilomer + by;
    MCvedro.y = poziceVedro + by;
    MCzavazi2.y = poziceZavazi2 + by;
}

void Archimedes::resetIntro() {
    bTeorie->visible = MCteorie.visible = false;
    nastaveni1();
    nastaveni2();
    MCzavazi.y = benchY;  // the scale is still to fetch it
    showWeights(0, 0);
}

void Archimedes::nastaveni1() {
    showWeights(weight, 0);
    setLevel(MCvoda1, MCskryt1, emptyDepth);
    MCscale.y = poziceScale;
    MCzavazi.y = poziceZavazi;
    MCscroll1.setValue(fullSlide);
    maxPosun1 = 0;
    MCproud1.visible = false;
}

void Archimedes::nastaveni2() {
    showBeaker(false);
    poured.visible = false;
    moveHanging(0);
    setLevel(MCvoda2, MCskryt2, emptyDepth);
    MCobal.y = poziceObal;
    MCscroll2.setValue(fullSlide);
    MCscroll2.setEnabled(true);
    maxPosun2 = 0;
    MCproud2.visible = false;
}

// A cylinder pulled up again changes nothing.
void Archimedes::dipFirst() {
    const double t = (fullSlide - MCscroll1.value()) * maxPonor / fullSlide;
    MCproud1.visible = false;
    if (t <= maxPosun1) return;
    maxPosun1 = t;
    MCscale.y = poziceScale + t;
    MCzavazi.y = poziceZavazi + t;
    const bool isDown = t >= maxPonor;
    const double d = isDown ? vyskaValce : immersion(MCzavazi.y);
    if (d == 0) return;
    showWeights(weight - displaced(d), displaced(d));
    setLevel(MCvoda1, MCskryt1, collected(d));
    MCproud1.visible = d < vyskaValce;
    MCproud1.art.clear();
    drawOverflow(MCproud1.art, x1, bowl.bottom() - collected(d));
}

void Archimedes::dipSecond() {
    const double t = (fullSlide - MCscroll2.value()) * maxPonor2 / fullSlide;
    MCproud2.visible = false;
    if (t <= maxPosun2) return;
    maxPosun2 = t;
    MCobal.y = poziceObal + t;
    const bool isDown = t >= maxPonor2;
    const double inWater = std::max(t - posunHladinaSilomer, 0.0);  // px of the case's way
    moveHanging(std::min(t, posunHladinaSilomer) + inWater * springShare +
                (isDown ? lastSinking : 0));
    const double d = isDown ? vyskaValce : immersion(MCzavazi2.y);
    if (d > 0) {
        setLevel(MCvoda2, MCskryt2, collected(d));
        MCproud2.visible = d < vyskaValce;
        MCproud2.art.clear();
        drawOverflow(MCproud2.art, x2, beaker.bottom() - collected(d));
    }
    if (!isDown) return;
    MCscroll2.setEnabled(false);  // it lifts nothing any more
    showBeaker(true);
    buttons.tlacitkoG.visible = buttons.tlacitkoY.visible = true;
    goTo(ready);
}

void Archimedes::tlacitkoKlikR() {
    showControls(false);
    buttons.tlacitkoG.visible = buttons.tlacitkoY.visible = true;
    kreslit = false;
    goTo(intro);
}

}  // namespace

const stage::Registration here = stage::simulation<Archimedes>("mech_archimedes");

}  // namespace mech_archimedes
