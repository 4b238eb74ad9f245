// What the machines are made of.
#pragma once

#include <vector>

#include "stage/drawing.h"

namespace mf_perpetuum_mobile {

using Cara = std::vector<stage::Point>;

// A place on a circle; degrees run clockwise from the top.
stage::Point naKruhu(stage::Point stred, double polomer, double stupne);
// Along a line, `px` from its start.
stage::Point naCare(const Cara&, double px);
double delkaCary(const Cara&);
void pridejOblouk(Cara&, stage::Point stred, double polomer, double od, double po);

void tram(stage::Drawing&, stage::Point od, stage::Point kam, double sirka);  // a wooden beam
void stojan(stage::Drawing&, stage::Point osa, double rozkroceni);  // that carries an axle
void drevenyKruh(stage::Drawing&, stage::Point stred, double polomer, double sirka, int paprsku,
                 double otoceni);
// The one arrow that says which way it is to run: around a wheel.
void sipkaKolem(stage::Drawing&, stage::Point stred, double polomer, double od, double po);

}  // namespace mf_perpetuum_mobile
