// Electric meters: with a needle, with lit digits, and the ammeter that chooses its range by
// itself.
#pragma once

#include <string>

#include "stage/film.h"
#include "stage/text.h"

namespace kit {

// A meter whose needle turns about (0, 0): its case and a scale of this radius, with marks up to
// `krajni` degrees either way; and the needle, upright.
void kresliStupnici(stage::Drawing&, double polomer, int krajni = 60);
void kresliRucicku(stage::Drawing&, double polomer);

// A display of seven-segment digits. A point takes no place of its own.
class Displej {
public:
    Displej(stage::Item& parent, const std::string& name, double x, double y, int mist,
            double vyska = 24, stage::Colour = 0xFF5A4D);
    void ukaz(const std::string& text);  // blanks leave dark places

private:
    stage::Item& item;
    stage::Text& cteni;  // what it shows, for the scripts; not seen
    const int mist;
    const double vyska;
    const stage::Colour barva;
};

// A hand-held meter, 104 px wide and 150 high with its switch, 60 without.
class Merak {
public:
    enum Druh {
        ampermetr,
        ampermetr10A,
        voltmetr
    };  // ..10A: with a jack of its own for strong currents
    Merak(stage::Item& parent, const std::string& name, double x, double y, Druh);

    // Amperes. Returns the reading with its unit, as a formula shows it.
    std::string ukazProud(double I);
    void ukazNapeti(const std::string& ctyriMista) { displej.ukaz(ctyriMista); }

    static constexpr double sirka = 104;

private:
    stage::Item& item;
    const Druh druh;
    Displej displej;
    stage::Film &MCjednotka, &MCprepinac;
};

}  // namespace kit
