// The things on the scene: the oscilloscope around the canvas, the microphone, the loudspeaker.
#pragma once

#include "stage/drawing.h"
#include "stage/geometry.h"

namespace kv_zvuk {

// Its housing, with a window where the canvas lies.
void drawOscilloscope(stage::Drawing&, const stage::Rect& housing, const stage::Rect& canvas);
// The canvas, from (0, 0), with a grid and a time scale below: that of a tone, or of a recording.
void drawCanvas(stage::Drawing&, double width, double height);
void drawTimeScale(stage::Drawing&, double height, bool isTone);
// What a choice stands on.
void drawCard(stage::Drawing&, double width, double height, bool isChosen);

// The microphone stands on (0, 0), 100 px high: the head is one plain shape, which takes a tint;
// the rest lies over it.
void drawMicrophoneHead(stage::Drawing&);
void drawMicrophone(stage::Drawing&);
// The loudspeaker stands there too, with the sound that comes out of it.
void drawLoudspeaker(stage::Drawing&);

}  // namespace kv_zvuk
