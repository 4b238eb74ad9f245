// What the wave machines in space share: the corner of the room behind them, boxes, and the camera
// that flies from one view to another. The view stays between -90 and 0 degrees about both axes, so
// that of each box just the same three faces are seen.
#pragma once

#include <algorithm>
#include <functional>
#include <map>
#include <string>

#include "common/view3d.h"
#include "stage/controls/button.h"
#include "stage/module.h"

namespace kit {

// --- Scenery

// What is seen of a machine.
struct Visibility {
    int VIDITELNOST = 0;  // all of it, a wire frame, its balls alone
    double viditelnost1() const { return VIDITELNOST == 0; }  // its faces' opacity
    double viditelnost2() const { return VIDITELNOST < 2; }   // its lines' opacity
};

struct Box {
    Point3 least, most;  // two opposite corners: left, back, top and right, front, bottom
};
struct BoxTones {
    stage::Colour top, front, left, edge;
};
enum BoxFaces { topFace = 1, leftFace = 2, frontFace = 4, seenFaces = 7 };
// Its top, its left end and its front, or some of them, with hairlines for edges.
void drawBox(stage::Drawing&, const View&, const Box&, const BoxTones&, const Visibility&,
             int faces = seenFaces);

// A board's shadow on the floor below it, at this height; drawn before the board.
void shadeFloor(stage::Drawing&, const View&, double length, double width, double z);
// Over a board's top, at this height: its grain, and light on the front edge.
void lightBoard(stage::Drawing&, const View&, double length, double width, double z);
// Over a post's front: light along it, and the shade beside.
void lightPost(stage::Drawing&, const View&, const Box&);

// The room's two walls meet in a corner behind the machine and to its right. Its floor is the
// scene's whole backdrop.
void drawMachineRoom(stage::Drawing&, const View&, Point3 corner);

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

    void choose(int button);  // a preset; chosen again, its second look, if it has one
    bool prelet();            // a step; false: there is no flight, and nothing has changed
    void restart();           // to preset 0 at once; the next run flies there, too
    int chosenButton() const { return std::max(predPRELET > 3 ? predPRELET / 11 : predPRELET, 0); }

    double ZOOM = 1;
    int PRELET = -1;      // the preset that it flies to; -1: it rests
    int predPRELET = -1;  // the one chosen last
    const Presets presets;

private:
    void take(const CameraPreset&);

    View& view;
};

// A small model of a machine, for the signs of the buttons: some 200 px long and 100 px wide.
using SmallMachine = void (*)(stage::Drawing&, const View&);
void drawSmallTorsion(stage::Drawing&, const View&);    // rods with a ball at both ends
void drawSmallPendulums(stage::Drawing&, const View&);  // balls that hang from a bar

// The buttons `bPrelet0` to `bPrelet3` in a row, each with the picture that it leads to, the chosen
// one in a frame, and behind them `bViditelnost`. `chosen` gets the button's number.
void addCameraButtons(stage::Item& scene, stage::Point leftTop, double size, double pitch,
                      const CameraFlight&, std::function<void(int)> chosen,
                      std::function<void()> visibility, SmallMachine = drawSmallTorsion);

// Another button of that kind, with a sign drawn in a square of this size.
stage::Button& addMachineButton(stage::Item& scene, const std::string& name, stage::Point leftTop,
                                double size, std::function<void(stage::Drawing&)> sign);

}  // namespace kit
