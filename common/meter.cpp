#include "common/meter.h"

#include <cmath>

#include "common/art.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

Ends meterScale(stage::Drawing& d, double polomer, int krajni) {
    const double r = polomer;
    const stage::Rect skrinka{-1.36 * r, -1.26 * r, 2.72 * r, 1.68 * r};
    plate(d, skrinka, 0.18 * r, 0x4A5A6B);
    d.fill(0xFDFDFB).roundRect(-1.24 * r, -1.14 * r, 2.48 * r, 1.22 * r, 0.1 * r).endFill();
    d.line(1.25, palette::ink);
    for (int uhel = -krajni; uhel <= krajni; uhel += 10) {
        const double u = stage::radians(uhel), od = r * (uhel % 30 == 0 ? 0.82 : 0.9);
        d.moveTo(od * std::sin(u), -od * std::cos(u)).lineTo(r * std::sin(u), -r * std::cos(u));
    }
    d.noLine();
    return endsOf(skrinka);
}

void needle(stage::Drawing& d, double polomer) {
    d.line(2.5, palette::halt).moveTo(0, 0).lineTo(0, -0.95 * polomer).noLine();
    ball(d, 0, 0, 0.1 * polomer, palette::steel);
}

Display::Display(stage::Item& parent, const std::string& name, double x, double y, int mist,
                 double vyska, stage::Colour barva, double unitRoom)
    : item(parent.add(name)),
      cteni(item.add<stage::Text>("cteni")),
      mist(mist),
      vyska(vyska),
      barva(barva),
      unitRoom(unitRoom) {
    item.moveTo(x, y);
    cteni.visible = false;
    ukaz("");
}

void Display::ukaz(const std::string& text) {
    cteni.setText(text);
    item.art.clear();
    const double w = mist * vyska * 0.78 + 10 + unitRoom;
    item.art.line(1, 0x0C1116)
        .fill(displayBlack)
        .roundRect(0, 0, w, vyska + 12, 4)
        .endFill()
        .noLine();
    int misto = 0;
    const auto x = [this](int i) { return 8 + i * vyska * 0.78; };
    for (std::size_t i = 0; misto < mist; ++misto) {
        stage::Drawing cislice;
        drawDigit(cislice, i < text.size() ? text[i] : ' ', vyska, barva);
        item.art.add(cislice, stage::at(x(misto), 6));
        if (i < text.size()) ++i;
        if (i < text.size() && text[i] == '.') {
            ++i;
            const double bod = vyska * 0.075;  // px: it stands on the digits' line
            item.art.fill(barva).circle(x(misto) + vyska * 0.64, 6 + vyska - bod, bod).endFill();
        }
    }
}

}  // namespace kit
