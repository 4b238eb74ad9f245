// The numbers of the readouts: the same on every device, to the last digit.
#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace stage {

double rounded(double);              // to a whole number, halves toward plus infinity
double rounded(double, int places);  // to so many decimals
double withoutDust(double);          // a sum to 6 decimals: 3 for 2.9999999999999996
std::int32_t cut(double);  // to 32 bits: the fraction dropped, wrapped, 0 for what is not finite
std::uint32_t cutUnsigned(double);
std::string text(double);         // the shortest decimal text that reads back as the same number
double number(std::string_view);  // blank: 0; no number: NaN
// The decimal number that a text begins with; returns how many characters it takes up, none: 0.
std::size_t readNumber(std::string_view, double& value);
double nearestNumber(std::string_view decimal);  // to a well-formed decimal number

}  // namespace stage
