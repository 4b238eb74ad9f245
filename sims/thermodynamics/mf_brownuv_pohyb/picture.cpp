#include "sims/thermodynamics/mf_brownuv_pohyb/picture.h"

#include <cmath>

namespace mf_brownuv_pohyb {

// Spread evenly over the ball as the seeds of a sunflower are; towards its edge they are seen
// flatter.
void kresliDulky(stage::Drawing& art, double polomer) {
    constexpr int pocet = 46;  // on the half that is seen
    constexpr double dulek = 5.2;
    const double zlatyUhel = stage::pi * (3 - std::sqrt(5));
    art.noLine();
    for (int i = 0; i < pocet; ++i) {
        const double z = 1 - (i + 0.5) / pocet, r = polomer * 0.96 * std::sqrt(1 - z * z);
        const double c = std::cos(i * zlatyUhel), s = std::sin(i * zlatyUhel);
        const auto vtisk = [&](stage::Colour barva, double alfa, double posun) {
            stage::Drawing kruh;
            kruh.fill(barva, alfa).circle(0, 0, dulek).endFill();
            art.add(kruh, {z * c, z * s, -s, c, r * c + posun, r * s + posun});
        };
        vtisk(0xFFF2CC, 0.55, 0.9);  // its far wall is lit
        vtisk(0x9A6A1E, 0.42, 0);
    }
}

}  // namespace mf_brownuv_pohyb
