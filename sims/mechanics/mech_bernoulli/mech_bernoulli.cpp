// Bernoulli's principle: a liquid runs through a pipe whose three sections the user squeezes. Where
// the pipe is narrow the liquid is fast, and the level in the tube above it is low.
#include <algorithm>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "common/vessel.h"
#include "sims/mechanics/mech_bernoulli/model.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mech_bernoulli {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// Cut at its edges: there the glass pipe ends in the flanges of the steel ones.
constexpr stage::SceneSize sceneSize{.width = 640, .height = 400, .cutAtEdges = true};
constexpr kit::Sizes sizes{sceneSize};

// Px, by section: the upright tube and the L-shaped one, the cross-section's ellipse, the mark at
// the level, the line that measures its height, and the labels of pressure and dynamic pressure.
// What belongs to the third section's level stands to the left of its tube.
constexpr double tubeX[] = {30, 270, 530}, bentTubeX[] = {80, 320, 580};
constexpr double areaX[] = {100, 340, 610}, markX[] = {34, 274, 526}, dimensionX[] = {50, 290, 502};
constexpr double pressureX[] = {60, 300, 494}, dynamicX[] = {100, 340, 450};
constexpr double halfTube = 4, tubeTop = 5;  // px
constexpr double restY = 40;                 // px: y of the level where the liquid rests, at v = 0
constexpr double barFootY = 22;              // px: y of a bar's foot
constexpr double benchY = 362;               // px: y of the bench
constexpr double glassThickness = 4;         // px
constexpr double particleRadius = 3.2;       // px, where there is room

constexpr stage::Colour lineColour = 0x0099FF, waterColour = 0xC3EDFD;
constexpr stage::Colour areaGround = 0x96CCDE;  // the water in a cross-section's ellipse
constexpr stage::Colour areaColour = palette::position, speedColour = palette::velocity;
constexpr stage::Colour dynamicColour = palette::energy, pressureColour = palette::force;

std::string numbered(const char* stem, int i) { return stem + std::to_string(i + 1); }

// A bar that grows upwards from its foot, with a cap.
class Bar : public Item {
public:
    explicit Bar(stage::Colour colour) {
        MCobdelnik.art.fill(colour).rect(0, 0, 14, 10).endFill();
        MCvrch.art.fill(stage::mix(colour, palette::ink, 0.35)).rect(0, 0, 14, 2).endFill();
    }
    void setTop(double top) {
        MCvrch.y = MCobdelnik.y = top;
        MCobdelnik.setHeight(barFootY - top);
    }

private:
    Item &MCobdelnik = add("MCobdelnik"), &MCvrch = add("MCvrch");  // the bar and its cap
};

// A formula whose letters have the colours of their quantities.
struct Piece {
    const char* formula;
    stage::Colour colour = palette::ink;
    double gap = 0.3;  // before it, in parts of the letters' size
};
using Law = std::vector<Piece>;

Drawing written(const Law& law, double size) {
    Drawing art;
    double x = 0;
    for (const Piece& piece : law) {
        x += piece.gap * size;
        art.add(stage::formula(piece.formula, size, piece.colour), stage::at(x, 0));
        x += stage::formulaWidth(piece.formula, size);
    }
    return art;
}

const char* const dynamicPressure[] = {"{rho v_1^2}/{2}", "{rho v_2^2}/{2}", "{rho v_3^2}/{2}"};

// Bars of two quantities for each section, under the law that joins them.
class Equation : public Item {
public:
    struct Quantity {
        const char *name, *labels[3];
        stage::Colour colour;
    };
    Equation(const Law& law, const Quantity& first, const Quantity& second) {
        constexpr double width = 160, height = 122, spacing = 51;
        kit::card(art, {0, 0, width, height}, sizes.corner);
        art.addCentred(written(law, 14), {width / 2, 22});
        for (int i = 0; i < 3; ++i) {
            const auto addBar = [&](const Quantity& quantity, double middle) {
                Bar& bar = add<Bar>(numbered(quantity.name, i), quantity.colour);
                bar.moveTo(middle - 7, 62);
                art.addCentred(stage::formula(quantity.labels[i], 13, quantity.colour),
                               {middle, 102});
                return &bar;
            };
            firstBars[i] = addBar(first, 17 + spacing * i);
            secondBars[i] = addBar(second, 41 + spacing * i);
        }
    }
    std::array<Bar*, 3> firstBars, secondBars;
};

// Beyond the scene's edges, where only long screens see it, the water comes and goes by steel
// pipes.
void drawSupply(Drawing& art) {
    constexpr double halfPipe = 42, halfFlange = 62, flange = 14;  // px
    for (const bool isLeft : {true, false}) {
        const double pipeX = isLeft ? -kit::beyond - flange : sceneSize.width + flange,
                     flangeX = isLeft ? -flange - 1 : sceneSize.width + 1;
        kit::plate(art, {pipeX, poziceY - halfPipe, kit::beyond, 2 * halfPipe}, 0, palette::steel);
        kit::plate(art, {flangeX, poziceY - halfFlange, flange, 2 * halfFlange}, 2, palette::steel);
    }
}

// The sign of the tubes that face the flow: one with water in it, and the flow at its mouth.
void drawBentTube(Drawing& sign) {
    constexpr double x = 0.36, y = 0.34, mouth = -0.06;
    const auto drawLayer = [&](double width, stage::Colour colour, double top) {
        sign.line({.width = width, .colour = colour, .cap = stage::Cap::flat})
            .polyline({{x, top}, {x, y}, {mouth, y}});
    };
    drawLayer(0.44, palette::card, -0.66);
    drawLayer(0.26, palette::blueButton, -0.66);
    drawLayer(0.26, 0xA6D8F3, -0.3);
    sign.line(0.12, palette::card).moveTo(-0.76, y).lineTo(-0.4, y).noLine();
    sign.fill(palette::card).polygon({{-0.44, y - 0.19}, {-0.16, y}, {-0.44, y + 0.19}}).endFill();
}

class Bernoulli : public stage::Module {
public:
    Bernoulli();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addSection(int i);
    void addControls();
    void setUp();

    void sliderChanged() { prekreslit(); }
    void prekreslit();       // after any change of the pipe
    void nakresliPotrubi();  // all that depends on the sliders
    void setBars();
    void placePoints();
    void placeMarks();
    void drawOutline(Drawing&) const;
    void drawGlass();
    void drawStands();
    void drawTubes();
    void nakresliProudnici(Drawing&, int k);  // a streamline, 1 to 5
    double streamlineY(int k, double x) const;
    double halfHeight(int i) const { return pipe.sections[i].d; }
    double wallY(int i) const { return poziceY - halfHeight(i); }

    void nastavCastice();  // the particles, back at their start
    void shrinkParticle(Item&) const;
    void kresleni();            // a step of the particles
    bool stepGroup(int first);  // true: it has begun anew

    void tlacitkoKlikB();  // shows or hides the tubes that face the flow
    // An equation is shown as long as its box is ticked.
    void dejRovnici1() { MCrovnice1.visible = check1.isOn(); }
    void dejRovnici2() { MCrovnice2.visible = check2.isOn(); }

    Pipe pipe;
    std::array<Transition, 2> upperWall, lowerWall;
    // Both transitions of each streamline.
    std::array<std::array<Transition, 2>, 5> streamlineCurves;
    bool kreslit = false;       // the particles move
    bool lTrubka = false;       // the tubes that face the flow are shown
    bool druheCastice = false;  // the second group of particles moves

    // From back to front; MCpaprsek is the pipe, MCpaprsek2 the walls of its tubes.
    Item &stands = add("stands"), &water = add("water"), &MCpaprsek = add("MCpaprsek"),
         &glass = add("glass"), &MCpaprsek2 = add("MCpaprsek2");
    std::array<Item*, 5> streamlines;
    // The highest level: at rest, and where the flow is stopped.
    Item &MCmaxTlak1 = add("MCmaxTlak1"), &MCmaxTlak2 = add("MCmaxTlak2");
    struct Marks {
        Item *ellipse, *area, *areaAbove, *levelMark, *dimension, *arrowUp, *arrowDown, *pressure;
        Item *dynamicBar, *dynamicLabel;
    };
    std::array<Marks, 3> marks;
    std::array<Item*, 8> upperPoints, lowerPoints;
    Equation& MCrovnice1 =
        add<Equation>("MCrovnice1",
                      Law{{"S_1", areaColour},
                          {"v_1", speedColour, 0.1},
                          {"="},
                          {"S_2", areaColour},
                          {"v_2", speedColour, 0.1},
                          {"="},
                          {"S_3", areaColour},
                          {"v_3", speedColour, 0.1}},
                      Equation::Quantity{"MCgrafS", {"S_1", "S_2", "S_3"}, areaColour},
                      Equation::Quantity{"MCgrafV", {"v_1", "v_2", "v_3"}, speedColour});
    Equation& MCrovnice2 = add<Equation>(
        "MCrovnice2",
        Law{{"{rho v^2}/{2}", dynamicColour}, {"+"}, {"p", pressureColour}, {"="}, {"[const]"}},
        Equation::Quantity{
            "MCgrafV", {dynamicPressure[0], dynamicPressure[1], dynamicPressure[2]}, dynamicColour},
        Equation::Quantity{"MCgrafP", {"p_1", "p_2", "p_3"}, pressureColour});
    stage::CheckBox &check1 = add<stage::CheckBox>("check1", "", 22.0),
                    &check2 = add<stage::CheckBox>("check2", "", 22.0);
    std::array<stage::Slider*, 3> MCscroll;  // the sections' heights
    stage::Button &tlacitkoY = kit::addPauseButton(
                      *this, "tlacitkoY", [this] { return kreslit; }, 6, 358, 38),
                  &tlacitkoB = kit::addRoundButton(*this, "tlacitkoB", palette::blueButton,
                                                   drawBentTube, 50, 358, 38);
    std::array<Item*, 10> particles{};
    kit::LanguageRoute language{*this, {"continuity", "bernoullis"}, "s0"};
    stage::EveryFrame everyFrame{*this, [this] { kresleni(); }};
};

Bernoulli::Bernoulli() : Module(sceneSize, 2) {
    kit::room(*this, benchY);
    drawSupply(backdrop);
    for (int i = 0; i < 5; ++i) streamlines[i] = &add("MCproudnice" + std::to_string(i));
    raise(MCpaprsek2);  // the tubes that face the flow stand before it
    for (int i = 0; i < 8; ++i) {
        upperPoints[i] = &add(numbered("MCbod", i));
        lowerPoints[i] = &add(numbered("MCbod1", i));
    }
    for (int i = 0; i < 3; ++i) addSection(i);
    addControls();
    for (Item* top : std::initializer_list<Item*>{&MCrovnice1, &MCrovnice2, &check1, &check2})
        raise(*top);
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

void Bernoulli::addSection(int i) {
    const bool isLeft = i == 2;
    const std::string number = std::to_string(i + 1);
    Marks& mark = marks[i];

    mark.ellipse = &add("MCelipsa" + number);
    mark.ellipse->art.line(kit::edge, areaColour)
        .fill(areaColour, 0.18)
        .ellipse(0, 0, 12, 50)
        .endFill();
    // The label inside the ellipse has air above and below it, so that it isn't stretched.
    const std::string S = "S_" + number;
    Drawing inner;
    for (int degrees = 0; degrees < 360; degrees += 30) {  // no line runs through it
        const double a = stage::radians(degrees), margin = 0.8;
        inner.add(stage::formula(S, 18, areaGround), stage::at(stage::polar(margin, a)));
    }
    inner.add(stage::formula(S, 18, stage::mix(areaColour, palette::ink, 0.3)));
    const stage::Point half{inner.bounds().width / 2, inner.bounds().width / 2 * 1.6 / 0.7};
    mark.area = &add("MCS" + number);
    mark.area->art.fill(0, 0).rect(-half.x, -half.y, 2 * half.x, 2 * half.y).endFill();
    mark.area->art.addCentred(inner, {0, 0});
    mark.areaAbove = &add("MCS" + number + number);
    mark.areaAbove->art.add(stage::formula(S, 16, areaColour),
                            stage::at(-stage::formulaWidth(S, 16) / 2, -11));

    mark.levelMark = &add("MCryska" + number);
    mark.levelMark->art.line(kit::edge, pressureColour)
        .moveTo(0, 0)
        .lineTo(isLeft ? -28 : 20, 0)
        .noLine();
    mark.dimension = &add("MCkota" + number);
    mark.dimension->art.fill(pressureColour).rect(-0.7, -100, 1.4, 100).endFill();
    mark.arrowUp = &add("MCsipka" + number);
    kit::arrowHead(mark.arrowUp->art, pressureColour, -90, 8);
    mark.arrowDown = &add("MCsipka" + number + number);
    kit::arrowHead(mark.arrowDown->art, pressureColour, 90, 8);
    mark.pressure = &add("MCp" + number);
    const std::string p = "p_" + number;
    mark.pressure->art.add(stage::formula(p, 15, pressureColour),
                           stage::at(isLeft ? -stage::formulaWidth(p, 15) + 3 : -4, -10));

    // What the flow adds to the pressure where it is stopped.
    mark.dynamicBar = &add("MCgraf" + number);
    mark.dynamicBar->art.fill(dynamicColour, 0.35).rect(0, 0, 30, 100).endFill();
    mark.dynamicLabel = &add("MCtlak" + number);
    const Drawing q =
        stage::formula(dynamicPressure[i], 12, stage::mix(dynamicColour, palette::ink, 0.4));
    mark.dynamicLabel->art.addCentred(q, {13, q.bounds().height / 2});
}

void Bernoulli::addControls() {
    kit::dashed(MCmaxTlak1.art, {20, 0}, {545, 0},
                {.width = 1, .colour = pressureColour, .alpha = 0.7});
    kit::dashed(MCmaxTlak2.art, {20, 0}, {592, 0},
                {.width = 1, .colour = dynamicColour, .alpha = 0.7});
    MCrovnice1.moveTo(80, 46);
    MCrovnice2.moveTo(317, 46);
    check1.moveTo(66, 10);
    check2.moveTo(306, 10);
    constexpr double x[] = {118, 270, 480};
    for (int i = 0; i < 3; ++i) {
        MCscroll[i] = &add<stage::Slider>(numbered("MCscroll", i));
        const stage::Rect card{x[i] - 18, benchY + 3, 148, 32};
        kit::sliderCard(art, card, *MCscroll[i], 22);
        art.add(stage::formula(numbered("S_", i), 15, areaColour),
                stage::at(card.x + 6, card.y + card.height / 2 - 10));
    }
}

void Bernoulli::setUp() {
    constexpr double width = 192, box = 28;  // px: of a check box, its square with the gap
    const stage::TextFormat tf =
        stage::fitting({language["continuity"], language["bernoullis"]}, {.size = 16}, width - box);
    for (auto [check, key] : {std::pair{&check1, "continuity"}, {&check2, "bernoullis"}}) {
        check->setFormat(tf);
        check->setLabel(language[key]);
        check->setWidth(width);
    }
    check1.onChange = [this](bool) { dejRovnici1(); };
    check2.onChange = [this](bool) { dejRovnici2(); };
    check2.setOn(true);
    MCrovnice1.visible = false;
    tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    tlacitkoB.onTap = [this](auto&) { tlacitkoKlikB(); };

    constexpr double values[] = {32, 8, 58};
    for (int i = 0; i < 3; ++i) {
        MCscroll[i]->setRange(narrowest, widest, values[i]);
        MCscroll[i]->onChange = [this](double) { sliderChanged(); };
        marks[i].dynamicBar->moveTo(dynamicX[i], restY + 1);
        marks[i].dynamicLabel->moveTo(dynamicX[i] + 2, 7);
        marks[i].dynamicBar->visible = marks[i].dynamicLabel->visible = false;
    }
    MCmaxTlak1.y = MCmaxTlak2.y = restY + 1;
    MCmaxTlak2.visible = false;
    prekreslit();
    everyFrame.start();
}

void Bernoulli::tlacitkoKlikB() {
    lTrubka = !lTrubka;
    MCmaxTlak2.visible = lTrubka;
    for (const Marks& mark : marks) mark.dynamicBar->visible = mark.dynamicLabel->visible = lTrubka;
    check1.visible = check2.visible = !lTrubka;
    MCrovnice1.visible = !lTrubka && check1.isOn();
    MCrovnice2.visible = !lTrubka && check2.isOn();
    prekreslit();
}

// --- The pipe

void Bernoulli::prekreslit() {
    nakresliPotrubi();
    druheCastice = false;
    nastavCastice();
    kreslit = true;
}

void Bernoulli::nakresliPotrubi() {
    for (int i = 0; i < 3; ++i) pipe.sections[i].d = halfHeightFor(MCscroll[i]->value());
    setBars();
    placePoints();
    placeMarks();

    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, lineColour).fill(waterColour, 0.5);
    drawOutline(MCpaprsek.pen);
    MCpaprsek.pen.endFill();
    water.pen.clear();
    water.pen.fill(palette::water, 0.8);
    drawOutline(water.pen);
    water.pen.endFill();
    drawGlass();
    drawStands();
    drawTubes();
    for (int k = 1; k <= 5; ++k) nakresliProudnici(streamlines[k - 1]->pen, k);
}

void Bernoulli::setBars() {
    // Two values and the tops of their bars, px. Also the smallest has a bar that is seen.
    for (int i = 0; i < 3; ++i) {
        const Section& section = pipe.sections[i];
        MCrovnice1.firstBars[i]->setTop(stage::onLine(section.S(), {201, 16}, {10568, -16}));
        MCrovnice1.secondBars[i]->setTop(stage::onLine(section.v(), {0.1, 16}, {5, -16}));
        MCrovnice2.firstBars[i]->setTop(stage::onLine(section.q(), {9, 4}, {24737, -4}));
        MCrovnice2.secondBars[i]->setTop(stage::onLine(section.p(), {9991, -4}, {-14737, 4}));
    }
}

// At the pipe's ends, and at the start, middle and end of both transitions.
void Bernoulli::placePoints() {
    const auto place = [this](int i, double x, double h) {
        upperPoints[i]->moveTo(x, poziceY - h);
        lowerPoints[i]->moveTo(x, poziceY + h);
    };
    place(0, pipeStart, halfHeight(0));
    place(7, pipeEnd, halfHeight(2));
    for (int i = 0; i < 2; ++i) {
        const int first = 1 + 3 * i;
        place(first, transitionX[i][0], halfHeight(i));
        place(first + 1, transitionX[i][1], pipe.middleHeight(i));
        place(first + 2, transitionX[i][2], halfHeight(i + 1));
        const auto wall = [first](const std::array<Item*, 8>& points) {
            return Transition(points[first]->place(), points[first + 1]->place(),
                              points[first + 2]->place());
        };
        upperWall[i] = wall(upperPoints);
        lowerWall[i] = wall(lowerPoints);
    }
}

void Bernoulli::placeMarks() {
    for (int i = 0; i < 3; ++i) {
        const Marks& mark = marks[i];
        const double d = halfHeight(i), level = pipe.sections[i].levelY();
        mark.levelMark->moveTo(markX[i], level + 1);
        mark.arrowUp->moveTo(dimensionX[i], level);
        mark.arrowDown->moveTo(dimensionX[i], poziceY);
        mark.dimension->moveTo(dimensionX[i], poziceY - 2);
        mark.dimension->setHeight(poziceY - level - 4);
        mark.pressure->moveTo(pressureX[i], (level + poziceY) / 2);
        const double dynamicHeight = level - restY;
        mark.dynamicBar->setHeight(dynamicHeight);
        mark.dynamicLabel->y =
            mark.dynamicBar->y + std::max((dynamicHeight - mark.dynamicLabel->height()) / 2, 5.0);

        mark.ellipse->moveTo(areaX[i], poziceY);
        mark.ellipse->setSize(d / 2, 2 * d);
        mark.area->moveTo(areaX[i], poziceY);
        const double letter = std::min(d, 32.0);  // px: a larger one would leave the ellipse
        mark.area->setSize(0.7 * letter, 1.6 * letter);
        mark.areaAbove->moveTo(areaX[i], poziceY - d - 16);
        mark.areaAbove->visible = d < 20;
        mark.area->visible = d >= 20;
    }
}

// One outline around the water in the pipe and its tubes.
void Bernoulli::drawOutline(Drawing& pen) const {
    const auto addTube = [&](int i, double x, double top) {
        pen.lineTo(x - halfTube, wallY(i)).lineTo(x - halfTube, top);
        pen.lineTo(x + halfTube, top).lineTo(x + halfTube, wallY(i));
    };
    pen.moveTo(pipeStart, wallY(0));
    for (int i = 0; i < 3; ++i) {
        addTube(i, tubeX[i], pipe.sections[i].levelY());
        if (lTrubka) addTube(i, bentTubeX[i], restY);
        if (i == 2) break;
        pen.lineTo(transitionX[i].front(), wallY(i));
        for (double x = transitionX[i].front(); x < transitionX[i].back(); ++x)
            pen.lineTo(x, upperWall[i].y(x));
    }
    pen.lineTo(pipeEnd, wallY(2)).lineTo(pipeEnd, poziceY + halfHeight(2));
    for (int i = 1; i >= 0; --i) {
        pen.lineTo(transitionX[i].back(), poziceY + halfHeight(i + 1));
        for (double x = transitionX[i].back(); x > transitionX[i].front(); --x)
            pen.lineTo(x, lowerWall[i].y(x));
    }
    pen.lineTo(pipeStart, poziceY + halfHeight(0)).lineTo(pipeStart, wallY(0));
}

// The glass around pipe and tubes; the tubes' tops are open.
void Bernoulli::drawGlass() {
    constexpr double step = 5;  // px along a transition
    const auto drawWall = [this](const kit::Face& face) {
        kit::metalWall(glass.pen, face, glassThickness, palette::glass);
    };
    glass.pen.clear();
    kit::Face top{{pipeEnd, wallY(2)}}, bottom{{pipeStart, poziceY + halfHeight(0)}};
    for (int i = 2; i >= 0; --i) {
        for (const double x : {bentTubeX[i], tubeX[i]}) {
            if (x == bentTubeX[i] && !lTrubka) continue;
            top.insert(top.end(), {{x + halfTube, wallY(i)}, {x + halfTube, tubeTop}});
            drawWall(top);
            top = {{x - halfTube, tubeTop}, {x - halfTube, wallY(i)}};
        }
        if (i == 0) break;
        const auto& [from, middle, to] = transitionX[i - 1];
        for (double x = to; x >= from; x -= step) top.push_back({x, upperWall[i - 1].y(x)});
    }
    top.push_back({pipeStart, wallY(0)});
    drawWall(top);
    for (int i = 0; i < 2; ++i) {
        for (double x = transitionX[i].front(); x <= transitionX[i].back(); x += step)
            bottom.push_back({x, lowerWall[i].y(x)});
    }
    bottom.push_back({pipeEnd, poziceY + halfHeight(2)});
    drawWall(bottom);
}

// Each section lies on a stand.
void Bernoulli::drawStands() {
    constexpr double x[] = {111, 300, 560};  // clear of the buttons
    Drawing& pen = stands.pen;
    pen.clear();
    for (int i = 0; i < 3; ++i) {
        const double top = poziceY + halfHeight(i) + glassThickness;
        if (top > benchY - 8) continue;           // it lies on the bench itself
        kit::shadow(pen, {x[i], benchY}, 44, 3);  // it ends above the cards
        kit::plate(pen, {x[i] - 5, top, 10, benchY - top}, 0, palette::steel);
        kit::plate(pen, {x[i] - 20, top - 2, 40, 5}, 2, palette::steel);
        kit::plate(pen, {x[i] - 22, benchY - 5, 44, 6}, 2, palette::steel);
    }
}

// The tubes' walls up to their open ends; the liquid's surface has no edge.
void Bernoulli::drawTubes() {
    Drawing& pen = MCpaprsek2.pen;
    pen.clear();
    const auto drawSegment = [&](stage::Colour colour, Point from, Point to) {
        pen.line(1, colour).moveTo(from).lineTo(to);
    };
    for (int i = 0; i < 3; ++i) {
        const double straight = tubeX[i], bent = bentTubeX[i], level = pipe.sections[i].levelY();
        drawSegment(0xFFFFFF, {straight - halfTube, level}, {straight + halfTube, level});
        for (const double x : {straight - halfTube, straight + halfTube})
            drawSegment(lineColour, {x, wallY(i)}, {x, tubeTop});
        if (!lTrubka) continue;
        // The bent tube's glass in the pipe, and water at rest inside, which no streamline crosses.
        const std::vector<Point> elbow{{bent, wallY(i)}, {bent, poziceY}, {bent - 16, poziceY}};
        const struct {
            double width;
            stage::Colour colour;
        } layers[] = {{2 * halfTube + 4, 0xF4FBFE}, {2 * halfTube, 0xA6D8F3}};
        for (const auto& layer : layers)
            pen.line({.width = layer.width, .colour = layer.colour, .cap = stage::Cap::flat})
                .polyline(elbow);
        drawSegment(0xFFFFFF, {bent - halfTube, restY}, {bent + halfTube, restY});
        for (const double s : {-1.0, 1.0}) {  // the upstream wall and its foot, the other one
            const double x = bent + s * halfTube, y = poziceY + s * halfTube;
            drawSegment(lineColour, {x, y}, {x, tubeTop});
            drawSegment(lineColour, {x, y}, {bent - 16, y});
        }
    }
}

// Line k lies k sixths of the pipe's height below the upper wall.
void Bernoulli::nakresliProudnici(Drawing& pen, int k) {
    pen.clear();
    pen.line(0.1, k == 3 ? 0x9966FF : lineColour);
    const auto point = [&](int i) {
        const Point wall = upperPoints[i]->place();
        return Point{wall.x, wall.y + k * (poziceY - wall.y) / 3};
    };
    streamlineCurves[k - 1] = {Transition(point(1), point(2), point(3)),
                               Transition(point(4), point(5), point(6))};
    pen.moveTo(pipeStart, point(0).y);
    for (int i = 0; i < 2; ++i) {
        pen.lineTo(transitionX[i].front(), streamlineY(k, transitionX[i].front()));
        for (double x = transitionX[i].front(); x < transitionX[i].back(); ++x)
            pen.lineTo(x, streamlineY(k, x));
    }
    pen.lineTo(transitionX[1].back(), point(6).y).lineTo(pipeEnd, point(7).y);
}

double Bernoulli::streamlineY(int k, double x) const {
    int section = 0;
    for (int i = 0; i < 2; ++i) {
        if (x > transitionX[i].front() && x < transitionX[i].back())
            return streamlineCurves[k - 1][i].y(x);
        if (x >= transitionX[i].back()) section = i + 1;
    }
    return wallY(section) + k * halfHeight(section) / 3;
}

// --- The particles: two groups of five, one on each streamline

void Bernoulli::nastavCastice() {
    for (int i = 0; i < 10; ++i) {
        if (particles[i]) remove(*particles[i]);
        Item& particle = add("MCcastice" + std::to_string(i));
        particle.finger = stage::Finger::through;
        particle.art.line(0.8, 0xFFFFFF)
            .fill(0xF0641E)
            .circle(0, 0, particleRadius)
            .endFill()
            .noLine();
        particle.moveTo(i < 5 ? -10 : -100, wallY(0) + (i % 5 + 1) * halfHeight(0) / 3);
        shrinkParticle(particle);
        particles[i] = &particle;
    }
}

// A particle shrinks where the pipe is narrow, so that it fits between its neighbours.
void Bernoulli::shrinkParticle(Item& particle) const {
    const double x = std::min(particle.x, pipeEnd), spacing = streamlineY(2, x) - streamlineY(1, x);
    particle.setScale(std::min(1.0, 0.8 * spacing / (2 * particleRadius)));
}

void Bernoulli::kresleni() {
    if (!kreslit) return;
    stepGroup(0);
    if (druheCastice && stepGroup(5)) druheCastice = false;
}

bool Bernoulli::stepGroup(int first) {
    constexpr double lag[] = {0.97, 0.99, 1, 0.99, 0.97};  // the walls hold them back
    Item& leader = *particles[first + 2];
    leader.x += pipe.speed(leader.x);
    for (int j = 0; j < 5; ++j) particles[first + j]->x = lag[j] * leader.x;
    if (first == 0 && leader.x > 320) druheCastice = true;

    const bool anew = particles[first]->x >= pipeEnd;
    for (int j = 0; j < 2; ++j) {
        Item &upper = *particles[first + j], &lower = *particles[first + 4 - j];
        if (upper.x < pipeEnd) upper.y = streamlineY(j + 1, upper.x);
        lower.y = 2 * poziceY - upper.y;
    }
    for (int j = 0; j < 5; ++j) shrinkParticle(*particles[first + j]);
    if (anew) {
        for (int j = 0; j < 5; ++j) particles[first + j]->x = -100;
    }
    return anew;
}

const stage::Registration here = stage::simulation<Bernoulli>("mech_bernoulli");

}  // namespace
}  // namespace mech_bernoulli
