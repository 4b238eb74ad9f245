#include "sims/light/common/principal_ray.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "sims/light/common/ray_diagram.h"
#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double rychlost = 150;        // px/s
constexpr double prirustek = 1.0 / 24;  // s in a frame
constexpr double velikost = 34;         // px: a button
constexpr double tloustka = 1.75;       // px: a ray

void kresliTlacitko(stage::Drawing& d, int vzhled, stage::Colour barva) {
    const bool vypnuty = vzhled == Paprsek::vypnuty;
    const stage::Colour znak = vypnuty ? barva : palette::card;
    d.line(2.5, barva)
        .fill(vypnuty ? palette::card : barva)
        .circle(velikost / 2, velikost / 2, velikost / 2 - 2)
        .endFill()
        .noLine()
        .fill(znak);
    if (vzhled == Paprsek::bezi)
        d.rect(11, 10, 4.5, 14).rect(18.5, 10, 4.5, 14);
    else
        d.polygon({{12.5, 9.5}, {25, 17}, {12.5, 24.5}});
    d.endFill();
}

}  // namespace

Paprsek::Paprsek(stage::Item& scene, const PopisPaprsku& popis, stage::Item& nahled,
                 const bool& zastavPaprsky)
    : tlacitko(scene.add<stage::Film>(
          popis.tlacitko, 4,
          [barva = popis.barva](stage::Drawing& d, int vzhled) {
              kresliTlacitko(d, vzhled, barva);
          },
          false)),
      barva(popis.barva),
      plna(scene.add(std::string("MCpaprsek") + popis.cislo)),
      carkovana(scene.add(std::string("MCpaprsek") + popis.cislo + popis.cislo)),
      sipka(scene.add(popis.sipka)),
      tlacitkoStop(scene.add(std::string(popis.tlacitko) + "Stop")),
      nahled(nahled),
      zastavPaprsky(zastavPaprsky),
      kresliPaprsek(tlacitko, [this] { tik(); }) {
    arrowHead(sipka.art, barva, 0, 13);
    for (stage::Item* vrstva : {&plna, &carkovana, &sipka}) vrstva->finger = stage::Finger::through;
    // A finger may touch it all over the free place above the button.
    tlacitkoStop.art.fill(0, 0)
        .rect(13 - velikost, -22, velikost + 8, 32)
        .endFill()
        .fill(palette::halt)
        .circle(10, 10, 9)
        .endFill()
        .line(2.5, palette::card)
        .moveTo(6.5, 6.5)
        .lineTo(13.5, 13.5)
        .moveTo(13.5, 6.5)
        .lineTo(6.5, 13.5)
        .noLine();
    tlacitko.handCursor = tlacitkoStop.handCursor = true;
    tlacitko.onTap = [this](auto&) {
        switch (tlacitko.frame()) {
            case vypnuty:
                udelej();
                nastavVzhled(bezi);
                break;
            case bezi:
                nastavVzhled(keSmazani);
                break;
            case keSmazani:
                nastavVzhled(stoji);
                break;
            default:
                nastavVzhled(bezi);
        }
    };
    tlacitkoStop.onTap = [this](auto&) { vypni(); };
    sipka.visible = tlacitkoStop.visible = false;
}

void Paprsek::umistiTlacitko(double x, double y) {
    tlacitko.moveTo(x, y);
    tlacitkoStop.moveTo(x + velikost - 13, y - 10);
}

void Paprsek::vypredu(stage::Item& scene) {
    scene.raise(tlacitko);
    scene.raise(tlacitkoStop);
}

void Paprsek::nastavVzhled(Vzhled vzhled) {
    tlacitko.goTo(vzhled);
    tlacitkoStop.visible = vzhled == keSmazani;
}

void Paprsek::udelej(bool poprve) {
    zrus();
    cas = 0;
    uvod = poprve;
    usek = 0;
    zacina = kresli = true;
    if (cesta.body.size() < 2) return;
    // It comes in from beyond the scene.
    const Point vstup = cesta.body[0], predtim = vstup + vstup - cesta.body[1];
    plna.pen.line(tloustka, barva).moveTo(predtim).lineTo(vstup);
    kresliPaprsek.start();
}

void Paprsek::zrus() {
    plna.pen.clear();
    carkovana.pen.clear();
    sipka.visible = false;
    kresliPaprsek.stop();
}

void Paprsek::vypni() {
    nastavVzhled(vypnuty);
    zrus();
}

void Paprsek::tik() {
    if (tlacitko.frame() >= keSmazani) return;
    cas += prirustek;
    if (!kresli || (!uvod && cas > 0.3)) nahled.pen.clear();
    const Point od = cesta.body[usek], po = cesta.body[usek + 1];
    const bool posledni = usek + 2 == cesta.body.size();
    if (zacina) {
        if (!kresli || usek > 0) cas = 0;
        sipka.moveTo(od);
        sipka.rotation = stage::degrees(std::atan2(po.y - od.y, po.x - od.x));
        sipka.visible = true;
        zacina = false;
        return;
    }
    const double draha = rychlost * cas, delka = distance(od, po);
    const double carky =
        kresli && posledni && !cesta.carky.empty() ? distance(cesta.carky[0], cesta.carky[1]) : 0;
    const bool konec = draha >= delka && draha >= carky;
    const Point hrot = konec || delka == 0 ? po : od + (po - od) * (draha / delka);
    sipka.moveTo(hrot);
    if (kresli) {
        const Point kam = draha >= delka && posledni ? zaKraj(od, po) : hrot;
        plna.pen.lineTo(kam);
        if (carky > 0)
            carkuj(draha < carky
                       ? draha
                       : distance(cesta.carky[0], zaKraj(cesta.carky[0], cesta.carky[1])));
    }
    if (!konec) return;
    zacina = true;
    if (!posledni) {
        ++usek;
        return;
    }
    if (kresli && !cesta.normala.empty())
        carkovana.pen.line(0.75, palette::softInk, 0.6).polyline(cesta.normala).noLine();
    if (!kresli && zastavPaprsky && cesta.zastavi) nastavVzhled(stoji);
    kresli = false;
    usek = 0;
}

// The dashes grow as the ray does.
void Paprsek::carkuj(double draha) {
    const Point od = cesta.carky[0], po = cesta.carky[1];
    carkovana.pen.clear();
    carkovana.pen.line(tloustka, barva);
    carkovanaUsecka(carkovana.pen, od, od + (po - od) * (draha / distance(od, po)));
}

void carkovanaUsecka(stage::Drawing& d, Point od, Point po) {
    const double delka = distance(od, po);
    if (delka == 0) return;
    const Point smer = (po - od) * (1 / delka);
    for (double t = 0; t < delka; t += 2 * srafa) {
        const Point a = od + smer * t, b = od + smer * std::min(t + srafa, delka);
        d.moveTo(a).lineTo(b);
    }
}

}  // namespace kit
