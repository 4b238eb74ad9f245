// Six proofs of Pythagoras' theorem, a^2 + b^2 = c^2, and the tree that grows from it. Each is an
// item as large as the scene, made when its state is entered and gone when it is left.
#pragma once

#include "sims/mathematics/mat_pythagoras/parts.h"
#include "stage/module.h"

namespace mat_pythagoras {

constexpr stage::SceneSize sceneSize{960, 600, 24};

// The triangle of the tree. The shape that the user gives it lasts as long as the simulation.
struct globalniPythagoras {
    static constexpr double c = 150;  // px: its hypotenuse
    Apex apex{c, {96, -72}};          // the triangle 3-4-5, 30 px a unit
};

stage::Owned proof1();                     // two squares of the side a + b
stage::Owned proof2();                     // two triangles turn
stage::Owned proof3();                     // four triangles around the square on c
stage::Owned proof4();                     // the squares on a and b are sheared into the one on c
stage::Owned proof5();                     // they are cut into strips
stage::Owned proof6();                     // the water from one tank fills the other two
stage::Owned proof7(globalniPythagoras&);  // the tree

}  // namespace mat_pythagoras
