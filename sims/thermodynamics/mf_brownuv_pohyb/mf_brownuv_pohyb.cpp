// Brownian motion: a large grain is pushed about by the molecules that strike it, and draws its
// path.
#include <cmath>
#include <memory>

#include "common/art.h"
#include "sims/thermodynamics/common/discs.h"
#include "stage/device.h"
#include "stage/pixels.h"

namespace mf_brownuv_pohyb {
namespace {

constexpr double pyl = 60;  // radius and mass of the grain
constexpr int pocet = 21;   // discs: the grain and the molecules

// The dimples of a grain of pollen around (0, 0), spread evenly over the ball as the seeds of a
// sunflower are; towards its edge they are seen flatter.
void drawDimples(stage::Drawing& art, double radius) {
    constexpr int dimpleCount = 46;  // on the half that is seen
    constexpr double dimple = 5.2;   // px: its radius
    const double goldenAngle = stage::pi * (3 - std::sqrt(5));
    art.noLine();
    for (int i = 0; i < dimpleCount; ++i) {
        const double z = 1 - (i + 0.5) / dimpleCount, r = radius * 0.96 * std::sqrt(1 - z * z);
        const double c = std::cos(i * goldenAngle), s = std::sin(i * goldenAngle);
        const auto press = [&](stage::Colour colour, double alpha, double offset) {
            stage::Drawing circle;
            circle.fill(colour, alpha).circle(0, 0, dimple).endFill();
            art.add(circle, {z * c, z * s, -s, c, r * c + offset, r * s + offset});
        };
        press(0xFFF2CC, 0.55, 0.9);  // its far wall is lit
        press(0x9A6A1E, 0.42, 0);
    }
}

class BrownianMotion : public stage::Module {
public:
    BrownianMotion() : Module({640, 400}) {
        molecules.add(0xE8B44C, pyl);
        drawDimples(grain().vec->art, pyl);
        for (int i = 1; i < pocet; ++i) molecules.add(0x4C8FD6);
        // Molecules that get into the grain pass behind it.
        molecules.MCzahradka.raise(*grain().vec);
        molecules.MCzahradka.raise(path);
        molecules.start();
    }

private:
    kit::Disc& grain() { return molecules.poleKouli[0]; }

    // The grain in the middle, the molecules around it.
    void nastavitKoule() {
        const stage::Point middle{molecules.rect.width / 2, molecules.rect.height / 2};
        grain().vec->moveTo(middle);
        grain().rychlost = {};
        path.art.clear();
        path.art.fill(0).circle(middle, 3.5).endFill();  // from here it set out
        startPath();
        const auto deviation = [] { return 13 - 26 * stage::random(); };
        std::size_t i = 1;
        for (int row = 1; row <= 4; ++row) {
            for (int column = 1; column <= 6; ++column) {
                // The grain's own place stays free.
                if ((row == 2 || row == 3) && (column == 3 || column == 4)) continue;
                const double x = column * molecules.rect.width / 7 + deviation(),
                             y = row * molecules.rect.height / 5 + deviation();
                molecules.release(molecules.poleKouli[i++], {x, y});
            }
        }
    }

    void startPath() {
        path.pen.clear();
        path.pen.line(kit::edge).moveTo(grain().vec->place());
        segmentCount = 0;
    }

    // The path never ends. From time to time it becomes a picture, which doesn't grow.
    void extendPath() {
        path.pen.lineTo(grain().vec->place());
        if (++segmentCount < 4000) return;
        constexpr double resolution = 3;  // pixels of the picture in 1 px
        const stage::Rect& box = kit::MoleculeBox::rect;
        const auto picture = std::make_shared<stage::Pixels>(path.snapshot(
            int(box.width * resolution), int(box.height * resolution), box.x, box.y, resolution));
        path.art.clear();
        path.art.image(picture, box);
        startPath();
    }

    int segmentCount = 0;  // of the path since the last picture
    kit::MoleculeBox molecules{*this, [this] { nastavitKoule(); }, [this] { extendPath(); }};
    stage::Item& path = molecules.MCzahradka.add("cara");
};

}  // namespace

const stage::Registration here = stage::simulation<BrownianMotion>("mf_brownuv_pohyb");

}  // namespace mf_brownuv_pohyb
