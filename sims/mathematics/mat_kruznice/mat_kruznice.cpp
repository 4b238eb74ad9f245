// The trigonometric functions on the unit circle, and the graph of each.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/sizes.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mat_kruznice {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{1040, 650};
constexpr Point middle{250, 365};
constexpr double R = 180;        // px: the circle's radius, and one unit of the graph
constexpr double osaY = 600;     // px: x of the graph's vertical axis
constexpr double perioda = 400;  // px of a full turn
constexpr double cardX = 312;    // readouts: over the graph, clear of the handle's ways
enum Function { sine, cosine, tangent, cotangent };

struct Traits {
    const char *itemName, *formula, *label;  // in the items' names, as it is seen, in full
    stage::Colour colour;
    std::array<bool, 4> isPositive;     // by quadrant
    double positiveTurn, negativeTurn;  // degrees: of its ruler, by the sign
};
constexpr std::array<Traits, 4> functions{
    {{"sin", "sin", "sinus", 0x0000FF, {true, true, false, false}, 270, 90},
     {"cos", "cos", "cosinus", 0xFF0000, {true, false, false, true}, 0, 180},
     {"tg", "tan", "tangens", 0xFF00FF, {true, false, true, false}, 270, 90},
     {"cotg", "cot", "cotangens", 0x00CC00, {true, false, true, false}, 0, 180}}};

class UnitCircle : public stage::Module {
public:
    UnitCircle();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void drawAxes();
    void labelAxis();
    Item* addSign(int quadrant, bool isPositive);  // 0 to 3, counterclockwise
    Item* addRuler(Function);
    void addAids();
    void addReadouts();
    void setUp();
    // rad, clockwise: where the handle lies.
    double direction() const { return std::atan2(voditko.y - middle.y, voditko.x - middle.x); }
    void otaceni(double theta);  // shows the radius turned to this angle
    void drawAngle(double degrees);
    void drawLength(double value);
    void showValue(Function, double value, bool isPole);
    void klik_rb(int);  // another function is chosen
    void gon_funkce();  // draws its graph

    int funkce = sine;  // the chosen one

    // mrizkaX, mrizkaY: the grid; jednotka: the unit circle; numbers: the angles below the graph.
    Item &mrizkaX = add("mrizkaX"), &mrizkaY = add("mrizkaY"), &axes = add("axes"),
         &jednotka = add("jednotka"), &numbers = add("numbers");
    std::array<Item*, 4> plus, minus, rulers;  // the quadrants' signs, the functions' rulers
    // vodorovnaX: the line from the circle to the graph; grafFunkce: the graph; vodorovna: the line
    // of the sine; svisla: that of the cosine.
    Item &vodorovnaX = add("vodorovnaX"), &grafFunkce = add("grafFunkce"),
         &vodorovna = add("vodorovna"), &svisla = add("svisla");
    Item &bar = add("bar"), &arc = add("arc");  // the value in the graph, the angle
    // provaz: the radius; provaz2: the line of tangent and cotangent; stopa: the dot on the graph;
    // voditko: the handle.
    Item &provaz = add("provaz"), &provaz2 = add("provaz2"), &stopa = add("stopa"),
         &voditko = add("voditko");
    Item& card = add("card");
    stage::Text *text_uhel_stupne, *text_uhel_rad;  // the angle in degrees, in rad
    std::array<stage::Text*, 4> text, text_minus;   // the functions' values, their signs
    std::array<Item*, 4> infinity{};
    stage::RadioGroup group;
    std::array<stage::RadioButton*, 4> rb;
    stage::Button& b_mrizka = add<stage::Button>("b_mrizka", "", 130, 44);
    kit::LanguageRoute language{*this, {"grid"}, "s0"};
};

UnitCircle::UnitCircle() : Module(sceneSize, 2) {
    kit::paper(*this);
    drawAxes();
    addAids();
    addReadouts();
    voditko.handCursor = true;
    // All around the circle, but over neither readouts nor buttons.
    voditko.onPress = [this](auto&) {
        voditko.startDrag(stage::Rect{24, 140, sceneSize.width - 48, 425});
    };
    voditko.onMove = [this](auto&) { otaceni(direction()); };
    voditko.onRelease = [this](auto&) { voditko.stopDrag(); };
    label(2, "s0");
    ruleOnce(2, [this] { setUp(); });
}

void UnitCircle::drawAxes() {
    constexpr double end = sceneSize.width + kit::beyond;  // with the graph, on long screens too
    Drawing& art = axes.art;
    kit::arrow(art, {middle.x - R - 44, middle.y}, {middle.x + R + 62, middle.y}, palette::softInk,
               1.5);
    kit::arrow(art, {middle.x, middle.y + R + 44}, {middle.x, middle.y - R - 50}, palette::softInk,
               1.5);
    art.line(1.5, palette::softInk)
        .moveTo(osaY - perioda / 4, middle.y)
        .lineTo(end, middle.y)
        .noLine();
    kit::arrow(art, {osaY, middle.y + R + 44}, {osaY, middle.y - R - 50}, palette::softInk, 1.5);
    for (int i = 1; i <= 4; ++i) {  // every quarter of a turn
        const double x = osaY + i * perioda / 4;
        art.line(1.5, palette::softInk).moveTo(x, middle.y - 5).lineTo(x, middle.y + 5).noLine();
    }
    for (double y : {middle.y - R, middle.y + R})
        art.line(1.5, palette::softInk).moveTo(osaY - 5, y).lineTo(osaY + 5, y).noLine();
    jednotka.moveTo(middle);
    jednotka.art.line(2, palette::ink).fill(palette::card, 0.4).circle(0, 0, R).endFill().noLine();
    mrizkaX.art.line(1, palette::rule);
    mrizkaY.art.line(1, palette::rule);
    const auto drawUpright = [this](double x) {
        mrizkaY.art.moveTo(x, middle.y - 1.2 * R).lineTo(x, middle.y + 1.2 * R);
    };
    for (int i = -12; i <= 12; ++i) {
        const double y = middle.y + i * R / 10;
        mrizkaX.art.moveTo(20, y).lineTo(end, y);
        drawUpright(middle.x + i * R / 10);
    }
    for (double x = osaY - perioda / 4; x <= osaY + 2 * perioda; x += perioda / 20) drawUpright(x);
    mrizkaX.visible = mrizkaY.visible = false;
}

// The graph's numbers, clear of its curve: the angles below the axis, each on the side where the
// curve doesn't go down past it, 1 and -1 level with their marks.
void UnitCircle::labelAxis() {
    const char* angles[] = {"{pi}/{2}", "pi", "{3 pi}/{2}", "2 pi"};
    numbers.pen.clear();
    for (int i = 1; i <= 4; ++i) {
        const bool falls = (funkce == sine && i == 2) || (funkce == cosine && i == 1) ||
                           (funkce == cotangent && i % 2 == 1);
        const Drawing angle = stage::formula(angles[i - 1], 20, palette::softInk);
        const stage::Rect r = angle.bounds();
        const double x = osaY + i * perioda / 4;
        numbers.pen.add(angle,
                        stage::at(falls ? x - 8 - r.right() : x + 8 - r.x, middle.y + 8 - r.y));
    }
    for (int unit : {1, -1}) {
        const Drawing number = stage::formula(std::to_string(unit), 16, palette::softInk);
        const double gap = funkce == cosine && unit > 0 ? 28 : 8;
        numbers.pen.add(number,
                        stage::at(osaY - gap - number.bounds().right(), middle.y - unit * R - 10));
    }
}

// The quadrant has its sign's colour. The sign itself stands in the corner, where neither the lines
// of sine and cosine come nor the handle on its way round.
Item* UnitCircle::addSign(int quadrant, bool isPositive) {
    const double right = quadrant == 0 || quadrant == 3 ? 1 : -1, down = quadrant < 2 ? -1 : 1;
    const stage::Colour colour = isPositive ? palette::go : palette::halt;
    Item& item = add((isPositive ? "plus" : "minus") + std::to_string(quadrant + 1));
    item.moveTo(middle);
    item.art.fill(colour, 0.1).sector({}, R, -90 * (quadrant + 1), -90 * quadrant).endFill();
    const Point place{right * 226, down < 0 ? -226.0 : 212.0};
    item.art.fill(palette::paper).circle(place, 15).endFill();  // over the grid
    item.art.line(4, colour).moveTo(place.x - 11, place.y).lineTo(place.x + 11, place.y);
    if (isPositive) item.art.moveTo(place.x, place.y - 11).lineTo(place.x, place.y + 11);
    item.art.noLine();
    return &item;
}

// A ruler of one unit, pointing to the right; the tangent's and the cotangent's lie on the circle's
// tangents.
Item* UnitCircle::addRuler(Function f) {
    const stage::Colour colour = functions[f].colour;
    Item& item = add(std::string("pravitko_") + functions[f].itemName);
    item.moveTo(f == tangent     ? Point{middle.x + R, middle.y}
                : f == cotangent ? Point{middle.x, middle.y - R}
                                 : middle);
    item.art.fill(colour, 0.12).rect(0, -5, R * 1.15, 10).endFill();
    kit::arrow(item.art, {0, 0}, {R * 1.15, 0}, colour, 2);
    for (int d = 1; d <= 10; ++d)
        item.art.line(1, colour)
            .moveTo(d * R / 10, d % 5 ? -4 : -7)
            .lineTo(d * R / 10, d % 5 ? 4 : 7)
            .noLine();
    return &item;
}

void UnitCircle::addAids() {
    for (int i = 0; i < 4; ++i) {
        plus[i] = addSign(i, true);
        minus[i] = addSign(i, false);
        rulers[i] = addRuler(Function(i));
    }
    vodorovnaX.x = middle.x + R;
    vodorovnaX.art.line(1, 0x8A97A5);
    for (double x = 0; x < sceneSize.width; x += 12) vodorovnaX.art.moveTo(x, 0).lineTo(x + 6, 0);
    vodorovna.art.line(2, functions[sine].colour).moveTo(0, 0).lineTo(-2 * R, 0).noLine();
    svisla.art.line(2, functions[cosine].colour).moveTo(0, 0).lineTo(0, 2 * R).noLine();
    arc.moveTo(middle);
    provaz.moveTo(middle);
    provaz2.moveTo(middle);
    provaz.art.line(3, palette::ink).moveTo(0, 0).lineTo(R, 0).noLine();
    constexpr double end = 1.61 * R;  // px: as far as the rulers' ends
    provaz2.art.line(2, palette::ink).moveTo(-end, 0).lineTo(end, 0).noLine();
    vodorovna.x = middle.x + R;
    svisla.y = middle.y - R;
    grafFunkce.moveTo(osaY, middle.y);
    grafFunkce.clip = stage::Rect{-perioda / 4, -1.25 * R, 2.25 * perioda, 2.5 * R};
    kit::ball(stopa.art, 0, 0, 9, palette::step);
    for (Item* item : {&vodorovnaX, &grafFunkce, &numbers, &bar, &arc, &vodorovna, &svisla, &provaz,
                       &provaz2, &stopa})
        raise(*item);

    // The line of tangent and cotangent ends with the circle's field.
    Item& field = add("field");
    field.art.fill(0xFFFFFF).rect(16, 118, osaY - perioda / 4 - 16, 474).endFill();
    provaz2.setMask(&field);

    kit::handle(voditko.art, kit::Ways::round, {.size = kit::Sizes{sceneSize}.thumb, .finger = 54});
}

void UnitCircle::addReadouts() {
    raise(card);
    card.x = cardX;
    kit::card(card.art, {0, 10, 680, 102});
    const auto addText = [this](const std::string& name, double x, double y, stage::Colour colour,
                                stage::TextFormat::Align align) {
        auto& t = add<stage::Text>(
            name, "",
            stage::TextFormat{.size = 28, .colour = colour, .bold = true, .align = align});
        t.moveTo(cardX + x, y);
        return &t;
    };
    text_uhel_stupne = addText("text_uhel_stupne", 160, 19, palette::ink, stage::TextFormat::right);
    text_uhel_rad = addText("text_uhel_rad", 116, 62, palette::ink, stage::TextFormat::right);
    card.art.add(stage::formula("alpha =", 28, palette::ink), stage::at(16, 19))
        .add(stage::formula("[rad]", 24, palette::softInk), stage::at(122, 65));
    for (int i = 0; i < 4; ++i) {
        const Traits& f = functions[i];
        const double x = 216 + 236 * (i / 2), y = 19 + 43 * (i % 2);
        card.art.add(stage::formula(std::string("[") + f.formula + "] alpha =", 27, f.colour),
                     stage::at(x, y + 1));
        text_minus[i] = addText(std::string("text_") + f.itemName + "_minus", x + 118, y, f.colour,
                                stage::TextFormat::right);
        text[i] = addText(std::string("text_") + f.itemName, x + 120, y, f.colour,
                          stage::TextFormat::left);
        if (i >= tangent) {
            infinity[i] = &add(std::string(f.itemName) + "_nekonecno");
            infinity[i]->moveTo(cardX + x + 122, y);
            infinity[i]->art.add(stage::formula("inf", 32, f.colour));
        }
        rb[i] = &add<stage::RadioButton>(std::string("rb_") + f.itemName, group, f.label, 30.0);
        rb[i]->setSign(f.formula);  // it needs no translation
        rb[i]->setFormat({.size = 20, .colour = f.colour, .bold = true});
        rb[i]->moveTo(36 + 172 * i, 602);
    }
    rb[0]->setOn(true);
    group.onChosen = [this](stage::RadioButton&) { klik_rb(group.index()); };
    raise(voditko);  // over the rulers
}

void UnitCircle::setUp() {
    b_mrizka.moveTo(890, 594);
    b_mrizka.setLabel(language["grid"]);
    b_mrizka.setFormat({.size = 20, .bold = true});
    b_mrizka.onTap = [this](auto&) { mrizkaX.visible = mrizkaY.visible = !mrizkaX.visible; };
    voditko.moveTo(453, 183);
    klik_rb(sine);
}

void UnitCircle::klik_rb(int chosen) {
    funkce = chosen;
    for (int i = 0; i < 4; ++i) {
        const bool isPositive = functions[funkce].isPositive[i];
        rulers[i]->visible = i == funkce;
        plus[i]->visible = isPositive;
        minus[i]->visible = !isPositive;
    }
    vodorovna.visible = funkce == sine;
    svisla.visible = funkce == cosine;
    provaz.visible = funkce == sine || funkce == cosine;
    provaz2.visible = !provaz.visible;
    gon_funkce();
    labelAxis();
    otaceni(direction());
}

void UnitCircle::showValue(Function f, double value, bool isPole) {
    text[f]->setText(isPole ? "" : kit::desetinyG(std::abs(value)));
    text_minus[f]->setText(value < 0 ? "-" : "");
    if (infinity[f]) infinity[f]->visible = isPole;
}

void UnitCircle::otaceni(double theta) {
    const double d = std::floor(10 * std::fmod(360 - stage::degrees(theta), 360) + 0.5) / 10,
                 a = stage::radians(d);
    const double r = rounded(a, 2), tan = std::tan(a);
    stopa.x = osaY + d * perioda / 360;
    text_uhel_rad->setText(kit::desetinyG(r));
    text_uhel_stupne->setText(stage::text(d) + (d == std::floor(d) ? ".0°" : "°"));
    showValue(sine, rounded(std::sin(a), 2), false);
    showValue(cosine, rounded(std::cos(a), 2), false);
    // The poles, in hundredths of a radian as the angle is shown.
    showValue(tangent, rounded(tan, 2), r == 1.57 || r == 4.71);
    showValue(cotangent, rounded(1 / tan, 2), r == 0 || r == 3.14 || r == 3.15 || r == 6.28);

    const double values[] = {std::sin(a), std::cos(a), tan, 1 / tan};
    // The angle tells the signs: where a value is 0 or infinite, its computed sign is chance.
    const bool isPositive[] = {d <= 180, d <= 90 || d >= 270, d <= 90 || (d >= 180 && d <= 270),
                               d <= 90 || (d > 180 && d <= 270)};
    stopa.y = vodorovnaX.y = middle.y - R * values[funkce];
    stopa.visible = vodorovnaX.visible = std::abs(values[funkce]) <= 1.25;  // within the graph
    drawLength(values[funkce]);
    drawAngle(d);
    vodorovna.y = middle.y - R * std::sin(a);
    svisla.x = middle.x + R * std::cos(a);
    provaz.rotation = provaz2.rotation = -d;
    provaz.pen.clear();  // the radius goes on to the handle, which may be anywhere
    provaz.pen.line(2, palette::accent, 0.4).moveTo(R, 0);
    provaz.pen.lineTo(distance(voditko.place(), middle), 0).noLine();
    const Traits& f = functions[funkce];
    rulers[funkce]->rotation = isPositive[funkce] ? f.positiveTurn : f.negativeTurn;
}

// An arc from the horizontal to the radius. Its letter stands beyond it where no ruler lies, and in
// a narrow angle as far out as it finds room.
void UnitCircle::drawAngle(double degrees) {
    constexpr double r = 46, letterRadius = 11, farthest = 130;  // px
    Drawing& pen = arc.pen;
    pen.clear();
    pen.fill(palette::accent, 0.15).sector({}, r, -degrees, 0).endFill();
    pen.line(2, palette::accent).arc(0, 0, r, -degrees, 0).noLine();

    double bisector = stage::radians(std::min(degrees, 90.0) / 2);
    // The line of tangent and cotangent comes out on the other side as well.
    const double opposite = degrees - 180;
    if (funkce >= tangent && opposite > 0)
        bisector = stage::radians(opposite < 90 ? opposite + 180 : opposite) / 2;
    const double distanceOut = std::max(r + letterRadius, letterRadius / std::sin(bisector));
    if (!(distanceOut < farthest)) return;
    pen.addCentred(stage::formula("alpha", 22, palette::accent),
                   stage::polar(distanceOut, -bisector));
}

// The value as a length: on the ruler, and the same from the graph's axis to its dot. One that goes
// on beyond the picture ends in an arrowhead.
void UnitCircle::drawLength(double value) {
    constexpr double width = 5, longest = 1.25 * R, tip = 18;  // px
    const bool goesOn = std::abs(value) * R > longest;
    const double length = goesOn ? longest - tip : std::abs(value) * R;
    const stage::Colour colour = functions[funkce].colour;
    Drawing& onRuler = rulers[funkce]->pen;
    onRuler.clear();
    onRuler.fill(colour).rect(0, -width / 2, length, width).endFill();
    bar.pen.clear();
    bar.pen.fill(colour);
    bar.pen.rect(stopa.x - width / 2, middle.y - (value > 0 ? length : 0), width, length);
    bar.pen.endFill();
    if (!goesOn) return;
    const double up = value > 0 ? -1 : 1, end = middle.y + up * longest,
                 foot = middle.y + up * length;
    onRuler.fill(colour).polygon({{longest, 0}, {length, -tip / 2}, {length, tip / 2}}).endFill();
    bar.pen.fill(colour).polygon(
        {{stopa.x, end}, {stopa.x - tip / 2, foot}, {stopa.x + tip / 2, foot}});
    bar.pen.endFill();
}

void UnitCircle::gon_funkce() {
    constexpr double step = 0.5, quarter = perioda / 4, end = 2 * perioda;  // px
    Drawing& pen = grafFunkce.pen;
    pen.clear();
    const auto drawBranch = [&](double from, double to, auto f) {  // one piece between two poles
        // The thin line is the curve; with a soft edge it is seen from the end of a classroom.
        for (const auto& [width, opacity] : {std::pair{4.0, 0.3}, std::pair{1.0, 1.0}}) {
            pen.line(width, functions[funkce].colour, opacity);
            for (double x = from; x < to; x += step) {
                const double y = -R * f(2 * stage::pi * x / perioda);
                x == from ? pen.moveTo(x, y) : pen.lineTo(x, y);
            }
            pen.noLine();
        }
    };
    if (funkce == sine) drawBranch(-quarter, end + step, [](double x) { return std::sin(x); });
    if (funkce == cosine) drawBranch(-quarter, end + step, [](double x) { return std::cos(x); });
    if (funkce == tangent) {
        for (double pole = -quarter; pole < end; pole += 2 * quarter)
            drawBranch(pole + step, pole + 2 * quarter, [](double x) { return std::tan(x); });
    }
    if (funkce == cotangent) {
        for (double pole = -2 * quarter; pole < end; pole += 2 * quarter)
            drawBranch(pole + step, pole + 2 * quarter, [](double x) { return 1 / std::tan(x); });
    }
}

}  // namespace

const stage::Registration here = stage::simulation<UnitCircle>("mat_kruznice");

}  // namespace mat_kruznice
