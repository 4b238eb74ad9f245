// What charges, tools and buttons look like.
#pragma once

#include <functional>

#include "stage/drawing.h"
#include "stage/geometry.h"

namespace elpole_pole {

constexpr stage::Colour protonColour = 0xD64541, electronColour = 0x2F6FC4;
constexpr stage::Colour fieldLineColour = 0x666666, equipotentialColour = 0x9900FF;

// A charge around (0, 0), without its sign. Over the bin it pales.
void drawCharge(stage::Drawing&, int sign, bool isOverBin);
// The sign of `count` charges in one place; more than one have their number before it.
void drawSign(stage::Drawing&, int sign, int count);

// The panel begins at x = 0 and goes on to the edges of the screen.
void drawPanel(stage::Drawing&);
void drawBin(stage::Drawing&, const stage::Rect&);

// A button of a tool or a choice, lit while it is on, and its sign in the middle.
void drawButton(stage::Drawing&, double width, double height, bool isOn,
                const std::function<void(stage::Drawing&)>& icon);
void drawArrowsIcon(stage::Drawing&);         // the arrows of the field
void drawMapIcon(stage::Drawing&);            // the map of the potential
void drawDragIcon(stage::Drawing&);           // the field follows a charge that is dragged
void drawFieldLineIcon(stage::Drawing&);      // a line of the field
void drawEquipotentialIcon(stage::Drawing&);  // a line of equal potential

// What a tool holds to the field: a ring with a cross in it.
void drawSensor(stage::Drawing&, stage::Colour);
// The label of a potential: its tip is at its left end, or at its right one.
constexpr double labelLength = 41.1, labelHeight = 18, labelTip = 6;  // px
void drawLabel(stage::Drawing&, bool isPositive, bool toLeft);

}  // namespace elpole_pole
