// What the three models with orbits share. x points into the picture, y to the right, z down; what
// has a negative x is nearer than the nucleus and is drawn over it.
#pragma once

#include <string>
#include <vector>

#include "common/view3d.h"
#include "stage/item.h"

namespace atom_modely {

constexpr stage::Point stred{320, 200};  // px: the atom's centre
constexpr double prirustek = 1.0 / 24;   // s: a tick

inline stage::Point obraz(kit::Point3 p) { return stred + stage::Point{p.y, p.z}; }
inline bool blizko(kit::Point3 p) { return p.x < -1e-9; }

// The same thing as two items, one on either side of the nucleus.
struct Par {
    stage::Item *blizky, *vzdaleny;

    void ukaz(kit::Point3, bool jeBlizko);  // the one that fits stands there, the other one hides
    void skryj();

    // As the two layers of an orbit: a line goes on from the last point.
    void vymaz();  // and places both at the centre
    void cara(stage::Colour);
    void zacni(kit::Point3);
    void pokracuj(kit::Point3);
    void draha(const std::vector<kit::Point3>&, stage::Colour);
};

// From back to front: far orbits, far electrons, nucleus, near orbits, near electrons. A near item
// has its number once in its name, a far one twice.
struct Vrstvy {
    Vrstvy(stage::Item& scena, const std::string& model, int drah,
           const std::vector<std::string>& elektrony, double polomerJadra);

    std::vector<Par> MCpaprsek, MCelektron;
    stage::Item* MCjadro;
};

std::vector<std::string> cisla(int kolik);  // "0", "1" ...

void kresliElektron(stage::Drawing&, double polomer);

}  // namespace atom_modely
