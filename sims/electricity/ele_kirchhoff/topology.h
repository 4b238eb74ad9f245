// The nodes, branches and loops of a drawn circuit, and what keeps a drawing from having them.
#pragma once

#include <string>
#include <vector>

#include "sims/electricity/ele_kirchhoff/schematic.h"

namespace ele_kirchhoff {

// A branch, from one node to the next. The first node and the last one belong to it.
struct CvetevKirchhoff {
    std::vector<int> pouziteBloky;  // its cells
    bool smer = true;               // its current is counted from the first cell to the last
    int pocetOdporu = 0;            // resistors
    int pocetZdroju = 0;            // sources

    int getZacatek() const { return pouziteBloky.front(); }
    int getKonec() const { return pouziteBloky.back(); }
};

// A loop, once around a mesh, which lies on the left of the way: against the clock. The last cell
// is the first one again.
struct CsmyckaKirchhoff {
    struct Step {
        int cell;
        int face;  // the face of the cell, as its shape lists them
    };
    struct Section {
        int vetev;     // a branch
        bool forward;  // from its first cell to its last
    };
    std::vector<Step> cesta;     // the way
    std::vector<Section> vetve;  // the branches along it
    bool smer = true;            // voltages are counted with the clock
};

struct Element {     // a source or a resistor
    int vetev = -1;  // its branch
    int cislo = -1;  // its number among those of its kind in its branch, from 1
};

struct Analysis {
    std::vector<int> poleUZLU;  // nodes: their cells, column by column
    std::vector<CvetevKirchhoff> poleVETVI;
    std::vector<CsmyckaKirchhoff> poleSMYCEK;

    Element element(const Schema&, int cell) const;
    // Its number in the equations: 3, or 3/2 where its branch has more of its kind.
    std::string numberOf(const Schema&, int cell) const;
};

// Both need a drawing whose sides all match, with at least one node.
Analysis najdiVetve(const Schema&);          // finds nodes and branches
void najdiSmycky(const Schema&, Analysis&);  // and then the loops

// The side of a cell on which a neighbour lies.
int urciSmer(int cell, int neighbour);

// --- Checks, in their order. Those that look for cells at fault return these.

// Sides that lead to nothing. Sets `chyba` of all blocks, too.
std::vector<int> kontrolaTabulky(Schema&);
bool lacks(const Schema&, Kind);
bool hasNodes(const Schema&);
// Of a drawing without nodes: what is not on its first loop.
std::vector<int> kontrolaUzly(const Schema&);
// What can't be reached from the first node.
std::vector<int> kontrolaVetve(const Schema&, const Analysis&);
// Branches on no loop, and those that come back to the node that they leave.
std::vector<int> kontrolaSmyckty(const Analysis&);
// A closed way without a resistor: no current would be large enough.
std::vector<int> kontrolaZkratu(const Analysis&);

}  // namespace ele_kirchhoff
