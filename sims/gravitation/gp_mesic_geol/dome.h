// The sky over a place as a dome on a round horizon, turned by a handle, with the Sun, the Moon and
// the ways they have come. Azimuths count from the south over the west.
#pragma once

#include <array>
#include <functional>

#include "stage/film.h"

namespace gp_mesic_geol {

struct NaObloze {  // degrees
    double azimut = 0, vyska = 0;
};

class Dome {
public:
    // `znovu` resets the sky for the present time; `znovuSeSmerem` first for a second earlier, so
    // that the Moon's picture has a way to follow.
    Dome(stage::Item& scene, std::function<void()> znovu, std::function<void()> znovuSeSmerem);

    void nakresliZemi();  // the sky, the ground and the grid, for the present view
    void nastaveni(NaObloze slunce, NaObloze mesic, double cas);  // bodies anew, no trails
    void aktualizuj(NaObloze slunce, NaObloze mesic, double cas);
    void nastavObrazek(int obrazek);  // of the Moon's phase

private:
    struct Bod {  // px from the dome's middle, z towards the viewer
        double x, y, z;
    };
    struct Teleso {
        stage::Item *nahore = nullptr, *dole = nullptr;  // above the horizon and below it
        // The layers of its trail, by turns above and below, in the order in which they begin anew.
        std::array<stage::Item*, 4> stopy{};
        stage::Colour barva = 0;  // of the trail
        double cas = 0;           // s: when one of them last began anew
        std::size_t ktera = 0;    // the next one
    };

    Bod dejSouradnice2(double vyska, double azimut, double r) const;
    void postavVrstvy();
    void kresliSit(stage::Item&, int od, int po);  // the grid from one height to another
    static void zacniStopu(const Teleso&, std::size_t ktera, Bod);
    void posun(Teleso&, NaObloze, Bod, double cas);
    void natoceniTeles(Bod slunce, Bod mesic);
    void jas(double b);
    void mouseMOVEobzornik();

    const std::function<void()> znovu;
    int rotaceX = 60, rotaceZ = 5;  // degrees: the tilt (90: from the side) and the turn
    bool tahnout = false, ukazovatCary = true;
    Bod mesicPred{};

    stage::Item& MCobzornik;
    stage::Item *MCpaprsekObloha, *MCpaprsekSouradnice1, *MCpaprsekSouradnice2, *MCpaprsekZeme,
        *MCvolek;
    Teleso slunce, mesic;
    std::array<stage::Film*, 2> MCobrazek;  // of the Moon's phase, above the horizon and below it
    stage::Item& MCukazovatko;
};

}  // namespace gp_mesic_geol
