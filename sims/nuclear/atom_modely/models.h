// The five models. Each has its items on the scene, begins anew when its screen is entered, and
// goes one step a tick.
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
    explicit Thomson(stage::Item& scena);
    void vstup();
    void nakresli();

private:
    double cas = 0;  // rad
    std::vector<stage::Item*> MCelektron;
};

// 1911: they circle the nucleus like planets, and ought to fall into it.
class Rutherford {
public:
    Rutherford(stage::Item& scena, stage::Slider& MCscroll1);
    void vstup();
    void nakresli() {
        if (kreslit) nakresliR();
    }
    void sliderChangedR(double hodnota);

private:
    kit::Point3 bod(int draha, double uhel) const;  // degrees
    double uhel(int elektron) const;
    void nakresliTrajektorieR();
    void nakresliR();
    void pad();
    void tlacitkoKlikKonec();
    void tlacitkoKlikZacatek();

    stage::Slider& MCscroll1;
    Vrstvy vrstvy;
    stage::Film* MCkriz;
    stage::Button *tlacitkoKonec, *tlacitkoZacatek;

    bool kreslit = true;
    bool konecR = false;    // the fall has begun
    double cas = 0;         // rad: how far the electrons have gone round
    double rychlost = 3;    // rad/s
    double polomerR = 190;  // px
    double rotaceY2 = 0;    // degrees: the view
};

// 1913: only some orbits are allowed; between them electrons jump, with light.
class Bohr {
public:
    explicit Bohr(stage::Item& scena);
    void vstup();
    void nakresliB();
    void sliderChangedB(double hodnota);

private:
    double uhel(int misto, double cas) const;  // degrees
    kit::Point3 bod(double polomer, double uhel) const;
    bool jeBlizko(kit::Point3) const;
    void nakresliTrajektorieB();
    void kliknutiFoton();
    void nastavFoton(int odkud, int kam);
    void vypustFoton(double polomer);
    void pohlceni();
    void skok();
    void odlet();

    Vrstvy vrstvy;
    kit::Photon* MCvlnaB;
    stage::Button* tlacitkoFoton;

    double cas = 0;       // rad
    double rotaceY2 = 0;  // degrees: the view
    int predchoziB = 10;  // the place of the electron that jumps
    int novyB = 10;       // the empty place, to which it goes; both are the empty one at rest

    bool kliknuto = false;       // somebody waits for a jump
    bool pohltitB = false;       // a photon is about to come
    bool fotonPohltitB = false;  // it comes
    bool zaritB = false;         // an electron jumps
    bool fotonZaritB = false;    // a photon flies off
    double polomerPrechodB = 0;  // px: of the electron that jumps
    double polomerFotonB = 0;    // px: of the photon that comes
    double casFotonB = 0;        // s
    double fotonFazePred = 0;    // degrees: its ray
};

// 1916: ellipses too, with the nucleus at a focus.
class Sommerfeld {
public:
    explicit Sommerfeld(stage::Item& scena);
    void vstup();
    void nakresliS();
    void sliderChangedS(double hodnota);

private:
    kit::Point3 bod(int draha, double u) const;
    void nakresliTrajektorieS();

    Vrstvy vrstvy;
    stage::Item *MCpopisS1, *MCpopisS2;
    std::array<double, 10> casyS{};  // rad
    double rotaceY2 = -10;           // degrees: the view
};

// 1926: clouds in which an electron is likely to be found.
class Schrodinger {
public:
    explicit Schrodinger(stage::Item& scena);
    void vstup();

private:
    void tlacitkoKlikOrbital();
    void ukaz();

    std::vector<stage::Item*> obrazky;
    std::vector<stage::Button*> tlacitka;  // 1s, 2s, 2p, 3s
    int orbitaly = 5;                      // how many are shown
    bool nahoruO = false;                  // the next tap adds one
};

}  // namespace atom_modely
