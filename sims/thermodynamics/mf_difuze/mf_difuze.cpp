// Diffusion: two gases, each in its half of a box, mix by the motion of their molecules alone.
#include <algorithm>
#include <cmath>

#include "sims/thermodynamics/common/discs.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mf_difuze {
namespace {

constexpr int pocet = 20;  // molecules, half of them of each gas
constexpr stage::Colour gases[] = {0x4C8FD6, 0xE0574F};

class Diffusion : public stage::Module {
public:
    Diffusion() : Module({640, 400}) {
        for (int i = 0; i < pocet; ++i) molecules.add(gases[i / (pocet / 2)]);
        molecules.start();
    }

private:
    // From afar one sees no molecules, but two colours, and a third one once the gases are mixed:
    // the nearer their centres are to each other, the less the sides of the box differ.
    void colourHaze() {
        stage::Point apart;  // from the first gas to the second
        for (int i = 0; i < pocet; ++i) {
            const stage::Point where = molecules.poleKouli[i].vec->place();
            apart = apart + where * ((i < pocet / 2 ? -1.0 : 1.0) / (pocet / 2));
        }
        const stage::Rect& box = kit::MoleculeBox::rect;
        const double angle = std::atan2(apart.y, apart.x);
        const double across =  // px through the box that way
            std::abs(std::cos(angle)) * box.width + std::abs(std::sin(angle)) * box.height;
        // Each in its half, they are 0.4 of the way apart.
        const double difference = std::min(std::hypot(apart.x, apart.y) / (0.4 * across), 1.0);
        const auto colour = [](double share) {
            return stage::mix(stage::mix(gases[0], gases[1], share), 0xFFFFFF, 0.6);
        };
        haze.art.clear();
        haze.art.fill(stage::Gradient{
            .stops = {{0.3, colour(0.5 - difference / 2)}, {0.7, colour(0.5 + difference / 2)}},
            .box = {(box.width - across) / 2, (box.height - across) / 2, across, across},
            .turn = stage::degrees(angle)});
        haze.art.rect(0, 0, box.width, box.height).endFill();
    }

    // In rows or in columns, and either gas first, by chance.
    void nastavitKoule() {
        const bool inRows = stage::random() < 0.5, backwards = stage::random() < 0.5;
        const auto deviation = [] { return 13 - 26 * stage::random(); };
        const auto [x0, y0, width, height] = molecules.rect;
        for (int k = 0; k < pocet; ++k) {
            const int a = k % 5 + 1, b = k / 5 + 1;
            const double x =
                width - stage::rounded((inRows ? a * width / 6 : b * width / 5) + deviation());
            const double y =
                height - stage::rounded((inRows ? b * height / 5 : a * height / 6) + deviation());
            molecules.release(molecules.poleKouli[backwards ? pocet - 1 - k : k], {x, y});
        }
        colourHaze();
    }

    kit::MoleculeBox molecules{*this, [this] { nastavitKoule(); }, [this] { colourHaze(); }};
    stage::Item& haze = molecules.MCzahradka.add("haze");
};

}  // namespace

const stage::Registration here = stage::simulation<Diffusion>("mf_difuze");

}  // namespace mf_difuze
