// Kepler's third law, measured on four planets: while they circle the Sun a counter runs for each,
// and when one has come round, the size of its orbit and its period fly into a table.
#pragma once

#include <array>
#include <functional>
#include <string>

#include "common/language_route.h"
#include "common/run_buttons.h"
#include "stage/film.h"
#include "stage/text.h"
#include "stage/time.h"

namespace kit {

struct OrbitingPlanet {
    const char* name;  // in the names of its items: "Merkur"
    const char* key;   // of its translated name
    stage::Colour colour;
    double radius;       // px, of its picture
    double A;            // px: radius of its orbit here
    double periodRatio;  // its period, that of the first planet being 1
    int roundAfter;      // days after which it counts as having come round
    const char* days;    // its period as books give it
    const char* years;
    const char* a;  // au: half the long axis of its orbit
    struct {
        double turn = 0;   // degrees that its picture is turned beyond its direction from the Sun
        double moons = 0;  // px: how far out its moons are, which its name keeps clear of
        bool hasRings = false;
        double captionY = 0;  // px down to the middle of its name, at a line; 0: close to it
    } special = {};
};

struct OrbitingSystem {
    std::array<OrbitingPlanet, 4> planets;
    double sunRadius;      // px, of its picture
    double daysPerRadian;  // of the first planet's angle
    int lastDay;           // days after which the run stops
    int decimals;          // of the years
    bool sunRests;         // the Sun shines only while the planets run
    bool derivesOnce;      // after the reset there is no derivation
};

class ThirdLaw {
public:
    // `frame`: the scene's frame that shows the counters and tables.
    ThirdLaw(stage::Film& scene, const OrbitingSystem&, int frame);

    void writeCaptions(const LanguageRoute&);  // the planets' names, beside them
    void showCaptions(bool);
    void placeCaptions();              // where the planets stand now
    void start(const LanguageRoute&);  // the derivation plays, then green is offered

    stage::Item& planet(int i) { return *entries[i].planet; }
    std::function<void(double t)> onMove;  // moves all else; t: the first planet's angle, rad

    static constexpr stage::Point middle{200, 200};  // where the Sun stands
    stage::Film& MCslunce;                           // the Sun
    RunButtons buttons;

private:
    struct Entry {  // what belongs to one planet
        stage::Item* planet;
        stage::Text *caption, *name, *days, *years;
        stage::Item* pie;                // how far round it is
        stage::Film *cellA, *cellT;      // in the table
        stage::Film *numberA, *numberT;  // on their way there
        bool isCounting = true;
    };

    void buildPlanets();
    void addCaption(int i);
    void buildCounters();
    void buildDerivation();
    void buildHand();
    void buildTable();
    void buildNumber(int i, bool isPeriod);

    void nastaveni();  // back to the start
    void showTable(bool);
    void posunPlanet();  // one frame of their way
    void placePlanet(int i, double angle);
    void count(int i, int days, double years);
    void nakresliObeh(stage::Item& pie, double angle);
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    // An item of the screen with the tables.
    template <class T = stage::Item, class... Args>
    T& addHeld(const std::string& name, Args&&... args) {
        T& item = scene.add<T>(name, std::forward<Args>(args)...);
        scene.hold(item, frame, frame);
        return item;
    }

    stage::Film& scene;
    const OrbitingSystem system;
    const int frame;
    double t = 0;       // rad: the first planet's angle
    bool akce = false;  // the planets run
    std::array<Entry, 4> entries;
    stage::Film *MCodvozeni0, *MCodvozeni;  // the derivation: its card, what is written on it
    stage::Item *MCovereni, *MCjednicka;    // the table, and what comes out in all its rows
    stage::Text *textAU, *daysHeading, *yearsHeading, *textYears;
    stage::Film* MCklikni;              // points at the green button
    stage::EveryFrame kresleniZAKON_3;  // moves the planets on
};

}  // namespace kit
