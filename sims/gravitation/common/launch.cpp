#include "sims/gravitation/common/launch.h"

namespace kit {

Launch::Launch(stage::Item& scene, stage::Point at, double size, std::function<bool()> hasSpeed,
               std::function<void()> fire, std::function<void()> kresleni)
    : buttons(scene, at, size),
      hasSpeed(std::move(hasSpeed)),
      fire(std::move(fire)),
      kresleni(std::move(kresleni)),
      akceKresleni(scene, [this] {
          if (state == flies) this->kresleni();
      }) {
    ringWhile(buttons.tlacitkoG, [this] { return state == flies; });
    // Without speed only yellow lets it fall: held first, then on by green.
    paleWhile({&buttons.tlacitkoG},
              [this] { return state == over || (state == ready && !this->hasSpeed()); });
    paleWhile({&buttons.tlacitkoY}, [this] { return state == over; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    akceKresleni.start();
}

void Launch::tlacitkoKlikG() {
    if (state == ready) fire();
    state = flies;
}

void Launch::tlacitkoKlikY() {
    if (state == ready) {
        fire();
        state = held;
    } else {
        state = held;
        kresleni();  // this step may end the throw
    }
}

}  // namespace kit
