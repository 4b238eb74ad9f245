// A vector of the plane as a thing on the scene: an arrow that the finger takes by its tip or its
// shaft. The sum of all vectors is one too, with a broad hollow arrow around it.
#pragma once

#include "sims/mathematics/mat_vektory/values.h"
#include "stage/item.h"

namespace mat_vektory {

class CvektorVektory : public stage::Item {
public:
    CvektorVektory(int slot, stage::Colour colour, bool isSum = false);

    const int cislo;    // its slot
    const bool soucet;  // it is the sum
    stage::Colour barva;
    double xx = 2 * unit, yy = -2 * unit;  // px from tail to tip, y downwards
    bool hasOutline = false;               // the outline is drawn

    double velikost() const { return std::hypot(xx, yy); }  // px
    double uhel() const;  // degrees, 0 to 360, clockwise from the x axis

    void setTip(stage::Point tip);
    void zmena(int mode);               // places and redraws it, its components in a mode
    void kresliObrys();                 // the bold copy of a selected vector, the band of the sum
    void zrusObrys();                   // takes that away
    void kresliVektor();                // the arrow itself
    void nakresliSouradnice(int mode);  // components: 1 from the tail, 2 head to tail, else none

    stage::Point components() const { return {xx, yy}; }
    stage::Point tip() const { return MCukazovatko2.place(); }  // runs ahead while it is dragged
    stage::Point middle() const { return place() + components() * 0.5; }

private:
    void kresliSoucet();  // the band of the sum

    stage::Item &MCobrys, &MCvektor, &MCsouradnice;  // outline, arrow, components

public:
    stage::Item& MCukazovatko1;  // the handle along the shaft
    stage::Item& MCukazovatko2;  // the handle at the tip
};

// Components of vectors: thin arrows along the axes, and dashed lines that carry them over.
void levelArrow(stage::Drawing&, stage::Point from, stage::Point components);
void uprightArrow(stage::Drawing&, stage::Point from, stage::Point components);
// Along an axis. An open one ends with its last whole dash.
void dashedLine(stage::Drawing&, stage::Point from, stage::Point to, bool isOpen = false);
void useComponentLine(stage::Drawing&, stage::Colour);  // their line style

}  // namespace mat_vektory
