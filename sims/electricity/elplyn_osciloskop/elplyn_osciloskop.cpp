// How an oscilloscope draws: the saw-tooth sweeps the beam sideways, the signal moves it up and
// down, and together they make the picture.
#include <algorithm>
#include <array>
#include <cmath>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/elplyn_osciloskop/signal.h"
#include "sims/electricity/elplyn_osciloskop/tube.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elplyn_osciloskop {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};

constexpr double benchY = 336;     // px
constexpr double amplitudaZ = 60;  // px: the height of a saw-tooth
constexpr int smazatStopu = 120;   // ticks after which the trace line begins anew
constexpr double middleY = screen.y + screen.height / 2;
constexpr double signalY = 136, sweepY = 270;  // y: the strips' base lines

// px from the base line down to the spot, at a tick of the signal; negative above the line.
double belowBaseLine(Kind kind, int tick) {
    constexpr double scale = 1.8;
    return scale * deflection(kind, tick, std::floor(screen.height / 4));
}

// A strip that runs to the right, into the housing, and is not seen behind its edge. It goes on for
// ever: after each of its equal pieces it jumps back by one.
class Strip {
public:
    Strip(Item& item, double y) : item(item) { item.y = y; }
    void setLength(double length) {  // a piece's length in px
        pieceLength = length;
        behindEdge = 0;
        put();
    }
    bool mustJump() const { return behindEdge > pieceLength; }
    void jump() {
        behindEdge -= pieceLength;
        put();
    }
    void advance() {
        behindEdge += 1;
        put();
    }
    double length() const { return pieceLength; }
    double behindEdge = 0;  // px that its right end has moved on behind the edge

private:
    void put() {
        const double whole = pocetPil * pieceLength;
        item.x = housing.x - whole + behindEdge;
        constexpr double far = 1000;  // px beyond the scene's left edge
        item.clip = stage::Rect{-item.x - far, -100, housing.x + far, 200};
    }
    Item& item;
    double pieceLength = 0;
};

// The spots that the beam leaves on the glass, no two in the same place: each lights up and fades.
class Trail {
public:
    explicit Trail(Item& layer) : layer(layer) {}
    void add(Point);
    void clear();
    void draw();

private:
    static constexpr std::size_t maxSpots = 500;
    struct Spot {
        Point p;
        int age;  // ticks
    };
    Item& layer;
    std::vector<Spot> spots;
};

void Trail::add(Point p) {
    std::erase_if(spots, [p](const Spot& spot) { return stage::distance(spot.p, p) < 1; });
    if (spots.size() == maxSpots) spots.erase(spots.begin());
    spots.push_back({p, 0});
}

void Trail::clear() {
    spots.clear();
    layer.pen.clear();
}

void Trail::draw() {
    Drawing& pen = layer.pen;
    pen.clear();
    for (Spot& spot : spots) {
        const double brightness = 0.4 + 0.6 * std::exp(-spot.age / 25.0);
        pen.fill(stage::mix(0x2FA070, beamColour, brightness), brightness)
            .circle(spot.p, 1.8)
            .endFill();
        ++spot.age;
    }
    if (spots.empty()) return;
    const Point p = spots.back().p;
    pen.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 1}, {0.3, beamColour, 0.9}, {1, 0x4DFFB0, 0}},
                             .box = {p.x - 11, p.y - 11, 22, 22}});
    pen.circle(p, 11).endFill();
}

// A key with the signal that it chooses.
Film::Draw keyLook(Kind kind) {
    return [kind](Drawing& art, int frame) {
        const double a = sizes.runButton;
        const bool isChosen = frame == 2;
        art.line(isChosen ? 2.5 : 1.25, isChosen ? signalColour : 0x6B7986);
        art.fill(isChosen ? 0x3A1640 : 0x1B242E).roundRect(0, 0, a, a, 9).endFill();
        art.line(2.2, isChosen ? 0xFF9CFF : 0xC9D3DB);
        const double k = 0.68 * a / perioda;
        const double y = kind == sine ? a / 2 : a * 0.72;
        std::vector<Point> curve = onePeriod(kind);
        for (Point& p : curve)
            p = {0.16 * a + k * p.x, y + 0.48 * a / 30 * p.y * (kind == sine ? 0.6 : 1)};
        art.polyline(curve).noLine();
    };
}

class Oscilloscope : public stage::Module {
public:
    Oscilloscope();

private:
    void buildTube();
    void addButtons();
    void addSliders();
    void drawSliderCard();

    void nastaveniZakladna(double length);  // the saw-tooth: px of a sweep
    void nastaveniSinus();                  // the signal
    void znovuNastavit();                   // begins anew; halted, it shows the base line
    void kresleni();                        // a tick
    void drawBeam(Point);
    void tlacitkoKlik(Kind);  // another signal
    void sliderChanged2();    // another base line

    bool akce = true;              // it runs
    Kind druhSinus = sine;         // the signal
    int pozice = 0;                // ticks of the signal
    double posunX = 0;             // px by which the first sweep begins too far to the right
    int mazatStopu = 0;            // ticks since the trace line began
    double poziceY = middleY;      // px: the base line
    double poziceYstav = poziceY;  // the one that was last chosen

    // The strips of the saw-tooth and of the signal.
    Item& MCzakladna = add("MCzakladna");
    Item& MCsinus = add("MCsinus");
    Strip sweep{MCzakladna, sweepY}, signal{MCsinus, signalY};
    Item& tube = add("tube");
    Item& MCstart = add("MCstart");  // the gun
    Item& MCanoda1 = add("MCanoda1");
    Item& MCanoda2 = add("MCanoda2");
    Item& MCobrazovka = add("MCobrazovka");            // the screen
    Item& MCstinitko = MCobrazovka.add("MCstinitko");  // its glass
    Item& MCstopaPaprsek = add("MCstopaPaprsek");      // the trace line
    Item& spots = add("spots");
    Trail poleObjektu{spots};
    Item& MCskryt = add("MCskryt");        // the plates' housing
    Item& MCpaprsek = add("MCpaprsek");    // the beam
    Item& MCovladani = add("MCovladani");  // the plate before it
    Item& sliderCard = add("sliderCard");  // of the base line's slider
    std::array<Film*, 6> keys{};
    // The length of a sweep, the height of the base line.
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 130.0);
    stage::Slider& MCscroll2 = add<stage::Slider>("MCscroll2", screen.height / 2, true);
    kit::RunButtons buttons{*this, kit::lowerLeft(*this)};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

Oscilloscope::Oscilloscope() : Module(sceneSize) {
    kit::darkRoom(*this, benchY);
    kit::shadow(*this, {376, benchY}, 320);
    buildTube();
    addButtons();
    addSliders();
    nastaveniSinus();
    nastaveniZakladna(MCscroll1.value());
    akceKresleni.start();
}

void Oscilloscope::buildTube() {
    drawStand(art, benchY);
    drawTube(tube.art);
    MCstart.moveTo(gun);
    drawGun(MCstart.art);
    MCanoda1.moveTo(96, axisY);
    MCanoda2.moveTo(134, axisY);
    drawAnode(MCanoda1.art);
    drawAnode(MCanoda2.art);
    MCobrazovka.moveTo(screen.x, screen.y);
    drawScreen(MCobrazovka.art);
    MCstinitko.art.fill(0, 0).rect(0, 0, screen.width, screen.height).endFill();
    drawHousing(MCskryt.art);
    drawPlates(MCskryt.art);
    MCovladani.moveTo(bend);
    Drawing front;
    drawFrontPlate(front);
    MCovladani.art.add(front, stage::at(-bend.x, -bend.y));
}

void Oscilloscope::addButtons() {
    constexpr double step = sizes.runButton + 10;
    const double y = kit::lowerLeft(*this).y;
    for (int i = 0; i < 6; ++i) {
        Film*& key = keys[i];
        key = &add<Film>("MCtlacitko" + std::to_string(i), 2, keyLook(Kind(i)), false);
        key->moveTo(306 + i * step, y);
        key->handCursor = true;
        key->onTap = [this, i](auto&) { tlacitkoKlik(Kind(i)); };
    }
    keys[0]->goTo(2);

    kit::ringWhile(buttons.tlacitkoG, [this] { return akce; });
    buttons.tlacitkoG.onTap = [this](auto&) { akce = true; };
    buttons.tlacitkoY.onTap = [this](auto&) {
        akce = false;
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this](auto&) {
        akce = false;
        znovuNastavit();
    };
}

// The length of a sweep below its strip, the base line beside the screen.
void Oscilloscope::addSliders() {
    constexpr double y = 305;
    kit::card(art, {8, y - 20, 204, 40}, sizes.corner);
    art.line(2, stage::mix(sweepColour, palette::ink, 0.3)).moveTo(17, y + 8);
    for (const double x : {29.0, 41.0}) art.lineTo(x, y - 8).lineTo(x, y + 8);
    art.noLine();
    MCscroll1.moveTo(64, y);
    MCscroll1.setRange(20, 200, 100);
    MCscroll1.setThumb(sizes.thumb);
    MCscroll1.onChange = [this](double) { znovuNastavit(); };
    MCscroll2.moveTo(613, middleY);
    MCscroll2.setRange(4, screen.height / 2, screen.height / 2);
    MCscroll2.setThumb(sizes.thumb);
    MCscroll2.onChange = [this](double) { sliderChanged2(); };
    drawSliderCard();
    MCscroll2.visible = sliderCard.visible = false;
}

// Above the slider a piece of the signal's base line, which goes up and down.
void Oscilloscope::drawSliderCard() {
    const double x = MCscroll2.x, top = MCscroll2.y - sizes.thumb / 2 - 34;
    kit::card(sliderCard.art, {x - 17, top, 34, screen.bottom() + sizes.thumb / 2 + 4 - top}, 8);
    const double y = top + 18;
    const stage::Colour colour = stage::mix(signalColour, palette::ink, 0.3);
    sliderCard.art.line(2, colour).moveTo(x - 10, y).lineTo(x + 10, y).noLine();
    for (const int direction : {-1, 1})
        kit::arrow(sliderCard.art, {x, y + 3.0 * direction}, {x, y + 13.0 * direction}, colour, 2);
}

// --- Strips

void Oscilloscope::nastaveniZakladna(double length) {
    MCzakladna.pen.clear();
    MCzakladna.pen.line(2, sweepColour).moveTo(0, 0);
    for (int i = 1; i <= pocetPil; ++i)
        MCzakladna.pen.lineTo(i * length, -amplitudaZ).lineTo(i * length, 0);
    sweep.setLength(length);
    MCstopaPaprsek.moveTo(screen.x, poziceY);
    MCstopaPaprsek.pen.clear();
}

void Oscilloscope::nastaveniSinus() {
    MCsinus.pen.clear();
    MCsinus.pen.line(2, signalColour).moveTo(0, 0);
    for (int i = 0; i < pocetPil; ++i)
        for (const Point p : onePeriod(druhSinus)) MCsinus.pen.lineTo(i * perioda + p.x, p.y);
    signal.setLength(perioda);
}

void Oscilloscope::znovuNastavit() {
    nastaveniZakladna(stage::rounded(MCscroll1.value()));
    poleObjektu.clear();
    signal.setLength(perioda);
    mazatStopu = 0;
    pozice = 0;
    if (!akce) drawBeam({screen.x + screen.width / 2, poziceY});
}

// --- A tick

void Oscilloscope::kresleni() {
    const double pozice2 = sweep.behindEdge;  // px of the saw-tooth, before it jumps
    if (sweep.mustJump()) {                   // the sweep begins again
        sweep.jump();
        mazatStopu = smazatStopu - 4;  // the trace line does so 5 ticks later
        pozice %= perioda;
    }
    if (signal.mustJump()) signal.jump();

    const double onScreen = screen.width * pozice2 / sweep.length();
    if (pozice <= 1 && onScreen < screen.width - 5) posunX = onScreen;
    const double x = onScreen - posunX;
    const double y = belowBaseLine(druhSinus, pozice);
    if (x > 0 && x < screen.width) {
        const Point spot{screen.x + x, poziceY + y};
        poleObjektu.add(spot);
        drawBeam(spot);
        Drawing& traceLine = MCstopaPaprsek.pen;
        if (mazatStopu > smazatStopu) {
            mazatStopu = 0;
            traceLine.clear();
        }
        if (traceLine.empty()) traceLine.line(0.8, beamColour, 0.6).moveTo(x, y);
        traceLine.lineTo(x, y);
    }
    poleObjektu.draw();
    ++mazatStopu;
    ++pozice;
    sweep.advance();
    signal.advance();
}

// Straight from the gun to the plates, which bend it, and straight on to the glass.
void Oscilloscope::drawBeam(Point target) {
    constexpr double end = 2 * bend.x - plates.x;  // x: where it leaves them
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(2, beamColour).moveTo(gun).lineTo(plates);
    MCpaprsek.pen.curveTo(bend, {end, stage::onLine(end, bend, target)}).lineTo(target).noLine();
}

// --- Controls

void Oscilloscope::tlacitkoKlik(Kind kind) {
    const bool aroundMiddle = kind == sine;  // the others stand on the base line
    MCscroll2.visible = sliderCard.visible = !aroundMiddle;
    poziceY = aroundMiddle ? middleY : poziceYstav;
    for (int i = 0; i < 6; ++i) keys[i]->goTo(i == kind ? 2 : 1);
    druhSinus = kind;
    znovuNastavit();
    nastaveniSinus();
}

void Oscilloscope::sliderChanged2() {
    poziceY = screen.bottom() - stage::rounded(MCscroll2.value());
    znovuNastavit();
    poziceYstav = poziceY;
}

const stage::Registration here = stage::simulation<Oscilloscope>("elplyn_osciloskop");

}  // namespace
}  // namespace elplyn_osciloskop
