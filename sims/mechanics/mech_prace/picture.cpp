#include "sims/mechanics/mech_prace/picture.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/person.h"
#include "stage/numbers.h"

namespace mech_prace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

// Px, in the balance.
constexpr double SILOMER_Y = -141.8;                // the casing's top while the spring is relaxed
constexpr double casingLength = 87.8;               // its lower edge is at the force
constexpr double zeroY = SILOMER_Y + casingLength;  // there the scale begins
constexpr double casingHalfWidth = 12;
// Px from the truck's origin, which lies on the road.
constexpr Point balance{-57, PERO_Y - zeroY - roadY};  // its zero is the graph's
constexpr double deckY = -62, deckThickness = 13;      // the loading board
constexpr double reelRadius = 16, wheelRadius = 24;
constexpr Point upperReel{balance.x + reelRadius, balance.y - 262};
constexpr Point lowerReel{upperReel.x + 2 * reelRadius, cordY - reelRadius};
constexpr double fistX = 88;  // from the hand's origin to the first fist
constexpr double trackLength = 314;

double degreesFor(double px, double radius) { return px * 360 / (2 * stage::pi * radius); }

}  // namespace

// --- The balance

SpringBalance::SpringBalance() {
    // The scale: a mark every tenth of the range.
    art.line(kit::thin, palette::softInk)
        .fill(palette::card)
        .rect(casingHalfWidth + 1, zeroY - 106, 12, 114)
        .endFill();
    for (int i = 0; i <= 10; ++i) {
        const double y = zeroY - 10 * i;
        art.moveTo(casingHalfWidth + 1, y).lineTo(casingHalfWidth + (i % 5 == 0 ? 12 : 7), y);
    }
    for (int i = 0; i < 10; ++i) {
        s[i] = &add<stage::Text>("s" + std::to_string(i + 1));
        s[i]->visible = false;  // the ruler beside it has the numbers
    }

    Drawing& glass = MCobal.art;
    glass.line(kit::edge, kit::tone(palette::glass).edge).fill(palette::glass, 0.35);
    glass.roundRect(-casingHalfWidth, 6, 2 * casingHalfWidth, casingLength - 6, 3)
        .endFill()
        .noLine();
    glass.fill(0xFFFFFF, 0.7).rect(-casingHalfWidth + 3, 14, 3, casingLength - 26).endFill();
    kit::plate(glass, {-casingHalfWidth, 0, 2 * casingHalfWidth, 12}, 3, palette::brass);
    kit::plate(glass, {-casingHalfWidth, casingLength - 8, 2 * casingHalfWidth, 8}, 2,
               palette::brass);
    // The pen, its tip at the casing's lower edge.
    glass.fill(palette::force)
        .polygon({{-casingHalfWidth - 1, casingLength},
                  {-casingHalfWidth + 8, casingLength - 5},
                  {-casingHalfWidth + 8, casingLength + 5}});
    glass.endFill();
    extend(0);
}

void SpringBalance::extend(double px) {
    MCobal.y = SILOMER_Y - px;
    const double top = MCobal.y + 10;
    Drawing shape;
    kit::spring(shape, deckY - balance.y - top, 13, 11);
    spring.pen.clear();
    spring.pen.add(shape, stage::at(0, top));
}

void SpringBalance::setRange(double Fmax) {
    for (int i = 0; i < 10; ++i) s[i]->setText(stage::text((i + 1) * Fmax / 10));
}

// --- The truck

Truck::Truck() {
    y = roadY;
    MCsilomer.moveTo(balance);

    art.line(7, kit::tone(palette::steel).shaded);
    art.moveTo(upperReel.x, deckY).lineTo(upperReel).noLine();
    kit::plate(art, {-86, deckY, 176, deckThickness}, 4, 0xE0962E);
    // The bar that holds the block.
    kit::plate(art, {-24, deckY + deckThickness, 12, -deckY - deckThickness - 14}, 2,
               palette::steel);

    MCzavazi.moveTo(30, deckY);  // the largest one's knob is behind the scale's number
    Drawing& weight = MCzavazi.art;
    const kit::Tone t = kit::tone(palette::copper);
    weight.line(kit::edge, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shaded}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                              .box = {-20, -53.6, 40, 53.6}});
    weight.path(
        "M-20 0V-40Q-20 -43 -16 -43H-5V-47Q-7 -48 -7 -50V-53.6H7V-50Q7 -48 5 -47V-43H16"
        "Q20 -43 20 -40V0Z");
    weight.endFill().noLine();

    // A rough sole: the darker, the rougher.
    MChranol.moveTo(-18, 0);
    MChranol.art.fill(0x2A2420).path(
        "M-16 -15H16V-3L13 0L10 -3L7 0L4 -3L1 0L-2 -3L-5 0L-8 -3L-11 0"
        "L-14 -3L-16 0Z");
    MChranol.art.endFill();

    for (const auto& [wheel, x] :
         {std::pair{&MCkolo3, 63.0}, {&MCkolo4, 13.0}, {&MCkolo5, -58.0}}) {
        kit::wheel(wheel->art, 0, 0, wheelRadius, 5, 5);
        wheel->moveTo(x, -wheelRadius);
    }
    for (const auto& [reel, place] : {std::pair{&MCcivka1, upperReel}, {&MCcivka2, lowerReel}}) {
        kit::pulley(reel->art, 0, 0, reelRadius);
        reel->art.fill(kit::tone(palette::steel).edge, 0.7)
            .circle(reelRadius / 2, 0, 2.5)
            .endFill();
        reel->moveTo(place);
    }
}

void Truck::load(double kg) {
    const double width = 0.9 * kg;
    MCzavazi.setSize(width, 53.6 * width / 40);
}

void Truck::roll(double to) {
    const double way = to - x;
    MCkolo3.rotation += degreesFor(way, wheelRadius);
    // The other wheels' spokes are a step ahead.
    MCkolo4.rotation = MCkolo5.rotation = MCkolo3.rotation + degreesFor(way, wheelRadius);
    x = to;
}

void Truck::turnReels(double px) {
    MCcivka1.rotation += degreesFor(px, reelRadius);
    MCcivka2.rotation -= degreesFor(px, reelRadius);
}

void Truck::drawCord(double handX) {
    const Point top{balance.x, balance.y + MCsilomer.casingTop()};
    const double uprightX = lowerReel.x - reelRadius;
    cord.pen.clear();
    cord.pen.line(2.5, 0x6B4A2B).moveTo(top).lineTo(top.x, upperReel.y);
    cord.pen.arc(upperReel.x, upperReel.y, reelRadius, 180, 360);
    cord.pen.lineTo(uprightX, lowerReel.y);
    // The cord leaves the lower reel where its way to the fists touches the reel.
    const Point fist{handX + fistX + 16 - x, fistsY}, toFist = fist - lowerReel;
    const double touch =
        std::atan2(toFist.y, toFist.x) + std::acos(reelRadius / stage::distance(lowerReel, fist));
    cord.pen.arc(lowerReel.x, lowerReel.y, reelRadius, 180, stage::degrees(touch));
    cord.pen.lineTo(fist);
}

// --- The graph

void drawGraph(Drawing& art) {
    // The truck's pen writes on the paper that the wall behind it is covered with.
    art.line(kit::thin, palette::rule).fill(palette::card);
    art.rect(-kit::beyond, 376, sceneSize.width + 2 * kit::beyond, roadY - 376).endFill().noLine();
    art.line(sizes.outline, palette::ink).moveTo(PERO_X, PERO_Y).lineTo(1044, PERO_Y).noLine();
    Drawing tip;
    kit::arrowHead(tip, palette::ink, 0);
    art.add(tip, stage::at(1050, PERO_Y));  // the axis ends in it
    // The metres are written on the road, where truck and man never hide them.
    for (int i = 0; i <= 8; ++i) {
        const std::string number = std::to_string(i);
        const double x = PERO_X + metre * i, width = stage::formulaWidth(number, sizes.smallest);
        art.line(kit::thin, palette::rule).moveTo(x, PERO_Y).lineTo(x, roadY).noLine();
        art.add(stage::formula(number, sizes.smallest, palette::card),
                stage::at(x - width / 2, roadY - 0.5));
    }
    art.add(stage::formula("s [(m)]", sizes.label, palette::ink), stage::at(1000, PERO_Y + 8));
    art.add(stage::formula("F", sizes.label, palette::force), stage::at(124, PERO_Y - 108));
}

void drawFrictionLine(Drawing& art) {
    art.line(sizes.outline, frictionColour).moveTo(PERO_X, 0).lineTo(1044, 0).noLine();
    art.add(stage::formula("F_t", sizes.label, frictionColour), stage::at(118, -14));
}

void drawRuler(Drawing& art) {
    art.line(kit::thin, palette::softInk).fill(0xFFFDF2).rect(0, -112, 13, 120).endFill();
    art.line(kit::edge, palette::ink);
    for (int i = 0; i <= 10; ++i) art.moveTo(0, -10 * i).lineTo(i % 5 == 0 ? 11 : 6, -10 * i);
    art.noLine();
    // The ruler's two numbers stand on flags, to the right of the cord that runs behind them.
    art.line(kit::thin, palette::softInk).fill(0xFFFDF2);
    for (const double y : {-112.0, -62.0}) art.path("M13 0H88Q92 0 92 4V20Q92 24 88 24H13", 0, y);
    art.endFill().noLine();
}

// --- Controls

void drawTrack(Drawing& art) {
    art.fill(palette::rule).roundRect(0, sizes.thumb / 4 - 4, trackLength, 8, 4).endFill();
}

void drawThumb(Drawing& art) {
    const double r = sizes.thumb / 2;
    art.fill(palette::accent).circle(0, 0, r).endFill();
    art.fill(palette::card).circle(0, 0, r - 3).endFill();
    art.fill(palette::accent).circle(0, 0, r / 3).endFill();
}

void drawPuller(Drawing& art, double degrees) {
    // The man faces the truck and leans back, the heels on the road, both fists on the cord.
    const double lean = stage::radians(degrees), c = std::cos(lean), s = std::sin(lean);
    const Point heels{fistX + 26, -fistsY};
    const auto fist = [=](double x) {  // a place on the cord, in his own px before he leans
        const Point p = Point{x, 0} - heels;
        return Point{-c * p.x - s * p.y, -s * p.x + c * p.y};
    };
    // The finger that took him while he leant back still holds him as he stands up.
    art.fill(0, 0);
    art.polygon({heels + Point{-34, 0}, heels + Point{30, 0}, heels + Point{62, -212},
                 heels + Point{26, -212}, heels + Point{-38, -112}});
    art.endFill();
    Drawing man;
    kit::person(man, {.height = 216,
                      .faces = kit::Faces::right,
                      .left = fist(fistX),
                      .right = fist(fistX + 16),
                      .stride = 0.16});
    art.add(man, {-c, -s, -s, c, heels.x, heels.y});
}

void drawLaw(Drawing& art) {
    constexpr double s = 180, F1 = 74, F2 = 132;  // px
    art.fill(workColour, 0.2).polygon({{0, 0}, {s, 0}, {s, -F2}, {0, -F1}}).endFill();
    art.line(sizes.curve, palette::force).moveTo(0, 0).lineTo(0, -F1);
    art.moveTo(s, 0).lineTo(s, -F2).noLine();
    art.line(sizes.outline, palette::ink).moveTo(-14, 0).lineTo(s + 14, 0).noLine();
    const auto drawFormula = [&art](const char* formula, double letterSize, stage::Colour colour,
                                    Point middle) {
        const double width = stage::formulaWidth(formula, letterSize);
        art.add(stage::formula(formula, letterSize, colour),
                stage::at(middle.x - width / 2, middle.y - 0.6 * letterSize));
    };
    const double letterSize = sizes.readout;
    drawFormula("F_1", letterSize, palette::force, {-22, -F1 / 2});
    drawFormula("F_2", letterSize, palette::force, {s + 24, -F2 / 2});
    drawFormula("s", letterSize, palette::ink, {s / 2, 16});
    drawFormula("W", letterSize, workColour, {s / 2, -F1 / 2 - 8});
    drawFormula("W = {F_1 + F_2}/{2} s", 42, workColour, {s + 238, -F2 / 2 - 14});
}

void drawStep(Item& layer, const Measurement::Step& step) {
    Item& mark = layer.add("Cmereni");
    mark.moveTo(step.toX, step.toY);
    mark.finger = stage::Finger::through;
    mark.art.fill(workColour).circle(0, 0, 2.5).endFill();
    // Numbers of short steps are small, those of two digits stand in two rows: each can be read.
    // Of steps too short for that, every fifth or fiftieth one has a number.
    const double way = step.toX - step.fromX;  // px
    const int every = way < 4 ? 50 : way < 10 ? 5 : 1;
    const double letterSize = every > 1 ? sizes.smallest : std::min(1.3 * way, sizes.smallest);
    const double rise = letterSize * (step.number > 9 && step.number % 2 == 0 ? 2.5 : 1.6);
    // Above the middle of the strip, clear of the balance at its end.
    const Point place{-way / 2, std::min(step.fromY - step.toY, 0.0) - rise};
    for (const auto& [name, colour, offset] :
         {std::tuple{"text_mereni", 0xFFFFFF, 1.0}, {"text_mereni2", workColour, 0.0}}) {
        stage::Text& number = mark.add<stage::Text>(name, std::to_string(step.number));
        number.setFormat({.size = letterSize, .colour = stage::Colour(colour), .bold = true});
        number.moveTo(place.x + offset - number.textSize().width / 2, place.y + offset);
        number.visible = step.number % every == 0;
    }

    Item& strip = layer.add("line");
    strip.finger = stage::Finger::through;
    strip.pen.fill(workColour, step.number % 2 == 0 ? 0.4 : 0.2);
    strip.pen
        .polygon({{step.fromX, step.fromY},
                  {step.toX, step.toY},
                  {step.toX, PERO_Y},
                  {step.fromX, PERO_Y}})
        .endFill();
}

}  // namespace mech_prace
