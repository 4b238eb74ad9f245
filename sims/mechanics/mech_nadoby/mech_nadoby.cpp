// Communicating vessels: whatever their shapes, the water stands at one height in all of them, also
// when they are tilted: by a slider, by a run that rocks them, or by the device itself.
#include <cmath>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_nadoby/poster.h"
#include "sims/mechanics/mech_nadoby/water.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace mech_nadoby {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{1200, 750};
constexpr double floorY = 666;  // px: y of the vessels' floor

// Light over the vessels' own blues: their water then looks as water does everywhere.
constexpr stage::ColourChange light{.factor = {0.5, 0.5, 0.5}, .offset = {110, 112, 105}};

// Water that runs from the bulb over the corner of its neck and falls onto what is below; `lines`
// is how much. It begins, and later ends, at the corner.
class BulbJet : public Film {
public:
    BulbJet(int lines, bool isUpsideDown)
        : Film(
              frameCount,
              [=](Drawing& art, int frame) {
                  constexpr double reach = 80;  // px to the side: by then it has met the water
                  const double from = 10.0 * std::max(0, frame - 6);
                  const double to = std::min(reach, 16.0 * frame);
                  std::vector<Point> jet;
                  for (double x = from; x <= to; x += 4)
                      jet.push_back({x, (isUpsideDown ? -1 : 1) * x * x / 48});
                  if (jet.size() > 1) art.line(3 + 0.6 * lines, 0x0090FF).polyline(jet).noLine();
              },
              false) {
        finger = stage::Finger::through;
        visible = false;
        rule(frameCount, [this] { stop(); });
    }
    void finish() { goTo(frameCount); }

private:
    static constexpr int frameCount = 14;
};

constexpr double boardThickness = 9;  // px: of the board that the vessels stand on

// As long as the vessels' floor, so that what runs out falls beside it; the board lies on it and
// turns about one of the two hinges.
void drawTable(Drawing& art) {
    constexpr double top = glassThickness + boardThickness, legsTop = top + 10;
    kit::box(art, {16, legsTop, floorWidth - 32, kit::beyond}, {0, 0},
             stage::mix(palette::wood, palette::ink, 0.1));
    kit::plate(art, {0, top, floorWidth, 10}, 3, palette::wood);
    for (const double x : {0.0, floorWidth}) kit::ball(art, x, top / 2, 9, palette::brass);
}

// A lift of four tubes, one in the other, from the table to the board.
void drawLift(Drawing& art, Point from, Point to) {
    constexpr int tubes = 4;
    const kit::Tone steel = kit::tone(palette::steel);
    for (int i = tubes; i > 0; --i) {
        const Point end = from + (to - from) * (double(i) / tubes);
        const double width = 30 - 5 * i;
        const struct {
            double width;
            stage::Colour colour;
        } layers[] = {{width, steel.edge}, {width - 2.5, steel.lit}, {width / 4, steel.shine}};
        for (const auto& layer : layers)
            art.line({.width = layer.width, .colour = layer.colour, .cap = stage::Cap::flat})
                .moveTo(from)
                .lineTo(end);
    }
    art.noLine();
    kit::ball(art, to.x, to.y, 8, palette::brass);
}

class Vessels : public stage::Module {
public:
    Vessels();

private:
    void addButtons();
    void setMode(bool followsDevice);
    void onUpdate(const stage::Acceleration&);
    void naklonNadoby();  // sets all that follows from the tilt
    void kresleni();      // a tick: what pours, spills or runs
    void step();          // of a run: one degree
    void drawSpill();
    void pourFromBulb(bool isRight);
    Point onScene(Point inVessels) const;
    void placePouring();
    void standUpright();  // with the water that there is
    int tilt() const { return int(MCscroll.value()); }

    void tlacitkoKlikG();      // taps on green: a run,
    void tlacitkoKlikY();      // yellow: one step of it,
    void tlacitkoKlikR();      // red: upright again, and a run begins to the other side,
    void tlacitkoKlikReset();  // upright and full,
    void tlacitkoKlikZmena();  // and to the other mode

    Water water;
    bool ACCEL = false;    // the device's tilt drives the water
    double ZOOM = 1;       // the vessels' scale
    bool kreslit = false;  // a run is on
    bool SMER = true;      // the run tilts to the right

    Item& poster = add("poster");  // on the wall
    Item &lift = add("lift"), &table = add("table"), &board = add("board");
    Item& MCpaprsek = add("MCpaprsek");  // the vessels' inside
    Item& pouring = add("pouring");      // what pours inside, behind the water that it falls into
    Item& inside = add("inside");        // its mask: the room between the walls
    // MCpaprsekVODA is the water, MCrysky the marks, MCpaprsekObrys the vessels' outline,
    // MCpaprsekVYTOK what runs over a rim.
    Item &MCpaprsekVODA = add("MCpaprsekVODA"), &level = add("level"), &glass = add("glass"),
         &MCrysky = add("MCrysky"), &MCpaprsekObrys = add("MCpaprsekObrys"),
         &MCpaprsekVYTOK = add("MCpaprsekVYTOK");
    // Out of the bulb at a tilt to the left, to the right.
    std::vector<BulbJet*> MCparabolaL, MCparabolaR;
    Item& card = add("card");  // under the slider
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll");
    kit::RunButtons buttons{*this, {6, 675}, 70};
    // Begins anew; the other two show the mode and change it.
    stage::Button &tlacitkoReset =
                      kit::addRunButton(*this, "tlacitkoReset", kit::Run::again, 1116, 674, 72),
                  &BzmenaTlacitko1 = add<stage::Button>("BzmenaTlacitko1", "", 72, 72),
                  &BzmenaTlacitko2 = add<stage::Button>("BzmenaTlacitko2", "", 72, 72);
    stage::EveryFrame akceKresleni{
        *this, [this] {
            if (kreslit || water.isSpilling() || water.zbytekVpravo || water.zbytekVlevo)
                kresleni();
        }};
    std::optional<stage::Readings> sensor;
};

Vessels::Vessels() : Module(sceneSize) {
    kit::room(*this);
    drawPoster(poster.art);
    for (int i = 1; i <= 3; ++i)
        MCparabolaL.push_back(&pouring.add<BulbJet>("MCparabolaL" + std::to_string(i), i, false));
    for (int i = 1; i <= 13; ++i)
        MCparabolaR.push_back(&pouring.add<BulbJet>("MCparabolaR" + std::to_string(i), i, true));
    nakresliNadoby(MCpaprsek.pen);
    MCpaprsek.alpha = 0.3;  // the air in the glass is as clear as the air around
    nakresliNadoby(inside.pen);
    pouring.setMask(&inside);
    for (Item* i : {&pouring, &MCpaprsekVODA, &MCpaprsekVYTOK, &MCpaprsekObrys}) i->colour = light;
    nakresliObrys(MCpaprsekObrys.pen);
    drawMarks(MCrysky.art);
    drawGlass(glass.art);
    drawTable(table.art);
    kit::plate(board.art, {0, glassThickness, floorWidth, boardThickness}, 2, palette::wood);
    addButtons();

    MCscroll.setRange(mostLeft, mostRight, 0);
    MCscroll.onChange = [this](double) { naklonNadoby(); };
    MCpaprsekVYTOK.moveTo(-100, -100);

    const bool hasSensor = stage::Stage::now().device().hasAccelerometer();
    if (hasSensor) sensor.emplace([this](const stage::Acceleration& a) { onUpdate(a); });
    setMode(hasSensor);
    BzmenaTlacitko2.visible = false;  // without a sensor there is no other mode
    naklonNadoby();
    akceKresleni.start();
}

void Vessels::addButtons() {
    kit::sliderCard(card.art, {284, 695, 512, 50}, MCscroll);
    buttons.tlacitkoY.x = 84;  // all three stand left of the table
    buttons.tlacitkoR.x = 162;
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoReset.onTap = [this](auto&) { tlacitkoKlikReset(); };

    // A tilted phone, or the slider: what tilts the vessels now.
    for (stage::Button* b : {&BzmenaTlacitko1, &BzmenaTlacitko2}) {
        const bool isPhone = b == &BzmenaTlacitko1;
        b->moveTo(1024, 674);
        b->onTap = [this](auto&) { tlacitkoKlikZmena(); };
        b->setLook([isPhone](Drawing& art, stage::ButtonState state) {
            stage::drawPlainButton(art, 72, 72, state);
            if (isPhone) {
                art.line(4, palette::accent)
                    .polyline({{14, 25}, {50, 14}, {58, 37}, {22, 48}, {14, 25}});
                art.moveTo(18, 60).lineTo(54, 60).noLine();
            } else {
                art.line(5, palette::accent).moveTo(12, 36).lineTo(60, 36).noLine();
                art.fill(palette::accent).circle(36, 36, 12).endFill();
            }
        });
    }
    kit::addLogoButton(*this, {.higher = 96});
}

// --- Modes

void Vessels::setMode(bool followsDevice) {
    ACCEL = followsDevice;
    ZOOM = followsDevice ? 1.5 : 1;
    BzmenaTlacitko1.visible = followsDevice;
    BzmenaTlacitko2.visible = !followsDevice;
    card.visible = MCscroll.visible = !followsDevice;
    for (stage::Button* b : {&buttons.tlacitkoG, &buttons.tlacitkoY, &buttons.tlacitkoR})
        b->visible = !followsDevice;
    const double posterScale = followsDevice ? 1 : 1.3;  // smaller above the larger vessels
    poster.setScale(posterScale);
    poster.moveTo((sceneSize.width - posterWidth * posterScale) / 2, 30);
    for (Item* i : {&lift, &table, &board, &MCpaprsek, &inside, &MCpaprsekVODA, &level, &glass,
                    &MCrysky, &MCpaprsekObrys, &MCpaprsekVYTOK})
        i->setScale(ZOOM);
    for (BulbJet* p : MCparabolaL) p->setScale(ZOOM);
    for (BulbJet* p : MCparabolaR) p->setScale(ZOOM);
}

void Vessels::tlacitkoKlikZmena() {
    tlacitkoKlikReset();
    setMode(!ACCEL);
    naklonNadoby();
}

void Vessels::onUpdate(const stage::Acceleration& a) {
    if (!ACCEL || std::abs(a.x) > 1) return;
    const double UHEL = stage::degrees(std::asin(a.x));
    MCscroll.setValue(-stage::rounded(UHEL));
    naklonNadoby();
}

// --- The tilt

void Vessels::naklonNadoby() {
    MCscroll.setValue(stage::rounded(MCscroll.value()));
    if (water.isSpilling()) return;
    const int t = tilt();
    water.updateBulb(t);
    const double uhelOtoceni = stage::radians(t);  // the tilt

    // The vessels' lower left corner while they stand upright. Tilted far to the left, they stand
    // farther right, so that their upper corner stays in the picture.
    const double XX = ACCEL ? 35 : 250;
    const Point ZACATEK{!ACCEL && t < -62 ? vyska * std::sin(std::abs(uhelOtoceni)) : XX, floorY};
    table.moveTo(ZACATEK);
    // Vessels that lean over the poster stay clear of its picture.
    poster.alpha = ACCEL ? 1 : 1 - 0.8 * stage::smooth(std::abs(t), 8, 20);
    Point corner = ZACATEK;  // where the lower left corner goes
    if (!ACCEL && t > 0) {
        corner = ZACATEK + Point{floorWidth * (1 - std::cos(uhelOtoceni)),
                                 -floorWidth * std::sin(uhelOtoceni)};
    }
    for (Item* i : {&board, &MCpaprsek, &inside, &MCpaprsekObrys, &glass, &MCrysky}) {
        i->moveTo(corner);
        i->rotation = ACCEL ? 0 : t;
    }
    for (Item* i : {&MCpaprsekVODA, &level}) {
        i->moveTo(ZACATEK.x + (t < 0 ? 0 : floorWidth * ZOOM), ZACATEK.y);
        i->rotation = ACCEL ? -t : 0;
    }
    water.fill(MCpaprsekVODA.pen, t);
    water.drawLevel(level.pen);

    placePouring();

    lift.moveTo(ZACATEK);
    lift.pen.clear();
    if (!ACCEL && t != 0) {
        const Point middle{floorWidth / 2, glassThickness + boardThickness},
            pivot{t < 0 ? 0 : floorWidth, 0};
        drawLift(lift.pen, middle, pivot + stage::turned(middle - pivot, uhelOtoceni));
    }
}

// --- A tick

void Vessels::kresleni() {
    if (water.isSpilling())
        drawSpill();
    else if (kreslit && !MCscroll.isPressed())  // a finger on the slider holds it
        step();
    if (water.zbytekVpravo) pourFromBulb(true);
    if (water.zbytekVlevo) pourFromBulb(false);
}

// A run turns where the next degree would spill some water, and at the slider's ends.
void Vessels::step() {
    const auto next = [this] { return tilt() + (SMER ? 1 : -1); };
    if (next() < mostLeft || next() > mostRight || water.wouldSpill(next())) SMER = !SMER;
    MCscroll.setValue(next());
    naklonNadoby();
}

Point Vessels::onScene(Point inVessels) const {
    const double angle = stage::radians(MCpaprsek.rotation);
    return MCpaprsek.place() + stage::turned(inVessels, angle) * ZOOM;
}

void Vessels::drawSpill() {
    const bool isRight = water.VYTECTvpravo > 0;
    const Point rim = onScene(isRight ? slanted.rightRim : tube.leftRim);
    MCpaprsekVYTOK.moveTo(rim);
    MCpaprsekVYTOK.rotation = ACCEL ? -tilt() : 0;
    // On a device that is tilted it falls aslant over the screen, and so may have farther to go.
    const stage::Stage& screen = stage::Stage::now();
    const Point corner = fromScreen({screen.width, screen.height});
    const double fall = corner.y - rim.y + (ACCEL ? corner.x : 0);
    water.parabola(MCpaprsekVYTOK.pen, isRight, std::sqrt((500 - (rim.y - floorY) / ZOOM) / 5),
                   fall / ZOOM);
    if (++water.vytekani < 2) return;
    MCpaprsekVYTOK.pen.clear();
    water.vytekani = 0;
    (isRight ? water.VYTECTvpravo : water.VYTECTvlevo) = 0;
    // The slider may have moved on meanwhile.
    if (!ACCEL && tilt() != MCpaprsek.rotation) naklonNadoby();
}

void Vessels::pourFromBulb(bool isRight) {
    const int count = isRight ? water.pocetVODYvpravo : water.pocetVODYvlevo;
    BulbJet& p = *(isRight ? MCparabolaR : MCparabolaL)[count - 1];
    p.rotation = (isRight ? 180 : 0) - (ACCEL ? tilt() : 0);
    p.visible = true;
    p.goPlay(1);
    placePouring();
    if (++water.vytekaniZbytku < 2) return;
    water.vytekaniZbytku = 0;
    (isRight ? water.zbytekVpravo : water.zbytekVlevo) = false;
}

// What pours stays at the neck, however the vessels turn meanwhile.
void Vessels::placePouring() {
    for (BulbJet* p : MCparabolaL) p->moveTo(onScene(neck(false)));
    for (BulbJet* p : MCparabolaR) p->moveTo(onScene(neck(true)));
}

void Vessels::standUpright() {
    kreslit = false;
    water.cancelSpill();
    MCpaprsekVYTOK.pen.clear();
    for (BulbJet* p : MCparabolaL) p->finish();
    for (BulbJet* p : MCparabolaR) p->finish();
    MCscroll.setValue(0);
    naklonNadoby();
}

// --- Buttons

// From a tilt it begins towards upright.
void Vessels::tlacitkoKlikG() {
    if (tilt() != 0) SMER = tilt() < 0;
    kreslit = true;
}

// A run of one tick.
void Vessels::tlacitkoKlikY() {
    kreslit = true;
    kresleni();
    kreslit = false;
}

void Vessels::tlacitkoKlikR() {
    SMER = !SMER;
    standUpright();
}

void Vessels::tlacitkoKlikReset() {
    water = Water();
    standUpright();
}

const stage::Registration here = stage::simulation<Vessels>("mech_nadoby");

}  // namespace
}  // namespace mech_nadoby
