// A prism takes white light apart: violet is refracted more than red.
#include <array>
#include <cmath>
#include <optional>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/handle.h"
#include "common/pair.h"
#include "sims/light/common/line.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace opt_hranol {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// Corners of the prism, all its angles 60 degrees: left and right below, and the apex.
constexpr double side = 270, prismHeight = side * 0.8660254037844386, deskY = 318;
constexpr Point A{196, deskY}, B{A.x + side, deskY}, C{A.x + side / 2, deskY - prismHeight};
constexpr double rayLength = 900;               // px: as far as a ray is drawn
constexpr stage::Rect rect{127, 29, 310, 241};  // where the torch may go
constexpr double torchGap = 20;                 // px: at least, from the prism
constexpr stage::Colour red = 0xFF0000, violet = 0xFF00FF;
constexpr double violetHue = 302;  // degrees

// One colour in a prism of 60 degrees: sin alpha = n sin beta at both faces, angles in degrees from
// their normals. At the first one they are above 0 for light that comes from above the normal.
// Beyond the critical angle all light is reflected.
struct Refraction {
    double alpha1, n;
    double beta1 = stage::degrees(std::asin(std::sin(stage::radians(alpha1)) / n));
    double beta2 = 60 + beta1;
    double sinAlpha2 = n * std::sin(stage::radians(beta2));
    bool isReflected = sinAlpha2 > 1;
    double alpha2 =
        isReflected ? std::min(beta2, 180 - beta2) : stage::degrees(std::asin(sinAlpha2));
    double direction = isReflected ? 150 - beta2 : alpha2 - 30;  // on the scene, after face 2
};

struct Ray {
    Point P2, P3;      // where it meets the second face, and its far end
    bool isReflected;  // totally
    bool meetsBase;    // instead of that face
};

class Prism : public stage::Module {
public:
    Prism();

private:
    struct Angles {
        stage::Text *beta1, *beta2, *alpha2;
    };
    void drawPrism();
    void drawTorch();  // to the right from (0, 0)
    void addControls();
    void addAngles();  // at the first face, inside at both, and beyond
    stage::Text& addAngle(const char* name, double x, double y, stage::Colour);
    void zmena();        // of an angle or the glass
    void pohyb();        // of the torch
    void lomHranolem();  // the light's way
    void overApex(Point T, Point direction);
    void writeAngles(const Angles&, const Refraction&);
    void highlight(const Angles&, bool firstFace, bool secondFace);
    void drawFan(std::optional<Point> from, const Ray& c, const Ray& f, bool isWhite);
    void drawSplitFan(const Ray& c, const Ray& f, double alpha1);

    // The glass's refractive indices. In names C stands for red light, F for violet.
    double nC = 1.5, nF = 1.6;
    // The light, the prism, and the normals of its faces.
    Item &MCpaprsek = add("MCpaprsek"), &MChranol = add("MChranol"), &firstNormal = add("MCosa1"),
         &secondNormal = add("MCosa2");
    // The torch, its handle, and what takes the finger.
    Item &MCbaterka = add("MCbaterka"), &grip = MCbaterka.add("grip"),
         &MCovladac = add("MCovladac");
    // Above 0 for light from below; the slider runs the other way.
    kit::Pair incidence{*this,
                        "1",
                        {.minimum = -90, .maximum = 90, .value = -60, .scale = -1, .step = 0.5},
                        {.x = 18, .y = 363, .width = 256, .symbol = "alpha", .unit = "°"},
                        [this] { zmena(); }};
    // n for red and violet.
    stage::Stepper &MCciselnikC = add<stage::Stepper>("MCciselnikC", 96.0, 34.0),
                   &MCciselnikF = add<stage::Stepper>("MCciselnikF", 96.0, 34.0);
    stage::Text* uhelA1 = nullptr;
    Angles redAngles{}, violetAngles{};
};

Point towards(double degrees) { return stage::polar(1, stage::radians(degrees)); }

// Light ends at the desk: the area above it, in the coordinates of an item at `place`.
stage::Rect aboveDesk(Point place) {
    constexpr double farAway = 3000;  // px: beyond every screen
    return {-farAway, -farAway, 2 * farAway, farAway + deskY - place.y};
}

Prism::Prism() : Module({.width = 640, .height = 400}) {
    kit::darkRoom(*this, deskY);
    drawPrism();
    drawTorch();
    addAngles();
    addControls();
    MCpaprsek.clip = aboveDesk({});
    // From this place the slider alone shows the spectrum, and the total reflection of violet or of
    // all colours.
    MCbaterka.moveTo(208, 224);
    MCovladac.moveTo(MCbaterka.place());
    MCovladac.handCursor = true;
    MCovladac.onPress = [this](auto&) { MCovladac.startDrag(rect); };
    MCovladac.onMove = [this](auto&) { pohyb(); };
    MCovladac.onRelease = [this](auto&) {
        MCovladac.stopDrag();
        MCovladac.moveTo(MCbaterka.place());
    };
    zmena();
    pohyb();
}

void Prism::drawPrism() {
    kit::shadow(*this, {330, deskY}, 270);
    const stage::Gradient glass{.stops = {{0, 0xCFE9FA, 0.34}, {1, 0x6FA6CC, 0.16}},
                                .box = {A.x, C.y, side, prismHeight},
                                .turn = 60};
    MChranol.art.line(1.5, 0xBFE2F7, 0.9).fill(glass).polygon({A, C, B}).endFill().noLine();
    // The faces' normals, dashed.
    for (const auto& [normal, angle] :
         {std::pair{&firstNormal, 30.0}, std::pair{&secondNormal, -30.0}}) {
        normal->art.line(1, 0xFFFFFF, 0.65);
        for (int i = -6; i < 6; ++i)
            normal->art.moveTo(towards(angle).x * 10 * i, towards(angle).y * 10 * i)
                .lineTo(towards(angle).x * (10 * i + 6), towards(angle).y * (10 * i + 6));
        normal->art.noLine();
        normal->finger = stage::Finger::through;
    }
    MChranol.finger = MCpaprsek.finger = stage::Finger::through;
}

void Prism::drawTorch() {
    const stage::Gradient metal{.stops = {{0, 0xE9EEF3}, {0.5, 0x9AA7B4}, {1, 0x4F5B67}},
                                .box = {-70, -10, 70, 20},
                                .turn = 90};
    MCbaterka.art.line(1, 0x2A333D)
        .fill(metal)
        .path("M0-13V13L-18 9H-66C-70 9-70-9-66-9H-18Z")
        .endFill()
        .noLine()
        .fill(0xFFF7C9)
        .rect(-2, -11, 3, 22)
        .endFill()
        .fill(palette::halt)
        .roundRect(-44, -5, 12, 6, 3)
        .endFill();
    kit::handle(grip.art, kit::Ways::everywhere, {.size = 26});
    grip.x = -66;
    MCovladac.art.fill(0, 0).rect(-80, -16, 84, 32).endFill();
}

void Prism::addAngles() {
    Item& captions = add("captions");  // above the rays, which would hide the values
    captions.art.line(1, 0x46525F).fill(0x161E27, 0.9).roundRect(440, 8, 180, 112, 8).endFill();
    const std::array<const char*, 4> letters{"alpha_1", "beta_1", "beta_2", "alpha_2"};
    for (std::size_t i = 0; i < letters.size(); ++i)
        captions.art.add(stage::formula(letters[i], 15, 0xFFFFFF),
                         stage::at(450, 13 + 26 * double(i)));
    uhelA1 = &addAngle("uhelA1", 480, 13, 0xFFFFFF);
    redAngles = {&addAngle("uhelB1C", 480, 39, 0xFF6A6A), &addAngle("uhelB2C", 480, 65, 0xFF6A6A),
                 &addAngle("uhelA2C", 480, 91, 0xFF6A6A)};
    violetAngles = {&addAngle("uhelB1F", 550, 39, 0xFF8CFF),
                    &addAngle("uhelB2F", 550, 65, 0xFF8CFF),
                    &addAngle("uhelA2F", 550, 91, 0xFF8CFF)};
}

void Prism::addControls() {
    Item& cards = add("cards");
    kit::card(cards.art, {8, 336, 274, 54});
    kit::card(cards.art, {294, 336, 338, 54});
    cards.art.add(stage::formula("n_[C]", 18, red), stage::at(322, 350))
        .add(stage::formula("n_[F]", 18, violet), stage::at(490, 350));
    for (Item* control : std::initializer_list<Item*>{
             &incidence.label, &incidence.slider, &incidence.stepper, &MCciselnikC, &MCciselnikF})
        raise(*control);

    MCciselnikC.moveTo(352, 345);
    MCciselnikF.moveTo(520, 345);
    MCciselnikC.setRange(1.45, 1.52, 0.01, nC);
    MCciselnikF.setRange(1.53, 1.6, 0.01, nF);
    MCciselnikC.setFormat({.size = 16, .colour = red});
    MCciselnikF.setFormat({.size = 16, .colour = violet});
    MCciselnikC.onChange = MCciselnikF.onChange = [this](double) {
        nC = MCciselnikC.value();
        nF = MCciselnikF.value();
        zmena();
    };
}

stage::Text& Prism::addAngle(const char* name, double x, double y, stage::Colour colour) {
    auto& text = add<stage::Text>(
        name, "", stage::TextFormat{.size = 15, .colour = colour, .bold = true}, 70.0, 20.0);
    text.moveTo(x, y);
    return text;
}

void Prism::zmena() {
    MCbaterka.rotation = MCovladac.rotation = 30 - incidence.value();
    grip.rotation = -MCbaterka.rotation;  // its arrows stay upright
    lomHranolem();
}

void Prism::pohyb() {
    const double faceX = kit::Line::through(A, C).x(MCovladac.y);
    MCbaterka.moveTo(std::min(MCovladac.x, faceX - torchGap), MCovladac.y);
    lomHranolem();
}

// The way of one colour that comes in at P1.
Ray rayFrom(Point P1, const Refraction& light) {
    const double inside = light.beta1 + 30;
    const bool meetsBase = stage::degrees(std::atan2(B.y - P1.y, B.x - P1.x)) <= inside;
    const Point P2 = kit::crossing(P1, towards(inside), B, meetsBase ? B - A : C - B);
    return {P2, P2 + towards(light.direction) * rayLength, light.isReflected, meetsBase};
}

void Prism::writeAngles(const Angles& angles, const Refraction& light) {
    const auto write = [](stage::Text* text, double angle) {
        text->setText("= " + stage::text(std::abs(stage::rounded(angle, 1))) + "°");
    };
    write(angles.beta1, light.beta1);
    write(angles.beta2, light.beta2);
    write(angles.alpha2, light.alpha2);
}

// Angles at a face that the ray doesn't meet are pale.
void Prism::highlight(const Angles& angles, bool firstFace, bool secondFace) {
    constexpr double pale = 0.3;
    uhelA1->alpha = angles.beta1->alpha = firstFace ? 1 : pale;
    angles.beta2->alpha = angles.alpha2->alpha = secondFace ? 1 : pale;
}

void Prism::lomHranolem() {
    const double alpha1 = -incidence.value();
    const Point T = MCbaterka.place(), direction = towards(30 + alpha1);
    uhelA1->setText("= " + stage::text(std::abs(alpha1)) + "°");
    stage::Drawing& d = MCpaprsek.pen;
    d.clear();
    firstNormal.visible = secondNormal.visible = false;
    d.line(1.5, 0xFFFFFF);
    // A ray along the face never meets it.
    const Point P1 = kit::crossing(T, direction, A, C - A);
    if (std::abs(alpha1) == 90 || !(P1.y > C.y && P1.y < A.y)) {
        overApex(T, direction);
        highlight(redAngles, false, false);
        highlight(violetAngles, false, false);
        return;
    }
    d.polyline({T, P1});
    firstNormal.moveTo(P1);
    firstNormal.visible = true;
    firstNormal.clip = aboveDesk(P1);
    const Refraction redLight{alpha1, nC}, violetLight{alpha1, nF};
    const Ray c = rayFrom(P1, redLight), f = rayFrom(P1, violetLight);
    writeAngles(redAngles, redLight);
    writeAngles(violetAngles, violetLight);
    highlight(redAngles, true, !c.meetsBase);
    highlight(violetAngles, true, !f.meetsBase);
    const bool isWhite = std::abs(alpha1) <= 0.5;
    drawFan(P1, c, f, isWhite);
    const bool leaves = !c.meetsBase || !f.meetsBase;
    if (leaves && c.isReflected == f.isReflected) drawFan({}, c, f, isWhite && c.isReflected);
    if (leaves && c.isReflected != f.isReflected) drawSplitFan(c, f, alpha1);
    if (!isWhite)  // at a right angle nothing is taken apart
        d.line(1, red).polyline({P1, c.P2, c.P3}).line(1, violet).polyline({P1, f.P2, f.P3});
    secondNormal.moveTo(c.P2);
    secondNormal.visible = !c.meetsBase;
    secondNormal.clip = aboveDesk(c.P2);
}

// Light that misses the first face may come down on the second one, its mirror image: it is
// refracted there, too, and goes on to the desk.
void Prism::overApex(Point T, Point direction) {
    const Point P1 = kit::crossing(T, direction, B, C - B);
    if (T.y > C.y || direction.y <= 0 || !(P1.y > C.y && P1.y < B.y)) {
        MCpaprsek.pen.polyline({T, T + direction * rayLength});
        return;
    }
    const auto mirrored = [](Point p) { return Point{2 * C.x - p.x, p.y}; };
    const double alpha1 = 120 + incidence.value();  // on that face
    const auto inside = [&](double n) {
        Ray ray = rayFrom(mirrored(P1), {alpha1, n});
        ray.P2 = mirrored(ray.P2);
        return ray;
    };
    MCpaprsek.pen.polyline({T, P1});
    drawFan(P1, inside(nC), inside(nF), false);
}

// The colours between red and violet: inside the prism from the point where light comes in, and
// without such a point beyond it.
void Prism::drawFan(std::optional<Point> from, const Ray& c, const Ray& f, bool isWhite) {
    const int N = 2 + int(stage::rounded(from ? distance(c.P2, f.P2) : distance(c.P3, f.P3)));
    for (int i = 0; i <= N; ++i) {
        const double t = double(i) / N;
        const Point P2 = c.P2 + (f.P2 - c.P2) * t;
        MCpaprsek.pen
            .line(1.2, isWhite ? 0xFFFFFF : kit::HSB2RGB(std::floor(t * violetHue), 100, 100))
            .polyline(from ? std::vector{*from, P2} : std::vector{P2, c.P3 + (f.P3 - c.P3) * t});
    }
}

// Red leaves the prism, violet is reflected: each colour goes its own way.
void Prism::drawSplitFan(const Ray& c, const Ray& f, double alpha1) {
    for (double n = nC; n < nF; n += 0.0001) {
        const double t = (n - nC) / (nF - nC);
        const Point P2 = c.P2 + (f.P2 - c.P2) * t;
        MCpaprsek.pen.line(1, kit::HSB2RGB(stage::rounded(t * violetHue), 100, 100))
            .polyline({P2, P2 + towards(Refraction{alpha1, n}.direction) * rayLength});
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Prism>("opt_hranol");

}  // namespace opt_hranol
