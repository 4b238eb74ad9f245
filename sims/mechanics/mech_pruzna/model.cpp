#include "sims/mechanics/mech_pruzna/model.h"

#include <algorithm>

#include "stage/numbers.h"

namespace srazka {

using stage::Point;

namespace {

constexpr double klidX[] = {200, 760};  // px: the fingers' places for speed 0
constexpr double pxNaRychlost = 2;      // px of a finger's way for 1 mm/s
constexpr double krokRychlosti = 5;     // mm/s
constexpr double dosah = 20;            // px: a finger that comes so near has arrived
constexpr double podStolem = 100;       // px: fingers withdraw so far below the edge
constexpr int klidPoDotyku = 4;         // steps, the one of the collision included

bool jeUvnitr(Point stred, double polomer, double okraj) {
    return stred.x - polomer > okraj && stred.x + polomer < sirka - okraj &&
           stred.y - polomer > okraj && stred.y + polomer < vyska - okraj;
}

double pribliz(double odkud, double kam, double cast) { return odkud + (kam - odkud) * cast; }

// What remains of a speed that cancels out is no speed.
double bezZbytku(double rychlost) { return std::abs(rychlost) < 1e-9 ? 0 : rychlost; }

}  // namespace

stage::Rect Model::oblast(int i) const {
    const double r = mince[i].polomer, okraj = hranice + r;
    return {i == 0 ? okraj : sirka / 2 + vrh + okraj, okraj, sirka / 2 - vrh - 2 * okraj,
            vyska - 2 * okraj};
}

void Model::najdiSmer() {
    const Point od = mince[0].stred, k = mince[1].stred;
    uhel = std::atan2(k.y - od.y, k.x - od.x);
}

Point Model::klid(int i, double rychlost) { return {klidX[i] + pxNaRychlost * rychlost, vyska}; }

double Model::rychlostPrstu(int i, double x) {
    return krokRychlosti * stage::rounded((x - klidX[i]) / (pxNaRychlost * krokRychlosti));
}

double Model::mezera() const {
    const double dotyk = druh == Druh::pruzna ? mince[0].polomer + mince[1].polomer : 0;
    return stage::distance(mince[0].stred, mince[1].stred) - dotyk;
}

bool Model::potkajiSe() const {
    const double v1 = mince[0].rychlost, v2 = mince[1].rychlost;
    if (v1 <= v2) return false;
    if (v1 >= 0 && v2 <= 0) return true;
    // One catches up: the one ahead must still be on the table then.
    const Mince& vpredu = mince[v1 > 0 ? 1 : 0];
    const double draha = vpredu.rychlost * mezera() / (v1 - v2);
    return jeUvnitr(vpredu.stred + smer() * draha, vpredu.polomer, hranice);
}

Point Model::setkani(int i) const {
    double v1 = mince[0].rychlost, v2 = mince[1].rychlost;
    if (v1 == v2) v1 = 1, v2 = -1;
    return mince[i].stred + smer() * ((i == 0 ? v1 : v2) * mezera() / (v1 - v2));
}

void Model::zacniZnovu() {
    for (int i : {0, 1}) prsty[i] = {klid(i, mince[i].rychlost)};
    poSrazce = false;
    najdiSmer();
}

Deje Model::krok(bool plynule) {
    Deje deje;
    if (!poSrazce) {
        najdiSmer();
        for (int i : {0, 1}) {
            if (mince[i].rychlost != 0 && !prsty[i].uderil) deje.uder[i] = doletel(i);
        }
        // A coin that was flicked first waits for the other one.
        const auto ceka = [this](int i) { return mince[i].rychlost != 0 && !prsty[i].uderil; };
        if (ceka(0) || ceka(1)) return deje;
        deje.srazka = klouzej();
        for (int i : {0, 1}) vratPrst(i);
        if (!deje.srazka) return deje;
        srazka();
        odpocinek = druh == Druh::nepruzna ? 0 : plynule ? klidPoDotyku : 1;
    }
    if (odpocinek > 0)
        --odpocinek;
    else
        deje.konec = !pohybPoSrazce();
    return deje;
}

// The finger flies to its coin and flicks it. The coin takes a run-up of two steps.
bool Model::doletel(int i) {
    Prst& prst = prsty[i];
    Mince& m = mince[i];
    const double uhelS = stage::degrees(uhel);
    prst.misto = {pribliz(prst.misto.x, m.stred.x, 1.0 / 3),
                  pribliz(prst.misto.y, m.stred.y, 1.0 / 3)};
    prst.natoceni = (prst.natoceni + uhelS) / 2;
    const Point zbyva = m.stred - prst.misto;
    if (std::abs(zbyva.x) >= dosah || std::abs(zbyva.y) >= dosah) return false;
    prst = {m.stred, uhelS, true};
    m.stred = m.stred - smer() * (2 * m.rychlost / pomerRychlost);
    return true;
}

// One step towards each other, or the part of it that is left; true: they collide.
bool Model::klouzej() {
    const double prirustekRychlost =  // px a step
        (mince[0].rychlost - mince[1].rychlost) / pomerRychlost;
    const double zbyva = mezera();
    const bool srazi = zbyva <= prirustekRychlost;
    const double cast = srazi ? zbyva / prirustekRychlost : 1;
    for (Mince& m : mince) m.stred = m.stred + smer() * (m.rychlost / pomerRychlost * cast);
    if (srazi && druh == Druh::nepruzna) mince[1].stred = mince[0].stred;
    return srazi;
}

void Model::srazka() {
    const double m1 = mince[0].hmotnost, m2 = mince[1].hmotnost;
    const double u1 = mince[0].rychlost, u2 = mince[1].rychlost;
    if (druh == Druh::pruzna) {
        mince[0].rychlost = bezZbytku((m1 * u1 + m2 * (2 * u2 - u1)) / (m1 + m2));
        mince[1].rychlost = bezZbytku((m2 * u2 + m1 * (2 * u1 - u2)) / (m1 + m2));
    } else {
        mince[0].rychlost = mince[1].rychlost = (m1 * u1 + m2 * u2) / (m1 + m2);
    }
    poSrazce = true;
}

void Model::vratPrst(int i) {
    Prst& prst = prsty[i];
    const Point cil = klid(i);
    prst.misto = {pribliz(prst.misto.x, cil.x, 1.0 / 8),
                  pribliz(prst.misto.y, cil.y + podStolem, 1.0 / 4)};
    prst.natoceni = pribliz(prst.natoceni, 0, 1.0 / 8);
}

// False: a coin would cross the edge; it stays where it is.
bool Model::pohybPoSrazce() {
    bool vsechny = true;
    const double vetsi = std::max(mince[0].polomer, mince[1].polomer);
    for (Mince& m : mince) {
        const Point dalsi = m.stred + smer() * (m.rychlost / pomerRychlost);
        if (m.rychlost == 0) continue;
        if (jeUvnitr(dalsi, jsouSpojene() ? vetsi : m.polomer, 0))
            m.stred = dalsi;
        else
            vsechny = false;
    }
    return vsechny;
}

}  // namespace srazka
