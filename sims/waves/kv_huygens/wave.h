// A wave as a front that grows, and as the small circles that its points send out: the next front
// is what touches them all. Every cycle takes eleven frames and the front ten px on.
#pragma once

#include <array>
#include <functional>
#include <vector>

#include "stage/film.h"

namespace kv_huygens {

constexpr double GPrumer = 20;     // px: across a wavelet at the end of a cycle
constexpr int GMaxPocetVln = 400;  // wavelets
constexpr int snimku = 13;         // of a cycle: it runs from the second to the last one

enum class Tvar { kruh, pravy, levy };  // the whole circle, its right half, its left half

// What tells the three waves apart.
struct Druh {
    Tvar tvar;
    std::string ridici, zaklad, rostouci, vlnka;  // the items' names
    stage::Colour barva;
    double hustota;  // wavelets a px of the circle, at a density of 1
};

class Vlna {
public:
    // `novyCyklus` gets the count of wavelets for the next cycle.
    Vlna(stage::Item& nosic, const Druh&, std::function<void(int n)> novyCyklus);

    void zacni();  // a cycle, from the present radius
    void pridej(stage::Point, bool videt);
    void odeber();  // the wavelets
    void konec();
    void zastav();  // where it stands
    int pocet() const { return int(vlnky.size()); }

    bool Start = false;  // it runs
    double polomer = 0;  // px
    stage::Point stred;
    double alpha = 1;
    double GNasobek = 0;  // density of its wavelets

private:
    void snimek(int f);
    void kresliCelo(stage::Item&, double r) const;
    int dalsiPocet() const;

    stage::Item& nosic;
    const Druh druh;
    stage::Film& ridici;
    stage::Item &zaklad, &rostouci;
    std::vector<stage::Item*> vlnky;
    std::array<stage::Drawing, snimku + 1> vzhledy;  // of a wavelet, by its frame
    const std::function<void(int)> novyCyklus;
};

}  // namespace kv_huygens
