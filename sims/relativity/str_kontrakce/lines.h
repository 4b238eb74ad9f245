// What is measured on the road: ways that grow, and their lengths in numbers.
#pragma once

#include <string>

#include "stage/text.h"

namespace str_kontrakce {

// A way that grows from its x, to the right or to the left. Its width is its length.
class Cara : public stage::Item {
public:
    Cara(stage::Colour, double tloustka, bool doleva = false);
    void setWidth(double) override;
    double konec() const { return doleva ? x - delka : x + delka; }

protected:
    std::optional<stage::Rect> box() const override;

private:
    const stage::Colour barva;
    const double tloustka;  // px
    const bool doleva;
    double delka = 1;  // px
};

// A length: its symbol and its number.
class Popis : public stage::Item {
public:
    enum Strana { odX, doX };  // the text begins, or ends, at the item's x
    Popis(const std::string& velicina, stage::Colour, Strana = odX);
    void ukaz(double hodnota);  // to hundredths

    bool naKarte = false;  // a card lies below it, so that it needs no ground of its own

private:
    const std::string velicina;
    const stage::Colour barva;
    const Strana strana;
    stage::Text& textove;
};

}  // namespace str_kontrakce
