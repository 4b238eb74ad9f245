#include "stage/paint/stencil.h"

#include <algorithm>
#include <cstring>

namespace stage {

namespace {

// So many equal pixels are worth a run of their own.
constexpr int shortestGap = 4, shortestWhole = 16;

// Where the pixels end that are covered as much as the first one.
int endOfLike(const std::uint8_t* row, int first, int end) {
    const std::uint64_t eight = row[first] * 0x0101010101010101u;
    int x = first;
    while (x + 8 <= end && std::memcmp(row + x, &eight, 8) == 0) x += 8;
    while (x < end && row[x] == row[first]) ++x;
    return x;
}

}  // namespace

void Stencil::Block::add(std::size_t area, const TileCover& cover) {
    constexpr int longestRow = tileWidth + 3 * (tileWidth / shortestGap + 1);
    std::uint8_t all[1 + tileHeight * longestRow], *to = all;
    *to++ = std::uint8_t(newArea | area);
    const auto put = [&](int y, int first, int last, bool isWhole) {
        *to++ = std::uint8_t(isWhole ? whole | y : y);
        *to++ = std::uint8_t(first);
        *to++ = std::uint8_t(last);
        if (!isWhole) to = std::copy(cover.rows[y] + first, cover.rows[y] + last, to);
    };
    for (int y = cover.top; y < cover.bottom; ++y) {
        const int last = cover.last[y];
        int partly = cover.first[y];  // where pixels begin that are covered in parts
        for (int x = partly; x < last;) {
            const int from = x, value = cover.rows[y][x];
            x = endOfLike(cover.rows[y], x, last);
            const bool isGap = value == 0 && x - from >= shortestGap,
                       isWhole = value == 255 && x - from >= shortestWhole;
            if (!isGap && !isWhole) continue;
            if (partly < from) put(y, partly, from, false);
            if (isWhole) put(y, from, x, true);
            partly = x;
        }
        if (partly < last) put(y, partly, last, false);
    }
    if (to > all + 1) code.insert(code.end(), all, to);
}

void Stencil::Block::finish() {
    code.insert(code.end(), atOnce, end);  // room for whoever reads the last parts in a group
    code.shrink_to_fit();
}

Stencil::Stencil(std::shared_ptr<const Shapes> of, const Box& pixels,
                 std::atomic<std::size_t>& allBytes)
    : shapes(std::move(of)),
      grid{pixels},
      blocks(std::make_unique<Block[]>(std::size_t(grid.count()))),
      allBytes(allBytes) {}

Stencil::~Stencil() {
    for (int i = 0; i < grid.count(); ++i) {
        const Block& b = blocks[i];
        if (!b.code.empty()) allBytes -= b.bytes();
    }
}

}  // namespace stage
