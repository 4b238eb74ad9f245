// One plug of the pair that leads are laid with.
#pragma once

#include <functional>

#include "sims/electricity/ele_obvod/board.h"
#include "stage/film.h"

namespace ele_obvod {

class Plug : public stage::Film {
public:
    // `jackAt`: the jack that would take a plug from this place. `moved`: its lead is to be drawn
    // anew. `connected`: it was put into a jack, or let go elsewhere.
    struct Events {
        std::function<void()> pressed;
        std::function<std::optional<Jack>(stage::Point)> jackAt;
        std::function<void()> moved;
        std::function<void(std::optional<Jack>)> connected;
    };
    Plug(int ordinal, Events);

    void vratitBananek(bool hop);  // to its home

    std::optional<Jack> zdirka;  // the jack that it sits in
    stage::Point souradnice;     // where it was when last moved, or its home

private:
    void mouseDOWNbananek();
    void mouseMOVEbananek(stage::Point touch);
    void mouseUPbananek();

    const int ordinal;
    const Events events;
    stage::Film& MCbananSkok;  // the hop
    bool bananekKlik = false;  // a finger drags it
};

}  // namespace ele_obvod
