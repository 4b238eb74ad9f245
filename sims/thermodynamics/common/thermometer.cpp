#include "sims/thermodynamics/common/thermometer.h"

#include "common/art.h"
#include "stage/palette.h"

namespace kit {

constexpr stage::Colour lih = 0xD8322B;  // the coloured spirit
constexpr double patka = 192.1;          // y of the column's foot

Thermometer::Thermometer(stage::Item& scene, const std::string& name, double x, double y) {
    stage::Item& teplomer = scene.add(name);
    teplomer.moveTo(x, y);
    stage::Drawing& t = teplomer.art;
    t.line(1.25, 0x8FA6B8).fill(0xFFFFFF, 0.9).roundRect(-11, -24, 22, 226, 11).endFill();
    t.line(1, stage::palette::ink);
    for (int d = 0; d <= 20; ++d) t.moveTo(11, 172 - 9 * d).lineTo(d % 5 ? 6 : 3, 172 - 9 * d);
    t.noLine();
    ball(t, 0, 202, 12, lih);
    stage::Item& MCcelsius = teplomer.add("MCcelsius");
    vrsek = &MCcelsius.add("vrsek");
    spodek = &MCcelsius.add("spodek");
    vrsek->art.fill(lih).path("M-3 4V2.4C-3-.8 3-.8 3 2.4V4Z").endFill();
    spodek->art.fill(lih).rect(-3, -100, 6, 100).endFill();
    spodek->y = patka;
    ukaz(studeny);
}

void Thermometer::ukaz(double y) {
    vrsek->y = y;
    spodek->setHeight(patka - y - vrsek->height() + 2);
}

}  // namespace kit
