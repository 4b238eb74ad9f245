#include "stage/paint/coverage.h"

#include <bit>
#include <cmath>
#include <utility>

namespace stage {

namespace {

constexpr int whole = 1 << 16;

// Heights are counted in whole numbers, so that the edges of a ring add up to nothing beside it.
double onGrid(double y) {
    constexpr double shift = 0x1.8p52 / whole;  // adding it leaves no digits below 1 / whole
    return (y + shift) - shift;
}

std::uint8_t part(std::uint32_t sum, Coverage::Rule rule) {
    std::int32_t covered = std::abs(std::int32_t(sum));
    if (rule == Coverage::evenOdd) {
        covered &= 2 * whole - 1;
        if (covered > whole) covered = 2 * whole - covered;
    }
    return std::uint8_t((std::min(covered, whole) * 255 + whole / 2) / whole);
}

// Where in a pixel its covered part lies: towards the neighbours that are covered more.
Point side(const TileCover& cover, int x, int y) {
    const auto at = [&](int x, int y) {
        return int(cover.rows[std::clamp(y, 0, tileHeight - 1)][std::clamp(x, 0, tileWidth - 1)]);
    };
    return {double(at(x + 1, y) - at(x - 1, y)), double(at(x, y + 1) - at(x, y - 1))};
}

}  // namespace

void Coverage::addEdge(Point from, Point to) {
    const bool down = from.y < to.y;
    const Point a = down ? from : to, b = down ? to : from;
    if (b.y <= 0 || a.y >= tileHeight || (a.x >= tileWidth && b.x >= tileWidth)) return;
    double y = onGrid(std::max(a.y, 0.0));
    const double end = onGrid(std::min(b.y, double(tileHeight)));
    if (y == end) return;

    const double slope = (b.x - a.x) / (b.y - a.y);
    double x = a.x + (y - a.y) * slope;
    int row = int(y);
    top = std::min(top, row);
    while (y < end) {
        const double nextY = std::min(double(row + 1), end), nextX = a.x + (nextY - a.y) * slope;
        const int height = int((nextY - y) * whole);
        addToRow(row, x, nextX, down ? height : -height);
        x = nextX;
        y = nextY;
        ++row;
    }
    bottom = std::max(bottom, row);
}

// A part of an edge within one row. What lies right of it is covered by `height`.
void Coverage::addToRow(int y, double fromX, double toX, int height) {
    const double left = std::min(fromX, toX), right = std::max(fromX, toX);
    if (left >= tileWidth) return;
    std::uint32_t* row = cells[y];
    if (right <= 0) {
        row[0] += std::uint32_t(height);
        touched[y] |= 1;
        return;
    }
    const int first = int(std::max(left, 0.0));
    int last = first, sum = 0;
    if (left >= 0 && right <= first + 1) {
        sum = int(height * (first + 1 - (left + right) / 2));
        row[first] += std::uint32_t(sum);
    } else {
        // How much of the row lies right of the edge, up to x: in px, as if it were 1 px high.
        const double length = right - left;
        const auto coveredUpTo = [&](double x) {
            if (x >= right) return x - (left + right) / 2;
            return x <= left ? 0 : (x - left) * (x - left) / (2 * length);
        };
        last = int(std::min(right, tileWidth - 1.0));
        double before = coveredUpTo(first);
        for (int x = first; x <= last; ++x) {
            const double after = coveredUpTo(x + 1);
            const int covered = int(height * (after - before));
            row[x] += std::uint32_t(covered - sum);
            before = after;
            sum = covered;
        }
    }
    row[last + 1] += std::uint32_t(height - sum);
    touched[y] |= (std::uint64_t(2) << last) - (std::uint64_t(1) << first);
    if (last + 1 < tileWidth) touched[y] |= std::uint64_t(1) << (last + 1);
}

void Coverage::moveTo(TileCover& cover, Rule rule) {
    for (int y = top; y < bottom; ++y) {
        std::uint64_t cellsLeft = touched[y];
        if (cellsLeft == 0) continue;
        touched[y] = 0;
        std::uint8_t* row = cover.rows[y];
        std::uint32_t* cell = cells[y];
        const int first = std::countr_zero(cellsLeft);
        int x = first;
        std::uint32_t sum = 0;
        std::uint8_t covered = 0;
        const auto put = [&](int end) {
            if (covered == 255) {
                std::fill(row + x, row + end, covered);
                x = end;
            }
            for (; x < end; ++x) row[x] = std::uint8_t(std::min(row[x] + covered, 255));
        };
        while (cellsLeft) {
            const int next = std::countr_zero(cellsLeft);
            if (covered) put(next);
            x = next;
            sum += std::exchange(cell[x], 0);
            covered = part(sum, rule);
            put(x + 1);
            cellsLeft &= cellsLeft - 1;
        }
        if (covered) put(tileWidth);
        cover.first[y] = std::min(cover.first[y], std::uint8_t(first));
        cover.last[y] = std::max(cover.last[y], std::uint8_t(x));
    }
    cover.top = std::min(cover.top, top);
    cover.bottom = std::max(cover.bottom, bottom);
    top = tileHeight, bottom = 0;
}

// Two parts of a pixel add up where they lie on opposite sides of it, as windings do that are
// closer than a pixel; on the same side the larger one holds the other. The ends of a ring lie
// across the line: there the larger part always holds the other.
void Coverage::joinTo(TileCover& cover, const Joint& joint, Point toTile) {
    moveTo(added, any);
    before = cover;
    const Point shared = joint.endBefore - joint.begin;
    const double length = shared.x * shared.x + shared.y * shared.y, reach = joint.halfWidth + 0.5;
    const auto isAtJoint = [&](Point p) {
        const Point way = p - joint.begin;
        const double part = length > 0 ? (way.x * shared.x + way.y * shared.y) / length : 0;
        return distance(way, shared * std::clamp(part, 0.0, 1.0)) <= reach ||
               distance(p, joint.end) <= reach;
    };
    for (int y = added.top; y < added.bottom; ++y) {
        for (int x = added.first[y]; x < added.last[y]; ++x) {
            const int a = before.rows[y][x], b = added.rows[y][x];
            int both = std::max(a, b);
            if (std::min(a, b) > 0 && both < 255) {
                const Point p = side(before, x, y), q = side(added, x, y);
                const bool opposite = p.x * q.x + p.y * q.y < 0;
                if (opposite && !isAtJoint(Point{x + 0.5, y + 0.5} - toTile)) {
                    both = std::min(a + b, 255);
                }
            }
            cover.rows[y][x] = std::uint8_t(both);
        }
        cover.first[y] = std::min(cover.first[y], added.first[y]);
        cover.last[y] = std::max(cover.last[y], added.last[y]);
    }
    cover.top = std::min(cover.top, added.top);
    cover.bottom = std::max(cover.bottom, added.bottom);
    added.clear();
}

}  // namespace stage
