// A vector of the plane as a thing on the scene: an arrow that the finger takes by its tip or its
// shaft. The sum of all vectors is one too, with a broad hollow arrow around it.
#pragma once

#include "sims/mathematics/mat_vektory/values.h"
#include "stage/item.h"

namespace mat_vektory {

class CvektorVektory : public stage::Item {
public:
    CvektorVektory(int cislo, stage::Colour barva, bool soucet = false);

    const int cislo;    // its slot
    const bool soucet;  // it is the sum
    stage::Colour barva;
    double xx = 2 * jednotka, yy = -2 * jednotka;  // px from tail to tip, y downwards
    double velikost = std::hypot(xx, yy);          // px
    double uhel = -45;                             // degrees, clockwise from the x axis
    bool maObrys = false;                          // the outline is drawn

    void nastav(stage::Point hrot);  // all of these from the tip
    void zmena(int typ);             // places and redraws it, its components in a mode
    void kresliObrys();              // the bold copy of a selected vector, the band of the sum
    void zrusObrys();
    void kresliVektor();
    void nakresliSouradnice(int typ);  // components: 1 from the tail, 2 head to tail, else none

    stage::Point slozky() const { return {xx, yy}; }
    stage::Point hrot() const { return MCukazovatko2.place(); }  // runs ahead while it is dragged
    stage::Point stred() const { return place() + slozky() * 0.5; }

private:
    void kresliSoucet();

    stage::Item &MCobrys, &MCvektor, &MCsouradnice;

public:
    stage::Item& MCukazovatko1;  // the handle along the shaft
    stage::Item& MCukazovatko2;  // the handle at the tip
};

// Components of vectors: thin arrows along the axes, and dashed lines that carry them over.
void vodorovnaSipka(stage::Drawing&, stage::Point od, stage::Point slozky);
void svislaSipka(stage::Drawing&, stage::Point od, stage::Point slozky);
// Along an axis. An open one ends with its last whole dash.
void carkovane(stage::Drawing&, stage::Point od, stage::Point po, bool otevrena = false);
void slozkoveCary(stage::Drawing&, stage::Colour);  // their line style

}  // namespace mat_vektory
