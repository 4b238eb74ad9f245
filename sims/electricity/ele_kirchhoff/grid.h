// The grid on which a circuit is drawn, and on which its nodes, branches and loops are shown.
#pragma once

#include <array>
#include <functional>

#include "sims/electricity/ele_kirchhoff/block.h"
#include "sims/electricity/ele_kirchhoff/equations.h"

namespace ele_kirchhoff {

constexpr double DELKA = 400;  // px: the side of the grid

class Grid {
public:
    Grid(stage::Item& scene, std::function<void(int cell)> blokKlik);

    Schema schema;

    // --- The drawing: pictures of what the schematic holds.
    void buildBlocks();         // all anew
    void vlozitBlok(int cell);  // one anew
    void showValue(int cell);   // of a source, a resistor
    void nastavitBloky();       // to the size of the grid; cells beyond it are not seen
    void colourBlock(int cell, Colour);
    void obarvitTabulku(bool analysis);  // white for an analysis, or paper to draw on

    // --- The analysis.
    void showLabels(const Analysis&);
    void obarviVetev(const Analysis&, int branch, Colour);  // marks it
    void hideBranches();
    void colourLoop(const Analysis&, int loop, Colour);
    void hideLoops();
    void ukazUzel(int cell, bool isChosen);

    // A loop without nodes, with the sense of its current.
    void showLabels(const Ring&);
    void ukazatObvod(const Ring&, bool show);  // shows or hides it

private:
    void placePicture(int cell);
    CblokKirchhoff& picture(int cell) { return *pictures[cell]; }

    stage::Item& MCtabulka;                   // the grid
    stage::Item* loopAreas = nullptr;         // below all cells
    const std::function<void(int)> blokKlik;  // a cell was tapped
    std::array<CblokKirchhoff*, MAXBUNEK> pictures{};
};

}  // namespace ele_kirchhoff
