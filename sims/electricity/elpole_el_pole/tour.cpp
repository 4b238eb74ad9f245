#include "sims/electricity/elpole_el_pole/tour.h"

#include <cmath>

#include "stage/device.h"
#include "stage/palette.h"
#include "stage/stage.h"

namespace elpole_el_pole {

using stage::Point;

namespace {

constexpr unsigned maxR = 60;                       // px: the circle around the charge
constexpr unsigned MaxdoRohu = 40;                  // frames: the way through the charge
constexpr unsigned MaxdoKola = 15, maxCekat = 5;    // frames: half a turn, a rest
constexpr double knobVpravo = 160, knobVlevo = 20;  // px: x of the ends of its way

}  // namespace

Pruvodce::Pruvodce(stage::Item& scena, Ovladani ovladani)
    : o(std::move(ovladani)),
      mys(scena.add<stage::Film>("mys", 1, stage::Film::Draw{}, false)),
      kazdySnimek(scena, [this] { akceKresleni(); }) {
    mys.label(1, "1");
    mys.art.line(1.5, 0xFFFFFF).fill(stage::palette::ink);
    mys.art.path("M0 0V17L4 13.4L6.8 19.6L9.8 18.3L7.1 12.2H12.4Z", 0, 0, 1.6).endFill().noLine();
    mys.visible = false;
    kazdySnimek.start();
}

void Pruvodce::tlacitkoKlikHelp(Point odkud) {
    stage::Stage::now().pointerHidden = mys.visible = true;
    mys.goTo("1");
    mys.moveTo(odkud);
    Napoveda = 1;
    puv = o.kolecko.place();
    const double daleko = stage::distance(puv, o.naboj);
    if (daleko > 0) {
        roh = o.naboj - (puv - o.naboj) * (maxR / daleko);
    } else {
        const double u = maxR * (2 * stage::random() - 1);
        roh = o.naboj + Point{u, std::sqrt(maxR * maxR - u * u)};
    }
    Nuhel = std::atan2(roh.y - o.naboj.y, roh.x - o.naboj.x);
    kreslit = true;
}

// A leg that ends without a pause hands over to the next one in the same frame.
void Pruvodce::akceKresleni() {
    if (!kreslit) return;
    if (Cekat) {
        if (++Ccekat > maxCekat) {
            Cekat = false;
            Ccekat = 0;
        }
        return;
    }
    while (kreslit && !Cekat && krokNapovedy()) ++Napoveda;
}

// One frame of the present leg; true when it has ended.
bool Pruvodce::krokNapovedy() {
    switch (Napoveda) {
        case 1:
            return MysK(o.kolecko.place(), 4);
        case 2:
            return DoRohu();
        case 3:
            return DoKolecka();
        case 4:
            if (!MysK(o.naboj, 6)) return false;
            o.Naboje();
            return cekej();
        case 5:
            o.Naboje();
            return cekej();
        case 6:
            return MysK(o.knob.place(), 10) && cekej();
        case 7:
            return MysKposun(knobVpravo);
        case 8:
            return MysKposun(knobVlevo);
        case 9:
            return MysK(o.zpet, 5);
    }
    if (o.odeberPosledni()) return false;
    stage::Stage::now().pointerHidden = mys.visible = kreslit = false;
    return false;
}

bool Pruvodce::MysK(Point cil, double dil) {
    mys.moveTo(mys.place() + (cil - mys.place()) * (1 / dil));
    return std::abs(cil.x - mys.x) <= 1 && std::abs(cil.y - mys.y) <= 1;
}

bool Pruvodce::MysKposun(double x) {
    const bool tam = MysK({x, mys.y}, 10);
    o.knob.x = mys.x;
    o.posunKnobu();
    return tam;
}

bool Pruvodce::DoRohu() {
    if (CdoRohu == MaxdoRohu) {
        CdoRohu = 0;
        return cekej();
    }
    ++CdoRohu;
    mys.moveTo(mys.place() + (roh - puv) * (1.0 / MaxdoRohu));
    o.kolecko.moveTo(mys.place());
    o.pohybKolecka(false);
    return false;
}

bool Pruvodce::DoKolecka() {
    if (CdoKola == 2 * MaxdoKola) {
        CdoKola = 0;
        return true;
    }
    ++CdoKola;
    Nuhel += stage::pi / MaxdoKola;
    mys.moveTo(o.naboj + Point{std::cos(Nuhel), std::sin(Nuhel)} * maxR);
    o.kolecko.moveTo(mys.place());
    o.pohybKolecka(true);
    return false;
}

}  // namespace elpole_el_pole
