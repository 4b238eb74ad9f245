// A circuit as it is drawn: a grid of N by N cells, each with one block.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace ele_kirchhoff {

enum class Kind { empty, wire, resistor, node, source };

// Sides and directions are numbered clockwise: 0 right, 1 down, 2 left, 3 up. Quarter q of a cell
// lies between side q and the next one.
constexpr int opposite(int side) { return (side + 2) % 4; }

struct Place {
    int x, y;  // column, row
};
constexpr Place outward[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};  // the way out through each side

// One of the pictures of a kind (`snimek`, from 1): which sides it joins, and into which faces its
// wires split the cell. A face is named by its quarters: "123". Picture n of a source drives
// towards side n - 1.
struct Shape {
    std::array<bool, 4> navazujici{};         // whether it joins each side
    std::array<std::string_view, 4> smery{};  // the faces; those that it lacks are empty
};
const Shape& shape(Kind, int snimek);
int shapeCount(Kind);
int firstQuarter(std::string_view face);  // at which it begins, clockwise: 3 of "013"

// The value of a source or a resistor, as it is entered.
struct Value {
    std::string cifry;  // one to three digits
    int dot = 0;        // how many of three places stand before the point; 0: there is none
    int nasobek = 0;    // the power of a thousand: 1 for k, 2 for M
    friend bool operator==(const Value&, const Value&) = default;
};
double vypocitejHodnotu(const Value&);  // as a number: V or ohms

struct Block {
    Kind kind = Kind::empty;
    int snimek = 1;      // which picture of its kind
    Value hodnota = {};  // of a source or a resistor
    bool chyba = false;  // it failed a check

    bool isEmpty() const { return kind == Kind::empty; }
    bool hasValue() const { return kind == Kind::source || kind == Kind::resistor; }
    bool leadsTo(int side) const { return shape(kind, snimek).navazujici[side]; }
    // The direction in which a way that enters in `direction` leaves the block.
    int onward(int direction) const;
};

// Cells are numbered in square shells, so that a growing grid keeps all numbers:
//   0 1 4
//   2 3 5
//   6 7 8
constexpr int smallestN = 3, largestN = 10, MAXBUNEK = largestN * largestN;
int dejCisloBloku(int x, int y);       // the number of the cell at a place
Place dejSouradniceBloku(int number);  // and its place

class Schema {
public:
    int N = smallestN;
    // The blocks by their cells. Those beyond N * N are not seen and wait for the grid to grow
    // again.
    std::array<Block, MAXBUNEK> poleObjektu;
    // What the next new source and resistor get: the value that was last written into one.
    Value NAPETIDEFAULT{"1", 0, 0}, ODPORDEFAULT{"1", 0, 1};

    int cellCount() const { return N * N; }
    const Block& operator[](int cell) const { return poleObjektu[cell]; }
    Block& operator[](int cell) { return poleObjektu[cell]; }
    int dejSouseda(int cell, int side) const;  // the cell beside it; beyond the edge: -1

    void vlozitBlok(int cell, Kind, int snimek);  // places a block
    void zapsatHodnotu(int cell, const Value&);   // gives it a value
    // Reads a stored drawing: two fields for each cell, its kind and its picture. "1,3" is a bend,
    // "2|47|2|1,2" an upright resistor of 4.7 kΩ: behind its kind stand the parts of its value.
    void vytvoritUlozeneBloky(const std::string& text);

    // Moves the drawing into the left upper corner, and shrinks the grid to it. True if it moved.
    bool optimalizovatVzhled();
};

}  // namespace ele_kirchhoff
