// A film of nucleons that part and join: each goes from place to place, frame by frame.
#pragma once

#include <vector>

#include "stage/film.h"

namespace jadro_reakce {

struct Particle {
    bool proton;
    stage::Point place;
};

enum class Motion {
    gentle,  // it sets off and stops gently
    steady   // it keeps its speed
};

// Where something is at a frame, and how it gets there from the stop before.
struct Stop {
    int frame;
    stage::Point place;
    Motion motion = Motion::gentle;
};
using Path = std::vector<Stop>;
stage::Point placeAt(const Path&, double frame);

class NucleonFilm : public stage::Film {
public:
    NucleonFilm(int frames, double radius);

    bool isAtEnd() const { return frame() == frames(); }

    // Seen from its first stop on, and until its last one if it is said to vanish there.
    void addNucleon(bool proton, Path, bool vanishes = false);
    // A label or a flash, shown from one frame to another, fading at both ends for `fade`
    // frames; it goes along.
    void addPicture(stage::Drawing, Path, int from, int to, int fade = 6);

private:
    struct Actor {
        stage::Item* item;
        Path path;
        int from, to;
        int fade;  // frames that it takes to appear and to vanish
    };
    void show(int frame);

    const double radius;
    std::vector<Actor> actors;
};

// The light of a reaction, around (0, 0).
stage::Drawing flash(double radius);

}  // namespace jadro_reakce
