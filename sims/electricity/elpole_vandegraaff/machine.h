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

class Stroj : public stage::Item {
public:
    Stroj();

    void krok(bool chveni, bool nabiji);  // a step; with its tremble; with the charge belt too
    void otevri(bool);                    // shows the inside, or closes the machine
    void filmOdZacatku() { jdiNaSnimek(1); }
    void roztocKolo() { MCkolo.play(); }
    void posunKolo() { MCkolo.next(); }  // by one frame, and stops it
    void zastavitKolo();
    void ukazSamotny(bool);  // with what it has beside it while it feeds no experiment

private:
    struct Stopy {
        stage::Item *top, *down;  // on the upper run, on the lower one
    };
    void nastaveni();
    void dejPozici(double draha, std::size_t n);
    void pojezdPasu();
    void ukazatPas(std::size_t k, int index);
    void jdiNaSnimek(int);
    void posunFilm();
    void vyboj();
    void zhasni();  // the spark is over

    int cas = 0;       // steps of the drive belt in its present loop
    double draha = 0;  // px that it has gone
    int popojed = 0;   // where the first arrow of the charge belt stands next
    int VYBOJ = 0;     // 0, or one more than the bolts of this discharge so far
    stage::Sound zvuk_vandegraaff;

    // From the back to the front.
    stage::Item& MCpotrubi;  // the inside of the column
    stage::Film& MCpohyb;    // what moves in it, and how the sphere fills with charge
    stage::Item& MCpas;
    std::array<stage::Film*, 4> MCsipka;
    stage::Item &MClozisko2, &MCloziskoBarva2;
    stage::Item& MCkryciDeska1;   // the column's front
    stage::Item& MCkoule1;        // the sphere's front
    stage::Item& MCkryciDeska11;  // the collar at the column's foot
    stage::Item& lupa;            // a glass that shows the upper comb
    stage::Item& oknoNaKouli;     // what it looks at, while the sphere is closed
    stage::Film& vLupe;           // what moves in it, on the frames of MCpohyb
    stage::Film& MCkolo;
    stage::Item& MCremen;
    std::array<Stopy, 5> MCstopa;
    stage::Item &MClozisko, &MCloziskoBarva;
    stage::Item& MCmalaKoule;    // receives the sparks
    stage::Item &zare, &opacny;  // a spark's light; the charge that the sphere draws into the ball
    stage::Item &MClightning, &MCbila;
};

}  // namespace elpole_vandegraaff
