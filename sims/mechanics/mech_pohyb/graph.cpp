#include "sims/mechanics/mech_pohyb/graph.h"

#include <algorithm>

#include "common/arrow.h"
#include "common/dashes.h"
#include "stage/formula.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mech_pohyb {

using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double presah = 20;  // px that an axis is longer than its scale
constexpr int nejvicePopisku = 10;
double velikostPisma(const Rozmer& r) { return r.drobny ? 8.5 : 10; }  // px

void carkovana(stage::Drawing& art, double dx, double dy) {
    kit::dashed(art, {}, {dx, dy}, {.width = 0.75, .colour = palette::softInk, .alpha = 0.8},
                {.dash = 4, .gap = 3});
}

}  // namespace

Graf::Graf(const Rozmer& r)
    : rozmer(r),
      osaX(add("osaX")),
      osaY(add("osaY")),
      MCpaprsekDilky(add("MCpaprsekDilky")),
      naznak(add("naznak")),
      MCpaprsekGraf(add("MCpaprsekGraf")),
      osaCisloX(add("osaCisloX")),
      osaCisloY(add("osaCisloY")),
      MCcarkovanaX(add("MCcarkovanaX")),
      MCcarkovanaY(add("MCcarkovanaY")),
      MCbod(add("MCbod")) {
    kit::arrow(osaX.art, {0, 0}, {r.delka + presah, 0}, 0, 1);
    kit::arrow(osaY.art, {0, 0}, {0, -r.vyska - presah}, 0, 1);
    const double pismo = velikostPisma(r);
    const auto cislo = [&](const std::string& name, TextFormat::Align align) {
        stage::Item& item = add(name);
        auto& text = item.add<stage::Text>(
            "cisloText", "", TextFormat{.size = pismo, .colour = palette::ink, .align = align});
        if (align == TextFormat::right) text.y = -pismo * 0.58;
        return Popisek{&item, &text};
    };
    for (int i = 0; i < nejvicePopisku; ++i) {
        cislaX.push_back(cislo("osaCisloX" + std::to_string(i), TextFormat::centre));
        cislaY.push_back(cislo("osaCisloY" + std::to_string(i), TextFormat::right));
    }
    osaCisloX.art.add(stage::formula("t [(s)]", pismo + 1, palette::ink),
                      stage::at(r.delka + 4, -23));  // above the arrow
    osaCisloY.moveTo(8, -r.vyska - presah - 2);
    carkovana(MCcarkovanaX.art, 0, r.vyska);
    MCcarkovanaX.y = -r.vyska;
    carkovana(MCcarkovanaY.art, r.delka, 0);
    MCcarkovanaY.x = -2;
    MCbod.art.line(1, palette::card).fill(palette::ink).circle(0, 0, 3.2).endFill();
}

void Graf::nastavOsy(double casovyRozsah, const char* velicina, const OsaHodnot& hodnoty) {
    osaCisloY.art.clear();
    osaCisloY.art.add(stage::formula(velicina, velikostPisma(rozmer) + 1, palette::ink));
    stage::Drawing& pen = MCpaprsekDilky.pen;
    pen.clear();
    const auto dilky = [&](int pocet, const Delitko& d, bool svisla) {
        const double delka = svisla ? rozmer.vyska : rozmer.delka;
        constexpr double nejhustsi = 2.5;  // px: closer ones would run into a black bar
        if (delka / (pocet * d.casti) < nejhustsi) return;
        // No line is thinner than a pixel of the screen: the fine ones are paler.
        pen.line(d.sirka, 0, std::min(1.0, d.sirka + 0.1));
        for (int i = 1; i <= pocet * d.casti; ++i) {
            const double misto = delka * i / (pocet * d.casti);
            if (svisla)
                pen.moveTo(-d.delka, -misto).lineTo(d.delka, -misto);
            else
                pen.moveTo(misto, -d.delka).lineTo(misto, d.delka);
        }
    };
    const bool m = rozmer.drobny, maly = rozmer.delka < 360;
    dilky(10, {10, 2, 0.3}, false);
    dilky(10, {2, 3, maly ? 0.5 : 0.6}, false);
    dilky(10, {1, m ? 4.0 : 5.0, m ? 0.6 : 1.0}, false);
    for (const Delitko& d : hodnoty.delitka) {
        if (d.casti > 1) dilky(hodnoty.popisku, d, true);
    }
    dilky(hodnoty.popisku, {1, maly ? 4.0 : 5.0, 0.5}, true);

    const int kazdy = rozmer.vyska / hodnoty.popisku < 8 ? 2 : 1;  // px: closer labels would touch
    for (int i = 0; i < nejvicePopisku; ++i) {
        cislaX[i].cisloText->setText(stage::text((i + 1) * casovyRozsah / 10));
        cislaX[i].item->moveTo((i + 1) * rozmer.delka / 10, 4);
        cislaY[i].item->visible = i < hodnoty.popisku && (i + 1) % kazdy == 0;
        cislaY[i].cisloText->setText(stage::text((i + 1) * hodnoty.krok));
        cislaY[i].item->moveTo(maly ? -5 : -6, -(i + 1) * rozmer.vyska / hodnoty.popisku);
    }
}

void Graf::zacniStopu(stage::Colour barva, double sirka, double hodnota) {
    posledni = {0, -hodnota * rozmer.vyska};
    navazuje = false;
    const auto stejna = [&](const Stopa& s) {
        return s.barva == barva && s.sirka == sirka && s.zacatek == posledni.y;
    };
    nyni = std::size_t(std::find_if(stopy.begin(), stopy.end(), stejna) - stopy.begin());
    if (nyni == stopy.size()) stopy.push_back({barva, sirka, posledni.y});
}

void Graf::naznac(stage::Colour barva, const std::vector<stage::Point>& prubeh) {
    naznak.pen.clear();
    if (stopy.size() != 1 || stopy[0].dosah > 0) return;
    naznak.pen.line(4, barva, 0.25);
    for (const stage::Point& p : prubeh) {
        const double x = p.x * rozmer.delka, y = -p.y * rozmer.vyska;
        &p == &prubeh.front() ? naznak.pen.moveTo(x, y) : naznak.pen.lineTo(x, y);
    }
    naznak.pen.noLine();
}

void Graf::pokracuj(double cas, double hodnota, double kurzorCas, double kurzorHodnota) {
    const stage::Point bod{cas * rozmer.delka, -hodnota * rozmer.vyska};
    if (nyni < stopy.size() && bod.x > stopy[nyni].dosah) {
        stage::Drawing& pen = MCpaprsekGraf.pen;
        if (!navazuje) pen.line(stopy[nyni].sirka, stopy[nyni].barva).moveTo(posledni);
        pen.lineTo(bod);
        stopy[nyni].dosah = bod.x;
        navazuje = true;
    }
    posledni = bod;
    kurzory(kurzorCas, kurzorHodnota);
}

void Graf::kurzory(double cas, double hodnota) {
    MCcarkovanaX.x = cas * rozmer.delka;
    MCcarkovanaY.y = -hodnota * rozmer.vyska;
    MCbod.moveTo(MCcarkovanaX.x, MCcarkovanaY.y);
}

void Graf::smaz() {
    MCpaprsekGraf.pen.clear();
    naznak.pen.clear();
    stopy.clear();
    kurzory(0, 0);
}

}  // namespace mech_pohyb
