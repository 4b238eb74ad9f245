#include "sims/mathematics/mat_vektory/picker.h"

#include <algorithm>
#include <cstdio>

namespace mat_vektory {

using stage::Colour;
using stage::Key;
using stage::Point;

constexpr int sloupec = 11, radek = 11;                          // px: a cell
constexpr int sloupce = 18, radky = 12;                          // columns, rows
constexpr int sirka = sloupce * sloupec, vyska = radky * radek;  // px: the grid
constexpr int block = 6;           // cells along a block, one for each value of a channel
constexpr double fieldMargin = 7;  // px that a text input keeps free around its text
const stage::TextFormat fieldFormat{.size = 11};

// Three blocks across, two down: red grows from block to block, green to the right, blue downwards.
Colour najitBarvu(int i, int j) {
    if (i < 0 || i >= sloupce || j < 0 || j >= radky) return 0xFFFFFF;
    const int b = j / block * (sloupce / block) + i / block;
    return Colour(0x330000 * b + 0x3300 * (i % block) + 0x33 * (j % block));
}

CvyberBarvu::CvyberBarvu(int x, int y, Colour colour)
    : barva(colour),
      xx(x),
      yy(y),
      MCtext(add<stage::TextInput>("MCtext", 48 + 2 * fieldMargin, 16)) {
    // Outlines keep their width when the picker is shown larger.
    const stage::LineStyle outline{.join = stage::Join::mitre, .scales = false};
    // The panel lets through only a hint of what lies below.
    art.fill(0xFFFFFF, 0.85).rect(x - 4, y - 34, sirka + 8, vyska + 38).endFill();
    MCpozadi.art.line(outline).fill(0xFFFFFF).rect(x - 4, y - 34, sirka + 8, vyska + 38).endFill();
    MCpozadi.alpha = 0.6;
    MCsouradnice.art.line(outline);
    for (int i = 0; i < sloupce; ++i) {
        for (int j = 0; j < radky; ++j) {
            MCsouradnice.art.fill(najitBarvu(i, j))
                .rect(x + i * sloupec, y + j * radek, sloupec, radek)
                .endFill();
        }
    }
    MCtextPole.art.line(1, 0x009CFE).rect(x, y - 29, 53, 24);
    MCtext.moveTo(x + 3 - fieldMargin, y - 26);
    MCtext.framed = false;
    MCtext.longest = 7;
    MCtext.setFormat(fieldFormat);
    mark(0, 0);
    write();
    najitPolicko(colour);

    onMove = [this](const stage::Touch& t) {
        // What is typed outlasts a mouse that trembles over the field.
        if (!MCtext.hasFocus() || !t.innermost.isInside(MCtext)) pohybMysi(t.at);
    };
    MCsouradnice.onTap = [this](const stage::Touch& t) {
        pohybMysi(t.at);
        onColourChosen();
    };
    MCtext.onChange = [this](const std::string&) { zmenaBarvy(); };
    // The enter key confirms; leaving the field by a touch elsewhere does not.
    MCtext.onKey = [this, type = MCtext.onKey](const Key& key) {
        const bool isConfirmed = key.code == Key::enter && key.pressed && MCtext.hasFocus();
        type(key);
        if (isConfirmed) onColourChosen();
    };
}

void CvyberBarvu::pohybMysi(Point p) {
    const int i = std::clamp(int(std::floor((p.x - xx) / sloupec)), 0, sloupce - 1);
    const int j = std::clamp(int(std::floor((p.y - yy) / radek)), 0, radky - 1);
    mark(i, j);
    if (najitBarvu(i, j) == barva) return;
    barva = najitBarvu(i, j);
    write();
}

void CvyberBarvu::najitPolicko(Colour wanted) {
    for (int i = 0; i < sloupce; ++i) {
        for (int j = 0; j < radky; ++j) {
            if (najitBarvu(i, j) == wanted) {
                barva = wanted;
                mark(i, j);
            }
        }
    }
}

void CvyberBarvu::mark(int i, int j) {
    MCramecek.pen.clear();
    MCramecek.pen.line({.width = 1, .colour = 0xFFFFFF, .join = stage::Join::mitre});
    MCramecek.pen.rect(xx + i * sloupec, yy + j * radek, sloupec, radek);
}

void CvyberBarvu::write() {
    char digits[8];
    std::snprintf(digits, sizeof digits, "#%06x", unsigned(barva & 0xFFFFFF));
    MCtext.setText(digits);
}

// What is typed may hold other signs, "#" above all: only the hexadecimal digits count.
void CvyberBarvu::zmenaBarvy() {
    Colour entered = 0;
    for (const char c : MCtext.text()) {
        if (std::isxdigit(static_cast<unsigned char>(c))) {
            entered = entered * 16 + Colour(c <= '9' ? c - '0' : (c | 0x20) - 'a' + 10);
        }
    }
    najitPolicko(entered);
}

}  // namespace mat_vektory
