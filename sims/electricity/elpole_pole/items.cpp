#include "sims/electricity/elpole_pole/items.h"

#include <algorithm>

#include "sims/electricity/elpole_pole/picture.h"
#include "stage/controls/button.h"
#include "stage/numbers.h"

namespace elpole_pole {

using stage::Drawing;

Castice::Castice(int znamenko, int cislo)
    : Film(
          2, [=](Drawing& art, int snimek) { kresliNaboj(art, znamenko, snimek == 2); }, false),
      cislo(cislo),
      MCznamenko(add<Film>(
          "MCznamenko", 10, [=](Drawing& art, int kolik) { kresliZnamenko(art, znamenko, kolik); },
          false)) {}

void Castice::ukazPocet(int kolik) { MCznamenko.goTo(std::min(kolik, 10)); }

CvektorEpole2::CvektorEpole2()
    : MCcara(add("MCcara")), MCsipka(add("MCsipka")), MCsenzor(add("MCsenzor")) {
    // Green with a white rim, so that it is told from the black ones below.
    constexpr stage::Colour zelena = 0x0B8A4B;
    MCcara.art.fill(0xFFFFFF).rect(0, -2.5, 100, 5).endFill();
    MCcara.art.fill(zelena).rect(0, -1.5, 100, 3).endFill();
    MCsipka.art.line(2, 0xFFFFFF).polygon({{9, 0}, {-3, -6}, {-3, 6}}).noLine();
    MCsipka.art.fill(zelena).polygon({{9, 0}, {-3, -6}, {-3, 6}}).endFill();
    kresliSenzor(MCsenzor.art, barvaSilocary);
    // Where the field is weak, the arrow is no longer than the ring.
    setOrder({&MCsenzor, &MCcara, &MCsipka});
    MCcara.visible = MCsipka.visible = false;
}

void CvektorEpole2::ukaz(double delka, double uhel) {
    MCcara.visible = MCsipka.visible = true;
    MCcara.setWidth(delka);
    MCsipka.x = delka;
    rotation = uhel;
}

CstitekFIpole::CstitekFIpole(double v, bool vlevo)
    : Film(
          4, [](Drawing& art, int snimek) { kresliStitek(art, snimek > 2, snimek % 2 == 0); },
          false),
      hodnota(
          add<stage::Text>("hodnota", "", stage::TextFormat{.align = stage::TextFormat::centre})) {
    constexpr double hrot = 6, okraj = 2;  // px
    const std::string text = (v > 0 ? "+" : "") + stage::text(v);
    const stage::TextFormat pismo{
        .size = 12, .colour = 0xFFFFFF, .bold = true, .align = stage::TextFormat::centre};
    stage::fitText(hodnota, text, pismo, delkaStitku - hrot - okraj);
    hodnota.moveTo((delkaStitku + (vlevo ? -hrot : hrot)) / 2, -hodnota.textSize().height / 2);
    goTo((v > 0 ? 3 : 1) + (vlevo ? 1 : 0));
}

}  // namespace elpole_pole
