#include "sims/electricity/ele_kirchhoff/equation_view.h"

#include "common/sizes.h"
#include "sims/electricity/ele_kirchhoff/block.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace ele_kirchhoff {

using stage::Item;
using stage::TextFormat;
namespace palette = stage::palette;

namespace {

constexpr double sirka = 240, vyska = 235;  // px, which the card enlarges
constexpr double podRovnici = 200;          // px: there its law stands below an equation

// px, of a term: its sign, its letter, its index
constexpr double pismeno = 26, index = 14, mistoZnamenka = 14, cislice = 10;

enum Znamenko { plus = 1, minus, zadne };

Item& clen(Item& kam, const char* jmeno, const char* velicina, double odstup, Colour barva,
           const std::string& cislo, Znamenko znamenko) {
    Item& clen = kam.add(jmeno);
    clen.art.add(stage::outlines(velicina, {.size = pismeno, .bold = true, .italic = true}),
                 stage::at(mistoZnamenka, 0));
    auto& MCznamenko = clen.add<stage::Film>(
        "MCznamenko", 3,
        [](stage::Drawing& art, int snimek) {
            constexpr double x = 7, y = 0.58 * pismeno, r = 4.5;
            if (snimek == zadne) return;
            art.line({.width = 2.5, .cap = stage::Cap::flat}).moveTo(x - r, y).lineTo(x + r, y);
            if (snimek == plus) art.moveTo(x, y - r).lineTo(x, y + r);
            art.noLine();
        },
        false);
    MCznamenko.goTo(znamenko);
    auto& text = clen.add<stage::Text>("cislo", cislo, TextFormat{.size = index, .bold = true});
    text.moveTo(mistoZnamenka + odstup, 0.5 * pismeno);
    obarviKlip(clen, barva);
    return clen;
}

Item& proud(Item& kam, int vetev, Znamenko znamenko) {
    return clen(kam, "CproudKirchhoff", "I", 9, barvaVetve(vetev), std::to_string(vetev + 1),
                znamenko);
}

Item& rovnitko(Item& kam) {
    Item& znak = kam.add("CrovnitkoKirchhoff");
    znak.art.line({.width = 2.5, .colour = palette::ink, .cap = stage::Cap::flat});
    for (const double y : {0.47 * pismeno, 0.69 * pismeno}) znak.art.moveTo(0, y).lineTo(11, y);
    znak.art.noLine();
    return znak;
}

Item& nula(Item& kam) {
    Item& znak = kam.add("CnulaKirchhoff");
    znak.art.add(stage::outlines("0", {.size = pismeno, .colour = palette::ink, .bold = true}));
    return znak;
}

// 3 or 3/2
double sirkaIndexu(const std::string& nazev) {
    return cislice * double(nazev.size() - (nazev.find('/') == nazev.npos ? 0 : 1));
}

// Terms one behind the other, in as many rows as they need.
class Radky {
public:
    // Whether what comes next still stands in this row.
    void misto(double sirka) {
        if (x + uzke * sirka <= kraj) return;
        x = zacatek;
        ++radek;
    }
    void poloz(Item& clen, double sirka) {
        clen.setScale(uzke);
        clen.moveTo(x, uzke * (10 + 44 * radek));
        x += uzke * sirka;
    }
    double vyska() const { return uzke * (10 + 44 * (radek + 1)); }

private:
    static constexpr double uzke = 0.8, zacatek = 8 * uzke, kraj = 234;
    double x = zacatek;
    int radek = 0;
};

}  // namespace

Vypocty::Vypocty(Item& scene, const stage::Rect& karta, const stage::Drawing& znakUzlu,
                 const stage::Drawing& znakSmycky)
    : MCvypocty1(scene.add<stage::ScrollPane>("MCvypocty1", sirka, vyska)),
      zakonUzlu(MCvypocty1.content().add("zakonUzlu")),
      zakonSmycky(MCvypocty1.content().add("zakonSmycky")) {
    constexpr double znakX = 34, zakonX = 66;
    const auto zakon = [](Item& kam, const char* vzorec, const stage::Drawing& znak) {
        kam.art.add(znak, stage::at(znakX, 0));
        kam.art.add(stage::formula(vzorec, pismeno, palette::softInk),
                    stage::at(zakonX, -0.6 * pismeno));
    };
    zakon(zakonUzlu, "Sigma I = 0", znakUzlu);
    zakon(zakonSmycky, "Sigma R I = Sigma U", znakSmycky);
    const double zvetseni = std::min(karta.width / sirka, karta.height / vyska);
    kit::card(MCvypocty1.art, {0, 0, karta.width / zvetseni, karta.height / zvetseni},
              kit::Sizes::of(scene).corner / zvetseni);
    MCvypocty1.moveTo(karta.x, karta.y);
    MCvypocty1.setScale(zvetseni);
    vycistiVypocty();
}

void Vypocty::vycistiVypocty() {
    if (obsah) obsah->leave();
    obsah = &MCvypocty1.content().add("CkirchhoffVypocty");
    zakonUzlu.y = 70;
    zakonSmycky.y = 145;
    zakonUzlu.visible = zakonSmycky.visible = true;
    MCvypocty1.setContentHeight(vyska);
    MCvypocty1.setScrollPosition(0);
}

// First their sum, then what flows in and what flows out.
void Vypocty::ukaz(const RovniceUzlu& rovnice) {
    constexpr double zacatek = 8, krok = 40, horni = 10, dolni = 115;
    vycistiVypocty();
    zakonSmycky.visible = false;
    zakonUzlu.y = podRovnici;
    double x = zacatek;
    for (const ProudUzlu& p : rovnice) {
        const bool prvni = x == zacatek;
        proud(*obsah, p.vetev, !p.vstupuje ? minus : prvni ? zadne : plus).moveTo(x, horni);
        x += krok;
    }
    rovnitko(*obsah).moveTo(x, horni);
    nula(*obsah).moveTo(x + 22, horni);

    x = zacatek;
    for (const bool vstupuje : {true, false}) {
        const double od = x;
        for (const ProudUzlu& p : rovnice) {
            if (p.vstupuje != vstupuje) continue;
            proud(*obsah, p.vetev, x == od ? zadne : plus).moveTo(x, dolni);
            x += krok;
        }
        const bool nic = x == od;
        if (vstupuje) {
            if (nic) nula(*obsah).moveTo(zacatek, dolni);
            x = nic ? 36 : x;
            rovnitko(*obsah).moveTo(x, dolni);
            x += 10;
        } else if (nic) {
            nula(*obsah).moveTo(x + 12, dolni);
        }
    }
}

void Vypocty::ukaz(const RovniceSmycky& rovnice) {
    vycistiVypocty();
    zakonUzlu.visible = false;
    zakonSmycky.y = podRovnici;
    Radky radky;
    bool prvni = true;
    const auto znamenko = [&prvni](const CtextKirchhoff& c) {
        return c.hodnota < 0 ? minus : std::exchange(prvni, false) ? zadne : plus;
    };
    for (const CtextKirchhoff& odpor : rovnice.odpory) {
        const double sirkaR = 18 + sirkaIndexu(odpor.nazev);
        const double sirkaI = 32 + sirkaIndexu(std::to_string(odpor.vetev + 1));
        radky.misto(sirkaR + sirkaI);
        radky.poloz(clen(*obsah, "CodporKirchhoff", "R", 19, barvaVetve(odpor.vetev), odpor.nazev,
                         znamenko(odpor)),
                    sirkaR);
        radky.poloz(proud(*obsah, odpor.vetev, zadne), sirkaI);
        prvni = false;
    }
    radky.misto(16);
    radky.poloz(rovnitko(*obsah), 16);
    prvni = true;
    for (const CtextKirchhoff& zdroj : rovnice.zdroje) {
        const double sirkaU = 33 + sirkaIndexu(zdroj.nazev);
        radky.misto(sirkaU);
        radky.poloz(clen(*obsah, "CnapetiKirchhoff", "U", 19, barvaVetve(zdroj.vetev), zdroj.nazev,
                         znamenko(zdroj)),
                    sirkaU);
        prvni = false;
    }
    if (rovnice.zdroje.empty()) {
        radky.misto(16);
        radky.poloz(nula(*obsah), 16);
    }
    if (radky.vyska() > podRovnici - pismeno) zakonSmycky.visible = false;  // no room
    MCvypocty1.setContentHeight(std::max(radky.vyska(), vyska));
}

}  // namespace ele_kirchhoff
