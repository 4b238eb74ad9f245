#include "sims/gravitation/common/launch.h"

namespace kit {

Launch::Launch(stage::Item& scene, stage::Point at, double size, std::function<bool()> vystrel,
               std::function<void()> kresleni)
    : tlacitka(scene, at, size),
      vystrel(std::move(vystrel)),
      kresleni(std::move(kresleni)),
      akceKresleni(scene, [this] {
          if (akce) this->kresleni();
      }) {
    ringWhile(tlacitka.tlacitkoG, [this] { return akce; });
    tlacitka.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitka.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    akceKresleni.start();
}

void Launch::tlacitkoKlikG() {
    if (PAUZA)
        akce = true;
    else if (nastaveno && !akce && vystrel()) {
        akce = true;
        nastaveno = false;
    }
}

void Launch::tlacitkoKlikY() {
    const bool leti = !nastaveno;
    if (!leti) tlacitkoKlikG();
    akce = false;
    if (leti) kresleni();
    PAUZA = true;
}

}  // namespace kit
