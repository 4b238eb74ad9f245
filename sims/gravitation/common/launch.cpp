#include "sims/gravitation/common/launch.h"

namespace kit {

Launch::Launch(stage::Item& scene, stage::Point at, double size, std::function<bool()> fire,
               std::function<void()> kresleni)
    : buttons(scene, at, size),
      fire(std::move(fire)),
      kresleni(std::move(kresleni)),
      akceKresleni(scene, [this] {
          if (akce) this->kresleni();
      }) {
    ringWhile(buttons.tlacitkoG, [this] { return akce; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    akceKresleni.start();
}

void Launch::tlacitkoKlikG() {
    if (PAUZA)
        akce = true;
    else if (isReady && !akce && fire()) {
        akce = true;
        isReady = false;
    }
}

void Launch::tlacitkoKlikY() {
    const bool flies = !isReady;
    if (!flies) tlacitkoKlikG();
    akce = false;
    if (flies) kresleni();
    PAUZA = true;
}

}  // namespace kit
