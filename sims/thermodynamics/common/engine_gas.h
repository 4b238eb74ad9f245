// The gas in an engine: particles, and the ways on which they come and go.
#pragma once

#include <functional>
#include <vector>

#include "stage/film.h"

namespace kit::engine {

void kresliPlyn(stage::Drawing&, stage::Point, stage::Colour);

// A puff of gas, coloured as a whole.
class CparaMotor : public stage::Item {
public:
    CparaMotor(double scale, stage::Colour);
    void obarvi(stage::Colour barva) { colour = stage::ColourChange::tint(barva); }
};
using Castice = std::vector<CparaMotor*>;
void ukaz(const Castice&, bool);

constexpr int pocetPar = 20;  // particles of a charge and of a flow

// Spreads a charge over the cylinder in columns of five, each particle dancing by so many px.
void rozmisti(const Castice&, const stage::Rect& napln, double neklid = 0);

// A flow through a channel: markers `MCznacka0` to `MCznacka19` that move with the frames.
class Proud : public stage::Film {
public:
    // A marker's place in a frame, from `motor`.
    using Draha = std::function<stage::Point(int znacka, int frame)>;
    Proud(int frames, Draha, stage::Point motor);

    stage::Point znacka(int k) const { return child(k).place(); }
};

// Puts particles on a flow's markers as they stand.
void unasej(const Castice&, const Proud&, double neklid = 0);

// The next gas: it waits in a lying pipe and moves up behind a flow that comes out of there.
class Zasoba : public stage::Item {
public:
    Zasoba(const Proud&, const stage::Rect& potrubi, stage::Colour);
    void posun();  // to where the flow now is

private:
    const Proud& proud;
    const double start;  // px: where the flow's last particle came from
    stage::Item& rada = add("rada");
};

// The place so many px along a way, which ends at its last point.
stage::Point naCeste(const std::vector<stage::Point>&, double px);
double delkaCesty(const std::vector<stage::Point>&);

// At random between two numbers; and so many px at most to each side.
double los(double od, double po);
inline double los(double stranou) { return los(-stranou, stranou); }

}  // namespace kit::engine
