// Gravity by latitude. A student is dragged around the Earth; its turning takes a little off the
// weight, most on the equator and nothing on the poles.
#include "common/arrow.h"
#include "common/art.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "sims/gravitation/common/starry_sky.h"
#include "sims/gravitation/gp_tihove_zrychleni/model.h"
#include "sims/gravitation/gp_tihove_zrychleni/picture.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace gp_tihove_zrychleni {
namespace {

using stage::Colour;
using stage::Item;
using stage::Point;
using stage::Text;
namespace palette = stage::palette;

constexpr Colour grey = 0x666666;
constexpr double Fg = 62;         // px: the line of the pull ends so far below the feet
constexpr double beyondLine = 2;  // px: an arrowhead's tip, from the end of its line
constexpr double pullLength = studentMiddle + Fg + beyondLine;  // px
constexpr double headLength = 8;                                // px: an arrowhead
constexpr double halo = 3;                      // the light edge of a line is so many times as wide
constexpr stage::Rect rect{150, 30, 300, 300};  // where the handle may go
constexpr stage::Rect cardBox{486, 4, 125, 134};  // left of the app's strip, above the hand

struct Readout {
    const char *name, *symbol, *unit;
    Colour colour = palette::ink;
};
constexpr Readout readouts[] = {{"textfi", "phi", "°"},
                                {"textFg", "F_g", "[N]", blue},
                                {"textFs", "F_s", "[N]", red},
                                {"textFG", "F_G", "[N]", violet},
                                {"textg", "g", "[m/s^2]"}};

class GravityByLatitude : public stage::Module {
public:
    GravityByLatitude();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void setUp();
    void nastaveni();        // to Central Europe
    void kresleni();         // everything for the place to which the handle was moved
    void tocimeZemekouli();  // turns the globe a little on
    void drawForces(double angle, double Fs);
    void showValue(const char* name, const std::string& text) { get<Text>(name).setText(text); }
    Item& addArrowHead(const char* name, Colour colour);
    Item& addSymbol(const char* force, Colour colour);

    kit::Globe globe{.radius = polomer, .otocenoX = 90, .otocenoZ = 100};
    bool kreslit = false;  // the student is being dragged
    stage::OnceATick turn;

    Item& MCglobe = kit::addGlobe(*this, "MCglobe", polomer);
    Item &MCovladac = add("MCovladac"), &MCstudent = add("MCstudent");  // the handle, the student
    Item& MCbod = MCstudent.add("MCbod");                               // his middle
    Item& MCpaprsek = add("MCpaprsek");                                 // the lines of the forces
    Item &MCsipkag = addArrowHead("MCsipkag", blue), &MCsipkas = addArrowHead("MCsipkas", red),
         &MCsipkaG = addArrowHead("MCsipkaG", violet);
    Item &pullSymbol = addSymbol("F_g", blue), &centrifugalSymbol = addSymbol("F_s", red),
         &weightSymbol = addSymbol("F_G", violet);
    Text& textSirka = add<Text>("textSirka");  // north or south
    kit::LanguageRoute language{*this, {"n", "s"}, "s0"};
};

GravityByLatitude::GravityByLatitude() : Module(sceneSize, 2) {
    kit::starrySky(*this);
    drawBackground(art);
    kit::solidCard(art, cardBox);
    double rowY = cardBox.y + 14;
    for (const Readout& readout : readouts) {
        kit::addValue(*this, readout.name, readout.symbol, readout.unit, cardBox.x + 12, rowY,
                      {.size = 15, .colour = readout.colour});
        rowY += 23;
    }
    MCglobe.moveTo(middle);
    drawStudent(MCstudent.art);
    drawHandle(MCovladac.art);
    MCbod.y = -studentMiddle;
    MCbod.art.fill(palette::card)
        .circle(0, 0, 2.6)
        .endFill()
        .fill(palette::ink)
        .circle(0, 0, 1.7)
        .endFill();
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

// Its tip at (0, 0); it points left.
Item& GravityByLatitude::addArrowHead(const char* name, Colour colour) {
    Item& head = add(name);
    head.art.line(2, 0xFFFFFF, 0.85)
        .polygon({{0, 0}, {headLength, -0.4 * headLength}, {headLength, 0.4 * headLength}})
        .noLine();
    kit::arrowHead(head.art, colour, 180, headLength);
    return head;
}

// The name of a force, beside its arrow.
Item& GravityByLatitude::addSymbol(const char* force, Colour colour) {
    constexpr double size = 14;
    const double width = stage::formulaWidth(force, size) + 8;
    Item& symbol = add(force);
    symbol.finger = stage::Finger::through;
    symbol.art.fill(palette::card, 0.9).roundRect(-width / 2, -9, width, 18, 5).endFill();
    symbol.art.add(stage::formula(force, size, colour), stage::at(4 - width / 2, -8));
    return symbol;
}

void GravityByLatitude::setUp() {
    textSirka.setFormat({.size = 12, .colour = red, .face = "Times New Roman"});
    textSirka.moveTo(cardBox.x + 64, cardBox.y + 16.6);
    showValue("textFg", kit::fixed(3, earthPull));

    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) {
        MCovladac.startDrag(rect);
        kreslit = true;
    };
    MCovladac.onMove = [this](auto&) {
        if (kreslit) kresleni();
    };
    MCovladac.onRelease = [this](auto&) {
        MCovladac.stopDrag();
        kreslit = false;
    };
    nastaveni();
}

void GravityByLatitude::nastaveni() {
    constexpr double angle = stage::radians(-49);  // Central Europe
    MCovladac.moveTo(middle + stage::polar(polomer, angle));
    kresleni();
}

void GravityByLatitude::kresleni() {
    tocimeZemekouli();
    const Point at = MCovladac.place() - middle;
    const double a = std::atan2(at.y, at.x);
    const int degrees = int(std::abs(stage::rounded(stage::degrees(a))));
    const int fi = at.x >= 0 ? degrees : 180 - degrees;  // the latitude
    const Forces F = forces(fi);

    showValue("textfi", std::to_string(fi));
    textSirka.setText(fi == 0 ? "" : language[at.y < 0 ? "n" : "s"]);
    showValue("textFs", kit::fixed(3, F.centrifugal));
    showValue("textFG", kit::fixed(3, F.weight));
    showValue("textg", kit::desetiny2(acceleration(fi, F)));

    MCstudent.moveTo(middle + stage::polar(polomer, a));
    MCstudent.rotation = MCovladac.rotation = std::floor(stage::degrees(a)) + 90;
    // The handle stands on the side of the pole. It changes sides a little beyond pole and equator,
    // or a finger that trembles there would throw it about.
    constexpr double late = 4;  // px
    if (std::abs(at.x) > late && std::abs(at.y) > late) MCovladac.scaleX = at.x * at.y > 0 ? -1 : 1;
    drawForces(a, F.centrifugal);
    MCovladac.moveTo(MCstudent.place());
}

void GravityByLatitude::tocimeZemekouli() {
    if (!turn.isDue()) return;
    globe.otocenoZ = std::fmod(globe.otocenoZ - 5, 360);
    Item& layer = MCglobe.get<Item>("MCkresleni");
    layer.setScale(1 / fineness);
    nakresliZemi(layer.pen, globe);
}

void GravityByLatitude::drawForces(double angle, double Fs) {
    stage::Drawing& pen = MCpaprsek.pen;
    const auto drawLine = [&](Point from, Point to, Colour colour, double width = 1) {
        pen.line(halo * width, 0xFFFFFF, 0.85 * width).moveTo(from).lineTo(to);
        pen.line(width, colour).moveTo(from).lineTo(to);
    };
    const Point u = stage::polar(1, angle), feet = MCstudent.place(), from = feet - u * MCbod.y;
    pen.clear();

    // The Earth's pull, towards its middle; the centrifugal force, away from the axis, 200 times as
    // long; both together: the weight.
    const double length = 200 * Fs * pullLength / earthPull, side = feet.x < middle.x ? -1 : 1;
    const Point g = feet - u * (Fg + beyondLine), s = from + Point{side * (length + beyondLine), 0},
                G = g + s - from;
    const double back = std::atan2(G.y - from.y, G.x - from.x) + stage::pi;

    // On the equator all lie on one line: the forces are seen there, above the construction.
    drawLine(g, G, grey, 0.5);
    drawLine(G, s, grey, 0.5);
    drawLine(from, feet - u * Fg, blue);
    drawLine(from, from + Point{side * length, 0}, red);
    drawLine(from, G + stage::polar(6, back), violet);
    MCsipkag.moveTo(g);
    MCsipkag.rotation = std::floor(stage::degrees(angle));
    MCsipkas.moveTo(s);
    MCsipkas.setWidth(std::min(length, headLength));
    MCsipkas.rotation = side < 0 ? 0 : 180;
    MCsipkaG.moveTo(G);
    MCsipkaG.rotation = std::floor(stage::degrees(back));

    // The names stand outside the parallelogram.
    constexpr double beside = 15;  // px
    const Point across = Point{-u.y, u.x} * (MCovladac.scaleX < 0 ? beside : -beside);
    pullSymbol.moveTo(g + across);
    weightSymbol.moveTo(G - across);
    constexpr double clearOfHim = 38;  // px: a shorter arrow's name would lie on him
    centrifugalSymbol.moveTo(
        s + (length < clearOfHim ? Point{16 * side, 0} : Point{-8 * side, -beside}));
    centrifugalSymbol.visible = length > headLength;
}

}  // namespace

const stage::Registration here = stage::simulation<GravityByLatitude>("gp_tihove_zrychleni");

}  // namespace gp_tihove_zrychleni
