#include "sims/gravitation/gp_sourad_geol/model.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace gp_sourad_geol {

Stupne rozdel(double souradnice) {
    const double velikost = std::abs(souradnice), cele = std::floor(velikost);
    const int minuty = int(stage::rounded((velikost - cele) * 60));
    return {souradnice < 0, int(cele) + minuty / 60, minuty % 60};
}

std::string stupneText(const Stupne& s) {
    return (s.zaporne ? "-" : "") + std::to_string(s.stupne) + "°";
}
std::string minutyText(const Stupne& s) {
    return (s.minuty < 10 ? "0" : "") + std::to_string(s.minuty) + "'";
}

// --- Cities

namespace {

struct Dvojice {
    std::string_view prvni, druha;
};
Dvojice rozdel(std::string_view text, char kde) {
    const std::size_t i = text.find(kde);
    return {text.substr(0, i), text.substr(i + 1)};
}

double hodnota(std::string_view cast) {
    const auto [stupne, minuty] = rozdel(cast, '|');
    const double velikost = std::abs(stage::number(stupne)) + stage::number(minuty) / 60;
    return stupne.starts_with('-') ? -velikost : velikost;
}

std::string text(std::string_view cast) {
    const auto [stupne, minuty] = rozdel(cast, '|');
    return std::string(stupne) + "° " + (minuty.size() == 1 ? "0" : "") + std::string(minuty) + "'";
}

}  // namespace

Place misto(std::string_view data) {
    const auto [sirka, delka] = rozdel(data, ' ');
    return {hodnota(sirka), hodnota(delka)};
}

Souradnice texty(std::string_view data) {
    const auto [sirka, delka] = rozdel(data, ' ');
    return {text(sirka), text(delka)};
}

// --- Distance

double vzdalenost(Place a, Place b) {
    const kit::Globe koule{.polomer = 1};
    const kit::Point3 p = koule.dejSouradnice(a), q = koule.dejSouradnice(b);
    const double kosinus = p.x * q.x + p.y * q.y + p.z * q.z;
    return stage::rounded(POLOMER_ZEME * std::acos(std::clamp(kosinus, -1.0, 1.0)));
}

std::string tisice(double cislo) {
    if (!(cislo > 0)) return "0";
    std::string text = stage::text(cislo);
    text.resize(std::min(text.find('.'), text.size()));
    for (int i = int(text.size()) - 3; i > 0; i -= 3) text.insert(std::size_t(i), " ");
    return text;
}

// --- Glide

void Hledani::krok(Place& spendlik, kit::Globe& globe) {
    constexpr double blizko = 1, celem = 10;  // degrees: the pin has arrived, the view faces it
    const auto daleko = [&](double je, double cil) { return std::abs(cil - je) > blizko; };
    const auto priblizit = [&](double& je, double cil) {
        je = daleko(je, cil) ? je + (cil - je) / 10 : cil;
    };

    Place stred = spendlik;
    probiha = daleko(spendlik.sirka, konec.sirka) || daleko(spendlik.delka, konec.delka);
    priblizit(spendlik.sirka, konec.sirka);
    priblizit(spendlik.delka, konec.delka);
    if (probiha) stred = spendlik;

    const double dX = 90 - stred.sirka - globe.otocenoX, dZ = stred.delka + 90 - globe.otocenoZ;
    if (std::abs(dX) > celem || std::abs(dZ) > celem) {
        globe.otocenoX += dX / 12;
        globe.otocenoZ += dZ / 12;
    }
}

}  // namespace gp_sourad_geol
