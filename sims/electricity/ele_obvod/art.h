// What the things on the board look like. Panels and what stands on them in a panel's own px.
#pragma once

#include "sims/electricity/ele_obvod/places.h"
#include "stage/drawing.h"

namespace ele_obvod {

constexpr stage::Colour boardColour = 0xDCE3E6;
constexpr stage::Colour voltageColour = 0xC8352F, currentColour = 0x2367C9;  // of the labels

void drawTable(stage::Module&);  // the table with the empty board
void drawSlot(stage::Drawing&, int column);
void drawPanel(stage::Drawing&, int panel, int column);
// The sign that a thing has in circuit diagrams, on its panel, joined to the jacks.
void drawSign(stage::Drawing&, int panel);
void drawSwitchSign(stage::Drawing&, bool isClosed);

void drawCell(stage::Drawing&);          // a cell lying in its holder
void drawShortCircuit(stage::Drawing&);  // a flash at it
void drawScrewBase(stage::Drawing&);     // a bulb's, in its holder
void drawEmptyHolder(stage::Drawing&);
void drawGlass(stage::Drawing&, bool hasBurst);
void drawGlow(stage::Drawing&, double radius, double inMiddle, double atEdge);  // opacities
void drawFilament(stage::Drawing&, bool hasBurst);
void drawLever(stage::Drawing&, double lift);  // 0: closed, 1: open
void drawWinding(stage::Drawing&, int column);
void drawWiper(stage::Drawing&);
constexpr stage::Point glassMiddle{0, -35.5};

void drawPlug(stage::Drawing&, stage::Colour);  // from where its cable leaves it

// Spare cells and bulbs beside the board, around their middle; one in use leaves only its shape.
void drawSpareCell(stage::Drawing&, bool isUsed);
void drawSpareBulb(stage::Drawing&, bool isUsed);
void drawDots(stage::Drawing&, int count, stage::Point middle);  // which one it is

// Marks to be tapped.
void drawArrow(stage::Drawing&, double direction);  // degrees, clockwise from the right
void drawCross(stage::Drawing&);
void drawLetter(stage::Drawing&, const char* letter, stage::Colour);
// Unseen, for fingers.
void drawTouchArea(stage::Drawing&, double x, double y, double width, double height);

}  // namespace ele_obvod
