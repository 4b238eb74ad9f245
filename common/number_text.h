// Numbers as the readouts show them. Always a point, never a comma.
// A sum that ends in 0.9999... is taken for what it should be.
#pragma once

#include <string>

namespace kit {

// Rounded to so many decimals, halves away from 0: "0.50", "-3.14". The sign is that of the value
// before rounding: "-0.00". Without it: `desetiny2(stage::rounded(x, 2))`.
std::string fixed(int places, double x);
std::string dveDesetiny(double x);    // rounded to two decimals: "3.00" for 2.999
std::string jednaDesetina(double x);  // rounded to one: "3.0"
// The same, the whole part in groups of three digits: "150 000.0".
std::string jednaDesetinaSkupiny(double x);

// Cut after so many decimals, not rounded: "98.474".
std::string cutTo(int places, double x);
std::string desetiny1(double x);  // cut after one decimal: "2.9" for 2.999
std::string desetiny2(double x);  // cut after two: "2.99"
// At most four characters, without a sign: "0.50", "12.3", "114.".
std::string desetinyG(double x);
// The whole part in groups of three digits: "2 500 000". A minus sign counts as a digit: "- 123".
std::string tisice(double x);

}  // namespace kit
