#include "sims/nuclear/atom_modely/layers.h"

#include "common/art.h"
#include "sims/nuclear/common/nucleus.h"

namespace atom_modely {

using kit::Point3;
using stage::Item;
using stage::Point;

void Par::ukaz(Point3 p, bool jeBlizko) {
    Item& ten = jeBlizko ? *blizky : *vzdaleny;
    ten.moveTo(obraz(p));
    ten.visible = true;
    (jeBlizko ? vzdaleny : blizky)->visible = false;
}

void Par::skryj() { blizky->visible = vzdaleny->visible = false; }

void Par::vymaz() {
    for (Item* vrstva : {blizky, vzdaleny}) {
        vrstva->moveTo(stred);
        vrstva->pen.clear();
    }
}

void Par::cara(stage::Colour barva) {
    for (Item* vrstva : {blizky, vzdaleny}) vrstva->pen.line(1, barva);
}

void Par::zacni(Point3 p) {
    for (Item* vrstva : {blizky, vzdaleny}) vrstva->pen.moveTo(p.y, p.z);
}

void Par::pokracuj(Point3 p) {
    const bool jeBlizko = blizko(p);
    (jeBlizko ? blizky : vzdaleny)->pen.lineTo(p.y, p.z);
    (jeBlizko ? vzdaleny : blizky)->pen.moveTo(p.y, p.z);
}

void Par::draha(const std::vector<Point3>& body, stage::Colour barva) {
    const auto obkresli = [&] {
        zacni(body.front());
        for (std::size_t i = 1; i < body.size(); ++i) pokracuj(body[i]);
    };
    for (Item* vrstva : {blizky, vzdaleny}) vrstva->pen.line(5, barva, 0.2);  // for the last row
    obkresli();
    cara(barva);
    obkresli();
}

std::vector<std::string> cisla(int kolik) {
    std::vector<std::string> vse;
    for (int i = 0; i < kolik; ++i) vse.push_back(std::to_string(i));
    return vse;
}

void kresliElektron(stage::Drawing& art, double polomer) {
    kit::ball(art, 0, 0, polomer, 0x6FB7FF);
    art.fill(0x14202E).rect(-0.5 * polomer, -0.12 * polomer, polomer, 0.24 * polomer).endFill();
}

Vrstvy::Vrstvy(Item& scena, const std::string& model, int drah,
               const std::vector<std::string>& elektrony, double polomerJadra)
    : MCpaprsek(std::size_t(drah)), MCelektron(elektrony.size()) {
    const auto vrstva = [&](bool blizka) {
        const auto pridej = [&](Par& par, const std::string& druh, const std::string& cislo) {
            const std::string dvakrat = cislo[0] == '_' ? cislo + cislo.substr(1) : cislo + cislo;
            Item& item = scena.add("MC" + druh + model + (blizka ? cislo : dvakrat));
            item.finger = stage::Finger::through;
            (blizka ? par.blizky : par.vzdaleny) = &item;
            return &item;
        };
        const std::vector<std::string> poradi = cisla(drah);
        for (std::size_t i = 0; i < MCpaprsek.size(); ++i)
            pridej(MCpaprsek[i], "paprsek", poradi[i])->alpha = blizka ? 1 : 0.6;
        for (std::size_t i = 0; i < MCelektron.size(); ++i) {
            Item* elektron = pridej(MCelektron[i], "elektron", elektrony[i]);
            kresliElektron(elektron->art, blizka ? 7 : 6);
            elektron->alpha = blizka ? 1 : 0.75;
        }
    };
    vrstva(false);
    MCjadro = &scena.add("MCjadro" + model);
    MCjadro->moveTo(stred);
    const double zar = 2.6 * polomerJadra;
    MCjadro->art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                      .stops = {{0, 0xFFD34D, 0.6}, {1, 0xFFD34D, 0}},
                                      .box = {-zar, -zar, 2 * zar, 2 * zar}});
    MCjadro->art.circle(0, 0, zar).endFill();
    const double nukleon = polomerJadra / 2.4;
    int i = 0;
    for (const Point p : kit::heap(10, nukleon, 0.72)) {
        if (i++ % 2 == 0)
            kit::proton(MCjadro->art, p, nukleon);
        else
            kit::neutron(MCjadro->art, p, nukleon);
    }
    vrstva(true);
}

}  // namespace atom_modely
