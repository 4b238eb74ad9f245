// What stands around the voltameter: the rheostat, the ammeter with its inside, the graph, and the
// reactions at the electrodes, magnified.
#pragma once

#include "stage/drawing.h"

namespace elkap_rozkladne {

constexpr int frameCount = 60;    // of the ammeter and the graph, over the whole way of the contact
constexpr int currentStart = 13;  // up to this one no current flows
constexpr int celkemLupa = 180;   // frames of a magnified reaction

// The rheostat. Px of its own: the contact slides from x = 20 to 120 on a rail that falls a little.
constexpr double uhelJezdec = 4.07;               // degrees
constexpr stage::Point railTerminal{2, -13};      // the rail's left end
constexpr stage::Point windingTerminal{138, 24};  // the winding's right one
void drawRheostat(stage::Drawing&);
void drawContact(stage::Drawing&);            // its origin on the rail
void drawHandle(stage::Drawing&, int frame);  // its handle; in frame 2 it is held

// The ammeter turns about (0, 0).
constexpr stage::Rect ammeter{-58, -60, 116, 108};
void drawAmmeter(stage::Drawing&);
void drawMagnet(stage::Drawing&, int look);  // 1 with its poles, 2 see-through with its field
void drawNeedle(stage::Drawing&, int frame);
void drawCoil(stage::Drawing&, int frame);
void drawSpring(stage::Drawing&, int frame);

// The current over the voltage.
constexpr stage::Rect graph{0, 0, 150, 188};
void drawAxes(stage::Drawing&);
void drawGraph(stage::Drawing&, int frame);

// Both electrodes, the anode at the left.
constexpr stage::Rect viewRoom{0, 0, 248, 188};
void drawWater(stage::Drawing&);  // the ground of the view
void drawElectrode(stage::Drawing&, bool isAnode);
void drawAnodeReaction(stage::Drawing&, int frame, double y);    // a pair of molecules breaks up
void drawCathodeReaction(stage::Drawing&, int frame, double y);  // a molecule of hydrogen is born
void drawWaterMolecule(stage::Drawing&, stage::Point, double turn);
void drawSplitting(stage::Drawing&);  // 2 H2O -> 2 H2 + O2, in balls
void drawEquations(stage::Drawing&, const stage::Rect&);

}  // namespace elkap_rozkladne
