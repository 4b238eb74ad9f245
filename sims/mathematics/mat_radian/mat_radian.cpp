// The radian: an arc as long as its radius. A film of the circle, then a pointer to turn.
#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "common/steps.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mat_radian {
namespace {

using stage::Drawing;
using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{960, 600};
constexpr Point middle{300, 300};
constexpr double radius = 270;                   // px
constexpr Point circleStart{radius, 0};          // where the circle begins
constexpr stage::Rect rect{30, 30, 540, 540};    // where the pointer's handle goes
constexpr double sectorRadius = radius * 2 / 5;  // px: a shaded sector
constexpr stage::Colour blue = 0x0000FF, black = 0x000000, purple = 0xFF00FF, red = 0xFF0000,
                        grey = 0x999999, shading = 0x00DDFF;
constexpr int rowCount = 5;
constexpr double rowWidth = 306, rowHeight = 52;        // px: of the cards beside the circle
constexpr double rowPitch = 61;                         // px
constexpr stage::Rect readout{606, 14, rowWidth, 168};  // the angle itself, above the hand
constexpr Point rowsPlace{606, 191};                    // the first row
// px: where letters begin on a card, and "rad" behind a fraction.
constexpr double textX = 22, radX = 132;
constexpr int pause = 25;  // frames

Point onCircle(double a, double r = radius) { return stage::polar(r, -a); }

void addLine(Item& layer, stage::Colour colour, double width, Point from, Point to) {
    layer.pen.line(width, colour).moveTo(from).lineTo(to);
}

// A line in place of what its layer showed.
void drawLine(Item& layer, stage::Colour colour, double width, Point from, Point to) {
    layer.pen.clear();
    addLine(layer, colour, width, from, to);
}

void drawRow(Drawing& art, const char* text) {
    const Drawing formula = stage::formula(text, 24, palette::ink);
    const stage::Rect b = formula.bounds();
    kit::card(art, {0, 0, rowWidth, rowHeight});
    art.add(formula, stage::at(textX, rowHeight / 2 - b.y - b.height / 2));
}

// An angle that goes by tenths of a degree, more of them in every frame.
struct Turning {
    double angle, target;  // degrees
    int acceleration;      // tenths that a frame has more than the one before
    int kolikrat = 1;      // tenths in this frame

    bool advance() {  // true: it is there
        kolikrat += acceleration;
        const double step = target > angle ? 0.1 : -0.1;
        for (int i = 0; i < kolikrat; ++i) {
            angle += step;
            if (step > 0 ? angle >= target : angle <= target) return true;
        }
        return false;
    }
};

class Radian : public stage::Module {
public:
    Radian();

private:
    void drawPaper();
    void vytvorGraf();  // draws the axes
    void addLabels();
    Item& addLabel(const char* name, const char* text, Point offset,
                   stage::Colour colour = palette::ink, double size = 26);
    void addPointer();
    void nastaveni();  // back to the start

    // The film, part by part.
    void drawCircle();
    void layRadiusOnCircle();
    void showRadian();
    void dalsiUhel(double from, double target, double step);  // on to the next quarter
    void finishAngle(double target);
    void showPointer();

    void drawSector(double angle);
    void showArc(double angle);  // the angle as what it is: an arc on the circle
    void presun();               // after the pointer has moved

    bool kreslit = true;    // the film runs
    double ukazatPred = 0;  // px below the middle, where the pointer was last not level with it
    kit::Steps film;

    // MCgraf: the axes; MCkruznice: the circle; MCradian: the shaded sector; MCradius, MCradius2:
    // both radii; MCukaz: the pointer's line and arc.
    Item &MCgraf = add("MCgraf"), &MCkruznice = add("MCkruznice"), &MCradian = add("MCradian"),
         &MCradius = add("MCradius"), &MCradius2 = add("MCradius2"), &MCukaz = add("MCukaz");
    Item& MCbod = add("MCbod");  // the end of the radius
    // Labels: the letters stand beside the lines that run through the label's place.
    Item &MCr = addLabel("MCr", "r", {8, 0}, blue), &MCr1 = addLabel("MCr1", "r", {8, 0}, blue),
         &MCr2 = addLabel("MCr2", "r", {14, 8}, blue),
         &MCrad = addLabel("MCrad", "1 [rad]", {14, 4}, palette::ink, 17);
    Item &MCpi2 = addLabel("MCpi2", "{pi}/{2}", {}), &MCpi = addLabel("MCpi", "pi", {-24, 0}),
         &MC3pi2 = addLabel("MC3pi2", "{3 pi}/{2}", {}),
         &MC2pi = addLabel("MC2pi", "2 pi", {-36, 34});
    std::array<Item*, rowCount> rows;
    // MCuhly: the film's angle; MCuhly2: the pointer's; MCzlomek: that as a fraction of pi.
    Item &MCuhly = add("MCuhly"), &MCuhly2 = add("MCuhly2"), &MCzlomek = MCuhly2.add("MCzlomek");
    Item& MCukazovatko = add("MCukazovatko");  // the pointer's handle
    kit::RunButtons buttons{*this, {rowsPlace.x, 520}, 0, kit::Run::pause};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) film.frame();
                                   }};
};

Radian::Radian() : Module(sceneSize) {
    drawPaper();
    for (Item* layer : {&MCgraf, &MCkruznice, &MCradian, &MCradius, &MCradius2, &MCukaz})
        layer->moveTo(middle);
    vytvorGraf();
    addLabels();
    addPointer();
    kit::ball(MCbod.art, 0, 0, 8, palette::step);
    kit::ringWhile(buttons.tlacitkoG, [this] { return kreslit && !film.over(); });
    kit::paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return film.over(); });
    buttons.tlacitkoG.onTap = [this](auto&) { kreslit = true; };
    buttons.tlacitkoY.onTap = [this](auto&) { kreslit = !kreslit; };
    buttons.tlacitkoR.onTap = [this](auto&) {
        kreslit = false;
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

// Squared, as far as screens go.
void Radian::drawPaper() {
    constexpr double square = radius / 10, end = 60 * square;
    kit::paper(*this, palette::card);
    backdrop.line(1, palette::rule, 0.6);
    for (double d = -end; d <= end; d += square) {
        backdrop.moveTo(middle.x + d, middle.y - end).lineTo(middle.x + d, middle.y + end);
        backdrop.moveTo(middle.x - end, middle.y + d).lineTo(middle.x + end, middle.y + d);
    }
    backdrop.noLine();
}

void Radian::addPointer() {
    MCukazovatko.moveTo(400, 200);
    kit::handle(MCukazovatko.art, kit::Ways::round,
                {.size = kit::Sizes{sceneSize}.thumb, .finger = 56});
    MCukazovatko.handCursor = true;
    kit::dragWithin(MCukazovatko, rect, [this] { presun(); });
}

void Radian::vytvorGraf() {
    MCgraf.art.line(1, grey)
        .moveTo(-286, 0)
        .lineTo(286, 0)
        .moveTo(0, -286)
        .lineTo(0, 278)
        .noLine()
        .fill(grey)
        .polygon({{286, 0}, {275, -4}, {275, 4}})
        .polygon({{0, -286}, {-4, -275}, {4, -275}})
        .endFill();
}

Item& Radian::addLabel(const char* name, const char* text, Point offset, stage::Colour colour,
                       double size) {
    Item& item = add(name);
    item.art.addCentred(stage::formula(text, size, colour), offset);
    kit::softGround(item, palette::card);
    return item;
}

void Radian::addLabels() {
    for (Item* inCircle : {&MCrad, &MCpi2, &MCpi, &MC3pi2, &MC2pi})
        kit::softGround(*inCircle, shading);
    const char* texts[rowCount] = {"1 [rad] ~= 57.30 °", "{pi}/{2} [rad] = 90 °",
                                   "pi [rad] = 180 °", "{3 pi}/{2} [rad] = 270 °",
                                   "2 pi [rad] = 360 °"};
    for (int i = 0; i < rowCount; ++i) {
        Item& row = *(rows[i] = &add("MCrad" + std::to_string(i + 1)));
        row.moveTo(rowsPlace.x, rowsPlace.y + rowPitch * i);
        drawRow(row.art, texts[i]);
    }
    const stage::TextFormat large{.size = 42, .colour = palette::accent, .bold = true},
        small{.size = 30, .colour = palette::ink};
    for (Item* angles : {&MCuhly, &MCuhly2}) {
        angles->moveTo(readout.x, readout.y);
        kit::card(angles->art, {0, 0, readout.width, readout.height});
    }
    const auto text = [](Item& parent, const char* name, const stage::TextFormat& format, double x,
                         double y) { parent.add<stage::Text>(name, "", format).moveTo(x, y); };
    text(MCuhly, "radText1", large, textX, 30);
    text(MCuhly, "radText2", small, textX, 96);
    text(MCuhly2, "radText1", large, radX, 30);
    text(MCuhly2, "radText2", small, textX, 112);
    text(MCuhly2, "radText3", small, 138, 112);
    stage::TextFormat fraction = large;
    fraction.size = 34;
    fraction.align = stage::TextFormat::centre;
    text(MCzlomek, "radText1a", fraction, 70, 10);
    text(MCzlomek, "radText1b", fraction, 70, 55);
    MCzlomek.art.fill(palette::accent).rect(textX, 53, 96, 3).endFill();
}

void Radian::nastaveni() {
    for (Item* layer : {&MCradius, &MCradius2, &MCradian, &MCkruznice, &MCukaz}) layer->pen.clear();
    MCkruznice.pen.line(1, purple);
    MCbod.moveTo(middle);
    for (Item* item : {&MCbod, &MCr, &MCr1, &MCr2, &MCrad, &MCpi, &MC2pi, &MC3pi2, &MCpi2, &MCuhly,
                       &MCuhly2, &MCukazovatko})
        item->visible = false;
    for (Item* row : rows) row->visible = false;

    film = {};
    film.wait(pause / 2);
    film.once([this] { MCbod.visible = true; });
    drawCircle();
    film.wait(pause);
    layRadiusOnCircle();
    film.wait(pause);
    showRadian();
    dalsiUhel(1, pi / 2, 0.01);
    film.wait(pause);
    dalsiUhel(pi / 2, pi, 0.02);
    film.wait(pause);
    dalsiUhel(pi, 3 * pi / 2, 0.04);
    film.wait(pause);
    dalsiUhel(3 * pi / 2, 2 * pi, 0.08);
    film.wait(pause);
    showPointer();
}

// A shaded sector from 0 to an angle.
void Radian::drawSector(double angle) {
    MCradian.pen.clear();
    MCradian.pen.fill(shading).sector({}, sectorRadius, 0, -stage::degrees(angle)).endFill();
}

// --- The film

// The radius grows, is named, and turns round once.
void Radian::drawCircle() {
    film.until([this, r = 0.0]() mutable {  // px
        r = std::min(1.1 * r + 1, radius);
        MCbod.moveTo(middle + Point{r, 0});
        drawLine(MCradius, blue, 2, {}, {r, 0});
        return r == radius;
    });
    film.wait(pause / 2);
    film.once([this] {
        MCr.visible = MCr1.visible = true;
        MCr.moveTo(middle + Point{145, 16});
        MCr1.moveTo(MCr.place());
        MCkruznice.pen.moveTo(radius, 0);
    });
    film.wait(pause / 2);
    film.until([this, turning = Turning{0, 360, 20}]() mutable {
        double drawn = turning.angle;
        const bool isDone = turning.advance();
        while (drawn < turning.angle) {
            drawn = std::min(drawn + 0.5, turning.angle);
            MCkruznice.pen.lineTo(onCircle(stage::radians(drawn)));
        }
        const Point p = onCircle(stage::radians(std::min(turning.angle, 360.0)));
        MCbod.moveTo(middle + p);
        drawLine(MCradius, black, 1, {}, p);
        addLine(MCradius, blue, 2, {}, circleStart);
        if (isDone) {
            MCradius.pen.clear();
            addLine(MCkruznice, blue, 2, {}, circleStart);
        }
        return isDone;
    });
}

// A copy of the radius stands up at the circle's right and bends on to it.
void Radian::layRadiusOnCircle() {
    film.until([this, turning = Turning{360, 270, 5}]() mutable {
        const bool isDone = turning.advance();
        const Point p = circleStart - onCircle(stage::radians(turning.angle));
        drawLine(MCradius, blue, 2, circleStart, isDone ? Point{radius, -radius} : p);
        MCr1.moveTo(middle + (circleStart + p) * 0.5 + Point{10, 0});
        return isDone;
    });
    film.wait(pause);
    film.until([this, r = 3000.0]() mutable {  // px: the radius that it is bent with
        r = std::max(0.95 * r, radius);
        const auto onArc = [&r](double t) { return Point{radius - r, 0} + onCircle(t, r); };
        MCradius.pen.clear();
        MCradius.pen.line(2, blue).moveTo(radius, 0);
        for (double t = 0; t < radius / r; t += 0.001) MCradius.pen.lineTo(onArc(t));
        MCr1.moveTo(middle + onArc(radius / 2 / r) + Point{10, 0});
        return r == radius;
    });
}

// A second radius goes to the arc's end: between the two lies one radian.
void Radian::showRadian() {
    film.until([this, turning = Turning{0, stage::degrees(1), 20}]() mutable {
        const bool isDone = turning.advance();
        const Point p = onCircle(stage::radians(turning.angle));
        MCbod.moveTo(middle + p);
        drawLine(MCradius2, blue, 2, {}, p);
        if (isDone) {
            MCr2.visible = true;
            MCr2.moveTo(middle + onCircle(1.05, 135) + Point{10, -5});
        }
        return isDone;
    });
    film.wait(pause - 1);
    film.once([this] {
        drawSector(1);
        MCrad.visible = rows[0]->visible = true;
        MCrad.moveTo(middle + onCircle(0.5, 54));
    });
    film.wait(pause - 1);
    film.once([this] { addLine(MCradius, blue, 2, {}, onCircle(1)); });
}

// On to the next quarter; angles in rad, `step` a frame.
void Radian::dalsiUhel(double from, double target, double step) {
    film.until([=, this, angle = from]() mutable {
        angle = std::min(angle + step, target);
        const Point p = onCircle(angle);
        MCbod.moveTo(middle + p);
        drawLine(MCradius2, black, 1, {}, p);
        showArc(angle);
        MCuhly.visible = true;
        MCuhly.get<stage::Text>("radText1").setText(kit::fixed(2, angle) + " rad");
        MCuhly.get<stage::Text>("radText2").setText(kit::fixed(2, stage::degrees(angle)) + "˚");
        if (angle == target) finishAngle(target);
        return angle == target;
    });
}

void Radian::finishAngle(double target) {
    drawSector(target);
    MCradius2.pen.clear();
    drawLine(MCradius, blue, 2, {radius, 0}, {});
    MCradius.pen.lineTo(0, -radius);
    MCr1.visible = MCr2.visible = MCrad.visible = false;
    const struct {
        Item& label;
        Point offset;
    } quarters[] = {{MCpi2, {45, -50}}, {MCpi, {0, -50}}, {MC3pi2, {-45, -50}}, {MC2pi, {0, 0}}};
    const int i = int(stage::rounded(target / (pi / 2))) - 1;
    for (int k = 0; k < 4; ++k) quarters[k].label.visible = k == i;
    quarters[i].label.moveTo(middle + quarters[i].offset);
    rows[i + 1]->visible = true;
}

// Now the pointer can be turned.
void Radian::showPointer() {
    film.once([this] {
        MCradian.pen.clear();
        MCradius.pen.clear();
        MC2pi.visible = false;
        MCukazovatko.visible = true;
        presun();
        kreslit = false;
    });
}

// --- The pointer

void Radian::showArc(double angle) {
    const double degrees = stage::degrees(angle);
    MCukaz.pen.clear();
    MCukaz.pen.fill(shading, 0.2).sector({}, radius, -degrees, 0).endFill();
    MCukaz.pen.line(5, blue).arc(0, 0, radius, -degrees, 0).noLine();
}

void Radian::presun() {
    const Point p = MCukazovatko.place() - middle;
    const double direction = std::atan2(-p.y, p.x);
    int a = int(stage::rounded(stage::degrees(direction)));
    if (a < 0) a += 360;
    // Level with the middle at its right, it stands at 0 if it came from above, else at 2 pi.
    if (p.y != 0) ukazatPred = p.y;
    const bool isZero = ukazatPred < 0;
    showArc(a == 0 ? (isZero ? 0 : 2 * pi) : direction < 0 ? direction + 2 * pi : direction);
    addLine(MCukaz, red, 2, {}, p);
    const int g = std::gcd(180, a), numerator = a / g, denominator = 180 / g;
    MCuhly.visible = false;
    MCuhly2.visible = true;
    MCzlomek.visible = a != 0 && denominator != 1;
    const auto write = [this](const char* field, const std::string& text) {
        MCuhly2.get<stage::Text>(field).setText(text);
    };
    if (a == 0) {
        write("radText1", isZero ? "0 rad" : "2π rad");
        write("radText2", isZero ? "0˚" : "360˚");
        write("radText3", isZero ? "0 rad" : "6.28 rad");
    } else {
        write("radText1", denominator == 1 ? "π rad" : "rad");
        write("radText2", std::to_string(a) + "˚");
        write("radText3", kit::fixed(2, stage::radians(a)) + " rad");
        MCzlomek.get<stage::Text>("radText1a")
            .setText((numerator == 1 ? "" : std::to_string(numerator)) + "π");
        MCzlomek.get<stage::Text>("radText1b").setText(std::to_string(denominator));
    }
    MCuhly2.child("radText1")->x = MCzlomek.visible ? radX : textX;
}

}  // namespace

const stage::Registration here = stage::simulation<Radian>("mat_radian");

}  // namespace mat_radian
