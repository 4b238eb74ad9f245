#include "sims/waves/kv_doppler/listener.h"

#include <algorithm>

#include "common/art.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_doppler {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double polomer = 20;  // px: of the disc that a finger finds

void kresliVolbu(Drawing& art, int snimek) {
    if (snimek == 2) return;
    art.line(3.5, palette::step).fill(0xFFFFFF, 0.9).circle(0, 0, polomer - 2).endFill().noLine();
}

}  // namespace

MCvolci_13::MCvolci_13(Draw postava)
    : Film(2, kresliVolbu, false),
      Btlacitko(add<stage::Button>("Btlacitko", "", 2 * polomer, 2 * polomer)),
      postava(add<Film>("postava", 2, std::move(postava), false)) {
    Btlacitko.moveTo(-polomer, -polomer);
    Btlacitko.setLook([](Drawing& art, stage::ButtonState stav) {
        const bool dole = stav == stage::ButtonState::pressed;
        art.line(1.25, palette::softInk).fill(dole ? palette::accentSoft : 0xFFFFFF, 0.75);
        art.circle(polomer, polomer, polomer - 2).endFill().noLine();
    });
    this->postava.finger = stage::Finger::through;
}

void MCvolci_13::zvol(bool ano) {
    goTo(ano ? 1 : 2);
    postava.goTo(frame());
    Btlacitko.visible = !ano;
    zmacknuto = ano;
}

Frekvence::Frekvence(stage::Item& scene, const char* skupina, const char* jmeno)
    : item(scene.add(skupina)),
      text(kit::addValue(item, jmeno, "f'", "[Hz]", 0, 0)),
      symbol(text.x),
      jednotka(stage::formulaWidth("[Hz]", text.format().size) + 0.27 * text.format().size) {
    item.finger = stage::Finger::through;
}

void Frekvence::ukaz(double hertzu) {
    text.setText(stage::text(hertzu));
    nakresli();
}

void Frekvence::nad(stage::Point spicka) {
    dole = false;
    item.moveTo(spicka);
    nakresli();
}

void Frekvence::pod(stage::Point spicka) {
    dole = true;
    item.moveTo(spicka);
    nakresli();
}

void Frekvence::nakresli() {
    constexpr double okraj = 8, vyska = 28, hrot = 9, roh = 8;       // px
    const double pismo = symbol + text.textSize().width + jednotka;  // px
    const double sirka = pismo + 2 * okraj, scena = kit::Sizes::of(item).scene * 1.6;
    // From the tip.
    const double vlevo = std::clamp(item.x - sirka / 2, okraj, scena - okraj - sirka) - item.x;
    const double nahore = dole ? hrot : -hrot - vyska;
    const double kraj = dole ? hrot : -hrot, presah = dole ? 0.5 : -0.5;  // y where the tip begins
    text.moveTo(vlevo + okraj + symbol, nahore + (vyska - text.textSize().height) / 2);

    Drawing& art = item.art;
    art.clear();
    art.line(1, palette::rule).fill(palette::card);
    art.roundRect(vlevo, nahore, sirka, vyska, roh).endFill();
    const double pata = std::clamp(0.0, vlevo + roh + 6, vlevo + sirka - roh - 6);
    art.fill(palette::card)
        .moveTo(pata - 6, kraj + presah)
        .lineTo(0, 0)
        .lineTo(pata + 6, kraj + presah);
    art.endFill().line(1.5, palette::card).moveTo(pata - 5, kraj).lineTo(pata + 5, kraj).noLine();
}

}  // namespace kv_doppler
