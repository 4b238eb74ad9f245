// Diffusion: two gases, each in its half of a box, mix by the motion of their molecules alone.
#include "sims/thermodynamics/common/discs.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mf_difuze {
namespace {

constexpr int pocet = 20;  // molecules, half of them of each gas

class Difuze : public stage::Module {
public:
    Difuze() : Module({640, 400}) {
        for (int i = 0; i < pocet; ++i) zahradka.pridej(i < pocet / 2 ? 0x4C8FD6 : 0xE0574F);
        zahradka.zacni();
    }

private:
    // In rows or in columns, and either gas first, by chance.
    void nastavitKoule() {
        const bool radky = stage::random() < 0.5, pozpatku = stage::random() < 0.5;
        const auto odchylka = [] { return 13 - 26 * stage::random(); };
        const auto [x0, y0, sirka, vyska] = zahradka.rect;
        for (int k = 0; k < pocet; ++k) {
            const int a = k % 5 + 1, b = k / 5 + 1;
            const double x =
                sirka - stage::rounded((radky ? a * sirka / 6 : b * sirka / 5) + odchylka());
            const double y =
                vyska - stage::rounded((radky ? b * vyska / 5 : a * vyska / 6) + odchylka());
            zahradka.vypust(zahradka.poleKouli[pozpatku ? pocet - 1 - k : k], {x, y});
        }
    }

    kit::Zahradka zahradka{*this, [this] { nastavitKoule(); }};
};

}  // namespace

const stage::Registration here = stage::simulation<Difuze>("mf_difuze");

}  // namespace mf_difuze
