// The capacitor in an oblique view, with its wires, charges, field lines and dipoles.
#pragma once

#include <array>

#include "sims/electricity/elpole_kondenzator/model.h"
#include "stage/film.h"

namespace elpole_kondenzator {

constexpr stage::Point O{187, 100};       // the capacitor's middle on the scene
constexpr stage::Colour kota = 0x009900;  // of the plates' area and distance
constexpr double vyvod = 152;             // px: so far to either side its leads go

struct Latka {  // a dielectric's look
    stage::Colour barvaED;
    double pruhlednostED;  // its opacity
    bool bila() const { return barvaED == 0xFFFFFF; }
    bool vzduch() const { return bila() && pruhlednostED < 1; }
};

class Obraz {
public:
    Obraz(stage::Item& scena, const Kondenzator&, const Latka&);

    void nakresliKondenzator(bool cely);  // false: all but the plates and the dielectric
    // Each builds its items anew; charges and field lines only while the capacitor is charged.
    void ukazatNaboje();
    void ukazatDielektrikum();
    void ukazatSilocary();
    void ukazatPolarizace();
    void zrusitNabojeD() {
        MCnabojDL.removeAll();
        MCnabojDR.removeAll();
    }
    void zrusitSilocary() { MCsilocary.removeAll(); }
    void zrusitPolarizace() { MCpolarizace.removeAll(); }
    void prepniZnacku(bool zmena) { znackaS.goTo(zmena ? 2 : 1); }

private:
    double vzdalenostC() const { return k.delka * (0.5 * k.delka + 2); }  // px: between the plates
    double stranaC() const {
        return (0.016 * k.obsah + 14) * std::sqrt(k.obsah) / 2;
    }  // px: a plate's side
    void kresliDesky();
    void kresliLatku();
    void kresliDraty();
    void kresliKryty();
    void kresliKoty();
    stage::Item& vrstva(const char* jmeno);

    struct Mrizka {  // k x k places on a plate's face
        int k;
        double a;
        stage::Point misto(int sloupec, int rada, double X) const;
    };
    Mrizka mrizkaNaboju() const;
    void naboje(stage::Item& vlevo, stage::Item& vpravo, double odstup, bool volne);

    stage::Item& scena;
    const Kondenzator& k;
    const Latka& latka;
    std::array<int, 49> poleRotace;  // degrees: how the dipoles lie without a field

    // From back to front.
    stage::Item &MCpaprsekL = vrstva("MCpaprsekL"), &MCpaprsekLC = vrstva("MCpaprsekLC"),
                &MCnabijeniL = vrstva("MCnabijeniL");
    stage::Item &MCskryt = vrstva("MCskryt"), &MCpaprsekD = vrstva("MCpaprsekD"),
                &MCnabojDL = vrstva("MCnabojDL");
    stage::Item &MCsilocary = vrstva("MCsilocary"), &MCpolarizace = vrstva("MCpolarizace"),
                &MCskrytSilocary = vrstva("MCskrytSilocary");
    stage::Item &MCnabojDR = vrstva("MCnabojDR"), &MCpaprsekRC = vrstva("MCpaprsekRC");
    stage::Item& kondenzatorS2;  // the plate's outer face
    stage::Film& znackaS;
    stage::Item &MCnabijeniR = vrstva("MCnabijeniR"), &MCpaprsekR = vrstva("MCpaprsekR"),
                &MCbaterie = vrstva("MCbaterie");
    stage::Item &MCpaprsekKota, &MCcaraL, &MCcaraR, &kondenzatorD2;
    stage::Film &MCkotaL, &MCkotaR;
};

}  // namespace elpole_kondenzator
