#include "sims/gravitation/gp_foucalt/clock.h"

#include "common/art.h"
#include "common/readout.h"
#include "stage/formula.h"

namespace gp_foucalt {

namespace palette = stage::palette;

namespace {

constexpr double r = 32;                           // px: the clock's face
constexpr double readoutX = 44;                    // px from its middle to the readouts
constexpr double firstRowY = -30, secondRowY = 2;  // px
const kit::ReadoutStyle readoutStyle{.size = 20, .colour = 0xFFFFFF, .symbolWidth = 36};

}  // namespace

Clock::Clock(stage::Item& scene, stage::Point place)
    : MChodinky(scene.add("MChodinky")),
      MChodiny(MChodinky.add("MChodiny")),
      MCminuty(MChodinky.add("MCminuty")),
      tHodiny(kit::addValue(MChodinky, "tHodiny", "t", "[h]", readoutX, firstRowY, readoutStyle)),
      tPerioda(
          kit::addValue(MChodinky, "tPerioda", "T", "[h]", readoutX, secondRowY, readoutStyle)),
      nekonecno(MChodinky.add("nekonecno")) {
    MChodinky.moveTo(place);
    stage::Drawing& art = MChodinky.art;
    art.line(2.5, palette::steel).fill(palette::card).circle(0, 0, r).endFill();
    art.line(1.5, palette::ink);
    for (int i = 0; i < 12; ++i) {
        const double c = std::cos(i * stage::pi / 6), s = std::sin(i * stage::pi / 6);
        const double from = i % 3 == 0 ? 0.76 * r : 0.84 * r;
        art.moveTo(from * c, from * s);
        art.lineTo(0.92 * r * c, 0.92 * r * s);
    }
    art.noLine();
    MChodiny.art.line(3.5, palette::ink).moveTo(0, 4);
    MChodiny.art.lineTo(0, -0.5 * r).noLine();
    MCminuty.art.line(2, palette::accent).moveTo(0, 5);
    MCminuty.art.lineTo(0, -0.78 * r).noLine();

    nekonecno.art.add(stage::formula("T = inf", readoutStyle.size, 0xFFFFFF));
    nekonecno.moveTo(readoutX, secondRowY);
}

void Clock::nastavHodinky(int casZeme) {
    MCminuty.rotation = 24 * 360 / pomerPohyb * casZeme;
    MChodiny.rotation = 2 * 360 / pomerPohyb * casZeme;
    tHodiny.setText(std::to_string(int(stage::rounded(casZeme / 10.0))));
}

void Clock::dejPeriodu(const PlaneTurn& turn) {
    tPerioda.visible = !turn.isNone();
    nekonecno.visible = turn.isNone();
    if (!turn.isNone()) tPerioda.setText(turn.text());
}

}  // namespace gp_foucalt
