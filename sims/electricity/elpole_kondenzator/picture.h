// The capacitor in an oblique view, with its wires, charges, field lines and dipoles.
#pragma once

#include <array>

#include "sims/electricity/elpole_kondenzator/model.h"
#include "stage/film.h"

namespace elpole_kondenzator {

constexpr stage::Point O{187, 100};                  // the capacitor's middle on the scene
constexpr stage::Colour dimensionColour = 0x009900;  // of the plates' area and distance
constexpr stage::Colour positiveColour = 0xD64541, negativeColour = 0x2367C9;  // of charges
constexpr stage::Colour fieldLineColour = 0xB9770E;
constexpr double leadReach = 152;  // px: so far to either side its leads go

struct Material {           // a dielectric's look
    stage::Colour barvaED;  // its colour
    double pruhlednostED;   // its opacity
    bool isWhite() const { return barvaED == 0xFFFFFF; }
    bool isAir() const { return isWhite() && pruhlednostED < 1; }
};

class Picture {
public:
    Picture(stage::Item& scene, const Capacitor&, const Material&);

    void nakresliKondenzator();
    // Each shows something, and builds its items anew; charges and field lines only while the
    // capacitor is charged.
    void ukazatNaboje();        // free charges
    void ukazatDielektrikum();  // bound ones
    void ukazatSilocary();      // field lines
    void ukazatPolarizace();    // dipoles
    // And each of these takes it away.
    void zrusitNabojeD() {  // the bound charges
        MCnabojDL.removeAll();
        MCnabojDR.removeAll();
    }
    void zrusitSilocary() { MCsilocary.removeAll(); }
    void zrusitPolarizace() { MCpolarizace.removeAll(); }
    void nameArea(bool asA) { areaSymbol.goTo(asA ? 2 : 1); }  // or as S

private:
    // px: from plate to plate, and a plate's side.
    double vzdalenostC() const { return capacitor.delka * (0.5 * capacitor.delka + 2); }
    double stranaC() const {
        return (0.016 * capacitor.obsah + 14) * std::sqrt(capacitor.obsah) / 2;
    }
    void drawPlates();
    void drawDielectric();
    void drawWires();
    void drawCovers();
    void drawDimensions();
    stage::Item& addLayer(const char* name);

    struct Lattice {  // of places on a plate's face
        int perSide;
        double a;  // px: the face's side
        stage::Point place(int column, int row, double X) const;
    };
    Lattice chargeLattice() const;
    void placeCharges(stage::Item& left, stage::Item& right, double distance, bool areFree);

    stage::Item& scene;
    const Capacitor& capacitor;
    const Material& material;
    std::array<int, 49> poleRotace;  // degrees: how the dipoles lie without a field

    // From back to front.
    stage::Item &MCpaprsekL = addLayer("MCpaprsekL"), &MCpaprsekLC = addLayer("MCpaprsekLC"),
                &MCnabijeniL = addLayer("MCnabijeniL");  // left wire, plate, charges
    stage::Item &MCskryt = addLayer("MCskryt"), &MCpaprsekD = addLayer("MCpaprsekD"),
                &MCnabojDL = addLayer("MCnabojDL");  // a cover, dielectric, bound charges
    stage::Item &MCsilocary = addLayer("MCsilocary"), &MCpolarizace = addLayer("MCpolarizace"),
                &MCskrytSilocary = addLayer("MCskrytSilocary");  // what covers them
    stage::Item &MCnabojDR = addLayer("MCnabojDR"),
                &MCpaprsekRC = addLayer("MCpaprsekRC");  // bound charges, right plate
    stage::Item& kondenzatorS2;                          // the plate's outer face
    stage::Film& areaSymbol;
    stage::Item &MCnabijeniR = addLayer("MCnabijeniR"), &MCpaprsekR = addLayer("MCpaprsekR"),
                &MCbaterie = addLayer("MCbaterie");  // charges, right wire, battery
    // The dimension that shows the plates' distance.
    stage::Item &MCpaprsekKota,      // its line
        &MCcaraL, &MCcaraR,          // the marks at its ends
        &kondenzatorD2;              // its letter
    stage::Film &MCkotaL, &MCkotaR;  // its arrowheads
};

}  // namespace elpole_kondenzator
