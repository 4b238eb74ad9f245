// The guided tour: a drawn hand shows once what the user can do, and starts a run.
#pragma once

#include "common/steps.h"
#include "stage/film.h"
#include "stage/time.h"

namespace collision {

class CollisionScene;

class Tour {
public:
    explicit Tour(CollisionScene&);
    void start();

private:
    enum Look { released = 1, pressed };  // the hand's frames

    void addSteps();
    void finish();
    bool reach(stage::Point target) { return pointer.glide(target, 8, 2); }

    CollisionScene& scene;
    stage::Item& shield;  // lies over everything and takes every touch
    stage::Film& MCmys;   // the hand
    kit::Pointer pointer{MCmys};
    kit::Steps steps;
    stage::EveryFrame akceHelp;
};

}  // namespace collision
