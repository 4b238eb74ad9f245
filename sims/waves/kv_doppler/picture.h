// The things on the scene. The source of the sound lies at the height of the trucks' own origins,
// and so do the ears of the listeners.
#pragma once

#include "common/person.h"
#include "sims/waves/kv_doppler/model.h"
#include "stage/module.h"

namespace kv_doppler {

constexpr stage::SceneSize sceneSize{640, 400, fps};
constexpr double earY = 178.2;         // y of source and ears
constexpr double roadY = 232;          // y: where the trucks' wheels stand
constexpr double horizonY = 206;       // y: sky and grass meet
constexpr double sourceOnTruck = 102;  // px from a truck's origin to the loudspeaker on it

// Seen from the road's side, and from above.
void drawLandscape(stage::Module&);
void drawMap(stage::Module&);

// Its bed begins at x = 0.
void drawTruck(stage::Drawing&);
void drawTruckSide(stage::Drawing&);  // its near side, before those who stand on the bed
void drawOpenCar(stage::Drawing&);    // one sees who drives it
void drawTruckFromAbove(stage::Drawing&);

// A listener whose ear is at (0, 0). `soles`: px from there to the soles.
void drawListener(stage::Drawing&, double soles, bool hears, stage::Colour shirt,
                  const kit::Looks& = {});
void drawListenerFromAbove(stage::Drawing&);
void drawFootbridge(stage::Drawing&);  // over the road; he walks on it

// Loudspeaker and tape player in one, its membrane at (0, 0).
class TapePlayer {
public:
    TapePlayer(stage::Item& parent, const char* name, double x);
    // `part` of the way has passed; `time`: s.
    void show(double part, double time) const;

    stage::Item& item;

private:
    // MCcivka: the tape on a reel; MCkolo: its wheel.
    stage::Item &MCcivka1, &MCkolo1, &MCcivka2, &MCkolo2;
};
void drawStand(stage::Drawing&);  // what it stands on beside the road

// What the sound buttons show, around (0, 0).
void drawSilence(stage::Drawing&, stage::Colour);
void drawTone(stage::Drawing&, stage::Colour);
void drawMusic(stage::Drawing&, stage::Colour);

}  // namespace kv_doppler
