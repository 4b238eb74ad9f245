// The table with two coins. The user places them, taps them for other kinds, sets their speeds with
// two fingers at the lower edge, and lets them collide.
#pragma once

#include "common/info_panel.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_pruzna/coins.h"
#include "sims/mechanics/mech_pruzna/results.h"
#include "sims/mechanics/mech_pruzna/tour.h"
#include "stage/module.h"
#include "stage/time.h"

namespace collision {

class CollisionScene : public stage::Module {
public:
    explicit CollisionScene(Kind);

private:
    friend class Tour;

    void connectControls();
    void scatterCoins();   // once: chance chooses the places
    void nastaveni();      // the reset: coins as they were placed, with the speeds that were set
    void znovuNastavit();  // red: the reset after a run

    // --- One coin with its finger, 0 or 1.
    void setSpeed(int i);  // from the finger's place
    void placeCoin(int i, stage::Point);
    void pressCoin(int i, stage::Point finger);
    void releaseCoin(int i, stage::Point finger);
    void releaseFinger(int i);
    void minceKlik(int i);  // the next kind
    void showKind(int i);
    void updateCoin(int i);  // its readout and arrow
    void drawArrow(int i);

    void showPrompts();       // beside each finger that sets no speed yet
    void ukazovatTlacitka();  // shows the run buttons where the coins will meet
    void tlacitkoBzmena();    // the other set of coins

    void kresleni();       // one step
    void arrange();        // everything to its place in the model
    void drawWay();        // between the coins
    void stackCoins();     // which coin will come to lie on the other
    void lock();           // from here on only the run buttons work
    void tlacitkoKlikG();  // green: go
    void tlacitkoKlikY();  // yellow: one step

    Model model;
    const std::vector<CoinSet> sets;
    int SNIMEK = 1;                     // the set of coins in use, from 1
    std::array<int, 2> coinKinds{};     // each coin's kind in the set
    std::array<stage::Point, 2> posun;  // where a finger took a coin
    struct {
        std::array<stage::Point, 2> middle;
        std::array<double, 2> v{};  // mm/s
    } NASTAVENI;                    // what a reset goes back to
    bool kreslit = false;           // the run goes on
    bool AKCE = false;              // a run has begun and was not reset

    // From bottom to top.
    stage::Item& MCmramor = add("MCmramor");      // the table
    stage::Item& centreLine = add("centreLine");  // between the coins
    std::array<TableCoin*, 2> MCmince;
    stage::Item& scales;  // clear rulers: a coin that lies under one doesn't hide it
    std::array<stage::Item*, 2> arrows, hands, prompts, forefingers;
    std::array<stage::Item*, 2> fingerPictures;  // what is seen of a forefinger
    Results& MCtabulka;
    kit::RunButtons run{*this, {424, 541}, 54};  // over the results, wherever those are dragged
    stage::Button& tlacitkoHelp;
    kit::InfoPanel& MCpanel;          // over all of them: who opens it wants to see it
    stage::Film& MCminceTabulka;      // the kinds of coins
    stage::Button* Bzmena = nullptr;  // to the other set, where there is one

    Tour tour{*this};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace collision
