#include "sims/electricity/ele_kirchhoff/value_display.h"

#include "sims/electricity/common/resistor.h"
#include "stage/film.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_kirchhoff {

using stage::Film;
using stage::Item;

namespace {

constexpr double vyskaCislic = 20;             // px, of the letters
constexpr double misto = 0.556 * vyskaCislic;  // px from digit to digit

// "0" to "9", "nic", "ohm", "volt", "kilo", "mega"
constexpr const char* znaky[] = {"0", "1", "2", "3", "4", "5", "6", "7",
                                 "8", "9", "",  "Ω", "V", "k", "M"};
constexpr int nic = 11, ohm = 12, volt = 13, kilo = 14, mega = 15;

double sirkaZnaku(int snimek) {
    return stage::measure(znaky[snimek - 1], {.size = vyskaCislic, .bold = true}).width;
}

Film& pridejZnak(Item& hodnota, int i) {
    return hodnota.add<Film>(
        "MCcislo" + std::to_string(i), int(std::size(znaky)),
        [](stage::Drawing& art, int snimek) {
            art.add(
                stage::outlines(znaky[snimek - 1],
                                {.size = vyskaCislic, .colour = stage::palette::ink, .bold = true}),
                stage::at(0, -0.19 * vyskaCislic));
        },
        false);
}

}  // namespace

Item& pridejHodnotu(Item& kam) {
    Item& hodnota = kam.add("MChodnota");
    for (int i = 0; i < 5; ++i) pridejZnak(hodnota, i);
    hodnota.add("MCtecka")
        .art.fill(stage::palette::ink)
        .circle(0, 0.7 * vyskaCislic - 1.7, 1.7)
        .endFill();
    return hodnota;
}

double napisHodnotu(Item& hodnota, const Hodnota& h, bool jeNapeti) {
    const std::string cifry = h.cifry.substr(0, 3);
    const int prazdnych = 3 - int(cifry.size());
    double x = 0;
    Item& tecka = *hodnota.find("MCtecka");
    tecka.visible = h.tecka > 0;
    for (int i = 0; i < 3; ++i) {
        if (h.tecka == i && tecka.visible) {
            tecka.x = x + 1.5;
            x += 3;
        }
        Film& cislo = hodnota.get<Film>("MCcislo" + std::to_string(i));
        cislo.goTo(i < prazdnych ? nic : cifry[i - prazdnych] - '0' + 1);
        cislo.x = x;
        if (i >= prazdnych) x += misto;
    }
    const int jednotka = jeNapeti ? volt : ohm;
    const int predpona = h.nasobek == 0 ? jednotka : h.nasobek == 1 ? kilo : mega;
    x += 3;
    for (const int i : {3, 4}) {
        Film& znak = hodnota.get<Film>("MCcislo" + std::to_string(i));
        znak.goTo(i == 3 ? predpona : h.nasobek == 0 ? nic : jednotka);
        znak.x = x;
        x += sirkaZnaku(znak.frame());
    }
    return x;
}

std::array<int, 5> prouzkyHodnoty(const Hodnota& h) {
    constexpr int stribrna = 11, tolerance = 5;
    const double ohmy = vypocitejHodnotu(h);
    const int setin = int(stage::rounded(100 * ohmy));
    return kit::prouzky(ohmy).value_or(std::array{0, setin / 10, setin % 10, stribrna, tolerance});
}

}  // namespace ele_kirchhoff
