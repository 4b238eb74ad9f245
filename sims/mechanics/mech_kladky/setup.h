// One set-up of pulleys with the hand that pulls its rope. All that moves does so in step with the
// hand.
#pragma once

#include <vector>

#include "stage/item.h"
#include "stage/time.h"

namespace mech_kladky {

constexpr double polomer = 30;  // px: of every wheel
constexpr double nosnik = 16;   // px: the lower edge of the rail that they hang from

struct Sila {  // of a strand on the free pulley
    const char* jmeno;
    double x;  // px
};

struct Kolo {
    const char* jmeno;
    double x, y, podil;  // its middle, and px down for each px of travel
    double otaceni;      // 1 clockwise, -1 the other way
};

struct Provaz {  // an upright piece of rope; its ends, and how they move
    const char* jmeno;
    double x, horni, horniPodil, dolni, dolniPodil;
};

struct Sestava {
    const char* jmeno;
    const char* ruka;
    stage::Point rukaStart;
    double smer;    // 1: the hand travels down from its start, -1 up
    double rozsah;  // px that it may travel
    double tah;     // 1: it pulls the rope down, -1 up
    std::vector<Kolo> kola;
    std::vector<Provaz> provazy;
    stage::Point zavazi;  // the load's hook
    double podilZavazi;   // px down for each px of travel
    double stropniHak;    // px: where the rope is tied to the ceiling; 0: nowhere
    std::vector<Sila> sily;
    const char *znackaZavazi, *znackaRuky;  // pointer marks
};

const std::vector<Sestava>& sestavy();

class Kladka : public stage::Item {
public:
    explicit Kladka(const Sestava&);

    bool automat = false;  // the hand moves by itself

private:
    void krok();
    void posunRuka();  // the parts stand as the hand does
    double travel() const { return sestava.smer * (ruka.y - sestava.rukaStart.y); }
    void postavSily();

    const Sestava& sestava;
    double posunPred = 0;  // px: the hand's height at the last placement
    bool nahoru = true;    // the hand moves away from its start
    struct Cast {          // what moves: its height at the start, and px down for each px of travel
        stage::Item* item;
        double zacatek, podil;
    };
    void pohybuje(stage::Item& item, double podil) { casti.push_back({&item, item.y, podil}); }

    std::vector<Cast> casti;
    std::vector<stage::Item*> kola, provazy;
    stage::Item& strop;
    stage::Item& ruka;
    stage::EveryFrame akceKresleni{*this, [this] { krok(); }};
};

}  // namespace mech_kladky
