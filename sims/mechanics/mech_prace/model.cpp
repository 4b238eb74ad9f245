#include "sims/mechanics/mech_prace/model.h"

#include <algorithm>
#include <cmath>

#include "common/number_text.h"
#include "stage/numbers.h"

namespace mech_prace {

using stage::rounded;

std::string zaokrouhlit(double x, int decimals) {
    return decimals == 0 ? stage::text(rounded(x)) : kit::fixed(decimals, x);
}

std::string oddelit_tisice(double x) {
    return x < 1000 ? stage::text(x) : kit::jednaDesetinaSkupiny(x);
}

void Settings::setMass(double kg) {
    m = rounded(kg);
    Ft = rounded(f * weight(), 1);
    // The range is rounded up, to whole tenths of the nearest power of ten.
    const double F = Ft * POMER;
    const double power = std::pow(10, rounded(std::log10(F)) - 1);
    constexpr double tolerance = 1e-9;  // 9 N times 10/3 is 30 N, not a little more
    Fmax = std::ceil(F / power - tolerance) * power;
    ROZJEDE = MAXIMUM * Ft / Fmax;
}

double Settings::pulled(double extension, double progress) const {
    const double next = std::max(std::min(extension, ROZJEDE) + progress, 0.0);
    return extension < ROZJEDE ? std::min(next, ROZJEDE) : next;
}

void Measurement::start() { *this = Measurement(); }

double Measurement::work() const { return rounded(stage::withoutDust(PRACE), 1); }

bool Measurement::measure(const Settings& settings, double x, double y, double force,
                          bool hasStarted) {
    // Of the way as the log shows it: however short the steps, they add up to all of it.
    const double way = rounded((x - PERO_X) / metre, 2), s = way - DRAHA;
    if (!hasStarted || s <= 0) return false;

    const bool isFirst = MERENI == 0;
    if (isFirst) {
        SILA_PRED = settings.force(settings.ROZJEDE);
        PERO_Y_PRED = PERO_Y - settings.ROZJEDE;
    }
    const double F1 = SILA_PRED, F2 = force;
    if (!isFirst && F1 == 0 && F2 == 0) return false;
    const double W = s * rounded((F1 + F2) / 2, 2);

    ++MERENI;
    DRAHA = way;
    SILA_PRED = F2;
    PRACE += W;
    step = {MERENI, PERO_X_PRED, PERO_Y_PRED, x, y};
    PERO_X_PRED = x;
    PERO_Y_PRED = y;
    CELY_TEXT += entry(s, F1, F2, W, settings.Fmax);
    return true;
}

std::string Measurement::entry(double s, double F1, double F2, double W, double Fmax) const {
    // Columns stand in line: a number is as wide as the widest force.
    const std::size_t width = Fmax >= 1000 ? 7 : Fmax >= 100 ? 6 : 5;
    const auto padded = [width](double value, int decimals) {
        const std::string number = zaokrouhlit(value, decimals);
        return std::string(width - std::min(width, number.size()), ' ') + number;
    };
    const auto index = [](const char* symbol, int number) {
        return symbol + ("<font size=\"6\">" + std::to_string(number)) + "</font> =";
    };
    std::string text = std::to_string(MERENI) + ".\t";
    text += index("s", 1) + padded(DRAHA - s, 2) + " m;\t\t";
    text += index("s", 2) + padded(DRAHA, 2) + " m;\t\t";
    text += "s = " + zaokrouhlit(s, 2) + " m;";
    text += "<br> •\t";
    text += index("F", 1) + padded(F1, 1) + " N;\t\t";
    text += index("F", 2) + padded(F2, 1) + " N;\t\t";
    text += "F = " + zaokrouhlit((F1 + F2) / 2, 2) + " N;";
    text += "<br> •\t";
    text += "W = " + padded(W, 1) + " J;\t\t";
    return text + "<font color=\"#FF0000\">W = " + kit::jednaDesetinaSkupiny(work()) +
           " J;</font><br><br>";
}

}  // namespace mech_prace
