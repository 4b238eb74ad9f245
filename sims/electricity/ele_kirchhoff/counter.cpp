#include "sims/electricity/ele_kirchhoff/counter.h"

#include "common/run_buttons.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

namespace {

// px, along the row
constexpr double tlacitko = 39;
constexpr double znakX = 18, zpetX = 44, textX = 83, sirkaTextu = 40, vpredX = 123;
constexpr double prepinacX = 192, smerX = 240;

// The sum that each law is about.
void kresliPrepinac(stage::Drawing& art, int snimek) {
    const bool zapnuto = snimek == 2;
    art.line(1, palette::accent)
        .fill(zapnuto ? palette::accent : palette::card)
        .roundRect(0.5, 0.5, tlacitko - 1, tlacitko - 1, 9)
        .endFill();
    art.line(3.5, zapnuto ? palette::card : palette::accent)
        .polyline({{28, 14}, {28, 10.5}, {12, 10.5}, {20, 19.5}, {12, 28.5}, {28, 28.5}, {28, 25}})
        .noLine();
}

}  // namespace

Pocitadlo::Pocitadlo(stage::Item& scene, const std::string& name, stage::Point at,
                     const Vzhled& vzhled)
    : panel(scene.add(name)),
      hodnotaText(panel.add<stage::Text>(
          "hodnotaText", "",
          stage::TextFormat{.size = 24, .bold = true, .align = stage::TextFormat::centre},
          sirkaTextu, 30.0)) {
    panel.moveTo(at);
    stage::Drawing znak;
    vzhled.znak(znak);
    panel.art.add(znak, stage::at(znakX, tlacitko / 2));
    for (const bool vpred : {false, true}) {
        auto& krok = kit::addArrowButton(panel, vpred ? "bVyberVpred" : "bVyberZpet", vpred,
                                         vpred ? vpredX : zpetX, 0, tlacitko, tlacitko);
        krok.onTap = [this, vpred](auto&) { onKrok(vpred); };
    }
    hodnotaText.moveTo(textX, 6);
    if (vzhled.maRovnici) {
        MCvyberVetve = &panel.add<stage::Film>("MCvyberVetve", 2, kresliPrepinac, false);
        MCvyberVetve->moveTo(prepinacX, 0);
        MCvyberVetve->goTo(2);
        MCvyberVetve->handCursor = true;
        MCvyberVetve->onTap = [this](auto&) { onPrepinac(); };
    }
    if (vzhled.sipka) {
        pridejSmer("bVyberSmer1", true, vzhled);
        pridejSmer("bVyberSmer2", false, vzhled);
    }
}

void Pocitadlo::pridejSmer(const char* name, bool smer, const Vzhled& vzhled) {
    auto& tlacitkoSmeru = panel.add<stage::Button>(name, "", tlacitko, tlacitko);
    tlacitkoSmeru.moveTo(smerX, 0);
    tlacitkoSmeru.setLook(
        [smer, sipka = vzhled.sipka](stage::Drawing& art, stage::ButtonState state) {
            art.line(1, palette::rule)
                .fill(state == stage::ButtonState::pressed ? palette::rule : palette::accentSoft)
                .roundRect(0.5, 0.5, tlacitko - 1, tlacitko - 1, 9)
                .endFill()
                .noLine();
            stage::Drawing znak;
            sipka(znak, smer);
            art.add(znak, stage::at(tlacitko / 2, tlacitko / 2));
        });
    tlacitkoSmeru.onTap = [this](auto&) { onSmer(); };
    (smer ? bVyberSmer1 : bVyberSmer2) = &tlacitkoSmeru;
}

// None, all, the first one, ..., the last one, none.
void Pocitadlo::krok(bool vpred, int pocet) {
    int dalsi = vyber + (vpred ? 1 : -1);
    if (dalsi >= pocet) dalsi = zadny;
    if (dalsi < zadny) dalsi = pocet - 1;
    nastav(dalsi);
}

void Pocitadlo::nastav(int kam) {
    vyber = kam;
    hodnotaText.setText(vyber == zadny ? "0" : vyber == vsechny ? "☺" : std::to_string(vyber + 1));
    ukazPrepinac(false);
    skryjSmer();
}

void Pocitadlo::ukazPrepinac(bool ukaz) {
    if (MCvyberVetve) MCvyberVetve->visible = ukaz;
}

void Pocitadlo::ukazSmer(bool smer) {
    bVyberSmer1->visible = smer;
    bVyberSmer2->visible = !smer;
}

void Pocitadlo::skryjSmer() {
    if (bVyberSmer1) bVyberSmer1->visible = bVyberSmer2->visible = false;
}

}  // namespace ele_kirchhoff
