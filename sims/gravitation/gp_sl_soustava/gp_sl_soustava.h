// A small solar system: the finger throws planets sideways, and they fall around the Sun.
#pragma once

#include <array>

#include "sims/gravitation/common/trail.h"
#include "sims/gravitation/gp_sl_soustava/model.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace gp_sl_soustava {

using stage::Film;
using stage::Item;
using stage::Text;

constexpr stage::SceneSize scena{640, 400};
enum Obrazovka { s0 = 1, demo };
enum Vzhled { doma = 1, miri, leti };  // a planet's looks: at home, being aimed, thrown

struct Planeta {
    Druh druh;
    Point domov;  // px
    Pohyb pohyb;

    double doba = 0;                // s that it has flown
    double uhel = 0;                // radians: in the demonstration, along its orbit
    bool kliknuto = false;          // it or its arrow is held
    bool nastavitRychlost = false;  // the arrow is
    bool spustitPohyb = false;      // it has been thrown
    bool vybuch = false;            // it has burst
    int dobaVybuchu = 0;            // frames since then
    Planeta* srazka = nullptr;      // what it has burst with

    Film* item;
    Item* ven;          // an arrow: out to the Sun with it
    kit::Trail* stopa;  // the way that it leaves
    Item *vektor, *sipka, *ukazatel, *stop, *vynuluj;
    Text *S, *V, *T;                 // millions of km, km/s, days
    std::array<Item*, 3> demoItems;  // it, in its three looks

    void poloz(Point);  // moves it and shows its distance
    void ukazDobu();    // a step more
};

class Soustava : public stage::Module {
public:
    Soustava();

private:
    void postavTabulku();
    void postavPlanetu(int i);
    void postavTeleso(Planeta&);
    void postavTlacitka();
    void postavDemo();
    void postavNapovedu();
    void posunNapovedu();
    void nastavS0();

    // The run
    void nastaveni(Planeta&);  // home again
    void nastaveniVsech();
    void akceKresleni();
    void srazky(Planeta&);
    void vybuchni(Planeta&);
    void klikExploze(Point);

    // Where a planet starts, and how fast
    void mouseUP(Planeta&);
    void nastaveniRychlosti(Planeta&, Point prst);
    void spust(Planeta&);
    void tlacitkoKlikNahoda();
    void vzor(Planeta&);    // on its real orbit
    void nahoda(Planeta&);  // somewhere near it
    void vypust(Planeta&, double vzdalenost, double theta, double rychlost, double uhel);

    // The demonstration
    void nastavDemo();
    void akceDemo();
    bool pohybKam(Point cil);  // the finger's way; whether it is there
    void posunPlanety(Planeta&);
    void nastavRychlostDemo(Planeta&);
    void obihej(Planeta&);
    void stiskni();

    bool kreslit = true;  // the model runs
    int demoPlaneta = 0;  // the one that is shown
    int krokDema = 0;     // 0 to the planet, 1 out with it, 2 its speed
    std::array<bool, 5> kreslitDemo{};

    Item &obeznice = add("obeznice"), &zare = add("zare"), &MCslunce = add("MCslunce"),
         &tabulka = add("tabulka");
    std::array<Planeta, 4> planety{{{druhy[0]}, {druhy[1]}, {druhy[2]}, {druhy[3]}}};
    Item &MCcara = add("MCcara"), &napoveda = add("napoveda"), &nesena = add("nesena");
    Item* ruka = nullptr;      // of the hint
    double casNapovedy = 3.4;  // s: at first the planet is out already
    Film& MCprst = add<Film>("MCprst", 30, Film::Draw{}, false);
    stage::EveryFrame kazdySnimek{*this, [this] {
                                      posunNapovedu();
                                      frame() == demo ? akceDemo() : akceKresleni();
                                  }};
};

}  // namespace gp_sl_soustava
