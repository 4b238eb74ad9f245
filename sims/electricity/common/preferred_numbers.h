// The preferred values that resistors and capacitors are made in, and the steps from one to another
// when a single digit is changed. Each series begins with a 0 that stands for "no such part".
#pragma once

namespace kit {

// E192: three digits. The first search gives the place of a value in the series, the next two that
// of the first one not below it and of the last one below it.
int najdiE192(int value);
int najdiMinE192(int value);
int najdiMaxE192(int value);
int najdiDalsiE192_100(int value);
int najdiPredchoziE192_100(int value);
int najdiDalsiE192_10(int value);
int najdiPrechoziE192_10(int value);
int najdiDalsiE192_1(int value);
int najdiPredchoziE192_1(int value);
// How many other values share its hundred (level 1) or its ten (level 2).
int zjistiPocetE192(int value, int level);

// E24: two digits.
int najdiE24(int value);
int najdiMinE24(int value);
int najdiMaxE24(int value);
int najdiDalsiE24_10(int value);
int najdiPredchoziE24_10(int value);
int najdiDalsiE24_1(int value);
int najdiPredchoziE24_1(int value);
int zjistiPocetE24(int value);

}  // namespace kit
