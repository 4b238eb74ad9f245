// A round polarising filter with a handle that moves it and one that turns it.
#pragma once

#include <functional>

#include "stage/item.h"

namespace opt_polarizacefiltr {

constexpr double prumer = 279;  // px

void kresliFiltr(stage::Drawing&, double polomer, double obruba);  // its axis lies

class Filtr {
public:
    // `cislo` ends the names of its items: "", "1", "2".
    Filtr(stage::Item& scena, const std::string& cislo, stage::Point misto, double uhel);
    void postav();  // the filter and its handles stand as they should

    stage::Item &MCfiltr, &MCukazovatkoT, &MCukazovatkoR;
    stage::Point posun;  // where it was let go last
    stage::Point stred;  // where it was turned last
    double uhel;         // rad: its axis
    std::function<void()> poPosunu, poOtoceni;

private:
    stage::Point osa(double podel, double napric) const;  // a place in its own frame
    bool pohybT = false, pohybR = false;                  // it is being moved, turned
};

}  // namespace opt_polarizacefiltr
