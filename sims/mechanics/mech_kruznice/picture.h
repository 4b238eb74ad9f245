// What moves and grows: the circle with its vectors, the graph, and the magnifier that scales both.
#pragma once

#include <vector>

#include "sims/mechanics/mech_kruznice/model.h"
#include "stage/film.h"
#include "stage/text.h"

namespace mech_kruznice {

enum class Velicina { poloha, rychlost, zrychleni };  // the quantity shown

class Picture {
public:
    Picture(stage::Item& scene, const Model&);

    Velicina velicina = Velicina::poloha;

    void nakresliSouradnice();  // the circle's axes, once
    void nastaveniNakresli();   // what stands still during a run, and the start positions
    void kresli();              // one picture
    void nastavOsuY();          // ticks and labels of the value axis
    void nastavVelikostRychlostZrychleni(stage::Point rb0);  // the scale bar above the first choice

    // --- The magnifier: position 1x, velocity up to 6x, acceleration up to 36x.
    void ukazatLupu();
    void zvetsi(int stupne) { lupa1 += stupne; }
    bool lzeZvetsit() const { return plus; }
    bool lzeZmensit() const { return minus; }

private:
    struct Popisek {  // a label that stands on an axis
        stage::Item* item;
        stage::Text* text;
    };

    void nakresliVektor(stage::Point bod);
    std::vector<Popisek> casy();
    Popisek popisek(const std::string& name, const std::string& child, stage::TextFormat::Align);
    stage::Item& hrot(const std::string& name, stage::Colour, double degrees = 0);
    double meritkoUsek() const;  // px that one second takes on the time axis
    double r_sinus() const;      // px: the curves' height at magnification 1
    double lupa() const;
    double posunSinus() const;

    stage::Item& scene;
    const Model& model;

    int lupa1 = 1;  // magnification level, 1..6; acceleration is magnified by its square
    bool plus = false, minus = false;

    // From bottom to top.
    stage::Item &MCsinus1, &MCsinus2;  // curves of the x and the y component
    stage::Item& doztracena;           // fades their ends
    std::vector<Popisek> MCcas;        // whole seconds along the time axis
    stage::Item& MCskryt;              // hides curves and times left of the value axis
    stage::Item &MCkruznice, &MCgrafKruznice, &MCgrafSinus, &MCgrafDilky, &MCvelikost;
    stage::Item &MCcara, &MCcaraX, &MCcaraY;  // through the current points of the curves
    stage::Item &MCkotaXkruznice, &MCkotaYkruznice, &MCkotaXsinus, &MCkotaYsinus;
    stage::Item& MCsekunda;
    stage::Film& MCjednotka;
    std::vector<Popisek> MCy, MCym;
    Popisek MCcas00;
    stage::Item& MCbod;  // the moving point
    stage::Item& MCgrafVektory;
    stage::Item &MCkotaB, &MCkotaR, &MCkota;
    stage::Item &MCbod1, &MCbod2;
    stage::Item &MCkotaVelikost, &MCrychlost, &MCzrychleni;  // end and captions of the scale bar
};

}  // namespace mech_kruznice
