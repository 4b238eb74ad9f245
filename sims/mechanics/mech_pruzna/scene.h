// The table with two coins. The user places them, taps them for other kinds, sets their speeds with
// two fingers at the lower edge, and lets them collide.
#pragma once

#include "common/info_panel.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_pruzna/coins.h"
#include "sims/mechanics/mech_pruzna/help.h"
#include "sims/mechanics/mech_pruzna/results.h"
#include "stage/module.h"
#include "stage/time.h"

namespace srazka {

class Srazka : public stage::Module {
public:
    explicit Srazka(Druh);

private:
    friend class Napoveda;

    void pripojOvladani();
    void rozmistiNahodne();  // once: chance chooses the places
    void nastaveni();        // the reset: coins as they were placed, with the speeds that were set
    void znovuNastavit();

    // --- One coin with its finger, 0 or 1.
    void nastavRychlost(int i);  // from the finger's place
    void polozMinci(int i, stage::Point);
    void mouseDOWNmince(int i);
    void mouseUPmince(int i);
    void mouseUPukazovacek(int i);
    void minceKlik(int i);  // the next kind
    void ukazDruh(int i);
    void nastavitMinci(int i);  // its readout and arrow
    void nakresliPaprsek(int i);

    void ukazPobidky();       // beside each finger that sets no speed yet
    void ukazovatTlacitka();  // a run can start only where the coins will meet
    void tlacitkoBzmena();    // the other set of coins

    void kresleni();       // one step
    void rozmisti();       // everything to its place in the model
    void nakresliCestu();  // between the coins
    // Where they met, and how fast they came.
    void nakresliSetkani(const std::array<stage::Point, 2>& kde, const std::array<double, 2>& v);
    void srovnejNaSebe();  // which coin will come to lie on the other
    void zamkni();         // from here on only the run buttons work
    void tlacitkoKlikG();
    void tlacitkoKlikY();

    Model model;
    const std::vector<Sada> sady;
    int SNIMEK = 1;                     // the set of coins in use, from 1
    std::array<int, 2> druhy{};         // each coin's kind in the set
    std::array<stage::Point, 2> posun;  // where a coin was pressed
    struct {
        std::array<stage::Point, 2> stred;
        std::array<double, 2> v{};  // mm/s
    } NASTAVENI;                    // what a reset goes back to
    bool kreslit = false;           // the run goes on
    bool AKCE = false;              // a run has begun and was not reset

    // From bottom to top.
    stage::Item& MCmramor = add("MCmramor");
    stage::Item& spojnice = add("spojnice");  // between the coins
    std::array<Cmince*, 2> MCmince;
    stage::Item& stupnice;  // clear rulers: a coin that lies under one doesn't hide it
    std::array<stage::Item*, 2> MCpaprsek, MCruka,
        MCukazovacek,  // speed arrows, hands with their forefingers
        pobidka;
    std::array<stage::Item*, 2> obrazPrstu;  // what is seen of a forefinger
    kit::RunButtons beh{*this, {424, 541}, 54};
    kit::InfoPanel& MCpanel;
    stage::Film& MCminceTabulka;  // the kinds of coins
    stage::Button* Bzmena = nullptr;
    Vysledky& MCtabulka;
    stage::Button& tlacitkoHelp;
    Napoveda napoveda{*this};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

}  // namespace srazka
