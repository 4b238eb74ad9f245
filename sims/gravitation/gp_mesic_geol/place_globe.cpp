#include "sims/gravitation/gp_mesic_geol/place_globe.h"

#include <cmath>

#include "common/art.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double polomer = 55;                             // px
constexpr double tloustka = 1;                             // px
constexpr double StartOtocenoX = 90, StartOtocenoZ = 100;  // degrees
constexpr stage::Colour barva_oranzova = 0xFFFF00, barva_cervena = 0xFF6699, barva_seda = 0xBBBBBB,
                        barva_site = 0x0099FF;
constexpr double sirkaCiselniku = 140, vyskaCiselniku = 42;  // px

// The place's own lines are yellow; on the pale globe they have dark edges.
constexpr struct Tah {
    stage::Colour barva;
    double sirka;  // px
} zluta[] = {{0x3D4A5C, 2.75}, {barva_oranzova, tloustka}};

// What a stepper sets: a parallel or a meridian of a tiny globe.
void znak(Drawing& art, Point stred, bool rovnobezka) {
    constexpr double r = 9;
    art.line(1, barva_site).fill(0xBFE0F2).circle(stred, r).endFill();
    for (const Tah& tah : zluta) {
        art.line(tah.sirka, tah.barva);
        if (rovnobezka) {
            art.moveTo(stred.x - 0.87 * r, stred.y - 0.4 * r);
            art.curveTo(stred.x, stred.y, stred.x + 0.87 * r, stred.y - 0.4 * r);
        } else {
            art.moveTo(stred.x, stred.y - r);
            art.curveTo(stred.x + r, stred.y, stred.x, stred.y + r);
        }
    }
    art.noLine();
}

}  // namespace

PlaceGlobe::PlaceGlobe()
    : zeme{.polomer = polomer},
      MCkresleni(kit::addGlobe(*this, "MCkoule", polomer).get<stage::Item>("MCkresleni")),
      MCspendlik(add("MCspendlik")),
      MCklikani(add("MCklikani")),
      MCciselnikSirka(ciselnik("MCciselnikSirka", -46, 90)),
      MCciselnikDelka(ciselnik("MCciselnikDelka", 4, 180)) {
    znak(art, {polomer + 16, -25}, true);
    znak(art, {polomer + 16, 25}, false);

    MCspendlik.art.line(1.5, 0xE7EDF3).moveTo(0, 0);
    MCspendlik.art.lineTo(0, -14).noLine();
    kit::ball(MCspendlik.art, 0, -16, 5, 0xD64541);
    MCspendlik.finger = stage::Finger::through;
    MCklikani.art.fill(0, 0).circle(0, 0, polomer).endFill();
    MCklikani.handCursor = true;
    MCklikani.onTap = [this](const stage::Touch& touch) { globeKlik(touch.at); };
}

stage::Stepper& PlaceGlobe::ciselnik(const char* jmeno, double y, double krajni) {
    auto& c = add<stage::Stepper>(jmeno, sirkaCiselniku, vyskaCiselniku);
    c.moveTo(polomer + 30, y);
    c.setRange(-krajni, krajni, 1, 0);
    c.setFormat(
        {.size = 16, .colour = 0x0000FF, .align = stage::TextFormat::right, .rightMargin = 6});
    c.onChange = [this](double) {
        onChange();
        nakresliZemi();
    };
    return c;
}

void PlaceGlobe::nastavMisto(kit::Place misto) {
    MCciselnikDelka.setValue(misto.delka);
    MCciselnikSirka.setValue(misto.sirka);
}

// Outside the disc there is no place.
void PlaceGlobe::globeKlik(Point kde) {
    if (std::hypot(kde.x, kde.y) <= polomer) nastavMisto(zeme.dejTransformaceGeo(kde));
    nakresliZemi();
    onChange();
}

void PlaceGlobe::nakresliZemi() {
    const kit::Place m = misto();
    zeme.otocenoX = StartOtocenoX - m.sirka;
    zeme.otocenoZ = StartOtocenoZ + m.delka;

    Drawing& pen = MCkresleni.pen;
    pen.clear();
    zeme.vytvorPevninu(pen);
    for (const double sirka : {30.0, -30.0, 60.0, -60.0})
        zeme.vytvorRovnobezku(sirka, pen, barva_site, tloustka);
    zeme.vytvorRovnobezku(0, pen, barva_cervena, tloustka);
    for (int delka = 30; delka <= 330; delka += 30)
        zeme.vytvorPolednik(delka, pen, barva_site, tloustka);
    zeme.vytvorPolednik(0, pen, barva_cervena, tloustka);
    for (const Tah& tah : zluta) {
        zeme.vytvorRovnobezku(m.sirka, pen, tah.barva, tah.sirka);
        zeme.vytvorPolednik(m.delka, pen, tah.barva, tah.sirka);
    }
    zeme.vytvorPobrezi(pen, barva_seda);

    const kit::Point3 spendlik = zeme.dejSouradnice(m);
    MCspendlik.moveTo(spendlik.x, spendlik.y);
    MCspendlik.visible = spendlik.z > 0;
}

}  // namespace gp_mesic_geol
