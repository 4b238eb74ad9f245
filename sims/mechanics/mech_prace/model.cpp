#include "sims/mechanics/mech_prace/model.h"

#include <cmath>

#include "common/number_text.h"
#include "stage/numbers.h"

namespace mech_prace {

using stage::rounded;

std::string zaokrouhlit(double x, int mist) {
    return mist == 0 ? stage::text(rounded(x)) : kit::fixed(mist, x);
}

std::string oddelit_tisice(double x, int mist) {
    const double cele = std::floor(x);
    if (cele <= 999) return stage::text(x);
    const std::string zbytek = stage::text(std::fmod(cele, 1000));
    return stage::text(std::floor(cele / 1000)) + " " + std::string(3 - zbytek.size(), '0') +
           zbytek + "." + stage::text(rounded((x - cele) * std::pow(10, mist)));
}

std::string oddelit_tisiceS(const std::string& text, int mist) {
    const double x = stage::number(text);
    return std::floor(x) <= 999 ? text : oddelit_tisice(x, mist);
}

std::string dodelej_mezery(std::string text, double Fmax) {
    const std::size_t sirka = Fmax >= 1000 ? 7 : Fmax >= 100 ? 6 : 5;
    if (text.size() < sirka) text.insert(0, sirka - text.size(), ' ');
    return text;
}

void Nastaveni::nastavHmotnost(double kg) {
    m = rounded(kg);
    Ft = stage::number(zaokrouhlit(10 * f * m, 1));
    // The range is rounded up to a tenth of the nearest power of ten.
    const double F = Ft * POMER;
    const double rad = std::pow(10, rounded(std::log10(F)) - 1);
    constexpr double nepresnost = 1e-9;  // 9 N times 10/3 is 30 N, not a little more
    Fmax = std::ceil(F / rad - nepresnost) * rad;
    ROZJEDE = MAXIMUM * Ft / Fmax;
}

void Mereni::zacni() { *this = Mereni(); }

bool Mereni::pocitej(const Nastaveni& n, double x, double y, double sila, bool rozjelo) {
    const double s = (x - PERO_X_PRED) / metr;
    DRAHA += s;
    if (!rozjelo || s <= 0) return false;

    const bool prvni = MERENI == 0;
    if (prvni) {
        SILA_PRED = n.Fmax * n.ROZJEDE / 100;
        DRAHA = s;
        PERO_Y_PRED = PERO_Y - n.ROZJEDE;
    }
    const double F1 = SILA_PRED, F2 = sila;
    if (!prvni && F1 == 0 && F2 == 0) return false;
    const double stredni = (F1 + F2) / 2;
    const double W = rounded(s, 2) * rounded(stredni, 2);

    ++MERENI;
    SILA_PRED = F2;
    PRACE = rounded(PRACE + W, 1);
    krok = {MERENI, PERO_X_PRED, PERO_Y_PRED, x, y};
    PERO_X_PRED = x;
    PERO_Y_PRED = y;

    const auto vypln = [&](double hodnota, int mist) {
        return dodelej_mezery(zaokrouhlit(hodnota, mist), n.Fmax);
    };
    const auto index = [](const char* velicina, int cislo) {
        return velicina + ("<font size=\"6\">" + std::to_string(cislo)) + "</font> =";
    };
    CELY_TEXT += std::to_string(MERENI) + ".\t";
    CELY_TEXT += index("s", 1) + vypln(DRAHA - s, 2) + " m;\t\t";
    CELY_TEXT += index("s", 2) + vypln(DRAHA, 2) + " m;\t\t";
    CELY_TEXT += "s = " + zaokrouhlit(s, 2) + " m;";
    CELY_TEXT += "<br> •\t";
    CELY_TEXT += index("F", 1) + vypln(F1, 1) + " N;\t\t";
    CELY_TEXT += index("F", 2) + vypln(F2, 1) + " N;\t\t";
    CELY_TEXT += "F = " + zaokrouhlit(stredni, 2) + " N;";
    CELY_TEXT += "<br> •\t";
    CELY_TEXT += "W = " + vypln(W, 1) + " J;\t\t";
    CELY_TEXT += "<font color=\"#FF0000\">W = " + oddelit_tisiceS(zaokrouhlit(PRACE, 1), 1) +
                 " J;</font><br><br>";
    return true;
}

}  // namespace mech_prace
