// A bicycle with its rider, as items that the model turns.
#pragma once

#include "sims/mechanics/mech_kolo/model.h"
#include "stage/film.h"

namespace mech_kolo {

class Cyklista {
public:
    // From bottom to top: the far leg, the bike, then the body with the near leg. `cislo` ends
    // their names.
    Cyklista(stage::Item& scena, const std::string& cislo);

    void natoc(const Model&);
    void postav(Point, double meritko);
    void posun(Point);

    // The rider comes in look 2, then in look 1, then goes.
    void dalsiVzhled();
    void ukaz(int vzhled);
    void schovej() { MCjezdecR.visible = MCjezdecL.visible = false; }
    bool jeVidet() const { return MCjezdecR.visible; }

private:
    struct Koncetina {  // a leg: MCstehno stands in the hip, MCbota on the pedal
        explicit Koncetina(stage::Item& jezdec);
        void natoc(const Noha&);
        stage::Film &MCbota, &MCstehno;
    };

    stage::Item &MCjezdecL, &MCkolo, &MCjezdecR;

    // The bike, from bottom to top
    stage::Item& MCklikaZadni = MCkolo.add("MCklikaZadni");
    stage::Item& obruce = MCkolo.add("obruce");
    stage::Item& MCkoloBack = MCkolo.add("MCkoloBack");
    stage::Item& MCkoloFront = MCkolo.add("MCkoloFront");
    stage::Item& MCkolecka = MCkolo.add("MCkolecka");    // the sprocket
    stage::Item& MCkolecko1 = MCkolo.add("MCkolecko1");  // small wheels that keep the chain tight
    stage::Item& MCkolecko2 = MCkolo.add("MCkolecko2");
    stage::Film& MCretazVzadu;
    stage::Item& ram = MCkolo.add("ram");
    stage::Item& MCtalire = MCkolo.add("MCtalire");  // the chainrings
    stage::Film& MCretazVpredu;
    stage::Item& MCklika = MCkolo.add("MCklika");

    stage::Film& MCtelo;
    Koncetina zadni, predni;
};

}  // namespace mech_kolo
