#include "sims/nuclear/atom_modely/layers.h"

#include "common/art.h"
#include "sims/nuclear/common/nucleus.h"

namespace atom_modely {

using kit::Point3;
using stage::Item;
using stage::Point;

void NearAndFar::show(Point3 p, bool isNear) {
    Item& shown = isNear ? *near : *far;
    shown.moveTo(image(p));
    shown.visible = true;
    (isNear ? far : near)->visible = false;
}

void NearAndFar::hide() { near->visible = far->visible = false; }

void NearAndFar::clear() {
    for (Item* layer : {near, far}) {
        layer->moveTo(centre);
        layer->pen.clear();
    }
}

void NearAndFar::setPen(stage::Colour colour) {
    for (Item* layer : {near, far}) layer->pen.line(1, colour);
}

void NearAndFar::moveTo(Point3 p) {
    for (Item* layer : {near, far}) layer->pen.moveTo(p.y, p.z);
}

void NearAndFar::lineTo(Point3 p) {
    const bool isNear = liesNear(p);
    (isNear ? near : far)->pen.lineTo(p.y, p.z);
    (isNear ? far : near)->pen.moveTo(p.y, p.z);
}

void NearAndFar::drawOrbit(const std::vector<Point3>& points, stage::Colour colour) {
    const auto trace = [&] {
        moveTo(points.front());
        for (std::size_t i = 1; i < points.size(); ++i) lineTo(points[i]);
    };
    for (Item* layer : {near, far}) layer->pen.line(5, colour, 0.2);  // to be seen from afar
    trace();
    setPen(colour);
    trace();
}

std::vector<std::string> numbers(int howMany) {
    std::vector<std::string> all;
    for (int i = 0; i < howMany; ++i) all.push_back(std::to_string(i));
    return all;
}

void drawElectron(stage::Drawing& art, double radius) {
    kit::ball(art, 0, 0, radius, 0x6FB7FF);
    art.fill(0x14202E).rect(-0.5 * radius, -0.12 * radius, radius, 0.24 * radius).endFill();
}

Layers::Layers(Item& scene, const std::string& model, int orbits,
               const std::vector<std::string>& electrons, double nucleusRadius)
    : MCpaprsek(std::size_t(orbits)), MCelektron(electrons.size()) {
    const auto addLayer = [&](bool isNear) {
        const auto add = [&](NearAndFar& pair, const std::string& kind, const std::string& number) {
            const std::string twice =
                number[0] == '_' ? number + number.substr(1) : number + number;
            Item& item = scene.add("MC" + kind + model + (isNear ? number : twice));
            item.finger = stage::Finger::through;
            (isNear ? pair.near : pair.far) = &item;
            return &item;
        };
        const std::vector<std::string> orbitNumbers = numbers(orbits);
        for (std::size_t i = 0; i < MCpaprsek.size(); ++i)
            add(MCpaprsek[i], "paprsek", orbitNumbers[i])->alpha = isNear ? 1 : 0.6;
        for (std::size_t i = 0; i < MCelektron.size(); ++i) {
            Item* electron = add(MCelektron[i], "elektron", electrons[i]);
            drawElectron(electron->art, isNear ? 7 : 6);
            electron->alpha = isNear ? 1 : 0.75;
        }
    };
    addLayer(false);
    nucleus = &scene.add("MCjadro" + model);
    nucleus->moveTo(centre);
    const double glow = 2.6 * nucleusRadius;
    nucleus->art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                      .stops = {{0, 0xFFD34D, 0.6}, {1, 0xFFD34D, 0}},
                                      .box = {-glow, -glow, 2 * glow, 2 * glow}});
    nucleus->art.circle(0, 0, glow).endFill();
    // Neon: ten protons for the ten electrons, and as many neutrons.
    const double nucleonRadius = nucleusRadius / 3.4;
    int i = 0;
    for (const Point p : kit::heap(20, nucleonRadius, 0.72)) {
        if (i++ % 2 == 0)
            kit::proton(nucleus->art, p, nucleonRadius);
        else
            kit::neutron(nucleus->art, p, nucleonRadius);
    }
    addLayer(true);
}

}  // namespace atom_modely
