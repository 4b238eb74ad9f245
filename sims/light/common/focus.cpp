#include "sims/light/common/focus.h"

#include "stage/formula.h"

namespace kit {

void kresliNapis(stage::Drawing& art, const char* znak, stage::Point kde, stage::Colour barva,
                 stage::Colour podklad, double v) {
    const double sirka = stage::formulaWidth(znak, v);
    art.fill(podklad, 0.7).roundRect(kde.x - 2, kde.y + 1, sirka + 4, v + 2, 4).endFill();
    art.add(stage::formula(znak, v, barva), stage::at(kde));
}

void kresliOhnisko(stage::Drawing& art, const char* znak, stage::Point kde, stage::Colour podklad) {
    kresliNapis(art, znak, kde, barvaOhniska, podklad);
    art.fill(barvaOhniska).circle(0, 0, 2.4).endFill();
}

}  // namespace kit
