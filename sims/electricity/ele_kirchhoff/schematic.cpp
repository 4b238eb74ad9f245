#include "sims/electricity/ele_kirchhoff/schematic.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace ele_kirchhoff {

namespace {

constexpr Tvar vodorovny{{true, false, true, false}, {"01", "23"}};
constexpr Tvar svisly{{false, true, false, true}, {"03", "12"}};

constexpr Tvar tvary[] = {
    {},
    vodorovny,
    svisly,
    {{true, true, false, false}, {"0", "123"}},
    {{false, true, true, false}, {"1", "023"}},
    {{false, false, true, true}, {"2", "013"}},
    {{true, false, false, true}, {"3", "012"}},
    vodorovny,
    svisly,
    {{true, true, true, true}, {"0", "1", "2", "3"}},
    {{true, true, true, false}, {"0", "1", "23"}},
    {{false, true, true, true}, {"1", "2", "03"}},
    {{true, false, true, true}, {"2", "3", "01"}},
    {{true, true, false, true}, {"3", "0", "12"}},
    vodorovny,
    svisly,
    vodorovny,
    svisly,
};
constexpr int prvniTvar[] = {0, 1, 7, 9, 14, 18};  // of each kind, and the end

std::vector<std::string> rozdel(const std::string& text, char cim) {
    std::vector<std::string> casti;
    for (std::size_t od = 0; od <= text.size();) {
        const std::size_t po = std::min(text.find(cim, od), text.size());
        casti.push_back(text.substr(od, po - od));
        od = po + 1;
    }
    return casti;
}

}  // namespace

const Tvar& tvar(Druh druh, int snimek) { return tvary[prvniTvar[int(druh)] + snimek - 1]; }

int pocetTvaru(Druh druh) { return prvniTvar[int(druh) + 1] - prvniTvar[int(druh)]; }

int prvniCtvrtina(std::string_view okenko) {
    const auto ma = [&](int q) { return okenko.find(char('0' + q)) != okenko.npos; };
    int q = 0;
    while (!ma(q) || ma((q + 3) % 4)) ++q;
    return q;
}

std::string Hodnota::triCifry() const {
    const std::string prvni = cifry.substr(0, 3);
    return std::string(3 - prvni.size(), '0') + prvni;
}

double vypocitejHodnotu(const Hodnota& h) {
    std::string cislo = h.triCifry();
    if (h.tecka > 0) cislo.insert(std::size_t(h.tecka), ".");
    return stage::number(cislo + "E" + std::to_string(3 * h.nasobek));
}

int Blok::dal(int smer) const {
    int strana = 0;
    while (strana == naproti(smer) || !vede(strana)) ++strana;
    return strana;
}

int dejCisloBloku(int x, int y) {
    const int k = std::max(x, y);
    return k * k + (x > y ? y : k + x);
}

Misto dejSouradniceBloku(int cislo) {
    const int k = int(std::sqrt(cislo)), zbytek = cislo - k * k;
    return zbytek < k ? Misto{k, zbytek} : Misto{zbytek - k, k};
}

int Schema::dejSouseda(int bunka, int strana) const {
    constexpr Misto kroky[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    const Misto m = dejSouradniceBloku(bunka);
    const int x = m.x + kroky[strana].x, y = m.y + kroky[strana].y;
    return x < 0 || y < 0 || x >= N || y >= N ? -1 : dejCisloBloku(x, y);
}

void Schema::vlozitBlok(int bunka, Druh druh, int snimek) {
    (*this)[bunka] = {.druh = druh,
                      .snimek = snimek,
                      .hodnota = druh == Druh::zdroj   ? NAPETIDEFAULT
                                 : druh == Druh::odpor ? ODPORDEFAULT
                                                       : Hodnota{}};
}

void Schema::zapsatHodnotu(int bunka, const Hodnota& hodnota) {
    Blok& blok = (*this)[bunka];
    blok.hodnota = hodnota;
    (blok.druh == Druh::zdroj ? NAPETIDEFAULT : ODPORDEFAULT) = hodnota;
}

void Schema::vytvoritUlozeneBloky(const std::string& text) {
    const std::vector<std::string> pole = rozdel(text, ',');
    N = std::clamp(int(std::sqrt(pole.size() / 2)), nejmensiN, nejvetsiN);
    poleObjektu = {};
    for (int i = 0; i < pocetBunek(); ++i) {
        const std::vector<std::string> casti = rozdel(pole[2 * i], '|');
        vlozitBlok(i, Druh(std::stoi(casti[0])), std::stoi(pole[2 * i + 1]));
        if (casti.size() == 4) {
            zapsatHodnotu(i, {casti[1], std::stoi(casti[2]), std::stoi(casti[3])});
        }
    }
}

bool Schema::optimalizovatVzhled() {
    int vlevo = N, nahore = N, vpravo = 0, dole = 0;  // the outermost columns and rows in use
    for (int i = 0; i < pocetBunek(); ++i) {
        if ((*this)[i].prazdny()) continue;
        const Misto m = dejSouradniceBloku(i);
        vlevo = std::min(vlevo, m.x), nahore = std::min(nahore, m.y);
        vpravo = std::max(vpravo, m.x), dole = std::max(dole, m.y);
    }
    if (vlevo == N) return false;
    const bool posun = vlevo > 0 || nahore > 0;
    if (posun) {
        for (int y = 0; y < N; ++y) {
            for (int x = 0; x < N; ++x) {
                const int sem = dejCisloBloku(x, y);
                const bool mimo = x + vlevo >= N || y + nahore >= N;
                (*this)[sem] = mimo ? Blok{} : (*this)[dejCisloBloku(x + vlevo, y + nahore)];
                if ((*this)[sem].maHodnotu()) zapsatHodnotu(sem, (*this)[sem].hodnota);
            }
        }
    }
    N = std::max(std::max(vpravo - vlevo, dole - nahore) + 1, nejmensiN);
    return posun;
}

}  // namespace ele_kirchhoff
