// Displays of digits and the speedometer.
#pragma once

#include <vector>

#include "stage/film.h"
#include "stage/text.h"

namespace mech_pohyb {

// Digits `cislo0`, `cislo1`, ... from right to left, each with its sign's place before it.
class Cislice : public stage::Item {
public:
    // `tvar`: "0" a digit, anything else stands as it is: "00:00.0".
    Cislice(const char* tvar, double vyska, const char* jednotka = "");
    void ukaz(long hodnota);            // over all digits
    void ukaz(int misto, int cislice);  // one digit; places from the right
    // Its digits become the parent's own, for displays that count them together: cislo3, cislo4 ...
    void predejCislice(int prvni);

private:
    std::vector<stage::Film*> cisla;
};

class Tachometr : public stage::Item {
public:
    Tachometr();
    void nastavRychlost(double v);  // m/s
    void nastavVzdalenost(double km);

private:
    Cislice& MCvzdalenost;
    stage::Item& MCrucicka;
};

}  // namespace mech_pohyb
