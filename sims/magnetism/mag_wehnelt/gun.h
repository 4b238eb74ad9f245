// What stands in the fine-beam tube: the electron gun, and the signs for the magnetic field. Each
// draws itself as its view shows it.
#pragma once

#include "common/view3d.h"

namespace mag_wehnelt {

// A view turned about x, then y, then z, in degrees.
struct View {
    double otoceniX, otoceniY, otoceniZ;

    kit::Point3 dejSouradnice(kit::Point3) const;  // the point, turned
    stage::Point onScene(kit::Point3) const;       // px from the drawn origin
};

constexpr stage::Colour fieldColour = 0xFF00FF;

// A mark of the field: a cross where it runs away from the viewer, a dot where it comes towards
// him, as an arrow looks from behind and from before.
class CmagWehneltKrizky : public stage::Item {
public:
    CmagWehneltKrizky(const View&, int indukce);  // the field
    void zmena(const View&, int indukce);         // it is seen from another side, or changes

private:
    void nakresliKrizek();

    View view;
    int indukce;
};

// An arrow along the field, as long as the field is strong.
class CmagWehneltIndukce : public stage::Item {
public:
    CmagWehneltIndukce(const View&, int indukce);
    void zmena(const View&, int indukce);

private:
    void nakresliIndukci(int indukce);

    View view;
};

// The gun with its nozzle, a funnel that points where the electrons fly.
class CmagWehneltElektroda : public stage::Item {
public:
    explicit CmagWehneltElektroda(const View&);
    void zmena(const View&);

private:
    void nakresliElektrodu();
    void nakresliDole();    // the disc
    void nakresliNahore();  // the funnel
    void drawCircle(double radius, double z);

    View view;
};

constexpr double posunUhel = 300;  // degrees about x at which the gun stands upright

}  // namespace mag_wehnelt
