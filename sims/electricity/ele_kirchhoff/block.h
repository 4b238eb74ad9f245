// The picture of a cell: its block, and everything that an analysis marks on it.
#pragma once

#include <string>
#include <string_view>

#include "sims/electricity/ele_kirchhoff/colours.h"
#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/film.h"

namespace ele_kirchhoff {

constexpr double blockSide = 100;  // px

void obarviKlip(stage::Item&, Colour);  // in one colour, and seen

// Nothing is marked at first.
class CblokKirchhoff : public stage::Item {
public:
    CblokKirchhoff(Kind, int snimek);

    const Kind kind;
    const int snimek;                           // which picture of its kind
    stage::Item &MCpozadi, &MCram, &MCvnitrek;  // the ground: its frame and its inside

    void colourGround(Colour);                   // its inside
    void showValue(const Value&);                // of a source, a resistor
    void showSample();                           // in the palette: without a value
    void showLabel(const std::string&, Colour);  // "3/2": its number in the equations
    // What belongs to a branch: a band along the cell; of a node that on one side, with the current
    // that flows there in this direction.
    void highlight(Colour);
    void highlight(int side, Colour, int direction, int number);
    void hideBranches();
    void ukazUzel(bool isChosen);  // as a node
    // Around a face, with the clock (frame 1) or against it; with the face itself in that colour.
    void showArrow(std::string_view face, Colour, int frame);
    void showLoop(std::string_view face, Colour, int frame);
    void hideLoops();

private:
    stage::Item& light;
    void buildLoops();
    void buildNode();
    void buildResistor();
    void buildSource();
    void buildLabel();
    void placeAlongWire(stage::Item&, double width, double fromAxis) const;
    bool leadsTo(int side) const { return shape(kind, snimek).navazujici[side]; }
    bool standsUpright() const { return leadsTo(1); }

    stage::Item* MCrezistor = nullptr;  // the resistor, the value, the label
    stage::Item* MChodnota = nullptr;
    stage::Item* MCnazev = nullptr;
};

}  // namespace ele_kirchhoff
