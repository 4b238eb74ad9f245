// The tour: a drawn pointer works each control in turn, and then clears the field.
#pragma once

#include <functional>

#include "stage/film.h"
#include "stage/time.h"

namespace elpole_el_pole {

class Pruvodce {
public:
    // What it works, as a finger does.
    struct Ovladani {
        stage::Item &kolecko, &knob;                   // the ring and the charge's size
        stage::Point naboj, zpet;                      // px: the charge, the button that clears
        std::function<void(bool otisk)> pohybKolecka;  // the ring has moved; it may leave an arrow
        std::function<void()> Naboje;                  // the other sign
        std::function<void()> posunKnobu;              // the knob has moved
        std::function<bool()> odeberPosledni;          // an arrow goes; false: there was none
    };
    Pruvodce(stage::Item& scena, Ovladani);

    void tlacitkoKlikHelp(stage::Point odkud);     // the pointer sets out from here
    bool krouzi() const { return Napoveda == 3; }  // the ring goes round the charge

private:
    void akceKresleni();
    bool krokNapovedy();
    bool MysK(stage::Point cil, double dil);
    bool MysKposun(double x);
    bool DoRohu();
    bool DoKolecka();
    bool cekej() { return Cekat = true; }

    const Ovladani o;
    bool kreslit = false;   // it is under way
    unsigned Napoveda = 1;  // the leg
    bool Cekat = false;     // it rests
    unsigned Ccekat = 0;    // frames of this rest,
    unsigned CdoRohu = 0;   // of the way through the charge
    unsigned CdoKola = 0;   // and of that around it
    stage::Point puv;       // the ring's place at the start
    stage::Point roh;       // the end of its way through the charge
    double Nuhel = 0;       // rad, clockwise: where it is on its way around

    stage::Film& mys;
    stage::EveryFrame kazdySnimek;
};

}  // namespace elpole_el_pole
