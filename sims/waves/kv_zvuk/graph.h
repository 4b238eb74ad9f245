// Waveforms as pictures: the running trace on the canvas, and the small icons of the choices.
#pragma once

#include "stage/drawing.h"

namespace kv_zvuk {

// The choices: four tones, and what the microphone hears.
enum Vlna : unsigned { sinus, obdelnik, puls, pila, mikrofon };

constexpr unsigned sirkaPlatna = 500;  // px: the canvas
constexpr unsigned A440 = 440;         // Hz: the tone whose one period fills the canvas

// As far as the canvas reaches, from its left edge at mid-height. `faze`: rad at that edge; `A`:
// px, a crest.
void nakresliGraf(stage::Drawing&, Vlna, unsigned frekvence, double faze, double A);

// 80 px wide, 20 px high, standing on y = 0.
void nakresliIkonu(stage::Drawing&, Vlna, stage::Colour);

}  // namespace kv_zvuk
