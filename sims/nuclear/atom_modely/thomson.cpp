#include <cmath>

#include "common/art.h"
#include "sims/nuclear/atom_modely/models.h"

namespace atom_modely {

using kit::Point3;

namespace {

constexpr double rotaceY = -30;         // degrees: the view
constexpr double step = 3 * prirustek;  // rad: from one electron to the next, as they are moved
constexpr int pocetElektronu1 = 10;     // the outer ones

struct Place {
    double r, theta, phi;  // px, degrees from the z axis, degrees about it
};
constexpr std::array<Place, 14> places{{{170, 90, 0},
                                        {170, 90, 45},
                                        {170, 90, 315},
                                        {170, 90, 90},
                                        {170, 90, -90},
                                        {170, 135, 0},
                                        {170, 45, 0},
                                        {170, 180, 0},
                                        {170, 135, 90},
                                        {170, 135, -90},
                                        {130, 135, -55},
                                        {130, 135, 55},
                                        {130, 45, -55},
                                        {130, 45, 55}}};

// Where an electron is drawn.
stage::Point dejSouradniceT(double r, const Place& place) {
    const double theta = stage::radians(place.theta), phi = stage::radians(place.phi);
    const Point3 p{std::sin(theta) * std::cos(phi), std::sin(theta) * std::sin(phi),
                   std::cos(theta)};
    return image(kit::turnedY(p * r, rotaceY));
}

// The positive charge is everywhere in the ball: as many signs as electrons, none behind one.
void drawBall(stage::Drawing& art) {
    constexpr double r = 188;  // px: a trembling electron stays inside
    art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFC7A0, 0.75}, {0.75, 0xE0704A, 0.6}, {1, 0xA83A2C, 0.75}},
                        .box = {-r, -r, 2 * r, 2 * r},
                        .turn = -135,
                        .focus = 0.45});
    art.circle(0, 0, r).endFill();
    art.line(1.5, 0xFFB591, 0.7).circle(0, 0, r).noLine();
    art.line(2.2, 0xFFFFFF, 0.33);
    constexpr double spacing = 86, arm = 5.5;
    for (int i = -2; i <= 2; ++i) {
        for (int j = -2; j <= 2; ++j) {
            const double x = spacing * (i + 0.5 * (j & 1)), y = 0.87 * spacing * (j + 0.5);
            if (std::hypot(x, y) > r - 14) continue;
            art.moveTo(x - arm, y).lineTo(x + arm, y);
            art.moveTo(x, y - arm).lineTo(x, y + arm);
        }
    }
    art.noLine();
}

}  // namespace

Thomson::Thomson(stage::Item& scene) {
    stage::Item& ball = scene.add("ball");
    ball.moveTo(centre);
    drawBall(ball.art);
    for (std::size_t i = 0; i < places.size(); ++i) {
        MCelektron.push_back(&scene.add("MCelektron" + std::to_string(i)));
        drawElectron(MCelektron[i]->art, 11);
    }
}

void Thomson::enter() {
    cas = 0;
    for (std::size_t i = 0; i < places.size(); ++i)
        MCelektron[i]->moveTo(dejSouradniceT(places[i].r, places[i]));
}

void Thomson::nakresli() {
    for (int i = 0; i < int(places.size()); ++i) {
        cas += step;
        const bool isOuter = i < pocetElektronu1;
        const int index = isOuter ? i : i - pocetElektronu1;
        const double displacement = (isOuter ? 5 : 3) * std::sin(cas + 10 * step * index);
        const Place& place = places[i];
        MCelektron[i]->moveTo(dejSouradniceT(place.r - displacement, place));
    }
}

}  // namespace atom_modely
