// One plug of the pair that leads are laid with.
#pragma once

#include <functional>

#include "sims/electricity/ele_obvod/board.h"
#include "stage/film.h"

namespace ele_obvod {

class Bananek : public stage::Film {
public:
    // `kde`: the jack that would take a plug from this place. `pohyb`: its lead is to be drawn
    // anew. `zapojen`: it was put into a jack.
    struct Udalosti {
        std::function<void()> stisk;
        std::function<Zdirka(stage::Point)> kde;
        std::function<void()> pohyb;
        std::function<void(Zdirka)> zapojen;
    };
    Bananek(int poradi, Udalosti);

    void vratitBananek(bool skok);
    bool pripojen() const { return zdirka.panel >= 0; }

    Zdirka zdirka;            // the jack that it sits in
    stage::Point souradnice;  // where it was when last moved, or its home

private:
    void mouseDOWNbananek();
    void mouseMOVEbananek(stage::Point prst);
    void mouseUPbananek();

    const int poradi;
    const Udalosti udalosti;
    stage::Film& MCbananSkok;
    bool bananekKlik = false;  // a finger drags it
};

}  // namespace ele_obvod
