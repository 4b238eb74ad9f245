#include "sims/light/opt_lupa/construction.h"

namespace opt_lupa {

using stage::onLine;
using stage::Point;

MCgraphics_39::MCgraphics_39(const Points& points, double lineWidth)
    : Film(2), points(points), lineWidth(lineWidth) {
    rule(2, [this] { nastaveni(); });
}

void MCgraphics_39::nastaveni() {
    stop();
    pen.clear();
    pen.line(lineWidth, lightColour);
    ray.start(points.MCbod1);
    ray.aimAt(points.MCbod2);
    pozice = toLens;
    akceKresleni.start();
}

void MCgraphics_39::kresleni() {
    if (pozice == toLens) {
        const bool atLens = ray.growTo(points.MCbod2.x);
        ray.draw();
        if (!atLens) return;
        pen.lineTo(endX, onLine(endX, points.MCbod3, points.MCbod2));  // bent, at once and whole
        back.start(points.MCbod2);
        back.aimAt(points.MCbod3);
        dashes = {};
        pozice = backFromLens;
    } else if (pozice == backFromLens && dashBack()) {
        pen.moveTo(points.MCbod1.x, points.MCbod1.y);
        pen.lineTo(endX, onLine(endX, points.MCbod1, points.MCbod4));
        back.start(points.MCbod1);
        back.aimAwayFrom(points.MCbod4);
        dashes = {};
        pozice = backFromThing;
    } else if (pozice == backFromThing && dashBack()) {
        akceKresleni.stop();
    }
}

bool MCgraphics_39::dashBack() {
    if (back.growTo(points.MCbod3.x - presah)) {
        back.draw();  // the last piece is always seen
        return true;
    }
    back.draw(dashes);
    dashes.next();
    return false;
}

}  // namespace opt_lupa
