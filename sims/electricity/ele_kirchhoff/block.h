// The picture of a cell: its block, and everything that an analysis marks on it.
#pragma once

#include <array>
#include <string>

#include "sims/electricity/ele_kirchhoff/colours.h"
#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/film.h"
#include "stage/text.h"

namespace ele_kirchhoff {

constexpr double blockSide = 100;  // px

void obarviKlip(stage::Item&, Colour);  // tints the item, and shows it

// Nothing is marked at first.
class CblokKirchhoff : public stage::Item {
public:
    CblokKirchhoff(Kind, int snimek);

    const Kind kind;
    const int snimek;                           // which picture of its kind
    stage::Item &MCpozadi, &MCram, &MCvnitrek;  // the ground: its frame and its inside

    void colourGround(Colour);                   // its inside
    void showValue(const Value&);                // of a source, a resistor
    void showSample();                           // in the parts box: without a value
    void showLabel(const std::string&, Colour);  // "3/2": its number in the equations
    // Marks a branch by a band along the cell; on a node only towards one side, with the number of
    // the current there and its direction.
    void highlight(Colour);
    void highlight(int side, Colour, int direction, int number);
    void hideBranches();
    void ukazUzel(bool isChosen);  // marks a chosen node by its ground
    // Marks a loop in a face, as its shape lists them: by the face itself, and by an arrow where
    // there is room; or by the arrow alone.
    void showLoop(int face, Colour, bool withClock);
    void showArrow(int face, Colour, bool withClock);
    void hideLoops();

private:
    struct Face {  // what marks a loop there
        stage::Item* area;
        stage::Film* arrow;
    };
    struct Exit {  // of a node: what marks a branch on this side, and its current
        stage::Item *band, *current, *arrow, *filling;
        stage::Text* number;
    };
    void buildLoops();
    void buildNode();
    void buildResistor();
    void buildSource();
    void buildLabel();
    void placeAlongWire(stage::Item&, double width, double fromAxis) const;
    bool leadsTo(int side) const { return shape(kind, snimek).navazujici[side]; }
    bool standsUpright() const { return leadsTo(1); }

    stage::Item& light;                  // that lies on the ground
    std::array<Face, 4> faces{};         // as its shape lists them
    std::array<Exit, 4> exits{};         // by their sides
    stage::Item* MCzvyraznit = nullptr;  // the band of a branch
    stage::Item* MCrezistor = nullptr;   // the resistor
    stage::Item* MChodnota = nullptr;    // the value
    stage::Item* MCnazev = nullptr;      // the label
};

}  // namespace ele_kirchhoff
