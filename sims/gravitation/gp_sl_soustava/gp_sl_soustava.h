// A small solar system: the finger throws planets sideways, and they fall around the Sun.
#pragma once

#include <array>

#include "sims/gravitation/common/trail.h"
#include "sims/gravitation/gp_sl_soustava/model.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/text.h"
#include "stage/time.h"

namespace gp_sl_soustava {

using stage::Film;
using stage::Item;
using stage::Text;

constexpr stage::SceneSize sceneSize{640, 400};
enum Screen { s0 = 1, demo };
enum Look { atHome = 1, aimed, thrown };            // a planet's
enum DemoStep { toPlanet, outWithIt, atItsArrow };  // where the demonstration's finger is

inline std::string whole(double x) { return stage::text(stage::rounded(x)); }

struct Planet {
    Kind kind;
    Point home;  // px
    Motion motion;

    double doba = 0;                // s that it has flown
    double uhel = 0;                // radians: in the demonstration, along its orbit
    bool kliknuto = false;          // it or its arrow is held
    bool nastavitRychlost = false;  // the arrow is held
    bool spustitPohyb = false;      // it has been thrown
    bool vybuch = false;            // it has burst
    int dobaVybuchu = 0;            // frames since then, until it is home again
    Planet* burstWith = nullptr;

    Film* item;
    Item* card;  // under its numbers, while it isn't at home
    kit::Trail* trail;
    Item *shaft, *arrowHead, *pointer;  // of its speed: the line, what is dragged, its picture
    Item *stop, *zeroButton;            // buttons: back home; the days to 0
    Text *S, *V, *T;                    // millions of km, km/s, days
    std::vector<std::pair<Text*, Item*>> readouts;  // the same, and their units
    std::array<Item*, 3> demoItems;                 // what the demonstration shows of it

    Item& demoItem(Look look) { return *demoItems[look - atHome]; }
    void put(Point);           // moves it and shows its distance
    void showDistance(Point);  // of this place
    void countTime();          // a step more
};

class SolarSystem : public stage::Module {
public:
    SolarSystem();

private:
    void drawFingersWay();
    void addTrail(Planet&);
    void addBody(Planet&);
    void addCard(Planet&);
    void addButtons();
    void addDemo();
    void setUp();
    void showFingersWay();
    void showUnits();

    // The run
    void nastaveni(Planet&);  // home again
    void resetAll();
    void akceKresleni();
    void checkCollisions(Planet&);
    void burst(Planet&);
    void stayBurst(Planet&);  // a frame more, in the end home again
    void klikExploze(Point);  // pieces fly

    // Where a planet starts, and how fast
    void letGo(Planet&);                             // the finger has put the planet in its place
    void nastaveniRychlosti(Planet&, Point finger);  // by its arrow
    void start(Planet&);
    void tlacitkoKlikNahoda();    // all of them, by themselves
    void startOnOrbit(Planet&);   // on its real orbit
    void startByChance(Planet&);  // somewhere near its real orbit
    void launch(Planet&, double distance, double theta, double speed, double angle);

    // The demonstration
    void startDemo();
    void akceDemo();              // a frame of it
    bool pohybKam(Point target);  // moves the finger; true when it is there
    void posunPlanety(Planet&);   // out, with the finger
    void setDemoSpeed(Planet&);
    void circle(Planet&);  // round the Sun
    void press();

    bool kreslit = true;  // the model runs
    int demoPlaneta = 0;  // the one that is shown
    DemoStep demoStep = toPlanet;
    std::array<bool, 5> kreslitDemo{};  // which planets move; the fifth is set, but never read

    Item &orbits = add("orbits"), &glow = add("glow"), &MCslunce = add("MCslunce"),
         &fingersWay = add("fingersWay");
    std::array<Planet, 4> planets{{{kinds[0]}, {kinds[1]}, {kinds[2]}, {kinds[3]}}};
    // The demonstration's speed arrow, without its head, and its finger.
    Item& MCcara = add("MCcara");
    Film& MCprst = add<Film>("MCprst", 30, Film::Draw{}, false);
    stage::EveryFrame everyFrame{*this, [this] {
                                     frame() == demo ? akceDemo() : akceKresleni();
                                     showFingersWay();
                                     showUnits();
                                 }};
};

}  // namespace gp_sl_soustava
