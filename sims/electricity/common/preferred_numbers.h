// The preferred values that resistors and capacitors are made in, and the steps from one to another
// when a single digit is changed. Each series begins with a 0 that stands for "no such part".
#pragma once

namespace kit {

// The next value (Dalsi) and the one before (Predchozi) when the digit worth 100, 10 or 1 changes.

// E192: three digits.
int najdiE192(int value);  // the value's place in the series
int najdiDalsiE192_100(int value);
int najdiPredchoziE192_100(int value);
int najdiDalsiE192_10(int value);
int najdiPrechoziE192_10(int value);
int najdiDalsiE192_1(int value);
int najdiPredchoziE192_1(int value);
// How many other values share its hundred (level 1) or its ten (level 2).
int zjistiPocetE192(int value, int level);

// E24: two digits.
int najdiDalsiE24_10(int value);
int najdiPredchoziE24_10(int value);
int najdiDalsiE24_1(int value);
int najdiPredchoziE24_1(int value);
int zjistiPocetE24(int value);  // how many others share its ten

}  // namespace kit
