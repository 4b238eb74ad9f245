// The rods across the wires, each with a ball at both ends. The end rods also carry their drive.
#pragma once

#include "sims/waves/kv_velmor/model.h"

namespace kv_velmor {

class CkyvadloVelmor : public stage::Item {
public:
    CkyvadloVelmor(const globalniVelmor&, int poradi, double poloha, int odstinA, int odstinB);
    virtual void nakresliKyvadlo() = 0;

    const int poradi;
    const double poloha;  // px: its x along the machine
    double uhel = 0;      // rad: a positive one lifts the back ball
    stage::Point silon;   // from its axis to the back wire, on the picture

protected:
    kit::Point3 bod(double y) const;  // of the bar, `y` px from its middle
    void zamerSilon() { silon = stav.pohled.image(bod(-tloustkaDeska / 2)); }
    void kouleA(stage::Drawing&) const;  // the back one
    void kouleB(stage::Drawing&) const;
    void tycka(stage::Drawing&) const;

    const globalniVelmor& stav;

private:
    void koule(stage::Drawing&, const stage::Drawing& vzhled, double y) const;
    const stage::Drawing vzhledA, vzhledB;
};

class CkyvadloVelmorExterni : public CkyvadloVelmor {
public:
    CkyvadloVelmorExterni(const globalniVelmor&, int poradi, double poloha);
    void nakresliKyvadlo() override;
};

class CkyvadloVelmorZasun : public CkyvadloVelmor {
public:
    CkyvadloVelmorZasun(const globalniVelmor&, Pohon&, int poradi, double poloha);
    void nakresliKyvadlo() override;

private:
    struct Krouzek {
        double h;  // px below the rod
        bool zavreny;
    };
    Krouzek krouzek();  // where the ring is now; it moves one step on
    void nakresliKrouzek(const Krouzek&, const stage::LineStyle&);

    Pohon& pohon;
    stage::Item& krouzekR = add("krouzekR");
    stage::Item& rukojet = add("rukojet");  // the handle, and the bar before it
    stage::Item& krouzekL = add("krouzekL");
    stage::Item& koule = add("koule");
};

}  // namespace kv_velmor
