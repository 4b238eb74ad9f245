// The five models. Each has its items on the scene, begins anew when its screen is entered, and
// goes one step a tick: `nakresli`, with the model's letter where it has one.
#pragma once

#include <array>
#include <vector>

#include "common/photon.h"
#include "sims/nuclear/atom_modely/layers.h"
#include "stage/controls.h"
#include "stage/film.h"

namespace atom_modely {

// 1897: electrons tremble in a ball of positive charge.
class Thomson {
public:
    explicit Thomson(stage::Item& scene);
    void enter();
    void nakresli();

private:
    double cas = 0;  // rad
    std::vector<stage::Item*> MCelektron;
};

// 1911: electrons circle the nucleus like planets, and ought to fall into it.
class Rutherford {
public:
    Rutherford(stage::Item& scene, stage::Slider& MCscroll1);
    void enter();
    void nakresli() {
        if (kreslit) nakresliR();
    }
    void sliderChangedR(double value);

private:
    kit::Point3 point(int orbit, double angle) const;  // on an orbit of radius 1; degrees
    double angle(int electron) const;                  // degrees
    void nakresliTrajektorieR();  // the orbits, with the electrons at their start
    void nakresliR();
    void fall();
    void tlacitkoKlikKonec();    // the fall begins
    void tlacitkoKlikZacatek();  // all is as at first

    stage::Slider& MCscroll1;
    Layers layers;
    stage::Film* MCkriz;                             // the axes in the nucleus
    stage::Button *tlacitkoKonec, *tlacitkoZacatek;  // for the fall, and back

    bool kreslit = true;    // it runs
    bool konecR = false;    // the fall has begun
    double cas = 0;         // rad: how far the electrons have gone round
    double casKonec = 0;    // rad: `cas` as the fall began
    double rychlost = 3;    // rad/s
    double polomerR = 190;  // px: of the orbits
    double rotaceY2 = 0;    // degrees: the view
};

// 1913: only some orbits are allowed; between them electrons jump, with light.
class Bohr {
public:
    explicit Bohr(stage::Item& scene);
    void enter();
    void nakresliB();
    void sliderChangedB(double value);

private:
    double angle(int place, double when) const;  // degrees
    kit::Point3 point(double radius, double angle) const;
    bool isNear(kit::Point3) const;
    void nakresliTrajektorieB();             // the orbits, with the electrons at their start
    void kliknutiFoton();                    // a jump is asked for
    void nastavFoton(int upper, int lower);  // the wave of a jump between two places
    void showPhoton(double radius);
    void movePhoton(double radius);
    void sendPhoton();
    void absorb();
    void setOut();  // the electron leaves its place
    void jump();
    void flyOff();

    Layers layers;
    kit::Photon* MCvlnaB;          // the photon
    stage::Button* tlacitkoFoton;  // asks for a jump

    double cas = 0;       // rad
    double rotaceY2 = 0;  // degrees: the view
    int predchoziB = 10;  // the place of the electron that jumps
    int novyB = 10;       // the empty place, to which it goes; both are the empty one at rest

    enum Jump {
        rest,
        pohltitB,       // a photon is about to come
        fotonPohltitB,  // it comes
        zaritB,         // an electron jumps
        fotonZaritB     // a photon flies off
    };
    Jump jumpState = rest;
    bool kliknuto = false;       // somebody waits for the next one
    double polomerPrechodB = 0;  // px: of the electron that jumps
    double polomerFotonB = 0;    // px: of the photon that comes
    double casFotonB = 0;        // s that the photon has flown
    double fotonFazePred = 0;    // degrees: its ray
};

// 1916: ellipses too, with the nucleus at a focus.
class Sommerfeld {
public:
    explicit Sommerfeld(stage::Item& scene);
    void enter();
    void nakresliS();
    void sliderChangedS(double value);

private:
    kit::Point3 point(int orbit, double u) const;  // rad: the ellipse's parameter
    void nakresliTrajektorieS();                   // the orbits

    Layers layers;
    stage::Item *MCpopisS1, *MCpopisS2;  // captions of the second shell
    std::array<double, 10> casyS{};      // rad: how far each electron has gone round
    double rotaceY2 = -10;               // degrees: the view
};

// 1926: clouds in which an electron is likely to be found.
class Schrodinger {
public:
    explicit Schrodinger(stage::Item& scene);
    void enter();

private:
    void tlacitkoKlikOrbital();  // one cloud fewer, or one more
    void show();

    std::vector<stage::Item*> clouds;
    std::vector<stage::Button*> buttons;  // 1s, 2s, 2p, 3s
    int orbitaly = 5;                     // how many are shown
    bool nahoruO = false;                 // the next tap adds one
};

}  // namespace atom_modely
