#include "sims/relativity/str_kontrakce/lines.h"

#include <algorithm>

#include "common/arrow.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace str_kontrakce {

Cara::Cara(stage::Colour barva, double tloustka, bool doleva)
    : barva(barva), tloustka(tloustka), doleva(doleva) {
    finger = stage::Finger::through;
    setWidth(1);
}

void Cara::setWidth(double sirka) {
    delka = std::max(sirka, 0.0);
    art.clear();
    const double kam = doleva ? -delka : delka, hrot = std::min(delka, 3.5 * tloustka);
    const double krk = kam - (doleva ? -hrot : hrot);
    art.fill(barva).rect(std::min(0.0, krk), -tloustka / 2, std::abs(krk), tloustka).endFill();
    art.fill(barva).polygon({{kam, 0}, {krk, -1.4 * tloustka}, {krk, 1.4 * tloustka}}).endFill();
}

std::optional<stage::Rect> Cara::box() const {
    return stage::Rect{doleva ? -delka : 0, -tloustka / 2, delka, tloustka};
}

Popis::Popis(const std::string& velicina, stage::Colour barva, Strana strana)
    : velicina(velicina),
      barva(barva),
      strana(strana),
      textove(add<stage::Text>("textove", "",
                               stage::TextFormat{.size = 16, .colour = barva, .bold = true})) {
    finger = stage::Finger::through;
}

void Popis::ukaz(double hodnota) {
    textove.setText(stage::text(stage::rounded(hodnota, 2)));
    const stage::Drawing symbol = stage::formula(velicina + " =", 16, barva);
    const stage::Drawing jednotka = stage::formula("[cm]", 16, barva);
    const double pred = symbol.bounds().right() + 5, za = pred + textove.textSize().width + 4,
                 sirka = za + jednotka.bounds().right();
    const double odkud = strana == odX ? 0 : -sirka;
    textove.x = odkud + pred;
    art.clear();
    if (!naKarte) art.fill(0xFFFFFF, 0.75).roundRect(odkud - 3, -1, sirka + 6, 21, 4).endFill();
    art.add(symbol, stage::at(odkud, 0)).add(jednotka, stage::at(odkud + za, 0));
}

}  // namespace str_kontrakce
