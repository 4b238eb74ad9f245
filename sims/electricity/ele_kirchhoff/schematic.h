// A circuit as it is drawn: a grid of N by N cells, each with one block.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace ele_kirchhoff {

enum class Druh { prazdny, cara, odpor, uzel, zdroj };  // empty, wire, resistor, node, source

// Sides and directions are numbered clockwise: 0 right, 1 down, 2 left, 3 up. Quarter q of a cell
// lies between side q and the next one.
constexpr int naproti(int strana) { return (strana + 2) % 4; }

// One of the pictures of a kind: which sides it joins, and into which faces it splits the cell,
// each named by its quarters. A source drives towards the side picture - 1.
struct Tvar {
    std::array<bool, 4> navazujici{};
    std::array<std::string_view, 4> smery{};  // those that it lacks are empty
};
const Tvar& tvar(Druh, int snimek);
int pocetTvaru(Druh);
int prvniCtvrtina(std::string_view okenko);  // at which a face begins, clockwise

// As it is entered: one to three digits, a point after the first (1) or second (2) of three or none
// (0), and a power of a thousand.
struct Hodnota {
    std::string cifry;
    int tecka = 0;
    int nasobek = 0;
    std::string triCifry() const;  // with the zeros before them
    friend bool operator==(const Hodnota&, const Hodnota&) = default;
};
double vypocitejHodnotu(const Hodnota&);  // V, ohms

struct Blok {
    Druh druh = Druh::prazdny;
    int snimek = 1;
    Hodnota hodnota = {};  // of a source, a resistor
    bool chyba = false;    // it failed a check

    bool prazdny() const { return druh == Druh::prazdny; }
    bool maHodnotu() const { return druh == Druh::zdroj || druh == Druh::odpor; }
    bool vede(int strana) const { return tvar(druh, snimek).navazujici[strana]; }
    int dal(int smer) const;  // where its other side leads, for one who comes in this direction
};

// Cells are numbered in square shells, so that a growing grid keeps all numbers:
//   0 1 4
//   2 3 5
//   6 7 8
constexpr int nejmensiN = 3, nejvetsiN = 10, MAXBUNEK = nejvetsiN * nejvetsiN;
struct Misto {
    int x, y;  // column, row
};
int dejCisloBloku(int x, int y);
Misto dejSouradniceBloku(int cislo);

class Schema {
public:
    int N = nejmensiN;
    // Those beyond N * N are not seen and wait for the grid to grow again.
    std::array<Blok, MAXBUNEK> poleObjektu;
    // What the next new source and resistor get: the value that was last written into one.
    Hodnota NAPETIDEFAULT{"1", 0, 0}, ODPORDEFAULT{"1", 0, 1};

    int pocetBunek() const { return N * N; }
    const Blok& operator[](int bunka) const { return poleObjektu[bunka]; }
    Blok& operator[](int bunka) { return poleObjektu[bunka]; }
    int dejSouseda(int bunka, int strana) const;  // beyond the edge: -1

    void vlozitBlok(int bunka, Druh, int snimek);
    void zapsatHodnotu(int bunka, const Hodnota&);
    // Pairs, one for each cell: a kind's number, with "|" and its value's parts; a picture's
    // number.
    void vytvoritUlozeneBloky(const std::string& text);

    // Moves the drawing into the left upper corner, and shrinks the grid to it. True if it moved.
    bool optimalizovatVzhled();
};

}  // namespace ele_kirchhoff
