#include "sims/light/opt_lupa/construction.h"

namespace opt_lupa {

using stage::onLine;
using stage::Point;

MCgraphics_39::MCgraphics_39(const Body& body, double sirka) : Film(2), body(body), sirka(sirka) {
    rule(2, [this] { nastaveni(); });
}

void MCgraphics_39::nastaveni() {
    stop();
    pen.clear();
    pen.line(sirka, barva);
    paprsek.start(body.MCbod1);
    paprsek.aimAt(body.MCbod2);
    pozice = 0;
    akce = true;
    akceKresleni.start();
}

void MCgraphics_39::kresleni() {
    if (pozice == 0) {
        const bool uCocky = paprsek.growTo(body.MCbod2.x);
        paprsek.draw();
        if (!uCocky) return;
        pen.lineTo(konec, onLine(konec, body.MCbod3, body.MCbod2));  // bent, at once and whole
        zpet.start(body.MCbod2);
        zpet.aimAt(body.MCbod3);
        carky = {};
        pozice = 1;
    } else if (pozice == 1 && carkuj()) {
        pen.moveTo(body.MCbod1.x, body.MCbod1.y);
        pen.lineTo(konec, onLine(konec, body.MCbod1, body.MCbod4));
        zpet.start(body.MCbod1);
        zpet.aimAwayFrom(body.MCbod4);
        carky = {};
        pozice = 2;
    } else if (pozice == 2 && carkuj()) {
        pozice = 3;
        akce = false;
    }
}

bool MCgraphics_39::carkuj() {
    if (zpet.growTo(body.MCbod3.x - presah)) {
        zpet.draw();  // the last piece is always seen
        return true;
    }
    zpet.draw(carky);
    carky.next();
    return false;
}

}  // namespace opt_lupa
