// Displays of digits and the speedometer.
#pragma once

#include <vector>

#include "stage/film.h"
#include "stage/text.h"

namespace mech_pohyb {

// Digits `cislo0`, `cislo1`, ... from right to left, with the signs between them.
class Digits : public stage::Item {
public:
    // `pattern`: "0" a digit, anything else stands as it is: "00:00.0".
    Digits(const char* pattern, double height, const char* unit = "");
    void write(long value);            // over all digits
    void write(int place, int digit);  // one digit; places from the right
    // Its digits become the parent's own, for displays that count them together: cislo3, cislo4 ...
    void giveDigits(int first);

private:
    std::vector<stage::Film*> digits;
};

class Speedometer : public stage::Item {
public:
    Speedometer();
    void nastavRychlost(double v);  // m/s
    void nastavVzdalenost(double km);

private:
    Digits& MCvzdalenost;    // km driven
    stage::Item& MCrucicka;  // the pointer
};

}  // namespace mech_pohyb
