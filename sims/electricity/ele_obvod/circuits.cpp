#include <algorithm>

#include "sims/electricity/ele_obvod/network.h"

namespace ele_obvod {

namespace {

bool jeVpoli(const std::vector<int>& pole, int i) {
    return std::find(pole.begin(), pole.end(), i) != pole.end();
}

int naproti(const Vetev& v, int uzel) { return v.zacatek == uzel ? v.konec : v.zacatek; }

// From one node to the other over branches of a tree, none twice.
bool cesta(const std::vector<Vetev>& vetve, const std::vector<int>& strom, int odkud, int kam,
           std::vector<int>& smycka) {
    for (const int i : strom) {
        const Vetev& v = vetve[i];
        if (jeVpoli(smycka, i) || (v.zacatek != odkud && v.konec != odkud)) continue;
        smycka.push_back(i);
        const int dalsi = naproti(v, odkud);
        if (dalsi == kam || cesta(vetve, strom, dalsi, kam, smycka)) return true;
        smycka.pop_back();
    }
    return false;
}

}  // namespace

// A ring with a cell is a circuit by itself.
void Sit::umistitKruhy() {
    obvody = {zadny, zadny};
    int obvod = 0;
    for (Vetev& v : poleVETVI) {
        if (!v.smycka) continue;
        v.obvod = obvod;
        obvody[obvod++] = kruh;
        for (int k = 0; k < 2; ++k) baterka[k] = baterka[k] && !v.maBaterku[k];
    }
}

// The connections of those branches whose ends no other way joins.
std::vector<int> Sit::najitSpojovaciVetve() const {
    std::vector<int> spojeni;
    for (const Vetev& tato : poleVETVI) {
        if (tato.obvod >= 0) continue;
        std::vector<int> dosazene{tato.zacatek};
        for (std::size_t i = 0; i < dosazene.size(); ++i) {
            for (const Vetev& v : poleVETVI) {
                if (&v == &tato || v.obvod >= 0) continue;
                if (v.zacatek != dosazene[i] && v.konec != dosazene[i]) continue;
                const int dalsi = naproti(v, dosazene[i]);
                if (!jeVpoli(dosazene, dalsi)) dosazene.push_back(dalsi);
            }
        }
        if (!jeVpoli(dosazene, tato.konec))
            spojeni.insert(spojeni.end(), tato.vetev.begin(), tato.vetev.end());
    }
    return spojeni;
}

// Circuits with nodes grow from the cells that are left. What no circuit reaches is dropped.
void Sit::vytvoritObvody() {
    for (int k = 0; k < 2; ++k) {
        const int obvod = obvody[0] == zadny ? 0 : 1;
        if (baterka[k] && obvody[obvod] == zadny) vlozitVetveDoObvodu(obvod, k);
    }
    std::erase_if(poleVETVI, [](const Vetev& v) { return v.obvod < 0; });
    for (std::size_t u = 0; u < poleUZLU.size(); ++u) {
        for (const Vetev& v : poleVETVI) {
            if (v.smycka || (v.zacatek != int(u) && v.konec != int(u))) continue;
            poleUZLU[u].obvod = v.obvod;
            break;
        }
    }
}

// Every branch that can be reached from the cell's own one.
void Sit::vlozitVetveDoObvodu(int obvod, int clanek) {
    const auto prvni = std::find_if(poleVETVI.begin(), poleVETVI.end(),
                                    [&](const Vetev& v) { return v.maBaterku[clanek]; });
    obvody[obvod] = sUzly;
    std::vector<int> dosazene{prvni->zacatek};
    for (std::size_t i = 0; i < dosazene.size(); ++i) {
        for (Vetev& v : poleVETVI) {
            if (v.obvod >= 0 || (v.zacatek != dosazene[i] && v.konec != dosazene[i])) continue;
            v.obvod = obvod;
            const int dalsi = naproti(v, dosazene[i]);
            if (!jeVpoli(dosazene, dalsi)) dosazene.push_back(dalsi);
            for (int k = 0; k < 2; ++k) baterka[k] = baterka[k] && !v.maBaterku[k];
        }
    }
}

// Tells the pieces which circuit they belong to, and the jacks that they may take a probe.
void Sit::nastavitAktivniObvody() {
    const auto ukaz = [this](Zdirka z) { deska.panely[z.panel].ukazovat[z.zdirka] = true; };
    for (int k = 0; k < 2; ++k) {
        for (const Vetev& v : poleVETVI) {
            if (v.obvod != k) continue;
            for (const int s : v.vetev) {
                const auto [a, b] = konce(s);
                if (s < pocetSpojeniPanelu) {
                    ukaz(a), ukaz(b);
                    if (a.panel == reostat)
                        deska.obvodReostatu[s - reostat02] = k;
                    else
                        deska.panely[a.panel].obvod = k;
                    continue;
                }
                deska.spojeni[s - pocetSpojeniPanelu].obvod = k;
                for (const Zdirka z : {a, b}) {
                    if (!jeSpojka(z.panel)) continue;
                    deska.panely[z.panel].obvod = k;
                    ukaz(z);
                }
            }
        }
    }
}

std::vector<int> Sit::vetveObvodu(int obvod) const {
    std::vector<int> vse;
    for (std::size_t i = 0; i < poleVETVI.size(); ++i) {
        if (poleVETVI[i].obvod == obvod) vse.push_back(int(i));
    }
    return vse;
}

std::vector<int> Sit::uzlyObvodu(int obvod) const {
    std::vector<int> vse;
    for (std::size_t i = 0; i < poleUZLU.size(); ++i) {
        if (poleUZLU[i].obvod == obvod) vse.push_back(int(i));
    }
    return vse;
}

// A tree reaches every node of the circuit. Each branch outside it closes one loop.
void Sit::vytvoritSmycky(int obvod) {
    const std::vector<int> vetve = vetveObvodu(obvod);
    const Vetev& koren = poleVETVI[vetve[0]];
    std::vector<int> strom{vetve[0]}, dosazene{koren.zacatek, koren.konec};
    const auto pridejOd = [&](int uzel) {
        for (const int i : vetve) {
            const Vetev& v = poleVETVI[i];
            if (v.zacatek != uzel && v.konec != uzel) continue;
            const int dalsi = naproti(v, uzel);
            if (jeVpoli(dosazene, dalsi)) continue;
            strom.push_back(i);
            dosazene.push_back(dalsi);
        }
    };
    for (std::size_t i = 1; i < dosazene.size(); ++i) pridejOd(dosazene[i]);
    // What meets the rest only where the tree begins.
    const std::size_t zbyva = dosazene.size();
    pridejOd(dosazene[0]);
    for (std::size_t i = zbyva; i < dosazene.size(); ++i) pridejOd(dosazene[i]);

    sloupce[obvod] = strom;
    for (const int i : vetve) {
        if (jeVpoli(strom, i)) continue;
        sloupce[obvod].push_back(i);
        const Vetev& tetiva = poleVETVI[i];
        Smycka smycka{tetiva.zacatek, {i}};
        cesta(poleVETVI, strom, tetiva.konec, tetiva.zacatek, smycka.smycky);
        poleSMYCEK[obvod].push_back(smycka);
    }
}

}  // namespace ele_obvod
