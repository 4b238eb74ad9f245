// The parallelogram of forces: the user hangs weights on a knot, moves the pulleys that their
// strings run over, and sees the forces add up.
#include <array>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "sims/mechanics/mech_rovnobeznik/balance.h"
#include "sims/mechanics/mech_rovnobeznik/weight.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_rovnobeznik {
namespace {

using stage::Item;
using stage::pi;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr int celkPocetZavazi = 55;                    // weights in each stack
constexpr double sirkaZavazi = 25,                     // px: a weight's width,
    delkaProvazu = 300,                                // the length of a string over a pulley
    provazek = 10,                                     // and of the one below the knot,
    hangingPitch = 10;                                 // from one hanging weight to the next
constexpr double benchY = 391;                         // px: below the strings
constexpr double longestArrow = 150, headLength = 10;  // px
constexpr stage::Colour colourF1 = 0x0000FF, colourF2 = 0xFF00FF, colourF3 = 0xFF0000;
constexpr stage::Colour alphaColour = 0x0077AA, betaColour = 0xB0309A;  // of their values

constexpr struct {
    char frameLetter;      // with which its weights' frames begin
    int column;            // in the store, from the right
    stage::Colour colour;  // of its force
} stacks[] = {{'m', 5, colourF1}, {'f', 3, colourF2}, {'c', 1, colourF3}};

struct Stand {
    Item *item, *pulley;
    stage::Rect range;  // of its foot
};

class Parallelogram : public stage::Module {
public:
    Parallelogram();

private:
    void addStand(int i);
    void addCountLabels();
    void addPanel();             // the angles' values, and the button that chooses what is drawn
    void nastavZavazi();         // fills the store
    void nakresli(bool atOnce);  // finds the balance; the knot goes there at once or glides
    void kresleni();             // a step of the glide
    void presunoutNaPozici();    // strings, weights and labels to where the knot is now
    void zjistitMozne();         // finds which weights may be moved
    void rovnobeznik(bool isAtRest);  // forces and angles, seen only while the knot rests
    void drawAngles(double left, double right);  // rad: the strings' directions
    double arrowLength(int count) const {        // px: of so many weights
        return longestArrow * count / std::max({weights.n1, weights.n2, weights.n3});
    }
    void tapWeight(int stack, int i);
    void letGoAll();
    // An arrowhead with its back at (0, 0), where a force's shaft ends, or with its tip there.
    Item& addArrowhead(const char* name, stage::Colour, double degrees, bool atTip = false);
    // A pulley that sank out of the picture comes back as soon as the weights allow it.
    Stands standPlaces() const {
        return {stands[0].item->x, stands[1].item->x, std::min(stands[0].pulley->y, kladka0),
                std::min(stands[1].pulley->y, kladka0)};
    }
    int& countOf(int stack) {
        return stack == 0 ? weights.n1 : stack == 1 ? weights.n2 : weights.n3;
    }
    bool hangs(int stack, int i) { return i >= celkPocetZavazi - countOf(stack); }
    Point pulleyPlace(int i) const { return stands[i].item->place() + stands[i].pulley->place(); }

    Weights weights{3, 5, 4};
    int kreslitRovnobeznik = 2;     // 0 nothing, 1 the forces, 2 with the parallelograms
    Balance target{};               // where the knot belongs
    Balance start{};                // where a glide began
    bool kreslit = false;           // the knot glides
    int pozice = 0, kolikrat = 12;  // steps of the glide: done, and in all
    stage::Rect rectKladka;         // the pulleys' range
    Point tangentPoints[2];         // where the strings leave the pulleys

    std::array<Stand, 2> stands;
    Item& holes = add("holes");          // in the bench: weights that hang lower sink into them
    Item& MCuhel = add("MCuhel");        // the angles
    Item& MCpaprsek = add("MCpaprsek");  // the strings
    Item& MCsklad = add("MCsklad");      // the store
    std::array<std::vector<CzavaziSkladani*>, 3> discs;
    Item& MCkota = add("MCkota");  // the forces with their parallelograms
    // The heads of the parallelograms' arrows, then those of the forces.
    Item &MCkotaM2 = addArrowhead("MCkotaM2", colourF1, 0, true),
         &MCkotaF2 = addArrowhead("MCkotaF2", colourF2, -90, true),
         &MCkotaC2 = addArrowhead("MCkotaC2", colourF3, 0, true);
    Item &MCkotaM = addArrowhead("MCkotaM", colourF1, 0),
         &MCkotaF = addArrowhead("MCkotaF", colourF2, 90),
         &MCkotaC = addArrowhead("MCkotaC", colourF3, 0);
    Item& MCuzel = add("MCuzel");  // the knot
    std::array<Item*, 3> countLabels;
    Item& panel = add("panel");
    Text& uhelA =
        add<Text>("uhelA", "", TextFormat{.size = 15, .colour = alphaColour, .bold = true});
    Text& uhelB =
        add<Text>("uhelB", "", TextFormat{.size = 15, .colour = betaColour, .bold = true});
    stage::Button& tlacitkoRovnobeznik = add<stage::Button>("tlacitkoRovnobeznik", "", 56, 44);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Parallelogram::Parallelogram() : Module(sceneSize) {
    kit::room(*this, kit::Sizes(sceneSize).bench);
    // The stock stands on the bench, in a rack with a wooden foot.
    kit::shadow(art, {549, 398}, 172, 8);
    art.line(1, palette::softInk, 0.4).fill(0xE3E9EF);
    art.roundRect(465, 138, 168, 257, 8).endFill().noLine();
    kit::plate(art, {461, 391, 176, 7}, 3, palette::wood);
    for (int i = 0; i < 2; ++i) addStand(i);
    stands[0].item->x = 80 + 50 * stage::random();
    stands[1].item->x = 350 + 50 * stage::random();
    stands[0].pulley->y = -290;
    stands[1].pulley->y = -350;

    kit::ball(MCuzel.art, 0, 0, 4.5, palette::brass);
    addCountLabels();
    addPanel();
    nastavZavazi();
    nakresli(true);
    akceKresleni.start();
}

void Parallelogram::addCountLabels() {
    for (int i = 0; i < 3; ++i) {
        const std::string number = std::to_string(i + 1);
        countLabels[i] = &add("MCz" + number);
        Text& count = countLabels[i]->add<Text>(
            "Z" + number + "TEXT", std::to_string(countOf(i)),
            TextFormat{
                .size = 14, .colour = stacks[i].colour, .bold = true, .align = TextFormat::centre});
        // The middle number stands beside its weights: above the knot it would lie on the angles.
        count.moveTo(i == 1 ? stage::Point{-22, 18} : stage::Point{0, -17});
        // Thin lines of the parallelograms may pass below it.
        count.filters = {{.kind = stage::Filter::glowOutside,
                          .blurX = 3,
                          .blurY = 3,
                          .colour = 0xFFFFFF,
                          .strength = 8}};
    }
}

void Parallelogram::addPanel() {
    kit::card(panel.art, {470, 10, 140, 56});  // beside the app's own strip
    uhelA.moveTo(476, 17);
    uhelB.moveTo(476, 40);
    tlacitkoRovnobeznik.moveTo(549, 16);
    tlacitkoRovnobeznik.setLook([this](stage::Drawing& icon, stage::ButtonState state) {
        stage::drawPlainButton(icon, 56, 44, state);
        const double lines = kreslitRovnobeznik == 2 ? 1 : 0.25,
                     forces = kreslitRovnobeznik > 0 ? 1 : 0.25;
        icon.line(1, palette::softInk, lines).moveTo(10, 18).lineTo(29, 6).lineTo(46, 22).noLine();
        stage::Drawing arrows;
        kit::arrow(arrows, {27, 36}, {10, 18}, stage::mix(palette::card, colourF1, forces), 2);
        kit::arrow(arrows, {27, 36}, {46, 22}, stage::mix(palette::card, colourF3, forces), 2);
        kit::arrow(arrows, {27, 36}, {29, 7}, stage::mix(palette::card, colourF2, lines), 1.5);
        icon.add(arrows);
    });
    tlacitkoRovnobeznik.onTap = [this](auto&) {
        if (kreslit) return;
        kreslitRovnobeznik = (kreslitRovnobeznik + 1) % 3;
        tlacitkoRovnobeznik.redraw();
        rovnobeznik(true);
    };
}

void Parallelogram::addStand(int i) {
    const std::string number = std::to_string(i + 1);
    Stand& s = stands[i];
    s.item = &add("MCstojan" + number);
    s.item->y = footY;
    s.range = i == 0 ? stage::Rect{80, footY, 100, 0} : stage::Rect{300, footY, 100, 0};
    setIndex(*s.item, i);

    const kit::Tone steel = kit::tone(palette::steel), wood = kit::tone(palette::wood);
    constexpr double aboveEdge = 9;  // px: the whole foot is seen, with its shadow
    stage::Drawing& art = s.item->art;
    kit::shadow(art, {0, -aboveEdge}, 38, 9);
    art.line(1, steel.edge)
        .fill(stage::Gradient{.stops = {{0, steel.shaded}, {0.35, steel.shine}, {1, steel.shaded}},
                              .box = {-5, 0, 10, 1}});
    art.roundRect(-4.5, -398, 9, 398 - 6 - aboveEdge, 3).endFill();
    art.line(1, wood.edge)
        .fill(wood.lit)
        .path("M-17 0 L-17 -7 Q-17 -12 -11 -12 L11 -12 Q17 -12 17 -7 L17 0 Z", 0, -aboveEdge)
        .endFill()
        .noLine();
    art.fill(0, 0).rect(-17, -398, 34, 398).endFill();
    s.item->handCursor = true;
    s.pulley = &s.item->add("MCkladka");
    kit::pulley(s.pulley->art, 0, 0, pulleyRadius);
    s.pulley->handCursor = true;

    s.pulley->onPress = [this, &s](auto&) {
        if (!kreslit) s.pulley->startDrag(rectKladka);
    };
    s.item->onPress = [this, &s](auto&) {
        if (!kreslit && !s.pulley->isDragged()) s.item->startDrag(s.range);
    };
    // A finger that strays too far lets go.
    s.pulley->onMove = [this, &s](const stage::Touch& touch) {
        if (!s.pulley->isDragged()) return;
        const Point away = touch.scene - (s.item->place() + s.pulley->place());
        if (std::max(std::abs(away.x), std::abs(away.y)) > pulleyRadius) s.pulley->stopDrag();
        nakresli(true);
    };
    s.item->onMove = [this, &s](const stage::Touch& touch) {
        constexpr double halfWidth = 17;  // px: of the stand's foot
        if (!s.item->isDragged()) return;
        if (std::abs(touch.scene.x - s.item->x) > halfWidth) s.item->stopDrag();
        nakresli(true);
    };
    s.pulley->onRelease = s.item->onRelease = [this, &s](auto&) {
        if (!s.pulley->isDragged() && !s.item->isDragged()) return;
        letGoAll();
        nakresli(true);
    };
}

void Parallelogram::letGoAll() {
    for (Stand& s : stands) {
        s.item->stopDrag();
        s.pulley->stopDrag();
    }
}

Item& Parallelogram::addArrowhead(const char* name, stage::Colour colour, double degrees,
                                  bool atTip) {
    Item& item = add(name);
    stage::Drawing head;
    kit::arrowHead(head, colour, degrees, headLength);
    const double angle = stage::radians(degrees), forward = atTip ? 0 : headLength;
    item.art.add(head, stage::at(stage::polar(forward, angle)));
    return item;
}

// --- Weights

void Parallelogram::nastavZavazi() {
    constexpr double pitch = sirkaZavazi + 2, lowestY = 389, thickness = 8;  // px
    for (int stack = 0; stack < 3; ++stack) {
        for (int i = 0; i < celkPocetZavazi; ++i) {
            auto& weight = MCsklad.add<CzavaziSkladani>("");
            const bool isPaired = i < 50;  // the last five lie on top, one on another
            const double column = stacks[stack].column + (!isPaired ? 0 : i % 2 ? 0.5 : -0.5);
            weight.xx = 639 - column * pitch;
            const int layer = isPaired ? i / 2 : i - 25;
            weight.yy = lowestY - thickness * layer;
            weight.moveTo(weight.xx, weight.yy);
            weight.onTap = [this, stack, i](auto&) { tapWeight(stack, i); };
            discs[stack].push_back(&weight);
        }
    }
}

void Parallelogram::tapWeight(int stack, int i) {
    if (kreslit || !discs[stack][i]->enabled) return;
    int& n = countOf(stack);
    if (hangs(stack, i)) {
        --n;
        CzavaziSkladani& lowest = *discs[stack][celkPocetZavazi - 1 - n];
        lowest.moveTo(lowest.xx, lowest.yy);
        lowest.clip.reset();
        lowest.showAs(stacks[stack].frameLetter, false, true);
    } else {
        ++n;
    }
    const std::string number = std::to_string(stack + 1);
    countLabels[stack]->get<Text>("Z" + number + "TEXT").setText(std::to_string(n));
    nakresli(false);
}

void Parallelogram::zjistitMozne() {
    for (int stack = 0; stack < 3; ++stack) {
        const auto canChange = [&](int change) {
            countOf(stack) += change;
            const bool isPossible = weights.isPossible();
            countOf(stack) -= change;
            return isPossible;
        };
        const bool canAdd = canChange(1), canRemove = canChange(-1);
        for (int i = 0; i < celkPocetZavazi; ++i) {
            const bool isUsed = hangs(stack, i);
            discs[stack][i]->showAs(stacks[stack].frameLetter, isUsed, isUsed ? canRemove : canAdd);
        }
    }
}

// --- The knot

void Parallelogram::nakresli(bool atOnce) {
    target = findBalance(weights, standPlaces());
    if (target.isAtLimit) letGoAll();
    const double lowest = std::max(target.h1, target.h2);
    const double lowerLimit = lowest > kladka0 ? std::trunc(lowest) : kladka0;
    rectKladka = {0, lowerLimit, 0, kladka2 - lowerLimit};
    if (atOnce) {
        stands[0].pulley->y = target.h1;
        stands[1].pulley->y = target.h2;
        MCuzel.moveTo(target.knot);
        presunoutNaPozici();
        zjistitMozne();
        rovnobeznik(true);
    } else {
        constexpr double step = 3;  // px a frame
        constexpr double fewestSteps = 6;
        rovnobeznik(false);
        letGoAll();
        start = {MCuzel.place(), stands[0].pulley->y, stands[1].pulley->y, false};
        pozice = 0;
        kolikrat =
            int(std::max(stage::rounded(distance(target.knot, start.knot) / step), fewestSteps));
        kreslit = true;
    }
}

void Parallelogram::kresleni() {
    if (pozice <= kolikrat) {
        const double share = double(pozice) / kolikrat;
        MCuzel.moveTo(start.knot + (target.knot - start.knot) * share);
        stands[0].pulley->y = start.h1 + (target.h1 - start.h1) * share;
        stands[1].pulley->y = start.h2 + (target.h2 - start.h2) * share;
        ++pozice;
        presunoutNaPozici();
        return;
    }
    zjistitMozne();
    kreslit = false;
    rovnobeznik(true);
}

void Parallelogram::presunoutNaPozici() {
    const Point knot = MCuzel.place();
    stage::Drawing& pen = MCpaprsek.pen;
    pen.clear();
    holes.pen.clear();
    pen.line(1);
    for (int i = 0; i < 2; ++i) {
        const double side = i == 0 ? 1 : -1;
        const Point centre = pulleyPlace(i);
        tangentPoints[i] = tangentPoint(knot, centre, side);
        const double freeLength = distance(tangentPoints[i], knot),
                     hangingLength = freeLength > delkaProvazu - pulleyRadius
                                         ? pulleyRadius
                                         : delkaProvazu - freeLength;
        pen.moveTo(knot).lineTo(tangentPoints[i]);
        const Point fromCentre = tangentPoints[i] - centre;
        const double touch = 360 + stage::degrees(std::atan2(fromCentre.y, fromCentre.x));
        pen.moveTo(tangentPoints[i])
            .arc(centre.x, centre.y, pulleyRadius, touch, i == 0 ? 180 : 360);
        const double turns = (delkaProvazu + freeLength) / (2 * pi * pulleyRadius);
        stands[i].pulley->rotation = side * (turns - std::floor(turns)) * 360;

        const Point end{centre.x - side * pulleyRadius, centre.y + hangingLength};
        pen.moveTo(end.x, centre.y).lineTo(end.x, std::min(end.y, benchY));
        const int stack = i == 0 ? 0 : 2, n = countOf(stack);
        if (end.y + hangingPitch * n > benchY)
            holes.pen.fill(0x2A1B10).ellipse(end.x, benchY, 19, 5).endFill();
        for (int k = 0; k < n; ++k) {
            CzavaziSkladani& weight = *discs[stack][celkPocetZavazi - 1 - k];
            weight.moveTo(end.x, end.y + hangingPitch * k);
            weight.clip = stage::Rect{-sirkaZavazi, -sirkaZavazi, 2 * sirkaZavazi,
                                      std::max(benchY - weight.y + sirkaZavazi, 0.0)};
            weight.showAs(stacks[stack].frameLetter, true, weight.enabled);
        }
        countLabels[stack]->moveTo(centre.x - side * (pulleyRadius + sirkaZavazi / 4), end.y);
        // The number stays beside the string when its weights are below the bench.
        const double sunk = std::max(end.y + hangingPitch - benchY, 0.0);
        countLabels[stack]->child(0).moveTo(sunk > 0 ? -side * 10 : 0, -17 - sunk);
    }
    pen.moveTo(knot).lineTo(knot.x, knot.y + provazek);
    for (int k = 0; k < weights.n2; ++k) {
        CzavaziSkladani& weight = *discs[1][celkPocetZavazi - 1 - k];
        weight.moveTo(knot.x, knot.y + provazek + hangingPitch * k);
        weight.showAs(stacks[1].frameLetter, true, weight.enabled);
    }
    countLabels[1]->moveTo(knot.x, knot.y - 16);
}

// --- Forces

void Parallelogram::rovnobeznik(bool isAtRest) {
    const auto angleText = [](const char* letter, double radians) {
        return "<i>" + std::string(letter) +
               "</i> = " + stage::text(stage::rounded(stage::degrees(radians), 1)) + "°";
    };
    uhelA.setMarkup(angleText("α", weights.alpha()));
    uhelB.setMarkup(angleText("β", weights.beta()));

    stage::Drawing& pen = MCkota.pen;
    pen.clear();
    MCuhel.pen.clear();
    const bool showsForces = kreslitRovnobeznik > 0 && isAtRest,
               showsConstruction = kreslitRovnobeznik == 2 && isAtRest;
    for (Item* head : {&MCkotaM, &MCkotaF, &MCkotaC}) head->visible = showsForces;
    for (Item* head : {&MCkotaM2, &MCkotaF2, &MCkotaC2}) head->visible = showsConstruction;
    if (!showsForces) return;

    const Point knot = MCuzel.place();
    // px: the arrows' shafts, at the left, below, at the right.
    const double a = arrowLength(weights.n1) - headLength, b = arrowLength(weights.n2) - headLength,
                 c = arrowLength(weights.n3) - headLength;
    const double leftAngle = std::atan2(knot.y - tangentPoints[0].y, knot.x - tangentPoints[0].x),
                 rightAngle = std::atan2(knot.y - tangentPoints[1].y, knot.x - tangentPoints[1].x);
    const Point u1 = stage::polar(1, leftAngle), u2 = stage::polar(1, rightAngle), down{0, 1};
    const auto drawLine = [&pen](Point from, Point to) { pen.moveTo(from).lineTo(to); };
    const auto put = [](Item& head, Point place, double turn) {
        head.moveTo(place);
        head.rotation = turn;
    };

    if (showsConstruction) {
        // Tips of both diagonals.
        const Point upper = knot - down * (b + headLength), lower = knot + down * (b + headLength);
        pen.line(0.5, colourF2, 0.3);
        drawLine(knot, knot - down * b);
        pen.line(0.5, colourF1, 0.3);
        drawLine(knot - u2 * (c + headLength), upper);
        drawLine(knot, knot + u1 * a);
        drawLine(knot + u2 * (c + headLength), lower);
        pen.line(0.5, colourF3, 0.3);
        drawLine(knot - u1 * (a + headLength), upper);
        drawLine(knot, knot + u2 * c);
        drawLine(knot + u1 * (a + headLength), lower);
        put(MCkotaF2, upper, 0);
        put(MCkotaM2, knot + u1 * (a + headLength), stage::degrees(leftAngle));
        put(MCkotaC2, knot + u2 * (c + headLength), stage::degrees(rightAngle));
        drawAngles(leftAngle, rightAngle);
    }
    // A white edge lifts the forces off strings and weights; their shafts reach into the heads.
    constexpr double intoHead = 0.25 * headLength;
    const struct {
        Point direction;
        double length;
        stage::Colour colour;
    } arrows[] = {{down, b, colourF2}, {u1 * -1, a, colourF1}, {u2 * -1, c, colourF3}};
    for (const auto& force : arrows) {
        pen.line({.width = 4, .colour = 0xFFFFFF, .alpha = 0.8, .cap = stage::Cap::flat});
        drawLine(knot, knot + force.direction * force.length);
    }
    for (const auto& force : arrows) {
        pen.line({.width = 2, .colour = force.colour, .cap = stage::Cap::flat});
        drawLine(knot, knot + force.direction * (force.length + intoHead));
    }
    put(MCkotaF, knot + down * b, 0);
    put(MCkotaM, knot - u1 * a, 180 + stage::degrees(leftAngle));
    put(MCkotaC, knot - u2 * c, 180 + stage::degrees(rightAngle));
}

// Sectors around the knot, from the strings up to the middle; they leave the shortest arrow's head
// free.
void Parallelogram::drawAngles(double left, double right) {
    stage::Drawing& pen = MCuhel.pen;
    const Point knot = MCuzel.place();
    const double radius =
        std::max(arrowLength(std::min({weights.n1, weights.n2, weights.n3})) - 11, 10.0);
    const auto drawSector = [&](double from, double to, stage::Colour colour, const char* letter,
                                stage::Colour letterColour) {
        pen.fill(colour).moveTo(knot);
        for (double t = from; t <= to; t += 0.1) pen.lineTo(knot - stage::polar(radius, t));
        pen.lineTo(knot - stage::polar(radius, to)).endFill();
        constexpr double leastRadius = 35, narrowest = 14;  // px: with room for a letter
        const double middle = (from + to) / 2, away = radius * 2 / 3;
        if (radius < leastRadius || away * (to - from) < narrowest) return;
        pen.addCentred(stage::formula(letter, 16, letterColour), knot - stage::polar(away, middle));
    };
    drawSector(left, pi / 2, 0x00CCFF, "alpha", stage::mix(alphaColour, palette::ink, 0.5));
    drawSector(pi / 2, right, 0xFFCCFF, "beta", stage::mix(betaColour, palette::ink, 0.2));
}

}  // namespace

const stage::Registration here = stage::simulation<Parallelogram>("mech_rovnobeznik");

}  // namespace mech_rovnobeznik
