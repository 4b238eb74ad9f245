// Refraction of a plane wave by Huygens: wherever its front meets the boundary a wavelet starts,
// and grows at the speed of the second medium. The refracted front touches them all.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/soft_ground.h"
#include "sims/waves/common/plane_wave.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kv_lom_vlneni {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double rychlost = 5;        // px a tick: in the first medium
constexpr double speedOfSound = 340;  // m/s: the same
constexpr Point P{270, 236};          // where the front's foot meets the boundary
constexpr double kotaW = 54;          // px: the longest arrow
constexpr double L = kit::frontLength;
constexpr double farX = 890;  // px: there the incident wave has left the longest screen, too

// Angles in degrees.
struct Model {
    double alpha = 30;     // from the normal to the incident ray
    double rychlost2 = 3;  // px a tick: in the second medium

    double theta() const { return 90 - alpha; }  // from the boundary to the incident ray
    double beta() const {  // from the normal to the refracted ray: sin alpha / sin beta = v1 / v2
        const double sine = std::sin(stage::radians(alpha)) * rychlost2 / rychlost;
        return stage::degrees(std::asin(std::min(sine, 1.0)));
    }
    // Beyond it nothing gets into a faster medium.
    bool hasCriticalAngle() const { return rychlost2 > rychlost; }
    double criticalAngle() const {
        return hasCriticalAngle() ? stage::degrees(std::asin(rychlost / rychlost2)) : 90;
    }
    Point velocity() const { return stage::polar(rychlost, stage::radians(theta())); }  // px a tick
};

constexpr stage::Colour refractedColour = kit::newWaveColour;
constexpr stage::Colour firstMedium = 0xEFF6FC, secondMedium = 0xCFE2F0;

// --- What is set stands in the first medium, what follows from it in the second one, where the
// refracted wave never comes

constexpr stage::Rect controlsPlace{507, 54, 127, 177};

// The first or the second pair, its stepper below its slider.
kit::PairPlace columnPlace(int number, const std::string& symbol, const std::string& unit) {
    return {.x = 514,
            .y = 78.0 + 83 * number,
            .width = 114,
            .symbol = symbol,
            .unit = unit,
            .twoLines = true,
            .height = 32,
            .symbolWidth = 18,
            .stepper = 100,
            .unitWidth = 7};
}

// One of four rows below the boundary. Wavelets pass below its letters.
stage::Text& addReadout(Item& scene, const std::string& name, const std::string& symbol,
                        const std::string& unit, int row, stage::Colour colour = refractedColour) {
    stage::Text& text = kit::addValue(scene, name, symbol, unit, 14, P.y + 8 + 24 * row,
                                      {.size = 18, .colour = colour});
    kit::softGround(text, secondMedium);
    return text;
}

class Refraction : public stage::Module {
public:
    Refraction();

private:
    struct Ray {
        Item &arc, &shaft, &head;  // the arc carries the wave on
    };
    std::vector<Ray> addRays();
    void nastaveni();
    void showReadouts();
    void kresleni();
    void drawRefraction(double firstRadius);
    void drawFront(Point from, Point to);
    void showRefraction(bool);

    Model model;
    int pocet1 = -1;       // ticks since the first wavelet started
    bool hasLeft = false;  // the refracted front has left the picture

    kit::Wavelets wavelets{*this, refractedColour};
    Item& upper = add("upper");  // the first medium: the incident wave ends with it
    kit::WaveBand MCvlna1{upper, "MCvlna1", false, kit::incidentColour};  // the incident wave

    // The refracted wave: its front with the strip behind it, arcs that carry it on, and three
    // rays.
    Item& lower = add("lower");            // the second medium: the refracted wave begins with it
    Item& MCcelo2 = lower.add("MCcelo2");  // the thin line from which the arcs grow
    Item& MCcelo0 = lower.add("MCcelo0");  // the front, with its band
    std::vector<Ray> rays = addRays();
    double arcRadius = 0;  // px

    Item& MCosa1 = kit::addRay(*this, "MCosa1", P, true);   // the incident ray
    Item& MCosa2 = kit::addRay(*this, "MCosa2", P, false);  // the refracted ray
    Item& incidenceMark = kit::addAngleMark(*this, "incidenceMark", P, firstMedium);
    Item& MCuhel2 = kit::addAngleMark(*this, "MCuhel2", P, secondMedium);  // of the refracted ray
    Item& controls = add("MCskryt");
    Item& firstSpeed = add("firstSpeed");                  // a caption: the first medium's speed
    Item& MCAM = add("MCAM");                              // the critical angle
    stage::Text &textAM, &textALFA1, &textALFA2, &textV2;  // textALFA2: beta
    kit::Pair angle{*this,
                    "1",
                    {.minimum = 0, .maximum = 90, .value = 30, .step = 0.1},
                    columnPlace(0, "alpha", "°"),
                    [this] { nastaveni(); }};
    kit::Pair secondSpeed{*this,
                          "2",
                          {.minimum = 10, .maximum = 100, .value = 30, .scale = 10},
                          columnPlace(1, "v_2", ""),
                          [this] { nastaveni(); }};
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Refraction::Refraction()
    : Module(sceneSize),
      textAM(addReadout(MCAM, "textAM", "alpha_m", "°", 3)),
      textALFA1(addReadout(*this, "textALFA1", "alpha", "°", 1, palette::ink)),
      textALFA2(addReadout(*this, "textALFA2", "beta", "°", 2)),
      textV2(addReadout(*this, "textV2", "v_2", "[m.s^-1]", 0)) {
    kit::drawBoundary(*this, P, firstMedium, secondMedium);
    kit::softGround(firstSpeed, firstMedium);
    upper.clip = stage::Rect{-kit::beyond, -kit::beyond, 2 * kit::beyond, kit::beyond + P.y};
    lower.clip = stage::Rect{-kit::beyond, P.y, 2 * kit::beyond, kit::beyond};
    // Wavelets of the second medium: there is nothing of them in the first one.
    for (Item* wavelet : wavelets.circles) wavelet->clip = stage::Rect{-60, 0, 120, 60};
    kit::card(controls.art, controlsPlace);
    const std::string unit = "* " + stage::text(speedOfSound / rychlost) + " [m.s^-1]";
    controls.art.add(stage::formula(unit, 13, palette::ink), stage::at(540, 213));
    firstSpeed.art.add(stage::formula("v_1 = 340 [m.s^-1]", 18, palette::ink),
                       stage::at(14, P.y - 32));
    nastaveni();
}

std::vector<Refraction::Ray> Refraction::addRays() {
    std::vector<Ray> made;
    for (const std::string i : {"1", "2", "3"}) {
        made.push_back(
            {lower.add("MCvlnoplocha" + i), lower.add("MCkota" + i), lower.add("MCsipka" + i)});
        kit::arrowHead(made.back().head.art, refractedColour);
    }
    return made;
}

void Refraction::nastaveni() {
    model.rychlost2 = secondSpeed.value();
    const double critical = model.criticalAngle();
    model.alpha = std::min(angle.value(), critical);
    // The slider goes a little farther, so that one meets the critical angle.
    angle.slider.setRange(0, model.hasCriticalAngle() ? stage::rounded(critical, 1) + 1 : 90,
                          angle.value());
    showReadouts();

    const double alpha = model.alpha, beta = model.beta();
    firstSpeed.moveTo(0, alpha > 76 ? 44 - P.y : 0);  // a flat ray would run through it
    MCosa1.rotation = -alpha;
    MCosa2.rotation = 180 - beta;
    kit::drawAngle(incidenceMark, -90, -90 - alpha, "alpha", palette::ink);
    kit::drawAngle(MCuhel2, 90, 90 - beta, "beta", refractedColour);

    // From beyond the picture, so that the front's foot meets the boundary after whole ticks.
    const Point velocity = model.velocity();
    MCvlna1.start(P - velocity * kit::ticksToBoundary(P, velocity, model.theta()));
    MCvlna1.item.rotation = model.theta();
    wavelets.hide();
    showRefraction(false);
    arcRadius = 0;
    pocet1 = -1;
    hasLeft = false;
}

void Refraction::showReadouts() {
    MCAM.visible = model.hasCriticalAngle();
    textAM.setText(kit::fixed(1, model.criticalAngle()));
    textV2.setText(stage::text(model.rychlost2 * speedOfSound / rychlost));
    textALFA1.setText(kit::fixed(1, model.alpha));
    textALFA2.setText(kit::fixed(1, model.beta()));
}

void Refraction::kresleni() {
    if (hasLeft) nastaveni();
    MCvlna1.grow(model.velocity());
    MCvlna1.item.moveTo(MCvlna1.item.place() + model.velocity());
    if (model.theta() > 0 && MCvlna1.item.y >= P.y - 1e-9)
        drawRefraction(model.rychlost2 * ++pocet1);
}

// Wavelet k starts when the front's k-th quarter point meets the boundary.
void Refraction::drawRefraction(double firstRadius) {
    const double a = stage::radians(model.alpha), b = stage::radians(model.beta());
    const double frontHeight = L * std::sin(a);
    const Point direction{std::sin(b), std::cos(b)};  // of the refracted rays
    arcRadius = kit::WaveBand::nextArc(arcRadius, model.velocity());
    std::vector<Point> touches;  // where the refracted front touches the wavelets
    for (int k = 0; k < 5; ++k) {
        if (k > 0 && MCvlna1.item.y - k * frontHeight / 4 <= P.y) break;
        const Point middle{P.x + k * L / 4 / std::cos(a), P.y};
        const double r = std::max(firstRadius - (middle.x - P.x) * std::sin(b), 0.0);
        wavelets.show(std::size_t(k), middle, r);
        touches.push_back(middle + direction * r);
        if (k == 0 || k == 4 || r == 0) continue;

        const Ray& ray = rays[k - 1];
        for (Item* part : {&ray.arc, &ray.shaft, &ray.head}) {
            part->visible = true;
            part->moveTo(touches.back());
            part->rotation = 90 - model.beta();
        }
        ray.shaft.pen.clear();
        ray.shaft.pen.line(1.75, refractedColour)
            .moveTo(-std::min(r, kotaW), 0)
            .lineTo(-6, 0)
            .noLine();
        ray.arc.pen.clear();
        ray.arc.pen.line(1.25, refractedColour, 0.8);
        const double arc = std::min(arcRadius, r);  // px: never from beyond the boundary
        ray.arc.pen.arc(-arc, 0, arc, -90, 90).noLine();
    }
    if (touches.size() > 2) drawFront(touches.front(), touches.back());
    // How much of a ray has left the picture, 0 to 1. Screens that show more see the wave fade.
    const auto gone = [&](std::size_t k) {
        if (touches.size() <= k)  // it will begin farther on
            return stage::share(MCvlna1.item.x, sceneSize.width, farX);
        return std::max(stage::share(touches[k].x - sceneSize.width, 0, kotaW * direction.x),
                        stage::share(touches[k].y - sceneSize.height, 0, kotaW * direction.y));
    };
    const double left = std::min(gone(1), gone(3));
    lower.alpha = 1 - left;
    wavelets.fade(1 - left);
    hasLeft = left == 1;
}

void Refraction::drawFront(Point from, Point to) {
    const double length = distance(from, to);
    for (Item* part : {&MCcelo0, &MCcelo2}) {
        part->visible = true;
        part->moveTo(from);
        part->rotation = 90 - model.beta();
        part->pen.clear();
    }
    const stage::Gradient band{.stops = {{0, refractedColour, 0}, {1, refractedColour, 0.3}},
                               .box = {-50, 0, 50, 1}};
    MCcelo0.pen.fill(band).rect(-50, -length, 50, length).endFill();
    MCcelo0.pen.line(2.5, refractedColour).moveTo(0, 0).lineTo(0, -length).noLine();
    MCcelo2.pen.line(1.25, refractedColour, 0.5).moveTo(0, 0).lineTo(0, -length).noLine();
    MCcelo2.moveTo(from - stage::polar(arcRadius, stage::radians(90 - model.beta())));
}

void Refraction::showRefraction(bool wanted) {
    MCcelo0.visible = MCcelo2.visible = wanted;
    for (const Ray& ray : rays) ray.arc.visible = ray.shaft.visible = ray.head.visible = wanted;
}

}  // namespace

const stage::Registration here = stage::simulation<Refraction>("kv_lom_vlneni");

}  // namespace kv_lom_vlneni
