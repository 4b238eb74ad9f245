// Diffusion: two gases, each in its half of a box, mix by the motion of their molecules alone.
#include <algorithm>
#include <cmath>

#include "sims/thermodynamics/common/discs.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mf_difuze {
namespace {

constexpr int pocet = 20;  // molecules, half of them of each gas
constexpr stage::Colour plyny[] = {0x4C8FD6, 0xE0574F};

class Difuze : public stage::Module {
public:
    Difuze() : Module({640, 400}) {
        for (int i = 0; i < pocet; ++i) zahradka.pridej(plyny[i / (pocet / 2)]);
        zahradka.zacni();
    }

private:
    // From afar one sees no molecules, but two colours, and a third one once the gases are mixed:
    // the nearer their centres are to each other, the less the sides of the box differ.
    void obarvi() {
        stage::Point odstup;  // from the first gas to the second
        for (int i = 0; i < pocet; ++i) {
            const stage::Point kde = zahradka.poleKouli[i].vec->place();
            odstup = odstup + kde * ((i < pocet / 2 ? -1.0 : 1.0) / (pocet / 2));
        }
        const stage::Rect& box = kit::Zahradka::rect;
        const double uhel = std::atan2(odstup.y, odstup.x);
        const double napric =  // px through the box that way
            std::abs(std::cos(uhel)) * box.width + std::abs(std::sin(uhel)) * box.height;
        // Each in its half, they are 0.4 of the way apart.
        const double rozdil = std::min(std::hypot(odstup.x, odstup.y) / (0.4 * napric), 1.0);
        const auto barva = [](double podil) {
            return stage::mix(stage::mix(plyny[0], plyny[1], podil), 0xFFFFFF, 0.6);
        };
        mlha.art.clear();
        mlha.art.fill(stage::Gradient{
            .stops = {{0.3, barva(0.5 - rozdil / 2)}, {0.7, barva(0.5 + rozdil / 2)}},
            .box = {(box.width - napric) / 2, (box.height - napric) / 2, napric, napric},
            .turn = stage::degrees(uhel)});
        mlha.art.rect(0, 0, box.width, box.height).endFill();
    }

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
        obarvi();
    }

    kit::Zahradka zahradka{*this, [this] { nastavitKoule(); }, [this] { obarvi(); }};
    stage::Item& mlha = zahradka.MCzahradka.add("mlha");
};

}  // namespace

const stage::Registration here = stage::simulation<Difuze>("mf_difuze");

}  // namespace mf_difuze
