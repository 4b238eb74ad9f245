// The kinds of coins and what they look like.
#pragma once

#include <span>
#include <string>

#include "stage/film.h"
#include "stage/text.h"

namespace srazka {

struct DruhMince {
    double hmotnost, polomer;  // g, px
    enum Kov {
        med,
        zlato,
        stribro,
        zlatoStribro,
        stribroZlato
    } kov;  // the ring's metal, then the middle's
    const char* napis;
};

constexpr int pocetDruhu = 8;
using Sada = std::span<const DruhMince, pocetDruhu>;
extern const Sada sada1, sada2;  // coins from a purse; discs from 1 to 30 g

void nakresliMinci(stage::Drawing&, const DruhMince&);  // without its inscription
void nakresliNapis(stage::Drawing&, const DruhMince&);
// All kinds of a set with their masses, in rows of four.
void nakresliTabulku(stage::Drawing&, Sada);

// A coin on the table, with a readout that a moving one carries. Its frames are the kinds of all
// sets.
class Cmince : public stage::Film {
public:
    Cmince(std::span<const Sada>, bool sHmotnosti);

    void ukazDruh(int sada, int druh);  // from 0
    void ukazUdaje(const std::string& rychlost, const std::string& hmotnost, double uhel);
    void skryjUdaje() { MCmince.goTo(1); }
    void zakryj();  // another coin lies on it

private:
    const std::span<const Sada> sady;
    stage::Film& MCmince;  // the face: frame 1 bare, 2 with the readout in place of the inscription
    stage::Item& MCpopis;
    stage::Text& rychlost;  // without its unit
    stage::Text* hmotnost;  // where the masses add up
};

}  // namespace srazka
