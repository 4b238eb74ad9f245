// The four bodies: how they roll, drop off the board's end, and look.
#pragma once

#include <vector>

#include "sims/mechanics/mech_moment/model.h"
#include "stage/item.h"

namespace mech_moment {

class Teleso : public stage::Item {
public:
    Teleso(const globalniMoment& zavod, int poradi, int polomer)
        : polomer(polomer), zavod(zavod), poradi(poradi) {}

    void nakresliTeleso();  // where it is now; past the board's end it falls on by one step
    virtual void nakresli(stage::Drawing&) const = 0;  // the body alone
    Point3 stred() const;                              // its middle, as it is seen

    int polomer;       // px
    double draha = 0;  // px rolled since the start
    double pad = 0;    // px fallen below the board

protected:
    Point3 bod(Point3 odStredu) const;               // a point of the body, as it is seen
    double faze() const { return draha / polomer; }  // radians that it has turned
    const Druh& druh() const { return druhy[poradi]; }

private:
    Point3 misto() const;  // of the middle, on the untilted board
    void nakresliStin();

    const globalniMoment& zavod;
    const int poradi;  // its lane
};

// Their eight segments meet at the ends of the axle.
class Koule : public Teleso {
protected:
    using Teleso::Teleso;
    // A half circle from the near end of the axle to the far one.
    struct Polednik {
        std::vector<stage::Point> vpredu, vzadu;
        double obrys;  // radians: where it crosses the ball's outline
    };
    std::vector<Polednik> poledniky() const;
    std::vector<stage::Point> dil(const Polednik&, const Polednik& dalsi, bool vpredu) const;
    void svetlo(stage::Drawing&) const;
};

class CkoulePlna : public Koule {  // solid
public:
    using Koule::Koule;
    void nakresli(stage::Drawing&) const override;
};

class CkouleDuta : public Koule {  // hollow
public:
    using Koule::Koule;
    void nakresli(stage::Drawing&) const override;
};

// As long as their radius, their near end always in sight.
class Valec : public Teleso {
protected:
    using Teleso::Teleso;
    // Points of the near rim, or of the far one, between two angles.
    std::vector<stage::Point> obruc(double od, double az, bool blizsi = true) const;
    // The strip of the wall between two angles.
    std::vector<stage::Point> pas(double od, double az) const;
    double privraceny() const;  // radians: the middle of the half that faces the viewer
    void nakresliPlast(stage::Drawing&) const;
};

class CvalecPlny : public Valec {  // solid
public:
    using Valec::Valec;
    void nakresli(stage::Drawing&) const override;
};

class CvalecDuty : public Valec {  // a tube
public:
    using Valec::Valec;
    void nakresli(stage::Drawing&) const override;
};

}  // namespace mech_moment
