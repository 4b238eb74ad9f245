#include <utility>

#include "sims/nuclear/atom_modely/models.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace atom_modely {

namespace palette = stage::palette;

namespace {

constexpr stage::Colour positive = 0xFF9A5A, negative = 0x5AA8FF;  // the wave's two signs

enum Subshell { s1, s2, p2, s3 };

// A cloud that is thickest at parts of its radius.
void cloud(stage::Drawing& art, double radius, std::vector<stage::Stop> density) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = std::move(density),
                             .box = {-radius, -radius, 2 * radius, 2 * radius}});
    art.circle(0, 0, radius).endFill();
}

void drawSphere(stage::Drawing& art, int n) {
    if (n == 1) cloud(art, 46, {{0, 0xFFF2C8, 0.95}, {0.5, 0xFFD34D, 0.7}, {1, 0xFFD34D, 0}});
    if (n == 2)
        cloud(art, 112,
              {{0, negative, 0.5},
               {0.2, negative, 0.15},
               {0.4, positive, 0},
               {0.68, positive, 0.55},
               {1, positive, 0}});
    // Its outer shell is positive too, but violet, to be told from the clouds inside it.
    if (n == 3)
        cloud(art, 190,
              {{0, positive, 0.4},
               {0.15, positive, 0},
               {0.35, negative, 0.25},
               {0.5, negative, 0},
               {0.78, 0xB48CFF, 0.55},
               {1, 0xB48CFF, 0}});
}

// Two lobes along an axis, of opposite signs.
void drawLobes(stage::Drawing& art, double degrees, double length, double halfWidth) {
    const double a = stage::radians(degrees);
    for (const double side : {1.0, -1.0}) {
        const stage::Colour colour = side > 0 ? positive : negative;
        stage::Drawing lobe;
        lobe.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, stage::mix(colour, 0xFFFFFF, 0.35), 0.85},
                                            {0.6, colour, 0.6},
                                            {1, colour, 0.05}},
                                  .box = {-length / 2, -halfWidth, length, 2 * halfWidth}});
        lobe.ellipse(0, 0, length / 2, halfWidth).endFill();
        art.add(lobe, stage::turnedAt(stage::polar(side * length / 2, a), a));
    }
}

void drawSubshell(stage::Drawing& art, Subshell subshell) {
    if (subshell == p2) return drawLobes(art, -35, 150, 42);
    drawSphere(art, subshell == s1 ? 1 : subshell == s2 ? 2 : 3);
}

}  // namespace

Schrodinger::Schrodinger(stage::Item& scene) {
    const auto add = [&](const char* name) -> stage::Drawing& {
        stage::Item& item = scene.add(name);
        item.finger = stage::Finger::through;
        item.moveTo(centre);
        clouds.push_back(&item);
        return item.art;
    };
    drawSphere(add("MC1s"), 1);
    drawSphere(add("MC2s"), 2);
    drawLobes(add("MC2px"), 0, 150, 42);
    drawLobes(add("MC2py"), 90, 150, 42);
    drawLobes(add("MC2pz"), -45, 120, 38);
    drawSphere(add("MC3s"), 3);

    const struct {
        const char *name, *caption;
        Subshell subshell;
        double scale;
        int firstCloud;
    } rows[] = {{"MCorbital1s", "1s", s1, 0.3, 0},
                {"MCorbital2s", "2s", s2, 0.15, 1},
                {"MCorbital2p", "2p", p2, 0.11, 2},
                {"MCorbital3s", "3s", s3, 0.09, 5}};
    double y = 112;
    for (const auto& r : rows) {
        auto& b = scene.add<stage::Button>(r.name, "", 84, 40);
        b.moveTo(12, y);
        y += 46;
        // Bright while its cloud is seen, with a bright rim while it changes next.
        b.setLook([this, r](stage::Drawing& d, stage::ButtonState state) {
            const bool isShown = orbitaly > r.firstCloud;
            d.line(1.5, state != stage::ButtonState::disabled ? 0x8FC3FF : 0x42566C);
            d.fill(state == stage::ButtonState::pressed ? 0x35577D : isShown ? 0x24405F : 0x1B2A3B);
            d.roundRect(1, 1, 82, 38, 9).endFill().noLine();
            stage::Drawing small;
            drawSubshell(small, r.subshell);
            d.add(small, {r.scale, 0, 0, r.scale, 24, 20});
            d.add(stage::outlines(
                      r.caption,
                      {.size = 18, .colour = isShown ? 0xFFFFFFu : 0x8496A8u, .bold = true}),
                  stage::at(48, 9));
        });
        b.onTap = [this](auto&) { tlacitkoKlikOrbital(); };
        buttons.push_back(&b);
    }
    auto& all = scene.add<stage::Button>("tlacitkoOrbitaly", "", 84, 44);
    all.moveTo(12, 344);
    all.setLook([](stage::Drawing& d, stage::ButtonState state) {
        d.fill(state == stage::ButtonState::pressed ? palette::ink : palette::go);
        d.roundRect(0, 0, 84, 44, 11).endFill();
        d.line(3, 0xFFFFFF).moveTo(16, 22).lineTo(30, 22).moveTo(23, 15).lineTo(23, 29);
        d.moveTo(54, 22).lineTo(68, 22).noLine();
        d.line(1.5, 0xFFFFFF, 0.6).moveTo(46, 12).lineTo(38, 32).noLine();
    });
    all.onTap = [this](auto&) { tlacitkoKlikOrbital(); };
}

void Schrodinger::enter() {
    orbitaly = 5;
    nahoruO = false;
    show();
}

// With all clouds shown, or none, the direction turns round.
void Schrodinger::tlacitkoKlikOrbital() {
    orbitaly += nahoruO ? 1 : -1;
    if (orbitaly > 6) {
        orbitaly = 5;
        nahoruO = false;
    }
    if (orbitaly < 0) {
        orbitaly = 1;
        nahoruO = true;
    }
    show();
}

// The one button that is left names the subshell that changes next.
void Schrodinger::show() {
    // The subshell whose cloud the next tap adds or takes away, by the number of clouds shown.
    constexpr std::array<Subshell, 7> added{s1, s2, p2, p2, p2, s3, s3};
    constexpr std::array<Subshell, 7> removed{s1, s1, s2, p2, p2, p2, s3};
    const auto shown = std::size_t(orbitaly);
    const auto next = std::size_t((nahoruO ? added : removed)[shown]);
    for (std::size_t i = 0; i < buttons.size(); ++i) buttons[i]->setEnabled(i == next);
    for (std::size_t i = 0; i < clouds.size(); ++i) clouds[i]->visible = i < shown;
}

}  // namespace atom_modely
