// Points of a thing in space, and how they look from a side: without perspective, what lies deeper
// is not smaller. In the model z points down.
#pragma once

namespace kit {

struct Point3 {
    double x = 0, y = 0, z = 0;
    friend Point3 operator+(Point3 a, Point3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Point3 operator-(Point3 a, Point3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend bool operator==(Point3, Point3) = default;
};

// The point in a view that is turned about the z axis, then about the x axis, by pohled.z and
// pohled.x degrees: x and y are where to draw it, a smaller z is nearer.
Point3 dejSouradnice(Point3 pohled, Point3);

// The point turned by an angle in radians about a line through `stred` that runs along x.
Point3 dejOtoceni(double uhel, Point3, Point3 stred);

}  // namespace kit
