// Force arrows whose shafts grow and shrink, on the skier and in the bar below the slope.
#pragma once

#include "stage/formula.h"
#include "stage/item.h"
#include "stage/text.h"

namespace mech_rovina {

// The same colours on the skier, in the bar and in the windows.
namespace barvy {
constexpr stage::Colour G = 0x1E2B3A, F1 = 0x1F8A4C, FN = 0x5C6B7B;
constexpr stage::Colour FT = 0xB5651D, FA = 0x8E44AD, F = 0xD64541;
}  // namespace barvy

// Points along its own x axis.
class Sipka : public stage::Item {
public:
    // Drawn `vpred` px ahead of its place, clear of what stands there.
    Sipka(stage::Colour, double tloustka, double vpred = 0);
    void nastavDelku(double px);
    double delka() const { return nyni; }
    void doplnObdelnik(double y);  // the dashed line, as long as the arrow, at this own y

    static constexpr double pres = 6;  // px that the head reaches past the length

private:
    const stage::Colour barva;
    const double tloustka, sirkaHrotu, vpred;  // px
    double nyni = 0;
    stage::Item &MCcara = add("MCcara"), &MCsipka = add("MCsipka"), &MCcarka = add("MCcarka");
};

constexpr double vyskaPopisu = 30;  // px

// What stands at a bar: F with its subscript, and a value. Its origin is its lower left corner.
class Popis : public stage::Item {
public:
    Popis(stage::Colour, const std::string& index);
    void pis(const std::string& hodnota);  // with its "=" or without one, which is then drawn
    stage::Text& text_rovny;

private:
    stage::Text& rovnitko = add<stage::Text>("");
};

}  // namespace mech_rovina
