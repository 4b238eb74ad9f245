#include <algorithm>
#include <cmath>

#include "sims/electricity/common/linear_system.h"
#include "sims/electricity/ele_obvod/network.h"

namespace ele_obvod {

// Ohms that current meets. A part of the rheostat's winding may have none.
double Sit::odpor(int spojeni) const {
    if (spojeni == reostat02) return deska.odpor02;
    if (spojeni == reostat21) return deska.odpor21();
    return jeBaterka(spojeni) ? ODPORBATERKA : jeObjimka(spojeni) ? odporZarovky : ODPOR;
}

namespace {

// In the equations something always stands in the way, so that currents stay finite.
double vRovnici(double odpor) { return odpor > 0 ? odpor : ODPOR; }

// What a cell adds to the potential when one comes out of it at this jack: 0 is its plus pole.
double clanekZvedne(Zdirka kam) { return kam.zdirka == 0 ? napetiClanku : -napetiClanku; }

std::vector<int> pozpatku(std::vector<int> spojeni) {
    std::reverse(spojeni.begin(), spojeni.end());
    return spojeni;
}

}  // namespace

bool Sit::spocitatObvod(int obvod) {
    prasklaZarovka = false;
    for (Panel& p : deska.panely) p.zkrat = false;
    if (obvody[obvod] == sUzly)
        spocitatRovniceSmycek(obvod);
    else
        spocitatRovniciSmycky(obvod);
    return prasklaZarovka;
}

void Sit::spocitatRovniceSmycek(int obvod) {
    const std::vector<int>& nezname = sloupce[obvod];
    const std::vector<int> uzly = uzlyObvodu(obvod);
    const std::size_t n = nezname.size();
    const auto sloupec = [&](int vetev) {
        return std::size_t(std::find(nezname.begin(), nezname.end(), vetev) - nezname.begin());
    };
    kit::Matice rovnice;

    // What flows to a node flows away from it. The last node's equation follows from the others.
    for (std::size_t u = 0; u + 1 < uzly.size(); ++u) {
        std::vector<double>& radek = rovnice.emplace_back(n + 1);
        for (std::size_t i = 0; i < n; ++i) {
            const Vetev& v = poleVETVI[nezname[i]];
            radek[i] = v.zacatek == uzly[u] ? 1 : v.konec == uzly[u] ? -1 : 0;
        }
    }
    // Round a loop the voltages on the resistances are as large as those of the cells.
    for (const Smycka& smycka : poleSMYCEK[obvod]) {
        std::vector<double>& radek = rovnice.emplace_back(n + 1);
        int uzel = smycka.zacatek;
        for (const int i : smycka.smycky) {
            const Vetev& v = poleVETVI[i];
            const bool dopredu = v.zacatek == uzel;
            Zdirka misto = poleUZLU[uzel].zdirka;
            for (const int s : dopredu ? v.vetev : pozpatku(v.vetev)) {
                misto = konce(s).naproti(misto);
                radek[sloupec(i)] += (dopredu ? 1 : -1) * vRovnici(odpor(s));
                if (jeBaterka(s)) radek[n] += clanekZvedne(misto);
            }
            uzel = dopredu ? v.konec : v.zacatek;
        }
    }
    kit::zpetnyChod(kit::vypocitejMatici(rovnice));

    SVETLO1 = 0;
    const std::vector<int> vetve = vetveObvodu(obvod);
    for (const int i : vetve) {
        Vetev& v = poleVETVI[i];
        v.proud = rovnice[sloupec(i)][n];
        for (const int s : v.vetev) zapsatProud(s, v.proud, SVETLO1);
    }

    // Potentials spread from the first node over every branch; or from the one where a ring touches
    // this circuit: the ring's begin there too, and a jack has only one.
    int zacatek = uzly[0];
    for (const Vetev& v : poleVETVI) {
        if (v.smycka && v.zacatek >= 0 && poleUZLU[v.zacatek].obvod == obvod) zacatek = v.zacatek;
    }
    const Zdirka prvni = poleUZLU[zacatek].zdirka;
    deska.panely[prvni.panel].potencial[prvni.zdirka] = 0;
    std::vector<int> dosazene{zacatek};
    std::vector<bool> pouzito(n);
    for (std::size_t q = 0; q < dosazene.size(); ++q) {
        const int uzel = dosazene[q];
        for (std::size_t i = 0; i < n; ++i) {
            const Vetev& v = poleVETVI[vetve[i]];
            if (pouzito[i] || (v.zacatek != uzel && v.konec != uzel)) continue;
            pouzito[i] = true;
            const bool dopredu = v.zacatek == uzel;
            zapsatNapeti(dopredu ? v.vetev : pozpatku(v.vetev), poleUZLU[uzel].zdirka,
                         dopredu ? v.proud : -v.proud, obvod);
            dosazene.push_back(dopredu ? v.konec : v.zacatek);
        }
    }
}

// All in series: I = U / R.
void Sit::spocitatRovniciSmycky(int obvod) {
    const Vetev& v = poleVETVI[vetveObvodu(obvod)[0]];
    const Zdirka zacatek = zacatekKruhu(v);
    double U = 0, R = 0;
    Zdirka misto = zacatek;
    for (const int s : v.vetev) {
        misto = konce(s).naproti(misto);
        R += vRovnici(odpor(s));
        if (jeBaterka(s)) U += clanekZvedne(misto);
    }
    const double I = U / R;

    SVETLO2 = 0;
    for (const int s : v.vetev) zapsatProud(s, I, SVETLO2);
    deska.panely[zacatek.panel].potencial[zacatek.zdirka] = 0;
    zapsatNapeti(v.vetev, zacatek, I, obvod);
}

// The node that it touches; without one, the end of the first connection that the second one does
// not share.
Zdirka Sit::zacatekKruhu(const Vetev& v) const {
    if (v.zacatek >= 0) return poleUZLU[v.zacatek].zdirka;
    const Konce prvni = konce(v.vetev[0]), druhe = konce(v.vetev[1]);
    return druhe.ma(prvni.prvni) ? prvni.druhy : prvni.prvni;
}

void Sit::zapsatProud(int spojeni, double proud, double& svetlo) {
    if (spojeni >= pocetSpojeniPanelu) {
        deska.spojeni[spojeni - pocetSpojeniPanelu].proud = proud;
    } else if (jeBaterka(spojeni)) {
        if (std::abs(proud) > PROUDMAX) deska.panely[spojeni].zkrat = true;
    } else if (jeObjimka(spojeni)) {
        Panel& objimka = deska.panely[spojeni];
        if (std::abs(proud) > PROUDMAXZAROVKA) {
            objimka.vede = false;
            objimka.praskla = prasklaZarovka = true;
        }
        objimka.proud = proud;
        svetlo += 100 * std::abs(proud) / PROUDMAXZAROVKA;
    }
}

// The potentials along connections that follow each other, the current flowing the same way.
void Sit::zapsatNapeti(const std::vector<int>& spojeni, Zdirka odkud, double proud, int obvod) {
    Zdirka misto = odkud;
    double V = deska.potencial(misto);
    for (const int s : spojeni) {
        misto = konce(s).naproti(misto);
        V -= odpor(s) * proud;
        if (jeBaterka(s)) {
            const double pred = V;
            V += clanekZvedne(misto);
            nulaBaterka[obvod] = std::min(pred, V);
        }
        deska.panely[misto.panel].potencial[misto.zdirka] = V;
    }
}

double Sit::nula(int obvod) const {
    for (const Vetev& v : poleVETVI) {
        for (const Vetev& jina : poleVETVI) {
            if (v.obvod != jina.obvod && v.zacatek >= 0 &&
                (v.zacatek == jina.zacatek || v.zacatek == jina.konec))
                return nulaBaterka[0];
        }
    }
    return nulaBaterka[obvod];
}

double Sit::tma() const {
    const double svetlo = SVETLO1 + SVETLO2;
    return svetlo < 10 ? 0.95 : svetlo < 20 ? 1 - 0.02 * svetlo : 0;
}

}  // namespace ele_obvod
