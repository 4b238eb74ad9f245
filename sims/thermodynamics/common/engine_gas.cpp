#include "sims/thermodynamics/common/engine_gas.h"

#include "stage/device.h"

namespace kit::engine {

using stage::Point;

void kresliPlyn(stage::Drawing& art, Point p, stage::Colour barva) {
    constexpr double r = 4.2;  // px
    stage::Gradient oblacek{.kind = stage::Gradient::radial,
                            .box = {p.x - r, p.y - r, 2 * r, 2 * r}};
    oblacek.stops = {{0, barva}, {0.42, barva, 0.95}, {0.55, barva, 0.4}, {1, barva, 0}};
    art.fill(oblacek).circle(p, r).endFill();
}

CparaMotor::CparaMotor(double scale, stage::Colour barva) {
    kresliPlyn(art, {}, 0xFFFFFF);
    setScale(scale);
    obarvi(barva);
}

void ukaz(const Castice& castice, bool ano) {
    for (CparaMotor* para : castice) para->visible = ano;
}

void rozmisti(const Castice& castice, const stage::Rect& napln, double neklid) {
    constexpr int sloupcu = 4, radku = 5;
    for (int k = 0; k < pocetPar; ++k)
        castice[k]->moveTo(napln.x + k / radku * napln.width / (sloupcu - 1) + los(neklid),
                           napln.y + k % radku * napln.height / (radku - 1) + los(neklid));
}

Proud::Proud(int frames, Draha draha, Point motor) : Film(frames, {}, false) {
    for (int k = 0; k < pocetPar; ++k) add("MCznacka" + std::to_string(k));
    pose([this, draha = std::move(draha), motor](int frame) {
        for (int k = 0; k < pocetPar; ++k) child(k).moveTo(motor + draha(k, frame));
    });
}

void unasej(const Castice& castice, const Proud& proud, double neklid) {
    for (int k = 0; k < pocetPar; ++k)
        castice[k]->moveTo(proud.znacka(k) + Point{los(neklid), los(neklid)});
}

Zasoba::Zasoba(const Proud& proud, const stage::Rect& potrubi, stage::Colour barva)
    : proud(proud), start(proud.znacka(pocetPar - 1).x) {
    for (int k = 0; k < pocetPar; ++k) kresliPlyn(rada.art, proud.znacka(k), barva);
    clip = potrubi;
}

void Zasoba::posun() {
    const double delka = rada.bounds().width, ujelo = proud.znacka(pocetPar - 1).x - start;
    rada.x = std::min(0.0, ujelo - delka);
}

Point naCeste(const std::vector<Point>& cesta, double px) {
    for (std::size_t i = 1; i < cesta.size(); ++i) {
        const double usek = distance(cesta[i - 1], cesta[i]);
        if (px < usek) return cesta[i - 1] + (cesta[i] - cesta[i - 1]) * (std::max(px, 0.0) / usek);
        px -= usek;
    }
    return cesta.back();
}

double delkaCesty(const std::vector<Point>& cesta) {
    double delka = 0;
    for (std::size_t i = 1; i < cesta.size(); ++i) delka += distance(cesta[i - 1], cesta[i]);
    return delka;
}

double los(double od, double po) { return od + (po - od) * stage::random(); }

}  // namespace kit::engine
