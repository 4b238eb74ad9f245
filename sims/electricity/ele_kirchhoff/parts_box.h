// The palette of blocks, and the switch that says whether a touch on the grid places one.
#pragma once

#include <functional>

#include "sims/electricity/ele_kirchhoff/block.h"

namespace ele_kirchhoff {

class Paleta {
public:
    // `zmena` runs whenever placing begins or ends.
    Paleta(stage::Item& scene, stage::Point at, std::function<void()> zmena);
    static constexpr double sirka = 300, vyska = 201;  // px

    bool VOLBAVYBERU = false;  // a touch on the grid places the chosen block
    void ukonciVyber();
    struct {
        Druh typ = Druh::prazdny;
        int snimek = 1;
    } OZNACENYVYBER;  // the chosen one

    void ukazatVybery(bool ukaz);
    void nastavitVybery();                 // in the colours of what a touch does now
    void oznacitVybery(Druh, int snimek);  // the block that a chosen cell holds
    void oznacitVyberySpatne(Druh);        // a kind that the drawing lacks

private:
    struct Vyber {
        CblokKirchhoff* klip;
        stage::Colour barva;  // while blocks are placed
    };
    void pridejVyber(Druh, int snimek, stage::Point);
    void vyberKlik(const CblokKirchhoff&);
    void blankKlik();

    stage::Item& scene;
    stage::Item& podklad;
    stage::Film& MCblank;
    const std::function<void()> zmena;
    std::vector<Vyber> vybery;
};

}  // namespace ele_kirchhoff
