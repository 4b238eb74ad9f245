// The series as far as it is drawn, each term in the colour of its curve.
#pragma once

#include <array>

#include "stage/colour.h"
#include "stage/text.h"

namespace kv_obdelnikovy_kmit {

stage::Colour termColour(int k);  // of the k-th curve; they repeat every five terms

class Equation {
public:
    static constexpr int termCount = 5;  // terms written out; of a longer series also the last

    // Its middle line begins at `origin`. Nothing is seen until the first call of `show`.
    Equation(stage::Item& scene, stage::Point origin, double letterSize);
    void show(int n);

private:
    void addBeginning();
    void addTerms();
    void addLastTerm();
    void drawBracket(stage::Item&, bool isLeft, double x) const;
    void showLastTerm(int m);
    void colourTerms(int n);

    const stage::Point origin;
    const double letterSize;                 // px
    stage::Item& MC0;                        // y = 4 / pi (
    std::array<stage::Item*, termCount> MC;  // MC1 to MC5
    stage::Item &MCtecky,                    // dots for what is left out
        &MC10;                               // the last term
    stage::Item &MCkonec1,                   // the bracket behind the last of up to five terms
        &MCkonec2;                           // that behind MC10
    stage::Item *sin, *x;                    // parts that make room for the last term's number
    stage::Text *textCislo1,                 // that number below the line
        *textCislo2;                         // and behind sin
    double termsEnd = 0, dotsWidth = 0;      // px
};

}  // namespace kv_obdelnikovy_kmit
