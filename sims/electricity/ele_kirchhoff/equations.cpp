#include "sims/electricity/ele_kirchhoff/equations.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "sims/electricity/common/linear_system.h"
#include "stage/numbers.h"

namespace ele_kirchhoff {

namespace {

// A source drives towards the side of its picture.
bool zeneSmerem(const Blok& zdroj, int smer) { return zdroj.snimek - 1 == smer; }

double seZnamenkem(bool kladne, double hodnota) { return kladne ? hodnota : -hodnota; }

constexpr double zaokrouhleni = 1e-13;  // what is left, of the whole, where 0 should come out

// V, of all sources together: 1.9 - 0.9 - 1 is 0.
double dohromady(const std::vector<CtextKirchhoff>& zdroje) {
    double U = 0, nejvic = 0;
    for (const auto& zdroj : zdroje) {
        U += zdroj.hodnota;
        nejvic += std::abs(zdroj.hodnota);
    }
    return std::abs(U) < zaokrouhleni * nejvic ? 0 : U;
}

void serad(std::vector<CtextKirchhoff>& cleny) {
    std::stable_sort(cleny.begin(), cleny.end(), [](const auto& a, const auto& b) {
        return std::tie(a.vetev, a.poradi) < std::tie(b.vetev, b.poradi);
    });
}

}  // namespace

RovniceUzlu rovniceUzlu(const Rozbor& rozbor, int uzel) {
    RovniceUzlu proudy;
    for (int b = 0; b < int(rozbor.poleVETVI.size()); ++b) {
        const CvetevKirchhoff& vetev = rozbor.poleVETVI[b];
        if (vetev.getZacatek() == uzel) {
            proudy.push_back({b, !vetev.smer});
        } else if (vetev.getKonec() == uzel) {
            proudy.push_back({b, vetev.smer});
        }
    }
    return proudy;
}

RovniceSmycky rovniceSmycky(const Schema& schema, const Rozbor& rozbor,
                            const CsmyckaKirchhoff& smycka) {
    RovniceSmycky rovnice;
    for (const CsmyckaKirchhoff::Usek& usek : smycka.vetve) {
        const CvetevKirchhoff& vetev = rozbor.poleVETVI[usek.vetev];
        // The way around runs against the clock: what follows it is negative in a loop that is
        // counted with the clock.
        const bool proudKladny = (usek.vpred == vetev.smer) != smycka.smer;
        const std::vector<int>& bloky = vetev.pouziteBloky;
        for (std::size_t i = 1; i + 1 < bloky.size(); ++i) {
            const Blok& blok = schema[bloky[i]];
            const double hodnota = vypocitejHodnotu(blok.hodnota);
            const Prvek prvek = rozbor.prvek(schema, bloky[i]);
            const std::string nazev = rozbor.nazev(schema, bloky[i]);
            if (blok.druh == Druh::odpor) {
                rovnice.odpory.push_back(
                    {prvek.vetev, prvek.cislo, nazev, seZnamenkem(proudKladny, hodnota)});
            } else if (blok.druh == Druh::zdroj) {
                const bool vpred = zeneSmerem(blok, urciSmer(bloky[i], bloky[i + 1]));
                const bool kladne = (usek.vpred == vpred) != smycka.smer;
                rovnice.zdroje.push_back(
                    {prvek.vetev, prvek.cislo, nazev, seZnamenkem(kladne, hodnota)});
            }
        }
    }
    serad(rovnice.odpory);
    serad(rovnice.zdroje);
    return rovnice;
}

std::vector<double> vypocitejProudy(const Schema& schema, const Rozbor& rozbor) {
    const std::size_t n = rozbor.poleVETVI.size();
    kit::Matice matice;
    for (std::size_t i = 0; i + 1 < rozbor.poleUZLU.size(); ++i) {
        std::vector<double>& radek = matice.emplace_back(n + 1);
        for (const ProudUzlu& proud : rovniceUzlu(rozbor, rozbor.poleUZLU[i])) {
            radek[proud.vetev] = proud.vstupuje ? 1 : -1;
        }
    }
    for (const CsmyckaKirchhoff& smycka : rozbor.poleSMYCEK) {
        std::vector<double>& radek = matice.emplace_back(n + 1);
        const RovniceSmycky rovnice = rovniceSmycky(schema, rozbor, smycka);
        for (const auto& odpor : rovnice.odpory) radek[odpor.vetev] += odpor.hodnota;
        radek[n] = dohromady(rovnice.zdroje);
    }
    kit::zpetnyChod(kit::vypocitejMatici(matice));

    std::vector<double> proudy;
    double nejvetsi = 0;
    for (const auto& radek : matice) {
        proudy.push_back(radek[n]);
        nejvetsi = std::max(nejvetsi, std::abs(radek[n]));
    }
    for (double& proud : proudy) {
        if (std::abs(proud) < zaokrouhleni * nejvetsi) proud = 0;
    }
    return proudy;
}

Obvod projdiObvod(const Schema& schema) {
    Obvod obvod;
    int bunka = 0;
    while (schema[bunka].prazdny()) bunka = schema.dejSouseda(bunka, 1);
    const int zacatek = bunka;
    int smer = 0;
    do {
        const Blok& blok = schema[bunka];
        obvod.bunky.push_back(bunka);
        smer = blok.dal(smer);
        const double hodnota = vypocitejHodnotu(blok.hodnota);
        if (blok.druh == Druh::odpor) {
            const int cislo = int(obvod.odpory.size()) + 1;
            obvod.odpory.push_back({0, cislo, std::to_string(cislo), hodnota});
            obvod.R += hodnota;
        } else if (blok.druh == Druh::zdroj) {
            const int cislo = int(obvod.zdroje.size()) + 1;
            obvod.zdroje.push_back(
                {0, cislo, std::to_string(cislo), seZnamenkem(zeneSmerem(blok, smer), hodnota)});
        }
        bunka = schema.dejSouseda(bunka, smer);
    } while (bunka != zacatek);
    const double E = dohromady(obvod.zdroje);  // V, with the clock
    obvod.U = std::abs(E);
    obvod.smysl = E > 0 ? 1 : E < 0 ? -1 : 0;
    if (obvod.smysl < 0) {
        for (auto& zdroj : obvod.zdroje) zdroj.hodnota = -zdroj.hodnota;
    }
    return obvod;
}

std::string upravitHodnotu(double hodnota, const std::string& jednotka) {
    const double x = std::abs(hodnota);
    if (x == 0) return "0 " + jednotka;
    const auto mantisa = [x](int e, int mist) {  // x / 10^e with so many decimals
        const double k = std::pow(10, mist);
        return stage::rounded(e > 0 ? x / std::pow(10, e) * k : x * std::pow(10, -e) * k) / k;
    };
    const int t = int(std::log(x) * 0.4342944819032518);  // its power of ten, cut towards 0
    int e = 0;                                            // the power of ten of its prefix
    double m;
    if (x >= 1) {
        e = t - t % 3;
        m = mantisa(e, 3 - t % 3);
    } else {
        const int k = 1 - t;
        e = -(k + (3 - k % 3) % 3);
        m = mantisa(e, k % 3 == 0 ? 3 : k % 3);
        if (m == 1000) {
            m = 1;
            e += 3;
        }
    }
    const char* const predpony[] = {"μ", "m", "", "k", "M"};
    const std::string cislo = (hodnota < 0 ? "-" : "") + stage::text(m);
    return std::abs(e) < 9 ? cislo + " " + predpony[e / 3 + 2] + jednotka
                           : cislo + "E" + std::to_string(e) + " " + jednotka;
}

}  // namespace ele_kirchhoff
