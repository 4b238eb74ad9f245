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
void kresliDulky(stage::Drawing& art, double polomer) {
    constexpr int dulku = 46;      // on the half that is seen
    constexpr double dulek = 5.2;  // px: its radius
    const double zlatyUhel = stage::pi * (3 - std::sqrt(5));
    art.noLine();
    for (int i = 0; i < dulku; ++i) {
        const double z = 1 - (i + 0.5) / dulku, r = polomer * 0.96 * std::sqrt(1 - z * z);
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

class Brown : public stage::Module {
public:
    Brown() : Module({640, 400}) {
        zahradka.pridej(0xE8B44C, pyl);
        kresliDulky(zahradka.poleKouli[0].vec->art, pyl);
        for (int i = 1; i < pocet; ++i) zahradka.pridej(0x4C8FD6);
        // Molecules that get into the grain pass behind it.
        zahradka.MCzahradka.raise(*zahradka.poleKouli[0].vec);
        zahradka.MCzahradka.raise(cara);
        zahradka.zacni();
    }

private:
    void nastavitKoule() {
        kit::Disk& zrno = zahradka.poleKouli[0];
        zrno.vec->moveTo(zahradka.rect.width / 2, zahradka.rect.height / 2);
        zrno.rychlost = {};
        cara.art.clear();
        cara.art.fill(0).circle(zrno.vec->x, zrno.vec->y, 3.5).endFill();  // from here it set out
        zacniCaru();
        const auto odchylka = [] { return 13 - 26 * stage::random(); };
        std::size_t i = 1;
        for (int radek = 1; radek <= 4; ++radek) {
            for (int sloupec = 1; sloupec <= 6; ++sloupec) {
                // The grain is there.
                if ((radek == 2 || radek == 3) && (sloupec == 3 || sloupec == 4)) continue;
                const double x = sloupec * 500 / 7.0 + odchylka();
                zahradka.vypust(zahradka.poleKouli[i++], {x, 72 * radek + odchylka()});
            }
        }
    }

    void zacniCaru() {
        const stage::Item& zrno = *zahradka.poleKouli[0].vec;
        cara.pen.clear();
        cara.pen.line(kit::edge).moveTo(zrno.x, zrno.y);
        useku = 0;
    }

    // The path never ends. What is long past is kept as a picture, which doesn't grow.
    void prodluzCaru() {
        const stage::Item& zrno = *zahradka.poleKouli[0].vec;
        cara.pen.lineTo(zrno.x, zrno.y);
        if (++useku < 4000) return;
        constexpr double jemnost = 3;  // pixels of the picture in 1 px
        const stage::Rect& box = kit::Zahradka::rect;
        const auto obraz = std::make_shared<stage::Pixels>(cara.snapshot(
            int(box.width * jemnost), int(box.height * jemnost), box.x, box.y, jemnost));
        cara.art.clear();
        cara.art.image(obraz, box);
        zacniCaru();
    }

    int useku = 0;  // of the path since the last picture
    kit::Zahradka zahradka{*this, [this] { nastavitKoule(); }, [this] { prodluzCaru(); }};
    stage::Item& cara = zahradka.MCzahradka.add("cara");
};

}  // namespace

const stage::Registration here = stage::simulation<Brown>("mf_brownuv_pohyb");

}  // namespace mf_brownuv_pohyb
