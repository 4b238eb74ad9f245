// The things on the scene: the oscilloscope around the canvas, the microphone, the loudspeaker.
#pragma once

#include "stage/drawing.h"
#include "stage/geometry.h"

namespace kv_zvuk {

// Its housing, with a window where the canvas lies.
void nakresliOsciloskop(stage::Drawing&, const stage::Rect& pouzdro, const stage::Rect& platno);
// The canvas, from (0, 0), with a grid and a time scale below: that of a tone, or of a recording.
void nakresliPlatno(stage::Drawing&, double sirka, double vyska);
void nakresliCasy(stage::Drawing&, double vyska, bool ton);
// What a choice stands on.
void nakresliKartu(stage::Drawing&, double sirka, double vyska, bool zvolena);

// The microphone stands on (0, 0), 100 px high: the head is one plain shape, which takes a tint;
// the rest lies over it.
void nakresliHlavuMikrofonu(stage::Drawing&);
void nakresliMikrofon(stage::Drawing&);
// The loudspeaker as well, and the sound that comes out of it.
void nakresliRepro(stage::Drawing&);

}  // namespace kv_zvuk
