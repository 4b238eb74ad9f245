// The rails and the body on them, in the corner of a room. There is no depth: each solid shows
// only the faces that are turned to the viewer, and the layers lie so that what is nearer covers
// what is farther off.
#pragma once

#include <functional>
#include <vector>

#include "common/view3d.h"
#include "sims/mechanics/mech_teziste/model.h"
#include "stage/module.h"

namespace mech_teziste {

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};

class Picture {
public:
    Picture(stage::Item& scene, const Model&);

    void zmenaPohledu();  // draws everything, after a turn of the view or a change of the rails
    void drawBody();      // where it is now
    void vymazatStopy();  // clears the way of the body's middle
    void switchLook();    // solid and in colours, or of wire

    kit::View view{.otoceniX = -60, .otoceniZ = -70};

private:
    using Point3 = kit::Point3;

    // A part of a circle around the body's axis. At 0 it points towards the near end, at a
    // quarter of a turn up.
    struct Arc {
        double from = 0, length = 0;  // radians
        double to() const { return from + length; }
    };
    struct Block {
        Point3 least, greatest;  // corners
    };
    // A rail, seen from the side: its corners on the floor and at the top, from the near end of its
    // left side round to that of its right side.
    struct Rail {
        Point3 bottom[4], top[4];
    };
    using Strip = std::function<std::vector<Point3>(Arc)>;  // a strip of a body's surface

    void moveLayers();
    void drawWalls();
    void drawRails();
    void lightSide(stage::Drawing&, const std::vector<Point3>& side) const;
    void drawPosts();
    void drawPostShadows();  // and of the rails
    Rail rail(double x, double angle) const;
    void drawFace(stage::Drawing&, stage::Colour, const std::vector<Point3>& seen) const;
    void drawBlock(stage::Drawing&, const Block&) const;
    void drawSides(stage::Drawing&, const Block&) const;
    void drawTop(stage::Drawing&, const Block&) const;

    void nakresliDvojKuzel();  // the cone
    void nakresliValec();      // the cylinder
    void drawShadow();
    void drawMiddle();
    // As they are seen: a point of the body's axis, one above it on a circle, an arc.
    Point3 onAxis(double x) const;
    Point3 onCircle(double x, double angle) const;
    std::vector<Point3> arcPoints(double x, Arc) const;
    Arc facing(double lean) const;
    static std::vector<Arc> overlap(Arc, Arc);
    void drawStripes(stage::Drawing&, double turn, Arc seen, const stage::Colour (&colours)[2],
                     const Strip&) const;
    void shade(stage::Drawing&, double lean, Arc seen, const Strip&) const;
    void drawWires(stage::Drawing&, double turn, const std::vector<double>& circles, Point3 L,
                   Point3 R) const;

    const Model& model;
    int viditelnost = 1;        // 0: of wire
    double uhelHrany = 0;       // radians: how the front rail runs on the screen
    std::vector<Point3> trail;  // how far the middle of the body of wire has come, to either side
    Point3 trailStart;

    // From bottom to top.
    stage::Item &MCpozadi,         // the background
        &MCstena,                  // the walls
        &MCzeme,                   // the floor
        &shadow,                   // of the body, on the floor
        &MCtyckaR2,                // the right post, as far as the body covers it
        &MCdeskaR,                 // the rear rail, the far stop
        &MCkuzel,                  // the cone
        &MCdeskaF,                 // the front rail
        &MCvalec,                  // the cylinder
        &MCkuzelF,                 // the cone's near half, where it lies before the front rail
        &MCdeskaR2,                // the rear rail, where it is seen nearly level
        &MCtyckaR, &MCtyckaL,      // the right post, the left one
        &MCtezisteK, &MCtezisteV,  // the ways of the cone's and the cylinder's middle
        &MCtezisteKuzel, &MCtezisteValec;  // the signs of these middles
};

}  // namespace mech_teziste
