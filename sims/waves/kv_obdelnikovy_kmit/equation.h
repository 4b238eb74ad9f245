// The series as far as it is drawn, each term in the colour of its curve.
#pragma once

#include <array>

#include "stage/colour.h"
#include "stage/text.h"

namespace kv_obdelnikovy_kmit {

stage::Colour barvaClenu(int k);  // of the k-th curve; they repeat every five terms

class Rovnice {
public:
    static constexpr int clenu = 5;  // written out; of more than that the last one follows

    // Its middle line begins at `odkud`. Nothing is seen until the first call of `ukaz`.
    Rovnice(stage::Item& scene, stage::Point odkud, double pismo);
    void ukaz(int n);

private:
    void postavZacatek();
    void postavCleny();
    void postavPosledni();
    void zavorka(stage::Item&, bool leva, double x) const;
    void ukazPosledni(int m);
    void obarvi(int n);

    const stage::Point odkud;
    const double pismo;                  // px
    stage::Item& MC0;                    // y = 4 / pi (
    std::array<stage::Item*, clenu> MC;  // MC1 to MC5
    stage::Item &MCtecky, &MC10;         // what is left out; the last term
    stage::Item &MCkonec1, &MCkonec2;    // ) behind the last of up to five terms; behind MC10
    stage::Item *sin, *x, *konec;        // parts that make room for the last term's number
    stage::Text *textCislo1, *textCislo2;
    double konecMC5 = 0, sirkaTecek = 0;  // px
};

}  // namespace kv_obdelnikovy_kmit
