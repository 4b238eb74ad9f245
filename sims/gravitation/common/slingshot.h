// What both throws at a target share: their law, the controls and readouts, the thrower, the shot,
// the target, the vectors, the trail of dots, and three screens: settings, motion, formulas. Px of
// a scene of 640 x 400.
#pragma once

#include <cmath>
#include <string>
#include <vector>

#include "common/pair.h"
#include "sims/gravitation/common/way_out.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

// From the hand to the right and upwards: x = v_x t, y = v_y t - g t^2 / 2.
struct Throw {
    double vx = 0, vy = 0;  // m/s, at the start
    double g = 10;          // m/s^2
    double x(double t) const { return vx * t; }
    double y(double t) const { return vy * t - g * t * t / 2; }
    double vyAt(double t) const { return vy - g * t; }
    // s until it has fallen so many m below the start.
    double fallTime(double depth) const { return (vy + std::sqrt(vy * vy + 2 * g * depth)) / g; }
};

// Stands on a pillar; what he throws leaves his hand at (0, 0). On frames 1 and 25 he is ready, and
// throws when the film plays on from there.
class Thrower : public stage::Film {
public:
    Thrower();
    void standAt(stage::Point hand, double groundY);
    void getReady();
};

// A stone. It flies on the frames before `impact` and bursts from that one on.
class Shot : public stage::Film {
public:
    explicit Shot(int impact);
    void hit() { goPlay(impact); }
    // A shot that still flies may rest on the frame `impact`.
    bool hasBurst() const { return frame() > impact || (frame() == impact && isPlaying()); }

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
        double landingY;         // px: a shot lands below it
        std::string shot;        // its name
        int impact;              // the shot's frame on which it bursts
        std::string vy;          // what stands before the value of v_y
    };
    explicit Slingshot(const Differences&);
    // Last in the constructor: the formulas lie above all else, and the settings open. `layer`:
    // where the item that the trail's line is drawn on has its origin.
    void begin(const std::vector<std::pair<std::string, stage::Colour>>& formulas,
               stage::Point layer = {});

    static constexpr stage::Point target{543, 299};
    static constexpr double sceneWidth = 640, sceneHeight = 400;

    // What each throw does in its own way.
    virtual void NastavitHodnoty() = 0;   // reads the controls: the throw, the hand, the scale
    virtual double dotCount() const = 0;  // of the trail
    virtual void posunStrely() = 0;       // the shot and the readouts at `cas`
    virtual void showFlight() = 0;        // the shot's look in flight

    stage::Text& addGiven(const std::string& name, const std::string& symbol,
                          const std::string& unit, int column, int row);
    stage::Text& addMeasured(const std::string& name, const std::string& symbol,
                             const std::string& unit, int column, int row, stage::Colour);
    PairPlace pairPlace(int column, int row, const std::string& symbol,
                        const std::string& unit) const;

    void update();                 // the controls have changed
    double timeInPicture() const;  // s until the shot leaves it below or on the right
    // The shot and the readouts at `cas`, with the velocity as it is to be read.
    void showMotion(double vx, double vy);
    bool canHit() const { return runs && isForward; }  // it ends at the target or on the ground
    bool hitsTarget() const;  // the way since the last update meets the target
    void burst();             // the shot bursts, and the throw ends
    void setVectors(double right, double up);

    const double landingY;
    Throw flight;
    stage::Point hand;          // px: where the shot starts
    double nasx = 1, nasy = 1;  // px a metre
    double cas = 0;             // s
    stage::Point lastPlace;     // px: the shot at the last update

    Thrower& Hazi;            // throws
    Film& pendulum;           // the target on its rope
    Item &grafStopy, &Stopa;  // the trail's line; an empty item, there for its name
    Shot& shot;
    VelocityArrow &MCvektorX, &MCvektorY, &MCvektorC;  // v_x, v_y, v
    WayOut* wayOut = nullptr;  // where the shot is that has left the picture

    // Three groups: the controls; their values, shown during the throw in place of the controls;
    // and what is measured then. Each throw adds one of its own to each group.
    Item &card = add("card"), &kmhCard = add("kmhCard");
    std::vector<stage::Text*> givenValues;
    stage::Text &lvpuv = addGiven("lvpuv", "v_0", "[m/s]", 0, 0),
                &lvpuvKM = addGiven("lvpuvKM", "v_0", "[km/h]", 0, 1),
                &lg = addGiven("lg", "g", "[m/s^2]", 0, 2), &ls = addGiven("ls", "d", "[m]", 1, 1);
    stage::Text &lcas = addMeasured("lcas", "t", "[s]", 1, 2, stage::palette::ink),
                &lx = addMeasured("lx", "x", "[m]", 2, 0, stage::palette::position),
                &ly = addMeasured("ly", "y", "[m]", 2, 1, stage::palette::energy),
                &lvx = addMeasured("lvx", "v_x", "[m/s]", 3, 0, stage::palette::position), &lvy,
                &lv = addMeasured("lv", "v", "[m/s]", 3, 2, stage::palette::velocity);
    Pair speed{*this,
               {"MRychlostS", "MRychlost"},
               {.minimum = 0, .maximum = 50, .value = 20, .step = 0.1},
               pairPlace(0, 0, "v_0", "[m/s]"),
               [this] { update(); }};
    Pair acceleration{*this,
                      {"MZrychleniS", "MZrychleni"},
                      {.minimum = 1, .maximum = 100, .value = 10, .step = 0.1},
                      pairPlace(0, 1, "g", "[m/s^2]"),
                      [this] { update(); }};
    Pair distance{*this,
                  {"MVzdalenostS", "MVzdalenost"},
                  {.minimum = 1, .maximum = 100, .value = 20},
                  pairPlace(1, 1, "d", "[m]"),
                  [this] { update(); }};
    std::vector<Pair*> pairs{&speed, &acceleration, &distance};

private:
    static bool isAtTarget(stage::Point);
    stage::Point onScene(double t) const;
    void drawLandscape(const Differences&);
    void addButtons();
    void showPairs(bool);
    void openSettings();
    void openMotion();
    void showVectors();

    void udelatStopy();     // builds the trail
    void odstranitStopy();  // wipes it off
    void addDot(stage::Point);

    void tlacitkoKlikBright();
    void tlacitkoKlikBleft();
    void tlacitkoKlikBforward();
    void tlacitkoKlikBrewind();
    void tlacitkoKlikBpause();
    void tlacitkoKlikBstop();
    void tlacitkoKlikBstopa();
    void tlacitkoKlikBvektor();
    void step(double seconds);
    void fly(bool forwards, bool on);
    bool isOver() const;  // the shot has burst, or was stepped into the ground

    static constexpr double frameRate = 25;  // steps a second
    enum Screen { settings = 2, motion, theory };

    const double groundY;            // px: what pillars stand on
    const double trailBottom;        // px: no trail goes on below it
    const stage::Point kmhInMotion;  // px: the place of v_0 in km/h on the motion's card
    std::vector<Item*> poleStop;     // the trail's dots
    bool runs = false;
    bool isForward = true;      // the throw runs forwards, or will after a pause
    bool VidetVektory = false;  // the vectors are seen
    bool JeVidetStopa = true;   // no trail is seen: the next press shows it
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
