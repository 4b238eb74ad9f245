// The electric field around a point charge, felt out with a ring: an arrow at the ring shows the
// intensity, and copies of it along the ring's way build up a picture of the field.
#include "sims/electricity/elpole_el_pole/model.h"

#include <optional>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/store.h"
#include "sims/electricity/elpole_el_pole/tour.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elpole_el_pole {
namespace {

using stage::Item;
using stage::Point;
using stage::Stepper;
using stage::Text;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{512, 320};
constexpr kit::Sizes sizes{sceneSize};
constexpr double strX = 330, strY = 150;  // px: the charge
constexpr Point middle{strX, strY};
constexpr double fieldX = 170;                       // px: left of it stand the controls
constexpr stage::Rect ringRoom{178, 6, 328, 308};    // where the ring may go
constexpr stage::Rect inputRoom{5, 5, 160, 203};     // the card of the steppers
constexpr stage::Rect buttonRoom{5, 213, 160, 102};  // that of the charge's size and the buttons
constexpr stage::Rect readoutRoom{371, 5, 117, 90};  // the readouts' card, above the hand
constexpr double smallestRadius = 13;                // px: of a charge
constexpr stage::Colour positiveColour = 0xD64541, negativeColour = 0x2F6FC4;

// From the charge to the axes' marks: as many metres as the length scale says. An arrow has its own
// size there, and grows with 1 / r^2.
constexpr double r0 = 100;                          // px
constexpr double arrowLength = 12, headLength = 7;  // px: all of it, its head

constexpr double sliderX = 19, sliderY = 246, sliderWidth = 133;  // px: the charge's size
// px: each quantity is a number in one row, and below it stand its two steppers.
constexpr double groupHeight = 66, belowNumber = 23;
constexpr double mantissaWidth = 81, exponentWidth = 66, stepperHeight = 30;

// An arrow: the shaft starts at its place and is stretched, the head stands at the shaft's tip.
// Both together are as long as the intensity is large. Far away the head alone is left, and
// slimmer, so that it still points.
struct Arrow {
    Item *shaft, *head;

    void put(Point from, double turn, double scale) const {
        const double length =
            std::max(arrowLength * scale - headLength, 0.1);  // it keeps a direction
        shaft->moveTo(from);
        shaft->setScale(length / (arrowLength - headLength));
        head->moveTo(from + stage::polar(length, stage::radians(turn)));
        head->scaleX = 1;
        head->scaleY = std::clamp(scale, 0.5, 1.0);
        shaft->rotation = head->rotation = turn;
    }
    void turnRound() const {  // half a turn about the shaft's start
        for (Item* i : {shaft, head}) i->scaleX = -i->scaleX, i->scaleY = -i->scaleY;
        head->moveTo(shaft->place() * 2 - head->place());
    }
    void show(bool on) const { shaft->visible = head->visible = on; }
};

// A number in two fields: mantissa and exponent. A power of 0 is not shown.
struct Number {
    Text *mantissa, *exponent;
    Item *times, *unit;

    double startAt(double x) const {  // returns where its unit ends, px
        const bool hasPower = exponent->text() != "0";
        times->visible = exponent->visible = hasPower;
        mantissa->x = x;
        x += mantissa->textSize().width;
        if (hasPower) {
            times->x = x + 1.5;
            exponent->x = times->x + times->width() + 1;
            x = exponent->x + exponent->textSize().width;
        }
        unit->x = x + 3;
        return unit->x + unit->width();
    }
    void endAt(double x) const { startAt(mantissa->x + x - startAt(mantissa->x)); }
    void show(double v) const {
        mantissa->setText(stage::text(stage::rounded(vedeckyZ(v), 3)));
        exponent->setText(std::to_string(vedeckyE(v)));
        startAt(mantissa->x);
    }
};

// Lines of force all around the charge, away from a positive one, and across them circles on which
// the potential grows by the same step. They go on to the edges of the screen.
void drawFieldLines(stage::Drawing& art, stage::Colour colour) {
    constexpr int count = 24;
    constexpr double largestCircle = 240, headPlace = 138;  // px
    art.line(1, 0xFFFFFF, 0.8);
    for (int i = 1; i <= 8; ++i) art.circle(0, 0, largestCircle / i);
    art.noLine();
    stage::Drawing arrow;
    arrow.fill(colour, 0.6).polygon({{5, 0}, {-3, 3}, {-3, -3}}).endFill();
    const double sense = colour == positiveColour ? 1 : -1;
    for (int i = 0; i < count; ++i) {
        const double angle = 2 * stage::pi * (i + 0.5) / count;
        const double c = std::cos(angle), s = std::sin(angle);
        art.line(0.75, colour, 0.45).moveTo(0, 0).lineTo(kit::beyond * c, kit::beyond * s).noLine();
        art.add(arrow, {sense * c, sense * s, -s, c, headPlace * c, headPlace * s});
    }
}

class PointChargeField : public stage::Module {
public:
    PointChargeField();

private:
    void drawField();
    void drawControls();
    void putRing();
    void setUpSteppers();
    Arrow addArrow(Item& parent, const char* shaft, const char* head, stage::Colour);
    Number addNumber(const std::string& name, Point place, double size, const char* unit);
    Number addReadout(const std::string& name, int row, const char* quantity, const char* unit);
    static double stepperY(int group);  // px: the y of a group's two steppers
    Stepper& addStepper(const char* name, int group, bool exponent);
    void makeDraggable(Item&, const stage::Rect& limits, std::function<void()> moved);

    void pohybKolecka(bool leavesArrow);  // the ring has moved
    void makeWay();
    void stamp(double scale);
    void Naboje();      // the other sign
    void posunKnobu();  // another size of the charge
    void showInputs();
    void showMinus();
    void stepperChangedVzdalenost();  // another scale
    void tlacitkoKlikZpet();          // clears the field
    bool removeLast();                // false: there was none
    double chargeRadius() const { return NabojPlus.width() / 2; }
    static double valueOf(const Stepper& mantissa, const Stepper& exponent) {
        return mantissa.value() * std::pow(10.0, exponent.value());
    }

    std::vector<Arrow> stampedArrows;
    Point lastStamp;  // px

    // The ground around a positive charge, around a negative one, and the axes.
    Item &pozadim = add("pozadim"), &pozadic = add("pozadic"), &axes = add("axes");
    Item &osax = add("osax"), &osay = add("osay");  // lines through the ring
    Item &NabojPlus = add("NabojPlus"), &NabojMinus = add("NabojMinus");
    Item& MCvektory = add("MCvektory");  // the stamped arrows
    Arrow Qvektor = addArrow(*this, "Qvektor", "Qvektor2", palette::ink);
    Item& cards = add("cards");  // beside the field
    Item& readoutCard = add("readoutCard");
    Item& inputNumbers = add("inputNumbers");
    Item& kolecko = add("kolecko");                             // the ring
    Item &MCposuvnik = add("MCposuvnik"), &knob = add("knob");  // of the charge's size
    // The charge, the permittivity and the length scale: mantissa and exponent of each.
    Stepper &nabojZ = addStepper("nabojZ", 0, false), &nabojE = addStepper("nabojE", 0, true);
    Stepper &permitivitaZ = addStepper("permitivitaZ", 1, false),
            &permitivitaE = addStepper("permitivitaE", 1, true);
    Stepper &vzdalenostZ = addStepper("vzdalenostZ", 2, false),
            &vzdalenostE = addStepper("vzdalenostE", 2, true);
    std::vector<Item*> readoutParts{&readoutCard};  // the readouts with their card
    Number distanceX = addReadout("vzdx", 0, "x =", "[m]"),
           distanceY = addReadout("vzdy", 1, "y =", "[m]");
    Number radius = addReadout("radius", 2, "r =", "[m]"),
           potential = addReadout("potencial", 3, "phi =", "[V]");
    Item& potentialMinus = add("potentialMinus");  // before the number, which has no sign
    Number intensity = addReadout("intenzita", 4, "E =", "[V/m]");
    // The length scale, at the axes' marks.
    Number rightNumber = addNumber("xplus", {strX + r0 + 4, strY + 2}, sizes.label, "[m]"),
           leftNumber = addNumber("xminus", {strX - r0, strY + 2}, sizes.label, "[m]");
    Number topNumber = addNumber("yplus", {strX + 6, strY - r0 - 13}, sizes.label, "[m]"),
           bottomNumber = addNumber("yminus", {strX + 6, strY + r0 + 1}, sizes.label, "[m]");
    stage::Button *Bhelp, *Bzpet;  // the tour; back to an empty field
    std::optional<Tour> tour;
};

PointChargeField::PointChargeField() : Module(sceneSize) {
    kit::paper(*this);
    drawField();
    drawControls();
    putRing();
    setUpSteppers();
    makeDraggable(kolecko, ringRoom, [this] { pohybKolecka(true); });
    makeDraggable(knob, {MCposuvnik.x, MCposuvnik.y, MCposuvnik.width(), 0},
                  [this] { posunKnobu(); });
    for (Item* above : {&MCvektory, Qvektor.shaft, Qvektor.head})
        above->finger = stage::Finger::through;
    for (Item* charge : {&NabojPlus, &NabojMinus}) {
        charge->handCursor = true;
        charge->onTap = [this](auto&) { Naboje(); };
    }
    Bzpet->onTap = [this](auto&) { tlacitkoKlikZpet(); };
    Bhelp->onTap = [this](const stage::Touch& t) { tour->tlacitkoKlikHelp(t.scene); };
    for (const Number& number : {rightNumber, leftNumber, topNumber, bottomNumber}) {
        for (Item* part : std::initializer_list<Item*>{number.mantissa, number.times, number.unit})
            kit::softGround(*part, 0xFAF7F9);
    }
    potentialMinus.art.add(
        stage::outlines("−", {.size = 11, .colour = palette::ink, .bold = true}));
    potentialMinus.moveTo(potential.mantissa->place());
    readoutParts.push_back(&potentialMinus);
    showMinus();
    stepperChangedVzdalenost();
    pohybKolecka(true);
}

// Near the charge, at a place by chance.
void PointChargeField::putRing() {
    const auto dejMinus = [] { return stage::random() > 0.5 ? 1 : -1; };  // a sign by chance
    const auto offset = [&] {
        const int side = dejMinus();
        return side * (50 * stage::random() + 25);
    };
    kolecko.x = strX + offset(), kolecko.y = strY + offset();
}

void PointChargeField::setUpSteppers() {
    const struct {
        Stepper& stepper;
        double from, to, step, now;
    } ranges[] = {{nabojZ, 1, 100, 0.1, 1},       {nabojE, 0, 99, 1, 0},
                  {permitivitaZ, 1, 100, 0.1, 1}, {permitivitaE, 0, 5, 1, 0},
                  {vzdalenostZ, 1, 100, 0.1, 5},  {vzdalenostE, 0, 99, 1, 0}};
    for (const auto& range : ranges) {
        range.stepper.setRange(range.from, range.to, range.step, range.now);
        range.stepper.onChange = [this](double) {
            showInputs();
            pohybKolecka(false);
        };
    }
    for (Stepper* s : {&vzdalenostZ, &vzdalenostE})
        s->onChange = [this](double) { stepperChangedVzdalenost(); };
}

// --- The picture

void PointChargeField::drawField() {
    const struct {
        Item &ground, &charge;
        stage::Colour colour;
    } signs[] = {{pozadim, NabojPlus, positiveColour}, {pozadic, NabojMinus, negativeColour}};
    for (const auto& sign : signs) {
        const auto lighter = [&sign](double white) {
            return stage::mix(sign.colour, 0xFFFFFF, white);
        };
        sign.ground.moveTo(middle);
        sign.ground.art
            .fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, lighter(0.3)},
                                            {0.12, lighter(0.5)},
                                            {0.3, lighter(0.75)},
                                            {0.6, lighter(0.88)},
                                            {1, lighter(0.95)}},
                                  .box = {-330, -330, 660, 660}})
            .rect(-kit::beyond, -kit::beyond, 2 * kit::beyond, 2 * kit::beyond)
            .endFill();
        drawFieldLines(sign.ground.art, sign.colour);

        const kit::Tone t = kit::tone(sign.colour);
        sign.charge.moveTo(middle);
        sign.charge.art
            .fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, t.shine}, {0.4, t.lit}, {1, t.shaded}},
                                  .box = {-smallestRadius * 1.1, -smallestRadius * 1.1,
                                          smallestRadius * 2.2, smallestRadius * 2.2},
                                  .turn = 225,
                                  .focus = 0.5})
            .circle(0, 0, smallestRadius)
            .endFill();
        sign.charge.art.fill(0xFFFFFF).rect(-6, -1.25, 12, 2.5).endFill();
    }
    NabojPlus.art.fill(0xFFFFFF).rect(-1.25, -6, 2.5, 12).endFill();
    NabojMinus.visible = pozadic.visible = false;

    // The axes, marked where the length scale's number stands.
    axes.art.line(1, palette::softInk, 0.6)
        .moveTo(strX - r0 - 12, strY)
        .lineTo(strX + r0 + 12, strY)
        .moveTo(strX, strY - r0 - 12)
        .lineTo(strX, strY + r0 + 12);
    for (const double d : {-r0, r0})
        axes.art.moveTo(strX + d, strY - 3)
            .lineTo(strX + d, strY + 3)
            .moveTo(strX - 3, strY + d)
            .lineTo(strX + 3, strY + d);
    axes.art.noLine();
    osax.art.line(0.75, palette::accent, 0.5).moveTo(fieldX, 0).lineTo(kit::beyond, 0).noLine();
    osay.art.line(0.75, palette::accent, 0.5)
        .moveTo(0, -kit::beyond)
        .lineTo(0, kit::beyond)
        .noLine();

    // The arrow begins in the ring and is seen through it.
    kolecko.art.fill(0, 0).circle(0, 0, 22).endFill();  // what a finger finds
    // Edged with white, it is seen on the blue charge, too.
    kolecko.art.line(5, palette::card).circle(0, 0, 13);
    kolecko.art.line(2.5, palette::accent).circle(0, 0, 13).noLine();
    kolecko.art.fill(palette::accent).circle(0, 0, 2.5).endFill();
}

void PointChargeField::drawControls() {
    cards.art.fill(palette::paper)
        .rect(-kit::beyond, -kit::beyond, kit::beyond + fieldX, 2 * kit::beyond)
        .endFill();
    cards.art.line(1, palette::rule)
        .moveTo(fieldX, -kit::beyond)
        .lineTo(fieldX, kit::beyond)
        .noLine();
    for (const stage::Rect& r : {inputRoom, buttonRoom}) kit::card(cards.art, r, sizes.corner);
    kit::card(readoutCard.art, readoutRoom, sizes.corner);

    // From the charge to the axes' marks. A bar between two ticks would be taken for a map's scale.
    const Point from{inputRoom.x + 10, stepperY(2) - belowNumber + 10}, to = from + Point{17, 0};
    cards.art.line(1.25, palette::ink)
        .moveTo(from)
        .lineTo(to)
        .moveTo(to.x, to.y - 4)
        .lineTo(to.x, to.y + 4)
        .noLine();
    cards.art.fill(palette::ink).circle(from, 4).endFill();

    // The charge's size: a wedge that widens with it, from a small one to a large one.
    constexpr double small = 3, large = 8;  // px
    cards.art.line(1, palette::softInk).fill(palette::paper);
    cards.art.circle(sliderX + small, sliderY - 20, small);
    cards.art.circle(sliderX + sliderWidth - large, sliderY - 20, large).endFill().noLine();
    MCposuvnik.moveTo(sliderX, sliderY);
    MCposuvnik.art.fill(palette::rule)
        .polygon({{0, -1}, {sliderWidth, -7}, {sliderWidth, 7}, {0, 1}})
        .endFill();
    knob.moveTo(sliderX, sliderY);
    knob.art.fill(0, 0).rect(-16, -16, 32, 32).endFill();  // what a finger finds
    kit::plate(knob.art, {-8.8, -13, 17.6, 26}, 6, palette::accent);

    constexpr double buttonSize = 40, buttonsY = 269;  // px
    Bhelp = &kit::addTourButton(*this, "Bhelp", 13, buttonsY, buttonSize);
    Bzpet = &kit::addRoundButton(*this, "Bzpet", palette::softInk, kit::binSign, 64, buttonsY,
                                 buttonSize);
    kit::addLogoButton(*this, 121, buttonsY + 3, 34);

    tour.emplace(*this, Tour::Controls{
                            .kolecko = kolecko,
                            .knob = knob,
                            .knobLeft = sliderX,
                            .knobRight = sliderX + sliderWidth,
                            .charge = middle,
                            .clearButton = Bzpet->place() + Point{buttonSize / 2, buttonSize / 2},
                            .pohybKolecka = [this](bool leavesArrow) { pohybKolecka(leavesArrow); },
                            .Naboje = [this] { Naboje(); },
                            .posunKnobu = [this] { posunKnobu(); },
                            .removeLast = [this] { return removeLast(); }});
}

Arrow PointChargeField::addArrow(Item& parent, const char* shaft, const char* head,
                                 stage::Colour colour) {
    const Arrow arrow{&parent.add(shaft), &parent.add(head)};
    // Edged with white, it is seen on a charge that it points into, too.
    for (const auto& [width, paint] : {std::pair{5.0, palette::card}, {2.5, colour}})
        arrow.shaft->art
            .line({.width = width, .colour = paint, .cap = stage::Cap::flat, .scales = false})
            .moveTo(0, 0)
            .lineTo(arrowLength - headLength, 0)
            .noLine();
    arrow.head->art.line(2.5, palette::card)
        .moveTo(-1, -4.5)
        .lineTo(headLength, 0)
        .lineTo(-1, 4.5)
        .noLine();
    arrow.head->art.fill(colour).polygon({{-1, -4.5}, {headLength, 0}, {-1, 4.5}}).endFill();
    return arrow;
}

Number PointChargeField::addNumber(const std::string& name, Point place, double size,
                                   const char* unit) {
    stage::TextFormat format{.size = size, .colour = palette::ink, .bold = true};
    Text& mantissa = add<Text>(name + "Z", "", format);
    Item &times = add(""), &afterNumber = add("");
    format.size = size * 0.75;
    Text& exponent =
        add<Text>(name + "E", "", format);  // above the ground of what stands beside it
    times.art.add(stage::formula("* 10", size, palette::ink));
    afterNumber.art.add(stage::formula(unit, size, palette::softInk));
    for (Item* part : std::initializer_list<Item*>{&mantissa, &times, &afterNumber})
        part->moveTo(place);
    exponent.y = place.y - size * 0.12;
    return {&mantissa, &exponent, &times, &afterNumber};
}

Number PointChargeField::addReadout(const std::string& name, int row, const char* quantity,
                                    const char* unit) {
    constexpr double letterSize = 11, rowHeight = 16.5, equalsX = 25;  // px
    const double y = readoutRoom.y + 4 + row * rowHeight;
    const double x = readoutRoom.x + equalsX - stage::formulaWidth(quantity, letterSize);
    Item& symbol = add("");
    symbol.art.add(stage::formula(quantity, letterSize, palette::ink), stage::at(x, y));
    const Number number = addNumber(name, {readoutRoom.x + equalsX + 3, y}, letterSize, unit);
    readoutParts.insert(readoutParts.end(),
                        {&symbol, number.mantissa, number.exponent, number.times, number.unit});
    return number;
}

double PointChargeField::stepperY(int group) {
    return inputRoom.y + 6 + group * groupHeight + belowNumber;
}

Stepper& PointChargeField::addStepper(const char* name, int group, bool exponent) {
    Stepper& s = add<Stepper>(name, exponent ? exponentWidth : mantissaWidth, stepperHeight);
    s.moveTo(exponent ? inputRoom.right() - 5 - exponentWidth : inputRoom.x + 5, stepperY(group));
    s.setFormat({.size = sizes.label, .colour = palette::softInk});
    return s;
}

// What is set, written as one number: Q = 1 * 10^0 C.
void PointChargeField::showInputs() {
    const struct {
        const char *quantity, *unit;
        const Stepper &mantissa, &exponent;
    } rows[] = {{"Q =", "[C]", nabojZ, nabojE},
                {"epsilon_[r] =", "", permitivitaZ, permitivitaE},
                {"=", "[m]", vzdalenostZ, vzdalenostE}};
    constexpr double equalsX = inputRoom.x + 42;  // px: where it ends
    inputNumbers.art.clear();
    for (int i = 0; i < 3; ++i) {
        const auto& [quantity, unit, mantissa, exponent] = rows[i];
        const double sign = &mantissa == &nabojZ && NabojMinus.visible ? -1 : 1;
        const std::string number =
            stage::text(sign * mantissa.value()) + " * 10^{" + stage::text(exponent.value()) + "} ";
        const double letterSize = sizes.readout, y = stepperY(i) - belowNumber + 1;
        inputNumbers.art.add(stage::formula(quantity, letterSize, palette::ink),
                             stage::at(equalsX - stage::formulaWidth(quantity, letterSize), y));
        inputNumbers.art.add(stage::formula(number + unit, letterSize, palette::ink),
                             stage::at(equalsX + 5, y));
    }
}

// The potential has the charge's sign.
void PointChargeField::showMinus() {
    potentialMinus.visible = NabojMinus.visible;
    potential.startAt(potentialMinus.x + (NabojMinus.visible ? potentialMinus.width() + 1 : 0));
}

// --- The ring, the charge, the arrows

void PointChargeField::makeDraggable(Item& item, const stage::Rect& limits,
                                     std::function<void()> moved) {
    item.handCursor = true;
    item.onPress = [&item, limits](auto&) { item.startDrag(limits); };
    item.onMove = [&item, moved](auto&) {
        if (item.isDragged()) moved();
    };
    item.onRelease = [&item](auto&) { item.stopDrag(); };
}

void PointChargeField::pohybKolecka(bool leavesArrow) {
    const double dx = stage::rounded(kolecko.x) - strX, dy = strY - stage::rounded(kolecko.y);
    const double r = std::hypot(dx, dy), theta = stage::degrees(std::atan2(dy, dx));
    osax.y = kolecko.y;
    osay.x = kolecko.x;
    makeWay();

    const double metres = valueOf(vzdalenostZ, vzdalenostE), R = r * metres / r0;
    distanceX.show(dx * metres / r0);
    distanceY.show(dy * metres / r0);
    radius.show(R);
    const bool isOutside = r > chargeRadius();
    const double scale = isOutside ? (r0 / r) * (r0 / r) : 1;
    Qvektor.put(kolecko.place(), (NabojPlus.visible ? 360 : 180) - theta, scale);
    Qvektor.show(isOutside);
    // In a charged metal ball there is no field, and everywhere the potential of its surface.
    const Field f = field(valueOf(nabojZ, nabojE), valueOf(permitivitaZ, permitivitaE),
                          std::max(r, chargeRadius()) * metres / r0);
    potential.show(f.potential);
    intensity.show(isOutside ? f.intensity : 0);
    const Point way = kolecko.place() - lastStamp;
    if (leavesArrow && isOutside && std::abs(way.x) > 5 && std::abs(way.y) > 5) stamp(scale);
}

// The readouts change to the lower corner while the ring with its arrow, or a large charge, is at
// theirs.
void PointChargeField::makeWay() {
    constexpr double bottomY = 225, largeCharge = 65;  // px
    const double late = readoutCard.y > 0 ? 12 : 0;    // px: they come back later than they went
    const bool isCovered = (kolecko.x > strX - late && kolecko.y < strY + late) ||
                           (kolecko.x <= strX + late && chargeRadius() > largeCharge);
    const double shift = (isCovered ? bottomY - readoutRoom.y : 0) - readoutCard.y;
    for (Item* part : readoutParts) part->y += shift;
}

void PointChargeField::stamp(double scale) {
    const Arrow stamped = addArrow(MCvektory, "", "", palette::field);
    stamped.put(kolecko.place(), Qvektor.shaft->rotation, scale);
    stampedArrows.push_back(stamped);
    lastStamp = kolecko.place();
}

// The live arrow shows again with the next move, and then points the other way.
void PointChargeField::Naboje() {
    for (Item* i : {&NabojPlus, &NabojMinus, &pozadim, &pozadic}) i->visible = !i->visible;
    showInputs();
    showMinus();
    Qvektor.show(false);
    for (const Arrow& arrow : stampedArrows) arrow.turnRound();
}

void PointChargeField::posunKnobu() {
    const double scale = 1 + 5 * (knob.x - MCposuvnik.x) / MCposuvnik.width();  // 1 to 6
    NabojPlus.setScale(scale);
    NabojMinus.setScale(scale);
    pohybKolecka(false);  // the ring may be in the charge now
    for (const Arrow& arrow : stampedArrows)
        arrow.show(stage::distance(arrow.shaft->place(), middle) >= chargeRadius());
}

void PointChargeField::stepperChangedVzdalenost() {
    showInputs();
    const double mantissa = vzdalenostZ.value();
    for (const Number& number : {rightNumber, topNumber})
        number.mantissa->setText(stage::text(mantissa));
    for (const Number& number : {leftNumber, bottomNumber})
        number.mantissa->setText(stage::text(-mantissa));
    for (const Number& number : {rightNumber, topNumber, leftNumber, bottomNumber}) {
        number.exponent->setText(stage::text(vzdalenostE.value()));
        number.startAt(number.mantissa->x);
    }
    leftNumber.endAt(strX - r0 - 4);
    for (const Number& number : {topNumber, bottomNumber})
        number.endAt(strX - 6);  // a long one would reach the readouts' card
    pohybKolecka(false);
}

void PointChargeField::tlacitkoKlikZpet() {
    while (removeLast()) {
    }
}

bool PointChargeField::removeLast() {
    if (stampedArrows.empty()) return false;
    for (Item* i : {stampedArrows.back().shaft, stampedArrows.back().head}) i->leave();
    stampedArrows.pop_back();
    return true;
}

}  // namespace

const stage::Registration here = stage::simulation<PointChargeField>("elpole_el_pole");

}  // namespace elpole_el_pole
