#include "sims/mathematics/mat_vektory/picker.h"

#include <algorithm>
#include <cstdio>

namespace mat_vektory {

using stage::Colour;
using stage::Key;
using stage::Point;

constexpr int sloupec = 11, radek = 11;  // px: a cell
constexpr int sloupce = 18, radky = 12;
constexpr int sirka = sloupce * sloupec, vyska = radky * radek;  // px
constexpr int blok = 6;          // cells along a block, one for each value of a channel
constexpr double okrajPole = 7;  // px that a text input keeps free around its text
const stage::TextFormat mtf{.size = 11};

// Three blocks across, two down: red grows from block to block, green to the right, blue downwards.
Colour najitBarvu(int i, int j) {
    if (i < 0 || i >= sloupce || j < 0 || j >= radky) return 0xFFFFFF;
    const int b = j / blok * (sloupce / blok) + i / blok;
    return Colour(0x330000 * b + 0x3300 * (i % blok) + 0x33 * (j % blok));
}

CvyberBarvu::CvyberBarvu(int x, int y, Colour barva)
    : barva(barva), xx(x), yy(y), MCtext(add<stage::TextInput>("MCtext", 48 + 2 * okrajPole, 16)) {
    // Outlines keep their width when the picker is shown larger.
    const stage::LineStyle obrys{.join = stage::Join::mitre, .scales = false};
    // The panel lets through only a hint of what lies below.
    art.fill(0xFFFFFF, 0.85).rect(x - 4, y - 34, sirka + 8, vyska + 38).endFill();
    MCpozadi.art.line(obrys).fill(0xFFFFFF).rect(x - 4, y - 34, sirka + 8, vyska + 38).endFill();
    MCpozadi.alpha = 0.6;
    MCsouradnice.art.line(obrys);
    for (int i = 0; i < sloupce; ++i) {
        for (int j = 0; j < radky; ++j) {
            MCsouradnice.art.fill(najitBarvu(i, j))
                .rect(x + i * sloupec, y + j * radek, sloupec, radek)
                .endFill();
        }
    }
    MCtextPole.art.line(1, 0x009CFE).rect(x, y - 29, 53, 24);
    MCtext.moveTo(x + 3 - okrajPole, y - 26);
    MCtext.framed = false;
    MCtext.longest = 7;
    MCtext.setFormat(mtf);
    oznac(0, 0);
    napis();
    najitPolicko(barva);

    onMove = [this](const stage::Touch& t) { pohybMysi(t.at); };
    MCsouradnice.onTap = [this](const stage::Touch& t) {
        pohybMysi(t.at);
        onVyberBarvy();
    };
    MCtext.onChange = [this](const std::string&) { zmenaBarvy(); };
    // The enter key confirms; leaving the field by a touch elsewhere does not.
    MCtext.onKey = [this, pise = MCtext.onKey](const Key& key) {
        const bool potvrzeno = key.code == Key::enter && key.pressed && MCtext.hasFocus();
        pise(key);
        if (potvrzeno) onVyberBarvy();
    };
}

void CvyberBarvu::pohybMysi(Point p) {
    const int i = std::clamp(int(std::floor((p.x - xx) / sloupec)), 0, sloupce - 1);
    const int j = std::clamp(int(std::floor((p.y - yy) / radek)), 0, radky - 1);
    oznac(i, j);
    if (najitBarvu(i, j) == barva) return;
    barva = najitBarvu(i, j);
    napis();
}

void CvyberBarvu::najitPolicko(Colour hledana) {
    for (int i = 0; i < sloupce; ++i) {
        for (int j = 0; j < radky; ++j) {
            if (najitBarvu(i, j) == hledana) {
                barva = hledana;
                oznac(i, j);
            }
        }
    }
}

void CvyberBarvu::oznac(int i, int j) {
    MCramecek.pen.clear();
    MCramecek.pen.line({.width = 1, .colour = 0xFFFFFF, .join = stage::Join::mitre});
    MCramecek.pen.rect(xx + i * sloupec, yy + j * radek, sloupec, radek);
}

void CvyberBarvu::napis() {
    char cislice[8];
    std::snprintf(cislice, sizeof cislice, "#%06x", unsigned(barva & 0xFFFFFF));
    MCtext.setText(cislice);
}

// What is typed may hold other signs, "#" above all: only the hexadecimal digits count.
void CvyberBarvu::zmenaBarvy() {
    Colour napsana = 0;
    for (const char c : MCtext.text()) {
        if (std::isxdigit(static_cast<unsigned char>(c))) {
            napsana = napsana * 16 + Colour(c <= '9' ? c - '0' : (c | 0x20) - 'a' + 10);
        }
    }
    najitPolicko(napsana);
}

}  // namespace mat_vektory
