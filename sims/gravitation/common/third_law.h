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
    const char* jmeno;  // in the names of its items: "Merkur"
    const char* klic;   // of its translated name
    stage::Colour barva;
    double velikost;  // px: radius of its picture
    double A;         // px: radius of its orbit here
    double pomer;     // its period, that of the first planet being 1
    int obeh;         // days after which it counts as having come round
    const char* dny;  // its period as books give it
    const char* roky;
    const char* a;  // au: half the long axis of its orbit
    struct {
        double natoceni = 0;  // degrees that its picture is turned on from its way off the Sun
        double mesice = 0;    // px: how far out its moons are, which its name keeps clear of
        bool prstenec = false;
        double popis = 0;  // px down to the middle of its name, at a line; 0: close to it
    } zvlastni = {};
};

struct OrbitingSystem {
    std::array<OrbitingPlanet, 4> planety;
    double slunce;           // px: radius of its picture
    double dnuNaRadian;      // of the first planet's angle
    int konec;               // days after which the run stops
    int mista;               // decimals of the years
    bool klidneSlunce;       // the Sun shines only while the planets run
    bool odvozeniJenJednou;  // after the reset there is no derivation
};

class ThirdLaw {
public:
    // `stav`: the scene's state that shows the counters and tables.
    ThirdLaw(stage::Film& scene, const OrbitingSystem&, int stav);

    void popisPlanety(const LanguageRoute&);  // writes their names beside them
    void ukazPopisy(bool);
    void umistiPopisy();               // where the planets stand now
    void zacni(const LanguageRoute&);  // the derivation plays, then green is offered

    stage::Item& planeta(int i) { return *casti[i].planeta; }
    std::function<void(double t)> onPlanety;  // what else moves, at the first planet's angle

    static constexpr stage::Point stred{200, 200};  // the Sun
    stage::Film& MCslunce;
    RunButtons tlacitka;

private:
    struct Cast {  // what belongs to one planet
        stage::Item* planeta;
        stage::Text *popis, *jmeno, *dny, *roky;
        stage::Item* obeh;             // the pie
        stage::Film *bunkaA, *bunkaT;  // cells of the table
        stage::Film *cisloA, *cisloT;  // numbers on their way there
        bool Obehy = true;             // its counters run
        bool spustit = true;           // its numbers have not set out yet
    };

    void postavPlanety();
    void postavPocitadla();
    void postavOdvozeni();
    void postavKlikni();
    void postavOvereni();
    void postavCislo(int i, bool perioda);

    void nastaveni();
    void ukazOvereni(bool);
    void posunPlanet();
    void planety(double uhel);
    void posad(int i, double uhel);
    void pocitej(int i, int dny, double roky);
    void nakresliObeh(stage::Item& plocha, double uhel);
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();

    // An item of the screen with the tables.
    template <class T = stage::Item, class... Args>
    T& pridej(const std::string& name, Args&&... args) {
        T& item = scene.add<T>(name, std::forward<Args>(args)...);
        scene.hold(item, stav, stav);
        return item;
    }

    stage::Film& scene;
    const OrbitingSystem soustava;
    const int stav;
    double t = 0;  // rad: the first planet's angle
    bool akce = false;
    std::array<Cast, 4> casti;
    stage::Film *MCodvozeni0, *MCodvozeni;  // the derivation: its card, what is written on it
    stage::Item *MCovereni, *MCjednicka;    // the table, and what comes out in all its rows
    stage::Text *textAU, *popisDny, *popisRoky, *popisT;
    stage::Film* MCklikni;  // points at the green button
    stage::EveryFrame kresleniZAKON_3;
};

}  // namespace kit
