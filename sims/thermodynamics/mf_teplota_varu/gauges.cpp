#include "sims/thermodynamics/mf_teplota_varu/gauges.h"

#include <cmath>

#include "common/art.h"
#include "stage/text.h"

namespace mf_teplota_varu {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double normalni = 101325;           // Pa
constexpr double zacatek = 135, konec = 405;  // degrees of a gauge's dial

Point bod(double uhel, double r) { return stage::polar(r, stage::radians(uhel)); }

void rysky(Drawing& art, double od, double krok, int kolik, double r1, double r2) {
    for (int i = 0; i < kolik; ++i) {
        const Point a = bod(od + i * krok, r1), b = bod(od + i * krok, r2);
        art.moveTo(a).lineTo(b);
    }
}

void pouzdro(Drawing& art, double r) {
    const kit::Tone mosaz = kit::tone(palette::brass);
    art.line(2, mosaz.edge).fill(mosaz.lit).circle(0, 0, r).endFill();
    art.line(1.5, mosaz.shaded).fill(0xFFFEFA).circle(0, 0, r - 11).endFill().noLine();
}

// In the middle of its item, on a light plate.
void napis(Item& item, const std::string& text, const stage::TextFormat& pismo, Point posun = {}) {
    const stage::TextSize s = stage::measure(text, pismo);
    item.art.fill(0xFFFEFA, 0.85);
    item.art.roundRect(posun.x - s.width / 2 - 2, posun.y - s.height / 2 + 2, s.width + 4,
                       s.height - 4, 4);
    item.art.endFill();
    auto& pole = item.add<stage::Text>("cislo", text, pismo);
    pole.moveTo(posun.x - s.width / 2, posun.y - s.height / 2);
}

}  // namespace

Manometr::Manometr(Druh druh) : Bourdon(92), druh(druh) {
    pouzdro(art, 174);
    MCstupnice.moveTo(osa);
    setIndex(MCstupnice, 1);  // over the tube, under the works
    const struct {
        const char *jmeno, *text;
        bool ukaz;
    } jednotky[] = {{"MCjednotkyPodtlak", "\xE2\x88\x92 kPa", druh == podtlak},
                    {"MCjednotkyPretlak", "kPa", druh == pretlak}};
    for (const auto& j : jednotky) {
        Item& item = add(j.jmeno);
        item.moveTo(0, 84);
        napis(item, j.text, {.size = 28, .colour = druh == pretlak ? 0xFF0000u : 0u});
        item.visible = j.ukaz;
        setIndex(item, 2);
    }
    druh == podtlak ? kresliPodtlak() : kresliPretlak();
    nastav(0);
}

Item& Manometr::cislo(const std::string& jmeno, const std::string& text, stage::Colour barva) {
    Item& item = add(jmeno);
    napis(item, text, {.size = barva == 0 ? 30.0 : 37.0, .colour = barva, .bold = true});
    setIndex(item, 2);
    return item;
}

void Manometr::kresliPodtlak() {
    constexpr double r = 116;
    Drawing& art = MCstupnice.art;
    art.line(1, 0x000000);
    rysky(art, zacatek, 27, 11, r, r + 12);
    rysky(art, zacatek, 5.4, 51, r + 6, r + 12);
    art.line({.width = 5, .cap = stage::Cap::flat});
    rysky(art, zacatek, 27, 11, r, r - 8);
    art.noLine();
    for (int v = 0; v <= 100; v += 20) {
        const double uhel = konec - 2.7 * v;
        Item& item = add("MCcerna" + std::to_string(v) + "v");
        item.moveTo(osa + bod(uhel, 104));
        // Inside the ticks, whichever way that is.
        napis(item, std::to_string(v), {.size = 28, .colour = 0, .bold = true}, bod(uhel, -20));
        setIndex(item, 2);
    }
}

void Manometr::kresliPretlak() {
    Drawing& art = MCstupnice.art;
    const struct {
        double r;
        int ven;
        stage::Colour barva;
    } stupnice[] = {{106, 1, 0x000000}, {102, -1, 0xFF0000}};
    for (const auto& s : stupnice) {
        art.line(1, s.barva).moveTo(bod(zacatek, s.r));
        for (int a = int(zacatek); a <= konec; ++a) art.lineTo(bod(a, s.r));
        rysky(art, zacatek, 10.8, 26, s.r, s.r + s.ven * 20);
        rysky(art, zacatek, 5.4, 51, s.r, s.r + s.ven * 10);
        art.line({.width = 5, .colour = s.barva, .cap = stage::Cap::flat});
        rysky(art, zacatek, 54, 6, s.r + s.ven * 14, s.r + s.ven * 22);
        art.noLine();
    }
    const char* cerne[] = {"0", "0.5", "1.0", "1.5", "2.0", "2.5"};
    const char* jmena[] = {"0", "05", "10", "15", "20", "25"};
    for (int i = 0; i < 6; ++i) {
        const double uhel = zacatek + 54 * i;
        const bool posledni = i == 5;
        Item& cerna = cislo(std::string("MCcerna") + jmena[i], cerne[i], 0x000000);
        cerna.setScale(0.8);
        cerna.moveTo(osa + bod(uhel, posledni ? 154 : 140));
        cerna.rotation = posledni ? uhel - 90 : uhel + 90;
        Item& cervena =
            cislo("MCcervena" + std::to_string(50 * i), std::to_string(50 * i), 0xFF0000);
        cervena.setScale(0.8);
        cervena.moveTo(osa + bod(uhel, 74));
    }
    napis(get<Item>("MCjednotkyPretlak"), "bar", {.size = 28}, {0, 29});  // of the black numbers
}

void Manometr::vypocitejTlak(double p) {
    const double s = druh == podtlak ? 70 - 0.000690846 * (normalni - p) : 0.00028 * (p - normalni);
    nastav(std::trunc(s));
}

Barometr::Barometr() {
    pouzdro(art, 160);
    constexpr double r = 116, dilek = 316.0 / 14;
    Drawing& stupnice = MCstupnice.art;
    stupnice.line(1, 0x000000);
    rysky(stupnice, 112, dilek, 15, r, r + 24);
    rysky(stupnice, 112, dilek / 5, 71, r, r + 12);
    stupnice.noLine();
    for (int i = 0; i < 7; ++i) {
        const int hPa = 980 + 10 * i;
        const double uhel = 112 + dilek * (2 * i + 1);
        const bool dole = i == 0 || i == 6;
        Item& item = add("MC" + std::to_string(hPa));
        item.moveTo(bod(uhel, 110));
        item.rotation = uhel + (dole ? 270 : 90);
        napis(item, std::to_string(hPa), {.size = 28, .colour = 0, .bold = true},
              {0, dole ? -14.0 : 14.0});
    }
    const stage::TextFormat pismo{.size = 28, .colour = palette::softInk};
    art.add(stage::outlines("hPa", pismo), stage::at(-stage::measure("hPa", pismo).width / 2, 50));
    Drawing& rucicka = MCrucicka.art;
    rucicka.line(0.8, 0x10202F).fill(0x24476B);
    rucicka.polygon({{-34, -4}, {50, -3}, {76, 0}, {50, 3}, {-34, 4}}).endFill().noLine();
    kit::ball(rucicka, 0, 0, 8, palette::brass);
    raise(MCrucicka);
}

void Barometr::vypocitejTlakBarometr(double p) {
    MCrucicka.rotation = stage::onLine(p, {97500, 112}, {104500, 428});  // the scale's ends
}

}  // namespace mf_teplota_varu
