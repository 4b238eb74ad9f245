// One screen's two views of the same sky: at the left the Sun rests, at the right the Earth.
#pragma once

#include <array>
#include <vector>

#include "sims/gravitation/common/celestial_sphere.h"
#include "sims/gravitation/common/trail.h"
#include "sims/gravitation/gp_soustavy/orbits.h"
#include "stage/controls/choice.h"
#include "stage/film.h"

namespace gp_soustavy {

constexpr stage::Point copernicusMiddle{156, 195}, ptolemyMiddle{490, 195};  // px

struct Body {
    int number;  // in the names of its items
    kit::Body which;
    int box;  // the number of its check box
    stage::Colour colour;
    double radius;  // px
    Orbit orbit;
    bool isEarth = false;
    bool hasRings = false;
};

struct Screen {
    int frame;                         // of the scene
    const char *copernicus, *ptolemy;  // names of the views
    std::vector<Body> bodies;
    double scale;           // px for an au
    double ellipseScale;    // of the ellipses' items; what is drawn on them makes up for it
    double magnification;   // of both views, so that the farthest planet has room
    stage::Point sunOrbit;  // where its ellipse stands in the Earth's view
    double sunRadius;       // px
    bool hasMoon;
};

struct Choices {                          // the check boxes
    stage::CheckBox *CBK, *CBP, *CBB;     // Copernicus, Ptolemy, Brahe
    std::array<stage::CheckBox*, 10> CB;  // by number; some are missing
};

class Views {
public:
    Views(stage::Film& scene, const Screen&, kit::celestialSphere&, const Choices&);

    // For the ephemeris's present time.
    void nastaveni();        // all bodies anew, all traces gone
    void movePlanets();      // moves the bodies and their traces on
    void showAroundEarth();  // as the check boxes say
    void showAroundSun();
    void restartLoop(int number);  // of the body with this number

private:
    struct Twin {  // a body in both views
        const Body* body;
        stage::Item *copernicus, *ptolemy;
        stage::Item *ellipse, *braheEllipse;
        kit::LastingTrail* loop = nullptr;  // none: the Earth
    };
    struct CbodPlanety : stage::Item {  // a dot of the Moon's trail
        double cas = 0;                 // s: when it was laid
    };

    void addOrbits();
    void addTrails();
    void addBodies();
    void addMoon();
    void placeBodies();  // where all bodies stand now
    void turnBodies();
    void lightBodies();
    void extendMoonTrail();
    void clearMoonTrail();
    bool isChosen(const Body& body) const { return choices.CB[body.box]->isOn(); }

    const Screen& screen;
    kit::celestialSphere& cs;
    const Choices& choices;
    stage::Item &MCkopernik, &MCptolemaios;  // the two views
    stage::Item &MCelipsy, &ptolemySun;      // the orbits round the Sun; the Sun round the Earth
    std::vector<Twin> planets;
    const Twin* earth = nullptr;

    stage::Item *copernicusMoon = nullptr, *ptolemyMoon = nullptr;
    stage::Item *copernicusCircle = nullptr, *ptolemyCircle = nullptr;
    double moonDistance = 0;          // px: from the Earth to the Moon
    std::vector<CbodPlanety*> pole9;  // the ring of dots
    std::size_t pocet9 = 0;           // the oldest one, which is laid next
    double casPred9 = 0;              // s: when the last one was laid
};

}  // namespace gp_soustavy
