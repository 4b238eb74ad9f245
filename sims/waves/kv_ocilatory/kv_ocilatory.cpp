// Six things that swing and come to rest, with the displacement A0 e^(-t / tau) sin t: a ball in a
// bowl, a blade, water in a tube, a balance wheel, a pendulum and a weight on a spring.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kv_ocilatory {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Thing { ballInBowl, bladeInVice, waterInTube, balanceWheel, bobOnThread, weightOnSpring };

// --- The law

struct Oscillator {
    double step;       // rad that t grows by in a frame
    double tlumeni;    // rad: tau
    double A0;         // px, of the balance wheel degrees
    double threshold;  // the amplitude below which it comes to rest
    double start;      // rad: t when its screen opens
};

// --- Places, px

constexpr double benchY = 346;
constexpr double R = 136.675;  // of the bowl, along the ball's middle
constexpr Point bowlCentre{182.55 + R, 59.85 + R};
constexpr double ballRadius = 19;
constexpr Point zacatek2{190, 184};  // where the blade leaves its clamp
constexpr double konec2 = 487;       // x of its free end
constexpr double vyska = 100;        // px: of the water at rest
constexpr double bottomY = 262;      // y of its columns' foot
constexpr Point axle{320, 176};      // the balance wheel's
constexpr double hairspringRadius = 88;
constexpr double pinY = axle.y + 102;     // of the pin that holds it
constexpr stage::Colour blue = 0x2F5FC0;  // its steel
constexpr double delka = 313;             // the pendulum
constexpr Point pivot{320, 14};           // where it hangs
constexpr double uprostred = 216;         // y of the weight at rest

constexpr std::array<Oscillator, 6> oscillators{{
    {.step = 0.1, .tlumeni = 30, .A0 = 4 * R, .threshold = 10, .start = -stage::pi / 2},
    {.step = 0.3, .tlumeni = 20, .A0 = 34, .threshold = 2, .start = 0},
    {.step = 0.2, .tlumeni = 15, .A0 = 100, .threshold = 1, .start = 0},
    {.step = 0.1, .tlumeni = 30, .A0 = 90, .threshold = 5, .start = 0},
    {.step = 0.1, .tlumeni = 50, .A0 = delka / 2, .threshold = 10, .start = 0},
    {.step = 0.1, .tlumeni = 50, .A0 = 70, .threshold = 6, .start = 0},
}};

// On a circle, so far that its tangent from the lowest point is as long as the displacement.
Point onCircle(Point centre, double r, double displacement) {
    const double a = std::atan2(r, displacement);
    return centre + stage::polar(r, a);
}

constexpr int nastaveni = 2, s1 = 3;  // states: the texts are there; the first of the six screens

class Oscillators : public stage::Module {
public:
    Oscillators();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    Item& addThing(Thing, const char* name);  // on its screen only
    void addBowl();
    void addBlade();
    void addTube();
    void addBalanceWheel();
    void addPendulum();
    void addSpring();
    void addButtons();
    void addScreens();

    void start(double t);
    void changeScreen(int by);
    void kresleni();
    Thing thing() const { return Thing(frame() - s1); }
    void showThing(double displacement);
    void showBalanceWheel(double displacement);

    kit::LanguageRoute language{*this, {"next", "previous"}, "nastaveni"};
    bool kreslit = false;  // it swings
    double cas = 0;        // rad: t

    Item *MCkoule,   // the ball in the bowl
        *MCvoda1,    // the water in the left limb
        *MCvoda2,    // and in the right one
        *MCterc,     // the balance wheel
        *MCspirala,  // its hairspring
        *MCoblouk,   // what leads that to its pin
        *bob,        // the pendulum's
        *MCzavazi;   // the weight on the spring
    kit::Spring* MCpruzina;
    Item* MCpaprsek;                           // the blade, or the pendulum's thread
    stage::Button *tlacitkoPred, *tlacitkoPo;  // to the screen before, to the next one
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit && frame() >= s1) kresleni();
                                   }};
};

Oscillators::Oscillators() : Module({640, 400}, s1 + oscillators.size() - 1) {
    kit::room(*this, benchY);
    addBowl();
    MCpaprsek = &add("MCpaprsek");
    addBlade();
    addTube();
    addBalanceWheel();
    addPendulum();
    addSpring();
    addButtons();
    addScreens();
    akceKresleni.start();
}

Item& Oscillators::addThing(Thing thing, const char* name) {
    Item& item = add(name);
    hold(item, s1 + thing, s1 + thing);
    return item;
}

// --- The six things

// Where it will come to rest.
void drawRest(Drawing& art, Point from, Point to) {
    kit::dashed(art, from, to, {.width = 1.25, .colour = palette::softInk, .alpha = 0.6},
                {.dash = 7, .gap = 5, .fits = true});
}

// Screens that are less wide show it; things hang from it.
void drawCeiling(Drawing& art) {
    constexpr double far = 3000;  // px: past the screen's edges
    art.fill(0xC6D1DB).rect(-far, -far, 2 * far, far).endFill();
}

// A round glass bowl; the ball rolls on its inner side.
void Oscillators::addBowl() {
    const auto [cx, cy] = bowlCentre;
    Drawing& bowl = addThing(ballInBowl, "bowl").art;
    kit::shadow(bowl, {cx, cy + R + 40}, 150);
    kit::plate(bowl, {cx - 62, cy + R + 28, 124, 12}, 5, 0x7FA6BD);
    const stage::Gradient inside{.kind = stage::Gradient::radial,
                                 .stops = {{0, 0xFFFFFF}, {0.7, 0xEFF7FB}, {1, 0xC4DFEE}},
                                 .box = {cx - 156, cy - 156, 312, 312},
                                 .turn = -130,
                                 .focus = 0.35};
    bowl.fill(inside);
    bowl.path("M-104 -116 A155.675 155.675 0 1 0 104 -116 Z", cx, cy).endFill();

    const stage::Gradient glass{.stops = {{0, 0xE3F1F9}, {0.5, 0xA9CADD}, {1, 0x6F9CBC}},
                                .box = {cx - R, cy - R, 2 * R, 2 * R + 32},
                                .turn = 60};
    bowl.line(kit::edge, 0x5C7C94).fill(glass);
    bowl.path(
        "M-104 -116 A155.675 155.675 0 1 0 104 -116 L112 -125 A167.675 167.675 0 1 1 -112 -125 Z",
        cx, cy);
    bowl.endFill();
    // The lip, a tube of glass around the opening.
    const struct {
        double width;
        stage::Colour colour;
        double up;  // px
    } strokes[] = {{11, 0x5C7C94, 0}, {8.5, 0xB7D3E4, 0}, {2.5, 0xF4FAFD, 1.5}};
    bowl.fill(0xDCECF5).ellipse(cx, cy - 121, 110, 12).endFill();
    for (const auto& stroke : strokes)
        bowl.line(stroke.width, stroke.colour).ellipse(cx, cy - 121 - stroke.up, 110, 12);
    bowl.line(3, 0xFFFFFF, 0.75).arc(cx, cy, R + 25, 120, 215);
    bowl.line(7, 0xFFFFFF, 0.8).arc(cx, cy, R - 8, 205, 222).noLine();
    MCkoule = &addThing(ballInBowl, "MCkoule");
    kit::ball(MCkoule->art, 0, 0, ballRadius, 0xD64541);
}

void drawBlade(Drawing& blade, double displacement) {
    const struct {
        double width;
        stage::Colour colour;
        double up;  // px
    } strokes[] = {{6, 0x7B8894, 0}, {1.5, 0xEEF3F7, 1.25}};
    for (const auto& stroke : strokes) {
        blade.line(stroke.width, stroke.colour).moveTo(zacatek2.x, zacatek2.y - stroke.up);
        blade.curveTo(387, zacatek2.y - stroke.up, konec2, zacatek2.y + displacement - stroke.up);
    }
    blade.noLine();
}

// The blade goes on between the jaws of a vice.
void Oscillators::addBlade() {
    Drawing& vice = addThing(bladeInVice, "vice").art;
    const auto [x, y] = zacatek2;
    drawRest(vice, zacatek2, {konec2 + 40, y});
    vice.line(6, 0x7B8894).moveTo(x - 92, y).lineTo(x + 1, y).noLine();
    kit::shadow(vice, {x - 45, benchY + 1}, 110);
    kit::plate(vice, {x - 62, y + 36, 34, benchY - y - 40}, 3, 0x3E5F8A);
    kit::plate(vice, {x - 100, benchY - 11, 110, 12}, 4, 0x3E5F8A);
    kit::plate(vice, {x - 80, y + 3, 80, 38}, 4, 0x4E78AC);
    kit::plate(vice, {x - 80, y - 35, 80, 32}, 4, 0x4E78AC);
    kit::plate(vice, {x - 48, y - 62, 12, 28}, 2, palette::steel);
    kit::plate(vice, {x - 70, y - 68, 56, 8}, 4, palette::steel);
}

void Oscillators::addTube() {
    Drawing& base = addThing(waterInTube, "base").art;
    kit::shadow(base, {320, 360}, 140);
    kit::plate(base, {250, 326, 140, 34}, 5, palette::wood);
    kit::plate(base, {306, 60, 28, 272}, 4, palette::wood);
    kit::plate(base, {218, 78, 204, 16}, 5, 0xA9B7C4);  // clamps both limbs
    base.noLine();

    Drawing& tube = addThing(waterInTube, "tube").art;
    tube.fill(0xFFFFFF, 0.6)
        .rect(226, 40, 48, bottomY - 40)
        .rect(366, 40, 48, bottomY - 40)
        .endFill();
    tube.fill(palette::water);
    tube.path(
        "M226 261 V262 C226 374 414 374 414 262 V261 H366 V262 C366 310 274 310 274 262"
        " V261 Z");
    tube.endFill();
    MCvoda1 = &addThing(waterInTube, "MCvoda1");
    MCvoda2 = &addThing(waterInTube, "MCvoda2");
    for (Item* water : {MCvoda1, MCvoda2}) {
        water->moveTo(water == MCvoda1 ? 250 : 390, bottomY);
        water->art.fill(palette::water).rect(-24, -vyska, 48, vyska).endFill();
    }
    Drawing& glass = addThing(waterInTube, "glass").art;
    drawRest(glass, {205, bottomY - vyska}, {435, bottomY - vyska});
    glass.line(3, 0x7FA6BD);
    glass.path("M226 40V262C226 374 414 374 414 262V40M274 40V262C274 310 366 310 366 262V40");
    glass.line(3, 0xFFFFFF, 0.7).moveTo(233, 52).lineTo(233, 250).moveTo(373, 52).lineTo(373, 250);
    glass.noLine();
}

// Of a clock: a brass wheel on its axle, and a hairspring that a pin on the bridge holds.
void Oscillators::addBalanceWheel() {
    Item& board = addThing(balanceWheel, "board");
    kit::shadow(board.art, {axle.x, benchY + 8}, 120);
    kit::plate(board.art, {axle.x - 60, benchY - 14, 120, 22}, 5, palette::wood);
    board.art.line(kit::edge, 0x77838F).fill(0xDCE3EA).circle(axle, 164).endFill();
    board.art.line(kit::thin, 0xB5C0CA).circle(axle, 156).noLine();
    board.art.fill(0x8A97A5);
    for (const double a : {45.0, 135.0, 225.0, 315.0}) {
        const double angle = stage::radians(a);
        board.art.circle(axle + stage::polar(149, angle), 4);
    }
    board.art.endFill();

    MCterc = &addThing(balanceWheel, "MCterc");
    MCterc->moveTo(axle);
    Drawing& wheel = MCterc->art;
    constexpr stage::Colour outline = 0x7C5A17;
    wheel.line(kit::edge, outline).fill(0xCF9E3E);
    wheel.path("M-122 -7 L-14 -10 H14 L122 -7 V7 L14 10 H-14 L-122 7 Z").endFill();
    wheel.line(kit::edge, outline)
        .fill(palette::brass)
        .circle(0, 0, 134)
        .circle(0, 0, 114)
        .endFill();
    wheel.line(3, 0xF6DFA0).circle(0, 0, 128).noLine();
    for (int i = 0; i < 12; ++i) {  // its screws
        const double a = (i + 0.5) * stage::pi / 6;
        kit::ball(wheel, 124 * std::cos(a), 124 * std::sin(a), 5, 0xC9D3DD);
    }
    wheel.fill(0xD64541).circle(0, -124, 6).endFill();

    MCspirala = &addThing(balanceWheel, "MCspirala");
    MCspirala->moveTo(axle);
    Drawing& spiral = MCspirala->art;
    spiral.line(2, blue);
    constexpr int parts = 300;
    for (int i = 0; i <= parts; ++i) {  // its outer end is on top; clockwise winds it up
        const double a = (parts - i) * 0.105 - stage::pi / 2,
                     r = 10 + (hairspringRadius - 10) * i / parts;
        const Point point = stage::polar(r, a);
        i == 0 ? spiral.moveTo(point) : spiral.lineTo(point);
    }
    spiral.noLine();
    MCoblouk = &addThing(balanceWheel, "MCoblouk");  // leads that end round to the pin
    MCoblouk->x = axle.x;

    Drawing& bridge = addThing(balanceWheel, "bridge").art;
    kit::plate(bridge, {axle.x - 13, axle.y - 13, 26, 166}, 12, palette::steel);
    kit::ball(bridge, axle.x, axle.y, 6, 0xC2185B);
    bridge.fill(0x6B7785).circle(axle.x, axle.y + 140, 5).endFill();
    Item& MCdrat = addThing(balanceWheel, "MCdrat");  // the pin
    MCdrat.moveTo(axle.x, pinY);
    kit::ball(MCdrat.art, 0, 0, 4.5, palette::brass);
}

void Oscillators::addPendulum() {
    Drawing& ceiling = addThing(bobOnThread, "ceiling").art;
    drawCeiling(ceiling);
    drawRest(ceiling, pivot, {pivot.x, benchY});
    Item& MCzed = addThing(bobOnThread, "MCzed");  // what it hangs from
    MCzed.moveTo(pivot);
    kit::plate(MCzed.art, {-70, -14, 140, 14}, 4, palette::wood);
    MCzed.art.fill(0x5C6B7B).circle(0, 0, 3.5).endFill();
    bob = &addThing(bobOnThread, "MCkoule");
    kit::ball(bob->art, 0, 0, 17, palette::brass);
}

void Oscillators::addSpring() {
    Drawing& holder = addThing(weightOnSpring, "holder").art;
    drawCeiling(holder);
    constexpr double middle = uprostred + 38;  // of the weight, which hangs by its hook
    drawRest(holder, {250, middle}, {390, middle});
    kit::plate(holder, {250, 0, 140, 14}, 4, palette::wood);
    MCpruzina =
        &add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 36, .turns = 12, .wire = 2.6});
    hold(*MCpruzina, s1 + weightOnSpring, s1 + weightOnSpring);
    MCpruzina->moveTo(320, 14);
    MCzavazi = &addThing(weightOnSpring, "MCzavazi");
    MCzavazi->x = 320;
    kit::weight(MCzavazi->art, 0, 0, 40, 0x4E7BB0);
}

// --- Buttons and screens

void Oscillators::addButtons() {
    const Point leftTop = kit::lowerLeft(*this);
    kit::addRunButton(*this, "bReset", kit::Run::again, leftTop.x, leftTop.y).onTap =
        [this](auto&) { start(0); };
    constexpr double width = 140, buttonHeight = 38;
    tlacitkoPred = &add<stage::Button>("tlacitkoPred", "", width, buttonHeight);
    tlacitkoPo = &add<stage::Button>("tlacitkoPo", "", width, buttonHeight);
    for (stage::Button* b : {tlacitkoPred, tlacitkoPo}) kit::likeArrow(*b);
    tlacitkoPred->moveTo(leftTop.x + 58, leftTop.y + 3);
    tlacitkoPo->moveTo(size.width - leftTop.x - width, leftTop.y + 3);
    tlacitkoPred->onTap = [this](auto&) { changeScreen(-1); };
    tlacitkoPo->onTap = [this](auto&) { changeScreen(1); };
}

void Oscillators::addScreens() {
    label(nastaveni, "nastaveni");
    rule(nastaveni, [this] {
        tlacitkoPo->setLabel(language["next"]);
        tlacitkoPred->setLabel(language["previous"]);
        goTo(s1);
    });
    for (std::size_t i = 0; i < oscillators.size(); ++i) {
        label(s1 + int(i), "s" + std::to_string(i + 1));
        rule(s1 + int(i), [this] {
            const Oscillator& o = oscillators[thing()];
            MCpaprsek->pen.clear();
            start(o.start);
            showThing(o.A0 * std::sin(cas));
        });
    }
}

void Oscillators::start(double t) {
    cas = t;
    kreslit = true;
}

void Oscillators::changeScreen(int by) {
    if (frame() < s1) return;
    constexpr int count = oscillators.size();
    goTo(s1 + (thing() + by + count) % count);
}

// --- The swing

void Oscillators::kresleni() {
    const Oscillator& o = oscillators[thing()];
    cas += o.step;
    const double A = o.A0 * std::exp(-cas / o.tlumeni), displacement = A * std::sin(cas);
    showThing(displacement);
    if (A < o.threshold && std::abs(displacement) < 1) kreslit = false;
}

void Oscillators::showThing(double displacement) {
    switch (thing()) {
        case ballInBowl:
            MCkoule->moveTo(onCircle(bowlCentre, R, displacement));
            break;
        case bladeInVice:
            MCpaprsek->pen.clear();
            drawBlade(MCpaprsek->pen, displacement);
            break;
        case waterInTube:
            MCvoda1->setHeight(vyska + displacement);
            MCvoda2->setHeight(vyska - displacement);
            break;
        case balanceWheel:
            showBalanceWheel(displacement);
            break;
        case bobOnThread:
            bob->moveTo(onCircle(pivot, delka, displacement));
            MCpaprsek->pen.clear();
            MCpaprsek->pen.line(2, palette::softInk).moveTo(pivot);
            MCpaprsek->pen.lineTo(bob->x, bob->y).noLine();
            break;
        case weightOnSpring:
            MCzavazi->y = uprostred + displacement;
            MCpruzina->setHeight(MCzavazi->y - MCpruzina->y + 4);
    }
}

// The wheel winds the hairspring up and unwinds it.
void Oscillators::showBalanceWheel(double displacement) {
    MCterc->rotation = displacement;
    const double scale = 0.8 - 0.2 / 90 * displacement;
    MCspirala->setScale(scale);
    MCoblouk->y = axle.y - scale * hairspringRadius;

    // Half an ellipse, to the left: there the spiral goes on.
    constexpr double quarter = 0.5523;  // as a cubic curve
    const double width = -scale * (hairspringRadius + 12), half = (pinY - MCoblouk->y) / 2;
    Drawing& arc = MCoblouk->pen;
    arc.clear();
    arc.line(2 * scale, blue).moveTo(0, 0);
    arc.cubicTo(quarter * width, 0, width, half * (1 - quarter), width, half);
    arc.cubicTo(width, half * (1 + quarter), quarter * width, 2 * half, 0, 2 * half).noLine();
}

const stage::Registration here = stage::simulation<Oscillators>("kv_ocilatory");

}  // namespace
}  // namespace kv_ocilatory
