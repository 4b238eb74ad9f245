#include "sims/gravitation/gp_foucalt/clock.h"

#include "common/art.h"
#include "common/readout.h"
#include "stage/formula.h"

namespace gp_foucalt {

namespace palette = stage::palette;

namespace {

constexpr double r = 32;                            // px: the clock's face
constexpr double udaje = 44;                        // px from its middle to the readouts
constexpr double prvniRadek = -30, druhyRadek = 2;  // px
const kit::ReadoutStyle cteni{.size = 20, .colour = 0xFFFFFF, .symbolWidth = 36};

}  // namespace

Hodinky::Hodinky(stage::Item& scene, stage::Point misto)
    : MChodinky(scene.add("MChodinky")),
      MChodiny(MChodinky.add("MChodiny")),
      MCminuty(MChodinky.add("MCminuty")),
      tHodiny(kit::addValue(MChodinky, "tHodiny", "t", "[h]", udaje, prvniRadek, cteni)),
      tPerioda(kit::addValue(MChodinky, "tPerioda", "T", "[h]", udaje, druhyRadek, cteni)),
      nekonecno(MChodinky.add("nekonecno")) {
    MChodinky.moveTo(misto);
    stage::Drawing& art = MChodinky.art;
    art.line(2.5, palette::steel).fill(palette::card).circle(0, 0, r).endFill();
    art.line(1.5, palette::ink);
    for (int i = 0; i < 12; ++i) {
        const double c = std::cos(i * stage::pi / 6), s = std::sin(i * stage::pi / 6);
        const double od = i % 3 == 0 ? 0.76 * r : 0.84 * r;
        art.moveTo(od * c, od * s);
        art.lineTo(0.92 * r * c, 0.92 * r * s);
    }
    art.noLine();
    MChodiny.art.line(3.5, palette::ink).moveTo(0, 4);
    MChodiny.art.lineTo(0, -0.5 * r).noLine();
    MCminuty.art.line(2, palette::accent).moveTo(0, 5);
    MCminuty.art.lineTo(0, -0.78 * r).noLine();

    nekonecno.art.add(stage::formula("T = inf", cteni.size, 0xFFFFFF));
    nekonecno.moveTo(udaje, druhyRadek);
}

void Hodinky::nastavHodinky(int casZeme) {
    MCminuty.rotation = 24 * 360 * casZeme / pomerPohyb;
    MChodiny.rotation = 2 * 360 * casZeme / pomerPohyb;
    tHodiny.setText(std::to_string(int(stage::rounded(casZeme / 10.0))));
}

void Hodinky::dejPeriodu(const Stoceni& stoceni) {
    tPerioda.visible = !stoceni.zadne();
    nekonecno.visible = stoceni.zadne();
    if (!stoceni.zadne()) tPerioda.setText(stoceni.text());
}

}  // namespace gp_foucalt
