// Waveforms as pictures: the running trace on the canvas, and the small icons of the choices.
#pragma once

#include "stage/drawing.h"

namespace kv_zvuk {

// The choices: four tones, and what the microphone hears.
enum Source : unsigned {
    sinus,     // a sine
    obdelnik,  // a square wave
    puls,      // a pulse
    pila,      // a sawtooth
    microphone
};

constexpr unsigned sirkaPlatna = 500;  // px: the canvas
constexpr unsigned A440 = 440;         // Hz: the tone whose one period fills the canvas

// Draws the curve as far as the canvas reaches, from its left edge at mid-height. `phase`: rad at
// that edge; `A`: px, a crest.
void nakresliGraf(stage::Drawing&, Source, unsigned frekvence, double phase, double A);

// 80 px wide, 20 px high, standing on y = 0.
void drawIcon(stage::Drawing&, Source, stage::Colour);

}  // namespace kv_zvuk
