#include "sims/electricity/ele_obvod/network.h"

#include <algorithm>

namespace ele_obvod {

void Vetev::vlozitSpojeni(int spojeni) {
    vetev.push_back(spojeni);
    if (jeBaterka(spojeni)) maBaterku[spojeni] = true;
}

Sit::Konce Sit::konce(int spojeni) const {
    if (spojeni >= pocetSpojeniPanelu) {
        const Spojeni& s = deska.spojeni[spojeni - pocetSpojeniPanelu];
        return {s.odkud, s.kam};
    }
    if (spojeni == reostat02) return {{reostat, 0}, {reostat, 2}};
    if (spojeni == reostat21) return {{reostat, 2}, {reostat, 1}};
    return {{spojeni, 0}, {spojeni, 1}};
}

void Sit::analyzovatObvody() {
    zacniZnovu();
    std::vector<int> pouzitelna = pouzitelnaSpojeni();
    // A branch that alone joins two parts carries no current. Without it other nodes may be none.
    for (;;) {
        orezat(pouzitelna);
        najdiUzly(pouzitelna);
        vytvoritVetve();
        if (pocetBaterek < 2) vytvoritKruhy();
        vyraditPrazdneKruhy();
        umistitKruhy();
        const std::vector<int> slepa = najitSpojovaciVetve();
        if (slepa.empty()) break;
        std::erase_if(pouzitelna, [&](int s) {
            return std::find(slepa.begin(), slepa.end(), s) != slepa.end();
        });
    }
    vytvoritObvody();
    nastavitAktivniObvody();
    for (int k = 0; k < 2; ++k) {
        if (obvody[k] == sUzly) vytvoritSmycky(k);
    }
}

void Sit::zacniZnovu() {
    SVETLO1 = SVETLO2 = 0;
    poleSMYCEK = {};
    for (Spojeni& s : deska.spojeni) {
        s.proud = 0;
        s.obvod = -1;
    }
    deska.obvodReostatu = {-1, -1};
    for (Panel& p : deska.panely) {
        p.zkrat = false;
        p.obvod = -1;
        if (!p.plny) continue;
        p.proud = 0;
        p.potencial = {};
        p.ukazovat = {};
    }
}

// The leads, then what leads through the panels. This order settles every choice that follows.
std::vector<int> Sit::pouzitelnaSpojeni() const {
    std::vector<int> vse;
    for (std::size_t i = 0; i < deska.spojeni.size(); ++i) {
        const Spojeni& s = deska.spojeni[i];
        if (s.aktivni && deska.panely[s.odkud.panel].plny && deska.panely[s.kam.panel].plny)
            vse.push_back(int(i) + pocetSpojeniPanelu);
    }
    for (int p = 0; p < reostat; ++p) {
        if (deska.panely[p].plny && deska.panely[p].vede) vse.push_back(p);
    }
    if (deska.panely[reostat].plny) vse.insert(vse.end(), {reostat02, reostat21});
    return vse;
}

namespace {

// How many of the connections meet at each jack.
using Pocty = std::array<std::array<int, 3>, pocetPanelu>;

}  // namespace

// Takes away what ends somewhere, until every jack that is left has two connections at least.
void Sit::orezat(std::vector<int>& pouzitelna) const {
    for (;;) {
        Pocty pocty{};
        for (const int s : pouzitelna) {
            const auto [a, b] = konce(s);
            ++pocty[a.panel][a.zdirka], ++pocty[b.panel][b.zdirka];
        }
        const auto visi = [&](int s) {
            const auto [a, b] = konce(s);
            return pocty[a.panel][a.zdirka] < 2 || pocty[b.panel][b.zdirka] < 2;
        };
        if (std::erase_if(pouzitelna, visi) == 0) return;
    }
}

void Sit::najdiUzly(const std::vector<int>& pouzitelna) {
    poleUZLU.clear();
    volna.clear();
    for (const int s : pouzitelna) volna.push_back({s});
    for (int p = 0; p < pocetPanelu; ++p) {
        for (int z = 0; z < pocetZdirek(p); ++z) {
            const int pocet = int(std::count_if(pouzitelna.begin(), pouzitelna.end(), [&](int s) {
                return konce(s).ma({p, z});
            }));
            if (pocet > 2) poleUZLU.push_back({{p, z}, pocet});
        }
    }
}

// The first connection at a jack that no branch has taken yet.
Sit::Konec Sit::dejDalsiSpojeni(Zdirka z) {
    for (Volne& v : volna) {
        const Konce k = konce(v.spojeni);
        if (v.pouzito || !k.ma(z)) continue;
        v.pouzito = true;
        return {k.naproti(z), v.spojeni};
    }
    return {};
}

int Sit::jeUzel(Zdirka z) const {
    for (std::size_t i = 0; i < poleUZLU.size(); ++i) {
        if (poleUZLU[i].zdirka == z) return int(i);
    }
    return -1;
}

void Sit::pridej(Vetev& v, int spojeni) {
    v.vlozitSpojeni(spojeni);
    if (!jeBaterka(spojeni)) return;
    baterka[spojeni] = true;
    ++pocetBaterek;
}

void Sit::vytvoritVetve() {
    poleVETVI.clear();
    pocetBaterek = 0;
    baterka = {};
    for (std::size_t u = 0; u < poleUZLU.size(); ++u) {
        for (int i = 0; i < poleUZLU[u].pocetSpojeni; ++i) {
            Konec konec = dejDalsiSpojeni(poleUZLU[u].zdirka);
            if (konec.spojeni < 0) break;
            Vetev v{.zacatek = int(u)};
            while (konec.spojeni >= 0) {
                pridej(v, konec.spojeni);
                v.konec = jeUzel(konec.zdirka);
                if (v.konec >= 0) break;
                konec = dejDalsiSpojeni(konec.zdirka);
            }
            poleVETVI.push_back(v);
        }
    }
}

// What touches no node closes on itself, over one lead at least.
void Sit::vytvoritKruhy() {
    for (Volne& prvni : volna) {
        if (prvni.pouzito || prvni.spojeni < pocetSpojeniPanelu) continue;
        prvni.pouzito = true;
        Vetev v;
        Konec konec{konce(prvni.spojeni).prvni, prvni.spojeni};
        for (; konec.spojeni >= 0; konec = dejDalsiSpojeni(konec.zdirka)) pridej(v, konec.spojeni);
        poleVETVI.push_back(v);
    }
}

void Sit::vyraditPrazdneKruhy() {
    for (Vetev& v : poleVETVI) v.smycka = v.zacatek == v.konec;
    std::erase_if(poleVETVI,
                  [](const Vetev& v) { return v.smycka && !v.maBaterku[0] && !v.maBaterku[1]; });
}

}  // namespace ele_obvod
