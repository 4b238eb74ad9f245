#include "sims/magnetism/common/generator_run.h"

#include "common/art.h"
#include "common/run_buttons.h"

namespace kit {

Krivka::Krivka(stage::Item& graf, const std::string& cislo, stage::Colour barva)
    : MCpaprsek(graf.add("MCpaprsek" + cislo)), MCstopa(graf.add("MCstopa" + cislo)), barva(barva) {
    ball(MCstopa.art, 0, 0, 5, barva);
}

void Krivka::zacni(double y) {
    MCpaprsek.art.clear();
    MCpaprsek.art.line(1, barva).moveTo(0, y);
    MCstopa.moveTo(0, y);
}

void Krivka::bod(double x, double y, bool kreslit) {
    if (kreslit) MCpaprsek.art.lineTo(x, y);
    MCstopa.moveTo(x, y);
    MCstopa.visible = true;
}

GeneratorRun::GeneratorRun(stage::Item& scene, stage::Slider& rychlost, double x, double y, Prace p)
    : prace(std::move(p)), akceKresleni(scene, [this] {
          if (kreslit && prace.tociSe()) prace.kresleni();
      }) {
    rychlost.setThumb(29);
    rychlost.onPress = [this](auto&) {
        prace.skryjStopy();
        kreslit = false;
    };
    rychlost.onRelease = [this](auto&) {
        prace.nastaveni();
        pokracuj();
    };
    const auto tlacitko = [&](const char* jmeno, Run druh, auto poklepani) {
        stage::Button& b = addRunButton(scene, jmeno, druh, x, y);
        b.onTap = [poklepani](auto&) { poklepani(); };
        x += 52;
        return &b;
    };
    tlacitko("tlacitkoG", Run::go, [this] {
        prace.nastaveni();
        kreslit = kresliloSe = true;
    });
    tlacitkoY = tlacitko("tlacitkoY", Run::pause, [this] { kreslit = !kreslit; });
    tlacitko("tlacitkoB", Run::oneStep, [this] {
        zastav();
        prace.kresleni();
    });
    tlacitko("tlacitkoR", Run::reset, [this] {
        prace.nastaveni();
        zastav();
    });
    akceKresleni.start();
}

void GeneratorRun::pokracuj() {
    if (!prace.tociSe())
        kreslit = false;
    else if (kresliloSe)
        kreslit = true;
}

}  // namespace kit
