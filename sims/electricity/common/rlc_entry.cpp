// The values of the parts and the frequency, digit by digit.
#include "sims/electricity/common/rlc.h"

#include "sims/electricity/common/preferred_numbers.h"
#include "sims/electricity/common/resistor.h"
#include "stage/numbers.h"

namespace kit {

void Rlc::buildEntries() {
    const auto start = [](DigitEntry& entry, const Entry& e) {
        entry.set(e.number, e.point, e.row);
    };
    start(entryR, kind.R);
    start(entryL, kind.L);
    start(entryC, kind.C);
    start(entryF, kind.F);
    for (int place = 0; place < 3; ++place) {
        const std::size_t i = std::size_t(place);
        entryR.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikR(place); };
        entryL.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikL(place); };
        entryC.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikC(place); };
        entryF.digits[i]->onTap = [this, place](auto&) { tlacitkoKlikF(place); };
    }
    entryR.slider.onChange = [this](double) { nastavTeckuR(); };
    entryL.slider.onChange = [this](double) { nastavTeckuL(); };
    entryC.slider.onChange = [this](double) { nastavTeckuC(); };
    entryF.slider.onChange = [this](double) { nastavTeckuF(); };
    entryR.units.onChanged = [this](int row) {
        entryR.keepUnits(row == 2);  // no more than 98.8 megohms
        nastavTeckuR();
    };
    entryL.units.onChanged = [this](int) {
        vypocitejIndukcnost();
        readValues();
    };
    entryC.units.onChanged = [this](int) {
        vypocitejKapacitu();
        readValues();
    };
    entryF.units.onChanged = [this](int) {
        vypocitejFrekvenci();
        readValues();
    };
    MCznamenko.moveTo(118, 225);
    MCznamenko.handCursor = true;
    MCznamenko.onTap = [this](auto&) { MCznamenko.goTo(3 - MCznamenko.frame()); };
}

void Rlc::tlacitkoKlikR(int place) {
    constexpr int (*up[])(int) = {najdiDalsiE192_1, najdiDalsiE192_10, najdiDalsiE192_100};
    constexpr int (*down[])(int) = {najdiPredchoziE192_1, najdiPrechoziE192_10,
                                    najdiPredchoziE192_100};
    const int n = (countsUp() ? up : down)[place](entryR.number());
    entryR.write(n);
    entryR.digits[1]->setEnabled(zjistiPocetE192(n, 1) > 0);
    entryR.digits[0]->setEnabled(zjistiPocetE192(n, 2) > 0);
    vypocitejOdpor();
    readValues();
}

void Rlc::tlacitkoKlikC(int place) {
    int m = entryC.number() / 10;
    if (place == 2) m = countsUp() ? najdiDalsiE24_10(m) : najdiPredchoziE24_10(m);
    if (place == 1) m = countsUp() ? najdiDalsiE24_1(m) : najdiPredchoziE24_1(m);
    entryC.write(10 * m);
    entryC.digits[1]->setEnabled(zjistiPocetE24(m) > 0);
    vypocitejKapacitu();
    readValues();
}

void Rlc::tlacitkoKlikL(int place) {
    const int q = place == 2 ? 100 : place == 1 ? 10 : 1;
    int n = entryL.number() + (countsUp() ? q : -q);
    if (n > 999) n -= 10 * q;
    if (n < 0) n += 10 * q;
    entryL.writeShort(n);
    vypocitejIndukcnost();
    readValues();
}

// It is never 0: at either end the counting turns round.
void Rlc::tlacitkoKlikF(int place) {
    MCznamenko.goTo(entryF.step(place, countsUp()) ? 1 : 2);
    vypocitejFrekvenci();
    readValues();
}

void Rlc::nastavTeckuR() {
    entryR.placePoint();
    vypocitejOdpor();
    readValues();
}

void Rlc::nastavTeckuC() {
    entryC.placePoint();
    vypocitejKapacitu();
    readValues();
}

void Rlc::nastavTeckuL() {
    entryL.placePoint();
    entryL.writeShort(entryL.number());
    vypocitejIndukcnost();
    readValues();
}

void Rlc::nastavTeckuF() {
    entryF.placePoint();
    entryF.writeShort(entryF.number());
    vypocitejFrekvenci();
    readValues();
}

void Rlc::vypocitejOdpor() {
    R = entryR.value();
    parts.barevneHodnotyR(entryR);
    Rtext->setText(entryR.text());
    hodnotaOdporu.setText(entryR.letterCode({"R", "k", "M"}, {"k", "M", "G"}));
}

void Rlc::vypocitejIndukcnost() {
    L = entryL.value();
    parts.barevneHodnotyL(L);
    Ltext->setText(entryL.text());
}

void Rlc::vypocitejKapacitu() {
    C = entryC.value();
    parts.barevneHodnotyC(entryC);
    Ctext->setText(entryC.text());
    hodnotaKondenzatoru.setText(entryC.letterCode({"µ", "n", "p"}, {"m", "µ", "n"}));
}

void Rlc::vypocitejFrekvenci() {
    F = entryF.value();
    Ftext->setText(entryF.text());
}

}  // namespace kit
