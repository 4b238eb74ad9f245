#include "sims/mechanics/mech_kruznice/picture.h"

#include <algorithm>
#include <array>

#include "common/arrow.h"
#include "common/soft_ground.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_kruznice {

using stage::Colour;
using stage::Item;
using stage::pi;
using stage::Point;
using stage::Text;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr Point middle{210, origin.y};  // of the circle
constexpr double axisEndX = 958;        // px: the scene's right edge less 2
constexpr double arrowX = 948;          // px: of the time axis's arrowhead and its name
constexpr double letterSize = 19;       // px: of the axes' names
constexpr double lineWidth = 3;         // px: of the path and the vector
constexpr double curveWidth = 2.25;     // px: wider ones would flicker as they run by
constexpr double pointRadius = 9;       // px: of the moving point
constexpr double axisReach = 1.1 * R;   // px that an axis reaches from its origin
constexpr double presahKoty = 2;        // px that a vector's line stops short of its head
constexpr double topLabelY = 32;        // px: labels of the value axis stay below its arrowhead
constexpr int pocetMeritkoX = 30, pocetMeritkoY = 12;  // labels of the axes

constexpr double maxV = 63, maxA = 395;         // m/s, m/s^2 that reach R px at magnification 1
constexpr double speedPx = 160.0 / 65;          // px of a vector for 1 m/s
constexpr double accelerationPx = 160.0 / 395;  // px of a vector for 1 m/s^2

// By magnification level: the step of the value labels, and the parts that small ticks cut it into.
struct Ticks {
    double step;
    int parts;
};
constexpr int maxLevel = 6;
constexpr std::array<Ticks, maxLevel> speedTicks{{{10, 2}, {5, 5}, {5, 5}, {5, 5}, {2, 2}, {2, 2}}};
constexpr std::array<Ticks, maxLevel> accelerationTicks{
    {{100, 4}, {25, 5}, {10, 2}, {5, 5}, {5, 5}, {5, 5}}};

constexpr Colour vectorColour = 0xFF00FF, xColour = 0x0000FF, yColour = 0xFF0000;

void drawDisc(Item& item, Colour filling, double radius) {
    item.art.line(1.5, 0xFFFFFF).fill(filling).circle(0, 0, radius).endFill();
}

// The curves cross their axis at whole seconds, steeply: the number stands to the right of its
// mark.
constexpr double markGap = 8;  // px
double besideMark(const Text& number) { return markGap + number.textSize().width / 2; }

}  // namespace

Picture::Picture(Item& scene, const Model& model)
    : scene(scene),
      model(model),
      MCsinus1(scene.add("MCsinus1")),
      MCsinus2(scene.add("MCsinus2")),
      fade(scene.add("fade")),
      timeLabels(addTimeLabels()),
      MCskryt(scene.add("MCskryt")),
      MCkruznice(scene.add("MCkruznice")),
      MCgrafKruznice(scene.add("MCgrafKruznice")),
      MCgrafSinus(scene.add("MCgrafSinus")),
      MCgrafDilky(scene.add("MCgrafDilky")),
      MCvelikost(scene.add("MCvelikost")),
      MCcara(scene.add("MCcara")),
      MCcaraX(scene.add("MCcaraX")),
      MCcaraY(scene.add("MCcaraY")),
      MCkotaXkruznice(addArrowHead("MCkotaXkruznice", 0)),
      MCkotaYkruznice(addArrowHead("MCkotaYkruznice", 0, -90)),
      MCkotaXsinus(addArrowHead("MCkotaXsinus", 0)),
      MCkotaYsinus(addArrowHead("MCkotaYsinus", 0, -90)),
      MCsekunda(scene.add("MCsekunda")),
      MCjednotka(scene.add<stage::Film>(
          "MCjednotka", 3,
          [](stage::Drawing& art, int frame) {
              const char* names[] = {"x, y [(m)]", "v_x, v_y [(m.s^-1)]", "a_x, a_y [(m.s^-2)]"};
              art.add(stage::formula(names[frame - 1], letterSize, palette::ink),
                      stage::at(12, -16));
          },
          false)),
      MCcas00(addLabel("MCcas00", "cas", TextFormat::centre)),
      MCbod(scene.add("MCbod")),
      MCgrafVektory(scene.add("MCgrafVektory")),
      MCkotaB(addArrowHead("MCkotaB", xColour)),
      MCkotaR(addArrowHead("MCkotaR", yColour, -90)),
      MCkota(addArrowHead("MCkota", vectorColour)),
      MCbod1(scene.add("MCbod1")),
      MCbod2(scene.add("MCbod2")),
      MCkotaVelikost(addArrowHead("MCkotaVelikost", vectorColour)),
      MCrychlost(scene.add("MCrychlost")),
      MCzrychleni(scene.add("MCzrychleni")) {
    for (int k = 0; k < pocetMeritkoY; ++k) {
        const std::string name = "MCy" + std::to_string(k);
        valueLabels.push_back(addLabel(name, "hodnota", TextFormat::right));
        negativeLabels.push_back(addLabel(name + "m", "hodnota", TextFormat::right));
    }
    // Paper under the 0: the time axis begins farther left and would strike it through.
    valueLabels[0].item->art.fill(palette::paper).rect(-31, -9, 22, 18).endFill();
    MCskryt.art.fill(palette::paper).rect(-origin.x, 0, origin.x, 422).endFill();
    MCskryt.moveTo(origin.x, 0);
    // The curves go on: they fade towards the end of their axis.
    constexpr stage::Rect end{axisEndX - 90, 30, 94, 380};
    fade.art.fill(
        stage::Gradient{.stops = {{0, palette::paper, 0}, {1, palette::paper, 1}}, .box = end});
    fade.art.rect(end.x, end.y, end.width, end.height).endFill();
    stage::Drawing head;  // the time axis's arrowhead lies where the axis ends
    kit::arrowHead(head, 0);
    MCkotaXsinus.art.clear();
    MCkotaXsinus.art.add(head, stage::at(axisEndX - arrowX, 0));
    MCsekunda.art.add(stage::formula("t [(s)]", letterSize, palette::ink), stage::at(-34, 26));
    kit::softGround(MCsekunda, palette::paper);
    drawDisc(MCbod, palette::ink, pointRadius);  // its vector stands out from it
    drawDisc(MCbod1, xColour, 8);
    drawDisc(MCbod2, yColour, 8);
    MCcara.art.line(1, palette::softInk).moveTo(0, -R).lineTo(0, R);
    for (Item* line : {&MCcaraX, &MCcaraY}) {
        line->art.line(1, palette::softInk).moveTo(0, 0).lineTo(perioda, 0);
    }
    const struct {
        Item& item;
        const char* text;
    } captions[] = {{MCrychlost, "10 [m.s^-1]"}, {MCzrychleni, "10 [m.s^-2]"}};
    for (const auto& [item, text] : captions) {
        const stage::Drawing caption = stage::formula(text, 16, vectorColour);
        item.art.add(caption, stage::at(-caption.bounds().width / 2, -18));
        kit::softGround(item, palette::card);  // at the circle's foot vectors run through it
    }
    for (Item* layer : {&MCkruznice, &MCgrafKruznice, &MCgrafVektory}) layer->moveTo(middle);
    for (Item* layer : {&MCgrafSinus, &MCgrafDilky, &MCsinus1, &MCsinus2}) layer->moveTo(origin);
}

std::vector<Picture::Label> Picture::addTimeLabels() {
    std::vector<Label> labels;
    for (int k = 0; k < pocetMeritkoX; ++k)
        labels.push_back(addLabel("MCcas" + std::to_string(k), "cas", TextFormat::centre));
    return labels;
}

Item& Picture::addArrowHead(const std::string& name, Colour colour, double degrees) {
    Item& item = scene.add(name);
    kit::arrowHead(item.art, colour, degrees);
    return item;
}

Picture::Label Picture::addLabel(const std::string& name, const std::string& child,
                                 TextFormat::Align align) {
    Item& item = scene.add(name);
    Text& text = item.add<Text>(child, "0",
                                TextFormat{.size = 16.5, .colour = palette::ink, .align = align});
    text.moveTo(align == TextFormat::right ? Point{-7, -9.5} : Point{0, 6});
    const Point half = align == TextFormat::right ? Point{4, 0} : Point{0, 4};  // of its mark
    item.art.line(1).moveTo(half * -1).lineTo(half).noLine();
    if (align == TextFormat::centre) kit::softGround(text, palette::paper);  // for the curves
    return {&item, &text};
}

double Picture::meritkoUsek() const { return perioda / model.T; }

double Picture::r_sinus() const {
    switch (quantity) {
        case Quantity::velocity:
            return model.rychlost() * R / maxV;
        case Quantity::acceleration:
            return model.zrychleni() * R / maxA;
        default:
            return model.r_kruznice;
    }
}

double Picture::lupa(int level) const {
    switch (quantity) {
        case Quantity::velocity:
            return level;
        case Quantity::acceleration:
            return level * level;
        default:
            return 1;
    }
}

// The curves are cosine and sine; velocity runs a quarter, acceleration half a period ahead.
double Picture::posunSinus() const { return int(quantity) * perioda / 4; }

void Picture::nakresliSouradnice() {
    MCgrafKruznice.pen.clear();
    MCgrafKruznice.pen.line(1.5)
        .moveTo(-axisReach, 0)
        .lineTo(axisReach, 0)
        .moveTo(0, axisReach)
        .lineTo(0, -axisReach);
    MCkotaXkruznice.moveTo(middle + Point{axisReach, 0});
    MCkotaYkruznice.moveTo(middle - Point{0, axisReach});
}

void Picture::nastaveniNakresli() {
    MCkruznice.pen.clear();
    MCkruznice.pen.line(1.5, 0x999999, 0.7).circle(0, 0, R);
    MCkruznice.pen.line(lineWidth, vectorColour, 0.7).circle(0, 0, model.r_kruznice);

    MCgrafSinus.pen.clear();
    MCgrafSinus.pen.line(1)
        .moveTo(-30, 0)
        .lineTo(axisEndX - origin.x, 0)
        .moveTo(0, axisReach)
        .lineTo(0, -axisReach);
    MCkotaXsinus.moveTo(arrowX, origin.y);
    MCsekunda.moveTo(arrowX, origin.y);
    MCkotaYsinus.moveTo(origin.x, 22);
    MCjednotka.moveTo(origin.x, 22);

    MCsinus1.pen.clear();
    MCsinus2.pen.clear();
    MCsinus1.pen.line(curveWidth, xColour, 0.7);
    MCsinus2.pen.line(curveWidth, yColour, 0.7);
    const double height = lupa() * r_sinus();
    for (int x = 0; x < 4 * perioda; ++x) {
        const double angle = 2 * pi * x / perioda;
        const Point cosine{double(x), -height * std::cos(angle)},
            sine{double(x), -height * std::sin(angle)};
        if (x == 0) {
            MCsinus1.pen.moveTo(cosine);
            MCsinus2.pen.moveTo(sine);
        }
        MCsinus1.pen.lineTo(cosine);
        MCsinus2.pen.lineTo(sine);
    }
}

void Picture::draw() {
    const Point point = stage::polar(model.r_kruznice, -model.cas);
    MCbod.moveTo(middle + point);
    drawVector(point);

    // In the first period the points run along the curves, then the curves run through the points.
    const bool scrolls = model.cas1 >= perioda;
    const double pointX = origin.x + std::min(model.cas1, perioda);
    const double scrolled = std::max(model.cas1 - perioda, 0.0);  // px, of the curves
    MCsinus1.x = MCsinus2.x = origin.x - posunSinus() - std::fmod(scrolled, perioda);
    for (Item* curve : {&MCsinus1, &MCsinus2})  // they end with their axis
        curve->clip = stage::Rect{-lineWidth, -2 * R, axisEndX - curve->x + lineWidth, 4 * R};

    const double angle = model.cas + int(quantity) * pi / 2, height = lupa() * r_sinus();
    MCbod1.moveTo(pointX, origin.y - height * std::cos(angle));
    MCbod2.moveTo(pointX, origin.y - height * std::sin(angle));
    MCcara.moveTo(pointX, origin.y);
    MCcaraX.moveTo(origin.x, MCbod1.y);
    MCcaraY.moveTo(origin.x, MCbod2.y);
    MCcaraX.scaleX = MCcaraY.scaleX = (pointX - origin.x) / perioda;  // as far as the points

    const int meritkoCislo = int(scrolled / meritkoUsek());  // seconds that have left the graph
    // Letters grow as a second takes more room.
    const TextFormat tfX{
        .size = stage::rounded(22 - model.T), .colour = palette::ink, .align = TextFormat::centre};
    for (int k = 0; k < pocetMeritkoX; ++k) {
        const int second = k + meritkoCislo;
        timeLabels[k].item->moveTo(origin.x + second * meritkoUsek() - scrolled, origin.y);
        timeLabels[k].text->setFormat(tfX);
        timeLabels[k].text->setText(std::to_string(second));
        timeLabels[k].text->x = besideMark(*timeLabels[k].text);
        // A number that would be cut at either end of the graph is not shown.
        const double x = timeLabels[k].item->x;
        timeLabels[k].item->visible =
            x + markGap >= origin.x && x + 2 * timeLabels[k].text->x < axisEndX;
    }
    MCcas00.item->moveTo(origin);
    MCcas00.text->setFormat(tfX);
    MCcas00.text->x = besideMark(*MCcas00.text);
    MCcas00.item->visible = !scrolls;
    if (!scrolls) timeLabels[0].item->visible = false;
}

void Picture::drawVector(Point point) {
    Point vectorStart, vector = point;  // px from the circle's middle
    if (quantity == Quantity::velocity) {
        const double V = lupa() * speedPx * model.rychlost();
        vectorStart = point;
        vector = {-V * std::sin(model.cas), -V * std::cos(model.cas)};
    } else if (quantity == Quantity::acceleration) {
        const double A = lupa() * accelerationPx * model.zrychleni();
        vectorStart = point;
        vector = {-A * std::cos(model.cas), A * std::sin(model.cas)};
    }
    const double shortfall = quantity == Quantity::position ? 0 : presahKoty;
    // The point never covers its vector.
    MCbod.setScale(std::clamp(std::hypot(vector.x, vector.y) / (2 * pointRadius), 0.45, 1.0));
    const Point alongX{vector.x, 0}, alongY{0, vector.y};

    stage::Drawing& pen = MCgrafVektory.pen;
    pen.clear();
    const auto drawSegment = [&](Point a, Point b) { pen.moveTo(a).lineTo(b); };
    pen.line(1, 0xCCCCCC);
    drawSegment(vectorStart + alongX, vectorStart + vector);
    drawSegment(vectorStart + vector, vectorStart + alongY);

    const struct {
        Point component;
        Colour colour;
        Item& head;
        double angle;
    } lines[] = {{alongX, xColour, MCkotaB, vector.x > 0 ? 0.0 : 180.0},
                 {alongY, yColour, MCkotaR, vector.y < 0 ? 0.0 : 180.0},
                 {vector, vectorColour, MCkota, stage::degrees(std::atan2(vector.y, vector.x))}};
    for (const auto& [component, colour, head, angle] : lines) {
        const double length = std::hypot(component.x, component.y);
        pen.line(lineWidth, colour);
        if (length > shortfall)
            drawSegment(vectorStart, vectorStart + component * ((length - shortfall) / length));
        head.moveTo(middle + vectorStart + component);
        head.rotation = angle;
        // A component grows from 0, and its head with it.
        if (&head != &MCkota) head.setScale(std::min(length / kit::headLength, 1.0));
    }
}

void Picture::nastavOsuY() {
    MCjednotka.goTo(int(quantity) + 1);
    // Small ticks between the labels, on both sides of the time axis.
    MCgrafDilky.pen.clear();
    MCgrafDilky.pen.line(1);
    const auto drawTick = [&](double y) {
        if (y < axisReach) {
            for (const double height : {-y, y})
                MCgrafDilky.pen.moveTo(-1, height).lineTo(1, height);
        }
    };
    Ticks ticks{1, 2};
    double spacing = R / 10;  // px between labels
    if (quantity == Quantity::velocity) {
        ticks = speedTicks[lupa1 - 1];
        spacing = ticks.step * R / maxV * lupa();
    }
    if (quantity == Quantity::acceleration) {
        ticks = accelerationTicks[lupa1 - 1];
        spacing = ticks.step * R / maxA * lupa();
    }

    for (int k = 0; k < pocetMeritkoY; ++k) {
        for (int j = 1; j < ticks.parts; ++j) drawTick((k + double(j) / ticks.parts) * spacing);
        const std::string value = stage::text(k * ticks.step);
        valueLabels[k].text->setText(value);
        negativeLabels[k].text->setText("−" + value);
        // The numbers stand close: every second one is paler.
        valueLabels[k].item->alpha = negativeLabels[k].item->alpha =
            quantity == Quantity::position && k % 2 ? 0.45 : 1;
        valueLabels[k].item->moveTo(origin.x, origin.y - k * spacing);
        negativeLabels[k].item->moveTo(origin.x, origin.y + k * spacing);
        valueLabels[k].item->visible = negativeLabels[k].item->visible =
            valueLabels[k].item->y > topLabelY;
    }
    negativeLabels[0].item->visible = false;  // it would strike the 0 through
}

// The drawn length of 10 m/s or 10 m/s^2.
void Picture::nastavVelikostRychlostZrychleni(Point firstChoice) {
    const bool isVelocity = quantity == Quantity::velocity,
               isAcceleration = quantity == Quantity::acceleration;
    MCvelikost.moveTo(firstChoice + Point{4, -20});
    MCvelikost.pen.clear();
    MCrychlost.visible = isVelocity;
    MCzrychleni.visible = isAcceleration;
    MCkotaVelikost.visible = isVelocity || isAcceleration;
    if (!MCkotaVelikost.visible) return;

    const double length = lupa() * 10 * (isVelocity ? speedPx : accelerationPx);
    MCkotaVelikost.setScale(std::min(length / kit::headLength, 1.0));  // a short one is all head
    const double shaft = length - MCkotaVelikost.width();
    if (shaft > 0) MCvelikost.pen.line(2, vectorColour).lineTo(shaft, 0);
    MCkotaVelikost.moveTo(MCvelikost.place() + Point{length, 0});
    Item& caption = isVelocity ? MCrychlost : MCzrychleni;
    caption.moveTo(MCvelikost.place() + Point{std::max(length, caption.width()) / 2, -4});
}

void Picture::ukazatLupu() {
    while (lupa1 > 1 && lupa() * r_sinus() > R) --lupa1;
}

bool Picture::canZoomIn() const {
    return quantity != Quantity::position && lupa1 < maxLevel && lupa(lupa1 + 1) * r_sinus() <= R;
}

}  // namespace mech_kruznice
