#include "sims/electricity/ele_obvod/meter.h"

#include <cmath>

#include "common/art.h"
#include "common/circuit.h"
#include "sims/electricity/ele_obvod/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double sirka = 160, vyska = 150;                   // px
constexpr double poloha[]{80, 121, 39};                      // x of the switch on its frames
constexpr double drazka = -52, cislice = 30, rozestup = 24;  // y of the switch; px of the digits
constexpr double zdirky[]{138, 96};                          // x of the plugs, red and black
constexpr Colour zhasnuto = 0x352A2F;

void kresliSkrin(Drawing& art) {
    art.fill(palette::ink, 0.2).roundRect(5, 7 - vyska, sirka, vyska, 14).endFill();
    kit::plate(art, {0, -vyska, sirka, vyska}, 14, 0xE8B62F);
    for (const double x : zdirky) {
        const Colour barva = x == zdirky[0] ? kit::toPlus : kit::toMinus;
        kit::plate(art, {x - 9, -vyska - 4, 18, 9}, 3, barva);
    }
}

void kresliVolby(Drawing& art) {
    dotyk(art, sirka / 2, -48, sirka, 92);
    art.line(1.25, kit::tone(palette::steel).edge)
        .fill(0x2B333D)
        .roundRect(18, drazka - 13, 124, 26, 13);
    art.endFill().noLine();
    const auto napis = [&](const char* text, double x, double velikost, Colour barva) {
        const stage::TextFormat format{.size = velikost, .colour = barva, .bold = true};
        art.add(stage::outlines(text, format),
                stage::at(x - stage::measure(text, format).width / 2, -36));
    };
    napis("V", poloha[Merak::napeti - 1], 24, palette::ink);
    napis("0", poloha[Merak::vypnuty - 1], 20, palette::ink);
    napis("A", poloha[Merak::proud - 1], 24, palette::ink);
}

void kresliPrepinac(Drawing& art, int snimek) {
    const double x = poloha[snimek - 1];
    if (snimek != Merak::vypnuty)
        art.fill(palette::go, 0.85).roundRect(20, drazka - 11, 120, 22, 11).endFill();
    kit::ball(art, x, drazka, 15, 0xF2F4F6);
    art.line(1.5, palette::softInk);
    for (const double dx : {-4.0, 0.0, 4.0})
        art.moveTo(x + dx, drazka - 5).lineTo(x + dx, drazka + 5);
    art.noLine();
}

Film::Draw svetlo(std::function<void(Drawing&)> tvar) {
    return [tvar](Drawing& art, int snimek) {
        art.fill(snimek == 2 ? kit::litRed : zhasnuto);
        tvar(art);
        art.endFill();
    };
}

}  // namespace

Merak::Merak(int poradi, Point kde)
    : poradi(poradi),
      pomer(poradi == 0 ? 0.9 : 0.79),
      MCva(add("MCva")),
      MCprepinac(add<Film>("MCprepinac", 3, kresliPrepinac, false)),
      MCdisplej(add("MCdisplej")),
      MCs{},
      MCtecka{},
      MCminus(MCdisplej.add<Film>("MCminus", 2, svetlo([](Drawing& d) { d.rect(0, -2, 11, 4); }),
                                  false)),
      cteni(MCdisplej.add<stage::Text>("cteni")),
      MCjednotka(add<Film>(
          "MCjednotka", 3,
          [](Drawing& d, int snimek) {
              constexpr const char* jednotky[]{"", "mA", "V"};
              d.add(stage::outlines(jednotky[snimek - 1],
                                    {.size = 22, .colour = kit::litRed, .bold = true}));
          },
          false)) {
    moveTo(kde);
    setScale(pomer);
    kresliSkrin(art);
    kresliVolby(MCva.art);
    MCva.handCursor = true;
    MCva.onTap = [this](const stage::Touch& t) {
        tlacitkoKlikVA(t.at.x < 70 ? napeti : t.at.x > 90 ? proud : vypnuty);
    };
    MCprepinac.finger = stage::Finger::through;  // a knob that is pulled counts where it is let go

    MCdisplej.moveTo(8, -vyska + 12);
    MCdisplej.art.line(1, 0x0C1116).fill(kit::displayBlack).roundRect(0, 0, 144, 46, 5);
    MCdisplej.art.endFill().noLine();
    MCminus.moveTo(6, 23);
    for (int i = 0; i < 3; ++i) {
        MCs[i] = &MCdisplej.add<kit::SegmentDigit>(
            "MCs" + std::to_string(i), cislice,
            kit::SegmentDigit::Frames{{zhasnuto, kit::litRed}, 1});
        MCs[i]->moveTo(22 + rozestup * i, 8);
        if (i == 2) continue;
        MCtecka[i] = &MCdisplej.add<Film>("MCtecka" + std::to_string(i), 2,
                                          svetlo([](Drawing& d) { d.circle(0, 0, 2.3); }), false);
        MCtecka[i]->moveTo(22 + rozestup * i + 19.5, 8 + cislice - 2.3);
    }
    cteni.visible = false;
    MCjednotka.moveTo(104, -vyska + 22);

    for (int i = 0; i < 2; ++i) {
        MCbananekVA[i] = &add("MCbananekVA" + std::to_string(i));
        Item& bananek = *MCbananekVA[i];
        bananek.moveTo(zdirky[i], -vyska - 22);
        Drawing vetsi;
        kresliBananek(vetsi, i == 0 ? kit::toPlus : kit::toMinus);
        bananek.art.add(vetsi, {1.6, 0, 0, 1.6, 0, 0});
        dotyk(bananek.art, 0, 8, 42, 44);
        bananek.handCursor = true;
        bananek.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    }
    znovunastav();
}

Point Merak::bodNaScene(int bananek) const {
    return place() + MCbananekVA[bananek]->place() * pomer;
}

void Merak::nastav(Rezim r) { MCprepinac.goTo(r); }

void Merak::znovunastav() {
    for (Item* bananek : MCbananekVA) bananek->visible = false;
    nastav(vypnuty);
    vypnoutDisplej();
}

void Merak::zapisDisplay(double x) {
    MCjednotka.goTo(rezim());
    const double velikost = std::abs(x);
    if (velikost > 999) return nastavError();
    // Three digits in all: 0.05, 45.0, 200.
    std::string text = stage::text(velikost);
    std::size_t tecka = text.find('.');
    if (tecka != text.npos) text.erase(tecka, 1);
    if (velikost >= 100)
        tecka = text.npos;
    else if (tecka == text.npos)
        tecka = text.size();
    if (text.size() < 3) text.resize(3, '0');
    ukazZnaky(text, tecka == text.npos ? -1 : int(tecka), x < 0);
}

void Merak::nastavError() { ukazZnaky("Err", -1, false); }

void Merak::vypnoutDisplej() {
    ukazZnaky("   ", -1, false);
    MCjednotka.goTo(vypnuty);
}

// The point stands behind so many digits; -1: nowhere.
void Merak::ukazZnaky(const std::string& znaky, int tecka, bool minus) {
    for (std::size_t i = 0; i < MCs.size(); ++i) MCs[i]->show(znaky[i], 2);
    for (int i = 0; i < 2; ++i) MCtecka[i]->goTo(tecka == i + 1 ? 2 : 1);
    MCminus.goTo(minus ? 2 : 1);
    std::string cele = (minus ? "-" : "") + znaky;
    if (tecka > 0) cele.insert(std::size_t(tecka) + minus, ".");
    cteni.setText(znaky == "   " ? "" : cele);
}

}  // namespace ele_obvod
