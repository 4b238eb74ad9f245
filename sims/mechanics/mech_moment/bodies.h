// The four bodies: how they roll, drop off the board's end, and look.
#pragma once

#include <vector>

#include "sims/mechanics/mech_moment/model.h"
#include "stage/item.h"

namespace mech_moment {

class Body : public stage::Item {
public:
    Body(const globalniMoment& race, int poradi) : race(race), poradi(poradi) {}

    void step();            // to where it is at the race's time; past the board's end it falls
    void reset();           // back to the start
    void nakresliTeleso();  // with its shadow
    virtual void drawBody(stage::Drawing&) const = 0;  // the body alone
    Point3 middle() const;                             // as it is seen

    double draha = 0;  // px rolled since the start
    double pad = 0;    // px fallen below the board

protected:
    Point3 point(Point3 fromMiddle) const;             // as it is seen
    double polomer() const { return race.polomer; }    // px
    double faze() const { return draha / polomer(); }  // radians that it has turned
    const Kind& kind() const { return kinds[poradi]; }

private:
    Point3 middleOnBoard() const;  // as if the board lay level
    void drawShadow();

    const globalniMoment& race;
    const int poradi;  // its lane
};

// Their eight segments meet at the ends of the axle.
class Sphere : public Body {
protected:
    using Body::Body;
    // A half circle from the near end of the axle to the far one.
    struct Meridian {
        std::vector<stage::Point> inFront, behind;
        double outlineAngle;  // radians: where it crosses the ball's outline
    };
    std::vector<Meridian> meridians() const;
    std::vector<stage::Point> segment(const Meridian&, const Meridian& next, bool inFront) const;
    void drawLight(stage::Drawing&) const;
};

class CkoulePlna : public Sphere {  // solid
public:
    using Sphere::Sphere;
    void drawBody(stage::Drawing&) const override;
};

class CkouleDuta : public Sphere {  // hollow
public:
    using Sphere::Sphere;
    void drawBody(stage::Drawing&) const override;
};

// As long as their radius, their near end always in sight.
class Cylinder : public Body {
protected:
    using Body::Body;
    // Points of the near rim, or of the far one, between two angles.
    std::vector<stage::Point> rim(double from, double to, bool isNear = true) const;
    // The strip of the wall between two angles.
    std::vector<stage::Point> strip(double from, double to) const;
    double facing() const;  // radians: the middle of the half that faces the viewer
    void drawWall(stage::Drawing&) const;
};

class CvalecPlny : public Cylinder {  // solid
public:
    using Cylinder::Cylinder;
    void drawBody(stage::Drawing&) const override;
};

class CvalecDuty : public Cylinder {  // a tube
public:
    using Cylinder::Cylinder;
    void drawBody(stage::Drawing&) const override;
};

}  // namespace mech_moment
