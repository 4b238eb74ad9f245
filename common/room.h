// Around a model in space: the corner of the room behind it, and the handle that turns the view.
#pragma once

#include <functional>

#include "common/view3d.h"
#include "stage/module.h"

namespace kit {

// Two walls with skirting boards stand on a tiled floor and meet in a corner behind the model.
struct Room {
    Point3 corner;                                          // on the floor
    stage::Colour alongX = 0xDDEDFD, alongY = 0xD2E8FF;     // the left wall, the right one
    stage::LineStyle edge{.width = 1, .colour = 0x91DDED};  // where they meet
};
// On a layer whose origin is the model's, as far as `reach`, in the layer's px. Of the floor only
// its joints are drawn: what it is filled with lies below.
void drawRoom(stage::Drawing&, const View&, const Room&, const stage::Rect& reach);
// The green linoleum of that floor, paler at the top of the box, where it is farther away; and a
// whole backdrop of it, which the walls cover down to about `top`.
stage::Gradient linoleum(const stage::Rect& box);
void layFloor(stage::Module&, double top);
// The joints of the floor's tiles on a part of it, from the least x and y to the greatest.
void drawJoints(stage::Drawing&, const View&, const Room&, stage::Point from, stage::Point to);
// Ground outdoors, grass of this colour in the light: paler at the top of the box, where it is
// farther away.
stage::Gradient litGrass(stage::Colour, const stage::Rect& box);

// The handle follows the finger a little way and springs back when it is let go; the view stays as
// it was turned. Scenes that do more with it set `onGrab` and `onLetGo`.
class ViewHandle {
public:
    struct Limits {
        double least = -90, most = 0;  // degrees
    };
    struct Settings {
        stage::Point home;           // px: where it rests
        stage::Point reach{40, 25};  // px that it goes from there, to either side and up and down
        stage::Point degrees{1, 1};  // a px to the right turns about z, a px down about x
        Limits z, x;
        // A whole reach right or down takes the view to its least angle, left or up to its most
        // one, wherever it began; `degrees` is not read.
        bool toLimits = false;
    };
    // It changes the view's two angles and then calls `turned`.
    ViewHandle(stage::Item&, double& otoceniX, double& otoceniZ, const Settings&,
               std::function<void()> turned);

    std::function<void()> onGrab, onLetGo;

private:
    void grab();
    void follow();
    void letGo();

    stage::Item& handle;
    double &otoceniX, &otoceniZ;
    const Settings settings;
    const std::function<void()> turned;
    stage::Point start;  // degrees about z and x when it was grabbed
};

// The handle's usual look: an eye between four arrows.
void drawViewSign(stage::Drawing&, double radius);

}  // namespace kit
