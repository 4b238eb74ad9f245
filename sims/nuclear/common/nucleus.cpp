#include "sims/nuclear/common/nucleus.h"

#include "common/art.h"
#include "stage/text.h"

namespace kit {

using stage::Drawing;
using stage::Point;

void proton(Drawing& art, Point p, double radius) { ball(art, p.x, p.y, radius, protonColour); }
void neutron(Drawing& art, Point p, double radius) { ball(art, p.x, p.y, radius, neutronColour); }

void alphaParticle(Drawing& art, double r) {
    const double d = 0.8 * r;
    proton(art, {-d, -d}, r);
    neutron(art, {d, -d}, r);
    neutron(art, {-d, d}, r);
    proton(art, {d, d}, r);
}

void electron(Drawing& art, double radius) {
    ball(art, 0, 0, radius, 0x2F62E8);
    art.fill(0xFFFFFF).rect(-0.55 * radius, -0.13 * radius, 1.1 * radius, 0.26 * radius).endFill();
}

void antineutrino(Drawing& art, double radius) { ball(art, 0, 0, radius, 0xF0B429); }

std::vector<Point> nucleusPlaces() {
    std::vector<Point> places;
    for (const NucleusRing& ring : nucleusRings) {
        for (int j = 0; j < ring.nucleons; ++j) {
            const double angle = stage::radians(j * 360.0 / ring.nucleons);
            places.push_back(stage::polar(ring.radius, angle));
        }
    }
    return places;
}

namespace {

// As many rings as a disc has room for, from its rim inward, their nucleons `step` apart.
std::vector<NucleusRing> ringsWithin(double radius, double step) {
    std::vector<NucleusRing> rings;
    for (; radius > 0.3 * step; radius -= 0.87 * step)
        rings.push_back({int(2 * stage::pi * radius / step), radius});
    rings.push_back({1, 0});
    return rings;
}

int nucleonsIn(const std::vector<NucleusRing>& rings) {
    int all = 0;
    for (const NucleusRing& ring : rings) all += ring.nucleons;
    return all;
}

}  // namespace

std::vector<Point> heap(int nucleons, double nucleonRadius, double spread) {
    const double step = 1.9 * spread * nucleonRadius;
    std::vector<NucleusRing> rings;
    if (nucleons <= 4) {
        constexpr std::array radius{0.0, 0.8, 0.95, 1.13};  // of a ring of 1 to 4
        rings = {{nucleons, radius[nucleons - 1] * nucleonRadius}};
    } else {
        for (double rim = 0; nucleonsIn(rings) < nucleons; rim += 0.05 * step)
            rings = ringsWithin(rim, step);
        rings.front().nucleons -= nucleonsIn(rings) - nucleons;
    }
    std::vector<Point> places;
    double first = 225;  // degrees
    for (const NucleusRing& ring : rings) {
        for (int i = 0; i < ring.nucleons; ++i) {
            const double a = stage::radians(first + 360.0 * i / ring.nucleons);
            places.push_back(stage::polar(ring.radius, a));
        }
        first += 180.0 / ring.nucleons;  // the next ring's stand in its gaps
    }
    return places;
}

Drawing nuclide(const std::string& symbol, int A, int Z, double size, stage::Colour colour) {
    const stage::TextFormat letters{.size = size, .colour = colour, .bold = true};
    const stage::TextFormat digits{.size = 0.6 * size, .colour = colour};
    const stage::TextSize s = stage::measure(symbol, letters);
    Drawing art;
    art.add(stage::outlines(symbol, letters), stage::at(-s.width / 2, -s.height / 2));
    const auto number = [&](int n, double middle) {
        const std::string text = std::to_string(n);
        const stage::TextSize t = stage::measure(text, digits);
        art.add(stage::outlines(text, digits),
                stage::at(-s.width / 2 - 0.06 * size - t.width, middle - t.height / 2));
    };
    number(A, -0.34 * size);
    number(Z, 0.34 * size);
    return art;
}

}  // namespace kit
