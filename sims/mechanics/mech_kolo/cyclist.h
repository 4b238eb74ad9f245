// A bicycle with its rider, as items that the model turns.
#pragma once

#include "sims/mechanics/mech_kolo/model.h"
#include "stage/film.h"

namespace mech_kolo {

class Cyclist {
public:
    // From bottom to top: the far leg, the bike, then the body with the near leg. `suffix` ends
    // their names.
    Cyclist(stage::Item& scene, const std::string& suffix);

    void turn(const Model&);
    void place(Point, double scale);
    void moveTo(Point);

    // The rider comes in look 2, then in look 1, then goes.
    void nextLook();
    void showRider(int look);
    void hideRider() { nearSide.visible = farSide.visible = false; }
    bool hasRider() const { return nearSide.visible; }

private:
    struct LegItems {  // the thigh MCstehno stands in the hip, the shoe MCbota on the pedal
        explicit LegItems(stage::Item& parent);
        void turn(const Leg&);
        stage::Film &MCbota, &MCstehno;
    };

    stage::Item &farSide, &bicycle, &nearSide;  // the far leg, the bike, the rider

    // The bike, from bottom to top
    stage::Item& MCklikaZadni = bicycle.add("MCklikaZadni");  // the far crank
    stage::Item& rims = bicycle.add("rims");
    stage::Item& MCkoloBack = bicycle.add("MCkoloBack");  // the parts of the wheels that turn
    stage::Item& MCkoloFront = bicycle.add("MCkoloFront");
    stage::Item& MCkolecka = bicycle.add("MCkolecka");    // the sprocket
    stage::Item& MCkolecko1 = bicycle.add("MCkolecko1");  // small wheels that keep the chain tight
    stage::Item& MCkolecko2 = bicycle.add("MCkolecko2");
    stage::Film& MCretazVzadu;  // the chain behind the frame,
    stage::Item& frame = bicycle.add("frame");
    stage::Item& MCtalire = bicycle.add("MCtalire");  // the chainrings
    stage::Film& MCretazVpredu;                       // and before it
    stage::Item& MCklika = bicycle.add("MCklika");    // the near crank

    stage::Film& MCtelo;  // the rider's body
    LegItems farLeg, nearLeg;
};

}  // namespace mech_kolo
