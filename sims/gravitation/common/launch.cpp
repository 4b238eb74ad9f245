#include "sims/gravitation/common/launch.h"

namespace kit {

Launch::Launch(stage::Item& scene, stage::Point at, double size, std::function<bool()> fire,
               std::function<void()> kresleni)
    : buttons(scene, at, size),
      fire(std::move(fire)),
      kresleni(std::move(kresleni)),
      akceKresleni(scene, [this] {
          if (state == flies) this->kresleni();
      }) {
    ringWhile(buttons.tlacitkoG, [this] { return state == flies; });
    buttons.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    akceKresleni.start();
}

void Launch::tlacitkoKlikG() {
    if (state == held || (state == ready && fire())) state = flies;
}

void Launch::tlacitkoKlikY() {
    if (state == ready && fire()) {
        state = held;
    } else if (state == flies || state == held) {
        state = held;
        kresleni();  // this step may end the throw
    }
}

}  // namespace kit
