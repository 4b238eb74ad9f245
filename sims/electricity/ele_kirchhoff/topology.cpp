#include "sims/electricity/ele_kirchhoff/topology.h"

#include <algorithm>

namespace ele_kirchhoff {

namespace {

template <class T>
bool jeVpoli(const std::vector<T>& pole, T co) {
    return std::find(pole.begin(), pole.end(), co) != pole.end();
}

void zapocitej(CvetevKirchhoff& vetev, Druh druh) {
    if (druh == Druh::odpor) ++vetev.pocetOdporu;
    if (druh == Druh::zdroj) ++vetev.pocetZdroju;
}

CvetevKirchhoff projdiVetev(const Schema& schema, int uzel, int smer) {
    CvetevKirchhoff vetev{.pouziteBloky = {uzel}};
    for (int bunka = uzel;;) {
        bunka = schema.dejSouseda(bunka, smer);
        vetev.pouziteBloky.push_back(bunka);
        const Blok& blok = schema[bunka];
        if (blok.druh == Druh::uzel) return vetev;
        zapocitej(vetev, blok.druh);
        smer = blok.dal(smer);
    }
}

// --- Loops

using Krok = CsmyckaKirchhoff::Krok;
// The faces that a way has passed already.
using Okenka = std::array<std::array<bool, 4>, MAXBUNEK>;

int dejOkenko(const Blok& blok, int ctvrtina) {
    const auto& smery = tvar(blok.druh, blok.snimek).smery;
    int okenko = 0;
    while (smery[okenko].find(char('0' + ctvrtina)) == std::string_view::npos) {
        ++okenko;
    }
    return okenko;
}

// Follows the edge of a face, which lies on the left: through the first side to the left of the
// way. Ends in the face in which it began: its cell alone may be passed several times.
std::vector<Krok> obejdi(const Schema& schema, const Krok& zacatek, int odkud, Okenka& projita) {
    std::vector<Krok> cesta{zacatek};
    do {
        const Blok& blok = schema[cesta.back().bunka];
        int smer = (odkud + 1) % 4;
        while (!blok.vede(smer)) smer = (smer + 1) % 4;
        const int bunka = schema.dejSouseda(cesta.back().bunka, smer);
        cesta.push_back({bunka, dejOkenko(schema[bunka], (smer + 2) % 4)});
        projita[bunka][cesta.back().okenko] = true;
        odkud = naproti(smer);
    } while (cesta.back().bunka != zacatek.bunka || cesta.back().okenko != zacatek.okenko);
    return cesta;
}

// The left upper corner of the drawing lies on its outside.
void oznacitVnejsek(const Schema& schema, Okenka& projita) {
    int x = 0;
    while (schema[dejCisloBloku(x, 0)].prazdny()) ++x;
    obejdi(schema, {dejCisloBloku(x, 0), 1}, 2, projita);
}

CsmyckaKirchhoff::Usek zjistiVetev(const Rozbor& rozbor, std::vector<int> usek) {
    const std::vector<int> zpet(usek.rbegin(), usek.rend());
    for (int b = 0;; ++b) {
        const std::vector<int>& bloky = rozbor.poleVETVI[b].pouziteBloky;
        if (bloky == usek) return {b, true};
        if (bloky == zpet) return {b, false};
    }
}

std::vector<CsmyckaKirchhoff::Usek> rozdelNaVetve(const Schema& schema, const Rozbor& rozbor,
                                                  const std::vector<Krok>& cesta) {
    std::vector<CsmyckaKirchhoff::Usek> vetve;
    std::vector<int> usek;
    for (const Krok& krok : cesta) {
        usek.push_back(krok.bunka);
        if (schema[krok.bunka].druh != Druh::uzel || usek.size() == 1) continue;
        vetve.push_back(zjistiVetev(rozbor, usek));
        usek = {krok.bunka};
    }
    return vetve;
}

}  // namespace

int urciSmer(int bunka, int vedle) {
    const Misto a = dejSouradniceBloku(bunka), b = dejSouradniceBloku(vedle);
    return b.x == a.x + 1 ? 0 : b.y == a.y + 1 ? 1 : b.x == a.x - 1 ? 2 : 3;
}

Prvek Rozbor::prvek(const Schema& schema, int bunka) const {
    for (int b = 0; b < int(poleVETVI.size()); ++b) {
        int cislo = 0;
        for (const int blok : poleVETVI[b].pouziteBloky) {
            if (schema[blok].druh == schema[bunka].druh) ++cislo;
            if (blok == bunka) return {b, cislo};
        }
    }
    return {};
}

std::string Rozbor::nazev(const Schema& schema, int bunka) const {
    const Prvek p = prvek(schema, bunka);
    const CvetevKirchhoff& vetev = poleVETVI[p.vetev];
    const int kolik = schema[bunka].druh == Druh::zdroj ? vetev.pocetZdroju : vetev.pocetOdporu;
    return std::to_string(p.vetev + 1) + (kolik > 1 ? "/" + std::to_string(p.cislo) : "");
}

// From node to node, each branch from the node that is reached first.
Rozbor najdiVetve(const Schema& schema) {
    Rozbor rozbor;
    for (int x = 0; x < schema.N; ++x) {
        for (int y = 0; y < schema.N; ++y) {
            const int bunka = dejCisloBloku(x, y);
            if (schema[bunka].druh == Druh::uzel) rozbor.poleUZLU.push_back(bunka);
        }
    }
    std::vector<int> dosazene{rozbor.poleUZLU.front()}, pouzite;
    for (std::size_t i = 0; i < dosazene.size(); ++i) {
        const int uzel = dosazene[i];
        for (int strana = 0; strana < 4; ++strana) {
            if (!schema[uzel].vede(strana)) continue;
            const int soused = schema.dejSouseda(uzel, strana);
            const auto predchozi = dosazene.begin() + std::ptrdiff_t(i);
            if (jeVpoli(pouzite, soused) ||
                std::find(dosazene.begin(), predchozi, soused) != predchozi) {
                continue;  // its branch is known already
            }
            const CvetevKirchhoff vetev = projdiVetev(schema, uzel, strana);
            const std::vector<int>& bloky = vetev.pouziteBloky;
            pouzite.insert(pouzite.end(), bloky.begin() + 1, bloky.end() - 1);
            if (!jeVpoli(dosazene, vetev.getKonec())) dosazene.push_back(vetev.getKonec());
            rozbor.poleVETVI.push_back(vetev);
        }
    }
    return rozbor;
}

void najdiSmycky(const Schema& schema, Rozbor& rozbor) {
    Okenka projita{};
    oznacitVnejsek(schema, projita);
    rozbor.poleSMYCEK.clear();
    for (const int uzel : rozbor.poleUZLU) {
        const auto& smery = tvar(Druh::uzel, schema[uzel].snimek).smery;
        for (int okenko = 0; okenko < 4 && !smery[okenko].empty(); ++okenko) {
            if (projita[uzel][okenko]) continue;
            const int odkud = prvniCtvrtina(smery[okenko]);
            CsmyckaKirchhoff smycka{.cesta = obejdi(schema, {uzel, okenko}, odkud, projita)};
            smycka.vetve = rozdelNaVetve(schema, rozbor, smycka.cesta);
            rozbor.poleSMYCEK.push_back(smycka);
        }
    }
}

// --- Checks

std::vector<int> kontrolaTabulky(Schema& schema) {
    std::vector<int> chybne;
    for (int bunka = 0; bunka < schema.pocetBunek(); ++bunka) {
        bool sedi = true;
        for (int strana = 0; strana < 4; ++strana) {
            const int soused = schema.dejSouseda(bunka, strana);
            const bool vedeSem = soused >= 0 && schema[soused].vede(naproti(strana));
            sedi = sedi && schema[bunka].vede(strana) == vedeSem;
        }
        schema[bunka].chyba = !sedi;
        if (!sedi) chybne.push_back(bunka);
    }
    return chybne;
}

bool chybi(const Schema& schema, Druh druh) {
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        if (schema[i].druh == druh) return false;
    }
    return true;
}

bool maUzly(const Schema& schema) { return !chybi(schema, Druh::uzel); }

std::vector<int> kontrolaUzly(const Schema& schema) {
    int prvni = 0;
    while (schema[prvni].prazdny()) ++prvni;
    std::vector<int> projite{prvni};
    for (int smer = 0, bunka = schema.dejSouseda(prvni, 0); bunka != prvni;
         bunka = schema.dejSouseda(bunka, smer)) {
        projite.push_back(bunka);
        smer = schema[bunka].dal(smer);
    }
    std::vector<int> chybne;
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        if (!schema[i].prazdny() && !jeVpoli(projite, i)) chybne.push_back(i);
    }
    return chybne;
}

std::vector<int> kontrolaVetve(const Schema& schema, const Rozbor& rozbor) {
    std::vector<int> naVetvich, chybne;
    for (const CvetevKirchhoff& vetev : rozbor.poleVETVI) {
        naVetvich.insert(naVetvich.end(), vetev.pouziteBloky.begin(), vetev.pouziteBloky.end());
    }
    for (int i = 0; i < schema.pocetBunek(); ++i) {
        if (!schema[i].prazdny() && !jeVpoli(naVetvich, i)) chybne.push_back(i);
    }
    return chybne;
}

std::vector<int> kontrolaSmyckty(const Schema& schema, const Rozbor& rozbor) {
    std::vector<int> chybne;
    for (int b = 0; b < int(rozbor.poleVETVI.size()); ++b) {
        bool naSmycce = false;
        for (const CsmyckaKirchhoff& smycka : rozbor.poleSMYCEK) {
            for (const auto& usek : smycka.vetve) naSmycce = naSmycce || usek.vetev == b;
        }
        const std::vector<int>& bloky = rozbor.poleVETVI[b].pouziteBloky;
        if (!naSmycce) chybne.insert(chybne.end(), bloky.begin(), bloky.end());
    }
    for (const CsmyckaKirchhoff& smycka : rozbor.poleSMYCEK) {
        const int uzel = smycka.cesta.front().bunka;
        const auto jinyUzel = [&](const Krok& krok) {
            return schema[krok.bunka].druh == Druh::uzel && krok.bunka != uzel;
        };
        if (std::any_of(smycka.cesta.begin(), smycka.cesta.end(), jinyUzel)) continue;
        for (const Krok& krok : smycka.cesta) chybne.push_back(krok.bunka);
    }
    return chybne;
}

// --- Short circuits

namespace {

struct CzkratKirchhoff {  // a branch without a resistor
    int vetev;
    int uzel1, uzel2;
    bool pokracuje = true;  // it may be part of a closed way
    bool seznam = false;    // it is part of the way that is looked at

    bool konciV(int uzel) const { return uzel1 == uzel || uzel2 == uzel; }
};
using Zkraty = std::vector<CzkratKirchhoff>;

// Drops what ends where no other one goes on, until all others do go on.
void vynechSlepe(Zkraty& zkraty) {
    const auto jde = [&](const CzkratKirchhoff& z, int uzel) {
        return std::any_of(zkraty.begin(), zkraty.end(), [&](const CzkratKirchhoff& dalsi) {
            return dalsi.pokracuje && &dalsi != &z && dalsi.konciV(uzel);
        });
    };
    for (bool zmena = true; zmena;) {
        zmena = false;
        for (CzkratKirchhoff& z : zkraty) {
            if (!z.pokracuje || (jde(z, z.uzel1) && jde(z, z.uzel2))) continue;
            z.pokracuje = false;
            zmena = true;
        }
    }
}

// From the one end of a branch to its other end, without that branch.
bool uzavre(Zkraty& zkraty, CzkratKirchhoff& kandidat) {
    for (CzkratKirchhoff& z : zkraty) z.seznam = &z == &kandidat;
    std::vector<int> dosazene{kandidat.uzel1};
    for (bool zmena = true; zmena;) {
        zmena = false;
        for (CzkratKirchhoff& z : zkraty) {
            if (!z.pokracuje || z.seznam) continue;
            const auto uzel = std::find_if(dosazene.begin(), dosazene.end(),
                                           [&](int dosazeny) { return z.konciV(dosazeny); });
            if (uzel == dosazene.end()) continue;
            z.seznam = zmena = true;
            dosazene.push_back(*uzel == z.uzel1 ? z.uzel2 : z.uzel1);
            if (dosazene.back() == kandidat.uzel2) return true;
        }
    }
    return false;
}

// Of all that was looked at, keeps what is closed.
void nechUzavrene(Zkraty& zkraty) {
    for (CzkratKirchhoff& z : zkraty) z.pokracuje = z.seznam;
    vynechSlepe(zkraty);
}

}  // namespace

std::vector<int> kontrolaZkratu(const Rozbor& rozbor) {
    Zkraty zkraty;
    for (int b = 0; b < int(rozbor.poleVETVI.size()); ++b) {
        const CvetevKirchhoff& vetev = rozbor.poleVETVI[b];
        if (vetev.pocetOdporu == 0) zkraty.push_back({b, vetev.getZacatek(), vetev.getKonec()});
    }
    vynechSlepe(zkraty);
    const auto kandidat = std::find_if(zkraty.begin(), zkraty.end(), [&](CzkratKirchhoff& z) {
        return z.pokracuje && uzavre(zkraty, z);
    });
    if (kandidat == zkraty.end()) return {};
    nechUzavrene(zkraty);
    std::vector<int> bunky;
    for (const CzkratKirchhoff& z : zkraty) {
        if (!z.pokracuje) continue;
        const std::vector<int>& bloky = rozbor.poleVETVI[z.vetev].pouziteBloky;
        bunky.insert(bunky.end(), bloky.begin(), bloky.end());
    }
    return bunky;
}

}  // namespace ele_kirchhoff
