// The kinds of coins and what they look like.
#pragma once

#include <span>
#include <string>

#include "stage/film.h"
#include "stage/text.h"

namespace collision {

struct CoinKind {
    double hmotnost, polomer;  // its mass in g, its radius in px
    enum Metal {
        copper,
        gold,
        silver,
        goldSilver,
        silverGold
    } metal;  // the ring's metal, then the middle's
    const char* inscription;
};

constexpr int kindCount = 8;
using CoinSet = std::span<const CoinKind, kindCount>;
extern const CoinSet purseCoins, discs;  // coins from a purse; discs from 1 to 30 g

void drawCoin(stage::Drawing&, const CoinKind&);  // without its inscription
void drawInscription(stage::Drawing&, const CoinKind&);
// All kinds of a set with their masses, in rows of four.
void drawKinds(stage::Drawing&, CoinSet);

// A coin on the table, with a readout that a moving one carries. Its frames are the kinds of all
// sets.
class TableCoin : public stage::Film {
public:
    TableCoin(std::span<const CoinSet>, bool showsMass);

    void showKind(int set, int kind);  // from 0
    void showReadout(const std::string& speed, const std::string& mass, double angle);
    void hideReadout() { MCmince.goTo(1); }
    void cover();  // another coin lies on it

private:
    const std::span<const CoinSet> sets;
    stage::Film& MCmince;  // the face: frame 1 bare, 2 with the readout in place of the inscription
    stage::Item& MCpopis;  // the readout
    stage::Text& rychlost;  // the speed, without its unit
    stage::Text* hmotnost;  // the mass, where the masses add up
};

}  // namespace collision
