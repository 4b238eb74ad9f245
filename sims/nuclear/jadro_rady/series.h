// The four natural decay series: their members in order, and how long each lives.
//
// A member decays into the next row's, except at a branch. There a nuclide decays both ways, and
// two steps later the ways meet again; the table holds first the way by alpha, then the one by
// beta:
//
//   row   b             b + 1      b + 2      b + 3         b + 4      b + 5
//         it, by alpha  daughter   meeting    it, by beta   daughter   meeting
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace jadro_rady {

// How long a step of the run lasts, in seconds at speed 1. The classes are named after the units of
// half-lives, but a few members have another one, like radium 223; `polocasy` has how long they
// live.
constexpr double rok = 5, den = 2, hodina = 1.5, minuta = 1, sekunda = 0.5;  // year to second

struct rada {  // one member of a series
    int Z;
    int A;
    bool zareni;  // it decays by alpha; false: by beta
    double T;     // s: its time class; 0: it is stable
};

struct HalfLife {
    int Z, A;
    const char* amount;  // a formula
    const char* unit;    // what its unit's label begins with: r (years), d, h, min, s
};

struct Series {
    std::string state;  // the label of its state: the nuclide that it is chosen by
    std::string key;    // of its name in the table of texts
    int Z, A;           // of that nuclide
    std::vector<rada> table;
    std::vector<int> branches;       // the first row, b, of every branch
    std::vector<HalfLife> polocasy;  // of all members

    int last() const { return int(table.size()) - 1; }
    std::optional<int> partner(int row) const;  // the row that holds the same nuclide's other way
};

// From uranium 238, uranium 235, thorium 232, plutonium 241.
const std::vector<Series>& allSeries();

constexpr int pocetProtonu_0 = 81, pocetProtonu = 95;      // from thallium to americium
constexpr int pocetNukleonu_0 = 205, pocetNukleonu = 241;  // the least and the most nucleons
const char* symbol(int Z);                                 // an element's
const char* latinName(int Z);

}  // namespace jadro_rady
