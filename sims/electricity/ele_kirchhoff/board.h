// The grid on which a circuit is drawn, and on which its nodes, branches and loops are shown.
#pragma once

#include <array>
#include <functional>

#include "sims/electricity/ele_kirchhoff/block.h"
#include "sims/electricity/ele_kirchhoff/equations.h"

namespace ele_kirchhoff {

constexpr double DELKA = 400;  // px: the side of the grid

class Tabulka {
public:
    Tabulka(stage::Item& scene, std::function<void(int bunka)> blokKlik);

    Schema schema;

    // --- The drawing: pictures of what the schematic holds.
    void postavBloky();          // all anew
    void vlozitBlok(int bunka);  // one anew
    void ukazHodnotu(int bunka);
    void nastavitBloky();  // to the size of the grid; cells beyond it are not seen
    void obarvitBlok(int bunka, Colour);
    void obarvitTabulku(bool rozbor);  // white for an analysis, or as paper to draw on

    // --- The analysis.
    void ukazNazvy(const Rozbor&);
    void obarviVetev(const Rozbor&, int vetev, Colour);
    void skryjVetve();
    void obarviSmycku(const Rozbor&, int smycka, Colour);
    void skryjSmycky();
    void ukazUzel(int bunka, bool vybrany);

    // A loop without nodes, with the sense of its current.
    void ukazNazvy(const Obvod&);
    void ukazatObvod(const Obvod&, bool ukaz);

private:
    void umistit(int bunka);
    CblokKirchhoff& obraz(int bunka) { return *obrazy[bunka]; }

    stage::Item& MCtabulka;
    stage::Item* plochySmycek = nullptr;  // below all cells
    const std::function<void(int)> blokKlik;
    std::array<CblokKirchhoff*, MAXBUNEK> obrazy{};
};

}  // namespace ele_kirchhoff
