// The clock, and how many swings each pendulum has made.
#pragma once

#include "sims/waves/kv_vlnomach/model.h"
#include "stage/text.h"

namespace kv_vlnomach {

// Hue 21 k: each ball has the colour of its counter. 100: full, 40: pale.
stage::Colour pendulumColour(int k, double saturation = 100);

class Clock : public stage::Item {
public:
    Clock();
    void nastavHodinky();  // back to the start
    void showTime(double cas);

private:
    stage::Item& MCsekundy = add("MCsekundy");             // the hand: a turn a minute
    stage::Text& tPerioda = add<stage::Text>("tPerioda");  // whole minutes
    stage::Item& unit = add("unit");
    stage::Text& tSekundy = add<stage::Text>("tSekundy");  // seconds of this minute
};

class Counter : public stage::Item {
public:
    explicit Counter(int k);
    void showCount(int swings);

    static constexpr double rowWidth = 44, rowHeight = 16.5;  // px

private:
    stage::Item& MCvypln = add("MCvypln");    // its ground
    stage::Item& MCporadi = add("MCporadi");  // what stands on it
    stage::Text& pocet;                       // of swings
};

}  // namespace kv_vlnomach
