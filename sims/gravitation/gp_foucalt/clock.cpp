#include "sims/gravitation/gp_foucalt/clock.h"

#include "common/art.h"
#include "stage/formula.h"

namespace gp_foucalt {

using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double r = 32;                                           // px: the clock's face
constexpr double znacky = 42, konecHodnoty = 154, jednotka = 158;  // px from its middle
constexpr double prvniRadek = -30, druhyRadek = 2, velikost = 19;  // px
const TextFormat cteni{.size = velikost, .colour = 0xFFFFFF, .align = TextFormat::right};

}  // namespace

Hodinky::Hodinky(stage::Item& scene, stage::Point misto)
    : MChodinky(scene.add("MChodinky")),
      MChodiny(MChodinky.add("MChodiny")),
      MCminuty(MChodinky.add("MCminuty")),
      tHodiny(MChodinky.add<stage::Text>("tHodiny", "", cteni)),
      tPerioda(MChodinky.add<stage::Text>("tPerioda", "", cteni)),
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

    const struct {
        const char* velicina;
        double y;
    } radky[] = {{"t =", prvniRadek}, {"T =", druhyRadek}};
    for (const auto& radek : radky) {
        art.add(stage::formula(radek.velicina, velikost, 0xFFFFFF), stage::at(znacky, radek.y));
        art.add(stage::formula("[h]", velikost, 0xFFFFFF), stage::at(jednotka, radek.y));
    }
    tHodiny.moveTo(konecHodnoty, prvniRadek);
    tPerioda.moveTo(konecHodnoty, druhyRadek);
    const stage::Drawing znak = stage::formula("inf", 26, 0xFFFFFF);
    nekonecno.art.add(znak, stage::at(-znak.bounds().width, 0));
    nekonecno.moveTo(konecHodnoty, druhyRadek - 5);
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
