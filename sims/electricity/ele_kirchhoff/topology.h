// The nodes, branches and loops of a drawn circuit, and what keeps a drawing from having them.
#pragma once

#include <string>
#include <vector>

#include "sims/electricity/ele_kirchhoff/schematic.h"

namespace ele_kirchhoff {

// From one node to the next. The first node and the last one belong to it.
struct CvetevKirchhoff {
    std::vector<int> pouziteBloky;
    bool smer = true;  // its current is counted from the first cell to the last
    int pocetOdporu = 0;
    int pocetZdroju = 0;

    int getZacatek() const { return pouziteBloky.front(); }
    int getKonec() const { return pouziteBloky.back(); }
};

// Once around a mesh, which lies on the left of the way: against the clock. The last cell is the
// first one again.
struct CsmyckaKirchhoff {
    struct Krok {
        int bunka;
        int okenko;  // the face of the cell, as its shape lists them
    };
    struct Usek {
        int vetev;
        bool vpred;  // from its first cell to its last
    };
    std::vector<Krok> cesta;
    std::vector<Usek> vetve;
    bool smer = true;  // voltages are counted with the clock
};

struct Prvek {  // a source or a resistor
    int vetev = -1;
    int cislo = -1;  // among those of its kind in its branch, from 1
};

struct Rozbor {
    std::vector<int> poleUZLU;  // cells, column by column
    std::vector<CvetevKirchhoff> poleVETVI;
    std::vector<CsmyckaKirchhoff> poleSMYCEK;

    Prvek prvek(const Schema&, int bunka) const;
    // Its number in the equations: 3, or 3/2 where its branch has more of its kind.
    std::string nazev(const Schema&, int bunka) const;
};

// They need a drawing whose sides all match, with a node at least.
Rozbor najdiVetve(const Schema&);
void najdiSmycky(const Schema&, Rozbor&);

// The side on which a cell lies beside another one.
int urciSmer(int bunka, int vedle);

// --- Checks, in their order. Each returns the cells at fault; the first ones of all mark them too.

// Sides that lead to nothing.
std::vector<int> kontrolaTabulky(Schema&);
bool chybi(const Schema&, Druh);
// Of a drawing without nodes: what is not on its first loop.
bool maUzly(const Schema&);
std::vector<int> kontrolaUzly(const Schema&);
// What can't be reached from the first node.
std::vector<int> kontrolaVetve(const Schema&, const Rozbor&);
// Branches on no loop, and loops that touch the rest at one node only.
std::vector<int> kontrolaSmyckty(const Schema&, const Rozbor&);
// A closed way without a resistor: no current would be large enough.
std::vector<int> kontrolaZkratu(const Rozbor&);

}  // namespace ele_kirchhoff
