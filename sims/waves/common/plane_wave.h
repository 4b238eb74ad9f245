// A plane wave that meets a boundary, and the new one that its secondary wavelets build there. What
// the two simulations of refraction and reflection share.
#pragma once

#include <array>

#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace kit {

constexpr double delkaCela = 120;  // px: of a wave front

constexpr stage::Colour dopadajici = 0x2367C9;  // the wave that meets the boundary
constexpr stage::Colour nova = 0xD64541;        // that which its wavelets build there

// A band of light: its front runs from (0, 0) upwards, or downwards in a mirror, and moves along
// +x. Three arcs grow before it again and again, as the wavelets that carry it on.
class VlnovyPas {
public:
    VlnovyPas(stage::Item& scene, const std::string& name, bool zrcadleny, stage::Colour);
    void zacni(stage::Point odkud);  // from there, unseen at first
    void rust(stage::Point krok);    // the arcs, as the wave goes on by that
    static double dalsiOblouk(double oblouk, stage::Point krok);  // px: their radius then
    stage::Item& item;

private:
    const double nahoru;
    const stage::Colour barva;
    double oblouk = 0;  // px: how far the arcs have come
    double draha = 0;   // px: how far the wave has come
};

// The way that a band takes, in the band's own px, with a front at every `roztec` px: so the angles
// are seen before the band comes.
void kresliCestu(stage::Item&, double roztec, double sirka, stage::Colour);

// The five wavelets, with their middles.
struct Vlnky {
    Vlnky(stage::Item& scene, stage::Colour);
    void skryj();
    void ukaz(std::size_t i, stage::Point stred, double polomer);
    std::array<stage::Item*, 5> MCvlnaTvorba, MCstred;
};

// How many ticks the front's foot needs from beyond the picture to a point of the boundary.
double cestaKRozhrani(stage::Point P, stage::Point krok, double theta);

// A ray through that point, turned by the simulation; upright at first. Its arrow points to the
// boundary or away from it, and stands `hrot` px from there.
stage::Item& pridejOsu(stage::Item& scene, const std::string& name, stage::Point P, bool prichazi,
                       double hrot = 128);
// For the mark of an angle there. Waves pass below its letter, which has a soft ground.
stage::Item& pridejMiru(stage::Item& scene, const std::string& name, stage::Point P,
                        stage::Colour pod);
// The angle between the normal, which points to -90 or 90 degrees, and a ray.
void kresliUhel(stage::Item&, double normala, double paprsek, const std::string& znacka,
                stage::Colour);

// The ground: two media that meet at P's height, with their normal there.
void kresliRozhrani(stage::Module&, stage::Point P, stage::Colour nahore, stage::Colour dole);

}  // namespace kit
