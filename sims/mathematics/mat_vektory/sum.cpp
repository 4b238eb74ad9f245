// The sum of all vectors, and the animation that lays them head to tail.
#include <algorithm>
#include <cmath>

#include "sims/mathematics/mat_vektory/scene.h"

namespace mat_vektory {

void Vektory::obnovSoucet() {
    if (!soucet || dalsiViditelny(0) == R) return;
    nastavPoziciSouctu();
    ukazSoucet(true);
    vypocitatSoucet();
}

void Vektory::vypocitatSoucet() {
    Point celkem;
    for (const CvektorVektory* v : poleVektoru) {
        if (v->visible) celkem = celkem + v->slozky();
    }
    vektorSoucet.nastav(celkem);
    prekresli(R);
}

// The sum finds a place once, away from the vectors; then only the user and the animation move it.
void Vektory::nastavPoziciSouctu() {
    if (!std::exchange(poprve, false)) return;
    Point stred, celkem;
    int pocet = 0;
    for (const CvektorVektory* v : poleVektoru) {
        if (v->visible) {
            stred = stred + v->place();
            celkem = celkem + v->slozky();
            ++pocet;
        }
    }
    stred = stred * (1.0 / pocet);
    const auto dovnitr = [&](Point posun) {
        return stred + Point{stred.x > pocatek.x ? -posun.x : posun.x,
                             stred.y > pocatek.y ? -posun.y : posun.y};
    };
    Point misto = dovnitr({20, 20});
    if (pocet == 1) {  // across the middle; where it wouldn't be seen, beside its vector
        constexpr stage::Rect plocha{0, 0, sirkaPlochy, vyskaPlochy};
        misto = dovnitr(pocatek);
        if (!plocha.contains(misto) || !plocha.contains(misto + celkem)) {
            const Point vedle = stage::polar(40, std::atan2(celkem.x, -celkem.y));
            misto = stred + vedle;
            if (distance(misto, pocatek) > distance(stred - vedle, pocatek)) misto = stred - vedle;
        }
    } else {                          // moved so far that its tip is seen too
        constexpr double okraj = 15;  // px
        const auto doPlochy = [](double od, double delka, double plocha) {
            if (std::abs(delka) > plocha - 2 * okraj) return od;
            return std::clamp(od, okraj + std::max(0.0, -delka),
                              plocha - okraj - std::max(0.0, delka));
        };
        misto = {doPlochy(misto.x, celkem.x, sirkaPlochy),
                 doPlochy(misto.y, celkem.y, vyskaPlochy)};
    }
    vektorSoucet.moveTo(misto);
}

void Vektory::ukazSoucet(bool zobrazit) { vektorSoucet.visible = MCvektorR.visible = zobrazit; }

void Vektory::vyberSoucet() {
    aktualniVektor = R;
    vymazatObrysy(R);
    vypocitatSoucet();
    hodnoty.ukaz(Hodnoty::texty);
    hodnoty.napis(vektorSoucet.slozky());
    hodnoty.pojmenuj("R", vektorSoucet.barva);
}

void Vektory::tlacitkoSumaKlik() {
    soucet = !soucet;
    if (soucet) return obnovSoucet();
    ukazSoucet(false);
    smazSlozky(R);
}

// --- Head to tail

void Vektory::spustitSoucet() {
    kreslitS = true;
    pozice = 0;
    cas = 0;
    smazSouradnice();
    typ = 0;
    for (Tlacitko* vypnute :
         {MCbutton[0], MCbutton[1], MCbutton[2], &MCbuttonHelp, &MCbuttonVektor})
        vypnute->goTo(vypnuto);
    MCbuttonS.goTo(sviti);

    // The chain starts where it has room.
    vypocitatSoucet();
    const auto zacatek = [](double soucet, double pul) {
        constexpr double okraj = 10;  // px
        return std::abs(soucet) <= pul ? pul : soucet > 0 ? okraj : 2 * pul - okraj;
    };
    poziceStart = {zacatek(vektorSoucet.xx, pocatek.x), zacatek(vektorSoucet.yy, pocatek.y)};
    vektorSoucet.moveTo(poziceStart);
    ukazSoucet(false);
    hodnoty.ukaz(Hodnoty::texty);
}

void Vektory::kreslitSoucet() {
    enum { hledani, cesta, cekani };
    if (pozice == hledani) {
        pozice = najitDalsiVektor(0) ? cekani : cesta;
    } else if (pozice == cesta) {
        if (!umistiVektor()) pozice = najitDalsiVektor(aktualniVektor + 1) ? cekani : cesta;
    } else {
        cas += prirustek;
        if (cas > cekat) ukoncitSoucet();
    }
}

bool Vektory::najitDalsiVektor(int slot) {
    const int dalsi = dalsiViditelny(slot);
    if (dalsi != R) vyber(dalsi);
    return dalsi == R;
}

bool Vektory::umistiVektor() {
    CvektorVektory& v = vektor(aktualniVektor);
    v.moveTo(v.place() + (poziceStart - v.place()) * 0.2);
    const Point zbyva = poziceStart - v.place();
    const bool naMiste = std::abs(zbyva.x) < 2 && std::abs(zbyva.y) < 2;  // px
    if (naMiste) {
        v.moveTo(poziceStart);
        poziceStart = poziceStart + v.slozky();
    }
    oznaceniVektoru(aktualniVektor);
    return !naMiste;
}

void Vektory::ukoncitSoucet() {
    cas = 0;
    pozice = 0;
    kreslitS = false;
    soucet = true;
    poprve = false;
    ukazSoucet(true);
    vyberSoucet();
    for (Tlacitko* tlacitko :
         {MCbutton[0], MCbutton[1], MCbutton[2], &MCbuttonS, &MCbuttonHelp, &MCbuttonVektor}) {
        tlacitko->goTo(pripraveno);
    }
}

}  // namespace mat_vektory
