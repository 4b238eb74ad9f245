#include "sims/electricity/common/resistance.h"

#include <cmath>

#include "sims/electricity/common/resistor.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

namespace {

constexpr const char* jednotky[] = {"Ω", "kΩ", "MΩ"};
constexpr stage::Colour svitici = 0x7CFC8A;
double naSlider(double ohmy) { return 100 * std::log10(ohmy + 1); }

}  // namespace

OvladaniOdporu::OvladaniOdporu(stage::Item& scene, double x, double y, double nejmin,
                               std::function<void()> zmena)
    : nejmin(nejmin),
      MCscrollOdpor(scene.add<stage::Slider>("MCscrollOdpor", 121.0)),
      MCciselnikOdpor(scene.add<stage::Stepper>("MCciselnikOdpor", 100.0, 34.0)),
      MCbuttonOdpor(scene.add<stage::Button>("MCbuttonOdpor", jednotky[0], 50.0, 34.0)) {
    MCscrollOdpor.moveTo(x, y);
    MCciselnikOdpor.moveTo(x + 144, y - 17);
    MCbuttonOdpor.moveTo(x + 250, y - 17);
    MCscrollOdpor.setThumb(29);
    MCciselnikOdpor.setFormat({.size = 18});
    MCbuttonOdpor.setFormat({.size = 18});
    MCciselnikOdpor.setRange(nejmin, 999, 1, 500);
    MCscrollOdpor.setRange(100, 800, naSlider(500));
    MCscrollOdpor.onChange = [this, zmena](double v) {
        // One digit and zeros.
        double R = std::max(stage::rounded(std::pow(10, v / 100) - 1), this->nejmin);
        const double rad = std::pow(10, std::floor(std::log10(R) + 1e-12));
        R = stage::rounded(R / rad) * rad;
        nastavJednotku(R >= 1e6 ? 1e6 : R >= 1000 ? 1000 : 1);
        MCciselnikOdpor.setValue(R / nasobekOdpor);
        zmena();
    };
    MCciselnikOdpor.onChange = [this, zmena](double) {
        MCscrollOdpor.setValue(naSlider(ODPOR()));
        zmena();
    };
    MCbuttonOdpor.onTap = [this, zmena](auto&) {
        nastavJednotku(nasobekOdpor == 1e6 ? 1 : nasobekOdpor * 1000);
        MCscrollOdpor.setValue(naSlider(ODPOR()));
        zmena();
    };
}

void OvladaniOdporu::nastavJednotku(double nasobek) {
    nasobekOdpor = nasobek;
    MCbuttonOdpor.setLabel(jednotky[jednotka() - 1]);
    MCciselnikOdpor.setRange(nasobek == 1 ? nejmin : 1, 999, 1, MCciselnikOdpor.value());
}

std::string OvladaniOdporu::text() const {
    return stage::text(MCciselnikOdpor.value()) + " " + jednotky[jednotka() - 1];
}
std::string OvladaniOdporu::displej() const { return dveDesetiny3(MCciselnikOdpor.value()); }

OdporSDisplejem::OdporSDisplejem(stage::Item& scene, const std::string& name, double x, double y)
    : rezistor(scene.add(name)),
      legs(addResistor(rezistor, 130)),
      displej(rezistor, "MCodpor", 22, 45, 3, 18, svitici, 30),
      MCohm(rezistor.add<stage::Film>(
          "MCohm", 3,
          [](stage::Drawing& d, int f) {
              d.add(
                  stage::outlines(jednotky[f - 1], {.size = 14, .colour = svitici, .bold = true}));
          },
          false)) {
    rezistor.moveTo(x, y);
    MCohm.moveTo(76, 54);
}

void OdporSDisplejem::ukaz(const OvladaniOdporu& odpor) {
    if (const auto barvy = prouzky(odpor.ODPOR())) obarviRezistor(rezistor, *barvy, cislaBarvaB);
    displej.ukaz(odpor.displej());
    MCohm.goTo(odpor.jednotka());
}

}  // namespace kit
