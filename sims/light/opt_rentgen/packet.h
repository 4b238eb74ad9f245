// A photon as the tube and the atom send it out: twenty dots, the first one ahead.
#pragma once

#include "common/photon.h"
#include "stage/module.h"

namespace opt_rentgen {

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s

class Packet {
public:
    Packet(stage::Item& parent, const std::string& name);
    // Colour and spacing go together: the shortest waves are yellow-green.
    void zmenaVlny(double hue, double spacing);
    void vlnit();  // a frame of its ripple
    // Flies on along its own way, `distance` px.
    void fly(double distance);
    void release(stage::Point from, double way);  // degrees

    kit::Photon& item;
    double cas = 0;   // s since it left
    double uhel = 0;  // degrees: its way
};

stage::Point towards(double degrees);  // the unit vector; y points down

}  // namespace opt_rentgen
