#include "sims/mechanics/mech_prace/model.h"

#include <cmath>

#include "common/number_text.h"
#include "stage/numbers.h"

namespace mech_prace {

using stage::rounded;

std::string zaokrouhlit(double x, int decimals) {
    return decimals == 0 ? stage::text(rounded(x)) : kit::fixed(decimals, x);
}

std::string oddelit_tisice(double x, int decimals) {
    const double whole = std::floor(x);
    if (whole <= 999) return stage::text(x);
    const std::string rest = stage::text(std::fmod(whole, 1000));
    return stage::text(std::floor(whole / 1000)) + " " + std::string(3 - rest.size(), '0') + rest +
           "." + stage::text(rounded((x - whole) * std::pow(10, decimals)));
}

std::string oddelit_tisiceS(const std::string& text, int decimals) {
    const double x = stage::number(text);
    return std::floor(x) <= 999 ? text : oddelit_tisice(x, decimals);
}

std::string dodelej_mezery(std::string text, double Fmax) {
    const std::size_t width = Fmax >= 1000 ? 7 : Fmax >= 100 ? 6 : 5;
    if (text.size() < width) text.insert(0, width - text.size(), ' ');
    return text;
}

void Settings::setMass(double kg) {
    m = rounded(kg);
    Ft = stage::number(zaokrouhlit(10 * f * m, 1));
    // The range is rounded up to a tenth of the nearest power of ten.
    const double F = Ft * POMER;
    const double power = std::pow(10, rounded(std::log10(F)) - 1);
    constexpr double tolerance = 1e-9;  // 9 N times 10/3 is 30 N, not a little more
    Fmax = std::ceil(F / power - tolerance) * power;
    ROZJEDE = MAXIMUM * Ft / Fmax;
}

void Measurement::start() { *this = Measurement(); }

bool Measurement::measure(const Settings& settings, double x, double y, double force,
                          bool hasStarted) {
    const double s = (x - PERO_X_PRED) / metre;
    DRAHA += s;
    if (!hasStarted || s <= 0) return false;

    const bool isFirst = MERENI == 0;
    if (isFirst) {
        SILA_PRED = settings.Fmax * settings.ROZJEDE / 100;
        DRAHA = s;
        PERO_Y_PRED = PERO_Y - settings.ROZJEDE;
    }
    const double F1 = SILA_PRED, F2 = force;
    if (!isFirst && F1 == 0 && F2 == 0) return false;
    const double mean = (F1 + F2) / 2;
    const double W = rounded(s, 2) * rounded(mean, 2);

    ++MERENI;
    SILA_PRED = F2;
    PRACE = rounded(PRACE + W, 1);
    step = {MERENI, PERO_X_PRED, PERO_Y_PRED, x, y};
    PERO_X_PRED = x;
    PERO_Y_PRED = y;

    const auto padded = [&](double value, int decimals) {
        return dodelej_mezery(zaokrouhlit(value, decimals), settings.Fmax);
    };
    const auto index = [](const char* symbol, int number) {
        return symbol + ("<font size=\"6\">" + std::to_string(number)) + "</font> =";
    };
    CELY_TEXT += std::to_string(MERENI) + ".\t";
    CELY_TEXT += index("s", 1) + padded(DRAHA - s, 2) + " m;\t\t";
    CELY_TEXT += index("s", 2) + padded(DRAHA, 2) + " m;\t\t";
    CELY_TEXT += "s = " + zaokrouhlit(s, 2) + " m;";
    CELY_TEXT += "<br> •\t";
    CELY_TEXT += index("F", 1) + padded(F1, 1) + " N;\t\t";
    CELY_TEXT += index("F", 2) + padded(F2, 1) + " N;\t\t";
    CELY_TEXT += "F = " + zaokrouhlit(mean, 2) + " N;";
    CELY_TEXT += "<br> •\t";
    CELY_TEXT += "W = " + padded(W, 1) + " J;\t\t";
    CELY_TEXT += "<font color=\"#FF0000\">W = " + oddelit_tisiceS(zaokrouhlit(PRACE, 1), 1) +
                 " J;</font><br><br>";
    return true;
}

}  // namespace mech_prace
