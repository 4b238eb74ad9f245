// The generator: a wheel drives a belt, the belt carries charge up into the sphere, and the sphere
// gives it away.
#pragma once

#include <array>

#include "sims/electricity/elpole_vandegraaff/belts.h"
#include "stage/film.h"
#include "stage/sound.h"

namespace elpole_vandegraaff {

// Places on the scene, px.
constexpr stage::Point vanDeGraaff{33, 713};       // the left end of the machine's board
constexpr stage::Point bananekNahore{396.5, 133};  // the sphere's socket
constexpr stage::Point bananekDole{536.5, 622.5};  // the one in the base

class Machine : public stage::Item {
public:
    Machine();

    // A step of the drive. `trembles`: its bearings shake; `charges`: the charge belt runs, too.
    void step(bool trembles, bool charges);
    void setOpen(bool);  // shows the inside, or closes the machine
    void spinWheel() { MCkolo.play(); }
    void stepWheel() { MCkolo.next(); }  // by one frame, and stops it
    void zastavitKolo();                 // halts the drive wheel, and empties the sphere
    void showAlone(bool);                // shows or hides the small ball and the magnifying glass

private:
    struct Mark {
        stage::Item *top, *down;  // on the upper run, on the lower one
    };
    void nastaveni(double draha);  // places the marks, after the drive belt has gone so many px
    void dejPozici(double way, std::size_t n);  // moves a mark
    void pojezdPasu();                          // the charge belt moves on
    void showFrame(int);                        // of what moves inside
    void advanceFilm();
    void vyboj();  // a bolt
    void endSpark();

    int cas = 0;                    // steps of the drive belt in its present loop
    int popojed = 0;                // where the first arrow of the charge belt stands next
    bool VYBOJ = false;             // the sphere sparks
    stage::Sound zvuk_vandegraaff;  // the sparks' bang

    // From the back to the front.
    stage::Item& MCpotrubi;  // the inside of the column
    stage::Film& MCpohyb;    // what moves in it, and how the sphere fills with charge
    stage::Item& MCpas;      // the charge belt
    std::array<stage::Film*, 4> arrows;
    stage::Item &MClozisko2, &MCloziskoBarva2;  // its upper bearing
    stage::Item& MCkryciDeska1;                 // the column's front
    stage::Item& MCkoule1;                      // the sphere's front
    stage::Item& MCkryciDeska11;                // the collar at the column's foot
    stage::Item& magnifier;                     // a glass on a stand
    stage::Item& enlargement;                   // the upper comb in it, while the machine is open
    stage::Film& inMagnifier;                   // what moves in it, on the frames of MCpohyb
    stage::Film& MCkolo;                        // the drive wheel
    stage::Item& MCremen;                       // the drive belt
    std::array<Mark, 5> MCstopa;                // on it
    stage::Item &MClozisko, &MCloziskoBarva;    // the wheel's bearing
    stage::Item& MCmalaKoule;                   // receives the sparks
    stage::Item &glow, &oppositeCharge;  // a spark's light; what the sphere draws to its side
    stage::Item &MClightning, &MCbila;   // a bolt and its white core
};

}  // namespace elpole_vandegraaff
