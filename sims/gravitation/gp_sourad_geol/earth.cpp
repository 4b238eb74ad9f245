#include "sims/gravitation/gp_sourad_geol/earth.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace gp_sourad_geol {

using kit::Globe;
using kit::Place;
using stage::Colour;
using stage::Drawing;

namespace {

constexpr double tlusta = 1;  // px: lines that have a meaning of their own

// The pin's own parallel and meridian lie on the equator and the prime meridian, or beside them.
void rovnik(Drawing& pen, const Globe& globe, Place spendlik) {
    globe.vytvorRovnobezku(spendlik.sirka, pen, barva_oranzova, tlusta);
    if (spendlik.sirka != 0) globe.vytvorRovnobezku(0, pen, barva_cervena, tlusta);
}

void nultyPolednik(Drawing& pen, const Globe& globe, Place spendlik) {
    if (spendlik.delka != 0) globe.vytvorPolednik(0, pen, barva_cervena, tlusta);
    globe.vytvorPolednik(spendlik.delka, pen, barva_oranzova, tlusta);
}

// Fills a part of a circle around the globe's middle: all of it faintly, and the angle from 0 to
// `uhel`.
template <class Kruznice>  // degrees along the circle -> place
void vysec(Drawing& pen, const Globe& globe, Colour barva, int od, int po, double uhel,
           Kruznice kruznice) {
    const auto bod = [&](int stupen) {
        const kit::Point3 p = globe.dejSouradnice(kruznice(stupen));
        return stage::Point{p.x, p.y};
    };
    std::vector<stage::Point> rovina, cast{{0, 0}};
    for (int i = od; i <= po; ++i) rovina.push_back(bod(i));
    const int smer = uhel < 0 ? -1 : 1;
    for (int i = 0; i * smer <= uhel * smer; i += smer) cast.push_back(bod(i));
    pen.noLine()
        .fill(barva, 0.1)
        .polygon(rovina)
        .endFill()
        .fill(barva, 0.3)
        .polygon(cast)
        .endFill();
}

void vytvorVysecDelka(double delka, Drawing& pen, const Globe& globe, Colour barva) {
    vysec(pen, globe, barva, -180, 180, delka, [](int stupen) { return Place{0, double(stupen)}; });
}

void vytvorVysecSirka(Place misto, Drawing& pen, const Globe& globe, Colour barva) {
    vysec(pen, globe, barva, -90, 90, misto.sirka, [&](int stupen) {
        return Place{double(stupen), misto.delka};
    });
}

}  // namespace

void nakresliZemi(Drawing& pen, const Globe& globe, const Cary& cary, Place spendlik) {
    pen.clear();
    globe.vytvorPevninu(pen);

    constexpr double obratnik = 23.45, polarniKruh = 66.55;  // degrees
    if (cary.obratnik1) globe.vytvorRovnobezku(obratnik, pen, barva_obratnik, tlusta);
    if (cary.obratnik2) globe.vytvorRovnobezku(-obratnik, pen, barva_obratnik, tlusta);
    if (cary.polarniKruh1) globe.vytvorRovnobezku(polarniKruh, pen, barva_seda, tlusta);
    if (cary.polarniKruh2) globe.vytvorRovnobezku(-polarniKruh, pen, barva_seda, tlusta);
    for (int sirka = 10; cary.rovnobezky && sirka <= 80; sirka += 10) {
        for (const int strana : {sirka, -sirka}) globe.vytvorRovnobezku(strana, pen, barva_site);
    }
    rovnik(pen, globe, spendlik);
    for (int delka = 10; cary.poledniky && delka <= 350; delka += 10)
        globe.vytvorPolednik(delka, pen, barva_site);
    nultyPolednik(pen, globe, spendlik);

    globe.vytvorPobrezi(pen);
}

void nakresliCestu(Drawing& pen, const Globe& globe, Place odkud, Place kam) {
    const kit::Point3 a = globe.dejSouradnice(odkud), b = globe.dejSouradnice(kam);
    const double R2 = globe.polomer * globe.polomer;
    const double uhel = std::acos(std::clamp((a.x * b.x + a.y * b.y + a.z * b.z) / R2, -1.0, 1.0));
    if (std::sin(uhel) < 1e-6) return;  // one place, or opposite ones: no way is the shortest
    constexpr int dilku = 60;
    for (const stage::LineStyle& tah :
         {stage::LineStyle{3.5, 0x2A3B52}, stage::LineStyle{1.75, 0xFFFFFF}}) {
        pen.line(tah);
        bool kresli = false;
        for (int i = 0; i <= dilku; ++i) {
            const double t = double(i) / dilku;
            const kit::Point3 p = a * (std::sin((1 - t) * uhel) / std::sin(uhel)) +
                                  b * (std::sin(t * uhel) / std::sin(uhel));
            if (kresli && !isHidden(p)) {
                pen.lineTo(p.x, p.y);
            } else {
                pen.moveTo(p.x, p.y);
            }
            kresli = !isHidden(p);
        }
    }
    pen.noLine();
}

void nakresliVysece(Drawing& pen, const Globe& globe, Place spendlik) {
    pen.clear();
    rovnik(pen, globe, spendlik);
    nultyPolednik(pen, globe, spendlik);
    vytvorVysecDelka(spendlik.delka, pen, globe, barva_cervena);
    vytvorVysecSirka(spendlik, pen, globe, barva_modra);
}

}  // namespace gp_sourad_geol
