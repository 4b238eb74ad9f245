// A hollow body with a small opening, and one ray at a time that enters it and fades on its walls.
#pragma once

#include <array>

#include "sims/light/common/line.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_model {

using kit::Line;

constexpr stage::SceneSize sceneSize{640, 400};

// What sets one body apart from another.
class Cavity {
public:
    struct Hit {
        stage::Point place;
        bool leaves = false;  // the ray leaves through the opening there
    };
    virtual ~Cavity() = default;
    virtual stage::Point enter(Line& ray) = 0;       // where the next ray starts, and its line
    virtual Hit vypocitejPrusecik(const Line&) = 0;  // where it meets the wall next
    // The ray's slope after the wall that it met last.
    virtual double najitNovouSmernici(const Line&) = 0;
};

// A circle about (0, 0), its opening on the left.
class RoundCavity : public Cavity {
public:
    stage::Point enter(Line&) override;
    Hit vypocitejPrusecik(const Line&) override;
    double najitNovouSmernici(const Line&) override;

    static constexpr double polomer = 180;  // px: the wall's inner radius
    static constexpr double tloustka = 17;  // px: the wall's thickness
    static constexpr double opening = 24;   // px: half the opening

private:
    double Y0pred = 0;          // where the last ray set out: above the axis and below it in turn
    stage::Point hit{-250, 0};  // where the ray met the wall; at first before the opening
    bool isFirst = true;        // this ray has hit nothing yet
};

// A kite that narrows to a slot on the left, its far corner at (0, 0).
class WedgeCavity : public Cavity {
public:
    WedgeCavity();
    stage::Point enter(Line&) override;
    Hit vypocitejPrusecik(const Line&) override;
    double najitNovouSmernici(const Line&) override;

    static constexpr double slotX = -600, cornerX = -500;
    // The upper corners; below the axis is their mirror image.
    const stage::Point MCbod1;   // the slot's upper end
    const stage::Point MCbod11;  // the upper end of the widest place

private:
    std::array<Line, 4> walls;  // the far two, then those at the slot; the upper one first
    std::size_t naraz = 0;      // the wall that the ray met last
    bool poprve = true;         // it has met none yet
    double lastSlope = 0;       // of the ray that came in last
};

// The body on the scene.
class Body : public stage::Item {
public:
    // It stands on a bench, `benchY` px below its own (0, 0).
    Body(std::unique_ptr<Cavity>, stage::Drawing picture, double benchY);
    void tlacitkoKlik() { kreslit = !kreslit; }
    bool runs() const { return kreslit; }

private:
    void kresleni();
    void startRay();
    void aimTorch(stage::Point from);
    void aim();      // to where the ray meets the wall next
    void fly();      // on towards that place
    void rest();     // until the next ray
    void setLook();  // how bright and wide this piece is

    const std::unique_ptr<Cavity> cavity;
    const double benchY;
    bool kreslit = true;  // it runs
    enum class Phase { starts, flies, isReflected, rests };
    Phase phase = Phase::starts;
    int pozice = 1;    // the piece of the ray that is flown, from 1 on
    double cas = 0;    // s of the rest
    double flown = 0;  // px of the piece
    Line ray;
    stage::Point start;  // of the piece
    Cavity::Hit end;     // and where it meets the wall

    Item& MCpaprsek1 = add("MCpaprsek1");  // the ray
    Item& MCfoton = add("MCfoton");        // its head
    Item& stand = add("stand");            // holds the torch
    Item& torch = add("torch");            // where the ray comes from
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace opt_model
