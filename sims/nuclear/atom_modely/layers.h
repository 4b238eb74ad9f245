// What the three models with orbits share. x points into the picture, y to the right, z down; what
// has a negative x is nearer than the nucleus and is drawn over it.
#pragma once

#include <string>
#include <vector>

#include "common/view3d.h"
#include "stage/item.h"

namespace atom_modely {

constexpr stage::Point centre{320, 200};  // px: the atom's
constexpr double prirustek = 1.0 / 24;    // s: a tick

inline stage::Point image(kit::Point3 p) { return centre + stage::Point{p.y, p.z}; }
inline bool liesNear(kit::Point3 p) { return p.x < -1e-9; }

// The same thing as two items, one on either side of the nucleus.
struct NearAndFar {
    stage::Item *near, *far;

    void show(kit::Point3, bool isNear);  // the one that fits stands there, the other one hides
    void hide();

    // As the two layers of an orbit: a line goes on from the last point.
    void clear();  // and places both at the centre
    void setPen(stage::Colour);
    void moveTo(kit::Point3);
    void lineTo(kit::Point3);
    void drawOrbit(const std::vector<kit::Point3>&, stage::Colour);
};

// From back to front: far orbits, far electrons, nucleus, near orbits, near electrons. A near item
// has its number once in its name, a far one twice.
struct Layers {
    Layers(stage::Item& scene, const std::string& model, int orbits,
           const std::vector<std::string>& electrons, double nucleusRadius);

    std::vector<NearAndFar> MCpaprsek, MCelektron;  // the orbits, the electrons
    stage::Item* nucleus;
};

std::vector<std::string> numbers(int howMany);  // "0", "1" ...

void drawElectron(stage::Drawing&, double radius);

}  // namespace atom_modely
