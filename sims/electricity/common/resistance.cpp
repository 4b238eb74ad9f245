#include "sims/electricity/common/resistance.h"

#include <cmath>

#include "sims/electricity/common/resistor.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

namespace {

constexpr const char* units[] = {"Ω", "kΩ", "MΩ"};
constexpr stage::Colour glowing = 0x7CFC8A;
constexpr BandColours bandColours{0x000000, 0xB97034, 0xFF0000, 0xF79646, 0xFFFF00, 0x009900,
                                  0x0099FF, 0xEE82EE, 0xA0A0A0, 0xFFFFFF, 0xFFD700, 0xC0C0C0};

double toSlider(double ohms) { return 100 * std::log10(ohms + 1); }

}  // namespace

ResistanceControls::ResistanceControls(stage::Item& scene, double x, double y, double least,
                                       std::function<void()> changed)
    : least(least),
      MCscrollOdpor(scene.add<stage::Slider>("MCscrollOdpor", 121.0)),
      MCciselnikOdpor(scene.add<stage::Stepper>("MCciselnikOdpor", 100.0, 34.0)),
      MCbuttonOdpor(scene.add<stage::Button>("MCbuttonOdpor", units[0], 50.0, 34.0)) {
    MCscrollOdpor.moveTo(x, y);
    MCciselnikOdpor.moveTo(x + 144, y - 17);
    MCbuttonOdpor.moveTo(x + 250, y - 17);
    MCciselnikOdpor.setFormat({.size = 18});
    MCbuttonOdpor.setFormat({.size = 18});
    MCciselnikOdpor.setRange(least, 999, 1, 500);
    MCscrollOdpor.setRange(100, 800, toSlider(500));
    MCscrollOdpor.onChange = [this, changed](double v) {
        // One digit and zeros.
        double R = std::max(stage::rounded(std::pow(10, v / 100) - 1), this->least);
        const double power = std::pow(10, std::floor(std::log10(R) + 1e-12));
        R = stage::rounded(R / power) * power;
        setUnit(R >= 1e6 ? 1e6 : R >= 1000 ? 1000 : 1);
        MCciselnikOdpor.setValue(R / nasobekOdpor);
        changed();
    };
    MCciselnikOdpor.onChange = [this, changed](double) {
        MCscrollOdpor.setValue(toSlider(ODPOR()));
        changed();
    };
    MCbuttonOdpor.onTap = [this, changed](auto&) {
        setUnit(nasobekOdpor == 1e6 ? 1 : nasobekOdpor * 1000);
        MCscrollOdpor.setValue(toSlider(ODPOR()));
        changed();
    };
}

void ResistanceControls::setUnit(double factor) {
    nasobekOdpor = factor;
    MCbuttonOdpor.setLabel(units[unit() - 1]);
    MCciselnikOdpor.setRange(factor == 1 ? least : 1, 999, 1, MCciselnikOdpor.value());
}

std::string ResistanceControls::text() const {
    return stage::text(MCciselnikOdpor.value()) + " " + units[unit() - 1];
}
std::string ResistanceControls::digits() const { return dveDesetiny3(MCciselnikOdpor.value()); }

ResistorWithDisplay::ResistorWithDisplay(stage::Item& scene, const std::string& name, double x,
                                         double y)
    : resistor(scene.add(name)),
      legs(addResistor(resistor, 130)),
      digits(resistor, "MCodpor", 22, 45, 3, 18, glowing, 30),
      MCohm(resistor.add<stage::Film>(
          "MCohm", 3,
          [](stage::Drawing& d, int frame) {
              d.add(
                  stage::outlines(units[frame - 1], {.size = 14, .colour = glowing, .bold = true}));
          },
          false)) {
    resistor.moveTo(x, y);
    MCohm.moveTo(76, 54);
}

void ResistorWithDisplay::ukaz(const ResistanceControls& resistance) {
    if (const auto bands = bandsOf(resistance.ODPOR()))
        obarviRezistor(resistor, *bands, bandColours);
    digits.ukaz(resistance.digits());
    MCohm.goTo(resistance.unit());
}

}  // namespace kit
