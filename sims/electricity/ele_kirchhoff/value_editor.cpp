#include "sims/electricity/ele_kirchhoff/value_editor.h"

#include "common/sizes.h"
#include "stage/palette.h"

namespace ele_kirchhoff {

namespace palette = stage::palette;

namespace {

// px, within the card
constexpr double sirka = 300, vyska = 117, okraj = 10;
constexpr double tlacitko = 40, rozestup = 44;      // a digit, from digit to digit
constexpr double znamenkoX = 152, jednotkaX = 202;  // the sign, the unit
constexpr double jezdecY = 79;

const kit::DigitEntry::Names jmena{"MChodnota",
                                   "MCteckaHodnota",
                                   "MCscrollHodnota",
                                   {"CBhodnota", "CBhodnotaLabel", "CBhodnotaList"}};
const kit::DigitEntry::Look vzhled{
    .digitColour = palette::ink,
    .unitColour = palette::ink,
    .width = tlacitko,
    .height = tlacitko,
    .pitch = rozestup,
    .letters = 24,
    .sliderY = jezdecY - okraj,
    .unitBox = {jednotkaX - okraj, 0, sirka - jednotkaX - okraj, tlacitko},
    .unitLetters = 20};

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
      cislo(MChodnoty, jmena, at + stage::Point{okraj, okraj}, vzhled) {
    kit::card(MChodnoty.art, {at.x, at.y, sirka, vyska}, kit::Sizes::of(scene).corner);
    for (int misto = 0; misto < 3; ++misto) {
        cislo.digits[misto]->onTap = [this, misto](auto&) { tlacitkoKlikU(misto); };
    }
    MCznamenko.moveTo(at.x + znamenkoX, at.y + okraj);
    MCznamenko.handCursor = true;
    MCznamenko.onTap = [this](auto&) { MCznamenko.goTo(3 - MCznamenko.frame()); };

    int misto = 0;
    for (const char* vzor : {"0.00", "00.0", "000"}) {
        const stage::TextFormat pismo{.size = 13, .colour = palette::softInk};
        MChodnoty.art.add(
            stage::outlines(vzor, pismo),
            stage::at(cislo.slider.x + misto++ * rozestup - stage::measure(vzor, pismo).width / 2,
                      at.y + jezdecY + 18));
    }
    cislo.slider.onChange = [this](double) { nastavTeckuU(); };

    cislo.units.onChosen = [this](int) { zapis(); };
    skryj();
}

void EditorHodnoty::skryj() { MChodnoty.visible = cislo.units.list.visible = false; }

void EditorHodnoty::otevri(Hodnota hodnota, bool jeNapeti) {
    cislo.write(std::stoi("0" + hodnota.cifry.substr(0, 3)));
    cislo.slider.setValue(hodnota.tecka == 0 ? 2 : hodnota.tecka - 1);
    cislo.units.setRows(jeNapeti ? itemsNapeti : itemsOdpor, hodnota.nasobek);
    cislo.units.list.visible = false;
    MChodnoty.visible = true;
    nastavTeckuU();
}

// Where the number turns, the sign turns with it.
void EditorHodnoty::tlacitkoKlikU(int misto) {
    const bool nahoru = cislo.step(misto, MCznamenko.frame() == 1);
    MCznamenko.goTo(nahoru ? 1 : 2);
    zapis();
}

void EditorHodnoty::nastavTeckuU() {
    cislo.placePoint();
    cislo.writeShort(cislo.number());
    zapis();
}

void EditorHodnoty::zapis() {
    std::string cifry;
    for (int misto = 2; misto >= 0; --misto) cifry += cislo.digits[misto]->label();
    zapisHodnotu({cifry, (cislo.point() + 1) % 3, cislo.row()});
}

}  // namespace ele_kirchhoff
