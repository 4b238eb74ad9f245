// The four natural decay series: their members in order, and how long each lives.
//
// A member decays into the next row's, except at a branch. There a nuclide decays both ways, and
// two steps later the ways meet again; the table holds first the way by alpha, then the one by
// beta:
//
//   row   b             b + 1      b + 2      b + 3         b + 4      b + 5
//         it, by alpha  daughter   meeting    it, by beta   daughter   meeting
#pragma once

#include <string>
#include <vector>

namespace jadro_rady {

// How long a step of the run lasts, in seconds at speed 1: the longer-lived, the longer.
constexpr double rok = 5, den = 2, hodina = 1.5, minuta = 1, sekunda = 0.5;

struct rada {  // one member of a series
    int Z;
    int A;
    bool zareni;  // it decays by alpha; false: by beta
    double T;     // s: its time class; 0: it is stable
};

struct Polocas {  // a half-life
    int Z, A;
    const char* hodnota;   // a formula
    const char* jednotka;  // what its unit's label begins with: r, d, h, min, s
};

struct Serie {
    std::string stav;  // the label of its state: the nuclide that it is chosen by
    std::string klic;  // of its name in the table of texts
    int Z, A;          // of that nuclide
    std::vector<rada> tabulka;
    std::vector<int> vetveni;  // the first row, b, of every branch
    int druheJadro;            // row of the nucleus that stands beside the large one
    std::vector<Polocas> polocasy;

    std::string cislo() const { return stav.substr(stav.size() - 3); }  // that nuclide's A
    int konec() const { return int(tabulka.size()) - 1; }
    int partner(int radek) const;  // the row that holds the same nuclide's other way; none: -1
};

const std::vector<Serie>& serie();  // from uranium 238, uranium 235, thorium 232, plutonium 241

constexpr int pocetProtonu_0 = 81, pocetProtonu = 95;  // from thallium to americium
constexpr int pocetNukleonu_0 = 205, pocetNukleonu = 241;
const char* prvek(int Z);       // its symbol
const char* prvekNazev(int Z);  // its Latin name

}  // namespace jadro_rady
