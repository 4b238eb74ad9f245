#include "sims/electricity/common/rlc_entry.h"

#include "sims/electricity/common/preferred_numbers.h"
#include "sims/electricity/common/rlc_look.h"
#include "stage/module.h"
#include "stage/palette.h"

namespace kit {

using namespace rlc;
namespace palette = stage::palette;

namespace {

void drawSignSwitch(stage::Drawing& d, int frame) {
    d.line(1, palette::rule).fill(palette::shade).roundRect(0, 0, 72, 30, 15).endFill().noLine();
    const double x = frame == 1 ? 0 : 36;
    d.fill(palette::accent).roundRect(x + 2, 2, 32, 26, 13).endFill();
    d.line(3, frame == 1 ? palette::card : palette::softInk);
    d.moveTo(12, 15).lineTo(24, 15).moveTo(18, 9).lineTo(18, 21);
    d.line(3, frame == 2 ? palette::card : palette::softInk).moveTo(48, 15).lineTo(60, 15).noLine();
}

}  // namespace

RlcEntries::RlcEntries(stage::Module& scene)
    : R(scene, "R", {8, 265}, blue, blue, {{{"Ω", 1}, {"kΩ", 1e3}, {"MΩ", 1e6}}}),
      L(scene, "L", {161, 265}, red, red, {{{"µH", 1e-6}, {"mH", 1e-3}, {"H", 1}}}),
      C(scene, "C", {8, 328}, darkGreen, darkGreen, {{{"µF", 1e-6}, {"nF", 1e-9}, {"pF", 1e-12}}}),
      F(scene, "F", {161, 328}, black, darkGreen, {{{"Hz", 1}, {"kHz", 1e3}, {"MHz", 1e6}}}),
      MCznamenko(scene.add<stage::Film>("MCznamenko", 2, drawSignSwitch, false)) {
    for (int place = 0; place < 3; ++place) {
        R.digits[place]->onTap = [this, place](auto&) { tlacitkoKlikR(place); };
        L.digits[place]->onTap = [this, place](auto&) { tlacitkoKlikL(place); };
        C.digits[place]->onTap = [this, place](auto&) { tlacitkoKlikC(place); };
        F.digits[place]->onTap = [this, place](auto&) { tlacitkoKlikF(place); };
    }
    // The last digit of a capacitance is always 0, so it doesn't look as if a tap could change it.
    const double width = C.digits[0]->width(), height = C.digits[0]->height();
    C.digits[0]->setLook([width, height](stage::Drawing& d, stage::ButtonState) {
        stage::drawPlainButton(d, width, height, stage::ButtonState::disabled);
    });
    C.digits[0]->handCursor = false;
    for (RlcEntry* entry : {&R, &L, &C, &F}) {
        entry->slider.onChange = [this, entry](double) { nastavTecku(*entry); };
        entry->units.onChanged = [entry](int) { entry->onChange(); };
    }
    R.units.onChanged = [this](int row) {
        R.limitPoint(row == 2);  // no more than 98.8 megohms
        nastavTecku(R);
    };
    MCznamenko.moveTo(118, 225);
    MCznamenko.handCursor = true;
    MCznamenko.onTap = [this](auto&) { MCznamenko.goTo(3 - MCznamenko.frame()); };
}

void RlcEntries::tlacitkoKlikR(int place) {
    constexpr int (*up[])(int) = {najdiDalsiE192_1, najdiDalsiE192_10, najdiDalsiE192_100};
    constexpr int (*down[])(int) = {najdiPredchoziE192_1, najdiPrechoziE192_10,
                                    najdiPredchoziE192_100};
    const int n = (countsUp() ? up : down)[place](R.number());
    R.write(n);
    R.digits[1]->setEnabled(zjistiPocetE192(n, 1) > 0);
    R.digits[0]->setEnabled(zjistiPocetE192(n, 2) > 0);
    R.onChange();
}

void RlcEntries::tlacitkoKlikC(int place) {
    int m = C.number() / 10;
    if (place == 2) m = countsUp() ? najdiDalsiE24_10(m) : najdiPredchoziE24_10(m);
    if (place == 1) m = countsUp() ? najdiDalsiE24_1(m) : najdiPredchoziE24_1(m);
    C.write(10 * m);
    C.digits[1]->setEnabled(zjistiPocetE24(m) > 0);
    C.onChange();
}

// Past either end only the tapped digit goes round: after 995 comes 905.
void RlcEntries::tlacitkoKlikL(int place) {
    const int q = place == 2 ? 100 : place == 1 ? 10 : 1;
    int n = L.number() + (countsUp() ? q : -q);
    if (n > 999) n -= 10 * q;
    if (n < 0) n += 10 * q;
    L.writeShort(n);
    L.onChange();
}

void RlcEntries::tlacitkoKlikF(int place) {
    MCznamenko.goTo(F.step(place, countsUp()) ? 1 : 2);
    F.onChange();
}

void RlcEntries::nastavTecku(RlcEntry& entry) {
    entry.placePoint();
    const bool isPreferredNumber = &entry == &R || &entry == &C;  // it keeps its digits
    if (!isPreferredNumber) entry.writeShort(entry.number());
    entry.onChange();
}

}  // namespace kit
