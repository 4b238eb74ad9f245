// The rails and the body on them, in the corner of a room. There is no depth: each solid shows only
// the faces that are turned to the viewer, and the layers lie so that what is nearer covers what is
// farther off.
#pragma once

#include <functional>
#include <vector>

#include "common/view3d.h"
#include "sims/mechanics/mech_teziste/model.h"
#include "stage/module.h"

namespace mech_teziste {

constexpr stage::SceneSize scena{.width = 640, .height = 400};

class Obraz {
public:
    Obraz(stage::Item& scene, const Model&);

    void zmenaPohledu();    // everything, after a turn of the view or a change of the rails
    void nakresliTeleso();  // the body, where it is now
    void vymazatStopy();
    void prepniViditelnost();  // solid and in colours, or of wire

    kit::View pohled{.otoceniX = -60, .otoceniZ = -70};

private:
    using Point3 = kit::Point3;

    // A part of a circle around the body's axis. At 0 it points towards the near end, at a quarter
    // of a turn up.
    struct Oblouk {
        double od = 0, delka = 0;  // radians
        double az() const { return od + delka; }
    };
    struct Kvadr {
        Point3 od, az;  // its least and its greatest corner
    };
    // A rail, seen from the side: its corners on the floor and at the top, from the near end of its
    // left side round to that of its right side.
    struct Deska {
        Point3 down[4], top[4];
    };
    using Tvar = std::function<std::vector<Point3>(Oblouk)>;  // a strip of a body's surface

    void posunVrstvy();
    void nakresliSteny();
    void nakresliDesky();
    void svetloNaBoku(stage::Drawing&, const std::vector<Point3>& bok) const;
    void nakresliTycky();
    void nakresliStinyTycek();  // and of the rails
    Deska deska(double x, double uhel) const;
    void plocha(stage::Drawing&, stage::Colour, const std::vector<Point3>& seen) const;
    void kvadr(stage::Drawing&, const Kvadr&) const;
    void boky(stage::Drawing&, const Kvadr&) const;
    void vrsek(stage::Drawing&, const Kvadr&) const;

    void nakresliDvojKuzel();
    void nakresliValec();
    void nakresliStin();
    void nakresliTeziste();
    // As they are seen: a point of the body's axis, one above it on a circle, an arc.
    Point3 naOse(double x) const;
    Point3 bodKruhu(double x, double uhel) const;
    std::vector<Point3> kruh(double x, Oblouk) const;
    Oblouk privracene(double spad) const;
    static std::vector<Oblouk> prunik(Oblouk, Oblouk);
    void pruhy(stage::Drawing&, double otoceni, Oblouk videt, const stage::Colour (&barvy)[2],
               const Tvar&) const;
    void svetlo(stage::Drawing&, double spad, Oblouk videt, const Tvar&) const;
    void dratem(stage::Drawing&, double otoceni, const std::vector<double>& kruhy, Point3 L,
                Point3 R) const;

    const Model& model;
    int viditelnost = 1;                  // 0: of wire
    stage::Colour barvaDeska = 0x993300;  // of the rails' edges
    double uhelHrany = 0;                 // radians: how the front rail runs on the screen
    std::vector<Point3> stopa;            // how far the middle of the body has come, to either side
    Point3 zacatekStopy;

    // From bottom to top.
    stage::Item &MCpozadi, &MCstena, &MCzeme, &MCstin, &MCtyckaR2, &MCdeskaR, &MCkuzel, &MCdeskaF,
        &MCvalec, &MCkuzelF, &MCdeskaR2, &MCtyckaR, &MCtyckaL, &MCtezisteK, &MCtezisteV,
        &MCtezisteKuzel, &MCtezisteValec;
};

}  // namespace mech_teziste
