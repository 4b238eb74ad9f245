#include "common/meter.h"

#include <array>
#include <cmath>

#include "common/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

namespace palette = stage::palette;

namespace {

// Segments as bits: above, upper right, lower right, below, lower left, upper left, middle.
int segmenty(char znak) {
    constexpr std::array<int, 10> cislice{0x3F, 0x06, 0x5B, 0x4F, 0x66,
                                          0x6D, 0x7D, 0x07, 0x7F, 0x6F};
    if (znak >= '0' && znak <= '9') return cislice[std::size_t(znak - '0')];
    return znak == 'E' ? 0x79 : znak == 'r' ? 0x50 : znak == '-' ? 0x40 : 0;
}

void kresliZnak(stage::Drawing& d, int sviti, double x, double y, double h, stage::Colour barva) {
    const double w = h * 0.5, t = h * 0.13, s = t * 0.6;  // s: half the gap at the corners
    const std::array<std::array<double, 4>, 7> useky{{{s, 0, w - s, 0},
                                                      {w, s, w, h / 2 - s},
                                                      {w, h / 2 + s, w, h - s},
                                                      {s, h, w - s, h},
                                                      {0, h / 2 + s, 0, h - s},
                                                      {0, s, 0, h / 2 - s},
                                                      {s, h / 2, w - s, h / 2}}};
    for (std::size_t i = 0; i < useky.size(); ++i) {
        const auto [x1, y1, x2, y2] = useky[i];
        d.line({.width = t,
                .colour = sviti >> i & 1 ? barva : stage::mix(barva, 0x1A2129, 0.88),
                .cap = stage::Cap::flat})
            .moveTo(x + x1, y + y1)
            .lineTo(x + x2, y + y2);
    }
    d.noLine();
}

struct Rozsah {  // of the ammeter
    double nad;  // A: it takes currents above this
    int prepinac, jednotka;
    const char* text;
    double nasobek;  // of an ampere, in thousandths of the unit
};
constexpr std::array<Rozsah, 5> rozsahy{{{0.2, 5, 1, " A", 1e3},
                                         {0.02, 4, 2, " mA", 1e6},
                                         {0.002, 3, 2, " mA", 1e6},
                                         {0.0002, 2, 3, " μA", 1e9},
                                         {-1, 1, 3, " μA", 1e9}}};
constexpr const char* jednotky[] = {"A", "mA", "μA", "", "V"};

}  // namespace

void kresliStupnici(stage::Drawing& d, double polomer, int krajni) {
    const double r = polomer;
    plate(d, {-1.36 * r, -1.26 * r, 2.72 * r, 1.68 * r}, 0.18 * r, 0x4A5A6B);
    d.fill(0xFDFDFB).roundRect(-1.24 * r, -1.14 * r, 2.48 * r, 1.22 * r, 0.1 * r).endFill();
    d.line(1.25, palette::ink);
    for (int uhel = -krajni; uhel <= krajni; uhel += 10) {
        const double u = stage::radians(uhel), od = r * (uhel % 30 == 0 ? 0.82 : 0.9);
        d.moveTo(od * std::sin(u), -od * std::cos(u)).lineTo(r * std::sin(u), -r * std::cos(u));
    }
    d.noLine();
}

void kresliRucicku(stage::Drawing& d, double polomer) {
    d.line(2.5, palette::halt).moveTo(0, 0).lineTo(0, -0.95 * polomer).noLine();
    ball(d, 0, 0, 0.1 * polomer, palette::steel);
}

Displej::Displej(stage::Item& parent, const std::string& name, double x, double y, int mist,
                 double vyska, stage::Colour barva)
    : item(parent.add(name)),
      cteni(item.add<stage::Text>("cteni")),
      mist(mist),
      vyska(vyska),
      barva(barva) {
    item.moveTo(x, y);
    cteni.visible = false;
    ukaz("");
}

void Displej::ukaz(const std::string& text) {
    cteni.setText(text);
    item.art.clear();
    const double w = mist * vyska * 0.78 + 10;
    item.art.line(1, 0x0C1116).fill(0x1A2129).roundRect(0, 0, w, vyska + 12, 4).endFill().noLine();
    int misto = 0;
    const auto x = [this](int i) { return 8 + i * vyska * 0.78; };
    for (std::size_t i = 0; misto < mist; ++misto) {
        kresliZnak(item.art, i < text.size() ? segmenty(text[i]) : 0, x(misto), 6, vyska, barva);
        if (i < text.size()) ++i;
        if (i < text.size() && text[i] == '.') {
            ++i;
            item.art.fill(barva).circle(x(misto) + vyska * 0.62, 6 + vyska, vyska * 0.07).endFill();
        }
    }
}

Merak::Merak(stage::Item& parent, const std::string& name, double x, double y, Druh druh)
    : item(parent.add(name)),
      druh(druh),
      displej(item, "MCdisplay", 8, 8, 4, 20),
      MCjednotka(item.add<stage::Film>(
          "MCjednotkaA", 5,
          [](stage::Drawing& d, int f) {
              d.add(
                  stage::outlines(jednotky[f - 1], {.size = 11, .colour = 0xFFFFFF, .bold = true}));
          },
          false)),
      MCprepinac(item.add<stage::Film>("MCprepinac", 6, stage::Film::Draw{}, false)) {
    item.moveTo(x, y);
    const bool sPrepinacem = druh != voltmetr;
    plate(item.art, {0, 0, sirka, sPrepinacem ? 138.0 : 66.0}, 9,
          druh == voltmetr ? 0x3C6E9F : 0xD9A425);
    MCjednotka.moveTo(82, 18);
    MCjednotka.goTo(druh == voltmetr ? 5 : 1);
    MCprepinac.visible = sPrepinacem;
    if (!sPrepinacem) return;
    // The range switch turns to one of six marks.
    MCprepinac.moveTo(sirka / 2, 82);
    for (int i = 0; i < 6; ++i) {
        const double a = stage::radians(-165 + 30 * i);
        item.art.fill(palette::ink)
            .circle(sirka / 2 + 31 * std::cos(a), 82 + 31 * std::sin(a), 2)
            .endFill();
    }
    stage::Item& knoflik = MCprepinac.add("knoflik");
    ball(knoflik.art, 0, 0, 22, 0x3A4653);
    knoflik.art.line(4, 0xFFFFFF).moveTo(8, 0).lineTo(20, 0).noLine();
    MCprepinac.pose([&knoflik](int f) { knoflik.rotation = -165 + 30 * (f - 1); });
    for (int i = 0; i < (druh == ampermetr10A ? 3 : 2); ++i)
        ball(item.art, 22 + 30 * i, 122, 7, i ? 0xD8322B : 0x2A333D);
    if (druh == ampermetr10A)
        item.art.add(stage::outlines("10 A", {.size = 8, .colour = palette::ink, .bold = true}),
                     stage::at(74, 104));
}

std::string Merak::ukazProud(double I) {
    if (I > 10) {
        MCprepinac.goTo(6);
        MCjednotka.goTo(4);
        displej.ukaz("Err ");
        return stage::text(stage::rounded(I * 10) / 10) + " A";
    }
    const Rozsah* r = rozsahy.begin() + (druh == ampermetr10A ? 0 : 1);
    while (I <= r->nad) ++r;
    MCprepinac.goTo(r->prepinac);
    MCjednotka.goTo(r->jednotka);
    // Four digits, cut and not rounded; the point stands where the value needs it.
    const double v = stage::rounded(I * r->nasobek) / 1000;
    std::string cislice = stage::text(stage::rounded(v * 1000));
    while (cislice.size() < 4) cislice = "0" + cislice;
    const std::size_t cele = cislice.size() - 3;  // digits before the point
    std::string cteni = cislice.substr(0, 4);
    if (cele < 4) cteni.insert(cele, ".");
    displej.ukaz(cteni);
    const double text =
        r->nad < 0 && v < 0.1 ? stage::rounded(I * 1e10) / 1e4 : stage::number(cteni);
    return stage::text(text) + r->text;
}

}  // namespace kit
