#include "sims/magnetism/common/generator_run.h"

#include "common/art.h"
#include "common/magnet.h"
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

void kresliBarvyMagnetu(stage::Drawing& art, int barva, bool severVlevo) {
    const stage::Colour jih = barva == 1 ? southPole : greenSouthPole;
    card(art, {0, 0, 48, 44});
    art.fill(severVlevo ? northPole : jih).rect(8, 15, 16, 14);
    art.fill(severVlevo ? jih : northPole).rect(24, 15, 16, 14).endFill();
}

namespace {

// The speed's card: an arrow that turns as the machine does, and room for the slider.
void kresliKartu(stage::Drawing& art, stage::Point posuvnik, double delka, bool protiHodinam) {
    const auto [x, y] = posuvnik;
    card(art, {x - 60, y - 22, delka + 82, 44});
    stage::Drawing sipka;
    sipka.line(2.5, stage::palette::softInk).arc(0, 0, 11, 40, 330).noLine();
    sipka.fill(stage::palette::softInk).polygon({{15, 1}, {3, -5}, {14, -12}}).endFill();
    art.add(sipka, {protiHodinam ? -1.0 : 1.0, 0, 0, 1, x - 36, y});
}

}  // namespace

GeneratorRun::GeneratorRun(stage::Item& scene, stage::Slider& rychlost, double x, double y, Prace p)
    : prace(std::move(p)), akceKresleni(scene, [this] {
          if (kreslit && prace.tociSe()) prace.kresleni();
      }) {
    kresliKartu(scene.art, {x, y}, rychlost.ownWidth(), prace.protiHodinam);
    rychlost.moveTo(x, y);
    rychlost.setThumb(29);
    rychlost.onThumbPress = [this] {
        prace.skryjStopy();
        kreslit = false;
    };
    rychlost.onThumbRelease = [this] {
        prace.nastaveni();
        pokracuj();
    };
    stage::Point misto = lowerLeft(scene);
    const auto tlacitko = [&](const char* jmeno, Run druh, auto poklepani) {
        stage::Button& b = addRunButton(scene, jmeno, druh, misto.x, misto.y);
        b.onTap = [poklepani](auto&) { poklepani(); };
        misto.x += 52;
        return &b;
    };
    stage::Button* tlacitkoG = tlacitko("tlacitkoG", Run::go, [this] {
        prace.nastaveni();
        kreslit = kresliloSe = true;
    });
    ringWhile(*tlacitkoG, [this] { return kreslit && prace.tociSe(); });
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
