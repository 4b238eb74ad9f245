#include "sims/electricity/ele_kirchhoff/schematic.h"

#include <algorithm>
#include <cmath>

#include "sims/electricity/common/lists.h"
#include "stage/numbers.h"

namespace ele_kirchhoff {

namespace {

constexpr Shape level{{true, false, true, false}, {"01", "23"}};
constexpr Shape upright{{false, true, false, true}, {"03", "12"}};

constexpr Shape shapes[] = {
    {},  // an empty cell
    // Wires: ─ │ ┌ ┐ ┘ └
    level,
    upright,
    {{true, true, false, false}, {"0", "123"}},
    {{false, true, true, false}, {"1", "023"}},
    {{false, false, true, true}, {"2", "013"}},
    {{true, false, false, true}, {"3", "012"}},
    // Resistors
    level,
    upright,
    // Nodes: ┼ ┬ ┤ ┴ ├
    {{true, true, true, true}, {"0", "1", "2", "3"}},
    {{true, true, true, false}, {"0", "1", "23"}},
    {{false, true, true, true}, {"1", "2", "03"}},
    {{true, false, true, true}, {"2", "3", "01"}},
    {{true, true, false, true}, {"3", "0", "12"}},
    // Sources, to the right, down, to the left, up
    level,
    upright,
    level,
    upright,
};
constexpr int firstShape[] = {0, 1, 7, 9, 14, 18};  // of each kind, and the end

}  // namespace

const Shape& shape(Kind kind, int snimek) { return shapes[firstShape[int(kind)] + snimek - 1]; }

int shapeCount(Kind kind) { return firstShape[int(kind) + 1] - firstShape[int(kind)]; }

int firstQuarter(std::string_view face) {
    const auto has = [&](int q) { return face.find(char('0' + q)) != face.npos; };
    int q = 0;
    while (!has(q) || has((q + 3) % 4)) ++q;
    return q;
}

double vypocitejHodnotu(const Value& value) {
    std::string number = std::string(3 - value.cifry.size(), '0') + value.cifry;
    if (value.dot > 0) number.insert(std::size_t(value.dot), ".");
    return stage::number(number + "E" + std::to_string(3 * value.nasobek));
}

int Block::onward(int direction) const {
    int side = 0;
    while (side == opposite(direction) || !leadsTo(side)) ++side;
    return side;
}

int dejCisloBloku(int x, int y) {
    const int k = std::max(x, y);
    return k * k + (x > y ? y : k + x);
}

Place dejSouradniceBloku(int number) {
    const int k = int(std::sqrt(number)), rest = number - k * k;
    return rest < k ? Place{k, rest} : Place{rest - k, k};
}

int Schema::dejSouseda(int cell, int side) const {
    const Place place = dejSouradniceBloku(cell);
    const int x = place.x + outward[side].x, y = place.y + outward[side].y;
    return x < 0 || y < 0 || x >= N || y >= N ? -1 : dejCisloBloku(x, y);
}

void Schema::vlozitBlok(int cell, Kind kind, int snimek) {
    (*this)[cell] = {.kind = kind,
                     .snimek = snimek,
                     .hodnota = kind == Kind::source     ? NAPETIDEFAULT
                                : kind == Kind::resistor ? ODPORDEFAULT
                                                         : Value{}};
}

void Schema::zapsatHodnotu(int cell, const Value& value) {
    Block& block = (*this)[cell];
    block.hodnota = value;
    (block.kind == Kind::source ? NAPETIDEFAULT : ODPORDEFAULT) = value;
}

void Schema::vytvoritUlozeneBloky(const std::string& text) {
    const std::vector<std::string> fields = kit::split(text, ',');
    N = std::clamp(int(std::sqrt(fields.size() / 2)), smallestN, largestN);
    poleObjektu = {};
    for (int i = 0; i < cellCount(); ++i) {
        const std::vector<std::string> parts = kit::split(fields[2 * i], '|');
        vlozitBlok(i, Kind(std::stoi(parts[0])), std::stoi(fields[2 * i + 1]));
        if (parts.size() == 4) {
            zapsatHodnotu(i, {parts[1], std::stoi(parts[2]), std::stoi(parts[3])});
        }
    }
}

bool Schema::optimalizovatVzhled() {
    int left = N, top = N, right = 0, bottom = 0;  // the outermost columns and rows in use
    for (int i = 0; i < cellCount(); ++i) {
        if ((*this)[i].isEmpty()) continue;
        const Place place = dejSouradniceBloku(i);
        left = std::min(left, place.x), top = std::min(top, place.y);
        right = std::max(right, place.x), bottom = std::max(bottom, place.y);
    }
    if (left == N) return false;
    const bool moves = left > 0 || top > 0;
    if (moves) {
        for (int y = 0; y < N; ++y) {
            for (int x = 0; x < N; ++x) {
                const int here = dejCisloBloku(x, y);
                const bool isOutside = x + left >= N || y + top >= N;
                (*this)[here] = isOutside ? Block{} : (*this)[dejCisloBloku(x + left, y + top)];
                // zapsatHodnotu() also makes this the value that the next new block gets.
                if ((*this)[here].hasValue()) zapsatHodnotu(here, (*this)[here].hodnota);
            }
        }
    }
    N = std::max(std::max(right - left, bottom - top) + 1, smallestN);
    return moves;
}

}  // namespace ele_kirchhoff
