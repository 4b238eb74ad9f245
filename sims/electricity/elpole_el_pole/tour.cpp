#include "sims/electricity/elpole_el_pole/tour.h"

#include <cmath>

#include "common/person.h"
#include "stage/device.h"

namespace elpole_el_pole {

using stage::Point;

namespace {

constexpr double maxR = 60;                         // px: the circle around the charge
constexpr int MaxdoRohu = 40;                       // frames: the way through the charge
constexpr int MaxdoKola = 15;                       // frames: half a turn
constexpr int maxCekat = 6;                         // frames: a rest
constexpr double knobVpravo = 160, knobVlevo = 20;  // px: x of the ends of its way
constexpr double naMiste = 1;                       // px: so near it is there

}  // namespace

Pruvodce::Pruvodce(stage::Item& scena, Ovladani ovladani)
    : o(std::move(ovladani)),
      mys(scena.add<stage::Film>("mys", 1, stage::Film::Draw{}, false)),
      kazdySnimek(scena, [this] { kroky.frame(); }) {
    mys.label(1, "1");
    kit::pointingHand(mys.art, 48);
    kazdySnimek.start();
}

void Pruvodce::tlacitkoKlikHelp(Point odkud) {
    ukazatel.show(odkud);
    pripravKroky();
}

void Pruvodce::pripravKroky() {
    kroky = kit::Steps(kit::Steps::Next::atOnce);
    const auto dojdi = [this](Point cil, double delitel) {
        kroky.until([=, this] { return ukazatel.glide(cil, delitel, naMiste); });
    };

    // The ring goes through the charge to the other side, and once around it.
    const Point puv = o.kolecko.place();
    const double daleko = stage::distance(puv, o.naboj);
    Point roh;
    if (daleko > 0) {
        roh = o.naboj - (puv - o.naboj) * (maxR / daleko);
    } else {
        const double u = maxR * (2 * stage::random() - 1);
        roh = o.naboj + Point{u, std::sqrt(maxR * maxR - u * u)};
    }
    dojdi(puv, 4);
    DoRohu(roh);
    kroky.wait(maxCekat);
    DoKolecka(roh);

    dojdi(o.naboj, 6);
    for (int i = 0; i < 2; ++i) {  // the other sign and back
        kroky.once(o.Naboje);
        kroky.wait(maxCekat);
    }

    dojdi(o.knob.place(), 10);
    kroky.wait(maxCekat);
    MysKposun(knobVpravo);
    MysKposun(knobVlevo);

    dojdi(o.zpet, 5);
    kroky.until([this] { return !o.odeberPosledni(); });
    kroky.once([this] { ukazatel.hide(); });
}

void Pruvodce::nesKolecko(Point kam, bool otisk) {
    mys.moveTo(kam);
    o.kolecko.moveTo(kam);
    o.pohybKolecka(otisk);
}

void Pruvodce::DoRohu(Point roh) {
    const Point krok = (roh - o.kolecko.place()) * (1.0 / MaxdoRohu);
    kroky.until([=, this, snimek = 0]() mutable {
        if (snimek++ == MaxdoRohu) return true;
        nesKolecko(mys.place() + krok, false);
        return false;
    });
}

void Pruvodce::DoKolecka(Point roh) {
    const double start = std::atan2(roh.y - o.naboj.y, roh.x - o.naboj.x);  // rad, clockwise
    kroky.until([=, this, snimek = 0]() mutable {
        if (snimek++ == 2 * MaxdoKola) return true;
        const double uhel = start + snimek * stage::pi / MaxdoKola;
        nesKolecko(o.naboj + stage::polar(maxR, uhel), true);
        return false;
    });
}

void Pruvodce::MysKposun(double x) {
    kroky.until([=, this] {
        const bool tam = ukazatel.glide({x, mys.y}, 10, naMiste);
        o.knob.x = mys.x;
        o.posunKnobu();
        return tam;
    });
}

}  // namespace elpole_el_pole
