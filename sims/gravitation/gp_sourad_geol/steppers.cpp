#include "sims/gravitation/gp_sourad_geol/steppers.h"

#include <cmath>

#include "sims/gravitation/gp_sourad_geol/earth.h"
#include "sims/gravitation/gp_sourad_geol/model.h"
#include "stage/palette.h"

namespace gp_sourad_geol {

constexpr double vyska = 43, roztecY = 47;  // px
constexpr double sirkaStupnu = 126;         // px: "-180" leaves its buttons as wide as the others
constexpr double sirkaMinut = 118, roztecX = sirkaStupnu + 14;  // px

Ciselniky::Ciselniky(stage::Item& scene, int n, stage::Point leftTop)
    : Z(pridej(scene, "Z", n, 90, barva_modra, leftTop)),
      X(pridej(scene, "X", n, 180, barva_cervena, leftTop + stage::Point{0, roztecY})) {
    for (Souradnice* s : {&Z, &X}) {
        s->stupne.onChange = [this, s](double) {
            s->podNulou = false;
            s->precti();
            onChange();
        };
        s->minuty.onChange = [this, s](double) {
            s->precti();
            onChange();
        };
    }
}

Ciselniky::Souradnice Ciselniky::pridej(stage::Item& scene, const std::string& osa, int n,
                                        double nejvic, stage::Colour barva, stage::Point misto) {
    const auto ciselnik = [&](const std::string& name, double nejmene, double nejvyse, double x,
                              double sirka, const char* jednotka) -> stage::Stepper& {
        auto& stepper = scene.add<stage::Stepper>(name + std::to_string(n), sirka, vyska);
        stepper.moveTo(misto + stage::Point{x, 0});
        stepper.setRange(nejmene, nejvyse, 1, 0);
        stepper.setFormat(
            {.size = 16, .colour = barva, .align = stage::TextFormat::right, .rightMargin = 6});
        stepper.pen.add(stage::outlines(jednotka, {.size = 18, .colour = stage::palette::softInk}),
                        stage::at(sirka + 3, 9));
        return stepper;
    };
    stage::Stepper& stupne = ciselnik("MCciselnik" + osa, -nejvic, nejvic, 0, sirkaStupnu, "°");
    // The ends turn over.
    return {nejvic, stupne, ciselnik("MCciselnik" + osa + "M", -1, 60, roztecX, sirkaMinut, "'")};
}

void Ciselniky::ukaz(kit::Place place) {
    Z.ukaz(place.sirka);
    X.ukaz(place.delka);
}

void Ciselniky::Souradnice::ukaz(double nova) {
    hodnota = nova;
    const Stupne s = rozdel(nova);
    podNulou = s.zaporne && s.stupne == 0 && s.minuty > 0;
    stupne.setValue(s.zaporne ? -s.stupne : s.stupne);
    if (podNulou) stupne.setShownText("-0");
    minuty.setValue(s.minuty);
}

void Ciselniky::Souradnice::precti() {
    if (minuty.value() == 60) minuty.setValue(0);
    if (minuty.value() == -1) minuty.setValue(59);
    if (std::abs(stupne.value()) == nejvic) minuty.setValue(0);
    const double cast = minuty.value() / 60;
    hodnota = stupne.value() < 0 || podNulou ? stupne.value() - cast : stupne.value() + cast;
}

}  // namespace gp_sourad_geol
