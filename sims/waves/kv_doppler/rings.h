// The rings of sound that the source has sent out, one a frame.
#pragma once

#include <array>
#include <string>

#include "common/backdrop.h"
#include "sims/waves/common/rings.h"
#include "sims/waves/kv_doppler/model.h"

namespace kv_doppler {

constexpr double overhang = 600;  // px that an upright phone shows above and below the scene

class Rings {
public:
    explicit Rings(stage::Item& scene) : seen(scene.add("seenRings")) { vytvoritVlny(scene); }

    // What lies below this y hides them.
    void showDownTo(double y) {
        bottom = y;
        seen.clip = stage::Rect{-kit::beyond, top, 2 * kit::beyond, bottom - top};
    }

    // A step: one more begins at the source, and all of them grow. `step`: px that it moves.
    void pohybVln(stage::Point source, double step) {
        constexpr double largest = 1000;  // px: a radius that is past all screens
        kit::Ring& newest = *rings[pocet];
        newest.moveTo(source);
        newest.radius = 0;
        newest.visible = true;
        pocet = (pocet + 1) % pocetVln;
        for (kit::Ring* ring : rings) {
            ring->radius += prirustek_vlna;
            ring->visible = ring->visible && ring->radius < largest;
        }
        draw(strongEvery(step));
    }

    // Each `every`th ring is strong, the black ones always are; the others are pale.
    void draw(int every) {
        enum Look { pale, strong, black };
        seen.pen.clear();
        for (const Look look : {pale, strong, black}) {
            seen.pen.line(1, look == black ? 0 : kit::ringBlue, look == pale ? paleStrength : 1);
            for (int i = 0; i < pocetVln; ++i) {
                const kit::Ring& ring = *rings[i];
                const Look its = ring.isBlack() ? black : i % every == 0 ? strong : pale;
                if (ring.visible && its == look)
                    kit::ringBetween(seen.pen, ring.place(), ring.radius, top, bottom);
            }
        }
    }

    void zrusitVlny() {  // hides them; the next one is the first again
        for (kit::Ring* ring : rings) ring->visible = false;
        seen.pen.clear();
        pocet = 0;
    }

    double paleStrength = 1;  // of pale rings

private:
    static constexpr int pocetVln = 100;  // rings
    static constexpr int mezera = 10;     // every tenth ring is black
    static constexpr double prirustek_vlna = rychlostZvuku * prirustek;  // px: of a radius
    static constexpr double top = -overhang;

    void vytvoritVlny(stage::Item& scene) {  // makes them
        for (int i = 0; i < pocetVln; ++i)
            rings[i] = &scene.add<kit::Ring>("MCvlna" + std::to_string(i), i % mezera == 0);
        zrusitVlny();
    }
    // Each ring is where the next larger one was, so that one sees them move on with their source
    // only. Where more than three a second come by, the sky would flicker if all were strong.
    static int strongEvery(double step) {
        const double met = fps * step / (prirustek_vlna - step);  // a second, ahead of the source
        return met < 3 ? 1 : 5;
    }

    stage::Item& seen;  // all of them, as they are drawn
    std::array<kit::Ring*, pocetVln> rings{};
    int pocet = 0;  // the next ring
    double bottom = 0;
};

}  // namespace kv_doppler
