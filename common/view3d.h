// Points of a thing in space, and how they look from a side: without perspective, what lies deeper
// is not smaller. In the model z points down.
#pragma once

#include <vector>

#include "stage/item.h"

namespace kit {

struct Point3 {
    double x = 0, y = 0, z = 0;
    friend Point3 operator+(Point3 a, Point3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Point3 operator-(Point3 a, Point3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Point3 operator*(Point3 a, double k) { return {a.x * k, a.y * k, a.z * k}; }
    friend bool operator==(Point3, Point3) = default;
};

// A point turned about an axis through the origin. Views that are turned in another order than
// those below are made of these.
Point3 turnedX(Point3, double degrees);  // +y towards +z
Point3 turnedY(Point3, double degrees);  // +z towards +x
Point3 turnedZ(Point3, double degrees);  // +x towards +y

// The point in a view that is turned about the z axis, then about the x axis, by view.z and
// view.x degrees: x and y are where to draw it, a smaller z is nearer.
Point3 dejSouradnice(Point3 view, Point3);
Point3 dejSouradniceZpet(Point3 view, Point3);  // the point of the model that is seen there

// The same for a view turned about z, then y, then x, by all three angles.
Point3 dejSouradniceZYX(Point3 view, Point3);

// The point turned by an angle in radians about a line through `middle`: one that runs along x,
// where +z goes towards +y, and one that runs along z, where +x goes towards +y.
Point3 dejOtoceni(double angle, Point3, Point3 middle);
Point3 dejOtoceniXY(double angle, Point3, Point3 middle);

// A view of a model whose origin stands somewhere on the scene.
struct View {
    double otoceniX = 0;  // degrees, as a rule from -90 to 0: how it is tipped
    double otoceniZ = 0;  // the same: how it is turned
    stage::Point origin;  // px of the scene

    Point3 turned(Point3 p) const { return dejSouradnice({otoceniX, 0, otoceniZ}, p); }
    stage::Point image(Point3) const;  // where to draw a point, from the model's origin
    stage::Point onScene(Point3 p) const { return origin + image(p); }
    bool inFront(Point3 fromAxis) const { return turned(fromAxis).z < 0; }

    // Lays flat art into the model: its origin at a point, its axes along two directions.
    stage::Matrix plane(Point3 at, Point3 alongX, Point3 alongY) const;
    // 1 px at right angles to the picture of an axis, towards its upper side; from an upright one
    // to the left.
    stage::Point across(Point3 axis) const;
    void face(stage::Drawing&, const std::vector<Point3>& corners) const;  // adds a flat polygon
};

// The light on a round thing with this axis, `radius` px to either side of a point of the picture:
// the first tone lies at the upper edge.
stage::Gradient shine(const View&, Point3 axis, stage::Point middle, double radius,
                      const std::vector<stage::Stop>& tones);

// Draws a cylinder on the pen of an item of its own, which it also places: from the middle of one
// end to that of the other, without the ends themselves.
void cylinder(stage::Item&, const View&, Point3 from, Point3 to, double radius,
              const std::vector<stage::Stop>& tones, const stage::LineStyle& outline);

}  // namespace kit
