// The rods across the wires, each with a ball at both ends. The end rods also carry their drive.
#pragma once

#include "sims/waves/kv_velmor/model.h"

namespace kv_velmor {

class CkyvadloVelmor : public stage::Item {
public:
    CkyvadloVelmor(const globalniVelmor&, int poradi, double poloha, int backHue, int frontHue);
    virtual void moveDrive() {}          // one step on, if it has one
    virtual void nakresliKyvadlo() = 0;  // draws it

    const int poradi;     // from the left, 0 first
    const double poloha;  // px: its x along the machine
    double uhel = 0;      // rad: a positive one lifts the back ball
    stage::Point silon;   // from its axis to the back wire, on the picture

protected:
    kit::Point3 pointAt(double y) const;  // of the bar, `y` px from its middle
    void measureWire() { silon = state.view.image(pointAt(-tloustkaDeska / 2)); }
    void drawBackBall(stage::Drawing&) const;
    void drawFrontBall(stage::Drawing&) const;
    void drawBar(stage::Drawing&) const;

    const globalniVelmor& state;

private:
    void drawBall(stage::Drawing&, const stage::Drawing& look, double y) const;
    const stage::Drawing backLook, frontLook;
};

// Any rod between the two at the ends.
class CkyvadloVelmorExterni : public CkyvadloVelmor {
public:
    CkyvadloVelmorExterni(const globalniVelmor&, int poradi, double poloha);
    void nakresliKyvadlo() override;
};

// An end rod with its drive.
class CkyvadloVelmorZasun : public CkyvadloVelmor {
public:
    CkyvadloVelmorZasun(const globalniVelmor&, Drive&, int poradi, double poloha);
    void moveDrive() override { ring = moveRing(); }
    void nakresliKyvadlo() override;

private:
    struct Ring {
        double h;  // px below the rod
        bool isClosed;
    };
    Ring moveRing();  // moves the ring a step; returns where it is now
    void drawRing(const stage::LineStyle&);

    Drive& drive;
    Ring ring{};
    stage::Item& krouzekR = add("krouzekR");  // the ring's right half
    stage::Item& handle = add("handle");      // the drive's, and the rod's bar before it
    stage::Item& krouzekL = add("krouzekL");  // the ring's left half
    stage::Item& koule = add("koule");        // the front ball
};

}  // namespace kv_velmor
