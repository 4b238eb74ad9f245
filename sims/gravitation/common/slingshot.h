// What both throws at a target share: the thrower, the shot, the target, the vectors, the trail of
// dots, and three screens: settings, motion, formulas. Px of a scene of 640 x 400.
#pragma once

#include <string>
#include <vector>

#include "common/pair.h"
#include "sims/gravitation/common/way_out.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

// Stands on a pillar; what he throws leaves his hand at (0, 0). On frames 1 and 25 he is ready, and
// throws when the film plays on from there.
class Thrower : public stage::Film {
public:
    Thrower();
    void standAt(stage::Point hand, double groundY);
};

// A stone. It flies on the frames before `impact` and bursts from that one on.
class Shot : public stage::Film {
public:
    explicit Shot(int impact);
    void hit() { goPlay(impact); }

private:
    const int impact;
};

// A velocity, drawn in lengths of `full` px for the speed of the throw.
class VelocityArrow : public stage::Item {
public:
    static constexpr double full = 106;
    explicit VelocityArrow(stage::Colour);
    void stretch(double ratio);
    Item &MCcara, &MCsipka, &MCcarky;  // shaft, head, dashes
};

class Slingshot : public stage::Module {
protected:
    struct Differences {
        double horizon, ground;  // px: where the sky ends, what pillars stand on
        std::string shot;        // its name
        int impact;              // the shot's frame on which it bursts
    };
    explicit Slingshot(const Differences&);
    // Last in the constructor: the formulas lie above all else, and the settings open. `layer`:
    // where the item that the trail's line is drawn on has its origin.
    void begin(const std::vector<std::pair<std::string, stage::Colour>>& formulas,
               stage::Point layer = {});

    static constexpr stage::Point target{543, 299};
    static constexpr double sceneWidth = 640, sceneHeight = 400;
    static constexpr double frameRate = 25;  // steps a second
    enum Screen { settings = 2, motion, theory };

    // What each throw does in its own way. `udelatStopy` builds the trail from the given values;
    // with `placesAnew` it first puts the thrower where they say.
    virtual void udelatStopy(bool placesAnew) = 0;
    virtual void posunStrely() = 0;  // the shot and the readouts at `cas`
    virtual void showFlight() = 0;   // the shot's look in flight
    virtual stage::Point startPlace() const = 0;

    stage::Text& addGiven(const std::string& name, const std::string& symbol,
                          const std::string& unit, int column, int row);
    // The speed once more, in km/h: no control says it, so that it stands beside them too.
    stage::Text& addGivenKmh(const std::string& name, int column, int row);
    stage::Text& addMeasured(const std::string& name, const std::string& symbol,
                             const std::string& unit, int column, int row, stage::Colour);
    PairPlace pairPlace(int column, int row, const std::string& symbol,
                        const std::string& unit) const;

    void odstranitStopy();  // wipes off the trail
    void addDot(stage::Point);
    bool hitsTarget() const;  // the way since the last update meets the target
    void burst();             // and stays
    void setVectors(double right, double up, double v0);

    double cas = 0;  // s
    bool runs = false;
    bool isForward = true;
    bool canHit = true;      // the flight ends at the target or on the ground
    stage::Point lastPlace;  // px: the shot at the last update
    std::vector<Pair*> pairs;
    // Seen beside the motion; before it the controls say them.
    std::vector<stage::Text*> givenValues;
    std::vector<Item*> poleStop;  // the trail's dots

    Thrower& Hazi;            // throws
    Film& pendulum;           // the target on its rope
    Item &grafStopy, &Stopa;  // the trail's line; an item that shows nothing
    Shot& shot;
    VelocityArrow &MCvektorX, &MCvektorY, &MCvektorC;  // v_x, v_y, v
    WayOut* wayOut = nullptr;  // where the shot is that has left the picture

private:
    static bool meetsTarget(stage::Point from, stage::Point to);
    void drawLandscape(const Differences&);
    void addButtons();
    void showPairs(bool);
    void openSettings();
    void openMotion();
    void showVectors();

    void tlacitkoKlikBright();
    void tlacitkoKlikBleft();
    void tlacitkoKlikBforward();
    void tlacitkoKlikBrewind();
    void tlacitkoKlikBpause();
    void tlacitkoKlikBstop();
    void tlacitkoKlikBstopa();
    void tlacitkoKlikBvektor();
    void step(double seconds);
    void fly();

    const double landing;       // px: no trail goes on below it
    bool trailEnds = false;     // at the target or on the ground
    bool Start = false;         // the thrower has thrown
    bool VidetVektory = false;  // the vectors are seen
    bool JeVidetStopa = true;   // no trail is seen: the next press shows it
    double v0 = 0;              // m/s
    stage::Text* kmh = nullptr;
    stage::Point kmhInMotion;  // px: its place on the motion's card
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
