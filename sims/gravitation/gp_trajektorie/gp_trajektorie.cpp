// The three curves on which a body goes round another one, each drawn by what stays equal: the
// circle by one distance, the ellipse by the sum of two, the parabola by two equal ones.
#include <algorithm>
#include <bitset>
#include <cmath>

#include "common/app_strip.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/night.h"
#include "common/pair.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/stage.h"

namespace gp_trajektorie {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point circleMiddle{320, 180}, ellipseMiddle{320, 160};
constexpr double tallest = 150;                    // px: a larger b would leave the scene
constexpr double directrixX = 90, axisY = 200;     // px
constexpr double earthRadius = 40;                 // px
constexpr Point insideParabola{505, 112};          // where nothing else comes
constexpr double aboveCardY = 322;                 // the y down to which a handle waits
constexpr Rect cardBox{13, 347, 614, 48};          // below the controls
constexpr Rect parabolaCardBox{13, 347, 306, 48};  // the curve passes to the right of it
constexpr double tilt = -35;        // degrees: the pencil leans away from what rides ahead of it
constexpr double tipToHandle = 30;  // px: from its point to the handle
enum Screen { loading = 1, s0, s1, s2, s3 };  // s1 to s3: circle, ellipse, parabola
constexpr double startR = 100, startA = 210, startE = 180, startP = 40;   // px: as a screen opens
constexpr stage::Colour traceColours[] = {0x0000FF, 0x009900, 0xFF0000};  // of s1, s2, s3
constexpr stage::Colour night = 0x1F3554;  // the sky behind the letters
constexpr stage::LineStyle axisLine{.colour = 0xFFFFFF, .alpha = 0.22};  // of the axes
constexpr double halo = 3.5;  // px: the light in which thin dark lines are seen at night

int degreesOf(Point direction) {
    return int(std::floor(stage::degrees(std::atan2(direction.y, direction.x))));
}
Point onCircle(double degrees) { return stage::polar(1, stage::radians(degrees)); }

class Trajectories : public stage::Module {
public:
    Trajectories();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    Item& onlyOn(Screen, const std::string& name);
    Item& addLetter(Screen, const char* name, const char* formula, Point offset = {});
    void addCircle();
    void addEllipse();
    void addParabola();
    void addButton(Screen on, const char* name, Screen to, int row);
    void addHandle();
    void setUp();
    void nastaveni();  // the trace is wiped off, the curve takes its new size
    void kresleni(bool dragged);
    void connect(const std::vector<Point>&);  // by the lines that define the curve
    void drawSquares();
    void placeHandle();
    bool isBelowCard(Point, double edge) const;
    void placeGrip();
    void placeR();
    void placeR1AndR2();

    // What `nastaveni` and `kresleni` do on each screen: the circle, the ellipse, the parabola.
    void nastaveni1();
    void nastaveni2();
    void nastaveni3();
    void kresleni1(bool dragged);
    void kresleni2(bool dragged);
    void kresleni3(bool dragged);
    double b() const { return std::sqrt(a * a - e * e); }  // px: half the ellipse's short axis
    Point onEllipse(double degrees) const;
    Point onParabola(double t) const;
    void traceParabola(Drawing&, double from, double to) const;
    double parameter(Point handle) const;  // of the parabola's point that belongs to a place
    double onScene(double t) const;        // the nearest parameter at which the pen is on the scene
    template <class Curve>
    void extendTrace(int angle, Curve pointAt);

    double polomer = startR;              // px: r
    double a = startA, e = startE;        // px: half the ellipse's long axis, its middle to a focus
    double p = startP;                    // px from the focus to the directrix
    double vrcholX = directrixX + p / 2;  // px: the parabola's vertex
    int degreesPred = 0;                  // where the pen stood, in whole degrees
    double tPred = 0;                     // the same on the parabola
    std::bitset<360> traced;              // the degrees of the curve
    double tracedFrom = 0, tracedTo = 0;  // the same on the parabola
    bool kreslit = false;                 // the handle is dragged
    Rect rect;                            // where the handle may go
    stage::OnceATick turn;                // of the Earth

    kit::LanguageRoute language{*this, {"circle", "ellipse", "parabola"}, "s0"};
    // The trace lies on MCpaprsek2, the lines that define the curve on MCpaprsek.
    Item &squares = add("squares"), &traceHalo = add("traceHalo"), &axes1 = onlyOn(s1, "axes1"),
         &axes2 = onlyOn(s2, "axes2"), &axes3 = onlyOn(s3, "axes3"),
         &MCpaprsek2 = add("MCpaprsek2"), &MCzeme = kit::addGlobe(*this, "MCzeme", earthRadius),
         &MCpaprsek = add("MCpaprsek");

    // The circle: the satellite, r and its letter.
    Item &MCsputnik = onlyOn(s1, "MCsputnik"), &MCr = onlyOn(s1, "MCr"), &MCrr = MCr.add("MCrr");
    // The ellipse: its foci, the Sun, the comet, the letters.
    Item &MCf1 = addLetter(s2, "MCf1", "F_1", {-14, 20}),
         &MCf2 = addLetter(s2, "MCf2", "F_2", {14, 20}), &MCslunce = onlyOn(s2, "MCslunce"),
         &MCkometa = onlyOn(s2, "MCkometa"), &MCe1 = addLetter(s2, "MCe1", "e", {0, 14}),
         &MCe2 = addLetter(s2, "MCe2", "e", {0, 14}), &MCa1 = addLetter(s2, "MCa1", "r_1"),
         &MCa2 = addLetter(s2, "MCa2", "r_2");
    // The parabola: the Sun, the comet, the letters.
    Item &MCslunceP = onlyOn(s3, "MCslunceP"), &MCkometaP = onlyOn(s3, "MCkometaP"),
         &MCF = addLetter(s3, "MCF", "F", {0, 18}), &MCp1 = addLetter(s3, "MCp1", "d"),
         &MCp2 = addLetter(s3, "MCp2", "d");

    // MCpero is the pencil, MCovladac the handle, `grip` what is seen of it; the controls lie on
    // `ground`.
    Item &MCpero = add("MCpero"), &ground = add("ground"), &MCovladac = add("MCovladac"),
         &grip = MCovladac.add("grip");
    kit::Pair pairR{
        *this, "1", {50, 150, startR}, {.x = 24, .y = 371, .width = 592, .symbol = "r"}, [this] {
            nastaveni();
        }};
    kit::Pair pairA{
        *this, "2a", {40, 300, startA}, {.x = 24, .y = 371, .width = 288, .symbol = "a"}, [this] {
            // The foci stay inside the ellipse.
            const double highest = pairA.value() - 1;
            pairE.setRange({0, highest, std::min(pairE.value(), highest - 1)});
            nastaveni();
        }};
    kit::Pair pairE{*this,
                    "2e",
                    {0, startA - 1, startE},
                    {.x = 328, .y = 371, .width = 288, .symbol = "e"},
                    [this] { nastaveni(); }};
    kit::Pair pairP{
        *this, "p", {20, 300, startP}, {.x = 24, .y = 371, .width = 284, .symbol = "p"}, [this] {
            nastaveni();
        }};
};

// --- What is seen

// Its point lies on the curve, its body outside.
void drawPencil(Drawing& art) {
    art.line(kit::thin, 0x5B4630);
    art.fill(0xF0D2A4).polygon({{0, 0}, {12, -4.5}, {12, 4.5}}).endFill();
    art.fill(palette::step).rect(12, -4.5, 44, 9).endFill().noLine();
    art.fill(palette::ink).polygon({{0, 0}, {4, -1.6}, {4, 1.6}}).endFill();
    art.fill(0xFFFFFF, 0.4).rect(12, -2.6, 44, 2).endFill();
}

void drawSatellite(Drawing& art) {  // its panels lie along the radius
    for (const double side : {-1.0, 1.0}) {
        art.line(kit::thin, palette::ink).fill(0x3E6FB5);
        art.rect(side > 0 ? 6 : -17, -4, 11, 8).endFill();
        art.polyline({{side * 11.5, -4}, {side * 11.5, 4}}).noLine();
    }
    kit::plate(art, {-6, -6, 12, 12}, 2, palette::brass);
}

void drawSun(Drawing& art) { kit::sunDisc(art, 16); }

// The curves on the buttons, around (0, 0).
void drawCurve(Drawing& art, Screen which) {
    art.line(sizes.curve, traceColours[which - s1]);
    if (which == s1) art.circle(0, 0, 9);
    if (which == s2) art.ellipse(0, 0, 13, 8);
    if (which == s3) art.moveTo(10, -11).curveTo(-24, 0, 10, 11);
    art.noLine();
}

Trajectories::Trajectories() : Module(sceneSize, 5) {
    kit::starrySky(*this);
    addCircle();
    addEllipse();
    addParabola();
    // A curve that turns close to the Sun is seen before it.
    for (Item* sun : {&MCslunce, &MCslunceP}) setIndex(*sun, indexOf(traceHalo));
    addHandle();
    for (kit::Pair* pair : {&pairR, &pairA, &pairE, &pairP}) pair->show(false);

    label(s0, "s0");
    label(s1, "s1");
    label(s2, "s2");
    label(s3, "s3");
    rule(s0, [this] { setUp(); });
}

void Trajectories::setUp() {
    for (const auto& [on, key] : {std::pair{s1, "circle"}, {s2, "ellipse"}, {s3, "parabola"}}) {
        Text& title =
            add<Text>(key, language[key],
                      stage::TextFormat{.size = sizes.readout, .colour = 0xFFFFFF, .bold = true});
        title.moveTo(on == s3 ? insideParabola : Point{14, 12});
        kit::softGround(title, night);  // a large ellipse passes below it
        hold(title, on, on);
    }
    addButton(s1, "tlacitkoE1", s2, 0);
    addButton(s1, "tlacitkoP1", s3, 1);
    addButton(s2, "tlacitkoK2", s1, 0);
    addButton(s2, "tlacitkoP2", s3, 1);
    addButton(s3, "tlacitkoK3", s1, 0);
    addButton(s3, "tlacitkoE3", s2, 1);
    goTo("s1");
}

// A button that opens the screen `to`, with the curve drawn there and its name.
void Trajectories::addButton(Screen on, const char* name, Screen to, int row) {
    constexpr double width = 112;
    const char* key = to == s1 ? "circle" : to == s2 ? "ellipse" : "parabola";
    Film& button = add<Film>(name, 2, Film::Draw{}, false);
    const Point first = on == s3 ? insideParabola + Point{0, 28} : Point{13, 42};
    button.moveTo(first + Point{0, row * (sizes.button + 6)});
    button.draw([to](Drawing& art, int frame) {
        art.line(1, palette::rule).fill(frame == 1 ? palette::accentSoft : palette::card);
        art.roundRect(0, 0, width, sizes.button, 8).endFill().noLine();
        Drawing curve;
        drawCurve(curve, to);
        art.add(curve, stage::at(19, sizes.button / 2));
    });
    const stage::TextFormat format{.size = 14, .colour = palette::ink};
    Text& caption = button.add<Text>(std::string(key) + "2", "", format);
    stage::fitText(caption, language[key], format, width - 42);
    caption.moveTo(38, 8);
    caption.finger = stage::Finger::through;
    button.handCursor = true;
    button.onTap = [this, to](auto&) {
        goTo(to);
        stage::Stage::now().skipSecondClick();  // the way back may lie where this button was
    };
    hold(button, on, on);
}

Item& Trajectories::onlyOn(Screen on, const std::string& name) {
    Item& item = add(name);
    hold(item, on, on);
    return item;
}

Item& Trajectories::addLetter(Screen on, const char* name, const char* formula, Point offset) {
    constexpr double size = 16;
    Item& item = onlyOn(on, name);
    Item& letter = item.add("letter");
    letter.moveTo(offset);
    letter.art.add(stage::formula(formula, size, 0xFFFFFF),
                   stage::at(-stage::formulaWidth(formula, size) / 2, -0.62 * size));
    kit::softGround(letter, night);
    item.finger = stage::Finger::through;
    return item;
}

void Trajectories::addCircle() {
    const auto [x, y] = circleMiddle;
    axes1.art.line(axisLine).polyline({{x - 165, y}, {x + 165, y}});
    axes1.art.polyline({{x, y - 165}, {x, y + 160}}).noLine();

    kit::airGlow(axes1.art, circleMiddle, earthRadius);
    hold(MCzeme, s1, s1);
    MCzeme.moveTo(circleMiddle);
    kit::drawFarGlobe(MCzeme, {.radius = earthRadius, .otocenoX = 0, .otocenoZ = 0, .step = 3});
    drawSatellite(MCsputnik.art);
    MCsputnik.setScale(1.1);
    Item& letter = MCrr.add("letter");
    letter.art.add(stage::formula("r", 18, 0xFFFFFF), stage::at(-4, -11));
    kit::softGround(letter, night);

    rule(s1, [this] {
        pairR.set(startR);
        nastaveni();
    });
}

void Trajectories::addEllipse() {
    const auto [x, y] = ellipseMiddle;
    axes2.art.line(axisLine).polyline({{x - 310, y}, {x + 310, y}});
    axes2.art.polyline({{x, 0}, {x, 345}}).noLine();
    axes2.art.add(stage::formula("r_1 + r_2 = 2 a", sizes.readout, 0xFFFFFF), stage::at(504, 14));
    for (Item* item : {&MCslunce, &MCf1, &MCf2, &MCe1, &MCe2}) item->y = y;
    drawSun(MCslunce.art);
    kit::comet(MCkometa.art);

    rule(s2, [this] {
        pairA.set(startA);
        pairE.setRange({0, startA - 1, startE});
        nastaveni();
    });
}

void Trajectories::addParabola() {
    constexpr double beyond = 600;  // px: that a long screen shows beside the scene, and more
    axes3.art.line(axisLine);
    axes3.art.polyline({{-beyond, axisY}, {sceneSize.width + beyond, axisY}});
    axes3.art.line(sizes.curve, 0xFFFFFF, 0.6)
        .polyline({{directrixX, -beyond}, {directrixX, sceneSize.height + beyond}});
    axes3.art.noLine();
    MCslunceP.moveTo(directrixX + p, axisY);
    drawSun(MCslunceP.art);
    kit::comet(MCkometaP.art);

    rule(s3, [this] {
        pairP.set(startP);
        vrcholX = MCslunceP.x - startP / 2;  // the vertex that fits the focus where it was left
        nastaveni();
    });
}

void Trajectories::addHandle() {
    Item& pencil = MCpero.add("pencil");
    pencil.rotation = tilt;
    drawPencil(pencil.art);
    MCpero.finger = stage::Finger::through;
    MCovladac.art.fill(0, 0).circle(0, 0, 20).endFill();  // the tip can be taken too
    kit::handle(grip.art, kit::Ways::upright);            // along the curve
    MCovladac.moveTo(circleMiddle + onCircle(-115) * 100);
    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) {
        MCovladac.startDrag(rect);
        kreslit = true;
    };
    MCovladac.onMove = [this](auto&) {
        if (kreslit) kresleni(true);
    };
    MCovladac.onRelease = [this](auto&) {
        if (!kreslit) return;
        MCovladac.stopDrag();
        kreslit = false;
        placeHandle();
    };
}

void Trajectories::nastaveni() {
    if (kreslit) MCovladac.stopDrag();
    kreslit = false;
    traced.reset();
    MCpaprsek2.pen.clear();
    traceHalo.pen.clear();
    pairR.show(frame() == s1);
    pairA.show(frame() == s2);
    pairE.show(frame() == s2);
    pairP.show(frame() == s3);
    ground.pen.clear();
    kit::solidCard(ground.pen, frame() == s3 ? parabolaCardBox : cardBox, sizes.corner);
    if (frame() == s1) nastaveni1();
    if (frame() == s2) nastaveni2();
    if (frame() == s3) nastaveni3();
    drawSquares();

    const stage::Colour colour = traceColours[frame() - s1];
    MCpaprsek2.pen.line(1, colour);
    traceHalo.pen.line(halo, stage::mix(colour, 0xFFFFFF, 0.88));
    kresleni(false);
    placeHandle();
}

// They tell how large the curve is.
void Trajectories::drawSquares() {
    Drawing& pen = squares.pen;
    pen.clear();
    if (frame() == s1) kit::squares(pen, circleMiddle);
    if (frame() == s2) kit::squares(pen, ellipseMiddle, a / pairA.value());
    if (frame() == s3) kit::squares(pen, {directrixX, axisY});
}

// The handle goes to the pen; where that has left the scene or lies below a card or a button, it
// waits before them: on the parabola, or in the same direction from the ellipse's middle.
void Trajectories::placeHandle() {
    MCovladac.moveTo(MCpero.place());
    if (frame() == s2) {
        const Point direction = onCircle(degreesPred);
        constexpr Point buttons{180, 140};  // px: their lower right corner, and a handle
        if (MCovladac.x < buttons.x && MCovladac.y < buttons.y) {
            MCovladac.moveTo(ellipseMiddle +
                             direction * std::min((buttons.x - ellipseMiddle.x) / direction.x,
                                                  -tallest / direction.y));
        }
    }
    if (frame() == s3 && isBelowCard(MCpero.place(), aboveCardY)) {
        MCovladac.moveTo(onParabola((aboveCardY - axisY) / p));
    }
    placeGrip();
}

bool Trajectories::isBelowCard(Point place, double edge) const {
    const Rect& card = frame() == s3 ? parabolaCardBox : cardBox;
    return place.y > edge && place.x < card.x + card.width + 16;
}

// The grip lies outside the curve, on the pencil; where the scene ends, the card or the app's strip
// lies, inside. As long as a finger drags it, it stays on its side.
void Trajectories::placeGrip() {
    constexpr double margin = 16;  // px
    constexpr double unit = sceneSize.width / kit::AppStrip::screenWidth;
    const Point outside = MCovladac.place() + onCircle(MCovladac.rotation + tilt) * tipToHandle;
    const bool isUnderStrip = outside.x > sceneSize.width - kit::AppStrip::across * unit - margin &&
                              outside.y < kit::AppStrip::withStore * unit + margin;
    const bool fits = outside.x > margin && outside.x < sceneSize.width - margin &&
                      outside.y > margin && outside.y < sceneSize.height - margin &&
                      !isUnderStrip && !isBelowCard(outside, aboveCardY + 11);
    if (!kreslit) grip.moveTo(fits ? onCircle(tilt) * tipToHandle : Point{-tipToHandle, 0});
    if (frame() == s1) placeR();
    if (frame() == s2) placeR1AndR2();
}

// The letters of the radii stand clear of the pen, of the handle where that lies inside, and of
// each other.
void Trajectories::placeR() {
    const double fromPen = grip.x < 0 ? 58 : std::min(30.0, polomer - 24);  // px
    const Point inward = onCircle(MCpero.rotation) * -1, across{-inward.y, inward.x};
    MCrr.child("letter")->moveTo(inward * (fromPen - MCrr.y) + across * 13);
}

void Trajectories::placeR1AndR2() {
    const double share = grip.x < 0 ? 0.28 : 0.5;  // of the way from the focus to the pen
    const Point tip = MCpero.place(), F1 = MCf1.place(), F2 = MCf2.place();
    // Beside their lines, outside the triangle.
    const double down = tip.y > ellipseMiddle.y ? 1 : -1;
    const auto placeBeside = [&](Item& letter, Point F, double side) {
        const Point way = tip - F;
        const Point across = Point{way.y, -way.x} * (1 / std::max(distance(tip, F), 1.0));
        letter.moveTo(F + way * share + across * (13 * side));
    };
    placeBeside(MCa1, F1, -down);
    placeBeside(MCa2, F2, down);
    // From a = 212 on r_1 comes down its line, from 218 on below the buttons that would hide it.
    const double top = stage::onLine(std::min(a, 218.0), {212, 88}, {218, 122});  // px
    if (MCa1.y < top) MCa1.moveTo(MCa1.place() + (tip - F1) * ((top - MCa1.y) / (tip.y - F1.y)));
}

void Trajectories::connect(const std::vector<Point>& points) {
    MCpaprsek.pen.line(halo, 0xFFFFFF, 0.8).polyline(points).line(1, 0).polyline(points);
}

void Trajectories::kresleni(bool dragged) {
    MCpaprsek.pen.clear();
    if (frame() == s1) kresleni1(dragged);
    if (frame() == s2) kresleni2(dragged);
    if (frame() == s3) kresleni3(dragged);
    placeGrip();
}

// Draws what the pen has passed over since the last call, the shorter way round. Each degree is
// drawn once, however often the pen comes by.
template <class Curve>
void Trajectories::extendTrace(int angle, Curve pointAt) {
    angle = (angle + 360) % 360;
    int from = std::min(angle, degreesPred), to = std::max(angle, degreesPred);
    if (to - from > 180) {
        from += 360;
        std::swap(from, to);
    }
    for (int i = from; i < to; ++i) {
        const int degree = (i + 360) % 360;
        if (traced[degree]) continue;
        traced.set(degree);
        for (Item* layer : {&traceHalo, &MCpaprsek2})
            layer->pen.polyline({pointAt(i), pointAt(i + 1)});
    }
    degreesPred = angle;
}

// --- The circle

void Trajectories::nastaveni1() {
    polomer = pairR.value();
    const auto [x, y] = circleMiddle;
    rect = {x - polomer, y - polomer, 2 * polomer, 2 * polomer};
    MCrr.y = 0.2 * polomer;
    degreesPred = (degreesOf(MCovladac.place() - circleMiddle) + 360) % 360;
}

void Trajectories::kresleni1(bool dragged) {
    if (dragged && turn.isDue()) MCzeme.rotation -= 5;
    MCzeme.child("light")->rotation = -MCzeme.rotation;

    Point direction = MCovladac.place() - circleMiddle;
    if (direction == Point{})
        direction = onCircle(degreesPred);  // in the very middle it stays where it was
    const int angle = degreesOf(direction);
    const auto pointAt = [this](double degrees) {
        return circleMiddle + onCircle(degrees) * polomer;
    };
    MCpero.moveTo(circleMiddle + direction * (polomer / distance({}, direction)));
    MCpero.rotation = MCovladac.rotation = angle;
    connect({MCpero.place(), circleMiddle});

    MCr.moveTo(MCpero.place());
    MCr.rotation = angle + 90;
    MCrr.rotation = -MCr.rotation;  // its letter stands upright
    constexpr double ahead = 15;    // degrees
    MCsputnik.moveTo(pointAt(angle + ahead));
    MCsputnik.rotation = angle + ahead;
    extendTrace(angle, pointAt);
}

// --- The ellipse

Point Trajectories::onEllipse(double degrees) const {
    const Point direction = onCircle(degrees);
    return ellipseMiddle + Point{a * direction.x, b() * direction.y};
}

void Trajectories::nastaveni2() {
    a = pairA.value();
    e = pairE.value();
    // What doesn't fit is seen from farther away.
    const double scale = std::min(1.0, tallest / b());
    a *= scale;
    e *= scale;
    for (Item* body : {&MCslunce, &MCkometa}) body->setScale(scale);
    const auto [x, y] = ellipseMiddle;
    rect = {x - a, y - b(), 2 * a, 3 * b()};
    MCslunce.x = MCf1.x = x - e;
    MCf2.x = x + e;
    MCe1.x = x - e / 2;
    MCe2.x = x + e / 2;
    constexpr double roomForLetters = 80;  // px: closer together they would lie on one another
    constexpr double flat = 40;            // px: flatter, they would lie on the radii
    MCe1.visible = MCe2.visible = e > roomForLetters && b() > flat;
}

void Trajectories::kresleni2(bool dragged) {
    const Point direction = MCovladac.place() - ellipseMiddle;
    const double tau = dragged ? stage::degrees(std::atan2(direction.y, direction.x)) : degreesPred;
    const int angle = int(std::floor(tau));
    MCpero.moveTo(onEllipse(tau));
    // The letters stand across the axis from the pen. Those of the foci also keep away from it
    // sideways, unless they would then lie on the curve or on each other.
    const double awayFromPen = MCpero.y > ellipseMiddle.y ? -1 : 1;
    for (Item* focus : {&MCf1, &MCf2}) focus->child("letter")->y = 20 * awayFromPen;
    for (Item* half : {&MCe1, &MCe2}) half->child("letter")->y = 14 * awayFromPen;
    constexpr double apart = 14, besideSun = 22;  // px
    const bool isNearCurve = a - e < 45, areClose = e < 16;
    const bool isFirstInward = !areClose && (MCpero.x < MCf1.x || isNearCurve);
    const bool isSecondInward = !areClose && (MCpero.x > MCf2.x || isNearCurve);
    MCf1.child("letter")->x = isFirstInward ? besideSun : -apart;
    MCf2.child("letter")->x = isSecondInward ? -apart : apart;
    MCpero.rotation = MCovladac.rotation = angle;

    MCkometa.moveTo(onEllipse(tau + stage::degrees(0.1)));
    MCkometa.rotation = degreesOf(MCkometa.place() - MCslunce.place());
    connect({MCf1.place(), MCpero.place(), MCf2.place()});
    extendTrace(angle, [this](double degrees) { return onEllipse(degrees); });
}

// --- The parabola

Point Trajectories::onParabola(double t) const { return {p / 2 * t * t + vrcholX, p * t + axisY}; }

void Trajectories::traceParabola(Drawing& art, double from, double to) const {
    std::vector<Point> points;
    for (double t = from; t < to; t += 0.01) points.push_back(onParabola(t));
    points.push_back(onParabola(to));
    art.polyline(points);
}

// To the right of the focus the pen keeps to the place's x, elsewhere to its y.
double Trajectories::parameter(Point place) const {
    const double y = place.y - axisY;
    if (place.x <= MCslunceP.x) return y / p;
    return std::copysign(std::sqrt(2 * (place.x - vrcholX) / p), y);
}

double Trajectories::onScene(double t) const {
    constexpr double rightX = 620, height = axisY - 10;  // px
    const double edge = std::min(height / p, std::sqrt(2 * (rightX - vrcholX) / p));
    return std::clamp(t, -edge, edge);
}

void Trajectories::nastaveni3() {
    p = pairP.value();
    rect = {0, 0, sceneSize.width, sceneSize.height};
    const double t = parameter(MCovladac.place());  // by the focus as it still lies
    MCslunceP.x = directrixX + p;
    MCF.moveTo(MCslunceP.x, axisY + 10);
    vrcholX = MCslunceP.x - p / 2;
    // The comet, which rides above the pencil, is seen too, and the pencil above the card.
    constexpr double top = 10, bottom = 330;  // px
    tPred = std::max(onScene(t), (top - axisY) / p + 0.1);
    if (isBelowCard(onParabola(tPred), bottom)) tPred = (bottom - axisY) / p;
    tracedFrom = tracedTo = tPred;
}

void Trajectories::kresleni3(bool dragged) {
    const double t = dragged ? onScene(parameter(MCovladac.place())) : tPred;
    const Point focus = MCslunceP.place();
    MCpero.moveTo(onParabola(t));
    MCkometaP.moveTo(onParabola(t - 0.1));
    degreesPred = degreesOf(MCpero.place() - focus);
    MCpero.rotation = MCovladac.rotation = degreesPred;
    MCkometaP.rotation = degreesOf(MCkometaP.place() - focus);

    const Point onDirectrix{directrixX, MCpero.y};
    MCp1.moveTo((onDirectrix + MCpero.place()) * 0.5);
    MCp2.moveTo((focus + MCpero.place()) * 0.5);
    // Their letters stand beside the lines, away from each other; the level one's on its other side
    // where the edge, the card or the handle on the pencil is in the way.
    const Point alongRadius = onCircle(degreesPred);
    const double down = alongRadius.y < 0 ? -1 : 1;
    constexpr double top = 11, bottom = 328, fromGrip = 22;  // px
    const Point gripOnPencil = MCpero.place() + onCircle(degreesPred + tilt) * tipToHandle;
    const Point letter = MCp1.place() + Point{0, 13 * down};
    const bool isFree =
        letter.y > top && letter.y < bottom && distance(letter, gripOnPencil) > fromGrip;
    MCp1.child("letter")->moveTo(0, isFree ? 13 * down : -19 * down);
    MCF.child("letter")->moveTo(15, down < 0 ? 18 : -38);  // inside the curve
    MCp2.child("letter")->moveTo(Point{alongRadius.y, -alongRadius.x} * (13 * down));
    connect({focus, MCpero.place(), onDirectrix});

    // The trace grows at its ends alone.
    for (Item* layer : {&traceHalo, &MCpaprsek2}) {
        if (t < tracedFrom) traceParabola(layer->pen, t, tracedFrom);
        if (t > tracedTo) traceParabola(layer->pen, tracedTo, t);
    }
    tracedFrom = std::min(t, tracedFrom);
    tracedTo = std::max(t, tracedTo);
    tPred = t;
}

}  // namespace

const stage::Registration here = stage::simulation<Trajectories>("gp_trajektorie");

}  // namespace gp_trajektorie
