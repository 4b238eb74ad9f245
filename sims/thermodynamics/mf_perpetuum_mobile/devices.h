// Six machines that were to run for ever, as their inventors hoped to see them. Each has a picture
// of what stands still, and one of what moves: `faze` goes from 0 to 1 while the picture's loop
// runs once, and 1 looks like 0.
#pragma once

#include "stage/drawing.h"

namespace mf_perpetuum_mobile {

constexpr stage::Point stred{480, 250};  // px: of the wheels
constexpr double stul = 512;             // px: what the machines stand on
constexpr double stin = 18;              // px: the depth of their shadows on it

// The hammers of the falling side reach further out.
void kresliStojanKladiv(stage::Drawing&);
void kresliKladiva(stage::Drawing&, double faze);

// More balls lie on the long slope than on the short one.
void kresliKlin(stage::Drawing&);
void kresliRetez(stage::Drawing&, double faze);

// The water turns the wheel, and the wheel pumps the water up again.
void kresliVodniStroj(stage::Drawing&);
void kresliVodniKolo(stage::Drawing&, double faze);

// The floats in the water pull the whole belt up.
void kresliNadrz(stage::Drawing&);
void kresliPlovaky(stage::Drawing&, double faze);

// Much heavy water in the cup presses the little in the pipe over its rim.
void kresliPohar(stage::Drawing&);
void kresliPreliv(stage::Drawing&, double faze);

// Balls in bent grooves roll outward on the falling side, inward on the rising one.
void kresliKotouc(stage::Drawing&);
void kresliZlabek(stage::Drawing&);  // one of twelve, the axle at (0, 0)
void kresliKouli(stage::Drawing&);
// In its groove, when that has turned so far from the top, degrees.
stage::Point kouleVeZlabku(double otoceni);

}  // namespace mf_perpetuum_mobile
