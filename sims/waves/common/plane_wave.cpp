#include "sims/waves/common/plane_wave.h"

#include <cmath>

#include "common/art.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

constexpr double nejvetsiOblouk = 25;  // px: then the arcs begin anew
constexpr stage::Colour barvaVlny = 0x2367C9;

VlnovyPas::VlnovyPas(stage::Item& scene, const std::string& name, bool zrcadleny)
    : item(scene.add(name)), nahoru(zrcadleny ? 1 : -1) {
    item.finger = stage::Finger::through;
    const stage::Gradient pas{.stops = {{0, barvaVlny, 0}, {1, barvaVlny, 0.35}},
                              .box = {-90, 0, 90, 1}};
    item.art.fill(pas)
        .rect(-90, nahoru < 0 ? -delkaCela : 0, 90, delkaCela)
        .endFill()
        .line(2.5, barvaVlny)
        .moveTo(0, 0)
        .lineTo(0, nahoru * delkaCela)
        .noLine();
}

void VlnovyPas::vynuluj() {
    oblouk = 0;
    item.pen.clear();
}

void VlnovyPas::rust(double o) {
    oblouk += o / 2;
    if (oblouk >= nejvetsiOblouk) oblouk = 0;
    item.pen.clear();
    item.pen.line(1.25, barvaVlny, 0.8);
    for (double kde : {0.25, 0.5, 0.75}) item.pen.arc(0, nahoru * kde * delkaCela, oblouk, -90, 90);
    item.pen.noLine();
}

Vlnky::Vlnky(stage::Item& scene, stage::Colour barva) {
    for (std::size_t i = 0; i < MCvlnaTvorba.size(); ++i) {
        const std::string n = std::to_string(i + 1);
        MCvlnaTvorba[i] = &scene.add("MCvlnaTvorba" + n);
        MCstred[i] = &scene.add("MCstred" + n);
        MCvlnaTvorba[i]
            ->art.line({.width = 1.25, .colour = barva, .alpha = 0.75, .scales = false})
            .circle(0, 0, 50)
            .noLine();
        MCstred[i]->art.fill(palette::ink).circle(0, 0, 2.5).endFill();
        MCvlnaTvorba[i]->finger = MCstred[i]->finger = stage::Finger::through;
    }
}

void Vlnky::skryj() {
    for (std::size_t i = 0; i < MCvlnaTvorba.size(); ++i)
        MCvlnaTvorba[i]->visible = MCstred[i]->visible = false;
}

void Vlnky::ukaz(std::size_t i, stage::Point stred, double polomer) {
    MCvlnaTvorba[i]->visible = MCstred[i]->visible = true;
    MCvlnaTvorba[i]->moveTo(stred);
    MCstred[i]->moveTo(stred);
    MCvlnaTvorba[i]->setSize(2 * polomer, 2 * polomer);
}

double cestaKRozhrani(stage::Point P, stage::Point krok, double theta) {
    return theta >= 45
               ? std::floor(P.y / krok.y) + 1
               : std::floor((P.x + delkaCela * std::sin(stage::radians(theta))) / krok.x) + 1;
}

stage::Item& pridejOsu(stage::Item& scene, const std::string& name, stage::Point P) {
    stage::Item& osa = scene.add(name);
    osa.moveTo(P);
    osa.art.line(1, palette::softInk, 0.8).moveTo(0, 0).lineTo(0, -420).noLine();
    osa.finger = stage::Finger::through;
    return osa;
}

PairPlace vSloupci(double y, const std::string& znacka, const std::string& jednotka) {
    return {.x = 508, .y = y, .width = 124, .symbol = znacka, .unit = jednotka, .twoLines = true};
}

void kresliRozhrani(stage::Drawing& d, double x, stage::Colour nahore, stage::Colour dole) {
    d.fill(nahore)
        .rect(0, 0, 500, rozhrani)
        .endFill()
        .fill(dole)
        .rect(0, rozhrani, 500, 400 - rozhrani)
        .endFill();
    d.line(1.5, palette::ink).moveTo(0, rozhrani).lineTo(500, rozhrani).line(1, palette::softInk);
    for (double y = 30; y < 390; y += 12) d.moveTo(x, y).lineTo(x, y + 7);
    d.noLine().fill(palette::paper).rect(500, 0, 140, 400).endFill();
}

}  // namespace kit
