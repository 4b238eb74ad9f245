// What the wave machines in space share: the corner of the room behind them, boxes, the label on
// the board, and the camera that flies from one view to another. The view stays between -90 and 0
// degrees about both axes, so that of each box just the same three faces are seen.
#pragma once

#include <functional>
#include <map>

#include "common/view3d.h"

namespace kit {

// --- Scenery

// How much is seen of a machine's faces and of its lines, 0 to 1.
struct MachineAlphas {
    double viditelnost1 = 1, viditelnost2 = 1;
};

struct Box {
    Point3 least, most;  // two opposite corners: left, back, top and right, front, bottom
};
struct BoxTones {
    stage::Colour top, front, left, edge;
};
// Its top, its left end and its front, with hairlines for edges.
void drawBox(stage::Drawing&, const View&, const Box&, const BoxTones&, const MachineAlphas&);

// The floor and two walls, which meet in a corner behind the machine and to its right.
void drawMachineRoom(stage::Drawing&, const View&, Point3 corner);
constexpr stage::Colour machineFloor = 0x006C00;  // goes on below it, for `backdrop`

// Lays flat art onto a board of this length and width around the model's origin. A px of the art is
// `scale` px of the board.
stage::Matrix onBoard(const View&, double length, double width, stage::Point at, double scale);

// --- Camera

struct CameraPreset {
    double kamX, kamY;  // px: where the model's origin stands on the scene
    double rotX, rotZ;  // degrees
    double zooom = 1;
};

// Each step brings the view a twentieth nearer to the preset that was chosen.
class CameraFlight {
public:
    // By their numbers. That of a second look from the same side has its digit twice: 2 and 22.
    using Presets = std::map<int, CameraPreset>;
    CameraFlight(View&, Presets);

    void choose(int button);  // chosen again, its second look, if it has one
    bool prelet();            // a step; false: there is no flight, and nothing has changed
    void jump(int preset);    // there at once

    double ZOOM = 1;
    int PRELET = -1;      // the preset that it flies to; -1: it rests
    int predPRELET = -1;  // the one chosen last

private:
    void take(const CameraPreset&);

    View& view;
    const Presets presets;
};

// The buttons `bPrelet0` to `bPrelet3` in a row, each with the picture that it leads to, and behind
// them `bViditelnost`. `chosen` gets the button's number.
void addCameraButtons(stage::Item& scene, stage::Point leftTop, double size, double pitch,
                      const CameraFlight::Presets&, std::function<void(int)> chosen,
                      std::function<void()> viditelnost);

}  // namespace kit
