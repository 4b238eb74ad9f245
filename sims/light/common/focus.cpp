#include "sims/light/common/focus.h"

#include "stage/formula.h"

namespace kit {

void kresliOhnisko(stage::Drawing& art, const char* znak, stage::Point kde, double velikost) {
    art.add(stage::formula(znak, velikost, barvaOhniska), stage::at(kde));
    art.fill(barvaOhniska).circle(0, 0, 2.4).endFill();
}

}  // namespace kit
