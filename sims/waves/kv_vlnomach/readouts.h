// The clock, and how many swings each pendulum has made.
#pragma once

#include "sims/waves/kv_vlnomach/model.h"
#include "stage/text.h"

namespace kv_vlnomach {

// Hue 21 k: each ball has the colour of its counter. 100: full, 40: pale.
stage::Colour barvaKyvadla(int k, double sytost = 100);

class Hodinky : public stage::Item {
public:
    Hodinky();
    void nastavHodinky();  // back to the start
    void ukaz(double cas);

private:
    stage::Item& MCsekundy = add("MCsekundy");             // the hand: a turn a minute
    stage::Text& tPerioda = add<stage::Text>("tPerioda");  // whole minutes
    stage::Item& jednotka = add("jednotka");
    stage::Text& tSekundy = add<stage::Text>("tSekundy");  // seconds of this minute
};

class Pocitadlo : public stage::Item {
public:
    explicit Pocitadlo(int k);
    void ukaz(int kyvu);

    static constexpr double sirka = 44, vyska = 16.5;  // px

private:
    stage::Item& MCvypln = add("MCvypln");
    stage::Item& MCporadi = add("MCporadi");
    stage::Text& pocet;
};

}  // namespace kv_vlnomach
