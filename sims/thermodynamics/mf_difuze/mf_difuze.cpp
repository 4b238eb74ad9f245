// Diffusion: two gases, each in its half of a box, mix by the motion of their molecules alone.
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
    }

    kit::MoleculeBox molecules{*this, [this] { nastavitKoule(); }};
};

}  // namespace

const stage::Registration here = stage::simulation<Diffusion>("mf_difuze");

}  // namespace mf_difuze
