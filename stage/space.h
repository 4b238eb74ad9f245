// Places in depth: from an item's px to its scene's, and through the scene's eye to the screen.
#pragma once

#include "stage/item.h"

namespace stage {

// (x, y, z) to (x', y', z'), three rows of factors and an offset.
struct Space {
    double m[3][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};

    static Space flat(const Matrix&);
    static Space turnedX(double degrees);
    static Space turnedY(double degrees);
    static Space turnedZ(double degrees);
    Matrix parallel() const;  // of the plane z = 0, seen without perspective
    friend Space operator*(const Space& outer, const Space& inner);
};

double cosine(double degrees);  // exact at whole quarters of a turn
double sine(double degrees);

// Where an item stands on the way from the root down.
struct Place {
    Space toScene;
    const Projection* projection = nullptr;
    double sceneWidth = 0;
    Transform sceneToScreen;

    Place inside(const Item&) const;  // the place of a child
    Transform toScreen() const;
    static Place of(const Item&);
    // The same on the way down from another item, whose place is given.
    static Place of(const Item&, const Item& root, const Place& rootPlace);
};

}  // namespace stage
