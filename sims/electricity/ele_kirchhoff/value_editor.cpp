#include "sims/electricity/ele_kirchhoff/value_editor.h"

#include "common/sizes.h"
#include "stage/film.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

namespace {

// px, within the card
constexpr double sirka = 300, vyska = 117, okraj = 10;
constexpr double tlacitko = 40, rozestup = 44;      // a digit, from digit to digit
constexpr double znamenkoX = 152, jednotkaX = 202;  // the sign, the unit
constexpr double jezdecY = 79;
constexpr double jezdec = 29;

const std::vector<stage::Choice> itemsNapeti{{"V", "1"}, {"kV", "1E3"}};
const std::vector<stage::Choice> itemsOdpor{{"Ω", "1"}, {"kΩ", "1E3"}, {"MΩ", "1E6"}};

void kresliZnamenko(stage::Drawing& art, int snimek) {
    const double m = tlacitko / 2;
    art.line(1, palette::rule).fill(palette::accentSoft).roundRect(0, 0, tlacitko, tlacitko, 8);
    art.endFill().line(4, palette::accent).moveTo(m - 9, m).lineTo(m + 9, m);
    if (snimek == 1) art.moveTo(m, m - 9).lineTo(m, m + 9);
    art.noLine();
}

}  // namespace

EditorHodnoty::EditorHodnoty(stage::Item& scene, stage::Point at,
                             std::function<void(const Hodnota&)> zapisHodnotu)
    : MChodnoty(scene.add("MChodnoty")),
      zapisHodnotu(std::move(zapisHodnotu)),
      MCznamenko(MChodnoty.add<stage::Film>("MCznamenko", 2, kresliZnamenko, false)),
      MCscrollHodnota(MChodnoty.add<stage::Slider>("MCscrollHodnota", 2 * rozestup)),
      MCteckaHodnota(MChodnoty.add("MCteckaHodnota")),
      jednotky(MChodnoty, {"CBhodnota", "CBhodnotaLabel", "CBhodnotaList"},
               {at.x + jednotkaX, at.y + okraj, sirka - jednotkaX - okraj, tlacitko},
               {.size = 20, .colour = palette::ink, .bold = true}) {
    kit::card(MChodnoty.art, {at.x, at.y, sirka, vyska}, kit::Sizes::of(scene).corner);
    for (int misto = 0; misto < 3; ++misto) {
        auto& cifra = MChodnoty.add<stage::Button>("MChodnota" + std::to_string(misto), "",
                                                   tlacitko, tlacitko);
        cifra.moveTo(at.x + okraj + (2 - misto) * rozestup, at.y + okraj);
        cifra.setFormat({.size = 24, .colour = palette::ink, .bold = true});
        cifra.onTap = [this, misto](auto&) { tlacitkoKlikU(misto); };
        cislice[misto] = &cifra;
    }
    MCznamenko.moveTo(at.x + znamenkoX, at.y + okraj);
    MCznamenko.handCursor = true;
    MCznamenko.onTap = [this](auto&) { MCznamenko.goTo(3 - MCznamenko.frame()); };

    // Its places lie below the gaps behind the digits.
    MCscrollHodnota.moveTo(at.x + okraj + rozestup - 2, at.y + jezdecY);
    int misto = 0;
    for (const char* vzor : {"0.00", "00.0", "000"}) {
        const stage::TextFormat pismo{.size = 13, .colour = palette::softInk};
        MChodnoty.art.add(stage::outlines(vzor, pismo),
                          stage::at(MCscrollHodnota.x + misto++ * rozestup -
                                        stage::measure(vzor, pismo).width / 2,
                                    at.y + jezdecY + 18));
    }
    MCscrollHodnota.setThumb(jezdec);
    MCscrollHodnota.handCursor = false;
    MCscrollHodnota.setRange(0, 2, 2, 1);
    MCscrollHodnota.onChange = [this](double) { nastavTeckuU(); };
    MCteckaHodnota.art.fill(palette::ink).circle(0, -24, 3).endFill();
    MCteckaHodnota.finger = stage::Finger::through;
    MChodnoty.raise(MCteckaHodnota);

    jednotky.onChosen = [this](int) { zapis(); };
    jednotky.box.onTap = [this, ukaz = jednotky.box.onTap](const stage::Touch& touch) {
        if (jednotky.list.visible) {
            jednotky.list.visible = false;
        } else {
            ukaz(touch);
        }
    };
    skryj();
}

void EditorHodnoty::skryj() { MChodnoty.visible = jednotky.list.visible = false; }

void EditorHodnoty::otevri(Hodnota hodnota, bool jeNapeti) {
    const std::string cifry = hodnota.cifry.substr(0, 3);
    for (std::size_t misto = 0; misto < 3; ++misto) {
        const bool ma = misto < cifry.size();
        cislice[misto]->setLabel(ma ? std::string(1, cifry[cifry.size() - 1 - misto]) : "");
    }
    MCscrollHodnota.setValue(hodnota.tecka == 0 ? 2 : hodnota.tecka - 1);
    jednotky.setRows(jeNapeti ? itemsNapeti : itemsOdpor, hodnota.nasobek);
    jednotky.list.visible = false;
    MChodnoty.visible = true;
    nastavTeckuU();
}

int EditorHodnoty::cislo() const {
    int n = 0;
    for (std::size_t misto = 3; misto-- > 0;) {
        const std::string& cifra = cislice[misto]->label();
        n = 10 * n + (cifra.empty() ? 0 : cifra[0] - '0');
    }
    return n;
}

// Before the point there is one digit at least.
void EditorHodnoty::piseCislo(int n) {
    const int nutnych = 3 - int(MCscrollHodnota.value());
    for (int misto = 0; misto < 3; ++misto) {
        const bool potrebna = n > 0 || misto < nutnych;
        cislice[misto]->setLabel(potrebna ? std::to_string(n % 10) : "");
        n /= 10;
    }
}

// The number goes around from 999 to 1 and back, and never stands at 0: there it turns.
void EditorHodnoty::tlacitkoKlikU(int misto) {
    constexpr int rady[] = {1, 10, 100};
    const bool nahoru = MCznamenko.frame() == 1;
    int n = (cislo() + (nahoru ? rady[misto] : -rady[misto]) + 1000) % 1000;
    if (n == 0) {
        n = nahoru ? 999 : 1;
        MCznamenko.goTo(nahoru ? 2 : 1);
    }
    piseCislo(n);
    zapis();
}

void EditorHodnoty::nastavTeckuU() {
    const double poloha = MCscrollHodnota.value();
    MCteckaHodnota.moveTo(MCscrollHodnota.x + poloha * rozestup, MCscrollHodnota.y - 8);
    MCteckaHodnota.visible = poloha < 2;
    piseCislo(cislo());
    zapis();
}

void EditorHodnoty::zapis() {
    std::string cifry;
    for (std::size_t misto = 3; misto-- > 0;) cifry += cislice[misto]->label();
    zapisHodnotu({cifry, (int(MCscrollHodnota.value()) + 1) % 3, jednotky.selected()});
}

}  // namespace ele_kirchhoff
