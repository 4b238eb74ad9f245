// How strong a lens is: phi = (n2 / n1 - 1) (1 / r1 + 1 / r2).
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/language_route.h"
#include "common/soft_ground.h"
#include "stage/controls/button.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/formula.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_dioptrie {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double osaX = 320;    // px: the lens's middle plane
constexpr double osaY = 150;    // px: its axis
constexpr double maxY = osaY;   // px: half its height at most: it reaches the scene's upper edge
constexpr double tloustka = 5;  // px: half a thin lens
constexpr double rov1 = 395;    // of the slider: from here on the surface is plane...
constexpr double rov2 = 405;    // ... up to here
constexpr double pxPerCm = 10;
enum Shape { concave = -1, plane, convex };
constexpr stage::Colour colours[] = {0x0000FF, 0x009900};  // of the radii

struct Surface {
    Shape shape = convex;
    double value = 100;                           // cm: the radius
    double R() const { return pxPerCm * value; }  // px
    // cm: above 0 for a convex surface, 0 for a plane one
    double signedRadius() const { return int(shape) * value; }
};

// D: phi = (n2/n1 - 1) (1/r1 + 1/r2).
double lensPower(double n1, double n2, const std::array<Surface, 2>& surfaces) {
    double curvature = 0;  // 1/m
    for (const Surface& surface : surfaces)
        if (surface.shape != plane) curvature += 100 / surface.signedRadius();
    return (n2 / n1 - 1) * curvature;
}

// A surface as drawn: x of its middle of curvature, or of the plane itself.
struct Outline {
    Surface surface;
    double middle = 0, planeX = 0;
    int side = -1;  // which half of the circle: -1 the left one
    double x(double y) const {
        return surface.shape == plane
                   ? planeX
                   : middle + side * std::sqrt(std::max(surface.R() * surface.R() - y * y, 0.0));
    }
};

class LensPower : public stage::Module {
public:
    LensPower();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addCards();
    void addSurface(std::size_t i);  // its radius in the picture, and the card that sets it
    void addMedia();                 // what sets n1 and n2
    void changeSurface(std::size_t i);
    void nastaveniOsyY();  // the lens anew
    void drawLens();
    void drawRadius(std::size_t i);
    void vypocet();         // its power
    void stepperChanged();  // n1 or n2
    Item& addPart(const char* name, const char* formula, double x, double y, double size = 17);
    Item& addInfinity(const char* name, double x, double y);
    stage::Text& addText(const char* name, double x, double y, double width,
                         const stage::TextFormat&);

    kit::LanguageRoute language{*this,
                                {"air", "water", "biconvex", "planoconvex", "concavoconvex",
                                 "biconcave", "planoconcave", "convexoconcave"},
                                "s0"};
    std::array<Surface, 2> surfaces;
    std::array<Outline, 2> outlines;  // of the lens, from left to right
    double height = maxY;             // px: half the lens's height
    Item& MCcocka = add("MCcocka");   // the lens
    Item& cards = add("cards");
    // Of each surface:
    std::array<Item*, 2> MCr,  // the radius as a line
        MC,                    // the middle of curvature
        Mr,                    // the line's name
        arrowHeads,            // and its head
        infinities,            // a plane one's radius
        fractions;             // 1 / r, alone in the formula while the other one is plane
    std::array<stage::Slider*, 2> MCscroll;
    std::array<stage::Text*, 2> radiusTexts;
    // n1 and n2.
    stage::Stepper &MCciselnik1 = add<stage::Stepper>("MCciselnik1", 92.0, 34.0),
                   &MCciselnik2 = add<stage::Stepper>("MCciselnik2", 84.0, 34.0);
    // Changes between air and water.
    stage::Button& TlacitkoProstredi = add<stage::Button>("TlacitkoProstredi", "", 40.0, 34.0);
    stage::Text &ProstrediTXT,                       // the medium
        &CockaText,                                  // the kind of lens
        &fitxt, &ftxt;                               // its power phi and its focal length f
    Item &MCprvniZavorka, &MCkrat, &MCdruhaZavorka,  // the formula: a bracket times a bracket
        &MCdioptrie, &MCnekonecnoF;  // without any power: phi alone, and an infinite f
};

LensPower::LensPower()
    : Module({640, 400}, 2),
      ProstrediTXT(addText("ProstrediTXT", 172, 363, 96, {.size = 16, .colour = 0x5FA9DC})),
      CockaText(addText("CockaText", 410, 363, 216,
                        {.size = 16, .bold = true, .align = stage::TextFormat::right})),
      fitxt(addText("fitxt", 214, 316, 110, {.size = 18, .colour = palette::accent, .bold = true})),
      ftxt(addText("ftxt", 372, 316, 130, {.size = 18, .colour = palette::accent, .bold = true})),
      MCprvniZavorka(addPart("MCprvniZavorka", "phi = ({n_2}/{n_1} - 1)", 14, 316)),
      MCkrat(addPart("MCkrat", "*", 108, 316)),
      MCdruhaZavorka(addPart("MCdruhaZavorka", "({1}/{r_1} + {1}/{r_2})", 120, 316)),
      MCdioptrie(addPart("MCdioptrie", "phi", 196, 316)),
      MCnekonecnoF(addInfinity("MCnekonecnoF", 372, 316)) {
    kit::paper(*this);
    backdrop.line(1, palette::softInk, 0.7).moveTo(-kit::beyond, osaY).lineTo(kit::beyond, osaY);
    addCards();
    addSurface(0);
    addSurface(1);
    addMedia();
    label(2, "s0");
    rule(2, [this] {
        stepperChanged();
        changeSurface(0);
        changeSurface(1);
    });
}

void LensPower::addCards() {
    stage::Drawing& ground = cards.art;
    kit::solidCard(ground, {6, 302, 628, 94});
    ground.add(stage::formula("f", 18, palette::ink), stage::at(354, 316));
    ground.add(stage::formula("n_1", 17, palette::ink), stage::at(16, 362))
        .add(stage::formula("n_2", 17, palette::ink), stage::at(284, 362));
}

void LensPower::addSurface(std::size_t i) {
    const std::string n = std::to_string(i + 1);
    MCr[i] = &add("MCr" + n);
    MC[i] = &add("MC" + n);
    Mr[i] = &add("Mr" + n);
    arrowHeads[i] = &add("MCsipka" + n);
    MC[i]->y = osaY;
    kit::ball(MC[i]->art, 0, 0, 4, colours[i]);
    kit::softGround(*Mr[i], palette::paper);
    kit::arrowHead(arrowHeads[i]->art, colours[i], -90);

    // A card in the lower corner, where no lens reaches: the radius, and its slider from a convex
    // surface to a concave one, with a picture of each above its ends.
    const double x = i ? 446 : 6;  // px
    constexpr double y = 238, width = 188;
    stage::Drawing& ground = cards.art;
    kit::solidCard(ground, {x, y, width, 59});
    ground.add(stage::formula("r_" + n, 18, colours[i]), stage::at(x + 46, y + 5));
    radiusTexts[i] =
        &addText(i ? "r2txt" : "r1txt", x + 66, y + 5, 100, {.size = 18, .colour = colours[i]});
    infinities[i] = &addInfinity(i ? "MCnekonecno2" : "MCnekonecno1", x + 66, y + 5);
    fractions[i] =
        &addPart(i ? "MCpolomer2" : "MCpolomer1", i ? "{1}/{r_2}" : "{1}/{r_1}", 120, 316);
    MCscroll[i] = &add<stage::Slider>("MCscroll" + n, width - 44);
    MCscroll[i]->moveTo(x + 22, y + 42);
    MCscroll[i]->setRange(5, 795, i ? 130 : 170);
    MCscroll[i]->onChange = [this, i](double s) {
        // The plane surface has 2 px of the track: a finger finds it from 3 px beside them.
        constexpr double middle = (rov1 + rov2) / 2, near = 20;
        if (MCscroll[i]->isPressed() && std::abs(s - middle) < near) MCscroll[i]->setValue(middle);
        changeSurface(i);
    };
    ground.line(2, colours[i]);
    for (const double end : {-1.0, 1.0}) {
        const double middle = x + width / 2 + end * (width / 2 - 20), outward = i ? -6 : 6;
        ground.moveTo(middle - outward * end, y + 6);
        ground.curveTo(middle + outward * end, y + 15, middle - outward * end, y + 24);
    }
    ground.noLine();
}

void LensPower::addMedia() {
    MCciselnik1.moveTo(36, 355);
    MCciselnik2.moveTo(306, 355);
    TlacitkoProstredi.moveTo(132, 355);
    MCciselnik1.setFormat({.size = 16});
    MCciselnik2.setFormat({.size = 16});
    MCciselnik1.setRange(1, 1.44, 0.01, 1);
    MCciselnik2.setRange(1.5, 1.9, 0.1, 1.6);
    MCciselnik1.onChange = MCciselnik2.onChange = [this](double) { stepperChanged(); };
    TlacitkoProstredi.setLook([](stage::Drawing& d, stage::ButtonState state) {  // a drop of water
        stage::drawPlainButton(d, 34, 34, state);
        d.line(1, 0x3E86B8)
            .fill(palette::water)
            .path("M17 5C22 13 26 17 26 22C26 33 8 33 8 22C8 17 12 13 17 5Z")
            .endFill()
            .noLine();
    });
    TlacitkoProstredi.onTap = [this](auto&) {
        MCciselnik1.setValue(MCciselnik1.value() == 1 ? 1.33 : 1);
        stepperChanged();
    };
}

stage::Text& LensPower::addText(const char* name, double x, double y, double width,
                                const stage::TextFormat& format) {
    auto& text = add<stage::Text>(name, "", format, width, format.size * 1.35);
    text.moveTo(x, y);
    return text;
}

Item& LensPower::addPart(const char* name, const char* formula, double x, double y, double size) {
    Item& item = add(name);
    item.moveTo(x, y);
    item.art.add(stage::formula(formula, size, palette::ink));
    return item;
}

// "= ∞", its gap as wide as before a number.
Item& LensPower::addInfinity(const char* name, double x, double y) {
    Item& item = addPart(name, "=", x, y, 18);
    item.art.add(stage::formula("inf", 18, palette::ink), stage::at(16, 0));
    return item;
}

// The radius grows by factors, from 5 cm at either end of the slider to 395 cm beside its middle.
void LensPower::changeSurface(std::size_t i) {
    const double s = MCscroll[i]->value();
    const auto radius = [](double fromEnd) {
        return stage::rounded(stage::byFactors(fromEnd, {5, 5}, {rov1, 395}));
    };
    if (s < rov1)
        surfaces[i] = {convex, radius(s)};
    else if (s > rov2)
        surfaces[i] = {concave, radius(rov1 + rov2 - s)};
    else
        surfaces[i] = {plane};
    nastaveniOsyY();
}

void LensPower::nastaveniOsyY() {
    const auto& [first, second] = surfaces;
    const bool bothPlane = first.shape == plane && second.shape == plane;
    height = bothPlane ? maxY - 1 : maxY;  // the upper edge of a plane slab is seen
    for (const Surface& surface : surfaces)
        if (surface.shape != plane) height = std::min(height, surface.R());
    // Along the axis, from the surface's middle of curvature to the plane of the lens's edge, and
    // from there to its vertex.
    const auto toRimPlane = [this](const Surface& surface) {
        return surface.shape == plane ? 0 : std::sqrt(surface.R() * surface.R() - height * height);
    };
    const auto bulge = [&](const Surface& surface) {
        return surface.shape == plane ? 0 : surface.R() - toRimPlane(surface);
    };
    // Convex surfaces meet the middle plane at their edge. A concave one leaves a little glass
    // where the lens is thinnest: on the axis, or at the edge if the other one is convex and
    // rounder.
    auto& [left, right] = outlines;
    left = {first, osaX + toRimPlane(first), osaX - (second.shape == concave ? 0 : tloustka), -1};
    right = {second, osaX - toRimPlane(second), osaX + (first.shape == concave ? 0 : tloustka), 1};
    if (first.shape == concave) {
        const double vertexX = second.shape != convex       ? osaX - tloustka
                               : first.value < second.value ? osaX + bulge(second) - tloustka
                                                            : osaX + bulge(first) - 2 * tloustka;
        left.side = 1;
        left.middle = vertexX - first.R();
    }
    if (second.shape == concave) {
        const double vertexX = first.shape != convex        ? osaX + tloustka
                               : second.value < first.value ? osaX - bulge(first) + tloustka
                                                            : osaX - bulge(second) + 2 * tloustka;
        right.side = -1;
        right.middle = vertexX + second.R();
    }
    if (bothPlane) {
        left.planeX = osaX - tloustka;
        right.planeX = osaX + tloustka;
    }
    drawLens();
    drawRadius(0);
    drawRadius(1);
    vypocet();
}

void LensPower::drawLens() {
    constexpr int pieces = 60;
    std::vector<Point> outline;
    for (int i = 0; i <= 2 * pieces + 1; ++i) {
        const bool isLeft = i <= pieces;
        // Closer together at the edge, where a half circle is steep.
        const double y = -height * std::cos(stage::pi * (isLeft ? i : 2 * pieces + 1 - i) / pieces);
        outline.push_back({outlines[isLeft ? 0 : 1].x(y), osaY + y});
    }
    MCcocka.pen.clear();
    MCcocka.pen.line(1, 0x99CCFF).fill(0x00FFFF, 0.5).polygon(outline).endFill();
    // Glass is bright where one looks through it, darker along its edges.
    const stage::Rect glass = MCcocka.pen.bounds();
    MCcocka.pen.line(1, 0x4E8DB8)
        .fill(stage::Gradient{.stops = {{0, 0x9CCBEA, 0.7},
                                        {0.3, 0xF2FAFE, 0.85},
                                        {0.6, 0xE8F5FD, 0.8},
                                        {1, 0x8FC2E4, 0.7}},
                              .box = glass});
    MCcocka.pen.polygon(outline).endFill().noLine();
}

void LensPower::drawRadius(std::size_t i) {
    const Outline& outline = outlines[i];
    const bool isCurved = outline.surface.shape != plane;
    for (Item* item : {MCr[i], MC[i], Mr[i], arrowHeads[i]}) item->visible = isCurved;
    if (!isCurved) return;
    const double y = 20 - height;  // a little below the lens's upper edge
    const Point middle{outline.middle, osaY}, P{outline.x(y), osaY + y};
    MC[i]->x = middle.x;
    MCr[i]->pen.clear();
    MCr[i]->pen.line(1.25, colours[i]).polyline({middle, P});
    const Point midway{(middle.x + P.x) / 2, (middle.y + P.y) / 2 - 5};
    Mr[i]->moveTo(midway);
    // The name stands beside its line, also where the line's middle isn't seen: the first one
    // above, the second one below. Of two lines on the same side the upper one has it above.
    const double first = outlines[0].middle, second = outlines[1].middle;
    const bool firstAbove = (first < second) == (first < osaX);
    const double x = std::clamp(midway.x, 60.0, 580.0), beside = (i == 0) == firstAbove ? 14 : -14;
    const Point direction = (P - middle) * (1 / distance(P, middle)),
                across = direction.x > 0 ? Point{direction.y, -direction.x}
                                         : Point{-direction.y, direction.x};
    const Point caption = Point{x, stage::onLine(x, middle, P)} + across * beside - midway;
    Mr[i]->pen.clear();
    Mr[i]->pen.add(stage::formula(i ? "r_2" : "r_1", 16, colours[i]),
                   stage::at(caption.x - 7, caption.y - 11));
    arrowHeads[i]->moveTo(P);
    arrowHeads[i]->rotation = stage::degrees(std::atan2(middle.y - P.y, middle.x - P.x)) - 90;
}

void LensPower::vypocet() {
    const double r1 = surfaces[0].signedRadius(), r2 = surfaces[1].signedRadius();
    for (std::size_t i = 0; i < 2; ++i) {
        const double r = surfaces[i].signedRadius();
        radiusTexts[i]->setText(r == 0 ? "" : (r > 0 ? "= +" : "= ") + stage::text(r) + " cm");
        infinities[i]->visible = r == 0;
    }
    const bool isZero = r1 == -r2;
    MCprvniZavorka.visible = MCkrat.visible = !isZero;
    MCdruhaZavorka.visible = !isZero && r1 != 0 && r2 != 0;
    fractions[0]->visible = !isZero && r2 == 0;
    fractions[1]->visible = !isZero && r1 == 0;
    MCdioptrie.visible = MCnekonecnoF.visible = isZero;
    if (isZero) {
        fitxt.setText("= 0 D");
        ftxt.setText("");
    } else {
        const auto hundredths = [](double x) { return stage::text(stage::rounded(x, 2)); };
        const double fi = lensPower(MCciselnik1.value(), MCciselnik2.value(), surfaces);
        fitxt.setText("= " + hundredths(fi) + " D");
        ftxt.setText("= " + hundredths(1 / fi) + " m");
    }
    const char* kind = isZero               ? ""
                       : r1 >= 0 && r2 >= 0 ? (r1 * r2 > 0 ? "biconvex" : "planoconvex")
                       : r1 <= 0 && r2 <= 0 ? (r1 * r2 > 0 ? "biconcave" : "planoconcave")
                       : r1 > 0             ? "convexoconcave"
                                            : "concavoconvex";
    CockaText.setText(language[kind]);
}

void LensPower::stepperChanged() {
    const double n1 = MCciselnik1.value();
    ProstrediTXT.setText(n1 == 1 ? language["air"] : n1 == 1.33 ? language["water"] : "");
    vypocet();
}

}  // namespace

const stage::Registration here = stage::simulation<LensPower>("opt_dioptrie");

}  // namespace opt_dioptrie
