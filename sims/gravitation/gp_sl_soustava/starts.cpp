// How planets get under way: aimed with the finger, on their real orbits, or by chance.
#include <cmath>

#include "sims/gravitation/gp_sl_soustava/gp_sl_soustava.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace gp_sl_soustava {

using stage::pi;

// --- With the finger

// It has its place; now the arrow sets its speed. At first it points along a circle.
void Soustava::mouseUP(Planeta& p) {
    if (p.kliknuto) p.poloz(p.item->place());
    p.item->goTo(miri);
    p.item->stopDrag();
    p.item->handCursor = false;
    p.item->finger = stage::Finger::through;
    p.kliknuto = false;
    p.sipka->moveTo(p.item->place());
    p.ukazatel->rotation = 270 + stage::degrees(p.pohyb.uhelS());
    p.sipka->visible = true;
}

// The arrow ends under the finger, and the longer it is, the faster the planet.
void Soustava::nastaveniRychlosti(Planeta& p, Point prst) {
    if (!p.nastavitRychlost) return;
    const Point odkud = p.item->place(), vektor = prst - odkud;
    p.pohyb.misto = odkud;
    p.pohyb.rychlost = vektor * pomerV;
    p.pohyb.zmenPadani();
    p.V->setText(stage::text(stage::rounded(pomerV * distance({}, vektor) / 1000)));
    p.sipka->moveTo(prst);
    p.ukazatel->rotation = stage::degrees(std::atan2(vektor.y, vektor.x));
    p.vektor->pen.clear();
    p.vektor->pen.line(2, 0xFFFF00).polyline({odkud, prst}).noLine();
}

void Soustava::spust(Planeta& p) {
    p.sipka->visible = false;
    p.vektor->pen.clear();
    p.stopa->start(p.item->place());
    p.nastavitRychlost = false;
    p.item->goTo(leti);
    p.stop->visible = p.vynuluj->visible = true;
    p.spustitPohyb = true;
}

// --- By themselves

void Soustava::tlacitkoKlikNahoda() {
    kreslit = true;
    nastaveniVsech();
    for (Planeta& p : planety) stage::random() < 0.8 ? nahoda(p) : vzor(p);
}

void Soustava::vzor(Planeta& p) {
    const double theta = 2 * pi * stage::random();
    vypust(p, p.druh.vzdalenost, theta, p.druh.rychlost, theta - pi / 2);
}

// To either side, a little towards the Sun or away from it.
void Soustava::nahoda(Planeta& p) {
    const Druh& d = p.druh;
    const double vzdalenost = d.nejbliz + stage::random() * (d.nejdal - d.nejbliz);
    const double theta = 2 * pi * stage::random();
    const double rychlost = d.odRychlosti + stage::random() * (d.doRychlosti - d.odRychlosti);
    const double keSlunci = stage::random() * pi / 6;
    const double odklon = keSlunci - stage::random() * pi / 12;
    const int strana = 2 * stage::random() > 1 ? 1 : -1;
    vypust(p, vzdalenost, theta, rychlost, theta + strana * (pi / 2 + odklon));
}

void Soustava::vypust(Planeta& p, double vzdalenost, double theta, double rychlost, double uhel) {
    p.poloz(slunce + stage::polar(vzdalenost, theta));
    p.pohyb.rychlost = stage::polar(rychlost * pomerV, uhel);
    p.pohyb.zmenPadani();
    p.stopa->start(p.pohyb.misto);
    p.item->goTo(leti);
    p.item->handCursor = false;
    p.item->finger = stage::Finger::through;
    p.stop->visible = true;
    p.spustitPohyb = true;
}

}  // namespace gp_sl_soustava
